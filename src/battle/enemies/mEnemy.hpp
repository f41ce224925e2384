#pragma once
// An enemy: walks to its place before the tower, stops, fires at it and dies.
//
// This base is a complete enemy, and every name without a class of its own gets it. A kind overrides one
// small piece where it can: `fireShot` for another shot, `shockTime`, `die`. One with a life of its own
// replaces `update` and puts the pieces of the step together anew. It says whom it models in its .cpp file:
//   static const bool knownMEnemy = EnemyKinds::add<mEnemyArtillery>({"Artillery"});
#include "battle/rules/Kinds.hpp"
#include "battle/rules/Model.hpp"
#include "gamedata/Medal.hpp"

class descr_Enemy;
class mBullet;
class mCannon;
class vBoxColliderLinkEnemy;
class vEnemy;
class vTarget;
class vWeakPoint;
class wAssault;

class mEnemy : public mClickedObject {
 public:
  CLASS(mEnemy, mClickedObject)
  STATE(std::string, vname);  ///< its view's name: that of the kind and a serial number
  STATE(Ptr<descr_Enemy>, description);
  STATE(Ref<vEnemy>, view);
  STATE(Ref<wAssault>, assault);  ///< set before its creation; may be none
  STATE(std::string, side);       ///< where it comes from: "left" (negative x) or "right"
  STATE(int, id) = 0;
  STATE(float, z) = -1;
  STATE(bool, allow_to_z_sort) = true;
  STATE(vec3, targetPosition);    ///< its first aim point; written by the view
  STATE(bool, prepared) = false;  ///< takes part in the battle; false while a carrier holds it

  // --- walking
  STATE(vec2, speed) = {5, 0};
  STATE(float, speed_multiplier) = 1;  ///< also of its animation
  STATE(float, stopposition) = 0;      ///< x at which it stops
  STATE(bool, moving) = false;

  // --- fighting
  STATE(float, attack) = 0;         ///< of one shot at the tower
  STATE(float, attack_speed) = 0;   ///< seconds between the end of a shot and the next
  STATE(float, attackcounter) = 0;  ///< seconds to the next shot; firing (below) while one plays
  STATE(bool, fighting) = false;
  STATE(bool, preparation) = false;  ///< "PrepareFire" plays
  STATE(bool, idling) = false;       ///< an idle state plays, whose end decides what comes next
  STATE(int, idle_status) = 0;       ///< see Idle

  // --- life
  STATE(float, health) = 0;
  STATE(float, armor) = 0;
  STATE(float, nexthealth) = 0;  ///< what shots on their way will leave; guns skip who has none
  STATE(bool, inWeakPointAnimation) = false;
  STATE(bool, inArmorExplodeAnimation) = false;
  STATE(bool, burning) = false;
  STATE(float, burningCounter) = 0;
  STATE(float, burning_time) = 0;
  STATE(bool, shocking) = false;
  STATE(float, shockingCounter) = 0;
  STATE(float, death_fade_counter) = 0;

  static constexpr float firing = -100;  ///< `attackcounter` while a shot plays
  /// What an idle state stands between: `setToIdle` takes it, `idle_status` keeps it.
  enum Idle : int { AfterShot, AfterStopping, AfterPreparation, AfterInterruption };

