#pragma once
// The workbench, where the first model of each common family is built for coal.
#include "engine/ui/widgets.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class descr_Cannon;
class gui_windGunShop;
class loc_DynamicText;
class sav_Building;

class gui_gunshopCell : public Component {
 public:
  CLASS(gui_gunshopCell, Component)
  enum State { Buildable, Locked };
  UP(Ref<gui_windGunShop>, wind);
  FIELD(Ref<Sprite>, turret);
  FIELD(Ref<loc_DynamicText>, itemname);
  FIELD(Ref<loc_DynamicText>, about);  ///< what the family is good for
  FIELD(Ref<gui_labValueTextPlank>, priceCoal);
  FIELD(Ref<Sprite>, price_icon);
  FIELD(Ref<Button>, buy_button);
  FIELD(Ref<Label>, buybtntext);
  STATE(Ptr<descr_Cannon>, cannon);
  STATE(int, index_in_array) = 0;
  STATE(int, state) = Buildable;
  STATE(bool, TUTORIAL_BLOCK) = false;

  void loadItem(const Ptr<descr_Cannon>& model, int index, const sav_Building& workshop);
  void showPrice();
  void onButtonClick();
  ACTION(onButtonClick)
  void onCardClick();  ///< a locked one says why
  ACTION(onCardClick)

 private:
  void announceBuilt();
};

class gui_windGunShop : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windGunShop, gui_windInterfaceWindow)
  FIELD(std::vector<Ref<gui_gunshopCell>>, cells);

  void loadShopItems();
  void refresh() override;  ///< a gun may be paid now
  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;
};
