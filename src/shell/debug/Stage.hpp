#pragma once
// The worked example of the engine: a window that asks, a list whose guns are dragged to their place, a tank.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class LocalizationControl;

/// A gun in the list. What is dragged is a copy of it.
class StageCell : public DragItem {
 public:
  CLASS(StageCell, DragItem)
  FIELD(std::string, gun) = "mc0";
  FIELD(Ref<Sprite>, icon);

  void dragStart() override;
  void dragRelease(Object* surface) override;
};

class Stage : public Component, public qv7_YesNoHandler {
 public:
  CLASS(Stage, Component)
  FIELD(TextAsset, texts);
  FIELD(std::vector<std::string>, guns);
  FIELD(const Template*, cell) = nullptr;
  FIELD(Ref<Grid>, cells);
  FIELD(Ref<Object>, gunplace);  ///< takes what is dropped on it
  FIELD(Ref<Object>, stand);     ///< where the gun stands
  FIELD(Ref<Object>, tankplace);
  FIELD(Ref<TweenPosition>, drive);  ///< the tank's way out and back
  STATE(std::string, gun);           ///< the one that stands in its place
  STATE(int, answer) = -1;

  void ask();
  ACTION(ask)
  void YesNoResult(int result) override;
  void put(const std::string& gunName);

  void created() override;
  void start() override;

 private:
  void play(const std::string& clip);
  Ptr<LocalizationControl> texts_;
  Ref<Object> standing_;
};
