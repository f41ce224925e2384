/*
 * Pairs types of values with stateless Kind objects, fetched through kindOf<T>(), so that code
 * holding only an untyped address can author, print, save, load and copy what lies there. Plain
 * values build on PlainKind, which copies by assignment; optionals and lists pass the work on to
 * the kind of what they hold, so nested types need no code of their own. inside() takes one step
 * down a path and returns a Place, from which the next step can go on. Records and references name
 * their class by TypeKey and leave the details to helpers declared here.
 */
#pragma once
// What the engine knows of one type of value: how it is authored, saved, copied and shown.
#include <array>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/math.hpp"
#include "engine/core/ref.hpp"
#include "engine/core/text.hpp"

namespace pugi {
class xml_node;
}

namespace eng {

class Component;
class Kind;
class Object;
class Template;
class TypeInfo;
class XmlWriter;

/// Identity of a class; works for classes that are only declared.
using TypeKey = const void*;
// One variable for each T, whose address serves as the identity of the class. Being inline, it is
// a single object across translation units, and being a char, it doesn't need T to be complete.
template <class T>
inline char typeTag = 0;
template <class T>
TypeKey keyOf() {
  // const is dropped first, so T and const T share one key.
  return &typeTag<std::remove_cv_t<T>>;
}

/// A value in memory together with its kind.
struct Place {
  // Points into storage that belongs to someone else and keeps nothing alive: once a list grows or
  // is cleared, earlier Places of its items may dangle.
  void* at = nullptr;
  const Kind* kind = nullptr;
  // The kind decides, not the address; an empty Place is how inside() says that there is no such
  // step.
  explicit operator bool() const { return kind; }
};

// Fields travel as void* and the casts inside the kinds are unchecked, so a field may only be
// given to the kind of its own type. By default author throws, inside finds nothing, and copy,
// write, read and point do nothing.
class Kind {
 public:
  virtual ~Kind() = default;
  virtual const char* name() const = 0;

  /// Sets the field from authored text; throws a readable message when the text is no such value.
  virtual void author(void* field, std::string_view text) const;
  virtual void copy(void* to, const void* from) const;
  /// As scripts and messages show it.
  virtual std::string print(const void* field) const;

  /// Saved documents: one element named `element`, or after the value's own type when there is no name.
  virtual void write(const void* field, const char* element, XmlWriter& out) const;
  // A kind that overrides neither this nor write leaves nothing in a saved document, and no error
  // tells of it.
  virtual void read(void* field, const pugi::xml_node& in) const;

  /// The value `step` inside this one: a record's member, a list's item or its "count".
  virtual Place inside(void* field, std::string_view step) const;

