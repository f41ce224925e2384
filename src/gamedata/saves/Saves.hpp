#pragma once
// The files of the player's progress. Both are written whole in the frame of every change that matters.
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/SavesProfile.hpp"

/// The current profile, statistics and settings.
class Saves {
 public:
  CLASS(Saves)
  STATIC(Ptr<SavesProfile>, curSaves);
  STATIC(Ptr<GeneralStatistics>, statistics);
  STATIC(Ptr<sav_Settings>, settings);    ///< only on the desktop
  STATIC(int, saveSlot) = 1;              ///< whose files are used under the desktop's rules
  STATIC(bool, hasLoadedBefore) = false;  ///< this device has had a profile
  STATIC(bool, loaded) = false;

  static void initialize();
  /// The next `load` starts over, with the slot that is chosen by then.
  static void deInitialize();
  /// Afterwards there always are a profile and statistics: read, brought up to date, or new.
  static void load();
  /// Writes both files once the steps of this frame are done: what one rule takes and another gives for it
  /// reach the disk together.
  static void save();
  /// Doesn't wait for that: somebody outside is about to hear that the goods are safe.
  static void saveNow();
  /// What has become of the last save. The town tells of a failure once, and again only after one that
  /// worked.
  enum Outcome { Written, Failed, FailureTold };
  STATIC(Outcome, outcome) = Written;
  /// The statistics alone.
  static void saveStatistics();

  // --- the desktop's slots
  static std::string getSavePath(int slot, std::string_view filen);
  static bool clearSaveSlot(int slot);
  /// A slot's profile for display; none when there is none.
  static Ptr<SavesProfile> getSavesFromSlot(int slot);

  // --- the desktop's settings
  enum SettingsResult { NoSettings, SettingsCreated, SettingsRead };
  static int loadSettings();
  static void saveSettings();

 private:
  static void writeOwed();
  static void initPath();
  static void loadProfile();
  static void loadStatistics();
  static void startNewGame();
  static void startNewStatistics();
  static void rememberDevice();

  static inline bool initialized = false;
  static inline std::string saveName, statisticName, settingsName;
};

/// One record to one file and back. Troubles with a profile are reported to the logging server.
class BinarySaver {
 public:
  /// False when it could not be written whole. Throws only when the file can't be opened.
  static bool Save(const SavesProfile&, const std::string& fileName);
  static Ptr<SavesProfile> Load(const std::string& fileName);
  static void SaveStat(const GeneralStatistics&, const std::string& fileName);
  static Ptr<GeneralStatistics> LoadStat(const std::string& fileName);
  static void SaveSetting(const sav_Settings&, const std::string& fileName);
  static Ptr<sav_Settings> LoadSetting(const std::string& fileName);
};
