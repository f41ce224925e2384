// Battles under a hand that does anything at any moment. Whatever it has done, the battle can be played on.
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"
#include "battle/hud/windows/gui_battleResultScreens.hpp"
#include "battle/hud/windows/gui_battleYesNo.hpp"
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/Utilities.hpp"

namespace {

/// The seed decides all: a boss or a raid, desktop or phone, nine of the guns, and every deed.
class SoakedBattle : public BattleGame {
 public:
  explicit SoakedBattle(int seed) : BattleGame(uint32_t(seed)), whim_(uint32_t(seed)) {
    if (seed % 3 == 0) {
      Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
      Camera::pixels = {1560, 720};
    }
    Input::setMouseIsFinger(Utilities::isMobile());
    w.spawn("shellservices");  // keys and fades
    openStrikes(2);
    PlayerInfo::self->cashFree = 100000;
    auto& owned = *GameEnter::self->tower;
    owned.floorBonus = 3;
    owned.restoreHealth(pi_TowerGlobal::fullRepair);

    auto& models = GameEnter::self->cannonDescriptions;
    std::vector<Gun> guns;
    for (int k = 0; k < 9; ++k)
      guns.push_back({models[size_t(seed + k * 5) % models.size()]->name, 2 + k / 2, k % 2 * 2});
    static constexpr std::pair<int, int> bosses[] = {{5, 1}, {9, 3}, {12, 3}, {14, 15}};
    auto [zone, point] = bosses[seed / 2 % 4];
    start(seed % 2 ? mission(zone, point) : raid(seed / 2 % 14), guns);
  }
  ~SoakedBattle() { Input::setMouseIsFinger(false); }

  /// Won, or left for the city. A defeat is only the way to a restart.
  bool isFinished() const {
    return !Main_Battle::self || battle().blocked_interactions() ||
           (isOver() && battle().leveldesc->result == LevelDecriptor::Won);
  }

  void playWildly(int deeds) {
    while (deeds-- > 0 && !isFinished()) {
      if (battle().leveldesc->isBossLevel && rules().waves.size() > 1) skipToLastWave();
      doAnything();
      step(upTo(4) ? upTo(12) : upTo(120));
    }
    play("release");
  }

  /// By the player's own means: Escape closes windows and disarms strikes, a defeat is paid for.
  bool getsBackToTheFight() {
    for (int tries = 0; tries < 20 && !isFinished(); ++tries) {
      battle().tower->health = std::max(battle().tower->health, 300.f);
      seconds(2);
      if (isFinished()) break;
      if (isOver())
        play("tap? defeatscreen/button_yes");
      else if (rules().state == GameControl_battle::PAUSE)
        play("key escape");
      else if (!battle().tower->ready)
        clearTheShaft();
      else if (!rules().EyeShotMode && interface().isInterfaceReady)
        return true;
    }
    EXPECT_TRUE(isFinished()) << "it stands still in state " << int(rules().state);
    return false;
  }

  /// Whoever stands still in it keeps the others out.
  void clearTheShaft() {
    auto& tower = *battle().tower;
    for (auto& gun : tower.cannons) {
      if (!gun->ready || gun->moving || gun->cell->col != 1) continue;
      auto* room = tower.cell(gun->initial_row, gun->initial_col);
      for (int k = 0; k < 10 && !room->isFreeToGoIn(nullptr); ++k) room = tower.cell(2 + k / 2, k % 2 * 2);
      for (int bugs = gun->swarms_count; bugs > 0; --bugs) tapAt(gun->cell->centrCoords);
      dragTo(gun->cell->centrCoords, room->centrCoords);
    }
  }

  void expectNothingLeftOpen() {
    EXPECT_FALSE(windows().holdsPause()) << "it runs behind a window";
    EXPECT_FALSE(interface().hasActiveSuperShotExcept(0)) << "it runs with a strike armed";
    EXPECT_TRUE(rules().arrows.empty()) << "a way is still drawn";
  }

  /// Each is offered somebody on the ground and in the air, for as long as it takes to reload and aim.
  void expectGunsToFire() {
    std::vector<Ref<mEnemy>> targets;
    for (float side : {-1.f, 1.f}) {
      targets.push_back(target("Car", {side * 540, -500}));
      targets.push_back(target("Hopter", {side * 540, 0}));
    }
    auto silent = battle().tower->cannons;
    std::map<const mCannon*, bool> wasFiring;
    for (auto& gun : silent) wasFiring[gun.get()] = gun->blockShootingAnim();
    auto isDone = [&](auto& gun) {
      bool beginsAShot =
          gun->blockShootingAnim() > std::exchange(wasFiring[gun.get()], gun->blockShootingAnim());
      return beginsAShot || gun->cell->col == 1 || gun->shocking || gun->swarmed;
    };
    if (holdOutUntil([&] { return std::erase_if(silent, isDone), silent.empty(); }, 25))
      for (auto& gun : silent)
        ADD_FAILURE() << gun->description->name << " is silent in " << gun->cell->ToString();
    for (auto& one : targets)
      if (one) one->onDelete = true;
  }

  void expectOptionsToOpen() {
    if (!holdOutUntil([&] { return !battle().cameramain->isMoving(); }, 5)) return;
    play("key escape");
    if (isOver() || battle().cameramain->isMoving()) return;
    step(20);
    EXPECT_TRUE(windows().optionsScreen->isOpen());
    play("key escape\nwait 20");
    EXPECT_NE(rules().state, GameControl_battle::PAUSE);
  }

