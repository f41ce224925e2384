#include "battle/hud/tutorial/btut_Control.hpp"

#include "gamedata/saves/Saves.hpp"

REGISTER(btut_Control)

/// What begins each step, in the order of the profile's marks.
static constexpr std::array<std::string_view, 17> triggers = {"hand1start",        "hand2start",
                                                              "gun_ammo_expire",   "hand_before_ss",
                                                              "cannon_mega_shot",  "tower_start",
                                                              "tower_taphere",     "victor_start",
                                                              "victor_taphere",    "hand_before_weakpoint",
                                                              "cannon_weakpoint",  "elizabeth_start",
                                                              "elizabeth_taphere", "vor_start",
                                                              "vor_taphere",       "bugs",
                                                              "skull_add_steam"};

bool btut_Control::isDone(size_t step) const {
  return Saves::curSaves ? Saves::curSaves->battle_tutorials[step] : invoked[step];
}

bool btut_Control::onTrigger(std::string_view name) {
  auto found = std::find(triggers.begin(), triggers.end(), name);
  if (found == triggers.end()) return false;
  auto step = size_t(found - triggers.begin());
  invoked[step] = true;
  if (Saves::curSaves) Saves::curSaves->battle_tutorials[step] = true;
  // Bringing a gun over leads on to its shot; until that step has come, all steam is refilled every frame.
  return name.starts_with("hand_before_") && onTrigger(triggers[step + 1]);
}
