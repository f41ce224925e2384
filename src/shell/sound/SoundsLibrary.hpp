#pragma once
// The clips that a scene can play.
#include "engine/engine.hpp"

/// Its last two places are left to a battle. Authored clips line up before them, in as many lines as they
/// need.
struct Clips : std::vector<const Sound*> {
  Clips() : vector(2) {}
  const Sound*& ambience() { return end()[-2]; }     ///< of the landscape
  const Sound*& battleMusic() { return end()[-1]; }  ///< of the mission
};
template <>
struct eng::KindOf<Clips> : ListKind<Clips> {
  void author(void* field, std::string_view names) const override;
};

class SoundsLibrary : public Component {
 public:
  CLASS(SoundsLibrary, Component)
  FIELD(Clips, sounds);

  /// The first of this name; none, with a warning, when there is none.
  const Sound* getSoundByName(std::string_view n) const;
};
