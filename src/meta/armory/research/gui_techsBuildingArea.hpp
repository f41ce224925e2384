#pragma once
// Stands where a research tree is cut short by its building: says which, and leads to its upgrade.
#include "meta/armory/research/gui_labWidgets.hpp"

class loc_DynamicText;

enum class TECHNOLOGY_BUILDING_TYPE { TOWER, MC, HC, EC, SC, RC, INDUSTRIAL };

TECHNOLOGY_BUILDING_TYPE getTechnologyTypeByBuildingId(int buildingid);

class gui_techsBuildingArea : public TreeMark {
 public:
  CLASS(gui_techsBuildingArea, TreeMark)
  UP(Ref<Sprite>, back);
  FIELD(Ref<Sprite>, building_picture);
  FIELD(Ref<loc_DynamicText>, building_name);
  FIELD(Ref<loc_DynamicText>, level_of_building);
  STATE(TECHNOLOGY_BUILDING_TYPE, curtype) = TECHNOLOGY_BUILDING_TYPE::TOWER;

  /// `level` as the player reads it.
  void initialize(TECHNOLOGY_BUILDING_TYPE, int level, float x);
  float getCenterShift() const { return std::floor(back->extent().x / 2); }
  void onClick();
  ACTION(onClick)
};
