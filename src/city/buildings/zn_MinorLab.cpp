/*
 * Adds two things to the common building: a quest that may keep the workshop closed, and a
 * lightning that flashes in its view. Each frame offers the upgrade only while `isOpen` holds, and
 * then moves the flash between waiting and playing.
 */
#include "city/buildings/zn_MinorLab.hpp"

#include "city/zn_Level.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(zn_MinorLab)

bool zn_MinorLab::isOpen() const {
  static constexpr std::pair<std::string_view, std::string_view> gates[] = {
      {"ec", "z3q3"}, {"sc", "z4q4"}, {"rc", "z7q2"}};
  // Families that aren't in the table, such as mc and hc, are open from the start.
  for (auto [gated, quest] : gates)
    if (gated == family) return QuestControl::self->isQuestFinished(quest);
  return true;
}

void zn_MinorLab::createSprite() {
  zn_Building::createSprite();
  // The lightning is part of the view, so it is looked up anew for each one.
  auto lightning = view->object->below("ec_lightning");
  ec_lightning = lightning ? lightning->get<SpriteAnimator>() : nullptr;
  hideLightning();
}

void zn_MinorLab::stopConstruction() {
  // With no wait left, the next view flashes in its first frame.
  ec_counter = 0;
  zn_Building::stopConstruction();
}

void zn_MinorLab::showState() {
  showWorkOrUpgrade(true, isOpen());
  if (ec_lightning) flash();
}

void zn_MinorLab::hideLightning() {
  ec_status = false;
  if (!ec_lightning) return;
  ec_lightning->play("TransparentSprite");
  ec_lightning->object->setActive(false);
}

void zn_MinorLab::flash() {
  if (ec_counter > 0) ec_counter -= world().dt;
  // Of 12 frames, number 11 ends the flash; a wait drawn between 2 and 5 seconds follows.
  if (ec_status && ec_lightning->frameIndex() >= ec_lightning->frameCount() - 1) {
    hideLightning();
    ec_counter = Utilities::randomNumber(2, 5);
  } else if (!ec_status && ec_counter <= 0) {
    ec_status = true;
    ec_lightning->object->setActive(true);
    ec_lightning->play("EG_lightning");
  }
}

void zn_MinorLab::tapped() {
  if (!isOpen()) {
    auto& ui = *zn_UIControl::self;
    ui.showCharacterTooltip(object->pos(), ui.panel_city, "msg_area_is_closed");
    return;
  }
  tellTutorialOfTap();
  showBuildOrUpgradeWindow();
  SoundManager::playLaboratory();
}
