/*
 * Packs sprites onto pages, writes these as LZ4 files and returns the index that tells where each
 * sprite lies. writePages splits the sprites by group, layOut turns a group into pages by calling
 * fillTightly until nothing is left over, and draw and write then produce the files in parallel.
 * The layout is settled before anything is drawn, because the file names derive from it and a page
 * that already exists is not drawn again. Sprites are passed around as pointers into the caller's
 * vector, which must stay unchanged meanwhile.
 */
#include "atlas.hpp"

#include <lz4hc.h>
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

#include <algorithm>
#include <cstring>
#include <map>
#include <set>
#include <sstream>

namespace bake {
namespace {

// Packed pages are at most pageSize in both directions. With its border a sprite of 2044 pixels
// just fits; one of 2045 gets a page to itself.
constexpr int pageSize = 2048, largestPage = 4096;
constexpr int border = 2;  // around each sprite, so that smooth scaling never sees its neighbour

struct Place {
  const Sprite* sprite;
  int x, y;  // of the sprite itself, inside its border
};

struct Page {
  std::string file;
  int width = 0, height = 0;
  std::vector<Place> places;

  // Takes the corner of the box including its border. A sprite of 100 by 50 at 0,0 is placed at
  // 2,2 and the page grows to at least 104 by 54, so a page ends where its last box ends.
  void add(const Sprite& sprite, int left, int top) {
    places.push_back({&sprite, left + border, top + border});
    width = std::max(width, left + sprite.width + 2 * border);
    height = std::max(height, top + sprite.height + 2 * border);
  }
};

using Group = std::vector<const Sprite*>;

struct Filled {
  Page page;
  Group left;  // found no room

