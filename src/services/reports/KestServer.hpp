#pragma once
// The client of the maker's logging server: spent gems, purchases, and profiles that could not be loaded or
// saved. Nothing is sent without the player's consent and the server's address.
#include "engine/engine.hpp"
#include "engine/platform/http.hpp"

class KestServer : public Component {
 public:
  CLASS(KestServer, Component)
  using Form = std::optional<Http::Form>;
  STATIC(Ref<KestServer>, self);
  // The last report of each kind, until one of its kind has arrived.
  Form formPurchase, formSaveCrash, formGems;
  STATE(bool, initialized) = false;

  /// The first client of all scenes stays, later ones go.
  void Init();
  void created() override { Init(); }

  // --- reports; dropped when there is no client
  static void LogKestmoorGems(const std::string& itemId, const std::string& price);
  static void LogKestmoorPurchase(const std::string& itemId, float price, const std::string& isoCode);
  static void LogKestmoorSaveCrash(const std::string& tp, bool saving, const std::string& message,
                                   const std::string& datapath, const std::string& stackTrace);

  void StartGems() { UploadGems(); }
  void StartPurchaseLog() { UploadPurchase(); }
  void StartSaveCrashLog() { UploadSaveCrash(); }

 protected:
  virtual void UploadGems();
  virtual void UploadPurchase();
  virtual void UploadSaveCrash();

 private:
  void upload(Form KestServer::*form, const char* path, const char* failed, const char* complete);
};
