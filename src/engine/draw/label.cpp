/*
 * Turns marked-up text into letters with style and colour, breaks them into lines, and draws them
 * as quads from the glyph page. Sizes, boxes and drawing all go through `layout`, which keeps its
 * last result and works anew only when something it depends on has changed. Layout is in units and
 * knows nothing of the window; only `draw` picks a pixel size and scales the glyphs back to units.
 */
#include "engine/draw/label.hpp"

#include "engine/draw/font.hpp"
#include "engine/scene/library.hpp"

namespace eng {

REGISTER(Label)

static color outlineAround(color ink) {
  bool isDeepRed = color{ink.r, ink.g, ink.b} == Label::deepRed;
  return isDeepRed ? color{1, 0.87f, 0.75f, 1} : color{0x24 / 255.f, 0x12 / 255.f, 0x1a / 255.f, 1};
}

/// A pure red has too little light of its own to be read inside a dark edge.
static color inkInsideAnOutline(color ink) {
  bool pureRed = ink.r > 0.9f && ink.g < 0.1f && ink.b < 0.1f;
  return pureRed ? color{1, 0.54f, 0.42f, ink.a} : ink;
}

/// "arial30_dynamic" in bold is "arial30_bold_dynamic", where there is such a font.
std::string Label::faceOf(const Letter& letter) const {
  if (!letter.bold && !letter.italic) return face;
  // Without "_dynamic" in the name, `end` is npos: the stem is the whole name and the ending is
  // empty. Italic letters take the "_bolditalic" name whether they are bold or not.
  auto end = face.rfind("_dynamic");
  std::string stem = face.substr(0, end), rest = end == face.npos ? "" : face.substr(end);
  std::string styled = stem + (letter.italic ? "_bolditalic" : "_bold") + rest;
  return library().font(styled).empty() ? face : styled;
}

std::vector<Label::Letter> Label::letters() const {
  std::vector<Letter> result;
  // A stack of the colours begun and not yet ended. The nullopt at the bottom is never popped, so
  // `back` always has something to give; it stands for the label's own tint.
  std::vector<std::optional<color>> colors{std::nullopt};
  bool isBold = bold, isItalic = italic;
  std::string_view rest = text;
  while (!rest.empty()) {
    auto bracket = rest.find('[');
    for (char32_t code : lettersOf(rest.substr(0, bracket)))
      result.push_back({code, isBold, isItalic, colors.back()});
    if (bracket == rest.npos) break;
    rest.remove_prefix(bracket);
    auto end = rest.find(']');
    // A bracket that is never closed gives an empty tag, which is unknown and so shown as text.
    std::string_view tag = end == rest.npos ? "" : rest.substr(1, end - 1);
    color tint;
    bool known = true;
    if (tag == "b" || tag == "/b")
      isBold = tag == "b" || bold;
    else if (tag == "i" || tag == "/i")
      isItalic = tag == "i" || italic;
    else if (tag == "-" || tag == "/c")
      colors.size() > 1 ? colors.pop_back() : void();
    else if (tag.size() == 6 || tag.size() == 8)
      try {
        // Plain words of six or eight letters, such as [points], get here too. If reading them as
        // a colour throws, they stay text.
        kindOf<color>().author(&tint, tag);
        colors.push_back(tint);
      } catch (const std::exception&) {
        known = false;
      }
    else
      known = false;
    if (!known) result.push_back({U'[', isBold, isItalic, colors.back()});
    // Of an unknown tag only the bracket is taken, so the rest is read again and may hold a real
    // tag.
    rest.remove_prefix(known ? end + 1 : 1);
  }
  return result;
}

Label::Layout Label::arrange(const std::vector<Letter>& all, float fontSize) const {
  Layout result;
  result.font = fontSize;
  result.lineHeight = fonts().lineHeight(face, fontSize);
  Line line;
  size_t lastBlank = std::string::npos;  // in this line
  // Closes the current line: drops blanks at its end, sets each letter's x with kerning, and
  // leaves `line` empty for the next.
  auto endLine = [&] {
    while (!line.letters.empty() && line.letters.back().code == ' ') line.letters.pop_back();
    line.width = 0;
    for (size_t i = 0; i < line.letters.size(); ++i) {
      Letter& letter = line.letters[i];
      letter.x = line.width;
      char32_t next = i + 1 < line.letters.size() ? line.letters[i + 1].code : 0;
      line.width += fonts().advance(faceOf(letter), fontSize, letter.code, next) + (next ? spacing : 0);
    }
    result.size.x = std::max(result.size.x, line.width);
    result.lines.push_back(std::exchange(line, {}));
    lastBlank = std::string::npos;
  };
  float width = 0;
  for (size_t i = 0; i < all.size(); ++i) {
    if (all[i].code == '\r') continue;
    if (all[i].code == '\n') {
      endLine();
      width = 0;
      continue;
    }
    if (all[i].code == ' ') lastBlank = line.letters.size();
    line.letters.push_back(all[i]);
    // A running estimate without kerning, with spacing after each letter too; the exact width is
    // found in `endLine`.
    width += fonts().advance(faceOf(all[i]), fontSize, all[i].code, 0) + spacing;
    // A word without a blank before it runs on past the edge, and `layout` may then shrink the
    // font. A blank never causes a break itself; the letter after it does.
    if (size.x <= 0 || width <= size.x || lastBlank == std::string::npos || all[i].code == ' ') continue;
    // Too long: what follows the last blank goes to the next line.
    std::vector<Letter> rest(line.letters.begin() + long(lastBlank) + 1, line.letters.end());
    // The blank itself goes with neither line. In "ab cd" it has index 2: "cd" moves on and "ab"
    // stays.
    line.letters.resize(lastBlank);
    endLine();
    line.letters = std::move(rest);
    width = 0;
    for (auto& letter : line.letters)
      width += fonts().advance(faceOf(letter), fontSize, letter.code, 0) + spacing;
  }
  // Also closes an empty line, so an empty text is still one line high.
  endLine();
  result.size.y = result.lineHeight * float(result.lines.size());
  return result;
}

const Label::Layout& Label::layout() const {
  // Must hold every field that `letters` and `arrange` read, or a change to it would go unseen.
  // The tint isn't among them, as letters without a colour of their own get it only in `draw`.
  std::string key = text + '\n' + face + toText(font) + ' ' + toText(spacing) + ' ' + toText(size.x) + ' ' +
                    toText(size.y) + (bold ? 'b' : ' ') + (italic ? 'i' : ' ');
  if (key == laidOut_) return layout_;
  laidOut_ = std::move(key);
  auto all = letters();
  layout_ = arrange(all, font);
  // Each try is 0.94 of the one before. From font 30 the sizes are 28.2, 26.5 and so on to about
  // 14.3, which is kept even if it doesn't fit.
  for (float f = font; size.x > 0 && f > font * 0.5f; f *= 0.94f) {
    // A single line passes for height even in a box lower than itself; only its width can make it
    // shrink.
    if (layout_.size.x <= size.x && (size.y <= 0 || layout_.size.y <= std::max(size.y, layout_.lineHeight)))
      break;
    layout_ = arrange(all, f * 0.94f);
  }
  return layout_;
}

vec2 Label::textSize() const { return layout().size; }

Rect Label::box() const {
  vec2 s = size;
  if (s.x <= 0) s.x = textSize().x;
  if (s.y <= 0) s.y = textSize().y;
  // Without a size the label grows away from its place.
  float x = size.x > 0 ? -s.x / 2 : -s.x * float(align + 1) / 2,
        y = size.y > 0 ? -s.y / 2 : -s.y * float(valign + 1) / 2;
  return {x, y, s.x, s.y};
}

Rect Label::textBox() const {
  Rect b = box();
  vec2 s = textSize();
  return {b.x + (b.w - s.x) * float(align + 1) / 2, b.y + (b.h - s.y) * float(valign + 1) / 2, s.x, s.y};
}

void Label::draw(Canvas& canvas) {
  // `box` asks for the layout again below, but with nothing changed it is the same one, so this
  // reference holds.
  const Layout& all = layout();
  auto& m = object->world();
  float shown = std::hypot(m.c, m.d) * canvas.scale();  // pixels per unit
  int pixels = std::clamp(int(std::lround(all.font * shown)), 4, 200);
  // Units per pixel of the glyph picture. Font 30 at 2 pixels a unit is drawn at 60, so a pixel is
  // 0.5 units; where the clamp bites, the picture is stretched to the same layout size.
  float unit = all.font / float(pixels);
  int border = outline ? std::max(1, int(std::lround(float(pixels) / 14))) : 0;

  Rect b = box();
  float top = b.y + (b.h - all.size.y) * float(valign + 1) / 2 + all.size.y;
  // All edges are drawn before all letters, so that no edge covers the letter beside it.
  for (int pass = outline ? 0 : 1; pass < 2; ++pass) {
    float base = top - fonts().ascent(face, all.font);
    for (auto& line : all.lines) {
      float left = b.x + (b.w - line.width) * float(align + 1) / 2;
      for (auto& letter : line.letters) {
        if (letter.code == ' ') continue;
        const Glyph& g = fonts().glyph(canvas, faceOf(letter), pixels, pass == 0 ? border : 0, letter.code);
        color c = letter.tint.value_or(tint);
        if (outline) c = pass == 0 ? outlineAround(c) : inkInsideAnOutline(c);
        // An edge colour comes with alpha 1 and a markup colour with its own, so both still need
        // the label's. Other letters have it already, as `c` is the tint.
        if (pass == 0 || letter.tint) c.a *= tint.a;
        if (pass == 0) c.a *= tint.a * m.alpha;  // it lies below the letters, too
        Rect place{left + letter.x + g.offset.x * unit, base + g.offset.y * unit, g.size.x * unit,
                   g.size.y * unit};
        canvas.quad(glyphPage, m, place, g.uv0, g.uv1, c, additive);
      }
      base -= all.lineHeight;
    }
  }
}

}  // namespace eng
