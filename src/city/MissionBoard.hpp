#pragma once
// The battles that can be set out on from home, newest first: the story, a raid, a drill and the Long Watch.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/ui/layout.hpp"

class LevelDecriptor;
class descr_StoryMission;
class descr_Zone;
class loc_DynamicText;

class MissionRow : public Component {
 public:
  CLASS(MissionRow, Component)
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<loc_DynamicText>, kind);
  FIELD(Ref<loc_DynamicText>, place);
  FIELD(Ref<Label>, gold);
  Ptr<LevelDecriptor> mission;

  void onClick();
  ACTION(onClick)
  void frame() override;  // texts follow the language

 private:
  uint32_t language_ = 0;
};

class MissionBoard : public Component {
 public:
  CLASS(MissionBoard, Component)
  FIELD(const Template*, row) = nullptr;
  FIELD(Ref<Grid>, rows);

  void setOut(const Ptr<LevelDecriptor>&);
  void load();  ///< behind the covered screen

  void frame() override;  // fills it once the last battle is settled

 private:
  void fill();
  void add(const Ptr<LevelDecriptor>&, const char* kind, const char* icon);

  bool filled_ = false;
};
