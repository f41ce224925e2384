#pragma once
// A calendar of ten gifts, one a day. A day that is missed starts it anew. It closes only by giving.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "meta/shop/gifts/Prize.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class gui_windEveryDayGift;
class loc_DynamicText;

class gui_EveryDayGiftElement : public Component {
 public:
  CLASS(gui_EveryDayGiftElement, Component)
  FIELD(Ref<loc_DynamicText>, day_name);
  FIELD(Ref<Label>, count_label);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Object>, selector);  ///< marks today
  FIELD(Ref<Object>, done);
  Ref<gui_windEveryDayGift> window;
  Prize curGift;

  void Initialize(gui_windEveryDayGift*, const std::string& gift, int amount, int day);
  void setAsCurrentGift();
  void setAsPassedGift();
  void onElementClick();
  ACTION(onElementClick)

  std::string explanation;  ///< id of its tooltip's text; may be empty

 private:
  void show(const std::string& picture, color behind, const std::string& textid);
};

class gui_windEveryDayGift : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windEveryDayGift, gui_windInterfaceWindow)
  FIELD(std::vector<Ref<gui_EveryDayGiftElement>>, elements);
  FIELD(color, color_for_items);
  FIELD(color, color_for_gold);
  FIELD(color, color_for_etherium);
  FIELD(color, color_for_cash);
  FIELD(color, color_generic);
  FIELD(color, text_color_today);
  FIELD(color, text_color_someday);
  FIELD(color, text_color_pastday);
  STATE(int, curstep) = 0;  ///< today's cell

  void initialize() override;
  void ClaimGift();
  void onClickClose() override { ClaimGift(); }
  void onEmptySpaceClick() override;
  void onElementClick(const gui_EveryDayGiftElement&);

 private:
  bool claimed_ = false;
};
