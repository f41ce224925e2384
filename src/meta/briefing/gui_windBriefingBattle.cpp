/*
 * Shows a mission and leads on to the armory, the battle or the gunroom. loadLevelInfo has to come
 * first: it stores the mission in curlevel, from which the other methods fill their parts of the
 * window. After that refresh redoes the panels and the gun demands, and frame only recolours the
 * fuel price.
 */
#include "meta/briefing/gui_windBriefingBattle.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/briefing/gui_battleBriefingGun.hpp"
#include "meta/briefing/gui_battleBriefingPanels.hpp"
#include "services/games/SocialAPI.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_windBriefingBattle)

void gui_windBriefingBattle::initializeButtonView() { setLookByPlatform({button_next, button_battle}); }

// --- what it shows ------------------------------------------------------------------------------------

void gui_windBriefingBattle::loadLevelInfo(Ptr<LevelDecriptor> level) {
  // The mission's type is the index, so the order has to follow the values of LevelDecriptor's
  // types.
  static constexpr std::array kinds = {"kind_mission", "kind_raid", "kind_drill", "kind_watch"};
  curlevel = std::move(level);
  // A raid whose target is to hold out gets a name of its own in place of its entry in kinds.
  bool isTimed =
      curlevel->type == LevelDecriptor::Random && curlevel->mission_target == LevelDecriptor::holdOut;
  kind_text->initialize(isTimed ? "kind_timeraid" : kinds.at(size_t(curlevel->type)));
  zone_text->initialize("zone" + toText(curlevel->zoneId) + "_name");
  expText->setText(toText(curlevel->expOfWin()));
  energyText->setText("-" + toText(curlevel->energyCost));
  showGiver();
  showPanels();
  showRecon();
  showGunDemands();
}

/// Fuel comes in while the window is open, by the clock or from the shop.
void gui_windBriefingBattle::frame() {
  if (curlevel)
    energyText->tint = Price::fuel(curlevel->energyCost).isMet() ? color{} : Constants::COLOR_RED_PRICE;
}

/// Research may have made the gun that was missing, or a Hortense for whom a drill's health is less.
void gui_windBriefingBattle::refresh() {
  showPanels();
  showGunDemands();
}

void gui_windBriefingBattle::showGiver() {
  // The item decides from here on, not the flag: a factory level without an item still shows the
  // character's picture.
  item_from_factory = curlevel->isFactoryLevel ? curlevel->factory_item : nullptr;
  factory_mission_plate->setActive(bool(item_from_factory));
  character_picture->object->setActive(!item_from_factory);
  character_label->initialize(curlevel->character);
  if (item_from_factory) {
    factory_icon_detail->set(item_from_factory->sprite);
    factory_label_detail->initialize(item_from_factory->name);
  } else {
    character_picture->set(curlevel->character + "_large");
  }
}

void gui_windBriefingBattle::showPanels() {
  bool story = curlevel->type == LevelDecriptor::Story, raid = curlevel->type == LevelDecriptor::Random,
       drill = curlevel->type == LevelDecriptor::Challenge,
       endless = curlevel->type == LevelDecriptor::Endless;
  box_reward->setActive(story || drill);
  box3_reward->setActive(raid);
  usual_battle_plank->setActive(story || raid);
  unique_turret_part->setActive(drill);
  challenge_battle_plank->setActive(drill);
  infinite_panel->object->setActive(endless);
  reward_exp_widget->setActive(!endless);
  recon_plank->setActive(!endless);
  // The two buttons exclude each other, as a drill skips the armory and goes straight to battle.
  button_next->object->setActive(!drill);
  button_battle->object->setActive(drill);
  if (drill) challenge_panel->initialize(*curlevel);
  if (endless) infinite_panel->initialize(*curlevel);
}

