#pragma once
// Labels that show texts of the game in the current language.
#include "engine/draw/label.hpp"
#include "engine/ui/layout.hpp"

/// The label with the font that its size, style and the language call for.
class loc_Text : public Component {
 public:
  CLASS(loc_Text, Component)
  UP(Ref<Label>, label);
  FIELD(std::vector<Ref<Anchor>>, anchored_to_this_object);  ///< placed anew after each change of the text
  FIELD(bool, setMouseDecoForEnglish) = true;                ///< English is set in the headings' face
  FIELD(int, fontsize) = 50;                                 ///< its class: large from 50, else small
  FIELD(int, spacingXForMouseDeco) = 0;                      ///< between letters of the headings' face

 protected:
  void show(std::string text);
  virtual void chooseFont();
};

/// The object's name is the text's id.
class loc_StaticText : public loc_Text {
 public:
  CLASS(loc_StaticText, loc_Text)
  void initialize();
  void onEnable() override { frame(); }
  void frame() override;

 private:
  std::optional<uint32_t> curlang_;  // of the text shown
};

/// A text that stands in the world and keeps its font. No scene has one today.
class loc_StaticText3d : public loc_StaticText {
 public:
  CLASS(loc_StaticText3d, loc_StaticText)

 protected:
  void chooseFont() override {}
};

/// Its owner says what it shows, and again after a change of the language.
class loc_DynamicText : public loc_Text {
 public:
  CLASS(loc_DynamicText, loc_Text)
  FIELD(bool,
        cache_text_for_update) = false;  ///< the text is looked up once, for labels that change every frame
  STATE(bool, has_vars_in_text) = false;
  STATE(std::string, curtextid);
  STATE(std::string, curtext);
  STATE(std::vector<std::string>, vars);

  void initialize(const std::string& textid);
  /// Values for the places marked ### in this and all later texts, in their order.
  void setVars(std::vector<std::string> values);
  void say(const std::string& textid, std::vector<std::string> values) {
    setVars(std::move(values));
    initialize(textid);
  }
  void setColor(color c) { label->tint = c; }
  void clear();

 private:
  std::string lookUp(const std::string& textid);
  std::optional<std::string> cached_;
};
