#pragma once
// The small records that the saved profile is built from. What a file leaves out keeps the value given here.
#include <array>

#include "engine/engine.hpp"

class GeneratorMission;
class quest_Description;

/// Of fixed length, whatever a file holds.
template <size_t count>
using Flags = std::array<bool, count>;
template <size_t count>
using Ints = std::array<int, count>;
template <size_t count>
using Floats = std::array<float, count>;
template <size_t count>
using Doubles = std::array<double, count>;

/// The first record whose field has this value; none when there is none.
template <class T, class Field, class Value>
Ptr<T> findBy(const std::vector<Ptr<T>>& records, Field T::*field, const Value& value) {
  for (auto& record : records)
    if (record.get()->*field == value) return record;
  return nullptr;
}
/// Removes that record; false when there is none.
template <class T, class Field, class Value>
bool removeBy(std::vector<Ptr<T>>& records, Field T::*field, const Value& value) {
  auto found = std::find(records.begin(), records.end(), findBy(records, field, value));
  if (found == records.end()) return false;
  records.erase(found);
  return true;
}

/// In `sav_TRWork.time` and `sav_TRPlant.time`: back home and waiting to be collected.
inline constexpr double tripFinished = -1000;
/// In `current_tutorial` and `current_tutorial_step`: none under way.
inline constexpr int noTutorial = -100;

/// A city building.
class sav_Building {
 public:
  CLASS(sav_Building)
  FIELD(std::optional<std::string>, n);  ///< its name, also that of the city object
  FIELD(double, t) = 0;   ///< when its last work ended; for a gold quarter when its gold was collected
  FIELD(double, dt) = 0;  ///< for a gold quarter: seconds of production since then
  FIELD(int, s) = 0;      ///< 1 standing, 0 while work goes on
  FIELD(int, l) = 0;      ///< level, from 1

  sav_Building() = default;
  sav_Building(std::string name, double time, int state, int level)
      : n(std::move(name)), t(time), s(state), l(level) {}
};

/// The construction or upgrade under way.
class sav_BuildWork {
 public:
  CLASS(sav_BuildWork)
  FIELD(std::string, n);
  FIELD(double, time) = 0;  ///< when it began

  sav_BuildWork() = default;
  sav_BuildWork(std::string name, double began) : n(std::move(name)), time(began) {}
};

/// The research under way.
class sav_TWork {
 public:
  CLASS(sav_TWork)
  FIELD(int, id) = -1;
  FIELD(double, time) = 0;  ///< when it began
  FIELD(int, cid) = 0;      ///< the cannon's unique id; -1 for a tower tech

  sav_TWork() = default;
  sav_TWork(int tech, double began, int cannon) : id(tech), time(began), cid(cannon) {}
};

/// The fuel production under way.
class sav_FuelWork {
 public:
  CLASS(sav_FuelWork)
  FIELD(int, n) = -1;    ///< index into Constants::FUEL_TIME and its neighbours
  FIELD(double, t) = 0;  ///< when it began

  sav_FuelWork() = default;
  sav_FuelWork(int option, double began) : n(option), t(began) {}
};

/// One of the three characters.
class sav_Chr {
 public:
  CLASS(sav_Chr)
  enum State { Absent, Ready, Resting, Travelling };
  FIELD(int, st) = Absent;
  FIELD(double, time) = 0;  ///< when the rest ends
  FIELD(int, id) = 0;       ///< 0 Victor, 1 Elizabeth, 2 Vor

  sav_Chr() = default;
  sav_Chr(int character, int state, double restEnds) : st(state), time(restEnds), id(character) {}
};

/// A character's train mission.
class sav_TRWork {
 public:
  CLASS(sav_TRWork)
  FIELD(int, id) = -1;      ///< the zone whose mission it is
  FIELD(double, time) = 0;  ///< when it began, or tripFinished
  FIELD(int, ch) = 0;
  FIELD(int, r) = 0;  ///< the reward fixed at departure

  sav_TRWork() = default;
  sav_TRWork(int zone, double began, int character, int reward)
      : id(zone), time(began), ch(character), r(reward) {}
};

/// A train trip to a map factory.
class sav_TRPlant {
 public:
  CLASS(sav_TRPlant)
  FIELD(int, idz) = -1;
  FIELD(int, uid) = 0;  ///< unique among the trips
  FIELD(int, idp) = 0;
  FIELD(double, time) = 0;  ///< when it began, or tripFinished

