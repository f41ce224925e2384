// What is heard, how loud, and when a sound keeps silent.
#include <gmock/gmock-matchers.h>

#include "battle/enemies/fixture.hpp"
#include "battle/player.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundEngines.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/sound/SoundsLibrary.hpp"

using testing::ElementsAre;
using testing::FloatNear;
using Sounds = SoundManager;

// Puts a sound manager into a bare game. The play functions are static and find the manager
// through Sounds::instance, so tests call them directly and then read two things: the manager's
// record of sounds, and the levels of its audio sources.
struct SoundsTest : testing::Test {
  Game game{Game::All, "template hearing:soundmanager"};
  Ref<Sounds> sounds;

  // The volumes and lastScreamTime are static and would carry over from one test to the next. They
  // are set to fixed values here because the expected levels are worked out from them, such as
  // 0.35 from the sound volume of 0.7.
  SoundsTest() {
    Utilities::soundVol = 0.7f;
    Utilities::musicVol = 0.6f;
    Sounds::lastScreamTime = -1000;
    game.w.spawn("hearing");
    // Has to follow the spawn, which brings the manager into being.
    sounds = Sounds::instance;
    game.step();
  }
  // One test installs a profile in this static pointer; clearing it keeps the profile from
  // reaching the tests that follow.
  ~SoundsTest() override { Saves::curSaves = nullptr; }

  // Keeps the order of the record, which the ElementsAre checks depend on.
  std::vector<std::string> playing() const {
    std::vector<std::string> names;
    for (auto& sound : sounds->sounds) names.push_back(sound->name);
    return names;
  }
  // Plays frames until the sounds on record have ended and left it. There is no limit on the
  // frames, so a recorded sound that never ends would hang the test.
  void silence() {
    while (!sounds->sounds.empty()) game.step();
  }
};

// Carries nothing but a name, which is enough for sound functions that choose their clip by the
// kind of enemy.
static mEnemy enemyNamed(const std::string& name) {
  mEnemy enemy;
  enemy.description = make<descr_Enemy>();
  enemy.description->name = name;
  return enemy;
}

using Operation = std::function<void()>;
using Operations = std::vector<Operation>;

// Wraps the call because it needs a Shot, while the tables below hold functions without arguments.
static void dividing() { Sounds::playRocketExplosionMegashotDividing(Shot()); }

static const Operations& plainOperations() {
  // Static, so the lambdas in the table can use it without capturing it, and it lives as long as
  // they do.
  static const mEnemy boss = enemyNamed("Boss_Egg");
  // A failing check prints only the position in its list, counted from 0, so the order here is
  // what leads back to the function.
  static const Operations all = {
      Sounds::playElectroMegaShotExplode,
      dividing,
      Sounds::playRicoshet,
      Sounds::playHeavyGunDividing,
      Sounds::playHeavyGunExp,
      Sounds::playRCRocketExplosion,
      Sounds::playVorRocketExplosion,
      Sounds::playVictorGunShot,
      Sounds::playVictorGunExplode,
      Sounds::playElizabethSW,
      Sounds::playTowerLanding,
      Sounds::playEyeOpen,
      Sounds::playEyeClose,
      Sounds::playClockBell,
      Sounds::playCallWave,
      Sounds::playBattleSelectGun,
      Sounds::playTowerThrow,
      [] { Sounds::playBigExplosion("armor"); },
      Sounds::playEnemyRocketExplosion,
      [] { Sounds::playEnemyLightning(boss); },
      [] { Sounds::playEnemySwarm(boss); },
      [] { Sounds::playEnemyRocket(boss); },
      Sounds::playCapsuleFalling,
      Sounds::playWalkerDropFalling,
      Sounds::playCapsuleLanding,
      Sounds::playAirplaneShtopor,
      Sounds::playAirShipExplode,
      Sounds::playBossAirshipAlarm,
      Sounds::playSileziaMove,
      Sounds::playSileziaStomp,
      Sounds::playSileziaOpenGun,
      Sounds::playSileziaCloseGun,
      Sounds::playBaggerAppear,
      Sounds::playClickMM,
      Sounds::playClick_1,
      Sounds::playClick_2,
      Sounds::playClick_3,
      Sounds::playClick_GetCannon,
      Sounds::playSelect,
      Sounds::playCantSelect,
      Sounds::playShowPopUp,
      Sounds::playDialogRadioPshhh,
      Sounds::playClickBattle,
      Sounds::playClickRepair,
      Sounds::playBreakBox,
      Sounds::playBreakCannon,
      Sounds::playTrainMissionCityClick,
      Sounds::playShowUpgrades,
      Sounds::playAddDetail,
      Sounds::playUpgradeTurret,
      Sounds::playClickTab,
      Sounds::playQuestComplete,
      Sounds::playWindowPositive,
      Sounds::playNewLevel,
      Sounds::playOpenedZone,
      Sounds::playMapExploring,
      Sounds::playChooseVictor,
      Sounds::playChooseElizabeth,
      Sounds::playChooseVincent,
      Sounds::playBuildCannon,
      Sounds::playClickQuestComplete,
      Sounds::playTrainDepart,
      Sounds::playTrainInCity,
      Sounds::playClickMap,
      Sounds::playTakeCoin,
      Sounds::playTakeEtherium,
      Sounds::playConstruction,
      Sounds::playVictoryItemCreation,
      Sounds::playSpeedUp,
      Sounds::playArmory,
      Sounds::playTrainStation,
      Sounds::playDistrict,
      Sounds::playLaboratory,
      Sounds::playMansion,
      Sounds::playNotEnoughValues,
  };
  return all;
}

