// Errands: offered, sent from the window, and paid.
#include <set>

#include "gamedata/documents/descr_MissionText.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "guidance/quests/questPlaces.hpp"
#include "guidance/quests/quest_TaskDescription.hpp"
#include "worldmap/trains/select/gui_windCharacterSelect.hpp"
#include "worldmap/trains/trains.hpp"

namespace {

// Covers an errand from its offer to its pay, partly through the rules alone and partly through
// the window, as a player would do it. Offers and journeys are put into the profile, mostly before
// the map is entered, and the tests then read money, coal and the characters' states. An offer
// belongs to its zone, the journey to a character, and paying closes both. Kinds are forced by
// exchanging the offer's description, because bonuses depend on them.
struct Errands : TrainTest {
  using Rules = TrainCharacterControl;
  void makeOfferOfKind(int inZone, int kind) {
    zone(inZone).trmission->description = findBy(data.trainMissionsTexts, &descr_MissionText::type, kind);
  }
  static gui_windCharacterSelect& window() { return *gui_windCharacterSelect::self; }
};

TEST_F(Errands, OffersFitTheCompanyTheTownsAndTheZonesNumbers) {
  enterMap();
  // The company decides which kinds can turn up: one at the start, two with the second character,
  // three with both.
  for (auto [elizabeth, vor, kinds] : {std::tuple{0, 0, 1u}, {1, 0, 2u}, {1, 1, 3u}}) {
    profile().elizabeth->st = elizabeth;
    profile().vor->st = vor;
    std::set<int> seen;
    // The 140 rounds visit each of the 14 zones ten times, often enough to meet every kind that is
    // allowed.
    for (int i = 0; i < 140; ++i) {
      auto& from = zone(i % 14);
      auto made = Rules::generateMission(0, &from, -1);
      ASSERT_TRUE(made) << from.zoneNumber;
      seen.insert(made->kind());
      EXPECT_TRUE(made->spot->allows(made->kind()));
      // The values may lie between the zone's own number and a tenth more: 1.05 give or take 0.05,
      // with a little room for rounding.
      EXPECT_NEAR(made->save->c / from.trmission_gold, 1.05, 0.0501);
      EXPECT_NEAR(made->save->r / from.trmission_coalreward, 1.05, 0.0501);
      EXPECT_NEAR(made->save->t / from.trmission_time, 1.05, 0.0501);
    }
    EXPECT_EQ(seen.size(), kinds);
  }
  // A kind of -1 leaves the choice open, any other asks for that one.
  EXPECT_EQ(Rules::generateMission(0, &zone(0), 1)->save->pid, 1);
}

TEST_F(Errands, EachCharacterIsBestAtOneKindAndFairAtAnother) {
  offer(0, 0, 600);
  enterMap();
  // Rows are characters and columns are kinds. The pay is 47, so the best gets a fifth of it more,
  // 9.4, and the fair one a tenth, 4.7.
  const float bonus[3][3] = {{9.4f, 4.7f, 0}, {0, 9.4f, 4.7f}, {4.7f, 0, 9.4f}};
  for (int kind : {0, 1, 2}) {
    makeOfferOfKind(0, kind);
    for (int id : {0, 1, 2})
      EXPECT_FLOAT_EQ(Rules::getBonusReward(*zone(0).trmission, *Rules::getCharById(id)), bonus[id][kind]);
  }
}

TEST_F(Errands, AFullStoreRefusesThePayAndANearlyFullOneTakesWhatFits) {
  offer(0, 0, 600);
  send(0, 0, 700);
  enterMap();
  makeOfferOfKind(0, 0);
  auto work = profile().trainworks.at(0);
  auto taken = zone(0).trmission;
  player().resources[0] = player().coalMax();
  // A full store gives -100 and changes nothing: the journey stays on record and can be paid
  // later.
  EXPECT_EQ(Rules::finishCurrentMission(work), -100);
  EXPECT_EQ(profile().victor->st, sav_Chr::Travelling);

  player().resources[0] -= 20;
  // The result is what fitted, 20, while the statistics count the whole pay: 47 + 9.4, cut to 56.
  EXPECT_EQ(Rules::finishCurrentMission(work), 20);
  EXPECT_EQ(GeneralStatistics::self->victor_reward[0], 56);
  EXPECT_TRUE(profile().trainworks.empty() && pool().active_trains.empty());
  game.step(3);
  EXPECT_EQ(profile().victor->st, sav_Chr::Ready);
  // A new offer has taken the place of the paid one within three frames.
  EXPECT_NE(zone(0).trmission, taken);
  EXPECT_TRUE(zone(0).train_mission_pointer->live());
}

TEST_F(Errands, ATapOnTheTownAChoiceAndSendBuyOneTicket) {
  offer(1, 0, 600);
  send(0, 2, 5);
  enterMap();
  makeOfferOfKind(1, 2);
  int gold = player().money;
  tapOnMap("town1_1");  // the offer is elsewhere
  EXPECT_EQ(topWindow(), "");
  tapOnMap("town1_0");
  ASSERT_EQ(topWindow(), "characterselect");
  EXPECT_EQ(window().characters[2]->label_bonus->text, "9");

  game.tap("@top/cell0");  // he is away
  EXPECT_FALSE(window().selected);
  // Nobody is chosen, as the tap on the absent one had no effect, so a message comes up instead of
  // a journey.
  game.play("tap @top/button_ok\nwait 30");
  EXPECT_EQ(topWindow(), "message");
  game.play("key escape\nwait 30\ntap @top/cell1\ntap @top/cell2\ntap @top/button_ok");
  // The button has already sent the train; this second start must neither charge another 100 nor
  // add another journey.
  window().startMission();
  game.step(30);
  EXPECT_FALSE(zone(1).train_mission_pointer->live());
  tapOnMap("town1_0");
  EXPECT_EQ(topWindow(), "");

  restart();
  EXPECT_EQ(player().money, gold - 100);
  ASSERT_EQ(profile().trainworks.size(), 2u);
  EXPECT_EQ(profile().getTrMissionByChar(2)->r, 56);
  EXPECT_EQ(profile().vor->st, sav_Chr::Travelling);
}

TEST_F(Errands, NobodyIsSentWithoutTheFeeAndNoOfferRunsOutWhileItIsSettled) {
  offer(1, 0, 600);
  // One less than the fee of 100, so the cost is shown in red and starting leads to the shop.
  player().money = 99;
  enterMap();
  tapOnMap("town1_0");
  game.tap("@top/cell0");
  auto isRed = [] { return window().label_cost->tint == Constants::COLOR_RED_PRICE; };
  EXPECT_TRUE(isRed());
  window().startMission();
  player().money = 100;
  game.play("wait 30\nkey escape\nwait 30");  // the shop
  EXPECT_FALSE(isRed());
  EXPECT_TRUE(profile().trainworks.empty());
  auto settled = zone(1).trmission;
  // The offer's time runs out while the window is open, but it stays the same offer and can still
  // be sent.
  passTime(zone(1).trexpiring_time);
  window().startMission();
  EXPECT_EQ(profile().trainworks.size(), 1u);
  EXPECT_EQ(player().money, 0);
  EXPECT_EQ(zone(1).trmission, settled);
}

TEST_F(Errands, AreShownToAQuestTheNearestFreeOneFirst) {
  profile().train_station->l = 1;  // no others are offered
  offer(1, 0, 600);
  offer(2, 0, 600);
  enterMap();
  quest_TaskDescription task;
  task.type = "playTrainMission";
  // The first journey takes the offer in zone 1, so the quest points to zone 2. When both are
  // taken it falls back to the nearest one.
  for (auto& [town, sent] : {std::pair("town1_0", 0), {"town2_0", 1}, {"town1_0", 2}}) {
    auto place = placeOnMap(task);
    EXPECT_EQ(place ? place->name : "", town) << sent;
    if (sent < 2) send(sent, sent + 1);
  }
}

TEST_F(Errands, WhatSomebodySetOutForIsPaidHoweverLateItIs) {
  offer(2, 2, 12 * 3600);
  send(0, 2);
  enterMap();
  // The offer would have expired by now, but somebody is on the way for it, so it is kept and its
  // pay of 47 stands.
  passTime(zone(2).trexpiring_time);
  restart(12 * 3600);
  EXPECT_EQ(profile().trainworks.at(0)->time, tripFinished);
  EXPECT_EQ(zone(2).trmission->save->r, 47);
}

TEST_F(Errands, ByTouchATrainIsHurriedHomeAndCollectedAtTheStation) {
  playByTouchRules();
  finishQuests({"z1q1"});
  offer(2, 2, 900);
  send(0, 2, 12);
  player().cashFree = 500;
  enterMap();
  float coal = player().resources[0];
  tapOnMap("trMis1");
  // Hurrying costs cash and ends the journey at once, yet the pay comes only with the tap at the
  // station.
  game.play("tap +gui_ToolTipSpeedUpGM/button_ok\nwait 30");
  EXPECT_LT(player().cashTotal(), 500);
  EXPECT_EQ(trainOf(0).stage, journey::Finished);
  screens().hideGlobalMap();
  game.play("wait-until zn_GameControl.self.trainstation.trmis_train.arrived=true\ntap icon_victor\nwait 5");
  EXPECT_GE(player().resources[0], coal + 47);
  EXPECT_TRUE(profile().trainworks.empty());
}

}  // namespace
