// Strikes, the eye's ray and the windows in a whole battle, by taps and keys; and two of them at once.
#include "battle/enemies/bosses/mEnemyBossEgg.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"
#include "battle/hud/windows/gui_battleResultScreens.hpp"
#include "battle/hud/windows/gui_battleYesNo.hpp"
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/InputControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "shell/Utilities.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "worldmap/missions/LevelManager.hpp"

/// A battle without guns, for a player who has one charge of each strike and a can of steam.
struct Orders : testing::Test {
  static constexpr float whole = 10000;  // the health of a target
  BattleGame game{1};

  // Strikes and cash are set before the battle starts, and the wait lets the buttons come in
  // before a test taps them. A failed ASSERT here leaves only this helper, not the test that
  // called it.
  void begin(int zone = 4, int point = 0) {
    game.w.spawn("shellservices");  // keys and fades
    game.openStrikes(1);
    PlayerInfo::self->cashFree = 100;
    game.start(game.mission(zone, point));
    ASSERT_TRUE(until([&] { return interface().steambar->steambutton->shown(); }));
  }
  // Platform, window size and finger mode are set before begin, so that the battle is built with
  // them.
  void beginOnAPhone(int zone, int point) {
    Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
    Camera::pixels = {1560, 720};
    Input::setMouseIsFinger(true);
    begin(zone, point);
  }
  // The finger mode belongs to Input and not to the fixture, so it would otherwise carry over into
  // the next test.
  ~Orders() override { Input::setMouseIsFinger(false); }

  GameControl_battle& rules() { return *game.battle().gamecontrol; }
  UIControl_battle& interface() { return *game.battle().uicontrol; }
  ScreensControl_battle& windows() { return *game.battle().screenscontrol; }
  bool runs() { return rules().state == GameControl_battle::GAME; }
  // Counts sixty frames to a second, so the usual limit is 600 steps. The condition is tried
  // before each step and once more after the last, so one that already holds costs no frame.
  bool until(const std::function<bool()>& condition, float most = 10) {
    for (int frames = int(most * 60); frames > 0 && !condition(); --frames) game.step();
    return condition();
  }

  /// Stands still and takes every hit in full.
  Ref<mEnemy> target(float x) {
    // The kind is a copy. Stopping it and raising its health leaves the battle's own description
    // of the car as it was.
    auto kind = make<descr_Enemy>(*game.battle().getEnemyDescriptionFromName("Car"));
    kind->speed = {};
    kind->health = int(whole);
    auto enemy = game.battle().own(EnemyKinds::make("Car"));
    enemy->createFromDescription(kind, x, -560, x < 0 ? "left" : "right");
    enemy->placeEnemy(x, -560);
    game.step();
    return enemy;
  }
  /// Returns while the camera stands at the gun.
  void fireVictor() {
    // The first tap chooses the strike and the second the right side. The checks below make sure
    // that the battle is still halted when a test goes on, so callers wait for runs() themselves.
    game.play("tap victor_gun_button/face\nwait 2\ntap shellsright\nwait 50");
    ASSERT_FALSE(game.battle().cameramain->isMoving());
    ASSERT_FALSE(runs());
  }
  void lose() {
    // Only the health is set. The battle has to notice the loss by itself and bring up the window.
    game.battle().tower->health = 0;
    ASSERT_TRUE(until([&] { return windows().defeatScreen->shown; }));
  }
  /// Where it is now, whether or not it can be seen.
  void tapWhereItIs(const std::string& name) {
    auto object = Script::objectNamed(name);
    // The object's place is turned into pixels by the camera of its own layer, and the tap goes to
    // that point instead of to a name. It lands on whatever takes input there, which is what tests
    // of hidden or fading buttons need.
    vec2 at = Camera::of(object->layer)->toScreen(object->pos());
    game.play("tap " + toText(std::round(at.x)) + "," + toText(std::round(at.y)));
  }
};

