#pragma once
#include "engine/engine.hpp"

class XMLNode;

class descr_Achievement {
 public:
  CLASS(descr_Achievement)
  STATE(int, id) = 0;
  STATE(int, int1max) = 0;  ///< the count that completes it
  STATE(std::string, name);
  STATE(std::string, android);  ///< its id in the games service
  STATE(std::string, apple);

  void loadFromXML(const XMLNode&);
  const std::string& current_store_id() const { return android; }
};
