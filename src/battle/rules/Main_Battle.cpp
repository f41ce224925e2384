/*
 * Advances the battle by one frame at a time: input first, then the clocks, rules, tower,
 * tutorials and interface, and last the enemies and bullets. The state in gamecontrol decides how
 * far a frame gets, and since the steps may change it, it is read anew before each decision.
 * Models that finish leave their list at once, but stay in memory until the battle clock has
 * passed their time. The same clocks, with the zone, level and wave, start the tutorials, which in
 * turn block hot keys while they show.
 */
#include "battle/rules/Main_Battle.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/InputControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/weapons/bullets/mBulletBase.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "shell/input/HotKey.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(Main_Battle)

/// One step of each model that is in the list now. Those who have finished leave it at once; steps may add
/// models and sort the list. True when one has left.
template <class M>
bool Main_Battle::stepEach(std::vector<Ref<M>>& models) {
  bool anyLeft = false;
  // The loop runs over a copy, so a step may add to or sort the list without breaking the
  // iteration; what it adds gets its first step in the next frame.
  for (Ref<M> model : std::vector(models)) {
    world().attempt("battle", [&] { model->update(); });
    if (!model->onDelete) continue;
    world().attempt("battle", [&] { model->dispose(); });
    std::erase(models, model);
    // Comes after dispose() and the erase: it only moves the ownership, so references held
    // elsewhere stay valid for now.
    retire(model);
    anyLeft = true;
  }
  return anyLeft;
}

/// Models that have left are kept for a while: some still look at the enemy they have hit.
void Main_Battle::retire(const Alive* model) {
  static constexpr float seconds = 60;
  auto kept = std::find_if(models_.begin(), models_.end(), [&](auto& any) { return any.get() == model; });
  if (kept == models_.end()) return;
  // A model that leaves at 100 on the battle clock is kept until 160. All get the same 60 seconds,
  // so the front of the queue expires first and frame() needs to look only there.
  retired_.push_back({gametime + seconds, std::move(*kept)});
  models_.erase(kept);
}

void Main_Battle::frame() {
  if (!prepared) return;
  // The frame that uses up the counter still returns; the tower begins to land in the one after.
  if (waiting_counter > 0) {
    waiting_counter -= world().dt;
    return;
  }
  // Must precede everything below, as the tower is there only from the first step on.
  if (!first_update) landTower();

  world().attempt("battle input", [&] { inputcontrol->update(); });
  auto state = [&] { return gamecontrol->state; };
  if (state() != GameControl_battle::GAME_ENDED) updateMusic();
  // Input has already run, so it still works during PAUSE, while the battle clock and all below
  // stand still. ACTIVE_PAUSE passes here, but is stopped before the enemies and bullets.
  if (state() == GameControl_battle::PAUSE) return;

  // Health lost in the enemy and bullet steps below is noticed here in the next frame.
  if (state() == GameControl_battle::GAME && tower->health <= 0) screenscontrol->showDefeatScreen();
  gametime += world().dt;
  world().attempt("battle rules", [&] { gamecontrol->update(); });
  world().attempt("tower", [&] { tower->update(); });
  if (battle_started && state() == GameControl_battle::GAME) {
    mission_time += world().dt;
    curwave_time += world().dt;
  }
  if (leveldesc) triggerTutorials();
  world().attempt("battle interface", [&] { uicontrol->updateGUI(); });
  if (TUTORIAL_ACTIVE) world().attempt("battle tutorial", [&] { tutorial_control->update(); });

  if (state() != GameControl_battle::GAME) return;
  bool enemyLeft = stepEach(enemies);
  stepEach(bullets);
  // Depth follows the place in the list, so a departure shifts those behind it. Sorting waits for
  // the bullets' step because it also sets the depth of bullets.
  if (enemyLeft) sortZDepthEnemies(true);
  while (!retired_.empty() && retired_.front().until < gametime) retired_.pop_front();
}

void Main_Battle::landTower() {
  if (!towerView) towerView = world().named("Tower")->get<vTower>();
  towerView->initialize();
  towerView->initializeStartGameParameters();
  towerView->landTower();
  first_update = true;
  log("First update");
}

// --- tutorials that begin at a moment of a mission ---------------------------------------------------

