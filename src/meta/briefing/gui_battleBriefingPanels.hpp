#pragma once
// The parts of the briefing that only show something: the enemies seen, a drill's kit, the Long Watch's
// record.
#include "engine/engine.hpp"

namespace eng {
class Label;
class Sprite;
}  // namespace eng
class LevelChallengeInfo;
class LevelDecriptor;
class loc_DynamicText;

/// One kind of enemy, with its share of the mission's power.
class gui_battleBriefingRecon : public Component {
 public:
  CLASS(gui_battleBriefingRecon, Component)
  static constexpr int boss = 6;  ///< the last kind
  FIELD(Ref<loc_DynamicText>, unitname);
  FIELD(Ref<Sprite>, units_sprite);
  FIELD(Ref<Sprite>, danger_sprite);
  FIELD(Ref<Object>, bar_back);  ///< with the bar below it
  FIELD(Ref<Sprite>, bar);       ///< authored full

  void initialize(int kind, float share);
  void setPosition(float x, float y) { object->setLocalPos({x, y}); }
  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }
};

/// How often a drill allows one strike.
class gui_battleBriefingChallengeSupershot : public Component {
 public:
  CLASS(gui_battleBriefingChallengeSupershot, Component)
  FIELD(int, shot_id) = -1;  ///< the lamp ray, or the bonus id of a strike
  FIELD(Ref<Sprite>, mainsprite);
  FIELD(Ref<Object>, cancelsprite);
  FIELD(Ref<Label>, amount);
  FIELD(Ref<Label>, shotname);

  void initialize(const LevelChallengeInfo&);

 private:
  int chargesIn(const LevelChallengeInfo&) const;
};

class gui_battleBriefingChallengePanel : public Component {
 public:
  CLASS(gui_battleBriefingChallengePanel, Component)
  FIELD(Ref<Label>, health_label);
  FIELD(Ref<Label>, tower_floors_label);
  FIELD(Ref<gui_battleBriefingChallengeSupershot>, laser);
  FIELD(Ref<gui_battleBriefingChallengeSupershot>, victor);
  FIELD(Ref<gui_battleBriefingChallengeSupershot>, elizabeth);
  FIELD(Ref<gui_battleBriefingChallengeSupershot>, vor);

  void initialize(const LevelDecriptor&);
};

class gui_battleBriefingInfiniteBattlePlank : public Component {
 public:
  CLASS(gui_battleBriefingInfiniteBattlePlank, Component)
  FIELD(Ref<Label>, difficulty_current);
  FIELD(Ref<Label>, maxpoints);

  void initialize(const LevelDecriptor&);
};
