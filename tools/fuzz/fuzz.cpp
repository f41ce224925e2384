// Feeds spoiled documents to the game's loaders, best in the build with sanitizers:
//
//   lanthorn_fuzz [SECONDS] [SEED]
//
// Each document has a seed of its own; a run that begins with it makes the same one again.
//
// The reader must agree with its plain twin on every text. The records' loaders may refuse a document, but
// only with an exception that says why. A spoiled profile must leave a game that goes on.
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "gamedata/documents.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_MissionText.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/spoil.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "guidance/tutorial/Tutorial.hpp"
#include "guidance/tutorial/TutorialPPDescription.hpp"
#include "plain_reader.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "worldmap/layout/MapLayout.hpp"

namespace {

/// Cuts, doubles, swaps and replaces parts of the text.
std::string spoil(std::string text, const std::vector<std::string>& others) {
  // The last word needs the counted constructor, since a plain "\0" literal would convert to an
  // empty string.
  static const std::vector<std::string> words = {"<",   ">",          "/>",
                                                 "</",  " ",          "=",
                                                 "\"",  "'",          "/",
                                                 "?",   "<?",         "?>",
                                                 "<!",  "<!--",       "-->",
                                                 "--",  "<![CDATA[",  "]]>",
                                                 "]",   "\n",         "0",
                                                 "-1",  "2147483648", "1e999",
                                                 "nan", "",           ",",
                                                 ",,",  "_text",      "_name",
                                                 "@",   "é",          std::string(1, '\0')};
  for (int changes = 1 + upTo(6); changes > 0; --changes) {
    // The position may equal the text's size, which means its end, and the length is cut to what
    // is left: with 100 characters and from = 90 at most 10 are taken. An emptied text still gives
    // a valid position, 0.
    size_t from = size_t(upTo(text.size() + 1)), length = std::min(size_t(upTo(40)), text.size() - from);
    auto& other = others[size_t(upTo(others.size()))];
    switch (upTo(5)) {
      case 0: text.erase(from, length); break;
      // substr makes a copy first, so the text can be inserted into itself.
      case 1: text.insert(from, text.substr(size_t(upTo(text.size() + 1)), size_t(upTo(200)))); break;
      case 2: text.replace(from, length, words[size_t(upTo(words.size()))]); break;
      case 3: text.insert(from, words[size_t(upTo(words.size()))]); break;
      case 4: text.insert(from, other.substr(size_t(upTo(other.size() + 1)), size_t(upTo(200)))); break;
    }
  }
  return text;
}

// --- the reader -------------------------------------------------------------------------------------

bool same(const XMLNode& node, const PlainNode& plain) {
  // The plain root has an empty name, so a node without _name must match it.
  auto* name = node.GetValue("_name");
  if ((name ? *name : "") != plain.name || *node.GetValue("_text") != plain.text) return false;
  // An attribute that holds nullopt in the plain tree must make text() return its fallback, here
  // "none"; one written as b="" must come back as an empty text instead.
  for (auto& [attribute, value] : plain.attributes)
    if (!node.has(attribute) ||
        (value ? node.text(attribute) != *value : node.text(attribute, "none") != "none"))
      return false;
  // Children are compared tag by tag and in order within a tag, down to the leaves. The order
  // between different tags is not kept in the plain tree.
  for (auto& [tag, children] : plain.children) {
    auto& list = node.all(tag);
    if (list.size() != children.size()) return false;
    for (size_t i = 0; i < list.size(); ++i)
      if (!same(*list[i], *children[i])) return false;
  }
  return true;
}

// Turns a reader's refusal, std::out_of_range, into nullopt so that refusals can be compared. Any
// other std::exception passes through to main and counts as a finding.
template <class Parse>
auto parsed(Parse&& parse) -> std::optional<decltype(parse())> {
  try {
    return parse();
  } catch (const std::out_of_range&) {
    return std::nullopt;
  }
}

// Both readers must refuse or both must accept, and the trees are compared only when both accept.
// Returns nullopt for a text that both refuse.
std::optional<XMLNode> readByBoth(const std::string& text) {
  auto root = parsed([&] { return XMLParser().Parse(text); });
  auto plain = parsed([&] { return plainParse(text); });
  if (bool(root) != bool(plain) || (root && !same(*root, **plain)))
    throw std::logic_error("the reader differs from its plain twin");
  return root;
}

// --- the records ------------------------------------------------------------------------------------

template <class Record>
void load(const XMLNode& root, std::string_view path) {
  // The part before the first '>' names the outermost element, "enemies" in enemies>0>enemy.
  // Loaders of other kinds of document are skipped here, so loadRecords can offer one root to them
  // all.
  if (root.all(path.substr(0, path.find('>'))).empty()) return;
  try {
    readRecords<Record>(root, path);
  } catch (const std::exception&) {
  }
}

// Paths that begin with info share an outermost element, so one document can pass through several
// loaders in turn. A refusal by one does not stop the next.
void loadRecords(const XMLNode& root) {
  load<descr_Enemy>(root, "enemies>0>enemy");
  load<descr_Cannon>(root, "cannons>0>cannon");
  load<descr_Zone>(root, "zones>0>zone");
  load<descr_Item>(root, "info>0>items>0>item");
  load<descr_Plant>(root, "info>0>plants>0>plant");
  load<descr_MissionText>(root, "missions>0>item");
  load<descr_Techs>(root, "info>0>labtechs>0>tech");
  load<descr_Building>(root, "info>0>builds>0>room");
  load<descr_shopItem>(root, "shopitems>0>item");
  load<descr_Action>(root, "actions>0>action");
  load<descr_Achievement>(root, "achievements>0>ach");
  load<quest_Description>(root, "quests>0>quest");
  load<Tutorial>(root, "info>0>tutorials>0>tutorial");
  load<TutorialPPDescription>(root, "info>0>popups>0>popup");
  load<dialog_Phrase>(root, "dialogs>0>dialog");
  load<descr_LocalizationString>(root, "loctext>0>string");
}

// Narrower than load: only DataError counts as a refusal of a map, and other exceptions reach main
// as findings. The check uses the zones of the running game, so that must be loaded first.
void loadMap(const std::string& text) {
  try {
    MapLayout::parse(text, "map").check(GameEnter::self->zones);
  } catch (const DataError&) {
  }
}

/// As the next start of the game would, and then the city's first frames.
void loadProfile(const std::string& text, GameEnter& data) {
  // Nothing is caught in this function: an exception from any step reaches main as a finding,
  // because a profile may not be refused.
  Files::write(Files::data() + "/Saves/save.xml", text);
  // The old state goes before the new file is read, and tower, cannons and bonuses are set up
  // again before the first frame uses them.
  Saves::deInitialize();
  Saves::load();
  data.tower = make<pi_TowerGlobal>();
  data.createGlobalCannons();
  data.reCalculateTechBonuses();
  for (int frame = 0; frame < 10; ++frame) data.update();
  // Files left here by one document must not influence the next, or its seed alone would no longer
  // repeat it.
  for (auto& file : Files::list(Files::data(), ".xml")) Files::remove(Files::data() + "/" + file);
}

/// One in which everything is under way.
std::string busyProfile() {
  // A reference, so the changes go into the running game's own profile, which must have at least
  // three global zones.
  SavesProfile& profile = *Saves::curSaves;
  auto& zone = *profile.global_zones[2];
  zone.state = 1;
  zone.story = {make<sav_Mission>(0, 1, true)};
  zone.rmissions = {profile.randomtestmission};
  profile.quest = {make<sav_Quest>()};
  // The dates below are reckoned from the game's own clock, not the system's, and none lies after
  // it.
  double now = GameEnter::self->curdate;
  profile.techwork = make<sav_TWork>(3, now - 1e6, 1);
  profile.buildwork = make<sav_BuildWork>("Storage", now - 1e6);
  profile.fuelwork = make<sav_FuelWork>(2, now - 1e6);
  profile.trainworks = {make<sav_TRWork>(1, now - 1e6, 1, 50)};
  profile.plant_trains = {make<sav_TRPlant>(2, 0, now)};
  profile.actions = {make<sav_Action>("goldaction", now - 100, 50)};
  profile.gifts = {make<sav_Gift>(0, "pc0")};
  profile.shop_boxes = {make<sav_ShopBox>(1, "ultrapack", 1)};
  profile.queue_windows = {make<zn_queueWindDescriptor>("levelUp")};
  return saveXml(profile);
}

std::vector<std::string> documents() {
  // A cut at this length can fall inside a tag or leave elements open; the plain reader takes such
  // a text without complaint.
  constexpr size_t longest = 6000;  // enough for every kind of element, and quick
  std::vector<std::string> texts;
  for (auto* folder : {"/data/", "/data/dialogs/", "/texts/"})
    for (auto& file : Files::list(Files::content() + folder, ".xml"))
      texts.push_back(Files::read(Files::content() + folder + file).value().substr(0, longest));
  return texts;
}

}  // namespace

