// Blurs what a renderer has drawn so far. The work is done in memory on a small copy, so it needs nothing of the
// device.
#pragma once

struct SDL_Rect;
struct SDL_Renderer;

void BlurDrawn(SDL_Renderer* renderer, const SDL_Rect& area);
