#pragma once
// A slot of the briefing that shows a demanded gun: green when the player has one, else red.
#include "meta/briefing/GunDemand.hpp"

namespace eng {
class Sprite;
}
class gui_windBriefingBattle;
class loc_DynamicText;

class gui_battleBriefingGun : public Component {
 public:
  CLASS(gui_battleBriefingGun, Component)
  static constexpr int noGun = -100;
  UP(Ref<gui_windBriefingBattle>, wind);
  FIELD(Ref<loc_DynamicText>, text);
  FIELD(Ref<loc_DynamicText>, line_text);
  FIELD(Ref<Object>, iconParent);
  FIELD(Ref<Sprite>, frame_sprite);
  FIELD(color, colorRed) = {1, 0, 0, 0.8f};
  FIELD(color, colorGreen) = {0, 1, 0, 0.8f};
  STATE(Ref<Object>, turret);   ///< the picture in front
  STATE(Ref<Object>, turret2);  ///< of the line's other branch, faintly behind it; may be none
  STATE(bool, player_doesnt_have_gun) = true;
  STATE(int, piCannonGlobal_id) = noGun;  ///< the cannon that no other slot may count on
  STATE(float, counter) = 0;              ///< seconds until the pictures change places

  void loadItem(const GunDemand&);
  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }
  void clear();
  bool isBlocked() const { return object->activeInScene() && player_doesnt_have_gun; }
  int real_gun_id() const { return object->activeInScene() ? piCannonGlobal_id : noGun; }
  void onGunClick();
  ACTION(onGunClick)
  void frame() override;

 private:
  void claimCannon(const GunDemand&);
  void arrangePictures();
};
