/*
 * Holds the descriptions of the registered classes and finds them by key, name or C++ type.
 * Searches for a field or action climb from a class to its base, so the nearest declaration wins.
 * The base is looked up by key at each step, which lets a derived class register before its base.
 */
#include "engine/core/type.hpp"

#include <deque>
#include <typeindex>
#include <unordered_map>

#include "engine/core/component.hpp"

namespace eng {

namespace {
struct Table {
  std::deque<TypeInfo> types;  // stable addresses
  std::unordered_map<TypeKey, const TypeInfo*> byKey;
  // The keys only view the name in each TypeInfo, so that text must outlive the table.
  std::unordered_map<std::string_view, const TypeInfo*> byName;
  std::unordered_map<std::type_index, const TypeInfo*> byType;
};
Table& table() {
  // Built on first use, since REGISTER runs during static initialisation, in no fixed order
  // between source files.
  static auto& all = *new Table;
  return all;
}
template <class Map, class Key>
const TypeInfo* find(const Map& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : found->second;
}
}  // namespace

const TypeInfo* TypeInfo::of(TypeKey key) { return key ? find(table().byKey, key) : nullptr; }
const TypeInfo* TypeInfo::named(std::string_view name) { return find(table().byName, name); }
const TypeInfo* TypeInfo::ofObject(const std::type_info& type) {
  return find(table().byType, std::type_index(type));
}

bool TypeInfo::add(TypeInfo&& described, const std::type_info& type) {
  auto& all = table();
  TypeInfo& info = all.types.emplace_back(std::move(described));
  // Owners are set after the move, once the description has its final address.
  for (auto& field : info.fields) field.owner = &info;
  for (auto& action : info.actions) action.owner = &info;
  all.byKey[info.key] = all.byName[info.name] = all.byType[std::type_index(type)] = &info;
  return true;
}

bool TypeInfo::is(TypeKey wanted) const {
  for (auto type = this; type; type = type->base())
    if (type->key == wanted) return true;
  return false;
}

const Field* TypeInfo::field(std::string_view wanted) const {
  for (auto type = this; type; type = type->base())
    for (auto& field : type->fields)
      if (field.name == wanted) return &field;
  return nullptr;
}

const Action* TypeInfo::action(std::string_view wanted) const {
  for (auto type = this; type; type = type->base())
    for (auto& action : type->actions)
      if (action.name == wanted) return &action;
  return nullptr;
}

std::vector<const Field*> TypeInfo::allFields() const {
  std::vector<const Field*> all;
  if (base()) all = base()->allFields();
  for (auto& field : fields) all.push_back(&field);
  return all;
}

// A base may lie at an offset inside its class, so each step up adjusts the address. The field
// must belong to this class or one of its bases, as the walk ends only at its owner.
void* TypeInfo::place(void* object, const Field& field) const {
  for (auto type = this; type != field.owner; type = type->base()) object = type->toBase(object);
  return field.inside(object);
}

// The cast goes to the class that declares the field, as inside() expects, even when the component
// is of a derived class.
void* Field::of(Component* component) const { return inside(owner->fromComponent(component)); }
void Action::call(Component* component, const Args& args) const {
  run(owner->fromComponent(component), args);
}

}  // namespace eng
