#pragma once
// Who is who: the enemies that the player has met, and on a second page the four bosses.
#include "meta/buildings/mansion/PagedPlank.hpp"
#include "shell/text/loc_Text.hpp"

class descr_Enemy;

class gui_manEncEnemy : public Component {
 public:
  CLASS(gui_manEncEnemy, Component)
  FIELD(Ref<Sprite>, icon_enemy);
  FIELD(Ref<Sprite>, icon_enemy_back);
  FIELD(Ref<loc_DynamicText>, enemy_name);
  FIELD(Ref<loc_DynamicText>, enemy_description);
  FIELD(Ref<loc_DynamicText>, life);
  FIELD(Ref<loc_DynamicText>, armor);
  FIELD(Ref<loc_DynamicText>, speed);
  FIELD(Ref<loc_DynamicText>, attack);
  FIELD(Ref<loc_DynamicText>, weakpoints);
  FIELD(Ref<Label>, Defense);
  FIELD(Ref<Object>, noDefense);
  FIELD(Ref<Label>, Vulnerabilities);
  FIELD(Ref<Object>, noVuls);

  void loadEnemy(const descr_Enemy&);

 private:
  void loadDefenceAndVulnerabilities(const descr_Enemy&);
};

class gui_manEncyclopediaPlank : public PagedPlank {
 public:
  CLASS(gui_manEncyclopediaPlank, PagedPlank)
  FIELD(Ref<Object>, scroll_go);
  FIELD(Ref<Object>, empty_note);
  FIELD(std::vector<Ref<gui_manEncEnemy>>, bosses_planks);  ///< in the order of the story

 private:
  void initialize() override;
};
