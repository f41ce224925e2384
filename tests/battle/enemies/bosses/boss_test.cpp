/*
 * Plays the bosses in simulated battles and checks how they arrive, move, fire, break and die. The
 * first two tests run whole missions through BattleGame; the others put one boss on a bare field
 * with boss(), push the clock on with seconds() or secondsUntil(), and read the model and its view
 * directly. Damage is mostly dealt by hand, through explode() on a weak point or destroy() on an
 * enemy, so that a test picks the exact moment. Weak points are addressed by their index in the
 * view's list, so the order of that list matters here.
 */
#include "battle/enemies/bosses/mEnemyBossAirship.hpp"
#include "battle/enemies/bosses/mEnemyBossBagger.hpp"
#include "battle/enemies/bosses/mEnemyBossEgg.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/fixture.hpp"
#include "battle/enemies/ground/mEnemyRobotBagger.hpp"
#include "battle/player.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/bosses/vBossBagger.hpp"
#include "battle/views/enemies/vEnemyPlanks.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/fixture.hpp"
#include "gamedata/Constants.hpp"
#include "shell/input/HotKey.hpp"

using Bosses = EnemyBattle;

// The tower gets a million points so that a long test isn't cut short by a lost battle. The cast
// yields null if the named enemy is of another class than Boss.
template <class Boss>
static Ref<Boss> boss(EnemyBattle& game, const std::string& name, vec2 at) {
  game.battle->tower->health = 1e6f;
  return dynamic_cast<Boss*>(game.add(name, at).get());
}
// Kills without a shot, so neither armour nor weak points have a say. Callers that walk over the
// battle's enemies while using it do so on a copy of the list.
static void destroy(mEnemy& enemy) {
  enemy.health = 0;
  enemy.die();
}

// --- their missions ---------------------------------------------------------------------------------

/// Everybody falls as he comes, but the boss, who has a minute. Then its death must win the battle.
TEST(Bosses, EndTheirMissionsByTheirDeath) {
  struct Mission {
    int zone, level;
    std::string boss;
  };
  // Only the first element names its type; the bare braces after it are converted to the same one.
  for (auto& mission : {Mission{5, 1, "Boss_Silezia"},
                        {9, 3, "Boss_Airship"},
                        {12, 3, "Boss_Bagger"},
                        {14, 15, "Boss_Egg"}}) {
    SCOPED_TRACE(mission.boss);
    BattleGame game(1);
    game.learned = true;
    game.start(game.mission(mission.zone, mission.level), {{"mc0", 2, 0}, {"mc0", 2, 2}});
    Ref<mEnemy> boss;
    float lived = 0;
    // The limit of 900 turns, a second each, turns a battle that never ends into a failure instead
    // of a hang.
    for (int second = 0; second < 900 && !game.isOver(); ++second) {
      // The tower is made whole every second, so that the outcome depends on the boss and not on
      // what got through to the tower.
      game.battle().tower->health = game.battle().tower->maxHealth;
      game.battle().handleHotKeys({"space"});
      // This is a copy, because deaths may change the battle's own list during the loop.
      auto enemies = game.battle().enemies;
      for (auto& enemy : enemies)
        if (enemy->description->name == mission.boss)
          boss = enemy;
        else if (enemy->alive())
          destroy(*enemy);
      // The count runs only once the boss has been seen, and the old value is compared: turns 0 to
      // 59 pass, the next one kills and leaves 61. That is why more than 60 proves below that the
      // boss was really destroyed here.
      if (boss && lived++ == 60) destroy(*boss);
      game.seconds(1);
    }
    ASSERT_TRUE(boss);
    EXPECT_GT(lived, 60);
    EXPECT_TRUE(game.isOver());
    EXPECT_GT(game.battle().tower->health, 0);
    EXPECT_EQ(game.errors(), "");
  }
}

TEST(Bosses, LeaveNothingBehindAtARestart) {
  for (auto [zone, level] : {std::pair{5, 1}, {9, 3}, {12, 3}, {14, 15}}) {
    SCOPED_TRACE(zone);
    BattleGame game(1);
    game.learned = true;
    game.start(game.mission(zone, level), {{"mc0", 2, 0}, {"mc0", 2, 2}});
    auto& battle = game.battle();
    game.skipToLastWave();
    battle.handleHotKeys({"space"});
    // Without this the boss could win during the 25 seconds that follow, and the restart would
    // begin from a lost battle.
    battle.tower->health = 1e6f;
    game.seconds(25);
    // The boss must be there before the reset, or finding no enemies afterwards would prove
    // nothing.
    ASSERT_TRUE(game.w.first<vBoss>());
    battle.ResetLevel();
    battle.StartLevelAfterReset();
    game.seconds(3);
    // This asks for any enemy view, not just a boss's, so escorts and rockets that outlive the
    // reset are caught as well.
    EXPECT_FALSE(game.w.first<vEnemy>());
    EXPECT_EQ(battle.cameramain->currentwaveposition(), 0);
    EXPECT_EQ(game.errors(), "");
  }
}

