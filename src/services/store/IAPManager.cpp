/*
 * Takes a purchase for real money from the shop's request to the goods in the save.
 * startInitialization hands the product ids to the store, whose answer OnInitialized sets
 * m_Controller and so makes buyProduct possible. The store then ends a purchase through
 * ProcessPurchase, which grants gems or an offer by the product id, or through OnPurchaseFailed.
 * Both clear m_PurchaseInProgress, without which no further purchase could start. Goods are handed
 * out before they are reported, and the game is saved before the store hears that the purchase is
 * done.
 */
#include "services/store/IAPManager.hpp"

#include <nlohmann/json.hpp>

#include "engine/draw/label.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "services/store/gui_WaitMessage.hpp"
#include "shell/Utilities.hpp"
#include "shell/start/Kept.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(IAPManager)

void IAPManager::created() { keepFirst(instance, this); }

// The message is dropped when the object is inactive or carries no label; otherwise the text grows
// by one line a call.
void IAPManager::log(const std::string& message) {
  auto screen = world().named("GUI Text");
  auto label = screen && screen->activeInScene() ? screen->get<Label>() : nullptr;
  if (!label) return;
  world().keep(screen);
  label->text += message + "\r\n";
}

// --- the store ----------------------------------------------------------------------------------------

void IAPManager::startInitialization() {
  if (IsInitialized()) return;
  productIdentifiers.clear();
  for (auto& item : GameEnter::self->shopDescriptions) {
    // Items that are neither cash nor action aren't sold for real money, so the store isn't told
    // of them.
    if (!item->isCash && !item->isAction) continue;
    productIdentifiers.push_back(item->current_shop_product_id());
    // The second id sells the same item at a sale price, so the store has to know both.
    if (!item->secret_product_id.empty()) productIdentifiers.push_back(item->secret_product_id);
  }
  // Cleared before start, because a store may answer inside that call, as LocalStore does, and a
  // failure then writes its own text here.
  initialization_error = "";
  store->start(productIdentifiers, *this);
}

void IAPManager::OnInitialized(Store& ready) {
  m_Controller = &ready;
  log("initialize succesfull");
}

void IAPManager::OnInitializeFailed(InitializationFailure error) {
  // The order follows InitializationFailure, whose value is the index: NoProductsAvailable is 1
  // and picks the second text. A new failure needs its text at the same place.
  static constexpr const char* reasons[] = {
      "Billing disabled!", "No products available for purchase!",
      "Is your App correctly uploaded on the relevant publisher console?"};
  initialization_error = std::string("Billing failed to initialize!\nReason: ") + reasons[error];
  eng::log(initialization_error);
  log(initialization_error);
}

// Answers at once from the present state and asks the store for nothing. Either callback may be
// empty.
void IAPManager::requestProductData(const std::function<void()>& onComplete,
                                    const std::function<void()>& onCompleteFail, bool) {
  auto& answer = IsInitialized() ? onComplete : onCompleteFail;
  if (answer) answer();
}

// The pointer leads into the store's own list. With LocalStore it goes stale when start rebuilds
// that list, so look the product up anew rather than keep it.
const StoreProduct* IAPManager::getProductData(std::string_view productName) const {
  return m_Controller ? m_Controller->find(productName) : nullptr;
}

void IAPManager::LogProductDefinitions() const {
  if (!m_Controller) return;
  for (auto& product : m_Controller->products())
    eng::log("id: " + product.id + "\nstore-specific id: " + product.id +
             "\ntype: Consumable\nenabled: " + (product.availableToPurchase ? "enabled" : "disabled") + "\n");
}

// --- a purchase ---------------------------------------------------------------------------------------

void IAPManager::buyProduct(const std::string& itemName, Ptr<descr_shopItem> shopitem,
                            Ptr<descr_Action> action) {
  // One purchase runs at a time. The product check also covers a store that isn't ready, and it
  // comes before the wait message, so a refused call leaves nothing to undo.
  if (m_PurchaseInProgress || !getProductData(itemName)) return;
  curshopitem = std::move(shopitem);
  curaction = std::move(action);
  // The message and the flag come before the purchase, because LocalStore can refuse inside that
  // call. Set afterwards, they would undo what OnPurchaseFailed had just cleared, and the flag
  // would block later purchases.
  showWaitMessage();
  m_PurchaseInProgress = true;
  m_Controller->purchase(itemName, "atykLpegrqe");
}

