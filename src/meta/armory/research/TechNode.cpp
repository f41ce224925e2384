/*
 * Shows one tech as blocked, available or researched, and turns taps into a choice or a start.
 * Derived classes decide the state in findState; reDraw asks for it, shows the matching parts and
 * adds the bar if this tech is being researched for the tree's owner. The tree holds the
 * selection, so the node asks it which tap this is.
 */
#include "meta/armory/research/TechNode.hpp"

#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"

REGISTER(TechNode)

void TechNode::showTech(const Ptr<descr_Techs>& shown) {
  tech = shown;
  icon->set(tech->is_big_tech() ? gunSprite(tech->gunline) : tech->icon);
  price_tween->showGold(tech->price);
}

void TechNode::resetLook() {
  deselect();
  state = Blocked;
  showState();
}

int TechNode::checkState() {
  // Set before findState runs, so that an override can rely on a fresh price_state.
  price_state = PlayerInfo::self->playerHasEnoughMoney(tech->price);
  return state = findState();
}

void TechNode::reDraw() {
  checkState();
  showState();
  // This comes after showState, which hides the bar each time.
  if (state != Researched && isUnderResearch(*tech, tree->saveId())) showWork();
}

void TechNode::showState() {
  bool open = state == Available;
  for (Object* part : {halo->object, back->object, price_tween->object}) part->setActive(open);
  for (Object* part : {icon->object, title->object}) part->setActive(state != Blocked);
  block->setActive(state == Blocked);
  finished_plank->object->setActive(!open);
  // The name is put together from size and state: a big tech that is blocked gets
  // Lab_btn_big_lock.
  finished_plank->set(std::string(tech->is_big_tech() ? "Lab_btn_big" : "Lab_btn_small") +
                      (state == Researched ? "_done" : "_lock"));
  bar->object->setActive(false);

  price_tween->showGold(tech->price);
  title->setText(localized(titleOf(*tech)));
  duration->setText(durationOf(*tech));
}

void TechNode::showWork() {
  bar->object->setActive(true);
  bar->frame();
  tree->deselect();
}

void TechNode::chooseOrStart(const char* chosenEvent, const char* startedEvent) {
  // Remembered before anything is called, because selectTech changes the tree's selection and the
  // event below still has to tell the two taps apart.
  bool second = tree->selected == this;
  if (second) {
    tree->startLabWork(*this);
  } else {
    tree->selectTech(*this);
    research_plate->setActive(true);
    SoundManager::playSelect();
  }
  tellTutorial({.type = second ? startedEvent : chosenEvent, .count = tech->id}, tree->window);
}
