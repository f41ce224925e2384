#pragma once
// The gunroom: the player's guns and, one slide to the right, the laboratory of the selected one. Unlike
// other windows it lives in the city scene and is shown again and again.
#include "meta/armory/research/ResearchWindow.hpp"

namespace eng {
class Button;
}
class gui_TechUpgradeCover;
class gui_carrArmoryGunCell;
class gui_labInfoBG;
class gui_labTurretsCover;
class pi_CannonGlobal;
class rewardChestDescriptor;

class gui_windArmoryCarrier : public ResearchWindow {
 public:
  CLASS(gui_windArmoryCarrier, ResearchWindow)
  STATIC(Ref<gui_windArmoryCarrier>, self);
  FIELD(Ref<gui_TechUpgradeCover>, labcover);
  FIELD(Ref<gui_labInfoBG>, infopanel);
  FIELD(Ref<gui_labTurretsCover>, turretscover);
  FIELD(Ref<Panel>, content_wrapper);  ///< holds both views, and slides behind its own clip
  FIELD(int, panel_shift) = 1500;      ///< from one view to the other
  FIELD(Ref<Button>, button_upgrade);
  FIELD(Ref<Button>, button_disassemble);
  STATE(Ref<gui_carrArmoryGunCell>, selected);
  STATE(bool, inLabMode) = false;  ///< already while it slides there
  STATE(bool, inMovingMode) = false;
  STATE(bool, TUTORIAL_UPGRADE) = false;
  STATE(bool, TUTORIAL_SELL) = false;
  STATE(bool, TUTORIAL_TECH) = false;
  STATE(bool, TUTORIAL_TABS) = false;
  STATE(bool, TUTORIAL_GUNCELLS) = false;
  Event<bool> onFinishMoving;  ///< a slide has ended; true in the laboratory

  void initialize() override;  ///< acts once
  void initializeButtonView() override;
  void show() override;
  void showImmediately() override;
  void showImmediatelyTechScreen(int cannonid);
  void hide() override;
  void hideImmediately() override { hide(); }
  void onEmptySpaceClick() override { hideToolTips(); }
  void handleHotKey(const HotKey&) override;
  void frame() override;

  // --- the guns
  void executeSelectCannonAction(gui_carrArmoryGunCell&);
  void initializeGunLine(std::string_view line);
  void UpdateTurretsCover();  ///< the number of places has changed
  void executeSellCannonAction();
  ACTION(executeSellCannonAction)
  /// Takes the gun from the player and pays the chests; false when it was not his.
  bool updateSoldCannon(const Ptr<pi_CannonGlobal>&, const std::vector<Ptr<rewardChestDescriptor>>& rewards);

  // --- the laboratory
  void executeUpgradeButtonAction();  ///< there, or back
  ACTION(executeUpgradeButtonAction)
  void finishWork(const Ptr<pi_CannonGlobal>&, const Ptr<descr_Techs>&);
  void RedrawLab();
  Ref<ResearchTree> tree() const override;
  void previewTech(const descr_Techs&) override;
  void revertToGunStats() override;
  void leaveTree() override { deselect(); }
  void setDraggingItemInfo(int exp) override;
  void clearDraggingItemInfo() override;

  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;

 private:
  void prepareToShow();
  void clear();
  void setLabMode(bool);
  void jumpToView(bool laboratory);
  void placeContent(float shift);
  void slide();
  bool isSelectedGunKept() const;
  Object* singleOutFreePlace();

  float content_wrapper_x_original = 0;
};
