/*
 * Loads a picture by its name from the shop's icon folder.
 */
#include "features/shop/shop_picture.h"

#include "boot/resources/sprite_mgr.h"
#include "foundation/folders.h"

Ref<Sprite> ShopPicture(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_strShopIcon + name);
}
