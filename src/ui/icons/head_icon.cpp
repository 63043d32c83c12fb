/*
 * Fills a framed head picture from the table of profile icons, or with a hero's portrait, and
 * makes such heads from a template. HeadIconMgr copies the template under a parent and, if asked,
 * passes the ids to UpdateData, which looks up both pictures and sets the locked look.
 */
#include "ui/icons/head_icon.h"

#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/material.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

namespace {

constexpr uint32_t kDefaultIcon = 1;

// The table must hold a row for default_id, since the row found is dereferenced without a further
// check.
Ref<Sprite> PictureOf(uint32_t id, uint32_t default_id) {
  const auto& table = *ProfileIconStaticDataSingleton::Instance();
  auto row = table.GetStaticData(id);
  return ProfilePicture(*(row ? row : table.GetStaticData(default_id)));
}

}  // namespace

Ref<Sprite> ProfilePicture(const ProfileIconStaticData& row) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strProfileIcon + row.m_strResourceID +
                                                        ".png");
}

void HeadIcon::UpdateData(uint32_t iconId, uint32_t iconFrameId, bool bNeedGray) {
  SetPicture(mIcon, PictureOf(iconId, kDefaultIcon));
  SetPicture(mIconFrame, PictureOf(iconFrameId, kDefaultHeadFrame));
  SetShown(m_LockObj, bNeedGray);
  // A null material is set as well, so that a head reused after a locked one loses its grey.
  Ref<Material> material = bNeedGray ? SpriteMgr::Instance()->GetGrayMaterial() : nullptr;
  mIcon->SetMaterial(material);
  mIconFrame->SetMaterial(material);
}

// Changes the two pictures only; the lock and the grey material stay as the last UpdateData left
// them.
void HeadIcon::UpdateHeroData(uint32_t iconId, uint32_t iconFrameId) {
  SetPicture(mIcon, HeroIconMgr::GetSprite_Small_Default(iconId));
  SetPicture(mIconFrame, PictureOf(iconFrameId, kDefaultHeadFrame));
}

void HeadIconMgr::Awake() { SetInstance(this, false); }

// Without needInit the head keeps what the template holds, and the caller has to fill it. A `size`
// of 0.5 halves it along each axis.
HeadIcon* HeadIconMgr::LoadHeadIcon(uint32_t IconId, uint32_t FrameIconId, float size, Object* parent, bool needInit) {
  Ref<Template> original = LoadTemplate(ProjectFolderDefine::m_strHeadIconPrefab + kTemplateExtension);
  if (!original) return nullptr;
  Object* made = original->Make(parent);
  made->SetLocalPosition({});
  made->SetLocalScale({size, size, size});
  auto head = made->Get<HeadIcon>();
  if (needInit) head->UpdateData(IconId, FrameIconId, false);
  return head;
}

MEMBERS(HeadIcon, Component, mIcon, mIconFrame, m_LockObj, UpdateData, UpdateHeroData)
MEMBERS(HeadIconMgr, Component, LoadHeadIcon, Awake)
MEMBERS(HeadFrame, Component, m_NameText, m_FrameImage, m_LockImage)
