#pragma once
// A tab that narrows a list of the player's cannons to one line.
#include "engine/engine.hpp"

namespace eng {
class Sprite;
class Tween;
}  // namespace eng
class pi_CannonGlobal;

class gui_turretTab : public Component {
 public:
  CLASS(gui_turretTab, Component)
  enum State : int { Disabled = -1, Enabled, Active };
  FIELD(std::string, cannonline);  ///< a line's code, "all" or "rare"
  FIELD(Ref<Sprite>, tab_sprite);
  FIELD(Ref<Sprite>, tab_icon);
  FIELD(Ref<Tween>, tab_tween);  ///< slides the active tab out; may be missing
  FIELD(Bind, chosen);           ///< the list's owner hears a tap here
  STATE(State, state) = Disabled;

  void initialize();  ///< disabled; only the first call counts
  void disable();
  void enable();
  void activate();
  void deactivate();
  void onClick() { chosen(); }
  ACTION(onClick)

  /// The player's cannons under a tab: higher grades first, then those with more experience.
  static std::vector<Ptr<pi_CannonGlobal>> cannonsOf(std::string_view line);

 private:
  void become(State);
  bool initialized = false;
};

using TurretTabs = std::vector<Ref<gui_turretTab>>;
/// Enables "all" and every tab that has a cannon to show.
void enableTabsWithCannons(const TurretTabs&);
void activateTab(const TurretTabs&, std::string_view line);
Ref<gui_turretTab> tabOfLine(const TurretTabs&, std::string_view line);
