#pragma once
// A scene or template, checked and ready to be copied into the world.
#include "engine/core/component.hpp"
#include "engine/scene/source.hpp"

namespace eng {

class Template {
 public:
  struct Part {  // one object
    std::string name, tag;
    int parent = -1;
    std::optional<int> layer;
    vec3 pos;
    vec2 scale{1, 1};
    float angle = 0;
    bool active = true;
    Origin origin;

    struct Authored {
      const TypeInfo* type;
      Origin origin;
      std::unique_ptr<Component> sample;  // holds the authored values
      std::vector<const Field*> fields;   // those that were authored
      void copyValues(Component& to) const;
    };
    std::vector<Authored> components;
  };

  std::string name;
  std::vector<Part> parts;  // parents before their children, in file order

  /// Fills the template from its source, whose bases are merged in already.
  void build(const ObjectSource&, Problems&);
  /// Sets the references and bindings of a fresh copy; `made` holds its objects in the order of `parts`.
  void wire(const std::vector<Object*>& made) const;

 private:
  struct Spot {
    int part, component;  // component -1: the object itself
  };
  struct Wire {
    Spot from;
    const Field* field;
    Spot to;
  };
  struct Binding {
    Spot from;
    const Field* field;
    Spot to;
    const Action* action;
    Args args;
    std::vector<std::optional<Spot>> targets;  // of the arguments that name something
  };

  void addPart(const ObjectSource&, int parent, Problems&);
  void addComponent(Part&, const ComponentSource&, Problems&);
  void applyObjectSetting(int part, const Setting&, Problems&);
  void setField(int part, int component, const Field&, const Setting&, Problems&);
  void wireByName(int part, int component, const Field&);
  void wireTo(int part, int component, const Field&, const std::string& names, const Origin&, Problems&);
  void bind(int part, int component, const Field&, const std::string& call, const Origin&, Problems&);

  bool isBelow(int part, int top) const;
  std::optional<Spot> spotOn(int part, TypeKey wanted) const;
  std::optional<Spot> nearest(int part, std::string_view path, TypeKey wanted) const;
  std::vector<std::optional<Spot>> targetsOf(int part, const Action&, const Args&) const;
  std::optional<Spot> above(int part, TypeKey wanted) const;

  std::vector<Wire> wires_;
  std::vector<Binding> bindings_;
};

template <>
struct KindOf<const Template*> : PlainKind<const Template*> {
  const char* name() const override { return "template"; }
  void author(void* field, std::string_view text) const override;
  std::string print(const void* field) const override;
};

}  // namespace eng
