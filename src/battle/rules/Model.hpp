#pragma once
// What everything that the battle steps has in common: guns, enemies and bullets.
#include "engine/engine.hpp"

class Main_Battle;

/// A plain object that owns a view. The battle keeps every model in one store, made by `Main_Battle::make`;
/// all others hold Refs, so that a model stays readable after it has left its list.
class Model : public Alive {
 public:
  CLASS(Model)
  STATE(bool, onDelete) = false;  ///< it has finished; the battle drops it right after its own step
  STATE(Ref<Main_Battle>, level);

  Model();
  /// One frame. Begins with the view's own `update`.
  virtual void update() {}
  /// Once, when the battle drops the model: frees its view.
  virtual void dispose() {}
};

/// A model that the player can tap and select.
class mClickedObject : public Model {
 public:
  CLASS(mClickedObject, Model)
  virtual std::string name() const { return "mClickedObject"; }
  virtual void selectObject(bool /*selected*/) {}
};
