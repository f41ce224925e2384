#pragma once
// Makes everything the battle shows, from templates that are found by name:
//
//   enemies   enemy_<name of the enemy>, and enemy_<name>_left where the left side looks different
//   guns      gun_<name of the cannon model>
//   bullets   the names in BattlePrefabs.cpp, bullet_mc and so on
//   effects   effect_<name the callers use>
//
// A kind without a template gives none and an error in the log.
#include "engine/engine.hpp"

class Main_Battle;
class gameEffect;

class BattlePrefabs : public Component {
 public:
  CLASS(BattlePrefabs, Component)
  // --- documents
  FIELD(TextAsset, enemyDescriptions);
  FIELD(TextAsset, cannonDescriptions);
  FIELD(TextAsset, templateDescriptions);
  FIELD(TextAsset, ideasDescriptions);
  FIELD(std::vector<TextAsset>, levels);  ///< the first is played by a battle that was started by itself

  // --- templates with a name of their own, see createView
  FIELD(const Template*, prefabTowerDrones) = nullptr;
  FIELD(const Template*, prefabTowerCell) = nullptr;
  FIELD(const Template*, prefabWaveIcon) = nullptr;
  FIELD(const Template*, ammo_prefab) = nullptr;
  FIELD(const Template*, ammo_hcec_prefab) = nullptr;
  FIELD(const Template*, electrowave) = nullptr;
  FIELD(const Template*, electrowave_bullet_view) = nullptr;
  FIELD(const Template*, vor_rocket_view) = nullptr;
  FIELD(const Template*, arrowpath) = nullptr;
  FIELD(const Template*, arrowpimp) = nullptr;
  FIELD(const Template*, eye_line) = nullptr;
  FIELD(const Template*, eye_bztarget) = nullptr;
  FIELD(const Template*, wp_graphics) = nullptr;
  FIELD(const Template*, wp_cross) = nullptr;
  FIELD(const Template*, backCloud) = nullptr;
  FIELD(const Template*, singlepixel) = nullptr;
  FIELD(const Template*, ememies_parts) = nullptr;  ///< the enemies' life bar
  FIELD(const Template*, damageNumber) = nullptr;
  FIELD(Ref<Object>, uicover);  ///< the interface's parent of damage numbers

  // Without a parent, effects and named views stand beside this factory; bullets, guns and enemies at the
  // top.
  /// The shell of a cannon model, or one of the fixed ids: 101 plasma, 102 bug swarm, 104 artillery, 250
  /// child rocket, 450 and 451 meteo strike on ground and air. None for ids that have no shell.
  Ref<Object> createBulletView(int id, bool megaShot);
  /// A one-shot effect; a name nobody knows gives "explodeAir1".
  Ref<Object> createEffect(std::string_view name, Object* parent = nullptr);
  /// The same, placed in the world.
  Ref<gameEffect> showEffect(std::string_view name, vec3 at);
  /// One of the three in the air or on the ground: "explodeAir", "explodeGround".
  Ref<gameEffect> showExplosion(const std::string& where, vec3 at);
  Ref<Object> createEnemyPart(std::string_view name, Object* parent = nullptr);  ///< always the life bar
  Ref<Object> createCannonView(int id);
  Ref<Object> createEnemyView(int id, std::string_view side, Object* parent = nullptr);
  Ref<Object> createView(std::string_view name, Object* parent = nullptr);

 private:
  Ref<Object> spawnBeside(const Template*, Object* parent);
};
