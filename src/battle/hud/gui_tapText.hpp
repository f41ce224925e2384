#pragma once
// A request that reads "tap" on touch devices and "click" on the desktop.
#include "shell/text/loc_Text.hpp"

class gui_tapText : public loc_DynamicText {
 public:
  CLASS(gui_tapText, loc_DynamicText)
  FIELD(std::string, tap);  ///< text ids
  FIELD(std::string, click);

  void start() override;
};
