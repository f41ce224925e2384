/*
 * Bakes small sheets from a temporary folder and checks the pages, the index and the complaints
 * that come of it. Each test starts from a fixture that has already written the shared kit; the
 * test adds its sheets, bakes, and then reads the results back from disk. The helpers for the
 * index, pixels and renders therefore need a bake before them. Expected sizes and colours follow
 * from the shapes in the sheets.
 */
#include "bake/bake.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <lz4.h>
#include <unistd.h>

#include <cstring>
#include <map>
#include <sstream>

#include "bake/picture.hpp"

namespace bake {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

/// A folder with a kit and sheets, and what was baked from it.
class Baking : public ::testing::Test {
 protected:
  Baking() {
    fs::create_directories(art / "ui");
    // `box` paints nothing and gives a sprite its bounds. `red` goes through a gradient with a
    // single stop, which comes out as flat #c02010, so that pixels can be compared exactly.
    write("kit.svg",
          "<svg><defs><style>.box{fill:none}.red{fill:url(#k-red)}</style>"
          "<linearGradient id='k-red'><stop stop-color='#c02010'/></linearGradient></defs></svg>");
  }
  // The parent holds both `art` and `baked`, so both go.
  ~Baking() override { fs::remove_all(art.parent_path()); }

  void write(const std::string& name, const std::string& text) const { writeFile(art / name, text); }

  std::vector<std::string> bakeIt() const {
    bakeAll(art, baked);
    // The order is kept, and SaysWhereTheArtIsWrong relies on it.
    const auto problems = Problems::take();
    return {problems.begin(), problems.end()};
  }

  /// The index by name, each line's words.
  std::map<std::string, std::vector<std::string>> index() const {
    std::map<std::string, std::vector<std::string>> lines;
    std::istringstream in(readFile(baked / "pictures.txt"));
    for (std::string line; std::getline(in, line);) {
      std::istringstream words(line);
      std::string name;
      words >> name;
      // The words are the page's file, the sprite's left and top on it, its width and height, the
      // pivot's x and y, and last the zoom if it has one.
      lines[name] = {std::istream_iterator<std::string>(words), {}};
    }
    return lines;
  }

  /// A pixel of a baked page, counted from the sprite's upper left corner.
  Pixel pixel(const std::string& name, int x, int y) const {
    const auto line = index().at(name);
    const auto bytes = readFile(baked / line[0]);
    // A page begins with its width and height as two 32-bit integers; one LZ4 block with the
    // pixels of the whole page follows.
    std::int32_t size[2];
    std::memcpy(size, bytes.data(), sizeof size);
    std::vector<Pixel> pixels(static_cast<std::size_t>(size[0]) * size[1]);
    const auto length = static_cast<int>(pixels.size() * sizeof(Pixel));
    // LZ4 returns the number of bytes it wrote, or a negative number on failure, so this also
    // catches a page shorter than its size says.
    EXPECT_EQ(LZ4_decompress_safe(bytes.data() + sizeof size, reinterpret_cast<char*>(pixels.data()),
                                  static_cast<int>(bytes.size() - sizeof size), length),
              length);
    // For a sprite at 5, 7 on a page 64 wide, pixel 2, 3 is number (7 + 3) * 64 + 5 + 2 = 647. A
    // small negative x reaches the border left of the sprite.
    return pixels.at(static_cast<std::size_t>(std::stoi(line[2]) + y) * size[0] + std::stoi(line[1]) + x);
  }

  // Pictures of earlier bakes stay in the folder, so a bake raises this count by what it had to
  // render anew.
  std::size_t renders() const {
    return std::distance(fs::directory_iterator(baked / "sprites"), fs::directory_iterator());
  }

