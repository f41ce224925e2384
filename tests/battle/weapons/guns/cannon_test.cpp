// How guns choose, fire, reload, move and suffer.
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/views/enemies/parts/vTurret.hpp"
#include "battle/views/guns/vAmmoBar.hpp"
#include "battle/views/guns/vMegaShotEffect.hpp"
#include "battle/weapons/bullets/mBullet_hc.hpp"
#include "battle/weapons/fixture.hpp"
#include "gamedata/Constants.hpp"

// GoogleTest builds a new Guns, and so a newly seeded GunBattle, for each TEST_F. Tests that loop
// over models or cases make their own battle on each pass instead, so that no damage, bullets or
// ammunition carry over to the next case.
struct Guns : testing::Test {
  GunBattle game;
  std::string errors() { return Game::errors(); }
};

// --- the fire cycle -----------------------------------------------------------------------------------

/// Clips, pauses and reloads together take about half of what a gun's numbers promise.
TEST(GunTable, EveryModelDealsItsShareOfThePaperDamage) {
  // Ids 0 to 45 are all tried, each gun alone in its own battle, so the damage counted can only be
  // its own.
  for (int id = 0; id <= 45; ++id) {
    GunBattle game;
    auto kind = game.battle->getCannonDescriptionFromId(id);
    game.gun(kind->name);
    bool flak = kind->isFC();
    // Flak has to be measured on something that flies, the others on something that drives. Ten
    // million health keeps the target alive for the whole minute; a target that died early would
    // cut the measured damage short.
    auto target = game.target({470, flak ? -100.f : -560.f}, 1e7f, flak ? "Hopter" : "Car");
    float before = target->health, seconds = 60;
    game.seconds(seconds);
    // Health lost per second, divided by the promised dps. A gun with 100 on paper that takes 3000
    // health in 60 seconds deals 50 a second, a share of 0.5, which lies between the limits.
    float share = (before - target->health) / seconds / kind->dps;
    EXPECT_GT(share, flak ? 0.2f : 0.45f) << kind->name;
    EXPECT_LT(share, 0.95f) << kind->name;
    EXPECT_EQ(Game::errors(), "") << kind->name;
  }
}

TEST_F(Guns, AnEmptyMagazineIsReloadedInFull) {
  auto gun = game.gun("pc0");
  game.target({450, -560});
  // The wait stops as the full reload begins, so the times below count from that moment. After 4.5
  // seconds the gun must still be reloading, and after 5.3 it must be done.
  ASSERT_TRUE(game.secondsUntil([&] { return gun->reloadingState == 1; }, 20));
  EXPECT_EQ(gun->ammo, 0);
  game.seconds(4.5f);
  EXPECT_TRUE(gun->reloading());
  game.seconds(0.8f);
  EXPECT_FALSE(gun->reloading()) << "five seconds for the eight shells";
  game.seconds(1);
  EXPECT_LT(gun->ammo, 8) << "it fires again";
}

// State 1 is the reload of an emptied magazine, state 0 the topping up of one that still holds
// rounds. The shaft halves the 0.625 seconds of a reload to 0.3125, while topping up takes one and
// a half times 0.625, which is 0.9375. With perm3 a reload takes half as long and topping up a
// third.
TEST_F(Guns, ReloadingIsQuickerInTheShaftButForToppingUp) {
  struct {
    int col, state;
    bool perm3;
    float seconds;  // for one round; pc0 takes 5 / 8 s
  } cases[] = {{2, 1, false, 0.625f}, {1, 1, false, 0.3125f}, {1, 0, false, 0.9375f},
               {2, 1, true, 0.3125f}, {1, 1, true, 0.15625f}, {1, 0, true, 0.3125f}};
  for (auto& c : cases) {
    GunBattle fresh;
    auto gun = fresh.gun("pc0", 2, c.col);
    fresh.battle->gamecontrol->perm3 = c.perm3;
    gun->ammo = 1;
    gun->reloadingState = c.state;
    // The round must be missing 0.04 seconds before its time and present 0.06 after it. Even the
    // shortest case needs another 0.156 seconds for the next round, so exactly two are expected.
    fresh.seconds(c.seconds - 0.04f);
    EXPECT_EQ(gun->ammo, 1) << c.seconds;
    fresh.seconds(0.1f);
    EXPECT_EQ(gun->ammo, 2) << c.seconds;
  }
}

TEST_F(Guns, APartUsedMagazineStaysInASideColumn) {
  auto gun = game.gun("pc0");
  // Three of eight rounds, and no enemy to spend them on. Ten seconds is twice the time of a full
  // reload, so any topping up in column 2 would show.
  gun->ammo = 3;
  game.seconds(10);
  EXPECT_EQ(gun->ammo, 3);
}

