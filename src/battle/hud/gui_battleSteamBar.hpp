#pragma once
// The tower's steam: its cans, and the button that lets the eye burn one of them.
#include "engine/anim/tween.hpp"
#include "engine/ui/widgets.hpp"
#include "gamedata/Constants.hpp"

class loc_DynamicText;

class gui_battleSteamCan : public Component {
 public:
  CLASS(gui_battleSteamCan, Component)
  FIELD(Ref<Sprite>, steamBack);        ///< the can
  FIELD(Ref<Sprite>, steamBar);         ///< what is in it
  FIELD(Ref<Object>, notification_go);  ///< flashes when the can has become full
  STATE(int, steamAmount) = 0;
  STATE(bool, deactivated) = false;  ///< shut for this battle: the tower has fewer cans

  bool full() const { return steamAmount >= Constants::TOWER_BARREL_IN_POINTS; }
  void fillUp(int steam = Constants::TOWER_BARREL_IN_POINTS);
  void clear();       ///< empty and open, even if it was shut
  void hide();        ///< empty, unless it is shut
  void hideAll();     ///< looks shut
  void deactivate();  ///< is shut
  void startNotificationEffect();

  void created() override;
  void frame() override;

 private:
  void empty(const char* picture);
  float notification_counter = 0;  // seconds
};

class gui_battleSteamBar;

/// It hides behind the panel; from the first full can on it hangs below, joined to the cans by pipes.
class gui_battleSteamButton : public Component {
 public:
  CLASS(gui_battleSteamButton, Component)
  UP(Ref<gui_battleSteamBar>, bar);
  FIELD(Ref<Button>, button);
  FIELD(Ref<loc_DynamicText>, button_text);
  FIELD(Ref<TweenPosition>, tweenposition);  ///< its x stays as authored
  FIELD(std::vector<Ref<Visual>>, pipes);    ///< one for each can
  FIELD(std::vector<Ref<Visual>>, joints);   ///< likewise; lit on the can that the eye would burn
  /// It drops out from behind the panel, then docks in front of it; and back the same way.
  enum Place : int { Hidden, Dropping, Docking, Shown, Undocking, Withdrawing };
  STATE(Place, place) = Hidden;

  bool hidden() const { return place == Hidden; }
  bool shown() const { return place == Shown; }
  void initialize(int itsPipes);
  void showButton();
  void hideButton();
  void showText();
  void showPercent(int percent);
  void setActiveBarrel();  ///< marks the can that the eye would burn
  void onClick();
  ACTION(onClick)

  void frame() override;

 private:
  void move(Place, float fromY, float toY);
  void onTweenEnd();
  void lay(bool inFront);
  void setActiveCan(int);
};

class gui_battleSteamBar : public Component {
 public:
  CLASS(gui_battleSteamBar, Component)
  FIELD(std::vector<Ref<gui_battleSteamCan>>, cans);  ///< from the left
  FIELD(Ref<gui_battleSteamButton>, steambutton);
  STATE(int, cursteam) = 0;     ///< the eye takes from it
  STATE(int, oldcursteam) = 0;  ///< what the cans show
  STATE(int, startsteam) = 0;   ///< when the present can began to empty
  STATE(int, curCan) = -1;      ///< the one that the eye is burning

  void initialize();  ///< at the start and at every restart
  void addSteam(int);
  void findActive();  ///< by the eye when it opens: picks the can it will empty
  void setParametersToFinishedEye();
  int getLastFullBar() const;  ///< -1 when none is full

  void frame() override;

 private:
  int grantedCans() const;  ///< by the tower or a drill
  int usableCans() const;   ///< the endless mode opens all
  int startingSteam() const;
  void refill(int steam);
  void burn();
};
