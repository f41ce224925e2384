/*
 * Reads the index of baked pictures on the first query and answers look-ups by name from it. Each
 * usable index line gives a picture's page, rectangle, size and pivot, while the borders for
 * stretching come from the end of the name. The public queries load the index themselves when
 * needed, so they can be called in any order.
 */
#include "engine/draw/picture.hpp"

#include <map>
#include <sstream>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/platform/files.hpp"

namespace eng {

Pictures& pictures() {
  // Never deleted, so pointers to its pictures stay good even while the program shuts down.
  static auto& all = *new Pictures;
  return all;
}

// Reads groups of letters and digits after the last underscore: "L40R44" gives left 40, then the
// rest "R44" gives right 44. A group that doesn't fit means no borders at all, so "big_tree" has
// none.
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

void Pictures::load() {
  // Set before reading: a missing index leaves an empty table and isn't looked for again.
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
    // Skipped before its page is registered, so such a line adds no page either.
    if (numbers.size() < 6) continue;
    auto [at, isNew] = pageIndex.try_emplace(page, pageFiles_.size());
    if (isNew) pageFiles_.push_back(Files::baked() + "/" + page);
    // The zoom shrinks size and pivot but not the page rectangle: 200 pixels at zoom 2 are 100
    // units.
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
  // The keys are views into the names held by pictures_, so this must wait until the vector has
  // stopped growing. Of two equal names the later one wins.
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

const std::vector<std::string>& Pictures::pageFiles() {
  if (!loaded_) load();
  return pageFiles_;
}

}  // namespace eng
