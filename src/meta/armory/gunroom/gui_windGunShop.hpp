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
  FIELD(Ref<loc_DynamicText>, about);  ///< what the family is good for, or which workshop it waits for
  FIELD(Ref<gui_labValueTextPlank>, priceCoal);
  FIELD(Ref<Sprite>, price_icon);
  FIELD(color, color_about) = {1, 0.93f, 0.77f, 1};
  FIELD(color, color_needslab) = {1, 0.54f, 0.42f, 1};
  FIELD(Ref<Button>, buy_button);
  FIELD(Ref<Label>, buybtntext);
  STATE(Ptr<descr_Cannon>, cannon);
  STATE(int, index_in_array) = 0;
  STATE(int, state) = Buildable;
  STATE(bool, TUTORIAL_BLOCK) = false;

  void loadItem(const Ptr<descr_Cannon>& model, int index, const sav_Building& workshop);
  void block(bool);  ///< a lesson leaves one of them
  void onButtonClick();
  ACTION(onButtonClick)
  void onCardClick();  ///< a locked one says why
  ACTION(onCardClick)

 private:
  void showButton();
  void announceBuilt();
};

class gui_windGunShop : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windGunShop, gui_windInterfaceWindow)
  FIELD(std::vector<Ref<gui_gunshopCell>>, cells);

  void loadShopItems();
  void refresh() override { loadShopItems(); }  ///< a workshop may be ready, or a gun be paid
  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;
};
