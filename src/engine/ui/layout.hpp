#pragma once
// Widgets that place others: scrolling content, grids, and edges tied to each other.
#include "engine/draw/visual.hpp"

namespace eng {

/// Stands on the content; the panel above is the window through which it is seen.
class ScrollView : public Component {
 public:
  CLASS(ScrollView, Component)
  FIELD(bool, horizontal) = true;
  FIELD(float, wheel_step) = 120;
  UP(Ref<Panel>, panel);

  void move(vec2 by);  ///< as far as there is content
  void reset();
  /// How far it has been moved from its start, and how far it can be.
  float offset() const;
  float range() const;

  void created() override { home_ = object->localPos(); }
  void frame() override;  // the wheel

 private:
  vec3 home_;
};

/// Hands drags on its object to a scroll view, for cells that lie over it. The view may be set at run time.
class DragScroll : public Component {
 public:
  CLASS(DragScroll, Component)
  UP(Ref<ScrollView>, view);
  static constexpr int stepOrder = -790;
  void frame() override;

 private:
  vec2 last_;
  float moved_ = 0;
  bool dragging_ = false;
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

/// Keeps its own top edge below the target's bottom edge.
class Anchor : public Component {
 public:
  CLASS(Anchor, Component)
  FIELD(Ref<Visual>, target);
  FIELD(float, distance) = 0;
  void update();
  void start() override { update(); }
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
