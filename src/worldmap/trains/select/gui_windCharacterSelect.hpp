/*
 * Holds one offer and at most one chosen cell between opening and sending; the fee is read from
 * the offer each time and not stored.
 */
#pragma once
// Shows a zone's errand, lets the player choose who goes, and buys the tickets.
#include "windows/gui_windInterfaceWindow.hpp"
#include "worldmap/trains/select/gui_characterCell.hpp"

class gui_windCharacterSelect : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windCharacterSelect, gui_windInterfaceWindow)
  STATIC(Ref<gui_windCharacterSelect>, self);
  FIELD(Ref<Sprite>, icon_mission);
  FIELD(Ref<loc_DynamicText>, mission_type);
  FIELD(Ref<loc_DynamicText>, descr_mission);
  FIELD(Ref<Label>, label_cost);
  FIELD(Ref<Label>, label_time);
  FIELD(Ref<Object>, button_ok);
  FIELD(std::vector<Ref<gui_characterCell>>, characters);
  // While set, taps on the characters are ignored.
  FIELD(bool, TUTORIAL_CHARACTERS_BLOCK) = false;
  STATE(bool, TUTORIAL_OK_BLOCK) = false;
  // Null until a free character is tapped, and again after hide().
  STATE(Ref<gui_characterCell>, selected);
  // Has to be set through loadMission before refresh(), fee() or startMission() run, as they use
  // it unchecked.
  Ptr<TrainMission> mission;

  void initialize() override;
  void loadMission(Ptr<TrainMission>);
  void selectCharacter(int cell);
  void startMission();
  ACTION(selectCharacter)
  ACTION(startMission)

  void refresh() override;
  void hide() override;
  void initializeButtonView() override;
  void onEmptySpaceClick() override;
  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;

 private:
  int fee() const;
  void refuse(gui_characterCell&, const char* why);
  void recordWork(sav_Chr&, float reward);
  void report(const sav_Chr&, float reward) const;
};
