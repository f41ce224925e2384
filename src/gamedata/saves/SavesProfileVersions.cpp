// New games, and profiles of older versions.
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

// Makes one record per medal in id order, so id 1 sits at index 0. fillGaps() relies on that order
// when it lengthens a shorter saved list.
static std::vector<Ptr<sav_Ach>> newAchievements() {
  std::vector<Ptr<sav_Ach>> all;
  for (int id = 1; id <= Medal::amount; ++id) all.push_back(make<sav_Ach>(id));
  return all;
}

// Turns this profile into a new game. Assigning a default-built profile resets the fields, so
// `active` and `carrier` are copied out first and put back afterwards. GameEnter::self must exist,
// also when fillGaps() calls this on its temporary profile.
void SavesProfile::clear() {
  double clock = GameEnter::self->curdate, stamp = GameEnter::getCurrentTimeStamp();
  bool keepActive = active;
  auto keepCarrier = carrier;
  *this = SavesProfile();
  active = keepActive;
  carrier = keepCarrier;

  cashTotal = 5;
  achievements = newAchievements();
  randomtestmission = createRandomTestMission();
  player = make<PlayerInfo>();
  player->addcanons();

  // The fixed 1 is the state "standing", so no building of a new game starts with work under way.
  auto building = [](const char* name, int level = 1, double time = 0) {
    return make<sav_Building>(name, time, 1, level);
  };
  fuelfactory = building("FuelFactory");
  storage = building("Storage");
  // A quarter's time is when its gold was last collected, so the three quarters start at the
  // current clock. The default 0 would put that collection at the clock's origin.
  highGold = building("UpperQuartal", 1, clock);
  middleGold = building("MiddleQuartal", 1, clock);
  railGold = building("TrainQuartal", 2, clock);
  industrial_center = building("IndustrialCenter");
  armory = building("armory");
  train_station = building("TrainStation");
  minorlab_ec = building("minorlab_ec");
  minorlab_hc = building("minorlab_hc");
  mansion = building("mansion");
  minorlab_mc = building("minorlab_mc", 2);
  minorlab_sc = building("minorlab_sc");
  minorlab_rc = building("minorlab_rc");

  techs = {0};
  victor = make<sav_Chr>(0, sav_Chr::Ready, 0);
  elizabeth = make<sav_Chr>(1, sav_Chr::Absent, 0);
  vor = make<sav_Chr>(2, sav_Chr::Absent, 0);
  zone = make<sav_Zone>();
  // Each zone's id equals its index, so the third zone is global_zones[2] with id 2.
  for (size_t i = 0; i < global_zones.size(); ++i) global_zones[i] = make<sav_GlZone>(int(i));
  current_tutorial = current_tutorial_step = noTutorial;
  lrg = lastFuelHarvesting = lastsavedate = stamp;
}

// Builds a fixed mission of two waves without changing the profile. The first wave has four
// templates on the left and two on the right, the second three and two. Its id, reconnaissance,
// life and power keep their zero defaults.
Ptr<sav_MisRandom> SavesProfile::createRandomTestMission() const {
  auto mission = make<sav_MisRandom>();
  mission->w = {make<sav_GW>("i103|i101|i103|i103|", "i103|m103|"),
                make<sav_GW>("i103|i101|i102|", "i102|i102|")};
  return mission;
}

// --- older versions ---------------------------------------------------------------------------------

/// 0 not yet due, 1 its quest is finished, 2 the next quest has begun, so it was played.
int SavesProfile::storyEvent(std::string_view trigger, std::string_view next) const {
  // A trigger quest that has no record yet counts the same as one still active: the event is not
  // due.
  auto quest = getSavedQuest(trigger);
  if (!quest || quest->st != sav_Quest::Finished) return 0;
  return getSavedQuest(next) ? 2 : 1;
}

