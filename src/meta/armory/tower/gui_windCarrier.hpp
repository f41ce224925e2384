/*
 * Declares the tower's kind of research window, which owns no values itself but hands them to its
 * panel and tree.
 */
#pragma once
// Hortense's window: her values, her repair and her research.
#include "meta/armory/research/ResearchWindow.hpp"

class gui_carrierInfo;
class gui_carrierTechCover;

class gui_windCarrier : public ResearchWindow {
 public:
  CLASS(gui_windCarrier, ResearchWindow)
  STATIC(Ref<gui_windCarrier>, self);
  FIELD(Ref<gui_carrierInfo>, infopanel);
  FIELD(Ref<gui_carrierTechCover>, techcover);

  void initialize() override;
  void initializeButtonView() override;
  void onClickClose() override;
  // Call it once the finished tech has been added to the player's, since the panel and the tree
  // are redrawn from there.
  void finishWork(const Ptr<descr_Techs>&);

  Ref<ResearchTree> tree() const override;
  // The preview stays until the panel's setInfo runs, as it does in revertToGunStats.
  void previewTech(const descr_Techs&) override;
  void revertToGunStats() override;
  void setDraggingItemInfo(int exp) override;
  void clearDraggingItemInfo() override;

  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;
};
