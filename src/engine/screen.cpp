/*
 * Keeps one view size and multisampling level for the whole program. At 1280 by 720, the screen
 * point (0, 0) is (-640, -360) in the world.
 */
#include "engine/screen.h"

namespace {

Vector2 size{1280, 720};
int samples = 0;

}  // namespace

int Screen::Width() { return int(size.x); }
int Screen::Height() { return int(size.y); }
void Screen::SetSize(int width, int height) { size = {float(width), float(height)}; }
int Screen::Samples() { return samples; }
void Screen::SetSamples(int count) { samples = count; }
Vector2 Screen::ToWorld(Vector2 screen_point) { return screen_point - size / 2; }
Vector2 Screen::ToScreen(Vector2 world_point) { return world_point + size / 2; }
