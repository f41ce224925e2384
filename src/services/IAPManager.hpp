#pragma once
// The store's products and their purchase.
#include "engine/engine.hpp"

/// What the platform's store tells of a product.
struct StoreProduct {
  std::string id, localizedPriceString, isoCurrencyCode;
  double localizedPrice = 0;
};

class IAPManager : public Component {
 public:
  CLASS(IAPManager, Component)
  STATIC(Ref<IAPManager>, instance);

  /// None when the store isn't ready or doesn't know the product.
  virtual const StoreProduct* getProductData(std::string_view /*productName*/) const { return nullptr; }
};
