#pragma once
// The engines of a battle's machines: one loop a kind, however many of them drive.
#include "engine/engine.hpp"

class Main_Battle;

class SoundEngines : public Component {
 public:
  CLASS(SoundEngines, Component)
  FIELD(Ref<AudioSource>,
        airplaneEngine);  ///< never started: aeroplanes are heard by their guns and their fall
  FIELD(Ref<AudioSource>, heliEngine);
  FIELD(Ref<AudioSource>, carEngine);
  FIELD(Ref<AudioSource>, tankEngine);
  FIELD(Ref<Main_Battle>, level);

  void frame() override;

 private:
  enum When { Always, Driving };
  void run(AudioSource&, const std::vector<std::string>& machines, When) const;
};