// --- targets ------------------------------------------------------------------------------------------

TEST_F(Guns, TheNearestOnItsOwnSideWithinReach) {
  // Each enemy but one is ruled out for a different reason, so a broken rule shows as a lock on
  // the wrong one. The order in the list comes from sortZDepthEnemies, which target() calls after
  // every arrival.
  auto gun = game.gun("hc0");
  game.target({-450, -560});                    // the other side
  game.target({990, -560});                     // beyond its 900
  game.target({470, 0}, 100, "Hopter");         // in the air
  auto doomed = game.target({480, -560}, 100);  // shells on their way will kill it
  // Guns go by nexthealth, the health left once the shots under way have landed. The enemy still
  // has 100 health here and is nearer than the expected one, yet must be passed over.
  doomed->nexthealth = 0;
  game.target({700, -560});
  auto nearest = game.target({600, -500});
  game.target({600, -640});  // as near, but lower and so later in the list
  game.step(2);
  EXPECT_EQ(gun->lockedEnemy.get(), nearest.get());
}

TEST_F(Guns, MachineGunsTurnToWhoeverComesNearerOthersDoNot) {
  // Both guns first lock the only enemy there is. When a nearer one arrives, only the machine gun
  // may change its mind; the hc0 stays with its first target.
  auto quick = game.gun("mc0", 2), steady = game.gun("hc0", 3);
  auto far = game.target({700, -560});
  game.seconds(0.5f);
  auto near = game.target({500, -560});
  game.seconds(0.5f);
  EXPECT_EQ(quick->lockedEnemy.get(), near.get());
  EXPECT_EQ(steady->lockedEnemy.get(), far.get());
}

TEST_F(Guns, ADeadTargetIsDroppedAndTheBarrelHoldsStillForAMoment) {
  auto gun = game.gun("hc0");
  auto target = game.target({600, -560});
  game.seconds(1);
  // Health is set directly, so the gun has to notice the death by itself on its next steps. The
  // angle is read after the lock is gone: 0.6 seconds later it must be exactly the same, and a
  // second after that back at 0.
  target->health = 0;
  game.step(2);
  float angle = gun->view->barrel();
  EXPECT_FALSE(gun->lockedEnemy);
  EXPECT_EQ(gun->test_last_nullenemy, "dead");
  game.seconds(0.6f);
  EXPECT_EQ(gun->view->barrel(), angle);
  game.seconds(1);
  EXPECT_EQ(gun->view->barrel(), 0);
}

TEST_F(Guns, InTheShaftTheyNeverFire) {
  // Column 1 is the shaft. The enemy stands well within reach on the right, so only the gun's
  // place can keep it from firing, and its 40 rounds stay whole.
  auto gun = game.gun("mc0", 2, 1);
  game.target({450, -560});
  game.seconds(3);
  EXPECT_FALSE(gun->lockedEnemy);
  EXPECT_EQ(gun->ammo, 40);
}

TEST(GunTable, WhomEachLineShoots) {
  struct Case {
    std::string kind;
    vec2 at;
    std::string lines;
  };
  // The expected text is compared as a whole, so its lines must stand in the order of the loop
  // below, each followed by a space. Only wc reaches the far side of the tower, and an empty text
  // means that nobody may lock on.
  for (auto& [kind, at, lines] : {Case{"Car", {520, -560}, "mc sc ec hc pc rc lc wc "},
                                  {"Hopter", {520, -150}, "mc sc ec pc rc fc wc "},
                                  {"Car", {-520, -560}, "wc "},
                                  {"Car", {1250, -560}, ""},
                                  {"Parashutist", {520, 700}, ""}}) {
    GunBattle game;
    auto enemy = game.target(at, 1e6f, kind);
    std::string locked;
    for (std::string line : {"mc", "sc", "ec", "hc", "pc", "rc", "fc", "lc", "wc"}) {
      auto gun = game.gun(line + "0", 3);
      if (game.secondsUntil([&] { return gun->lockedEnemy == enemy; }, 0.1f)) locked += line + " ";
      // Every line is tried from the same cell against the same enemy. The gun before it has to go
      // first, or the cell would be taken.
      game.battle->tower->clearTower();
    }
    EXPECT_EQ(locked, lines) << kind << " at " << at.x;
  }
}

