/*
 * Runs the bake from the art sheets to the finished index. bakeAll compares a hash of all sprites
 * with the one stored by the last complete run and, if they differ, renders the sprites, has them
 * packed into pages, and writes the index and then the new hash. show takes the same route through
 * readArt and Renders, but puts the chosen sprites into one PNG and touches neither index nor
 * hash.
 */
#include "bake.hpp"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cmath>

#include "atlas.hpp"
#include "picture.hpp"
#include "sheet.hpp"

namespace bake {
namespace {

/// Held by the one build that bakes; others wait and then find everything done.
class Lock {
 public:
  // O_CLOEXEC keeps the handle out of programs started meanwhile, which would otherwise hold the
  // lock on. flock waits until the lock is free, and closing the handle releases it.
  explicit Lock(const fs::path& file) : handle(open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666)) {
    if (handle < 0 || flock(handle, LOCK_EX) != 0)
      throw std::runtime_error(file.string() + ": cannot be locked");
  }
  ~Lock() { close(handle); }
  // A copy would close the same handle a second time.
  Lock(const Lock&) = delete;
  Lock& operator=(const Lock&) = delete;

 private:
  int handle;
};

/// Lays the picture over the other one.
void blend(Picture& below, const Picture& picture, int left, int top) {
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      // Alpha of the lower picture is not changed. A value of 200 with alpha 128 over 100 gives
      // (200 * 128 + 100 * 127) / 255 = 150.
      const auto& from = picture.at(x, y);
      auto& to = below.at(left + x, top + y);
      for (int i = 0; i < 3; ++i)
        to[i] = static_cast<std::uint8_t>((from[i] * from[3] + to[i] * (255 - from[3])) / 255);
    }
}

bool isMeant(const Sprite& sprite, const std::string& nameOrSheet) {
  // Cuts the line number off the origin. The slashes make whole path parts match: "b.svg" finds
  // "art/b.svg:12" but not "art/ab.svg:12".
  auto sheet = "/" + sprite.where.substr(0, sprite.where.rfind(':'));
  return sprite.name == nameOrSheet || sheet.ends_with("/" + nameOrSheet);
}

}  // namespace

void bakeAll(const fs::path& art, const fs::path& baked) {
  auto sprites = readArt(art);
  std::erase_if(sprites, [](const Sprite& sprite) { return sprite.pose; });
  std::string all;
  for (const auto& sprite : sprites)
    all += sprite.name + sprite.group + sprite.key + std::to_string(sprite.pivotX) +
           std::to_string(sprite.pivotY);
  const auto state = hash(all), stateFile = (baked / "pictures.state").string();
  auto upToDate = [&] { return fs::exists(stateFile) && readFile(stateFile) == state; };
  if (upToDate()) return;

  fs::create_directories(baked);
  const Lock lock(baked / "pictures.lock");
  // Asked again, since another build may have finished the work while this one waited for the
  // lock.
  if (upToDate()) return;
  const Renders renders(baked / "sprites");
  renders.add(sprites);
  // Sprites that could not be rendered are dropped here, as drawing a page needs the picture of
  // everything on it.
  std::erase_if(sprites, [&](const Sprite& sprite) { return !renders.has(sprite); });
  writeFile(baked / "pictures.txt", writePages(sprites, renders, baked / "pages"));
  if (Problems::any()) return;  // what is sound can be used, but the next run looks again
  // Written last, so a run that breaks off earlier leaves the old state and the next one bakes
  // again.
  writeFile(stateFile, state);
  renders.tidy(sprites);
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
  // Finds the rectangle around all chosen sprites; its corner is subtracted when drawing, so the
  // picture starts at the outermost sprite and not at the sheet's origin.
  int x = left(sprites[0]), y = top(sprites[0]), right = x, bottom = y;
  for (const auto& sprite : sprites) {
    x = std::min(x, left(sprite)), right = std::max(right, left(sprite) + sprite.width);
    y = std::min(y, top(sprite)), bottom = std::max(bottom, top(sprite) + sprite.height);
  }
  Picture sheet{right - x, bottom - y};
  // An opaque ground, which blend needs because it never raises the alpha below.
  std::fill(sheet.pixels.begin(), sheet.pixels.end(), Pixel{0xa5, 0x82, 0x7b, 0xff});
  for (const auto& sprite : sprites) blend(sheet, renders.picture(sprite), left(sprite) - x, top(sprite) - y);
  writePng(sheet, out);
}

}  // namespace bake
