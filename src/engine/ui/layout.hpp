#pragma once
// Widgets that place others: scrolling content, grids, and edges tied to each other.
#include "engine/draw/visual.hpp"

namespace eng {

/// Stands on the content; the panel above is the window through which it is seen. It is the content that
/// moves, never the panel's `clip_offset`. All lengths are in the units of the content's parent.
class ScrollView : public Component {
 public:
  CLASS(ScrollView, Component)
  FIELD(bool, horizontal) = true;
  FIELD(float, wheel_step) = 120;
  UP(Ref<Panel>, panel);

  void move(vec2 by);             ///< as far as there is content
  void scrollTo(float distance);  ///< from its start, likewise
  void reveal(const Object*);     ///< no farther than it takes to see this part of the content
  void reset();
  /// How far it has been moved from its start, and how far it can be: until the last cell is seen, with as
  /// much of a margin as the first one has.
  float offset() const;
  float range() const;

  void created() override { home_ = object->localPos(); }
  void frame() override;  // the wheel

 private:
  /// How far a box of the world sticks out of the window at the start and at the end; inside is negative.
  std::pair<float, float> overhang(const Rect& box) const;
  vec3 home_;
};

/// Hands drags on its object to a scroll view, for cells that lie over it. The view may be set at run time.
class DragScroll : public Component {
 public:
  CLASS(DragScroll, Component)
  UP(Ref<ScrollView>, view);
  static constexpr int stepOrder = -790;
  /// A press that begins by going this way scrolls, and doesn't drag its cell.
  bool takes(vec2 way) const;
  void frame() override;

 private:
  std::optional<vec2> last_;  // of the pointer, while it presses this object
};

/// Places its active children in rows, ordered by their names as text.
class Grid : public Component {
 public:
  CLASS(Grid, Component)
  FIELD(vec2, cell) = {100, 100};
  FIELD(int, columns) = 0;  // 0: a single row
  void reposition();
  void start() override { reposition(); }
};

/// Keeps the picture or text on its object beside a target: by default its top edge below the target's bottom
/// edge. Of a label, above and below its whole box counts, left and right the text alone. It is placed at its
/// start and by `update`; a localised text updates its `anchored_to_this_object`.
class Anchor : public Component {
 public:
  CLASS(Anchor, Component)
  FIELD(Ref<Visual>, target);
  FIELD(float, distance) = 0;
  FIELD(vec2, side) = {0, -1};  // of the target: -1 left or below, 1 right or above, 0 stays as authored
  FIELD(bool, always) = false;  // it follows in every frame

  virtual void update();
  void onEnable() override { update(); }  // or it would be seen elsewhere for one picture
  void start() override { update(); }
  void lateFrame() override {
    if (always) update();
  }
};

/// Gives the picture on its object the size and place of a frame around the target's text or picture:
///   back +Sprite sprite=card_paper_A30 +FitAround text padding=30,20 also=title
class FitAround : public Anchor {
 public:
  CLASS(FitAround, Anchor)
  FIELD(vec2, padding);                   // left and right; above and below
  FIELD(vec2, least);                     // size
  FIELD(std::vector<Ref<Visual>>, also);  // lie inside it too, while they are switched on
  FIELD(bool, fit_width) = true;
  FIELD(bool, fit_height) = true;
  void update() override;
};

/// Keeps its object where it was authored, but counted from an edge of the view and not from its middle,
/// whatever the window's shape. Its parent must lie in the middle of the view.
class Edge : public Component {
 public:
  CLASS(Edge, Component)
  FIELD(vec2, side);  // -1 left or below, 1 right or above, 0 the middle
  static constexpr int stepOrder = -140;

  void created() override { home_ = object->localPos(); }
  void onEnable() override { frame(); }
  void frame() override;

 private:
  vec3 home_;
};

/// Enlarges its object until a picture of this size fills the view; never makes it smaller than authored.
class Cover : public Component {
 public:
  CLASS(Cover, Component)
  FIELD(vec2, size);
  static constexpr int stepOrder = -140;
  void onEnable() override { frame(); }
  void frame() override;
};

}  // namespace eng
