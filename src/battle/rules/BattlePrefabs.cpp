/*
 * Turns the ids and names used by the battle's rules into objects spawned from templates. Bullets
 * are looked up in a table of id ranges, guns and enemies by the name in their description,
 * effects by a prefixed name, and the remaining views through a map onto this component's own
 * fields.
 */
#include "battle/rules/BattlePrefabs.hpp"

#include <array>

#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(BattlePrefabs)

/// The template for shells of these ids, and for those of their super shots.
struct Shell {
  // Both ends belong to the range.
  int first, last;
  const char *normal, *megaShot;
};
// Searched from the top, and the first range that holds the id wins, so a single id must stand
// above the wider range around it. Id 9 gives bullet_sc3 because its row comes before 6 to 10,
// while 8 falls through to bullet_sc; in the same way 31 must stay above 30 to 32.
static constexpr Shell shells[] = {
    {0, 5, "bullet_mc", "bullet_mc_ss"},
    {9, 9, "bullet_sc3", "bullet_sc3_ss"},
    {11, 11, "bullet_sc3", "bullet_sc3_ss"},
    {6, 10, "bullet_sc", "bullet_sc_ss"},
    {15, 15, "bullet_ec3", "bullet_ec3_ss"},
    {17, 17, "bullet_ec3", "bullet_ec3_ss"},
    {12, 16, "bullet_ec", "bullet_ec"},
    {21, 21, "bullet_hc3", "bullet_hc_ss"},
    {23, 23, "bullet_hc3", "bullet_hc_ss"},
    {18, 22, "bullet_hc", "bullet_hc_ss"},
    {24, 27, "bullet_pc", "bullet_pc"},
    {28, 28, "bullet_rc0", "bullet_rc0_ss"},
    {29, 29, "bullet_rc1", "bullet_rc1_ss"},
    {31, 31, "bullet_rc31", "bullet_rc1_ss"},
    {33, 33, "bullet_rc32", "bullet_rc32_ss"},
    {30, 32, "bullet_rc2", "bullet_rc2_ss"},
    {38, 41, "bullet_lc", "bullet_lc"},
    {101, 101, "bullet_plasma", "bullet_plasma"},
    {102, 102, "bullet_swarm", "bullet_swarm"},
    {103, 103, "bullet_plasma", "bullet_plasma"},  // fired by nobody, nor is 222
    {104, 104, "bullet_artillery", "bullet_artillery"},
    {222, 222, "bullet_hc", "bullet_hc"},
    {250, 250, "bullet_rc_child", "bullet_rc_child"},
    {450, 450, "bullet_wc_ground", "bullet_wc_ground"},
    {451, 451, "bullet_wc_air", "bullet_wc_air"},
};

Ref<Object> BattlePrefabs::createBulletView(int id, bool megaShot) {
  for (auto& shell : shells)
    if (id >= shell.first && id <= shell.last) return world().spawn(megaShot ? shell.megaShot : shell.normal);
  // Ids between the ranges end here, 34 to 37 for example, so callers have to expect null.
  return nullptr;
}

Ref<Object> BattlePrefabs::createEffect(std::string_view name, Object* parent) {
  // Damage numbers belong to the interface, so the parent passed in is ignored for them.
  if (name == "damageNumber") return world().spawn(damageNumber, uicover);
  const Template* effect = library().find("effect_" + std::string(name));
  return spawnBeside(effect ? effect : library().find("effect_explodeAir1"), parent);
}

Ref<gameEffect> BattlePrefabs::showEffect(std::string_view name, vec3 at) {
  auto effect = createEffect(name);
  effect->setPos(at);
  return effect->get<gameEffect>();
}

Ref<gameEffect> BattlePrefabs::showExplosion(const std::string& where, vec3 at) {
  // The number completes the template's name: "explodeAir" and 2 ask for effect_explodeAir2.
  return showEffect(where + std::to_string(Utilities::randomInt(1, 4)), at);
}

Ref<Object> BattlePrefabs::createEnemyPart(std::string_view, Object* parent) {
  return spawnBeside(ememies_parts, parent);
}

Ref<Object> BattlePrefabs::createCannonView(int id) {
  auto model = Main_Battle::self->getCannonDescriptionFromId(id);
  // Without a description the id takes the place of the name, so an unknown model 7 asks for
  // gun_7.
  return world().spawn("gun_" + (model ? model->name : std::to_string(id)));
}

Ref<Object> BattlePrefabs::createEnemyView(int id, std::string_view side, Object* parent) {
  auto& kinds = Main_Battle::self->enemyDescriptions;
  auto kind = std::find_if(kinds.begin(), kinds.end(), [&](auto& enemy) { return enemy->id == id; });
  std::string name = "enemy_" + (kind == kinds.end() ? std::to_string(id) : (*kind)->name);
  // Any side but "right" counts as left. The suffix is added only if such a template exists;
  // otherwise both sides share the plain one.
  if (side != "right" && library().find(name + "_left")) name += "_left";
  return world().spawn(name, parent);
}

Ref<Object> BattlePrefabs::createView(std::string_view name, Object* parent) {
  // The map holds pointers to members, not the templates themselves. It is built once, yet each
  // call reads the field of the instance it is made on, so a later battle's factory gets its own
  // templates.
  static const std::map<std::string_view, const Template* BattlePrefabs::*> views = {
      {"towercell", &BattlePrefabs::prefabTowerCell},
      {"waveicon", &BattlePrefabs::prefabWaveIcon},
      {"arrowpath", &BattlePrefabs::arrowpath},
      {"arrowpimp", &BattlePrefabs::arrowpimp},
      {"eye_line", &BattlePrefabs::eye_line},
      {"eye_bztarget", &BattlePrefabs::eye_bztarget},
      {"backCloud", &BattlePrefabs::backCloud},
      {"test", &BattlePrefabs::singlepixel},
      {"electrowave", &BattlePrefabs::electrowave},
      {"electrowave_bullet_view", &BattlePrefabs::electrowave_bullet_view},
      {"ammo", &BattlePrefabs::ammo_prefab},
      {"ammo_hcec", &BattlePrefabs::ammo_hcec_prefab},
      {"wp_graphics", &BattlePrefabs::wp_graphics},
      {"wp_cross", &BattlePrefabs::wp_cross},
      {"vor_bullet_view", &BattlePrefabs::vor_rocket_view},
  };
  auto found = views.find(name);
  // A name missing from the map gives null and spawns nothing, unlike an effect, which has a
  // fallback.
  return found == views.end() ? nullptr : spawnBeside(this->*found->second, parent);
}

Ref<Object> BattlePrefabs::spawnBeside(const Template* view, Object* parent) {
  return world().spawn(view, parent ? parent : object->parent());
}