// --- their sore spots -------------------------------------------------------------------------------

/// A super shot breaks only those of an enemy whose body it meets.
TEST(Bosses, AreMetByTheSuperShotsAtTheirSoreSpots) {
  static constexpr uint32_t lightning = 4;
  for (auto& [name, at] : {std::pair<std::string, vec2>{"Boss_Silezia", {900, -600}},
                           {"Boss_Airship", {800, -150}},
                           {"Boss_Bagger", {3600, 240}},
                           {"Boss_Egg", {1150, 100}}}) {
    Bosses game;
    auto big = boss<mEnemy>(game, name, at);
    game.seconds(20);  // the digger's guns have come up
    for (auto& spot : big->view->weakpoints) {
      // The radius of the burst depends on the gun that the spot answers to: lightning has its
      // own, all others share the splash radius.
      float burst =
          spot->attack_type == lightning ? Constants::EC_MEGASHOT_RADIUS : Constants::RC_SPLASH_DAMAGE_RADIUS;
      // A circle of that radius around the spot has to touch one of the boss's boxes. If a spot is
      // moved away from the body, or a box is made smaller, this is where it shows.
      EXPECT_TRUE(big->isIntersectWithCircle(spot->object->pos().xy(), burst)) << name << " " << spot->id;
    }
  }
}

// --- their rockets ----------------------------------------------------------------------------------

TEST(Bosses, FireTheirSalvosInTime) {
  struct Case {
    std::string name;
    vec2 at;
    size_t rockets;
    float seconds;
  };
  // The time runs from the first rocket to the last, so there is one gap fewer than rockets: 12 in
  // 1.1 seconds means 11 gaps of 0.1, and 30 in 5.8 seconds means 29 gaps of 0.2.
  for (auto& [name, at, rockets, seconds] : {Case{"Boss_Silezia", {900, -600}, 12, 1.1f},
                                             {"Boss_Airship", {800, -150}, 30, 5.8f},
                                             {"Boss_Bagger", {3600, 240}, 12, 1.1f}}) {
    Bosses game;
    boss<mEnemy>(game, name, at);
    // Names are gathered rather than living rockets counted, since the first may be gone before
    // the last is launched. Each enemy's name carries a running number, so no two rockets fall
    // together.
    std::set<std::string> seen;
    auto launched = [&] {
      for (auto& enemy : game.battle->enemies)
        if (enemy->description->name == "Rocket") seen.insert(enemy->vname);
      return seen.size();
    };
    ASSERT_TRUE(game.secondsUntil([&] { return launched() > 0; }, 150)) << name;
    float first = Main_Battle::gametime;
    // The count must be met exactly; should it jump past the number between two looks, the wait
    // runs out and the test fails.
    ASSERT_TRUE(game.secondsUntil([&] { return launched() == rockets; }, 10)) << name;
    EXPECT_NEAR(Main_Battle::gametime - first, seconds, 0.01f) << name;
  }
}

// --- the airship ------------------------------------------------------------------------------------

TEST(Bosses, AirshipDivesWhenABoilerBurstsWhileItCanSteer) {
  struct Case {
    std::vector<size_t> breaks;  // 0 and 1 engines, 2 and 3 boilers, 4 the gun
    bool dives;
  };
  // A burst boiler starts the dive as long as one engine is left: {0, 2} dives, {0, 1, 2} has lost
  // both engines first and doesn't. Engines and gun alone, as in the last case, never start it.
  for (auto& [breaks, dives] : {Case{{0, 1, 2}, false}, {{0, 2}, true}, {{2}, true}, {{4, 0, 1}, false}}) {
    Bosses game;
    auto airship = boss<mEnemyBossAirship>(game, "Boss_Airship", {800, -150});
    for (auto point : breaks) {
      airship->view->weakpoints[point]->explode();
      // A short pause lets each break take effect before the next, as the order decides the
      // outcome.
      game.seconds(0.1f);
    }
    EXPECT_EQ(airship->inDeathToTower, dives);
    game.seconds(15);
    // The tower has a million points, so within 15 seconds only the crash itself can bring it
    // down.
    EXPECT_EQ(game.battle->tower->health <= 0, dives);
  }
}

