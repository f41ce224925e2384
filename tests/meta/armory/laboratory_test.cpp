/*
 * Plays the laboratory, where details dragged from the strip become experience of a gun, and
 * experience, gold and big parts open the techs on its line. A tech is tapped twice, once to
 * choose and preview it and once more to start and pay. At the fork the player opens the question,
 * picks a branch and taps it again. State is set mostly before enter(), and later changes to the
 * workshop, the gold or the inventory are made on purpose behind an open window.
 */
#include "gamedata/documents/descr_Item.hpp"
#include "meta/armory/laboratory/gui_TechUpgradeCover.hpp"
#include "meta/armory/laboratory/gui_labPatterns.hpp"
#include "meta/armory/laboratory/gui_labTech.hpp"
#include "meta/armory/laboratory/gui_labTechsCover.hpp"
#include "meta/armory/workshop.hpp"
#include "shell/text/loc_Text.hpp"

namespace {

struct Laboratory : WorkshopTest {
  // Follows curTechs at each call, so it gives the line shown at that moment, and a line must be
  // shown.
  static gui_labTechsCover& line() { return *armory().labcover->curTechs; }
  static color ropeBefore(int techid) { return node(techid).ropesBefore[0]->sprite->tint; }
  /// The first gun stands before the fork, with all that it takes but the big parts.
  static void reachFork() {
    // Level 5 and plenty of gold keep the workshop and the price from getting in the way, so that
    // only the big parts decide. Call it before enter().
    profile().minorlab_mc->l = 5;
    player().money = 100000;
    gun().cannonID = 1;
    gun().upgrades = {0, 1, 3, 4};
    gun().exp = 900;
  }
};

TEST(ExperienceScale, EachStretchHasItsOwnMeasure) {
  // The second argument is a position along the line. Up to 10 experience the bar grows by 100,
  // and from 10 to 110 by 500 - 300 = 200, so 60 experience gives 100 + 200 * 50 / 100 = 200.
  // Beyond the last point the width stays at 300.
  ExperienceScale scale;
  scale.add(10, 100);
  scale.add(10, 300);  // no span: adds nothing
  scale.add(110, 500);
  for (auto [exp, width] : {std::pair{0, 0}, {5, 50}, {10, 100}, {60, 200}, {110, 300}, {999, 300}})
    EXPECT_EQ(scale.widthAt(exp), width) << exp;
}

TEST_F(Laboratory, ADraggedDetailBecomesExperienceOrComesBack) {
  stock("Metall_8", 1);
  stock("MC_part", 5);
  stock("HC_part", 6);
  stock("Metall_4", 2);
  enter();
  openLaboratory();
  EXPECT_EQ(strip(), "Metall_8 x1, MC_part x5, Metall_4 x2, HC_part x6");

  // Escape is pressed while the detail is held: the window stays open, and the held piece is
  // absent from the strip until it is dropped.
  game.play("press @top/0001\nmove 600,300\nwait 2\nkey escape\nwait 2");
  EXPECT_EQ(strip(), "MC_part x5, Metall_4 x2, HC_part x6");
  EXPECT_TRUE(armory().upgrade_border->active());
  game.play("move 300,400\nrelease\nwait 2");  // over the gun's panel
  EXPECT_EQ(strip(), "Metall_8 x1, MC_part x5, Metall_4 x2, HC_part x6");
  EXPECT_EQ(gun().exp, 0);

  dragFirstDetail();
  // Two quick taps on the first stack use up one MC_part, not two.
  game.play("tap @top/0001\ntap @top/0001\nwait 2");
  EXPECT_EQ(strip(), "MC_part x4, Metall_4 x2, HC_part x6");
  // With nothing in the hand the same key now closes the window.
  game.play("key escape\nwait 2");
  EXPECT_EQ(topWindow(), "");
  restart();
  // One Metall_8 and one MC_part together give 54.
  EXPECT_EQ(gun().exp, 30 + 24);
  EXPECT_EQ(held("MC_part"), 4);
}

TEST_F(Laboratory, TheLastDetailIsCutAndTheNextRefused) {
  gun().exp = 890;
  stock("Metall_8", 3);
  enter();
  openLaboratory();
  // The first detail lifts 890 to the limit of 900 and its surplus is lost. The second is refused
  // and returns to the strip, so two of three remain.
  dragFirstDetail();
  dragFirstDetail();
  EXPECT_EQ(gun().exp, 900);
  EXPECT_EQ(strip(), "Metall_8 x2");
  // At the limit the bar ends under the last tech, within one unit.
  EXPECT_NEAR(line().exp_bar->size.x, line().patterns.back()->getTechCenterPosition(), 1);
}

TEST_F(Laboratory, ADetailThatIsGoneGivesNothing) {
  stock("Metall_8", 1);
  enter();
  openLaboratory();
  // The strip still shows the detail after the inventory is emptied, so the drag must look at the
  // inventory again before it gives experience.
  player().inventory.clear();
  dragFirstDetail();
  EXPECT_EQ(gun().exp, 0);
  EXPECT_TRUE(armory().itemscover->label_noitems->active());
}

TEST_F(Laboratory, TwoTapsPayOnceAndCloseTheTwin) {
  gun().exp = 20;
  enter();
  openLaboratory();
  int gold = player().money;
  // The first tap is a preview: the faster rate appears in green and no gold moves. The second
  // starts the research and puts the old rate back.
  clickNode(2);
  EXPECT_EQ(player().money, gold);
  EXPECT_EQ(armory().infopanel->attack_rate->label->text, "5.56");
  EXPECT_EQ(armory().infopanel->attack_rate->label->tint, Constants::COLOR_GREEN_VALUE);
  clickNode(2);
  EXPECT_EQ(armory().infopanel->attack_rate->label->text, "5.00");
  // Research is running now, so the other tech of the pair answers with a message.
  clickNode(1);
  EXPECT_EQ(topWindow(), "message");

  restart(61);
  EXPECT_EQ(player().money, gold - 200);
  EXPECT_EQ(gun().upgrades, (std::vector{0, 2}));
  openLaboratory();
  // Having tech 2 shuts its twin for good, and the rope to it turns gray.
  EXPECT_EQ(node(1).state, TechNode::Blocked);
  EXPECT_EQ(ropeBefore(1), Constants::COLOR_ROPES_GRAY);
  EXPECT_EQ(ropeBefore(2), Constants::COLOR_ROPES_GREEN);
}

TEST_F(Laboratory, GoldThatGoesBetweenTheTapsStartsNothing) {
  gun().exp = 20;
  enter();
  openLaboratory();
  clickNode(1);
  // The price is 200, so one coin less has to stop a tech that was already chosen. The price is
  // checked again at each tap.
  player().money = 199;
  clickNode(1);
  clickNode(1);
  EXPECT_FALSE(profile().isResearching());
  EXPECT_EQ(node(1).price_tween->label->tint, Constants::COLOR_RED_PRICE);
}

TEST_F(Laboratory, TheWorkshopCutsTheLineShort) {
  enter();
  openLaboratory();
  std::string shown;
  for (auto& pattern : line().patterns) shown += pattern->object->active() ? "+" : "-";
  // At level 2 two of the nine patterns are shown, and the building area names the workshop that
  // holds the rest back.
  EXPECT_EQ(shown, "++-------");
  EXPECT_EQ(line().building_area->building_name->curtextid, "minorlab_mc");
  EXPECT_EQ(line().building_area->level_of_building->curtext, "Level 2");

  profile().minorlab_mc->l = 3;  // its builders finish while the player watches
  // The open window notices the new level by itself, without being reopened.
  game.step(2);
  EXPECT_TRUE(line().patterns[3]->object->active());
  EXPECT_EQ(line().building_area->level_of_building->curtext, "Level 3");
}

TEST_F(Laboratory, ABigPartIsBoughtForGemsAndUsedUp) {
  reachFork();
  stockBig("detM2", 1);
  player().cashFree = 3;
  player().cashCard = 70;
  enter();
  openLaboratory();
  click("@top/qbutton");
  // There are too few parts, so this click does not select the branch.
  click("@top/upper_choice");
  EXPECT_FALSE(line().selected_split);
  click("@top/upper_choice/instant_buy_button");
  click("yesno/btn_ok");
  // The price is 60: the 3 free gems go first and the other 57 come from the 70 on the card.
  EXPECT_EQ(std::pair(player().cashFree, player().cashCard), std::pair(0, 13));
  // The purchase was made at the upper choice, yet the lower branch can be started: the first
  // click selects it and the second begins tech 7 for 3000 gold.
  click("@top/bottom_choice");
  click("@top/bottom_choice");
  restart();
  EXPECT_TRUE(profile().isResearchingTech(7));
  EXPECT_FALSE(player().getBigDetail("detM2"));
  EXPECT_EQ(player().money, 97000);
}

TEST_F(Laboratory, BothBranchesLeadToMarkFour) {
  reachFork();
  gun(1) = gun();
  // The assignment copied the id too. It must differ again, or the two guns could not be told
  // apart.
  gun(1).id = 2;
  stockBig("detM2", 4);
  stockBig("detM3", 6);
  enter();
  struct Way {
    const char *cell, *choice;
    int small, big;
    const char* model;
  };
  // The better gun moves to the front of the list.
  for (auto way :
       {Way{"guncell01", "bottom_choice", 14, 15, "mc32"}, {"guncell02", "upper_choice", 8, 10, "mc22"}}) {
    openGunroom();
    click(std::string("@top/") + way.cell);
    click("@top/button_upgrade");
    click("@top/qbutton");
    click(std::string("@top/") + way.choice);
    click(std::string("@top/") + way.choice);
    // The branch needs just under two hours or less, so 7201 seconds finish it.
    passTime(7201);
    research(way.small);
    research(way.big);
    EXPECT_EQ(armory().infopanel->guntitle->curtextid, way.model);
    EXPECT_EQ(armory().selected->guntitle->curtextid, way.model);
    click("@top/btn_close");
  }
  // The stocks of 4 and 6 are exactly what the two ways use together.
  EXPECT_TRUE(player().big_details.empty());
}

/// From the first model to the end of the line by pointer, along the upper or the lower way.
struct WholeLine : Laboratory, testing::WithParamInterface<bool> {
  void takeStep(gui_labPatternBase& step) {
    // A pattern without techs is the fork. An ordinary one offers a single tech or a pair, and the
    // parameter takes its first or last.
    auto choices = step.getTechs();
    if (!choices.empty()) return research((GetParam() ? choices.front() : choices.back())->tech->id);
    std::string choice = GetParam() ? "@top/upper_choice" : "@top/bottom_choice";
    // The choice is clicked twice, to select and then to start.
    for (auto& name : {std::string("@top/qbutton"), choice, choice}) click(name);
    ASSERT_TRUE(profile().isResearching());
    passTime(86400);
  }
};

TEST_P(WholeLine, EveryFamilyReachesMarkFour) {
  // The parameter also picks the control rules, so the upper way is played by touch and the lower
  // one without it.
  if (GetParam()) playByTouchRules();
  for (auto& each : {profile().minorlab_mc, profile().minorlab_hc, profile().minorlab_ec,
                     profile().minorlab_sc, profile().minorlab_rc})
    each->l = 5;
  profile().industrial_center->l = 6;
  profile().last_daily_pickup = 1e6;
  enter();
  for (auto& family : data.getTechLines()) {
    SCOPED_TRACE(family);
    auto techs = data.getTechListByLine(family);
    player().addCannon(data.getCannonDescriptionFromName(family + "0"));
    auto newest = data.cannons.back();
    newest->save()->upgrades = {techs.front()->id};
    // Enough experience at the start, so that the walk along the line never stops for details.
    newest->setExperience(5000);
    for (auto& tech : techs)
      if (auto part = data.getItemByName(tech->detail_name))
        for (int i = 0; i < tech->detail_count; ++i) player().addBigDetail(*part);
    // The gun was added behind the window, so the cells are rebuilt before its own is looked up.
    // The lookup goes by id because the list is sorted.
    armory().UpdateTurretsCover();
    openGunroom();
    click("@top/" + armory().turretscover->getCellByCannonId(newest->save()->id)->object->name);
    click("@top/button_upgrade");
    for (auto& step : line().patterns) {
      player().money = 100000;
      // The first tech was given above, and clicking it again would start nothing.
      if (step->isResearched()) continue;
      // A failed ASSERT leaves only the helper it stands in. This wrapper ends the test as well.
      ASSERT_NO_FATAL_FAILURE(takeStep(*step));
    }
    EXPECT_EQ(newest->description->cannon_level(), 4);
    EXPECT_EQ(armory().infopanel->guntitle->curtextid, newest->description->name);
    click("@top/btn_close");
  }
}
INSTANTIATE_TEST_SUITE_P(UpperAndLower, WholeLine, testing::Bool());

TEST_F(Laboratory, ADetailInTheHandOutlastsItsWindow) {
  stock("Metall_8", 1);
  enter();
  for (bool tower : {false, true}) {
    tower ? openTower() : openLaboratory();
    game.play("press @top/0001\nmove 700,400\nwait 2");
    // The window goes away in the middle of a drag. The held piece must vanish from the screen and
    // be back in the strip when the window is opened again.
    screens().closeAllWindows();
    game.play("wait 30\nmove 760,480\nrelease\nwait 2");
    EXPECT_EQ(value("+DetailDragAndDrop/Object.count"), "0");
    tower ? openTower() : openLaboratory();
    EXPECT_EQ(strip(), "Metall_8 x1");
    game.play("key escape\nwait 30");
    EXPECT_EQ(topWindow(), "");
  }
}

TEST_F(Laboratory, AnotherGunsResearchDoesNotChooseTheBranch) {
  reachFork();
  gun().cannonID = 3;
  gun().upgrades.push_back(7);
  // The other gun is busy with tech 6 while this one already has 7. The line after the fork must
  // follow the upgrades of the gun shown.
  profile().techwork = make<sav_TWork>(6, Clock::now(), gun(1).id);
  enter();
  openLaboratory();
  EXPECT_EQ(line().pattern_after_question->leadingTech()->id, 7);
  EXPECT_EQ(node(13).state, TechNode::Available);
}

TEST_F(Laboratory, ABigTechPreviewsItsModel) {
  reachFork();
  stockBig("detM2", 2);
  enter();
  openLaboratory();
  // One click on a branch previews its model without starting it. Closing the tooltip brings back
  // the figures of the gun as it is.
  click("@top/qbutton");
  click("@top/bottom_choice");
  auto& panel = *armory().infopanel;
  auto model = GameEnter::self->getCannonDescriptionFromName("mc31");
  EXPECT_EQ(panel.guntitle->curtextid, "mc31");
  EXPECT_EQ(panel.damage->label->text, toText(model->attackMinXML) + " - " + toText(model->attackMaxXML));
  EXPECT_EQ(panel.attack_rate->label->tint, Constants::COLOR_RED_PRICE);
  EXPECT_EQ(panel.steam->label->tint, Constants::COLOR_GREEN_VALUE);  // fewer shots are better
  click("@top/tooltipsplit/shut");
  EXPECT_EQ(panel.guntitle->curtextid, "mc1");
}

TEST_F(Laboratory, WhatHoldsAStepBackLeadsToItsRemedy) {
  finishQuests({"z2q1"});
  profile().minorlab_mc->l = 3;
  player().cashFree = 24;
  enter();
  openLaboratory();
  click("@top/building_area");
  EXPECT_EQ(topWindow(), "upgradebuilding");
  game.play("key escape\nwait 25");

  // With 24 gems the purchase fails after the confirmation: the shop opens, and neither gems nor
  // parts change.
  click("@top/patternBig2/instant_buy_button");
  click("yesno/btn_ok");
  EXPECT_EQ(topWindow(), "mainShop");
  EXPECT_EQ(player().cashFree, 24);
  EXPECT_TRUE(player().big_details.empty());
  game.play("key escape\nwait 25");

  click("@top/patternBig2/eye_button");
  EXPECT_EQ(topWindow(), "");
  // The eye closes the windows and sets a target on the map.
  EXPECT_NE(profile().gm_targetpos, vec3{});
}

TEST_F(Laboratory, TheStripScrollsNoFartherThanItsEnds) {
  // Nine stacks are more than the strip can show, so there is something to scroll.
  for (auto* name : {"Metall_1", "Metall_12", "Metall_13", "Metall_2", "Metall_22", "Metall_23", "Metall_4",
                     "Metall_8", "MC_part"})
    stock(name, 1);
  enter();
  openLaboratory();
  ScrollView& view = *armory().itemscover->items_scroll_view;
  game.play("press @top/itemscover/right\nwait 60\nrelease\nwait 2");
  EXPECT_GT(view.offset(), 0);
  EXPECT_FLOAT_EQ(view.offset(), view.range());
  game.play("drag 700,70 1000,70\nwait 2");  // along the strip: it moves, and no part does
  EXPECT_EQ(view.offset(), 0);
  EXPECT_EQ(gun().exp, 0);
}

TEST_F(Laboratory, EveryLineHoldsAllItsTechs) {
  enter();
  for (auto& each : armory().labcover->techlines) {
    size_t shown = each->nodes().size();
    // The techs based on tech_split_bottom are not among the nodes, so they are added before
    // comparing with the full list.
    if (each->tech_split_bottom) shown += data.getTechListByBaseTech(each->tech_split_bottom).size();
    EXPECT_EQ(shown, data.getTechListByLine(each->techline).size()) << each->techline;
  }
}

}  // namespace
