#pragma once
// What is known of the selected gun or enemy, in a panel that rises from the lower edge.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class loc_DynamicText;
class mCannon;
class mEnemy;

/// The contents of the panel: a name, and figures to the right of it.
class gui_battleInfoPlank : public Component {
 public:
  CLASS(gui_battleInfoPlank, Component)
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<Object>, figures);
  FIELD(float, figures_width) = 0;
};

class gui_battleBottomGunPlank : public gui_battleInfoPlank {
 public:
  CLASS(gui_battleBottomGunPlank, gui_battleInfoPlank)
  FIELD(Ref<Label>, label_attack);
  FIELD(Ref<Label>, label_attack_speed);  ///< one through the interval
  FIELD(Ref<Label>, label_attack_range);
  FIELD(Ref<Label>, label_ammo);
  FIELD(Ref<Label>, label_steam);
  FIELD(Ref<Sprite>, cannon_range_left);  ///< flags in the battlefield, as far as the gun reaches
  FIELD(Ref<Sprite>, cannon_range_right);
  FIELD(color, color_range_normal);
  FIELD(color, color_range_disabled) = {1, 1, 1, 0.5f};  ///< on the side that it doesn't face
  STATE(Ref<mCannon>, curcannon);

  void initializeCannon(mCannon*);
  void freeFromCannon();

  void created() override { freeFromCannon(); }
  void frame() override;
};

class gui_battleBottomEnemyPlank : public gui_battleInfoPlank {
 public:
  CLASS(gui_battleBottomEnemyPlank, gui_battleInfoPlank)
  FIELD(Ref<Label>, label_attack);
  FIELD(Ref<Label>, label_armor);
  FIELD(Ref<Label>, label_health);
  FIELD(Ref<Label>, label_speed);
  STATE(Ref<mEnemy>, curenemy);

  void initializeEnemy(mEnemy*);
  void freeFromEnemy() { curenemy = nullptr; }

  void frame() override;
};

class gui_battleBottomInfoPanel : public Component {
 public:
  CLASS(gui_battleBottomInfoPanel, Component)
  FIELD(Ref<TweenPosition>, maintween);
  FIELD(Ref<Sprite>, left_up_gear);   ///< behind the name, as wide as that needs
  FIELD(Ref<Sprite>, right_up_gear);  ///< behind the figures
  FIELD(Ref<gui_battleBottomGunPlank>, gunplank);
  FIELD(Ref<gui_battleBottomEnemyPlank>, enemyplank);
  STATE(int, direction) = 0;       ///< 1 sliding up, -1 down
  STATE(bool, showOnEnd) = false;  ///< up again with something else

  // The new selection first, then `show`.
  void loadCannonOnShow(mCannon* gun) { cannon_on_load = gun; }
  void loadEnemyOnShow(mEnemy* enemy) { enemy_on_load = enemy; }
  void show();
  void hide();

  void created() override;

 private:
  void loadSelection();
  void showPlank(gui_battleInfoPlank&);
  void onFinishMoving();

  Ref<mCannon> cannon_on_load;
  Ref<mEnemy> enemy_on_load;
  float margins = 0;  // around the name
};
