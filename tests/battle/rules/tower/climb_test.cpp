// The guns climb in, one after the other.
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/input/HotKey.hpp"

// Starts a battle with ten guns, two to a row, and replays their climb on demand. Tests read the
// guns through tower() and pass time with until(), which steps the game itself.
struct ClimbingGuns : testing::Test {
  BattleGame game{1};

  void SetUp() override {
    auto& owned = *GameEnter::self->tower;
    owned.floorBonus = 3;
    owned.restoreHealth(pi_TowerGlobal::fullRepair);
    game.learned = true;
    std::vector<Gun> guns;
    // The row is 2 + k / 2 and the column 0 or 2, so k = 0 stands in (2,0), k = 1 in (2,2) and k =
    // 9 in (6,2). Column 1, the shaft, gets none.
    for (int k = 0; k < 10; ++k) guns.push_back({"mc0", 2 + k / 2, k % 2 * 2});
    game.start(game.mission(4, 0), guns);
  }
  mTower& tower() { return *game.battle().tower; }

  void climbAgain() {
    game.battle().ResetLevel();
    game.battle().StartLevelAfterReset();
    game.step();
  }
  static bool isOnItsWay(const Ref<mCannon>& gun) { return !gun->ready || gun->path; }
  // Counts 60 frames to the second. The condition is asked again after the loop, so one that comes
  // true with the last step still counts.
  bool until(const std::function<bool()>& condition, float most) {
    for (int frames = int(most * 60); frames > 0 && !condition(); --frames) game.step();
    return condition();
  }
};

/// Those behind it stand outside until the player moves it on.
TEST_F(ClimbingGuns, WaitForOneThatRestsInTheShaftWhileTheEyeBurns) {
  climbAgain();
  auto& battle = game.battle();
  auto& guns = tower().cannons;
  // The list may still be empty after the restart, hence the check before guns[0] is read.
  ASSERT_TRUE(until([&] { return !guns.empty() && guns[0]->ready; }, 20));
  guns[0]->goTo(*tower().cell(1, 1));

  auto& steam = *battle.uicontrol->steambar;
  battle.is_laser_unlocked = true;
  steam.addSteam(Constants::TOWER_BARREL_IN_POINTS);
  ASSERT_TRUE(until([&] { return battle.uicontrol->wave_icon_right->shown; }, 10));
  battle.handleHotKeys({"space"});
  battle.gamecontrol->startEye();
  EXPECT_TRUE(until([&] { return steam.cursteam < Constants::TOWER_BARREL_IN_POINTS / 2; }, 7));
  // The burning is well under way by now, yet the tower must not count as ready while guns still
  // wait below.
  EXPECT_FALSE(tower().ready);

  guns[0]->goTo(*tower().cell(2, 0));
  EXPECT_TRUE(until([&] { return std::ranges::none_of(guns, isOnItsWay); }, 20));
  EXPECT_TRUE(tower().ready);
}
