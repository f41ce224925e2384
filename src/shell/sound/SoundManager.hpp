#pragma once
// All sounds of the game by what happens. A factor of 0.2 plays a clip as loud as the player's volume says.
#include <climits>

#include "engine/engine.hpp"

class SoundsLibrary;
class mBullet;
class mEnemy;

/// A sound that was started.
class KestSound {
 public:
  CLASS(KestSound)
  STATE(std::string, name);
  STATE(const Sound*, clip) = nullptr;
  STATE(double, startTime) = 0;  ///< on the game's clock, which follows the battle's speed
  STATE(float, position) = 0;    ///< real seconds played
  STATE(float, totaltime) = 0;

  KestSound(std::string called, const Sound* sound);
  void update(float deltaTime) { position += deltaTime; }
  bool played() const { return position >= totaltime; }
};

/// Keeps a sound that is wanted many times at once from piling up.
struct Repeat {
  float from = 0, to = 0;  ///< silent until so many seconds, drawn anew each time, have passed since...
  std::vector<std::string> group;  ///< ...one of these began; empty means the clip itself
  int most = INT_MAX;              ///< silent while more than so many of them are playing

  static Repeat after(float from, float to, std::vector<std::string> group = {}) {
    return {from, to, std::move(group)};
  }
  static Repeat atMost(int playing, std::vector<std::string> group = {}) {
    return {0, 0, std::move(group), playing};
  }
};

/// Plays on the sources of the newest scene's manager; without one, everything is silent.
class SoundManager : public Component {
 public:
  CLASS(SoundManager, Component)
  STATIC(Ref<SoundManager>, instance);
  FIELD(Ref<AudioSource>, audioSrcMusic);    ///< loops
  FIELD(Ref<AudioSource>, audioSrcSounds);   ///< effects
  FIELD(Ref<AudioSource>, audioSrcSounds2);  ///< jingles at a battle's end, which outlive the fade
  FIELD(Ref<SoundsLibrary>, audioLib);
  STATE(bool, mooteSound) = false;  ///< a fade of this source runs
  STATE(bool, mooteMusic) = false;
  STATE(vec2, mooteSoundParams);  ///< x: the volume it leads to, y: seconds for a whole unit of volume
  STATE(vec2, mooteMusicParams);
  static const std::vector<std::string> musicNames;  ///< these play on the music source
  STATE(std::vector<Ptr<KestSound>>, sounds);        ///< that still play, the newest last
  STATIC(float, volMusic) = 0;                       ///< before the last fade
  STATIC(float, volSound) = 0;
  STATE(int, capsule_fall_number) = 1;  ///< of the clip whose turn is next
  STATE(int, walkerdrop_fall_number) = 1;
  STATE(int, airplane_shtopor) = 1;
  STATE(int, battle_gun_click) = 1;
  STATIC(double, lastScreamTime) = -1000;

  static float musicVolume();  ///< as the player has chosen, for the music source

  void created() override;
  void frame() override;

  // --- clips by name
  static Ptr<KestSound> playOnce(const std::string& name, float vol);
  /// On the music or the effects source, in place of its clip and at its volume.
  static Ptr<KestSound> playLoop(const std::string& name, float vol, bool addToArray);
  static int getCount(std::string_view name);  ///< how many play
  /// When the newest of these began; -1000 when none plays.
  static double getLastTime(const std::vector<std::string>& names);
  static float calcVolume(float vol, int count, int maxCount) {
    return vol - vol / float(maxCount) * float(count);
  }
  // Loops end with their owners, and a pause holds the battle's clock, which they follow: so these do
  // nothing.
  static void stopAll() {}
  static void pauseAll() {}
  static void resumeAll() {}

  // --- fades and jingles at a battle's end
  static void muteSmooth();
  static void muteSmoothMusic();  ///< the effects, too
  static void muteSmoothOnlyMusic();
  static void restoreSmooth();
  static void playWin() { playJingle("win_ed", 0.4f); }
  static void playLose() { playJingle("lose.wav", 1); }

