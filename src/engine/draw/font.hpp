#pragma once
// Glyphs of the fonts that scene files name ("font arial30_dynamic PTF55F.ttf"). Each is drawn once at the
// size in which it is seen, onto one shared page.
#include <SDL_ttf.h>

#include <map>
#include <memory>

#include "engine/draw/canvas.hpp"
#include "engine/draw/pages.hpp"

namespace eng {

struct Glyph {
  vec2 uv0, uv1;  ///< on the glyph page, in pixels
  vec2 offset;    ///< from the pen on the base line to the lower left corner, in pixels
  vec2 size;
};

class Fonts {
 public:
  /// Width from this letter to the next, in units, for text of `size` units; measured alike on every window.
  float advance(const std::string& font, float size, char32_t letter, char32_t next);
  float ascent(const std::string& font, float size);
  float lineHeight(const std::string& font, float size);

  /// For this canvas: what waits on it is drawn before a full page is emptied for new letters. `border` is
  /// the width of an outline in pixels; 0 gives the letter itself.
  const Glyph& glyph(Canvas&, const std::string& font, int pixels, int border, char32_t letter);
  Page& page() { return page_; }
  bool has(const std::string& font) { return open(font, 32) != nullptr; }

 private:
  TTF_Font* open(const std::string& font, int pixels);
  struct Close {
    void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
  };
  std::map<std::pair<std::string, int>, std::unique_ptr<TTF_Font, Close>> open_;
  std::map<std::tuple<std::string, int, int, char32_t>, Glyph> glyphs_;
  Page page_;
  int x_ = 0, y_ = 0, rowHeight_ = 0;
};

Fonts& fonts();

/// The letters of UTF-8 text; a broken byte becomes U+FFFD.
std::u32string lettersOf(std::string_view utf8);

}  // namespace eng
