#pragma once
// Draws through an SDL renderer; pages become textures when first used.
#include <SDL.h>

#include <memory>

#include "engine/draw/canvas.hpp"

namespace eng {

/// Owns an SDL thing and frees it by its own function.
template <class T, void (*free)(T*)>
struct Freed {
  void operator()(T* thing) const { free(thing); }
};
template <class T, void (*free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, free>>;

class SdlSurface : public Surface {
 public:
  /// The renderer must outlive the surface.
  explicit SdlSurface(SDL_Renderer* renderer) : renderer_(renderer) {}
  vec2 pixels() const override;
  void draw(const Batch&) override;

 private:
  struct Texture {
    Owned<SDL_Texture, SDL_DestroyTexture> texture;
    int width = 1, height = 1;
    uint32_t version = 0;
  };
  Texture& textureOf(size_t page);

  SDL_Renderer* renderer_;
  std::unordered_map<size_t, Texture> textures_;
  std::vector<SDL_Vertex> vertices_;
};

}  // namespace eng
