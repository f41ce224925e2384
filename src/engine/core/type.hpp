#pragma once
// Class descriptions. A class names its fields and actions once, in itself; the same table then wires scenes,
// copies objects, writes saved documents and answers scripts.
//
//   class gui_Sample : public gui_Window {
//    public:
//     CLASS(gui_Sample, gui_Window)           // the class and its base
//     FIELD(Ref<Button>, button_ok);          // filled from the object named "button_ok"
//     FIELD(int, kind) = 0;                   // authored or saved value with its default
//     UP(Ref<Panel>, panel);                  // the nearest one on this object or above it
//     STATE(int, tab) = 0;                    // run-time state: only scripts read it
//     STATIC(Ref<gui_Sample>, self);          // a static that scripts reach as gui_Sample.self
//     void onTab(int n) { tab = n; }
//     ACTION(onTab)                           // scenes may bind it: click=onTab(3)
//     void onPick(Object* what);              // objects and components are named, "." is the sender:
//     ACTION(onPick)                          //   click=onPick(icon), click=onPick(.)
//   };
//   REGISTER(gui_Sample)                      // once, in the .cpp file
//
// Each of these lines needs a line of its own.
#include <functional>
#include <utility>

#include "engine/core/kind.hpp"

namespace eng {

/// What a scene passes to an action: as written and, where that names an object or component, this one.
struct ActionArgument {
  std::string text;
  Ref<Alive> target;
};
using Args = std::vector<ActionArgument>;

struct Field {
  enum Role { Own, Up, State };
  const char* name;
  const Kind* kind;
  void* (*inside)(void* owner);  // the field inside an object of its owner's class
  Role role;
  const TypeInfo* owner = nullptr;

  void* of(Component*) const;
};

struct Action {
  const char* name;
  void (*run)(void* owner, const Args&);
  void (*check)(const Args&);   // throws when the arguments don't fit
  std::vector<TypeKey> wanted;  // for each argument: the class it points to, or none for a value
  const TypeInfo* owner = nullptr;

  void call(Component*, const Args&) const;
};

class TypeInfo {
 public:
  const char* name = "";
  TypeKey key = nullptr, baseKey = nullptr;
  std::vector<Field> fields;
  std::vector<Action> actions;
  std::vector<std::pair<const char*, Place>> statics;

  // Components only.
  std::unique_ptr<Component> (*make)() = nullptr;
  void* (*fromComponent)(Component*) = nullptr;  // a component as this class
  bool steps = false, lateSteps = false;         // the class has frame() or lateFrame()
  int stepOrder = 0;

  void* (*toBase)(void*) = nullptr;
  std::shared_ptr<void> (*makeRecord)() = nullptr;
  /// The whole object behind a reference to this class, with the class it really has.
  std::pair<void*, const TypeInfo*> (*whole)(void*) = nullptr;

  const TypeInfo* base() const { return of(baseKey); }
  bool is(TypeKey wanted) const;
  const Field* field(std::string_view name) const;  // bases included
  const Action* action(std::string_view name) const;
  std::vector<const Field*> allFields() const;  // the base's first, in order of declaration
  /// The field inside `object`, which is of this class.
  void* place(void* object, const Field&) const;

