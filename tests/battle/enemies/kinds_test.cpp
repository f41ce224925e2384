// What single kinds of enemies do differently.
#include "battle/enemies/air/mEnemyAirplane.hpp"
#include "battle/enemies/air/mEnemyCarryhopter.hpp"
#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/ground/mEnemyUnit1.hpp"
#include "battle/enemies/ground/mEnemyWalkerDrop.hpp"
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/player.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/vBulletEnemy.hpp"
#include "battle/weapons/fixture.hpp"
#include "gamedata/saves/Saves.hpp"

// An enemy counts by the name in its description, not by its class, and for as long as it stays in
// the battle's list, whatever its health. The result is what is there now, not how many there have
// been.
static size_t count(const GunBattle& game, const std::string& kind) {
  auto& enemies = game.battle->enemies;
  return size_t(std::count_if(enemies.begin(), enemies.end(),
                              [&](auto& enemy) { return enemy->description->name == kind; }));
}

// --- soldiers ---------------------------------------------------------------------------------------

TEST(EnemyOfItsKind, SoldiersFallByWhatHitThem) {
  // Each case has a battle of its own, because the soldier dies in it. The shot comes from a real
  // gun, and the start of the death animation's name must match that gun. The blasts of hc0 must
  // also tell from which side they came.
  struct Case {
    std::string gun;
    float from;  // where the shot is, seen from the soldier
    std::string death;
  };
  for (auto& [gun, from, death] : {Case{"mc0", 0, "Death"},
                                   {"sc0", 0, "DeathSaw"},
                                   {"hc0", -50, "DeathBoom"},
                                   {"hc0", 50, "DeathBoom"}}) {
    GunBattle game;
    auto soldier = dynamic_cast<mEnemyUnit1*>(game.add("Unit1", {700, -560}).get());
    auto shot = game.shot(1000);
    // The soldier stands at x 700, so -50 puts the shot at 650 and 50 puts it at 750. The damage
    // of 1000 is meant to kill at the first hit.
    shot->initialize(game.gun(gun), soldier->getPositionV3() + vec3{from, 0, 0}, 1000, soldier, nullptr);
    soldier->getAttacked(*shot, {}, {});
    EXPECT_FALSE(soldier->alive());
    bool isThrown = death == "DeathBoom";
    EXPECT_EQ(soldier->deathanim.substr(0, death.size()), death);
    // The name ends with FW when the blast came from the smaller x, as in the case of -50. The
    // case of 50 and the guns that throw nobody must leave the ending off.
    EXPECT_EQ(soldier->deathanim.ends_with("FW"), isThrown && from < 0) << soldier->deathanim;
  }
}

TEST(EnemyOfItsKind, RocketSoldierFiresOnceAndGoesOnAsARifleman) {
  GunBattle game;
  game.add("Unit3", {520, -560});
  // The condition runs before each frame, so it also keeps the highest number of rockets that were
  // in the air together.
  size_t most = 0;
  EXPECT_TRUE(game.secondsUntil([&] {
    most = std::max(most, count(game, "Rocket"));
    return count(game, "Unit2") == 1;
  }));
  EXPECT_EQ(most, 1u);
  // Unit2 may already be in the list while Unit3 has still to be taken out of it, so the old
  // soldier gets a moment to go.
  game.seconds(0.1f);
  EXPECT_EQ(count(game, "Unit3"), 0u);
}

// --- what they fire at guns -------------------------------------------------------------------------

