#pragma once
// Draws through an SDL renderer, and keeps in video memory only what the present scene needs: the pages that
// it is given ahead (see `Preload`) and those that it has drawn.
#include <SDL.h>

#include <memory>
#include <set>

#include "engine/draw/canvas.hpp"

namespace eng {

class Template;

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

  /// Beyond this, what has not been drawn for the longest time gives way. What a scene was given ahead
  /// stays until the next one is being loaded.
  static constexpr size_t mostBytes = 400'000'000;
  /// Draws the world and looks after the textures. A page that turns up in the middle of a scene is read in
  /// the background, and its pictures come a few frames late.
  void drawPicture();
  /// Takes a step towards having the scene's pages as textures; true once all are.
  bool prepare(const Template& scene);
  size_t textureBytes() const;

 private:
  struct Texture {
    Owned<SDL_Texture, SDL_DestroyTexture> texture;
    int width = 1, height = 1;
    uint32_t version = 0;
    uint64_t lastUse = 0;  // the picture's number
  };
  Texture* textureOf(size_t page);
  Texture& upload(size_t page);
  bool uploadArrived(std::set<size_t>& pages, size_t bytesAtOnce);
  void enterScene();
  void keepWithinBudget();

  SDL_Renderer* renderer_;
  std::unordered_map<size_t, Texture> textures_;
  std::vector<SDL_Vertex> vertices_;
  std::string scene_;
  std::vector<size_t> scenePages_;
  std::set<size_t> late_;  // asked for, and not yet there
  uint64_t picture_ = 0, sceneBegan_ = 0;
};

}  // namespace eng