  // --- guns, by the model's name and whether it is a super shot; the faster the battle, the quieter
  static void playSawgun(const std::string& cannon_name, bool isMegaShot);
  static void playRocketgun(const std::string& cannon_name, bool isMegaShot);
  static void playZenitkaGun(const std::string& cannon_name, bool isMegaShot);
  static void playMachinegun(const std::string& cannon_name, bool isMegaShot);
  static void playHeavygun(const std::string& cannon_name, bool isMegaShot);
  static void playElectrogun(const std::string& cannon_name, bool isMegaShot);
  static void playShotgun(const std::string& cannon_name, bool isMegaShot);
  static void playMeteoGun(const std::string& cannon_name, bool isMegaShot);
  static void playPlasmaGun(const std::string& cannon_name, bool isMegaShot);

  // --- bullets and strikes
  static void playElectroMegaShotExplode() { play("ball_lightning_explo_1", 0.3f); }
  static void playRocketExplosionMegashotDividing(const mBullet&) {
    play("snd_rocket_dividing", 0.5f, Repeat::atMost(2));
  }
  static void playRicoshet() { play("ricochet", 0.05f, Repeat::atMost(1)); }
  static void playHeavyGunDividing() { play("snd_heavygun_dividing", 0.9f); }
  static void playHeavyGunExp() { play("snd_heavygun_exp", 0.125f, Repeat::after(0.05f, 0.1f)); }
  static void playRCRocketExplosion() { play("rc_rocket_explo", 0.1f, Repeat::after(0.1f, 0.2f)); }
  static void playVorRocketExplosion() { play("vor_rocket_explo", 0.25f); }
  static void playVictorGunShot() { play("artillery_fire", 0.25f); }
  static void playVictorGunExplode();  ///< only at normal speed
  static void playElizabethSW() { play(anyOf("electrowave_", 4), 0.5f); }

  // --- the tower
  static void playTowerLanding() { play("tower_landing", 0.25f); }
  static void playEyeOpen() { play("snd_eye_open", 0.5f); }
  static void playEyeClose() { play("snd_eye_close", 0.5f); }
  static void playClockBell() { play("snd_clock_chime", 0.3f); }
  static void playCallWave() { play("snd_call_wave", 0.08f); }
  static void playBattleSelectGun() {
    play(nextOf("gun_click_", 3, &SoundManager::battle_gun_click), 0.1f, Repeat::after(0.15f, 0.2f));
  }
  static void playTowerThrow();

  // --- enemies
  static void playEnemyShoot(const mEnemy& e);
  static void playEnemyDie(const mEnemy& e);
  /// A foot soldier's cry, by the line of the gun that hit him.
  static void playInfantryDie(const mEnemy& e, const std::string& cannonline);
  static void playBigExplosion(const std::string& source);
  static void playEnemyRocketExplosion() { play("enemy_rocket_explo", 0.15f, Repeat::after(0.1f, 0.2f)); }
  static void playEnemyLightning(const mEnemy& en);
  static void playEnemySwarm(const mEnemy&) { play("boss_swarm_gun", 0.15f, Repeat::after(0.1f, 0.2f)); }
  static void playEnemyRocket(const mEnemy& e);
  static void playCapsuleFalling() {
    play(nextOf("falling_capsule_", 2, &SoundManager::capsule_fall_number), 0.2f, Repeat::after(0.15f, 0.2f));
  }
  static void playWalkerDropFalling() {
    play(nextOf("falling_big_capsule_", 2, &SoundManager::walkerdrop_fall_number), 0.2f,
         Repeat::after(0.15f, 0.2f));
  }
  static void playCapsuleLanding() { play("snd_capsule_landing", 0.4f, Repeat::atMost(1)); }
  static void playAirplaneShtopor() {
    play(nextOf("plane_falling_", 4, &SoundManager::airplane_shtopor), 0.25f, Repeat::after(0.15f, 0.2f));
  }
  static void playAirShipExplode() { play("big_explo_3", 0.5f); }
  static void playBossAirshipAlarm() { play("zeppelin_siren", 1); }
  static void playSileziaMove() { play(anyOf("silenzia_moves_", 6), 0.5f); }
  static void playSileziaStomp() { play(anyOf("silenzia_stomp_", 4), 0.5f); }
  static void playSileziaOpenGun() { play("boss_weapon_opens", 0.2f); }
  static void playSileziaCloseGun() { play("boss_weapon_closes", 0.1f); }
  static void playBaggerAppear() { play("bagger_appear", 0.2f); }

