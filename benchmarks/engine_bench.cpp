// What the engine costs beside the bare calls underneath, measured in the same run.
#include <benchmark/benchmark.h>

#include <chrono>
#include <pugixml.hpp>
#include <random>

#include "engine/draw/camera.hpp"
#include "engine/draw/screen.hpp"
#include "engine/draw/sdl_surface.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

namespace {

// Runs the work once and returns its wall time in seconds; the steady clock never jumps back, so
// the difference can't be negative.
double secondsFor(auto&& work) {
  auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Leaves nothing of an earlier benchmark behind: the world goes first, then the library is
// refilled from this one text. Call it before spawning by name.
void fresh(std::string_view scene) {
  world().reset();
  library().clear();
  library().add("bench.scene", scene);
  library().build();
}

/// Hands everything on and remembers it, so that the same triangles can be drawn again without the engine.
class Recorder : public Surface {
 public:
  explicit Recorder(Surface& to) : to_(to) {}
  vec2 pixels() const override { return to_.pixels(); }
  // Stores a copy of the batch and draws nothing, so recording adds no work to the renderer; the
  // wrapped surface only lends its size.
  void draw(const Batch& batch) override { batches.push_back(batch); }
  std::vector<Batch> batches;

 private:
  Surface& to_;
};

/// Sprites of 40 units, tinted and turned. `times_raw` compares with SDL_RenderGeometry of the same
/// triangles.
void DrawSprites(benchmark::State& state) {
  fresh("template eye +Camera 0 0\ntemplate spark +Sprite 40x40 0 tint=ffcc99e6 sprite=white\n");
  // Declared before the renderer, which draws into its pixels, so that it is destroyed after it.
  Owned<SDL_Surface, SDL_FreeSurface> memory(
      SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888));
  Owned<SDL_Renderer, SDL_DestroyRenderer> renderer(SDL_CreateSoftwareRenderer(memory.get()));
  SdlSurface surface(renderer.get());
  world().spawn("eye");
  // The fixed seed gives the same places and angles in each run, which keeps runs comparable.
  std::minstd_rand random(1);
  for (int i = 0; i < state.range(0); ++i) {
    auto o = world().spawn("spark");
    // x runs from -1200 to 1199 and y from -700 to 699. The 97 depths repeat, so with 1000 sprites
    // each depth is shared by ten or eleven.
    o->setPos({float(random() % 2400) - 1200, float(random() % 1400) - 700, float(i % 97)});
    o->setAngle(float(random() % 360));
  }
  // The world is stepped only here; the loop draws the same still scene again and again.
  world().step();
  double engine = 0, raw = 0;
  for (auto _ : state) {
    // Recording happens outside both timed parts, so the copying of batches is charged to neither.
    Recorder recorded(surface);
    drawWorld(recorded);
    double took = secondsFor([&] {
      drawWorld(surface);
      // SDL may queue its render commands; without the flush the time could cover the queueing and
      // leave out the drawing.
      SDL_RenderFlush(renderer.get());
    });
    state.SetIterationTime(took);
    engine += took;
    // Replays the recorded batches through the same surface, so the ratio shows what drawWorld
    // adds by producing them: 3 ms against 2 ms gives 1.5.
    raw += secondsFor([&] {
      for (auto& batch : recorded.batches) surface.draw(batch);
      SDL_RenderFlush(renderer.get());
    });
  }
  state.counters["times_raw"] = engine / raw;
}
// With manual time only the engine's part is reported, not the recording or the replay.
BENCHMARK(DrawSprites)->Arg(1000)->Arg(5000)->UseManualTime()->Unit(benchmark::kMillisecond)->MinTime(0.2);

class Mover : public Component {
 public:
  CLASS(Mover, Component)
  FIELD(float, speed) = 1;
  // The speed is in units a step and takes no account of the step's length.
  void frame() override { object->setPos(object->pos() + vec3{speed, 0}); }
};
REGISTER(Mover)

/// 150 enemies with four boxes each, 400 swept shells, 100 clips that play.
void CrowdedFrame(benchmark::State& state) {
  std::string enemy = "template enemy +Mover 0.5\n  hull +Sprite 190x80 sprite=white\n";
  // The boxes start at 0, 40, 80 and 120 but are 60 wide, so neighbours overlap by 20.
  for (int i = 0; i < 4; ++i)
    enemy += "  box" + std::to_string(i) + " @" + std::to_string(i * 40) + ",0 +BoxCollider 60x80\n";
  fresh(enemy +
        "template shell +Sprite 20x6 sprite=white +BoxCollider 20x6 trigger=true +Mover 16\n"
        "clip burst 24 white white white loop\ntemplate effect +Sprite 90x90 +SpriteAnimator burst\n");
  std::minstd_rand random(1);
  for (auto [name, count] : {std::pair{"enemy", 150}, {"shell", 400}, {"effect", 100}})
    for (int i = 0; i < count; ++i)
      world().spawn(name)->setPos({float(random() % 4000) - 2000, float(random() % 600), float(i)});
  world().step();
  for (auto _ : state) {
    world().step();
    if (world().frameNo % 200 == 0)
      for (auto* o : world().roots()) o->setPos({o->pos().x - 3000, o->pos().y, o->pos().z});
  }
  // The rate is simulated seconds per measured second, and inverting it gives the part of a frame
  // that a step uses: a step that takes a tenth of World::frameTime shows 0.1.
  state.counters["share_of_frame"] =
      benchmark::Counter(double(state.iterations()) * double(World::frameTime),
                         benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(CrowdedFrame)->Unit(benchmark::kMicrosecond);

/// All authored scenes and templates, read, checked and built; beside pugixml on a document of the same size.
void LoadScenes(benchmark::State& state) {
  size_t bytes = 0;
  for (auto& file : Files::list(Files::content() + "/scenes", ".scene"))
    bytes += Files::read(Files::content() + "/scenes/" + file)->size();
  std::string xml = "<all>";
  // Grows by whole parts, so the document ends up slightly larger than the scenes, never smaller.
  while (xml.size() < bytes)
    xml += "<part name=\"hull\" x=\"190\" y=\"80\"><sprite>tank1_hull</sprite></part>\n";
  xml += "</all>";
  double own = 0, pugi = 0;
  for (auto _ : state) {
    // Clearing is timed too, so the cost of dropping the previous templates counts, just as
    // pugixml's document is destroyed inside its own timed part.
    double took = secondsFor([] {
      library().clear();
      library().loadFolder(Files::content() + "/scenes");
    });
    state.SetIterationTime(took);
    own += took;
    pugi += secondsFor([&] {
      pugi::xml_document document;
      benchmark::DoNotOptimize(document.load_buffer(xml.data(), xml.size()));
    });
  }
  state.counters["times_xml_parse"] = own / pugi;
  state.SetBytesProcessed(int64_t(bytes) * int64_t(state.iterations()));
}
BENCHMARK(LoadScenes)->UseManualTime()->Unit(benchmark::kMillisecond);

/// From nothing to the first picture: scenes, documents, profile, texture pages. Once, since pages stay in
/// memory.
void FirstPicture(benchmark::State& state) {
  Owned<SDL_Surface, SDL_FreeSurface> memory(
      SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888));
  Owned<SDL_Renderer, SDL_DestroyRenderer> renderer(SDL_CreateSoftwareRenderer(memory.get()));
  SdlSurface surface(renderer.get());
  theLog().quiet = true;
  for (auto _ : state) {
    world().reset();
    library().clear();
    library().loadFolder(Files::content() + "/scenes");
    world().loadScene("VeryFirstScene");
    for (int frame = 0; frame < 4; ++frame) world().step();
    drawWorld(surface);
    SDL_RenderFlush(renderer.get());
  }
  // The log is shared by the whole process, so benchmarks that run later get it back audible.
  theLog().quiet = false;
}
BENCHMARK(FirstPicture)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
