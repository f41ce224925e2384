/*
 * Draws the industrial centre's progress by comparing each position with the saved level, and
 * opens a tooltip when an age's question button is clicked. The small planks pass that click up to
 * the main one, which knows the window.
 */
#include "meta/buildings/planks/gui_UpgradePlankIndustrialCenter.hpp"

#include "city/zn_Level.hpp"
#include "engine/core/text.hpp"
#include "gamedata/saves/Saves.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_UpgradeMiniPlankIndustrial)
REGISTER(gui_UpgradeMiniPlankIndDot)
REGISTER(gui_UpgradePlankIndustrialCenter)

void gui_UpgradeMiniPlankIndustrial::show(bool known) {
  title->initialize("upg_indcent_era" + toText(era_number));
  title->setColor(usualTitleColor_);
  // Only ages that are reached or next offer the explanation.
  question_button->setActive(known);
  nextUpdate->setActive(false);
  icon->tint.a = known ? 1 : 0.352f;
}

void gui_UpgradeMiniPlankIndustrial::setAsNextUpdate(color c) {
  // Comes first because it resets the title's colour and hides the marker, which the next two
  // lines then set.
  enablePlank();
  title->setColor(c);
  nextUpdate->setActive(true);
}

void gui_UpgradeMiniPlankIndustrial::onQuestionButtonClicked() {
  mainplank->onQuestionClick(era_number, object->pos());
}

void gui_UpgradePlankIndustrialCenter::loadInfoAndShow(const zn_Building&,
                                                       const descr_BuildingUpgrade* next) {
  nextupgradetext->setActive(next);
  size_t reached = size_t(Saves::curSaves->industrial_center->l);
  for (size_t i = 0; i < dots.size(); ++i) {
    // With level 2 saved, dots 0 and 1 are finished, dot 2 is the next one and later dots are
    // normal.
    color dot = i < reached ? Dot_FinishedColor : i == reached ? Dot_NextUpdateColor : Dot_NormalColor;
    dots[i]->setSecondaryColor(dot);
    dots[i]->setLabelColor(dot);
    dots[i]->setMainAlpha(i <= reached ? 1 : 0.2f);
    auto& era = *era_planks.at(i);
    i < reached ? era.enablePlank() : i == reached ? era.setAsNextUpdate(dot) : era.disablePlank();
    if (i > 0)
      lines.at(i - 1)->tint = i < reached    ? Bar_FinishedColor
                              : i == reached ? Bar_NormalColor
                                             : Bar_DisabledColor;
  }
}

void gui_UpgradePlankIndustrialCenter::onQuestionClick(int era, vec3 place) {
  auto interface = zn_Level::self->uicontrol;
  interface->hideTooltips();
  interface->showToolTip(place, window->panels.back(), "man_TechLevel" + toText(era));
}