TEST(GunTable, WhomABlastReaches) {
  struct Case {
    std::string kind;
    bool onTheGround, inTheAir;
  };
  // Two of the bosses count as standing on the ground and flying at once, so neither filter may
  // leave them out.
  for (auto& [kind, onTheGround, inTheAir] : {Case{"Car", true, false},
                                              {"Hopter", false, true},
                                              {"Boss_Silezia", true, false},
                                              {"Boss_Airship", false, true},
                                              {"Boss_Bagger", true, true},
                                              {"Boss_Egg", true, true}}) {
    GunBattle game;
    auto enemy = game.target({kind == "Boss_Bagger" ? 3050.f : 700.f, -300}, 100, kind);
    // The blast is centred on targetPosition, which target() brings up to date through the view. A
    // miss can therefore only come from the two flags, not from the distance. With both flags
    // false everyone has to be found.
    auto reaches = [&](bool ignoreAir, bool onlyAir) {
      return !game.battle->getAllInRadius(enemy->targetPosition, 100, ignoreAir, onlyAir).empty();
    };
    EXPECT_TRUE(reaches(false, false)) << kind;
    EXPECT_EQ(reaches(true, false), onTheGround) << kind;
    EXPECT_EQ(reaches(false, true), inTheAir) << kind;
  }
}

TEST_F(Guns, ThePlasmaGunPassesOverWhoBurns) {
  auto near = game.target({500, -560}), far = game.target({800, -560});
  // The burning enemy is nearer and would otherwise be chosen. The last check makes sure that the
  // far one is really hit, for only that sets it on fire.
  near->startBurning();
  auto gun = game.gun("lc0");
  game.step(2);
  EXPECT_EQ(gun->lockedEnemy, far);
  EXPECT_TRUE(game.secondsUntil([&] { return far->burning; }, 20));
}

// From the shaft this gun has to harm enemies on both sides, unlike the mc0, which holds its fire
// there. Neither ammunition nor steam may change meanwhile, so it never earns a super shot by
// firing.
TEST_F(Guns, TheStarGunStrikesBothSidesFromTheShaftWithoutAmmunition) {
  auto gun = game.gun("wc0", 2, 1);
  float ammo = gun->ammo;
  auto left = game.target({-700, -560}, 1e5f), right = game.target({700, -560}, 1e5f);
  EXPECT_TRUE(game.secondsUntil([&] { return left->health < 1e5f && right->health < 1e5f; }, 90));
  EXPECT_EQ(gun->ammo, ammo);
  EXPECT_EQ(gun->energyCharge, 0);
}

TEST(GunTable, TheGoalkeeperShootsDownShellsAndRocketsButNoBullets) {
  for (auto [model, stopped] : {std::pair{"hc0", true}, {"rc0", true}, {"mc0", false}, {"sc0", false}}) {
    GunBattle game;
    auto keeper = game.target({580, -560}, 1e5f, "Robo_Zenitka");
    // With no health left to come the keeper is no target itself, so the guns aim at the enemies
    // behind and above it and their shots pass by it. It keeps its real health and can still act.
    keeper->nexthealth = 0;  // the gun fires over it
    game.target({850, -560});
    game.target({610, -100}, 1e5f, "Hopter");
    game.gun(model, 6);
    // secondsUntil tells whether the keeper began to fight within 15 seconds. For mc0 and sc0 the
    // whole time must run out without it.
    EXPECT_EQ(game.secondsUntil([&] { return keeper->fighting; }, 15), stopped) << model;
  }
}

// --- what is seen of them -----------------------------------------------------------------------------

TEST_F(Guns, TheReloadArrowTurnsHeadFirstOnBothSides) {
  for (int col : {0, 2}) {
    auto gun = game.gun("pc0", 2, col);
    gun->startReloading();
    game.seconds(0.25f);
    auto& arrow = *gun->view->ammobar->reload_arrow;
    // The remainder folds a full turn into -180 to 180, so 330 degrees reads as -30. The factor
    // scale().x undoes the mirroring: an arrow with a scale of -1 must stand at +30 to give the
    // same -30.
    EXPECT_NEAR(std::remainder(arrow.angle(), 360.f) * arrow.scale().x, -30, 3) << col;
  }
}

TEST(GunTable, ASpinningBaseEndsItsTurn) {
  // The target dies at five different moments of the turn, two frames apart. A base that simply
  // froze where it was might stand on its last frame once by luck, but not each time.
  for (int frames = 0; frames < 9; frames += 2) {
    GunBattle game;
    auto base = game.gun("mc21")->view->object->child("body")->child("cannonbase")->get<SpriteAnimator>();
    auto target = game.target({500, -560});
    game.step(60 + frames);
    ASSERT_TRUE(base->playing());
    // The base may stop only after its clip has run out, which the last frame index proves.
    // Stopping at once would leave it standing askew.
    target->health = 0;
    ASSERT_TRUE(game.secondsUntil([&] { return !base->playing(); }, 1));
    EXPECT_EQ(base->frameIndex(), base->frameCount() - 1);
  }
}

// --- movement -----------------------------------------------------------------------------------------