  // --- the interface
  static void playClickMM() { play("snd_click_MM", 0.1f); }
  static void playClick_1() { play("snd_click_1", 0.1f); }
  static void playClick_2() { play("snd_click_2", 0.1f); }
  static void playClick_3() { play("snd_click_3", 0.1f); }
  static void playClick_GetCannon() { play("snd_click_1", 0.2f); }
  static void playSelect() { play("click_select", 0.2f); }
  static void playCantSelect() { play("click_cannotselect", 0.2f); }
  static void playShowPopUp() { play("snd_show_popup", 1); }
  static void playDialogRadioPshhh() { play("radio_tuning_1.wav", 0.2f); }
  static void playClickBattle() { play("snd_click_battle", 0.2f); }
  static void playClickRepair() { play("snd_click_repair", 0.2f); }
  static void playBreakBox() { play("snd_break_box", 0.2f); }
  static void playBreakCannon() { play("dismantling", 0.4f); }
  static void playTrainMissionCityClick() { play("snd_click_trmission", 0.2f); }
  static void playShowUpgrades() { play("snd_show_upgrades", 0.8f); }
  static void playAddDetail() { play("upgrade_detail_1", 0.15f); }
  static void playUpgradeTurret() { play("upgrade_detail_3", 0.15f); }
  static void playClickTab() { play("arrow_slide_3", 0.4f); }
  static void playQuestComplete() { play("new_level_ed2", 0.15f); }
  static void playWindowPositive() { play("window_8", 0.2f); }
  static void playNewLevel() { play("new_level_ed1", 0.2f); }
  static void playOpenedZone() { play("openedzone", 0.2f); }
  static void playMapExploring() { play("map_exploring", 0.2f); }
  static void playChooseVictor() { play("snd_choose_victor", 0.2f); }
  static void playChooseElizabeth() { play("snd_choose_elizabeth", 0.2f); }
  static void playChooseVincent() { play("snd_choose_vincent", 0.2f); }
  static void playBuildCannon() { play("bying", 0.5f); }
  static void playClickQuestComplete() { play("snd_click_qcomplete", 0.2f); }
  static void playTrainDepart() { play(anyOf({"train_departing_2", "train_departing"}), 0.6f); }
  static void playTrainInCity() { play("train_departing_2", 0.6f, Repeat::after(0.15f, 0.15f)); }
  static void playClickMap() { play("snd_click_map", 0.2f); }
  static void playTakeCoin() { play("snd_buy", 0.2f); }
  static void playTakeEtherium() { play("snd_take_eth", 0.2f); }
  static void playConstruction() { play("construction", 0.2f); }
  static void playVictoryItemCreation() { play("victory_item_creation", 0.2f, Repeat::after(0.15f, 0.15f)); }
  static void playSpeedUp() { play("click_speedup", 0.2f); }
  static void playArmory() { play("snd_armory", 0.2f); }
  static void playTrainStation() { play("snd_trainstation", 0.2f); }
  static void playDistrict() { play("snd_district", 0.2f); }
  static void playLaboratory() { play("snd_labs", 0.2f); }
  static void playMansion() { play("snd_mansion", 0.2f); }
  static void playNotEnoughValues() { play("snd_no_money", 0.3f); }

 private:
  struct Cue;
  using Cues = std::vector<Cue>;

  static void play(const std::string& clip, float factor, const Repeat& rule = {});
  static void playShot(const Cues&, const std::string& cannon, bool isMegaShot);
  static void playEnemy(const Cues&, const mEnemy&);
  static void playJingle(const std::string& name, float scale);
  static std::string anyOf(const std::vector<std::string>& clips);
  static std::string anyOf(const std::string& prefix, int count);
  /// Numbered clips, in turn.
  static std::string nextOf(const std::string& prefix, int count, int SoundManager::*turn);
  AudioSource* sourceOf(std::string_view name) const;
};
