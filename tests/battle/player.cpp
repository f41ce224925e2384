/*
 * Sets up whole battles from the game's own data and plays them through hot keys and the pointer.
 * BattleGame picks or generates a mission, arms it and loads the scene; Battlefield reads the
 * running battle and turns places in its world into script commands; StandIn looks at the field
 * every 30 frames and answers with at most one kind of deed. Lessons come first, then bugs,
 * strikes, super shots and moves. Much of the state lives in statics such as
 * LevelManager::activeLevel and Main_Battle::self, so openStrikes() has to come before start(),
 * and start() before any play.
 */
#include "battle/player.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/pupil.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorMain.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "battle/views/bosses/vBossAirship.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/Utilities.hpp"
#include "shell/input/HotKey.hpp"
#include "worldmap/missions/LevelManager.hpp"

// --- the game ---------------------------------------------------------------------------------------

BattleGame::BattleGame(uint32_t seed) {
  Utilities::currentGlobalPlatform = CurrentGlobalPlatform::PC;
  // Seeded before a mission can be generated, so that raid() gives the same one for the same seed.
  ThreadSafeRandom::seed(seed);
}

Ptr<LevelDecriptor> BattleGame::mission(int zone, int point) const {
  // A zone or point that doesn't exist throws from at() instead of reading past the end.
  auto& from = *loaded_.data.zones.at(size_t(zone));
  return LevelManager::getLevelDescriptor(from, *from.storymissions.at(size_t(point)));
}

Ptr<LevelDecriptor> BattleGame::raid(int zone) const {
  auto& from = *loaded_.data.zones.at(size_t(zone));
  XMLParser parser;
  // The draw uses the shared random source, so the raid depends on the seed and on whatever was
  // drawn since.
  GeneratorMain generator(parser.Parse(TextAsset{"data/templates"}), parser.Parse(TextAsset{"data/ideas"}));
  auto raid = make<sav_MisRandom>(2);
  raid->saveMission(generator.generateMission(from));
  return LevelManager::getRaidDescriptor(from, raid);
}

void BattleGame::openStrikes(int charges) {
  // start() reads this after loading the scene, and then marks the battle's tutorials as done and
  // unlocks what they teach.
  learned = true;
  for (auto* name : {"z0q3", "z1q1", "z1q3", "z3q1", "z4q3"}) {
    auto& quest = QuestControl::self->finishedQuests.emplace_back(make<quest_Description>());
    quest->name = name;
  }
  for (int strike : {3, 4, 5}) GameEnter::self->getBonusByCode(strike)->f = charges;
  PlayerInfo::self->laserCur = Constants::TOWER_BARREL_IN_POINTS;
}

void BattleGame::start(Ptr<LevelDecriptor> mission, const std::vector<Gun>& guns) {
  int id = 100;
  for (auto& gun : guns) {
    auto model = GameEnter::self->getCannonDescriptionFromName(gun.model);
    auto owned = make<pi_CannonGlobal>(make<pi_Cannon>(model->id, id++, std::vector<int>()), model);
    auto line = GameEnter::self->getTechListByLine(model->cannonline);
    // Techs are indexes into the list of the gun's own line, and a wrong one throws. They are
    // applied before the gun is handed to the mission.
    for (int tech : gun.techs) line.at(size_t(tech))->applyEffect(owned.get());
    mission->addCannon(make<gui_ArmoryCannonAsset>(gun.row, gun.col, owned));
  }
  LevelManager::activeLevel = std::move(mission);
  Pupil::addCameraForHints();
  w.loadScene(scene);
  // Main_Battle::self is checked first, since a landscape may still be leading into the battle. A
  // gun counts as standing when it neither moves nor has a cell engaged.
  auto ready = [] {
    auto tower = Main_Battle::self ? Main_Battle::self->tower : nullptr;
    auto onItsWay = [](auto& gun) { return gun->moving || gun->engagedCell; };
    return tower && tower->ready && std::ranges::none_of(tower->cannons, onItsWay);
  };
  // At 60 frames a second this waits up to 30 seconds. The check is repeated after the loop,
  // because it may also have ended with guns that never arrived.
  for (int i = 0; i < 1800 && !ready(); ++i) step();
  if (!ready()) throw std::runtime_error("the guns don't arrive\n" + errors());
  if (!learned) return;
  Saves::curSaves->battle_tutorials.fill(true);
  battle().is_ms_unlocked = battle().is_laser_unlocked = true;
}

