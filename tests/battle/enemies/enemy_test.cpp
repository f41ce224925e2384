/*
 * Puts ordinary enemies on a simulated battlefield and checks their walk, their fire, how damage,
 * fire and shock act on them, their weak points and their hit boxes. Most tests add an enemy at a
 * chosen place, change its fields or hand it a shot directly, let time pass and compare the result
 * with worked values. Three tests go over authored content instead: two walk through the enemy
 * descriptions, and one spoils templates to see that the lack is reported. Time moves only through
 * the fixture's calls, so values read between them belong to one moment.
 */
#include <gmock/gmock-matchers.h>

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/fixture.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleBottomInfoPanel.hpp"
#include "battle/views/enemies/parts/vDeathParts.hpp"
#include "battle/views/enemies/parts/vHealthEnemy.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/enemies/vEnemyPlanks.hpp"
#include "battle/views/guns/vMicroLightning.hpp"

using testing::ElementsAre;

using Enemies = EnemyBattle;

// --- walking and fighting ---------------------------------------------------------------------------

TEST(Enemies, WalkToTheirStopPositionAndFireAtTheTower) {
  struct Case {
    std::string side;
    float from, stops;
  };
  // The third tank starts at 300, nearer to the tower than its stop position, and must still end
  // up at 480.
  for (auto& [side, from, stops] : {Case{"left", -600, -480}, {"right", 600, 480}, {"right", 300, 480}}) {
    Enemies game;
    auto tank = game.add("Tank1", {from, -560}, side);
    ASSERT_TRUE(game.secondsUntil([&] { return !tank->moving; }));
    EXPECT_FLOAT_EQ(tank->getPosition().x, stops) << side << " from " << from;
    float before = game.battle->tower->health;
    ASSERT_TRUE(game.secondsUntil([&] { return tank->fighting; }));
    // The tower loses exactly one shot in the same step in which the tank begins to fight, so
    // nothing may strike before that or twice.
    EXPECT_FLOAT_EQ(game.battle->tower->health, before - tank->attack);
    // The next shot comes after "Fire" and the pause.
    auto fired = Main_Battle::gametime;
    ASSERT_TRUE(game.secondsUntil([&] { return game.battle->tower->health < before - tank->attack; }));
    EXPECT_GT(Main_Battle::gametime - fired, tank->attack_speed);
    EXPECT_LT(Main_Battle::gametime - fired, tank->attack_speed + 2);
  }
}

TEST(Enemies, AreNamedInOrderAndSortedByTheirFeet) {
  Enemies game;
  auto low = game.add("Tank1", {700, -640});
  auto high = game.add("Car", {700, -500});
  auto soldier = game.add("Unit1", {700, -560});
  // One number runs through all kinds, so the car is 1 and not 0.
  EXPECT_EQ(low->vname + high->vname + soldier->vname, "Tank1_0Car_1Unit1_2");
  // The list is ordered by height, from the farthest at -500 down to the nearest at -640, whatever
  // the order of arrival.
  EXPECT_THAT(game.battle->enemies, ElementsAre(high, soldier, low));
  EXPECT_FLOAT_EQ(high->getPositionV3().z, 13500);
  EXPECT_FLOAT_EQ(low->getPositionV3().z, 13500 - 60);
}

TEST(Enemies, HangOnACarrierUntilItLetsThemGo) {
  Enemies game;
  // Made without add(), as a carrier does it, so the tank isn't yet in the battle's list and can't
  // be found there.
  auto tank = game.battle->make<mEnemy>();
  tank->createFromDescriptionForCarry(game.battle->getEnemyDescriptionFromName("Tank1"), 0, 0, "right");
  EXPECT_TRUE(game.battle->enemies.empty());
  tank->placeEnemyV3Local(900, 200, 0);
  game.seconds(1);
  EXPECT_FLOAT_EQ(tank->getPosition().x, 900);
  // From here on it walks by itself and is entered among the enemies, as the last check shows.
  tank->startMovingFromCarry();
  game.seconds(1);
  EXPECT_LT(tank->getPosition().x, 880);
  EXPECT_THAT(game.battle->enemies, ElementsAre(tank));
}

// --- damage -----------------------------------------------------------------------------------------

