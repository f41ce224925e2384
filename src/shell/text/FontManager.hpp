#pragma once
// The fonts of labels by size and style. English headings have a face of their own.
#include "engine/engine.hpp"

class FontManager : public Component {
 public:
  CLASS(FontManager, Component)
  STATIC(Ref<FontManager>, self);
  FIELD(std::string, ui_arial_30);
  FIELD(std::string, ui_arial_50);
  FIELD(std::string, ui_MouseDeco_50);
  FIELD(std::string, ui_MouseDeco_30);
  FIELD(std::string, ui_arial_30bold);
  FIELD(std::string, ui_arial_50bold);
  FIELD(std::string, ui_arial_30bold_italic);
  FIELD(std::string, ui_arial_50bold_italic);

  /// By type, such as "Arial50Bold" or "MouseDeco30"; empty for an unknown one. The desktop menu knows only
  /// one font, the large plain one.
  static std::string getBitmapFont(std::string_view fonttype);
  /// By code, such as "arial50_bold"; the large plain font for an unknown one.
  static std::string getUIFont(std::string_view fontcode);

  /// Whether a label in this font needs another one for its size and style in the current language.
  static bool checkNeedsForFontChange(std::string_view curfont, int fontsize, bool setMouseDecoForEnglish,
                                      bool isbold, bool isitalic);
  static bool isArial(std::string_view fontname);

  void created() override;

 private:
  static FontManager& instance();
};
