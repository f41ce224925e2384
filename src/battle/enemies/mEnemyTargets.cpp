// Where an enemy can be aimed at and hit.
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

bool mEnemy::invulnerable() const { return description->invulnerable; }
bool mEnemy::isReachedByFlak() const { return description->isAir; }

bool mEnemy::isAtScreen() const {
  // Only x counts, so an enemy high above the field is still on the screen.
  float x = getPosition().x;
  return level->leftBound.x <= x && x <= level->rightBound.x;
}
bool mEnemy::isOnScreen() const {
  float x = getPosition().x;
  return level->leftBound.x < x && x < level->rightBound.x;
}

// --- target points ----------------------------------------------------------------------------------

std::vector<Ref<vTarget>> mEnemy::getAllTargetPointsInRange(float rangex, uint32_t type) const {
  std::vector<Ref<vTarget>> found;
  // Without a view, or once dead, it offers no points, and all the searches below that build on
  // this list come back empty.
  if (view && alive())
    for (auto& point : view->target_points)
      if (point->modul_x() <= rangex && !point->hasRestriction(type)) found.push_back(point);
  return found;
}

// Makes the same tests as `getAllTargetPointsInRange` but stops at the first match and builds no
// list. Change both together, or guns will be told of points they can't get.
bool mEnemy::hasTargetPointInRange(float rangex, uint32_t type) const {
  if (!view || !alive()) return false;
  auto& points = view->target_points;
  return std::any_of(points.begin(), points.end(),
                     [&](auto& point) { return point->modul_x() <= rangex && !point->hasRestriction(type); });
}

Ref<vTarget> mEnemy::getNearestTargetPointObjectToPoint(vec2 place, uint32_t type) const {
  // A limit that no point exceeds, so only the restriction on the attack type still filters.
  static constexpr float anywhere = std::numeric_limits<float>::max();
  auto points = getAllTargetPointsInRange(anywhere, type);
  // Depth is left out; of points equally far away the first in the view's list wins.
  auto away = [&](auto& point) { return (point->position().xy() - place).length(); };
  auto nearest =
      std::min_element(points.begin(), points.end(), [&](auto& a, auto& b) { return away(a) < away(b); });
  // An empty list ends up here too, as its search answers `end`.
  return nearest == points.end() ? nullptr : *nearest;
}

std::vector<vec3> mEnemy::getAllTargetPointsCoordinatesInRange(float rangex, uint32_t type) const {
  return vTarget::positionsOf(getAllTargetPointsInRange(rangex, type));
}

vec3 mEnemy::getNearestTargetPointToPoint(vec2 place, uint32_t type) const {
  auto nearest = getNearestTargetPointObjectToPoint(place, type);
  // Zero stands for "none"; a caller that must tell it from a real place asks for the object
  // instead.
  return nearest ? nearest->position() : vec3{};
}

// --- weak points ------------------------------------------------------------------------------------

std::vector<Ref<vWeakPoint>> mEnemy::getAllWeakPointsForCannon(const mCannon& gun) const {
  return view ? view->getAllWeakPointsForCannon(gun) : std::vector<Ref<vWeakPoint>>{};
}
bool mEnemy::hasWeakPointsForCannon(const mCannon& gun) const {
  return view && view->hasWeakPointsForCannon(gun);
}

// --- boxes ------------------------------------------------------------------------------------------

vec3 mEnemy::getClosestColliderPoint(vec3 pos) const {
  return Utilities::getClosestColliderPoint(*this, pos, true);
}

static vec2 nearestIn(const Rect& box, vec2 point) {
  // A point inside the box comes back unchanged, one outside moves to the edge: x of 14 becomes 10
  // in a box from 0 to 10. Width and height must not be negative, as `clamp` needs its limits in
  // order.
  return {std::clamp(point.x, box.x, box.x + box.w), std::clamp(point.y, box.y, box.y + box.h)};
}

/// Measured from the nearest point of the box. One that only sways a little counts as upright.
static bool touchesCircle(const BoxCollider& collider, vec2 center, float radius) {
  static constexpr float sway = 5;  // degrees
  auto& object = *collider.object;
  // The box's own x axis as seen in the world, from which its tilt is read.
  vec2 along = object.toWorld({1, 0}).xy() - object.pos().xy();
  // The absolute x makes a mirrored object count as upright: an axis of (-1, 0) gives 0 degrees,
  // not 180.
  bool upright = std::abs(degrees(std::atan2(along.y, std::abs(along.x)))) <= sway;
  // An upright box is compared in world coordinates. For a tilted one the centre is taken into the
  // object's own space, where the box is straight, and the point found there is brought back, so
  // the distance is still measured in the world.
  vec2 nearest = upright ? nearestIn(collider.bounds(), center)
                         : object.toWorld(nearestIn(collider.box(), object.toLocal(center).xy())).xy();
  // A centre inside the box has distance 0 and touches with any positive radius; a circle that
  // just reaches the edge does not.
  return (nearest - center).length() < radius;
}

bool mEnemy::isIntersectWithCircle(vec2 center, float radius) const {
  if (!view) return false;
  auto& boxes = view->box_collider_list;
  // One active box that touches is enough; boxes of inactive objects are passed over. Whether the
  // enemy is alive isn't asked here.
  return std::any_of(boxes.begin(), boxes.end(), [&](auto& link) {
    return link->object->activeInScene() && touchesCircle(*link->bcollider, center, radius);
  });
}