struct MovingGuns : Guns {
  // Plans the way from the cell where the gun is now and hands it over, as an order would. It may
  // be called again while the gun is still moving.
  static void send(mCannon& gun, int row, int col) {
    TowerCellPath way;
    way.calculatePath(gun.cell, gun.level->tower->cell(row, col));
    gun.startMoving(way);
  }
  // Looks only into the tower of the shared game. Tests that build a battle of their own have to
  // ask that battle's tower, or they would compare cells of two different towers.
  TowerCell& cell(int row, int col) { return *game.battle->tower->cell(row, col); }
};

TEST_F(MovingGuns, ThroughTheShaftToTheOtherSide) {
  auto gun = game.gun("mc0", 2, 2);
  send(*gun, 3, 0);
  // The way leads from column 2 up the shaft to column 0. In the shaft the gun still faces right,
  // side 1, and turns to -1 only on the last stretch. The path is dropped on arrival, which is
  // what the second wait looks for.
  ASSERT_TRUE(game.secondsUntil([&] { return gun->cell->row == 3 && gun->cell->col == 1; }, 3));
  EXPECT_EQ(gun->side, 1);
  ASSERT_TRUE(game.secondsUntil([&] { return !gun->path; }, 3));
  EXPECT_EQ(gun->side, -1);
  EXPECT_EQ(gun->view->object->pos().xy(), cell(3, 0).centrCoords);
  EXPECT_EQ(cell(3, 0).occupator.get(), gun.get());
  // Neither the starting cell nor the shaft may stay reserved, for a forgotten reservation would
  // block every later gun.
  EXPECT_TRUE(cell(2, 2).isFreeToGoIn(nullptr));
  EXPECT_TRUE(cell(3, 1).isFreeToGoIn(nullptr));
}

TEST_F(MovingGuns, NoneRollsPastItsCell) {
  auto gun = game.gun("mc0", 2, 1);
  // Triple speed makes each frame's step longer, so a careless last step could carry the gun
  // beyond the centre of its cell.
  game.play("speed 3");
  send(*gun, 2, 2);
  // The position is checked inside the condition and so on the way too. A gun that overshoots and
  // is then put back would pass a check made only at the end.
  ASSERT_TRUE(game.secondsUntil(
      [&] {
        EXPECT_LE(gun->view->object->pos().x, cell(2, 2).centrCoords.x);
        return !gun->path;
      },
      1));
}

TEST_F(MovingGuns, ATakenCellIsWaitedFor) {
  auto gun = game.gun("mc0", 2, 2), blocker = game.gun("mc0", 2, 1);
  send(*gun, 2, 0);
  game.seconds(1);
  // While the shaft cell is taken the gun stands in its own cell, not moving, but keeps its path.
  // That is why it sets off by itself once the blocker has left, with no second order.
  EXPECT_EQ(gun->cell.get(), &cell(2, 2));
  EXPECT_FALSE(gun->moving);
  ASSERT_TRUE(gun->path);
  send(*blocker, 3, 2);
  game.seconds(2);
  EXPECT_EQ(gun->cell.get(), &cell(2, 0));
}

TEST_F(MovingGuns, TwoWhoMeetInTheShaftPassEachOther) {
  // The second gun starts 0, 10, 25 or 40 frames after the first, so they meet at different
  // heights and stages of a step. Both need the shaft in opposite directions and must neither
  // block each other nor leave a cell reserved.
  for (int later : {0, 10, 25, 40}) {
    GunBattle fresh;
    auto& tower = *fresh.battle->tower;
    auto up = fresh.gun("mc0", 2, 0), down = fresh.gun("hc0", 6, 2);
    send(*up, 6, 0);
    fresh.step(later);
    send(*down, 2, 2);
    fresh.seconds(4);
    EXPECT_EQ(tower.cell(6, 0)->occupator, up) << later;
    EXPECT_EQ(tower.cell(2, 2)->occupator, down) << later;
    for (int row = 1; row < mTower::rows; ++row)
      EXPECT_TRUE(tower.cell(row, 1)->isFreeToGoIn(nullptr)) << row;
  }
}

TEST_F(MovingGuns, TwoWhoChangeSidesFaceTheirWay) {
  auto first = game.gun("mc0", 2, 0), second = game.gun("mc0", 2, 2);
  send(*first, 2, 2);
  send(*second, 2, 0);
  // engagedCell is the cell that a gun is about to enter. The facing must be right as soon as the
  // goal is engaged, before the gun has arrived there.
  ASSERT_TRUE(game.secondsUntil([&] { return first->engagedCell.get() == &cell(2, 2); }, 3));
  EXPECT_EQ(first->side, 1);
  ASSERT_TRUE(game.secondsUntil([&] { return second->engagedCell.get() == &cell(2, 0); }, 3));
  EXPECT_EQ(second->side, -1);
}

