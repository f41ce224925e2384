#include "engine/platform/display.hpp"

#include <SDL.h>

#include <memory>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/font.hpp"
#include "engine/draw/screen.hpp"
#include "engine/platform/input.hpp"
#include "engine/platform/prefs.hpp"

namespace eng {

namespace {

constexpr const char *widthKey = "Screenmanager Resolution Width", *heightKey = "Screenmanager Resolution Height",
                     *fullScreenKey = "Screenmanager Is Fullscreen mode";

/// Owns an SDL thing and frees it by its own function.
template <class T, void (*free)(T*)>
struct Freed {
  void operator()(T* thing) const { free(thing); }
};
template <class T, void (*free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, free>>;

class Window : public Surface {
 public:
  explicit Window(const std::string& title) {
    int width = Prefs::getInt(widthKey, 1280), height = Prefs::getInt(heightKey, 720);
    Uint32 flags = SDL_WINDOW_RESIZABLE | (Prefs::getInt(fullScreenKey) ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window_.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, std::max(width, 640),
                                   std::max(height, 360), flags));
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (window_) renderer_.reset(SDL_CreateRenderer(window_.get(), -1, SDL_RENDERER_PRESENTVSYNC));
    if (!renderer_) throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(window_.get(), 640, 360);
  }

  SDL_Window* handle() const { return window_.get(); }
  SDL_Renderer* renderer() const { return renderer_.get(); }

  vec2 pixels() const override {
    int w = 0, h = 0;
    SDL_GetRendererOutputSize(renderer_.get(), &w, &h);
    return {float(w), float(h)};
  }

  void draw(const Batch& batch) override {
    Texture& page = textureOf(batch.page);
    if (!page.texture) return;
    static std::vector<SDL_Vertex> vertices;
    vertices.clear();
    vec2 unit{1 / float(page.width), 1 / float(page.height)};
    for (auto& v : batch.vertices)
      vertices.push_back({{v.at.x, v.at.y}, {v.r, v.g, v.b, v.a}, {v.uv.x * unit.x, v.uv.y * unit.y}});
    SDL_SetTextureBlendMode(page.texture.get(), batch.additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
    if (batch.clip) {
      SDL_Rect r{int(batch.clip->x), int(batch.clip->y), int(batch.clip->w), int(batch.clip->h)};
      SDL_RenderSetClipRect(renderer_.get(), &r);
    } else {
      SDL_RenderSetClipRect(renderer_.get(), nullptr);
    }
    SDL_RenderGeometry(renderer_.get(), page.texture.get(), vertices.data(), int(vertices.size()), batch.indices.data(),
                       int(batch.indices.size()));
  }

 private:
  struct Texture {
    Owned<SDL_Texture, SDL_DestroyTexture> texture;
    int width = 1, height = 1;
    uint32_t version = 0;
  };

  Texture& textureOf(size_t index) {
    Texture& t = textures_[index];
    if (index != glyphPage && t.texture) return t;
    Page& page = index == glyphPage ? fonts().page() : pictures().page(index);
    if (t.version == page.version || page.pixels.empty()) return t;
    if (!t.texture)
      t.texture.reset(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, page.width,
                                        page.height));
    SDL_UpdateTexture(t.texture.get(), nullptr, page.pixels.data(), page.width * 4);
    t.width = page.width;
    t.height = page.height;
    t.version = page.version;
    return t;
  }

  Owned<SDL_Window, SDL_DestroyWindow> window_;
  Owned<SDL_Renderer, SDL_DestroyRenderer> renderer_;
  std::unordered_map<size_t, Texture> textures_;  // go before the renderer
};

std::unique_ptr<Window>& theWindow() {
  static std::unique_ptr<Window> window;
  return window;
}
bool pretendedFullScreen = false;

vec2 fromEvent(float x, float y) { return {x, Camera::pixels.y - 1 - y}; }

void resized() {
  Camera::pixels = theWindow()->pixels();
  if (!Display::fullScreen()) {
    DisplayMode size = Display::window();
    Prefs::setInt(widthKey, size.width);
    Prefs::setInt(heightKey, size.height);
  }
  Prefs::setInt(fullScreenKey, Display::fullScreen() ? 1 : 0);
  Prefs::flush();
}

}  // namespace

void Display::open(const std::string& title) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS) != 0)
    throw std::runtime_error(std::string("there is no display: ") + SDL_GetError());
  theWindow() = std::make_unique<Window>(title);
  Camera::pixels = theWindow()->pixels();
}

