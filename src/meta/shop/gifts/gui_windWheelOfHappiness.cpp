/*
 * Runs the two wheels of the window and the city button that leads to it. A click starts the prize
 * wheel, frame() turns it until it is slow enough, and endSpin() reads the sector from the angle.
 * The prize then opens the offer of a second, paid spin, whose multiplier is found the same way.
 * element_to_gift and multiplier record how far the player has come, and nearly every step asks
 * them. Taking the prize, closing the window or having it swept away all end in GetReward() once
 * there is a prize.
 */
#include "meta/shop/gifts/gui_windWheelOfHappiness.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/GemPurchase.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_WheelOfHappinnesElement)
REGISTER(gui_WheelOfHappinessAddElement)
REGISTER(gui_windWheelOfHappiness)
REGISTER(guiTopWheelElement)

static constexpr float sectorDegrees = 45;

TimeSpan wheelRest() { return {Saves::curSaves->last_wheel_pickup, Constants::wheel_wait_time}; }

static Ptr<descr_shopItem> secondSpin() { return GameEnter::self->getShopItemByName("second_spin"); }

// --- sectors --------------------------------------------------------------------------------------------

namespace {
struct PrizePictures {
  std::string_view prize;
  const char *large, *small;
};
// Gold and ordinary items are not in the table and give null, so callers need their own way for
// them.
const PrizePictures* picturesOf(const Prize& prize) {
  static constexpr PrizePictures all[] = {{"Etherium", "res_eth_1", "raweth_small"},
                                          {"Fuel", "FTier2", "fuel64"},
                                          {"Cash", "Tier1", "dmnd_small"}};
  auto found = std::ranges::find(all, prize.name, &PrizePictures::prize);
  return found == std::end(all) ? nullptr : found;
}
}  // namespace

void gui_WheelOfHappinnesElement::LoadElement(const std::string& gift, int amount) {
  curGift = {gift, amount};
  element_name->setText(toText(amount));
  if (gift == "Gold") {
    element_icon->set("icon_coins_big");
  } else if (auto* pictures = picturesOf(curGift)) {
    element_icon->set(pictures->large);
    element_icon->fitInto({160, 0});
  } else if (auto item = curGift.item()) {
    element_icon->set(item->sprite);
  }
}

std::string gui_WheelOfHappinnesElement::smallIcon() const {
  auto* pictures = picturesOf(curGift);
  // Without a small picture of its own, the prize uses the sprite that LoadElement put on the
  // sector.
  return pictures ? pictures->small : element_icon->sprite;
}

void gui_WheelOfHappinessAddElement::LoadInfo(int multiplier) {
  amount = multiplier;
  amount_text->setText("x" + toText(multiplier));
}

// --- before the spin ------------------------------------------------------------------------------------

void gui_windWheelOfHappiness::initialize() {
  gui_windInterfaceWindow::initialize();
  for (size_t i = 0; i < Constants::wheel_gift_names.size(); ++i) {
    elements.at(i)->LoadElement(Constants::wheel_gift_names[i], Constants::wheel_gift_count[i]);
    wheel2_elements.at(i)->LoadInfo(Constants::wheel_gift_xcount[i]);
  }
  offerToTake("");
  // offerToTake has just enabled the button, so it is disabled after that call and not before.
  get_button->setEnabled(false);
  get_sprite->setEnabled(false);
  spin_cash->setActive(false);
  spin_ads->setActive(false);
  showRest();
  // The visit is noted only when a spin is ready, because the right side is skipped otherwise. A
  // player who first comes during the wait still gets the arrow later.
  arrow_to_spin->setActive(wheelRest().isOver() && !std::exchange(Saves::curSaves->has_seen_wheel, true));
}

void gui_windWheelOfHappiness::showRest() {
  not_ready_panel->setActive(!wheelRest().isOver());
  not_ready_text->say("wW_NotReady", {"\n" + Utilities::formatTimestamp(wheelRest().left())});
}

void gui_windWheelOfHappiness::offerToTake(const std::string& what) {
  get_text->say("wW_GET", {what});
  get_button->setEnabled(true);
}

