// Every text in every language, and a text for everything that has a name.
#include "content/check.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_MissionText.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/documents/descr_Zone.hpp"

namespace {

// Fixture for both tests: the loaded game supplies the documents, and the ids of its localization
// strings go into one set that both forms of wanted look in. One form ties a missing text to the
// XML node that asks for it, the other serves ids that no node names.
struct ContentTexts : testing::Test {
  Game game;
  LoadedGame loaded;
  GameEnter& data = loaded.data;
  Names ids;

  void SetUp() override {
    // A skip in SetUp keeps the test body from running too, so a refused document doesn't show up
    // here as a crowd of missing texts.
    if (theLog().errors()) GTEST_SKIP() << "a document is refused, see Content.DocumentsAreAccepted";
    for (auto& text : data.localization_control->strings) ids.insert(text->id);
  }
  void wanted(const std::string& id, const XMLNode& xml) {
    rule(ids.contains(id), xml, "there is no text '" + id + "'");
  }
  void wanted(const std::vector<std::string>& list) {
    for (auto& id : list)
      EXPECT_TRUE(ids.contains(id)) << "the game shows the text '" << id << "', which is missing";
  }
};

// Counts without overlap, as the search goes on three characters after each hit: "######" holds
// two slots, "####" one.
size_t slots(const std::string& text) {
  size_t count = 0;
  for (size_t at = text.find("###"); at != text.npos; at = text.find("###", at + 3)) ++count;
  return count;
}

// Reads the text files node by node instead of using the loaded strings, because a repeated id or
// a missing language has to be reported at its own node.
TEST_F(ContentTexts, AreWholeInAllLanguages) {
  Names seen;
  for (auto& file : Files::list(Files::content() + "/texts", ".xml")) {
    // The last four characters are ".xml". The leading :: is needed since the new variable hides
    // the function of the same name already in its own initializer.
    auto& document = ::document("texts/" + file.substr(0, file.size() - 4));
    for (const XMLNode* xml : document.first("loctext").all("string")) {
      descr_LocalizationString text;
      text.loadFromXML(*xml);
      auto of = [&](const std::string& rest) { return "'" + text.id + "' " + rest; };
      // insert tells by its second value whether the id was new. An empty id fails before it gets
      // there, so it isn't counted in seen.
      rule(!text.id.empty() && seen.insert(text.id).second, *xml,
           of("is there twice; only the first counts"));
      for (auto& language : languages) {
        auto& words = text.words[*language.code];
        rule(!words.empty(), *xml, of("has no text in ") + language.name);
        // A translation that lost or gained a slot would get its values filled in wrongly. English
        // is compared with itself here and passes.
        rule(slots(words) == slots(text.words[Constants::LANGUAGE_ENGLISH]), *xml,
             of("has other slots (###) in ") + language.name + " than in English");
      }
      // Each mark begins with an ordinary space. A no-break space has other bytes in UTF-8, so
      // correctly set French isn't found.
      for (auto* mark : {" :", " ;", " !", " ?", " »"})
        rule(text.words[Constants::LANGUAGE_FRENCH].find(mark) == std::string::npos, *xml,
             of("wants a no-break space before") + mark);
    }
  }
  // With an empty or wrong folder the loops above would check nothing and pass; this floor
  // prevents that.
  EXPECT_GT(seen.size(), 500u);
}

// Ids are put together here from names and numbers in the documents, so a new enemy, gun or zone
// fails until its texts are written.
TEST_F(ContentTexts, ExistForEverythingNamed) {
  each("data/enemies", "enemies>0>enemy", data.enemies, [&](descr_Enemy& enemy, const XMLNode& xml) {
    wanted("enemy" + enemy.name, xml);
    if (!enemy.additional_description.empty()) wanted(enemy.additional_description, xml);
  });
  each("data/cannons", "cannons>0>cannon", data.cannonDescriptions,
       [&](descr_Cannon& gun, const XMLNode& xml) {
         wanted(gun.name, xml);
         wanted(gun.publicname, xml);
         wanted("turret_" + gun.cannonline, xml);
         wanted(gun.cannonline + "_basic", xml);
       });
  each("data/techsnbuilds", "info>0>labtechs>0>tech", data.techs, [&](descr_Techs& tech, const XMLNode& xml) {
    wanted(tech.name, xml);
    wanted(tech.name + "_descr", xml);
    if (tech.is_big_tech() && tech.has_tween())
      wanted(tech.gunline + "_shortDescr", xml);  // a choice of two models
  });
  each("data/techsnbuilds", "info>0>builds>0>room", data.buildings,
       [&](descr_Building& building, const XMLNode& xml) {
         // Decor needs neither name nor description; the return leaves only this one building.
         if (building.isDecor) return;
         wanted(building.name, xml);
         wanted(building.description, xml);
       });
  each("data/items", "info>0>items>0>item", data.items,
       [&](descr_Item& item, const XMLNode& xml) { wanted(item.name, xml); });
  each("data/missions", "missions>0>item", data.trainMissionsTexts,
       [&](descr_MissionText& errand, const XMLNode& xml) {
         wanted(errand.name, xml);
         wanted(errand.description, xml);
       });
  each("data/achievements", "achievements>0>ach", data.achievements,
       [&](descr_Achievement& achievement, const XMLNode& xml) {
         // Achievement 7 wants ach_Name7, ach_Descr7 and ach_Earned7.
         for (auto* part : {"ach_Name", "ach_Descr", "ach_Earned"})
           wanted(part + std::to_string(achievement.id), xml);
       });
  each("data/zones", "zones>0>zone", data.zones, [&](descr_Zone& zone, const XMLNode& xml) {
    for (auto* part : {"_name", "_descr"}) wanted("zone" + std::to_string(zone.zoneNumber) + part, xml);
    for (auto& mission : zone.storymissions) wanted(mission->character, xml);
    // Towns are counted from zero: a zone with three towns wants ids ending in 0, 1 and 2.
    for (size_t town = 0; town < zone.towns.size(); ++town)
      wanted("city" + toText(zone.zoneNumber) + "_" + toText(town), xml);
  });
  wanted({"dD", "dH", "dM", "dS", "stLanguage", Constants::MESSAGE_DONT_HAVE_CASHE,
          Constants::MESSAGE_DONT_HAVE_GOLD, Constants::MESSAGE_DONT_HAVE_GOLD_OPENZONE});
  // The braces build a vector from a pair of iterators, not a list of two texts, as iterators
  // don't turn into strings.
  wanted({Constants::RESOURCES_NAMES.begin(), Constants::RESOURCES_NAMES.end()});
  // Exactly one slot, for the one value put in. The other test holds the languages to the same
  // number of slots as English.
  EXPECT_EQ(slots(data.localization_control->getTextById("actionDiscount")), 1u);
}

}  // namespace
