// What materials do to pictures. There are no shader programs: the few shaders that show are known here by their names.
#pragma once

#include "engine/painter.h"

class Material;

// The material that takes the colour out of what it is given to.
bool IsGrey(const Material* material);
Color Greyed(Color color);

// The size of what shows of a picture: one cell of a sheet, else the whole. The material may be nothing.
Vector2 ShownSize(const Sprite& sprite, const Material* material);
void DrawShaded(Painter& painter, const Placement& place, const Sprite& sprite, Color color, const Material* material);