/// Every gun of the game, with its usual and its super shot.
static Operations gunOperations() {
  using Gun = void (*)(const std::string&, bool);
  struct Line {
    std::string code;
    Gun play;
  };
  static const Line lines[] = {
      {"sc", Sounds::playSawgun},     {"rc", Sounds::playRocketgun}, {"fc", Sounds::playZenitkaGun},
      {"mc", Sounds::playMachinegun}, {"hc", Sounds::playHeavygun},  {"ec", Sounds::playElectrogun},
      {"pc", Sounds::playShotgun},    {"wc", Sounds::playMeteoGun},  {"lc", Sounds::playPlasmaGun}};
  // Nine guns with six models and two kinds of shot make 108 operations. Each lambda holds its own
  // copy of the line, so it stays valid after the loops have moved on.
  Operations all;
  for (auto& line : lines)
    for (const char* model : {"0", "1", "21", "22", "31", "32"})
      for (bool super : {false, true}) all.push_back([=] { line.play(line.code + model, super); });
  return all;
}

// Makes 17 operations: ten kinds that shoot, five that die and two ways for a soldier to fall. The
// lambdas keep only the names, which are literals, and build a new enemy at each call.
static Operations enemyOperations() {
  Operations all;
  for (const char* name : {"Unit1", "Unit2", "Tanket", "Car", "Tank1", "RoundTank3", "Walker_Small",
                           "Walker_Big", "Hopter", "Robot_Bagger"})
    all.push_back([=] { Sounds::playEnemyShoot(enemyNamed(name)); });
  for (const char* name : {"Airship", "Airplane", "BaggerBullet", "Boss_Bagger", "Tank1"})
    all.push_back([=] { Sounds::playEnemyDie(enemyNamed(name)); });
  for (const char* line : {"hc", "sc"})
    all.push_back([=] { Sounds::playInfantryDie(enemyNamed("Unit2"), line); });
  return all;
}

// Six rounds let a function that switches between clips reach more than its first one. A clip that
// is not found adds a line to the errors, which must still be empty at the end.
TEST_F(SoundsTest, EveryOperationIsHeardWithAllItsClips) {
  for (auto& operations : {plainOperations(), gunOperations(), enemyOperations()})
    for (size_t i = 0; i < operations.size(); ++i)
      for (int round = 0; round < 6; ++round) {
        operations[i]();
        EXPECT_EQ(sounds->sounds.size(), 1u) << "operation " << i;
        // No frame passes between the calls, so the record has to be emptied by hand. Otherwise
        // the count of 1 would fail in the second round, and the limits on repeated sounds could
        // silence later calls.
        sounds->sounds.clear();
      }
  EXPECT_EQ(game.errors(), "");
}

TEST_F(SoundsTest, WithoutAManagerNothingHappens) {
  // The functions are static and can still be called once the manager is gone. They must then do
  // nothing, without reporting an error, and playLoop must answer false.
  game.w.destroy(sounds->object);
  for (auto& operations : {plainOperations(), gunOperations(), enemyOperations()})
    for (auto& operation : operations) operation();
  Sounds::muteSmooth();
  Sounds::restoreSmooth();
  Sounds::playWin();
  EXPECT_FALSE(Sounds::playLoop("boss", 1, true));
  EXPECT_EQ(game.errors(), "");
}

