// Bakes the pictures: renders the sprites of all SVG sheets and packs them into texture pages.
//
//   bake ART BAKED                      bakes what changed since the last time
//   bake ART BAKED --show NAME OUT.png [ZOOM]      looks at a sprite, or at a whole sheet (its path)
//
// Sheets. Every `<g id="name">` outside <defs> is a sprite. It has no transform: its 0,0 is the pivot, and
// its <rect class="box" x= y= width= height=/> is what gets into the picture. A `transform="translate(..)"`
// on a group around it only gives it a place on the sheet. All sheets may use what ART/kit.svg defines.
//   data-zoom="2"                 on a sprite, a group or the sheet: renders in finer pixels, drawn as large
//   data-pivot="middle"           likewise: the pivot is the middle of the box; "own" gives one its 0,0 back
//   data-pages="ui-guns"          likewise: it shares pages with those of this name, and not with its sheet
//   data-variants="frost night"   on the sheet: bakes all of it again in other colours, as name_frost and
//                                 name_night; ART/frost.colours says which colour becomes which
//   class="pose"                  on a sprite (or an id that begins with preview_): an assembled figure to
//   look at, not baked; its box may be missing
//
// Baked. `pictures.txt` has a line for each sprite:
//   name page x y width height pivotx pivoty [zoom]
// in pixels; x and y count from the page's upper left corner, the pivot from the sprite's lower left one.
// A page file holds width and height (int32, little-endian), then one LZ4 block of that many pixels: red,
// green, blue, alpha, a byte each, not premultiplied. Each sheet and variant has pages of its own,
// so that a scene holds only what it shows.
//
// A sprite is rendered through a small document of its own that holds just what it refers to. The document's
// hash names the result in BAKED/sprites, so only what really changed is rendered again. Several builds may
// share BAKED and run at once.
#include <iostream>
#include <vector>

#include "bake.hpp"

int main(int count, char** values) try {
  const std::vector<std::string> arguments(values + 1, values + count);
  if (arguments.size() == 2)
    bake::bakeAll(arguments[0], arguments[1]);
  else if (arguments.size() >= 5 && arguments[2] == "--show")
    bake::show(arguments[0], arguments[1], arguments[3], arguments[4],
               arguments.size() > 5 ? std::stod(arguments[5]) : 1);
  else
    throw std::runtime_error("usage: bake ART BAKED [--show NAME OUT.png [ZOOM]]");
  const auto problems = bake::Problems::take();
  for (const auto& problem : problems) std::cerr << problem << '\n';
  return problems.empty() ? 0 : 1;
} catch (const std::exception& error) {
  for (const auto& problem : bake::Problems::take()) std::cerr << problem << '\n';
  std::cerr << "bake: " << error.what() << '\n';
  return 1;
}