// --- one thing at a time ----------------------------------------------------------------------------

TEST_F(Orders, VictorShellsTheChosenSide) {
  begin();
  // Two targets stand on the chosen side, but only the one at 700 may be hit. The one at 1500
  // shows that the shells have a limited reach.
  auto left = target(-700), right = target(700), beyond = target(1500);
  fireVictor();
  auto& panel = *interface().left_interface_tween;
  EXPECT_EQ(panel.progress(), 0) << "out of the picture";
  ASSERT_TRUE(until([&] { return runs(); }));
  EXPECT_GT(panel.progress(), 0);
  EXPECT_EQ(right->health, whole - Constants::SUPERSHOT_VICTOR_DAMAGE);
  // Nobody here can gain health, so a sum of 20000 means that both were spared.
  EXPECT_EQ(left->health + beyond->health, 2 * whole);
  EXPECT_EQ(GameEnter::self->getBonusByCode(gui_battleSWButton::Victor)->count(), 0);
  EXPECT_EQ(game.errors(), "");
}

TEST_F(Orders, ElizabethsStormSweepsBothSidesThreeTimes) {
  begin();
  auto left = target(-700), right = target(700);
  // The key arms the strike and the tap on the ring lets it go. Unlike Victor's shot, this one
  // must not halt the battle.
  game.play("key w\nwait 2\ntap stormzone/ring");
  EXPECT_TRUE(runs());
  game.seconds(5);
  // The damage must fit exactly, so a fourth hit or a missed one fails on either side.
  for (auto& enemy : {left, right}) EXPECT_EQ(enemy->health, whole - 3 * Constants::SUPERSHOT2_DAMAGE);
  EXPECT_EQ(game.battle().towerView->eyeStatus, vTower::Closed);
  EXPECT_EQ(game.errors(), "");
}

TEST_F(Orders, TheRayBurnsWhomItIsHeldOnUntilItsCanIsEmpty) {
  begin();
  auto held = target(700), other = target(-700);
  game.play("key space\ntap steambutton/face");
  // The finger is set off from the target by eye_target_bzz_diff, so that the ray and not the
  // finger rests on it.
  game.pointer("press", held->getTargetPosition() - InputControl_battle::eye_target_bzz_diff);
  // The finger stays down the whole time, so the ray has to end by itself. It gets fifteen seconds
  // instead of the usual ten.
  ASSERT_TRUE(until([&] { return !rules().EyeShotMode; }, 15));
  game.play("release");
  EXPECT_LT(held->health, whole - 1000);
  EXPECT_EQ(other->health, whole);
  EXPECT_EQ(interface().steambar->cursteam, 0);
}

TEST(WholeBattle, GrantsWhatTheStoryHasOpenedOrTheDrillBrings) {
  // The granted string joins the names in the order in which they are looked up below, so a new
  // case must keep that order and the space after each name.
  struct Case {
    int zone, point;
    bool opened;
    std::string granted;
  };
  // The endless mode gives neither strikes nor bonuses even when all are opened. The drill at 11-3
  // gives its ray and Elizabeth to a player who has opened nothing.
  for (auto& [zone, point, opened, granted] : {Case{4, 0, false, ""},
                                               {4, 0, true, "steam ray victor elizabeth vor slow "},
                                               {3, 3, true, "steam ray "},  // the endless mode
                                               {11, 3, false, "ray elizabeth "}}) {
    // Each case needs a fresh battle and save, which is why this test does without the fixture.
    BattleGame game(1);
    if (opened) game.openStrikes(1);
    auto mission = game.mission(zone, point);
    mission->perm1active = mission->perm2active = true;  // chosen, but only the second is owned
    PlayerInfo::self->bonuses[0]->f = 0;
    // The flag becomes a count of one or none. With the first bonus at zero, "full" may not turn
    // up in any case, and "slow" needs both the choice and the stock.
    PlayerInfo::self->bonuses[1]->f = opened;
    game.start(mission);
    auto& battle = game.battle();
    auto& interface = *battle.uicontrol;
    std::string found;
    for (auto [name, is] : {std::pair{"steam ", battle.is_ms_unlocked},
                            {"ray ", battle.is_laser_unlocked},
                            {"victor ", interface.victor_gun_button->object->active()},
                            {"elizabeth ", interface.elizabeth_gun_button->object->active()},
                            {"vor ", interface.vor_gun_button->object->active()},
                            {"full ", battle.gamecontrol->perm1},
                            {"slow ", battle.gamecontrol->perm2}})
      if (is) found += name;
    EXPECT_EQ(found, granted) << zone << "-" << point;
  }
}

