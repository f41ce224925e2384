#pragma once
// An enemy whose death is an explosion and nothing more: no wreck, no fading.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vEnemyPlanksBursting : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksBursting, vEnemyPlanks)
  void update() override;
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;
  bool isAnimInAlpha() const override { return burst_; }

 protected:
  std::vector<std::string> neededStates() const override { return {"Idle", "Walk", "Fire"}; }
  virtual void burst() = 0;
  /// One of three, a little behind the enemy's depth.
  void showExplosion(const std::string& name, vec3 at) const;

 private:
  bool burst_ = false;
};

/// The rolling bomb.
class vEnemyPlanksWheel : public vEnemyPlanksBursting {
 public:
  CLASS(vEnemyPlanksWheel, vEnemyPlanksBursting)
 protected:
  void burst() override { showExplosion("explodeGround", object->pos()); }
};

/// Aircraft.
class vFlyingEnemyPlanks : public vEnemyPlanksBursting {
 public:
  CLASS(vFlyingEnemyPlanks, vEnemyPlanksBursting)
  FIELD(Ref<Object>, explode_point);  ///< else its own place

 protected:
  void burst() override {
    showExplosion("explodeAir", (explode_point ? explode_point.get() : object)->pos());
  }
};

/// A balloon whose machine runs on whatever the model asks for. A shot lasts as long as its flash.
class vFlyingEnemyPlanksBalloons : public vFlyingEnemyPlanks {
 public:
  CLASS(vFlyingEnemyPlanksBalloons, vFlyingEnemyPlanks)
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;

 protected:
  std::vector<std::string> neededStates() const override;
};
