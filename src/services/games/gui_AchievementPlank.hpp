#pragma once
// Slides in when an achievement was earned, and out again.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"

class loc_DynamicText;

class gui_AchievementPlank : public Component {
 public:
  CLASS(gui_AchievementPlank, Component)
  FIELD(Ref<TweenPosition>, tween_position);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<loc_DynamicText>, achievement_title);
  FIELD(Ref<loc_DynamicText>, achievement_description);
  STATE(bool, free) = true;   ///< it may show the next one
  STATE(float, counter) = 0;  ///< seconds until it leaves

  void initialize();
  void loadAchievementAndShow(int id);
  void hide();

  void frame() override;

 private:
  void onTweenPosition();
};
