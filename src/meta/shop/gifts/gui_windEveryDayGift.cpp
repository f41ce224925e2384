/*
 * Shows a row of daily gifts and hands out the one for today. On opening, the calendar compares
 * the current day with the last pickup, picks the step and lets each cell draw itself as passed,
 * current or still to come. Closing the window is what claims the gift: the step and the day move
 * on, the prize is granted, and everything is saved together.
 */
#include "meta/shop/gifts/gui_windEveryDayGift.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/shop/scaleToWidth.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_EveryDayGiftElement)
REGISTER(gui_windEveryDayGift)

// --- a day ----------------------------------------------------------------------------------------------

void gui_EveryDayGiftElement::Initialize(gui_windEveryDayGift* calendar, const std::string& gift, int amount,
                                         int day) {
  // Puts the cell in the state of a day to come. The calendar marks today and the passed days
  // afterwards, because this call would wipe those marks.
  window = calendar;
  curGift = {gift, amount};
  count_label->setText("x" + toText(amount));
  done->setActive(false);
  selector->setActive(false);
  day_name->say("wGift_Day", {toText(day)});
  day_name->setColor(window->text_color_someday);
  if (gift == "Gold") {
    show("icon_coins_big", window->color_for_gold, "stMoney");
  } else if (gift == "Etherium") {
    show("raweth_small", window->color_for_etherium, "resEtherium");
  } else if (gift == "Cash") {
    show("Tier1", window->color_for_cash, "wshop_Cash");
    icon->fitInto({160, 0});
  } else if (auto item = curGift.item()) {
    show(item->sprite, window->color_for_items, item->description);
  } else {
    // The icon keeps its present picture and no tooltip text is set.
    back->tint = window->color_generic;
  }
  // Half faded until setAsCurrentGift makes it solid.
  icon->tint.a = 0.5f;
  scaleToWidth(*icon, 170);
}

void gui_EveryDayGiftElement::show(const std::string& picture, color behind, const std::string& textid) {
  icon->set(picture);
  icon->setNaturalSize();
  back->tint = behind;
  explanation = textid;
}

void gui_EveryDayGiftElement::setAsCurrentGift() {
  selector->setActive(true);
  icon->tint.a = 1;
  day_name->setColor(window->text_color_today);
}

void gui_EveryDayGiftElement::setAsPassedGift() {
  done->setActive(true);
  day_name->setColor(window->text_color_pastday);
}

void gui_EveryDayGiftElement::onElementClick() { window->onElementClick(*this); }

// --- the calendar ---------------------------------------------------------------------------------------

void gui_windEveryDayGift::initialize() {
  // A second call must not judge the days again or redraw cells that are already marked.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  SavesProfile& profile = *Saves::curSaves;
  double daysSince = GameEnter::self->curdate_day - profile.last_daily_pickup;
  // With the last pickup on day 10, day 11 gives 1 and goes on, while day 12 gives 2 and starts
  // over. A saved step beyond the cells also starts over.
  if (daysSince >= 2 || size_t(profile.daily_gift_step) >= elements.size()) profile.daily_gift_step = 0;
  curstep = daysSince >= 1 ? profile.daily_gift_step : 0;
  for (int day = 0; auto& element : elements) {
    element->Initialize(this, Constants::gifts_names.at(size_t(day)), Constants::gifts_amount.at(size_t(day)),
                        day + 1);
    if (day == curstep) element->setAsCurrentGift();
    // The counter moves on here, after the test for today. With curstep 2, cells 0 and 1 are
    // passed, cell 2 is today, and the later ones stay as they were.
    if (day++ < curstep) element->setAsPassedGift();
  }
}

void gui_windEveryDayGift::ClaimGift() {
  // Further clicks while the window is closing must not pay twice.
  if (std::exchange(claimed_, true)) return;
  SavesProfile& profile = *Saves::curSaves;
  // After the last gift the step returns to 0.
  profile.daily_gift_step = (profile.daily_gift_step + 1) % int(Constants::gifts_names.size());
  profile.last_daily_pickup = GameEnter::self->curdate_day;
  // The saved step has already moved on, so the gift is taken by curstep, which still points at
  // today's cell.
  elements[size_t(curstep)]->curGift.grant(false);
  Saves::save();
  hideWhenOpen();
}

void gui_windEveryDayGift::onEmptySpaceClick() { hideCityTooltips(); }

void gui_windEveryDayGift::onElementClick(const gui_EveryDayGiftElement& day) {
  hideCityTooltips();
  // Days without an explanation get no tooltip, though the click still hides one that is open.
  if (!day.explanation.empty())
    zn_UIControl::self->showToolTip(day.icon->object->pos(), panels.front(), day.explanation);
}