TEST_F(MovingGuns, AnotherWayFromTheMiddleOfAStep) {
  struct {
    // Each gun has just entered the shaft in row 2 on its way to row 3. The first three goals are
    // reached as ordered. The last is the cell it is leaving, so it ends up in row 3 and not in
    // row 2.
    int row, col, endRow;
  } goals[] = {{2, 2, 2}, {4, 2, 4}, {2, 0, 2}, {2, 1, 3}};  // sent to where it is, it ends its step
  for (auto& goal : goals) {
    GunBattle fresh;
    auto gun = fresh.gun("mc0", 2, 2);
    send(*gun, 3, 0);
    // A new order in the middle of a step is the delicate case: the gun stands in one cell and has
    // already engaged the next, and both must be given back correctly.
    ASSERT_TRUE(fresh.secondsUntil([&] { return gun->cell->col == 1 && gun->engagedCell; }, 2));
    send(*gun, goal.row, goal.col);
    ASSERT_TRUE(fresh.secondsUntil([&] { return !gun->path; }, 3));
    EXPECT_EQ(gun->cell->vector2Format(), vec2(float(goal.endRow), float(goal.col)));
    int reserved = 0;
    for (int row = 0; row < mTower::rows; ++row)
      for (int col = 0; col < mTower::columns; ++col) {
        auto* each = fresh.battle->tower->cell(row, col);
        // Counts cells that are engaged, or occupied by anything while the gun stands elsewhere.
        // Had the dropped way left its claim on a single cell, the sum would be 1.
        reserved += each->cannon_engager || (each->occupator && each != gun->cell.get());
      }
    EXPECT_EQ(reserved, 0);
  }
}

TEST_F(MovingGuns, AfterAVictoryAllLeaveByTheFoot) {
  auto first = game.gun("mc0", 2, 2), second = game.gun("hc0", 3, 0);
  // Bugs on one gun, and on the other a shock longer than the four seconds waited below. Neither
  // may hold a gun back after a victory.
  second->setRoy();
  first->setToShock(10);
  first->energyCharge = first->description->energyMax;
  for (auto& gun : game.battle->tower->cannons) gun->goToBottom();
  game.seconds(4);
  // All guns end in the same cell, though a cell otherwise takes one at a time. For that the foot
  // must still count as free with guns standing in it.
  for (auto& gun : game.battle->tower->cannons) EXPECT_EQ(gun->cell.get(), &cell(0, 1));
  EXPECT_TRUE(cell(0, 1).isFreeToGoIn(nullptr));
  EXPECT_FALSE(first->view->ammobar->visible) << "its bars would hang under the keel";
  EXPECT_FALSE(first->view->chargeEffect->object->active()) << "and so would its glow";
  EXPECT_EQ(errors(), "");
}

// --- what enemies do to them --------------------------------------------------------------------------

TEST_F(Guns, AShockStopsEverything) {
  auto gun = game.gun("mc0");
  game.target({500, -560});
  game.superShot(*gun, {500, -560});
  game.seconds(0.5f);
  ASSERT_TRUE(gun->inMegashot);
  // The shock comes in the middle of a super shot. It has to break that off and also release the
  // gun from the player's hold, or gamecontrol would keep a locked gun that cannot act.
  gun->setToShock(mCannon::bossShock);
  EXPECT_FALSE(gun->inMegashot);
  EXPECT_FALSE(game.battle->gamecontrol->lockedObject);
  float ammo = gun->ammo;
  // Just before the shock ends not a round may have been spent. The 1.5 seconds after it leave
  // time to recover and fire again.
  game.seconds(Constants::BOSS_SILEZIA_SHOCK_TIME - 0.1f);
  EXPECT_TRUE(gun->shocking);
  EXPECT_EQ(gun->ammo, ammo);
  game.seconds(1.5f);
  EXPECT_LT(gun->ammo, ammo);
}

TEST_F(Guns, FiveTapsFreeAGunOfItsBugs) {
  auto gun = game.gun("mc0");
  game.target({500, -560});
  // A second swarm on a gun that already has one adds nothing, so five taps are still enough.
  gun->setRoy();
  gun->setRoy();
  EXPECT_EQ(gun->swarms_count, 5);
  for (int tap = 0; tap < 5; ++tap) {
    EXPECT_TRUE(gun->swarmed);
    gun->removeOneBug();
  }
  EXPECT_FALSE(gun->swarmed);
  game.seconds(1);
  EXPECT_FALSE(game.w.first<vTurretSwarmBug>()) << "they have fallen and faded";
  EXPECT_LT(gun->ammo, 40);
}

