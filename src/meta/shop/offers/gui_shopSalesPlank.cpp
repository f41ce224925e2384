/*
 * Shows the running offers as cards and sells them. `initialize` makes a card for each saved offer
 * that has a template, and the store's answer later renews the prices. Each card watches its own
 * end in `frame` and has the plank delete it. A click leads to the store for a money offer, or to
 * a question for one in gems, whose yes comes to `YesNoResult`. `currentShopItem` carries the
 * offer from the click to that answer.
 */
#include "meta/shop/offers/gui_shopSalesPlank.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "services/store/IAPManager.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/interface/Countdown.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_shopAction)
REGISTER(gui_shopSalesPlank)

// --- a card ---------------------------------------------------------------------------------------------

void gui_shopAction::initialize(const Ptr<sav_Action>& record) {
  save = record;
  action = GameEnter::self->getActionByName(record->name);
  // `action` stays null, so the first `frame` removes the card; until then the price methods have
  // to put up with it.
  if (!action) return log("The offer '" + record->name + "' is unknown");
  title_text->initialize(action->name);
  description_text->setText(describe());
  gem_icon->setActive(!action->is_action_for_cash());
}

std::string gui_shopAction::describe() const {
  constexpr const char *color_gems = "[65D9F6]", *color_etherium = "[41C83A]", *color_guns = "[AB58C3]",
                       *color_gold = "[FCBD0A]", *color_fuel = "[B37137]", *color_details = "[AB58C3]",
                       *color_discount = "[ff0000]", *color_save = "[65D9F6]";
  std::string text;
  // Adds one coloured line, or nothing for 0. With 500 gold the line is the gold tint, "+500", the
  // localized word and the closing tag.
  auto gives = [&](const char* tint, int amount, const char* what) {
    if (amount != 0) text += tint + ("+" + toText(amount)) + " " + localized(what) + "[/c]\n";
  };
  // Fewer than 5 gems take a different word form.
  gives(color_gems, action->gems, action->gems < 5 ? "resGems_GEN_SIN" : "resGems_GEN");
  gives(color_etherium, action->etherium, "resEtherium_GEN");
  gives(color_gold, action->gold, "resGold_GEN");
  gives(color_details, action->details_exp, "resDetailsExp_GEN");
  gives(color_fuel, action->fuel, "resFuel_GEN");
  // The number of guns comes from the offer's name, not from a field, so a change to that pack has
  // to be made here too.
  gives(color_guns, action->name == "gunspack" ? 4 : 0, "actionUniqueTurrets");
  if (!action->discount.empty())
    text += color_discount + localized("actionDiscount", {percentage(action->discount)}) + "[/c] ";
  // The saving is left out for money offers.
  if (action->save_value != 0 && !action->is_action_for_cash())
    text += color_save + localized("actionSafe", {toText(action->save_value)}) + "[/c]";
  return text;
}

void gui_shopAction::setPriceText() {
  if (!action) return;
  // A money offer has no price text until the store has given one, and can't be bought before
  // that. This and `setPriceTextFailed` hand over to each other under opposite conditions, so they
  // can't go round in circles.
  if (action->is_action_for_cash() && action->getLocalizedPrice().empty()) return setPriceTextFailed();
  button_buy_price->say("wshActionBuyFor", {action->getLocalizedPrice()});
  buy_btn->setEnabled(true);
}

void gui_shopAction::setPriceTextFailed() {
  // An offer for gems doesn't depend on the store, so its failure leaves the price and the button
  // working.
  if (!action || !action->is_action_for_cash()) return setPriceText();
  button_buy_price->initialize("stProductUnavailable");
  buy_btn->setEnabled(false);
}

void gui_shopAction::onActionBuyClicked() {
  if (!plank->takesOrders()) return;
  SoundManager::playClick_1();
  plank->onBuyActionClick(this);
}

void gui_shopAction::frame() {
  // Compares the record itself, not just the name: a new run of the same offer has another record,
  // and this card must not take it over.
  bool runs =
      action && Saves::curSaves->getActionSaveByName(action->name) == save;  // money ends an offer early
  // With `t` 1000 and `tl` 3600 the card goes once the date is past 4600. It must return at once,
  // because `deleteAction` destroys this card.
  if (!runs || GameEnter::self->curdate - save->t > save->tl) return plank->deleteAction(this);
  timer->show({save->t, save->tl});
}

// --- the plank ------------------------------------------------------------------------------------------

static constexpr float cardDistance = 440;

