/*
 * Draws batches through SDL and decides which pages are held as textures. drawPicture() leads: it
 * advances the picture number, draws the world, which comes back here through draw(), then settles
 * a change of scene, uploads late pages and trims memory. The picture number serves as the clock
 * for last use and for the start of a scene. A page that can't be uploaded at once goes into
 * late_, and its batches are left out until it is a texture.
 */
#include "engine/draw/sdl_surface.hpp"

#include "engine/core/world.hpp"
#include "engine/draw/font.hpp"
#include "engine/draw/screen.hpp"

namespace eng {

/// Of a new scene, which begins behind a loading panel or a fade: nobody sees these wait for a page.
static constexpr uint64_t firstPictures = 10;
static constexpr size_t bytesAFrameInPlay = 4'000'000, bytesAFrameLoading = 48'000'000;

vec2 SdlSurface::pixels() const {
  int w = 0, h = 0;
  SDL_GetRendererOutputSize(renderer_, &w, &h);
  return {float(w), float(h)};
}

void SdlSurface::draw(const Batch& batch) {
  Texture* found = textureOf(batch.page);
  if (!found || !found->texture) return;
  Texture& page = *found;
  page.lastUse = picture_;
  vertices_.clear();
  // Batches give texture places in pixels, SDL wants shares: 512 on a page 1024 wide becomes 0.5.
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

// --- textures ---------------------------------------------------------------------------------------

SdlSurface::Texture* SdlSurface::textureOf(size_t index) {
  // Goes through upload() each time, since this page can change; an unchanged version returns
  // early there.
  if (index == glyphPage) return &upload(index);
  if (auto known = textures_.find(index); known != textures_.end()) return &known->second;
  // For a scene that began at picture 100, pictures 100 to 109 upload at once; from 110 on the
  // page is late, unless the world is loading.
  if (picture_ < sceneBegan_ + firstPictures || world().loading()) return &upload(index);
  late_.insert(index);
  return nullptr;
}

SdlSurface::Texture& SdlSurface::upload(size_t index) {
  Texture& t = textures_[index];
  Page& page = index == glyphPage ? fonts().page() : pages().page(index);
  // The entry may still have no texture here, so a caller must test for it before drawing.
  if (t.version == page.version || page.pixels.empty()) return t;
  // A newer version is written into the existing texture, so a page must keep its size from one
  // version to the next.
  if (!t.texture)
    t.texture.reset(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, page.width,
                                      page.height));
  SDL_UpdateTexture(t.texture.get(), nullptr, page.pixels.data(), page.width * 4);
  t.width = page.width;
  t.height = page.height;
  t.version = page.version;
  t.lastUse = picture_;
  if (index != glyphPage) pages().drop(index);
  return t;
}

/// Takes those that have become textures out of the set; true once it is empty.
bool SdlSurface::uploadArrived(std::set<size_t>& wanted, size_t bytesAtOnce) {
  size_t before = textureBytes();
  std::erase_if(wanted, [&](size_t index) {
    // The limit is tested before each upload, so one page may overshoot it. In play a page of 1024
    // by 1024 takes 4,194,304 bytes: the first goes through, the next waits for another picture.
    if (!textures_.contains(index) && pages().arrived(index) && textureBytes() - before < bytesAtOnce)
      upload(index);
    return textures_.contains(index);
  });
  return wanted.empty();
}

bool SdlSurface::prepare(const Template& scene) {
  auto all = pages().of(scene);
  // This stamp makes them count as in use through the next picture, so that the budget doesn't
  // take them before the scene begins.
  for (size_t index : all)
    if (auto known = textures_.find(index); known != textures_.end()) known->second.lastUse = picture_;
  std::set<size_t> wanted(all.begin(), all.end());
  return uploadArrived(wanted, bytesAFrameLoading);
}

size_t SdlSurface::textureBytes() const {
  size_t bytes = 0;
  for (auto& [index, t] : textures_) bytes += size_t(t.width) * size_t(t.height) * 4;
  return bytes;
}

/// After the scene's first picture, which has shown what is kept from the scene before.
void SdlSurface::enterScene() {
  scene_ = world().scene;
  auto* authored = world().tmpl(scene_);
  // The binary searches below need these in ascending order.
  scenePages_ = authored ? pages().of(*authored) : std::vector<size_t>{};
  std::erase_if(textures_, [&](auto& held) {
    // Goes only if this first picture didn't draw it and the scene doesn't list it.
    return held.first != glyphPage && held.second.lastUse < picture_ &&
           !std::ranges::binary_search(scenePages_, held.first);
  });
  for (size_t index : late_)
    if (!std::ranges::binary_search(scenePages_, index)) pages().drop(index);
  // Includes pages that are textures already; uploadArrived() takes those out.
  late_ = {scenePages_.begin(), scenePages_.end()};
}

void SdlSurface::keepWithinBudget() {
  auto worth = [&](auto& held) {
    // In use means drawn in this picture or the one before: last use 7 still counts at picture 8,
    // no longer at 9.
    bool inUse = held.second.lastUse + 2 > picture_ || held.first == glyphPage;
    return std::tuple(inUse, std::ranges::binary_search(scenePages_, held.first), held.second.lastUse);
  };
  while (textureBytes() > mostBytes) {
    auto least = std::ranges::min_element(textures_, {}, worth);
    auto [inUse, isOfTheScene, lastUse] = worth(*least);
    // The least worthy comes first by use, then by scene, then by age. If even that one must stay,
    // so must the others, and the total may remain above the budget.
    if (inUse || (isOfTheScene && !world().loading())) return;
    textures_.erase(least);
  }
}

void SdlSurface::drawPicture() {
  ++picture_;
  bool newScene = scene_ != world().scene;
  // Must be set before drawing, because textureOf() measures the first pictures from it.
  if (newScene) sceneBegan_ = picture_;
  drawWorld(*this);
  if (newScene) enterScene();
  if (!late_.empty()) uploadArrived(late_, bytesAFrameInPlay);
  keepWithinBudget();
}

}  // namespace eng
