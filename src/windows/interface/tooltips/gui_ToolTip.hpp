#pragma once
// Small panels that pop up beside what was tapped. The city's interface makes them.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "windows/interface/Pin.hpp"

class loc_DynamicText;

class gui_ToolTip : public Component {
 public:
  CLASS(gui_ToolTip, Component)
  FIELD(Ref<loc_DynamicText>, loc_maintext);
  FIELD(Ref<Label>, text);
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Visual>, boundsback);  ///< what is kept on the screen
  UP(Ref<TweenScale>, scaletween);
  FIELD(std::vector<Ref<Label>>, column);  ///< texts one below the other; the back fits itself around them
  FIELD(vec2, padding) = {36, 28};
  STATE(bool, TUTORIAL_CLOSE) = false;  ///< a tutorial keeps it open
  STATE(bool, deleteOnHide) = false;
  STATE(bool, shown) = false;
  Ref<Panel> bounds_panel;

  virtual void showToolTip(vec3 point, const std::string& textid, Panel*);
  virtual void showToolTipWithParameter(vec3 point, const std::string& textid, Panel*,
                                        std::vector<std::string> parameters);
  virtual void showToolTip(vec3 point, const std::string& plain);
  /// The nearest place to `point` at which it can be seen whole.
  virtual vec3 locate(vec3 point) const;
  virtual vec3 locateToCamBounds(vec3 point) const;
  virtual void show();
  virtual void hide();
  virtual void close();
  virtual void onShow();
  virtual void deleteOnFinish();
  void debugLocalCenter() const;

  /// From now on it moves with this object, whichever camera draws that.
  void pinTo(Object* ground);
  void lateFrame() override;

 protected:
  void popUpAt(vec3 point);

 private:
  void fitBack();
  Rect boxAt(vec3 point, const Visual&) const;
  Pin pin_;
};

/// Somebody's remark.
class gui_ToolTipCharacter : public gui_ToolTip {
 public:
  CLASS(gui_ToolTipCharacter, gui_ToolTip)
};

class gui_ToolTipTech : public gui_ToolTip {
 public:
  CLASS(gui_ToolTipTech, gui_ToolTip)
  FIELD(Ref<loc_DynamicText>, title);

  using gui_ToolTip::showToolTip;
  void showToolTip(vec3 point, const std::string& textid, Panel*, const std::string& titleid);
};

/// What a factory makes.
class gui_ToolTipFactory : public gui_ToolTip {
 public:
  CLASS(gui_ToolTipFactory, gui_ToolTip)
  FIELD(Ref<Sprite>, detail_sprite);

  void showFactoryToolTip(vec3 point, Panel*, const std::string& sprite);
};

/// A big part and the gun that it is for.
class gui_ToolTipSpecItem : public gui_ToolTip {
 public:
  CLASS(gui_ToolTipSpecItem, gui_ToolTip)
  FIELD(Ref<Object>, turret_container);
  FIELD(Ref<Label>, descrtext);

  /// A gun that isn't `opened` yet is a shadow.
  void showDetailSpecTooltip(vec3 point, const std::string& name, const std::string& description, Panel*,
                             int cannonid, bool opened);
};