void Display::close() { theWindow().reset(); }
bool Display::isOpen() { return theWindow() != nullptr; }

std::vector<DisplayMode> Display::modes() {
  if (!isOpen()) return {{1920, 1080}, {1600, 900}, {1366, 768}, {1280, 720}, {1024, 768}};
  std::vector<DisplayMode> all;
  int screen = SDL_GetWindowDisplayIndex(theWindow()->handle());
  for (int i = 0; i < SDL_GetNumDisplayModes(screen); ++i) {
    SDL_DisplayMode mode;
    if (SDL_GetDisplayMode(screen, i, &mode) == 0) all.push_back({mode.w, mode.h, mode.refresh_rate});
  }
  return all;
}

DisplayMode Display::monitor() {
  SDL_DisplayMode mode;
  if (!isOpen() || SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(theWindow()->handle()), &mode) != 0)
    return {1920, 1080};
  return {mode.w, mode.h, mode.refresh_rate};
}

DisplayMode Display::window() {
  if (!isOpen()) return {int(Camera::pixels.x), int(Camera::pixels.y)};
  DisplayMode size = monitor();
  SDL_GetWindowSize(theWindow()->handle(), &size.width, &size.height);
  return size;
}

bool Display::fullScreen() {
  return isOpen() ? (SDL_GetWindowFlags(theWindow()->handle()) & SDL_WINDOW_FULLSCREEN) != 0 : pretendedFullScreen;
}

void Display::set(int width, int height, bool full) {
  if (!isOpen()) {
    if (width > 0 && height > 0) Camera::pixels = {float(width), float(height)};
    pretendedFullScreen = full;
    return;
  }
  SDL_Window* window = theWindow()->handle();
  if (full != fullScreen()) SDL_SetWindowFullscreen(window, full ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  if (!full && width > 0 && height > 0) {
    SDL_SetWindowSize(window, width, height);
    SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
  }
  resized();
}

void Display::setVsync(bool on) {
  if (isOpen()) SDL_RenderSetVSync(theWindow()->renderer(), on ? 1 : 0);
}

bool Display::takeEvents() {
  bool open = true;
  // Event positions are in window units, which differ from pixels on dense screens.
  DisplayMode size = window();
  vec2 unit{Camera::pixels.x / float(std::max(size.width, 1)), Camera::pixels.y / float(std::max(size.height, 1))};
  for (SDL_Event e; SDL_PollEvent(&e);) switch (e.type) {
      case SDL_QUIT: open = false; break;
      case SDL_MOUSEMOTION:
        if (e.motion.which != SDL_TOUCH_MOUSEID) Input::movePointer(fromEvent(float(e.motion.x) * unit.x, float(e.motion.y) * unit.y));
        break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        if (e.button.button != SDL_BUTTON_LEFT || e.button.which == SDL_TOUCH_MOUSEID) break;
        Input::movePointer(fromEvent(float(e.button.x) * unit.x, float(e.button.y) * unit.y));
        Input::pressButton(e.type == SDL_MOUSEBUTTONDOWN);
        break;
      case SDL_MOUSEWHEEL: Input::turnWheel(e.wheel.preciseY); break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP:
        Input::touch(e.tfinger.fingerId, fromEvent(e.tfinger.x * Camera::pixels.x, e.tfinger.y * Camera::pixels.y),
                     e.type != SDL_FINGERUP);
        break;
      case SDL_KEYDOWN:
      case SDL_KEYUP:
        if (!e.key.repeat) Input::pressKey(e.key.keysym.sym, e.type == SDL_KEYDOWN);
        break;
      case SDL_WINDOWEVENT:
        if (e.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) resized();
        if (e.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) world().tellFocus(true);
        if (e.window.event == SDL_WINDOWEVENT_FOCUS_LOST) world().tellFocus(false);
        if (e.window.event == SDL_WINDOWEVENT_MINIMIZED) world().tellPause(true);
        if (e.window.event == SDL_WINDOWEVENT_RESTORED) world().tellPause(false);
        break;
      default: break;
    }
  return open;
}

void Display::draw() {
  if (!isOpen()) return;
  SDL_Renderer* renderer = theWindow()->renderer();
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  SDL_RenderClear(renderer);
  drawWorld(*theWindow());
  SDL_RenderPresent(renderer);
}

}  // namespace eng
