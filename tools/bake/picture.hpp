#pragma once
#include <array>
#include <vector>

#include "common.hpp"
#include "sheet.hpp"

namespace bake {

using Pixel = std::array<std::uint8_t, 4>;  // red, green, blue, alpha; straight, not premultiplied

struct Picture {
  int width = 0, height = 0;
  std::vector<Pixel> pixels = std::vector<Pixel>(static_cast<std::size_t>(width) * height);

  Pixel& at(int x, int y) { return pixels[static_cast<std::size_t>(y) * width + x]; }
  const Pixel& at(int x, int y) const { return pixels[static_cast<std::size_t>(y) * width + x]; }
};

Picture readPng(const fs::path& file);
void writePng(const Picture& picture, const fs::path& file);

/// Rendered sprites, kept under the hash of the document that draws them.
class Renders {
 public:
  explicit Renders(const fs::path& folder);
  /// Renders, on all cores, what is not there yet. A sprite that fails is reported with its place.
  void add(const std::vector<Sprite>& sprites) const;
  bool has(const Sprite& sprite) const { return fs::exists(file(sprite)); }
  Picture picture(const Sprite& sprite) const { return readPng(file(sprite)); }
  /// Removes renders of sprites that are long gone.
  void tidy(const std::vector<Sprite>& sprites) const;

 private:
  fs::path file(const Sprite& sprite) const { return folder / (sprite.key + ".png"); }
  void render(const Sprite& sprite) const;

  fs::path folder;
};

}  // namespace bake
