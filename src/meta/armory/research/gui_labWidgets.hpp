#pragma once
// The small pieces of a research tree: ropes, marks and numbers that can draw the eye.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

/// A rope between two steps.
class gui_labStripe : public Component {
 public:
  CLASS(gui_labStripe, Component)
  UP(Ref<Sprite>, sprite);
  FIELD(bool, isDEBUG) = false;
  void setColor(color, std::string_view caller);
};
using Ropes = std::vector<Ref<gui_labStripe>>;
void colorRopesOf(const Component& owner, const Ropes&, color);
void hideRopes(const Ropes&);

/// A mark that is moved along the tree.
class TreeMark : public Component {
 public:
  CLASS(TreeMark, Component)
  void setXPosition(float x);
  void deactivate() { object->setActive(false); }
};

/// A step's threshold on the scale.
class gui_labTechSeparator : public TreeMark {
 public:
  CLASS(gui_labTechSeparator, TreeMark)
  FIELD(Ref<Label>, label);
};

/// Stands between steps that need different levels of the building.
class gui_techsVerticalLine : public TreeMark {
 public:
  CLASS(gui_techsVerticalLine, TreeMark)
};

/// A price or a value.
class gui_labValueTextPlank : public Component {
 public:
  CLASS(gui_labValueTextPlank, Component)
  FIELD(Ref<Label>, label);
  FIELD(Ref<Object>, lack);  ///< a light ground, without which red can't be read on the felt
  UP(Ref<TweenScale>, tween);

  void show(std::string text, color);
  void showGold(int price);
  /// A value that research would change: green when it is `better` by more than 0, red when by less.
  void showChange(std::string text, float better);
  void showTween();  ///< it grows and shrinks back, once

 private:
  void tweenBack();
};

/// Up to seven digits that matter: 12, 0.5, 0.3333333.
std::string generalNumber(float);
