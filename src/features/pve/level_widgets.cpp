#include "features/pve/level_widgets.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/material.h"
#include "features/pve/level_progress.h"
#include "foundation/debug_output.h"
#include "tables/challenges.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

void ChallengeLines::Show(const LevelStaticData& level) {
  for (size_t i = 0; i < m_ListLine.size(); ++i) {
    auto challenge = ChallengeStaticDataSingleton::Instance()->GetStaticData(level.challenges[i]);
    SetShown(m_ListLine[i], bool(challenge));
    if (!challenge) continue;
    const bool is_met = HasLevelStar(level.m_uiID, int32_t(i));
    SetText(m_ListTextChaDesc[i], challenge->m_strName);
    SetText(m_ListTextChaDescWhite[i], challenge->m_strName);
    SetShown(m_ListTextChaDesc[i], is_met);
    SetShown(m_ListTextChaDescWhite[i], !is_met);
    SetShown(m_ListChaGetTip[i], is_met);
  }
}

void ShowLevelStars(const List<Live<Object>>& stars, uint32_t level) {
  for (size_t i = 0; i < stars.size(); ++i) SetShown(stars[i], HasLevelStar(level, int32_t(i)));
}

void ShowItemIcon(Image* image, uint32_t item) {
  auto row = ItemStaticDataSingleton::Instance()->GetStaticData(item);
  SetShown(image, bool(row));
  if (row) SetPicture(image, ItemIcon(row->m_strIcon));
}

void SetGrey(Graphic* graphic, bool grey) {
  if (graphic) graphic->SetMaterial(grey ? GrayMaterial() : nullptr);
}

Ref<Sprite> RequiredPicture(const std::string& path) {
  Ref<Sprite> picture = SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(path);
  if (!picture) DebugOutput::LogError("Missing HeroIcon Big Png : " + path);
  return picture;
}

MEMBERS(ChallengeLines, Component, m_ListLine, m_ListTextChaDesc, m_ListTextChaDescWhite, m_ListChaGetTip)
