#pragma once
// The saved games: one plank a slot, to go on with, to begin or to delete.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class MainMenuController;
class MainMenuStartGameWindow;
class SavesProfile;
class loc_DynamicText;

class MainMenuProfilePlank : public Component, public qv7_YesNoHandler {
 public:
  CLASS(MainMenuProfilePlank, Component)
  static constexpr int lastOutdatedVersion = 3;  ///< of a profile that this game can't go on with

  FIELD(int, profile_number) = 1;
  FIELD(Ref<Label>, level_text);
  FIELD(Ref<loc_DynamicText>, top_text);
  FIELD(Ref<Object>, deleteSaveObject);
  FIELD(Ref<Object>, Icon);
  UP(Ref<MainMenuStartGameWindow>, gamewindow);
  STATE(bool, deactivated) = true;  ///< the list isn't fully shown
  STATE(bool, outdated) = false;

  /// What the slot holds; none when it is empty.
  void loadSavesInfo(const Ptr<SavesProfile>&);
  void onProfileClick();
  void onDeleteSaveClick();
  ACTION(onProfileClick)
  ACTION(onDeleteSaveClick)
  void YesNoResult(int result) override;

  void frame() override;

 private:
  void caption(const char* textid, color);
  uint32_t curlang_int_ = 0;  // of the caption shown
};

class MainMenuStartGameWindow : public Component {
 public:
  CLASS(MainMenuStartGameWindow, Component)
  FIELD(Ref<TweenAlpha>, tween);  ///< shows the list, and back
  FIELD(std::vector<Ref<MainMenuProfilePlank>>, profile_planks);
  UP(Ref<MainMenuController>, mainmenu_controller);
  STATE(bool, shown) = false;  ///< or fading in

  void showProfiles();
  void hideProfiles();
  ACTION(hideProfiles)
  void callLoadSaveGame(MainMenuProfilePlank&);
  void onDeletePlankClicked(MainMenuProfilePlank&);
  void deletePlank(MainMenuProfilePlank&);
  void onTweenEnd();

  void start() override;

 private:
  void play(bool show);
};
