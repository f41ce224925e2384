/*
 * Checks the icons that announce a wave on either side: a tap or a full circle starts the wave,
 * and calling it early pays steam for the part of the circle still missing. Both assaults share
 * one wave, so starting either side starts the other. The tests set the circle's fill by hand
 * where the payment matters and let it run by itself where the time does.
 */
#include "battle/hud/fixture.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/rules/waves/wWave.hpp"

struct WaveIcons : testing::Test {
  WaveIcons() {
    game.beginWithPanels();
    // Starting from zero lets a test read the steam paid directly off the bar.
    game.ui->steambar->cursteam = 0;
    game.ui->steambar->setParametersToFinishedEye();
    wave->initial_number = 4;
    for (auto& assault : {left, right}) assault->wave = wave.get();
  }
  void show(vWaveIcon& icon, wAssault& assault, bool first = false) {
    icon.showIconForWave(&assault, first);
    // The first wave's icon stays unstarted and waits for a tap, while later ones begin to fill.
    icon.started = !first;
    game.seconds(0.5f);
  }
  static bool hasStarted(const wAssault& assault) { return assault.status != wAssault::Created; }
  // Collects the numbers floating over the interface, each followed by a space, so an empty string
  // means that nothing was paid.
  std::string numbers() {
    std::string all;
    for (auto* number : game.w.named("uicover")->all<gui_battleDamageNumber>())
      all += number->text->text + " ";
    return all;
  }

  HudBattle game;
  Ptr<wWave> wave = make<wWave>();
  Ptr<wAssault> left = make<wAssault>(), right = make<wAssault>();
  vWaveIcon& leftIcon = *game.ui->wave_icon_left;
  vWaveIcon& rightIcon = *game.ui->wave_icon_right;
};

TEST_F(WaveIcons, TheFirstOneWaitsAndStartsTheBattle) {
  show(leftIcon, *left, true);
  EXPECT_TRUE(leftIcon.taphere->active());
  game.seconds(20);
  EXPECT_FALSE(hasStarted(*left));
  game.play("tap wave_icon_left");
  EXPECT_TRUE(hasStarted(*left));
  EXPECT_TRUE(game.battle->battle_started);
  EXPECT_EQ(game.battle->curwave_number, 4);
  EXPECT_EQ(numbers(), "") << "no steam for the first wave";
}

TEST_F(WaveIcons, OneRungWhileItComesIsGone) {
  // Clicks one frame later in each round, so that every moment of the icon's arrival is met once.
  for (int frame = 0; frame < 40; ++frame) {
    left->status = wAssault::Created;
    leftIcon.showIconForWave(left.get(), true);
    game.step(frame);
    leftIcon.onClick();
    EXPECT_TRUE(hasStarted(*left));
    game.seconds(1);
    EXPECT_FALSE(leftIcon.taphere->active() || leftIcon.shown) << frame;
  }
}

TEST_F(WaveIcons, CallingAWaveEarlyGivesSteam) {
  struct Case {
    float fill;
    int steam;
  };
  // The pay fits 16 times the missing part, rounded down: a quarter filled gives 12, half gives 8,
  // and 1/32 missing gives half a unit and so 0.
  for (auto [fill, steam] : {Case{0.25f, 12}, Case{0.5f, 8}, Case{31 / 32.f, 0}}) {
    game.ui->steambar->cursteam = 0;
    left->status = wAssault::Created;
    show(leftIcon, *left);
    leftIcon.circle->fill = fill;
    leftIcon.onClick();
    EXPECT_TRUE(hasStarted(*left));
    EXPECT_EQ(game.ui->steambar->cursteam, steam) << fill;
    EXPECT_EQ(numbers(), "+" + std::to_string(steam) + " ");
    game.seconds(2);
  }
}

TEST_F(WaveIcons, TheFirstToFillStartsBothAndTheOtherPaysWhatItLacks) {
  show(leftIcon, *left);
  show(rightIcon, *right);
  leftIcon.circle->fill = rightIcon.circle->fill = 0.9f;
  while (!hasStarted(*left)) game.step();
  EXPECT_TRUE(hasStarted(*right));
  // A single number appears: the side that filled up pays nothing, and the other lacked almost
  // nothing.
  EXPECT_EQ(numbers(), "+0 ");
}

TEST_F(WaveIcons, ATapStartsBothSidesAndBothPay) {
  show(leftIcon, *left);
  show(rightIcon, *right);
  leftIcon.circle->fill = rightIcon.circle->fill = 0.5f;
  leftIcon.onClick();
  EXPECT_TRUE(hasStarted(*left) && hasStarted(*right));
  // Each side was half full and pays 8.
  EXPECT_EQ(game.ui->steambar->cursteam, 16);
  game.seconds(1);
  EXPECT_EQ(leftIcon.object->localPos(), leftIcon.tweenposition->from) << "out of view again";
}

TEST_F(WaveIcons, ThePauseHoldsThemAndTakesNoTaps) {
  show(rightIcon, *right);
  game.rules->pauseGame();
  game.seconds(10);
  rightIcon.onClick();
  EXPECT_FALSE(hasStarted(*right));
  game.rules->resumeGame();
  // With the half second in show this makes 7.9 seconds, and the next 0.2 bring it to 8.1. The
  // start falls between them only if the 10 paused seconds aren't counted.
  game.seconds(7.4f);
  EXPECT_FALSE(hasStarted(*right));
  game.seconds(0.2f);
  EXPECT_TRUE(hasStarted(*right));
}