TEST_F(Guns, AGunWithFewSeatsTakesFewBugs) {
  auto gun = game.gun("mc0");
  // Bugs sit on the view's swarm_points. With two seats only two bugs may be counted, otherwise
  // the gun would wait for taps on bugs that are not there.
  gun->view->swarm_points = {{0, 0}, {10, 0}};
  gun->setRoy();
  EXPECT_EQ(gun->swarms_count, 2);
  gun->removeOneBug();
  gun->removeOneBug();
  EXPECT_FALSE(gun->swarmed);
}

// --- steam and super shots ----------------------------------------------------------------------------

TEST_F(Guns, SteamComesWithEveryShotUpToTheSuperShot) {
  auto gun = game.gun("pc0");
  game.target({450, -560});
  // The gun fires during these two seconds as well, but while super shots are locked its shots
  // bring no steam.
  game.battle->is_ms_unlocked = false;
  game.seconds(2);
  EXPECT_EQ(gun->energyCharge, 0);
  game.battle->is_ms_unlocked = true;
  float ammo = gun->ammo;
  game.seconds(3);
  // One unit of steam for each round fired since the unlocking. After 20 more seconds the charge
  // must equal energyMax exactly, so further shots add nothing to a full charge.
  EXPECT_EQ(gun->energyCharge, ammo - gun->ammo);
  EXPECT_FALSE(gun->megaShotCharged());
  game.seconds(20);
  EXPECT_EQ(gun->energyCharge, gun->description->energyMax);
  EXPECT_TRUE(gun->megaShotCharged());
}

TEST_F(Guns, ResearchBringsTheSuperShotWhenTheGunroomSaysSo) {
  auto gun = game.gun("pc0");
  gun->cannon_global_descriptor->steamBonus = 0.2f;
  // The larger magazine lets all ten shots be fired without a reload. With eight shells a reload
  // would come between, and the difference in ammunition would no longer count the shots.
  gun->cannon_global_descriptor->ammoBonus = 10;
  float ammo = gun->ammo = gun->cannon_global_descriptor->ammo();
  game.target({450, -560});
  ASSERT_TRUE(game.secondsUntil([&] { return gun->megaShotCharged(); }, 60));
  EXPECT_EQ(ammo - gun->ammo, 10) << "twelve, with a fifth more for each shot";
}

/// Every line's goes off, costs only steam, and leaves the gun able to fire.
TEST(GunTable, SuperShotsOfAllLines) {
  for (auto* model : {"mc0", "mc32", "sc0", "sc31", "ec0", "ec31", "hc0", "pc0", "rc0", "rc21", "rc31",
                      "rc22", "fc0", "lc0"}) {
    GunBattle game;
    auto gun = game.gun(model);
    bool flak = gun->description->isFC();
    vec2 at{560, flak ? -100.f : -560.f};
    auto target = game.target(at, 100000, flak ? "Hopter" : "Car");
    float range = gun->description->locatorRange;
    // The range is changed in a copy, which the gun and its pi_CannonGlobal then share, so both go
    // by the same numbers and the range can be put back later.
    gun->description = make<descr_Cannon>(*gun->description);
    gun->cannon_global_descriptor->description = gun->description;
    gun->description->locatorRange = 0;  // no ordinary shots
    float ammo = gun->ammo, health = target->health;
    game.superShot(*gun, at);
    EXPECT_EQ(gun->energyCharge, 0) << model;
    EXPECT_TRUE(gun->inMegashot) << model;
    game.seconds(8);
    EXPECT_FALSE(gun->inMegashot) << model;
    EXPECT_FALSE(gun->blockShootingAnim()) << model;
    EXPECT_EQ(gun->ammo, ammo) << model;
    // At least two fifths of the promised damage has to arrive. With an attackMegaShot of 500 the
    // target must have lost 200 or more.
    EXPECT_LE(target->health, health - float(gun->description->attackMegaShot) * 0.4f) << model;
    // With its range back the gun must fire ordinary rounds again, which shows that the super shot
    // has left nothing blocked.
    gun->description->locatorRange = range;
    game.seconds(6);
    EXPECT_LT(gun->ammo, ammo) << model;
    EXPECT_EQ(Game::errors(), "") << model;
  }
}