TEST_F(SoundsTest, AMissingClipIsReportedAndSilent) {
  // Goes first while the errors are still empty: that they stay empty shows that a factor of 0
  // returns before the clip is looked up.
  EXPECT_FALSE(Sounds::playOnce("no_such_clip", 0)) << "a factor of 0 doesn't even look";
  EXPECT_EQ(game.errors(), "");
  EXPECT_FALSE(Sounds::playOnce("no_such_clip", 1));
  EXPECT_EQ(game.errors(), "sound not found no_such_clip\n");
  EXPECT_THAT(playing(), ElementsAre());
}

TEST_F(SoundsTest, SoundsDontPileUp) {
  auto meteor = [] { Sounds::playMeteoGun("wc1", false); };
  auto soldier = [](const char* line) { return [=] { Sounds::playInfantryDie(enemyNamed("Unit1"), line); }; };
  struct Case {
    const char* what;
    Operation play;
    // Frames are a sixtieth of a second: 3 of them make the 0.05 s and 15 the 0.25 s named in the
    // rows. With 0 the calls fall into the same moment.
    int calls, framesBetween;
    // Counts the sounds on record after the last call and its wait, not the calls that were made.
    size_t heard;
  } cases[] = {
      {"ricochets at once", Sounds::playRicoshet, 10, 0, 2},
      {"dividing rockets at once", dividing, 10, 0, 3},
      {"wrecks at once", [] { Sounds::playEnemyDie(enemyNamed("Tank1")); }, 10, 0, 3},
      {"soldiers under shells, all thuds together", soldier("hc"), 10, 0, 3},
      {"soldiers under rockets", soldier("rc"), 3, 10, 1},
      {"meteors 0.05 s apart", meteor, 2, 3, 1},
      {"meteors 0.25 s apart", meteor, 2, 15, 2},
      {"wave calls at once", Sounds::playCallWave, 4, 0, 4},
      {"a kind that fires without a sound", [] { Sounds::playEnemyShoot(enemyNamed("Mina")); }, 2, 30, 0},
      {"a gun of another line", [] { Sounds::playMachinegun("hc0", false); }, 1, 0, 0},
  };
  for (auto& c : cases) {
    for (int i = 0; i < c.calls; ++i) {
      c.play();
      // Also runs after the last call, so a row with 10 frames between its calls is counted 10
      // frames after the third one.
      game.step(c.framesBetween);
    }
    EXPECT_EQ(sounds->sounds.size(), c.heard) << c.what;
    // Each row needs an empty record, as sounds left from the row before would be counted again
    // and could hold back new ones.
    silence();
  }
  EXPECT_EQ(game.errors(), "");
}

TEST_F(SoundsTest, NumberedClipsTakeTurnsAlsoWhileSilent) {
  for (int i = 0; i < 3; ++i) Sounds::playCapsuleFalling();  // the third is too soon after the first
  EXPECT_THAT(playing(), ElementsAre("falling_capsule_1", "falling_capsule_2"));
  // The third call gets clip 1 again and is silent, yet it moves the number on to 2. Had the
  // silent call been skipped, the number would still be 1.
  EXPECT_EQ(sounds->capsule_fall_number, 2);
}

TEST_F(SoundsTest, FasterBattlesHaveQuieterGuns) {
  for (float speed : {1.f, 2.f}) {
    game.w.timeScale = speed;
    Sounds::playMachinegun("mc0", false);
    // At a volume of 0.7 the gun plays at half, 0.35; at double speed this halves again to 0.175.
    EXPECT_THAT(sounds->audioSrcSounds->levels(), ElementsAre(FloatNear(0.35f / speed, 1e-4f)));
    Sounds::playVictorGunExplode();
    // The comparison counts as 1 at normal speed and as 0 at double speed, where this explosion is
    // left out altogether.
    EXPECT_EQ(Sounds::getCount("artillery_explosion"), speed == 1);
    silence();
    game.seconds(3);
  }
}

TEST_F(SoundsTest, TheLaterMusicTakesTheSourceOver) {
  auto& music = *sounds->audioSrcMusic;
  // The last argument decides whether the loop enters the record: this one does, the battle music
  // below does not.
  Sounds::playLoop("battlefield_ambience", 1, true);
  game.seconds(1);
  Sounds::playLoop("battle_2", 1, false);
  EXPECT_EQ(music.clip->name, "battle_2");
  // A single level shows that the first loop has left the source. It is half of the music volume
  // of 0.6.
  EXPECT_THAT(music.levels(), ElementsAre(FloatNear(0.3f, 1e-4f)));
  EXPECT_THAT(playing(), ElementsAre("battlefield_ambience")) << "the music is not recorded";
  // One second beyond the length of the clip, so only a looping source is still playing.
  game.seconds(music.clip->seconds + 1);
  EXPECT_TRUE(music.isPlaying());
}

