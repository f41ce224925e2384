/*
 * Writes into two labels and appears or vanishes by moving its object, which stays active all the
 * while.
 */
#pragma once
// Two lines of information for developers. No scene uses it today.
#include "engine/draw/label.hpp"
#include "shell/input/MouseInteractive.hpp"

class DebugInfoWindow : public Component {
 public:
  CLASS(DebugInfoWindow, Component)
  STATIC(Ref<DebugInfoWindow>, self);
  FIELD(Ref<Label>, datetime);
  FIELD(Ref<Label>, secondtext);
  FIELD(Ref<MouseInteractiveColls>, closebtn);

  void setMainText(std::string text) { datetime->setText(std::move(text)); }
  void setSecondText(std::string text) { secondtext->setText(std::move(text)); }
  void show() { object->setPos({0, 0, -5}); }
  // The parameter fits the button's click handler, and its default lets other code close the
  // window without a sender.
  void close(MouseInteractive* = nullptr) { object->setPos({4000, 0, 0}); }

  void created() override { self = this; }
  void start() override { closebtn->onClick.add(this, &DebugInfoWindow::close); }
};
