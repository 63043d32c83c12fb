/*
 * Opens an SDL window, hands its events to Input and drives the World frame by frame. RunFrames
 * polls events first, then steps the World and draws, so input counts in the frame in which it is
 * polled. SDL speaks in points with y downwards and the engine in pixels with y upwards; Take and
 * OfferKeyboard translate with the ratio that Resize keeps. Quitting and resizing are only
 * requests: free functions set variables in this file, which the loop or the next Draw picks up.
 */
#include "engine/window.h"

#include <SDL.h>
#include <unistd.h>

#include <csignal>

#include "engine/draw.h"
#include "engine/focus.h"
#include "engine/painter.h"
#include "engine/screen.h"
#include "engine/text_field.h"

namespace {

constexpr int kLeastWidth = 640, kLeastHeight = 360;
// Longer frames are cut to this length: after a suspension the game continues where it was.
constexpr double kLongestFrame = 1.0 / 3;

// Atomic because a signal handler sets it too.
std::atomic<bool> quits = false;
// Not reset by RunFrames, so it can still be asked for after the loop has ended.
bool restarts = false;
std::optional<Vector2> wanted_size;

// Goes by the letter of the keyboard layout, not by the key's place. Several keys may share one
// Key, such as both Enter keys, and unlisted ones give Key::None.
Key KeyOf(SDL_Keycode code) {
  static const std::unordered_map<SDL_Keycode, Key> keys = {{SDLK_ESCAPE, Key::Escape},
                                                            {SDLK_AC_BACK, Key::Escape},
                                                            {SDLK_TAB, Key::Tab},
                                                            {SDLK_RETURN, Key::Enter},
                                                            {SDLK_KP_ENTER, Key::Enter},
                                                            {SDLK_SPACE, Key::Space},
                                                            {SDLK_DELETE, Key::Delete},
                                                            {SDLK_BACKSPACE, Key::Backspace},
                                                            {SDLK_LEFT, Key::Left},
                                                            {SDLK_RIGHT, Key::Right},
                                                            {SDLK_UP, Key::Up},
                                                            {SDLK_DOWN, Key::Down},
                                                            {SDLK_HOME, Key::Home},
                                                            {SDLK_END, Key::End},
                                                            {SDLK_LSHIFT, Key::Shift},
                                                            {SDLK_RSHIFT, Key::Shift},
                                                            {SDLK_LCTRL, Key::Control},
                                                            {SDLK_RCTRL, Key::Control},
                                                            {SDLK_a, Key::A},
                                                            {SDLK_c, Key::C},
                                                            {SDLK_v, Key::V},
                                                            {SDLK_w, Key::W},
                                                            {SDLK_x, Key::X},
                                                            {SDLK_F1, Key::F1},
                                                            {SDLK_F2, Key::F2},
                                                            {SDLK_F5, Key::F5},
                                                            {SDLK_F12, Key::F12}};
  auto place = keys.find(code);
  return place == keys.end() ? Key::None : place->second;
}

// Two thirds of a large screen, and what there is of a small one.
SDL_Point SuitableSize() {
  constexpr float width = 1280, height = 720;
  SDL_Rect room;
  // Without usable bounds the plain 1280 by 720 is taken.
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return {int(width), int(height)};
  const float most = std::min(float(room.w) / width, float(room.h) / height);
  // With room for 2560 by 1440, `most` is 2 and the scale 1.33, which gives 1706 by 960. With room
  // for 1600 by 900, two thirds would be only 0.83, so the scale stays at 1.
  const float scale = std::max(std::min(most, 1.0f), most * 2 / 3);
  return {int(width * scale), int(height * scale)};
}

}  // namespace