// The result goes back to the store: false leaves the purchase open, so that it can be told of
// again.
bool IAPManager::ProcessPurchase(const StoreProduct& product) {
  m_PurchaseInProgress = false;
  bool granted = OnProductConsumed(product.id);
  hideWaitMessage();
  return granted;
}

void IAPManager::OnPurchaseFailed(const StoreProduct& product, const std::string& reason) {
  for (auto& line : {"Purchase failed: " + product.id, reason}) {
    eng::log(line);
    log(line);
  }
  curshopitem = nullptr;
  curaction = nullptr;
  hideWaitMessage();
  m_PurchaseInProgress = false;
}

void IAPManager::onBuyInMainMenu() { Saves::save(); }
void IAPManager::onBuyInGame() { Saves::save(); }

void IAPManager::showWaitMessage() {
  eng::log("Showing wait message");
  // Looked for on the first use and then kept, until deleteWaitMessage drops it.
  if (!waitmessage) waitmessage = world().first<gui_WaitMessage>();
  isShowWaitMessage = true;
  if (waitmessage) waitmessage->show();
}

// The exchange clears the flag as it reads it, so a second call does nothing. A granted purchase
// relies on this, since both OnProductConsumed and ProcessPurchase hide the message.
void IAPManager::hideWaitMessage() {
  if (std::exchange(isShowWaitMessage, false) && waitmessage) waitmessage->hide();
}

// --- what was paid for --------------------------------------------------------------------------------

bool IAPManager::OnProductConsumed(const std::string& productId) {
  hideWaitMessage();
  // The product id decides what is granted, not curshopitem, so a purchase that the store tells of
  // in a later run is paid out too.
  auto item = productId.empty() ? nullptr : GameEnter::self->getShopItemHavingId(productId);
  // The offer is looked up by the item's current_shop_product_id and not by productId, so a sale
  // under the secret id finds it as well.
  auto offer =
      item && item->isAction ? GameEnter::self->getActionByShopId(item->current_shop_product_id()) : nullptr;
  // Refused before any counter, gem or save is touched, so the same purchase can come again
  // without having left half its effects.
  if (!item || (item->isAction && !offer)) {
    logError("the store sold '" + productId + "', which the game doesn't know");
    return false;
  }
  ++GeneralStatistics::self->cash_goods_bought;
  offer ? grantOffer(*offer, productId) : grantGems(item, productId);
  Saves::saveNow();  // the store takes our answer for a receipt
  return true;
}

/// An empty text for everything that is missing or of another kind.
static std::string member(const nlohmann::json& document, const char* name) {
  // Text that couldn't be parsed is no object and takes the end() branch, so payloadOf needn't
  // check either of its documents.
  auto found = document.is_object() ? document.find(name) : document.end();
  return found != document.end() && found->is_string() ? found->get<std::string>() : "";
}

// Unwraps two layers, since Payload is itself a text that holds JSON: its "json" and "signature"
// are read by a second parse. The false argument makes parse return a discarded value for bad text
// instead of throwing, and both results are then empty.
static IAPManager::PayloadAndroid payloadOf(const std::string& text) {
  auto document = nlohmann::json::parse(text, nullptr, false);
  IAPManager::Receipt receipt{member(document, "Store"), member(document, "TransactionID"),
                              member(document, "Payload")};
  auto payload = nlohmann::json::parse(receipt.Payload, nullptr, false);
  return {member(payload, "json"), member(payload, "signature")};
}

static void reportBusiness(const StoreProduct& product, const char* itemType) {
  if (!AnalyticsControl::self) return;
  auto payload = payloadOf(product.receipt);
  AnalyticsControl::self->ReportCensusBusinessEventAndroid(
      product.isoCurrencyCode, int(product.localizedPrice) * 100, product.id, itemType, "Zone1", payload.json,
      payload.signature);
}

