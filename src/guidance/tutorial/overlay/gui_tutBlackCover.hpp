#pragma once
// Four sheets around a hole. They take every tap, dark or not, so the player can do only what the step asks.
#include "engine/draw/camera.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class gui_tutBlackCover : public Component {
 public:
  CLASS(gui_tutBlackCover, Component)
  FIELD(Ref<Sprite>, left_side_sprite);
  FIELD(Ref<Sprite>, right_side_sprite);
  FIELD(Ref<Sprite>, top_side_sprite);
  FIELD(Ref<Sprite>, bottom_side_sprite);
  FIELD(Ref<Sprite>, square_sprite);  ///< the hole's shining edge

  static Ref<Camera> getCameraByLayer(int layer) { return Camera::of(layer); }
  /// Where an object of any layer is seen, in the overlay's units: its tap box, or else its text or pictures.
  static Rect placeOf(const Object&);
  static Rect screen();

  /// The hole is `scale` times the target's size, and larger where a word belongs to it.
  void loadAndPosition(Object* target, float scale, bool dark, Object* word = nullptr);
  void hide() { loadAndPosition(nullptr, 1, false); }
  bool isOpen() const { return target_ && target_->activeInScene(); }
  const Rect& hole() const { return hole_; }
  void follow();

  void onClick();
  ACTION(onClick)

 private:
  void bringIntoView() const;
  Ref<Object> target_, word_;
  float scale_ = 1;
  bool dark_ = false;
  float darkness_ = 0;  // 0 to 1; it comes and goes softly
  Rect hole_;
};