TEST(Bosses, AirshipShotDownInItsDiveSparesTheTower) {
  // Three moments of the same dive, from just begun to well under way.
  for (float later : {0.5f, 2.5f, 3.2f}) {
    Bosses game;
    auto airship = boss<mEnemyBossAirship>(game, "Boss_Airship", {800, -150});
    auto tank = game.add("Tank1", {900, -560});
    airship->view->weakpoints[2]->explode();
    game.seconds(later);
    // Guards the case itself: a dive that had already ended by then would make the checks below
    // meaningless.
    ASSERT_TRUE(airship->inDeathToTower && airship->alive()) << later;
    destroy(*airship);
    // Being no longer alive() comes at once, while isDead() is waited for until the wreck has come
    // to its end.
    EXPECT_TRUE(game.secondsUntil([&] { return airship->isDead(); }, 15));
    // Nothing here destroys the tank by hand, so its death shows that the wreck still does harm
    // where it falls.
    EXPECT_FALSE(tank->alive());
    EXPECT_GT(game.battle->tower->health, 0);
  }
}

// --- the striding tower -----------------------------------------------------------------------------

TEST(Bosses, SileziaGetsOnOnlyWhileAFootIsInTheAir) {
  Bosses game;
  auto tower = boss<mEnemy>(game, "Boss_Silezia", {900, -600});
  // In its first 1.6 seconds it doesn't get on at all.
  game.seconds(1.6f);
  EXPECT_FLOAT_EQ(tower->getPosition().x, 900);
  game.seconds(12.2f);
  // It walks to the left, so its speed is negative and is turned round here. Of the 13.8 seconds
  // gone by, only these four stretches, 5.666 seconds together, may carry it on; the tolerance is
  // a tenth of a second's walk.
  float speed = -tower->speed.x, inTheAir = 1.332f + 1.334f + 1.333f + 1.667f;
  EXPECT_NEAR(tower->getPosition().x, 900 - speed * inTheAir, speed * 0.1f);
}

TEST(Bosses, SileziaStrikesOnAfterAHitOnASoreSpot) {
  for (bool duringABlow : {true, false}) {
    Bosses game;
    auto verger = boss<mEnemy>(game, "Boss_Silezia", {490, -600});
    // A negative attackcounter marks a blow under way. The two passes thus hit the spot once in
    // the middle of a blow and once between two.
    auto isTheMoment = [&] { return verger->fighting && (verger->attackcounter < 0) == duringABlow; };
    ASSERT_TRUE(game.secondsUntil(isTheMoment));
    auto spot = verger->view->weakpoints[0];
    spot->getHitByBullet(*game.shot(1, spot->attack_type));
    ASSERT_TRUE(game.secondsUntil([&] { return spot->isFinished(); }, 10));
    float health = game.battle->tower->health;
    game.seconds(20);
    // Four full blows within 20 seconds show that the break only interrupted the attack and didn't
    // leave it stuck.
    EXPECT_GE(health - game.battle->tower->health, 4 * verger->attack) << duringABlow;
  }
}

// --- the digger -------------------------------------------------------------------------------------

/// Each shot leaves as its barrel recoils, from wherever the digger has driven up. A broken gun is silent.
TEST(Bosses, BaggerFiresAtTheMomentsOfItsClips) {
  // The second value is the index of the gun to break, with -1 for none. The windows differ in
  // shape, as the place where the digger stops may depend on the width of the view.
  for (auto [window, broken] : {std::pair{vec2{1280, 720}, -1}, {{1024, 768}, 0}, {{2560, 1080}, 1}}) {
    SCOPED_TRACE(window.x);
    Bosses game;
    // The step comes after the new size, so that the camera takes it up before it is moved. The
    // zero point is then shifted by the same wave, and the digger is placed relative to the basic
    // one.
    Camera::pixels = window;
    game.step();
    game.battle->cameramain->moveToSingleWave(1);
    wPlatoon::zeroPoint += battleMainCamera::single_wave_shift_border;
    auto digger = boss<mEnemyBossBagger>(game, "Boss_Bagger", {wPlatoon::basic_zero_point + 3200, 240});
    auto& view = dynamic_cast<vBossBagger&>(*digger->view);
    if (broken >= 0) view.guns[size_t(broken)]->weakpoint->explode();
    // Six turns over four guns make the order 0, 1, 2, 3, 0, 1, so the return to the first gun is
    // covered, and a broken gun 0 or 1 is met twice.
    for (size_t turn = 0; turn < 6; ++turn) {
      auto& gun = *view.guns[turn % 4];
      SCOPED_TRACE(gun.animation_name);
      ASSERT_TRUE(game.secondsUntil([&] { return view.isFiring() && &view.getPreviousGun() == &gun; }, 90));
      // A gun fires either bullets or rockets, so the sum serves for both. The loop below relies
      // on the counters starting from zero at each turn.
      auto shots = [&] { return size_t(digger->cur_bullet_index + digger->rocket_launched); };
      // A broken gun still has its turn and its clip; it is only the shots that must stay away.
      if (gun.broken()) {
        EXPECT_FALSE(game.secondsUntil([&] { return shots() > 0; }, 3));
        continue;
      }
      for (size_t shot = 0; shot < gun.bullet_times.size(); ++shot) {
        ASSERT_TRUE(game.secondsUntil([&] { return shots() > shot; }, 20));
        // The position in the playing clip is compared with the time authored for this shot, with
        // some room for the length of a step.
        EXPECT_NEAR(view.request.played(), gun.bullet_times[shot], 0.04);
      }
    }
  }
}

