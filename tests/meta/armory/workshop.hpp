/*
 * Puts a test into a city where quest z0q1 is already finished, fills and counts its stores, and
 * works the gunroom, laboratory and tower by taps and drags. Stores and guns are reached through
 * the player directly, while the windows are reached through whatever is open at that moment. So
 * openGunroom has to come before armory, and openLaboratory, which passes through the gunroom,
 * before desk, node, strip and research.
 */
#pragma once
// The city with a player who may build and take apart, and the moves of the gunroom and the tower's window.
#include "city/city.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "meta/armory/details/DetailItem.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/gunroom/gui_labInfoBG.hpp"
#include "meta/armory/gunroom/gui_labTurretsCover.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/TechNode.hpp"

struct WorkshopTest : CityTest {
  WorkshopTest() { finishQuests({"z0q1"}); }

  // Appends a new stack and doesn't look for one of the same name to add to.
  static void stock(const char* detail, int count) {
    player().inventory.push_back(make<sav_Item>(detail, count));
  }
  static void stockBig(const char* detail, int count) {
    player().big_details.push_back(make<sav_Item>(detail, count));
  }
  static int held(const char* detail) {
    auto stack = player().getInventoryItem(detail);
    return stack ? stack->count : 0;
  }
  static pi_Cannon& gun(size_t index = 0) { return *player().cannons.at(index); }

  static gui_windArmoryCarrier& armory() { return *gui_windArmoryCarrier::self; }
  // The cast to a reference throws std::bad_cast if another kind of window is on top, so a wrong
  // order of moves stops the test here.
  static ResearchWindow& desk() { return dynamic_cast<ResearchWindow&>(*screens().getTopWindow()); }
  static TechNode& node(int techid) {
    for (auto* each : desk().tree()->nodes())
      if (each->tech->id == techid) return *each;
    throw std::runtime_error("no node shows tech " + toText(techid));
  }
  /// The strip, as "Metall_8 x2, ...".
  static std::string strip() {
    std::string all;
    for (auto& item : desk().itemscover->items)
      all += (all.empty() ? "" : ", ") + item->itemname + " " + item->countlabel->text;
    return all;
  }

  void openGunroom() {
    screens().showCarrierArmory();
    game.step(20);
  }
  void openLaboratory() {
    openGunroom();
    click("carrArmory/button_upgrade");
  }
  void openTower() {
    screens().showCarrierWindow();
    game.step(20);
  }

  /// A tap, and the time that it takes for anything to settle.
  void click(const std::string& name) { game.play("tap " + name + "\nwait 25"); }
  // Goes by the parent's name and the node's own, so the node has to hang under a named holder in
  // the top window.
  static std::string nameOf(TechNode& of) {
    Object& holder = *of.object->parent();
    return "@top/" + holder.name + "/" + of.object->name;
  }
  void clickNode(int techid) { click(nameOf(node(techid))); }
  // Passes one unit more than the tech's own time, so that the work is over on return. A failed
  // ASSERT leaves only this helper, and the calling test runs on.
  void research(int techid) {
    clickNode(techid);
    clickNode(techid);
    ASSERT_TRUE(profile().isResearchingTech(techid));
    passTime(data.getTechById(techid)->time + 1);
  }
  void dragFirstDetail(const std::string& to = "760,480") { game.play("drag @top/0001 " + to + "\nwait 2"); }
};
