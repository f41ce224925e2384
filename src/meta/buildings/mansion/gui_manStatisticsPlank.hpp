/*
 * Declares the statistics page and the small panel for each friend on it. The page finds the
 * panels among its own children and starts them itself, so a panel needs only its char_id set.
 * After that each panel runs its own countdown in frame(), while the page's other texts stay as
 * they were written.
 */
#pragma once
// The log book: the Keeper's level and battles, the town's income, and what the three friends are doing.
#include "meta/buildings/mansion/gui_windMansion.hpp"
#include "shell/text/loc_Text.hpp"

class sav_TRWork;

class gui_manStatCharacter : public Component {
 public:
  CLASS(gui_manStatCharacter, Component)
  FIELD(int, char_id) = 0;  ///< 0 Victor, 1 Elizabeth, 2 Vor
  FIELD(Ref<loc_DynamicText>, current_status);
  FIELD(Ref<loc_DynamicText>, current_status_time);
  FIELD(Ref<Label>, curtime);
  FIELD(Ref<Label>, mission_count);
  FIELD(Ref<Label>, coal_earned);
  // Fetched in initialize() alone, so a mission that begins later does not show until that runs
  // again.
  Ptr<sav_TRWork> trwork;  ///< none at home

  void initialize();
  void frame() override;

 private:
  const char* statusAtHome() const;
  // The last second written to the clock. No real countdown value is below 0, so -1 makes the
  // first one count as a change.
  int secondsShown_ = -1;
};

class gui_manStatisticsPlank : public MansionPage {
 public:
  CLASS(gui_manStatisticsPlank, MansionPage)
  FIELD(Ref<Label>, commandor_level);
  FIELD(Ref<Sprite>, exp_bar);
  FIELD(Ref<Label>, exp_label);
  FIELD(Ref<loc_DynamicText>, gametime);
  FIELD(Ref<loc_DynamicText>, storymissions);
  FIELD(Ref<loc_DynamicText>, randommissions);
  FIELD(Ref<loc_DynamicText>, challengemissions);
  FIELD(Ref<loc_DynamicText>, victories);
  FIELD(Ref<loc_DynamicText>, defeats);
  FIELD(Ref<loc_DynamicText>, technology_level);
  FIELD(Ref<loc_DynamicText>, technology_level_descr);
  FIELD(Ref<loc_DynamicText>, qtraingold);
  FIELD(Ref<loc_DynamicText>, qmiddlegold);
  FIELD(Ref<loc_DynamicText>, qhighgold);
  FIELD(Ref<loc_DynamicText>, average_gold);
  FIELD(Ref<loc_DynamicText>, train_station_level);
  FIELD(Ref<loc_DynamicText>, train_max_zone_name);
  FIELD(Ref<Object>, trainmaxleveltitle);
  FIELD(Ref<Label>, totalgold);
  FIELD(Ref<Label>, totalcoal);

 private:
  void initialize() override;
  void initExpBar();
  void showBattles();
  void showTown();
};
