/*
 * Turns a mission's numbers into sprites, bars and labels. An enemy's share of power picks its
 * danger level and bar width, a drill's settings give the tower's health, its floors and the
 * strikes allowed, and the endless battle gets its record and difficulty. The drill panel hands
 * the same settings to its four tiles, and each finds its own count by shot_id.
 */
#include "meta/briefing/gui_battleBriefingPanels.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "engine/draw/sprite.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleBriefingRecon)
REGISTER(gui_battleBriefingChallengeSupershot)
REGISTER(gui_battleBriefingChallengePanel)
REGISTER(gui_battleBriefingInfiniteBattlePlank)

void gui_battleBriefingRecon::initialize(int kind, float share) {
  // The limits themselves belong to the lower level: 0.4 is "min", 0.55 and 0.7 are "mid", and
  // more is "max". A boss is "max" whatever its share.
  std::string danger = kind == boss || share > 0.7f ? "max" : share > 0.4f ? "mid" : "min";
  danger_sprite->set("Danger_" + danger);
  bar_back->setActive(kind != boss);
  bar->set("danger_" + danger + "_bar_LR8");
  bar->setWidth(std::trunc(bar->size.x * share));
  units_sprite->set("recunit" + toText(kind));
  unitname->initialize("wbatbrReconnType" + toText(kind));
}

// --- a drill ------------------------------------------------------------------------------------------

int gui_battleBriefingChallengeSupershot::chargesIn(const LevelChallengeInfo& drill) const {
  // An id that is not listed gives 0, so its tile is shown as not allowed.
  switch (shot_id) {
    case -1: return drill.laser_count;
    case 3: return drill.victor;
    case 4: return drill.elizabeth;
    case 5: return drill.vor;
    default: return 0;
  }
}

void gui_battleBriefingChallengeSupershot::initialize(const LevelChallengeInfo& drill) {
  int charges = std::max(chargesIn(drill), 0);
  amount->setText(toText(charges));
  cancelsprite->setActive(charges == 0);
  if (charges > 0) return;
  amount->tint = shotname->tint = {0.6f, 0.6f, 0.6f, 1};
  mainsprite->tint = {0.5f, 0.5f, 0.5f, 0.5f};
}

void gui_battleBriefingChallengePanel::initialize(const LevelDecriptor& mission) {
  // The mission must carry level_challenge_info, which is why the briefing calls this for drills
  // only.
  auto& drill = *mission.level_challenge_info;
  // The drill's health as a share of what the player's tower can have: 300 against 400 shows 75.
  // It is not capped, so 500 would show 125.
  health_label->setText(
      percentage(toText(std::floor(drill.life * 100 / GameEnter::self->tower->healthMax()))));
  tower_floors_label->setText(toText(drill.floors));
  for (auto& tile : {laser, victor, elizabeth, vor}) tile->initialize(drill);
}

// --- the Long Watch -----------------------------------------------------------------------------------

void gui_battleBriefingInfiniteBattlePlank::initialize(const LevelDecriptor& mission) {
  maxpoints->setText(toDecimal(Saves::curSaves->maxinfinitepoints));
  difficulty_current->setText(toText(mission.infinite_difficulty));
}
