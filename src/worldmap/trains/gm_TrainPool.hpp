#pragma once
// Owns the map's trains and zeppelins, and sees that every saved errand and factory trip has its train.
#include "gamedata/saves/sav_records.hpp"

class descr_Item;
class gm_Factory;
class gm_Train;
class gm_Zeppeling;

class gm_TrainPool : public Component {
 public:
  CLASS(gm_TrainPool, Component)
  FIELD(Ref<Object>, train_wrapper);                 ///< holds all that moves; lies at the map's origin
  STATE(std::vector<Ref<gm_Train>>, trains);         ///< all ever made; they are used again
  STATE(std::vector<Ref<gm_Train>>, active_trains);  ///< those bound to a record
  STATE(std::vector<Ref<gm_Zeppeling>>, zeppelings);

  void gUpdate();  ///< every frame, whether the map is shown or not
  void checkTrainsAmount();
  /// After the clock has jumped.
  void reCalculateTrainsPositions();
  void reloadPlantTrains();

  Ref<gm_Train> getActiveTrainForCharacter(int ch) const;
  Ref<gm_Train> GetTrainForCharacter(int ch) const;  ///< also an idle one
  Ref<gm_Train> getActiveTrainForPlantWork(const Ptr<sav_TRPlant>&) const;
  void removeTrainFromActive(gm_Train*);

  // --- factory trips
  static Ref<gm_Factory> factoryOf(const sav_TRPlant&);
  /// The train's trip, if it has one, has arrived and waits at the station.
  void setPlantTrainToFinish(gm_Train*);
  /// Gives the player what an arrived trip brought; the caller saves. None when its factory is unknown.
  Ptr<descr_Item> finishPlantWork(Ptr<sav_TRPlant>);

  /// After an errand or a trip was added.
  void checkAchievement();

  // --- zeppelins
  bool createZeppeling();  ///< false when the zones drawn have no two towns
  void placeZeppeling(vec3 from, vec3 to);

 private:
  void addTrainToTrainWork(const Ptr<sav_TRWork>&);
  void addTrainToPlantWork(const Ptr<sav_TRPlant>&);
  Ref<gm_Train> createTrain(std::string name, const char* wagon, const char* rider);
  void manageZeppelings();

  int trplant_counter = 1, trmis_counter = 1;
  double lastStep_ = 0;  // by the wall clock
};
