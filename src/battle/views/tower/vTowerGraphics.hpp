#pragma once
// The tower's body: lands, pushes out its floors, shows damage, folds up and flies away.
#include "engine/anim/sprite_animator.hpp"

class TopDronesView;
class vTower;

/// One floor of the telescope, with a shelf for guns on either side. It moves only when the body steps it.
class vTowerFloor : public Component {
 public:
  CLASS(vTowerFloor, Component)
  static constexpr int mostDamage = 5;

  FIELD(int, floor_number) = 2;  ///< the row of cells it carries; the lowest one is 2
  FIELD(Ref<Object>, leftpolk);
  FIELD(Ref<Object>, rightpolk);
  FIELD(Ref<Sprite>, center_sprite);
  FIELD(Ref<Object>, leftsteam);  ///< with the third permanent bonus
  FIELD(Ref<Object>, rightsteam);
  STATE(bool, moving) = false;      ///< up or down
  STATE(bool, positioned) = false;  ///< stands in its own slot
  STATE(bool, ready) = false;       ///< its shelves are out: guns may enter
  STATE(bool, closing) = false;
  STATE(bool, polks_closed) = false;
  STATE(bool, floor_closed) = false;  ///< down in the floor below it
  STATE(int, destroyed_level) = 0;    ///< 0 to 5
  STATE(float, finishposition) = 0;   ///< height it moves to

  void initializeStartGameParameters();

  // --- landing
  void moveFloor(int number);  ///< up to the slot of floor `number`, inside of that one unless it is the same
  void vUpdate();
  void deactivate();  ///< this battle doesn't use it

  // --- closing
  void closePolks();
  void closeFloor(int number);  ///< down by one slot; `number` is the index of the floor that goes in
  void vUpdateClosing();

  bool canBeDestroyed() const { return destroyed_level < mostDamage; }
  void addDestructionLevel();

 private:
  static float slotOf(int number);
  bool slideShelves(float leftGoal);
  void showSteam(bool on);
};

/// The balloons that carry the tower home.
class TopDronesView : public Component {
 public:
  CLASS(TopDronesView, Component)
  FIELD(Ref<Object>, drones_go);        ///< off until the tower closes
  FIELD(Ref<Object>, top_drones_edge);  ///< the camera rises until it sees this
};

class vTowerGraphics : public Component {
 public:
  CLASS(vTowerGraphics, Component)
  UP(Ref<vTower>, tower_view);
  /// From below; floor i carries row i + 2.
  FIELD(std::vector<Ref<vTowerFloor>>, floors);
  FIELD(Ref<Object>, towerHead);
  FIELD(Ref<SpriteAnimator>, leg_left);
  FIELD(Ref<SpriteAnimator>, leg_right);
  STATE(Ref<TopDronesView>, drones_view);
  STATE(int, land_status) = 0;             ///< phase of the landing
  STATE(bool, landed) = false;             ///< its feet stand; the floors come next
  STATE(bool, floors_positioned) = false;  ///< each in its slot
  STATE(bool, ready) = false;              ///< landed, every floor stands open
  STATE(bool, landing) = false;
  STATE(bool, closing) = false;
  STATE(bool, closed) = false;
  STATE(int, max_floors) = 0;  ///< the battle's `maximum_floors`: one more than there are floors in use
  STATE(int, cur_floor) = 0;   ///< index of the floor that is moving out or in

  void initializeStartGameParameters();
  void startLanding();
  void vUpdate();  ///< one step of the landing
  void prepareClosing();
  void vUpdateClosing();

  /// Damages a random floor that can take more.
  void addDestructionLevel(bool showEffect);
  /// x from -100 to 100, y between two floors; mTower::towerHead reaches up to the head.
  vec3 getTowerBodyRandomPosition(int topfloor, int minfloor) const;
  float tower_highest_point() const { return towerHead->pos().y; }

 private:
  size_t usedFloors() const { return size_t(max_floors - 1); }
  void playLegs(const std::string& clip);
  void fall();
  void raiseDust();
  void raiseFloors();
  void moveTop();
  void moveHead();
  void moveDrones();
  void lowerFloors();
  void flyAway();

  bool dustRaised = false;
  float top_finishposition = 0, drones_finishposition = 0;
  float delay = 0;  // seconds before it flies away
  bool legs_displaced = false;
};
