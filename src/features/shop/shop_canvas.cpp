#include "features/shop/shop_canvas.h"

#include "features/shop/shop_mgr.h"

void ShopCanvas::OnExitClick() { ShopMgr::Instance()->Show(false); }

MEMBERS(ShopCanvas, Component, OnExitClick)
