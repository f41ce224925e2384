/*
 * Builds the list of enemies that the player has met and fills the four fixed boss planks. One
 * test decides for both whether an enemy may be seen. Ordinary planks are spawned one by one,
 * while the boss planks already exist and are only switched on or off. Each plank then turns the
 * enemy's data into pictures, localized lines and two lists of damage changes.
 */
#include "meta/buildings/mansion/gui_manEncyclopediaPlank.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/text/LocalizationControl.hpp"

REGISTER(gui_manEncEnemy)
REGISTER(gui_manEncyclopediaPlank)

void gui_manEncEnemy::loadEnemy(const descr_Enemy& enemy) {
  // The Capsule gets the sky behind it even when its isAir flag is not set.
  icon_enemy_back->set(enemy.isAir || enemy.name == "Capsule" ? "bg_sky" : "bg_ground");
  icon_enemy->set("up_" + enemy.name);
  enemy_name->initialize("enemy" + enemy.name);
  enemy_description->object->setActive(!enemy.additional_description.empty());
  if (!enemy.additional_description.empty()) enemy_description->initialize(enemy.additional_description);
  life->say("manenc_life", {toText(enemy.health)});
  armor->say("manenc_armor", {toText(enemy.armor)});
  speed->say("manenc_speed", {toText(enemy.speed.x)});
  attack->say("manenc_attack", {toText(enemy.attack)});

  std::string families;
  for (auto& line : enemy.wparray) families += (families.empty() ? "" : ", ") + localized("turret_" + line);
  weakpoints->say("manenc_wp", {families.empty() ? localized("wyn_no") : families});
  loadDefenceAndVulnerabilities(enemy);
}

void gui_manEncEnemy::loadDefenceAndVulnerabilities(const descr_Enemy& enemy) {
  const std::string redcolor = "FF0000FF", greencolor = "00FF02FF";
  const std::pair<std::string, float> fractions[] = {
      {"mc", enemy.vulMC}, {"hc", enemy.vulHC}, {"ec", enemy.vulEC}, {"sc", enemy.vulSC},
      {"rc", enemy.vulRC}, {"pc", enemy.vulPC}, {"fc", enemy.vulFC}};
  std::string shrugged, minded;
  for (auto& [line, fraction] : fractions) {
    // A fraction of 0 changes nothing and gets no line. Otherwise -0.25 becomes a red "-25" under
    // Defense and 0.5 a green "+50" under Vulnerabilities.
    if (fraction == 0) continue;
    std::string change = (fraction < 0 ? "" : "+") + toText(int(std::lround(fraction * 100)));
    (fraction < 0 ? shrugged : minded) +=
        localized("man_enc_damageGen",
                  {localized("turret_" + line),
                   "[b][" + (fraction < 0 ? redcolor : greencolor) + "]" + percentage(change) + "[-][/b]"}) +
        "\n";
  }
  Defense->setText(shrugged);
  noDefense->setActive(shrugged.empty());
  Vulnerabilities->setText(minded);
  noVuls->setActive(minded.empty());
}

static bool wasMet(const descr_Enemy& enemy) {
  constexpr int firstVersionWithFlags = 9;
  auto& profile = *Saves::curSaves;
  // Newer saves keep a flag for each enemy, found by its id. Older ones have none to go by, so
  // there an ordinary enemy counts as met, and a boss only once its barrier quest is active or
  // finished.
  if (profile.saveVersion >= firstVersionWithFlags) return profile.enemies_shown.at(size_t(enemy.id));
  auto& quests = *QuestControl::self;
  auto& barrier = enemy.quest_showing_barrier;
  return !enemy.isBoss || quests.isQuestActive(barrier) || quests.isQuestFinished(barrier);
}

void gui_manEncyclopediaPlank::initialize() {
  int made = 0;
  for (auto& enemy : GameEnter::self->enemies) {
    if (!enemy->showingInEncyclopedia || !wasMet(*enemy)) continue;
    auto plank = world().spawn("man_EncyclopediaEnemySinglePlank", scroll_go);
    // The counter moves only for enemies that are shown, so skipped ones leave no gap: the planks
    // stand at 50, -175, -400 and so on.
    plank->setLocalPos({150, float(50 - 225 * made++), 0});
    plank->get<gui_manEncEnemy>()->loadEnemy(*enemy);
  }
  empty_note->setActive(made == 0);
  size_t place = 0;
  // The order of these names must match bosses_planks, since the planks are taken by position.
  for (auto name : {"Boss_Silezia", "Boss_Airship", "Boss_Bagger", "Boss_Egg"}) {
    auto boss = GameEnter::self->getEnemyFromName(name);
    auto& plank = bosses_planks.at(place++);
    plank->object->setActive(wasMet(*boss));
    plank->loadEnemy(*boss);
  }
  PagedPlank::initialize();
}
