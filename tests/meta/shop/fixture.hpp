/*
 * Puts a store and analytics into the city before it is entered, then replaces the analytics
 * engine by one that notes the name of each event, which heard() counts. Tests prepare the
 * profile, offers and till first, call enter(), and then shop by taps.
 */
#pragma once
// The city with a store, and an ear on its analytics.
#include "city/city.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "services/store/IAPManager.hpp"

struct ShopTest : CityTest {
  std::vector<std::string> events;

  ShopTest() { profile().GDRP_SHOWN = true; }
  // This value is static and would carry a sale over into the next test.
  ~ShopTest() override { Constants::SALES_Cash5time = 0; }

  void enter() {
    struct Ear : AnalyticsService {
      std::vector<std::string>* heard = nullptr;
      bool send(std::string_view, std::string_view name, const ReportParameters&) override {
        heard->emplace_back(name);
        return true;
      }
    };
    game.w.keep(game.w.make("store")->add<IAPManager>()->object);
    game.w.keep(game.w.make("analytics")->add<AnalyticsControl>()->object);
    CityTest::enter();
    // Set after entering, so events sent to the engine while the city opens aren't counted.
    auto ear = std::make_unique<Ear>();
    ear->heard = &events;
    AnalyticsControl::self->engine = std::move(ear);
  }
  static void openTheTill() { Files::writeValues(Files::data() + "/services.txt", {{"test_store", "on"}}); }
  void startOffer(const char* name) { profile().addAction(*data.getActionByName(name)); }
  long heard(const char* event) const { return std::ranges::count(events, event); }

  /// A tap, and the time that windows take to come and go.
  void press(const std::string& name) { game.play("tap " + name + "\nwait 40"); }
  void openShop(int tab) {
    screens().showMainShop(tab);
    game.step(30);
  }
  void buy(const std::string& item) {
    press("@top/" + item + "/buy_*");
    press("yesno/btn_ok");
  }
};
