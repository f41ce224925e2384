/*
 * Builds groups of one kind of enemy, from a document entry or straight from a description, and
 * later turns them into enemies on the field. placeUnits spreads a group over the walking band and
 * hands its units to placeUnit, which creates the enemy, finds the point its kind calls for and
 * places it there. Kinds listed in ownStarts choose that point by their own rule; the others take
 * a random height in their band. The borders and zeroPoint are shared by all platoons and read at
 * placing time, so a change reaches only units placed afterwards.
 */
#include "battle/rules/waves/wPlatoon.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(wPlatoon)

Ptr<wPlatoon> wPlatoon::createFromXML(const XMLNode& xml, wAssault* assault) {
  auto kind = Main_Battle::self->getEnemyDescriptionFromName(xml.text("name"));
  if (!kind) xml.fail("there is no enemy '" + xml.text("name") + "'");
  auto platoon = create(kind, assault, xml.number("predelay", -1.f), xml.number("delay", -1.f));
  // Flying kinds come singly: a count in the document is ignored for them.
  if (!kind->isAir) platoon->count = xml.number("count", 1);
  // create has counted the power of one unit, so it is redone for the real count: 4 units of power
  // 2.5 make 10.
  platoon->platoonpower = kind->power * float(platoon->count);
  return platoon;
}

Ptr<wPlatoon> wPlatoon::create(Ptr<descr_Enemy> kind, wAssault* assault, float predelay, float delay) {
  auto platoon = make<wPlatoon>();
  platoon->assault = assault;
  platoon->predelay = predelay;
  platoon->delay = delay;
  platoon->platoonpower = kind->power;
  // Moved last, because the line above still reads the power through this pointer.
  platoon->unit = std::move(kind);
  return platoon;
}

vec2 wPlatoon::getHealthAndArmorOfPlatoon() const {
  return vec2{float(unit->health), float(unit->armor)} * float(count);
}

void wPlatoon::placeUnits(float x, float y) {
  // Count + 1 gaps keep units off both borders: with the original band and 3 units the step is 185
  // / 4 = 46.25, which gives -608.75, -562.5 and -516.25. A y from the caller counts only for a
  // single unit.
  float step = (borderTop - borderBottom) / float(count + 1);
  for (int i = 1; i <= count; ++i) placeUnit(x, count > 1 ? borderBottom + step * float(i) : y);
}

namespace {

/// Where a unit appears, as far as it is known.
struct Start {
  float side;  // -1 left, 1 right
  float x;
  float from, to;  // its band
  float shift;     // by its description
};

float anywhere(float from, float to) { return Utilities::randomNumber(from, to); }
float rightBorder() { return Main_Battle::self->rightBound.x; }

vec2 airplaneStart(const Start& s) {
  auto& battle = *Main_Battle::self;
  // Needs at least two floors: a negative number would wrap to a huge index in size_t.
  auto& topFloor = *battle.towerView->tower_graphics->floors.at(size_t(battle.maximum_floors() - 2));
  return {s.x, topFloor.object->pos().y + 200 + anywhere(-100, 100)};
}
vec2 dropperStart(const Start& s) {
  float floors = float(Main_Battle::self->maximum_floors());
  float y = float(Utilities::randomInt(-150, -20)) + 126 * floors - 516;
  log("CurDropper y " + toText(y) + " floorbase " + toText(126 * floors - 390));
  return {s.x + 150 * s.side, y};
}
vec2 baggerStart(const Start& s) {
  float x = wPlatoon::zeroPoint + (300 + s.shift) * s.side;
  log("Bagger x " + toText(x) + " y 240 zeropoint " + toText(wPlatoon::zeroPoint));
  return {x, 240};
}
vec2 airshipStart(const Start& s) {
  vec2 at = {wPlatoon::zeroPoint + s.shift * s.side, anywhere(s.from, s.to)};
  log("Airship x " + toText(at.x) + " y " + toText(at.y) + " zeropoint " + toText(wPlatoon::zeroPoint));
  return at;
}

/// Kinds that don't simply walk in somewhere within their band.
const std::map<std::string_view, vec2 (*)(const Start&)> ownStarts = {
    {"Parashutist",
     [](auto& s) {
       return vec2{s.side * anywhere(420, rightBorder()), 868};
     }},
    {"Walker_Drop",
     [](auto& s) {
       // The far limit stays between 800 and 1200: a border at 1300 gives 1100, one at 900 gives
       // 800 instead of 700.
       return vec2{s.side * anywhere(500, std::clamp(rightBorder() - 200, 800.f, 1200.f)), 900};
     }},
    {"Capsule",
     [](auto& s) {
       return vec2{s.side * anywhere(650, rightBorder()), 868};
     }},
    {"Artillery",
     [](auto& s) {
       return vec2{s.x, anywhere(s.from + 100, s.to - 150)};
     }},
    {"Wheel",
     [](auto& s) {
       return vec2{s.x, s.from + 20};
     }},
    {"Robo_Zenitka",
     [](auto& s) {
       return vec2{s.x, s.from + 20};
     }},
    {"Walker_Small",
     [](auto& s) {
       return vec2{s.x, anywhere(s.from, s.from + (s.to - s.from) * 0.4f)};
     }},
    {"Walker_Big",
     [](auto& s) {
       return vec2{s.x, s.from + 100};
     }},
    {"Carryhopter",
     [](auto& s) {
       // placeUnit leaves this kind out of the 400 it adds for fliers, so its lift of 350 is added
       // here.
       return vec2{s.x + 200 * s.side, anywhere(s.from + 350, s.to + 350)};
     }},
    {"Airplane", airplaneStart},
    {"AeroDropper", dropperStart},
    {"Boss_Silezia",
     [](auto& s) {
       return vec2{s.x, s.from + 50};
     }},
    {"Boss_Bagger", baggerStart},
    {"Boss_Egg",
     [](auto&) {
       // The same x for either side; only the height follows the camera.
       return vec2{1150, Main_Battle::self->cameramain->top_y_border() + 100};
     }},
    {"Boss_Airship", airshipStart},
};

}  // namespace

void wPlatoon::placeUnit(float x, float y) {
  auto& battle = *Main_Battle::self;
  auto enemy = battle.own(EnemyKinds::make(unit->name));
  enemy->assault = assault;
  enemy->createFromDescription(unit, 0, 0, assault->side);

  Start start;
  start.side = assault->side == "left" ? -1.f : 1.f;
  start.shift = unit->creation_shift_x;
  start.x = (x == noPosition ? zeroPoint : x) * start.side + start.shift;
  bool comesFlying = unit->isAir && unit->name != "Parashutist" && unit->name != "Carryhopter";
  // Subtracting ybot puts the lower edge of the picture, not its origin, into the band. With ybot
  // -40 a walker's original band becomes -615 to -430, and a flier's lies 400 higher, at -215 to
  // -30.
  float height = (comesFlying ? 400.f : 0.f) - enemy->view->ybot;
  start.from = borderBottom + height;
  start.to = (Constants::TESTALLGROUNDTOONEY ? borderBottom : borderTop) + height;

  auto own = ownStarts.find(unit->name);
  vec2 at = own == ownStarts.end() ? vec2{start.x, anywhere(start.from, start.to)} : own->second(start);
  // A given y replaces the height found above, but x still comes from the kind's rule, which may
  // ignore the x that was passed in.
  enemy->placeEnemy(at.x, y == noPosition ? at.y : y);
  enemy->calculateSpeed();
  battle.sortZDepthEnemies(true);
  battle.uicontrol->addEnemyToTooltip(unit);
}
