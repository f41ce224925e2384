#pragma once
// The client of the maker's logging server.
#include "engine/engine.hpp"

class KestServer : public Component {
 public:
  CLASS(KestServer, Component)
  STATIC(Ref<KestServer>, self);

  struct SaveCrash {
    std::string kind;
    bool saving;
    std::string message, path, stackTrace;
  };
  std::vector<SaveCrash> waiting;  ///< reports that are still to be sent

  void Init() {}

  /// A profile could not be loaded or saved.
  static void LogKestmoorSaveCrash(std::string kind, bool saving, std::string message, std::string path,
                                   std::string stackTrace) {
    if (self)
      self->waiting.push_back(
          {std::move(kind), saving, std::move(message), std::move(path), std::move(stackTrace)});
  }
  static void LogKestmoorPurchase(const std::string&, float, const std::string&) {}
};
