// What bullets do on their way and where they hit.
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/bullets/ShellArc.hpp"
#include "battle/weapons/bullets/mBullet_hc.hpp"
#include "battle/weapons/bullets/mBullet_mc.hpp"
#include "battle/weapons/bullets/mBullet_pc.hpp"
#include "battle/weapons/bullets/mBullet_sc.hpp"
#include "battle/weapons/bullets/mElectroShot.hpp"
#include "battle/weapons/bullets/mElectroWave.hpp"
#include "battle/weapons/fixture.hpp"
#include "battle/weapons/guns/mLobGun.hpp"
#include "battle/weapons/strikes/VorTarget.hpp"
#include "battle/weapons/strikes/mVorRocket.hpp"
#include "engine/sound/sound.hpp"
#include "gamedata/Constants.hpp"

// Fires single bullets by hand, so that damage, target and path are known exactly. The battle
// keeps the bullets under way in one list, and a test usually waits for it to be empty before it
// compares health.
struct Bullets : testing::Test {
  GunBattle game;

  /// Fired by hand from this gun at that enemy.
  template <class Bullet>
  Ref<Bullet> fire(mCannon& gun, float damage, mEnemy* enemy, bool super = false) {
    auto bullet = game.battle->make<Bullet>();
    // Set before initialize, so that the bullet is already a super shot when its flight is
    // prepared.
    bullet->isMegaShot = super;
    // Without an enemy there is no aim either; the bullet then simply follows the barrel.
    vTarget* aim = enemy ? enemy->view->target_points[0].get() : nullptr;
    bullet->initialize(&gun, gun.view->getBulletPos(), damage, enemy, aim);
    return bullet;
  }
  /// A gun that doesn't fire by itself, its barrel on the point.
  Ref<mCannon> idleGun(const std::string& model, vec2 at) {
    auto gun = game.gun(model);
    std::erase(game.battle->tower->cannons, gun);
    // Turning at once matters, as fire reads the muzzle position straight afterwards.
    gun->view->rotateToPoint(at.x, at.y, vCannon::atOnce);
    return gun;
  }
  bool empty() const { return game.battle->bullets.empty(); }
};

TEST_F(Bullets, OneOnItsWayCountsAgainstTheExpectedHealth) {
  auto target = game.target({600, -560}, 100);
  auto gun = idleGun("mc0", target->getTargetPosition());
  fire<mBullet_mc>(*gun, 30, target);
  // The 30 are taken from nexthealth at the shot and from health at the hit. The hit must not take
  // them from nexthealth again, which would leave 40.
  EXPECT_EQ(target->nexthealth, 70);
  EXPECT_EQ(target->health, 100);
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 1));
  EXPECT_EQ(target->nexthealth, 70);
  EXPECT_EQ(target->health, 70);
}

TEST_F(Bullets, WhoMissesGivesTheExpectedHealthBack) {
  auto target = game.target({700, -560}, 100);
  auto gun = idleGun("mc0", target->getTargetPosition());
  fire<mBullet_mc>(*gun, 30, target);
  // Placed after the shot, between muzzle and target, so the bullet was already booked against the
  // other one. That booking is undone: nexthealth goes from 70 back to 100, while the enemy in the
  // way pays the 30.
  auto inTheWay = game.target({500, -475}, 100);
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 1));
  EXPECT_EQ(inTheWay->health, 70);
  EXPECT_EQ(target->nexthealth, 100);
}

TEST_F(Bullets, ARicochetFliesOnAndHurtsNobody) {
  auto target = game.target({600, -560}, 100);
  target->description->vulMC = 1;  // always
  auto gun = idleGun("mc0", target->getTargetPosition());
  auto bullet = fire<mBullet_mc>(*gun, 30, target);
  // The bullet bounces off instead of ending. From then on it flies upwards and onwards with its
  // collider off, so it can't strike anybody else, and the 30 booked against the target are
  // returned.
  ASSERT_TRUE(game.secondsUntil([&] { return bullet->deactivated; }, 1));
  game.step();
  EXPECT_GT(bullet->velocity.y, 0);
  EXPECT_GT(bullet->velocity.x, 0);
  EXPECT_FALSE(bullet->view->bcollider->enabled());
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 1));
  EXPECT_EQ(target->health, 100);
  EXPECT_EQ(target->nexthealth, 100);
}