TEST_F(Orders, OnAPhoneAButtonIsLitOnlyUnderTheFinger) {
  beginOnAPhone(4, 0);
  // The second button is the counterexample: it must keep its picture even while it is pressed.
  for (auto [name, lights] : {std::pair{"steambutton/face", true}, {"button_normal_speed", false}}) {
    auto picture = Script::objectNamed(name)->get<Sprite>();
    std::string plain = picture->sprite;
    game.play(std::string("press ") + name);
    EXPECT_EQ(picture->sprite != plain, lights) << name;
    game.play("release\nwait 2");
    EXPECT_EQ(picture->sprite, plain) << name;
  }
}

TEST_F(Orders, TheLastBossLeadsThroughTheCreditsToTheCity) {
  beginOnAPhone(14, 15);
  game.skipToLastWave();
  game.play("key space");
  // The cast throws if the first enemy is not the boss, so the test stops here rather than going
  // on with the wrong one.
  auto& egg = dynamic_cast<mEnemyBossEgg&>(*game.battle().enemies.at(0));
  // The boss is killed only once it stands on the ground, and the time to the end is measured from
  // there.
  ASSERT_TRUE(until([&] { return egg.main_state == mEnemyBossEgg::OnGround; }));
  egg.health = 0;
  egg.die();
  float died = Main_Battle::gametime;
  ASSERT_TRUE(until([&] { return game.isOver(); }));
  // Measured in the battle's own time. The tolerance of 0.02 is a little more than one frame of a
  // sixtieth.
  EXPECT_NEAR(Main_Battle::gametime - died, 5.5f, 0.02f);

  auto& credits = *windows().authors_screen;
  ASSERT_TRUE(until([&] { return credits.delay > 0; }));
  game.seconds(1);
  auto& back = *credits.button_back_button->object;
  EXPECT_GT(back.get<BoxCollider>()->bounds().y, Camera::of(back.layer)->view().y);
  tapWhereItIs("credits/button_back_button");
  // The tap has been taken if input is shut at once, before the scene changes.
  EXPECT_TRUE(game.battle().blocked_interactions());
  EXPECT_EQ(game.battle().leveldesc->result, LevelDecriptor::Won);
  EXPECT_TRUE(until([&] { return game.w.scene == "GameToMainMenu"; }));
}

// --- two things at once -----------------------------------------------------------------------------

TEST_F(Orders, NoKeyReachesThroughVictorsShot) {
  begin(5, 1);
  game.skipToLastWave();  // calling it turns the camera
  fireVictor();
  game.play("key space\nkey escape");
  // Had escape opened the options, the battle would stay halted after the shot. Had the space key
  // got through, the wave would have started, which the next check rules out.
  EXPECT_TRUE(until([&] { return runs(); }));
  EXPECT_FALSE(game.battle().battle_started);
}

TEST_F(Orders, NoStrikeIsArmedOrSoldDuringVictorsShot) {
  begin();
  // With no charge left, choosing this strike could only lead to the question whether to buy one.
  // That window must stay away during the shot.
  interface().vor_gun_button->superweaponcount = 0;
  fireVictor();
  game.play("key e\nkey w");
  EXPECT_FALSE(windows().yesnoscreen->shown);
  EXPECT_FALSE(interface().elizabeth_gun_button->armed());
}

