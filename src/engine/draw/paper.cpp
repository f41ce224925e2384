/*
 * Draws batches of textured triangles into an array of pixels on the processor. `draw` finds the
 * page and shares the rows out among threads; `triangle` finds the pixels whose centres lie
 * inside, mixes the corners' values there, takes a colour through `sample` and blends it over what
 * is there. Later triangles lie on earlier ones, so their order has to be kept in every band.
 */
#include "engine/draw/paper.hpp"

#include <array>
#include <thread>

#include "engine/draw/font.hpp"

namespace eng {

namespace {
struct Texel {
  float r, g, b, a;  // 0..255, colours multiplied by alpha
};

Texel texel(const Page& page, int x, int y) {
  // Points beyond the page take the texel at its edge, so `sample` may ask for neighbours freely.
  uint32_t p = page.pixels[size_t(std::clamp(y, 0, page.height - 1)) * size_t(page.width) +
                           size_t(std::clamp(x, 0, page.width - 1))];
  float a = float(p >> 24);
  return {float(p & 255) * a / 255, float(p >> 8 & 255) * a / 255, float(p >> 16 & 255) * a / 255, a};
}

/// Mean of the four texels around the point, or of a square of them where the picture is shrunk.
Texel sample(const Page& page, float u, float v, int shrink) {
  if (shrink > 1) {
    Texel sum{};
    for (int j = 0; j < shrink; ++j)
      for (int i = 0; i < shrink; ++i) {
        Texel t = texel(page, int(std::floor(u)) + i - shrink / 2, int(std::floor(v)) + j - shrink / 2);
        sum.r += t.r, sum.g += t.g, sum.b += t.b, sum.a += t.a;
      }
    float k = 1 / float(shrink * shrink);
    return {sum.r * k, sum.g * k, sum.b * k, sum.a * k};
  }
  // Texel centres lie at halves: u = 10.5 gives left = 10 and fx = 0, so texel 10 alone counts. At
  // u = 11 texels 10 and 11 count half each.
  float x = u - 0.5f, y = v - 0.5f;
  int left = int(std::floor(x)), top = int(std::floor(y));
  float fx = x - float(left), fy = y - float(top);
  Texel sum{};
  for (auto [dx, dy, k] : {std::tuple{0, 0, (1 - fx) * (1 - fy)},
                           {1, 0, fx * (1 - fy)},
                           {0, 1, (1 - fx) * fy},
                           {1, 1, fx * fy}}) {
    if (k == 0) continue;
    Texel t = texel(page, left + dx, top + dy);
    sum.r += t.r * k, sum.g += t.g * k, sum.b += t.b * k, sum.a += t.a * k;
  }
  return sum;
}
}  // namespace

void Paper::draw(const Batch& batch) {
  const Page& page = batch.page == glyphPage ? fonts().page() : pages().page(batch.page);
  // The glyph page has no pixels until the first letter is drawn.
  if (page.pixels.empty()) return;
  // Bands of rows side by side; each walks all triangles in order.
  unsigned bands = batch.indices.size() < 30 ? 1 : std::clamp(std::thread::hardware_concurrency(), 1u, 8u);
  auto band = [&](unsigned n) {
    // The bands meet without gap or overlap: 10 rows in 4 bands part at 0, 2, 5, 7 and 10. No two
    // threads write the same pixel, so no lock is needed.
    int from = height_ * int(n) / int(bands), to = height_ * int(n + 1) / int(bands);
    for (size_t i = 0; i + 2 < batch.indices.size(); i += 3)
      triangle(batch, page, batch.vertices[size_t(batch.indices[i])],
               batch.vertices[size_t(batch.indices[i + 1])], batch.vertices[size_t(batch.indices[i + 2])],
               from, to);
  };
  // Declared after all that the threads use: the jthreads are joined first at the end, so `draw`
  // returns only when each band is done.
  std::vector<std::jthread> others;
  for (unsigned n = 1; n < bands; ++n) others.emplace_back(band, n);
  band(0);
}

void Paper::triangle(const Batch& batch, const Page& page, const Vertex& a, const Vertex& b, const Vertex& c,
                     int fromRow, int toRow) {
  // Twice the area, with a sign that tells which way the corners run.
  float area = (b.at.x - a.at.x) * (c.at.y - a.at.y) - (b.at.y - a.at.y) * (c.at.x - a.at.x);
  // Written this way round, the test also turns away NaN.
  if (!(std::abs(area) > 1e-6f)) return;
  float left = std::min({a.at.x, b.at.x, c.at.x}), right = std::max({a.at.x, b.at.x, c.at.x});
  float top = std::min({a.at.y, b.at.y, c.at.y}), bottom = std::max({a.at.y, b.at.y, c.at.y});
  left = std::max(left, 0.f), right = std::min(right, float(width_));
  top = std::max(top, float(fromRow)), bottom = std::min(bottom, float(toRow));
  if (batch.clip) {
    left = std::max(left, batch.clip->x), right = std::min(right, batch.clip->x + batch.clip->w);
    top = std::max(top, batch.clip->y), bottom = std::min(bottom, batch.clip->y + batch.clip->h);
  }
  if (left >= right || top >= bottom) return;

  // Texels per pixel tell how much the picture is shrunk.
  vec2 uvB = b.uv - a.uv, uvC = c.uv - a.uv;
  float uvArea = std::abs(uvB.x * uvC.y - uvB.y * uvC.x);
  // The root of the ratio of areas is the shrinking along one side: 100 x 100 texels on 50 x 50
  // pixels give a ratio of 4 and a shrink of 2.
  int shrink = std::clamp(int(std::lround(std::sqrt(uvArea / std::abs(area)))), 1, 8);

  // Each edge owns the pixels that lie on it for one of its two triangles only, so that seams don't draw
  // twice. Both must find the same number there: rounded from either end, it leaves pixels to neither.
  auto edge = [](const Vertex& p, const Vertex& q, float x, float y) {
    // Neighbours run along a shared edge in opposite directions. Sorting its ends makes both
    // compute the same number, which differs only in sign.
    bool swaps = std::pair(q.at.x, q.at.y) < std::pair(p.at.x, p.at.y);
    vec2 from = swaps ? q.at : p.at, to = swaps ? p.at : q.at;
    float beside = (to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x);
    return swaps ? -beside : beside;
  };
  auto owns = [&](const Vertex& p, const Vertex& q) {
    // Turned by the sign of the area, so that the winding doesn't matter. Two triangles on either
    // side of an edge get opposite `d`, and just one of them passes the test.
    vec2 d = area > 0 ? q.at - p.at : p.at - q.at;
    return d.y < 0 || (d.y == 0 && d.x > 0);
  };
  std::array<bool, 3> owner{owns(b, c), owns(c, a), owns(a, b)};

  // Begins at the first row whose centre is not above `top`: 10.5 gives row 10, 10.6 gives row 11.
  for (int y = int(std::max(std::ceil(top - 0.5f), float(fromRow))); float(y) + 0.5f < bottom; ++y)
    for (int x = int(std::max(std::ceil(left - 0.5f), 0.f)); float(x) + 0.5f < right; ++x) {
      float px = float(x) + 0.5f, py = float(y) + 0.5f;
      // Each weight belongs to the corner opposite its edge. Dividing by the signed area makes all
      // three positive inside, for either winding.
      std::array<float, 3> w{edge(b, c, px, py) / area, edge(c, a, px, py) / area, edge(a, b, px, py) / area};
      bool inside = true;
      for (size_t i = 0; i < 3; ++i) inside = inside && (w[i] > 0 || (w[i] == 0 && owner[i]));
      if (!inside) continue;
      auto mix = [&](auto of) { return of(a) * w[0] + of(b) * w[1] + of(c) * w[2]; };
      Texel t =
          sample(page, mix([](auto& v) { return v.uv.x; }), mix([](auto& v) { return v.uv.y; }), shrink);
      float alpha = mix([](auto& v) { return float(v.a); }) / 255;
      t.r *= mix([](auto& v) { return float(v.r); }) / 255 * alpha;
      t.g *= mix([](auto& v) { return float(v.g); }) / 255 * alpha;
      t.b *= mix([](auto& v) { return float(v.b); }) / 255 * alpha;
      // What remains of the pixel below. Opaque white at vertex alpha 0.5 over 200 keeps 100 and
      // adds 127.5; with the 0.5 for rounding that is 228. Additive batches keep all of it, and
      // `blend` stops at 255.
      float keep = batch.additive ? 1 : 1 - t.a * alpha / 255;
      uint32_t& under = pixels_[size_t(y) * size_t(width_) + size_t(x)];
      auto blend = [&](int shift, float over) {
        return uint32_t(std::min(255.f, float(under >> shift & 255) * keep + over + 0.5f)) << shift;
      };
      under = 0xff000000u | blend(0, t.r) | blend(8, t.g) | blend(16, t.b);
    }
}

}  // namespace eng
