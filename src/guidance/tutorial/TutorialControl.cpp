#include "guidance/tutorial/TutorialControl.hpp"

REGISTER(TutorialControl)
REGISTER(Tutorial)

// PENDING lead
void TutorialControl::initialize(const TextAsset&) {}
void TutorialControl::update() {}
void TutorialControl::loadTutorialFromSave() {}
void TutorialControl::enablePopups(const Ptr<quest_Description>&) {}
bool Tutorial::isSpeedUpConfirmTutorial() const { return false; }
void TutorialTriggerEvent::print() const {}
bool tellTutorial(const TutorialEvent&, gui_windInterfaceWindow*) { return false; }
bool triggerTutorial(const TutorialTriggerEvent&, NextStep, gui_windInterfaceWindow*) { return false; }
int runningTutorial() { return 0; }
void TutorialStep::pointAt(const Targets&) const {}
void TutorialStep::answer(std::initializer_list<std::pair<std::string_view, Targets>>) const {}
void hideTutorialHand() {}