TEST(Bosses, BaggerStandsStillWhileASoreSpotBreaksAndThenGoesOn) {
  for (bool duringAShot : {false, true}) {
    Bosses game;
    auto digger = boss<mEnemyBossBagger>(game, "Boss_Bagger", {3600, 240});
    auto& view = dynamic_cast<vBossBagger&>(*digger->view);
    // The digger either drives or stands while a clip plays: the first pass waits for it to be
    // moving, the second for it to stand.
    ASSERT_TRUE(game.secondsUntil([&] { return view.isFiring() && digger->moving != duringAShot; }));
    // The status is set by hand, without a hit, so that the test decides how long the break lasts.
    digger->setWeakPointAnimationStatus(true);
    float x = digger->getPosition().x;
    game.seconds(1);
    EXPECT_FLOAT_EQ(digger->getPosition().x, x);
    digger->setWeakPointAnimationStatus(false);
    int shots = digger->shots_proceeded;
    EXPECT_TRUE(game.secondsUntil([&] { return digger->shots_proceeded > shots; })) << duringAShot;
  }
}

TEST(Bosses, BaggerBringsRobotsAndSoldiersUnlessItsCarriageIsLost) {
  for (bool lost : {false, true}) {
    Bosses game;
    auto digger = boss<mEnemyBossBagger>(game, "Boss_Bagger", {3600, 240});
    if (lost) digger->view->weakpoints[4]->explode();
    std::set<std::string> came;
    // Besides answering, this notes all names at each look, so those who die before the robots are
    // out still count.
    auto isBack = [&] {
      for (auto& enemy : game.battle->enemies) came.insert(enemy->vname);
      return digger->robots_are_out;
    };
    ASSERT_TRUE(game.secondsUntil(isBack, 120));
    auto count = [&](const std::string& kind) {
      // The underscore ends the kind's name, so that a longer name with the same beginning isn't
      // counted.
      return std::count_if(came.begin(), came.end(),
                           [&](auto& name) { return name.starts_with(kind + "_"); });
    };
    EXPECT_EQ(count("Robot_Bagger_Armored"), 6);
    EXPECT_EQ(count("Unit2"), lost ? 0 : 9);
    EXPECT_EQ(game.errors(), "");
  }
}

TEST(Bosses, ARobotHitOnItsCableGoesOnDown) {
  Bosses game;
  boss<mEnemyBossBagger>(game, "Boss_Bagger", {3600, 240});
  Ref<mEnemyRobotBagger> robot;
  ASSERT_TRUE(game.secondsUntil(
      [&] {
        for (auto& enemy : game.battle->enemies)
          if (auto* found = dynamic_cast<mEnemyRobotBagger*>(enemy.get())) robot = found;
        return robot;
      },
      120));
  game.seconds(0.3f);
  // Enough health to outlive all its sore spots, as the test is about its clips and not its death.
  robot->health = 1e5f;
  for (auto& spot : robot->view->weakpoints) {
    // With no cooldown a spot is finished at once. Otherwise the next one couldn't be hit in the
    // same moment, since an enemy takes no second hit while a spot is breaking.
    spot->cooldown_time = 0;
    spot->getHitByBullet(*game.shot(1, spot->attack_type));
    EXPECT_TRUE(spot->isFinished());
  }
  ASSERT_TRUE(game.secondsUntil(
      [&] {
        auto& shown = dynamic_cast<vEnemyPlanks&>(*robot->view).request.current_animation_short;
        // Checked at every look on the way down: a clip meant for the ground must not show while
        // the robot hangs or falls.
        EXPECT_TRUE(!robot->isInAir() || shown == "Walk_Cable" || shown == "Fall_Cable") << shown;
        return robot->moving_status == mEnemyRobotBagger::Walking;
      },
      15));
}

