#include "features/shop/shop_canvas.h"

MEMBERS(ShopCanvas, Component)
