#pragma once
// The three events of the story that change the map. A quest makes one due; the map moves there and plays it.
#include "engine/draw/effects.hpp"
#include "engine/engine.hpp"

class SavesProfile;

class gmGlobalEvent : public Component {
 public:
  CLASS(gmGlobalEvent, Component)
  enum State : int { Idle, Playing, Finished };  ///< in the profile, `Playing` means due
  FIELD(Ref<Object>, particles);
  STATE(float, event_time) = 0;    ///< seconds
  STATE(bool, activated) = false;  ///< invoked since the city was loaded
  STATE(State, state) = Idle;

  virtual void initialize() {}  ///< shows what it has left behind
  virtual void invoke();        ///< its own object is the place that the map moves to
  virtual void deactivateEventResults() {}
  static void lockUnlockActions(bool locked);
  bool isDue() const { return saved() == Playing; }

  void frame() override;

 protected:
  virtual int& saved() const = 0;
  virtual const char* questName() const = 0;
  virtual void begin() {}
  virtual void play(float /*share*/) {}
  virtual void end() { particles->setActive(false); }

 private:
  void onMapScaled(Component*);
  float timecounter = 0;
};

/// Little Otto brings down the Great Shutter.
class gmWallEvent : public gmGlobalEvent {
 public:
  CLASS(gmWallEvent, gmGlobalEvent)
  FIELD(Ref<Object>, british_wall);  ///< the wall as it stands
  FIELD(Ref<Object>, rubble);
  void initialize() override;

 protected:
  int& saved() const override;
  const char* questName() const override { return "Wall"; }
  void begin() override;

 private:
  void fall();
};

/// The Black Lamp is lit, and burns until it is broken.
class gmLaserEvent : public gmGlobalEvent {
 public:
  CLASS(gmLaserEvent, gmGlobalEvent)
  void initialize() override;
  void deactivateEventResults() override { particles->setActive(false); }

 protected:
  int& saved() const override;
  const char* questName() const override { return "Laser"; }
  void end() override {}
};

/// Otto breaks the Black Lamp, and the Grey Flats turn green.
class gmLvovEvent : public gmGlobalEvent {
 public:
  CLASS(gmLvovEvent, gmGlobalEvent)
  FIELD(Ref<Dissolve>, wasteland);
  FIELD(Ref<Object>, wholelamp);
  FIELD(Ref<Object>, brokenlamp);
  STATE(float, progress) = 0;  ///< 1 when all is green
  void initialize() override;

 protected:
  int& saved() const override;
  const char* questName() const override { return "Lvov"; }
  void begin() override;
  void play(float share) override;
  void end() override;
};
