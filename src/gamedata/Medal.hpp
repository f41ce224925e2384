#pragma once

/// The medals in the order of content/data/achievements.xml, which says what each is for. One that is added
/// there is named here: that gives it its place in the profile, also in older ones.
struct Medal {
  enum Id : int {
    HourStruck = 1,
    TenGuns,
    WonByAHair,
    StoryTold,
    DrillsWon,
    Unscratched,
    UnscratchedByTheClock,
    HundredsSentHome,
    ThousandsSentHome,
    ThreeStrikes,
    AllBonuses,
    FiveTrains,
    FactoriesFreed,
    TownComplete,
    TowerResearched,
    MaudGreeted,
    CoalByTrain,
    EndOfTheLine,
    BySuperShot,
    WeakPoints,
    LongWatch,
    Shocked,
    Burning,
    BySawCrit,
    TanksByMC,
    FlyersBySC,
    CarsByEC,
    SoldiersByHC,
    RobotsByRC,
    TenByOneBlade,
    End
  };
  static constexpr int amount = End - 1;
};
