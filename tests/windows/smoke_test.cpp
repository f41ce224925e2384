// The city opens and lives under both sets of rules.
#include "city/city.hpp"

using Smoke = CityTest;

TEST_F(Smoke, TheCityOpensAndOpensAgain) {
  enter();
  game.seconds(2);
  EXPECT_TRUE(zn_Level::self->started);
  playByTouchRules();
  restart(3600);
  game.seconds(2);
  EXPECT_TRUE(zn_Level::self->started);
}
