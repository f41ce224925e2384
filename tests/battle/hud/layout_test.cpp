// What must not cover what.
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleBossBar.hpp"
#include "battle/hud/gui_battleEnemyTooltip.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/trial.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"

// Rectangles meet when they share more than one unit both ways, so touching edges and rounding
// don't count as covering.
static bool meet(Rect a, Rect b) { return a.within(b).w > 1 && a.within(b).h > 1; }

/// Where an object's picture stands on the interface.
static Rect placeOf(Object& picture) {
  // Two opposite corners are taken to the world and the size is measured between them, so any
  // scaling of the object is included.
  Rect box = picture.get<Sprite>()->box();
  vec3 from = picture.toWorld({box.x, box.y}), to = picture.toWorld({box.x + box.w, box.y + box.h});
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// From 4:3 through 16:9 to wide screens of about 2.17 and 2.33 to 1.
static constexpr vec2 shapes[] = {{1024, 768}, {1280, 720}, {1560, 720}, {1680, 720}};

TEST(BattleLayout, PanelsKeepOffTheClockAndEachOther) {
  using enum CurrentGlobalPlatform;
  for (auto platform : {PC, MOBILE}) {
    BattleGame game(1);
    // Set before the battle begins, so the interface is laid out for this platform from the start.
    Utilities::currentGlobalPlatform = platform;
    game.openStrikes(1);
    Trial{.zone = 13, .point = 3}.begin(game);
    auto& ui = *game.battle().uicontrol;
    auto& camera = *game.battle().cameramain;
    // Shown by hand, so that its place can be checked without waiting for a boss.
    ui.bosslifebar->show();
    std::vector<vec2> windows(std::begin(shapes), std::end(shapes));
    // A window taller than it is wide is tried on PC alone.
    if (platform == PC) windows.push_back({640, 900});
    for (bool towardsTheBoss : {false, true}) {
      if (towardsTheBoss) camera.moveToSingleWave(1);
      for (vec2 window : windows) {
        Camera::pixels = window;
        // The cameras and panels get a second to settle in the new window before anything is
        // measured.
        game.seconds(1);
        std::vector<Rect> places;
        if (!towardsTheBoss) {  // there she stands below the left panels
          vec3 clock = game.battle().towerView->object->below("clock")->pos();
          // The clock counts as a square of 80 by 80 around its middle, moved from the world to
          // the interface.
          vec3 from = ui.toInterface(clock - vec3{40, 40}), to = ui.toInterface(clock + vec3{40, 40});
          places.push_back({from.x, from.y, to.x - from.x, to.y - from.y});
        }
        std::vector panels = {"towerpanel", "waveplate", "strikepanel", "health_notification_go"};
        if (towardsTheBoss) panels.push_back("bosslifebar");
        for (auto* panel : panels) {
          Object& all = *ui.object->below(panel);
          // A panel is measured by its plate or, where it has none, by its back.
          Rect place = placeOf(*(all.below("plate") ? all.below("plate") : all.below("back")));
          // Each panel is compared with those before it and then joins them, so every pair is
          // checked once.
          for (auto& other : places)
            EXPECT_FALSE(meet(place, other)) << panel << " at " << window.x << (platform == PC ? " pc" : "");
          places.push_back(place);
        }
      }
    }
  }
}

TEST(BattleLayout, TheEnemyCardStandsBelowTheGunsWhereverTheCameraLooks) {
  BattleGame game(1);
  Trial{.zone = 12, .point = 2}.begin(game);
  auto& ui = *game.battle().uicontrol;
  // The waiting list is filled directly, so the card comes without an enemy in the battle.
  ui.enemy_tooltip_list = {game.battle().getEnemyDescriptionFromName("Tank1")};
  // First the view at the start, then the one after the camera has moved to a side.
  for (int side : {0, 1}) {
    if (side) game.battle().cameramain->moveToSingleWave(side);
    game.seconds(1);
    Rect card = placeOf(*ui.enemy_tooltip->card->object);
    // Heights grow upwards, so the card's top edge has to stay under the deck at -300, and its
    // right edge must end before an enemy at x 430.
    vec3 lowestDeck = ui.toInterface({0, -300, 0}), nearestEnemy = ui.toInterface({430, 0, 0});
    EXPECT_LT(card.y + card.h, lowestDeck.y);
    EXPECT_LT(card.x + card.w, nearestEnemy.x) << side;
  }
}

TEST(BattleLayout, AMedalStandsInTheMiddleWhereverTheCameraLooks) {
  BattleGame game(1);
  Trial{}.begin(game);
  for (int side : {0, 1}) {
    if (side) game.battle().cameramain->moveToSingleWave(side);
    game.seconds(2);
    // Both positions are read from the scene, so the medal must move along with the interface
    // camera and not keep a fixed place.
    EXPECT_EQ(game.w.named("medals")->pos().x, game.battle().uicontrol->guicamera->object->pos().x) << side;
  }
}

TEST(BattleLayout, AfterAVictoryThePanelsLeaveAndTheTowerFliesHome) {
  BattleGame game(1);
  Trial{.zone = 12, .point = 2}.begin(game);
  auto& battle = game.battle();
  // Shots are put into the air first, and the check below makes sure of it. Otherwise the empty
  // list at the end would prove nothing.
  for (int i = 0; i < Constants::SUPERSHOT_VOR_COUNT; ++i) battle.gamecontrol->addVorTarget({600, -500});
  ASSERT_FALSE(battle.bullets.empty());
  // With no waves left and the battle marked as started, the rules find it won.
  battle.gamecontrol->waves.clear();
  battle.battle_started = true;
  game.seconds(20);
  EXPECT_GT(battle.towerView->tower_graphics->object->pos().y, battle.cameramain->top_y_border())
      << "on her way home";
  EXPECT_TRUE(battle.bullets.empty()) << "nothing hangs in the air";
  EXPECT_EQ(battle.uicontrol->object->alpha(), 0);

  // The panels were faded out, not removed, so starting over has to bring them back to full
  // opacity.
  battle.uicontrol->initializeStartGameParameters();
  EXPECT_EQ(battle.uicontrol->object->alpha(), 1) << "they are back for another try";
}
