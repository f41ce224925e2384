/*
 * Asks for consent and stores the answer twice, in the save and in the device's Prefs, so that it
 * can be read without a profile and copied into one that lacks it.
 */
#include "shell/start/gui_GDRPAgreeWindow.hpp"

#include "engine/platform/application.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/settings/serviceSetting.hpp"

REGISTER(gui_GDRPAgreeWindow)

static constexpr const char* consentKey = "Consent";

void gui_GDRPAgreeWindow::show() {
  object->setPos({});
  tweenalpha->playForward();
}

// Hiding only moves the window far away; show() puts it back at the origin.
void gui_GDRPAgreeWindow::onFinishHiding() { object->setPos({100000, 100000, 0}); }

void gui_GDRPAgreeWindow::onOkClick() {
  Saves::curSaves->GDRP_SHOWN = true;
  Saves::save();
  Prefs::setInt(consentKey, 1);
  Prefs::flush();
  hide();
}

void gui_GDRPAgreeWindow::onPrivaceyClick() { Application::openLink(serviceSetting("privacy_url")); }

bool gui_GDRPAgreeWindow::consentGiven() {
  // Once a profile is loaded its own flag decides, even when Prefs holds 1.
  return Saves::curSaves ? Saves::curSaves->GDRP_SHOWN : Prefs::getInt(consentKey) != 0;
}

void gui_GDRPAgreeWindow::takeOverConsent() {
  // Needs a loaded profile. Only a yes is carried over, so a missing answer never clears one in
  // the save.
  if (Saves::curSaves->GDRP_SHOWN || !Prefs::getInt(consentKey)) return;
  Saves::curSaves->GDRP_SHOWN = true;
  Saves::save();
}