TEST_F(Bullets, AShotgunShellHurtsAllAroundTheOneItStrikes) {
  auto target = game.target({500, -560}, 1000);
  // One stands 50 away (40 aside, 30 lower), the other 400. The shell's own 200 go to the enemy it
  // strikes; the neighbour loses an amount between the gun's minimum and maximum attack instead.
  auto beside = game.target({540, -590}, 1000), far = game.target({900, -560}, 1000);
  auto gun = idleGun("pc0", target->getTargetPosition());
  fire<mBullet_pc>(*gun, 200, target);
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 1));
  EXPECT_EQ(target->health, 800);
  EXPECT_LE(beside->health, 1000 - float(gun->description->attackMinXML));
  EXPECT_GE(beside->health, 1000 - float(gun->description->attackMaxXML));
  EXPECT_EQ(far->health, 1000);
}

TEST_F(Bullets, ASuperSawCutsEverybodyOnce) {
  std::vector<Ref<mEnemy>> row;
  // All four stand on the blade's line, which is fired without a target.
  for (float x : {450.f, 600.f, 750.f, 900.f}) row.push_back(game.target({x, -328}, 1000));
  auto gun = idleGun("sc0", {1000, -283});
  auto blade = fire<mBullet_sc>(*gun, 100, nullptr, true);
  float cut = blade->damage;  // twice as much, when it is a critical one
  ASSERT_TRUE(game.secondsUntil([&] { return row[0]->health < 1000; }, 1));
  // A repeated report must neither hurt the first enemy again nor wear the blade down, or the
  // health of the whole row would be off.
  blade->attackEnemy(row[0]);  // as a second box of the same enemy would report
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 2));
  // A blade of 100 leaves 900, 901, 902 and 903 in the order of the row, as it cuts with 1 less
  // each time.
  for (auto& enemy : row) EXPECT_EQ(enemy->health, 1000 - cut--) << "each cut costs it a hundredth";
}

TEST_F(Bullets, ASuperShotFindsTheWeakPointOfItsLine) {
  for (auto* model : {"mc0", "sc0"}) {
    GunBattle fresh;
    auto enemy = fresh.target({600, -560}, 5000, "Tank1");
    auto gun = fresh.gun(model);
    Ref<vWeakPoint> point = enemy->view->weakpoints.at(0);
    // Gives the weak point the gun's own attack type, so that either gun can hit it.
    point->attack_type = gun->description->attack_type;
    vec2 at = point->object->pos().xy();
    fresh.superShot(*gun, at);
    ASSERT_TRUE(fresh.secondsUntil([&] { return !point->isNotHit(); }, 6)) << model;
    // The weak point costs its enemy at least wpdamage, whatever the shot itself adds.
    EXPECT_LE(enemy->health, 5000 - enemy->description->wpdamage) << model;
  }
}

TEST_F(Bullets, OneWhoseWeakPointIsGoneEnds) {
  auto enemy = game.target({600, -560}, 5000, "Tank1");
  auto gun = idleGun("mc0", enemy->getTargetPosition());
  auto bullet = fire<mBullet_mc>(*gun, 10, nullptr, true);
  // The bullet is told to wait for a weak point but has none, as if it had vanished during the
  // flight. It must end by itself within two frames and without an error.
  bullet->waitingForWeakPoint = true;
  game.step(2);
  EXPECT_TRUE(bullet->onDelete);
  EXPECT_EQ(Game::errors(), "");
}

// --- shells on an arc ---------------------------------------------------------------------------------

TEST(Lobbing, TheBarrelIsLiftedLessForHighTargets) {
  // Up to 20 degrees the lift is the full 30. At 21 it is 13.5, which is 1.5 for each degree left
  // to 30, where it reaches 0. Beyond that it turns slightly negative: -4 at 50.
  for (auto [angle, lift] : {std::pair{0.f, 30.f}, {20, 30}, {21, 13.5f}, {30, 0}, {50, -4}})
    EXPECT_FLOAT_EQ(mLobGun::lift(angle), lift) << angle;
}

