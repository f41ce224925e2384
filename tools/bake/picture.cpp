/*
 * Loads and saves PNG pictures and keeps a folder of rendered sprites, one PNG per key.
 * Renders::add picks out the sprites whose file does not exist yet and renders them in parallel,
 * each through an rsvg-convert process of its own that reads a drawing from disk. Renders::picture
 * then reads such a file back, so add has to come first. A failed PNG call or render ends in an
 * exception.
 */
#include "picture.hpp"

#include <png.h>
#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <chrono>
#include <iostream>
#include <set>

namespace bake {

Picture readPng(const fs::path& file) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_file(&png, file.c_str()))
    throw std::runtime_error(file.string() + ": " + png.message);
  png.format = PNG_FORMAT_RGBA;
  Picture picture{static_cast<int>(png.width), static_cast<int>(png.height)};
  // A stride of 0 means rows without padding, which is how Picture lays out its pixels. The format
  // must be set before, as it fixes the four bytes per pixel.
  if (!png_image_finish_read(&png, nullptr, picture.pixels.data(), 0, nullptr))
    throw std::runtime_error(file.string() + ": " + png.message);
  return picture;
}

void writePng(const Picture& picture, const fs::path& file) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.format = PNG_FORMAT_RGBA;
  png.width = static_cast<png_uint_32>(picture.width);
  png.height = static_cast<png_uint_32>(picture.height);
  if (!png_image_write_to_file(&png, file.c_str(), 0, picture.pixels.data(), 0, nullptr))
    throw std::runtime_error(file.string() + ": " + png.message);
}

namespace {

/// Runs a program without a shell and waits for it; true when it succeeded.
bool run(std::vector<std::string> arguments) {
  std::vector<char*> pointers;
  for (auto& argument : arguments) pointers.push_back(argument.data());
  pointers.push_back(nullptr);
  pid_t child = 0;
  int status = 0;
  // posix_spawnp returns an error number, so 0 means that the child started. A child killed by a
  // signal has no exit code and counts as failed.
  return posix_spawnp(&child, pointers[0], nullptr, nullptr, pointers.data(), environ) == 0 &&
         waitpid(child, &status, 0) == child && WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

}  // namespace

Renders::Renders(const fs::path& folder) : folder(folder) { fs::create_directories(folder); }

void Renders::add(const std::vector<Sprite>& sprites) const {
  std::vector<const Sprite*> missing;
  for (const auto& sprite : sprites)
    if (!has(sprite)) missing.push_back(&sprite);
  if (missing.size() > 1) std::cout << "Rendering " << missing.size() << " pictures" << std::endl;
  // Large ones first, so that no core is left with a sky at the end.
  std::sort(missing.begin(), missing.end(),
            [](auto a, auto b) { return a->width * a->height > b->width * b->height; });
  inParallel(missing.size(), [&](std::size_t i) { render(*missing[i]); });
}

void Renders::render(const Sprite& sprite) const {
  writeFile(file(sprite), [&](const fs::path& temporary) {
    auto drawing = temporary.string() + ".svg";
    writeFile(drawing, sprite.document);
    bool done = run({"rsvg-convert", drawing, "-o", temporary});
    // Goes before the check, so that a failed render leaves no drawing behind.
    fs::remove(drawing);
    if (!done) throw std::runtime_error(sprite.where + ": sprite '" + sprite.name + "' cannot be rendered");
  });
}

void Renders::tidy(const std::vector<Sprite>& sprites) const {
  std::set<std::string> used;
  for (const auto& sprite : sprites) used.insert(file(sprite).filename());
  removeOthers(
      folder, [&](const std::string& name) { return used.contains(name); }, std::chrono::days(3));
}

}  // namespace bake
