#pragma once
// Soldiers, shown by sprite clips.
#include "battle/views/enemies/vEnemySpriteAnim.hpp"

class SpriteToAlpha;

class vUnit1 : public vEnemySpriteAnim {
 public:
  CLASS(vUnit1, vEnemySpriteAnim)
  void playAnimation(const std::string& state) override;

 protected:
  std::vector<std::string> neededStates() const override;
  std::string clipOf(const std::string& state) const override;
};

/// The rocket soldier. He dies as a "Unit2" does.
class vUnit3 : public vUnit1 {
 public:
  CLASS(vUnit3, vUnit1)
  FIELD(Ref<Object>, rocket_position);   ///< where the rocket leaves
  FIELD(Ref<Object>, bazooka_position);  ///< where the launcher is thrown away
  FIELD(int, rocket_frame) = 0;          ///< picture of "Fire" at which the rocket leaves

  void initialize(mEnemy*) override;
  bool hasReachedRocketFrame() const;
  void createRocketBazooka();

 protected:
  std::string clipOf(const std::string& state) const override;
};

/// The launcher he has thrown away: fades and is gone.
class vUnit3Bazooka : public Component {
 public:
  CLASS(vUnit3Bazooka, Component)
  FIELD(Ref<SpriteToAlpha>, alphatween);
  void start() override;
  void frame() override;
};
