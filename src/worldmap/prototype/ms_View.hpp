/*
 * Gives the views a shared tap test and hooks that do nothing unless overridden. The screen polls
 * its tiles through vUpdate, so that their taps come before its own drag step; buttons and markers
 * poll themselves in frame.
 */
#pragma once
// The views of the prototype map.
#include "engine/draw/sprite.hpp"
#include "worldmap/prototype/ms_Model.hpp"

class ms_View : public Component {
 public:
  CLASS(ms_View, Component)
  Ref<ms_Model> model;

  virtual void initialize(ms_MainScreenLevel*) {}
  virtual void vUpdate() {}
  // Ignored by default: makeView calls it on whatever it spawns, but only zone and mission views
  // move.
  virtual void setPosition(float, float, float) {}

 protected:
  bool wasTapped() const;  ///< the pointer was released on its own box in this frame
};

class ms_MapTileView : public ms_View {
 public:
  CLASS(ms_MapTileView, ms_View)
  STATE(int, index) = 0;  ///< from 1

  void initialize(ms_MainScreenLevel*) override;
  void vUpdate() override;

 private:
  // Held by value, so it lives as long as the tile and needs no makeView.
  ms_MapTileModel tile_;
};

class ms_ButtonView : public ms_View {
 public:
  CLASS(ms_ButtonView, ms_View)
  Event<ms_ButtonView*> onClick;
  void frame() override;
};

class ms_ZoneView : public ms_View {
 public:
  CLASS(ms_ZoneView, ms_View)
  UP(Ref<Sprite>, sprite);
  FIELD(Ref<ms_ButtonView>, closebtn);
  // A copy of the model's index, taken in initialize.
  STATE(int, index) = 0;

  void initialize(ms_MainScreenLevel*) override;
  void setPosition(float x, float y, float z) override { object->setPos({x, y, z}); }
  void closeWindow(ms_ButtonView*);
};

class ms_MissionView : public ms_View {
 public:
  CLASS(ms_MissionView, ms_View)
  UP(Ref<Sprite>, mission);

  void initialize(ms_MainScreenLevel*) override;
  void setPosition(float x, float y, float z) override { object->setPos({x, y, z}); }
  void frame() override;
};
