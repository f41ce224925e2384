#pragma once
// The pointer on widgets. Only the topmost box under it counts, so a window's frame has a box of its own to
// keep taps from what lies behind. What has faded to alpha 0 takes nothing; a clear tint still does. A finger
// doesn't hover: `over` comes with its press, `out` after its release.
#include "engine/draw/sprite.hpp"

namespace eng {

struct Widgets {
  /// The object that took the present press, until the frame of its release ends; the battle asks this before
  /// it acts on a press itself. None while no widget is pressed.
  static Ref<Object> pressed();
  /// The topmost box on the interface under the pointer, but for `except` and what is below it.
  static Ref<Object> under(const Object* except = nullptr);
  static Ref<Object> at(vec2 screen, const Object* except = nullptr);  ///< the same for any point
  /// The present press has become something else, such as scrolling: no click will follow.
  static void cancelClick();
  /// The present press has left its place, and drags no item: it is for the lists to follow.
  static bool swiping();
  /// The pointer is in the panel's window, and no other window lies between the two.
  static bool reaches(const Panel&);

  /// Runs in the frame between tweens and cameras.
  static void step();
  static void reset();
};

/// Raises press, release and click, in this order, and shows its state by other pictures.
class Button : public Component {
 public:
  CLASS(Button, Component)
  FIELD(std::string,
        normal);  // pictures of the sprite on the same object; the first defaults to its present one
  FIELD(std::string, hover);
  FIELD(std::string, pressed);
  FIELD(std::string, disabled);
  FIELD(std::optional<color>, hover_tint);
  FIELD(std::optional<color>, pressed_tint);
  FIELD(Bind, press);
  FIELD(Bind, release);
  FIELD(Bind, click);
  FIELD(Bind, doubleClick);
  FIELD(Bind, over);
  FIELD(Bind, out);

  enum Look { Normal, Hover, Pressed, Disabled };
  void show(Look);
  /// New pictures, shown at once.
  void setPictures(std::string normalName, std::string hoverName, std::string pressedName);

  void created() override;
  void onEnable() override { show(Normal); }
  void switched() override { show(enabled() ? Normal : Disabled); }

 private:
  Look look_ = Normal;
  color ownTint_;
};

/// Can be dragged. The drag begins after 8 pixels; on a cell that also has a `DragScroll`, unless they went
/// along the list. The dragged thing is a copy of the object (`World::clone`), which is drawn above all
/// panels and clipped by none; it hangs below the nearest panel, so what lies above that is still above it.
/// The hooks run on the copy, which vanishes after the last one. The original may be destroyed meanwhile.
class DragItem : public Component {
 public:
  CLASS(DragItem, Component)
  FIELD(bool, copies) = true;  // off, the object itself is moved
  STATE(bool, dragged) = false;
  STATE(Ref<DragItem>, draggedFrom);  ///< on the copy: its original

  virtual bool dragAllowed() { return true; }  ///< asked of the original
  virtual void dragStart() {}
  virtual void dragRelease(Object* /*surface: what lies under the pointer, or none*/) {}
  virtual void dragEnd() {}
};

}  // namespace eng
