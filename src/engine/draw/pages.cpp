/*
 * Keeps one slot for each page file and fills it when the page is first needed. A slot is empty,
 * being read by a thread of its own, or holding its page; `arrived` starts reading without
 * waiting, `page` waits, and `drop` makes the slot empty again. `of` finds the slots a scene needs
 * by trying its string fields as names of pictures and clips.
 */
#include "engine/draw/pages.hpp"

#include <lz4.h>

#include <cstring>
#include <set>

#include "engine/draw/picture.hpp"
#include "engine/platform/files.hpp"
#include "engine/scene/library.hpp"

namespace eng {

REGISTER(Preload)

/// Every thread that runs beside others leaves up to 64 MB with the C library, for the next one. A gigabyte
/// stayed there when a scene had all its pages read at once.
static constexpr int readersAtOnce = 4;

Pages& pages() {
  static auto& all = *new Pages;
  return all;
}

Pages::Pages() {
  for (auto& file : pictures().pageFiles()) pages_.push_back({file, nullptr, {}});
}

static std::unique_ptr<Page> readPage(const std::string& file) {
  auto page = std::make_unique<Page>();
  auto bytes = Files::read(file);
  int32_t head[2] = {};
  // If the file is missing or too short, the head stays zero and fails the next check.
  if (bytes && bytes->size() > sizeof(head)) std::memcpy(head, bytes->data(), sizeof(head));
  // The limit also keeps the byte count within an int: 8192 x 8192 x 4 is 268435456.
  if (head[0] > 0 && head[1] > 0 && head[0] <= 8192 && head[1] <= 8192) {
    page->pixels.resize(size_t(head[0]) * size_t(head[1]));
    int size = int(page->pixels.size() * 4);
    if (LZ4_decompress_safe(bytes->data() + sizeof(head), reinterpret_cast<char*>(page->pixels.data()),
                            int(bytes->size() - sizeof(head)), size) == size) {
      page->width = head[0];
      page->height = head[1];
      return page;
    }
  }
  // A visible stand-in: the game goes on.
  page->width = page->height = 1;
  page->pixels = {0xffff00ffu};
  return page;
}

void Pages::request(Slot& slot) {
  if (!slot.page && !slot.coming.valid()) slot.coming = std::async(std::launch::async, readPage, slot.file);
}

Page& Pages::page(size_t index) {
  Slot& slot = pages_[index];
  if (!slot.page) {
    request(slot);
    // `get` leaves the future invalid; from here on the slot counts as filled by its page alone.
    slot.page = slot.coming.get();
  }
  return *slot.page;
}

bool Pages::arrived(size_t index) {
  Slot& slot = pages_[index];
  if (slot.page || slot.isHere()) return true;
  // Pages read but not yet fetched don't count towards the limit. A request turned down is not
  // remembered, so the caller has to ask again.
  if (!slot.coming.valid() && std::ranges::count_if(pages_, &Slot::isOnItsWay) < readersAtOnce) request(slot);
  return false;
}

void Pages::drop(size_t index) {
  pages_[index].page.reset();
  // If a thread is still reading, letting go of its std::async future waits for it to end.
  pages_[index].coming = {};
}

std::vector<size_t> Pages::of(const Template& scene) const {
  std::set<size_t> wanted;
  auto want = [&](std::string_view name) {
    if (auto* picture = pictures().find(name)) wanted.insert(picture->page);
  };
  // The dash ends the name: "ui" takes files that begin with "ui-", but not "uimap-".
  auto wantFolder = [&](const std::string& folder) {
    for (size_t i = 0; i < pages_.size(); ++i)
      if (auto& file = pages_[i].file; file.substr(file.rfind('/') + 1).starts_with(folder + "-"))
        wanted.insert(i);
  };
  for (auto& part : scene.parts)
    for (auto& component : part.components) {
      if (auto* more = dynamic_cast<const Preload*>(component.sample.get()))
        std::ranges::for_each(more->folders, wantFolder);
      for (auto* field : component.fields) {
        if (field->kind != &kindOf<std::string>()) continue;
        auto& text = *static_cast<std::string*>(field->of(component.sample.get()));
        want(text);
        if (auto* clip = library().clip(text)) std::ranges::for_each(clip->frames, want);
      }
    }
  return {wanted.begin(), wanted.end()};
}

}  // namespace eng