  // Pairs compare their first part first: fewer sprites left over beats any saving in area, and
  // the area decides between equals.
  auto cost() const { return std::pair(left.size(), page.width * page.height); }
};

Filled fill(const Group& sprites, int width, int heuristic) {
  std::vector<stbrp_rect> boxes;
  // The id is the index into sprites and leads from a box back to its sprite after packing.
  for (const auto* sprite : sprites)
    boxes.push_back(
        {static_cast<int>(boxes.size()), sprite->width + 2 * border, sprite->height + 2 * border, 0, 0, 0});
  // One node for each pixel of width: with fewer, stb_rect_pack rounds widths up and wastes room.
  std::vector<stbrp_node> nodes(static_cast<std::size_t>(width));
  stbrp_context context;
  stbrp_init_target(&context, width, pageSize, nodes.data(), width);
  stbrp_setup_heuristic(&context, heuristic);
  stbrp_pack_rects(&context, boxes.data(), static_cast<int>(boxes.size()));
  Filled filled;
  for (const auto& box : boxes)
    if (box.was_packed)
      filled.page.add(*sprites[box.id], box.x, box.y);
    else
      filled.left.push_back(sprites[box.id]);
  return filled;
}

/// A few tall sprites among small ones waste half of a wide page: the width that wastes least is found by trying.
Filled fillTightly(const Group& sprites) {
  constexpr int step = 32;
  std::vector<Filled> tries;
  // From 2048 down to 256 in steps of 32 gives 57 widths, each with two heuristics, so 114 layouts
  // are compared. On a tie the earlier and therefore wider one wins.
  for (int width = pageSize; width >= pageSize / 8; width -= step)
    for (int heuristic : {STBRP_HEURISTIC_Skyline_BL_sortHeight, STBRP_HEURISTIC_Skyline_BF_sortHeight})
      tries.push_back(fill(sprites, width, heuristic));
  return *std::ranges::min_element(tries, {}, &Filled::cost);
}

std::vector<Page> layOut(const Group& sprites) {
  std::vector<Page> pages;
  Group small;
  for (const auto* sprite : sprites) {
    if (std::max(sprite->width, sprite->height) + 2 * border <= pageSize)
      small.push_back(sprite);
    else
      pages.emplace_back().add(*sprite, 0, 0);
    if (pages.empty() || std::max(pages.back().width, pages.back().height) <= largestPage) continue;
    Problems::add(sprite->where + ": sprite '" + sprite->name + "' is larger than " +
                  std::to_string(largestPage - 2 * border) + " pixels");
  }
  // This ends because anything in small fits an empty page of full width, so the cheapest try
  // places at least one sprite.
  while (!small.empty()) {
    auto filled = fillTightly(small);
    pages.push_back(std::move(filled.page));
    small = std::move(filled.left);
  }
  return pages;
}

/// Gives clear pixels the colour of their visible neighbours: smooth scaling mixes it into the edge.
void spreadEdges(Picture& picture) {
  // Each pass carries colour one pixel further, so it reaches as far as the border is wide.
  // Reading from the copy keeps colours set in this pass from spreading again within it.
  for (int pass = 0; pass < border; ++pass) {
    const Picture before = picture;
    // A clear pixel with a colour counts too: it was filled by the pass before, or came with one,
    // and must serve as a source and not be overwritten. Clear black counts as empty.
    auto visible = [&](const Pixel& pixel) { return pixel[3] != 0 || pixel[0] + pixel[1] + pixel[2] != 0; };
    for (int y = 0; y < picture.height; ++y)
      for (int x = 0; x < picture.width; ++x) {
        if (visible(before.at(x, y))) continue;
        int count = 0, sum[3] = {};
        for (int v = std::max(0, y - 1); v <= std::min(picture.height - 1, y + 1); ++v)
          for (int u = std::max(0, x - 1); u <= std::min(picture.width - 1, x + 1); ++u)
            if (const auto& near = before.at(u, v); visible(near)) {
              ++count;
              for (int i = 0; i < 3; ++i) sum[i] += near[i];
            }
        // Without a visible neighbour count is zero and the pixel stays as it is, which also
        // avoids a division by zero. Alpha is left alone, so the pixel remains clear.
        for (int i = 0; count && i < 3; ++i) picture.at(x, y)[i] = static_cast<std::uint8_t>(sum[i] / count);
      }
  }
}

Picture draw(const Page& page, const Renders& renders) {
  Picture drawn{page.width, page.height};
  for (const auto& place : page.places) {
    auto picture = renders.picture(*place.sprite);
    // Must come before the copying, so that clear pixels repeated in the border carry the spread
    // colour as well.
    spreadEdges(picture);
    // The outermost pixels are repeated in the border.
    for (int y = -border; y < picture.height + border; ++y)
      for (int x = -border; x < picture.width + border; ++x)
        drawn.at(place.x + x, place.y + y) =
            picture.at(std::clamp(x, 0, picture.width - 1), std::clamp(y, 0, picture.height - 1));
  }
  return drawn;
}

void write(const Picture& picture, const fs::path& file) {
  const auto size = static_cast<int>(picture.pixels.size() * sizeof(Pixel));
  // The file starts with width and height as 32-bit integers in the machine's byte order, followed
  // by a single LZ4 block. The unpacked size is not stored, but follows from these two.
  const std::int32_t head[] = {picture.width, picture.height};
  // Room for the worst case, as data that does not compress grows a little; the rest is cut off
  // once the packed size is known.
  std::string bytes(sizeof head + LZ4_compressBound(size), '\0');
  std::memcpy(bytes.data(), head, sizeof head);
  int packed = LZ4_compress_HC(reinterpret_cast<const char*>(picture.pixels.data()),
                               bytes.data() + sizeof head, size, LZ4_compressBound(size), LZ4HC_CLEVEL_MIN);
  bytes.resize(sizeof head + packed);
  writeFile(file, bytes);
}

}  // namespace

std::string writePages(const std::vector<Sprite>& sprites, const Renders& renders, const fs::path& folder) {
  // An ordered map, so equal input gives the groups, and with them the lines of the index, in the
  // same order.
  std::map<std::string, Group> groups;
  for (const auto& sprite : sprites) groups[sprite.group].push_back(&sprite);
  std::vector<Page> pages;
  for (const auto& [name, group] : groups)
    for (auto& page : layOut(group)) {
      // Named after its contents: a changed page is a new file, and a running game keeps finding the old one.
      std::string contents;
      // Keys and places stand for the pixels, so the name is known without rendering. This relies
      // on a sprite's key changing whenever its picture does.
      for (const auto& place : page.places)
        contents += place.sprite->key + ' ' + std::to_string(place.x) + ' ' + std::to_string(place.y) + '\n';
      page.file = name + "-" + hash(contents) + ".lz4";
      pages.push_back(std::move(page));
    }

  fs::create_directories(folder);
  inParallel(pages.size(), [&](std::size_t i) {
    // Each worker touches just its own page, and the names are final by now, so no lock is needed.
    if (!fs::exists(folder / pages[i].file)) write(draw(pages[i], renders), folder / pages[i].file);
  });

  std::set<std::string> used;
  std::ostringstream index;
  for (const auto& page : pages) {
    used.insert(page.file);
    for (const auto& [sprite, x, y] : page.places) {
      index << sprite->name << ' ' << folder.filename().string() << '/' << page.file << ' ' << x << ' ' << y
            << ' ' << sprite->width << ' ' << sprite->height << ' ' << sprite->pivotX << ' '
            << sprite->pivotY;
      // The zoom is an optional last field: a reader has to take its absence as 1.
      if (sprite->zoom != 1) index << ' ' << sprite->zoom;
      index << '\n';
    }
  }
  // Comes after the new pages are written. Unused ones stay until half an hour after their last
  // write.
  removeOthers(
      folder, [&](const std::string& name) { return used.contains(name); }, std::chrono::minutes(30));
  return index.str();
}

}  // namespace bake