TEST(Enemies, TakeDamageThroughArmourAndVulnerability) {
  struct Case {
    float damage, vulnerability, stripped;  // what the shot does
    uint32_t line;
    bool megaShot;
    float armor, health;  // before
    float armorLeft, healthLeft;
  };
  // Armour takes the damage first and health gets the rest: 30 against 10 leaves 20 for health, so
  // 50 becomes 30. In the third row half of 20 is stripped, 30 becomes 20, and the shot uses
  // itself up on that. The last rows show the rounding: a half goes to the even number, so 7.5
  // gives 8 but 4.5 gives 4.
  const Case cases[] = {
      {30, 0, 0, 1, false, 10, 50, 0, 30},     // breaks through
      {8, 0, 0, 1, false, 10, 50, 2, 50},      // doesn't
      {20, 0, 0.5f, 8, false, 30, 50, 0, 50},  // a heavy shell strips some beforehand
      {20, 0, 0, 8, true, 300, 50, 0, 30},     // its super shot strips all
      {5, 0.5f, 0, 1, false, 0, 50, 0, 42},    // 7.5 becomes 8
      {5, 0.1f, 0, 1, false, 0, 50, 0, 44},    // 5.5 becomes 6
      {4.5f, 0, 0, 1, false, 0, 50, 0, 46},    // 4.5 becomes 4
  };
  Enemies game;
  for (auto& c : cases) {
    auto tank = game.add("Tank1", {700, -560});
    // Both are set after the tank is added, in place of the values from its description.
    tank->armor = c.armor;
    tank->health = c.health;
    auto shot = game.shot(c.damage, c.line);
    shot->extra = c.vulnerability;
    shot->armor_damage_bonus = c.stripped;
    shot->isMegaShot = c.megaShot;
    tank->getAttacked(*shot, {}, {});
    EXPECT_FLOAT_EQ(tank->armor, c.armorLeft) << c.damage;
    EXPECT_FLOAT_EQ(tank->health, c.healthLeft) << c.damage;
    // The plates fall only when this very shot used up the armour; a tank that had none before
    // must not show it.
    EXPECT_EQ(tank->inArmorExplodeAnimation, c.armor > 0 && c.armorLeft == 0) << c.damage;
  }
}

TEST(Enemies, LetBulletsBounceOff) {
  Enemies game;
  auto tank = game.add("Tank1", {700, -560});
  // This changes the description and not just this tank, so it would hold for others that share it
  // in this battle.
  tank->description->vulMC = -1;
  auto shot = game.shot(50);
  shot->bounces = true;
  // The target is given at initialization, after the shot has been allowed to bounce.
  shot->initialize(shot->cannon, {}, 50, tank, nullptr);
  tank->getAttacked(*shot, {}, {});
  EXPECT_TRUE(shot->hasBounced);
  EXPECT_FLOAT_EQ(tank->armor, 120);
}

TEST(Enemies, BurnForFiveSecondsAndLimpWhileShocked) {
  Enemies game;
  auto bug = game.add("Bug", {900, -560});
  // It stands still, so that only its speed multiplier tells of the shock.
  bug->speed = {};
  bug->startBurning();
  bug->startShock();
  EXPECT_FLOAT_EQ(bug->speed_multiplier, 0.5f);
  // After 4.9 seconds the shock still holds; two seconds later both effects must be over.
  game.seconds(4.9f);
  EXPECT_TRUE(bug->shocking);
  game.seconds(2);
  EXPECT_FLOAT_EQ(bug->speed_multiplier, 1);
  EXPECT_FALSE(bug->burning);
  // Five bites of 4 each: 150 becomes 130.
  EXPECT_FLOAT_EQ(bug->health, 150 - 5 * 4);

  // Fire kills for good: a dead soldier fires no more, and leaves the field.
  auto soldier = game.add("Unit1", {431, -560});
  ASSERT_TRUE(game.secondsUntil([&] { return soldier->fighting; }));
  // With a single point left, the first bite kills, and the wait then needs to see the soldier
  // removed, not merely dead.
  soldier->health = 1;
  soldier->startBurning();
  EXPECT_TRUE(game.secondsUntil([&] { return soldier->onDelete; }, 6));

  auto buggy = game.add("Buggy", {900, -560});
  buggy->startShock();
  EXPECT_FALSE(buggy->shocking);
}

