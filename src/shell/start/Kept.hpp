#pragma once
// Service objects live through all scenes. When their home scene is loaded again it brings a second copy,
// which goes at once.
#include "engine/engine.hpp"

/// To be asked when the service is created; false when it is such a copy.
template <class T>
bool keepFirst(Ref<T>& first, T* service) {
  if (first && first != service) {
    world().destroy(service->object);
    return false;
  }
  first = service;
  world().keep(service->object);
  return true;
}
