#pragma once
// The base of the battle's windows. All of them stand in the scene: who isn't shown waits far outside of the
// view.
#include "engine/anim/tween.hpp"

class gui_battleScreen : public Component {
 public:
  CLASS(gui_battleScreen, Component)
  /// Backdrop, words, hints: each fades in its own time. The first one says when the window has come or gone.
  FIELD(std::vector<Ref<TweenAlpha>>, tweens);
  STATE(bool, shown) = false;   ///< until it has faded out
  STATE(bool, hiding) = false;  ///< it is fading out

  bool isOpen() const { return shown && !hiding && tweens.at(0)->progress() == 1; }
  virtual void show();  ///< in the middle of what the player sees
  virtual void hide();
  ACTION(hide)

 protected:
  void park();
  virtual void onHidden() {}

 private:
  void onFadedOut();
};
