/*
 * Gathers what the whole game asks for: facts about device and screen, found once at start, and
 * helpers for random numbers, geometry, colour text, durations, prices and names. The start-up
 * step leaves its findings in static members for the rest of the program to read. The random
 * helpers draw from the calling thread's source, so the order of their calls matters to a seeded
 * run. The last part looks names up in the game data and needs GameEnter::self to exist, just as
 * durations with letters need LocalizationControl::self.
 */
#include "shell/Utilities.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "engine/draw/camera.hpp"
#include "engine/platform/device.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "services/reports/KestServer.hpp"
#include "shell/DeviceMetrics.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/debug/gui_windDebug.hpp"
#include "shell/text/LocalizationControl.hpp"

REGISTER(Utilities)

// --- start-up and platform ------------------------------------------------------------------------

/// What holds up to a limit, smallest first.
template <class Value>
struct Step {
  // Devices count this limit as inside and densities as outside; the two searches in measureScreen
  // compare differently.
  float limit;
  Value value;
  const char* name;
};

static void tell(const std::string& line) {
  log(line);
  gui_windDebug::setMainText(line);
}

void Utilities::initialize() {
  // The flag is set at the very end, so a second call changes nothing, not even after the volume
  // settings have changed; readVolume can be called for that.
  if (initialized) return;
  readVolume();
  uniueID = Device::id();
  // Read from currentGlobalPlatform at this moment: a later switch between PC and mobile leaves
  // the train speed as it is.
  Constants::TRAIN_SPEED = isMobile() ? Constants::TRAIN_SPEED_MOBILE : Constants::TRAIN_SPEED_PC;

  // This is the system the program runs on, apart from the rules chosen in currentGlobalPlatform.
  // A name not listed here keeps the default.
  std::string platform = Device::platform();
  if (platform == "Windows" || platform == "Mac OS X")
    currentPlatform = CurrentPlatform::STANDALONE_AND_EDITOR;
  if (platform == "iOS") currentPlatform = CurrentPlatform::IOS;
  if (platform == "Android") currentPlatform = CurrentPlatform::ANDROID;

  // A failure while measuring is only logged. Start-up still counts as done, so the screen isn't
  // measured again by a later call, and the device facts keep whatever they held.
  try {
    gui_windDebug::setMainText("System language: " + Device::language());
    measureScreen(Camera::pixels, Device::dotsPerInch,
                  {DisplayMetricsAndroid::XDPI(), DisplayMetricsAndroid::YDPI()});
  } catch (const std::exception& failure) {
    log(std::string("Fail natural orientation: ") + failure.what());
    gui_windDebug::setMainText(std::string("Fail natural orientation ") + failure.what());
  }
  initialized = true;
}

// A screen of 720 x 1280 pixels at 320 dpi both ways is 2.25 x 4 inches with a diagonal of about
// 4.59, which makes it ANDROID_BIGPHONE; 320 is below 400, so its density is xhdpi.
void Utilities::measureScreen(vec2 pixels, float dpi, vec2 trueDpi) {
  using enum CurrentDevice;
  using enum CurrentDensity;
  // Both tables must stay in ascending order, because the first row that fits wins.
  static constexpr Step<CurrentDevice> devices[] = {{4.5f, ANDROID_SMALLPHONE, "ANDROID_SMALLPHONE"},
                                                    {5.5f, ANDROID_BIGPHONE, "ANDROID_BIGPHONE"},
                                                    {6.5f, ANDROID_PHONETAB, "ANDROID_PHONETAB"},
                                                    {8, ANDROID_SMALLTAB, "ANDROID_SMALLTAB"},
                                                    {INFINITY, ANDROID_BIGTAB, "ANDROID_BIGTAB"}};
  static constexpr Step<CurrentDensity> densities[] = {
      {140, ldpi, "ldpi"},   {200, mdpi, "mdpi"},     {290, hdpi, "hdpi"},
      {400, xhdpi, "xhdpi"}, {560, xxhdpi, "xxhdpi"}, {INFINITY, xxxhdpi, "xxxhdpi"}};

  tell("Dpi from Screen.dpi: " + toText(dpi));
  // Without a density there is nothing to divide by, so the orientation alone decides;
  // sizeOfScreen and currentDensity keep their earlier values.
  if (dpi == 0) {
    bool wide = NaturalOrientation().GetDeviceDefaultOrientation() >= NaturalOrientation::LANDSCAPE;
    currentDevice = wide ? ANDROID_BIGTAB : ANDROID_BIGPHONE;
    return;
  }

  // On a desktop the divisors are 0: its screen counts as endlessly large.
  float width = pixels.x / trueDpi.x, height = pixels.y / trueDpi.y;
  float diagonal = std::sqrt(width * width + height * height);
  tell("Utilities calculation. Screen resolution is " + toText(width) + "x" + toText(height) +
       " screen size diagonal is " + toText(diagonal));
  // The search leaves out the last row and returns it when no other fits, so there is a row to
  // refer to even if the diagonal is not a number.
  auto& device =
      *std::find_if(devices, std::end(devices) - 1, [&](auto& step) { return diagonal <= step.limit; });
  auto& density =
      *std::find_if(densities, std::end(densities) - 1, [&](auto& step) { return dpi < step.limit; });
  currentDevice = device.value;
  sizeOfScreen = diagonal;
  currentDensity = density.value;
  tell(std::string("Current device (From utilities calculation for android) ") + device.name +
       " currentDensity " + density.name);
}

