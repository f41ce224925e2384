// The function library, random numbers and device metrics.
#include <gmock/gmock-matchers.h>

#include <thread>

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "engine/draw/camera.hpp"
#include "engine/platform/script.hpp"
#include "game.hpp"
#include "gamedata/Constants.hpp"
#include "shell/DeviceMetrics.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/LocalizationControl.hpp"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// Collects the distinct results in ascending order. With the three or fewer values expected here,
// 500 draws practically never miss one.
std::vector<int> draws(float from, float to) {
  std::set<int> seen;
  for (int i = 0; i < 500; ++i) seen.insert(Utilities::randomInt(from, to));
  return {seen.begin(), seen.end()};
}

TEST(Random, WholeNumbersExcludeTheUpperBound) {
  EXPECT_THAT(draws(1, 4), ElementsAre(1, 2, 3));
  // Both bounds lose their fraction before the draw: 1.9 and 4.7 act as 1 and 4.
  EXPECT_THAT(draws(1.9f, 4.7f), ElementsAre(1, 2, 3));
  EXPECT_THAT(draws(0, 1), ElementsAre(0));
  // An empty range gives its lower bound.
  EXPECT_THAT(draws(3, 3), ElementsAre(3));
  EXPECT_THAT(draws(-2, 0), ElementsAre(-2, -1));
}

TEST(Random, OneSeedRepeatsAllDrawsOfAThread) {
  // Seeds anew on every call and then draws through three different functions, so one seed has to
  // restart all of them.
  auto run = [] {
    Script::runLine("seed 7");
    return std::vector<float>{float(Utilities::randomInt(0, 1000)), Utilities::randomNumber(0, 1),
                              float(ThreadSafeRandom::ThisThreadsRandom().next(1000))};
  };
  EXPECT_EQ(run(), run());

  auto* mine = &ThreadSafeRandom::ThisThreadsRandom();
  EXPECT_EQ(mine, &ThreadSafeRandom::ThisThreadsRandom());
  // Another thread must get a generator of its own. It is joined at once because its lambda refers
  // to the local variable.
  std::thread([&] { EXPECT_NE(mine, &ThreadSafeRandom::ThisThreadsRandom()); }).join();
}

TEST(Utilities, ClassifiesScreens) {
  struct Case {
    vec2 pixels;
    float dpi;
    vec2 trueDpi;
    CurrentDevice device;
    CurrentDensity density;
  };
  using enum CurrentDevice;
  using enum CurrentDensity;
  // By pixels and true dpi the first three screens measure about 5.2, 4.5 and 7.0 inches across
  // the diagonal. The last has no true dpi; with the nominal 96 it comes to about 23 inches.
  static const Case cases[] = {{{1080, 1920}, 420, {420, 420}, ANDROID_BIGPHONE, xxhdpi},
                               {{720, 1280}, 320, {330, 330}, ANDROID_SMALLPHONE, xhdpi},
                               {{1200, 1920}, 323, {323, 323}, ANDROID_SMALLTAB, xhdpi},
                               {{1920, 1080}, 96, {0, 0}, ANDROID_BIGTAB, ldpi}};
  Game game;
  for (auto& c : cases) {
    Utilities::measureScreen(c.pixels, c.dpi, c.trueDpi);
    EXPECT_EQ(Utilities::currentDevice, c.device) << c.pixels.x;
    EXPECT_EQ(Utilities::currentDensity, c.density) << c.pixels.x;
  }
}

TEST(Utilities, ClampsWithTheUpperBoundLast) {
  // The lower bound lifts 5 to 10, then the upper bound brings it down to 0, so the upper one wins
  // when they contradict each other.
  EXPECT_EQ(Utilities::clamp(5.f, 10, 0), 0);
  // With a whole number the bounds are cut to whole numbers too: 5.5 becomes 5 and lets 5 pass,
  // and 9.9 below becomes 9.
  EXPECT_EQ(Utilities::clamp(5, 5.5f, 9), 5);
  EXPECT_EQ(Utilities::clamp(12, 0, 9.9f), 9);
}