TEST_F(Guns, AShotgunsSuperShotIsMeantForItsOwnEnemy) {
  auto own = game.target({450, -560}, 1000, "Tank1"), beside = game.target({480, -590}, 1000, "Tank1");
  auto gun = game.gun("pc0");
  game.step(2);
  ASSERT_EQ(gun->lockedEnemy, own);
  // The shot is aimed at the neighbour, yet the full damage goes to the enemy the gun had locked
  // before. The neighbour loses only what an ordinary shell does, between attackMinXML and
  // attackMaxXML.
  game.superShot(*gun, beside->getTargetPosition());
  ASSERT_TRUE(game.secondsUntil([&] { return own->health < 1000; }, 2));
  EXPECT_EQ(own->health, 1000 - float(gun->description->attackMegaShot));
  EXPECT_LE(beside->health, 1000 - float(gun->description->attackMinXML));
  EXPECT_GE(beside->health, 1000 - float(gun->description->attackMaxXML)) << "as of an ordinary shell";
}

TEST(GunTable, HowManyShellsASuperShotHas) {
  // The first entry sets the type of the whole list. Its 1u makes the counts unsigned, so they
  // compare with size() without mixing signs.
  for (auto [model, shells] : {std::pair{"sc0", 1u},
                               {"ec0", 1},
                               {"ec31", 1},
                               {"lc0", 7},
                               {"rc0", 1},
                               {"rc21", 6},
                               {"rc22", 9},
                               {"rc31", 1}}) {
    GunBattle game;
    auto gun = game.gun(model);
    game.superShot(*gun, {800, -560});
    std::set<const mBulletBase*> fired;
    auto isOver = [&] {
      // Bullets come and go during the shot, so one look at the end would miss some. The set
      // counts each just once however often it is seen, and with no enemy about there are no
      // ordinary shots among them.
      for (auto& bullet : game.battle->bullets) fired.insert(bullet.get());
      return !gun->inMegashot;
    };
    ASSERT_TRUE(game.secondsUntil(isOver, 15)) << model;
    EXPECT_EQ(fired.size(), shells) << model;
  }
}

/// Of a mark 1000 units from the tower: three shells side by side, or a row that leads away from it.
TEST(GunTable, WhereSuperShotsComeDown) {
  struct Case {
    std::string model;
    int col;
    std::vector<float> places;
  };
  // The order counts, for the vectors are compared as they are. An hc0 lays its shells 70 apart
  // from left to right on either side. An lc0 starts nearest the tower and goes outward in steps
  // of 75, from 1000 - 3 * 75 = 775 to 1225.
  for (auto& [model, col, places] : {Case{"hc0", 2, {930, 1000, 1070}},
                                     {"hc0", 0, {-1070, -1000, -930}},
                                     {"lc0", 2, {775, 850, 925, 1000, 1075, 1150, 1225}},
                                     {"lc0", 0, {-775, -850, -925, -1000, -1075, -1150, -1225}}}) {
    GunBattle game;
    auto gun = game.gun(model, 2, col);
    game.superShot(*gun, {col == 2 ? 1000.f : -1000.f, -560});
    std::vector<const mArcShell*> shells;
    std::vector<float> found;
    game.secondsUntil(
        [&] {
          for (auto& bullet : game.battle->bullets) {
            auto* shell = dynamic_cast<const mArcShell*>(bullet.get());
            auto* heavy = dynamic_cast<const mBullet_hc*>(shell);
            // A heavy shell counts only once its chainpos is set; other arc shells count as soon
            // as they appear. Those already listed are skipped, because the same bullets are met
            // again on every look.
            bool comesDown = !heavy || heavy->chainpos;
            if (!comesDown || std::find(shells.begin(), shells.end(), shell) != shells.end()) continue;
            shells.push_back(shell);
            found.push_back(shell->explosingPoint.x);
          }
          return found.size() == places.size();
        },
        15);
    EXPECT_EQ(found, places) << model;
  }
}

TEST_F(Guns, TheMachineGunsSuperShotSweepsForFourSeconds) {
  auto gun = game.gun("mc0");
  game.superShot(*gun, {700, -500});
  // The sweep is measured against the direct line to the mark. Lowest and highest start at the
  // opposite ends, so the first frame replaces both.
  float middle = gun->view->getAngToPoint(700, -500), lowest = 90, highest = -90;
  int frames = 0;
  // The limit of 600 frames, ten seconds, ends the loop if the super shot never does. The test
  // then fails on the duration instead of hanging.
  for (; gun->inMegashot && frames < 600; ++frames) {
    game.step();
    lowest = std::min(lowest, gun->view->barrel());
    highest = std::max(highest, gun->view->barrel());
  }
  EXPECT_NEAR(float(frames) / 60, Constants::MC_MEGASHOT_DURATION, 0.05f);
  EXPECT_NEAR(lowest, middle - 5, 1.1f);
  EXPECT_NEAR(highest, middle + 5, 1.1f);
}

