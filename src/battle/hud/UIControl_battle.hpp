#pragma once
// The interface over the battle: binds its widgets to the battle, shows health, stars, waves and new enemies,
// and leads the three characters' strikes.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"

class HotKey;
class Main_Battle;
class battleGuiCamera;
class descr_Enemy;
class gameEffect;
class gui_battleBossBar;
class gui_battleBottomInfoPanel;
class gui_battleEnemyTooltip;
class gui_battleSWButton;
class gui_battleSteamBar;
class gui_battleTimeMissionBar;
class mCannon;
class mEnemy;
class vWaveIcon;

class UIControl_battle : public Component {
 public:
  CLASS(UIControl_battle, Component)
  STATE(Ref<Main_Battle>, level);
  FIELD(Ref<battleGuiCamera>, guicamera);
  FIELD(Ref<TweenAlpha>, farewell);  ///< all of it fades before the result

  // --- the left panel: the tower
  FIELD(Ref<TweenPosition>, left_interface_tween);
  FIELD(Ref<TweenRotation>, left_gear_tween);  ///< gears turn while their panel slides
  FIELD(Ref<Sprite>, healthline);              ///< as wide as the health, of the maximum
  FIELD(Ref<Sprite>, star30);                  ///< both mark shares of the health at the start
  FIELD(Ref<Sprite>, star70);
  FIELD(Ref<Object>, health_notification_go);  ///< little is left
  FIELD(Ref<gui_battleSteamBar>, steambar);

  // --- the right panel: strikes
  FIELD(Ref<TweenPosition>, right_interface_tween);
  FIELD(Ref<TweenRotation>, right_gear_tween);
  FIELD(Ref<gui_battleSWButton>, victor_gun_button);
  FIELD(Ref<gui_battleSWButton>, elizabeth_gun_button);
  FIELD(Ref<gui_battleSWButton>, vor_gun_button);
  FIELD(Ref<Object>, victor_tap_here_left);  ///< where the armed strike may go
  FIELD(Ref<Object>, victor_tap_here_right);
  FIELD(Ref<Object>, elizabeth_tap_here);
  FIELD(Ref<Button>, options_button);
  FIELD(Ref<Button>, button_normal_speed);
  FIELD(Ref<Button>, button_first_speed);
  FIELD(color, pressedButtonColor);  ///< of the present speed's button

  // --- waves and enemies
  FIELD(Ref<TweenPosition>, right_text_tween);
  FIELD(Ref<Object>, missdescr1);  ///< the plate "Wave"
  FIELD(Ref<Label>, missdescr2);   ///< with its number
  FIELD(Ref<vWaveIcon>, wave_icon_left);
  FIELD(Ref<vWaveIcon>, wave_icon_right);
  FIELD(Ref<gui_battleTimeMissionBar>, time_mission_bar);  ///< on touch devices
  FIELD(Ref<gui_battleTimeMissionBar>, time_mission_bar_pc);
  FIELD(Ref<gui_battleBossBar>, bosslifebar);
  FIELD(Ref<gui_battleBottomInfoPanel>, bottom_panel);
  FIELD(Ref<gui_battleEnemyTooltip>, enemy_tooltip);
  STATE(std::vector<Ptr<descr_Enemy>>, enemy_tooltip_list);  ///< still to be introduced

  STATE(bool, isInterfaceReady) = false;  ///< the left panel has slid in
  STATE(bool, moveToVictorSS) = false;    ///< the tutorial is bringing in that strike's button
  STATE(bool, moveToElizabethSS) = false;
  STATE(bool, moveToVorSS) = false;
  STATE(Ref<gameEffect>, rockets_launch);  ///< of Vor's last strike

  // --- by the battle driver
  void initialize(Main_Battle*);
  void initializeStartGameParameters();  ///< on a restart
  void updateGUI();                      ///< every frame but in PAUSE
  void handleHotKey(const HotKey&);
  void showTimeMission();
  void hideTimeMission();
  void setBossLifeBar(mEnemy*);
  void hideBossLifeBar();

  // --- by rules and models
  void addEnemyToTooltip(const Ptr<descr_Enemy>&);  ///< its card, the first time
  void showBottomPlankInfo(mCannon*);
  void showEnemyPlankInfo(mEnemy*);
  void hideBottomPlankInfo();
  void onVorStrikePassed();
  void toggleNormalSpeed();  ///< all three do nothing on boss levels and while the tutorial shows a step
  void toggleFirstSpeed();
  void toggleSecondSpeed();
  ACTION(toggleNormalSpeed)
  ACTION(toggleFirstSpeed)
  ACTION(toggleSecondSpeed)

  // --- by tower and camera
  void initializeTowerParameters();    ///< the tower's health is known
  void startInterfaceMoving();         ///< the tower stands: the panels slide in
  void updateGuiPosition();            ///< the camera or the tower's head has moved
  vec3 toInterface(vec3 field) const;  ///< the same place on the screen, in the interface's layer

  // --- strikes. Arming one pauses the battle until it is sent or disarmed.
  bool hasActiveSuperShotExcept(int code) const;
  void disarmStrikes();
  void onVictorStrikeClicked();
  void cancelVictorStrike();
  void onVictorTapHereClicked(std::string handler);  ///< "victor_tap_handler_left", or the right side
  void onElizabethStrikeClicked();
  void cancelElizabethStrike();
  void onElizabethTapHereClicked();
  void onVorStrikeClicked();
  void cancelVorStrike();
  ACTION(onVictorTapHereClicked)
  ACTION(onElizabethTapHereClicked)
  /// By the tutorial: brings in that strike's button.
  void moveToVictor();
  void moveToElizabeth();
  void moveToVor();

  void onMenuButtonClicked();
  ACTION(onMenuButtonClicked)

  void frame() override;
  void onFocus(bool focused) override;
  void onPause(bool paused) override;

 private:
  std::vector<Ref<gui_battleSWButton>> strikes() const;
  gui_battleTimeMissionBar& timeBar() const;

  // --- the parts of a frame
  void showHealth();
  void showStars();
  void showNextEnemy();
  void showWave();

  void setSpeed(float factor);
  void placeWaveIcons();
  void placeStrikePanel();
  void slidePanels(bool in);
  void revealStrike(bool UIControl_battle::*revealed, float panelX);
  void onLeftInterfaceFinish();
  void onRightInterfaceFinish();
  void callMenuScreen();

  // --- a strike on its way
  bool tutorialAllows(bool isItsStep, const char* event, int side = 0) const;
  void countStrike(gui_battleSWButton&);
  void check3WeaponsAchievement() const;
  void onCameraMovedShot(int direction);
  void onGunShot();

  float towerHealthFullWidth = 0;
  vec2 fittedTo;  // size of the screen in pixels
};
