/*
 * Decodes UTF-8 into code points, measures letters, and draws them with SDL_ttf onto one shared
 * page. Measures come from a font opened at one fixed size and are scaled, while pictures come
 * from the font opened at the pixel size asked for; both go through the same table of open fonts.
 * A glyph is drawn at its first request and then found in its table, until a full page empties
 * page and table together.
 */
#include "engine/draw/font.hpp"

#include <cstring>

#include "engine/core/log.hpp"
#include "engine/platform/files.hpp"
#include "engine/scene/library.hpp"

namespace eng {

static constexpr int pageSize = 2048;
static constexpr int measured = 64;  // widths are taken at this size and scaled, so layouts agree everywhere

Fonts& fonts() {
  // Never destroyed, so no font is closed among the statics that go at exit.
  static auto& all = *new Fonts;
  return all;
}

std::u32string lettersOf(std::string_view utf8) {
  std::u32string letters;
  for (size_t i = 0; i < utf8.size();) {
    auto first = static_cast<unsigned char>(utf8[i]);
    // The high bits of the first byte give the length, and 0 marks a byte that can't begin a
    // letter. For D0 9F the length is 2, D0 leaves 0x10, 9F adds 0x1f, and the letter is 0x41F.
    size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t letter = length == 1 ? first : length ? first & (0xff >> (length + 1)) : 0xfffd;
    bool whole = length > 0 && i + length <= utf8.size();
    for (size_t k = 1; whole && k < length; ++k) {
      auto next = static_cast<unsigned char>(utf8[i + k]);
      whole = next >> 6 == 2;
      letter = letter << 6 | (next & 63);
    }
    letters += whole ? letter : 0xfffd;
    // After a broken byte only that one is skipped, so a good letter right behind it is still
    // read.
    i += whole ? length : 1;
  }
  return letters;
}

TTF_Font* Fonts::open(const std::string& name, int pixels) {
  auto& font = open_[{name, pixels}];
  if (font) return font.get();
  if (!TTF_WasInit() && TTF_Init() != 0) return nullptr;
  std::string_view file = library().font(name);
  if (file.empty()) theLog().writeOnce("there is no font '" + name + "'");
  std::string path = Files::baked() + "/fonts/" + std::string(file.empty() ? "PTF55F.ttf" : file);
  font.reset(TTF_OpenFont(path.c_str(), pixels));
  if (!font) theLog().writeOnce("the font " + path + " can't be read");
  return font.get();
}

float Fonts::advance(const std::string& name, float size, char32_t letter, char32_t next) {
  TTF_Font* font = open(name, measured);
  int advance = 0;
  if (!font || TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance) != 0)
    return size / 2;
  if (next) advance += TTF_GetFontKerningSizeGlyphs32(font, letter, next);
  return float(advance) * size / measured;
}
float Fonts::ascent(const std::string& name, float size) {
  TTF_Font* font = open(name, measured);
  return font ? float(TTF_FontAscent(font)) * size / measured : size;
}
float Fonts::lineHeight(const std::string& name, float size) {
  TTF_Font* font = open(name, measured);
  return font ? float(TTF_FontLineSkip(font)) * size / measured : size;
}

const Glyph& Fonts::glyph(Canvas& canvas, const std::string& name, int pixels, int border, char32_t letter) {
  // The entry stays even when drawing fails below: such a letter is an empty Glyph and isn't tried
  // again until the page is emptied.
  auto [at, isNew] = glyphs_.try_emplace({name, pixels, border, letter});
  Glyph& glyph = at->second;
  TTF_Font* font = isNew ? open(name, pixels) : nullptr;
  if (!font) return glyph;
  if (page_.pixels.empty()) {
    page_.width = page_.height = pageSize;
    page_.pixels.assign(size_t(pageSize) * pageSize, 0x00ffffffu);
  }

  // Measured without the outline, which SDL_ttf would add here and there.
  int left = 0, above = 0, ascent = TTF_FontAscent(font);
  TTF_GlyphMetrics32(font, letter, &left, nullptr, nullptr, &above, nullptr);
  // The outline is a state of the open font, which is also the measuring one when `pixels` equals
  // `measured`. Hence it is set back to 0 after drawing.
  TTF_SetFontOutline(font, border);
  struct Free {
    void operator()(SDL_Surface* s) const { SDL_FreeSurface(s); }
  };
  std::unique_ptr<SDL_Surface, Free> drawn(TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}));
  TTF_SetFontOutline(font, 0);
  if (!drawn) return glyph;
  drawn.reset(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));

  int w = drawn->w, h = drawn->h;
  // Letters stand in rows, each as high as its highest letter, with a free pixel between
  // neighbours.
  if (x_ + w + 1 > pageSize) {
    x_ = 0;
    y_ += rowHeight_ + 1;
    rowHeight_ = 0;
  }
  if (y_ + h + 1 > pageSize) {  // full: begin anew, the letters in use come back by themselves
    canvas.flush();
    // This ends all references handed out before, `glyph` here included, so callers must be done
    // with one glyph before they ask for the next.
    glyphs_.clear();
    std::fill(page_.pixels.begin(), page_.pixels.end(), 0x00ffffffu);
    x_ = y_ = rowHeight_ = 0;
    drawn.reset();
    return this->glyph(canvas, name, pixels, border, letter);
  }
  for (int row = 0; row < h; ++row) {
    auto* from = static_cast<const uint8_t*>(drawn->pixels) + row * drawn->pitch;
    std::memcpy(&page_.pixels[size_t(y_ + row) * pageSize + size_t(x_)], from, size_t(w) * 4);
  }
  glyph.uv0 = {float(x_), float(y_)};
  glyph.uv1 = {float(x_ + w), float(y_ + h)};
  glyph.size = {float(w), float(h)};
  // SDL_ttf puts the pen at the left edge, or at the letter's own edge when that lies left of it.
  // A letter that rises above the ascent makes its picture higher.
  glyph.offset = {float(std::min(0, left) - border), float(std::max(ascent, above) + border - h)};
  x_ += w + 1;
  rowHeight_ = std::max(rowHeight_, h);
  ++page_.version;
  return glyph;
}

}  // namespace eng