// Lifts an older profile to the current version one step at a time. The step at index i turns
// version 4 + i into 5 + i, so steps must stay in order and a new one goes at the end, together
// with a higher currentVersion.
void SavesProfile::updateSaves() {
  using Step = void (*)(SavesProfile&);
  constexpr int oldest = 4;
  static constexpr Step steps[] = {
      // from 4
      [](SavesProfile& p) {
        p.event1 = p.storyEvent("z5q4", "z6q1");
        p.event2 = p.storyEvent("z8q3", "z8q4");
        p.event3 = p.storyEvent("z8q4", "z9q1");
      },
      [](SavesProfile& p) { p.achievements = newAchievements(); },
      [](SavesProfile& p) { p.autobattle_popup_shown = false; },
      [](SavesProfile& p) { p.game_finished = false; },
      [](SavesProfile& p) { p.enemies_shown = {}; },
      // from 9: the third zone got another story mission
      [](SavesProfile& p) {
        // Only a zone that exists and has been entered gets the extra mission here, with id 3,
        // unfinished and already revealed.
        if (auto& entered = p.global_zones[2]; entered && entered->state != 0)
          entered->story.push_back(make<sav_Mission>(3, 0, true));
      },
      [](SavesProfile& p) { p.maxinfinitepoints = p.lastinfinitepoints = 0; },
      [](SavesProfile& p) { p.shop_boxes.clear(); },
      [](SavesProfile& p) { p.GDRP_SHOWN = false; },
      [](SavesProfile& p) {
        p.actions.clear();
        p.hadStarterPack = false;
      },
      // from 14
      [](SavesProfile& p) {
        p.last_ged_action = {};
        p.last_ultrapack_time = p.last_gems_time = p.last_starterpack_time = p.next_gems_time = 0;
        p.boughtUltraPack = p.had_guns_pack = false;
        p.action_gems_count = 0;
      },
      [](SavesProfile& p) { p.last_daily_pickup = 0; },
      [](SavesProfile& p) { p.daily_gift_step = 0; },
      [](SavesProfile& p) { p.last_wheel_pickup = 0; },
      [](SavesProfile& p) { p.has_seen_wheel = false; },
      // from 19
      [](SavesProfile& p) { p.PreventAutoSignIng = false; },
      [](SavesProfile& p) {
        p.DontShowRateUs = false;
        p.lastRateUs = 0;
      },
  };
  // Ties the table's length to the version number: 4 plus 17 steps gives 21. Raising one without
  // the other stops the build.
  static_assert(oldest + std::size(steps) == currentVersion);
  // Profiles below version 4, and those already current or newer, are left as they are and not
  // saved again.
  if (saveVersion < oldest || saveVersion >= currentVersion) return;
  // A profile of version 19 runs steps[15] and steps[16] and ends at 21.
  for (; saveVersion < currentVersion; ++saveVersion) steps[saveVersion - oldest](*this);
  Saves::save();
}

// fillGaps() uses the player without a test and does not supply a missing one, so this check has
// to pass before it.
void SavesProfile::checkReadable() const {
  if (!player) throw std::runtime_error("the profile has no player");
}

// Repairs a loaded profile with records from a new game. Only empty records are replaced; those
// present keep their contents, apart from the numbers forced into range below.
void SavesProfile::fillGaps() {
  SavesProfile fresh;
  fresh.clear();
  auto fill = [&](auto record) {
    if (!(this->*record)) this->*record = fresh.*record;
  };
  using P = SavesProfile;
  for (auto building : {&P::armory, &P::storage, &P::industrial_center, &P::fuelfactory, &P::middleGold,
                        &P::highGold, &P::railGold, &P::train_station, &P::minorlab_ec, &P::minorlab_mc,
                        &P::minorlab_hc, &P::minorlab_sc, &P::minorlab_rc, &P::mansion}) {
    // Filling comes first because the level is then read through the pointer. A saved building
    // without a level has 0 and is raised to 1.
    fill(building);
    (this->*building)->l = std::max((this->*building)->l, 1);
  }
  for (auto character : {&P::victor, &P::elizabeth, &P::vor}) fill(character);
  fill(&P::zone);
  fill(&P::randomtestmission);
  for (size_t i = 0; i < global_zones.size(); ++i)
    if (!global_zones[i]) global_zones[i] = fresh.global_zones[i];
  // Adds only the missing tail: with 3 saved records and 5 medals, those with ids 4 and 5 are
  // appended.
  for (size_t i = achievements.size(); i < fresh.achievements.size(); ++i)
    achievements.push_back(fresh.achievements[i]);
  player->level = std::clamp(player->level, 1, Utilities::TOTAL_LEVELS_ALL);
  // Two amounts make 2,000,000,000, below the 32-bit limit of 2,147,483,647; three would pass it.
  constexpr int most = 1'000'000'000;  // two such amounts can still be added
  for (int* amount : {&player->money, &player->cashFree, &player->cashCard, &player->laserCur})
    *amount = std::clamp(*amount, 0, most);
  constexpr int mostPlaces = 1000;  // the Gunroom draws each of them
  player->free_warehouse_cells = std::clamp(player->free_warehouse_cells, 0, mostPlaces);
  loadPlayerInfo();  // the fresh player took its place
}