TEST(EnemyOfItsKind, ShellsHitTheGunTheyWereMeantForOrTheTower) {
  // Each aim is tried with both shells: the plasma leaves a gun shocked and the swarm leaves it
  // swarmed, never the other way round. With AtGunThatLeaves the shell must hurt neither the gun
  // nor the tower.
  enum Aim { AtGun, AtGunThatLeaves, AtTower };
  for (Aim aim : {AtGun, AtGunThatLeaves, AtTower})
    for (bool swarm : {false, true}) {
      GunBattle game;
      auto gun = game.gun("mc0");
      auto thief = game.add("Robo2_Shock", {900, -560});
      float before = game.battle->tower->health;
      // The point is given in each case, but the cell decides. A choice without a cell is a shot
      // at the tower.
      TowerCellPicker::Choice target{.point = {100, -300, 0}};
      if (aim != AtTower) target.cell = gun->cell;
      Ref<mBulletEnemy> shell;
      if (swarm)
        shell = game.battle->make<mBulletEnemy_Roy>();
      else
        shell = game.battle->make<mBulletEnemy_SileziaPlasma>();
      shell->initialize(*thief, *thief->view->object, *thief->view->object, 7, target);
      // The gun goes after the shell was launched, so the shell still has its cell as a target but
      // finds nobody in it.
      if (aim == AtGunThatLeaves) gun->cell->occupator = nullptr;
      game.seconds(1.5f);
      EXPECT_EQ(gun->shocking, aim == AtGun && !swarm);
      EXPECT_EQ(gun->swarmed, aim == AtGun && swarm);
      // The 7 given to the shell is its full damage to the tower. In the other two cases 0 is
      // taken off, so a hit on a gun must not cost the tower anything.
      EXPECT_FLOAT_EQ(game.battle->tower->health, before - (aim == AtTower ? 7 : 0));
    }
}

// The guns are put out of action one by one, and the choice moves on from mc to ec to hc. When all
// three are out, the picker with a fallback returns to mc, the one that is shocked and not
// swarmed, and the other picker finds nobody.
TEST(EnemyOfItsKind, GunsAreChosenByLineAndState) {
  GunBattle game;
  auto mc = game.gun("mc0", 2), ec = game.gun("ec0", 3), hc = game.gun("hc0", 4);
  game.gun("mc0", 3, 0);  // on the other side
  constexpr TowerCellPicker one{.otherwise = TowerCellPicker::shockedOnly}, two{.picks = 2};
  // A pick can come back without a cell, which counts as no gun here. The index tells the first
  // pick from the second.
  auto chosen = [](const TowerCellPicker& picker, size_t which = 0) {
    auto cell = picker.pick("right")[which].cell;
    return cell ? cell->occupator : nullptr;
  };
  EXPECT_EQ(chosen(one), mc);
  EXPECT_EQ(chosen(two, 1), ec);
  mc->shocking = true;
  EXPECT_EQ(chosen(one), ec);
  ec->swarmed = true;
  EXPECT_EQ(chosen(one), hc);
  hc->swarmed = true;
  EXPECT_EQ(chosen(one), mc);
  EXPECT_FALSE(chosen(two));
}

TEST(EnemyOfItsKind, ThoseWhoFireAtGunsPutThemOutOfAction) {
  for (std::string kind : {"Robo2_Shock", "TankBugs"}) {
    GunBattle game;
    auto gun = game.gun("mc0");
    game.add(kind, {560, -560});
    // This runs before each frame while the test waits, so the height of each shell is checked all
    // along its way and not just where it lands.
    auto hasHit = [&] {
      for (auto& any : game.battle->bullets)
        if (auto* shell = dynamic_cast<mBulletEnemy*>(any.get())) {
          EXPECT_GT(shell->view->getPosition().y, wPlatoon::borderBottom) << "its arc leads underground";
        }
      // TankBugs must swarm the gun and Robo2_Shock must shock it, so each kind is judged by its
      // own mark.
      return kind == "TankBugs" ? gun->swarmed : gun->shocking;
    };
    EXPECT_TRUE(game.secondsUntil(hasHit, 6)) << kind;
  }
}

// --- robots -----------------------------------------------------------------------------------------

