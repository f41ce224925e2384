#pragma once
// A drop-down list of window sizes or languages.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/platform/display.hpp"

class MainMenuOptions;
class MainMenuOptionsVariant;
class gui_windOptions;
class loc_DynamicText;

class MainMenuOptionsPopup : public Component {
 public:
  CLASS(MainMenuOptionsPopup, Component)
  FIELD(Ref<Sprite>, bg);
  FIELD(Ref<TweenScale>, tween_scale);   ///< opens the list, and back
  FIELD(Ref<loc_DynamicText>, current);  ///< the field with the present choice
  FIELD(Ref<Object>, parent_for_variants);
  STATE(Ref<MainMenuOptions>, options);  ///< whose list it is; one of the two is none
  STATE(Ref<gui_windOptions>, options_city);
  STATE(std::vector<Ref<MainMenuOptionsVariant>>, variants);
  STATE(bool, shown) = false;

  void initialize(MainMenuOptions*, gui_windOptions*);
  /// Where rows from this template go; before any is added.
  void setRows(const Template* prefab, vec3 first, float height);
  Ref<MainMenuOptionsVariant> addRow();
  void addVariant(MainMenuOptionsVariant*);
  void loadLanguages();
  void show();
  void hide();
  void setAllVariantsToInactive();
  void setNewResolution(DisplayMode);
  void fitBackground();  ///< to the rows that there are

  void created() override;

 private:
  const Template* prefab_ = nullptr;
  vec3 firstRow_;
  float rowHeight_ = 0;
  vec3 top_;  // the middle of the background's upper edge
};

/// One row.
class MainMenuOptionsVariant : public Component {
 public:
  CLASS(MainMenuOptionsVariant, Component)
  FIELD(Ref<loc_DynamicText>, text);
  FIELD(Ref<Sprite>, variant_button);
  FIELD(color, color_active);
  FIELD(color, color_usual);
  DisplayMode curresolution;
  STATE(uint32_t, parameter_uint) = 0;  ///< the number of a language
  STATE(Ref<MainMenuOptionsPopup>, popup);
  STATE(bool, isActiveVariant) = false;
  STATE(std::string, type);  ///< "resolution" or "language"

  void initialize(MainMenuOptionsPopup* list) { popup = list; }
  void setLocalPosition(float x, float y, float z) { object->setLocalPos({x, y, z}); }
  void loadResolution(DisplayMode, bool isActive);
  void loadLanguage(uint32_t number, bool isActive);
  void setVariantAsActive() { mark(true); }
  void setVaiantAsInactive() { mark(false); }
  void onClick();
  ACTION(onClick)
  void frame() override;

 private:
  void mark(bool active);
  void choose();
};

/// "1920x1080"
std::string sizeText(DisplayMode);
