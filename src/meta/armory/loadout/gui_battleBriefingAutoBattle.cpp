/*
 * Forecasts how a raid would go without the player and offers to settle it for gold. Availability
 * depends on an earlier win and full tower health; the forecast weighs the life in the raid's
 * waves against the mounted guns and drives the percentage, the bar, the boxes and the button. The
 * check mark's active flag is itself the stored choice, read back by autobattle_checked(), and a
 * tap on the button counts only while it is set.
 */
#include "meta/armory/loadout/gui_battleBriefingAutoBattle.hpp"

#include <limits>

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/armory/loadout/gui_windArmoryBriefing.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_battleBriefingAutoBattle)

static const Ptr<LevelDecriptor>& briefedRaid() { return zn_ScreensControl::self->activeLevel; }
static Price priceOfNell() { return Price::gold(briefedRaid()->autobattle_cost); }

void gui_battleBriefingAutoBattle::initialize() {
  // Taken before the first forecast, because that one resizes the bar and later widths are shares
  // of this full one.
  basic_bar_width = bar->size.x;
  setLookByPlatform({autobattle_button});
  recalculateAutobattleAvailability();
  recalculateAutobattleChances();
}

// --- whether she may ----------------------------------------------------------------------------------

bool gui_battleBriefingAutoBattle::isAutobattleMissionFinishCheck() {
  auto& raid = briefedRaid();
  // Only raids of type Random can pass, so for the others the panel shows the hint about winning
  // once.
  if (!raid || raid->type != LevelDecriptor::Random) return false;
  return std::ranges::count(Saves::curSaves->getGlobalZone(raid->zoneId)->rm_fin, raid->levelId) > 0;
}

bool gui_battleBriefingAutoBattle::isAutobattleTowerHealthCheck() {
  auto& tower = *GameEnter::self->tower;
  return briefedRaid() && tower.curhealth >= tower.healthMax();
}

void gui_battleBriefingAutoBattle::recalculateAutobattleAvailability() {
  if (!object->active()) return;
  bool wonOnce = isAutobattleMissionFinishCheck();
  autobattle_text->tint = isAutobattleAvailable() ? color_title_normal : color_title_inactive;
  help_not_finished_once->setActive(!wonOnce);
  // One hint at a time: the repair hint waits until the raid has been won.
  help_repair_tower->setActive(wonOnce && !isAutobattleTowerHealthCheck());
  priceOfNell().show(*goldcost_label, Constants::COLOR_GREEN_VALUE);
  // A check mark already set survives only while the offer still holds; this never sets a new one.
  arm(autobattle_checked() && isAutobattleAvailable());
}

// --- how it would go ----------------------------------------------------------------------------------

/// Nominal damage a second of all mounted guns, without research.
static float firepowerAgainst(size_t kind) {
  // Ids for which no cannon is found add nothing, so an empty tower gives 0.
  float dps = 0;
  for (int id : PlayerInfo::self->tow1cannons)
    if (auto cannon = GameEnter::self->getSaveCannonById(id))
      dps += cannon->description->dps_by_type.at(kind);
  return dps;
}

float gui_battleBriefingAutoBattle::estimateDamage(const LevelDecriptor& raid) {
  // A second of infantry, cars, tanks, air, robots and prototypes at the tower.
  constexpr std::array<float, 6> enemy_damage_by_type = {5, 9, 18, 6, 7, 15};
  constexpr float wavetime = 16;      // seconds that the guns have before a wave arrives
  constexpr float dps_reduce = 0.3f;  // share of the nominal damage that really lands
  constexpr float hopeless = std::numeric_limits<float>::infinity();

  auto waves = float(raid.levelRandom->w.size());
  // Without waves there is nothing to divide by; infinite damage ends as a chance of 0.
  if (waves == 0) return hopeless;
  log("Estimating mission " + toText(raid.levelId) + " of zone " + toText(raid.zoneId));
  float damage = 0;
  for (size_t kind = 0; kind < enemy_damage_by_type.size(); ++kind) {
    float dps = firepowerAgainst(kind) * dps_reduce;
    // For cars with 8000 life in 10 waves and a nominal 100 dps: life is 800, the guns land 30 a
    // second, so 480 in 16 seconds, and 320 is left.
    float life = raid.getLifeOfRandomLevelTypeByIndex(int(kind)) / waves, lifeLeft = life - dps * wavetime;
    log("kind " + toText(kind) + ": dps " + toText(dps) + ", in a wave " + toText(dps * wavetime) +
        ", life " + toText(life) + ", left " + toText(lifeLeft));
    // Those 320 take another 320 / 30 = 10.7 seconds, at 9 damage a second about 96. A kind with
    // no life left adds nothing, even when no gun can hurt it.
    if (lifeLeft > 0) damage += dps > 0 ? lifeLeft / dps * enemy_damage_by_type[kind] : hopeless;
  }
  return damage;
}

void gui_battleBriefingAutoBattle::recalculateAutobattleChances() {
  if (!object->active() || !briefedRaid() || !briefedRaid()->levelRandom) return;
  auto& tower = *GameEnter::self->tower;
  float damage = estimateDamage(*briefedRaid()), healthLeft = tower.curhealth - std::floor(damage);
  log("Total damage to tower " + toText(damage) + " " + toText(std::floor(damage)));
  bool stands = healthLeft > 0 && tower.healthMax() > 0;
  // With 896 of 1000 health and 96 damage, 800 is left and the chance is 80. Infinite damage makes
  // stands false, so it never reaches the conversion to int. A tower left with under one per cent
  // shows 0 yet still counts as standing.
  chance = stands ? int(std::min(healthLeft * 100 / tower.healthMax(), 100.f)) : 0;

  percent_label->setText(percentage(toText(chance)));
  percent_label->tint = !stands ? color_lose : chance < 80 ? color_middlechance : color_highchance;
  autobattle_button->setEnabled(stands);
  // Measured from the saved full width, so repeated calls don't shrink the bar further.
  bar->setWidth(std::trunc(basic_bar_width * float(chance) / 100));
  boxes.at(0)->tint.a = chance >= 30 ? 1 : 0.5f;
  boxes.at(1)->tint.a = chance >= 85 ? 1 : 0.5f;
}

// --- sending her --------------------------------------------------------------------------------------

void gui_battleBriefingAutoBattle::arm(bool on) {
  check_sprite->setActive(on);
  on ? tweenscale->playForward() : tweenscale->playReverse();
  autobattle_button->object->setAlpha(on ? 1 : 0.45f);
  // The window's own buttons show only while the check mark is off.
  window->showHideButtons(!on);
}

void gui_battleBriefingAutoBattle::onCheckClicked() {
  if (!TUTORIAL_BLOCK && window->mayAct() && isAutobattleAvailable()) arm(!autobattle_checked());
}

void gui_battleBriefingAutoBattle::onAutobattleClick() {
  // Availability is tested again at the tap, as health or raid may have changed since the check
  // mark was set.
  if (TUTORIAL_BLOCK || !isAutobattleAvailable() || !autobattle_checked()) return;
  priceOfNell().isMet() ? window->onClickAutobattle() : cost_tween->restart();
}
