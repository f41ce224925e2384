#pragma once
// Objects of the city that are only placed so far, and the items they will ask for.
#include "engine/engine.hpp"

class XMLNode;

class descr_ItemsDemands {
 public:
  CLASS(descr_ItemsDemands)
  STATE(std::string, name);
  STATE(int, count) = 0;

  void loadFromXML(const XMLNode&);
};

class descr_IObject {
 public:
  CLASS(descr_IObject)
  STATE(std::string, name);
  STATE(std::string, type);
  STATE(double, timeStarted) = 0;
  STATE(double, timeToFinish) = 0;
  STATE(int, amount) = 0;
  STATE(bool, isActive) = false;
  STATE(double, buildTime) = 0;
  STATE(std::string, description);
  STATE(std::vector<Ptr<descr_ItemsDemands>>, demands);
  STATE(int, state) = 0;
  STATE(bool, initialized) = false;

  void initialize(std::string_view) { initialized = true; }
  void update() {}
  void loadFromXML(const XMLNode&) {}
  void loadSave() {}
  void startBuilding() {}
  void gatherStuff() {}
};
