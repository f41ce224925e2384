/*
 * Keeps the profile, the statistics and the settings each in an XML file of its own. A load runs
 * through BinarySaver into the read template; a file that can't be used is moved aside and a new
 * record takes its place. A save is only a request: it sets saveIsOwed, and writeOwed does the
 * writing later, unless a OneSave is still alive. The set inTheWay links both directions, since it
 * keeps a write from destroying what a load could not read. Saves::load has to come before the
 * first save, because writeOwed uses curSaves as it finds it.
 */
#include "gamedata/saves/Saves.hpp"

#include <set>

#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/OneSave.hpp"
#include "services/reports/KestServer.hpp"
#include "shell/Utilities.hpp"

REGISTER(Saves)

static const std::string ending = ".xml";

static void report(const char* kind, bool saving, const std::string& message, const std::string& path) {
  KestServer::LogKestmoorSaveCrash(kind, saving, message, path, "");
}

// --- records and files ------------------------------------------------------------------------------

/// Files that could neither be read nor be moved out of the way so far.
static std::set<std::string> inTheWay;

/// What can't be read may still be rescued by hand: it must not be written over. False while it is in the
/// way.
static bool setAside(const std::string& path) {
  // Success also takes the path out of the set, so later writes go straight through. After a
  // failure the path stays there and write tries the move again.
  try {
    if (auto kept = Files::setAside(path); !kept.empty()) logError(path + " is kept as " + kept);
    inTheWay.erase(path);
    return true;
  } catch (const std::exception& failure) {
    logError(failure.what());
    inTheWay.insert(path);
    return false;
  }
}

/// Throws only when the file can't be opened; anything else that goes wrong is handed to `failed`.
template <class Record, class Failed>
static void write(const Record& record, const std::string& fileName, bool indented, Failed&& failed) {
  // The move is tried again at each write, so the block ends as soon as it works; until then the
  // unread file stays untouched.
  if (inTheWay.contains(fileName) && !setAside(fileName))
    throw Files::CantOpen(fileName + ": the unread file is still in the way");
  try {
    // The whole text is made before the file is touched: a record that can't be serialized leaves
    // the old file as it was.
    Files::write(fileName, saveXml(record, indented));
  } catch (const Files::CantOpen&) {
    // This handler stands before the general one so that the caller gets the exception and failed
    // is not called.
    throw;
  } catch (const std::exception& failure) {
    logError(std::string("Failed to serialize. Reason: ") + failure.what());
    failed(failure.what());
  }
}

/// None when there is no such file, or when it can't be understood; then `failed` hears why.
template <class Record, class Failed>
static Ptr<Record> read(const std::string& fileName, Failed&& failed) {
  if (Files::missing(fileName)) return nullptr;
  auto text = Files::read(fileName);
  // Stands outside the try block: a file that is there but gives no text is not taken for a broken
  // one, and failed is not called.
  if (!text) throw std::runtime_error(fileName + ": can't be opened");
  try {
    auto record = make<Record>();
    loadXml(*record, *text);
    // Compiled only for records that have such a check, as SavesProfile does. What it throws is
    // treated like text that can't be parsed.
    if constexpr (requires { record->checkReadable(); }) record->checkReadable();
    return record;
  } catch (const std::exception& failure) {
    failed(failure.what());
    logError(std::string("Failed to deserialize. Reason: ") + failure.what());
    return nullptr;
  }
}

// For statistics and settings: read and write have logged the failure themselves, and no report is
// sent.
static void onlyLogged(const std::string&) {}

bool BinarySaver::Save(const SavesProfile& obj, const std::string& fileName) {
  bool written = true;
  write(obj, fileName, true, [&](const std::string& message) {
    written = false;
    report("Serialize", true, message, fileName);
  });
  return written;
}
Ptr<SavesProfile> BinarySaver::Load(const std::string& fileName) {
  if (Files::missing(fileName) && Saves::hasLoadedBefore)
    report("CheckFile", false, "FileNotExist", fileName);
  return read<SavesProfile>(
      fileName, [&](const std::string& message) { report("Deserialize", false, message, fileName); });
}
void BinarySaver::SaveStat(const GeneralStatistics& obj, const std::string& fileName) {
  write(obj, fileName, false, onlyLogged);
}
Ptr<GeneralStatistics> BinarySaver::LoadStat(const std::string& fileName) {
  return read<GeneralStatistics>(fileName, onlyLogged);
}
void BinarySaver::SaveSetting(const sav_Settings& obj, const std::string& fileName) {
  write(obj, fileName, false, onlyLogged);
}
Ptr<sav_Settings> BinarySaver::LoadSetting(const std::string& fileName) {
  return read<sav_Settings>(fileName, onlyLogged);
}