void Main_Battle::triggerTutorials() {
  using Level = LevelDecriptor;
  auto& tutorial = *tutorial_control;
  /// The mission, and the wave when that matters; `level` -1 is any.
  auto is = [&](int zone, int level, Level::Type type, int wave = 0) {
    // Wave 0 stands for any wave. The type has to match too, since story and random points of a
    // zone number their levels separately. TUTORIAL_ACTIVE is read at each call, so a tutorial
    // that starts on one line below holds back the next ones in the same frame.
    return !TUTORIAL_ACTIVE && leveldesc->zoneId == zone && (level < 0 || leveldesc->levelId == level) &&
           leveldesc->type == type && (!wave || curwave_number == wave);
  };
  if (mission_time >= 7 && is(0, 0, Level::Story)) tutorial.onTrigger("hand1start");
  if (curwave_time >= 5 && is(0, 0, Level::Story, 2)) tutorial.onTrigger("hand2start");
  if (curwave_time >= 15 && is(0, 1, Level::Story, 3) && !tutorial.isSSTutorialInvoked())
    setAllCannonsToMegaShot();
  if (curwave_time >= 20 && is(1, 0, Level::Story, 5) && !tutorial.isTowerTutorialFinished()) {
    // Unlocked before the trigger, so the eye can already be used when the tutorial begins.
    is_laser_unlocked = true;
    tutorial.onTrigger("tower_start");
  }
  if (curwave_time >= 15 && is(1, 1, Level::Story, 6) && !tutorial.isVictorTutorialFinished())
    tutorial.onTrigger("victor_start");
  if (curwave_time >= 15 && is(2, -1, Level::Challenge, 1) && !tutorial.isWPTutorialInvoked())
    setAllCannonsToMegaShotWeakPoint();
  if (curwave_time >= 15 && is(3, 0, Level::Story, 7) && !tutorial.isElizabethTutorialFinished())
    tutorial.onTrigger("elizabeth_start");
  if (curwave_time >= 11 && is(4, 1, Level::Story, 5) && !tutorial.isVorTutorialFinished())
    tutorial.onTrigger("vor_start");
}

bool Main_Battle::chargeCannons(bool (*canShowIt)(const descr_Cannon&)) {
  bool standsRight = false;
  for (auto& cannon : tower->cannons) {
    // Every gun is filled, wherever it stands; the column, the movement and canShowIt affect only
    // the result.
    cannon->energyCharge = cannon->description->energyMax;
    standsRight |=
        cannon->cell && cannon->cell->col == 2 && !cannon->moving && canShowIt(*cannon->description);
  }
  return standsRight;
}

void Main_Battle::setAllCannonsToMegaShot() {
  bool ready = chargeCannons([](const descr_Cannon& cannon) { return cannon.isMC(); });
  // With a fitting gun in the right column the shot is shown directly. Otherwise the hand tutorial
  // is tried first, and the shot follows at once only if that trigger returns false.
  if (ready || !tutorial_control->onTrigger("hand_before_ss"))
    tutorial_control->onTrigger("cannon_mega_shot");
  is_ms_unlocked = true;
}

void Main_Battle::setAllCannonsToMegaShotWeakPoint() {
  // Works like setAllCannonsToMegaShot(), but looks for isPC() guns and leaves is_ms_unlocked
  // alone.
  bool ready = chargeCannons([](const descr_Cannon& cannon) { return cannon.isPC(); });
  if (ready || !tutorial_control->onTrigger("hand_before_weakpoint"))
    tutorial_control->onTrigger("cannon_weakpoint");
}

// --- keys -------------------------------------------------------------------------------------------

void Main_Battle::handleHotKeys(const HotKey& key) {
  // PAUSE is let through, so that "return" can also close the options again.
  if (!gamecontrol || gamecontrol->state == GameControl_battle::BEFORE_GAME ||
      gamecontrol->state == GameControl_battle::GAME_ENDED)
    return;
  if (!cameramain->camera_initialized || cameramain->isMoving() || TUTORIAL_ACTIVE) return;
  if (key.action == "space") {
    callWaves();
  } else if (key.action == "return") {
    auto options = screenscontrol->optionsScreen;
    // A screen that is still hiding ignores the key, so a quick second press neither resumes twice
    // nor reopens it.
    if (gamecontrol->state == GameControl_battle::ACTIVE_PAUSE || options->hiding) return;
    if (options->shown)
      options->onResumeClick();
    else
      screenscontrol->showOptions();
  } else {
    uicontrol->handleHotKey(key);
  }
}

void Main_Battle::callWaves() {
  auto left = uicontrol->wave_icon_left, right = uicontrol->wave_icon_right;
  if (!gamecontrol->takesOrders() || (!left->shown && !right->shown)) return;
  // Played once, even when both icons are up and two waves start.
  SoundManager::playCallWave();
  if (left->shown) left->deleteIconAndStartWave();
  if (right->shown) right->deleteIconAndStartWave();
}
