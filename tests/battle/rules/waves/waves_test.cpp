/*
 * Checks how waves are built, from a document or from template strings, and when they count as
 * over. The fixture registers enemy kinds and templates by name, and wWave turns them into
 * assaults made of platoons. The timing tests set the shared Main_Battle::gametime by hand and
 * report the start and end of assaults themselves, so no enemy has to be spawned or killed.
 */
#include "battle/rules/fixture.hpp"
#include "battle/rules/generators/GeneratorTemplateDescr.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/sav_records.hpp"

/// A battle that knows a foot soldier, a plane and two templates.
struct Waves : BareBattle {
  Waves() {
    addKind("Unit1", 2, false);
    addKind("Hopter", 5, true);
    // Two soldiers half a second apart, the first after one second; the 3 is the template's own
    // delay.
    addTemplate("pair", 3, {{"Unit1", 2, 0.5f, 1}});
    addTemplate("mixed", 0, {{"Hopter", 1, 0, 2}, {"Unit1", 1, 0, 1}});
  }
  void addKind(std::string name, float power, bool isAir) {
    auto& kind = battle->enemyDescriptions.emplace_back(make<descr_Enemy>());
    kind->name = std::move(name);
    kind->power = power;
    kind->isAir = isAir;
    kind->health = 10;
  }
  struct Unit {
    std::string name;
    int count;
    float delay, predelay;
  };
  void addTemplate(std::string name, float delay, std::vector<Unit> units) {
    auto& group = battle->templateDescriptions.emplace_back(make<GeneratorTemplateDescr>());
    group->name = std::move(name);
    group->delay = delay;
    for (auto& unit : units) {
      auto& made = group->units.emplace_back(make<GeneratorTemplateUnit>());
      made->name = unit.name;
      made->count = unit.count;
      made->delay = unit.delay;
      made->predelay = unit.predelay;
    }
  }
  Ptr<wWave> read(std::string_view xml) {
    document = XMLParser().Parse(xml);
    return wWave::createFromXML(document.first("wave"));
  }
  XMLNode document;
};

static std::vector<float> times(const wAssault& assault) {
  std::vector<float> all;
  for (auto& platoon : assault.platoons) all.push_back(platoon->predelay);
  return all;
}

TEST(Waves, ADocumentGivesSidesTimesAndPower) {
  Waves game;
  auto wave = game.read(R"(<wave pause="4" movecamera="1">
  <assault side="left" lifetime="20">
    <platoon name="Unit1" count="3" />
    <platoon name="Hopter" count="4" predelay="2.5" />
  </assault>
  <assault side="right" lifetime="30">
    <platoon name="Unit1" />
    <platoon name="Dragon" />
  </assault>
</wave>)");
  EXPECT_EQ(wave->pause, 4);
  EXPECT_TRUE(wave->camera_moving_wave);
  ASSERT_EQ(wave->assaults.size(), 2u);
  // A platoon without a predelay attribute reads as -1, which sets it apart from one that gives a
  // time.
  EXPECT_EQ(times(*wave->assaults[0]), (std::vector<float>{-1, 2.5f}));
  EXPECT_EQ(wave->assaults[0]->platoons[1]->count, 1) << "aircraft come alone";
  EXPECT_EQ(wave->assaults[1]->platoons.size(), 1u);
  EXPECT_TRUE(theLog().has("there is no enemy 'Dragon'"));
  // Three soldiers at 2, one plane at 5 and one soldier at 2 make 13. The unknown enemy adds
  // nothing, and the plane counts once although the document asks for four.
  EXPECT_EQ(wave->wavepower, 3 * 2 + 5 + 2);
  // Five enemies with 10 health each; the fixture gives them no armour.
  EXPECT_EQ(wave->getHealthArmorOfWave(), vec2(50, 0));
}

TEST(Waves, GeneratedTemplatesFollowEachOther) {
  Waves game;
  auto wave = wWave::createFromRandom({"pair|pair|", ""});
  ASSERT_EQ(wave->assaults.size(), 1u);
  EXPECT_EQ(wave->assaults[0]->side, "left");
  // Each soldier becomes a platoon with its own time. The second pair comes 4 seconds after the
  // first, the delay of 3 plus the predelay of 1: 1 becomes 5 and 1.5 becomes 5.5. The closing bar
  // adds no further template.
  EXPECT_EQ(times(*wave->assaults[0]), (std::vector<float>{1, 1.5f, 5, 5.5f}));
  wave = wWave::createFromRandom({"", "mixed|"});
  // An empty string makes no assault at all, so the right side comes first in the list.
  EXPECT_EQ(wave->assaults[0]->side, "right");
  // Predelays add up within a template: the plane comes at 2, the soldier at 2 + 1 = 3.
  EXPECT_EQ(times(*wave->assaults[0]), (std::vector<float>{2, 3}));
  EXPECT_EQ(wave->wavepower, 7);
}

TEST(Waves, TheNextWaveMayStartWhenTheLongestLifetimeIsOver) {
  Waves game;
  auto wave = game.read(
      R"(<wave pause="0"><assault side="left" lifetime="20" /><assault side="right" lifetime="35" /></wave>)");
  Main_Battle::gametime = 100;
  wave->startWave();
  wave->assaultStarted();
  // Sixty seconds is longer than either lifetime, so only the missing second start can hold the
  // wave back.
  Main_Battle::gametime = 160;
  EXPECT_FALSE(wave->isFinished()) << "one side has not begun";
  wave->assaultStarted();
  Main_Battle::gametime = 194;
  EXPECT_FALSE(wave->isFinished());
  // The longest lifetime runs from the last start, not from startWave: 160 + 35 = 195, and that
  // very second already counts.
  Main_Battle::gametime = 195;
  EXPECT_TRUE(wave->isFinished());
  EXPECT_FALSE(wave->onDelete()) << "its enemies still live";
  // Being finished only lets the next wave come. For onDelete to agree, every assault has to
  // report its end, here two of them.
  wave->assaultFinished();
  wave->assaultFinished();
  EXPECT_TRUE(wave->onDelete());
}

TEST(Waves, AWaveOfNobodyIsOverAtOnce) {
  Waves game;
  auto wave = game.read(R"(<wave pause="3"></wave>)");
  wave->startWave();
  // With no assaults there is no start or end to wait for, and the pause of 3 doesn't hold it back
  // either.
  EXPECT_TRUE(wave->onDelete());
}
