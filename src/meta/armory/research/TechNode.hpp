#pragma once
// The plate of one tech, in a gun's line or in the tower's tree: closed, open or done. A first tap chooses
// it, a second one starts its research.
#include "engine/engine.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"

class ResearchBar;
class ResearchTree;
class descr_Techs;

class TechNode : public Component {
 public:
  CLASS(TechNode, Component)
  enum State { Blocked, Available, Researched };
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Label>, title);
  // --- open
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Sprite>, halo);  ///< the frame
  FIELD(Ref<gui_labValueTextPlank>, price_tween);
  FIELD(Ref<Object>, research_plate);  ///< asks for the second tap
  FIELD(Ref<Label>, duration);
  FIELD(Ref<ResearchBar>, bar);
  // --- done or closed
  FIELD(Ref<Sprite>, finished_plank);
  FIELD(Ref<Object>, block);
  FIELD(Ropes, ropesBefore);
  FIELD(Ropes, ropesAfter);

  STATE(Ptr<descr_Techs>, tech);
  STATE(int, state) = Blocked;
  STATE(int, price_state) = 0;  ///< 1 when the player has the gold
  STATE(bool, TUTORIAL_BLOCK) = false;
  Ref<ResearchTree> tree;

  virtual void onTap() {}
  ACTION(onTap)
  int checkState();
  void reDraw();
  void showWork();
  void deselect() { research_plate->setActive(false); }
  void colorBeforeRopes(color tint) const { colorRopesOf(*this, ropesBefore, tint); }
  void colorAfterRopes(color tint) const { colorRopesOf(*this, ropesAfter, tint); }

 protected:
  virtual State findState() const { return Blocked; }
  void showTech(const Ptr<descr_Techs>&);
  void resetLook();
  /// The first or the second tap on an open node; the tutorial hears of it under these names.
  void chooseOrStart(const char* chosenEvent, const char* startedEvent);

 private:
  void showState();
};
