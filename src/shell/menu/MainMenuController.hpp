#pragma once
// The desktop's main menu: play, options, credits, good night, and the pages outside the game.
#include "engine/anim/tween.hpp"
#include "engine/draw/camera.hpp"

class MainMenuOptions;
class MainMenuStartGameWindow;
class gui_Authors;
class mm_YesNowWindow;

class MainMenuController : public Component {
 public:
  CLASS(MainMenuController, Component)
  STATIC(Ref<MainMenuController>, self);      ///< none from the moment that another scene is loaded
  FIELD(Ref<Object>, mainmenuwindow);         ///< the buttons
  FIELD(Ref<TweenAlpha>, mainMenuAlphaTwin);  ///< hides them, and back
  FIELD(Ref<Camera>, menu_camera);
  FIELD(Ref<MainMenuStartGameWindow>, profiles_window);
  FIELD(Ref<MainMenuOptions>, options_window);
  FIELD(Ref<mm_YesNowWindow>, yesnowindow);
  FIELD(Ref<gui_Authors>, authors_screen);
  STATE(bool, loading_process_activated) = false;  ///< the menu is being left: its buttons do nothing

  bool allow_interactions() const { return !loading_process_activated; }

  void onStartGameClick();
  void onOptionsClick();
  void onAuthorsClick();
  void onExitClick();
  void onLinkClick(std::string setting);  ///< the name of its address in "services.txt"
  ACTION(onStartGameClick)
  ACTION(onOptionsClick)
  ACTION(onAuthorsClick)
  ACTION(onExitClick)
  ACTION(onLinkClick)

  void HideMM() { mainMenuAlphaTwin->playForward(); }
  void ShowMM() { mainMenuAlphaTwin->playReverse(); }

  /// Plays the game in this slot, a new one when it is empty.
  void loadGame(int saveslot);
  /// Starts the program anew, for settings that only count then.
  void loadFirstScene() { leave(&MainMenuController::loadVeryFirstScene); }
  void loadZone1() { leaveFor("zone1", &MainMenuController::loadZone1); }
  void loadVeryFirstScene() { leaveFor("VeryFirstScene", &MainMenuController::loadVeryFirstScene); }

  void created() override { self = this; }
  void start() override;
  void frame() override;

 private:
  using Continuation = void (MainMenuController::*)();
  void leave(Continuation);
  void leaveFor(const char* scene, Continuation);
};
