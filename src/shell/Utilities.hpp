#pragma once
// Process-wide switches and device facts, and small functions used across the game.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class descr_Building;
class mEnemy;
class rewardChestDescriptor;
class sav_ShopBox;

enum class CurrentPlatform { WEB, STANDALONE_AND_EDITOR, IOS, ANDROID };
enum class CurrentGlobalPlatform { PC, MOBILE };
enum class CurrentDevice {
  IPHONE,
  IPHONE5,
  IPAD,
  ANDROID_PHONETAB,
  ANDROID_BIGTAB,
  ANDROID_PHONE,
  ANDROID_SMALLPHONE,
  ANDROID_BIGPHONE,
  ANDROID_SMALLTAB,
  EDITOR
};
enum class CurrentDensity { ldpi, mdpi, hdpi, xhdpi, xxhdpi, xxxhdpi, tvdpi };
enum class CurrentAndroidBuild { FULL, LIGHT };

class Utilities {
 public:
  CLASS(Utilities)
  STATIC(bool, isUserUnderAge) = false;
  static inline const std::string ANDROID_PACKAGE_NAME = "org.lanthorn.game";
  STATIC(std::string, uniueID);  ///< the device's
  STATIC(bool, isDebug) = false;
  STATIC(bool, isDebugForPublisher) = false;
  STATIC(CurrentDevice, currentDevice) = CurrentDevice::ANDROID_BIGPHONE;
  STATIC(CurrentAndroidBuild, CURRENT_ANDROID_BUILD) = CurrentAndroidBuild::LIGHT;
  STATIC(CurrentDensity, currentDensity) = CurrentDensity::ldpi;
  static constexpr int TOTAL_LEVELS_ALL = 20;
  static constexpr int TOTAL_LEVELS_CHALLENGE = 11;
  static constexpr int TOTAL_RANKS = 14;
  STATIC(bool, isZerarerVersion) = false;  ///< exhibition build: the mansion stays shut
  STATIC(bool, useMultiplyResources) = false;
  STATIC(bool, isAdEnabled) = false;
  static inline std::vector<int> musicSequence = {1, 2, 3};
  static inline int musicIndex = 0;
  STATIC(float, soundVol) = 0.7f;
  STATIC(float, musicVol) = 0.6f;
  static constexpr float PI2 = 6.2831855f;
  static constexpr float DEG_TO_RAD = 0.017453292f;  ///< degrees times this are radians
  static constexpr float RAD_TO_DEG = 0.017453292f;  ///< radians divided by this are degrees
  static constexpr float DEGREE_TO_RADIAN = 0.017453292f;
  static constexpr vec3 ZERO_POINT = {};
  STATIC(CurrentPlatform, currentPlatform) = CurrentPlatform::STANDALONE_AND_EDITOR;
  /// Which rules the game follows. The desktop program chooses PC before `initialize` unless told otherwise.
  STATIC(CurrentGlobalPlatform, currentGlobalPlatform) = CurrentGlobalPlatform::MOBILE;
  static constexpr float cameraSize = 384;
  static constexpr float cameraSizeIPad = 384;
  static constexpr float cameraSizeIPhone = 342;
  static constexpr float cameraSizeIPhone5 = 320;
  STATIC(double, sizeOfScreen) = 0;  ///< diagonal in inches
  STATIC(Ptr<descr_Building>, fuel_factory_description);
  STATIC(Ptr<descr_Building>, storage_description);
  STATIC(Ptr<descr_Building>, armory_description);
  STATIC(Ptr<descr_Building>, industrial_center);

  // --- start-up and platform
  static void initialize();  ///< once
  static void readVolume();
  /// Finds the classes of device and density. `dpi` is what the screen reports, 0 when it doesn't know;
  /// `trueDpi` is measured across and down, and only phones know it.
  static void measureScreen(vec2 pixels, float dpi, vec2 trueDpi);
  static bool isPC() { return currentGlobalPlatform == CurrentGlobalPlatform::PC; }
  static bool isMobile() { return !isPC(); }
  static bool isPhone();
  static bool isCellPhone() { return true; }
  static bool isLowDevice() { return false; }
  static bool isOSX();
  static bool isEditor() { return false; }
  static void initializeAndroid() {}
  static void onUserBoughtSomething() {}

  // --- random numbers, all from the one source that ThreadSafeRandom::seed restarts
  static int randomInt(float fr, float to);       ///< never `to` itself
  static float randomNumber(float fr, float to);  ///< both ends possible
  static bool randBool();
  /// One of a list that isn't empty.
  template <class List>
  static auto anyOf(const List& list) {
    return list[size_t(randomInt(0, float(std::size(list))))];
  }

  // --- clamping and plane geometry
  static float clamp(float val, float minValue, float maxValue);  ///< `maxValue` wins when the bounds cross
  static int clamp(int val, float minValue, float maxValue);
  static float DistBetweenPoints(float x1, float y1, float x2, float y2);
  /// Degrees from -180 to 180: the direction from point 2 to point 1.
  static float AngleBetweenPoints3(float x1, float y1, float x2, float y2);
  static float AngleBetweenPoints(vec3 to, vec3 from) {
    return AngleBetweenPoints3(to.x, to.y, from.x, from.y);
  }
  static vec3 RotateAroundPoint(vec3 point, vec3 pivot, float angle, vec3 axis);
  static vec3 RotateAroundPoint(vec3 point, vec3 pivot, float angle) {
    return RotateAroundPoint(point, pivot, angle, {0, 0, 1});
  }
  /// The enemy's nearest point to aim at; (1000000, 1000000, 0) when there is none.
  static vec3 getClosestColliderPoint(const mEnemy&, vec3 pos, bool use_modus);

  // --- colour text
  static char GetHex(int digit) { return "0123456789ABCDEF"[digit & 15]; }
  static int HexToInt(char digit);  ///< 0 for everything but 1-9 and A-F
  static std::string RGBToHex(color);
  static color HexToRGB(std::string_view sixDigits);

  // --- sprite sizes
  static void setWidth(float pixels, Sprite&);
  static vec2 getSpritePixelSize(const Sprite& sprite) { return sprite.natural(); }
  static vec2 getSpritePixelSizeTrimmed(const Sprite& sprite) { return sprite.natural(); }

  // --- time, prices and names
  /// A duration as "01:15", or with the language's letters as "1m 15s".
  static std::string formatTimestamp(double time, bool noletters = false, bool noseconds = false);
  /// What it costs in gems to finish a remaining time now.
  static int calculateSpeedingPrice(double time);
  static float getPriceFromTier(int tier);
  static std::string getNameForFactory();
  /// 0 infantry, 1 cars, 2 tanks, 3 air, 4 robots, 5 prototypes, 6 boss; -1 for a name of no enemy.
  static int getUnitTypeFromName(std::string_view unitname);
  static std::string getUnitTypeNameFromTypeID(int id);
  static std::string getBuildingIconSpriteFromBuilding(std::string_view bname);

  // --- what stands on the game data
  static void loadBuildings();
  /// What a bought box holds: one chest, or those of a pack. The one chest is none when nothing has that
  /// name.
  static std::vector<Ptr<rewardChestDescriptor>> openShopBox(const sav_ShopBox&);
  static void LogKestmoorPurchase(const std::string& itemId, float price, const std::string& isoCode);

 private:
  static inline bool initialized = false;
};
