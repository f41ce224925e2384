/*
 * Brings one speaker's portrait and name plate in and out, and works out where the bubbles beside
 * it begin. A table gives each known character the distance of the mouth and whether the voice
 * comes by radio. The caller sets character first; enter then picks the picture, measures it and
 * stores both edges.
 */
#include "guidance/dialogs/dialog_Speaker.hpp"

#include "shell/sound/SoundManager.hpp"

REGISTER(dialog_Speaker)

namespace {

struct Portrait {
  std::string_view character;
  float mouth;
  bool onRadio = false;
};

constexpr Portrait portraits[] = {
    {"abby", 109},        {"lord", 109}, {"nataly", 109},         {"elizabeth", 84},
    {"victor", 84},       {"vor", 66},   {"darklord", 115, true}, {"darkgeneral", 150, true},
    {"darklady", 0, true}};

const Portrait* portraitOf(std::string_view character) {
  auto* found = std::ranges::find(portraits, character, &Portrait::character);
  return found == std::end(portraits) ? nullptr : found;
}

}  // namespace

float dialog_Speaker::getCharacterMouthDiff(std::string_view character) {
  auto* portrait = portraitOf(character);
  return portrait ? portrait->mouth : 0;
}

void dialog_Speaker::created() {
  faceTween->setProgress(0);
  nameTween->setProgress(0);
}

/// Somebody unknown keeps the picture that was there.
void dialog_Speaker::setCharacterIconByName() {
  auto* portrait = portraitOf(character);
  radio->setActive(portrait && portrait->onRadio);
  if (!portrait) return;
  face->set(character + "_large");
  face->tint = portrait->onRadio ? radio_tint : color{};
  if (portrait->onRadio) SoundManager::playDialogRadioPshhh();
}

void dialog_Speaker::enter() {
  name->initialize(character);
  setCharacterIconByName();
  // The picture must be set by now, for its width counts. With side -1, the tween ending at x
  // -600, a width of 300 and a mouth at 109, edge is -300 and top_edge -409.
  float inwards = float(-side), width = face->natural().x * face->object->scale().x;
  edge = faceTween->to.x + inwards * width;
  top_edge = edge - inwards * getCharacterMouthDiff(character);
  auto& plate = *nameTween->object;
  plate.setLocalPos({faceTween->to.x + inwards * std::trunc(width / 2), plate.localPos().y, 0});
  nameTween->playForward();
  faceTween->playForward();
}

void dialog_Speaker::leave() {
  nameTween->playReverse();
  faceTween->playReverse();
}
