/*
 * Plays the tower window, where details feed the tower's own experience and techs are tapped
 * twice, as for guns. It shares the inventory, the purse and the single research slot with the gun
 * laboratory, so the tests also check what each side sees of the other. Gold for repairs comes
 * from the same purse as the techs.
 */
#include "meta/armory/tower/gui_carrierInfo.hpp"
#include "meta/armory/tower/gui_windCarrier.hpp"
#include "meta/armory/workshop.hpp"
#include "shell/text/loc_Text.hpp"

namespace {

struct TowerWindow : WorkshopTest {
  static gui_carrierInfo& panel() { return *gui_windCarrier::self->infopanel; }
};

TEST_F(TowerWindow, DetailsOpenTheFirstTechAndThatOpensTheRest) {
  stock("Metall_8", 2);
  stock("Metall_82", 3);
  enter();
  openTower();
  EXPECT_EQ(strip(), "Metall_82 x3, Metall_8 x2");
  dragFirstDetail();
  // One Metall_82 was used. With both stacks at two the order in the strip changes.
  EXPECT_EQ(strip(), "Metall_8 x2, Metall_82 x2");
  // Its 30 experience brings the bar exactly to the first tech. The next one stays blocked until
  // that is researched, and node 74 is hidden at this workshop level.
  EXPECT_EQ(desk().tree()->exp_bar->size.x, node(72).object->localPos().x);
  EXPECT_EQ(node(78).state, TechNode::Blocked);
  EXPECT_FALSE(node(74).object->active());
  EXPECT_EQ(desk().tree()->building_area->level_of_building->curtext, "Level 2");

  float health = data.tower->healthMax();
  clickNode(72);
  EXPECT_EQ(panel().health->label->text, generalNumber(health + 40));
  clickNode(72);
  passTime(61);
  EXPECT_EQ(node(78).state, TechNode::Available);
  // The finished tech leaves the tower whole, so no repair is offered.
  EXPECT_TRUE(panel().button_repair_text_norepair->object->active());
  restart();
  EXPECT_EQ(player().towerTechs, std::vector{72});
  EXPECT_EQ(player().money, 5000 - 300);
  EXPECT_EQ(player().curTowerExp, 30);
}

TEST_F(TowerWindow, TheGunroomLearnsWhatTheTowerHasEaten) {
  stock("Metall_8", 1);
  enter();
  openTower();
  dragFirstDetail();
  // The detail was spent in the tower window, yet the gunroom's strip must lose it too.
  EXPECT_TRUE(armory().itemscover->items.empty());
}

TEST_F(TowerWindow, RepairTakesWhatGoldThereIs) {
  player().towerHealth = Constants::TOWER_BASIC_HEALTH - 10;
  player().money = 7;
  enter();
  openTower();
  EXPECT_EQ(panel().twhealth_repair_price_text->label->text, "7");
  click("@top/button_repair_button");
  EXPECT_EQ(player().money, 0);
  // Seven coins at 2 a point restore three points and the odd coin is gone. The remaining seven
  // points cost 14, which leaves 86 of 100 even after two taps.
  EXPECT_EQ(player().towerHealth, Constants::TOWER_BASIC_HEALTH - 7);
  EXPECT_FALSE(panel().button_repair_button->enabled());

  player().money = 100;
  game.play("wait 2\ntap @top/button_repair_button\ntap? @top/button_repair_button");
  restart();
  EXPECT_EQ(player().money, 86);
  EXPECT_EQ(player().towerHealth, Constants::TOWER_BASIC_HEALTH);
}

TEST_F(TowerWindow, TheChosenTechStaysWhileItCanBePaid) {
  player().curTowerExp = 30;
  player().towerTechs = {72};
  player().towerHealth = Constants::TOWER_BASIC_HEALTH - 10;
  player().money = 250;
  stock("Metall_8", 2);
  enter();
  openTower();
  clickNode(78);
  // Looking at the floors, tapping a detail and repairing must not drop the choice. The repair
  // takes 20 of the 250 gold, and the rest still covers tech 78.
  for (auto aside : {"@top/twFloors", "@top/0001", "@top/button_repair_button"}) click(aside);
  EXPECT_EQ(panel().laser_damage->label->tint, Constants::COLOR_GREEN_VALUE);
  clickNode(78);
  EXPECT_TRUE(profile().isResearchingTech(78));
}

TEST_F(TowerWindow, NothingStartsWhileItFadesOrAGunIsResearched) {
  player().curTowerExp = 30;
  enter();
  openTower();
  clickNode(72);
  TechNode& chosen = node(72);
  // The closing window still exists while it fades, so the node is tapped directly. That tap must
  // start nothing.
  desk().onClickClose();
  chosen.onTap();
  EXPECT_FALSE(profile().isResearching());

  game.step(30);
  // A gun's research holds the slot, so two taps on a tower tech neither replace it nor take gold.
  profile().techwork = make<sav_TWork>(1, Clock::now(), 1);
  openTower();
  clickNode(72);
  clickNode(72);
  EXPECT_TRUE(profile().isResearchingTech(1));
  EXPECT_EQ(player().money, 5000);
}

}  // namespace
