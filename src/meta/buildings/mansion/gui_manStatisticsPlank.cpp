/*
 * Fills the statistics page from the profile, the battle totals and the buildings of the town.
 * Opening the page sets up the friends first, then the level with its experience bar, the battles
 * and the town. These texts are written once; only the countdown of a friend on a mission goes on
 * changing, through the frame handler. The income of the three quarters is brought to gold a
 * minute, so that it can be added up.
 */
#include "meta/buildings/mansion/gui_manStatisticsPlank.hpp"

#include "city/zn_GameControl.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"

REGISTER(gui_manStatCharacter)
REGISTER(gui_manStatisticsPlank)

// --- a friend -----------------------------------------------------------------------------------------

const char* gui_manStatCharacter::statusAtHome() const {
  // This comes before the look at the character, so while errands are closed his own state has no
  // say.
  if (!Saves::curSaves->areErrandsOpened()) return "man_charClosed";
  int state = TrainCharacterControl::getCharById(char_id)->st;
  return state == sav_Chr::Resting ? "man_charRest"
         : state == sav_Chr::Ready ? "man_charReady"
                                   : "man_charClosed";
}

void gui_manStatCharacter::initialize() {
  trwork = Saves::curSaves->getTrMissionByChar(char_id);
  current_status->initialize(trwork ? "man_charOnMission" : statusAtHome());
  // The status time appears only with a mission, and the clock stays hidden until frame() finds
  // time left.
  current_status_time->object->setActive(bool(trwork));
  curtime->object->setActive(false);

  auto& all = *GeneralStatistics::self;
  auto his = [&](auto& victor, auto& elizabeth, auto& vor) {
    // An id other than 0 or 1 falls to the third friend.
    return char_id == 0 ? victor : char_id == 1 ? elizabeth : vor;
  };
  mission_count->setText(toText(his(all.victor_missions, all.elizabeth_missions, all.vor_missions)));
  coal_earned->setText(toText(his(all.victor_reward, all.elizabeth_reward, all.vor_reward)[0]));
  // Called at once, so that the remaining time is there as soon as the page is filled.
  frame();
}

void gui_manStatCharacter::frame() {
  auto errand = trwork ? TrainCharacterControl::offerOf(*trwork) : nullptr;
  if (!errand) return;
  // The errand's length less the time since the start, but not below zero. Of 600 seconds, with
  // 90.5 gone, 509.5 are left, which counts as 510 in the next line.
  double left = std::max(double(errand->save->t) - (GameEnter::self->curdate - trwork->time), 0.);
  // The texts are written only when the whole second changes, not in each frame.
  if (int seconds = int(std::ceil(left)); std::exchange(secondsShown_, seconds) == seconds) return;
  current_status_time->initialize(left > 0 ? "man_charMissionTimeRemains" : "man_charMissionFinished");
  curtime->object->setActive(left > 0);
  curtime->setText(Utilities::formatTimestamp(left));
}

// --- the page -----------------------------------------------------------------------------------------

void gui_manStatisticsPlank::initialize() {
  for (auto* character : object->all<gui_manStatCharacter>()) character->initialize();
  commandor_level->setText(toText(PlayerInfo::self->level));
  initExpBar();
  showBattles();
  showTown();
}

void gui_manStatisticsPlank::initExpBar() {
  float exp = PlayerInfo::self->exp;
  float start = GameEnter::self->getLevelExp(true), next = GameEnter::self->getLevelExp(false);
  // A next value of -1 marks the last level. The bar is then full and the label shows no goal, and
  // the division, which would make no sense there, is skipped.
  bool isLastLevel = next == -1;
  // With 150 points in a level that runs from 100 to 300 the bar is a quarter full and the label
  // reads "150/300".
  exp_bar->fill = isLastLevel ? 1 : std::clamp((exp - start) / (next - start), 0.f, 1.f);
  exp_label->setText(toText(int(exp)) + (isLastLevel ? "" : "/" + toText(int(next))));
}

void gui_manStatisticsPlank::showBattles() {
  auto& all = *GeneralStatistics::self;
  // At least one second, even if the game has only just started.
  double onDuty = std::max(GameEnter::self->curdate - all.timeStartedGame, 1.);
  gametime->say("man_StatGameTime", {Utilities::formatTimestamp(onDuty)});
  storymissions->say("man_StatStoryMissions", {toText(all.storyMissionsFinished)});
  randommissions->say("man_StatRandomMissions", {toText(all.randomMissionsFinished())});
  challengemissions->say("man_StatChallengeMissions", {toText(all.challengeMissionsFinished)});
  victories->say("man_StatVictories", {toText(all.victories_all)});
  defeats->say("man_StatDefeats", {toText(all.defeats_all)});
  totalgold->setText(toText(all.totalGold()));
  totalcoal->setText(toText(all.totalCoal()));
}

static void showIncome(loc_DynamicText& line, int gold, float period) {
  // The period is cut to whole seconds first: 120 counts as whole minutes, 90 does not.
  bool wholeMinutes = int(period) % 60 == 0;
  line.say("man_StatGoldAmount", {toText(gold), Utilities::formatTimestamp(period, false, wholeMinutes)});
}

/// Returns its gold a minute.
static float showQuarter(loc_DynamicText& line, const zn_Building& quarter, bool needsBuilding) {
  // A quarter that needs a building counts as closed below level 2 and adds nothing to the
  // average.
  if (needsBuilding && quarter.level < 2) {
    line.initialize("man_charClosed");
    return 0;
  }
  int amount = int(quarter.description->getValue1(quarter.level));
  float period = quarter.description->getValue2(quarter.level);
  showIncome(line, amount, period);
  // 50 gold in 120 seconds make 25 a minute. A period of 0 is taken as 1 to avoid dividing by
  // zero.
  return float(amount) * 60 / (period == 0 ? 1 : period);
}

void gui_manStatisticsPlank::showTown() {
  auto& city = *zn_GameControl::self;
  std::string age = toText(city.industrial_plant->level);
  technology_level->say("man_StatTechLevelTitle", {age + "/6"});
  technology_level_descr->initialize("man_TechLevel" + age);

  float income = showQuarter(*qtraingold, *city.goldquartals.at(2), false) +
                 showQuarter(*qmiddlegold, *city.goldquartals.at(1), true) +
                 showQuarter(*qhighgold, *city.goldquartals.at(0), true);
  // The sum is cut, not rounded, to whole gold: 25.7 shows as 25.
  showIncome(*average_gold, int(income), 60.f);

  int station = city.trainstation->level;
  train_station_level->say("man_StatTrainStationLevel", {toText(station) + "/8"});
  // At station level 1 both the title and the zone name stay hidden, and no zone text is looked
  // up.
  trainmaxleveltitle->setActive(station > 1);
  train_max_zone_name->object->setActive(station > 1);
  if (station > 1) train_max_zone_name->initialize("upgr_trstation_level" + toText(station));
}
