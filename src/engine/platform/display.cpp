/*
 * Owns the one SDL window and links it to the game: takeEvents() turns SDL's events into calls on
 * Input and the world, and draw() puts the surface's picture on the screen. The size goes two
 * ways: set() imposes and stores it at once, while a change by the player is noted when its event
 * comes and stored once the window has rested. Both ways update Camera::pixels, from which pointer
 * positions are scaled. Without a window, the queries answer from fixed or pretended values.
 */
#include "engine/platform/display.hpp"

#include <SDL.h>

#include <memory>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/pages.hpp"
#include "engine/draw/sdl_surface.hpp"
#include "engine/platform/input.hpp"
#include "engine/platform/prefs.hpp"

namespace eng {

namespace {

constexpr const char *widthKey = "Screenmanager Resolution Width",
                     *heightKey = "Screenmanager Resolution Height",
                     *fullScreenKey = "Screenmanager Is Fullscreen mode";

class Window {
 public:
  explicit Window(const std::string& title) {
    int width = Prefs::getInt(widthKey, 1280), height = Prefs::getInt(heightKey, 720);
    Uint32 flags = SDL_WINDOW_RESIZABLE | (Prefs::getInt(fullScreenKey) ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window_.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                   std::max(width, 640), std::max(height, 360), flags));
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (window_) renderer_.reset(SDL_CreateRenderer(window_.get(), -1, SDL_RENDERER_PRESENTVSYNC));
    // One check serves both failures, since without a window the renderer stays null too.
    if (!renderer_) throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
    surface_ = std::make_unique<SdlSurface>(renderer_.get());
    SDL_SetWindowMinimumSize(window_.get(), 640, 360);
  }

  SDL_Window* handle() const { return window_.get(); }
  SDL_Renderer* renderer() const { return renderer_.get(); }

  SdlSurface& surface() { return *surface_; }

 private:
  // Members go in reverse order, so the window outlives the renderer that draws into it.
  Owned<SDL_Window, SDL_DestroyWindow> window_;
  Owned<SDL_Renderer, SDL_DestroyRenderer> renderer_;
  std::unique_ptr<SdlSurface> surface_;  // goes before the renderer
};

std::unique_ptr<Window>& theWindow() {
  static std::unique_ptr<Window> window;
  return window;
}
bool pretendedFullScreen = false;

constexpr DisplayMode usualSizes[] = {{3840, 2160}, {2560, 1600}, {2560, 1440}, {1920, 1200},
                                      {1920, 1080}, {1680, 1050}, {1600, 900},  {1440, 900},
                                      {1280, 800},  {1280, 720},  {1024, 576}};

/// When the window's size last changed, as long as that has not been stored.
std::optional<Uint64> resizedAt;
constexpr Uint64 millisecondsOfRest = 400;

// SDL counts rows from the top and the game from the bottom: with 720 rows, y 0 becomes 719 and
// 719 becomes 0.
vec2 fromEvent(float x, float y) { return {x, Camera::pixels.y - 1 - y}; }

/// The letter that the layout gives. Where it lacks one of ours, the key in its place stands for that: on a
/// Cyrillic keyboard both are printed on it.
int codeOf(const SDL_Keysym& key) {
  if (key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z) return key.sym;
  // Both ranges run from A to Z without gaps, so the distance carries over. A Russian layout has
  // no key for w, so the key in that place gives 'w'; a French one has q elsewhere, so the key in
  // q's place keeps its own 'a'.
  int letter = 'a' + key.scancode - SDL_SCANCODE_A;
  return SDL_GetScancodeFromKey(letter) == SDL_SCANCODE_UNKNOWN ? letter : key.sym;
}

// In full screen the stored width and height stay as they were, which is what lets windowed() tell
// the size to go back to.
void rememberSize() {
  if (!Display::fullScreen()) {
    DisplayMode size = Display::window();
    Prefs::setInt(widthKey, size.width);
    Prefs::setInt(heightKey, size.height);
  }
  Prefs::setInt(fullScreenKey, Display::fullScreen() ? 1 : 0);
  Prefs::flush();
}

/// Whatever differs from the size that the game has set is the player's doing.
void settleSize() {
  if (!std::exchange(resizedAt, std::nullopt) || Display::fullScreen()) return;
  DisplayMode now = Display::window();
  // set() stores its size at once, so the late event of its own change ends here: after set(1600,
  // 900, false) a window of 1600 x 900 matches what is stored, and neither a write nor the
  // callback follows.
  if (now.width == Prefs::getInt(widthKey, 1280) && now.height == Prefs::getInt(heightKey, 720)) return;
  rememberSize();
  if (Display::onResizedByHand) Display::onResizedByHand(now);
}

void takeWindowEvent(int event) {
  if (event == SDL_WINDOWEVENT_SIZE_CHANGED) {
    Camera::pixels = theWindow()->surface().pixels();
    // Each further change restarts the wait, so pulling at an edge doesn't store the sizes on the
    // way.
    resizedAt = SDL_GetTicks64();
  }
  if (event == SDL_WINDOWEVENT_FOCUS_GAINED) world().tellFocus(true);
  if (event == SDL_WINDOWEVENT_FOCUS_LOST) world().tellFocus(false);
  if (event == SDL_WINDOWEVENT_MINIMIZED) world().tellPause(true);
  if (event == SDL_WINDOWEVENT_RESTORED) world().tellPause(false);
}

}  // namespace

