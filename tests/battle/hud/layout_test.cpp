// What must not cover what.
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/hud/gui_battleEnemyTooltip.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/trial.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "shell/Utilities.hpp"

static bool meet(Rect a, Rect b) { return a.within(b).w > 1 && a.within(b).h > 1; }

/// Where an object's picture stands on the interface.
static Rect placeOf(Object& picture) {
  Rect box = picture.get<Sprite>()->box();
  vec3 from = picture.toWorld({box.x, box.y}), to = picture.toWorld({box.x + box.w, box.y + box.h});
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

TEST(BattleLayout, PanelsKeepOffTheClockAndEachOther) {
  using enum CurrentGlobalPlatform;
  for (auto [window, platform] : {std::pair{vec2{1560, 720}, MOBILE}, {{1024, 768}, PC}, {{640, 900}, PC}}) {
    SCOPED_TRACE(window.x);
    BattleGame game(1);
    Utilities::currentGlobalPlatform = platform;
    Trial{.zone = 13, .point = 3, .window = window}.begin(game);
    game.seconds(1);
    auto& ui = *game.battle().uicontrol;
    vec3 clock = ui.toInterface(game.battle().towerView->object->below("clock")->pos());
    std::vector<Rect> places = {{clock.x - 50, clock.y - 50, 100, 100}};
    for (auto* panel : {"towerpanel", "waveplate", "strikepanel"}) {
      Rect place = placeOf(*ui.object->below(panel)->below("plate"));
      for (auto& other : places) EXPECT_FALSE(meet(place, other)) << panel;
      places.push_back(place);
    }
  }
}

TEST(BattleLayout, TheEnemyCardStandsBelowTheGunsWhereverTheCameraLooks) {
  BattleGame game(1);
  Trial{.zone = 12, .point = 2}.begin(game);
  auto& ui = *game.battle().uicontrol;
  ui.enemy_tooltip_list = {game.battle().getEnemyDescriptionFromName("Tank1")};
  for (int side : {0, 1}) {
    if (side) game.battle().cameramain->moveToSingleWave(side);
    game.seconds(1);
    Rect card = placeOf(*ui.enemy_tooltip->card->object);
    vec3 lowestDeck = ui.toInterface({0, -300, 0}), nearestEnemy = ui.toInterface({430, 0, 0});
    EXPECT_LT(card.y + card.h, lowestDeck.y);
    EXPECT_LT(card.x + card.w, nearestEnemy.x) << side;
  }
}

TEST(BattleLayout, DamageNumbersNeverRunTogether) {
  BattleGame game(1);
  Trial{}.begin(game);
  size_t most = 0;
  for (int hit = 0; hit < 40; ++hit) {
    gui_battleDamageNumber::show(gui_battleDamageNumber::Kind(hit % 3), "77",
                                 {600.f + float(hit % 4) * 9, -500, 0});
    game.step(hit % 3);
    std::vector<Rect> rooms;
    for (auto& number : game.w.named("uicover")->all<gui_battleDamageNumber>()) {
      for (auto& other : rooms) ASSERT_FALSE(meet(number->room(), other)) << hit;
      rooms.push_back(number->room());
    }
    most = std::max(most, rooms.size());
  }
  EXPECT_GE(most, 5u);
}

TEST(BattleLayout, AfterAVictoryThePanelsLeaveAndTheTowerStaysInView) {
  BattleGame game(1);
  Trial{.zone = 12, .point = 2}.begin(game);
  auto& battle = game.battle();
  battle.gamecontrol->waves.clear();
  battle.battle_started = true;
  auto& tower = *battle.towerView->tower_graphics;
  for (int look = 0; look < 100; ++look) {
    game.step(12);
    float y = battle.cameramain->cam->toScreen(tower.object->pos()).y;
    ASSERT_TRUE(y > 0 && y < Camera::pixels.y) << look;
  }
  EXPECT_GT(tower.object->pos().y, 10000) << "on her way home";
  EXPECT_EQ(battle.uicontrol->object->alpha(), 0);

  battle.uicontrol->initializeStartGameParameters();
  EXPECT_EQ(battle.uicontrol->object->alpha(), 1) << "they are back for another try";
}