void Utilities::readVolume() {
  soundVol = Prefs::getFloat("SoundVol", soundVol);
  musicVol = Prefs::getFloat("MusicVol", musicVol);
}

bool Utilities::isPhone() {
  return currentDevice == CurrentDevice::IPHONE || currentDevice == CurrentDevice::IPHONE5 ||
         currentDevice == CurrentDevice::ANDROID_PHONE;
}

bool Utilities::isOSX() { return Device::platform() == "Mac OS X"; }

// --- random numbers -------------------------------------------------------------------------------

int Utilities::randomInt(float fr, float to) {
  // Both bounds lose their fraction before the draw: 1.9 and 4.9 become 1 and 4, and the result is
  // 1, 2 or 3. An empty or reversed range gives the lower bound's whole part without a draw.
  int from = int(fr), count = int(to) - from;
  return from + ThreadSafeRandom::ThisThreadsRandom().next(count);
}

float Utilities::randomNumber(float fr, float to) {
  return fr + float(ThreadSafeRandom::ThisThreadsRandom().fraction()) * (to - fr);
}

bool Utilities::randBool() { return randomNumber(0, 1) > 0.5f; }

// --- clamping and plane geometry ------------------------------------------------------------------

float Utilities::clamp(float val, float minValue, float maxValue) {
  return std::min(std::max(val, minValue), maxValue);
}

// Compares as float but cuts the fraction off a bound it returns: 12 with a maxValue of 9.5 gives
// 9.
int Utilities::clamp(int val, float minValue, float maxValue) {
  int raised = float(val) < minValue ? int(minValue) : val;
  return float(raised) > maxValue ? int(maxValue) : raised;
}

float Utilities::DistBetweenPoints(float x1, float y1, float x2, float y2) {
  float dx = x1 - x2, dy = y1 - y2;
  return std::sqrt(dx * dx + dy * dy);
}

float Utilities::AngleBetweenPoints3(float x1, float y1, float x2, float y2) {
  // The order of the differences sets the direction: point 1 straight above point 2 gives 90, and
  // swapping them gives -90.
  return degrees(std::atan2(y1 - y2, x1 - x2));
}

