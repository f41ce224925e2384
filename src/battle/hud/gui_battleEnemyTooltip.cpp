/*
 * Fills a card with one enemy's picture, texts and vulnerabilities, and slides it in and out of
 * view. The data comes in through loadEnemy, which hands it on to the columns; show and hide only
 * drive the tween. The end of the tween decides what follows: a countdown after sliding in, the
 * hidden flag after sliding out. The countdown, a tap or a tutorial then sends the card away.
 */
#include "battle/hud/gui_battleEnemyTooltip.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/shortNumber.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleEnemyTooltip)
REGISTER(gui_battleEnemyTooltipLine)

// --- a column ---------------------------------------------------------------------------------------

void gui_battleEnemyTooltipLine::load(const descr_Enemy& kind) {
  static const std::map<std::string_view, float descr_Enemy::*> vulnerabilities = {
      {"mc", &descr_Enemy::vulMC}, {"hc", &descr_Enemy::vulHC}, {"ec", &descr_Enemy::vulEC},
      {"sc", &descr_Enemy::vulSC}, {"rc", &descr_Enemy::vulRC}, {"pc", &descr_Enemy::vulPC},
      {"fc", &descr_Enemy::vulFC},
  };
  // The column's key must be one of the seven above, as at() throws on any other.
  showVulnerability(kind.*vulnerabilities.at(line));
  bool isWeak = std::find(kind.wparray.begin(), kind.wparray.end(), line) != kind.wparray.end();
  weakpoint->setActive(isWeak);
  no_weakpoint->setActive(!isWeak);
}

// The sign picks everything: 0.25 gives green, flipped arrows and "+25%", a negative value gives
// red and upright arrows, and zero gives gray, no arrows and a dash.
void gui_battleEnemyTooltipLine::showVulnerability(float value) {
  color tint = value < 0 ? color_red : value > 0 ? color_green : color_gray;
  back->tint = tint;
  for (auto& arrow : {arrow1, arrow2}) {
    arrow->object->setActive(value != 0);
    arrow->object->setScale({1, value > 0 ? -1.f : 1.f});
    arrow->tint = tint;
  }
  percent->setText(value == 0 ? "-" : (value > 0 ? "+" : "") + shortNumber(value * 100) + "%");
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
  for (auto& line : lines) line->load(*kind);
}

void gui_battleEnemyTooltip::show() {
  hidden = false;
  standAtTower();
  slide(true);
}

void gui_battleEnemyTooltip::hide() {
  if (!hidden) slide(false);
}

/// Before her foot, where neither guns nor enemies are, also when the camera looks to a side.
void gui_battleEnemyTooltip::standAtTower() {
  auto& interface = *Main_Battle::self->uicontrol;
  float tower = interface.toInterface({}).x - interface.guicamera->object->pos().x;
  // Half the room that the card leaves in the view: 1000 wide with a card of 600 allows 200 to
  // either side. A card wider than the view gets 0 and stays centred, which also keeps the bounds
  // of the clamp in order.
  float farthest = std::max(0.f, (interface.guicamera->current_rectangle.w - card->size.x) / 2);
  object->setLocalPos({std::clamp(tower, -farthest, farthest), object->localPos().y, 0});
}

void gui_battleEnemyTooltip::slide(bool in) {
  // With no time on the counter, taps and the countdown do nothing until the card has arrived.
  counter = 0;
  tweenposition->finished.add(this, &gui_battleEnemyTooltip::onTweenPosFinished);
  in ? tweenposition->playForward() : tweenposition->playReverse();
}

void gui_battleEnemyTooltip::onTweenPosFinished() {
  if (tweenposition->progress() == 1)
    counter = 10;
  else
    hidden = true;
}

void gui_battleEnemyTooltip::onClick() {
  if (counter > 0) hide();
}

void gui_battleEnemyTooltip::vUpdate() {
  // The hidden flag is set when the card has slid out completely, so it follows the tower during
  // both slides too.
  if (!hidden) standAtTower();
  if (counter <= 0) return;
  counter -= world().dt;
  if (counter <= 0 || Main_Battle::self->TUTORIAL_ACTIVE) hide();
}
