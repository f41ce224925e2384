/*
 * Spends etherium on new guns and craft pieces and gold on research, in the order in which
 * wishes() lists them. A wish without a tech is a gun to build and belongs to buildGun(); the
 * others belong to research(), where a wish without a gun concerns the tower. research() first
 * works out on paper whether pieces and gold suffice, and only then opens the desk, feeds the
 * pieces and starts the step. Both do one thing per call and check in the game's data that it
 * happened.
 */
#include "campaign/research.hpp"

#include "campaign/wishes.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "meta/armory/details/DetailItem.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/gunroom/gui_labTurretsCover.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/gunroom/gui_windGunShop.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/TechNode.hpp"
#include "meta/armory/research/research.hpp"

namespace keeper {

// The cover belongs to the window just opened, so use it only while that window is up.
static gui_labTurretsCover& openGunroom() {
  showMap(false);
  play("tap toguns/face");
  awaitWindow("carrArmory");
  return *gui_windArmoryCarrier::self->turretscover;
}

bool buildGun() {
  size_t owned = data().cannons.size();
  for (auto& wish : wishes()) {
    // Wishes for zones still closed are passed over, as are all guns while the warehouse has no
    // free cell.
    if (wish.tech || wish.zone > newestZone() || int(owned) >= player().warehousecells()) continue;
    auto model = data().getCannonDescriptionFromName(wish.family + "0");
    if (profile().getBuildingSaveByName("minorlab_" + wish.family)->l < 2 || etherium() < float(model->price))
      continue;
    // Cells count from 0, so with three guns owned, cell 3 is the first free one.
    tap(*openGunroom().guncells.at(owned)->object);
    awaitWindow("gunShop");
    for (auto* card : screens().getTopWindow()->object->all<gui_gunshopCell>())
      if (card->cannon == model) tap(*card->buy_button->object);
    insist(data().cannons.size() > owned, "no " + model->name + " was built");
    return true;
  }
  return false;
}

// --- craft ------------------------------------------------------------------------------------------

static int craftMissing(const Wish& wish) {
  // Zero or less means that there is craft enough already.
  return int(wish.tech->min_exp) - (wish.gun ? wish.gun->experience() : int(data().tower->current_tower_exp));
}

/// A few of what the factories ask for are kept, and so are the parts of other families while a gun needs
/// them.
static int piecesToSpare(const sav_Item& stack, const Wish& wish) {
  constexpr int forFactories = 3, fromZone = 8, finest = 4;
  auto& family = data().getItemByName(stack.name)->cannon;
  if (!family.empty() && family != wish.family) {
    // Having no gun of that family counts as needing the parts, since one may still be built.
    auto guns = gunsOf(family);
    bool needed = guns.empty() || std::ranges::any_of(guns, [](auto& gun) { return markOf(*gun) < finest; });
    return needed ? 0 : stack.count;
  }
  bool asked =
      newestZone() >= fromZone && findBy(data().plant_descriptions, &descr_Plant::base_det_name, stack.name);
  // From a stack of 5 that a factory asks for, 2 may go; from a stack of 2, none.
  return std::max(stack.count - (asked ? forFactories : 0), 0);
}

/// The names of the pieces that make up the missing craft, the family's own first; nothing when they don't.
static std::optional<std::vector<std::string>> piecesFor(const Wish& wish) {
  // A piece's worth to a gun depends on that gun's own save; for the tower it is a fixed number of
  // points.
  auto worthOf = [&](const Ptr<sav_Item>& stack) {
    auto item = data().getItemByName(stack->name);
    return wish.gun ? item->getExp(*wish.gun->save()) : item->points;
  };
  // A copy, so that sorting doesn't disturb the order of the player's inventory.
  auto stacks = player().inventory;
  // Compares family first and worth second, both descending, so the dearest pieces of the own
  // family go before all others.
  std::ranges::stable_sort(stacks, std::greater(), [&](auto& stack) {
    return std::pair(data().getItemByName(stack->name)->cannon == wish.family, worthOf(stack));
  });
  std::vector<std::string> pieces;
  // With 50 missing and pieces worth 20, three are taken: 50, 30, 10, -10. An empty list means
  // that nothing is missing, while nullopt means that the stacks don't suffice.
  int missing = craftMissing(wish);
  for (auto& stack : stacks)
    for (int left = piecesToSpare(*stack, wish); left > 0 && missing > 0; --left, missing -= worthOf(stack))
      pieces.push_back(stack->name);
  return missing > 0 ? std::nullopt : std::optional(pieces);
}

// --- at the desk ------------------------------------------------------------------------------------

static ResearchWindow& openDeskFor(const Wish& wish) {
  if (wish.gun) {
    tap(*openGunroom().getCellByCannonId(wish.gun->save()->id)->object);
    play("tap @top/button_upgrade\nwait 25");
  } else {
    showMap(false);
    play("tap totower/face");
    awaitWindow("carrier");
  }
  // Throws if another window is on top, which the Keeper treats as a mishap and tries again.
  return dynamic_cast<ResearchWindow&>(*screens().getTopWindow());
}

// A piece takes two taps, and only a rise in experience proves that it went in.
static void feed(ResearchWindow& desk, const std::string& piece) {
  int before = desk.tree()->experience();
  for (int taps = 0; taps < 2; ++taps) tap(*desk.itemscover->getItemByName(piece)->object);
  play("wait 2");
  insist(desk.tree()->experience() > before, piece + " was not taken");
}

static void startStep(ResearchWindow& desk, const descr_Techs& tech) {
  // Such a step offers a choice between two; the upper one is always taken.
  if (tech.is_big_tech() && tech.has_tween())
    return play("tap @top/qbutton\nwait 25\nrepeat 2 tap @top/upper_choice");
  for (auto* node : desk.tree()->nodes())
    for (int taps = 0; taps < 2 && node->tech->id == tech.id; ++taps) tap(*node->object);
}

bool research() {
  if (profile().isResearching()) return false;
  for (auto& wish : wishes()) {
    if (!wish.tech || !wish.tech->checkBuildingLock() || !hasBigDetailsFor(*wish.tech)) continue;
    // Only a wish that is not urgent and not for an older zone has to leave goldToKeep()
    // untouched: at a price of 300 with 500 to keep, it needs 800, an urgent one just 300.
    bool mayWait = !wish.urgent && wish.zone >= newestZone();
    auto pieces = piecesFor(wish);
    if (!pieces || goldToSpend() < wish.tech->price + (mayWait ? goldToKeep() : 0)) {
      if (wish.urgent) return false;  // nothing else gets what this one lacks
      continue;
    }
    auto& desk = openDeskFor(wish);
    // The craft has to be in before the step can start, so the pieces go first.
    for (auto& piece : *pieces) feed(desk, piece);
    startStep(desk, *wish.tech);
    insist(profile().isResearchingTech(wish.tech->id),
           "research " + toText(wish.tech->id) + " has not begun");
    return true;
  }
  return false;
}

}  // namespace keeper