// Turns the arm from pivot to point by Rodrigues' formula. The angle is in degrees and the axis
// may have any length, as it is scaled to 1 here; an axis of length 0 gives the point back
// unchanged.
vec3 Utilities::RotateAroundPoint(vec3 point, vec3 pivot, float angle, vec3 axis) {
  auto dot = [](vec3 a, vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; };
  auto cross = [](vec3 a, vec3 b) {
    return vec3{a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
  };
  float length = std::sqrt(dot(axis, axis));
  if (length == 0) return point;
  vec3 arm = point - pivot, unit = axis * (1 / length);
  float c = std::cos(radians(angle)), s = std::sin(radians(angle));
  // The last term keeps the part of the arm that lies along the axis. For an arm of (1, 0, 0), the
  // z axis and 90 degrees only the cross product counts, and the arm becomes (0, 1, 0).
  return pivot + arm * c + cross(unit, arm) * s + unit * (dot(unit, arm) * (1 - c));
}

vec3 Utilities::getClosestColliderPoint(const mEnemy& en, vec3 pos, bool use_modus) {
  BoxCollider* closest = nullptr;
  // Also the reach of the search: a box whose middle is this far away or farther is passed over.
  // Of two equally near boxes the first in the list stays.
  float shortest = 100000;
  if (en.view)
    for (auto& link : en.view->box_collider_list) {
      vec3 middle = link->bcollider->object->pos() + vec3(link->bcollider->center);
      float distance = DistBetweenPoints(middle.x, middle.y, pos.x, pos.y);
      if (distance >= shortest) continue;
      shortest = distance;
      closest = link->bcollider;
    }
  if (!closest) return {1000000, 1000000, 0};

  vec3 point = closest->object->toWorld(closest->center);
  // Moves from the middle of the box to the edge that faces pos: a middle at height 10 in a box 4
  // high gives 8 when pos is at 0. At equal heights the upper edge is taken.
  if (use_modus) point.y += closest->box().h / 2 * (point.y > pos.y ? -1.f : 1.f);
  return {point.x, point.y, 0};
}

// --- colour text ----------------------------------------------------------------------------------

int Utilities::HexToInt(char digit) {
  // A '0' needs no case of its own, since it falls through to the 0 at the end.
  if (digit >= '1' && digit <= '9') return digit - '0';
  return digit >= 'A' && digit <= 'F' ? digit - 'A' + 10 : 0;
}

// Expects channels from 0 to 1 and drops the alpha, which HexToRGB therefore sets to 1 on the way
// back.
std::string Utilities::RGBToHex(color c) {
  std::string text;
  for (float channel : {c.r, c.g, c.b}) {
    float value = channel * 255;
    text += GetHex(int(value / 16));
    // Only the low digit is rounded, and it may not carry over: 0.5 is 127.5, the high digit is 7,
    // the rest of 15.5 rounds to 16 and is held at 15, giving 7F.
    text += GetHex(std::min(15, int(std::lround(std::fmod(value, 16.f)))));
  }
  return text;
}

color Utilities::HexToRGB(std::string_view text) {
  // Two digits make one channel: FF is 16 * 15 + 15 = 255 and so 1. A text of fewer than six
  // characters makes at() throw std::out_of_range.
  auto channel = [&](size_t at) {
    return float(16 * HexToInt(text.at(at)) + HexToInt(text.at(at + 1))) / 255;
  };
  return {channel(0), channel(2), channel(4), 1};
}

// --- sprite sizes ---------------------------------------------------------------------------------

void Utilities::setWidth(float pixels, Sprite& sprite) {
  float width = sprite.extent().x;
  // The check prevents a division by zero for a sprite without width; the vertical scale stays, so
  // the proportions may change.
  if (width > 0) sprite.object->setScale({pixels / width, sprite.object->scale().y});
}

// --- time, prices and names -----------------------------------------------------------------------

std::string Utilities::formatTimestamp(double time, bool noletters, bool noseconds) {
  // Takes the whole units out of time and leaves the remainder for the next smaller unit.
  auto take = [&time](double unit) {
    auto count = int64_t(std::floor(time / unit));
    time -= double(count) * unit;
    return count;
  };
  // The calls must run from the largest unit down, as each one shortens time: 90061 seconds become
  // 1 day, 1 hour, 1 minute and 1 second.
  int64_t days = take(86400), hours = take(3600), minutes = take(60), seconds = int64_t(time);

  if (noletters) {
    auto two = [](int64_t count) { return (count < 10 ? "0" : "") + std::to_string(count); };
    std::string text = two(minutes) + (noseconds ? "" : ":" + two(seconds));
    // Of a time below zero there are -1 days.
    if (days > 0 || (days == 0 && hours > 0)) text = two(hours) + ":" + text;
    return days > 0 ? two(days) + ":" + text : text;
  }

  auto& units = *LocalizationControl::self;
  std::string text;
  // Once a larger unit is shown the smaller ones follow even at zero, so 3600 seconds read as 1
  // hour, 0 minutes and 0 seconds.
  if (days > 0) text += std::to_string(days) + units.day_label + " ";
  if (days > 0 || hours > 0) text += std::to_string(hours) + units.hour_label + " ";
  if (days > 0 || hours > 0 || minutes > 0)
    text += std::to_string(minutes) + units.minute_label + (noseconds ? "" : " ");
  else if (seconds == 0)
    return "";
  return noseconds ? text : text + std::to_string(seconds) + units.second_label;
}

// The two tables run in parallel and need at least three points with rising times. Up to the
// second point the price is one of two fixed steps; after that it is interpolated.
int Utilities::calculateSpeedingPrice(double time) {
  auto& times = Constants::CASH_TIME_INSEC;
  auto& prices = Constants::CASH_TIME_TO_PRICE;
  if (time < times[1] * 0.5) return prices[0];
  if (time <= times[1]) return prices[1];

  // On the line between the points around it; the last line goes on beyond its end.
  size_t from = 1;
  while (from + 2 < times.size() && times[from + 1] < time) ++from;
  // If 10 seconds cost 2 and 20 seconds cost 12, the slope is 1 and 15 seconds cost 5 * 1 + 2 = 7.
  double slope = (prices[from + 1] - prices[from]) / (times[from + 1] - times[from]);
  auto price = float((time - times[from]) * slope + prices[from]);
  // The cap comes before the conversion because 2e9 still fits into a 32-bit int.
  return int(std::nearbyint(std::min(price, 2e9f)));
}

float Utilities::getPriceFromTier(int tier) {
  switch (tier) {
    case 2: return 2.99f;
    case 3: return 5.99f;
    case 4: return 15.99f;
    case 5: return 28.99f;
    case 6: return 59.99f;
    default: return 0.99f;
  }
}

// Costs a draw from the source that the game's rules share, so adding or removing a call shifts
// the random numbers after it.
std::string Utilities::getNameForFactory() {
  static constexpr const char* owners[] = {"Ida Marsh",  "Jem Pym",   "Wanda Crick", "Otis Marl",
                                           "Hetty Voss", "Abel Dunn", "Rosa Quayle"};
  return anyOf(owners);
}

// The position of a row is the type's number, so the rows must keep the same order as the names in
// getUnitTypeNameFromTypeID. Names must match exactly, including capitals.
int Utilities::getUnitTypeFromName(std::string_view unitname) {
  static const std::vector<std::string_view> kinds[] = {
      {"Unit1", "Unit2", "Unit3", "Parashutist", "Capsule"},
      {"Wheel", "Tanket", "Car", "Buggy", "Traktor"},
      {"Tank1", "Tank2", "RoundTank1", "RoundTank2", "RoundTank3", "MineFactory"},
      {"Mina", "Aerostat", "Hopter", "Airplane", "Heavy_Hopter", "Carryhopter", "AeroDropper"},
      {"Robot_Bagger", "Robo2_Shock", "Robot_Legger", "Robo_Zenitka", "Robot_Mortair",
       "Robot_Bagger_Armored"},
      {"Bug", "Walker_Small", "Walker_Big", "Artillery", "TankBugs", "Walker_Drop"},
      {"Boss_Silezia", "Boss_Airship", "Boss_Bagger", "Boss_Egg"}};
  for (int kind = 0; auto& names : kinds) {
    if (std::find(names.begin(), names.end(), unitname) != names.end()) return kind;
    ++kind;
  }
  return -1;
}

std::string Utilities::getUnitTypeNameFromTypeID(int id) {
  static constexpr const char* names[] = {"infantry", "cars", "tanks", "air", "robots", "prototypes", "boss"};
  // The -1 that getUnitTypeFromName returns for a strange name ends up here as "unknown".
  return id >= 0 && id < int(std::size(names)) ? names[id] : "unknown";
}

std::string Utilities::getBuildingIconSpriteFromBuilding(std::string_view bname) {
  static const std::map<std::string_view, const char*> icons = {{"Storage", "storrage"},
                                                                {"minorlab_sc", "SG_factory"},
                                                                {"minorlab_hc", "HG_factory"},
                                                                {"minorlab_ec", "EG_factory"},
                                                                {"minorlab_rc", "RG_factory"},
                                                                {"minorlab_mc", "MG_factory"},
                                                                {"TrainQuartal", "city_block_mid2_station"},
                                                                {"TrainStation", "station"},
                                                                {"MiddleQuartal", "city_block_mid"},
                                                                {"UpperQuartal", "city_block_high"},
                                                                {"FuelFactory", "fuel_factory"}};
  auto icon = icons.find(bname);
  return icon == icons.end() ? "main_factory" : icon->second;
}

// --- what stands on the game data -----------------------------------------------------------------

void Utilities::loadBuildings() {
  auto& data = *GameEnter::self;
  fuel_factory_description = data.getBuildingDescriptionByName("FuelFactory");
  storage_description = data.getBuildingDescriptionByName("Storage");
  armory_description = data.getBuildingDescriptionByName("armory");
  industrial_center = data.getBuildingDescriptionByName("IndustrialCenter");
}

// Shop items are searched before actions and actions before plain items, so the first kind that
// has the name wins. The box's amount counts only for plain items, and an amount of 0 or less
// gives the single null entry, which callers must expect.
std::vector<Ptr<rewardChestDescriptor>> Utilities::openShopBox(const sav_ShopBox& box) {
  auto& data = *GameEnter::self;
  std::vector<Ptr<descr_Item>> items;
  if (auto sold = data.getShopItemByName(box.name))
    items = ShopBoxItemsGenerator(float(sold->value), sold->cannonline).generateItems();
  else if (auto offer = data.getActionByName(box.name))
    return offer->openActionBox();
  else if (auto item = data.getItemByName(box.name); item && box.am > 0)
    items.assign(size_t(box.am), item);
  else
    return {nullptr};

  auto chest = make<rewardChestDescriptor>(rewardChestDescriptor::Items, 0);
  chest->items = std::move(items);
  return {chest};
}

void Utilities::LogKestmoorPurchase(const std::string& itemId, float price, const std::string& isoCode) {
  KestServer::LogKestmoorPurchase(itemId, price, isoCode);
}