// --- the snuffer ------------------------------------------------------------------------------------

TEST(Bosses, EggIsHurtOnlyOnceItsGunsAreBroken) {
  Bosses game;
  auto egg = boss<mEnemyBossEgg>(game, "Boss_Egg", {1150, 100});
  float whole = egg->armor;
  // Sends one shot of 50 straight into the egg, without flight, and tells whether it bounced off.
  auto hit = [&](bool bounces) {
    auto shot = game.shot(50);
    shot->bounces = bounces;
    shot->initialize(shot->cannon, {}, 50, egg, nullptr);
    egg->getAttacked(*shot, {}, {});
    return shot->hasBounced;
  };
  EXPECT_TRUE(hit(true));
  // A shot that cannot bounce does hit, yet must take nothing from the armour while the guns are
  // whole.
  hit(false);
  EXPECT_EQ(egg->armor, whole);
  for (auto& point : egg->view->weakpoints) point->explode();
  hit(false);
  EXPECT_EQ(egg->armor, whole - 50);
}

TEST(Bosses, EggOpensItsWeakPointsInTurn) {
  Bosses game;
  auto egg = boss<mEnemyBossEgg>(game, "Boss_Egg", {1150, 100});
  auto& points = egg->view->weakpoints;
  std::set<int> seen;
  auto seesAll = [&] {
    int open = 0;
    for (auto& point : points)
      if (point->isAvailable()) {
        seen.insert(point->id);
        ++open;
        // Spot 4 is the hatch and is open whenever the hatch isn't closed. The others are guns,
        // each open only while the attack with its own number is on.
        bool isWorking = point->id == 4 ? egg->luke_status != mEnemyBossEgg::Closed
                                        : egg->current_attack_type == point->id;
        EXPECT_TRUE(isWorking);
      }
    EXPECT_LE(open, 2);  // a gun and the hatch
    // It stays aloft as long as its tanks live.
    for (auto& enemy : std::vector(game.battle->enemies))
      if (enemy != egg && enemy->alive()) destroy(*enemy);
    return seen.size() == points.size();
  };
  EXPECT_TRUE(game.secondsUntil(seesAll, 1500));  // its hatch opens by chance
}

TEST(Bosses, EggIsNotShotAtAboveTheView) {
  GunBattle game;
  auto egg = boss<mEnemyBossEgg>(game, "Boss_Egg", {1150, 100});
  ASSERT_TRUE(game.secondsUntil([&] { return egg->main_state == mEnemyBossEgg::Aloft; }, 120));
  game.add("Tank1", {1250, -560});  // it waits for its tanks
  auto gun = game.gun("rc32", 4, 0);
  EXPECT_FALSE(game.secondsUntil([&] { return gun->lockedEnemy == egg; }, 5));
}

TEST(Bosses, EggChangesSidesOverAnEmptyField) {
  Bosses game;
  auto egg = boss<mEnemyBossEgg>(game, "Boss_Egg", {1150, 100});
  ASSERT_TRUE(game.secondsUntil([&] { return egg->main_state == mEnemyBossEgg::Aloft; }, 120));
  // It came in at 1150 on the right, so its side already names the one it will change to.
  EXPECT_EQ(egg->side, "left");
  // One living tank is enough to keep it aloft; ten seconds later it must still be there.
  game.add("Tank1", {900, -560});
  game.seconds(10);
  EXPECT_EQ(egg->main_state, mEnemyBossEgg::Aloft);
  auto others = game.battle->enemies;
  for (auto& enemy : others)
    if (enemy != egg && enemy->alive()) destroy(*enemy);
  ASSERT_TRUE(game.secondsUntil([&] { return egg->main_state == mEnemyBossEgg::OnGround; }, 30));
  EXPECT_EQ(game.battle->cameramain->currentwaveposition(), -1);
  // It lands at the mirror image of the place where it began, and the camera has moved one wave to
  // the left with it.
  EXPECT_FLOAT_EQ(egg->getPosition().x, -1150);
  EXPECT_EQ(game.errors(), "");
}
