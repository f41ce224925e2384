/*
 * Gives the battle and the interface one static call for each event that has a sound. The play
 * calls have empty bodies or return null, so they can be made before instance is set and change no
 * state. The music's volume goes another way: Radio writes it straight to audioSrcMusic, and for
 * that it needs the instance.
 */
#pragma once
// All sounds of the game by what happens.
#include "engine/engine.hpp"

// Declarations are enough, since bullets and enemies are passed by reference and not looked into;
// the battle's headers stay out of this one.
class mBullet;
class mEnemy;

/// A sound that was started.
class KestSound {
 public:
  std::string name;
  // A plain pointer: a KestSound doesn't free its clip, and has none until one is set.
  const Sound* clip = nullptr;
  float startTime = 0, position = 0, totaltime = 0;
};

class SoundManager : public Component {
 public:
  CLASS(SoundManager, Component)
  STATIC(Ref<SoundManager>, instance);
  // Has to be set by the time instance is, because Radio checks the instance but not this source.
  FIELD(Ref<AudioSource>, audioSrcMusic);

  // Returns null, so a caller that wants the KestSound has to test it before reading a field.
  static Ptr<KestSound> playOnce(const std::string&, float) { return nullptr; }
  // Null here too; Radio and RadioGame ignore the result.
  static Ptr<KestSound> playLoop(const std::string&, float, bool) { return nullptr; }
  // Neither this nor restoreSmooth touches audioSrcMusic, so its volume stays as Radio sets it.
  static void muteSmooth() {}
  static void restoreSmooth() {}
  static void playWin() {}
  static void playLose() {}
  static void playClick_1() {}
  static void playClickMM() {}
  static void playShowPopUp() {}
  static void playNotEnoughValues() {}

  // --- guns, by the model's name and whether it is a super shot
  static void playSawgun(const std::string&, bool) {}
  static void playRocketgun(const std::string&, bool) {}
  static void playZenitkaGun(const std::string&, bool) {}
  static void playMachinegun(const std::string&, bool) {}
  static void playHeavygun(const std::string&, bool) {}
  static void playElectrogun(const std::string&, bool) {}
  static void playShotgun(const std::string&, bool) {}
  static void playMeteoGun(const std::string&, bool) {}
  static void playPlasmaGun(const std::string&, bool) {}

  // --- bullets and strikes
  static void playElectroMegaShotExplode() {}
  // The bullet is neither changed nor kept, so it may be destroyed right after the call.
  static void playRocketExplosionMegashotDividing(const mBullet&) {}
  static void playRicoshet() {}
  static void playHeavyGunDividing() {}
  static void playHeavyGunExp() {}
  static void playRCRocketExplosion() {}
  static void playVorRocketExplosion() {}
  static void playVictorGunShot() {}
  static void playVictorGunExplode() {}
  static void playElizabethSW() {}

  // --- the tower and the interface
  static void playTowerLanding() {}
  static void playEyeOpen() {}
  static void playEyeClose() {}
  static void playClockBell() {}
  static void playCallWave() {}
  static void playBattleSelectGun() {}

  // --- enemies
  static void playEnemyShoot(const mEnemy&) {}
  // The same holds for enemies: one that dies may be removed as soon as this returns.
  static void playEnemyDie(const mEnemy&) {}
  static void playInfantryDie(const mEnemy&, const std::string&) {}  ///< by the line of the gun that killed it
  static void playBigExplosion(const std::string&) {}
  static void playEnemyRocketExplosion() {}
  static void playEnemyLightning(const mEnemy&) {}
  static void playEnemySwarm(const mEnemy&) {}
  static void playEnemyRocket(const mEnemy&) {}
  static void playCapsuleFalling() {}
  static void playWalkerDropFalling() {}
  static void playAirplaneShtopor() {}
  static void playAirShipExplode() {}
  static void playBossAirshipAlarm() {}
  static void playSileziaMove() {}
  static void playSileziaStomp() {}
  static void playSileziaOpenGun() {}
  static void playSileziaCloseGun() {}
  static void playBaggerAppear() {}
};