void Display::open(const std::string& title) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS) != 0)
    throw std::runtime_error(std::string("there is no display: ") + SDL_GetError());
  theWindow() = std::make_unique<Window>(title);
  Camera::pixels = theWindow()->surface().pixels();
  SDL_StopTextInput();  // an input method would keep the keys for itself
}

void Display::tell(const std::string& title, const std::string& message) {
  logError(message);
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), message.c_str(), nullptr);
}

void Display::close() {
  // A change that hasn't rested for its 400 milliseconds yet would be lost with the window.
  if (isOpen()) settleSize();
  theWindow().reset();
}

bool Display::isOpen() { return theWindow() != nullptr; }

std::vector<DisplayMode> Display::modes() {
  if (!isOpen()) return {{1920, 1080}, {1600, 900}, {1366, 768}, {1280, 720}, {1024, 768}};
  DisplayMode desktop = monitor();
  std::vector<DisplayMode> all;
  auto offer = [&](DisplayMode size) {
    // On a 1920 x 1080 desktop 1680 x 1050 passes, while 1920 x 1200 is too high and 800 x 600 too
    // narrow.
    bool fits = size.width >= 1024 && size.width <= desktop.width && size.height <= desktop.height;
    // Two modes are equal only if their refresh rates are too, so 1920 x 1080 can appear at both
    // 60 and 144.
    if (fits && std::ranges::find(all, size) == all.end()) all.push_back(size);
  };
  for (auto& size : usualSizes) offer({size.width, size.height, desktop.refreshRate});
  int screen = SDL_GetWindowDisplayIndex(theWindow()->handle());
  for (int i = 0; i < SDL_GetNumDisplayModes(screen); ++i)
    if (SDL_DisplayMode mode; SDL_GetDisplayMode(screen, i, &mode) == 0)
      offer({mode.w, mode.h, mode.refresh_rate});
  std::ranges::stable_sort(all, std::greater(),
                           [](auto& size) { return std::pair(size.width, size.height); });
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
  // This is for the refresh rate; the size is overwritten by the window's own.
  DisplayMode size = monitor();
  SDL_GetWindowSize(theWindow()->handle(), &size.width, &size.height);
  return size;
}

DisplayMode Display::windowed() {
  if (!fullScreen()) return window();
  return {Prefs::getInt(widthKey, 1280), Prefs::getInt(heightKey, 720), monitor().refreshRate};
}

bool Display::fullScreen() {
  // SDL's desktop full screen includes this bit, so the test finds either kind.
  return isOpen() ? (SDL_GetWindowFlags(theWindow()->handle()) & SDL_WINDOW_FULLSCREEN) != 0
                  : pretendedFullScreen;
}

