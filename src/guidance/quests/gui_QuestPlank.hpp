#pragma once
// The active quests at the edge of the city screen: the story on top, drills below it.
#include "engine/engine.hpp"

namespace eng {
class Button;
class Sprite;
class TweenAlpha;
}  // namespace eng
class gui_QuestPlank;
class loc_DynamicText;
class quest_Description;
class zn_Level;

class gui_questPlankButton : public Component {
 public:
  CLASS(gui_questPlankButton, Component)
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<loc_DynamicText>, message);  ///< beside the button, for a few seconds
  FIELD(Ref<TweenAlpha>, messageTween);
  FIELD(Ref<Object>, sprite_quest);
  FIELD(Ref<Object>, sprite_challenge);
  FIELD(Ref<Button>, quest_button);
  STATE(bool, initialized) = false;
  STATE(float, counter) = 0;     ///< seconds since the message came or went
  STATE(int, messagestate) = 0;  ///< 1 while a message is shown
  Ptr<quest_Description> quest;

  void initialize(gui_QuestPlank*);
  void setQuest(const Ptr<quest_Description>&);
  void show() { object->setActive(true); }
  void hide();
  void showMessage(const std::string& textid);
  void callQuest();
  ACTION(callQuest)
  void frame() override;

 private:
  void showTitle();
  Ref<gui_QuestPlank> plank;
  uint32_t language_ = 0;  // of the title
};

class gui_QuestPlank : public Component {
 public:
  CLASS(gui_QuestPlank, Component)
  STATIC(Ref<gui_QuestPlank>, self);
  FIELD(Ref<Object>, moreButton);
  FIELD(Ref<Button>, moreButton_button);
  FIELD(std::vector<Ref<gui_questPlankButton>>, questsbuttons);
  FIELD(Ref<Object>, questPlankTitle);
  FIELD(int, default_max_seen_quests) = 3;
  STATE(int, maxSeenQuests) = 0;  ///< buttons shown
  STATE(bool, initialized) = false;
  STATE(bool, TUTORIAL_BLOCKED) = false;  ///< a story event plays on the map

  void initialize(zn_Level*);
  void loadActiveQuests();
  /// Gives a quest that has just started its button, with a message beside it.
  void updateQuestButton(const Ptr<quest_Description>&, const std::string& message);
  void hideImmediately() { object->setActive(false); }
  void showImmediately() { object->setActive(true); }
  void onMoreButtonClick();
  ACTION(onMoreButtonClick)

  void created() override { self = this; }

 private:
  void reDrawPlank();
  void shiftButtons(size_t amount, size_t start);
};
