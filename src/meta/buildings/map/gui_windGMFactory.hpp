#pragma once
// A factory of the map: what it makes, what that takes, and the button that sends a train for it.
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class MapPeek;
class gm_Factory;
class loc_DynamicText;

/// What goes in and what comes out. There is one row for factories that take parts and one for the others.
class gui_FactoryRecipe : public Component {
 public:
  CLASS(gui_FactoryRecipe, Component)
  FIELD(Ref<Label>, ether_price);
  FIELD(Ref<Sprite>, ether_price_sprite);
  FIELD(Ref<Sprite>, second_detail);  ///< the part that is used up
  FIELD(Ref<Label>, second_detail_amount);
  FIELD(Ref<Sprite>, result_detail);
};

class gui_windGMFactory : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windGMFactory, gui_windInterfaceWindow)
  FIELD(Ref<loc_DynamicText>, factory_title);
  FIELD(Ref<loc_DynamicText>, factory_description);
  FIELD(Ref<MapPeek>, peek);
  FIELD(Ref<gui_FactoryRecipe>, single_detail_wrapper);
  FIELD(Ref<gui_FactoryRecipe>, double_detail_wrapper);
  FIELD(Ref<Sprite>, bar);
  FIELD(Ref<Sprite>, bar_back);
  FIELD(Ref<Tween>, bar_back_tween);  ///< both run while the factory works
  FIELD(Ref<Tween>, bar_back_tween2);
  FIELD(Ref<Label>, bar_text);
  FIELD(color, color_bar_active);
  FIELD(color, color_bar_incative);
  FIELD(color, ether_basic_color);  ///< of what the player has enough of
  FIELD(Ref<Button>, button_claim);
  STATE(Ref<gm_Factory>, factory);

  void loadFactory(gm_Factory*);
  void onClaimClicked();
  void onFreeSpaceClick();
  void onBaseDetailClick();
  void onProducingDetailClick();
  void onBarClick();
  void onResourcePriceClick();
  ACTION(onClaimClicked)
  ACTION(onFreeSpaceClick)
  ACTION(onBaseDetailClick)
  ACTION(onProducingDetailClick)
  ACTION(onBarClick)
  ACTION(onResourcePriceClick)

  void initializeButtonView() override;
  void expandTutorialStep(TutorialStep*) override;
  void frame() override;

 private:
  gui_FactoryRecipe& recipe() const;
  int price() const;
  int partsHeld() const;
  bool hasParts() const;
  void showInputs();
  void showWork();
  void claim();
};