void BattleGame::skipToLastWave() {
  auto& waves = battle().gamecontrol->waves;
  // Keeps the last wave alone. There must be at least one, as end() - 1 has no meaning for an
  // empty list.
  waves.erase(waves.begin(), waves.end() - 1);
  auto& interface = *battle().uicontrol;
  for (auto& icon : {interface.wave_icon_left, interface.wave_icon_right})
    icon->initializeStartGameParameters();
  // The wave that is left takes the place of the opening one, without a pause before it.
  waves.front()->first_wave = true;
  waves.front()->pause = 0;
  waves.front()->startWave();
  seconds(0.5f);
}

BattleGame::~BattleGame() {
  LevelManager::activeLevel = nullptr;
  Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
}

Main_Battle& Battlefield::battle() { return *Main_Battle::self; }
bool Battlefield::isOver() {
  // A battle whose scene is gone counts as over. This is asked first, because battle()
  // dereferences the pointer.
  return !Main_Battle::self || battle().gamecontrol->state == GameControl_battle::GAME_ENDED;
}

std::vector<Ref<mEnemy>> Battlefield::enemiesInSight() {
  // A copy, so that the filter below doesn't remove enemies from the battle itself.
  auto enemies = battle().enemies;
  std::erase_if(enemies, [](auto& enemy) {
    return !enemy->alive() || enemy->description->isBullet || !enemy->isOnScreen();
  });
  return enemies;
}

static std::string pixels(vec2 world) {
  // The script takes whole pixels of the window, written as "x,y", so the place goes through the
  // main camera and is rounded.
  vec2 at = battleMainCamera::self->cam->toScreen(world);
  return toText(std::round(at.x)) + "," + toText(std::round(at.y));
}
void Battlefield::dragTo(vec2 from, vec2 to) {
  // A failing ASSERT returns from its own function, which therefore has to be void. The test is
  // marked as failed but its caller goes on.
  ASSERT_NO_THROW(Script::run("test", "drag " + pixels(from) + " " + pixels(to) + " 6"));
}
void Battlefield::tapAt(vec2 at) { pointer("tap", at); }
void Battlefield::pointer(const std::string& deed, vec2 at) {
  ASSERT_NO_THROW(Script::run("test", deed + " " + pixels(at)));
}

// --- the player -------------------------------------------------------------------------------------

bool StandIn::play(float seconds) {
  // Time is counted in whole glances: play(1) is 60 frames or two looks, and play(0.1) still plays
  // one full glance of 30. Frames that pass inside a deed, as between taps on bugs, are not
  // counted.
  for (int frames = int(seconds * 60); frames > 0 && !Battlefield::isOver(); frames -= glance) {
    if (!Pupil(game_).act()) act();
    game_.step(glance);
  }
  return Battlefield::isOver();
}

void StandIn::act() {
  auto& battle = Battlefield::battle();
  // Even an idle player calls the first wave, for without it the battle would not begin.
  if (!battle.battle_started) battle.handleHotKeys({"space"});
  if (!battle.battle_started || !GameControl_battle::inGame()) return;
  if (manner_.calls && battle.enemies.empty()) battle.handleHotKeys({"space"});
  // After a deed the next look is skipped, which with two looks a second makes one deed a second.
  if (std::exchange(busy_, false)) return;
  // The chain stops at the first deed. Guns are moved only when no rest is left, so a move can't
  // delay a super shot that is still being waited for.
  busy_ = (manner_.fights && fight()) || (manner_.moves && rest_ == 0 && moveGun());
}

