/*
 * Settles which background applies and puts its picture and effect on an image.
 * LobbyBackgroundId() checks the stored choice against the table, and ShowLobbyBackground() works
 * for whatever id it is given.
 */
#include "lobby/lobby_background.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "net/protocol/statistics.h"
#include "tables/backgrounds.h"
#include "tables/game_config.h"

uint32_t LobbyBackgroundId() {
  const auto chosen = uint32_t(Player().GetDBStaticValue(Protocol::BackGround));
  // A stored id counts only while the table has a row for it.
  const bool is_known = bool(BackgroundStaticDataSingleton::Instance()->GetStaticData(chosen));
  return is_known ? chosen : uint32_t(ConfigValue("Background"));
}

Ref<Sprite> BackgroundPicture(const BackgroundStaticData& row) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strBackgroundDrawing +
                                                        row.m_strImageName + ".jpg");
}

void ShowLobbyBackground(Image& image, uint32_t id, Live<Object>& effect) {
  auto row = BackgroundStaticDataSingleton::Instance()->GetStaticData(id);
  if (!row) return;
  image.SetSprite(BackgroundPicture(*row));
  // The old effect goes before the checks below, so a background without an effect, or with one
  // that fails to load, doesn't keep its predecessor's.
  Destroy(effect);
  if (row->m_strFxName.empty()) return;
  if (auto original = Template::Load(ProjectFolderDefine::m_strBackgroundFx + row->m_strFxName + ".prefab")) {
    effect = original->Make(image.object());
    effect->SetLocalPosition({});
    effect->SetLocalScale({100, 100, 100});
  }
}