/// A boss stands alone. The planks are centred, in rows of three; one or two are drawn larger.
void gui_windBriefingBattle::showRecon() {
  constexpr int boss = gui_battleBriefingRecon::boss, columns = 3;
  std::vector<int> kinds;
  // Kinds without a share are left out. Up to six can remain when there is no boss, so reconplanks
  // needs that many entries, or at() throws.
  for (int kind = 0; kind <= boss; ++kind)
    if (curlevel->recon[size_t(kind)] > 0) kinds.push_back(kind);
  if (curlevel->recon[boss] > 0) kinds = {boss};
  warning_container->setActive(curlevel->recon[boss] > 0);

  // Adding columns - 1 rounds up: five kinds make (5 + 2) / 3 = 2 rows.
  int shown = int(kinds.size()), rows = (shown + columns - 1) / columns;
  float scale = shown < columns ? 1.5f : 1;
  for (int i = 0; i < shown; ++i) {
    // The last row may be shorter and is centred by its own length. Of five kinds, the first row
    // stands at -1, 0 and 1 times the pitch and the second at -0.5 and 0.5; the rows lie at 0.5
    // and -0.5 of the vertical pitch.
    int row = i / columns, inRow = std::min(columns, shown - row * columns), kind = kinds[size_t(i)];
    auto& plank = reconplanks.at(size_t(i));
    plank->initialize(kind, curlevel->recon[size_t(kind)]);
    plank->object->setScale({scale, scale});
    plank->setPosition(scale * recon_pitch.x * (float(i % columns) - float(inRow - 1) / 2),
                       recon_pitch.y * (float(rows - 1) / 2 - float(row)));
    plank->show();
  }
}

void gui_windBriefingBattle::showGunDemands() {
  auto demands = GunDemand::listedIn(curlevel->guns_requirements);
  demands_plank->setActive(!demands.empty());
  // The card's parent is switched, so whatever else stands under it comes and goes with the card.
  zone_card->object->parent()->setActive(demands.empty());
  zone_card->initialize("zone" + toText(curlevel->zoneId) + "_descr");
  for (auto& slot : gun_demands) slot->hide();  // which also gives up the gun that it counted on
  // Slots load in order, so an earlier demand claims its cannon first and a later one chooses
  // among the rest. Demands beyond the number of slots are not loaded.
  for (size_t i = 0; i < std::min(gun_demands.size(), demands.size()); ++i)
    gun_demands[i]->loadItem(demands[i]);
}

// --- what the player does -----------------------------------------------------------------------------

void gui_windBriefingBattle::onClickPlay() {
  if (!mayAct()) return;
  // The guns come before the fuel, so the player is not asked for fuel while one is missing.
  // Hidden slots never block.
  if (std::ranges::any_of(gun_demands, [](auto& slot) { return slot->isBlocked(); })) {
    zn_ScreensControl::self->showMessage("mesDoesntHaveGun");
  } else if (Price::fuel(curlevel->energyCost).demand()) {
    tellTutorial({"battlebrif_next"});
    hideBriefing();
  }
}

void gui_windBriefingBattle::hideBriefing() {
  curlevel->type == LevelDecriptor::Challenge ? goToBattle() : switchTo(zn_ScreensControl::delBriefToArmory);
}

void gui_windBriefingBattle::callGunClick() {
  // onClickClose makes the same checks, but it returns without a word. Without them here, the
  // gunroom would open over a briefing that had stayed.
  if (!mayAct() || TUTORIAL_CLOSE) return;
  // This also gives the mission up, as closing clears activeLevel.
  onClickClose();
  zn_ScreensControl::self->showCarrierArmory();
}

void gui_windBriefingBattle::showDetailTooltip() {
  hideCityTooltips();
  // Reads the factory's item, so it is meant for missions that have one.
  zn_UIControl::self->showSpecDetailTooltip(factory_icon_detail->object->pos(), panels.front(),
                                            item_from_factory->name);
}

void gui_windBriefingBattle::onLeaderboardButtonClicked() {
  if (SocialAPI::self) SocialAPI::self->displayLeaderboard();
}

void gui_windBriefingBattle::expandTutorialStep(TutorialStep* step) {
  if (step->type != "battlebrif_next") return;
  // This stops closing and the way to the gunroom, while onClickPlay does not look at it and stays
  // open.
  TUTORIAL_CLOSE = true;
  step->pointAt({.arrow = button_next->object});
}
