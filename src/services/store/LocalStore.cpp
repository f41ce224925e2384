/*
 * Stands in for a platform's store. start builds the product list from the game's shop items, and
 * purchase either delivers after a delay or refuses at once, as takesMoney says. The answers go to
 * the listener that start was given, so start has to come before purchase.
 */
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "services/settings/serviceSetting.hpp"
#include "services/store/Store.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

static constexpr float secondsToPay = 1;

/// A pack on sale costs what the next smaller one does.
static float priceOf(const descr_shopItem& item, const std::string& productId) {
  // An item whose price() is 5 costs tier 5 under its usual id and tier 4 under its secret one.
  bool onSale = productId == item.secret_product_id;
  return Utilities::getPriceFromTier(item.price() - (onSale ? 1 : 0));
}

static std::string priceText(double price) {
  std::string text = toText(price) + " €";
  // With a comma as the decimal sign, "4.99 €" becomes "4,99 €".
  if (auto& texts = LocalizationControl::self) std::ranges::replace(text, '.', texts->language().decimalSign);
  return text;
}

void LocalStore::start(const std::vector<std::string>& productIds, StoreListener& listener) {
  listener_ = &listener;
  products_.clear();
  for (auto& id : productIds) {
    auto item = GameEnter::self->getShopItemHavingId(id);
    // Skipping an id that is already listed keeps one product per id, so deliver grants a purchase
    // once.
    if (!item || id.empty() || find(id)) continue;
    StoreProduct product;
    product.id = id;
    // Rounded to whole cents after widening: the float 4.99 is about 4.98999977 as a double, and
    // would be shown and reported so.
    product.localizedPrice = std::round(double(priceOf(*item, id)) * 100) / 100;
    product.localizedPriceString = priceText(product.localizedPrice);
    product.isoCurrencyCode = "EUR";
    if (auto& texts = LocalizationControl::self) product.localizedTitle = texts->getTextById(item->name);
    products_.push_back(std::move(product));
  }
  products_.empty() ? listener.OnInitializeFailed(StoreListener::NoProductsAvailable)
                    : listener.OnInitialized(*this);
}

const StoreProduct* LocalStore::find(std::string_view productId) const {
  auto found = std::find_if(products_.begin(), products_.end(),
                            [&](auto& product) { return product.id == productId; });
  return found == products_.end() ? nullptr : &*found;
}

bool LocalStore::takesMoney() const { return serviceSetting("test_store") == "on"; }

void LocalStore::purchase(const std::string& productId, const std::string&) {
  // The id is captured and not a pointer, since start may rebuild products_ during the wait.
  if (takesMoney()) return world().after(this, secondsToPay, [this, productId] { deliver(productId); });
  if (auto& windows = zn_ScreensControl::self) windows->showMessage("msg_store_closed");
  // The id has to be a listed one, because the result of find is dereferenced; buyProduct checks
  // that beforehand.
  listener_->OnPurchaseFailed(*find(productId), "PurchasingUnavailable");
}

void LocalStore::deliver(const std::string& productId) {
  for (auto& product : products_) {
    if (product.id != productId) continue;
    // Set before the listener is called, because the grants look the product up again and report
    // the money by its receipt.
    product.receipt = R"({"Store":"local","TransactionID":"test","Payload":""})";
    listener_->ProcessPurchase(product);
  }
}
