#include "battle/hud/gui_battleEnemyTooltip.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/shortNumber.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleEnemyTooltip)
REGISTER(gui_battleEnemyTooltipLine)

// --- a column ---------------------------------------------------------------------------------------

float gui_battleEnemyTooltipLine::effectOn(const descr_Enemy& kind) const {
  static const std::map<std::string_view, float descr_Enemy::*> vulnerabilities = {
      {"mc", &descr_Enemy::vulMC}, {"hc", &descr_Enemy::vulHC}, {"ec", &descr_Enemy::vulEC},
      {"sc", &descr_Enemy::vulSC}, {"rc", &descr_Enemy::vulRC}, {"pc", &descr_Enemy::vulPC},
      {"fc", &descr_Enemy::vulFC},
  };
  return kind.*vulnerabilities.at(line);
}

void gui_battleEnemyTooltipLine::load(const descr_Enemy& kind, bool isWorst) {
  showVulnerability(effectOn(kind));
  tile->setActive(isWorst);
  object->setScale(isWorst ? vec2{1, 1} : quiet_scale);
  bool isWeak = std::find(kind.wparray.begin(), kind.wparray.end(), line) != kind.wparray.end();
  weakpoint->setActive(isWeak);
  no_weakpoint->setActive(!isWeak);
}

void gui_battleEnemyTooltipLine::showVulnerability(float value) {
  color tint = value < 0 ? color_red : value > 0 ? color_green : color_gray;
  back->tint = tint;
  for (auto& arrow : {arrow1, arrow2}) {
    arrow->object->setActive(value != 0);
    arrow->object->setScale({1, value > 0 ? -1.f : 1.f});
    arrow->tint = tint;
  }
  percent->setText(value == 0 ? "-" : percentage((value > 0 ? "+" : "") + shortNumber(value * 100)));
}

// --- the card ---------------------------------------------------------------------------------------

void gui_battleEnemyTooltip::loadEnemy(const Ptr<descr_Enemy>& kind) {
  title->initialize("enemy" + kind->name);
  bool inTheSky = kind->isAir || kind->name == "Capsule";
  icon_back->set(inTheSky ? "bg_sky" : "bg_ground");
  shadow->setActive(!inTheSky && !kind->isInfantry);
  icon->set("up_" + kind->name);
  auto& note = kind->additional_description;
  additional_description->object->setActive(!note.empty());
  if (!note.empty()) additional_description->initialize(note);
  title->object->setLocalPos({title->object->localPos().x, note.empty() ? title_heights.y : title_heights.x});
  auto effect = [&](auto& line) { return line->effectOn(*kind); };
  auto worst = std::ranges::max_element(lines, {}, effect);
  for (auto& line : lines) line->load(*kind, line == *worst && effect(line) > 0);
  weakpoints_legend->setActive(!kind->wparray.empty());
}

void gui_battleEnemyTooltip::show() {
  hidden = false;
  clearplace->playForward();
  Main_Battle::self->uicontrol->standAtTower(*object, card->size.x);
  slide(true);
}

void gui_battleEnemyTooltip::hide() {
  if (!hidden) slide(false);
}

void gui_battleEnemyTooltip::slide(bool in) {
  counter = 0;
  tweenposition->finished.add(this, &gui_battleEnemyTooltip::onTweenPosFinished);
  in ? tweenposition->playForward() : tweenposition->playReverse();
}

void gui_battleEnemyTooltip::onTweenPosFinished() {
  if (tweenposition->progress() == 1) {
    counter = 10;
  } else {
    hidden = true;
    clearplace->playReverse();
  }
}

void gui_battleEnemyTooltip::onClick() {
  if (counter > 0) hide();
}

void gui_battleEnemyTooltip::vUpdate() {
  if (!hidden) Main_Battle::self->uicontrol->standAtTower(*object, card->size.x);
  if (counter <= 0) return;
  counter -= world().dt;
  if (counter <= 0 || Main_Battle::self->TUTORIAL_ACTIVE) hide();
}
