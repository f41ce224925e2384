// The story: every quest can start, every task can be done by then, and everything is said in every language.
#include "content/check.hpp"
#include "engine/draw/sprite.hpp"
#include "gamedata/documents.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "meta/buildings/levels.hpp"
#include "shell/text/languages.hpp"

namespace {

// Walks through the story in document order and checks each quest against what the quests before
// it have already brought. eachQuest() drives this: it hands a quest to the visitor and only then
// adds its name to told, which the questions about gun lines, companions and quests look up.
// canBeDone() moves lastZone forward itself as it meets tasks that open a zone, so the order of
// its calls matters. Tests that don't call it can rely on told, but not on lastZone.
struct ContentStory : testing::Test {
  Game game;
  LoadedGame loaded;
  GameEnter& data = loaded.data;
  QuestControl control;
  Names texts, told;  // `told`: the quests before the one being checked
  int lastZone = 0;   // opened by then

  void SetUp() override {
    loaded.screens.questsxml.name = "data/quests";
    loaded.screens.dialogxml.name = "data/dialogs/";
    control.prepareQuests();
    control.prepareDialogs();
    // A fatal failure in SetUp keeps the test body from running, so the tests can count on quests
    // and dialogs that were prepared without errors.
    ASSERT_EQ(Game::errors(), "");
    for (auto& text : data.localization_control->strings) texts.insert(text->id);
  }

  template <class Visit>
  void eachQuest(Visit visit) {
    each("data/quests", "quests>0>quest", control.quests, [&](quest_Description& quest, const XMLNode& xml) {
      visit(quest, xml);
      // Inserting after the visit keeps a quest from counting as its own predecessor. During the
      // visit told.size() is therefore the number of earlier quests, as long as no name is
      // repeated.
      rule(told.insert(quest.name).second, xml, "the name is taken");
      // Zone 14 opens here without an enterZone task. The tasks of z13q4 itself are still judged
      // by the old value, those of the next quest by the new one.
      if (quest.name == "z13q4") lastZone = 14;
    });
  }

  bool canSpeak(const std::string& character) const {
    Sprite portrait;
    portrait.set(character + "_large");
    return texts.contains(character) && portrait.picture();
  }
  bool hasTold(const char* quest) const { return told.contains(quest); }
  bool isLineOpen(const std::string& line) const {
    return line == "mc" || line == "hc" || (line == "ec" && hasTold("z3q3")) ||
           (line == "sc" && hasTold("z4q4")) || (line == "rc" && hasTold("z7q2"));
  }
  // A name that isn't listed here ends in the last branch and counts as not joined.
  bool hasJoined(const std::string& who) const {
    return who == "elizabeth" ? hasTold("z2q2")
           : who == "vor"     ? hasTold("z4q3")
                              : (who == "victor" || who == "all") && hasTold("z1q1");
  }
  /// With this attribute in the document of zones.
  static bool hasFactory(int zone, const char* attribute, const std::string& value) {
    auto& xml = *document("data/zones").first("zones").all("zone").at(size_t(zone));
    return !xml.all("factories").empty() &&
           std::ranges::any_of(xml.first("factories").all("factory"),
                               [&](auto* factory) { return factory->text(attribute) == value; });
  }