  static const TypeInfo* of(TypeKey);
  static const TypeInfo* named(std::string_view);
  static const TypeInfo* ofObject(const std::type_info&);
  static bool add(TypeInfo&&, const std::type_info&);
};

// --- what the macros stand for --------------------------------------------------------------------

template <int>
struct Line {};
struct NoLine {};

template <class Member>
struct MemberOf;
template <class C, class T>
struct MemberOf<T C::*> {
  using Class = C;
  using Type = T;
};

template <class A>
struct PointsTo {
  static TypeKey key() { return nullptr; }
};
template <class T>
struct PointsTo<T*> {
  using Target = T;
  static TypeKey key() { return keyOf<T>(); }
};
template <class T>
struct PointsTo<Ref<T>> : PointsTo<T*> {};
template <>
struct PointsTo<const Template*> : PointsTo<void> {};

template <class A>
A argument(const Args& args, size_t i) {
  A value{};
  if (i >= args.size()) throw std::runtime_error("an argument is missing");
  if constexpr (requires { typename PointsTo<A>::Target; })
    value = dynamic_cast<typename PointsTo<A>::Target*>(args[i].target.get());
  else
    kindOf<A>().author(&value, args[i].text);
  return value;
}
template <class Method>
struct ActionOf;
template <class C, class... A>
struct ActionOf<void (C::*)(A...)> {
  template <auto method, size_t... I>
  static void each(C* object, const Args& args, std::index_sequence<I...>) {
    (object->*method)(argument<std::decay_t<A>>(args, I)...);
  }
  template <auto method>
  static void run(C* object, const Args& args) {
    each<method>(object, args, std::index_sequence_for<A...>{});
  }
  static std::vector<TypeKey> wanted() { return {PointsTo<std::decay_t<A>>::key()...}; }
  static void check(const Args& args) {
    if (args.size() != sizeof...(A))
      throw std::runtime_error("takes " + std::to_string(sizeof...(A)) + " arguments");
    [&]<size_t... I>(std::index_sequence<I...>) { ((void)argument<std::decay_t<A>>(args, I), ...); }
    (std::index_sequence_for<A...>{});
  }
};

template <class C>
struct Describer {
  TypeInfo& type;
  template <auto member>
  void field(const char* name, Field::Role role) {
    using T = typename MemberOf<decltype(member)>::Type;
    type.fields.push_back(
        {name, &kindOf<T>(), [](void* o) -> void* { return &(static_cast<C*>(o)->*member); }, role});
  }
  template <auto method>
  void action(const char* name) {
    using Of = ActionOf<decltype(method)>;
    type.actions.push_back({name,
                            [](void* o, const Args& a) { Of::template run<method>(static_cast<C*>(o), a); },
                            &Of::check, Of::wanted()});
  }
  template <class T>
  void statics(const char* name, T* value) {
    type.statics.push_back({name, {value, &kindOf<T>()}});
  }
};

template <class C, int line, class D>
void describeLine(D& d) {
  if constexpr (requires { C::describe_(Line<line>{}, d); }) C::describe_(Line<line>{}, d);
}
/// Lines of a class that are searched for members. Each costs compile time, for every class.
inline constexpr int longestClass = 256;

template <class C>
TypeInfo describe(const char* name) {
  static_assert(std::is_same_v<typename C::Self, C>, "its CLASS line is missing or names another class");
  TypeInfo type;
  type.name = name;
  type.key = keyOf<C>();
  type.baseKey = C::baseKey_();
  if constexpr (!std::is_void_v<typename C::Base_>)
    type.toBase = [](void* o) -> void* { return static_cast<typename C::Base_*>(static_cast<C*>(o)); };
  if constexpr (std::is_base_of_v<Component, C>) {
    if constexpr (!std::is_abstract_v<C>)
      type.make = []() -> std::unique_ptr<Component> { return std::make_unique<C>(); };
    type.fromComponent = [](Component* c) -> void* { return static_cast<C*>(c); };
    type.steps = !std::is_same_v<decltype(&C::frame), void (Component::*)()>;
    type.lateSteps = !std::is_same_v<decltype(&C::lateFrame), void (Component::*)()>;
    type.stepOrder = C::stepOrder;
  } else if constexpr (std::is_default_constructible_v<C>) {
    type.makeRecord = []() -> std::shared_ptr<void> { return std::make_shared<C>(); };
  }
  type.whole = [](void* object) -> std::pair<void*, const TypeInfo*> {
    if constexpr (std::is_polymorphic_v<C>) {
      C* c = static_cast<C*>(object);
      if (auto real = TypeInfo::ofObject(typeid(*c))) return {dynamic_cast<void*>(c), real};
    }
    return {object, TypeInfo::of(keyOf<C>())};
  };
  Describer<C> d{type};
  [&]<int... I>(std::integer_sequence<int, I...>) {
    int all[] = {(describeLine<C, C::classLine_ + I>(d), 0)...};
    (void)all;
  }
  (std::make_integer_sequence<int, longestClass>{});
  return type;
}

template <class... Base>
struct BaseOf {
  using Type = void;
  static TypeKey key() { return nullptr; }
};
template <class Base>
struct BaseOf<Base> {
  using Type = Base;
  static TypeKey key() { return keyOf<Base>(); }
};

}  // namespace eng

#define CLASS(C, ...)                                                            \
  using Self = C;                                                                \
  static constexpr int classLine_ = __LINE__;                                    \
  using Base_ = typename ::eng::BaseOf<__VA_ARGS__>::Type;                       \
  static ::eng::TypeKey baseKey_() { return ::eng::BaseOf<__VA_ARGS__>::key(); } \
  static void describe_(::eng::NoLine) {}
#define IN_REACH_ static_assert(__LINE__ - classLine_ < ::eng::longestClass, "move it nearer to CLASS");
#define MEMBER_(T, name, role)                                \
  IN_REACH_                                                   \
  static void describe_(::eng::Line<__LINE__>, auto& d) {     \
    d.template field<&Self::name>(#name, ::eng::Field::role); \
  }                                                           \
  T name
#define FIELD(T, name) MEMBER_(T, name, Own)
#define UP(T, name) MEMBER_(T, name, Up)
#define STATE(T, name) MEMBER_(T, name, State)
#define STATIC(T, name)                                                                    \
  IN_REACH_                                                                                \
  static void describe_(::eng::Line<__LINE__>, auto& d) { d.statics(#name, &Self::name); } \
  static inline T name
#define ACTION(method) \
  IN_REACH_            \
  static void describe_(::eng::Line<__LINE__>, auto& d) { d.template action<&Self::method>(#method); }
#define REGISTER(C) \
  static const bool registered_##C = ::eng::TypeInfo::add(::eng::describe<C>(#C), typeid(C));