TEST_F(Guns, ASparkGunOnHighPointsDownAtWhomItStrikes) {
  auto gun = game.gun("ec22", 6);
  // Close to the foot of the tower and far below row 6, so the barrel has to point down steeply,
  // by more than 45 degrees.
  auto enemy = game.target({400, -560});
  EXPECT_TRUE(game.secondsUntil([&] { return enemy->health < 100000; }, 5));
  EXPECT_LT(gun->view->barrel(), -45);
}

/// The end of an ordinary bolt frees the gun, also in the middle of the super shot's clip.
TEST(GunTable, ASparkGunsSuperShotSurvivesTheBoltBeforeIt) {
  // The super shot is ordered at ten moments, 0 to 27 frames after an ordinary bolt appears, so
  // that the bolt ends at different points of the new clip.
  for (int frames = 0; frames < 30; frames += 3) {
    GunBattle game;
    auto gun = game.gun("ec0");
    game.target({500, -560});
    auto far = game.target({950, -560}, 1000);
    ASSERT_TRUE(game.secondsUntil([&] { return !game.battle->bullets.empty(); }, 3));
    game.step(frames);
    game.superShot(*gun, far->getTargetPosition());
    game.seconds(2);
    // Ordinary bolts go to the nearer enemy, so the far one must lose exactly one super shot's
    // damage: not nothing, and not two.
    EXPECT_EQ(far->health, 1000 - float(gun->description->attackMegaShot)) << frames;
  }
}

TEST_F(Guns, WhileTheTutorialShowsAnotherStepSuperShotsAreRefused) {
  for (auto* model : {"mc0", "pc0", "hc0", "sc0"}) {
    // The guns stay in the tower from one pass to the next, so each goes one row higher than the
    // last, from row 2 to row 5.
    auto gun = game.gun(model, 2 + int(game.battle->tower->cannons.size()));
    gun->energyCharge = gun->description->energyMax;
    game.battle->gamecontrol->lockObject(gun);
    gun->handleMouseDown({600, -500});
    // The flag goes up only between aiming and firing, which is why superShot() is not used here.
    // The refusal must keep the steam and also take away the mark that the aiming has already set.
    game.battle->TUTORIAL_ACTIVE = true;
    game.battle->gamecontrol->handleMegaShot({600, -500});
    game.battle->TUTORIAL_ACTIVE = false;
    EXPECT_FALSE(gun->inMegashot) << model;
    EXPECT_TRUE(gun->megaShotCharged()) << model;
    EXPECT_FALSE(gun->view->baseTargetMS->active()) << model << " leaves its mark on the field";
  }
}

// --- guns that could hang -----------------------------------------------------------------------------

/// At triple speed a frame may skip the picture at which the bullet leaves.
TEST_F(Guns, TwinBarrelsGoOnAfterASkippedBullet) {
  auto gun = game.gun("mc32");
  auto target = game.target({500, -560});
  ASSERT_TRUE(game.secondsUntil([&] { return gun->blockShootingAnim(); }, 3));
  // A bullet frame far beyond the clip stands for the skipped picture. Once it is put back, the
  // gun must have got over the lost shot and do damage again.
  gun->view->bulletFrame = 99;
  game.seconds(1);
  float health = target->health;
  gun->view->bulletFrame = 0;
  game.seconds(1);
  EXPECT_LT(target->health, health);
}

/// It was sent into the shaft, or shocked, before its last shot's clip had ended.
TEST(GunTable, AGunInterruptedAfterItsLastRoundReloads) {
  for (auto* model : {"mc0", "sc0", "hc0", "rc21", "fc0", "lc0"})
    for (int col : {1, 2}) {
      GunBattle game;
      auto gun = game.gun(model, 2, col);
      float seconds = gun->description->reload_time;
      gun->ammo = 0;
      // Topping up takes one and a half times as long per round as a full reload, so the counter
      // may already hold more than one round's time when the magazine is found empty. The reload
      // must still end with exactly ammoXML rounds.
      gun->ammochargecounter = 1.5f * seconds / float(gun->description->ammoXML);  // it was topped up before
      // The shaft halves the reload, and one second is added to spare. Nothing here sets
      // reloadingState, so the gun has to start reloading by itself.
      game.seconds(seconds / (col == 1 ? 2 : 1) + 1);
      EXPECT_EQ(gun->ammo, gun->description->ammoXML) << model << " in column " << col;
    }
}

TEST_F(Guns, AStarGunShockedWhileItFiresFiresAgain) {
  auto gun = game.gun("wc0");
  auto target = game.target({500, -560});
  ASSERT_TRUE(game.secondsUntil([&] { return gun->blockShootingAnim(); }, 10));
  // The shock strikes while the firing clip still blocks the gun. If the block outlasted the
  // shock, no further damage would follow in the eight seconds.
  gun->setToShock(1);
  float health = target->health;
  game.seconds(8);
  EXPECT_LT(target->health, health);
}
