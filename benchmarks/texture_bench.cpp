// How much video memory the game holds on its way from the menu through ten late battles.
#include <benchmark/benchmark.h>

#include <thread>

#include "battle/rules/LevelDecriptor.hpp"
#include "battle/views/stage/Background.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/sdl_surface.hpp"
#include "engine/platform/script.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/missions/LevelManager.hpp"

namespace {

/// Plays on a tiny picture: what is held doesn't depend on its size.
class WatchedGame {
 public:
  WatchedGame() {
    world().reset();
    // The camera's size is global: it follows the tiny surface while this object lives, and the
    // destructor puts 1280 x 720 back.
    Camera::pixels = surface_.pixels();
    library().clear();
    library().loadFolder(Files::content() + "/scenes");
    world().ready = [this](std::string_view scene) { return surface_.prepare(*world().tmpl(scene)); };
    theLog().quiet = true;
    Script::run("bench",
                "data new\nplatform pc\nforget\nscene VeryFirstScene\nwait-for consent/ok\ntap consent/ok");
  }
  ~WatchedGame() {
    world().reset();
    Camera::pixels = {1280, 720};
    theLog().quiet = false;
  }

  /// The most megabytes in the first seconds of the scene.
  double in(std::string_view scene) {
    // Gives the game up to 5000 frames to change scenes. If the scene is already the current one,
    // measuring starts at once.
    for (int i = 0; i < 5000 && world().scene != scene; ++i) frame();
    if (world().scene != scene) throw std::runtime_error("the game doesn't get to " + std::string(scene));
    size_t most = 0;
    // Keeps the peak of 240 frames, not the last value, so textures held only for a while count as
    // well.
    for (int i = 0; i < 240; ++i) most = std::max(most, frame());
    return double(most) / 1e6;
  }

 private:
  size_t frame() {
    // Gives loading real time to proceed; without the pause the 5000 frames of the wait could be
    // used up too soon.
    if (world().loading()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    world().step();
    surface_.drawPicture();
    return surface_.textureBytes();
  }
  // These three are built in this order, each from the one before, and destroyed in reverse; don't
  // reorder them.
  Owned<SDL_Surface, SDL_FreeSurface> memory_{
      SDL_CreateRGBSurfaceWithFormat(0, 64, 36, 32, SDL_PIXELFORMAT_ARGB8888)};
  Owned<SDL_Renderer, SDL_DestroyRenderer> renderer_{SDL_CreateSoftwareRenderer(memory_.get())};
  SdlSurface surface_{renderer_.get()};
};

// Sets the last story mission of the zone as the active level before the loading starts. A zone
// number out of range throws.
void goToBattle(size_t zoneNumber) {
  auto& zone = *GameEnter::self->zones.at(zoneNumber);
  auto mission = LevelManager::activeLevel =
      LevelManager::getLevelDescriptor(zone, *zone.storymissions.back());
  LoadingPanel::self->loadLevel("fon" + toText(mission->mission_environment));
}

// Needs a battle on the stage, since the first Background is used without a check.
void goHome() {
  LevelManager::activeLevel = nullptr;
  world().destroy(world().first<Background>()->object);
  LoadingPanel::self->loadLevel("GameToMainMenu");
}

/// In megabytes. The first and the tenth battle are the same, those between lie in other lands.
void Textures(benchmark::State& state) {
  for (auto _ : state) {
    WatchedGame game;
    state.counters["menu"] = game.in("mainmenu_pc");
    Script::run("bench", "tap play\nwait 40\ntap slot1/card");
    state.counters["city"] = game.in("zone1");
    zn_ScreensControl::self->showGlobalMap();
    // The map opens within the city's scene, so there is no change of scene to wait for.
    state.counters["map"] = game.in("zone1");
    for (size_t battle = 1; battle <= 10; ++battle) {
      // Battles 2 to 9 take zones 4 to 11 by index, so there must be at least twelve zones.
      goToBattle(battle == 1 || battle == 10 ? GameEnter::self->zones.size() - 1 : battle + 2);
      // Battles 2 to 10 write to the same counter, so only the tenth remains; city_after likewise
      // keeps the last return.
      state.counters[battle == 1 ? "battle_1" : "battle_10"] = game.in("game");
      goHome();
      state.counters["city_after"] = game.in("zone1");
    }
  }
}
BENCHMARK(Textures)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
