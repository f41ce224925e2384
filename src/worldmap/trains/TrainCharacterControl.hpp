#pragma once
// The rules of errands: what a zone offers, who does it best, and what is paid for it.
#include "worldmap/trains/TrainMission.hpp"

class gm_ZoneButton;

class TrainCharacterControl {
 public:
  static constexpr int notPaid = -100;

  /// A new offer, in the town of index `load_in_point` or, with -1, in any that suits. None when the zone has
  /// no such town or the game no text.
  static Ptr<TrainMission> generateMission(int id, gm_ZoneButton* zone, int load_in_point);
  /// What the character's gifts add to the reward; not rounded.
  static float getBonusReward(const TrainMission&, const sav_Chr&);
  /// Pays an arrived errand and returns what was stored; `notPaid`, with nothing changed, while the store is
  /// full. The caller saves.
  static int finishCurrentMission(Ptr<sav_TRWork>);
  /// Errands that arrived earlier wait at the station again.
  static void loadFinishedMissions();

  /// What the work's zone offers now, which is what counts for its arrival and its pay.
  static Ptr<TrainMission> offerOf(const sav_TRWork&);

  // --- the characters: 0 "victor", 1 "elizabeth", 2 "vor"
  static Ptr<sav_Chr> getCharById(int id);
  static Ptr<sav_Chr> getCharByName(std::string_view name);  ///< none for any other
  static const char* nameOf(int id);
  static const char* reportNameOf(int id);  ///< for the analytics
  static std::string getCharacterRealName(std::string_view textid);
};