TEST_F(Bullets, AHeavyShellSplashesLessAndLess) {
  auto target = game.target({700, -560}, 1000);
  // 70 from the impact costs something, but less than the full 100; 230 away costs nothing. The
  // flyer hangs just 60 above the target and is spared all the same, since the splash is for those
  // on the ground.
  auto near = game.target({770, -560}, 1000), far = game.target({930, -560}, 1000);
  auto flyer = game.target({700, -500}, 1000, "Hopter");
  auto gun = idleGun("hc0", target->getTargetPosition());
  fire<mBullet_hc>(*gun, 100, target);
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 4));
  EXPECT_EQ(target->health, 900);
  EXPECT_LT(near->health, 1000);
  EXPECT_GT(near->health, 900);
  EXPECT_EQ(far->health, 1000);
  EXPECT_EQ(flyer->health, 1000);
}

TEST_F(Bullets, AShellWhoseTargetDiedStillComesDown) {
  auto target = game.target({700, -560}, 1000), beside = game.target({750, -560}, 1000);
  auto gun = idleGun("hc0", target->getTargetPosition());
  fire<mBullet_hc>(*gun, 100, target);
  // The target is gone before the shell arrives. The shell goes on to where it was aimed, and the
  // neighbour 50 away takes the splash.
  target->die();
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 4));
  EXPECT_LT(beside->health, 1000);
}

TEST_F(Bullets, AShotDownShellHurtsNobodyAndGivesTheHealthBack) {
  auto target = game.target({700, -560}, 1000);
  auto gun = idleGun("hc0", target->getTargetPosition());
  auto shell = fire<mBullet_hc>(*gun, 100, target);
  // Long enough to be in the air, too short to land.
  game.seconds(0.2f);
  shell->getAttacked();
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 1));
  EXPECT_EQ(target->health, 1000);
  // The 100 booked at the shot must come back. Otherwise guns would go on reckoning with damage
  // that never arrives.
  EXPECT_EQ(target->nexthealth, 1000);
}

TEST_F(Bullets, APlasmaShellFliesTwiceAsFastAsAHeavyOne) {
  auto target = game.target({900, -560}, 1000);
  fire<mBullet_hc>(*idleGun("hc0", target->getTargetPosition()), 100, target);
  fire<mBullet_lc>(*idleGun("lc0", target->getTargetPosition()), 100, target);
  std::vector<int> hitAt;
  for (int frame = 1; frame < 240; ++frame) {
    float before = target->health;
    game.step();
    // Both shells leave in the same frame for the same enemy, so each drop in health marks one
    // landing. The first is the plasma shell's; a ratio of 0.5 means that it needed half the
    // frames.
    if (target->health < before) hitAt.push_back(frame);
  }
  ASSERT_GE(hitAt.size(), 2u);
  EXPECT_NEAR(float(hitAt[0]) / float(hitAt[1]), 0.5, 0.05);
}

TEST(Arc, StartsAlongTheBarrelAndEndsAtTheAim) {
  ShellArc arc({0, 0}, {800, -400}, 0.2f);
  EXPECT_EQ(arc.at(0), vec2(0, 0));
  EXPECT_EQ(arc.at(1), vec2(800, -400));
  // The direction is taken a little way along the arc, since at 0 both coordinates are 0 and have
  // no slope. It points up by tan(0.5), about 0.55, although the aim lies 400 lower.
  vec2 begins = arc.at(0.001f);
  EXPECT_NEAR(begins.y / begins.x, std::tan(0.5f), 0.01f);
  // An arc without length takes no time and must not divide by zero on the way to that answer.
  EXPECT_EQ(ShellArc({5, 5}, {5, 5}, 0).seconds(), 0);
}

// --- electricity --------------------------------------------------------------------------------------