  // --- creation. The creator sets `assault`, creates, places, and has the battle sort depths.
  /// Makes the view, joins battle and assault, begins to walk. The position is where some kinds start from.
  virtual void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide);
  /// For a carrier: it hangs there, unprepared and untouchable, until `startMovingFromCarry`.
  virtual void createFromDescriptionForCarry(Ptr<descr_Enemy>, float posX, float posY,
                                             const std::string& fromSide);
  virtual void startMovingFromCarry();
  void hangUnder(Object* holder, vec3 place);  ///< its view, which then looks as the holder does
  void letGo();                                ///< back into the world, where it hangs now
  virtual void calculateSpeed() {}             ///< after placing, for kinds whose way depends on their start

  void placeEnemy(float x, float y);  ///< at its own depth
  void placeEnemy3(float x, float y, float atZ);
  void placeEnemyV3Local(float x, float y, float atZ);  ///< while a carrier holds it
  void reArrangeEnemy();

  void update() override;
  void dispose() override;
  void selectObject(bool selected) override;

  // --- what others ask
  Ptr<descr_Enemy> kindNamed(
      const std::string& name) const;  ///< for one that this one brings; none is logged
  bool alive() const { return !onDelete && health > 0; }
  virtual bool invulnerable() const;  ///< guns and blasts leave it out
  virtual vec2 getPosition() const;
  vec3 getPositionV3() const;
  vec2 getTargetPosition() const { return targetPosition.xy(); }
  bool isAtScreen() const;  ///< inside the visible field, its edges included
  bool isOnScreen() const;  ///< its edges excluded
  /// Enemies are sorted from the highest feet to the lowest.
  virtual int CompareTo(const mEnemy&) const;
  /// Of a boss whose end has played. An ordinary enemy counts as alive as long as it is in the battle's list.
  virtual bool isDead() const { return false; }
  virtual bool isReachedByFlak() const;               ///< air units, and bosses that tower so high
  virtual bool isAboveView() const { return false; }  ///< still too high to be aimed at
  virtual bool isHidden() const { return false; }     ///< a boss in a state in which guns lose it

  // --- damage. Each of these shows a number and ends in death or broken armour, if it comes to that.
  virtual float calculateDamage(const mBullet&) const;  ///< after vulnerability, rounded
  virtual void getAttacked(mBullet&, vec3 hitpos,
                           vec3 dnpos);  ///< where it struck, where the number goes; zero: none
  virtual void getAttacked(mEnemy& source, vec3 hitpos, vec3 dnpos);  ///< the blast of another enemy
  virtual float blastDamage() const { return 0; }                     ///< what its own end does to others
  virtual void getAttackedWeakPoint(mBullet&, vec3 tnpos, vWeakPoint&);
  virtual void getAttackedByVictor();
  virtual void getAttackedByLaser();
  virtual void startBurning();
  virtual void startShock();
  virtual void die();
  virtual vec3 addHitEffect(const mBullet&, vec3 hitpos);  ///< the spark; answers its place

  // --- weak points
  virtual bool weakPointAdditionalCheck(const vWeakPoint&) const { return true; }  ///< may it be hit now?
  virtual bool stopsForWeakPoint() const { return true; }  ///< while the state of a broken one plays
  virtual void setWeakPointAnimationStatus(bool playing);
  std::vector<Ref<vWeakPoint>> getAllWeakPointsForCannon(const mCannon&) const;
  bool hasWeakPointsForCannon(const mCannon&) const;

  // --- where it can be aimed at. Points count within `rangex` of the tower's axis and open to the attack
  // type.
  bool hasTargetPointInRange(float rangex, uint32_t type) const;
  std::vector<Ref<vTarget>> getAllTargetPointsInRange(float rangex, uint32_t type) const;
  std::vector<vec3> getAllTargetPointsCoordinatesInRange(float rangex, uint32_t type) const;
  Ref<vTarget> getNearestTargetPointObjectToPoint(vec2 point, uint32_t type) const;
  vec3 getNearestTargetPointToPoint(vec2 point, uint32_t type) const;  ///< zero when there is none
  vec3 getClosestColliderPoint(vec3 pos) const;
  bool isIntersectWithCircle(vec2 center, float radius) const;

 protected:
  // --- creation in pieces
  void takeDescription(Ptr<descr_Enemy>,
                       const std::string& fromSide);  ///< values, and speed towards the tower
  void makeView(Object* parent = nullptr);
  void turnToSide();  ///< the picture and the stop position
  void joinBattle();  ///< and its assault; prepared from now on

  // --- others that come with this one, for its assault; none when the documents don't know the name
  /// Its power counts when it comes on top of what the assault had.
  Ref<mEnemy> bringIn(const std::string& name, vec2 at, bool addsPower);
  Ref<mEnemy> carry(const std::string& name, Object* holder, vec3 place);
  void setDown(Ref<mEnemy>& load);  ///< from now on it fights

  /// The view as the kind knows it.
  template <class V>
  V& viewAs() const {
    return dynamic_cast<V&>(*view);
  }

  // --- the step in pieces, in the order of the plain enemy
  bool stepView();   ///< false: not prepared or finished, nothing more this frame
  bool stepDeath();  ///< true while dead: fades, then is dropped
  void stepFade();
  void stepStatus();         ///< burning and shock
  bool stepInterruptions();  ///< true while armour or a weak point breaks: it stands still
  virtual void updatePerm2Slow();
  void stepWalk();  ///< to the stop position
  virtual void updateEnemyFighting();
  void stepPreparation();
  void stepIdle();
  virtual float shockTime() const;
  vec2 nextPosition(float factor = 1) const;
  /// Moves each axis towards `target` and stops it there; true once both have arrived.
  bool moveTo(vec2& position, vec2 target, float factor = 1);

  // --- what it does next
  virtual void startMoving();
  virtual void stopMoving();
  virtual void setToIdle(Idle);
  void beginIdling(Idle);
  virtual void prepareAttack();
  virtual void startAttack();
  /// One shot, as "Fire" begins: base hits the tower. Kinds that fire something override it.
  virtual void fireShot();
  virtual void onShotFinished() {}  ///< "Fire" has played; the next shot may be aimed now

  // --- damage in pieces
  /// Through the armour, of which some may be stripped beforehand; true when it has just broken.
  bool takeDamage(float damage, float stripped = 0);
  void takeEffects(const mBullet&);  ///< fire and shock, by the bullet's chances
  /// Refreshes the view; then death, or broken armour. `line` is that of the gun, or what else did it.
  void endHit(bool armorBroke, const std::string& line);
  virtual std::string deathState() const { return "Death"; }
  virtual bool showsCriticalHits() const { return true; }
  virtual float ricochetChance() const;                        ///< of a machine gun's bullet
  virtual bool losesArmorToSuperShot() const { return true; }  ///< all of it, to that of a heavy gun
  virtual void countKill(const mBullet&) const;                ///< for achievements
  void count(Medal::Id) const;
  virtual void playDeathSound(const std::string& line) const;
  virtual void removeHealthBurning();
  virtual void explodeArmor();
};