TEST(EnemyOfItsKind, RocketRobotsFireOnTheirWay) {
  // The number beside each kind is its whole salvo. It is used twice: for the rockets in the air,
  // and for the damage they do together.
  for (auto& [kind, rockets] : {std::pair{"Robot_Legger", 6}, {"Robot_Mortair", 1}})
    for (float side : {-1.f, 1.f}) {
      GunBattle game;
      auto robot = game.add(kind, {900 * side, -560}, side < 0 ? "left" : "right");
      ASSERT_TRUE(game.secondsUntil([&] { return count(game, "Rocket") > 0; }, 15)) << kind;
      // The wait above ends with the first rocket, so the rest of the salvo gets 0.6 seconds to
      // leave.
      game.seconds(0.6f);
      EXPECT_EQ(count(game, "Rocket"), size_t(rockets)) << kind;
      // With the robot gone no second salvo can follow, and what the tower loses from here on is
      // the work of the rockets already flying.
      robot->onDelete = true;
      float before = game.battle->tower->health;
      ASSERT_TRUE(game.secondsUntil([&] { return count(game, "Rocket") == 0; }, 15)) << kind;
      float each = game.battle->getEnemyDescriptionFromName("Rocket")->attack;
      // Every rocket has to arrive: the six of Robot_Legger must cost exactly six times the attack
      // of one Rocket.
      EXPECT_FLOAT_EQ(game.battle->tower->health, before - each * float(rockets)) << kind;
    }
}

TEST(EnemyOfItsKind, SleepwalkerRunsTheLastStretchAndBlowsUp) {
  GunBattle game;
  auto kind = game.battle->getEnemyDescriptionFromName("Robot_Mortair");
  // Set before the robot is made, which then starts at 501, one unit short of the place where its
  // run begins.
  kind->stopPosition = 500;
  auto robot = game.add(kind->name, {501, -560});
  float before = game.battle->tower->health;
  // The limit is the time for 300 units at four times the normal speed, with 0.2 seconds to spare.
  // A speed of 25 would give 300 / 100 + 0.2 = 3.2 seconds, so a robot that kept walking would be
  // too late.
  EXPECT_TRUE(game.secondsUntil([&] { return !robot->alive(); }, 300 / (4 * kind->speed.x) + 0.2f));
  EXPECT_FLOAT_EQ(game.battle->tower->health, before - kind->attack);
}

TEST(EnemyOfItsKind, WeavingRocketTurnsBackThoughItIsStillOutsideItsSwing) {
  GunBattle game;
  auto soldier = game.add("Unit3", {1000, -560});
  auto rocket = mEnemyRocket::launch(*soldier, soldier->getPositionV3(), 0);
  rocket->rocket_status = mEnemyRocket::Weaving;
  // The upper end of the swing is put just under zero, so the rocket begins beyond it. Its
  // rotation passes -20 within the second if it turns towards the lower end although it hasn't yet
  // been inside.
  rocket->cur_max_ang = -0.001f;
  rocket->cur_min_ang = mEnemyRocket::min_ang;
  EXPECT_TRUE(game.secondsUntil([&] { return rocket->view->getCurrentRotation() < -20; }, 1));
}

// --- those that let others out ----------------------------------------------------------------------

TEST(EnemyOfItsKind, CarriersBringTheirLoad) {
  struct Case {
    std::string kind, brings;
    vec2 from;
    // So many must be in the battle at the same moment, since the count takes no notice of those
    // who have left.
    size_t atLeast;
  };
  for (auto& [kind, brings, from, atLeast] : {Case{"Parashutist", "Unit1", {700, 300}, 1},
                                              {"Capsule", "Unit2", {700, 300}, 1},
                                              {"AeroDropper", "Unit2", {900, 0}, 3},
                                              {"MineFactory", "Mina", {900, -560}, 1}}) {
    GunBattle game;
    game.add(kind, from);
    EXPECT_TRUE(game.secondsUntil([&] { return count(game, brings) >= atLeast; }, 40)) << kind;
    EXPECT_EQ(game.errors(), "");
  }
}