  bool canBeDone(const quest_TaskDescription& task) {
    auto& type = task.type;
    bool inOpenZone = task.zone >= 0 && task.zone <= lastZone;
    // Zones must open one after another: with lastZone at 3, only zone 4 is accepted, and later
    // tasks of the same quest already see it as open. Asking twice about one task would open two
    // zones, so each task may be put to canBeDone() only once.
    if (type == "enterZone") return task.zone == ++lastZone;
    if (type == "playRandomMission") return inOpenZone && hasTold("z0q3") && task.count > 0;
    // inOpenZone stands first so that a negative zone doesn't reach hasFactory(), which turns it
    // into an unsigned index.
    if (type == "liberateRandomPoint") return inOpenZone && hasFactory(task.zone, "raid", toText(task.count));
    if (type == "playTrainMission") return hasJoined(task.name) && (task.zone == -1 || inOpenZone);
    if (type == "finishTech")
      return data.getTechById(task.count) && data.getTechById(task.count)->is_tower_tech();
    if (type == "playBattleMission") {
      auto& points = data.zones.at(size_t(task.zone))->storymissions;
      auto point = findBy(points, &descr_StoryMission::levelId, task.count);
      return inOpenZone && point && point->start_quest_name == task.quest->name;
    }
    if (type == "upgradeBuilding") {
      auto building = data.getBuildingDescriptionByName(task.name);
      // task.count is the level to reach, so the upgrade must exist from the level below: for a
      // count of 3, the one that follows level 2.
      return building && building->getNextUpdate(task.count - 1);
    }
    if (type == "addCannon") {
      auto gun = data.getCannonDescriptionFromName(task.value);
      // Only the first gun of a line qualifies, the one named after the line with a 0 behind it,
      // such as mc0 for mc.
      return gun && gun->name == gun->cannonline + "0" && isLineOpen(gun->cannonline);
    }
    if (type == "finishTechExp")
      return isLineOpen(task.name) && std::ranges::any_of(data.getTechListByLine(task.name), [&](auto& tech) {
               return int(tech->min_exp) == task.count;
             });
    if (type == "getUniqueDetail") {
      auto plant = data.getPlantDescriptionByDetailName(task.name);
      // Looks for the plant in each zone opened so far. A detail without a plant, or whose plant
      // stands in none of these zones, is left to the gathering rule below.
      for (int zone = 0; plant && zone <= lastZone; ++zone)
        if (hasFactory(zone, "plant", plant->name)) return hasTold("z2q1");
    }
    // Whatever no rule above has settled must be a gathering task, and its amount must stay below
    // what the storage holds at its top level. With four upgrades the top level is 5; if that held
    // 500, a task for 499 would pass and one for 500 would fail.
    auto& storage = *data.getBuildingDescriptionByName("Storage");
    int top = int(storage.upgrades.size()) + 1;
    return task.gathers() &&
           float(task.count) < (task.gathersGold() ? storage.getValue1(top) : storage.getValue2(top));
  }
};

TEST_F(ContentStory, EveryQuestStartsAfterAnEarlierOne) {
  // Maps each event to the quest that must have been told before the event can set off another.
  const std::map<std::string, const char*> setOffBy = {{"Wall", "z5q4"}, {"Laser", "z8q3"}, {"Lvov", "z8q4"}};
  eachQuest([&](quest_Description& quest, const XMLNode& xml) {
    // Ids count from 1: the third quest finds two names in told and must have the id 3.
    rule(quest.id == float(told.size() + 1), xml,
         "the id must be the position in the document, " + toText(told.size() + 1));
    auto& trigger = quest.trigger;
    if (trigger.type == "eventFinished")
      rule(setOffBy.contains(trigger.name) && hasTold(setOffBy.at(trigger.name)), xml,
           "its event never comes");
    else if (trigger.type == "questFinished")
      rule(told.contains(trigger.name) && !control.getQuestByName(trigger.name)->isChallenge(), xml,
           "it must wait for an earlier quest that is no drill");
    else
      rule(trigger.type == "zeroTrigger" && told.empty(), xml, "only the first quest starts by itself");
  });
  EXPECT_LE(told.size(), size_t(GeneralStatistics::quests)) << "GeneralStatistics::quests may be raised";

  for (auto* name : {"z0q1", "z0q2", "z0q3", "z0q4", "z0q5", "z1q1",  "z1q2",  "z1q3", "z2q1", "z2q1_5",
                     "z2q2", "z3q1", "z3q2", "z3q3", "z4q1", "z4q3",  "z4q4",  "z4q5", "z5q2", "z5q4",
                     "z6q1", "z7q2", "z8q3", "z8q4", "z9q1", "z13q1", "z13q4", "z14q7"})
    EXPECT_TRUE(hasTold(name)) << "the game asks for the quest " << name;
  for (auto* name : {"z0q4", "z1q1", "z1q2", "z5q2", "z13q1"})
    EXPECT_NE(control.getQuestByName(name)->preDialog, "") << name << " has its effect when its dialog ends";
  for (auto& enemy : data.enemies)
    EXPECT_TRUE(enemy->quest_showing_barrier.empty() || told.contains(enemy->quest_showing_barrier))
        << enemy->name;
  for (auto& zone : data.zones)
    for (auto& point : zone->storymissions)
      EXPECT_TRUE(told.contains(point->start_quest_name)) << point->levelname << " never appears";

  // Iterates over a copy, so that move() may change the control's own lists during the loop. Only
  // drills are moved, which is what lets the size of finishedQuests stand for their number below.
  for (auto& quest : QuestControl::Quests(control.quests))
    if (quest->isChallenge()) control.move(*quest, &control.finishedQuests);
  EXPECT_TRUE(control.isAllChallengeFinished());
  EXPECT_EQ(control.finishedQuests.size(), 8u) << "the medal for all drills knows eight";
}

TEST_F(ContentStory, EveryTaskCanBeDoneWhenItIsSet) {
  eachQuest([&](quest_Description& quest, const XMLNode& xml) {
    rule(quest.tasks.size() >= 1 && quest.tasks.size() <= 3, xml, "a quest shows one to three tasks");
    // The set is made anew for each quest, so ids must differ within a quest but may recur in
    // another.
    std::set<int> ids;
    for (size_t i = 0; i < quest.tasks.size(); ++i) {
      auto& element = *xml.first("tasks").all("task")[i];
      rule(ids.insert(quest.tasks[i]->id).second, element, "the id is taken");
      rule(canBeDone(*quest.tasks[i]), element,
           "can't be done at this point of the story, as 'canBeDone' of this test sees it");
    }
  });
}

/// One gun alone doesn't win the second mission, and until then no raid brings etherium. So whoever takes the
/// others apart and improves all that the town offers must still be able to pay for another.
TEST_F(ContentStory, AnotherGunCanBePaidUntilTheRaidsCome) {
  auto& newcomer = *Saves::curSaves->player;
  float gun = data.getCannonDescriptionFromName("mc0")->price;
  float etherium = newcomer.resources[0] + float(data.zones[0]->storymissions[0]->coalReward);
  etherium -= gun;                      // the one that Agatha asks for
  // Taking a gun apart returns half its price, rounded down for each gun: at a price of 25 that is
  // 12 apiece, 24 for the two and not 25.
  etherium += 2 * std::floor(gun / 2);  // the first can't be taken apart yet
  for (auto& building : data.buildings) {
    if (!building->isUpgradable) continue;
    // Climbs from the saved level until no upgrade follows. One that asks for a higher player
    // level costs nothing here but doesn't end the climb.
    for (int level = Saves::curSaves->getBuildingSaveByName(building->name)->l;
         auto next = building->getNextUpdate(level); ++level)
      if (next->user_level <= newcomer.level) etherium -= next->price_coal;
  }
  EXPECT_GE(etherium, gun);
}

TEST_F(ContentStory, ATaskForABuildingNamesTheLevelThatItsWindowShows) {
  eachQuest([&](quest_Description& quest, const XMLNode& xml) {
    for (auto& task : quest.tasks) {
      std::string words = data.localization_control->getTextById(task->textId());
      size_t number = words.find_first_of("0123456789");
      // Texts without a digit have nothing to compare. This must come before substr(), which
      // throws when it starts at npos.
      if (task->type != "upgradeBuilding" || number == std::string::npos) continue;
      int shown = levelAsShown(task->name, task->count);
      // stoi() stops at the first character that is no digit, so only the first number in the text
      // counts: "level 3 of 5" gives 3.
      rule(std::stoi(words.substr(number)) == shown, xml,
           "'" + words + "', but it is done at " + toText(shown));
    }
  });
}

TEST_F(ContentStory, EverythingIsSaidBySomebodyInEveryLanguage) {
  Names played;
  eachQuest([&](quest_Description& quest, const XMLNode& xml) {
    rule(canSpeak(quest.character), xml, "'" + quest.character + "' has no name or no portrait");
    std::vector<std::string> wanted = {quest.name + "_title", quest.name + "_desc"};
    for (auto& task : quest.tasks) wanted.push_back(task->textId());
    for (auto& id : wanted) rule(texts.contains(id), xml, "there is no text '" + id + "'");
    for (auto& name : {quest.preDialog, quest.postDialog}) {
      // A quest may go without either dialog, so an empty name passes. It also lands in played,
      // which does no harm, as only the names of existing dialogs are looked up there.
      rule(name.empty() || control.getDialogByName(name), xml, "there is no dialog '" + name + "'");
      played.insert(name);
    }
  });
  for (auto& dialog : control.dialogs) {
    // erase() gives 1 the first time and 0 afterwards. So a dialog fails if no quest names it, and
    // also if a second dialog bears the same name.
    EXPECT_TRUE(played.erase(dialog->name)) << "no quest plays " << dialog->name << ", or it is torn in two";
    for (auto& phrase : dialog->phrases) {
      EXPECT_TRUE(canSpeak(phrase->character)) << dialog->name << ": who is " << phrase->character << "?";
      EXPECT_EQ(phrase->translations.size(), std::size(languages))
          << dialog->name << ", phrase " << phrase->id << " lacks a language";
    }
  }
}

}  // namespace
