#pragma once
// Base of the views of guns, enemies and the tower.
#include "engine/engine.hpp"

/// What is seen of a battle model. The engine doesn't step views: a model makes its view through
/// BattlePrefabs, owns it, moves it and begins its own step with the view's `update`. There the view reads
/// the model, and writes back only what the scene alone knows.
class View : public Component {
 public:
  CLASS(View, Component)
  virtual void update() {}

  /// In the world; a larger z lies farther back.
  void setPosition(float x, float y, float z) { object->setPos({x, y, z}); }
};

/// The view of something that can be selected.
class vClickedObject : public View {
 public:
  CLASS(vClickedObject, View)
  virtual void selectObject() {}
  virtual void deselectObject() {}
};
