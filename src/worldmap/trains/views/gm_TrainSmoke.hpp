#pragma once
// A locomotive's smoke. The puffs stay behind on the map, and are used again.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class gm_TrainSmokePart;

class gm_TrainSmokeParticles : public Component {
 public:
  CLASS(gm_TrainSmokeParticles, Component)
  FIELD(const Template*, smoke_part_template) = nullptr;
  FIELD(float, lifetime) = 15;
  FIELD(int, maxparticles) = 15;
  FIELD(float, emit_rate) = 2;                    ///< seconds between two puffs
  FIELD(vec2, start_rotation) = {-45, 45};        ///< from, to
  FIELD(vec2, size_start_finish) = {0.1f, 0.5f};  ///< scales
  FIELD(float, start_speed) = 0;                  ///< upward
  FIELD(color, start_color);
  FIELD(color, finish_color);
  FIELD(float, color_shift_border) = 0;  ///< the share of its life after which a puff changes its colour
  FIELD(float, alpha_border) = 0;        ///< and after which it fades
  Ref<Object> train_wrapper;             ///< where the puffs lie

  void Play() { setEnabled(true); }
  void Stop() { setEnabled(false); }
  /// Nothing while all puffs are in the air.
  void emit();

  void frame() override;

 private:
  Ref<gm_TrainSmokePart> freePart();

  std::vector<Ref<gm_TrainSmokePart>> part_backlist;
  float counter = 0;
};

class gm_TrainSmokePart : public Component {
 public:
  CLASS(gm_TrainSmokePart, Component)
  UP(Ref<Sprite>, sprite);
  int array_index = 0;

  bool inUse() const { return object->active(); }
  /// Begins its life at the emitter's place.
  void initialize(gm_TrainSmokeParticles*);
  void stopAndHide() { object->setActive(false); }

  void frame() override;

 private:
  void showAge();

  Ref<gm_TrainSmokeParticles> emitter;
  float counter = 0;  // its age
};