Window::Window(const std::string& title, int width, int height) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw Error(SDL_GetError());
  // Without a display SDL falls back to drivers that show nothing; whoever wants one of them names it.
  std::string_view driver = SDL_GetCurrentVideoDriver();
  if ((driver == "offscreen" || driver == "dummy" || driver == "evdev") && !SDL_getenv("SDL_VIDEODRIVER"))
    throw Error("neither X11 nor Wayland answers");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  const SDL_Point size = width > 0 ? SDL_Point{width, height} : SuitableSize();
  m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                              SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  // Skipped when the window failed, which leaves the renderer null, so the next test covers both
  // failures.
  if (m_window) m_renderer = SDL_CreateRenderer(m_window, -1, SDL_RENDERER_PRESENTVSYNC);
  if (!m_renderer) throw Error(std::string("no window can be opened: ") + SDL_GetError());
  SDL_SetWindowMinimumSize(m_window, kLeastWidth, kLeastHeight);
  m_painter = std::make_unique<Painter>(m_renderer);
  // Gives Screen its size before the first frame is stepped.
  Resize();
}

Window::~Window() {
  // The painter works with the renderer and the renderer belongs to the window, so they go in the
  // reverse order of their creation.
  m_painter.reset();
  SDL_DestroyRenderer(m_renderer);
  SDL_DestroyWindow(m_window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Resize() {
  int points = 0, width = 0, height = 0;
  SDL_GetWindowSize(m_window, &points, nullptr);
  SDL_GetRendererOutputSize(m_renderer, &width, &height);
  Screen::SetSize(width, height);
  // A window 1000 points wide with 2000 pixels of output gives 2. A width of 0 gives 1 and avoids
  // dividing by zero.
  m_pixels_per_point = points ? float(width) / float(points) : 1;
  m_uncovered = true;
}

// The system's keyboard or its help with Chinese and Korean letters shows only while something is typed, beside that.
void Window::OfferKeyboard() {
  Object* selected = Focus::Selected();
  auto field = selected ? selected->Get<TextField>() : nullptr;
  bool types = field && field->IsEdited();
  if (types) {
    // `corner` leads from the pivot to the top left corner, in fractions of the size: a pivot of
    // {0.5, 0.5} gives {-0.5, 0.5}, for a field of 200 by 40 that is {-100, 20}.
    Vector2 size = selected->Size(), corner = Vector2{0, 1} - selected->rect().pivot;
    Vector2 from = Screen::ToScreen(selected->ToWorld(corner * size).xy()) / m_pixels_per_point;
    float scale = selected->WorldScale().y / m_pixels_per_point;
    // SDL counts y from the top: on a screen of 1440 pixels with 2 to a point, a corner 600 points
    // above the bottom lies at 720 - 600 = 120.
    SDL_Rect place{int(from.x), int(float(Screen::Height()) / m_pixels_per_point - from.y), int(size.x * scale),
                   int(size.y * scale)};
    SDL_SetTextInputRect(&place);
  }
  // Runs at each Draw, so it calls SDL only when the state has to change.
  if (types != (SDL_IsTextInputActive() == SDL_TRUE)) types ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Window::TakeWantedSize() {
  if (!wanted_size) return;
  // Asked before the size changes, so that the window is centred on the display where it is now.
  const int display = SDL_GetWindowDisplayIndex(m_window);
  // Taking the request out makes it count once. It is in pixels, while SDL wants points.
  Vector2 size = *std::exchange(wanted_size, std::nullopt) / m_pixels_per_point;
  // One factor for both sides keeps the shape: 2000 by 1000 in a room of 1600 by 900 is scaled by
  // 0.8 to 1600 by 800.
  if (SDL_Rect room; SDL_GetDisplayUsableBounds(display, &room) == 0)
    size = size * std::min({1.0f, float(room.w) / size.x, float(room.h) / size.y});
  SDL_SetWindowSize(m_window, int(size.x), int(size.y));
  SDL_SetWindowPosition(m_window, SDL_WINDOWPOS_CENTERED_DISPLAY(display), SDL_WINDOWPOS_CENTERED_DISPLAY(display));
  // Doesn't wait for SDL's event, so this very frame is drawn with the new size.
  Resize();
}

void Window::Draw() {
  TakeWantedSize();
  OfferKeyboard();
  DrawWorld(*m_painter);
  // When Finish returns false nothing is presented, and only the delay in RunFrames paces that
  // frame.
  if (m_painter->Finish(m_uncovered)) SDL_RenderPresent(m_renderer);
  m_uncovered = false;
}

void Window::Take(const SDL_Event& event) {
  // With 2 pixels to a point and a screen 1440 pixels high, the point (100, 50) becomes {200,
  // 1340}.
  auto point = [&](int x, int y) {
    return Vector2{float(x) * m_pixels_per_point, float(Screen::Height()) - float(y) * m_pixels_per_point};
  };
  switch (event.type) {
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Resize();
      if (event.window.event == SDL_WINDOWEVENT_EXPOSED) m_uncovered = true;
      // Moves the pointer off the screen, so that it no longer rests on the last place it touched.
      if (event.window.event == SDL_WINDOWEVENT_LEAVE) Input::MovePointer({-1, -1});
      break;
    case SDL_RENDER_TARGETS_RESET:
      // The contents of render targets are lost and have to be painted again.
      m_uncovered = true;
      break;
    case SDL_MOUSEMOTION:
      Input::MovePointer(point(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      // Moves first, so that the press or release counts where the button event happened.
      Input::MovePointer(point(event.button.x, event.button.y));
      event.type == SDL_MOUSEBUTTONDOWN ? Input::PressPointer() : Input::ReleasePointer();
      break;
    case SDL_MOUSEWHEEL:
      Input::TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
      break;
    case SDL_KEYDOWN:
    // SDL repeats the key-down event while a key is held, and the repeats are passed on as
    // presses.
    case SDL_KEYUP:
      if (Key key = KeyOf(event.key.keysym.sym); key != Key::None)
        event.type == SDL_KEYDOWN ? Input::PressKey(key) : Input::ReleaseKey(key);
      break;
    // Typed characters arrive here as UTF-8, apart from the key events, and only while text input
    // is on.
    case SDL_TEXTINPUT:
      Input::TypeText(event.text.text);
      break;
  }
}

// A second call before the next Draw replaces the first.
void ResizeWindow(int width, int height) { wanted_size = Vector2{float(width), float(height)}; }
void QuitProgram() { quits = true; }
void RestartProgram() { quits = restarts = true; }
bool WantsRestart() { return restarts; }

void RunFrames(Window* window, float step) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);  // also reports SIGINT from the terminal as a quit event
  // The terminal has closed. With `nohup` the program outlives it.
  const auto quit = [](int) {
    quits = true;
    alarm(5);  // also ends a program that hangs
  };
  // signal() returns the former handler. If the signal was being ignored, as under `nohup`, that
  // is put back.
  if (std::signal(SIGHUP, quit) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
  World& world = World::Current();
  double ticks_per_second = double(SDL_GetPerformanceFrequency());
  auto now = [&] { return double(SDL_GetPerformanceCounter()) / ticks_per_second; };
  // Reading the flag also clears it, so RunFrames can be called again. It is tested between
  // frames, so a frame that has begun is completed.
  for (double last = now(); !quits.exchange(false);) {
    for (SDL_Event event; SDL_PollEvent(&event);) {
      if (event.type == SDL_QUIT) quits = true;
      if (window) window->Take(event);
    }
    double start = now();
    // After a pause of 2 seconds the World is told of a third of a second and 1.67 go to
    // clock.skipped. A given step is cut in the same way.
    double passed = step > 0 ? step : start - last, told = std::min(passed, kLongestFrame);
    world.clock.skipped += passed - told;
    world.Step(float(told));
    last = start;
    if (window) window->Draw();
    int rate = world.clock.target_frame_rate;
    // At 60 frames a second, a frame that took 5 ms leaves 11.67, of which 11 are slept. A rate of
    // 0 or less counts as 60.
    double left = start + 1.0 / (rate > 0 ? rate : 60) - now();
    if (left > 0.001 && step <= 0) SDL_Delay(uint32_t(left * 1000));
  }
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}
