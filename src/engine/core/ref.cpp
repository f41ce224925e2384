/*
 * Gives each living object a slot in a shared table and the generation that stands there; a
 * reference holds while the two numbers match. Ending a life raises the number and frees the slot
 * for a later object.
 */
#include "engine/core/ref.hpp"

#include <cxxabi.h>

#include <string>

namespace eng {

static std::string readableName(const std::type_info& type) {
  int status = 0;
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                              std::free);
  return status == 0 ? name.get() : type.name();
}

NoneUsed::NoneUsed(const std::type_info& wanted) : runtime_error("there is no " + readableName(wanted)) {}

// Never freed: statics of the game may outlive any order of destruction.
std::vector<uint32_t>& Alive::generations() {
  // Slot 0 is taken from the start, so objects begin at slot 1.
  static auto& table = *new std::vector<uint32_t>{0};
  return table;
}

static std::vector<uint32_t>& freeSlots() {
  static auto& slots = *new std::vector<uint32_t>;
  return slots;
}

Alive::Alive() {
  auto& table = generations();
  auto& free = freeSlots();
  if (free.empty()) {
    slot_ = uint32_t(table.size());
    table.push_back(1);
  } else {
    slot_ = free.back();
    free.pop_back();
  }
  generation_ = table[slot_];
}

void Alive::endLife() {
  // The destructor comes here again after an early end; without this check the slot would be freed
  // twice and given to two objects.
  if (!isAlive()) return;
  ++generations()[slot_];
  freeSlots().push_back(slot_);
}

}  // namespace eng
