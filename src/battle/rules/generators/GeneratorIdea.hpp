#pragma once
// What generated waves are about. An idea weights classes of templates, such as light infantry at 5 points.
#include "battle/rules/generators/GeneratorTemplateDescr.hpp"

/// Templates of one kind and price.
class GeneratorClass {
 public:
  std::string name;
  float points = 0;          ///< the price of any of its templates
  float baseProportion = 0;  ///< its weight; an idea's classes have ten in all
  std::vector<Ptr<GeneratorTemplateDescr>> templates;

  // Its band of the draw, whose numbers go from 0 to 99.
  float chance = 0, minP = 0, maxP = 0;

  void loadFromXML(const XMLNode&);
  Ptr<GeneratorTemplateDescr> getTemplate() const;  ///< any of them

  bool holds(int number) const { return minP <= float(number) && float(number) < maxP; }
  bool isInPlay() const { return minP >= 0; }
  void drop() { minP = maxP = -1; }
};

class GeneratorIdea {
 public:
  CLASS(GeneratorIdea)
  using Templates = std::vector<Ptr<GeneratorTemplateDescr>>;
  STATE(int, id) = 0;
  STATE(std::string, name);
  std::vector<GeneratorClass> temtypes;

  float chance = 0, minP = 0, maxP = 0;  ///< the band that its classes share
  int fullcount = 0;                     ///< classes in play

  /// The ideas of a document with their templates. Classes that nothing can be drawn from are left out, and
  /// so are ideas without classes.
  static std::vector<Ptr<GeneratorIdea>> readAll(const XMLNode& document, const Templates&);
  void loadFromXML(const XMLNode&);

  bool holds(int number) const { return minP <= float(number) && float(number) < maxP; }
  float getMinimumPrice() const;
  /// Lays out the bands of all classes by weight, from `start` on; returns where they end.
  float prepare(float start);
  /// Takes the classes out of play that cost more; returns the share that becomes free.
  float disableExtraClasses(float points);
  /// Lays out those in play again, each wider by `add`.
  float rearangePoints(float add, float start);

 private:
  void findTemplates(const Templates&);
};
