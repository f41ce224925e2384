/*
 * Turns a label's font type or code into a font name held by the one FontManager, which is spawned
 * on first use if no scene has brought it. getBitmapFont translates a type to a code and getUIFont
 * reads the matching field. checkNeedsForFontChange works apart from these fields, on fixed names
 * that end in _dynamic.
 */
#include "shell/text/FontManager.hpp"

#include "shell/menu/MainMenuController.hpp"
#include "shell/start/Kept.hpp"
#include "shell/text/LocalizationControl.hpp"

REGISTER(FontManager)

void FontManager::created() {
  if (keepFirst(self, this)) object->name = "FontManager";
}

FontManager& FontManager::instance() {
  // The return below relies on created() having run during the spawn, since that is where
  // keepFirst sets self.
  if (!self) world().spawn("FontManager");
  return *self;
}

std::string FontManager::getBitmapFont(std::string_view fonttype) {
  // This comes before the lookup, so in that menu even an unknown type gets a font instead of an
  // empty name.
  if (MainMenuController::self) return getUIFont("arial50");
  static const std::map<std::string_view, const char*> codes = {{"Arial30", "arial30"},
                                                                {"Arial50", "arial50"},
                                                                {"Arial30Bold", "arial30_bold"},
                                                                {"Arial50Bold", "arial50_bold"},
                                                                {"Arial30BoldItalic", "arial30_bi"},
                                                                {"Arial50BoldItalic", "arial50_bi"},
                                                                {"Arial30Italic", "arial30_italic"},
                                                                {"Arial50Italic", "arial50_italic"},
                                                                {"MouseDeco30", "mousedeco30"},
                                                                {"MouseDeco50", "mousedeco50"}};
  auto code = codes.find(fonttype);
  return code == codes.end() ? "" : getUIFont(code->second);
}

std::string FontManager::getUIFont(std::string_view code) {
  auto& fonts = instance();
  if (code == "arial30") return fonts.ui_arial_30;
  if (code == "arial30_bold") return fonts.ui_arial_30bold;
  // Plain italic has no field of its own and shares the bold italic one, here and at size 50.
  if (code == "arial30_bi" || code == "arial30_italic") return fonts.ui_arial_30bold_italic;
  if (code == "arial50_bold") return fonts.ui_arial_50bold;
  if (code == "arial50_bi" || code == "arial50_italic") return fonts.ui_arial_50bold_italic;
  if (code == "mousedeco30") return fonts.ui_MouseDeco_30;
  if (code == "mousedeco50") return fonts.ui_MouseDeco_50;
  // "arial50" has no test above and arrives here together with the unknown codes.
  return fonts.ui_arial_50;
}

bool FontManager::isArial(std::string_view name) {
  // Tests by exclusion, so an empty or unknown name counts as Arial too.
  return name != instance().ui_MouseDeco_30 && name != instance().ui_MouseDeco_50;
}

bool FontManager::checkNeedsForFontChange(std::string_view curfont, int fontsize, bool setMouseDecoForEnglish,
                                          bool isbold, bool isitalic) {
  auto texts = LocalizationControl::self;
  // Without the texts the language is unknown, so the label keeps its font.
  if (!texts) return false;
  // Only two sizes exist: 49 still takes the 30 font, 50 takes the large one.
  bool large = fontsize >= 50;
  if (texts->curlang == "en_EN" && setMouseDecoForEnglish)
    return curfont != (large ? "mousedeco50_dynamic" : "mousedeco30_dynamic");
  // Italic wins over bold. Size 32 in bold expects "arial30_bold_dynamic", while italic, bold or
  // not, expects "arial30_bolditalic_dynamic".
  std::string style = isitalic ? "_bolditalic" : isbold ? "_bold" : "";
  return curfont != (large ? "arial50" : "arial30") + style + "_dynamic";
}
