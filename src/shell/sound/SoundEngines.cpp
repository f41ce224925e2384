/*
 * Keeps the engine loops of a battle in step with the enemies on the field. In the GAME state each
 * frame sets the loops' volume from the player's setting, and run starts or stops a loop by
 * whether one living enemy of its kind is found. In any other state the loops are paused and the
 * enemies are not looked at.
 */
#include "shell/sound/SoundEngines.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(SoundEngines)

void SoundEngines::frame() {
  bool running = level->gamecontrol->state == GameControl_battle::GAME;
  for (auto& engine : {airplaneEngine, heliEngine, carEngine, tankEngine}) {
    if (running)
      engine->volume = Utilities::soundVol * 0.2f;
    else
      engine->pause();
  }
  if (!running) return;
  static const std::vector<std::string> rotors = {"Hopter", "Heavy_Hopter", "Boss_Airship"}, cars = {"Car"},
                                        tanks = {"Tank1", "Tank2", "RoundTank1", "RoundTank2", "RoundTank3"};
  run(*heliEngine, rotors, Always);
  run(*carEngine, cars, Driving);
  run(*tankEngine, tanks, Driving);
}

void SoundEngines::run(AudioSource& engine, const std::vector<std::string>& machines, When when) const {
  bool heard = std::ranges::any_of(level->enemies, [&](auto& enemy) {
    return enemy && enemy->alive() && (when == Always || enemy->moving) &&
           std::ranges::count(machines, enemy->description->name);
  });
  // play is called only on a loop that is not playing, so the clip is not begun anew on every
  // frame.
  if (!heard)
    engine.stop();
  else if (!engine.isPlaying())
    engine.play();
}
