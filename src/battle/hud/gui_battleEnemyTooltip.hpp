#pragma once
// The card that introduces an enemy: its picture, and what each line of guns does to it.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class descr_Enemy;
class loc_DynamicText;

/// The column of one gun line.
class gui_battleEnemyTooltipLine : public Component {
 public:
  CLASS(gui_battleEnemyTooltipLine, Component)
  FIELD(std::string, line);  ///< "mc", "hc", "ec", "sc", "rc", "pc" or "fc"
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Sprite>, arrow1);
  FIELD(Ref<Sprite>, arrow2);
  FIELD(Ref<Label>, percent);
  FIELD(Ref<Object>, weakpoint);  ///< its super shot finds one
  FIELD(Ref<Object>, no_weakpoint);
  FIELD(color, color_red);  ///< the enemy resists
  FIELD(color, color_gray);
  FIELD(color, color_green);  ///< the enemy minds

  void load(const descr_Enemy&);

 private:
  void showVulnerability(float);
};

class gui_battleEnemyTooltip : public Component {
 public:
  CLASS(gui_battleEnemyTooltip, Component)
  FIELD(Ref<Sprite>, card);
  FIELD(Ref<TweenPosition>, tweenposition);
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(vec2, title_heights);  ///< above a note, and alone
  FIELD(Ref<Sprite>, icon_back);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Object>, shadow);
  FIELD(Ref<loc_DynamicText>, additional_description);
  FIELD(std::vector<Ref<gui_battleEnemyTooltipLine>>, lines);
  STATE(bool, hidden) = true;  ///< out of view
  STATE(float, counter) = 0;   ///< seconds it stays, once it has come

  void loadEnemy(const Ptr<descr_Enemy>&);
  void show();
  void hide();
  void onClick();
  ACTION(onClick)
  void vUpdate();  ///< every frame but in PAUSE

 private:
  void standAtTower();
  void slide(bool in);
  void onTweenPosFinished();
};
