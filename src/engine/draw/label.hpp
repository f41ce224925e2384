#pragma once
// Text. Markup: [b] [/b] [i] [/i], [rrggbb] or [rrggbbaa] up to [-] or [/c]; a line break is one.
#include "engine/draw/visual.hpp"

namespace eng {

class Label : public Visual {
 public:
  CLASS(Label, Visual)
  /// An ink whose edge is light: it would be lost on dark ground.
  static constexpr color deepRed = {0.65f, 0.13f, 0, 1};

  FIELD(std::string, text);
  FIELD(float, font) = 30;    // height in units
  FIELD(float, spacing) = 0;  // added between letters
  FIELD(std::string, face) = "arial30_dynamic";
  FIELD(int, align) = 0;        // -1 left, 0 middle, 1 right
  FIELD(int, valign) = 0;       // -1 below, 0 middle, 1 above
  FIELD(bool, outline) = true;  // a dark edge, for text on dark ground and pictures
  FIELD(bool, bold) = false;
  FIELD(bool, italic) = false;

  /// Width and height of the text as it stands; right at once after any change. Where the label has a size
  /// the text is broken into lines and, if it still doesn't fit, made smaller.
  vec2 textSize() const;
  Rect textBox() const;                              ///< where the text stands inside `box`
  float shownFont() const { return layout().font; }  ///< less than `font` where it had to be made smaller
  void setText(std::string words) { text = std::move(words); }

  Rect box() const override;
  void draw(Canvas&) override;

 private:
  struct Letter {
    char32_t code;
    bool bold, italic;
    std::optional<color> tint;
    float x = 0;
  };
  struct Line {
    std::vector<Letter> letters;
    float width = 0;
  };
  struct Layout {
    std::vector<Line> lines;
    float font = 0, lineHeight = 0;
    vec2 size;
  };
  const Layout& layout() const;
  std::vector<Letter> letters() const;
  Layout arrange(const std::vector<Letter>&, float font) const;
  std::string faceOf(const Letter&) const;

  mutable Layout layout_;
  mutable std::string laidOut_;  // what the layout was made of
};

}  // namespace eng