  /// One of those that stand beside a free piece of the shaft is dragged into it.
  void expectAGunToMove() {
    auto& tower = *battle().tower;
    for (auto& gun : tower.cannons) {
      auto& shaft = *tower.cell(gun->cell->row, 1);
      if (gun->path || gun->inMegashot || gun->shocking || gun->swarmed || !shaft.isFreeToGoIn(nullptr))
        continue;
      if (isOver() || !isInReach(gun->cell->centrCoords) || !isInReach(shaft.centrCoords)) continue;
      dragTo(gun->cell->centrCoords, shaft.centrCoords);
      bool wasStopped = isOver() || gun->shocking || gun->swarmed || battle().cameramain->isMoving();
      EXPECT_TRUE(gun->path || wasStopped) << gun->description->name << " can't be moved";
      return;
    }
  }

 private:
  GameControl_battle& rules() const { return *battle().gamecontrol; }
  UIControl_battle& interface() const { return *battle().uicontrol; }
  ScreensControl_battle& windows() const { return *battle().screenscontrol; }

  // --- the hand

  int upTo(size_t limit) { return int(whim_() % limit); }
  template <class List>
  auto& anyOf(const List& list) {
    return list[size_t(upTo(std::size(list)))];
  }

  /// Press, move and release are deeds of their own, so that anything may come between them.
  void doAnything() {
    static constexpr const char* keys[] = {"space", "escape", "q", "w", "e", "1", "2"};
    int deed = upTo(100);
    if (deed < 25) {
      tapAButton();
    } else if (deed < 40) {
      play(std::string("key ") + anyOf(keys));
    } else if (deed < 48) {
      tapAt(anyPlace());
    } else if (deed < 92) {
      pointer(Input::held() ? "move" : "press", anyPlace());
      if (deed >= 78 && !isFinished()) play("wait 1\nrelease");
    } else {
      helpAlong();
    }
  }

  vec2 anyPlace() {
    auto& enemies = battle().enemies;
    vec2 view = {float(upTo(size_t(Camera::pixels.x))), float(upTo(size_t(Camera::pixels.y)))};
    switch (upTo(4)) {
      case 0: return battle().cameramain->cam->toWorld(view).xy();
      case 1:
        if (!enemies.empty()) return anyOf(enemies)->getTargetPosition();
        [[fallthrough]];
      default: return battle().tower->cell(2 + upTo(5), upTo(3))->centrCoords;
    }
  }

  /// Any that lies in the picture, seen or not; but not those that lead home.
  void tapAButton() {
    std::vector<vec2> places;
    for (auto* box : BoxCollider::all()) {
      auto& button = *box->object;
      if (!button.get<Button>()) continue;
      vec2 at = Camera::of(button.layer)->toScreen(button.pos());
      if (Rect{0, 0, Camera::pixels.x, Camera::pixels.y}.contains(at) && !leadsHome(at)) places.push_back(at);
    }
    if (places.empty()) return;
    vec2 at = anyOf(places);
    play("tap " + toText(std::round(at.x)) + "," + toText(std::round(at.y)));
  }

  bool leadsHome(vec2 pixel) const {
    auto hit = Widgets::at(pixel);
    return hit && (hit == windows().defeatScreen->button_no->object ||
                   (hit == windows().yesnoscreen->button_yes->object && windows().optionsScreen->shown));
  }

  /// What would otherwise take minutes: steam for the guns and the eye, and now and then a defeat.
  void helpAlong() {
    auto& tower = *battle().tower;
    if (isOver() || !tower.ready) return;
    for (auto& gun : tower.cannons) gun->energyCharge = gun->description->energyMax;
    if (!rules().EyeShotMode) interface().steambar->addSteam(Constants::TOWER_BARREL_IN_POINTS / 2);
    tower.health = upTo(20) ? tower.maxHealth : 0;
  }

  // --- the checks

  /// The tower doesn't fall meanwhile. False when the battle has ended all the same.
  bool holdOutUntil(const std::function<bool()>& condition, float most) {
    for (int frames = int(most * 60); frames > 0 && !isOver() && !condition(); --frames) {
      battle().tower->health = battle().tower->maxHealth;
      step();
    }
    return !isOver();
  }

  Ref<mEnemy> target(const std::string& name, vec2 at) {
    auto kind = make<descr_Enemy>(*battle().getEnemyDescriptionFromName(name));
    kind->speed = {};
    kind->health = 10000000;
    auto enemy = battle().own(EnemyKinds::make(name));
    enemy->createFromDescription(kind, at.x, at.y, at.x < 0 ? "left" : "right");
    enemy->placeEnemy(at.x, at.y);
    return enemy;
  }

  /// The pointer finds a cell there: no panel and no enemy lies over it.
  bool isInReach(vec2 point) const {
    auto box = Physics::pick(point, 1);
    return box && box->object->get<TowerCell>() && !Widgets::at(battle().cameramain->cam->toScreen(point));
  }

  std::mt19937 whim_;
};

}  // namespace

/// A round of 46 seeds puts each gun into every place.
using Soak = testing::TestWithParam<int>;
INSTANTIATE_TEST_SUITE_P(WholeBattle, Soak, testing::Range(0, 4 * 46));

TEST_P(Soak, NoHandWedgesABattle) {
  SoakedBattle game(GetParam());
  for (int round = 0; round < 8 && !HasFailure(); ++round) {
    SCOPED_TRACE(round);
    game.playWildly(100);
    if (!game.getsBackToTheFight()) break;
    game.expectNothingLeftOpen();
    game.expectGunsToFire();
    game.expectOptionsToOpen();
    game.expectAGunToMove();
  }
  // A raid is then played to its end; a boss needs guns that were chosen for it.
  if (!HasFailure() && !game.isFinished() && !game.battle().leveldesc->isBossLevel) {
    EXPECT_TRUE(StandIn(game).play(3600));
  }
  EXPECT_EQ(game.errors(), "");
}