// Achievements count those who die so.
TEST(Enemies, DieBurningAndShockedOfAShotThatDoesBoth) {
  Enemies game;
  for (std::string kind : {"Bug", "Unit1"}) {
    auto enemy = game.add(kind, {900, -560});
    auto shot = game.shot(1000, 4);
    // A chance of 1 makes both effects certain. They must be set even though the same shot kills,
    // so getAttacked() may not skip them for an enemy that dies of it.
    shot->firechance = shot->shock_chance = 1;
    enemy->getAttacked(*shot, {}, {});
    EXPECT_TRUE(!enemy->alive() && enemy->burning && enemy->shocking) << kind;
  }
}

TEST(Enemies, AreSlowNearTheTowerWithTheSecondBonus) {
  Enemies game;
  game.battle->gamecontrol->perm2 = true;
  auto near = game.add("Tank1", {599, -560}), far = game.add("Tank1", {900, -560});
  // It is 900 up in the air but near the tower sideways, and is slowed just the same: only the
  // horizontal distance counts.
  auto falling = game.add("Walker_Drop", {550, 900});
  game.seconds(0.1f);
  EXPECT_FLOAT_EQ(near->speed_multiplier, 0.5f);
  EXPECT_FLOAT_EQ(falling->speed_multiplier, 0.5f);
  EXPECT_FLOAT_EQ(far->speed_multiplier, 1);
}

// --- weak points ------------------------------------------------------------------------------------

struct SoreSpots : Enemies {
  // The members are initialized in this order, and the two spots are read from the tank's view, so
  // the tank has to stay first.
  Ref<mEnemy> tank = add("Tank2", {900, -560});
  Ref<vWeakPoint> first = tank->view->weakpoints[0], second = tank->view->weakpoints[1];
  SoreSpots() {
    seconds(0.5f);
    // The flag is static and is set before the points are shown, for the type of gun that the
    // first spot answers to.
    vWeakPoint::flagPoints = first->attack_type;
    tank->view->showWeakPoints();
  }
};

TEST(WeakPoints, BreakOnceForTheRightGunAndHoldTheEnemy) {
  SoreSpots game;
  auto& tank = game.tank;
  auto &first = game.first, &second = game.second;
  auto wrong = game.shot(10, 2), right = game.shot(10, first->attack_type);
  first->getHitByBullet(*wrong);
  EXPECT_TRUE(first->isAvailable());

  first->getHitByBullet(*right);
  // The spot takes 180 whatever hits it: 220 becomes 40, although the bullet itself has only 10,
  // and the bullet is left unchanged.
  EXPECT_FLOAT_EQ(tank->armor, 220 - 180);  // its own damage, not the bullet's
  EXPECT_FLOAT_EQ(right->damage, 10);
  float x = tank->getPosition().x;
  // Half a second into the break the tank hasn't moved by any amount.
  game.seconds(0.5f);
  EXPECT_FLOAT_EQ(tank->getPosition().x, x);
  second->getHitByBullet(*game.shot(10, second->attack_type));
  EXPECT_TRUE(second->isNotHit());  // nothing else can be hit meanwhile
  // Two seconds after the hit the break is over: the tank walks again, the first spot is used up
  // and the second may be hit.
  game.seconds(1.5f);
  EXPECT_TRUE(first->isFinished());
  EXPECT_LT(tank->getPosition().x, x);
  EXPECT_FALSE(first->isAvailable());
  EXPECT_TRUE(second->isAvailable());
}

TEST(WeakPoints, DontFreezeAnEnemyWhoseArmourBreaksWithThem) {
  SoreSpots game;
  // With one point of armour the spot's own damage breaks the plates, too, so two animations begin
  // together. Each holds the tank, and both must let go of it.
  game.tank->armor = 1;
  game.first->getHitByBullet(*game.shot(10, game.first->attack_type));
  float x = game.tank->getPosition().x;
  EXPECT_TRUE(game.tank->inArmorExplodeAnimation);
  game.seconds(4);
  EXPECT_FALSE(game.tank->inArmorExplodeAnimation || game.tank->inWeakPointAnimation);
  EXPECT_LT(game.tank->getPosition().x, x);
  EXPECT_TRUE(game.first->isFinished());
}

