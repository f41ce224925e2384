#pragma once
#include <deque>
#include <map>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "common.hpp"

namespace bake {

/// One picture of a sheet.
struct Sprite {
  std::string name;
  std::string group;              // folder-sheet or folder-sheet-variant; its sprites share pages
  std::string where;              // file:line of its element
  std::string document;           // draws it alone: the element, all it refers to, nothing else
  std::string key;                // the document's hash
  int width = 0, height = 0;      // pixels
  double pivotX = 0, pivotY = 0;  // the element's 0,0, in pixels from the lower left corner
  double zoom = 1;
  double sheetX = 0, sheetY = 0;  // the box's upper left corner on the sheet
  bool pose = false;              // only to be looked at: not baked
};

/// A sheet's definitions and sprites. The kit is a sheet without sprites that all others refer to.
class Sheet {
 public:
  Sheet(const fs::path& file, const std::string& text, const Sheet* kit);
  /// A zoom other than 0 takes the place of each sprite's own.
  std::vector<Sprite> sprites(const std::string& group, double zoom) const;
  /// Names of the recoloured copies that the sheet wants.
  std::vector<std::string> variants() const;

 private:
  /// An element with an id or a rule of a style sheet, and the names it refers to: "#id" and ".class".
  struct Piece {
    std::string text;
    bool style;
    std::vector<std::string> references;
  };
  using Pieces = std::map<std::size_t, const Piece*>;  // by their order in kit and sheet

  static std::vector<std::string> referencesIn(std::string_view text);
  void readDefinitions(pugi::xml_node node);
  void readStyle(std::string_view css);
  void define(const std::vector<std::string>& names, std::string text, bool style);
  bool gather(const std::string& name, Pieces& pieces) const;
  void gatherAll(const std::vector<std::string>& names, Pieces& pieces, const std::string& where) const;
  void findSprites(pugi::xml_node node, const std::string& group, double zoom,
                   std::vector<Sprite>& found) const;
  Sprite sprite(pugi::xml_node element, pugi::xml_node box, double zoom) const;
  std::string where(pugi::xml_node node) const;
  std::string where(std::ptrdiff_t offset) const;

  fs::path file;
  std::vector<std::ptrdiff_t> lineStarts = {0};
  const Sheet* kit;
  std::size_t firstOrder;
  pugi::xml_document document;
  std::deque<Piece> pieces;
  std::multimap<std::string, std::size_t> names;  // "#id" or ".class" to the place in `pieces`
};

/// Reads all sheets under the folder `art`, with their recoloured copies. The zoom is that of Sheet::sprites.
std::vector<Sprite> readArt(const fs::path& art, double zoom = 0);

}  // namespace bake