/// The whole record of a sold gem pack, for the log.
static std::string skuInfo(const StoreProduct& product) {
  // ordered_json keeps the fields as listed here. A price of 4.99 becomes the text "4990000",
  // rounded so that an inexact double can't lose a unit. The replace handler puts a substitute for
  // invalid UTF-8 in a title, where dump would otherwise throw.
  return nlohmann::ordered_json{
      {"title", product.localizedTitle},
      {"price", product.localizedPriceString},
      {"type", "inapp"},
      {"description", product.localizedDescription},
      {"price_amount_micros", std::to_string(std::llround(product.localizedPrice * 1e6))},
      {"price_currency_code", product.isoCurrencyCode},
      {"productId", product.id}}
      .dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

static ReportParameters soldFor(const std::string& name) {
  float played = float(GameEnter::self->curdate - GeneralStatistics::self->timeStartedGame);
  return {{"item", name}, {"time_in_game", played}, {"pl_level", PlayerInfo::self->level}};
}
// The field is left out when there is no QuestControl.
static void addQuest(ReportParameters& report) {
  if (QuestControl::self) report["quest"] = QuestControl::self->getCurrentActiveQuestId();
}

static void reportPaidOut(const descr_Action& offer) {
  if (offer.gems && AnalyticsControl::self)
    AnalyticsControl::self->ReportCensusResourceSource(AnalyticsControl::GA_GEMS, float(offer.gems),
                                                       AnalyticsControl::GA_RES_ITEM_ACTION, offer.name);
}

// The box goes into the save first and is then opened from there by its id. Without
// zn_ScreensControl it is merely added.
static void packIntoBox(const descr_Action& offer) {
  auto box = Saves::curSaves->getShopBoxById(Saves::curSaves->addShopBox(offer.name, 1));
  if (box && zn_ScreensControl::self) zn_ScreensControl::self->openShopBox(box);
}

// When payOut returns false, the offer is packed into a shop box instead. The offer is still read
// after removeAction, so the caller has to keep it alive throughout.
void IAPManager::grantOffer(const descr_Action& offer, const std::string& productId) {
  offer.payOut() ? reportPaidOut(offer) : packIntoBox(offer);
  Saves::curSaves->removeAction(offer.name);

  if (!AnalyticsControl::self) return;
  ReportParameters report = {{"item", offer.name}, {"pl_level", PlayerInfo::self->level}};
  addQuest(report);
  AnalyticsControl::self->ReportCustomEvent("CASH_sale_spent", report);
  auto* product = getProductData(productId);
  // The custom event above goes out for each granted offer while analytics run, but the reports of
  // money need a product with a receipt.
  if (!product || product->receipt.empty()) return;
  float price = float(product->localizedPrice);
  AnalyticsControl::self->ReportSocnetPurchase(price, product->isoCurrencyCode, soldFor(offer.name));
  Utilities::LogKestmoorPurchase(productId, price, product->isoCurrencyCode);
  reportBusiness(*product, "Actions");
}

// The gems are added first, so nothing that the reports lack can hold them back.
void IAPManager::grantGems(const Ptr<descr_shopItem>& item, const std::string& productId) {
  PlayerInfo::self->addPaidCash(item->value);
  if (zn_ScreensControl::self) zn_ScreensControl::self->showCongratulationForBuy(item, item->value);

  // These values are reported as they stand when the store doesn't know the product. When it does
  // but has no receipt, the price is the real one and the currency stays empty.
  float price = -1;
  std::string currency;
  if (auto* product = getProductData(productId)) {
    price = float(product->localizedPrice);
    // Counted ahead of the analytics check, so the player's own statistics include the sale even
    // where nothing is reported.
    GeneralStatistics::self->income_cash_from_user += price;
    if (!product->receipt.empty()) {
      currency = product->isoCurrencyCode;
      reportBusiness(*product, "Gems");
      eng::log("sku_formated " + skuInfo(*product));
    }
  }
  if (!AnalyticsControl::self) return;
  auto report = soldFor(item->name);
  addQuest(report);
  AnalyticsControl::self->ReportCustomEvent("GEMS_CASH_purchase", report);
  AnalyticsControl::self->ReportSocnetPurchase(price, currency, report);
  Utilities::LogKestmoorPurchase(productId, price, currency);
  AnalyticsControl::self->ReportCensusResourceSource(AnalyticsControl::GA_GEMS, float(item->value),
                                                     AnalyticsControl::GA_RES_ITEM_IAP, item->name);
}
