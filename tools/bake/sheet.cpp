/*
 * Turns SVG sheets into sprites that each carry a complete document of their own. A Sheet parses
 * its text when constructed and stores its elements with ids and its style rules as pieces, filed
 * under the names by which others refer to them. To build a sprite, it follows the references from
 * the element through these pieces, and through the kit's where its own do not suffice, then
 * writes them out and hashes the result. readArt reads the kit first, because the sheets point to
 * it and number their pieces after it; the sheets are then read in parallel and merged by name.
 */
#include "sheet.hpp"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <sstream>

namespace bake {
namespace {

std::vector<std::string> words(std::string_view text) {
  // Braces, because parentheses would make this the declaration of a function.
  std::istringstream in{std::string(text)};
  return {std::istream_iterator<std::string>(in), {}};
}

// Indentation and comments were dropped in parsing and raw output adds none, so changing them in a
// sheet does not change a sprite's hash.
std::string print(pugi::xml_node node) {
  std::ostringstream out;
  node.print(out, "", pugi::format_raw | pugi::format_no_declaration);
  return out.str();
}

/// The attribute of the element itself or of the nearest one above that has it.
pugi::xml_attribute nearest(pugi::xml_node node, const char* attribute) {
  while (node && !node.attribute(attribute)) node = node.parent();
  // If nothing has it, the node is null by now and so is the attribute: its value reads as "" or
  // as the caller's default.
  return node.attribute(attribute);
}

/// Calls `use` with what stands between each `before` and the next `after`.
template <class Use>
void between(std::string_view text, std::string_view before, char after, Use use) {
  for (auto at = text.find(before); at != text.npos; at = text.find(before, at)) {
    at += before.size();
    // Without a closing `after` the length comes out huge, and substr stops at the end of the
    // text.
    use(text.substr(at, text.find(after, at) - at));
  }
}

}  // namespace

// Orders continue where the kit's end: with 40 pieces in the kit, the first piece here has order
// 40. The kit must therefore be complete by now, and must outlive this sheet.
Sheet::Sheet(const fs::path& file, const std::string& text, const Sheet* kit)
    : file(file), kit(kit), firstOrder(kit ? kit->pieces.size() : 0) {
  for (auto end = text.find('\n'); end != text.npos; end = text.find('\n', end + 1))
    lineStarts.push_back(static_cast<std::ptrdiff_t>(end + 1));
  if (auto read = document.load_buffer(text.data(), text.size()); !read)
    Problems::add(where(read.offset) + ": " + read.description());
  readDefinitions(document.root());
}

std::string Sheet::where(pugi::xml_node node) const { return where(node.offset_debug()); }

std::string Sheet::where(std::ptrdiff_t offset) const {
  auto line = std::upper_bound(lineStarts.begin(), lineStarts.end(), offset) - lineStarts.begin();
  return file.string() + ":" + std::to_string(line);
}

std::vector<std::string> Sheet::variants() const {
  return words(document.child("svg").attribute("data-variants").value());
}

// Searches printed text rather than the tree and so relies on print's form: double quotes and a
// space before each attribute. The class of a sprite's box is found too, so ".box" needs a rule
// like any other class.
std::vector<std::string> Sheet::referencesIn(std::string_view text) {
  std::vector<std::string> found;
  auto id = [&](std::string_view name) { found.push_back("#" + std::string(name)); };
  between(text, "href=\"#", '"', id);
  between(text, "url(#", ')', id);
  between(text, " class=\"", '"', [&](std::string_view names) {
    for (const auto& name : words(names)) found.push_back("." + name);
  });
  return found;
}

// An element inside another one with an id becomes a piece of its own and also stays in the text
// of the outer one. Sprites become pieces as well, so they can refer to one another.
void Sheet::readDefinitions(pugi::xml_node node) {
  for (auto child : node.children()) {
    if (std::string_view(child.name()) == "style") readStyle(child.text().get());
    if (auto id = child.attribute("id")) define({std::string("#") + id.value()}, print(child), false);
    readDefinitions(child);
  }
}

// Cuts after each '}', so it expects flat rules without nested blocks.
void Sheet::readStyle(std::string_view css) {
  for (std::size_t at = 0, end; (end = css.find('}', at)) != css.npos; at = end + 1) {
    auto rule = css.substr(at, end + 1 - at);
    auto selector = rule.substr(0, rule.find('{'));
    std::vector<std::string> classes;
    // Names keep their dot: ".a.b, .c:hover" gives ".a", ".b" and ".c".
    for (auto dot = selector.find('.'); dot != selector.npos; dot = selector.find('.', dot + 1))
      classes.emplace_back(selector.substr(dot, selector.find_first_of(" .,:>+[", dot + 1) - dot));
    if (classes.empty()) classes = {"."};  // rules for elements go with every sprite
    define(classes, std::string(rule), true);
  }
}

void Sheet::define(const std::vector<std::string>& definedNames, std::string definition, bool style) {
  // Must come before the push, while size() is still the index of the new piece. A name may get
  // several pieces, as when a class has several rules.
  for (const auto& name : definedNames) names.emplace(name, pieces.size());
  auto references = referencesIn(definition);
  pieces.push_back({std::move(definition), style, std::move(references)});
}

bool Sheet::gather(const std::string& name, Pieces& found) const {
  auto [from, to] = names.equal_range(name);
  for (auto at = from; at != to; ++at) found.emplace(firstOrder + at->second, &pieces[at->second]);
  bool known = from != to;
  // A sheet's element hides the kit's; rules of both apply.
  if (kit && (!known || name[0] == '.')) known |= kit->gather(name, found);
  return known;
}

// References of kit pieces are looked up from this sheet as well, so its element also replaces the
// kit's where the kit itself uses it.
void Sheet::gatherAll(const std::vector<std::string>& wanted, Pieces& found, const std::string& place) const {
  for (const auto& name : wanted) {
    Pieces here;
    if (!gather(name, here) && name != ".")
      Problems::add(place +
                    (name[0] == '#' ? ": nothing has the id '" : ": there is no rule for the class '") +
                    name.substr(1) + "'");
    // Only a piece that is new to `found` is followed, which ends the recursion when pieces refer
    // to each other in a circle.
    for (const auto& [order, piece] : here)
      if (found.emplace(order, piece).second) gatherAll(piece->references, found, place);
  }
}

std::vector<Sprite> Sheet::sprites(const std::string& group, double zoom) const {
  std::vector<Sprite> found;
  findSprites(document.root(), group, zoom, found);
  return found;
}

void Sheet::findSprites(pugi::xml_node node, const std::string& group, double zoom,
                        std::vector<Sprite>& found) const {
  for (auto child : node.children()) {
    std::string_view name = child.name();
    if (name == "defs") continue;
    if (name != "g" || !child.attribute("id")) {
      findSprites(child, group, zoom, found);
      continue;
    }
    // Looks at direct children only, and the class must be exactly "box". Groups inside a sprite
    // are not searched for further sprites.
    auto box = child.find_child_by_attribute("rect", "class", "box");
    const bool pose = std::string_view(child.attribute("class").value()) == "pose" ||
                      std::string_view(child.attribute("id").value()).starts_with("preview_");
    if (box) {
      found.push_back(sprite(child, box, zoom));
      // A data-pages name replaces the whole group, with the variant's suffix if there is one.
      found.back().group = nearest(child, "data-pages").as_string(group.c_str());
      found.back().pose = pose;
    } else if (!pose) {
      Problems::add(where(child) + ": sprite '" + child.attribute("id").value() +
                    "' has no <rect class=\"box\">; a figure only to look at needs class=\"pose\"");
    }
  }
}

Sprite Sheet::sprite(pugi::xml_node element, pugi::xml_node box, double zoom) const {
  double x = box.attribute("x").as_double(), y = box.attribute("y").as_double();
  double width = box.attribute("width").as_double(), height = box.attribute("height").as_double();
  Sprite sprite;
  sprite.name = element.attribute("id").value();
  sprite.where = where(element);
  sprite.zoom = zoom != 0 ? zoom : nearest(element, "data-zoom").as_double(1);
  sprite.width = static_cast<int>(std::lround(width * sprite.zoom));
  sprite.height = static_cast<int>(std::lround(height * sprite.zoom));
  const bool middle = std::string_view(nearest(element, "data-pivot").value()) == "middle";
  // SVG counts y downwards, the pivot upwards from the lower edge. A box with x=-8, y=-20,
  // width=16, height=24 at zoom 2 gives 32 by 48 pixels and the pivot 16, 8; "middle" would give
  // 16, 24.
  sprite.pivotX = middle ? sprite.width / 2. : (0 - x) * sprite.zoom;
  sprite.pivotY = middle ? sprite.height / 2. : (y + height) * sprite.zoom;
  sprite.sheetX = x, sprite.sheetY = y;
  for (auto above = element.parent(); above; above = above.parent()) {
    double right = 0, down = 0;
    // What does not match stays 0: "translate(30, 12)" gives 30 and 12, "translate(30)" gives 30
    // and 0.
    std::sscanf(above.attribute("transform").value(), "translate(%lf%*[ ,]%lf", &right, &down);
    sprite.sheetX += right, sprite.sheetY += down;
  }
  if (sprite.width <= 0 || sprite.height <= 0)
    Problems::add(sprite.where + ": sprite '" + sprite.name + "' has an empty box");
  auto own = print(element);
  Pieces needed;
  gatherAll({"."}, needed, sprite.where);
  gatherAll(referencesIn(own), needed, sprite.where);
  std::ostringstream out;
  // The size is in pixels and the viewBox in the sheet's units; the zoom takes effect through
  // their ratio.
  out << "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" width=\""
      << sprite.width << "\" height=\"" << sprite.height << "\" viewBox=\"" << x << ' ' << y << ' ' << width
      << ' ' << height << "\"><style>";
  // The map runs in order, kit before sheet, so at equal specificity the sheet's rules win.
  for (const auto& [order, piece] : needed)
    if (piece->style) out << piece->text;
  out << "</style><defs>";
  for (const auto& [order, piece] : needed)
    if (!piece->style) out << piece->text;
  out << "</defs>" << own << "</svg>";
  sprite.document = out.str();
  // Line number and place on the sheet are not in the document, so moving a sprite about keeps its
  // render.
  sprite.key = hash(sprite.document);
  return sprite;
}

namespace {

/// Lines "old -> new": what to put in place of what to get a sheet in other colours.
std::string recoloured(std::string text, const fs::path& colours) {
  std::istringstream in(readFile(colours));
  std::string line;
  for (int number = 1; std::getline(in, line); ++number) {
    // Needs the space after '#', since a line may well start with a colour such as #a0b.
    if (line.empty() || line.starts_with("# ")) continue;
    auto arrow = line.find(" -> ");
    // An empty old text would be found at every position, and replacing it would not end.
    if (arrow == line.npos || arrow == 0) {
      Problems::add(colours.string() + ":" + std::to_string(number) + ": expected 'old -> new'");
      continue;
    }
    // Lines work one after the other on the same text. "red -> blue" followed by "blue -> red"
    // does not swap them but turns both red.
    auto before = line.substr(0, arrow), after = line.substr(arrow + 4);
    // Goes on behind what was put in, so the new text may contain the old one.
    for (auto at = text.find(before); at != text.npos; at = text.find(before, at + after.size()))
      text.replace(at, before.size(), after);
  }
  return text;
}

}  // namespace

std::vector<Sprite> readArt(const fs::path& art, double zoom) {
  const fs::path kitFile = art / "kit.svg";
  const Sheet kit(kitFile, readFile(kitFile), nullptr);
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(art))
    if (entry.path().extension() == ".svg" && entry.path() != kitFile) files.push_back(entry.path());
  // Directories are listed in no fixed order; sorting makes the same one of two equal names come
  // first in every run.
  std::sort(files.begin(), files.end());