/// Who is let go nearer would be put back to it in one step.
TEST(EnemyOfItsKind, CarriersLetTheirLoadGoBeyondItsStopPosition) {
  constexpr float highestDropper = 220;
  for (auto& [kind, y] : {std::pair{"Carryhopter", 100.f}, {"AeroDropper", highestDropper}}) {
    GunBattle game;
    game.add(kind, {800, y});
    std::set<std::string> seen, kinds;
    // The search lasts three minutes of 60 frames a second at most. It ends early once four kinds
    // of load or twenty single loads have been seen.
    for (int frame = 0; frame < 180 * 60 && (kinds.size() < 4 && seen.size() < 20); ++frame) {
      game.step();
      for (auto& load : game.battle->enemies) {
        auto& its = *load->description;
        // Flying enemies are passed over, and so are capsules. The name is entered last, so those
        // passed over don't count as seen, and a load already judged isn't judged again.
        if (its.isAir || its.name == "Capsule" || !seen.insert(load->vname).second) continue;
        kinds.insert(its.name);
        EXPECT_GT(std::abs(load->getPosition().x), its.stopPosition) << load->vname;
        // A judged load is taken out, so that it doesn't go on to the tower during the long
        // search.
        load->onDelete = true;
      }
    }
    // Without this the test would also pass if nothing had ever been dropped.
    EXPECT_GE(seen.size(), 4u) << kind;
  }
}

TEST(EnemyOfItsKind, LoadCatchesNoShotsAtItsCarrier) {
  GunBattle game;
  auto dropper = game.add("AeroDropper", {640, 180});
  game.seconds(0.2f);  // its capsules hang in their pods
  // Health and armor are added up, because it doesn't matter which of them takes the hit as long
  // as the carrier loses something.
  float before = dropper->health + dropper->armor;
  game.superShot(*game.gun("pc0"), dropper->getTargetPosition());  // from below
  game.seconds(0.5f);
  EXPECT_LT(dropper->health + dropper->armor, before);
}

TEST(EnemyOfItsKind, CarryhopterLandsOnBothSidesInTurn) {
  GunBattle game;
  auto helicopter = dynamic_cast<mEnemyCarryhopter*>(game.add("Carryhopter", {1100, 100}).get());
  for (float side : {1.f, -1.f}) {
    // The load is held here, so it can still be followed after the helicopter has let it go.
    auto load = helicopter->unit;
    ASSERT_TRUE(load);
    EXPECT_FALSE(load->prepared);
    ASSERT_TRUE(game.secondsUntil([&] { return load->prepared; }, 60));
    EXPECT_GT(load->getPosition().x * side, 0);
    // The next round needs a new load on board from its first line, so the helicopter is given
    // time to fetch one.
    ASSERT_TRUE(game.secondsUntil([&] { return bool(helicopter->unit); }, 60));
  }
}

// Both kinds of carrier are killed with their load still attached: the helicopter with its unit,
// the capsule with the soldier that has just appeared. An empty list after five seconds means that
// neither load has outlived its carrier.
TEST(EnemyOfItsKind, LoadDiesWithItsCarrier) {
  GunBattle game;
  auto helicopter = dynamic_cast<mEnemyCarryhopter*>(game.add("Carryhopter", {1100, 100}).get());
  auto capsule = game.add("Capsule", {700, -300});
  ASSERT_TRUE(game.secondsUntil([&] { return count(game, "Unit2") == 1; }));
  // Health is set to zero by hand, since die is called here directly and no shot has taken it
  // away.
  capsule->health = helicopter->health = 0;
  capsule->die();
  helicopter->die();
  game.seconds(5);
  EXPECT_TRUE(game.battle->enemies.empty());
  EXPECT_EQ(game.errors(), "");
}

TEST(EnemyOfItsKind, OnlyTheCanopyIsLeftOfAParatrooperWhoHasLanded) {
  GunBattle game;
  auto jumper = game.add("Parashutist", {700, -300});
  ASSERT_TRUE(game.secondsUntil([&] { return count(game, "Unit1") == 1; }));
  // The soldier is out by now, and what is left of the jumper must shrug off both a shot of 1000
  // and a strike. It goes by itself within the five seconds that follow.
  jumper->getAttacked(*game.shot(1000), {}, {});
  jumper->getAttackedByVictor();
  EXPECT_TRUE(jumper->alive());
  game.seconds(5);
  EXPECT_EQ(count(game, "Parashutist"), 0u);
}

