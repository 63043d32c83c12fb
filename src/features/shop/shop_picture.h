// The pictures of what the shop and the summon shop sell.
#pragma once

#include "engine/sprite.h"

Ref<Sprite> ShopPicture(const std::string& name);  // a PNG or JPG file; null when there is none