TEST(Utilities, MeasuresThePlane) {
  EXPECT_FLOAT_EQ(Utilities::DistBetweenPoints(0, 0, 3, 4), 5);
  EXPECT_FLOAT_EQ(Utilities::AngleBetweenPoints3(0, 1, 0, 0), 90);
  EXPECT_FLOAT_EQ(Utilities::AngleBetweenPoints({-1, 0}, {0, 0}), 180);
  // The point lies one to the right of the centre; a quarter turn anticlockwise puts it one above,
  // at (1, 2).
  vec3 turned = Utilities::RotateAroundPoint({2, 1, 5}, {1, 1, 5}, 90);
  EXPECT_NEAR(turned.x, 1, 1e-5);
  EXPECT_NEAR(turned.y, 2, 1e-5);
  // The axis has a length of 2, yet the point still lands at a distance of 1, so only the
  // direction of the axis counts.
  turned = Utilities::RotateAroundPoint({0, 1, 0}, {0, 0, 0}, 90, {2, 0, 0});
  EXPECT_NEAR(turned.z, 1, 1e-5);
}

TEST(Utilities, WritesDurations) {
  struct Case {
    double seconds;
    const char *digits, *digitsShort, *letters, *lettersShort;
  };
  // Fractions of a second are cut off, and the short forms drop the seconds. In letters, the first
  // unit shown is the largest that isn't zero, and the units after it stay even at zero: 3600
  // gives 1h 0m 0s. Digits show minutes at least.
  static const Case cases[] = {{0, "00:00", "00", "", ""},
                               {45, "00:45", "00", "45s", ""},
                               {59.9, "00:59", "00", "59s", ""},
                               {75, "01:15", "01", "1m 15s", "1m"},
                               {3600, "01:00:00", "01:00", "1h 0m 0s", "1h 0m"},
                               {86400 + 300, "01:00:05:00", "01:00:05", "1d 0h 5m 0s", "1d 0h 5m"},
                               {90061, "01:01:01:01", "01:01:01", "1d 1h 1m 1s", "1d 1h 1m"},
                               {123 * 86400., "123:00:00:00", "123:00:00", "123d 0h 0m 0s", "123d 0h 0m"}};
  Game game;
  LocalizationControl texts;
  // Fixed labels make the expected letters independent of the language. The control is not passed
  // to the formatter, so it has to stay alive during the loop.
  texts.day_label = "d";
  texts.hour_label = "h";
  texts.minute_label = "m";
  texts.second_label = "s";
  for (auto& c : cases) {
    EXPECT_EQ(Utilities::formatTimestamp(c.seconds, true, false), c.digits);
    EXPECT_EQ(Utilities::formatTimestamp(c.seconds, true, true), c.digitsShort);
    EXPECT_EQ(Utilities::formatTimestamp(c.seconds, false, false), c.letters);
    EXPECT_EQ(Utilities::formatTimestamp(c.seconds, false, true), c.lettersShort);
  }
}

TEST(Utilities, PricesTimeAlongItsCurve) {
  struct Case {
    double seconds;
    int gems;
  };
  // The prices fit straight lines between 0, 60, 3600, 86400 and 608800 seconds, with halves
  // rounded up. For example, 1830 is midway between 60 and 3600, so its price is midway between 2
  // and 25: 13.5, which becomes 14. Beyond the last point the slope stays at 500 gems for 522400
  // seconds, up to a ceiling of two billion.
  static const Case cases[] = {{0, 1},
                               {29.9, 1},
                               {30, 2},
                               {60, 2},
                               {1830, 14},
                               {3600, 25},
                               {86400, 300},
                               {347600, 550},
                               {608800, 800},
                               {608800 + 522400, 1300},
                               {1e15, 2000000000}};
  for (auto& c : cases) EXPECT_EQ(Utilities::calculateSpeedingPrice(c.seconds), c.gems) << c.seconds;
}