  // The process id keeps test programs that run side by side out of each other's folders.
  fs::path art = fs::temp_directory_path() / ("lanthorn-bake-" + std::to_string(getpid())) / "art";
  // Has to be declared after `art`, since members are initialized in the order of their
  // declaration.
  fs::path baked = art.parent_path() / "baked";
};

TEST_F(Baking, PutsSpritesOnPagesWithTheirPivots) {
  write("ui/a.svg",
        "<svg><g transform='translate(90,0)'><g id='flag'><rect class='box' x='-10' y='-30' width='40' "
        "height='32'/>"
        "<rect class='red' x='-10' y='-30' width='20' height='32'/></g></g>"
        "<g id='fine' data-zoom='2' data-pivot='middle'><rect class='box' width='10' height='10'/>"
        "<path class='red' d='M0,0H10V10H0Z'/></g></svg>");
  EXPECT_THAT(bakeIt(), IsEmpty());
  const auto lines = index();
  const auto& flag = lines.at("flag");
  // The first three words are skipped, as they depend on where the packing put the sprite. The box
  // runs from -10 to 30 and from -30 to 2, which gives 40 by 32 with the origin 10 from the left
  // and 2 from the bottom. The parent's shift by 90 does not count.
  EXPECT_THAT(std::vector(flag.begin() + 3, flag.end()), ElementsAre("40", "32", "10", "2"));
  const auto& fine = lines.at("fine");
  // The zoom of 2 doubles the 10 by 10 box and its middle, and is itself added at the end.
  EXPECT_THAT(std::vector(fine.begin() + 3, fine.end()), ElementsAre("20", "20", "10", "10", "2"));
  const Pixel red{0xc0, 0x20, 0x10, 0xff}, clearRed{0xc0, 0x20, 0x10, 0};
  // The red part is 20 wide, so column 19 is its last and column 20 the first clear one.
  EXPECT_EQ(pixel("flag", 19, 16), red);
  EXPECT_EQ(pixel("flag", 20, 16), clearRed) << "a clear neighbour carries the edge's colour";
  EXPECT_EQ(pixel("flag", -2, 16), red) << "the outermost pixels are repeated around the sprite";
}

TEST_F(Baking, RendersOnlyWhatChanged) {
  const std::string one =
      "<svg><g id='one'><rect class='box' width='9' height='9'/><path class='red' d='M0,0H9V9Z'/></g>";
  const std::string two = "<g id='two'><rect class='box' width='9' height='9'/><circle r='9'/></g></svg>";
  write("ui/a.svg", one + two);
  bakeIt();
  EXPECT_EQ(renders(), 2u);
  // The sheet's text changes but neither sprite does, so a bake that went by whole files would
  // fail here.
  write("ui/a.svg", one + "<!-- a word about it -->" + two);
  bakeIt();
  EXPECT_EQ(renders(), 2u);
  auto kit = readFile(art / "kit.svg");
  write("kit.svg", kit.replace(kit.find("#c02010"), 7, "#10c020"));
  bakeIt();
  EXPECT_EQ(renders(), 3u) << "only the sprite that uses the colour";
  // The point lies inside the triangle, and its green has gone from 0x20 to 0xc0: the new picture
  // is also the one on the page.
  EXPECT_EQ(pixel("one", 7, 2)[1], 0xc0);
}

TEST_F(Baking, RecoloursWholeSheets) {
  write("frost.colours", "# dusk to frost\n#ff8800 -> #88ccff\n");
  write("ui/a.svg",
        "<svg data-variants='frost'><g id='sky'><rect class='box' width='8' height='8'/>"
        "<rect width='8' height='8' fill='#ff8800'/></g></svg>");
  EXPECT_THAT(bakeIt(), IsEmpty());
  // The sheet's own colours stay under the plain name; the recoloured copy comes beside it with
  // the suffix.
  EXPECT_EQ(pixel("sky", 4, 4), (Pixel{0xff, 0x88, 0, 0xff}));
  EXPECT_EQ(pixel("sky_frost", 4, 4), (Pixel{0x88, 0xcc, 0xff, 0xff}));
}

TEST_F(Baking, SaysWhereTheArtIsWrong) {
  const std::string box = "<rect class='box' width='8' height='8'/>";
  // The line breaks put each fault on a line of its own: 'open' on 2, 'lost' on 3 and 'odd' on 4.
  write("ui/a.svg", "<svg>\n<g id='open'><path d='M0,0H8V8Z'/></g>\n<g id='lost'>" + box +
                        "<use href='#nobody'/></g>\n<g id='odd'>" + box +
                        "<path class='bras' d='M0,0H8V8Z'/></g></svg>");
  write("ui/b.svg", "<svg>\n\n<g id='odd'>" + box + "</g></svg>");
  write("ui/c.svg", "<svg>\n<g>\n</svg>");
  const auto a = (art / "ui/a.svg").string(), b = (art / "ui/b.svg").string(),
             c = (art / "ui/c.svg").string();
  EXPECT_THAT(
      bakeIt(),
      ElementsAre(
          a + ":2: sprite 'open' has no <rect class=\"box\">; a figure only to look at needs class=\"pose\"",
          a + ":3: nothing has the id 'nobody'", a + ":4: there is no rule for the class 'bras'",
          b + ":3: sprite 'odd' is already at " + a + ":4", ::testing::StartsWith(c + ":3: ")));
  EXPECT_FALSE(fs::exists(baked / "pictures.state")) << "the next run looks again";
}

}  // namespace
}  // namespace bake
