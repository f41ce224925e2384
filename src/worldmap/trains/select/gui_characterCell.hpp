#pragma once
// One of the three characters in the window that sends them: how they are, and what the errand pays them.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "shell/text/loc_Text.hpp"

class TrainMission;

class gui_characterCell : public Component {
 public:
  CLASS(gui_characterCell, Component)
  FIELD(std::string, name);  ///< "victor", "elizabeth" or "vor"
  FIELD(Ref<Object>, main_container);
  FIELD(Ref<Sprite>, cursprite);  ///< the portrait
  FIELD(Ref<loc_DynamicText>, nametext);
  FIELD(Ref<loc_DynamicText>, char_description);
  FIELD(Ref<Object>, char_sleep);  ///< the plate that says why they can't go
  FIELD(Ref<Sprite>, char_sleep_icon);
  FIELD(Ref<Sprite>, icon_mainreward);
  FIELD(Ref<Label>, label_mainreward);
  FIELD(Ref<Sprite>, icon_bonus);
  FIELD(Ref<Label>, label_bonus);
  FIELD(Ref<Tween>, selectingtween);
  FIELD(Ref<Tween>, cantselecttween);
  Ptr<sav_Chr> save;

  void initialize();
  void loadTrainMission(const TrainMission&);
  bool isTravelling() const;

  void select() { selectingtween->playForward(); }
  void deselect() { selectingtween->playReverse(); }
  void showCantSelect();  ///< a flash, there and back

 private:
  void oncantselect();
};
