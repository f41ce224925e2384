// Bakes the pictures: renders the sprites of all SVG sheets and packs them into texture pages.
//
//   bake ART BAKED                      bakes what changed since the last time
//   bake ART BAKED --show NAME OUT.png [ZOOM]      looks at a sprite, or at a whole sheet (its path)
//
// Sheets. Every `<g id="name">` outside <defs> is a sprite. It has no transform: its 0,0 is the pivot, and
// its <rect class="box" x= y= width= height=/> is what gets into the picture. A `transform="translate(..)"`
// on a group around it only gives it a place on the sheet. All sheets may use what ART/kit.svg defines.
//   data-zoom="2"                 on a sprite, a group or the sheet: renders in finer pixels, drawn as large
//   data-variants="frost night"   on the sheet: bakes all of it again in other colours, as name_frost and
//                                 name_night; ART/frost.colours says which colour becomes which
//   class="pose"                  on a sprite (or an id that begins with preview_): an assembled figure to look at, not baked; its box may be
//   missing
//
// Baked. `pictures.txt` has a line for each sprite:
//   name page x y width height pivotx pivoty [zoom]
// in pixels; x and y count from the page's upper left corner, the pivot from the sprite's lower left one.
// A page file holds width and height (int32, little-endian), then one LZ4 block of that many pixels: red,
// green, blue, alpha, a byte each, not premultiplied. Sheets of one folder share pages.
//
// A sprite is rendered through a small document of its own that holds just what it refers to. The document's
// hash names the result in BAKED/sprites, so only what really changed is rendered again. Several builds may
// share BAKED and run at once.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cmath>
#include <iostream>

#include "atlas.hpp"
#include "picture.hpp"
#include "sheet.hpp"

namespace bake {
namespace {

/// Held by the one build that bakes; others wait and then find everything done.
class Lock {
 public:
  explicit Lock(const fs::path& file) : handle(open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666)) {
    if (handle < 0 || flock(handle, LOCK_EX) != 0)
      throw std::runtime_error(file.string() + ": cannot be locked");
  }
  ~Lock() { close(handle); }
  Lock(const Lock&) = delete;
  Lock& operator=(const Lock&) = delete;

 private:
  int handle;
};

void bakeAll(const fs::path& art, const fs::path& baked) {
  auto sprites = readArt(art);
  std::erase_if(sprites, [](const Sprite& sprite) { return sprite.pose; });
  std::string all;
  for (const auto& sprite : sprites) all += sprite.name + sprite.group + sprite.key;
  const auto state = hash(all), stateFile = (baked / "pictures.state").string();
  auto upToDate = [&] { return fs::exists(stateFile) && readFile(stateFile) == state; };
  if (upToDate()) return;

  fs::create_directories(baked);
  const Lock lock(baked / "pictures.lock");
  if (upToDate()) return;
  const Renders renders(baked / "sprites");
  renders.add(sprites);
  std::erase_if(sprites, [&](const Sprite& sprite) { return !renders.has(sprite); });
  writeFile(baked / "pictures.txt", writePages(sprites, renders, baked / "pages"));
  if (Problems::any()) return;  // what is sound can be used, but the next run looks again
  writeFile(stateFile, state);
  renders.tidy(sprites);
}

/// Lays the picture over the other one.
void blend(Picture& below, const Picture& picture, int left, int top) {
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      const auto& from = picture.at(x, y);
      auto& to = below.at(left + x, top + y);
      for (int i = 0; i < 3; ++i)
        to[i] = static_cast<std::uint8_t>((from[i] * from[3] + to[i] * (255 - from[3])) / 255);
    }
}

bool isMeant(const Sprite& sprite, const std::string& nameOrSheet) {
  auto sheet = "/" + sprite.where.substr(0, sprite.where.rfind(':'));
  return sprite.name == nameOrSheet || sheet.ends_with("/" + nameOrSheet);
}

void show(const fs::path& art, const fs::path& baked, const std::string& nameOrSheet, const fs::path& out,
          double zoom) {
  auto sprites = readArt(art, zoom);
  std::erase_if(sprites, [&](const Sprite& sprite) { return !isMeant(sprite, nameOrSheet); });
  if (sprites.empty()) throw std::runtime_error("no sprite or sheet is called '" + nameOrSheet + "'");
  const Renders renders(baked / "sprites");
  renders.add(sprites);

  auto left = [&](const Sprite& sprite) { return static_cast<int>(std::lround(sprite.sheetX * zoom)); };
  auto top = [&](const Sprite& sprite) { return static_cast<int>(std::lround(sprite.sheetY * zoom)); };
  int x = left(sprites[0]), y = top(sprites[0]), right = x, bottom = y;
  for (const auto& sprite : sprites) {
    x = std::min(x, left(sprite)), right = std::max(right, left(sprite) + sprite.width);
    y = std::min(y, top(sprite)), bottom = std::max(bottom, top(sprite) + sprite.height);
  }
  Picture sheet{right - x, bottom - y};
  std::fill(sheet.pixels.begin(), sheet.pixels.end(), Pixel{0xa5, 0x82, 0x7b, 0xff});
  for (const auto& sprite : sprites) blend(sheet, renders.picture(sprite), left(sprite) - x, top(sprite) - y);
  writePng(sheet, out);
}

}  // namespace
}  // namespace bake

int main(int count, char** values) try {
  const std::vector<std::string> arguments(values + 1, values + count);
  if (arguments.size() == 2)
    bake::bakeAll(arguments[0], arguments[1]);
  else if (arguments.size() >= 5 && arguments[2] == "--show")
    bake::show(arguments[0], arguments[1], arguments[3], arguments[4],
               arguments.size() > 5 ? std::stod(arguments[5]) : 1);
  else
    throw std::runtime_error("usage: bake ART BAKED [--show NAME OUT.png [ZOOM]]");
  bake::Problems::print();
  return bake::Problems::any() ? 1 : 0;
} catch (const std::exception& error) {
  bake::Problems::print();
  std::cerr << "bake: " << error.what() << '\n';
  return 1;
}