// --- where they lie ---------------------------------------------------------------------------------

static std::string saveFolder(const std::string& slot) {
  // The place of the profile decides for both files of a slot. If save2.xml lies in the data
  // folder and not in Saves, statistics2.xml is looked for in the data folder too.
  std::string own = Files::data(), profile = "/save" + slot + ending;
  if (Utilities::currentPlatform != CurrentPlatform::STANDALONE_AND_EDITOR) return own;
  // A game that was begun while "Saves" could not be made stays where it is.
  if (Files::exists(own + profile) && Files::missing(own + "/Saves" + profile)) return own;
  try {
    Files::createFolder(own + "/Saves");
    return own + "/Saves";
  } catch (const std::exception& failure) {
    logError(failure.what());
    return own;
  }
}

void Saves::initPath() {
  // On a PC slot 2 gives save2.xml and statistics2.xml; elsewhere the number is left out and the
  // names are save.xml and statistics.xml.
  std::string slot = Utilities::isPC() ? std::to_string(saveSlot) : "";
  saveName = saveFolder(slot) + "/save" + slot + ending;
  statisticName = saveFolder(slot) + "/statistics" + slot + ending;
  log("SNAME: " + saveName);
  log("StatName: " + statisticName);
  log("ApplicationDataPath " + Files::content() + " Persistent " + Files::data());
}

std::string Saves::getSavePath(int slot, std::string_view filen) {
  return saveFolder(std::to_string(slot)) + "/" + std::string(filen) + std::to_string(slot) + ending;
}

void Saves::initialize() {
  // The paths are worked out once, so a new saveSlot has no effect until deInitialize has been
  // called.
  if (initialized) return;
  log("Initialization saves");
  initPath();
  hasLoadedBefore = Prefs::getInt("KestNotF") > 0;
  initialized = true;
}

// The file names and the records stay, so the next load can still write an owed save to the slot
// that is being left.
void Saves::deInitialize() { initialized = loaded = false; }

// --- loading ----------------------------------------------------------------------------------------

/// From now on a missing profile is worth a report.
void Saves::rememberDevice() {
  if (hasLoadedBefore) return;
  hasLoadedBefore = true;
  Prefs::setInt("KestNotF", 100);
  Prefs::flush();
}

void Saves::startNewGame() {
  // Both files must be out of the way before the save below is written, or it would replace what
  // might still be rescued.
  setAside(saveName);
  setAside(statisticName);
  curSaves = make<SavesProfile>();
  curSaves->clear();
  startNewStatistics();
  save();
  rememberDevice();
}

void Saves::startNewStatistics() {
  statistics = make<GeneralStatistics>();
  statistics->clear();
}

void Saves::loadProfile() {
  // Null means a missing file or one with unusable content, and both lead to a new game. A file
  // that can't be opened throws instead and is dealt with in load.
  curSaves = BinarySaver::Load(saveName);
  if (curSaves) {
    curSaves->updateSaves();
    rememberDevice();
  } else {
    log("Not Exist");
    if (hasLoadedBefore) report("InTry", false, "Cannot load from path. No error", saveName);
    startNewGame();
  }
  curSaves->active = true;
}

void Saves::load() {
  writeOwed();  // of the game that is left, while the names are still those of its slot
  initialize();
  GameEnter::self->curdate = GameEnter::getCurrentTimeStamp();  // it stands still in the menu
  curSaves = nullptr;  // nothing of another slot may get into this one's files
  statistics = nullptr;
  inTheWay.clear();
  try {
    loadProfile();
  } catch (const std::exception& failure) {
    logError(failure.what());
    // If the profile had been read before something threw, for instance in updateSaves, the game
    // goes on with it. Only without a profile does a new game begin.
    if (!curSaves) {
      if (hasLoadedBefore) report("Excep", false, failure.what(), saveName);
      startNewGame();
    }
  }
  curSaves->fillGaps();
  loadStatistics();
  loaded = true;
}

