/*
 * Plays the gun list and the bench behind it by pointer, then checks the cells, the purse and the
 * guns owned. A test lays out the profile and the player, calls enter(), opens the window and
 * reads the cells back as one string from places(). Several tests call restart() before the last
 * checks, so a purchase or a payment has to outlive the session as well as show on screen.
 */
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/workshop.hpp"
#include "meta/briefing/rewards/RewardRow.hpp"

namespace {

struct Gunroom : WorkshopTest {
  static void own(int model, int tech) {
    // The id is the count after adding, so with two guns owned the next gets 3. That stays unique
    // only while earlier ids run from 1 without gaps.
    player().cannons.push_back(make<pi_Cannon>(model, int(player().cannons.size()) + 1, std::vector{tech}));
  }
  /// Guns, free places and the offer of more room; the locked rest is left out.
  static std::string places() {
    std::string all;
    // The gun is tested before add_cell_mode, so an occupied cell reads as 'G' whatever its mode.
    for (auto& cell : armory().turretscover->guncells)
      if (cell->avaiable) all += cell->cannon ? 'G' : cell->add_cell_mode ? '$' : '+';
    return all;
  }
};

TEST_F(Gunroom, TabsShowTheirGunsAndEveryFreePlace) {
  profile().storage->l = 3;
  own(0, 0), own(18, 18), own(18, 18);
  enter();
  openGunroom();
  // Two starting guns and the three added here fill five of eight places.
  EXPECT_EQ(places(), "GGGGG+++");
  click("@top/tab_hc/slide");
  EXPECT_EQ(places(), "GG+++");
  // This click changes nothing: the two guns of tab_hc stay listed, and it keeps the selected
  // sprite.
  click("@top/tab_ec/slide");
  EXPECT_EQ(places(), "GG+++");
  EXPECT_EQ(value("@top/tab_hc/slide/Sprite.sprite"), "Tab_hrz_btn_Select");
  EXPECT_EQ(value("@top/tab_ec/slide/Sprite.sprite"), "Tab_hrz_btn_gray");

  profile().storage->l = 10;
  armory().UpdateTurretsCover();
  // The whole list is back after the update: 5 guns and 19 free places make 24, and the offer
  // comes after them.
  EXPECT_EQ(places(), "GGGGG" + std::string(19, '+') + "$");
}

TEST_F(Gunroom, MoreRoomIsBoughtFromItsCell) {
  profile().storage->l = 10;
  player().cashFree = 60;
  enter();
  openGunroom();
  size_t before = places().size();
  click("@top/" + armory().turretscover->guncells.back()->object->name);
  for (auto* button : {"@top/buttonBuySpace", "yesno/btn_ok", "CongratForBuy/button_ok"}) click(button);
  EXPECT_EQ(topWindow(), "carrArmory");
  // Before the purchase the string held 2 guns, before - 3 free places and the offer. Now before -
  // 1 places are free, so one purchase adds two, and a new offer stands at the end.
  EXPECT_EQ(places(), "GG" + std::string(before - 1, '+') + "$");
  restart();
  openGunroom();
  EXPECT_EQ(places().size(), before + 2);
  // One payment of 50 out of 60.
  EXPECT_EQ(player().cashTotal(), 10);
}

TEST_F(Gunroom, GiftsBeyondTheRoomAreShownToo) {
  own(0, 0), own(0, 0), own(0, 0);
  enter();
  openGunroom();
  EXPECT_EQ(places(), "GGGGG");
}

TEST_F(Gunroom, FreePlacesWaitForTheFirstQuest) {
  // Without quest records the empty cells are not available, so places() returns the two guns
  // alone.
  profile().quest.clear();
  enter();
  armory().showImmediately();
  EXPECT_EQ(places(), "GG");
}

TEST_F(Gunroom, ASlideTurnsRoundAndClosingGoesBackToTheList) {
  enter();
  openGunroom();
  // The second tap comes without a wait, while the first slide is still under way, and must bring
  // the list back to offset 0.
  game.play("tap @top/button_upgrade\ntap @top/button_upgrade\nwait 20");
  EXPECT_EQ(armory().content_wrapper->clip_offset.x, 0);
  click("@top/button_upgrade");
  // 170 is the resting place of the list, and the laboratory lies 1500 to its side.
  EXPECT_EQ(armory().content_wrapper->object->localPos().x, 170 - 1500);
  click("@top/btn_close");
  openGunroom();
  EXPECT_FALSE(armory().inLabMode);
  EXPECT_EQ(armory().content_wrapper->object->localPos().x, 170);
  EXPECT_TRUE(armory().mayAct());
}

TEST_F(Gunroom, AGunIsBuiltOnce) {
  player().resources[0] = 500;
  enter();
  openGunroom();
  // Two guns are owned, so the third cell is the first free one and opens the shop.
  click("@top/guncell03");
  click("gunShop/cell2");
  EXPECT_EQ(topWindow(), "message");
  click("message/button_ok");
  // Two taps in a row must build one gun: 500 - 150 leaves the 350 checked below, and three guns
  // are owned after the restart.
  game.play("tap gunShop/cell1/buy_button\ntap? gunShop/cell1/buy_button\nwait 30");
  EXPECT_EQ(topWindow(), "carrArmory");
  EXPECT_EQ(places(), "GGG++");
  EXPECT_EQ(armory().selected->object->name, "guncell01") << "the strongest of its line";
  restart();
  EXPECT_EQ(player().cannons.size(), 3u);
  EXPECT_EQ(player().resources[0], 350);
}

TEST_F(Gunroom, AWorkshopThatIsReadyOpensItsGunAtTheNextVisitToTheBench) {
  player().resources[0] = 500;
  enter();
  openGunroom();
  click("@top/guncell03");
  profile().minorlab_hc->s = 0;
  profile().buildwork = make<sav_BuildWork>("minorlab_hc", 0.);
  game.step(3);
  // The shop was opened before the building work ended, so its cell still refuses. It has to be
  // closed and opened again to offer the gun.
  click("gunShop/cell2");
  EXPECT_EQ(topWindow(), "message");
  click("message/button_ok");
  click("gunShop/btn_close");
  click("@top/guncell03");
  click("gunShop/cell2/buy_button");
  EXPECT_EQ(gun(2).cannonID, data.getCannonDescriptionFromName("hc0")->id);
}

TEST_F(Gunroom, TakingApartPaysOnceAndAtOnce) {
  gun(1).exp = 100;
  // Research runs on the second gun, and none may be left once a gun has been taken apart.
  profile().techwork = make<sav_TWork>(1, Clock::now(), gun(1).id);
  enter();
  float coal = player().resources[0];
  openLaboratory();
  click("@top/button_disassemble");
  click("@top/button_cancel");
  EXPECT_EQ(player().cannons.size(), 2u);
  click("@top/button_disassemble");
  game.play("tap @top/button_apart\ntap? @top/button_apart");
  // Counted straight after the taps, so that the comparison after the restart shows the yield was
  // booked at once and not doubled by the second tap.
  size_t stacks = player().inventory.size();
  restart();
  EXPECT_EQ(player().cannons.size(), 1u);
  EXPECT_EQ(player().resources[0], coal + 75);
  EXPECT_GT(stacks, 0u);
  EXPECT_EQ(player().inventory.size(), stacks);
  EXPECT_FALSE(profile().isResearching());
}

TEST_F(Gunroom, TheBenchClosesWhenTheYieldLiesInTheRow) {
  enter();
  openGunroom();
  click("@top/guncell02");
  click("@top/button_disassemble");
  click("@top/button_apart");
  game.seconds(3);
  EXPECT_EQ(game.find<RewardRow>("disassemblingTurret")->loaded_items.size(), 1u);
  click("@top/button_ok");
  EXPECT_EQ(topWindow(), "carrArmory");
  EXPECT_EQ(places(), "G++++");
}

TEST_F(Gunroom, SomeGunsStay) {
  own(24, 84);
  gun(2).exp = 5;
  enter();
  openGunroom();
  click("@top/button_disassemble");  // a rare one
  EXPECT_EQ(topWindow(), "message");
  click("message/button_ok");
  click("@top/guncell02");  // the story's
  EXPECT_FALSE(armory().button_disassemble->enabled());
}

TEST_F(Gunroom, ALessonLeavesOneTechAndPaysForIt) {
  gun().exp = 20;
  player().money = 5;
  enter();
  openGunroom();
  TutorialStep step;
  step.type = "cararmor_tech";
  // Here count carries the id of the tech to leave open: node 2 stays free while node 1 is
  // blocked. Gold rises from 5 to 200, the price of that tech.
  step.count = 2;
  armory().expandTutorialStep(&step);
  EXPECT_EQ(player().money, 200);
  EXPECT_TRUE(armory().inLabMode && node(1).TUTORIAL_BLOCK && !node(2).TUTORIAL_BLOCK);
  armory().clearFromTutorial();
  EXPECT_FALSE(node(1).TUTORIAL_BLOCK || armory().tutorial_block_items->object->active());
}

}  // namespace
