#pragma once
// The armory's grid of gun places, with the tabs that narrow it to one family.
#include "engine/draw/sprite.hpp"
#include "engine/ui/layout.hpp"
#include "meta/armory/loadout/gui_turretTab.hpp"

class gui_carTurretTechIcon;
class gui_labTurretsCover;
class gui_windArmoryCarrier;
class loc_DynamicText;

/// A place: locked, free, with a gun, or the offer of more room.
class gui_carrArmoryGunCell : public Component {
 public:
  CLASS(gui_carrArmoryGunCell, Component)
  FIELD(Ref<Sprite>, backSprite);
  FIELD(Ref<Sprite>, borderSprite);
  FIELD(Ref<Object>, spotlight);     ///< on the selected gun
  FIELD(Ref<Object>, guncontainer);  ///< with all that tells of the gun
  FIELD(Ref<Sprite>, turret);
  FIELD(Ref<loc_DynamicText>, guntitle);
  FIELD(std::vector<Ref<gui_carTurretTechIcon>>, tech_icons);
  FIELD(Ref<Object>, addCover);
  FIELD(Ref<Object>, add_space_object);
  FIELD(Ref<Object>, lockObject);
  STATE(Ptr<pi_CannonGlobal>, cannon);
  STATE(bool, avaiable) = false;
  STATE(bool, shopmode) = false;       ///< a free place, or the offer
  STATE(bool, add_cell_mode) = false;  ///< the offer
  STATE(bool, TUTORIAL_BLOCK) = false;
  Ref<gui_labTurretsCover> cover;

  void disable() { become(Locked); }
  void setShopMode() { become(Free); }
  void setAddCellMode() { become(MoreSpace); }
  void load(const Ptr<pi_CannonGlobal>&);
  void select() { showSelected(true); }
  void deselect() { showSelected(false); }
  void selectThis();
  ACTION(selectThis)

 private:
  enum Look { Locked, Gun, Free, MoreSpace };
  void become(Look);
  void showSelected(bool);
};

class gui_labTurretsCover : public Component {
 public:
  CLASS(gui_labTurretsCover, Component)
  UP(Ref<gui_windArmoryCarrier>, window);
  FIELD(const Template*, lab_guncontainer) = nullptr;
  FIELD(TurretTabs, tabs);
  FIELD(Ref<ScrollView>, cells_scroll);  ///< the cells' parent
  STATE(std::vector<Ref<gui_carrArmoryGunCell>>, guncells);
  STATE(bool, need_for_additional_cell) = false;  ///< the storage can't grow, so more room is for sale
  STATE(bool, turrets_loaded) = false;

  void initialize();
  void UpdateCellsCount();
  /// Fills the cells, unless they are filled, and selects the first gun.
  void initializeCannonsLine(std::string_view line);
  void selectTab(const std::string& line);
  ACTION(selectTab)
  Ref<gui_carrArmoryGunCell> getCellByCannonId(int id) const;
  void unloadCells();
  void resetTurretScroll() { cells_scroll->reset(); }

 private:
  void loadTurrets(std::string_view line);
};
