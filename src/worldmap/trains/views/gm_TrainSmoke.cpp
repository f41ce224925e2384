/*
 * Emits puffs at a steady rate and ages each one until it hides itself. The emitter keeps every
 * puff it has spawned and takes a hidden one before making another, up to `maxparticles`. A puff
 * reads its speed, colours and lifetime from the emitter in each frame.
 */
#include "worldmap/trains/views/gm_TrainSmoke.hpp"

#include "shell/Utilities.hpp"

REGISTER(gm_TrainSmokeParticles)
REGISTER(gm_TrainSmokePart)

void gm_TrainSmokeParticles::frame() {
  counter += world().dt;
  if (counter >= emit_rate) emit();
}

void gm_TrainSmokeParticles::emit() {
  auto part = freePart();
  if (!part) return;
  part->initialize(this);
  // Reset only after a puff was found; otherwise the next frame tries again.
  counter = 0;
}

Ref<gm_TrainSmokePart> gm_TrainSmokeParticles::freePart() {
  for (auto& part : part_backlist)
    if (!part->inUse()) return part;
  if (int(part_backlist.size()) >= maxparticles) return nullptr;
  auto part = world().spawn(smoke_part_template, train_wrapper)->get<gm_TrainSmokePart>();
  part->array_index = int(part_backlist.size());
  return part_backlist.emplace_back(part);
}

// --- one puff ---------------------------------------------------------------------------------------

void gm_TrainSmokePart::initialize(gm_TrainSmokeParticles* from) {
  emitter = from;
  counter = 0;
  vec2 place = object->parent()->toLocal(from->object->pos()).xy();
  // Each puff has a depth of its own, so overlapping ones keep their order: -6 for index 0, -6.3
  // for index 3.
  object->setLocalPos({place, -6 - 0.1f * float(array_index)});
  object->setAngle(Utilities::randomNumber(from->start_rotation.x, from->start_rotation.y));
  object->setActive(true);
  showAge();
}

void gm_TrainSmokePart::frame() {
  counter += world().dt;
  if (counter >= emitter->lifetime) return stopAndHide();
  object->setLocalPos(object->localPos() + vec3{0, emitter->start_speed * world().dt});
  showAge();
}

void gm_TrainSmokePart::showAge() {
  float age = counter / emitter->lifetime;
  // Rescales the rest of the life to 0..1: with a border of 0.5, age 0.75 gives 0.5. A border of 1
  // never divides by zero, as age stays below 1.
  auto since = [&](float border) { return age > border ? (age - border) / (1 - border) : 0; };
  color from = emitter->start_color, to = emitter->finish_color;
  float shift = since(emitter->color_shift_border);
  sprite->tint = {std::lerp(from.r, to.r, shift), std::lerp(from.g, to.g, shift),
                  std::lerp(from.b, to.b, shift), std::max(from.a - since(emitter->alpha_border), 0.f)};
  float size = std::lerp(emitter->size_start_finish.x, emitter->size_start_finish.y, age);
  object->setScale({size, size});
}