// --- starting -------------------------------------------------------------------------------------------

void gui_windWheelOfHappiness::onSpinClick() {
  if (isSpinning || !mayAct()) return;
  arrow_to_spin->setActive(false);
  // No prize yet means the free spin, a prize without a multiplier means the paid one, and with
  // both a click does nothing.
  if (!multiplier) element_to_gift ? TrySpinWheel2() : SpinWheel1();
}

void gui_windWheelOfHappiness::SpinWheel1() {
  // A speed that was set beforehand is used as it is. Zero draws one from 700 upwards.
  if (spin_speed_initial == 0)
    spin_speed_initial = 700 + 10 * float(Utilities::randomInt(0, 10)) + Utilities::randomNumber(0, 9.7f);
  startSpin(true);
  spunAt_ = GameEnter::self->curdate;
  // The rest starts with the spin and not with the taking. The old time is kept for
  // letTheShopSave.
  spunBefore_ = std::exchange(Saves::curSaves->last_wheel_pickup, spunAt_);
}

void gui_windWheelOfHappiness::TrySpinWheel2() {
  spin_button_tween->setEnabled(false);
  if (auto spin = secondSpin()) GemPurchase::ask(this, spin);
}

void gui_windWheelOfHappiness::YesNoResult(int result) {
  auto spin = secondSpin();
  // The answer comes some time after the question, so the state is checked anew: a second yes must
  // not buy another spin once one is running or done.
  if (result != 1 || !spin || isSpinning || multiplier || !mayAct()) return;
  bool paid = GemPurchase{spin->name, spin->price()}.complete([this] { SpinWheel2(); });
  if (!paid) letTheShopSave();
}

/// What the shop sells for money can't wait until the prize is taken. The free spin can: both are noted then.
void gui_windWheelOfHappiness::letTheShopSave() {
  // The old time goes back first, so that a save made by the shop doesn't record a free spin whose
  // prize is not yet granted. GetReward sets the time again.
  Saves::curSaves->last_wheel_pickup = spunBefore_;
  untilTaken_.reset();
}

void gui_windWheelOfHappiness::SpinWheel2() {
  get_button->setEnabled(false);
  if (spin_speed_initial == 0)
    spin_speed_initial =
        Utilities::randomNumber(0, 1) < 0.05f
            ? 718 + Utilities::randomNumber(0, 5)
            : 730 + 10 * float(Utilities::randomInt(0, 6)) + Utilities::randomNumber(0, 9.7f);
  startSpin(false);
  DisableSpinButton();
}

void gui_windWheelOfHappiness::startSpin(bool first) {
  // The second spin normally goes on under the hold of the first. If letTheShopSave has dropped
  // that, a new one begins here.
  if (!untilTaken_) untilTaken_.emplace();
  SoundManager::playLaboratory();
  isSpinning = true;
  spin_wheel1 = first;
  spin_speed = spin_speed_initial;
  counter = turned = 0;
  (first ? gears_large : gears_small)->playForward();
}

void gui_windWheelOfHappiness::DisableSpinButton() {
  spin_button->setEnabled(false);
  spin_button_tween->setEnabled(false);
  spin_button_tween2->setEnabled(false);
  spin_ring2->tint = {0.5f, 0.5f, 0.5f};
  for (auto& offer : {spin_ring3, spin_cash, spin_ads}) offer->setActive(false);
}

// --- turning --------------------------------------------------------------------------------------------

void gui_windWheelOfHappiness::frame() {
  if (not_ready_panel->active()) showRest();
  if (isSpinning) turn(world().dt);
  if (spin_cash->active()) Price::gems(secondSpin()->price()).show(*spin_cash_price);
}

