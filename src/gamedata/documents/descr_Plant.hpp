#pragma once
// A factory on the global map.
#include "engine/engine.hpp"

class XMLNode;

class descr_Plant {
 public:
  CLASS(descr_Plant)
  STATE(std::string, name);
  STATE(std::string, det_name);  ///< the item it makes
  STATE(float, etherium_price) = 0;
  STATE(std::string, base_det_name);  ///< the item it makes it from; may be empty
  STATE(double, work_time) = 10;      ///< seconds
  STATE(double, cooldown_time) = 0;
  STATE(int, base_details_amount) = 1;

  void loadFromXML(const XMLNode&);
};
