/*
 * Arms a quest's hint and shows its bubble whenever its window opens, until the task is done or,
 * for autobattle, the box is ticked or the window has closed. Enabling connects the hint to four
 * signals of the screens manager, whose handlers then show and hide the bubble. Two variables
 * share the work: state is how far the hint has come in its life, listening_ is which window
 * signals it heeds at the moment. The update polls for the end and collapses the hint, after which
 * the handlers ignore what they hear.
 */
#include "guidance/tutorial/TutorialPPDescription.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "engine/draw/label.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "guidance/tutorial/overlay/gui_tutText.hpp"
#include "meta/armory/loadout/gui_battleBriefingAutoBattle.hpp"
#include "meta/armory/tower/gui_carrierTechCover.hpp"
#include "meta/briefing/bonuses/gui_bonusCell.hpp"
#include "meta/briefing/bonuses/gui_bonusSteamBar.hpp"
#include "meta/briefing/bonuses/gui_windBriefingBonus.hpp"
#include "meta/briefing/gui_battleBriefingGun.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

using Hint = TutorialPPDescription;

void Hint::loadFromXML(const XMLNode& xml) {
  type = xml.text("type");
  text = xml.text("text");
  character = xml.text("character");
  questname = xml.text("quest");
  tasknumber = xml.number("task", -1);
  zone = xml.number("zone", -1);
  count = xml.number("count", -1);
  levelid = xml.number("levelid", -1);
  // These two types have a fixed window, whatever the document says.
  window = type == "guns_requirements" ? "battlebriefing"
           : type == "bonus_ss"        ? "bonuses"
                                       : xml.text("window");
  shifts = {float(xml.number("shiftx", 0)), float(xml.number("shifty", 0))};
  parameter_int3 = xml.number("intpar3", -1);
}

// --- its life -----------------------------------------------------------------------------------------

bool Hint::isTaskDone(const quest_Description& of) const {
  // A tasknumber of -1 turns into a huge size_t, fails the bounds check and gives false, so such a
  // hint ends only with the quest.
  return size_t(tasknumber) < of.tasks.size() &&
         of.tasks[size_t(tasknumber)]->state == quest_TaskDescription::Done;
}

void Hint::enable(const Ptr<quest_Description>& by) {
  // Only a New hint goes on, so the signals are connected once. A quest that hasn't started leaves
  // it New, and a later call can try again.
  if (state != New) return;
  if (isAutobattle() && Saves::curSaves->autobattle_popup_shown) {
    state = Shown;
    return;
  }
  // An autobattle hint needs no quest, so `by` may be null for it.
  if (!isAutobattle()) {
    if (!by || by->state != quest_Description::Started) return;
    by->printQuest();
    if (isTaskDone(*by)) return;
  }
  quest = by;
  enabled = true;
  if (type == "repair_tower") return;

  state = Armed;
  listening_ = AwaitsWindow;
  auto& manager = *zn_ScreensControl::self;
  manager.onWindowOpen.add(this, &Hint::onWindowsOpenHandler);
  manager.onStartWindowsClose.add(this, &Hint::onWindowsClose);
  manager.onStartWindowOpening.add(this, &Hint::onStartWindowOpeningHandler);
  manager.onWindowClose.add(this, &Hint::onWindowCloseHandler);
}

void Hint::update() {
  // Autobattle is checked while Shown, too. Other hints in that state wait until their window
  // closes, which makes them Armed again.
  if ((state == Armed || (isAutobattle() && state == Shown)) && checkDestroying()) collapse();
}

bool Hint::checkDestroying() const {
  if (!isAutobattle()) return quest->state == quest_Description::TasksDone || isTaskDone(*quest);
  auto open = zn_ScreensControl::self->getWindowOnScreen(window);
  // With the window open the tick decides. With it closed, Shown (2) > Armed (1) ends the hint,
  // while one still Armed goes on waiting.
  return open ? open->object->getBelow<gui_battleBriefingAutoBattle>()->autobattle_checked() : state > Armed;
}