  sav_TRPlant() = default;
  sav_TRPlant(int zone, int factory, double began) : idz(zone), idp(factory), time(began) {}
};

/// A map factory that the player took.
class sav_GMFactory {
 public:
  CLASS(sav_GMFactory)
  FIELD(int, id) = 0;  ///< within its zone
  FIELD(int, idz) = 0;
  FIELD(std::optional<std::string>, own);  ///< the owner's name
  FIELD(double, t) = 0;                    ///< when its product was last claimed

  sav_GMFactory() = default;
  sav_GMFactory(int factory, int zone) : id(factory), idz(zone) {}
};

/// One generated wave: for each side its templates' names, each followed by "|".
class sav_GW {
 public:
  CLASS(sav_GW)
  FIELD(std::string, l);
  FIELD(std::string, r);

  sav_GW() = default;
  sav_GW(std::string left, std::string right) : l(std::move(left)), r(std::move(right)) {}
};

/// A generated random mission. The arrays go by enemy kind.
class sav_MisRandom {
 public:
  CLASS(sav_MisRandom)
  FIELD(int, id) = 0;  ///< the mission point
  FIELD(std::vector<Ptr<sav_GW>>, w);
  FIELD(Floats<7>, recon) = {};
  FIELD(Floats<7>, life) = {};
  FIELD(float, power) = 0;  ///< units of all waves

  sav_MisRandom() = default;
  explicit sav_MisRandom(int point) : id(point) {}
  void saveMission(const GeneratorMission&);
};

/// A story mission of a zone.
class sav_Mission {
 public:
  CLASS(sav_Mission)
  FIELD(int, id) = 0;
  FIELD(bool, sh) = false;  ///< its point has been revealed
  FIELD(int, res) = 0;      ///< 0 until it is finished

  sav_Mission() = default;
  sav_Mission(int level, int result, bool shown) : id(level), sh(shown), res(result) {}
};

/// A battle that is over and not yet settled: the game may be closed before Hortense is home.
class sav_Outcome {
 public:
  CLASS(sav_Outcome)
  FIELD(int, zone) = 0;
  FIELD(int, point) = 0;
  FIELD(bool, raid) = false;  ///< `point` is one of the raids'
  FIELD(double, time) = 0;
  FIELD(float, health) = 0;         ///< of the tower, as a share of that at the start
  FIELD(float, healthFromMax) = 0;  ///< as a share of the maximum
  FIELD(Flags<3>, bonuses) = {};    ///< which of the permanent ones were on
  FIELD(float, points) = 0;         ///< of the Long Watch
  FIELD(int, waves) = 0;
};

/// A city of a zone that train missions go to.
class sav_GTRM {
 public:
  CLASS(sav_GTRM)
  FIELD(int, id) = 0;
  FIELD(bool, sh) = false;  ///< it has been revealed

  sav_GTRM() = default;
  sav_GTRM(int city, bool shown) : id(city), sh(shown) {}
};

/// The train mission that a zone offers.
class sav_TRM {
 public:
  CLASS(sav_TRM)
  FIELD(int, id) = 0;   ///< the zone
  FIELD(int, idd) = 0;  ///< its text
  FIELD(float, c) = 0;  ///< gold to send a character
  FIELD(float, t) = 0;  ///< seconds it takes
  FIELD(float, r) = 0;
  FIELD(int, tr) = 0;     ///< resource of the reward
  FIELD(int, pid) = 0;    ///< the city
  FIELD(double, gt) = 0;  ///< when it was offered

  sav_TRM() = default;
  sav_TRM(int zone, int text, float gold, float seconds, float reward, int resource, int city, double offered)
      : id(zone), idd(text), c(gold), t(seconds), r(reward), tr(resource), pid(city), gt(offered) {}
};

/// A zone of the global map.
class sav_GlZone {
 public:
  CLASS(sav_GlZone)
  FIELD(int, id) = 0;
  FIELD(int, state) = 0;               ///< 1 once it has been entered
  FIELD(bool, ch_rand) = false;        ///< chosen for random missions
  FIELD(Ptr<sav_MisRandom>, mission);  ///< never set
  FIELD(std::vector<Ptr<sav_MisRandom>>, rmissions);
  FIELD(Ptr<sav_TRM>, trmission);
  FIELD(double, lrg) = 0;   ///< start of its generation period
  FIELD(double, dlrg) = 0;  ///< seconds of that period carried over
  FIELD(std::vector<Ptr<sav_Mission>>, story);
  FIELD(std::vector<Ptr<sav_GTRM>>, train);
  FIELD(std::vector<int>, rm_fin);  ///< points whose random mission was won

