#pragma once
// A place for a gun in the tower. The pointer drags guns from cell to cell.
#include "engine/engine.hpp"

class Main_Battle;
class gameEffect;
class mCannon;

class TowerCell : public Component {
 public:
  CLASS(TowerCell, Component)
  UP(Ref<BoxCollider>, boxCollider);
  STATE(bool, available) = false;
  STATE(int, row) = 0;                  ///< 0 is the tower's foot
  STATE(int, col) = 0;                  ///< 0 left, 1 shaft, 2 right
  STATE(Ref<mCannon>, occupator);       ///< the gun that stands here
  STATE(Ref<mCannon>, cannon_engager);  ///< the moving gun that will come next
  STATE(Ref<gameEffect>, aimMark);      ///< of the enemy that aimed here last
  STATE(vec2, centrCoords);             ///< where a gun stands
  STATE(float, width) = 0;
  STATE(float, height) = 0;
  Rect rectGlobal;
  STATE(bool, wasMouseDowned) = false;  ///< the present press began here and has not left the cell
  STATE(Ref<mCannon>, pressed);         ///< the gun that it began on, which may have walked on since

  void initialize(int atRow, int atCol, bool enabled);
  void initializeStartGameParameters();
  void update();

  // --- for guns on their way
  /// Free for this gun; for none it must be empty and unreserved.
  bool isFreeToGoIn(const mCannon*) const;
  void engage(mCannon*);  ///< the first one wins
  void release() { cannon_engager = nullptr; }
  vec2 vector2Format() const { return {float(row), float(col)}; }

  // --- from the battle's input
  void handleMouseDown();
  void handleMouseMove();
  void handleMouseUp();
  void mouseClick();

  /// Marks the cell as an enemy's target: "shock" or "bugs", for so many seconds.
  Ref<gameEffect> addAimEffect(std::string_view type, float timing);

  std::string ToString() const;

 private:
  void forgetPress();
  static void sendGun(mCannon&);  ///< along the way that is drawn for it
};