/// Half the damage with each jump, 3.5 going to 4 and 2.5 to 2; never twice to the same, never into the air.
TEST_F(Bullets, ABoltJumpsOn) {
  // Halves are rounded to the even number: 7 gives 3.5, so 4, then 2; 5 gives 2.5, so 2, then 1.
  // The last row also pauses for a second in the middle of the strike, which must not change the
  // result.
  for (auto [first, second, third, pause] : {std::tuple{7.f, 4.f, 2.f, 0.f}, {5, 2, 1, 0}, {80, 40, 20, 1}}) {
    GunBattle fresh;
    auto a = fresh.target({600, -560}, 100), b = fresh.target({700, -560}, 100),
         c = fresh.target({800, -560}, 100);
    // The flyer is nearer to the first enemy than the second is, about 82 against 100. A bolt that
    // merely took the nearest one would jump to it.
    auto flyer = fresh.target({620, -480}, 100, "Hopter");
    auto gun = fresh.gun("ec22");  // three strokes
    std::erase(fresh.battle->tower->cannons, gun);
    auto bolt = fresh.battle->make<mBullet_ec>();
    // One stroke for each of the three enemies. The count is set by hand because the bolt isn't
    // fired by its gun.
    bolt->counter = 3;
    bolt->initialize(gun, gun->view->getBulletPos(), first, a, nullptr);
    fresh.battle->gamecontrol->pauseGame();
    fresh.seconds(pause);
    fresh.battle->gamecontrol->resumeGame();
    ASSERT_TRUE(fresh.secondsUntil([&] { return fresh.battle->bullets.empty(); }, 3));
    EXPECT_EQ(a->health, 100 - first);
    EXPECT_EQ(b->health, 100 - second);
    EXPECT_EQ(c->health, 100 - third);
    EXPECT_EQ(flyer->health, 100);
  }
}

TEST_F(Bullets, ABallFliesFromOneToTheNext) {
  auto a = game.target({600, -560}, 100), b = game.target({700, -560}, 100);
  auto gun = idleGun("ec31", a->getTargetPosition());
  auto ball = game.battle->make<mBullet_ec3>();
  // Two strikes, the second with half the damage: 20 for the first enemy and 10 for the next.
  ball->counter = 2;
  ball->initialize(gun, gun->view->getBulletPos(), 20, a, a->view->target_points[0]);
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 3));
  EXPECT_EQ(a->health, 80);
  EXPECT_EQ(b->health, 90);
}

TEST_F(Bullets, ABallWhoseEnemyIsGoneBeforeTheStrikeEnds) {
  auto enemy = game.target({700, -560}, 100);
  auto gun = idleGun("ec31", enemy->getTargetPosition());
  auto ball = fire<mBullet_ec3>(*gun, 20, enemy);
  ball->attackEnemy(enemy);
  // After a strike the ball waits for a new place to fly to. Its enemy disappears in just that
  // moment, and nobody else is there, so it has to end without touching the lost one.
  ASSERT_TRUE(ball->waiting_for_targetpos);
  enemy->onDelete = true;
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 2));
  EXPECT_EQ(Game::errors(), "");
}

TEST_F(Bullets, ABallSpentAtTheMuzzleReleasesItsGun) {
  game.gun("ec31");
  auto target = game.target({600, -560});
  ASSERT_TRUE(game.secondsUntil([&] { return !empty(); }, 5));
  auto& ball = dynamic_cast<mBullet_ec3&>(*game.battle->bullets[0]);
  // The gun has made the ball but not let it go yet. A ball used up now has to free its gun as one
  // that flew off would.
  ASSERT_FALSE(ball.moving);
  ball.counter = 1;
  ball.enemytarget_link = nullptr;  // nothing to fly on to
  ball.attackEnemy(target);
  ASSERT_TRUE(ball.onDelete);
  // Health is read after the spent ball's strike, so a further loss can come only from a new shot.
  // A gun still waiting for its old ball would never fire it.
  float health = target->health;
  game.seconds(5);
  EXPECT_LT(target->health, health);
}

// --- rockets ------------------------------------------------------------------------------------------

