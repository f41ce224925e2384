/*
 * Fills the panel of the selected gun and previews on it what a tech would change. The figures
 * pass through compareWith, which sets another gun's values beside those of the stored cannon.
 * setCannonInfo stores a gun and compares it with itself, so no change shows; the two tech methods
 * compare a changed copy and leave the stored gun alone. That is why revertToGunStats can end a
 * preview by loading the stored gun again.
 */
#include "meta/armory/gunroom/gui_labInfoBG.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/loadout/gui_carTurretTechIcon.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_labInfoBG)

/// One through the interval, to two decimals; halves go to the even neighbour.
static float rateOf(const pi_CannonGlobal& gun) {
  // An interval of 8 gives 12.5, which goes to 12 and so to 0.12. Rounding ahead of the comparison
  // makes two rates that read alike differ by nothing.
  return std::nearbyint(100 / gun.attack_speed_full()) / 100;
}

static std::string withTwoDecimals(float number) {
  char text[64];
  return {text, std::to_chars(text, text + sizeof(text), number, std::chars_format::fixed, 2).ptr};
}

void gui_labInfoBG::setCannonInfo(const Ptr<pi_CannonGlobal>& gun) {
  cannon = gun;
  // Null is stored too, but the panel stays as it was; clear() is what hides it.
  if (!gun) return;
  compareWith(*gun);
  cannon_exp->setText(toText(gun->experience()));
  drawCannonFromDescr(*gun->description);
  showTechIcons(tech_icons, gun.get());
  object->setActive(true);
}

void gui_labInfoBG::revertToGunStats() { setCannonInfo(cannon); }

void gui_labInfoBG::clear() {
  cannon = nullptr;
  object->setActive(false);
}

void gui_labInfoBG::drawCannonFromDescr(const descr_Cannon& model) {
  guntitle->initialize(model.name);
  gunmark->initialize("carar_level" + toText(model.cannon_level()));
  cannondescription->initialize(model.cannonline + "_basic");
  turret->set(gunSprite(model.name));
}

void gui_labInfoBG::compareWith(const pi_CannonGlobal& other) {
  const pi_CannonGlobal& own = *cannon;
  // A rise at either end counts as a gain, even if the other end falls further: -5 and +2 give 1,
  // not -3. With no rise the sum is zero or less.
  int low = other.attackMinFull() - own.attackMinFull(), high = other.attackMaxFull() - own.attackMaxFull();
  damage->showChange(toText(other.attackMinFull()) + " - " + toText(other.attackMaxFull()),
                     float(std::max(low, high) > 0 ? 1 : low + high));
  ammo->showChange(generalNumber(other.ammo()), other.ammo() - own.ammo());
  attack_rate->showChange(withTwoDecimals(rateOf(other)), rateOf(other) - rateOf(own));
  attack_distance->showChange(generalNumber(other.locator_range_full()),
                              other.locator_range_full() - own.locator_range_full());
  // The change is own minus other, the reverse of the rows above, so a lower number counts as a
  // gain. An unchanged number skips the rounding: 2.5 would become 2 and show a gain of 0.5 that
  // is not there.
  bool sameSteam = other.steamfull() == own.steamfull();
  float shots = sameSteam ? own.steamfull() : std::nearbyint(other.steamfull());
  steam->showChange(generalNumber(shots), own.steamfull() - shots);
}

void gui_labInfoBG::setBigTechInfo(const descr_Techs& tech) {
  pi_CannonGlobal grown = *cannon;
  grown.description = GameEnter::self->getCannonDescriptionFromName(tech.gunline);
  if (!grown.description) return log("there is no cannon '" + tech.gunline + "'");
  compareWith(grown);
  drawCannonFromDescr(*grown.description);
}

void gui_labInfoBG::setSmallTechInfo(const descr_Techs& tech) {
  // The order of this list decides, not that of the tech, and only the first match is shown.
  // Effects of Ammo, Damage give Damage at index 1, which goes to addSingleEffect.
  for (auto* effect : {"minDamage", "maxDamage", "Damage", "Ammo", "Speed", "Distance", "Steam"}) {
    auto found = std::ranges::find(tech.effects, effect);
    if (found == tech.effects.end()) continue;
    pi_CannonGlobal improved = *cannon;
    tech.addSingleEffect(int(found - tech.effects.begin()), &improved);
    return compareWith(improved);
  }
}

void gui_labInfoBG::setButtonLabel(std::string_view label) {
  carar_back->setActive(label == "back");
  carar_upgrade->setActive(label != "back");
}

void gui_labInfoBG::onTap(Object* plank) {
  static const std::map<std::string, std::string> hints = {{"planeDamage", "carar_ttdmg"},
                                                           {"planeAmmo", "carar_ttammo"},
                                                           {"planeFireRate", "carar_ttspeed"},
                                                           {"planeFireDistance", "carar_ttlocator"},
                                                           {"planeSteam", "carar_ttsteam"}};
  auto hint = hints.find(plank->name);
  window->showToolTip(plank->pos() + vec3{250, 0}, hint == hints.end() ? "" : hint->second);
}
