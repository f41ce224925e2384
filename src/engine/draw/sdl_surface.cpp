#include "engine/draw/sdl_surface.hpp"

#include "engine/draw/font.hpp"

namespace eng {

vec2 SdlSurface::pixels() const {
  int w = 0, h = 0;
  SDL_GetRendererOutputSize(renderer_, &w, &h);
  return {float(w), float(h)};
}

void SdlSurface::draw(const Batch& batch) {
  Texture& page = textureOf(batch.page);
  if (!page.texture) return;
  vertices_.clear();
  vec2 unit{1 / float(page.width), 1 / float(page.height)};
  for (auto& v : batch.vertices)
    vertices_.push_back({{v.at.x, v.at.y}, {v.r, v.g, v.b, v.a}, {v.uv.x * unit.x, v.uv.y * unit.y}});
  SDL_SetTextureBlendMode(page.texture.get(), batch.additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
  if (batch.clip) {
    SDL_Rect r{int(batch.clip->x), int(batch.clip->y), int(batch.clip->w), int(batch.clip->h)};
    SDL_RenderSetClipRect(renderer_, &r);
  } else {
    SDL_RenderSetClipRect(renderer_, nullptr);
  }
  SDL_RenderGeometry(renderer_, page.texture.get(), vertices_.data(), int(vertices_.size()),
                     batch.indices.data(), int(batch.indices.size()));
}

SdlSurface::Texture& SdlSurface::textureOf(size_t index) {
  Texture& t = textures_[index];
  if (index != glyphPage && t.texture) return t;
  Page& page = index == glyphPage ? fonts().page() : pages().page(index);
  if (t.version == page.version || page.pixels.empty()) return t;
  if (!t.texture)
    t.texture.reset(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, page.width,
                                      page.height));
  SDL_UpdateTexture(t.texture.get(), nullptr, page.pixels.data(), page.width * 4);
  t.width = page.width;
  t.height = page.height;
  t.version = page.version;
  if (index != glyphPage) pages().dropPixels(index);
  return t;
}

}  // namespace eng