TEST_F(Bullets, RocketsFindSomebodyOnTheirSideFirst) {
  game.gun("rc0");
  auto left = game.target({-600, -560}, 1000);
  game.seconds(4);
  EXPECT_EQ(left->health, 1000) << "the gun itself fires to its own side only";
  // Now the gun has a reason to fire. Its rockets choose targets on their own, and must not turn
  // to the enemy on the left while there is one on the right.
  auto right = game.target({600, -560}, 1000);
  game.seconds(6);
  EXPECT_LT(right->health, 1000);
  EXPECT_EQ(left->health, 1000);
  right->die();
  // Rockets still flying when their enemy dies must come to an end as well.
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 6)) << "none strays for ever";
}

// --- the characters' strikes --------------------------------------------------------------------------

TEST_F(Bullets, AStormWaveHurtsEverybodyOnce) {
  auto left = game.target({-700, -560}, 1000), right = game.target({500, -600}, 1000);
  auto flyer = game.target({600, 300}, 1000, "Hopter");
  game.battle->tower->createElectroWave();
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 3));
  for (auto& enemy : {left, right, flyer}) {
    // Left, right and high up, each loses the damage exactly once; a wave that struck again while
    // passing through would leave less.
    EXPECT_EQ(enemy->health, 1000 - Constants::SUPERSHOT2_DAMAGE);
    EXPECT_TRUE(enemy->shocking);
  }
}

TEST_F(Bullets, SixMarksCallSixRockets) {
  auto& rules = *game.battle->gamecontrol;
  auto hit = game.target({500, -560}, 10000), spared = game.target({800, -560}, 10000);
  // The seventh mark is refused: six rockets are under way.
  for (int i = 0; i < 7; ++i) rules.addVorTarget({500, -540});
  EXPECT_EQ(game.battle->bullets.size(), 6u);
  game.seconds(0.5f);
  rules.clearVorTargets();
  // Marks already given to rockets stay until those arrive; clearing takes away only marks that
  // have no rocket yet.
  EXPECT_EQ(rules.vor_targets.size(), 6u) << "a new strike that is taken back leaves these alone";
  ASSERT_TRUE(game.secondsUntil([&] { return empty(); }, 6));
  // All six come down on the marked spot, so their damage adds up on one enemy, while the one 300
  // away loses nothing.
  EXPECT_EQ(hit->health, 10000 - 6 * Constants::SUPERSHOT_VOR_DAMAGE);
  EXPECT_EQ(spared->health, 10000);
  EXPECT_TRUE(rules.vor_targets.empty());
  EXPECT_FALSE(game.w.first<VorTarget>());
}

/// Rockets hang in the air when the battle pauses or ends; their engines must not roar on over the result.
TEST_F(Bullets, RocketsFallSilentWhenTheBattleStandsStill) {
  auto& rules = *game.battle->gamecontrol;
  for (int i = 0; i < 6; ++i) rules.addVorTarget({500, -540});
  // The engine sound sits on the object of the rocket's view, which is reached through mBullet.
  auto& engine = *dynamic_cast<mBullet&>(*game.battle->bullets.at(0)).view->object->get<AudioSource>();
  rules.pauseGame();
  EXPECT_FALSE(engine.isPlaying());
  rules.resumeGame();
  EXPECT_TRUE(engine.isPlaying());
  game.battle->screenscontrol->showVictoryScreen();
  // The pause silences the engine within the call, while the result screen is given two frames.
  game.step(2);
  EXPECT_FALSE(engine.isPlaying());
}

TEST_F(Bullets, ARestartTakesFlyingRocketsAndTheirMarks) {
  auto& rules = *game.battle->gamecontrol;
  for (int i = 0; i < 6; ++i) rules.addVorTarget({500, -540});
  // The rockets are in the air when the level starts again. One frame later neither they nor their
  // marks may be left, or they would fall into the new battle.
  game.seconds(0.2f);
  game.battle->ResetLevel();
  game.step();
  EXPECT_FALSE(game.w.first<VorTarget>());
  EXPECT_TRUE(empty());
}