void Display::set(int width, int height, bool full) {
  if (!isOpen()) {
    if (width > 0 && height > 0) Camera::pixels = {float(width), float(height)};
    pretendedFullScreen = full;
    return;
  }
  SDL_Window* window = theWindow()->handle();
  // Full screen is left before the size is set, so that the size meets an ordinary window.
  if (full != fullScreen()) SDL_SetWindowFullscreen(window, full ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  if (!full && width > 0 && height > 0) {
    SDL_SetWindowSize(window, width, height);
    SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
  }
  Camera::pixels = theWindow()->surface().pixels();
  rememberSize();
}

void Display::setIcon(const std::string& name) {
  auto* picture = pictures().find(name);
  if (!isOpen() || !picture) return;
  const Page& page = pages().page(picture->page);
  int width = int(picture->u1 - picture->u0), height = int(picture->v1 - picture->v0),
      side = std::max(width, height);
  if (picture->u1 > float(page.width) || picture->v1 > float(page.height)) return;
  std::vector<uint32_t> square(size_t(side * side));
  for (int y = 0; y < height; ++y) {
    int from = (int(picture->v0) + y) * page.width + int(picture->u0);
    // Centres the picture in the transparent square: 40 x 64 gives a side of 64 and a left margin
    // of 12, so row 2 begins at 2 * 64 + 12 = 140.
    int to = (y + (side - height) / 2) * side + (side - width) / 2;
    std::copy_n(&page.pixels[size_t(from)], width, &square[size_t(to)]);
  }
  // The surface only borrows the pixels of the square, which therefore has to outlive it. SDL
  // makes its own copy when the icon is set.
  Owned<SDL_Surface, SDL_FreeSurface> icon(
      SDL_CreateRGBSurfaceWithFormatFrom(square.data(), side, side, 32, side * 4, SDL_PIXELFORMAT_RGBA32));
  if (icon) SDL_SetWindowIcon(theWindow()->handle(), icon.get());
  pages().drop(picture->page);
}

void Display::keepAwake(bool on) {
  if (isOpen()) on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool Display::takeEvents() {
  bool open = true;
  // Event positions are in window units, which differ from pixels on dense screens.
  DisplayMode size = window();
  // A window 1280 units wide with 2560 pixels gives 2, so the mouse at 100 lands on 200. The 1
  // keeps a size of 0 from being divided by.
  vec2 unit{Camera::pixels.x / float(std::max(size.width, 1)),
            Camera::pixels.y / float(std::max(size.height, 1))};
  for (SDL_Event e; SDL_PollEvent(&e);) switch (e.type) {
      case SDL_QUIT: open = false; break;
      case SDL_MOUSEMOTION:
        // SDL also makes mouse events out of touches; they are dropped here and for the buttons,
        // or a finger would count twice.
        if (e.motion.which != SDL_TOUCH_MOUSEID)
          Input::movePointer(fromEvent(float(e.motion.x) * unit.x, float(e.motion.y) * unit.y));
        break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        if (e.button.button != SDL_BUTTON_LEFT || e.button.which == SDL_TOUCH_MOUSEID) break;
        // The pointer moves first, so that the press happens where the event says and not at the
        // last known place.
        Input::movePointer(fromEvent(float(e.button.x) * unit.x, float(e.button.y) * unit.y));
        Input::pressButton(e.type == SDL_MOUSEBUTTONDOWN);
        break;
      case SDL_MOUSEWHEEL: Input::turnWheel(e.wheel.preciseY); break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP:
        // Finger positions run from 0 to 1 across the window, so they are scaled by the pixels and
        // not by the unit.
        Input::touch(e.tfinger.fingerId,
                     fromEvent(e.tfinger.x * Camera::pixels.x, e.tfinger.y * Camera::pixels.y),
                     e.type != SDL_FINGERUP);
        break;
      case SDL_KEYDOWN:
      case SDL_KEYUP:
        if (!e.key.repeat) Input::pressKey(codeOf(e.key.keysym), e.type == SDL_KEYDOWN);
        break;
      case SDL_WINDOWEVENT: takeWindowEvent(e.window.event); break;
      default: break;
    }
  if (resizedAt && SDL_GetTicks64() - *resizedAt > millisecondsOfRest) settleSize();
  return open;
}

// Without a window no picture has to be fetched, so a caller that waits for true can go on at
// once.
bool Display::prepare(const Template& scene) { return !isOpen() || theWindow()->surface().prepare(scene); }

void Display::draw() {
  if (!isOpen() || SDL_GetWindowFlags(theWindow()->handle()) & SDL_WINDOW_MINIMIZED) return;
  SDL_Renderer* renderer = theWindow()->renderer();
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  SDL_RenderClear(renderer);
  theWindow()->surface().drawPicture();
  SDL_RenderPresent(renderer);
}

}  // namespace eng
