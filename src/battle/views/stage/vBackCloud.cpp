#include "battle/views/stage/vBackCloud.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/Background.hpp"
#include "shell/Utilities.hpp"

REGISTER(vBackCloud)

void vBackCloud::start() {
  speed = Utilities::randomNumber(10, 30);
  if (isReplacement) return;
  takeRange();
  setColor(cloudconverter->getColor(object->pos().y));
  sprite->set("carrcloud_" + std::to_string(Utilities::randomInt(1, 5)));
}

void vBackCloud::takeRange() {
  xstart = cloudconverter->xleft;
  xend = cloudconverter->xright;
}

void vBackCloud::setColor(color tint) { sprite->tint = tint; }

float vBackCloud::halfWidth() const { return sprite->extent().x * std::abs(sprite->object->scale().x) / 2; }

void vBackCloud::frame() {
  if (world().scene != "game" && world().scene != "game_with_fon") return;
  if (cloudconverter->xleft != xstart) takeRange();
  if (!GameControl_battle::inGame()) return;
  vec3 at = object->localPos();
  object->setLocalPos({at.x + speed * world().dt, at.y, at.z});
  leftside = object->pos().x - halfWidth();
  if (leftside >= xend) createNewCloudAndDispose();
}

void vBackCloud::createNewCloudAndDispose() {
  auto cloud = Main_Battle::self->prefabs->createView("backCloud", object->parent())->get<vBackCloud>();
  cloud->isReplacement = true;
  cloud->cloudconverter = cloudconverter;
  cloud->takeRange();
  cloud->sprite->set("carrcloud_" + std::to_string(Utilities::randomInt(1, 4)));
  vec2 scale = cloud->sprite->object->scale();
  if (Utilities::randBool()) cloud->sprite->object->setScale({-scale.x, scale.y});
  vec3 at = object->localPos();
  cloud->object->setLocalPos({xstart - cloud->halfWidth(), at.y, at.z});
  cloud->setColor(sprite->tint);
  world().destroy(object);
}
