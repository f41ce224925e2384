#pragma once
// The part of a wave that comes from one side.
#include "engine/engine.hpp"

class GeneratorTemplateDescr;
class XMLNode;
class mEnemy;
class wPlatoon;
class wWave;

class wAssault : public Alive {
 public:
  CLASS(wAssault)
  enum Status { Created, IconShown, Spawning, AllSpawned, Finished };
  STATE(std::vector<Ptr<wPlatoon>>, platoons);      ///< those still to come
  STATE(std::vector<Ref<mEnemy>>, createdEnemies);  ///< each adds itself when it joins the battle
  STATE(std::string, side);                         ///< "left" or "right"
  STATE(Ref<wWave>, wave);
  STATE(float, lifetime) = 0;  ///< seconds after which the next wave may start
  STATE(Status, status) = Created;
  STATE(float, totalcounter) = 0;     ///< seconds since its start
  STATE(float, price_in_points) = 0;  ///< of a generated assault's templates
  STATE(float, assaultpower) = 0;
  STATE(float, curassaultpower) = 0;  ///< without that of enemies who are gone

  static Ptr<wAssault> createFromXML(const XMLNode&, wWave*);
  /// From the names of templates, each followed by "|".
  static Ptr<wAssault> createFromRandom(std::string_view names, std::string side, wWave*);

  void placeIcon();     ///< when the wave's pause is over
  void startAssault();  ///< by the icon
  void update();
  bool onDelete() const { return status == Finished; }

  /// An enemy that comes into being during the battle adds its power, too.
  void addPower(float power);
  /// By an enemy that leaves the battle; counts once for each.
  void removeEnemyFromList(mEnemy*);

  vec2 getHealthArmorOfAssault() const;

 private:
  void addTemplate(const Ptr<GeneratorTemplateDescr>&, float& begin);
  void addPlatoon(const std::string& enemy, float predelay, float delay);
  void countPower();
  void placeAllUnits();
};
