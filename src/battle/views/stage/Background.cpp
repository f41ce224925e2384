/*
 * Holds the scenery's switchable parts and colours, and in a crossroad scene leads on to the
 * battle. There `start` marks the object to be kept, adds the music scene and asks for the battle
 * after a delay. The methods that switch parts pass over those that aren't set.
 */
#include "battle/views/stage/Background.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "shell/Utilities.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(CloudConverter)
REGISTER(GroundDust)
REGISTER(Background)

color CloudConverter::getColor(float ypos) const {
  // Must come first: with no colours, the size less one below would wrap round to a huge number.
  if (colors.empty()) return {};
  // From 0 to 100 with 4 colours, a height of 60 gives 2.4 and so colour 2. The top itself gives
  // 4, which is held at 3; heights below the bottom get colour 0.
  float band = (ypos - bottom) / (top - bottom) * float(colors.size());
  return colors[size_t(Utilities::clamp(band, 0, float(colors.size() - 1)))];
}

void GroundDust::start() {
  auto battle = Main_Battle::self;
  if (!battle || !battle->background) return;
  // Multiplied, so differences between the pictures' own tints remain.
  for (auto* picture : object->all<Visual>()) picture->tint = picture->tint * battle->background->dust;
}

void Background::start() {
  if (sky) sky_startpos = sky->localPos();
  if (perm2_sprites) perm2_sprites->setActive(false);
  if (!scene_crossroad) return;
  world().keep(object);
  loadMusic();
  world().after(this, 1, [this] { loadBattle(); });
}

void Background::loadMusic() {
  auto& mission = LevelManager::activeLevel;
  std::string music = mission && mission->isBossLevel
                          ? "game_music_boss"
                          : "game_music" + std::to_string(Utilities::randomInt(1, 4));
  if (Utilities::isDebug) log("Loading music " + music);
  world().loadScene(music, World::Add);
}

void Background::loadBattle() {
  if (Utilities::isDebug) log("Loading game");
  if (LoadingPanel::self)
    LoadingPanel::self->loadLevel("game");
  else
    world().loadScene("game", World::Background);
}

void Background::frame() {
  if (delete_on_next_frame) world().destroy(object);
}

void Background::showPerm2Sprites() {
  if (perm2_sprites) perm2_sprites->setActive(true);
}

void Background::wakeBoiler() {
  if (awake) awake->setActive(true);
}

void Background::showTowerGround(bool shadow, bool front) {
  if (towershadow) towershadow->setActive(shadow);
  if (frontsegment) frontsegment->setActive(front);
}
