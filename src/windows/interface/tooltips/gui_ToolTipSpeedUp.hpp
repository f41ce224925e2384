#pragma once
// Tooltips that count a time down and sell the rest of it for gems.
#include "windows/interface/Countdown.hpp"
#include "windows/interface/tooltips/gui_ToolTip.hpp"

class TrainMission;
class gm_Train;
class sav_TRPlant;
class sav_TRWork;

class gui_ToolTipSpeedUp : public gui_ToolTip {
 public:
  CLASS(gui_ToolTipSpeedUp, gui_ToolTip)
  FIELD(Ref<Countdown>, clock);
  FIELD(Ref<Label>, pricetext);
  FIELD(Ref<Object>, button_ok);  ///< tutorials point at it
  STATE(double, time) = 0;        ///< seconds left
  STATE(int, typespeedin) = 0;
  STATE(int, price) = 0;

  /// A tutorial waits for the player to press the button of one of them.
  static bool isBeingTaught();

  void showToolTip(vec3 point, const std::string& textid, Panel*) override;
  void showToolTip(vec3 point, const std::string& plain) override;
  void loadSpeedUpParameters(double seconds, int gems);
  void onToolTipClick();
  virtual void onSpeedUp() {}
  ACTION(onToolTipClick)
  ACTION(onSpeedUp)
  void frame() override;

 protected:
  /// What it counts down; nothing when that is no longer there.
  virtual std::optional<TimeSpan> work() const { return std::nullopt; }
  virtual bool reprices() const { return true; }
  /// Takes the price, which a tutorial gives first. A player who hasn't got it is sent to the shop.
  bool pay();

 private:
  void count(bool withPrice);
};

/// The running construction.
class gui_ToolTipSpeedUpBuild : public gui_ToolTipSpeedUp {
 public:
  CLASS(gui_ToolTipSpeedUpBuild, gui_ToolTipSpeedUp)
  STATE(double, totalTime) = 0;

  using gui_ToolTipSpeedUp::showToolTip;
  /// The point is one of the city, and `time` the whole time of the work.
  void showToolTip(vec3 point, const std::string& textid, Panel*) override;
  void onSpeedUp() override;

 protected:
  std::optional<TimeSpan> work() const override;
};

/// A train that is away, with a character on an errand or for a factory's part. It follows the train's icon.
class gui_ToolTipTrain : public gui_ToolTipSpeedUp {
 public:
  CLASS(gui_ToolTipTrain, gui_ToolTipSpeedUp)
  FIELD(Ref<loc_DynamicText>, mission_description);
  FIELD(Ref<Object>, victor_face);
  FIELD(Ref<Object>, elizabeth_face);
  FIELD(Ref<Object>, vor_face);
  FIELD(Ref<Sprite>, detail_face);
  STATE(bool, isTrainMission) = false;
  Ptr<sav_TRWork> trainmissionsave;
  Ptr<TrainMission> trainmission;
  Ptr<sav_TRPlant> plantmissionsave;
  double plant_mission_totaltime = 0;
  Ref<Object> character_icon;

  void loadErrand(const Ptr<sav_TRWork>&, const Ptr<TrainMission>&, Object* icon);
  void loadTrip(const Ptr<sav_TRPlant>&, double totaltime, Object* icon);
  using gui_ToolTipSpeedUp::showToolTip;
  /// The point is one of the map.
  void showToolTip(vec3 point, const std::string& textid, Panel*) override;
  void onToolTipDown();
  ACTION(onToolTipDown)
  void lateFrame() override;

 protected:
  std::optional<TimeSpan> work() const override;

 private:
  void describeErrand();
  void describeTrip();
  vec3 besideIcon() const;
};

/// With a button that brings the train home.
class gui_ToolTipSpeedUpGM : public gui_ToolTipTrain {
 public:
  CLASS(gui_ToolTipSpeedUpGM, gui_ToolTipTrain)
  STATE(bool, wasClicked) = false;
  void onSpeedUp() override;

 private:
  void finishErrand(gm_Train&);
  void finishTrip(gm_Train&);
};

/// It only tells.
class gui_ToolTipGMPC : public gui_ToolTipTrain {
 public:
  CLASS(gui_ToolTipGMPC, gui_ToolTipTrain)
  FIELD(Ref<loc_DynamicText>, time_to_return);

  using gui_ToolTipTrain::showToolTip;
  void showToolTip(vec3 point, const std::string& textid, Panel*) override;

 protected:
  bool reprices() const override { return false; }
};

/// The time until a zone's next raid.
class gui_ToolTipSpeedUpZone : public gui_ToolTipSpeedUp {
 public:
  CLASS(gui_ToolTipSpeedUpZone, gui_ToolTipSpeedUp)
  STATE(int, zone) = 0;
  void onSpeedUp() override;

 protected:
  std::optional<TimeSpan> work() const override;
  bool reprices() const override { return false; }
};
