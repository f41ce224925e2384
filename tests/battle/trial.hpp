#pragma once
// One battle of the game as we expect it to be played: by the stand-in, with the tower of that time.
#include "battle/player.hpp"

struct Trial {
  static constexpr int raid = -1;

  int zone = 0;
  int point = 0;  ///< a mission or drill of the zone, or a raid
  StandIn::Manner manner = StandIn::Attentive;
  int zonesBehind = 0;   ///< in research
  bool endless = false;  ///< the Long Watch instead, as it is while this zone is the newest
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
    int wave = 0;        ///< the last one that came
    size_t crowd = 0;    ///< most enemies at once
    size_t covered = 0;  ///< most of them behind others, where nobody could count them
    std::string errors;
  };
  Outcome fight(uint32_t seed) const;

  /// Lands the tower for it.
  void begin(BattleGame&) const;
};
