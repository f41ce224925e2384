#include "windows/common/gui_windEULA.hpp"

#include "engine/platform/application.hpp"
#include "engine/platform/http.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windEULA)

void gui_windEULA::onEulaClick() { Application::openLink(serviceSetting("terms_url")); }
void gui_windEULA::onPrivacyClick() { Application::openLink(serviceSetting("privacy_url")); }
void gui_windEULA::onAuthorsClick() {
  // Without a window below them, what the player taps or types would reach the town behind the credits.
  if (!HIDING) zn_ScreensControl::self->authors_panel->show(0);
}

void gui_windEULA::onGDRPClick() {
  if (!mayAct() || std::exchange(asking_, true)) return;
  Http::get(this, serviceSetting("personal_data_url"), [this](const Http::Reply& reply) {
    asking_ = false;
    std::string address(trim(reply.body));
    // The answer goes to the system's opener, which would start a file as readily as a page.
    if (reply.error.empty() && address.starts_with("https://"))
      fetchURLGdrp(address);
    else
      fetchURLGdrpFailure();
  });
}

void gui_windEULA::fetchURLGdrp(const std::string& address) {
  hide();
  Application::openLink(address);
}

void gui_windEULA::fetchURLGdrpFailure() { zn_ScreensControl::self->showMessage("MSG_INTERNET_CONNECTION"); }
