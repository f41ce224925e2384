/*
 * Runs one strike button through its cycle: ready, armed, fired, cooling down. One class serves
 * three strikes, and a table of member pointers supplies what differs between them. A tap arms the
 * strike, disarms it or, with no charge left, opens an offer whose answer comes back through
 * YesNoResult. The battle's own count of charges is kept beside the profile's, and both change
 * together when a strike is armed or disarmed. The initialize step must precede
 * initializeStartGameParameters, which doesn't read the profile's count itself.
 */
#include "battle/hud/gui_battleSWButton.hpp"

#include <array>

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(gui_battleSWButton)

/// Where the three strikes differ.
struct Strike {
  void (UIControl_battle::*arm)();
  void (UIControl_battle::*cancel)();
  bool UIControl_battle::*isRevealed;
  bool (SavesProfile::*isOpened)() const;
  int LevelChallengeInfo::*charges;
  const char* currency;  // in reports
};
// The rows stand in the order of Code, which begins at 3: Vor is 5 and takes row 2. A code outside
// the three makes at() throw.
static const Strike& strikeOf(const gui_battleSWButton& button) {
  static constexpr std::array<Strike, 3> strikes = {{
      {&UIControl_battle::onVictorStrikeClicked, &UIControl_battle::cancelVictorStrike,
       &UIControl_battle::moveToVictorSS, &SavesProfile::isVictorSSOpened, &LevelChallengeInfo::victor,
       "SWVictor"},
      {&UIControl_battle::onElizabethStrikeClicked, &UIControl_battle::cancelElizabethStrike,
       &UIControl_battle::moveToElizabethSS, &SavesProfile::isElizabethSSOpened,
       &LevelChallengeInfo::elizabeth, "SWElizabeth"},
      {&UIControl_battle::onVorStrikeClicked, &UIControl_battle::cancelVorStrike,
       &UIControl_battle::moveToVorSS, &SavesProfile::isVorSSOpened, &LevelChallengeInfo::vor, "SWVor"},
  }};
  return strikes.at(size_t(button.superweaponcode - gui_battleSWButton::Victor));
}

static Main_Battle& battle() { return *Main_Battle::self; }
static UIControl_battle& interface() { return *battle().uicontrol; }

// --- the start of a battle --------------------------------------------------------------------------

/// A challenge brings its own charges; the endless mode has strikes only on touch devices.
bool gui_battleSWButton::isOpen() const {
  // Without a profile there is nothing to unlock, so the strike is open.
  if (!Saves::curSaves) return true;
  if (auto& challenge = battle().levelchallenge) return challenge.get()->*strikeOf(*this).charges > 0;
  auto& mission = battle().leveldesc;
  if (Utilities::isPC() && mission && mission->type == LevelDecriptor::Endless) return false;
  return (Saves::curSaves.get()->*strikeOf(*this).isOpened)();
}

bool gui_battleSWButton::hasPlace() const {
  // The right side reads the profile unchecked; that holds because isOpen is already true when
  // there is none.
  return isOpen() || (Saves::curSaves.get()->*strikeOf(*this).isOpened)();
}

void gui_battleSWButton::initialize() {
  // The early return leaves savebonus null, and arm and disarm take that as the sign to leave the
  // profile alone.
  if (!Saves::curSaves || battle().levelchallenge) return;
  savebonus = GameEnter::self->getBonusByCode(superweaponcode);
  superweaponcount = savebonus->count();
}

void gui_battleSWButton::initializeStartGameParameters() {
  // An ordinary battle matches neither branch, so its count carries over a restart, while a
  // challenge gets its full charges again.
  if (!Saves::curSaves)
    superweaponcount = 1000;
  else if (auto& challenge = battle().levelchallenge)
    superweaponcount = challenge.get()->*strikeOf(*this).charges;
  if (!isOpen()) object->setActive(false);
  showCancel(false);
  disabled = false;
  cooldown = 0;
  used = 0;
  cooldown_circle->object->setActive(false);
  if (additional_info_label) additional_info_label->setText("");
  showCharges();
}

// --- taps -------------------------------------------------------------------------------------------

bool gui_battleSWButton::mayBeClicked() const {
  auto& rules = *GameControl_battle::self;
  // Behind a window a strike would end the window's pause.
  if (!rules.mayBeHalted() || rules.EyeShotMode || battle().screenscontrol->holdsPause()) return false;
  // Taps are also ignored while the panel or the button itself is still moving.
  return object->active() && cooldown <= 0 && !interface().right_interface_tween->enabled() &&
         !tween_position->enabled();
}

/// What the running step of the battle tutorial waits for, if it is this button.
static btut_TutorialEvent awaitedStart(int code) {
  using Code = gui_battleSWButton::Code;
  auto& tutorial = *battle().tutorial_control;
  if (code == Code::Victor && tutorial.isVictorTutorialStartActive()) return {"victor_start"};
  if (code == Code::Elizabeth && tutorial.isElizabethTutorialStartActive()) return {"elizabeth_start"};
  if (code == Code::Vor && tutorial.isVorTutorialStartActive()) return {"vor_start"};
  return {};
}

