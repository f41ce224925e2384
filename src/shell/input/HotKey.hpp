#pragma once
// A key that acts as a shortcut, with the word for what it does: "return", "globalmap", "space", "victor",
// "elizabeth" or "vor".
#include <string>

class HotKey {
 public:
  std::string action;
  int keycode = 0;
};
