#pragma once
// The credits: names that scroll up over a dark ground. They also end the story in battle.
#include "engine/anim/tween.hpp"
#include "engine/ui/widgets.hpp"

class loc_DynamicText;

class gui_Authors : public Component {
 public:
  CLASS(gui_Authors, Component)
  FIELD(Ref<TweenAlpha>, tweenalpha_back);
  FIELD(Ref<TweenAlpha>, tweenalpha_word);
  FIELD(Ref<Object>, panel_titres);  ///< the names, below its place
  FIELD(Ref<Object>, button_back_transform);
  FIELD(Ref<Button>, button_back_button);
  FIELD(bool, battleAuthors) = false;
  FIELD(Ref<loc_DynamicText>, finish_game_text);  ///< the closing line, only in battle
  STATE(bool, started_animation) = false;
  STATE(float, delay) = 0;  ///< seconds before the names begin to move
  STATE(bool, inhiding) = false;

  void initialize();  ///< once
  void show(float delay);
  void onBackButtonClick() { finishAuthors(); }
  void OnMouseDownHandler() { speed_ = 1000; }  ///< faster while pressed
  void onMouseOutHandler() { speed_ = 100; }
  ACTION(onBackButtonClick)
  ACTION(OnMouseDownHandler)
  ACTION(onMouseOutHandler)

  void frame() override;

 private:
  Rect screen() const;
  void finishAuthors();
  void hide();
  void onFinishAlphaTween();
  bool initialized_ = false;
  vec3 start_authors_pos_;
  float speed_ = 100;  // units a second
  float top_border_ = 0;
};