TEST_F(SoundsTest, ABattleEndsQuietlyButForItsJingle) {
  Saves::curSaves = make<SavesProfile>();
  Sounds::playLoop("battle_1", 1, false);
  Sounds::playClockBell();
  // Kept from before the mute, to be compared with a bell rung after the restore.
  auto loudness = sounds->audioSrcSounds->levels();
  Sounds::muteSmooth();
  // Comes after the mute on purpose: the jingle has a source of its own, which keeps the full 0.7
  // while the other two fade.
  Sounds::playLose();
  game.seconds(0.25f);
  // Brackets the fade of the music: still audible after 0.25 s, gone by 0.35 s.
  EXPECT_GT(sounds->audioSrcMusic->volume, 0);
  game.seconds(0.1f);
  EXPECT_EQ(sounds->audioSrcMusic->volume, 0);
  game.seconds(0.7f);
  EXPECT_THAT(sounds->audioSrcSounds->levels(), ElementsAre(0)) << "the bell rings on unheard";
  EXPECT_THAT(sounds->audioSrcSounds2->levels(), ElementsAre(0.7f));

  Sounds::restoreSmooth();
  // The way back is slower: not yet complete after 1.15 s, complete by 1.25 s.
  game.seconds(1.15f);
  EXPECT_LT(sounds->audioSrcMusic->volume, 0.3f);
  game.seconds(0.1f);
  EXPECT_FLOAT_EQ(sounds->audioSrcMusic->volume, 0.3f);
  game.seconds(3);
  // The first bell has to be over, or the source would list two levels and the comparison would
  // fail.
  silence();
  Sounds::playClockBell();
  EXPECT_EQ(sounds->audioSrcSounds->levels(), loudness) << "another try sounds like the first";
}

TEST(BattleSounds, EnginesRunWhileMachinesDo) {
  EnemyBattle game;
  auto engines = game.w.first<SoundEngines>();
  auto car = game.add("Car", {900, -560}), hopter = game.add("Hopter", {900, 100});
  // Calls frame() by hand, so each change of state is judged at once without moving the battle on.
  // The sources are read in a fixed order, which fixes the order of the names too.
  auto heard = [&] {
    engines->frame();
    std::string names;
    for (auto& engine :
         {engines->airplaneEngine, engines->heliEngine, engines->carEngine, engines->tankEngine})
      if (engine->isPlaying()) names += engine->clip->name + " ";
    return names;
  };
  car->moving = false;
  EXPECT_EQ(heard(), "loop_helicopter ");
  car->moving = true;
  EXPECT_EQ(heard(), "loop_helicopter loop_car ");
  game.battle->gamecontrol->pauseGame();
  EXPECT_EQ(heard(), "");
  game.battle->gamecontrol->resumeGame();
  // Set after resuming, so the car alone is left to show that the engines came back from the
  // pause.
  hopter->health = 0;
  EXPECT_EQ(heard(), "loop_car ");
}

TEST(BattleSounds, ABattleSoundsFromItsLandscapeToItsJingle) {
  BattleGame game(3);
  game.scene = "fon1";
  game.start(game.mission(0, 0), {{"mc0", 2, 0}, {"mc0", 2, 2}});
  auto& sounds = *Sounds::instance;
  auto& music = *sounds.audioSrcMusic;
  ASSERT_TRUE(music.isPlaying());
  EXPECT_EQ(music.clip->name, "battlefield_ambience");

  StandIn player(game);
  player.play(25);
  EXPECT_TRUE(music.isPlaying());
  EXPECT_TRUE(music.clip->name.starts_with("battle_")) << music.clip->name;
  float loudest = 0;
  // A shot lasts only briefly, so the level is read after every frame, for at most 3600 frames or
  // one minute. The search stops early at the first clear shot or when the battle is over.
  for (int i = 0; i < 3600 && loudest <= 0.1f && !game.isOver(); ++i) {  // a lull may last a while
    game.step();
    for (float level : sounds.audioSrcSounds->levels()) loudest = std::max(loudest, level);
  }
  EXPECT_GT(loudest, 0.1f) << "no shot is heard";

  // The checks below are about the end of a battle, so the test stops here if it is not reached.
  ASSERT_TRUE(player.play(300));
  game.seconds(4);
  EXPECT_EQ(music.volume, 0);
  EXPECT_FALSE(sounds.audioSrcSounds2->levels().empty()) << "the jingle";
  EXPECT_EQ(game.errors(), "");
}
