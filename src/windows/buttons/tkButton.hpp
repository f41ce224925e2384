#pragma once
// Buttons on things that are no widgets: the pointer component with a look for the time it is pressed.
// No scene has one today.
#include "engine/draw/label.hpp"
#include "shell/input/MouseInteractive.hpp"

class tkButton : public MouseInteractiveColls {
 public:
  CLASS(tkButton, MouseInteractiveColls)
  void start() override;

 protected:
  virtual void press(bool /*down*/) {}

 private:
  void down(MouseInteractive*) { press(true); }
  void up(MouseInteractive*) { press(false); }
};

/// Its text turns yellow.
class tkFontButton : public tkButton {
 public:
  CLASS(tkFontButton, tkButton)
  UP(Ref<Label>, text);

 protected:
  void press(bool down) override;
};

/// Something glows behind it.
class tkGlowButton : public tkButton {
 public:
  CLASS(tkGlowButton, tkButton)
  FIELD(Ref<Object>, glowback);
  void start() override;

 protected:
  void press(bool down) override { glowback->setActive(down); }
};

/// It shows another picture: unless set, those named after the object, with "Over" while pressed.
class tkOverButton : public tkButton {
 public:
  CLASS(tkOverButton, tkButton)
  FIELD(std::string, base_sprite);
  FIELD(std::string, over_sprite);
  void start() override;

 protected:
  void press(bool down) override { sp->set(down ? over_sprite : base_sprite); }
};
