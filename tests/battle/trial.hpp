#pragma once
// One battle of the game as we expect it to be played: by the stand-in, with the tower of that time.
#include "battle/outfits.hpp"
#include "battle/player.hpp"

struct Trial {
  static constexpr int raid = -1;

  int zone = 0;
  int point = 0;  ///< a mission or drill of the zone, or a raid
  Manner manner = StandIn::Attentive;
  int zonesBehind = 0;  ///< in research
  std::vector<std::string> guns = {std::begin(families), std::end(families)};
  std::string hardHitters = {};  ///< the family that has taken its 3x branch
  std::vector<int> goods = {};   ///< what is bought for the battle: bonuses 0, 1, 2
  int freePlaces = 0;            ///< at least; the last guns stay at home
  bool endless = false;          ///< the Long Watch instead, as it is while this zone is the newest
  vec2 window = {1280, 720};
  bool touch = false;  ///< by the rules for touch devices, whose camera sees less of the field
  std::string name = {};

  /// Zone by zone: missions and drills, a raid, and the Long Watch once it is open.
  static std::vector<Trial> all();

  struct Outcome {
    bool over = false;  ///< within half an hour
    bool won = false;
    float health = 0;  ///< the share that is left
    double minutes = 0;
    int wave = 0;          ///< the last one that came
    size_t crowd = 0;      ///< most enemies at once
    size_t covered = 0;    ///< most of them behind others, where nobody could count them
    double empty = 0;      ///< the share of its time with nobody in sight
    int longestEmpty = 0;  ///< seconds of it on end
    std::string errors;
  };
  Outcome fight(uint32_t seed) const;

  /// Lands the tower for it.
  void begin(BattleGame&) const;

 private:
  Ptr<LevelDecriptor> missionIn(const BattleGame&) const;
  Gun gun(size_t number, int mark) const;
  std::vector<Gun> equip() const;
};