void gui_windWheelOfHappiness::turn(float dt) {
  counter += dt;
  // After spin_time the speed shrinks in proportion to the frame: at 0.02 seconds it keeps 98
  // percent. The lower bound of 0 stops a frame longer than a second from turning the wheel
  // backwards.
  if (counter >= spin_time) spin_speed *= std::max(1 - dt, 0.f);
  turned = wrapAngle(turned + spin_speed * dt);
  (spin_wheel1 ? wheel_1 : wheel_2)->setAngle(-turned);
  bool betweenSectors = std::fmod(turned, sectorDegrees) == 0;
  // A slow wheel that rests exactly on a border creeps on until it is inside a sector. At speed 0
  // it could never leave, so it ends there anyway.
  if (spin_speed == 0 || (spin_speed <= 0.6f && !betweenSectors)) endSpin();
}

void gui_windWheelOfHappiness::endSpin() {
  isSpinning = false;
  // Makes the next spin draw a speed of its own.
  spin_speed_initial = 0;
  gears_large->setEnabled(false);
  gears_small->setEnabled(false);
  SoundManager::playWindowPositive();
  // At 100 degrees the quotient is 2.2, which gives sector 2. The remainder brings a full 360 back
  // to sector 0 when there are eight.
  size_t sector = size_t(turned / sectorDegrees) % elements.size();
  if (spin_wheel1) {
    element_to_gift = elements[sector];
    return showPrize();
  }
  multiplier = wheel2_elements[sector];
  multiplier->SetColor(color_text_selected);
  offerToTake("x" + toText(multiplier->amount * element_to_gift->curGift.amount));
}

void gui_windWheelOfHappiness::showPrize() {
  offerToTake(toText(element_to_gift->curGift.amount));
  get_sprite->setEnabled(true);
  get_sprite->set(element_to_gift->smallIcon());
  get_sprite->fitInto({40, 0});
  // With no second spin in the shop, the prize can only be taken as it is.
  if (!secondSpin()) return DisableSpinButton();
  spin_button_tween->playForward();
  (Utilities::isAdEnabled ? spin_ads : spin_cash)->setActive(true);
  arrow_tween->playForward();
  for (auto& sector : wheel2_elements) sector->SetColor(color_text_active);
  Mask->setActive(false);
}

// --- taking ---------------------------------------------------------------------------------------------

void gui_windWheelOfHappiness::onClickClose() {
  // Closing is refused during a spin. Once there is a prize, closing takes it.
  if (!isSpinning) element_to_gift ? GetReward() : gui_windInterfaceWindow::onClickClose();
}

void gui_windWheelOfHappiness::GetReward() {
  if (!element_to_gift || !mayAct()) return;
  markActed();
  Prize prize = element_to_gift->curGift;
  if (multiplier) prize.amount *= multiplier->amount;
  // If the clock has been set back since the spin, the earlier time counts, or the rest would grow
  // longer by the difference.
  Saves::curSaves->last_wheel_pickup = std::min(spunAt_, GameEnter::self->curdate);
  prize.grant(true);
  Saves::save();
  // Let go only after the save, so that the spin and its prize are written together.
  untilTaken_.reset();
  // The base is called by name: element_to_gift is still set, and this class's own hide() would
  // lead back here.
  gui_windInterfaceWindow::hide();
}

/// When the story sweeps the windows away, the wheel runs out at once and its prize is not lost.
void gui_windWheelOfHappiness::hide() {
  while (isSpinning) turn(World::frameTime);
  // Asked after the loop, since the last turn of a free spin is what sets the prize.
  element_to_gift ? GetReward() : gui_windInterfaceWindow::hide();
}

// --- the button in the city -----------------------------------------------------------------------------

void guiTopWheelElement::OnElementClick() {
  if (!zn_UIControl::self->TUTORIAL_BLOCK) zn_ScreensControl::self->showHappinessWheel();
}

void guiTopWheelElement::frame() {
  if (!Saves::curSaves) return;
  // Rounded up, so 0.2 seconds left still count as 1 and the wheel is not announced early.
  double left = std::ceil(wheelRest().left());
  // The labels are touched only when the whole second changes, not on every frame.
  if (std::exchange(shown_, left) == left) return;
  time_text_wrapper->setActive(left > 0);
  time_text->setText(Utilities::formatTimestamp(left, false, left > 3600));
  main_icon->tint.a = left > 0 ? 0.5f : 1;
  new_element->setActive(left <= 0);
}
