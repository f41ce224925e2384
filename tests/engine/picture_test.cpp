// Texture pages that come and go.
#include <thread>

#include "engine/draw/label.hpp"
#include "engine/draw/pages.hpp"
#include "engine/draw/paper.hpp"
#include "engine/draw/picture.hpp"

#include "engine/draw/sdl_surface.hpp"
#include "engine/draw/sprite.hpp"
#include "game.hpp"

TEST(Pictures, DroppedPagesAreReadAgain) {
  auto* white = pictures().find("white");
  ASSERT_TRUE(white);
  // A copy, so it outlives the drop and can be compared with what is read again.
  auto before = pages().page(white->page).pixels;
  ASSERT_FALSE(before.empty());
  pages().drop(white->page);
  EXPECT_EQ(pages().page(white->page).pixels, before);
}

TEST(Pictures, TexturesComeAndGoWithTheirScene) {
  Game g(Game::None,
         "scene plain\n  eye +Camera 0 0\n  dot +Sprite 9x9 sprite=white\n"
         "scene port\n  eye +Camera 0 0\n  sky off +Sprite sprite=menu_back\n");
  // The renderer draws into this memory, so no window is needed. The order of declaration matters:
  // surface, renderer and memory are released in reverse.
  Owned<SDL_Surface, SDL_FreeSurface> memory(
      SDL_CreateRGBSurfaceWithFormat(0, 64, 36, 32, SDL_PIXELFORMAT_ARGB8888));
  Owned<SDL_Renderer, SDL_DestroyRenderer> renderer(SDL_CreateSoftwareRenderer(memory.get()));
  SdlSurface surface(renderer.get());
  // Waits until the scene's pages are prepared, enters it and draws twenty pictures, which gives
  // textures of the previous scene time to go before the bytes are counted.
  auto bytesIn = [&](const std::string& scene) {
    while (!surface.prepare(*g.w.tmpl(scene))) std::this_thread::yield();
    g.play("scene " + scene);
    for (int i = 0; i < 20; ++i) surface.drawPicture();
    return surface.textureBytes();
  };
  size_t plain = bytesIn("plain");
  EXPECT_GT(bytesIn("port"), 4'000'000u);  // ahead, though nothing of it is drawn
  EXPECT_EQ(bytesIn("plain"), plain);

  g.find<Sprite>("dot")->set("menu_back");
  surface.drawPicture();  // doesn't wait
  // The texture turns up during some later drawing; the loop gives up after 5000 rounds of 2 ms,
  // about ten seconds.
  for (int i = 0; i < 5000 && surface.textureBytes() == plain; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    surface.drawPicture();
  }
  EXPECT_GT(surface.textureBytes(), plain);
}

TEST(Pictures, AreReadAFewAtATime) {
  Game g(Game::All);
  // Linux keeps one entry in this folder for each thread of the process.
  auto threads = [] { return std::distance(std::filesystem::directory_iterator("/proc/self/task"), {}); };
  auto all = pages().of(*g.w.tmpl("mainmenu_pc"));
  auto before = threads();
  // Asks for the whole menu before waiting for any page; the number of threads may grow by four at
  // most, however many pages there are.
  std::ranges::for_each(all, [](size_t page) { pages().arrived(page); });
  EXPECT_LE(threads() - before, 4);
  for (size_t page : all) {
    while (!pages().arrived(page)) std::this_thread::yield();
    pages().drop(page);
  }
}

TEST(Pictures, LettersStayWhatTheyAreWhenTheirPageIsFull) {
  Game g(Game::All,
         "template t\n  still @0,300 +Label text=Boiler\n"
         "  grows @0,-300 +Label text=ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789\n");
  g.addCameras();
  auto grows = g.w.spawn("t")->child("grows")->get<Label>();
  // Rows run from the top, so the first half of the pixels shows only "still" at height 300. The
  // growing label at -300 is outside the comparison, and any difference comes from the shared
  // letter page.
  auto upperHalf = [] {
    Paper paper(int(Camera::pixels.x), int(Camera::pixels.y));
    drawWorld(paper);
    return std::vector(paper.data(), paper.data() + paper.width() * paper.height() / 2);
  };
  /// Red alone tells; a letter's rim depends a little on its place on the page.
  auto alike = [](uint32_t a, uint32_t b) { return std::abs(int(a & 255) - int(b & 255)) < 20; };
  auto before = upperHalf();
  // Thirteen sizes from 100 to 196 with 62 different letters each keep asking for new room on the
  // page.
  for (grows->font = 100; grows->font < 200; grows->font += 8)
    ASSERT_TRUE(std::ranges::equal(upperHalf(), before, alike)) << "with letters of " << grows->font;
}

TEST(Pictures, ASquareHasNoGapAlongItsDiagonal) {
  auto* white = pictures().find("white");
  ASSERT_TRUE(white);
  // One point in the middle of the white picture serves all corners, so neither the picture's edge
  // nor its neighbours can colour the result.
  vec2 uv{(white->u0 + white->u1) / 2, (white->v0 + white->v1) / 2};
  Paper paper(200, 200);
  Canvas canvas(paper);
  canvas.look({0, 2 / 1.06f}, 1.06f);  // it passes through the middles of pixels, but for the rounding
  canvas.quad(white->page, {}, {-300, -300, 600, 600}, uv, uv, {});
  canvas.flush();
  // A square is drawn as two triangles. An opaque black pixel would be one that neither of them
  // covered.
  EXPECT_EQ(std::count(paper.data(), paper.data() + 200 * 200, 0xff000000u), 0);
}