void Saves::loadStatistics() {
  // The set was emptied at the start of load, so the path got in through startNewGame, which has
  // made new statistics as well; those are kept.
  if (inTheWay.contains(statisticName)) return;  // they belong to the game that could not be read
  try {
    statistics = BinarySaver::LoadStat(statisticName);
  } catch (const std::exception& failure) {
    logError(failure.what());
    statistics = nullptr;
  }
  if (statistics) return;
  setAside(statisticName);
  startNewStatistics();
  save();
}

// --- saving -----------------------------------------------------------------------------------------

static int dealsUnderWay = 0;
static bool saveIsOwed = false;

OneSave::OneSave() { ++dealsUnderWay; }

OneSave::~OneSave() {
  // With two deals alive, the end of the first takes the count from 2 to 1 and saves nothing; the
  // end of the second reaches 0 and asks for the save.
  if (--dealsUnderWay == 0 && saveIsOwed) Saves::save();
}

void Saves::save() {
  saveIsOwed = true;
  // Several requests in a frame cost one write, since the first writeOwed clears the flag and the
  // others return. A deal begun in the meantime still holds the write back.
  if (dealsUnderWay == 0) world().afterSteps(&Saves::writeOwed);
}

void Saves::saveNow() {
  // A living OneSave holds this back too; the save then stays owed until the last deal ends.
  saveIsOwed = true;
  writeOwed();
}

void Saves::writeOwed() {
  // The count has to be tested first: during a deal the exchange is not reached and the flag
  // survives. Otherwise it is cleared before writing, so a failed write is not repeated until
  // somebody asks again.
  if (dealsUnderWay > 0 || !std::exchange(saveIsOwed, false)) return;
  bool written = false;
  try {
    curSaves->updateTimestamp();
    written = BinarySaver::Save(*curSaves, saveName);
  } catch (const std::exception& failure) {
    logError(failure.what());
    report("Except", true, failure.what(), saveName);
  }
  // Only Written can turn into Failed. Once the state is FailureTold, further failures leave it
  // so, and a success brings back Written.
  if (written)
    outcome = Written;
  else if (outcome == Written)
    outcome = Failed;
  saveStatistics();
}

void Saves::saveStatistics() {
  // There are none while load is between two slots. Failures below are logged and don't touch
  // outcome, which speaks of the profile alone.
  if (!statistics) return;
  try {
    curSaves->updateTimestamp();
    BinarySaver::SaveStat(*statistics, statisticName);
  } catch (const std::exception& failure) {
    logError(failure.what());
  }
}

// --- slots and settings -----------------------------------------------------------------------------

bool Saves::clearSaveSlot(int slot) {
  try {
    // If removing the profile throws, the statistics are not tried. False can also mean that the
    // profile is gone and the statistics remain.
    for (auto& file : {getSavePath(slot, "save"), getSavePath(slot, "statistics")}) Files::remove(file);
    return true;
  } catch (const std::exception& failure) {
    logError(failure.what());
    return false;
  }
}

Ptr<SavesProfile> Saves::getSavesFromSlot(int slot) {
  Ptr<SavesProfile> profile;
  auto current = PlayerInfo::self;  // reading a profile makes its player the current one
  try {
    profile = BinarySaver::Load(getSavePath(slot, "save"));
  } catch (const std::exception& failure) {
    logError(failure.what());
  }
  // Stands after the handler, so the player of the running game is restored after a failed read as
  // well.
  PlayerInfo::self = current;
  return profile;
}

int Saves::loadSettings() {
  if (Utilities::currentPlatform != CurrentPlatform::STANDALONE_AND_EDITOR) return NoSettings;
  settingsName = Files::data() + "/settings.ini";
  try {
    settings = BinarySaver::LoadSetting(settingsName);
    if (settings) {
      settings->iniDefaultResolution();
      return SettingsRead;
    }
    // The settings were missing or unreadable. An unreadable file has to be moved before
    // saveSettings writes to the same path.
    setAside(settingsName);
    settings = make<sav_Settings>();
    settings->loadDefault();
    saveSettings();
    // Returned even if the file could not be written, because saveSettings only logs that; the
    // defaults are in use either way.
    return SettingsCreated;
  } catch (const std::exception& failure) {
    logError(failure.what());
    return NoSettings;
  }
}

// The settings must exist already, as they do once loadSettings has read or created them.
void Saves::saveSettings() {
  settingsName = Files::data() + "/settings.ini";
  try {
    BinarySaver::SaveSetting(*settings, settingsName);
  } catch (const std::exception& failure) {
    logError(failure.what());
  }
}
