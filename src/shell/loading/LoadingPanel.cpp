/*
 * Shows a picture while a scene loads in the background and takes it away afterwards. loadLevel
 * starts the load and sets ddd; frame waits for the world to finish, then starts a fade, and
 * hideLoadingPanel switches the panel off once the screen is covered. While panelRemoving is
 * false, frame goes on placing the signs and leaves ddd set.
 */
#include "shell/loading/LoadingPanel.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "engine/platform/display.hpp"
#include "shell/loading/FadeInOutScreen.hpp"
#include "shell/loading/loadingBackCloud.hpp"
#include "shell/start/Kept.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(LoadingPanel)

static constexpr const char* wayHome = "GameToMainMenu";

static bool isBackground(std::string_view scene) { return scene.find("fon") != scene.npos; }

void LoadingPanel::created() {
  if (!keepFirst(self, this)) return;
  object->setActive(false);
  object->setPos({0, 0, -5});
  panelRemoving = true;
}

void LoadingPanel::loadLevel(const std::string& level, const std::string& prevlevel) {
  Display::keepAwake(true);
  world().loadScene(level, World::Background);
  object->setActive(true);
  ddd = true;
  placeTexts();
  choosePicture(level, prevlevel);
  panelRemoving = level.find("zone") == level.npos;  // the city lets the panel go itself
}

void LoadingPanel::choosePicture(const std::string& level, const std::string& prevlevel) {
  bool toBattle = isBackground(level) || level == "game";
  // Battle wins over home: going from "GameToMainMenu" to "game" shows the fall, not the rise.
  bool home = !toBattle && (level == wayHome || prevlevel == wayHome);
  loading_2_bg->setActive(!toBattle && !home);
  loading_towerfall->setActive(toBattle);
  loading_towerup->setActive(home);
  // Environment 3 picks the sprite "bg_3". With no active mission the background keeps the sprite
  // it had.
  if (auto mission = LevelManager::activeLevel; mission && (toBattle || home))
    (toBattle ? tower_fall_background : tower_up_background)
        ->set("bg_" + std::to_string(mission->mission_environment));
}

void LoadingPanel::placeTexts() {
  auto anchor = world().tagged("LoadingPanelAnchor");
  if (!anchor) return;
  vec3 at = anchor->pos();
  auto place = [](Object* text, float x, float y) {
    if (text) text->setPos({x, y, text->pos().z});
  };
  place(loading_text_fall, at.x - 48, at.y + 68);
  place(loading_text_up, at.x - 48, at.y + 68);
  place(loading_gears_black, at.x - 6, at.y + 15);
}

void LoadingPanel::frame() {
  // Clouds of the fall get direction 1 and move up past her; those of the rise get -1 and move
  // down.
  if (loading_towerfall->active()) renewClouds(clouds, towerfall_transform, 1);
  if (loading_towerup->active()) renewClouds(clouds_up, towerup_transform, -1);
  if (!ddd || world().loading()) return;
  placeTexts();
  if (!panelRemoving) return;

  // Backgrounds and the way home load the next scene themselves, and the panel stays.
  const std::string& scene = world().scene;
  if (!isBackground(scene) && scene != wayHome) {
    if (scene != "game") Display::keepAwake(false);
    if (!FadeInOutScreen::showFadeInOutWithAction(0.6f, this, &LoadingPanel::hideLoadingPanel))
      object->setActive(false);
  }
  // Cleared as soon as the fade has been asked for, so that hideLoadingPanel can take a ddd that
  // is set again as the sign of a newer load.
  ddd = false;
}

void LoadingPanel::renewClouds(std::vector<Ref<Object>>& list, Object* parent, int direction) {
  // The index stands still after a replacement, because erase moves the next cloud into its place.
  // The fresh cloud joins the end with onDelete still false, so the loop passes over it and ends.
  for (size_t i = 0; i < list.size();) {
    auto old = list[i]->get<loadingBackCloud>();
    if (!old->onDelete) {
      ++i;
      continue;
    }
    auto fresh = world().spawn(backCloudPrefab, parent);
    auto cloud = fresh->get<loadingBackCloud>();
    // Set before initializeNewCloud, which uses the direction to pick the side where the cloud
    // waits.
    cloud->speed_mult = direction;
    cloud->initializeNewCloud(old->xstart, old->thiscolor);
    world().destroy(list[i]);
    list.erase(list.begin() + long(i));
    list.push_back(fresh);
  }
}

void LoadingPanel::hideLoadingPanel() {
  // Comes before the early return: otherwise the handler would stay in onFadeIn and run again at
  // the next fade.
  FadeInOutScreen::covered(this, &LoadingPanel::hideLoadingPanel);
  if (ddd) return;  // the next load has begun meanwhile
  world().destroy(LoadingGearFromBlackScreen);
  object->setActive(false);
}