int main(int argc, char** argv) {
  double seconds = argc > 1 ? std::atof(argv[1]) : 60;
  uint32_t seed = argc > 2 ? uint32_t(std::strtoul(argv[2], nullptr, 10)) : 1;
  theLog().quiet = true;
  // The seed is part of the name, so that runs side by side with different seeds keep apart.
  auto folder = std::filesystem::temp_directory_path() / ("lanthorn-fuzz-" + std::to_string(seed));
  // Set before the game is loaded, because loadProfile later writes to this folder and deletes
  // from it.
  Files::setData(folder);
  LoadedGame game;
  auto originals = documents();
  const auto map = Files::read(Files::content() + "/data/map.txt").value();
  // Must stay last, because the loop finds the profile with originals.back().
  originals.push_back(busyProfile());

  auto start = std::chrono::steady_clock::now();
  auto elapsed = [&] {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  };
  uint32_t runs = 0;
  // The time is checked only between documents, so one begun in time is still finished.
  for (; elapsed() < seconds; ++runs) {
    std::fprintf(stderr, "\rseed %u ", seed + runs);  // the last thing seen when a run dies
    // Seeded before the first draw, since even the kind of document depends on it. Started with 5,
    // the fourth document has seed 8.
    ThreadSafeRandom::seed(seed + runs);
    bool isProfile = upTo(4) == 0;
    // The second draw can hit the profile too, which then goes to the records' loaders like any
    // other document.
    auto& original = isProfile ? originals.back() : originals[size_t(upTo(originals.size()))];
    // About four profiles in five go through spoilValues, the rest through spoil.
    auto text = isProfile && upTo(5) ? spoilValues(original) : spoil(original, originals);
    double before = elapsed();
    try {
      // A profile is loaded even when both readers refuse it, whereas other documents go on only
      // with a root.
      auto root = readByBoth(text);
      if (isProfile)
        loadProfile(text, game.data);
      else if (root)
        loadRecords(*root);
      // The assignment keeps the spoiled map in text, so that a failure here saves the map and not
      // the document before it.
      if (upTo(8) == 0) loadMap(text = spoil(map, {map}));
      // Measured once the work has returned, over reading, loading and map together; the throw
      // takes the same way out as other failures.
      if (elapsed() - before > 2) throw std::logic_error("it took too long");
    } catch (const std::exception& failure) {
      // Binary mode keeps line ends and zero bytes exactly as they were fed.
      std::ofstream("fuzz-found.xml", std::ios::binary) << text;
      std::fprintf(stderr, "\nfound: %s; the text is in fuzz-found.xml\n", failure.what());
      return 1;
    }
  }
  // Reached only when nothing was found; after a finding the folder stays.
  std::filesystem::remove_all(folder);
  std::fprintf(stderr, "\n%u documents, nothing found\n", runs);
}
