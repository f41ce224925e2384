#pragma once
// The platform's store for real money.
#include "engine/engine.hpp"

struct StoreProduct {
  std::string id, localizedPriceString, isoCurrencyCode;
  double localizedPrice = 0;
  std::string localizedTitle{}, localizedDescription{};
  bool availableToPurchase = true;
  std::string receipt{};  ///< of the last purchase: a JSON document, see IAPManager::Receipt
};

class Store;

class StoreListener {
 public:
  enum InitializationFailure { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };

  virtual ~StoreListener() = default;
  virtual void OnInitializeFailed(InitializationFailure) = 0;
  /// The player has paid. True ends the purchase; otherwise the store tells of it again in a later run.
  virtual bool ProcessPurchase(const StoreProduct&) = 0;
  virtual void OnPurchaseFailed(const StoreProduct&, const std::string& reason) = 0;
  virtual void OnInitialized(Store&) = 0;
};

class Store : public Alive {
 public:
  virtual void start(const std::vector<std::string>& productIds, StoreListener&) = 0;
  virtual const StoreProduct* find(std::string_view productId) const = 0;
  virtual const std::vector<StoreProduct>& products() const = 0;
  virtual void purchase(const std::string& productId, const std::string& payload) = 0;
  virtual bool takesMoney() const { return true; }
};

/// Where there is no store: the catalogue of the game's own shop, whose till is closed unless the setting
/// "test_store" opens it.
class LocalStore : public Store {
 public:
  void start(const std::vector<std::string>& productIds, StoreListener&) override;
  const StoreProduct* find(std::string_view productId) const override;
  const std::vector<StoreProduct>& products() const override { return products_; }
  void purchase(const std::string& productId, const std::string& payload) override;
  bool takesMoney() const override;

 private:
  void deliver(const std::string& productId);
  StoreListener* listener_ = nullptr;  // owns this store
  std::vector<StoreProduct> products_;
};