  // A slot for each file lets the threads store their sprites without a lock.
  std::vector<std::vector<Sprite>> found(files.size());
  inParallel(files.size(), [&](std::size_t i) {
    auto text = readFile(files[i]);
    // ART/ui/guns.svg becomes "ui/guns" and then "ui-guns".
    auto group = files[i].lexically_relative(art).replace_extension().generic_string();
    std::replace(group.begin(), group.end(), '/', '-');
    const Sheet sheet(files[i], text, &kit);
    found[i] = sheet.sprites(group, zoom);
    for (const auto& variant : sheet.variants()) {
      // The kit is not recoloured, so what comes from it keeps its colours. Sprites own their
      // strings and may outlive this temporary sheet.
      for (auto& sprite : Sheet(files[i], recoloured(text, art / (variant + ".colours")), &kit)
                              .sprites(group + "-" + variant, zoom)) {
        sprite.name += "_" + variant;
        found[i].push_back(std::move(sprite));
      }
    }
  });

  std::map<std::string, Sprite> byName;
  for (auto& sheet : found)
    for (auto& sprite : sheet) {
      // Copies the sprite, which the message below still needs. The later one of two equal names
      // is reported and left out.
      auto [first, isNew] = byName.try_emplace(sprite.name, sprite);
      if (!isNew)
        Problems::add(sprite.where + ": sprite '" + sprite.name + "' is already at " + first->second.where);
    }
  std::vector<Sprite> all;
  for (auto& [name, sprite] : byName) all.push_back(std::move(sprite));
  return all;
}

}  // namespace bake