// --- where they can be hit --------------------------------------------------------------------------

TEST(Enemies, AnswerWhereTheyCanBeAimedAtAndHit) {
  Enemies game;
  auto tank = game.add("Tank1", {700, -560});
  auto& point = *tank->view->target_points[0];
  EXPECT_TRUE(tank->hasTargetPointInRange(700, 1));
  // The range is measured along the ground and includes its end: a point at 700 is within 700 but
  // not within 699.
  EXPECT_FALSE(tank->hasTargetPointInRange(699, 1));
  // The restriction names the guns that may not aim here: type 8 is refused while type 1 still
  // finds the point.
  point.guns_restrictions = {8};
  EXPECT_FALSE(tank->hasTargetPointInRange(700, 8));
  EXPECT_TRUE(tank->hasTargetPointInRange(700, 1));
  // Where no point is allowed, the object is null and the position is the zero vector, which
  // callers have to take as "none".
  EXPECT_EQ(tank->getNearestTargetPointObjectToPoint({0, 0}, 8), nullptr);
  EXPECT_EQ(tank->getNearestTargetPointToPoint({0, 0}, 8), vec3());
  EXPECT_EQ(tank->getNearestTargetPointToPoint({0, 0}, 1), point.position());
  EXPECT_THAT(tank->getAllTargetPointsCoordinatesInRange(700, 1), ElementsAre(point.position()));
  // The order of the arguments is reversed here: the view takes the gun's type first and then the
  // range, the enemy takes the range first.
  EXPECT_EQ(tank->view->hastTargetPointInRangeAndGetNearest(1, 700), point.position());
  EXPECT_EQ(tank->view->hastTargetPointInRangeAndGetNearest(1, 699), vec3());

  // Its box, 160 by 90, stands with its middle 45 above the ground.
  EXPECT_TRUE(tank->isIntersectWithCircle({785, -515}, 10));
  // The right edge lies at 780. A circle of 10 around 785 reaches it, one around 795 ends at 785
  // and doesn't.
  EXPECT_FALSE(tank->isIntersectWithCircle({795, -515}, 10));
  EXPECT_TRUE(tank->isIntersectWithCircle({700, -515}, 1));
  // The nearest point to something above is on the top edge, 90 above the ground at -560.
  EXPECT_EQ(tank->getClosestColliderPoint({700, 0, 0}), vec3(700, -470, 0));
  auto box = tank->view->box_collider_list[0]->object;
  // Turned upright, the box reaches 80 up and down and 45 to the sides: its top is at -435 and its
  // right edge at 745, so 760 less 10 now misses.
  box->setAngle(90);
  EXPECT_TRUE(tank->isIntersectWithCircle({700, -440}, 10));
  EXPECT_FALSE(tank->isIntersectWithCircle({760, -515}, 10));
  EXPECT_TRUE(tank->isIntersectWithCircle({720, -500}, 1));
  box->setAngle(4);  // it only sways: the upright box around it counts
  EXPECT_TRUE(tank->isIntersectWithCircle({792, -515}, 10));
  // Now the turned box itself counts. Its edge is about 11.5 from the point, more than the radius
  // of 10. At 4 degrees the upright box around it reached 782.9, and the same circle, beginning at
  // 782, touched it.
  box->setAngle(6);
  EXPECT_FALSE(tank->isIntersectWithCircle({792, -515}, 10));

  // The edge of the view now runs through the tank's middle, which is enough for the first
  // question but not for the second.
  game.battle->rightBound.x = 700;
  EXPECT_TRUE(tank->isAtScreen());
  EXPECT_FALSE(tank->isOnScreen());
}

