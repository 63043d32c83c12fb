/*
 * Fills item cells from the static tables and the player's account. Init first clears what an
 * earlier use left, then m_eType picks the method that fills the cell; each of these goes through
 * InitDefault, which looks up the row and hands name, picture and quality to Show, and a count is
 * written after that. The stored id, the profile flag and the visibility of foreAddImage later
 * decide what a click opens. UI_ItemCompose is a plainer cell with a picture and a name.
 */
#include "ui/items/simple_item_cells.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "engine/pointer.h"
#include "tables/items.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/tips_mgr.h"
#include "ui/text/rich_text_tools.h"
#include "ui/ui_features.h"

namespace {

constexpr size_t kQualities = 4;

void ShowCount(Text* label, const std::string& count) {
  SetShown(label, true);
  SetText(label, count);
}

}  // namespace

void UI_ItemLobbyShow::Init(uint32_t uiItemId, uint32_t uiItemCount, bool isProfile) {
  curItemNeed = 0;
  // A cell can be filled again, so the add images and all three counts are hidden here, and the
  // chosen type then shows at most its own count.
  for (auto& part : {addImage, foreAddImage}) SetShown(part, false);
  for (auto& count : {m_TextAwardCount, m_TextNeedCount, m_TextOwnedCount}) SetShown(count, false);
  switch (m_eType) {
    case eType::Default:
      return InitDefault(uiItemId, isProfile);
    case eType::Award:
      return InitAward(uiItemId, uiItemCount);
    case eType::Owned:
      return InitOwned(uiItemId);
    case eType::Need:
      return InitNeed(uiItemId, uiItemCount);
  }
}

void UI_ItemLobbyShow::Init(uint32_t uiItemId, std::string s, uint32_t itemNeed) {
  // Has to come first: it zeroes curItemNeed and, on an Owned cell, writes the held count that the
  // text then replaces.
  Init(uiItemId, 0u, false);
  curItemNeed = itemNeed;
  SetText(m_TextOwnedCount, s);
}

void UI_ItemLobbyShow::InitDefault(uint32_t uiItemId, bool isProfile) {
  m_uiItemId = uiItemId;
  m_isProfile = isProfile;
  if (isProfile) {
    if (auto row = ProfileIconRow(uiItemId)) return Show(row->m_strName, ProfilePicture(*row), false, 0);
  } else if (auto row = ItemRow(uiItemId)) {
    bool is_fragment = row->m_eItemType == eItemType::HeroFragment;
    return Show(row->m_strName, is_fragment ? HeroIconMgr::GetSprite_Small(row->m_strIcon) : ItemIcon(row->m_strIcon),
                is_fragment, row->m_iRarity);
  }
  // An id without a row blanks the name and picture, so that the previous item doesn't stay on
  // show.
  Show("", nullptr, false, 0);
}

void UI_ItemLobbyShow::Show(std::string_view name, Ref<Sprite> picture, bool is_fragment, int32_t quality) {
  SetText(m_TextName, name);
  ShowPictureOrName(m_ImageIcon, std::move(picture), m_TextStandIn, name);
  if (m_ListImageBg.size() == kQualities) ShowQuality(m_ListImageBg, quality);
  // In a template without foreMask, normalBG and the gene masks are left as they are.
  if (!foreMask) return;
  SetShown(foreMask, is_fragment);
  SetShown(normalBG, !is_fragment);
  for (auto& mask : {geneMask, geneMaskImage})
    if (mask) mask->SetEnabled(is_fragment);
}

void UI_ItemLobbyShow::InitAward(uint32_t uiItemId, uint32_t uiItemCount) {
  InitDefault(uiItemId, false);
  ShowCount(m_TextAwardCount, Format("x{0}", uiItemCount));
}

void UI_ItemLobbyShow::InitOwned(uint32_t uiItemId) {
  InitDefault(uiItemId, false);
  ShowCount(m_TextOwnedCount, Format("x{0}", AccountData::Instance()->GetItemCount(uiItemId)));
}

void UI_ItemLobbyShow::InitNeed(uint32_t uiItemId, uint32_t uiItemCount) {
  object()->SetActive(uiItemCount != 0);
  InitDefault(uiItemId, false);
  uint32_t held = AccountData::Instance()->GetItemCount(uiItemId);
  std::string held_text = std::to_string(held);
  if (held < uiItemCount) held_text = RichTextStatic::StringConvertToRed(held_text);
  // The red is markup within the text, so the label must read rich text. With 3 held of 5 needed,
  // only the 3 is red; with 5 of 5, nothing is.
  if (m_TextNeedCount) m_TextNeedCount->m_rich = true;
  ShowCount(m_TextNeedCount, Format("{0}/{1}", held_text, uiItemCount));
}

void UI_ItemLobbyShow::ShowAdd() {
  for (auto& part : {addImage, foreAddImage}) SetShown(part, true);
}

void UI_ItemLobbyShow::OnPointerClick(const PointerEvent&) {
  if (m_uiItemId == 0 || m_isProfile) return;  // head icons and items share ids, and only items have a tip
  // ShowAdd turns this image on and Init turns it off, so its visibility tells which of the two a
  // click opens.
  if (foreAddImage && foreAddImage->IsActiveSelf())
    UiFeatures::Current().ShowItemSources(m_uiItemId, curItemNeed);
  else
    TipsMgr::Instance()->ShowItem(m_uiItemId);
}

void UI_ItemCompose::Init(uint32_t uiItemId, uint32_t) {
  auto row = ItemRow(uiItemId);
  // An unknown id leaves the cell with its former item, and a click still opens that one's tip.
  if (!row) return;
  m_uiItemId = uiItemId;
  SetPicture(m_ImageIcon, ItemIcon(row->m_strIcon));
  SetText(m_TextName, row->m_strName);
}

void UI_ItemCompose::OnPointerClick(const PointerEvent&) {
  if (m_uiItemId) TipsMgr::Instance()->ShowItem(m_uiItemId);
}

MEMBERS(UI_ItemLobbyShow, Component, m_uiItemId, curItemNeed, m_eType, m_TextName, m_TextStandIn, m_TextAwardCount,
        m_TextNeedCount, m_TextOwnedCount, m_ImageIcon, foreMask, normalBG, geneMask, geneMaskImage, m_ListImageBg,
        addImage, foreAddImage, (Init, void(uint32_t, uint32_t, bool)), InitDefault, InitAward, InitOwned, InitNeed,
        ShowAdd, OnPointerClick)
MEMBERS(UI_ItemCompose, Component, m_uiItemId, m_ImageIcon, m_TextName, Init, OnPointerClick)
