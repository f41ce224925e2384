#pragma once
// What a boss has left: armour, and health below it.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"

class loc_DynamicText;
class mEnemy;

class gui_battleBossBar : public Component {
 public:
  CLASS(gui_battleBossBar, Component)
  FIELD(Ref<loc_DynamicText>, boss_name);
  FIELD(Ref<TweenPosition>, tweenpos);
  FIELD(Ref<Sprite>, bar_life);
  FIELD(Ref<Sprite>, bar_armor);  ///< lies over it
  FIELD(Ref<Sprite>, bar_spark);  ///< flashes at big hits
  STATE(Ref<mEnemy>, current_boss);
  STATE(float, target_health) = 0;  ///< the widths that the bars shrink to
  STATE(float, target_armor) = 0;
  STATE(int, spark_time) = 0;  ///< frames

  void loadBoss(mEnemy*);
  void unLoadBoss();
  void show() { tweenpos->playForward(); }
  void hide() { tweenpos->playReverse(); }

  void created() override;
  void frame() override;

 private:
  void shrink(Sprite&, float target);
  void recalculateBars();

  float bar_max_width = 0;
};
