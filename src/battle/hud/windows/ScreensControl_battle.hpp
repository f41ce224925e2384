#pragma once
// The battle's windows, what its end writes into the mission, and the ways out: another try, or the city.
#include "battle/rules/LevelDecriptor.hpp"
#include "services/reports/AnalyticsControl.hpp"

class Main_Battle;
class gui_Authors;
class gui_battleDefeatScreen;
class gui_battleFinishGameScreen;
class gui_battleInfiniteFinishScreen;
class gui_battleOptionsScreen;
class gui_battleShop;
class gui_battleVictoryScreen;
class gui_battleYesNo;
class qv7_YesNoHandler;

class ScreensControl_battle : public Component {
 public:
  CLASS(ScreensControl_battle, Component)
  FIELD(Ref<gui_battleVictoryScreen>, victoryScreen);
  FIELD(Ref<gui_battleDefeatScreen>, defeatScreen);
  FIELD(Ref<gui_battleInfiniteFinishScreen>, infinite_finish_screen);
  FIELD(Ref<gui_battleFinishGameScreen>, finishGame);
  FIELD(Ref<gui_Authors>, authors_screen);
  FIELD(Ref<gui_battleOptionsScreen>, optionsScreen);
  FIELD(Ref<gui_battleYesNo>, yesnoscreen);
  FIELD(Ref<gui_battleShop>, battle_shop);
  STATE(Ref<Main_Battle>, level);

  void initialize(Main_Battle*);

  // --- windows that pause the battle; closing them resumes it
  void showOptions();  ///< closes the question or shop that lies open instead, if there is one
  void showYesNoBuyMessage(int bonus, Ref<qv7_YesNoHandler>);
  void showBattleShop(bool unpause);
  bool holdsPause() const;  ///< one of them is shown
  /// Asked by a window that has paused it already.
  void showYesNoMessage(const std::string& textid, Ref<qv7_YesNoHandler>);

  // --- the end
  void showVictoryScreen();     ///< ends a battle that was won
  void showDefeatScreen();      ///< or lost; ends the endless mode, too
  void showFinishGameScreen();  ///< after the last boss
  void setToAuthors();
  void quit();  ///< given up by the player

  // --- the ways out
  void onDefeatRestartClick();  ///< costs gems, but for a drill
  void gotoZone();              ///< leaves for the city
  int restartPrice() const;

  /// With the player's level and quest; nothing without analytics.
  void report(std::string_view event, ReportParameters) const;
  ReportParameters missionForReport() const;

 private:
  void endBattle(LevelDecriptor::Result);
  void noteResult(LevelDecriptor::Result);
  void prepareFinish();
  void prepareFinishInfinite();
  void bringTowerHome() const;
  void payRestart();
  void OnRestartFadeIn();
  void onRestartFadeOut();
  void loadZone();
};
