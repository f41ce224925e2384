/*
 * Turns one challenge element into a mission's set-up. The plain values are read in either case,
 * the cannons only for a battle, where each is built anew from its model and placed by row and
 * column.
 */
#include "gamedata/documents/LevelChallengeInfo.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/upstairs.hpp"

REGISTER(LevelChallengeInfo)

/// The player's own tower, or one for a battle scene that runs without game data.
static float presentTowerHealth() {
  return GameEnter::self && GameEnter::self->tower ? GameEnter::self->tower->curhealth : 365;
}

void LevelChallengeInfo::loadFromXml(const XMLNode& xml, bool forbattle) {
  auto isOn = [&](const char* bonus) { return xml.number(bonus, 0) == 1; };
  // The present tower counts only when the attribute is absent; one that is no number throws.
  life = xml.has("life") ? xml.number<float>("life") : presentTowerHealth();
  floors = xml.number("floors", 0);
  victor = xml.number("victor", -1);
  elizabeth = xml.number("elizabeth", -1);
  vor = xml.number("vor", -1);
  perm1 = isOn("perm1");
  perm2 = isOn("perm2");
  perm3 = isOn("perm3");
  laser_count = xml.number("laser", 0);

  // Stands before the return, so a second reading never adds to the first and a reading for other
  // uses leaves no cannons.
  cannons.clear();
  if (!forbattle) return;
  for (const XMLNode* placed : xml.all("cannon")) {
    std::string name = placed->text("name");
    auto model = upstairs::battleCannonNamed(name);
    if (!model) placed->fail("there is no cannon '" + name + "'");
    // The id is the cannon's position in this list, 0 for the first, so it must be taken before
    // the push.
    int row = placed->number<int>("row"), col = placed->number<int>("col"), id = int(cannons.size());
    auto gun = make<pi_CannonGlobal>(make<pi_Cannon>(model->id, id, std::vector<int>()), model);
    cannons.push_back(make<gui_ArmoryCannonAsset>(row, col, gun));
    log("Challenge parsed " + name + " " + std::to_string(id));
  }
  log("Total cannons " + std::to_string(cannons.size()));
}
