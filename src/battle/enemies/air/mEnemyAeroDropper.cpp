// The aero dropper: attacks like others, and drops three capsules at a time while it is in the field.
#include "battle/enemies/air/mEnemyCapsule.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/views/enemies/air/vFlyingCarriers.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "gamedata/Constants.hpp"

// A batch goes from Ready through Dropping to Pause and back. Pods, holders and capsules belong
// together by index, so their order must agree.
class mEnemyAeroDropper : public mEnemy {
 public:
  CLASS(mEnemyAeroDropper, mEnemy)
  static constexpr float DELAY_BETWEEN_DROPPADS = 0.5f, DELAY_BETWEEN_DROPPINGS = 2;
  enum DropState : int { Ready, Dropping, Pause };
  STATE(DropState, drop_state) = Ready;
  STATE(float, drop_counter) = 0;  ///< seconds since the last pod was opened, or in the pause
  STATE(int, drops_started) = 0;   ///< pods opened
  STATE(std::vector<Ref<mEnemyCapsule>>, capsules);  ///< by pod; none when it has fallen

  void update() override {
    mEnemy::update();
    // Off the screen the counter stands still too, so a batch or pause resumes where it stopped.
    if (!prepared || !alive() || !isOnScreen()) return;
    drop_counter += world().dt;
    if (drop_state == Pause && drop_counter >= DELAY_BETWEEN_DROPPINGS)
      drop_state = Ready;
    else if (drop_state == Ready)
      startBatch();
    else if (drop_state == Dropping)
      drop();
  }

  void die() override {
    mEnemy::die();
    // Launched capsules have already been cleared from the list and live on; only those still
    // hanging are removed.
    for (auto& capsule : capsules)
      if (capsule) capsule->onDelete = true;  // it goes down in its pod
  }

 private:
  /// The pods lower capsules out of its belly, and begin a frame before there are any.
  void startBatch() {
    auto& pods = viewAs<vFlyingEnemyPlanksAerodropper>().drop_planks;
    // The first call only asks for the loading animation and stays Ready; a later update finds the
    // request and goes on. Pod 0 speaks for all, so there must be at least one.
    if (!pods.at(0)->request.isAskedFor("Load")) {
      for (auto& pod : pods) pod->playAnimation("Load");
      return;
    }
    drop_state = Dropping;
    drop_counter = 0;
    drops_started = 0;
    createCapsules();
  }

  void createCapsules() {
    capsules.clear();
    auto kind = kindNamed("Capsule");
    // Without this kind the list stays empty; drop then treats each pod as already emptied, and
    // the batch still comes to its end.
    if (!kind) return;
    for (auto& holder : viewAs<vFlyingEnemyPlanksAerodropper>().drop_holders) {
      auto capsule = level->make<mEnemyCapsule>();
      capsule->assault = assault;
      capsule->createFromDescriptionForDropper(kind, 0, 0, side);
      capsule->hangUnder(holder, {0, 0, 1});
      capsules.push_back(capsule);
    }
  }

  void drop() {
    auto& pods = viewAs<vFlyingEnemyPlanksAerodropper>().drop_planks;
    // The counter starts at zero with the batch, so three pods open after about 0.5, 1 and 1.5
    // seconds.
    if (size_t(drops_started) < pods.size() && drop_counter >= DELAY_BETWEEN_DROPPADS) {
      pods[size_t(drops_started++)]->playAnimation("Drop");
      drop_counter = 0;
    }
    bool allClosed = true;
    for (size_t i = 0; i < pods.size(); ++i) {
      static constexpr float opens = 0.37f;
      // Read before the launch below, so a pod that lets go in this step counts as closed in the
      // next one at the earliest.
      bool hasFallen = i >= capsules.size() || !capsules[i];
      if (!hasFallen && pods[i]->hasReachedTime("Drop", opens)) launchCapsule(capsules[i]);
      if (pods[i]->hasFinished("Drop")) pods[i]->playAnimation("Idle");
      allClosed &= hasFallen && pods[i]->request.isAskedFor("Idle");
    }
    // The pause begins only when each pod has been opened, emptied and sent back to Idle.
    if (!allClosed || size_t(drops_started) < pods.size()) return;
    drop_state = Pause;
    drop_counter = 0;
  }

  void launchCapsule(Ref<mEnemyCapsule>& capsule) {
    static constexpr float power = 6;
    capsule->letGo();
    vec2 at = capsule->getPosition();
    capsule->placeEnemy3(at.x, at.y, getPositionV3().z + Constants::Z_ENEMIES_SHIFT);
    capsule->release();
    // The assault gains 6 power for each capsule set free, so a full batch of three adds 18.
    if (assault) assault->addPower(power);
    // This is a reference into the list: clearing it marks the pod as empty, prevents a second
    // launch and keeps die from removing the capsule.
    capsule = nullptr;
    level->sortZDepthEnemies(true);
  }
};

REGISTER(mEnemyAeroDropper)
static const bool knownAeroDropper = EnemyKinds::add<mEnemyAeroDropper>({"AeroDropper"});