// This needs a real mission and a save, because the result is read from the medal's counter. The
// capsule is therefore made and placed here by hand.
TEST(EnemyOfItsKind, AStrikeAtALandedCapsuleCountsItAndItsSoldierOnce) {
  BattleGame game(1);
  game.start(game.mission(0, 1), {{"mc0", 2, 2}});
  auto& battle = game.battle();
  auto capsule = battle.own(EnemyKinds::make("Capsule"));
  capsule->createFromDescription(battle.getEnemyDescriptionFromName("Capsule"), 0, 0, "right");
  capsule->placeEnemy(700, -300);
  capsule->calculateSpeed();
  // The second enemy is the soldier coming out. Ten seconds are allowed, and exactly two enemies
  // must be there, or the count at the end would include somebody else.
  for (int frames = 600; frames > 0 && battle.enemies.size() < 2; --frames) game.step();
  ASSERT_EQ(battle.enemies.size(), 2u);
  // The loop goes over a copy, so the battle's own list may change while the strikes fall.
  for (auto& enemy : Main_Battle::Enemies(battle.enemies)) enemy->getAttackedByVictor();
  EXPECT_EQ(Saves::curSaves->getSaveAchievementById(Medal::HundredsSentHome)->int1, 2);
}

// --- others -----------------------------------------------------------------------------------------

TEST(EnemyOfItsKind, WalkerDropIsSafeUntilItUnfolds) {
  GunBattle game;
  auto walker = dynamic_cast<mEnemyWalkerDrop*>(game.add("Walker_Drop", {700, 400}).get());
  // While it is still dropping it can't be set on fire. Once it grows it is vulnerable, but its
  // weak point still refuses hits.
  walker->startBurning();
  EXPECT_FALSE(walker->burning);
  EXPECT_TRUE(walker->invulnerable());
  ASSERT_TRUE(game.secondsUntil([&] { return walker->walker_state == mEnemyWalkerDrop::Growing; }));
  EXPECT_FALSE(walker->invulnerable());
  EXPECT_FALSE(walker->weakPointAdditionalCheck(*walker->view->weakpoints[0]));
  ASSERT_TRUE(game.secondsUntil([&] { return walker->fighting; }));
  // When the fight begins it must stand exactly at its stop position, not just near it.
  EXPECT_FLOAT_EQ(walker->getPosition().x, walker->stopposition);
}

TEST(EnemyOfItsKind, PlaneShotDownHurtsWhoStandsWhereItFalls) {
  GunBattle game;
  auto plane = dynamic_cast<mEnemyAirplane*>(game.add("Airplane", {1200, 0}).get());
  game.seconds(0.5f);
  // Dying starts the fall and doesn't remove the plane at once, so there is a time in which it can
  // still hit somebody.
  plane->die();
  ASSERT_TRUE(plane->inShtopor);
  auto below = game.target({0, -560}, 500), away = game.target({900, -560}, 500);
  bool crashed = game.secondsUntil([&] {
    // One target is moved along under the falling plane in each frame, 10 to the side and 20
    // below, since the place of the crash isn't known beforehand. The other stays far off and must
    // keep its 500.
    if (plane->inShtopor) below->placeEnemy(plane->getPosition().x - 10, plane->getPosition().y - 20);
    return !plane->inShtopor;
  });
  EXPECT_TRUE(crashed);
  EXPECT_LT(below->health, 500);
  // The crash may cost the one below 100 at most.
  EXPECT_GE(below->health, 400);
  EXPECT_EQ(away->health, 500);
}

TEST(EnemyOfItsKind, FlyingMinesBurstAtTheTower) {
  GunBattle game;
  auto mine = game.add("Mina", {600, -200});
  float before = game.battle->tower->health;
  // Nobody fires at the mine, so its health can run out only by its own burst, and the tower must
  // have felt it.
  EXPECT_TRUE(game.secondsUntil([&] { return mine->health <= 0; }));
  EXPECT_LT(game.battle->tower->health, before);
}
