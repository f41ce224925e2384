#pragma once
// What the bonus window's cells and its steam bar share: a bonus that the player holds some of, a button that
// buys one more, and a word of help.
#include "engine/engine.hpp"
#include "windows/qv7_YesNoHandler.hpp"

namespace eng {
class Button;
class Label;
class Sprite;
}  // namespace eng
class descr_shopItem;
class gui_windInterfaceWindow;
class sav_Bonus;
struct Price;

class BonusOffer : public Component, public qv7_YesNoHandler {
 public:
  CLASS(BonusOffer, Component)
  FIELD(int, bonuscode) = 0;  ///< also the id of the shop item
  UP(Ref<gui_windInterfaceWindow>, wind);
  FIELD(Ref<Button>, button);
  FIELD(Ref<Label>, buy_text);
  FIELD(Ref<Sprite>, money_icon);
  FIELD(Ref<Object>, question_button);
  STATE(Ptr<sav_Bonus>, bonusinfo);
  STATE(Ptr<descr_shopItem>, description);
  STATE(int, current_price) = 0;

  void frame() override;

 protected:
  void loadOffer();
  Price price() const;
  void showPrice();
  void askToBuy(int windowType);
  void reportPurchase() const;
  void showHelp(const std::string& textid) const;

 private:
  bool affordable_ = true;  // as shown
};