void Hint::collapse() {
  hide();
  // The signals stay connected, and Deaf is what makes the handlers ignore them.
  listening_ = Deaf;
  state = Collapsed;
  if (isAutobattle()) Saves::curSaves->autobattle_popup_shown = true;
}

// --- the bubble ---------------------------------------------------------------------------------------

/// None when the hint has nothing to say in this window now.
Object* Hint::targetIn(gui_windInterfaceWindow& open) const {
  const Object& root = *open.object;
  if (isAutobattle()) {
    auto plank = root.getBelow<gui_battleBriefingAutoBattle>();
    bool offered = plank && plank->object->active() && plank->isAutobattleMissionFinishCheck();
    return offered ? plank->panel_transform : nullptr;
  }
  if (type == "hangar_tech") {
    // The tech is already owned, so there is nothing to hint at.
    if (std::ranges::count(PlayerInfo::self->towerTechs, count)) return nullptr;
    return root.getBelow<gui_carrierTechCover>()->techs.at(1)->object;
  }
  auto& mission = zn_ScreensControl::self->activeLevel;
  // The bubble belongs to one mission, so type, zone and level must all agree with the active one.
  if (!mission || mission->type != count || mission->zoneId != zone || mission->levelId != levelid)
    return nullptr;
  if (type == "guns_requirements") return root.getBelow<gui_battleBriefingGun>()->frame_sprite->object;
  auto bonuses = root.get<gui_windBriefingBonus>();
  return parameter_int3 == 10 ? bonuses->steambar->amount_of_barrels->object
                              : bonuses->bonuses.at(size_t(parameter_int3))->amoun_txt->object;
}

bool Hint::show() {
  auto open = zn_ScreensControl::self->getWindowOnScreen(window);
  Object* target = open ? targetIn(*open) : nullptr;
  if (!target) return false;
  popup = world().spawn("tutpopup_windows", open->object)->get<gui_tutPopUp>();
  // One above the window's last panel: 7 there gives the bubble 8.
  popup->object->get<Panel>()->depth = open->panels.back()->depth + 1;
  popup->placeToPosition(target, character, text, shifts);
  listening_ = InWindow;
  return true;
}

void Hint::hide() {
  // popup is emptied before the bubble is told to hide, so a second call does nothing.
  if (auto bubble = std::exchange(popup, nullptr)) bubble->hide();
}

// --- windows come and go ------------------------------------------------------------------------------

bool Hint::isCoveredBy(const std::string& wname) const {
  // For "guns_requirements" only "message" counts as a cover. For the others it is any window but
  // their own.
  return type == "guns_requirements" ? wname == "message" : wname != window;
}

void Hint::onWindowsOpenHandler(gui_windInterfaceWindow*, const std::string& wname) {
  if (listening_ != AwaitsWindow || wname != window) return;
  if (show()) {
    // "hangar_tech" stays Armed, so update can collapse it while its bubble is still up.
    if (type != "hangar_tech") state = Shown;
  } else if (!isAutobattle()) {
    listening_ = Deaf;  // it gets one chance in a scene
  }
}

void Hint::onWindowsClose(gui_windInterfaceWindow*, const std::string& wname) {
  // Covered counts as well: otherwise a hint whose window closed under a cover would never await
  // that window again.
  if ((listening_ != InWindow && listening_ != Covered) || wname != window) return;
  hide();
  listening_ = AwaitsWindow;
  // Autobattle stays Shown, by which checkDestroying knows that it had its turn.
  if (!isAutobattle()) state = Armed;
}

void Hint::onStartWindowOpeningHandler(const std::string& wname) {
  if (listening_ != InWindow || !isCoveredBy(wname)) return;
  hide();
  listening_ = Covered;
}

void Hint::onWindowCloseHandler(const std::string& wname) {
  // If show finds no target, listening_ stays Covered and the next cover to close tries again.
  if (listening_ == Covered && isCoveredBy(wname)) show();
}
