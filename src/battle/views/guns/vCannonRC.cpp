// The view of the rocket guns: one to three rails that rise to one angle, each with a clip and a muzzle of
// its own.
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/guns/mCannon.hpp"

class vCannonRC : public vCannon {
 public:
  CLASS(vCannonRC, vCannon)
  FIELD(std::vector<Ref<SpriteAnimator>>, rails);  ///< from above
  FIELD(std::vector<Ref<Object>>, muzzles);

  void initialize() override {
    bulletsCreated.assign(rails.size(), false);
    vCannon::initialize();
  }

  void playAnimation(const std::string& word, int rail) override {
    if (word != "fire") {
      for (auto& each : rails) each->play(clipOf(word));
      return;
    }
    bulletsCreated[size_t(rail)] = false;
    rails[size_t(rail)]->play(clipOf(word));
  }

  GunClip hasReachedBulletTime(int rail) override {
    auto& player = *rails[size_t(rail)];
    if (player.current() != clipOf("fire")) return GunClip::Other;
    if (bulletsCreated[size_t(rail)] || player.frameIndex() < bulletFrame) return GunClip::Playing;
    bulletsCreated[size_t(rail)] = true;
    return GunClip::Finished;
  }
  GunClip hasClipFinished(const std::string&, int rail) const override {
    return progress(*rails[size_t(rail)]);
  }
  vec3 getBulletPos(int rail) const override { return muzzles[size_t(rail)]->pos(); }

  // The rocket finds its way from there, wherever the target is.
  void rotateToPoint(float, float, float maxRotationSpeed) override {
    static constexpr float raised = 17;
    rotateToAngle(raised, maxRotationSpeed);
  }
  /// Only when the super shot goes off do the rails point at its mark.
  void rotateToMark(vec3 mark) override {
    if (model->inMegashot) return vCannon::rotateToPoint(mark.x, mark.y, atOnce);
    vCannon::rotateToMark(mark);
  }
  bool isTargetInAngleReach() const override { return true; }

 private:
  std::vector<bool> bulletsCreated;
};
REGISTER(vCannonRC)
