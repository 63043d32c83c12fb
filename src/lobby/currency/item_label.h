// Writes an item's picture and name into the parts of a screen. Without a picture the name stands alone; an item that
// the table lacks leaves both as they were.
#pragma once

#include "engine/graphic.h"

void ShowItemLabel(uint32_t item, Image* icon, Text* name);
