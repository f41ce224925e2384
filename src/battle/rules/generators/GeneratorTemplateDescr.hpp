#pragma once
// A template of the wave generators: a small group of enemies with its price.
#include "engine/engine.hpp"

class XMLNode;

class GeneratorTemplateUnit {
 public:
  CLASS(GeneratorTemplateUnit)
  STATE(std::string, name);  ///< of an enemy
  STATE(int, count) = 1;
  STATE(float, delay) = 0;     ///< seconds between them
  STATE(float, predelay) = 0;  ///< seconds before the first

  void loadFromXML(const XMLNode&);
};

class GeneratorTemplateDescr {
 public:
  CLASS(GeneratorTemplateDescr)
  STATE(std::string, name);
  STATE(std::string, type);     ///< the class it belongs to
  STATE(float, points) = 0;     ///< its own worth; raids and the endless mode charge the price of its class
  STATE(float, delay) = 0;      ///< seconds before the next template of the same side
  STATE(int, minimumZone) = 0;  ///< not used
  STATE(std::vector<Ptr<GeneratorTemplateUnit>>, units);
  STATE(int, count_in_use) = 0;  ///< how often it stands on the side that is being filled

  void loadFromXML(const XMLNode&);
  int getUnitsCount() const;
  /// As waves are written down.
  std::string getStringForClass() const { return name + "|"; }
};
