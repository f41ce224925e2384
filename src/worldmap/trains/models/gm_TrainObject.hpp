#pragma once
// What the models of locomotive, wagons and ship share: a place on the train's path, a heading, and the run
// from one waypoint to the next.
#include "worldmap/roads/gm_roadPart.hpp"
#include "worldmap/trains/Journey.hpp"

class gm_Train;

class gm_TrainObject {
 public:
  vec2 current_coords;  ///< in map units
  vec2 speed;           ///< the direction of the present stretch; zero while it stands on a waypoint
  vec2 targetpos;
  float mult_y = 1;  ///< the slope's share of the speed
  int direction = journey::Outward;
  int stage = journey::Unbound;
  int curposition = 0;          ///< the waypoint last reached
  bool inside_of_city = false;  ///< between two roads, where it isn't seen
  bool isSeaPosition = false;

  // --- the picture. All face left.
  int side_x = 1;                 ///< -1 mirrors it
  int side_y = 1;                 ///< -1 heading up
  int trainangle = 0;             ///< 0 to 90 in steps of 5
  std::string add_to_spritename;  ///< "u", "d", or nothing on the level
  std::string sprite_name;        ///< angle and suffix; empty when no picture is to be set
  float real_angle = 0;           ///< degrees from +x, 0 to 360

  explicit gm_TrainObject(gm_Train* train) : train_view(train) {}
  gm_TrainObject(const gm_TrainObject&) = delete;
  gm_TrainObject& operator=(const gm_TrainObject&) = delete;
  virtual ~gm_TrainObject() = default;

  /// A simulation takes long steps at a fixed speed, to bring a train to its place.
  virtual void gUpdate(bool /*simulation*/) {}
  bool moving() const { return journey::isMoving(stage); }

  // --- choosing the picture
  void getRotationSpriteName(vec2 heading);
  void getOnlySides(vec2 heading, const std::string& angle);  ///< the angle is given
  void getRotationSpriteNameFromAngle(float angle);           ///< rounds down
  int signedAngle() const { return add_to_spritename == "d" ? -trainangle : trainangle; }

  // --- the path
  bool onPath(int index) const;
  const gm_roadPartInfo& waypoint(int index) const;

 protected:
  int nextPosition() const { return curposition - direction; }
  int firstPosition() const;  ///< in the direction of travel
  int stageAtEnd() const { return direction == journey::Outward ? journey::Staying : journey::Finished; }

  void faceAlong(vec2 way);
  /// Picture, town and sea for the stretch after `curposition`, if there is one.
  void enterStretch();
  void headFor(vec2 target);
  /// Runs one step toward the target; true when it is reached.
  bool advance(bool simulation);

  gm_Train* train_view;  // outlives its models

 private:
  float takeSides(float angle);
  void setPicture(int angle, bool down);
};
