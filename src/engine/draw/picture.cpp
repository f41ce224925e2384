#include "engine/draw/picture.hpp"

#include <lz4.h>

#include <cstring>
#include <sstream>

#include "engine/core/log.hpp"
#include "engine/platform/files.hpp"
#include "engine/scene/library.hpp"

namespace eng {

Pictures& pictures() {
  static auto& all = *new Pictures;
  return all;
}

static Picture::Borders bordersOf(std::string_view name) {
  Picture::Borders borders;
  auto end = name.rfind('_');
  if (end == name.npos) return {};
  std::string_view rest = name.substr(end + 1);
  while (!rest.empty()) {
    size_t letters = rest.find_first_of("0123456789");
    if (letters == 0 || letters == rest.npos) return {};
    size_t digits = rest.find_first_not_of("0123456789", letters);
    float width = 0;
    parseNumber(rest.substr(letters, digits - letters), width);
    for (char side : rest.substr(0, letters)) {
      if (std::string_view("LRTBA").find(side) == std::string_view::npos) return {};
      if (side == 'L' || side == 'A') borders.left = width;
      if (side == 'R' || side == 'A') borders.right = width;
      if (side == 'T' || side == 'A') borders.top = width;
      if (side == 'B' || side == 'A') borders.bottom = width;
    }
    rest = digits == rest.npos ? "" : rest.substr(digits);
  }
  return borders;
}

static std::unique_ptr<Page> readPage(const std::string& file) {
  auto page = std::make_unique<Page>();
  auto bytes = Files::read(file);
  int32_t head[2] = {};
  if (bytes && bytes->size() > sizeof(head)) std::memcpy(head, bytes->data(), sizeof(head));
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

void Pictures::load() {
  loaded_ = true;
  std::string index = Files::read(Files::baked() + "/pictures.txt").value_or("");
  if (index.empty()) logError("there are no pictures in " + Files::baked());
  std::map<std::string, size_t> pageIndex;
  std::istringstream lines(index);
  std::string line;
  while (std::getline(lines, line)) {
    std::istringstream in(line);
    std::string name, page, number;
    std::vector<float> numbers;
    in >> name >> page;
    while (in >> number) parseNumber(number, numbers.emplace_back());
    if (numbers.size() < 6) continue;
    auto [at, isNew] = pageIndex.try_emplace(page, pages_.size());
    if (isNew) pages_.push_back({Files::baked() + "/" + page, nullptr, {}});
    float zoom = numbers.size() > 6 ? numbers[6] : 1;
    Picture picture;
    picture.name = name;
    picture.page = at->second;
    picture.size = {numbers[2] / zoom, numbers[3] / zoom};
    picture.pivot = {numbers[4] / zoom, numbers[5] / zoom};
    picture.u0 = numbers[0], picture.v0 = numbers[1];
    picture.u1 = numbers[0] + numbers[2], picture.v1 = numbers[1] + numbers[3];
    picture.borders = bordersOf(name);
    pictures_.push_back(std::move(picture));
  }
  for (auto& picture : pictures_) byName_[picture.name] = &picture;
}

const std::vector<Picture>& Pictures::all() {
  if (!loaded_) load();
  return pictures_;
}

const Picture* Pictures::find(std::string_view name) {
  if (!loaded_) load();
  auto found = byName_.find(name);
  return found == byName_.end() ? nullptr : found->second;
}

void Pictures::request(Slot& slot) {
  if (!slot.page && !slot.coming.valid()) slot.coming = std::async(std::launch::async, readPage, slot.file);
}

Page& Pictures::page(size_t index) {
  Slot& slot = pages_[index];
  if (slot.page && slot.page->pixels.empty()) slot.page.reset();  // dropped, and wanted again
  if (!slot.page) {
    request(slot);
    slot.page = slot.coming.get();
  }
  return *slot.page;
}

void Pictures::dropPixels(size_t index) {
  if (auto& page = pages_[index].page) std::vector<uint32_t>().swap(page->pixels);
}

bool Pictures::ready(const Template& scene) {
  bool all = true;
  auto want = [&](std::string_view name) {
    auto* picture = find(name);
    if (!picture) return;
    Slot& slot = pages_[picture->page];
    request(slot);
    if (!slot.page && slot.coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready) all = false;
  };
  for (auto& part : scene.parts)
    for (auto& component : part.components)
      for (auto* field : component.fields) {
        if (field->kind != &kindOf<std::string>()) continue;
        auto& text = *static_cast<std::string*>(field->of(component.sample.get()));
        if (text.empty()) continue;
        want(text);
        if (auto* clip = library().clip(text))
          for (auto& frame : clip->frames) want(frame);
      }
  return all;
}

}  // namespace eng