TEST(Utilities, NamesThings) {
  EXPECT_EQ(Utilities::getUnitTypeFromName("MineFactory"), 2);
  EXPECT_EQ(Utilities::getUnitTypeFromName("Boss_Egg"), 6);
  // Names are matched with their case.
  EXPECT_EQ(Utilities::getUnitTypeFromName("boss_egg"), -1);
  EXPECT_EQ(Utilities::getUnitTypeNameFromTypeID(5), "prototypes");
  EXPECT_EQ(Utilities::getUnitTypeNameFromTypeID(-1), "unknown");
  EXPECT_EQ(Utilities::getBuildingIconSpriteFromBuilding("Storage"), "storrage");
  EXPECT_EQ(Utilities::getBuildingIconSpriteFromBuilding("IndustrialCenter"), "main_factory");
  EXPECT_FLOAT_EQ(Utilities::getPriceFromTier(6), 59.99f);
  EXPECT_FLOAT_EQ(Utilities::getPriceFromTier(7), 0.99f);
  // A channel is scaled by 255: 128 / 255 gives 128, which is 80 in hexadecimal. The way back adds
  // full opacity.
  EXPECT_EQ(Utilities::RGBToHex({1, 128 / 255.f, 0}), "FF8000");
  EXPECT_EQ(Utilities::HexToRGB("FF8000"), (color{1, 128 / 255.f, 0, 1}));
}

TEST(Utilities, AimsAtTheNearestBoxOfAnEnemy) {
  Game game;
  mEnemy enemy;
  // Without a view there are no boxes to measure, and a point very far away is the answer.
  EXPECT_EQ(Utilities::getClosestColliderPoint(enemy, {}, false), (vec3{1000000, 1000000, 0}));

  auto body = world().make("body");
  auto view = body->add<vEnemy>();
  enemy.view = view;
  std::vector<Ref<vBoxColliderLinkEnemy>> boxes;
  // The farther box comes first, so simply taking the first of the list would fail.
  for (float x : {500.f, 200.f}) {
    auto part = world().make("part", body);
    part->setPos({x, 100, 30});
    auto box = part->add<BoxCollider>();
    auto link = part->add<vBoxColliderLinkEnemy>();
    link->bcollider = box;
    link->bcollider->size = {40, 60};
    link->bcollider->center = {5, 0};
    boxes.push_back(link);
  }
  view->box_collider_list = boxes;
  // The box's centre is its part's position plus the offset, 200 + 5 = 205, and the depth of 30 is
  // dropped.
  EXPECT_EQ(Utilities::getClosestColliderPoint(enemy, {}, false), (vec3{205, 100, 0}));
  // With true, the height moves from the centre to the edge facing the given point: 100 - 60 / 2 =
  // 70 from below, and 100 + 30 = 130 from above in the next check. The x stays at the centre.
  EXPECT_EQ(Utilities::getClosestColliderPoint(enemy, {}, true), (vec3{205, 70, 0}));
  EXPECT_EQ(Utilities::getClosestColliderPoint(enemy, {600, 200}, true), (vec3{505, 130, 0}));
}

// A device whose rotation and orientation can be set by the test.
struct Phone : AndroidDevice {
  int rotation = 0, orientation = 0;
  Metrics displayMetrics() override { return {}; }
  int displayRotation() override { return rotation; }
  int configurationOrientation() override { return orientation; }
};

TEST(NaturalOrientation, FollowsRotationAndConfiguration) {
  using N = NaturalOrientation;
  // Must come before a device is installed below, as it checks the case without one.
  EXPECT_THROW(N().GetDeviceDefaultOrientation(), NoneUsed);
  Phone phone;
  AndroidDevice::self = &phone;
  auto natural = [&](int rotation, int orientation) {
    phone.rotation = rotation;
    phone.orientation = orientation;
    return N().GetDeviceDefaultOrientation();
  };
  // Unturned, the current orientation is the natural one; after a quarter turn either way, 90 or
  // 270, it is the opposite one.
  EXPECT_EQ(natural(N::ROTATION_0, N::ORIENTATION_LANDSCAPE), N::LANDSCAPE);
  EXPECT_EQ(natural(N::ROTATION_90, N::ORIENTATION_PORTRAIT), N::LANDSCAPE);
  EXPECT_EQ(natural(N::ROTATION_0, N::ORIENTATION_PORTRAIT), N::PORTRAIT);
  EXPECT_EQ(natural(N::ROTATION_270, N::ORIENTATION_LANDSCAPE), N::PORTRAIT);
}

}  // namespace
