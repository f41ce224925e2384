#pragma once
// The text of a train mission.
#include "engine/engine.hpp"

class XMLNode;

class descr_MissionText {
 public:
  CLASS(descr_MissionText)
  STATE(std::string, name);
  STATE(int, id) = 0;
  STATE(std::string, description);
  STATE(int, type) = 0;        ///< 0 military, 1 diplomatic, any other spy
  STATE(int, difficulty) = 0;  ///< 0 newbie, 1 pro, any other expert

  void loadFromXML(const XMLNode&);
  std::string getTypeText() const;
  std::string getDifficultyText() const;
};
