#pragma once
// The battle scene's driver: it sets the battle up by mission type, runs every frame in one fixed order, owns
// all battle models and answers where enemies are.
#include <deque>

#include "battle/rules/Model.hpp"
#include "engine/draw/effects.hpp"

class Background;
class BattlePrefabs;
class GameControl_battle;
class GeneratorIdea;
class GeneratorTemplateDescr;
class HCTargetPointController;
class HotKey;
class InputControl_battle;
class LevelChallengeInfo;
class LevelDecriptor;
class LocalizationControl;
class RadioGame;
class ScreensControl_battle;
class TowerCell;
class UIControl_battle;
class XMLNode;
class battleMainCamera;
class btut_Control;
class descr_Cannon;
class descr_Enemy;
class mBulletBase;
class mEnemy;
class mTower;
class vTower;

class Main_Battle : public Component {
 public:
  CLASS(Main_Battle, Component)
  using Enemies = std::vector<Ref<mEnemy>>;
  static constexpr int stepOrder = -50;

  STATIC(Ref<Main_Battle>, self);          ///< set in `created`; others read it from their `start` on
  static constexpr int time_modifier = 1;  ///< of the tower's landing and closing
  /// The battle clock: frame time but for PAUSE. States of animations are timed by it, also after days.
  STATIC(double, gametime) = 0;

  // --- the scene. What isn't authored is found by the object names the comments give.
  FIELD(bool, TEST_INFINITE_PARATROOPERS) = false;
  FIELD(bool, TEST_CHALLENGE) = false;
  FIELD(TextAsset, TEST_LOCALIZATION_ASSET);
  FIELD(Ref<BattlePrefabs>, prefabs);
  FIELD(Ref<ScreensControl_battle>, screenscontrol);
  FIELD(Ref<btut_Control>, tutorial_control);
  FIELD(Ref<RadioGame>, radioGame);
  FIELD(Ref<Particles>, dustparticle);
  FIELD(Ref<HCTargetPointController>, hc_target_points);
  FIELD(Ref<Background>, background);        ///< "background", from the scene before
  FIELD(Ref<vTower>, towerView);             ///< "Tower"
  STATE(Ref<battleMainCamera>, cameramain);  ///< "cameraMain"
  STATE(Ref<UIControl_battle>, uicontrol);   ///< "battle_ui"

  // --- the mission; none in a battle that was started by itself
  STATE(Ptr<LevelDecriptor>, leveldesc);
  STATE(Ptr<LevelChallengeInfo>, levelchallenge);
  Ptr<LocalizationControl> test_localization;
  STATE(int, mission_target) = 0;           ///< 1 holds out for a time, others destroy all waves
  STATE(double, mission_target_value) = 0;  ///< seconds to hold out

  // --- the battle's own documents
  STATE(std::vector<Ptr<descr_Enemy>>, enemyDescriptions);
  STATE(std::vector<Ptr<descr_Cannon>>, cannonDescriptions);
  STATE(std::vector<Ptr<GeneratorTemplateDescr>>, templateDescriptions);
  STATE(std::vector<Ptr<GeneratorIdea>>, ideasDescriptions);

  // --- the battle now
  STATE(bool, prepared) = false;               ///< set up; nothing steps before
  STATE(float, waiting_counter) = 0;           ///< seconds before the first step
  STATE(bool, first_update) = false;           ///< the tower has begun to land
  STATE(bool, battle_started) = false;         ///< the player has called the first wave
  STATE(bool, started_loading_level) = false;  ///< the battle is being left
  STATE(double, mission_time) = 0;             ///< seconds since the first wave was called
  STATE(double, curwave_time) = 0;             ///< seconds since the last assault began
  STATE(int, curwave_number) = 1;              ///< the wave of that assault
  STATE(bool, is_ms_unlocked) = false;         ///< guns gather steam for super shots
  STATE(bool, is_laser_unlocked) = false;      ///< the tower's eye may be used
  STATE(bool, TUTORIAL_ACTIVE) = false;        ///< a step of the battle tutorial is showing
  STATE(vec3, leftBound);   ///< lower left corner of the visible field; the camera moves both with its view
  STATE(vec3, rightBound);  ///< the same with x mirrored
  STATE(Enemies, enemies);  ///< in step order; sorted from far to near
  STATE(std::vector<Ref<mBulletBase>>, bullets);  ///< the player's and the enemies'
  STATE(Ref<mTower>, tower);                      ///< from the first step on
  STATE(Ptr<GameControl_battle>, gamecontrol);
  STATE(Ptr<InputControl_battle>, inputcontrol);

