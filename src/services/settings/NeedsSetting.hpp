#pragma once
#include "engine/engine.hpp"

/// Switches its object off unless one of these lines of "services.txt" is filled in: a link without an
/// address is not shown.
class NeedsSetting : public Component {
 public:
  CLASS(NeedsSetting, Component)
  FIELD(std::vector<std::string>, settings);
  FIELD(Ref<Object>, moves_up);  ///< a neighbour that then goes to the middle of their row

  void created() override;
};
