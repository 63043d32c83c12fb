// The effect of materials on pictures. There are no shader programs: a few shaders are recognised by name and imitated.
#pragma once

#include "engine/painter.h"

class Material;

// The material that draws in grey.
bool IsGrey(const Material* material);
Color Greyed(Color color);

// The visible size of a picture: one cell of a sprite sheet, else the whole. The material may be null.
Vector2 ShownSize(const Sprite& sprite, const Material* material);
void DrawShaded(Painter& painter, const Placement& place, const Sprite& sprite, Color color, const Material* material);
