// Draws what a player sees: the scene, then every canvas in its order.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Painter;

// Asks the painter for everything; the caller ends the painter's frame.
void DrawWorld(Painter& painter);

struct Picture {
  int width, height;
  std::vector<uint32_t> pixels;  // 0xAARRGGBB, row by row from the top

  uint32_t At(int x, int y) const { return pixels.at(size_t(y * width + x)); }
};
// The world as it stands, in the size of the screen. Needs no display.
Picture TakePicture();
void SavePicture(const std::string& file);  // as a PNG