TEST_F(Orders, TheStormFindsTheLampWhenTheWindowChangedDuringVictorsShot) {
  begin();
  fireVictor();
  // The window changes shape while the shot holds the camera, so the storm's ring has to be found
  // by the new size afterwards.
  Camera::pixels = {1024, 768};
  ASSERT_TRUE(until([&] { return runs(); }));
  game.play("wait 60\nkey w\nwait 2\ntap stormzone/ring");
  EXPECT_TRUE(runs());
}

TEST_F(Orders, NoWaveIsCalledBehindTheOptions) {
  begin();
  game.play("key escape\nkey space");
  EXPECT_FALSE(game.battle().battle_started);
}

TEST_F(Orders, TheEyeStaysShutWhileAStrikeIsArmed) {
  begin();
  // The strike is armed before the steam button is tapped. The ray must neither open at once nor
  // be kept for later, so the check comes five seconds after the storm is let go.
  game.play("key space\nkey w\ntap steambutton/face\ntap stormzone/ring");
  game.seconds(5);
  EXPECT_FALSE(rules().EyeShotMode);
}

TEST_F(Orders, TheDefeatsButtonsWaitUntilTheyCanBeSeen) {
  begin();
  lose();
  // The taps fall about 0.03, 0.63 and 1.23 seconds after the window is first shown, and none may
  // count. A second later the same tap has to cost cash.
  for (float later : {0.03f, 0.6f, 0.6f}) {
    game.seconds(later);
    for (auto* button : {"defeatscreen/button_yes", "defeatscreen/button_no"}) tapWhereItIs(button);
  }
  EXPECT_EQ(PlayerInfo::self->cashTotal(), 100);
  // Neither button may have begun to leave the battle, which would cost no cash but would shut the
  // input.
  EXPECT_FALSE(game.battle().blocked_interactions());
  game.seconds(1);
  tapWhereItIs("defeatscreen/button_yes");
  EXPECT_LT(PlayerInfo::self->cashTotal(), 100);
}

TEST_F(Orders, NothingIsAskedWhileTheOptionsFade) {
  begin();
  game.play("key escape\nwait 30\ntap battleoptions/button_resume\nwait 2");
  // The quit button is still there while the window fades, so it is tapped by its place. Taking
  // that tap would bring up a question over a battle that has already resumed.
  tapWhereItIs("battleoptions/button_quit");
  game.seconds(1);
  EXPECT_TRUE(runs());
  EXPECT_FALSE(windows().holdsPause());
}

TEST_F(Orders, WhoeverLeavesBeforeTheTowerHasComeIsLetGo) {
  game.w.spawn("shellservices");
  // begin can't be used, as it waits for buttons that come too late for this test. The mission has
  // to be set before the scene that reads it is loaded.
  LevelManager::activeLevel = game.mission(4, 0);
  game.w.loadScene("game");
  game.step(10);
  game.play(
      "tap options_button\nwait 15\ntap battleoptions/button_quit\nwait 15\ntap battlequestion/button_yes");
  // Shows that the question was answered while there was still no tower. Leaving must not depend
  // on one.
  EXPECT_FALSE(game.battle().tower);
  EXPECT_TRUE(until([&] { return game.w.scene != "game"; }));
  EXPECT_EQ(game.errors(), "");
}

TEST_F(Orders, NothingHaltsARestartsFade) {
  begin();
  lose();
  // By then the buttons take taps, so the next one really starts the fade.
  game.seconds(2);
  game.tap("defeatscreen/button_yes");
  for (auto* button : {"vor_gun_button/face", "options_button"}) {
    tapWhereItIs(button);
    // Opening a window or a question would change this state, and a halted battle could hold up
    // the restart.
    EXPECT_EQ(rules().state, GameControl_battle::GAME_ENDED) << button;
  }
  game.seconds(1);
  EXPECT_FALSE(windows().holdsPause());
}