  /// References: the class they may point to, and how they take a target.
  virtual TypeKey wanted() const { return nullptr; }
  // Tells how point behaves: a single reference is replaced by the target, a list gets it
  // appended.
  virtual bool isList() const { return false; }
  virtual void point(void* field, void* target, const Alive& life) const;
};

template <class T>
struct KindOf;  // one specialisation for each sort of value
template <class T>
const Kind& kindOf() {
  // Built at first use, once even when threads race for it, and shared from then on. Places can
  // therefore keep its address.
  static const KindOf<T> kind;
  return kind;
}

// Never returns, so callers simply go on below it with values that are known to have parsed.
[[noreturn]] void badValue(std::string_view text, const char* wanted);
void writeLeaf(XmlWriter& out, const char* element, std::string_view text);
std::string_view leafText(const pugi::xml_node& in);
void writeList(XmlWriter& out, const char* element, const std::vector<Place>& items);
void eachElement(const pugi::xml_node& in, const std::function<void(const pugi::xml_node&)>& visit);
/// List items are divided by ";" where there is one, else by ",".
std::vector<std::string> listItems(std::string_view text);

template <class T>
struct PlainKind : Kind {
  void copy(void* to, const void* from) const override {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
  }
};

template <class N>
requires(std::is_arithmetic_v<N> && !std::same_as<N, bool>) struct KindOf<N> : PlainKind<N> {
  const char* name() const override {
    // Integers of any width answer int, so that is the word in the message for bad text, also
    // where the field is a size_t.
    return std::same_as<N, float> ? "float" : std::same_as<N, double> ? "double" : "int";
  }
  void author(void* field, std::string_view text) const override {
    if (!parseNumber(text, *static_cast<N*>(field))) badValue(text, name());
  }
  std::string print(const void* field) const override {
    N value = *static_cast<const N*>(field);
    if constexpr (std::is_floating_point_v<N>) {
      // read() below looks for exactly these words for infinity, so both places must change
      // together.
      if (std::isinf(value)) return value > 0 ? "INF" : "-INF";
      if (std::isnan(value)) return "NaN";
    }
    return toText(value);
  }
  void write(const void* field, const char* element, XmlWriter& out) const override {
    writeLeaf(out, element ? element : name(), print(field));
  }
  void read(void* field, const pugi::xml_node& in) const override {
    auto text = trim(leafText(in));
    // Infinity is caught before author() and takes its sign from the first character. Other text
    // goes through the same parsing, and fails with the same message, as authored text.
    if constexpr (std::is_floating_point_v<N>)
      if (text == "INF" || text == "-INF") {
        *static_cast<N*>(field) =
            text[0] == '-' ? -std::numeric_limits<N>::infinity() : std::numeric_limits<N>::infinity();
        return;
      }
    author(field, text);
  }
};

// An enum is handled as the number beneath it. Text and documents hold 2 and not the enumerator's
// name, so renumbering the enumerators changes what saved values mean.
template <class E>
requires std::is_enum_v<E>
struct KindOf<E> : KindOf<std::underlying_type_t<E>> {
};

template <>
struct KindOf<bool> : PlainKind<bool> {
  const char* name() const override { return "boolean"; }
  void author(void* field, std::string_view text) const override;
  std::string print(const void* field) const override {
    return *static_cast<const bool*>(field) ? "true" : "false";
  }
  void write(const void* field, const char* element, XmlWriter& out) const override {
    writeLeaf(out, element ? element : name(), print(field));
  }
  void read(void* field, const pugi::xml_node& in) const override;
};

template <>
struct KindOf<std::string> : PlainKind<std::string> {
  const char* name() const override { return "string"; }
  void author(void* field, std::string_view text) const override { *static_cast<std::string*>(field) = text; }
  std::string print(const void* field) const override { return *static_cast<const std::string*>(field); }
  void write(const void* field, const char* element, XmlWriter& out) const override {
    writeLeaf(out, element ? element : name(), *static_cast<const std::string*>(field));
  }
  void read(void* field, const pugi::xml_node& in) const override {
    *static_cast<std::string*>(field) = leafText(in);
  }
};

/// Vectors: "x,y" or "x,y,z"; sizes may be written "300x200".
template <class V, int count>
struct VectorKind : PlainKind<V> {
  // Cuts the text at each comma or x and parses the pieces in turn. With 300x200 the first piece
  // ends at 3, the second runs from 4 to 7, and at = 8 then ends the loop with n = 2.
  void author(void* field, std::string_view text) const override {
    float numbers[3] = {};
    int n = 0;
    for (size_t at = 0; at <= text.size() && n <= count;) {
      size_t end = std::min(text.find_first_of(",x", at), text.size());
      // n == count is tested first, so one number too many is refused before numbers[n++] could
      // run past the array: 1,2,3 is no vec2.
      if (n == count || !parseNumber(text.substr(at, end - at), numbers[n++])) badValue(text, this->name());
      at = end + 1;
    }
    // Reached only when the pieces have parsed, so bad text leaves the field as it was. Numbers
    // left out at the end are 0: 4,5 read as a vec3 gives z = 0.
    V& v = *static_cast<V*>(field);
    v.x = numbers[0];
    v.y = numbers[1];
    if constexpr (count == 3) v.z = numbers[2];
  }
  std::string print(const void* field) const override {
    const V& v = *static_cast<const V*>(field);
    std::string text = toText(v.x) + "," + toText(v.y);
    if constexpr (count == 3) text += "," + toText(v.z);
    return text;
  }
  // The Place leads into the vector itself, so writing through it changes that one coordinate in
  // the field.
  Place inside(void* field, std::string_view step) const override {
    V& v = *static_cast<V*>(field);
    if (step == "x") return {&v.x, &kindOf<float>()};
    if (step == "y") return {&v.y, &kindOf<float>()};
    if constexpr (count == 3)
      if (step == "z") return {&v.z, &kindOf<float>()};
    return {};
  }
};
template <>
struct KindOf<vec2> : VectorKind<vec2, 2> {
  const char* name() const override { return "vec2"; }
};
template <>
struct KindOf<vec3> : VectorKind<vec3, 3> {
  const char* name() const override { return "vec3"; }
  void write(const void* field, const char* element, XmlWriter& out) const override;
  void read(void* field, const pugi::xml_node& in) const override;
};

/// "rrggbb" or "rrggbbaa".
template <>
struct KindOf<color> : PlainKind<color> {
  const char* name() const override { return "colour"; }
  void author(void* field, std::string_view text) const override;
  std::string print(const void* field) const override;
};

/// Filled by the wiring of scenes; a copy keeps its own target, and takes the original's where it has none.
template <class T>
struct KindOf<Ref<T>> : Kind {
  const char* name() const override { return "reference"; }
  void copy(void* to, const void* from) const override {
    if (auto& own = *static_cast<Ref<T>*>(to); !own.get()) own = *static_cast<const Ref<T>*>(from);
  }
  // Whoever calls point() must pass a target of this class. The cast there starts from void* and
  // adjusts nothing, so the address has to be that of the T part of the object, which matters with
  // several base classes.
  TypeKey wanted() const override { return keyOf<T>(); }
  void point(void* field, void* target, const Alive& life) const override {
    *static_cast<Ref<T>*>(field) = Ref<T>(static_cast<T*>(target), life);
  }
  std::string print(const void* field) const override;
  Place inside(void* field, std::string_view step) const override;
};
template <class T>
struct KindOf<std::vector<Ref<T>>> : Kind {
  const char* name() const override { return "references"; }
  // Leaves the copy's list as it is, unlike a single reference. point() appends, so entries taken
  // from the original would stand beside the copy's own.
  void copy(void*, const void*) const override {}
  TypeKey wanted() const override { return keyOf<T>(); }
  bool isList() const override { return true; }
  void point(void* field, void* target, const Alive& life) const override {
    static_cast<std::vector<Ref<T>>*>(field)->push_back(Ref<T>(static_cast<T*>(target), life));
  }
  std::string print(const void* field) const override;
  Place inside(void* field, std::string_view step) const override;
};

// --- records and what may be absent ---------------------------------------------------------------

/// Helpers that need the class table (see type.hpp).
void writeRecord(const void* record, TypeKey type, const char* element, XmlWriter& out);
// The result is untyped, and the Ptr kind casts it to the class whose key it passed; the object
// must really be of that class.
std::shared_ptr<void> readRecord(TypeKey type, const pugi::xml_node& in);
Place insideRecord(void* record, TypeKey type, std::string_view step);
std::string recordName(const void* record, TypeKey type);

template <class T>
struct KindOf<Ptr<T>> : Kind {
  const char* name() const override { return "record"; }
  void copy(void* to, const void* from) const override {
    *static_cast<Ptr<T>*>(to) = *static_cast<const Ptr<T>*>(from);
  }
  std::string print(const void* field) const override {
    return recordName(static_cast<const Ptr<T>*>(field)->get(), keyOf<T>());
  }
  void write(const void* field, const char* element, XmlWriter& out) const override {
    // A null record writes nothing, not even an empty element.
    if (auto& record = *static_cast<const Ptr<T>*>(field))
      writeRecord(record.get(), keyOf<T>(), element, out);
  }
  void read(void* field, const pugi::xml_node& in) const override {
    *static_cast<Ptr<T>*>(field) = std::static_pointer_cast<T>(readRecord(keyOf<T>(), in));
  }
  Place inside(void* field, std::string_view step) const override {
    return insideRecord(static_cast<Ptr<T>*>(field)->get(), keyOf<T>(), step);
  }
};

template <class T>
struct KindOf<std::optional<T>> : PlainKind<std::optional<T>> {
  using Field = std::optional<T>;
  // Messages and elements use the name of the value inside, so whether a field is optional doesn't
  // show in them.
  const char* name() const override { return kindOf<T>().name(); }
  void author(void* field, std::string_view text) const override {
    // emplace() comes first, so that there is a T to fill and nothing of a former value is mixed
    // into the new one. read() does the same.
    kindOf<T>().author(&static_cast<Field*>(field)->emplace(), text);
  }
  std::string print(const void* field) const override {
    auto& value = *static_cast<const Field*>(field);
    return value ? kindOf<T>().print(&*value) : "none";
  }
  void write(const void* field, const char* element, XmlWriter& out) const override {
    // Nothing is written for an empty optional; the absent element stands for it.
    if (auto& value = *static_cast<const Field*>(field)) kindOf<T>().write(&*value, element, out);
  }
  void read(void* field, const pugi::xml_node& in) const override {
    kindOf<T>().read(&static_cast<Field*>(field)->emplace(), in);
  }
  Place inside(void* field, std::string_view step) const override {
    auto& value = *static_cast<Field*>(field);
    // An empty optional ends the path here, since there is no value to step into.
    return value ? kindOf<T>().inside(&*value, step) : Place{};
  }
};

/// The item or the "count" of any list.
template <class List>
Place insideList(List& list, std::string_view step) {
  // The Place returned for "count" points here, so the number has to outlive the call. Later calls
  // for the same type of list on this thread overwrite it: use it before asking again. Writing to
  // it doesn't resize the list.
  static thread_local int count;
  if (step == "count") return count = int(list.size()), Place{&count, &kindOf<int>()};
  size_t index = 0;
  // Indices start at 0: in a list of three, "2" is the last item and "3" gives an empty Place, as
  // does a step that is no number.
  if (!parseNumber(step, index) || index >= list.size()) return {};
  return {&list[index], &kindOf<typename List::value_type>()};
}

template <class List>
struct ListKind : PlainKind<List> {
  using Item = typename List::value_type;
  const char* name() const override { return "list"; }
  std::string print(const void* field) const override {
    std::string text;
    for (auto& item : *static_cast<const List*>(field))
      text += (text.empty() ? "" : ",") + kindOf<Item>().print(&item);
    return text;
  }
  void write(const void* field, const char* element, XmlWriter& out) const override {
    std::vector<Place> items;
    // Place has no const form, hence the cast; the items are gathered only to be handed to
    // writeList. The addresses hold as long as the list isn't changed meanwhile.
    for (auto& item : *static_cast<const List*>(field))
      items.push_back({const_cast<Item*>(&item), &kindOf<Item>()});
    writeList(out, element, items);
  }
  Place inside(void* field, std::string_view step) const override {
    return insideList(*static_cast<List*>(field), step);
  }
};

template <class T>
struct KindOf<std::vector<T>> : ListKind<std::vector<T>> {
  static_assert(!std::same_as<T, bool>,
                "use an array, or std::vector<int>: the items of vector<bool> have no address");
  using List = std::vector<T>;
  void author(void* field, std::string_view text) const override {
    // Authored text replaces the list instead of adding to it. Empty text must return early to
    // give an empty list, as it isn't meant as one empty item.
    auto& list = *static_cast<List*>(field);
    list.clear();
    if (text.empty()) return;
    // For a list of vec2, 1,2;3,4 is split at the semicolon into two items, and the kind of vec2
    // then splits each at its comma. The new item's address stays valid, since the list doesn't
    // grow until that item is done.
    for (auto& item : listItems(text)) kindOf<T>().author(&list.emplace_back(), item);
  }
  void read(void* field, const pugi::xml_node& in) const override {
    auto& list = *static_cast<List*>(field);
    list.clear();
    eachElement(in, [&](auto& item) { kindOf<T>().read(&list.emplace_back(), item); });
  }
};

/// Of fixed length whatever is read: missing items keep their value, extra ones are skipped.
template <class T, size_t length>
struct KindOf<std::array<T, length>> : ListKind<std::array<T, length>> {
  // Arrays have only this way in from text: ListKind doesn't override author(), so authoring one
  // throws. With length 3 and two elements read, items[2] stays as it was.
  void read(void* field, const pugi::xml_node& in) const override {
    auto& items = *static_cast<std::array<T, length>*>(field);
    size_t at = 0;
    eachElement(in, [&](auto& item) {
      if (at < length) kindOf<T>().read(&items[at++], item);
    });
  }
};

// These bodies stand down here because they use helpers declared after the class templates, such
// as insideList and recordName.
template <class T>
std::string KindOf<Ref<T>>::print(const void* field) const {
  return recordName(static_cast<const Ref<T>*>(field)->get(), keyOf<T>());
}
template <class T>
Place KindOf<Ref<T>>::inside(void* field, std::string_view step) const {
  // A path goes straight through a reference: the step is looked up in the target, not in the Ref.
  return insideRecord(static_cast<Ref<T>*>(field)->get(), keyOf<T>(), step);
}
template <class T>
std::string KindOf<std::vector<Ref<T>>>::print(const void* field) const {
  // Gives only the number of entries, and that includes references whose target is gone.
  return std::to_string(static_cast<const std::vector<Ref<T>>*>(field)->size()) + " references";
}
template <class T>
Place KindOf<std::vector<Ref<T>>>::inside(void* field, std::string_view step) const {
  return insideList(*static_cast<std::vector<Ref<T>>*>(field), step);
}

}  // namespace eng
