#pragma once
// Enemies of one kind that come together.
#include "engine/engine.hpp"

class XMLNode;
class descr_Enemy;
class wAssault;

class wPlatoon : public Alive {
 public:
  CLASS(wPlatoon)
  static constexpr float originBorderTop = -470, originBorderBottom = -655;
  /// In place of a coordinate: the kind's own rule places it.
  static constexpr float noPosition = -10000;

  // The band in which ground units walk; a background may have another.
  STATIC(float, borderTop) = originBorderTop;
  STATIC(float, borderBottom) = originBorderBottom;
  // Distance from the tower's axis at which enemies appear; a wave that moves the camera lies farther out.
  STATIC(float, zeroPoint) = 1200;
  STATIC(float, basic_zero_point) = 1200;

  STATE(Ptr<descr_Enemy>, unit);
  STATE(Ref<wAssault>, assault);
  STATE(float, predelay) = -1;  ///< seconds after the assault's start
  STATE(float, delay) = -1;
  STATE(int, count) = 1;
  STATE(float, platoonpower) = 0;

  /// None when the document names an enemy that doesn't exist.
  static Ptr<wPlatoon> createFromXML(const XMLNode&, wAssault*);
  static Ptr<wPlatoon> create(Ptr<descr_Enemy>, wAssault*, float predelay, float delay);

  void placeUnits(float x = noPosition, float y = noPosition);
  vec2 getHealthAndArmorOfPlatoon() const;

 private:
  void placeUnit(float x, float y);
};
