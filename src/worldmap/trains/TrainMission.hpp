#pragma once
// An errand that a zone offers to the three characters.
#include "gamedata/saves/sav_records.hpp"

class descr_MissionText;
class gm_TrainMission;

class TrainMission : public std::enable_shared_from_this<TrainMission> {
 public:
  enum Kind { Battle, Diplomacy, Stealth };

  Ptr<descr_MissionText> description;
  Ptr<sav_TRM> save;
  Ref<gm_TrainMission> spot;  ///< the town where it is to be run
  std::string mainRewardSpriteName;

  TrainMission() = default;
  /// The offer of a saved record, still without its town.
  explicit TrainMission(Ptr<sav_TRM> record);

  Kind kind() const;
  /// The kind's large picture; "_mini" after it names the small one.
  std::string kindSpriteName() const;
  /// The town forgets it.
  void clearInfo();
};
