/*
 * Fills one slot with the gun that a demand asks for and colours it by whether a cannon of the
 * player's meets it. The slots of a window read each other's claims, so that one cannon does not
 * answer two demands, and they have to be loaded one after another. Where a second picture exists,
 * frame lets the two take turns in front.
 */
#include "meta/briefing/gui_battleBriefingGun.hpp"

#include "engine/draw/sprite.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "meta/armory/loadout/gunPicture.hpp"
#include "meta/briefing/gui_windBriefingBattle.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleBriefingGun)

void gui_battleBriefingGun::clear() {
  text->clear();
  world().destroy(turret);
  world().destroy(turret2);
}

void gui_battleBriefingGun::loadItem(const GunDemand& demand) {
  clear();
  // The first model found becomes turret and a later one turret2, which counts on clear having
  // emptied both. Names without a description are skipped.
  for (auto& name : demand.models())
    if (auto model = GameEnter::self->getCannonDescriptionFromName(name))
      (turret ? turret2 : turret) = addGunPicture(*model, *iconParent, 10, {170, 150});
  if (!turret) return hide();
  show();
  arrangePictures();
  line_text->initialize("turret_" + demand.cannonline);
  text->say("wbatbrMinGunLvl", {localized("carar_level" + toText(demand.minlevel))});
  claimCannon(demand);
  frame_sprite->tint = player_doesnt_have_gun ? colorRed : colorGreen;
  text->setColor(frame_sprite->tint);
}

/// The last one that will do.
void gui_battleBriefingGun::claimCannon(const GunDemand& demand) {
  // This slot is itself in gun_demands, so an old claim left standing would rule out its own
  // cannon.
  piCannonGlobal_id = noGun;
  for (auto& cannon : GameEnter::self->cannons) {
    int id = cannon->save()->id;
    auto hasClaimed = [id](auto& slot) { return slot->real_gun_id() == id; };
    if (demand.isMetBy(*cannon) && std::ranges::none_of(wind->gun_demands, hasClaimed))
      piCannonGlobal_id = id;
  }
  player_doesnt_have_gun = piCannonGlobal_id == noGun;
}

void gui_battleBriefingGun::arrangePictures() {
  auto place = [](Object& picture, int depth, float alpha) {
    picture.getBelow<Sprite>()->depth = depth;
    picture.setAlpha(alpha);
  };
  place(*turret, 11, 1);
  if (turret2) place(*turret2, 10, 0.3f);
  counter = 3;
}

void gui_battleBriefingGun::frame() {
  // The time runs down only while there are two pictures and the window is not hiding.
  if (!turret2 || wind->HIDING || (counter -= world().dt) > 0) return;
  std::swap(turret, turret2);
  arrangePictures();
}

void gui_battleBriefingGun::onGunClick() {
  if (player_doesnt_have_gun) wind->callGunClick();
}