TEST(Enemies, ShowALifeBarOnceTheyAreHurt) {
  Enemies game;
  auto tank = game.add("Tank1", {900, -560});
  auto& bar = *tank->view->lifebars;
  game.seconds(0.1f);
  EXPECT_FALSE(bar.health_bar->enabled());
  // The armour goes from 120 to 90, so its bar shrinks to 0.75. The health bar appears along with
  // it, still full.
  tank->armor -= 30;
  game.seconds(0.1f);
  EXPECT_TRUE(bar.health_bar->enabled() && bar.armor_bar->enabled());
  EXPECT_FLOAT_EQ(bar.armor_bar->object->scale().x, 0.75f);
  EXPECT_FLOAT_EQ(bar.health_bar->object->scale().x, 1);
  tank->die();
  game.seconds(0.1f);
  // The bar goes at death even though the health was never lowered.
  EXPECT_FALSE(bar.health_bar->enabled());
}

TEST(Enemies, TakeTheirInfoPanelAlong) {
  Enemies game;
  auto car = game.add("Car", {600, -560});
  auto& slide = *game.battle->uicontrol->bottom_panel->maintween;
  game.battle->gamecontrol->lockObject(car);
  game.seconds(1);
  EXPECT_EQ(slide.progress(), 1);
  car->health = 0;
  car->die();
  // The panel must close because its enemy has left the list, so the test waits for that and not
  // just for the death.
  ASSERT_TRUE(game.secondsUntil([&] { return game.battle->enemies.empty(); }, 10));
  game.seconds(1);
  EXPECT_EQ(slide.progress(), 0);
}

// --- every enemy that is authored -------------------------------------------------------------------

static const std::map<std::string, uint32_t> attackTypes = {{"mc", 1}, {"sc", 2},  {"ec", 4},
                                                            {"hc", 8}, {"pc", 16}, {"rc", 32}};

/// Through its whole life: it comes, fires, is hurt and broken, and leaves nothing behind.
TEST(Enemies, OfEveryKindLiveAndDieWithoutAnError) {
  EnemyBattle game;
  int kinds = 0;
  for (auto& kind : game.battle->enemyDescriptions) {
    bool isOnlyAName = kind->name == "Walkplatform" || kind->name == "Scorpion";
    if (kind->isBoss || isOnlyAName) continue;  // bosses: boss_test.cpp
    ++kinds;
    SCOPED_TRACE(kind->name);
    for (std::string side : {"left", "right"}) {
      // Starting 30 beyond its stop position, an enemy is soon in place, and both sides are tried
      // as mirror images.
      float x = kind->stopPosition + 30;
      auto enemy = game.add(kind->name, {side == "left" ? -x : x, -560}, side);
      std::vector<uint32_t> lines, wanted;
      for (auto& point : enemy->view->weakpoints) lines.push_back(point->attack_type);
      // The order is compared as well as the kinds, and at() throws on a name that isn't in the
      // table.
      for (auto& line : kind->wparray) wanted.push_back(attackTypes.at(line));
      EXPECT_EQ(lines, wanted) << "its sore spots aren't those that `wp` names";

      bool neverAttacks = kind->attack == 0;
      // Being removed also counts as having fought, for those that end with their attack. Kinds
      // without an attack get only 12 seconds, just to live through.
      bool hasFought =
          game.secondsUntil([&] { return enemy->onDelete || enemy->fighting; }, neverAttacks ? 12 : 40);
      EXPECT_TRUE(hasFought || neverAttacks);
      game.seconds(0.5f);
      enemy->startBurning();
      enemy->startShock();
      game.seconds(0.5f);
      if (enemy->alive()) {
        enemy->health = 0;
        enemy->die();
      }
      EXPECT_TRUE(game.secondsUntil([&] { return enemy->onDelete; }, 10));
      // All kinds share this battle, so the tower is made whole again or the damage would add up
      // until it is lost.
      game.battle->tower->health = game.battle->tower->maxHealth;
      // What it brought along goes, too.
      while (!game.battle->enemies.empty()) {
        // The first is taken anew each time, as the step below changes the list. The flag removes
        // it without a death.
        auto other = game.battle->enemies[0];
        other->onDelete = true;
        game.seconds(0.02f);
      }
    }
  }
  // Guards against a list that has come up short or empty, with which the loop would pass without
  // testing anything.
  EXPECT_GE(kinds, 39);
  EXPECT_EQ(Game::errors(), "");
}

