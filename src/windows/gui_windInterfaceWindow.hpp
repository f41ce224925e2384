#pragma once
// The base of every window of the city: it opens and closes with its tweens, tells the window manager, and
// has hooks for tutorials and hot keys.
#include "engine/anim/tween.hpp"
#include "shell/input/HotKey.hpp"

class TutorialStep;

class gui_windInterfaceWindow : public Component {
 public:
  CLASS(gui_windInterfaceWindow, Component)
  FIELD(bool,
        allow_to_recalculate_depth) = true;   ///< its coming and going renumbers the panels of all windows
  UP(Ref<Object>, transformCashed);           ///< the window's root; goes with it
  FIELD(Ref<Object>, windowTransformCashed);  ///< the body
  FIELD(Ref<TweenAlpha>, windowAlphaTween);   ///< its end opens or closes the window
  FIELD(Ref<Tween>, backTween);
  FIELD(std::vector<Ref<Panel>>, panels);
  FIELD(bool, return_closes) = true;    ///< the Escape key works as the close button
  STATE(bool, TUTORIAL_CLOSE) = false;  ///< a tutorial keeps the window open
  STATE(bool, OPENED) = false;
  STATE(bool, HIDING) = false;       ///< it is closing, for good
  STATE(bool, initialized) = false;  ///< of kinds that set themselves up once

  virtual void initialize();
  virtual void playWindowShowSound();
  virtual void show();
  virtual void showImmediately();
  virtual void hideImmediately();
  virtual void initializeButtonView() {}
  virtual void onClickClose();         ///< the close button
  virtual void onEmptySpaceClick() {}  ///< beside the window
  virtual void hide();
  virtual void deleteFromArray();  ///< the window has closed
  virtual void onEndShow();        ///< it has opened
  virtual void expandTutorialStep(TutorialStep*) {}
  virtual void clearFromTutorial() { TUTORIAL_CLOSE = false; }
  /// The clock has ended some work, or the shop has closed: what the window shows, offers or asks for may
  /// have changed.
  virtual void refresh() {}
  virtual void handleHotKey(const HotKey&);  ///< given to the top window only
  ACTION(onClickClose)
  ACTION(onEmptySpaceClick)

  bool isOnScreen() const;

  /// Fully open, not closing, and its one deed not yet done. Whatever pays, buys or sends asks this first, so
  /// that a double tap or a tap during a fade does nothing.
  bool mayAct() const { return OPENED && !HIDING && !acted_; }
  /// The deed is done, in a window that stays open after it. One that hides needn't say so.
  void markActed() { acted_ = true; }
  void hideWhenOpen();  ///< `hide` is lost on a window that still opens; this is not

 protected:
  bool takesKeys() const { return OPENED && !HIDING && !TUTORIAL_CLOSE; }

 private:
  void close();
  bool acted_ = false;
};

/// Stands on the root of a window's template and knows the window.
class gui_windBaseWrapper : public Component {
 public:
  CLASS(gui_windBaseWrapper, Component)
  UP(Ref<gui_windInterfaceWindow>, window);
};
