#pragma once
// Sells gem packs and offers for real money, and hands out what was paid for.
#include "services/store/Store.hpp"

class descr_Action;
class descr_shopItem;
class gui_WaitMessage;

class IAPManager : public Component, public StoreListener {
 public:
  CLASS(IAPManager, Component)
  STATIC(Ref<IAPManager>, instance);

  /// What a purchase leaves behind.
  struct Receipt {
    std::string Store, TransactionID, Payload;
  };
  /// The payload on Android: the store's own data of the purchase, and their signature.
  struct PayloadAndroid {
    std::string json, signature;
  };

  std::unique_ptr<Store> store = std::make_unique<LocalStore>();
  Ref<Store> m_Controller;  ///< the store once it is ready
  STATE(bool, m_PurchaseInProgress) = false;
  STATE(bool, isShowWaitMessage) = false;
  STATE(std::vector<std::string>, productIdentifiers);
  Ref<gui_WaitMessage> waitmessage;
  STATE(std::string, initialization_error);
  STATE(Ptr<descr_shopItem>, curshopitem);  ///< what the purchase under way is for
  STATE(Ptr<descr_Action>, curaction);

  /// Once per visit of the city; again only while the store isn't ready.
  void startInitialization();
  bool IsInitialized() const { return m_Controller; }
  void requestProductData(const std::function<void()>& onComplete,
                          const std::function<void()>& onCompleteFail, bool isShowWaitMsg);
  /// None when the store isn't ready or doesn't know the product.
  virtual const StoreProduct* getProductData(std::string_view productName) const;
  void buyProduct(const std::string& itemName, Ptr<descr_shopItem> shopitem, Ptr<descr_Action> action);
  /// Grants what was paid for; false when the game doesn't know the product.
  bool OnProductConsumed(const std::string& productId);

  /// On a test device's screen: appends to the label "GUI Text", where a scene has one.
  static void log(const std::string& message);
  /// To the log, all that the store sells.
  void LogProductDefinitions() const;
  void showWaitMessage();
  void hideWaitMessage();
  void deleteWaitMessage() { waitmessage = nullptr; }  ///< the next one is looked for anew

  // --- for shops outside the city
  void onBuyInMainMenu();
  void onBuyInGame();
  void OnFailMessageToShop() { hideWaitMessage(); }

  // --- the store's answers
  void OnInitializeFailed(InitializationFailure) override;
  bool ProcessPurchase(const StoreProduct&) override;
  void OnPurchaseFailed(const StoreProduct&, const std::string& reason) override;
  void OnInitialized(Store&) override;

  void created() override;

 private:
  void grantOffer(const descr_Action&, const std::string& productId);
  void grantGems(const Ptr<descr_shopItem>&, const std::string& productId);
};
