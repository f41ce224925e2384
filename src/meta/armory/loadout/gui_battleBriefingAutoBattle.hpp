#pragma once
// "Leave it to Nell": a raid that was won once may be settled for gold, with as much of the tower's health
// left as the mounted guns promise.
#include <array>

#include "engine/engine.hpp"

namespace eng {
class Button;
class Label;
class Sprite;
class Tween;
}  // namespace eng
class LevelDecriptor;
class gui_windArmoryBriefing;

class gui_battleBriefingAutoBattle : public Component {
 public:
  CLASS(gui_battleBriefingAutoBattle, Component)
  UP(Ref<gui_windArmoryBriefing>, window);
  FIELD(Ref<Object>, panel_transform);  ///< where a hint points
  FIELD(Ref<Label>, autobattle_text);
  FIELD(Ref<Object>, check_sprite);
  FIELD(Ref<Tween>, tweenscale);  ///< pops the check mark
  FIELD(Ref<Button>, autobattle_button);
  FIELD(Ref<Label>, goldcost_label);
  FIELD(Ref<Tween>, cost_tween);  ///< when the gold is short
  FIELD(Ref<Object>, help_not_finished_once);
  FIELD(Ref<Object>, help_repair_tower);
  FIELD(Ref<Label>, percent_label);
  FIELD(Ref<Sprite>, bar);
  FIELD(std::vector<Ref<Sprite>>, boxes);  ///< the second and the third chest
  FIELD(color, color_title_normal);
  FIELD(color, color_title_inactive);
  FIELD(color, color_lose);
  FIELD(color, color_middlechance);
  FIELD(color, color_highchance);
  STATE(bool, TUTORIAL_BLOCK) = false;
  STATE(int, chance) = 0;  ///< per cent of the tower's full health that would be left
  STATE(float, basic_bar_width) = 0;

  void initialize();
  static bool isAutobattleMissionFinishCheck();
  static bool isAutobattleTowerHealthCheck();
  static bool isAutobattleAvailable() {
    return isAutobattleMissionFinishCheck() && isAutobattleTowerHealthCheck();
  }
  bool autobattle_checked() const { return check_sprite->active(); }
  // Both do nothing while the panel is hidden.
  void recalculateAutobattleAvailability();
  void recalculateAutobattleChances();

  void onCheckClicked();
  ACTION(onCheckClicked)
  void onAutobattleClick();
  ACTION(onAutobattleClick)

  /// What the raid's survivors would do to the tower; infinite when the guns can't hurt one of its kinds.
  static float estimateDamage(const LevelDecriptor& raid);

 private:
  void arm(bool on);
};
