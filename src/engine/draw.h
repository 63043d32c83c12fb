// Draws what a player sees: the scene, then every canvas in its order.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Painter;

// Submits everything to the painter; the caller ends the painter's frame.
void DrawWorld(Painter& painter);

struct Picture {
  int width, height;
  std::vector<uint32_t> pixels;  // 0xAARRGGBB, row by row from the top

  uint32_t At(int x, int y) const { return pixels.at(size_t(y * width + x)); }
};
// Renders the world at the size of the screen, without a display.
Picture TakePicture();
void SavePicture(const std::string& file);  // of the screen, as a PNG
void SavePicture(Picture picture, const std::string& file);
