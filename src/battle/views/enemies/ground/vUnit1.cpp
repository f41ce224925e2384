/*
 * Plays soldiers' states as sprite clips, with clipOf turning a state into the clip's name. The
 * lookup is virtual and passes down through the classes: vUnit3 changes what vUnit1 returns, and
 * vUnit1 changes what vEnemySpriteAnim is asked for. The thrown launcher is an object of its own
 * that fades and then destroys itself.
 */
#include "battle/views/enemies/ground/vUnit1.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "engine/scene/library.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/SpriteToAlpha.hpp"

REGISTER(vUnit1)
REGISTER(vUnit3)
REGISTER(vUnit3Bazooka)

std::vector<std::string> vUnit1::neededStates() const {
  std::vector<std::string> states = {"Idle",         "Walk",       "Fire",        "Death1",
                                     "Death2",       "DeathSaw1",  "DeathSaw2",   "DeathBoom1",
                                     "DeathBoom1FW", "DeathBoom2", "DeathBoom2FW"};
  if (model->description->name == "Unit2") states.insert(states.end(), {"Fly", "Land"});  // out of the digger
  return states;
}

void vUnit1::playAnimation(const std::string& state) {
  if (state.starts_with("Death")) onDeath();
  anim->play(clipOf(state));
}

// "FW" flies to the right. That is forward only for those who look there.
std::string vUnit1::clipOf(const std::string& state) const {
  // A negative x scale mirrors the picture, so the two boom clips trade places: looking left,
  // "DeathBoom1FW" asks for "DeathBoom1", and "DeathBoom1" for "DeathBoom1FW".
  bool looksLeft = object->scale().x < 0;
  if (!looksLeft || !state.starts_with("DeathBoom")) return vEnemySpriteAnim::clipOf(state);
  bool forward = state.ends_with("FW");
  return vEnemySpriteAnim::clipOf(forward ? state.substr(0, state.size() - 2) : state + "FW");
}

// --- the rocket soldier -----------------------------------------------------------------------------

void vUnit3::initialize(mEnemy* enemy) {
  vUnit1::initialize(enemy);
  need(rocket_position && bazooka_position, "'rocket_position' or 'bazooka_position'");
  // A negative frame turns into a huge size_t and fails this check too.
  need(size_t(rocket_frame) < library().clip(clipOf("Fire"))->frames.size(),
       "'rocket_frame' within its shot");
}

std::string vUnit3::clipOf(const std::string& state) const {
  std::string clip = vUnit1::clipOf(state);
  // Needs "Unit3" in the clip's name: find would else give npos and replace would throw.
  return state.starts_with("Death") ? clip.replace(clip.find("Unit3"), 5, "Unit2") : clip;
}

bool vUnit3::hasReachedRocketFrame() const {
  // At or past the frame, so a picture skipped by a long step is not missed.
  return anim->current() == clipOf("Fire") && anim->frameIndex() >= rocket_frame;
}

void vUnit3::createRocketBazooka() {
  auto thrown = model->level->prefabs->createEffect("Unit3Bazooka");
  thrown->setPos(bazooka_position->pos());
  thrown->setScale(object->scale());
}

void vUnit3Bazooka::start() { alphatween->hide(); }
void vUnit3Bazooka::frame() {
  if (alphatween->invisible()) world().destroy(object);
}