void gui_battleSWButton::Click() {
  if (!mayBeClicked()) return;
  SoundManager::playClick_1();
  if (interface().hasActiveSuperShotExcept(superweaponcode)) return;
  // In a tutorial the step has to accept this button's event before anything changes. A button
  // that isn't awaited sends an empty event.
  if (battle().TUTORIAL_ACTIVE && !battle().tutorial_control->onTutorialEvent(awaitedStart(superweaponcode)))
    return;
  if (armed())
    disarm();
  else if (superweaponcount > 0)
    arm();
  else
    offerCharge();
}

// The charge is taken here and not when the strike is fired. From 2 charges arming leaves 1;
// disarming makes it 2 again, while firing keeps it at 1.
void gui_battleSWButton::arm() {
  (interface().*strikeOf(*this).arm)();
  showCancel(true);
  if (superweaponcode == Vor) additional_info_tweenpos->playForward();
  if (savebonus) PlayerInfo::self->removeBonus(superweaponcode, 1);
  --superweaponcount;
}

void gui_battleSWButton::disarm() {
  (interface().*strikeOf(*this).cancel)();
  showCancel(false);
  if (savebonus) PlayerInfo::self->addBonus(superweaponcode, 1);
  ++superweaponcount;
}

// The charge was already paid when the strike was armed, so just the cooldown and the statistics
// are left to do.
void gui_battleSWButton::fired() {
  showCancel(false);
  cooldown = Constants::SUPERSHOT_COOLDOWN_TIME;
  cooldown_circle->object->setActive(true);
  ++used;
  if (auto analytics = AnalyticsControl::self)
    analytics->ReportCensusResourceSink(strikeOf(*this).currency, 1, "Battle", "inbattle");
}

// More than looks: armed() reads whether the cancel sprite is active, so this call is what
// switches the button between armed and not armed.
void gui_battleSWButton::showCancel(bool on) {
  cancel_sprite->setActive(on);
  icon->object->setActive(!on);
  if (!on && additional_info_tweenpos) additional_info_tweenpos->playReverse();
}

// --- a new charge for gems --------------------------------------------------------------------------

void gui_battleSWButton::offerCharge() {
  auto& windows = *battle().screenscontrol;
  // The button passes itself as the handler, and the choice arrives in YesNoResult.
  windows.showYesNoBuyMessage(superweaponcode, {this, *this});
  windows.report("SHOP_inbattle_show", windows.missionForReport());
}

// Only a result of 1 buys. Each way out resumes the game, except when the player can't pay: then
// the shop opens instead.
void gui_battleSWButton::YesNoResult(int result) {
  auto item = GameEnter::self ? GameEnter::self->getShopItemByCode(superweaponcode) : nullptr;
  if (result != 1 || !Saves::curSaves || !item) return GameControl_battle::self->resumeGame();
  auto& windows = *battle().screenscontrol;
  if (PlayerInfo::self->buyShopItem(*item, item->price()) == PlayerInfo::CantPay)
    return windows.showBattleShop(true);
  windows.report("GEMS_INBATTLE_SPENT", {{"item_id", item->name}, {"gems", item->price()}});
  if (auto analytics = AnalyticsControl::self)
    analytics->ReportCensusResourceSource(strikeOf(*this).currency, 1, "Battle", "battle_sw");
  // The count was copied from the profile at the start, so a purchase has to be added to it by
  // hand.
  ++superweaponcount;
  GameControl_battle::self->resumeGame();
}

// --- the look ---------------------------------------------------------------------------------------

void gui_battleSWButton::showCharges() {
  bool any = superweaponcount > 0;
  icon->tint = any ? color_enabled : color_disabled;
  count_bg->setActive(any);
  count_label->object->setActive(any);
  count_label->setText(std::to_string(superweaponcount));
  // Arming the last charge brings the count to 0, but a tap would then disarm, so the sign for
  // buying stays away.
  add_sprite->setActive(!any && !armed());
}

void gui_battleSWButton::frame() {
  auto rules = GameControl_battle::self;
  if (!rules) return;
  // Refreshed each frame, so code that changes the count needn't redraw the button.
  showCharges();
  if (superweaponcode == Vor && rules->inVorSS)
    additional_info_label->setText(std::to_string(rules->added_vor_targets) + "/" +
                                   std::to_string(Constants::SUPERSHOT_VOR_COUNT));
  if (cooldown <= 0 || !GameControl_battle::inGame()) return;
  // Clamping to exactly 0 makes the test below succeed once; on later frames the early return
  // above is taken. The circle's fill runs from 1 down to 0 meanwhile.
  cooldown = std::max(0.f, cooldown - world().dt);
  cooldown_circle->fill = cooldown / Constants::SUPERSHOT_COOLDOWN_TIME;
  if (cooldown == 0) cooldown_circle->object->setActive(false);
}

// --- its first appearance ---------------------------------------------------------------------------

void gui_battleSWButton::showAnimated() {
  object->setActive(true);
  tween_position->finished.add(this, &gui_battleSWButton::onAppeared);
  tween_position->setProgress(0);
  tween_position->playForward();
}

// The reveal flag of this strike is cleared when the button has arrived, not when it starts to
// move.
void gui_battleSWButton::onAppeared() { interface().*strikeOf(*this).isRevealed = false; }