  // --- models
  /// A new model of class M, kept by the battle.
  template <class M, class... Args>
  Ref<M> make(Args&&... args) {
    return own(std::make_unique<M>(std::forward<Args>(args)...));
  }
  template <class M>
  Ref<M> own(std::unique_ptr<M> model) {
    Ref<M> ref = model.get();
    models_.push_back(std::move(model));
    return ref;
  }

  // --- set-up and restart
  void startBattle();           ///< by the first wave's icon
  void ResetLevel();            ///< after a defeat, behind the covered screen
  void removeBullets();         ///< after a victory nothing moves them, and they would hang in the air
  void StartLevelAfterReset();  ///< once the screen is clear again
  void handleHotKeys(const HotKey&);
  bool blocked_interactions() const { return started_loading_level; }

  // --- where enemies are. Found is who is alive, prepared, not invulnerable and inside the visible field.
  void registrateEnemy(mEnemy*);
  /// All whose boxes meet the circle. `only_air` leaves those that flak reaches.
  Enemies getAllInRadius(vec3 point, float radius, bool ignore_air = false, bool only_air = false) const;
  /// All whose aim point lies in the circle.
  Enemies getAllInRadiusApproximate(vec3 point, float radius) const;
  Enemies getAllEnemiesFromSide(std::string_view side) const;  ///< who stands at x = 0 belongs to both
  /// The nearest of one air class, strictly within the radius.
  Ref<mEnemy> getNearestInRadius(vec3 point, bool isAir, float radius, const Enemies& notInclude = {},
                                 const std::vector<std::string>& typeFilter = {}) const;
  Ref<mEnemy> getNearestInRadius(const mEnemy& start, float radius, const Enemies& notInclude) const;
  bool hasAliveEnemies() const;
  /// Gives every enemy its depth by the height of its feet. Call it after placing one.
  void sortZDepthEnemies(bool rearangeEnemies);
  bool isCellWasTargetedByRoy(const TowerCell*) const;  ///< a bug swarm is flying there

  int maximum_floors() const;  ///< usable rows of the tower: its floors + 1
  void shake(float power, float time);
  void shake(vec3 preshift, float power, float time);
  void destroyObject(Object* object) { world().destroy(object); }
  void pauseResumeEnemyAnimations(bool pause);
  void pauseResumeBulletEffects(bool pause);

  // --- look-ups by exact name or id; none when there is none
  Ptr<descr_Enemy> getEnemyDescriptionFromName(std::string_view name) const;
  Ptr<descr_Cannon> getCannonDescriptionFromName(std::string_view name) const;
  Ptr<descr_Cannon> getCannonDescriptionFromId(int id) const;
  Ptr<GeneratorTemplateDescr> getTemplateFromName(std::string_view name) const;
  Ptr<GeneratorIdea> getIdeaFromName(std::string_view name) const;

  void created() override;
  void start() override;
  void frame() override;

 private:
  // --- the parts of a frame
  template <class M>
  bool stepEach(std::vector<Ref<M>>& models);
  void retire(const Alive* model);
  void landTower();
  void updateMusic();
  void triggerTutorials();
  /// Fills all guns' steam; true when one that `canShowIt` stands in the right column.
  bool chargeCannons(bool (*canShowIt)(const descr_Cannon&));
  void setAllCannonsToMegaShot();
  void setAllCannonsToMegaShotWeakPoint();
  void callWaves();

  // --- the parts of the set-up
  void readDocuments();
  void initializeStartGameParameters(bool from_reset);
  void setUpMission();
  void setUpTest();
  void readLevel(const TextAsset&, bool isChallenge);
  void grantPermanentBonuses();
  void slowEnemies(bool on);
  void reportStart(bool from_reset) const;
  void fillSoundLibrary();
  void playBattleMusic();
  void clearMainArrays();
  const std::vector<Ptr<descr_Cannon>>& cannonModels() const;

  struct Retired {
    double until;  ///< on the battle clock
    std::unique_ptr<Alive> model;
  };
  std::vector<std::unique_ptr<Alive>> models_;
  std::deque<Retired> retired_;
};
