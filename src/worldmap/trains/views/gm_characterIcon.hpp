#pragma once
// The portrait that rides on a train, and stands for it while the train isn't seen.
#include "shell/input/MouseInteractive.hpp"

class gm_Factory;
class gm_TrainMission;

class gm_characterIcon : public MouseInteractiveColls {
 public:
  CLASS(gm_characterIcon, MouseInteractiveColls)
  FIELD(Ref<Sprite>, sprite_icon);
  FIELD(Ref<Object>, waiting_text);  ///< the train waits for its turn to leave
  FIELD(vec2, zeronode_shift);       ///< its place at home, from the node
  FIELD(float, row_step) = 0;        ///< there, each traveller has a place of their own in a row

  const std::string& charname() const { return charname_; }
  /// "victor", "elizabeth" or "vor"; anything else is a load of parts.
  void setCharname(std::string name);

  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }

  void setLocalPosition(vec2 place) { object->setLocalPos({place, -156}); }
  void setPosition(vec3 world);
  void placeInStart();
  void placeToMissionPosition(const gm_TrainMission&);
  void placeToPlant(const gm_Factory&);

 private:
  std::string charname_;
  int seat_ = 0;  // in the row at home
};
