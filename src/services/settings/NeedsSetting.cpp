/*
 * Decides once, on creation; with an empty list of settings the object is switched off too.
 */
#include "services/settings/NeedsSetting.hpp"

#include "services/settings/serviceSetting.hpp"

REGISTER(NeedsSetting)

void NeedsSetting::created() {
  if (std::ranges::any_of(settings, [](auto& name) { return !serviceSetting(name).empty(); })) return;
  object->setActive(false);
  if (moves_up) moves_up->setLocalPos({0, moves_up->localPos().y, moves_up->localPos().z});
}
