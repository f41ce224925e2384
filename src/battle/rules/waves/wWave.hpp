#pragma once
// A wave of enemies: an assault from one side or both.
#include "engine/engine.hpp"

class XMLNode;
class sav_GW;
class wAssault;

class wWave : public Alive {
 public:
  CLASS(wWave)
  enum Status { Created, CountingDown, IconsPlaced, Finished };
  STATE(std::vector<Ptr<wAssault>>, assaults);
  STATE(float, counter) = 0;       ///< seconds of the countdown
  STATE(int, initial_number) = 0;  ///< from 1
  STATE(Status, status) = Created;
  STATE(float, pause) = 0;          ///< seconds from the start to the icons
  STATE(bool, first_wave) = false;  ///< its icons wait for the player
  STATE(double, endTime) = -1;      ///< on the battle clock: the next wave starts then, whoever still lives
  STATE(int, created_assaults) = 0;
  STATE(int, finished_assaults) = 0;
  STATE(bool, camera_moving_wave) = false;
  STATE(float, wavepower) = 0;
  STATE(float, curwavepower) = 0;  ///< what is still to be beaten

  static Ptr<wWave> createFromXML(const XMLNode&);
  static Ptr<wWave> createFromRandom(const sav_GW&);

  void startWave();
  void update();
  bool isFinished() const;  ///< the next one may start
  bool onDelete() const { return status == Finished; }

  // --- told by the assaults
  void assaultStarted();
  void assaultFinished();
  void updateWavePower();

  /// Health and armour of all its enemies.
  vec2 getHealthArmorOfWave() const;
};
