// The window and the main loop.
#pragma once

#include <memory>
#include <string>

class Painter;
struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

class Window {
 public:
  // Without a size it takes one that suits the screen. Throws where there is no display.
  explicit Window(const std::string& title, int width = 0, int height = 0);
  ~Window();

  void Draw();
  void Take(const SDL_Event& event);

 private:
  void Resize();
  void TakeWantedSize();
  void OfferKeyboard();

  SDL_Window* m_window = nullptr;
  SDL_Renderer* m_renderer = nullptr;
  std::unique_ptr<Painter> m_painter;
  float m_pixels_per_point = 1;  // the pointer is reported in points
  bool m_uncovered = true;       // the window's content must be redrawn
};

// Steps the World in real time until the program is asked to end. Without a window nothing is drawn. Where `step` is
// given, each frame counts as that many seconds and none is waited for.
void RunFrames(Window* window, float step = 0);
// The window takes that size in pixels when it is next drawn, or the largest of that shape that the display has room
// for.
void ResizeWindow(int width, int height);
// Ends RunFrames after the current frame.
void QuitProgram();
// The same, and main then restarts the program.
void RestartProgram();
bool WantsRestart();