// Names must match exactly. An offer without a card of its own gives null and is passed over in
// `initialize`.
const Template* gui_shopSalesPlank::cardFor(std::string_view offer) const {
  const std::pair<std::string_view, const Template*> cards[] = {
      {"starterpack", sales_starterpack}, {"goldaction", sales_gold}, {"etheraction", sales_etherium},
      {"detailaction", sales_details},    {"gemsaction", sales_gems}, {"ultrapack", sales_ultrapack},
      {"gunspack", sales_gunpack}};
  for (auto& [name, card] : cards)
    if (name == offer) return card;
  return nullptr;
}

void gui_shopSalesPlank::initialize(gui_windMainShop* shop) {
  // Sets `window`, which `takesOrders` asks before a card's click is let through.
  gui_shopStorePlank::initialize(shop);
  auto& running = Saves::curSaves->actions;
  for (size_t i = 0; i < running.size(); ++i) {
    auto made = world().spawn(cardFor(running[i]->name), scroll_view_to_actions);
    if (!made) continue;
    auto card = actions.emplace_back(made->get<gui_shopAction>());
    made->name = running[i]->name;
    // Cards run downwards in steps of 440: 1000, 560, 120.
    card->setPosition(0, 1000 - cardDistance * float(i));
    card->initialize(running[i]);
    card->plank = this;
    // Gives the card a price before the store answers; a money offer may start as unavailable and
    // be renewed by `showPrices`.
    card->setPriceText();
  }
  no_offers->setActive(actions.empty());
}

void gui_shopSalesPlank::showPrices(bool storeAnswered) {
  for (auto& card : actions) storeAnswered ? card->setPriceText() : card->setPriceTextFailed();
}

void gui_shopSalesPlank::deleteAction(gui_shopAction* card) {
  // Taken out of the list first, so the loop below moves only the cards that stay.
  std::erase(actions, card);
  // Read while the card still exists.
  float gap = card->object->localPos().y;
  card->object->setActive(false);  // or the list would still reach as far as it
  world().destroy(card->object);
  // Closes the gap: if the card at 560 goes, the one at 120 moves up to 560 and the one at 1000
  // stays.
  for (auto& other : actions)
    if (float y = other->object->localPos().y; y < gap) other->setPosition(0, y + cardDistance);
  scroll_view_to_actions->get<ScrollView>()->move({});
  no_offers->setActive(actions.empty());
}

// --- buying ---------------------------------------------------------------------------------------------

void gui_shopSalesPlank::onBuyActionClick(gui_shopAction* card) {
  if (!card || !card->action) return;
  // Kept for `YesNoResult`, since the answer arrives later and names no offer.
  currentShopItem = card->action;
  if (!currentShopItem->is_action_for_cash()) {
    // Nothing is paid yet; gems are taken only after a yes.
    zn_ScreensControl::self->showYesNoBuyAction(currentShopItem, {this, *this});
  } else if (auto face = currentShopItem->shopitem(); face && IAPManager::instance) {
    // Only starts the purchase, under the product id of the offer's shop item. No goods are
    // granted here, and without that item or the store the click does nothing.
    IAPManager::instance->buyProduct(face->current_shop_product_id(), nullptr, nullptr);
    reportShopping("ACTION_buy_click", {{"action", currentShopItem->name}});
  }
}

// Covers etherium and gold alone; an offer's other contents get no report here.
static void reportPaidOut(const descr_Action& offer) {
  using Analytics = AnalyticsControl;
  if (offer.etherium > 0)
    reportGained(Analytics::GA_ETHERIUM, offer.etherium, Analytics::GA_RES_ITEM_ACTION, offer.name);
  if (offer.gold > 0) reportGained(Analytics::GA_GOLD, offer.gold, Analytics::GA_RES_ITEM_ACTION, offer.name);
}

/// An offer for gems goes on running, and can be bought again.
void gui_shopSalesPlank::YesNoResult(int result) {
  if (result != 1 || !currentShopItem) return;
  const descr_Action& offer = *currentShopItem;
  // The price is cut to whole gems, and the same amount is then demanded, paid and reported.
  Price price = Price::gems(int(offer.price));
  // Must come before `pay`: with too few gems nothing is taken and nothing granted.
  if (!price.demand()) return;
  price.pay();
  reportSpent(AnalyticsControl::GA_GEMS, price.amount, AnalyticsControl::GA_RES_ITEM_ACTION, offer.name);
  // False means the contents were not paid out directly: the offer is then stored as a box under
  // its own name and opened at once.
  if (offer.payOut()) {
    reportPaidOut(offer);
    SoundManager::playTakeCoin();
  } else {
    SavesProfile& profile = *Saves::curSaves;
    zn_ScreensControl::self->openShopBox(profile.getShopBoxById(profile.addShopBox(offer.name, 0)));
  }
  reportShopping("GEMS_sale_spent", {{"item", offer.name}, {"gems", offer.price}});
  // Comes last, so that the payment and the goods, or the box, are saved together.
  Saves::save();
}
