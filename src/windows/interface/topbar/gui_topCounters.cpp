/*
 * Shows amounts as text and bars, and redraws them when they differ from what was last shown. The
 * store planks and the fuel plank's clock update themselves each frame, while the plain numbers
 * and the fuel amount wait for updateInfo. A change on a text plank makes it pulse.
 */
#include "windows/interface/topbar/gui_topCounters.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/saves/Saves.hpp"
#include "windows/interface/Countdown.hpp"

REGISTER(gui_topTextPlank)
REGISTER(gui_topResurcesPlank)
REGISTER(gui_TopFuelPlank)

/// Whole values have no decimals, and none has an exponent.
static std::string counted(double value) {
  // The integer path keeps big whole values exact, as a float can't hold every whole number above
  // 16,777,216.
  return value == std::floor(value) ? std::to_string(int64_t(value)) : toText(float(value));
}

static void showStore(Label& label, Sprite& bar, float amount, float capacity) {
  label.setText(counted(amount) + "/" + counted(capacity));
  // An overfull store, say 150 of 100, still reads "150/100", but its bar stops at 1. Without any
  // capacity the bar is full, and nothing is divided by zero.
  bar.fill = capacity > 0 ? std::clamp(amount / capacity, 0.f, 1.f) : 1;
}

// --- a number -------------------------------------------------------------------------------------------

void gui_topTextPlank::updateInfo(double value) {
  // shown_ starts empty, so the first value is drawn even if it is 0. A blocked plank doesn't
  // record the value, so the change still shows after the block ends.
  if (block || shown_ == value) return;
  shown_ = value;
  label->setText(counted(value));
  startTween();
}

void gui_topTextPlank::startTween() {
  tween->finished.add(this, &gui_topTextPlank::delTween);
  tween->playForward();
}

void gui_topTextPlank::delTween() {
  // Unhooked before the way back, or the end of that run would call this again.
  tween->finished.remove(this, &gui_topTextPlank::delTween);
  tween->playReverse();
}

void gui_topTextPlank::startTweenColor() {
  tweencolor->finished.add(this, &gui_topTextPlank::delTweenColor);
  tweencolor->playForward();
}

void gui_topTextPlank::delTweenColor() {
  tweencolor->finished.remove(this, &gui_topTextPlank::delTweenColor);
  tweencolor->playReverse();
}

// --- a store --------------------------------------------------------------------------------------------

/// What the player has of it, and what there is room for.
static std::pair<float, float> storeOf(int resource) {
  const PlayerInfo& player = *PlayerInfo::self;
  // Any number other than 1, 2 or 3 reads as resource 0.
  switch (resource) {
    case 3: return {float(player.money), float(player.moneyMax())};
    case 2: return {player.resources[2], player.blackEthMax()};
    case 1: return {player.resources[1], player.ethMax()};
    default: return {player.resources[0], player.coalMax()};
  }
}

void gui_topResurcesPlank::created() {
  // Starts at the end of the tween, in view, which agrees with the bar's own state of being
  // expanded.
  if (tweendown) tweendown->setProgress(1);
}

void gui_topResurcesPlank::loadInfo(int res) {
  resource = res;
  // at() throws for a number outside the table; a negative one turns into a huge index and throws
  // too.
  icon->set(Constants::RESOURCES_SPRITENAMES.at(size_t(res)));
}

void gui_topResurcesPlank::frame() {
  auto store = storeOf(resource);
  // A change of capacity alone also redraws the plank.
  if (block || store == std::pair(amount, amount_max)) return;
  std::tie(amount, amount_max) = store;
  showStore(*labelplank->label, *bar, amount, amount_max);
  labelplank->startTween();
}

// --- fuel -----------------------------------------------------------------------------------------------

void gui_TopFuelPlank::updateInfo() {
  vec2 now{PlayerInfo::self->energy, PlayerInfo::self->energyMax()};
  // The new pair is stored in the same step that compares it, so each change is drawn once.
  if (std::exchange(shown_, now) != now) showStore(*energytext, *energyBar, now.x, now.y);
}

void gui_TopFuelPlank::showTime() {
  isTimeShown = true;
  time_tween->playForward();
}

void gui_TopFuelPlank::hideTime() {
  isTimeShown = false;
  time_tween->playReverse();
}

void gui_TopFuelPlank::frame() {
  bool refills = PlayerInfo::self->energy < PlayerInfo::self->energyMax();
  // The tween starts only when the state flips; otherwise it would be started anew each frame.
  if (refills != isTimeShown) refills ? showTime() : hideTime();
  fuel_add_button->setActive(refills);
  if (refills)
    clock->show({Saves::curSaves->lastFuelHarvesting, double(Constants::FUEL_ADD_TIME)});
  else
    clock->clock_bar->fill = 1;
}
