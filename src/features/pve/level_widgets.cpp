/*
 * Draws the parts of a level that depend on progress, its challenge lines and stars, and adds
 * small helpers for icons, grey images and connecting lines. Challenges and stars share one
 * position, from 0, which is what HasLevelStar is asked about.
 */
#include "features/pve/level_widgets.h"

#include <numbers>

#include "boot/resources/sprite_mgr.h"
#include "engine/material.h"
#include "features/pve/level_progress.h"
#include "foundation/debug_output.h"
#include "tables/challenges.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

void ChallengeLines::Show(const LevelStaticData& level) {
  // m_ListLine sets the count, so the other three lists and level.challenges need at least as many
  // entries.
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
  auto row = ItemRow(item);
  SetShown(image, bool(row));
  if (row) SetPicture(image, ItemIcon(row->m_strIcon));
}

void SetGrey(Graphic* graphic, bool grey) {
  // Null when not grey, so that a reused graphic doesn't keep the grey material.
  if (graphic) graphic->SetMaterial(grey ? GrayMaterial() : nullptr);
}

void StretchLine(Object& line, Vector2 from, Vector2 to) {
  // From (0, 0) to (3, 4) the width becomes 5 and the angle about 53 degrees; the height stays as
  // it was.
  const Vector2 way = to - from;
  line.SetAnchoredPosition(from);
  line.SetSize({Length(way), line.Size().y});
  line.SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
}

Ref<Sprite> RequiredPicture(const std::string& path) {
  Ref<Sprite> picture = SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(path);
  // The null picture is still returned, so callers have to cope with it.
  if (!picture) DebugOutput::LogError("Missing HeroIcon Big Png : " + path);
  return picture;
}

MEMBERS(ChallengeLines, Component, m_ListLine, m_ListTextChaDesc, m_ListTextChaDescWhite, m_ListChaGetTip)