bool StandIn::fight() {
  if (brushOffBugs() || sendStrike()) return true;
  // Only looks that get this far count down; those spent on bugs, on a strike or skipped after a
  // deed don't.
  if (rest_ > 0) return --rest_, false;
  if (!fireSuperShot()) return false;
  // A pause of 3 gives 4. The look after the shot is skipped, the next four count down to 0, and
  // the sixth may fire: six looks of half a second are 3 seconds.
  rest_ = 2 * (manner_.pause - 1);
  return true;
}

/// Each tap on a gun frees it of one.
bool StandIn::brushOffBugs() {
  for (auto& gun : Battlefield::battle().tower->cannons) {
    if (!gun->swarmed) continue;
    // The number is read once, before the taps change it. Each tap is followed by 10 frames in
    // which the battle may end, hence the check before the next. One gun is freed per call.
    for (int taps = gun->swarms_count; taps > 0 && !Battlefield::isOver(); --taps) {
      Battlefield::tapAt(gun->cell->centrCoords);
      game_.step(10);
    }
    return true;
  }
  return false;
}

// --- strikes ----------------------------------------------------------------------------------------

/// What is left of all who have come on that side.
static float danger(const Main_Battle& battle, int col) {
  // Columns 0 and 2 are the left and right sides. Whoever isn't on the "right" counts for the
  // left: an enemy there with 30 health and 10 armor adds 40 to column 0 and nothing to column 2.
  float sum = 0;
  for (auto& enemy : battle.enemies)
    if (enemy->alive() && (enemy->side == "right") == (col == 2)) sum += enemy->health + enemy->armor;
  return sum;
}

/// Late, and where most is to be hurt.
bool StandIn::sendStrike() {
  static constexpr size_t lastWaves = 2, crowd = 3;
  auto& battle = Battlefield::battle();
  // Strikes are kept until at most two waves are left in the list.
  if (manner_.strikes.empty() || battle.gamecontrol->waves.size() > lastWaves) return false;
  bool goesLeft = danger(battle, 0) > danger(battle, 2);
  auto targets = Battlefield::enemiesInSight();
  std::erase_if(targets, [&](auto& enemy) { return (enemy->side == "left") != goesLeft; });
  if (targets.size() < crowd) return false;

  // Taken from the back, so the last name in the manner is sent first. It is removed only once the
  // game has accepted the key; a refused strike is tried again at a later look.
  std::string strike = manner_.strikes.back();
  battle.handleHotKeys({strike});
  if (!battle.uicontrol->hasActiveSuperShotExcept(0)) return false;  // the last one still cools down
  manner_.strikes.pop_back();
  game_.step(2);
  if (strike == "victor") game_.tap(goesLeft ? "shellsleft" : "shellsright");
  if (strike == "elizabeth") game_.tap("stormzone/ring");
  // Some stand behind a button, which takes the tap.
  auto& choosing = battle.gamecontrol->inVorSS;
  // The flag is a reference, so each round sees whether the game still waits for targets. The taps
  // go round the targets in turn, at most SUPERSHOT_VOR_COUNT times for each, which ends the loop
  // even if no tap gets through.
  for (size_t i = 0; choosing && i < targets.size() * size_t(Constants::SUPERSHOT_VOR_COUNT); ++i)
    Battlefield::tapAt(targets[i % targets.size()]->getTargetPosition());
  // The strike is already off the list, so it won't be tried again.
  if (choosing) battle.handleHotKeys({strike});  // all of them do: never mind
  return true;
}

// --- super shots ------------------------------------------------------------------------------------

/// The airship falls on the tower when a boiler bursts while an engine runs.
static bool isTrap(const vWeakPoint& spot) {
  auto airship = spot.enemy->view->object->get<vBossAirship>();
  return airship && std::ranges::count(airship->boilers, &spot, &Ref<vWeakPoint>::get) &&
         !std::ranges::all_of(airship->engines, [](auto& engine) { return engine->isFinished(); });
}