/// Guns aim at the points, and shots and blasts meet the boxes: both must lie where the picture is.
TEST(Enemies, OfEveryKindAreHitWhereTheyAreSeen) {
  EnemyBattle game;
  for (auto& kind : game.battle->enemyDescriptions) {
    if (kind->isBoss || !library().find("enemy_" + kind->name)) continue;
    SCOPED_TRACE(kind->name);
    auto enemy = game.add(kind->name, {900, -200});
    auto& view = *enemy->view;
    // The view is updated by hand, so that pictures and boxes agree without any time going by.
    view.update();
    auto* machine = dynamic_cast<vEnemyPlanks*>(&view);
    // For a machine only the main animation is measured, so that other parts of the view don't
    // widen the area that counts as seen.
    Rect seen = machine ? boundsBelow(machine->main_animation) : view.getBounds();
    for (auto& point : view.target_points) {
      vec2 at = point->position().xy();
      EXPECT_TRUE(seen.contains(at));
      EXPECT_TRUE(enemy->isIntersectWithCircle(at, 1));
      EXPECT_EQ(point->isAirTarget, kind->isAir);
    }
    for (auto& point : view.weakpoints) EXPECT_TRUE(seen.contains(point->object->pos().xy()));
    if (view.armor_parts) {
      EXPECT_TRUE(view.hasArmorExplodeAnimation()) << "its plates would never fall";
    }
  }
}

TEST(Enemies, NameWhatTheirTemplateLacks) {
  struct Case {
    std::string kind, spoiled, complaint;
  };
  const Case cases[] = {
      {"Wheel", "+Machine pod", "state 'Walk'"},
      {"Car", "shotEffect=none", "shotEffect"},
      {"Parashutist", "landing_parts=none", "landing_animation"},
      {"Robot_Mortair", "rocket_position=none", "rocket_position"},
      {"Robo2_Shock", "bullet_rotator=none", "bullet_rotator"},
  };
  for (auto& [kind, spoiled, complaint] : cases) {
    // Derives a template from the real one with a single thing taken away or replaced, so the
    // complaint can only come from that.
    Game game(Game::All, "template spoiled:enemy_" + kind + " " + spoiled + "\n");
    game.w.spawn("spoiled");
    EXPECT_THAT(Game::errors(), testing::HasSubstr(complaint)) << kind;
  }
}

// --- pauses -----------------------------------------------------------------------------------------

TEST(Enemies, StandStillInAPause) {
  Enemies game;
  auto bug = game.add("Bug", {900, -560});
  game.seconds(0.5f);
  Object* leg = nullptr;
  // Looks through every machine of the bug for the picture of that name; if there are several, the
  // last one is kept.
  for (auto* machine : bug->view->object->all<Machine>())
    for (auto* picture : machine->object->all<Sprite>())
      if (picture->object->name == "leg1") leg = picture->object;
  ASSERT_TRUE(leg);
  // Compares the angle exactly, a tenth of a second apart, so even the slightest movement counts
  // as a swing.
  auto swings = [&] {
    float before = leg->angle();
    game.seconds(0.1f);
    return leg->angle() != before;
  };
  EXPECT_TRUE(swings());
  game.battle->pauseResumeEnemyAnimations(true);
  EXPECT_FALSE(swings());
  game.battle->pauseResumeEnemyAnimations(false);
  EXPECT_TRUE(swings());
}

// --- lightning --------------------------------------------------------------------------------------

TEST(MicroLightning, StretchesBetweenTwoPointsAndIsGone) {
  Game game(Game::All);
  // The picture is 211 long, so a distance of 422 gives a scale of 2 in both directions, while 100
  // shortens it to about 0.47 but leaves its thickness at 1.
  for (auto [to, scale] : {std::pair{vec3{0, 100, 0}, vec2{100 / 211.f, 1}}, {{0, 422, 0}, {2, 2}}}) {
    Ref<Object> bolt = game.w.spawn("micro_lightning");
    bolt->get<vMicroLightning>()->initialize({}, to);
    EXPECT_NEAR(bolt->scale().x, scale.x, 1e-4f);
    EXPECT_NEAR(bolt->scale().y, scale.y, 1e-4f);
    EXPECT_NEAR(bolt->angle(), 90, 1e-3f);
    game.seconds(0.5f);
    // The reference becomes empty once the object is destroyed, so this shows that the bolt
    // removes itself.
    EXPECT_FALSE(bolt);
  }
}
