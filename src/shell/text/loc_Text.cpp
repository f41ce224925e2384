/*
 * Puts localized texts on labels in a font that suits the language, size and style. A static text
 * finds its id in its object's name and sets itself again when the language number differs from
 * the one it was shown in. A dynamic text gets its id from its owner and may have values filled
 * in. Both choose the font first and then go through `show`, which also updates the anchors that
 * depend on the label.
 */
#include "shell/text/loc_Text.hpp"

#include "shell/text/FontManager.hpp"
#include "shell/text/LocalizationControl.hpp"

REGISTER(loc_Text)
REGISTER(loc_StaticText)
REGISTER(loc_StaticText3d)
REGISTER(loc_DynamicText)

// --- the font ---------------------------------------------------------------------------------------

void loc_Text::chooseFont() {
  if (FontManager::checkNeedsForFontChange(label->face, fontsize, setMouseDecoForEnglish, label->bold,
                                           label->italic)) {
    // There are two sizes of font: 50 and above take "50", while 49 takes "30". A bold label of
    // size 36 that isn't set in MouseDeco gets "Arial30Bold".
    std::string size = fontsize >= 50 ? "50" : "30";
    if (LocalizationControl::self->curlang == "en_EN" && setMouseDecoForEnglish) {
      label->face = FontManager::getBitmapFont("MouseDeco" + size);
      label->spacing = float(spacingXForMouseDeco);
    } else {
      label->face = FontManager::getBitmapFont("Arial" + size + (label->bold ? "Bold" : "") +
                                               (label->italic ? "Italic" : ""));
    }
  }
  // Clears the spacing meant for MouseDeco, which would otherwise stay on the label after a change
  // from English.
  if (LocalizationControl::self && FontManager::isArial(label->face)) label->spacing = 0;
}

void loc_Text::show(std::string text) {
  label->setText(std::move(text));
  for (auto& widget : anchored_to_this_object)
    if (widget) widget->update();
}

// --- texts known by their object's name ---------------------------------------------------------------

void loc_StaticText::initialize() {
  chooseFont();
  curlang_ = LocalizationControl::self->curlang_int;
  show(localized(object->name));
}

void loc_StaticText::frame() {
  auto texts = LocalizationControl::self;
  if (texts && curlang_ != texts->curlang_int) initialize();
}

// --- texts given at run time --------------------------------------------------------------------------

std::string loc_DynamicText::lookUp(const std::string& textid) {
  // The cache doesn't look at the id: once it is filled, other ids and languages still get the
  // first text.
  if (cache_text_for_update && cached_) return *cached_;
  std::string text = localized(textid);
  // Kept before any values are filled in, so that a cached text can still show new ones.
  if (cache_text_for_update) cached_ = text;
  return text;
}

void loc_DynamicText::initialize(const std::string& textid) {
  chooseFont();
  curtextid = curtext = textid;
  if (LocalizationControl::self) {
    curtext = lookUp(textid);
    if (has_vars_in_text && !vars.empty()) curtext = filledIn(curtext, vars);
  }
  show(curtext);
}

void loc_DynamicText::setVars(std::vector<std::string> values) {
  vars = std::move(values);
  has_vars_in_text = true;
}

void loc_DynamicText::clear() {
  curtext.clear();
  show("");
}
