/*
 * Makes a template from an object's source and later connects the objects made from it. `build`
 * flattens the tree into a list of parts in file order, writes plain values into sample
 * components, and keeps references and action calls as wires and bindings between numbered spots,
 * since no real objects exist yet. Explicit settings go first, and fields still without a wire are
 * then searched by name or class. `wire` finally turns the spots into pointers among the objects
 * it is given.
 */
#include "engine/scene/template.hpp"

#include "engine/core/object.hpp"
#include "engine/scene/library.hpp"

namespace eng {

void Template::Part::Authored::copyValues(Component& to) const {
  // Copies just the fields that were written, so the others keep what the component already has.
  // References aren't among them; they come from the wires.
  for (auto* field : fields) field->kind->copy(field->of(&to), field->of(sample.get()));
}

// --- building ---------------------------------------------------------------------------------------

void Template::build(const ObjectSource& source, Problems& problems) {
  // Wires and bindings hold indexes into the parts, so all three are emptied together.
  parts.clear();
  wires_.clear();
  bindings_.clear();
  // A component's own settings name objects that may stand later in the file, so all parts come first.
  addPart(source, -1, problems);

  std::vector<const ObjectSource*> sources;
  // Must walk in the same order as addPart, object first and then its children, because sources[p]
  // is read as the source of parts[p].
  auto list = [&](auto& self, const ObjectSource& o) -> void {
    sources.push_back(&o);
    for (auto& child : o.children) self(self, child);
  };
  list(list, source);

  for (int p = 0; p < int(parts.size()); ++p) {
    // Counts the components that were really made. An unknown class is skipped without counting,
    // just as addComponent left it out, so the index fits the part's list.
    int component = 0;
    for (auto& written : sources[size_t(p)]->components) {
      auto* type = TypeInfo::named(written.type);
      if (!type || !type->make) continue;  // reported by addComponent
      // Values fill these in order. State fields are taken out first and so use up no value.
      auto fields = type->allFields();
      std::erase_if(fields, [](auto* f) { return f->role == Field::State; });
      for (size_t i = 0; i < written.values.size(); ++i)
        if (i < fields.size())
          setField(p, component, *fields[i], {fields[i]->name, written.values[i], written.origin}, problems);
        else
          problems.add(written.origin,
                       written.type + " has only " + std::to_string(fields.size()) + " fields");
      // Comes after the values, so a named setting wins over a value for the same field.
      for (auto& setting : written.settings) {
        auto* field = type->field(setting.field);
        if (field && field->role != Field::State)
          setField(p, component, *field, setting, problems);
        else
          problems.add(setting.origin, written.type + " has no field '" + setting.field + "'");
      }
      ++component;
    }
  }
  // The innermost object's settings first, so that those written farther out win.
  for (int p = int(parts.size()) - 1; p >= 0; --p)
    for (auto& setting : sources[size_t(p)]->settings) applyObjectSetting(p, setting, problems);

  // Has to be last, as it searches only for fields that no setting has wired.
  for (int p = 0; p < int(parts.size()); ++p)
    for (int c = 0; c < int(parts[size_t(p)].components.size()); ++c)
      for (auto* field : parts[size_t(p)].components[size_t(c)].type->allFields()) wireByName(p, c, *field);
}

void Template::addPart(const ObjectSource& source, int parent, Problems& problems) {
  // Children are given the index, not the reference: adding them can move the list, and `part` is
  // not to be touched after that. A parent so always has a smaller index than its children, and
  // all that lies below a part follows it without a gap. isBelow and the searches rely on both.
  int index = int(parts.size());
  Part& part = parts.emplace_back();
  part.name = source.name;
  part.tag = source.tag.value_or("");
  part.parent = parent;
  part.layer = source.layer;
  part.pos = source.place.value_or(vec3{});
  part.scale = source.scale.value_or(vec2{1, 1});
  // Mirroring turns the sign of x, so "*2 mirror" becomes -2,2.
  if (source.mirror) part.scale.x = -part.scale.x;
  part.angle = source.angle.value_or(0.f);
  part.active = !source.off;
  part.origin = source.origin;
  for (auto& component : source.components) addComponent(part, component, problems);
  for (auto& child : source.children) addPart(child, index, problems);
}

void Template::addComponent(Part& part, const ComponentSource& written, Problems& problems) {
  auto* type = TypeInfo::named(written.type);
  if (!type || !type->make) {
    problems.add(written.origin, "unknown component class '" + written.type + "'");
    return;
  }
  // The fresh component is the sample that receives the written values; its list of written fields
  // starts empty.
  part.components.push_back({type, written.origin, type->make(), {}});
}

void Template::applyObjectSetting(int part, const Setting& setting, Problems& problems) {
  // In "button.label.text" the first two steps lead down to a part and the last is the field. A
  // step may skip levels: the first part of that name anywhere below is taken.
  auto steps = split(setting.field, '.');
  for (size_t i = 0; i + 1 < steps.size(); ++i) {
    int next = -1;
    for (int p = part + 1; p < int(parts.size()) && next < 0; ++p)
      if (parts[size_t(p)].name == steps[i] && isBelow(p, part)) next = p;
    if (next < 0) {
      problems.add(setting.origin, "there is no '" + steps[i] + "' below '" + parts[size_t(part)].name + "'");
      return;
    }
    part = next;
  }
  auto& components = parts[size_t(part)].components;
  // The first component with such a field gets the value, and any further ones are left alone.
  for (int c = 0; c < int(components.size()); ++c)
    if (auto* field = components[size_t(c)].type->field(steps.back()); field && field->role != Field::State) {
      setField(part, c, *field, setting, problems);
      return;
    }
  problems.add(setting.origin,
               "nothing on '" + parts[size_t(part)].name + "' has a field '" + steps.back() + "'");
}

void Template::setField(int part, int component, const Field& field, const Setting& setting,
                        Problems& problems) {
  auto& authored = parts[size_t(part)].components[size_t(component)];
  // A reference or a call can't be written into the sample, because its target differs in each
  // made object. These two kinds are recorded instead.
  if (field.kind->wanted()) return wireTo(part, component, field, setting.value, setting.origin, problems);
  if (field.kind == &kindOf<Bind>())
    return bind(part, component, field, setting.value, setting.origin, problems);
  try {
    field.kind->author(field.of(authored.sample.get()), setting.value);
    // A field set twice, by a base and its heir, is listed once, and the sample holds the later
    // value.
    if (std::find(authored.fields.begin(), authored.fields.end(), &field) == authored.fields.end())
      authored.fields.push_back(&field);
  } catch (const std::exception& failure) {
    problems.add(setting.origin, std::string(authored.type->name) + "." + field.name + ": " + failure.what());
  }
}

// --- references -------------------------------------------------------------------------------------

bool Template::isBelow(int part, int top) const {
  while (part > top) part = parts[size_t(part)].parent;
  // Climbing stops at or before `top`, since parents have smaller indexes. With hull as 1 and aim
  // as 2, both children of 0, aim climbs to 0 and isn't below hull. A part counts as below itself.
  return part == top;
}

std::optional<Template::Spot> Template::spotOn(int part, TypeKey wanted) const {
  // The component -1 stands for the object itself, which `wire` understands.
  if (wanted == keyOf<Object>()) return Spot{part, -1};
  auto& components = parts[size_t(part)].components;
  for (int c = 0; c < int(components.size()); ++c)
    if (components[size_t(c)].type->is(wanted)) return Spot{part, c};
  return {};
}

/// Searched below the object itself, then below each of those above it; the first in file order. A path
/// "arm/hand" goes on from there to direct children.
std::optional<Template::Spot> Template::nearest(int part, std::string_view path, TypeKey wanted) const {
  auto steps = split(path, '/');
  for (int top = part; top >= 0; top = parts[size_t(top)].parent)
    for (int p = top; p < int(parts.size()) && isBelow(p, top); ++p) {
      // The name alone isn't enough: if the rest of the path or the wanted class is missing here,
      // the search goes on with the next part of that name.
      if (parts[size_t(p)].name != steps[0]) continue;
      int at = p;
      for (size_t i = 1; i < steps.size() && at >= 0; ++i) {
        int next = -1;
        for (int child = at + 1; child < int(parts.size()) && next < 0; ++child)
          if (parts[size_t(child)].parent == at && parts[size_t(child)].name == steps[i]) next = child;
        at = next;
      }
      if (at >= 0)
        if (auto spot = spotOn(at, wanted)) return spot;
    }
  return {};
}

std::optional<Template::Spot> Template::above(int part, TypeKey wanted) const {
  for (; part >= 0; part = parts[size_t(part)].parent)
    if (auto spot = spotOn(part, wanted)) return spot;
  return {};
}

void Template::wireByName(int part, int component, const Field& field) {
  // Nothing is reported if the search fails; the field then simply gets no wire.
  if (!field.kind->wanted() || field.role == Field::State) return;
  // A wire made by "none" counts too, so the field stays without a target.
  for (auto& wire : wires_)
    if (wire.from.part == part && wire.from.component == component && wire.field == &field) return;
  // An Up field goes by class, beginning at its own object, and its name plays no part. Lists are
  // filled by explicit settings only. For the rest the field's name is the name searched for.
  auto target = field.role == Field::Up ? above(part, field.kind->wanted())
                : field.kind->isList()  ? std::nullopt
                                        : nearest(part, field.name, field.kind->wanted());
  if (target) wires_.push_back({{part, component}, &field, *target});
}

void Template::wireTo(int part, int component, const Field& field, const std::string& names,
                      const Origin& origin, Problems& problems) {
  // A later setting replaces the targets of an earlier one, so a heir's list isn't added to its
  // base's.
  std::erase_if(wires_, [&](auto& w) {
    return w.from.part == part && w.from.component == component && w.field == &field;
  });
  TypeKey wanted = field.kind->wanted();
  bool any = false;
  auto add = [&](std::optional<Spot> spot) {
    if (spot) wires_.push_back({{part, component}, &field, *spot});
    any = any || spot;
    return spot.has_value();
  };
  if (names == "none") {
    wires_.push_back({{part, component}, &field, {-1, -1}});  // keeps the name from being searched
    return;
  }
  // Several names give several wires for the same field, in the order written. A name without a
  // match is reported while the others still count.
  for (auto& name : split(names, ',')) {
    bool found = false;
    if (name.ends_with('*')) {
      std::string_view start = std::string_view(name).substr(0, name.size() - 1);
      // "wheel*" takes all fitting parts at or below this one and, unlike a plain name, never
      // looks farther up. The loop may stop at the first part outside, as those below stand
      // together.
      for (int p = part; p < int(parts.size()) && isBelow(p, part); ++p)
        if (parts[size_t(p)].name.starts_with(start)) found |= add(spotOn(p, wanted));
    } else {
      found = add(name == "." ? spotOn(part, wanted) : nearest(part, name, wanted));
    }
    if (!found)
      problems.add(
          origin, std::string(field.owner->name) + "." + field.name + ": there is no fitting '" + name + "'");
  }
}

std::vector<std::optional<Template::Spot>> Template::targetsOf(int part, const Action& action,
                                                               const Args& args) const {
  // Runs parallel to the arguments. An entry stays empty for plain text and for "none".
  std::vector<std::optional<Spot>> targets(args.size());
  for (size_t i = 0; i < args.size(); ++i) {
    TypeKey wanted = action.wanted[i];
    if (!wanted || args[i].text == "none") continue;
    // Here "." means the nearest fitting one at or above the object, whereas in wireTo it means
    // the object itself.
    targets[i] = args[i].text == "." ? above(part, wanted) : nearest(part, args[i].text, wanted);
    if (!targets[i]) throw std::runtime_error("there is no fitting '" + args[i].text + "'");
  }
  return targets;
}

void Template::bind(int part, int component, const Field& field, const std::string& call,
                    const Origin& origin, Problems& problems) {
  auto bracket = call.find('(');
  std::string name = call.substr(0, bracket);
  Args args;
  // For "open(door,2)" the bracket is at 4 and the length 12, so 6 characters from place 5 are
  // split: "door,2". "open()" has length 6, which isn't more than 4 + 2, and gets no arguments.
  if (bracket != std::string::npos && call.size() > bracket + 2)
    for (auto& text : split(std::string_view(call).substr(bracket + 1, call.size() - bracket - 2), ','))
      args.push_back({text, nullptr});
  // Dropped before anything else, so that "none" takes away a call inherited from the base.
  std::erase_if(bindings_, [&](auto& b) {
    return b.from.part == part && b.from.component == component && b.field == &field;
  });
  if (name == "none") return;
  // The nearest component with the action gets the call, beginning on the object itself. Once one
  // is found the search ends, even if its arguments don't fit.
  for (int p = part; p >= 0; p = parts[size_t(p)].parent) {
    auto& components = parts[size_t(p)].components;
    for (int c = 0; c < int(components.size()); ++c) {
      auto* action = components[size_t(c)].type->action(name);
      if (!action) continue;
      try {
        // Checked before targetsOf looks up what the action wants for each argument.
        action->check(args);
        bindings_.push_back(
            {{part, component}, &field, {p, c}, action, args, targetsOf(part, *action, args)});
      } catch (const std::exception& failure) {
        problems.add(origin, name + ": " + failure.what());
      }
      return;
    }
  }
  problems.add(origin, "nothing at or above '" + parts[size_t(part)].name + "' has an action '" + name + "'");
}

// `made` must hold one object for each part, in the same order and with components in the same
// order, because the spots are used as plain indexes.
void Template::wire(const std::vector<Object*>& made) const {
  auto componentAt = [&](Spot s) { return made[size_t(s.part)]->components()[size_t(s.component)].get(); };
  for (auto& w : wires_) {
    // This is the mark left by "none".
    if (w.to.part < 0) continue;
    void* field = w.field->of(componentAt(w.from));
    if (w.to.component < 0) {
      Object* target = made[size_t(w.to.part)];
      w.field->kind->point(field, target, *target);
    } else {
      Component* target = componentAt(w.to);
      // The field holds a pointer of the wanted class, so the Component pointer is converted
      // before it is stored.
      w.field->kind->point(field, TypeInfo::of(w.field->kind->wanted())->fromComponent(target), *target);
    }
  }
  for (auto& b : bindings_) {
    // A copy, because the targets belong to this one set of objects and the template is used again
    // for others.
    Args args = b.args;
    for (size_t i = 0; i < args.size(); ++i) {
      auto& spot = b.targets[i];
      if (spot && spot->component < 0) args[i].target = made[size_t(spot->part)];
      if (spot && spot->component >= 0) args[i].target = componentAt(*spot);
    }
    static_cast<Bind*>(b.field->of(componentAt(b.from)))
        ->bind({componentAt(b.to), b.action, std::move(args)});
  }
}

void KindOf<const Template*>::author(void* field, std::string_view text) const {
  // The template found may not be built yet, for instance when the field belongs to one that is
  // built earlier. That does no harm, as its address in the library stays the same.
  const Template* found = text == "none" ? nullptr : library().find(text);
  if (!found && text != "none") badValue(text, "template");
  *static_cast<const Template**>(field) = found;
}
std::string KindOf<const Template*>::print(const void* field) const {
  auto* t = *static_cast<const Template* const*>(field);
  return t ? t->name : "none";
}

}  // namespace eng
