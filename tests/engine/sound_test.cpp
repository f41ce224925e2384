// Sound sources as the rules see them; no test opens a sound device.
#include "engine/sound/sound.hpp"

#include <gmock/gmock.h>

#include "engine/core/world.hpp"
#include "engine/sound/limiter.hpp"

using namespace eng;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class SoundTest : public testing::Test {
 public:
  Ref<AudioSource> source;
  const Sound* ricochet = Sound::named("ricochet");
  const Sound* bell = Sound::named("snd_clock_chime");

  SoundTest() {
    world().reset();
    source = world().make("source")->add<AudioSource>();
    source->clip = ricochet;
    world().step();
  }
  ~SoundTest() override { world().reset(); }

  // Rounds up to whole frames: a rest shorter than a frame still costs a step, and zero seconds
  // step nothing.
  static void run(float seconds) {
    for (float t = 0; t < seconds; t += World::frameTime) world().step();
  }
  /// Real seconds until the clip is over; a minute when it does not end.
  float remaining() {
    // At most 3600 frames are counted, which the looping test reads as 60 seconds; that holds as
    // long as World::frameTime is a sixtieth.
    int frames = 0;
    for (; source->isPlaying() && frames < 3600; ++frames) world().step();
    return float(frames) * World::frameTime;
  }
};

TEST_F(SoundTest, ClipLastsItsLengthAtAnySpeedOfTheGame) {
  for (float speed : {1.f, 3.f}) {
    world().timeScale = speed;
    source->play();
    // The clip's seconds are real ones: at speed 3 it has to take as many frames as at 1, give or
    // take a single frame.
    EXPECT_NEAR(remaining(), ricochet->seconds, 0.02f) << "at speed " << speed;
  }
}

TEST_F(SoundTest, LoopSetAfterPlayLastsUntilStop) {
  source->play();
  // Set while the clip already runs, so the source has to heed the flag during playback and not
  // just in play().
  source->loop = true;
  EXPECT_FLOAT_EQ(remaining(), 60);
  source->stop();
  EXPECT_FALSE(source->isPlaying());
}

TEST_F(SoundTest, PausedClipGoesOnWhereItStood) {
  source->play();
  run(ricochet->seconds / 2);
  source->pause();
  run(5);
  EXPECT_FALSE(source->isPlaying());
  source->play();
  // Both run() and remaining() count whole frames, so the 0.04 allows for two frames of 1/60 s.
  EXPECT_NEAR(remaining(), ricochet->seconds / 2, 0.04f);
}

TEST_F(SoundTest, OneShotsFollowTheSourcesVolume) {
  source->play();
  source->playOneShot(bell, 4.5f);
  source->playOneShot(bell, 0.25f);
  source->playOneShot(nullptr);
  EXPECT_THAT(source->levels(), ElementsAre(1, 4.5f, 0.25f));
  source->volume = 0.5f;
  // Volume also reaches shots that already ring, 4.5 * 0.5 = 2.25. The clip's level stands first,
  // and the null shot has added no entry.
  EXPECT_THAT(source->levels(), ElementsAre(0.5f, 2.25f, 0.125f));
  run(ricochet->seconds + 0.1f);
  EXPECT_THAT(source->levels(), ElementsAre(2.25f, 0.125f)) << "the clip ended, the longer shots ring on";
  run(bell->seconds);
  EXPECT_THAT(source->levels(), IsEmpty());
}

TEST_F(SoundTest, SwitchedOffSourceFallsSilent) {
  source->play();
  source->playOneShot(bell);
  source->object->setActive(false);
  EXPECT_THAT(source->levels(), IsEmpty());
}

TEST(Sound, IsAuthoredByName) {
  std::vector<const Sound*> sounds;
  auto& kind = kindOf<std::vector<const Sound*>>();
  kind.author(&sounds, "lose.wav,none,mg_1.1");
  ASSERT_THAT(sounds, ElementsAre(Sound::named("lose.wav"), nullptr, Sound::named("mg_1.1")));
  EXPECT_EQ(kind.print(&sounds), "lose.wav,none,mg_1.1");
  // An unknown name throws, whereas "none" is a null entry that keeps its place in the list.
  EXPECT_THROW(kind.author(&sounds, "mg_1.4"), std::runtime_error);
  EXPECT_EQ(Sound::named("none"), nullptr);
}

}  // namespace

TEST(Limiter, AmplifiesWhatIsSoftAndHoldsPeaksUnderItsCeiling) {
  std::vector<int16_t> mix(4 * 44100, 1000);
  // The hardest peak there is: its magnitude, 32768, is one more than an int16_t can hold, so it
  // can't simply be negated in that type.
  mix[100] = INT16_MIN;
  Limiter(3).process(mix);
  EXPECT_EQ(mix[0], 3000);
  EXPECT_NEAR(mix[100], -Limiter::ceiling * INT16_MAX, 1);
  EXPECT_LT(mix[101], 1000) << "both sides go down together";
  EXPECT_NEAR(mix.back(), 3000, 10);
}
