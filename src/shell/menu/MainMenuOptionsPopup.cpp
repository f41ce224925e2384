/*
 * Builds a drop-down list and handles the choice of a row. initialize and setRows come first, then
 * addRow makes rows that loadResolution or loadLanguage fill, and fitBackground adapts the
 * background to their number. A click on a row sends a size through the list to the desktop's
 * options, or a language to LocalizationControl, and then moves the mark. The row's type string
 * decides between the two.
 */
#include "shell/menu/MainMenuOptionsPopup.hpp"

#include "shell/menu/MainMenuOptions.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/common/gui_windOptions.hpp"

REGISTER(MainMenuOptionsPopup)
REGISTER(MainMenuOptionsVariant)

std::string sizeText(DisplayMode mode) {
  return std::to_string(mode.width) + "x" + std::to_string(mode.height);
}

// --- the list -----------------------------------------------------------------------------------------

void MainMenuOptionsPopup::created() {
  Rect box = bg->box();
  vec3 at = bg->object->localPos();
  // Remembers the upper edge as it is before any fitting, so that fitBackground can let the list
  // grow downwards from it.
  top_ = {at.x, at.y + box.y + box.h, at.z};
}

void MainMenuOptionsPopup::initialize(MainMenuOptions* desktop, gui_windOptions* city) {
  options = desktop;
  options_city = city;
}

void MainMenuOptionsPopup::setRows(const Template* prefab, vec3 first, float height) {
  prefab_ = prefab;
  firstRow_ = first;
  rowHeight_ = height;
}

Ref<MainMenuOptionsVariant> MainMenuOptionsPopup::addRow() {
  auto row = world().spawn(prefab_, parent_for_variants)->get<MainMenuOptionsVariant>();
  // The row isn't in variants yet, so the size is the number of rows above it. With a first y of
  // -40 and a height of 42, the third row lies at -40 - 84 = -124.
  row->setLocalPosition(firstRow_.x, firstRow_.y - rowHeight_ * float(variants.size()), firstRow_.z);
  row->initialize(this);
  addVariant(row);
  return row;
}

void MainMenuOptionsPopup::addVariant(MainMenuOptionsVariant* row) { variants.push_back(row); }

void MainMenuOptionsPopup::loadLanguages() {
  auto texts = LocalizationControl::self;
  // Without LocalizationControl the rows are still made, with 0 as the chosen number and the
  // heading left alone.
  uint32_t chosen = texts ? texts->getIntLang() : 0;
  if (texts) current->initialize("stLanguage");
  for (auto& language : languages)
    if (language.offered) addRow()->loadLanguage(language.number, language.number == chosen);
  fitBackground();
}

void MainMenuOptionsPopup::fitBackground() {
  bg->size.y = rowHeight_ * float(variants.size()) + 30;
  // Read after the size has changed, because the new height decides the position. Three rows of 42
  // make a height of 156; if the box is centred on its object and the upper edge is at 150, the
  // object goes to 72.
  Rect box = bg->box();
  bg->object->setLocalPos({top_.x, top_.y - box.y - box.h, top_.z});
}

void MainMenuOptionsPopup::show() {
  shown = true;
  tween_scale->playForward();
}
void MainMenuOptionsPopup::hide() {
  shown = false;
  tween_scale->playReverse();
}

void MainMenuOptionsPopup::setAllVariantsToInactive() {
  for (auto& row : variants) row->setVaiantAsInactive();
}

void MainMenuOptionsPopup::setNewResolution(DisplayMode chosen) {
  // A list made for the city has no desktop options, and a size chosen in it is not passed on.
  if (options) options->setNewResolution(chosen);
}

// --- a row --------------------------------------------------------------------------------------------

void MainMenuOptionsVariant::mark(bool active) {
  isActiveVariant = active;
  variant_button->tint = active ? color_active : color_usual;
}

void MainMenuOptionsVariant::loadResolution(DisplayMode mode, bool isActive) {
  type = "resolution";
  curresolution = mode;
  object->name = sizeText(mode);
  text->initialize(object->name);
  mark(isActive);
}

void MainMenuOptionsVariant::loadLanguage(uint32_t number, bool isActive) {
  type = "language";
  parameter_uint = number;
  object->name = LocalizationControl::getLangNameByInt(number);
  text->initialize(LocalizationControl::self ? LocalizationControl::self->getLanguageName(number)
                                             : "NoLocControl");
  mark(isActive);
}

/// The language may be changed elsewhere, too: testers have flags for it.
void MainMenuOptionsVariant::frame() {
  auto texts = LocalizationControl::self;
  if (type != "language" || !texts) return;
  bool isChosen = parameter_uint == texts->getIntLang();
  // When the language changes from 2 to 5, row 2 loses its mark and row 5 gains one, each in its
  // own frame. The row that gains the mark also renews the heading; the remaining rows stop here.
  if (isChosen == isActiveVariant) return;
  mark(isChosen);
  if (isChosen) popup->current->initialize("stLanguage");
}

void MainMenuOptionsVariant::onClick() {
  // A click on the row already chosen just closes the list, without setting the size or language
  // again.
  if (!isActiveVariant) choose();
  popup->hide();
}

void MainMenuOptionsVariant::choose() {
  if (type == "resolution") {
    popup->setNewResolution(curresolution);
    popup->current->initialize(sizeText(curresolution));
  } else {
    auto texts = LocalizationControl::self;
    // Leaves the marks as they were, since no language was changed; onClick still closes the list.
    if (!texts) return;
    texts->setNewLanguage(LocalizationControl::getLangNameByInt(parameter_uint));
    popup->current->initialize("stLanguage");
  }
  // Clears this row too, so its own mark has to be set afterwards.
  popup->setAllVariantsToInactive();
  setVariantAsActive();
}
