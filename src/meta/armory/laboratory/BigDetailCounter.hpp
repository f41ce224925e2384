#pragma once
// The big parts that a big tech uses up: how many the player has, and the two ways to more of them.
#include "engine/engine.hpp"
#include "engine/ui/widgets.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"

class descr_Item;
class descr_Techs;
class qv7_YesNoHandler;

class BigDetailCounter : public Component {
 public:
  CLASS(BigDetailCounter, Component)
  FIELD(Ref<Sprite>, additional_item_back);
  FIELD(Ref<Sprite>, additional_item_icon);
  FIELD(Ref<gui_labValueTextPlank>, additional_item_label);  ///< held / needed
  FIELD(Ref<Label>, additional_item_price_label);            ///< gems for one piece
  FIELD(Ref<Button>, instant_buy_button);
  FIELD(Ref<Button>, eye_button);  ///< shows its factory on the map
  STATE(Ptr<descr_Item>, item_tech);

  void load(const Ptr<descr_Techs>&);
  void redraw(bool reachable, bool researched);
  void showTween() { additional_item_label->showTween(); }

  void askToBuy(Ref<qv7_YesNoHandler>) const;
  /// One piece. False when the gems are too few: then the shop opens. Callers save.
  bool buy() const;

 private:
  Ptr<descr_Techs> tech_;
};