/// The nearest sore spot that is open to this gun, else the nearest enemy. A boss's spot is waited for.
static std::optional<vec2> bestPoint(const mCannon& gun) {
  auto enemies = gun.level->getAllEnemiesFromSide(gun.cell->col == 0 ? "left" : "right");
  // Leaves out bullets, whoever is nearer than 300 to the middle, and whoever is out of this gun's
  // range.
  std::erase_if(enemies, [&](auto& enemy) {
    vec2 at = enemy->getTargetPosition();
    return enemy->description->isBullet || std::abs(at.x) < 300 ||
           !gun.view->isPointsInMegashotRange(at.x, at.y);
  });
  // Stable, so that enemies at the same distance keep their order.
  std::ranges::stable_sort(enemies, {}, [](auto& enemy) { return std::abs(enemy->getPosition().x); });
  bool waits = false;
  for (auto& enemy : enemies)
    for (auto& spot : enemy->view->weakpoints) {
      // A spot of another attack type, or one already hit, is nothing to wait for. A matching spot
      // that is shut, cooling down or a trap makes the gun hold its fire, but only on a boss; an
      // ordinary enemy is then simply shot at.
      if (spot->attack_type != gun.description->attack_type || !spot->isNotHit()) continue;
      if (spot->isAvailable() && spot->cooldown_time <= 0 && !isTrap(*spot)) return spot->object->pos().xy();
      waits |= enemy->description->isBoss;
    }
  if (waits || enemies.empty()) return {};
  return enemies.front()->getTargetPosition();
}

bool StandIn::fireSuperShot() {
  // A copy, so that shuffling leaves the tower's own order alone.
  auto guns = Battlefield::battle().tower->cannons;
  std::ranges::shuffle(guns, whim_);  // one that can't fire must not keep the others waiting
  for (auto& gun : guns) {
    // Column 1 is the shaft, from which no super shot is fired.
    if (!gun->megaShotCharged() || gun->moving || gun->shocking || gun->cell->col == 1) continue;
    auto point = bestPoint(*gun);
    if (!point) continue;
    Battlefield::dragTo(gun->cell->centrCoords, *point);
    return true;
  }
  return false;
}

// --- moves ------------------------------------------------------------------------------------------

/// To a free place on the other side, if its own would still be done first.
bool StandIn::moveGun() {
  auto& battle = Battlefield::battle();
  auto& tower = *battle.tower;
  float guns[3] = {}, need[3] = {danger(battle, 0), 0, danger(battle, 2)};
  for (auto& gun : tower.cannons) {
    // One gun on its way is enough to put off the move, since the counts per side are about to
    // change.
    if (gun->moving || gun->engagedCell) return false;
    ++guns[gun->cell->col];
  }
  for (auto& gun : tower.cannons) {
    if (guns[1] > 0 && gun->cell->col != 1) continue;  // one that a lesson has left in the shaft bars the way
    if (gun->path) continue;                           // it waits for another to make room
    // 2 - from swaps the sides 0 and 2. A gun in the shaft goes where the need is greater, and to
    // the left when both are equal.
    int from = gun->cell->col, to = from != 1 ? 2 - from : need[2] > need[0] ? 2 : 0;
    // Compares the need per gun on both sides after the move, multiplied out so that nothing is
    // divided by zero. With two guns a side and needs of 100 and 400, 100 * 3 < 400 * 1 lets one
    // go; with 200 instead of 400 it stays. The last gun of a side leaves only when nobody
    // threatens that side.
    bool spared = need[from] == 0 || need[from] * (guns[to] + 1) < need[to] * (guns[from] - 1);
    if (need[to] == 0 || !spared || gun->inMegashot || gun->shocking) continue;
    for (int row = 2; row <= tower.maximum_floors; ++row) {
      auto* cell = tower.cell(row, to);
      if (!cell->isFreeToGoIn(nullptr)) continue;
      Battlefield::dragTo(gun->cell->centrCoords, cell->centrCoords);
      return true;
    }
  }
  return false;
}