  sav_GlZone() = default;
  explicit sav_GlZone(int zone) : id(zone) {}
  Ptr<sav_MisRandom> addNewRandomMission(Ptr<sav_MisRandom>);
  bool removeRandomMission(int point);
  Ptr<sav_GTRM> getTrainMissionById(int city) const;
  Ptr<sav_MisRandom> getRandomMissionById(int point) const;
};

/// Progress of one task of a quest.
class sav_QT {
 public:
  CLASS(sav_QT)
  FIELD(int, c) = 0;
  FIELD(int, i) = 0;      ///< the task's id
  FIELD(uint8_t, s) = 0;  ///< 1 when it is done

  sav_QT() = default;
  sav_QT(int task, int count, uint8_t state) : c(count), i(task), s(state) {}
};

/// A quest that has been started.
class sav_Quest {
 public:
  CLASS(sav_Quest)
  enum State { NotStarted, Active, Finished };
  FIELD(std::vector<Ptr<sav_QT>>, task);
  FIELD(std::string, nm);
  FIELD(int, st) = Finished;
  FIELD(int, v) = 0;  ///< 1 once the player has seen it

  sav_Quest() = default;
  /// Also gives the quest's tasks their records.
  explicit sav_Quest(const quest_Description&);
};

class sav_Ach {
 public:
  CLASS(sav_Ach)
  FIELD(int, id) = 1;
  FIELD(bool, finished) = false;
  FIELD(int, int1) = 0;  ///< what has been counted

  sav_Ach() = default;
  explicit sav_Ach(int achievement) : id(achievement) {}
};

/// A running offer.
class sav_Action {
 public:
  CLASS(sav_Action)
  FIELD(std::string, name);
  FIELD(double, t) = 0;   ///< when it began
  FIELD(double, tl) = 0;  ///< seconds it runs

  sav_Action() = default;
  sav_Action(std::string offer, double began, double length) : name(std::move(offer)), t(began), tl(length) {}
};

/// A bought box that is still closed.
class sav_ShopBox {
 public:
  CLASS(sav_ShopBox)
  FIELD(int, id) = -1;
  FIELD(std::string, name);  ///< of a shop item, an offer or an item
  FIELD(int, am) = -1;

  sav_ShopBox() = default;
  sav_ShopBox(int number, std::string content, int amount)
      : id(number), name(std::move(content)), am(amount) {}
};

/// A gift that waits at the train station.
class sav_Gift {
 public:
  CLASS(sav_Gift)
  FIELD(int, tp) = 0;  ///< 0 a cannon
  FIELD(std::string, nm) = "pc0";

  sav_Gift() = default;
  sav_Gift(int type, std::string name) : tp(type), nm(std::move(name)) {}
};

/// A stack of items of one kind.
class sav_Item {
 public:
  CLASS(sav_Item)
  FIELD(std::string, name);
  FIELD(int, count) = 0;

  sav_Item() = default;
  sav_Item(std::string item, int amount) : name(std::move(item)), count(amount) {}
};

/// What the player holds of one battle bonus.
class sav_Bonus {
 public:
  CLASS(sav_Bonus)
  FIELD(int, id) = 0;
  FIELD(int, p) = 0;  ///< bought
  FIELD(int, f) = 0;  ///< free, spent first

  sav_Bonus() = default;
  sav_Bonus(int bonus, int paid, int free) : id(bonus), p(paid), f(free) {}
  int count() const { return p + f; }
};

/// Always empty.
class sav_Zone {
 public:
  CLASS(sav_Zone)
  void update() {}
};

/// The desktop's settings file.
class sav_Settings {
 public:
  CLASS(sav_Settings)
  FIELD(int, resolution_width) = 0;
  FIELD(int, resolution_height) = 0;
  FIELD(int, fullscreen) = 1;
  FIELD(int, language) = 0;
  FIELD(int, fpslock) = 1;
  FIELD(int, default_width) = 0;  ///< the window's size as the device remembers it
  FIELD(int, default_height) = 0;
  FIELD(int, pause_autobattle) = 1;  ///< battles pause when the window loses focus

  /// A first settings file: the window as it stands.
  void loadDefault();
  void iniDefaultResolution();
};
