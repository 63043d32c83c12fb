/*
 * Shows one reward of any kind by switching on the part that fits it and hiding the others. Init
 * works out the kind from the id and the two flags, and takes the name of all but ordinary items
 * from SpecialRewardName. The id and isProfile that it stores decide later what a click does.
 */
#include "ui/items/profile_item_show.h"

#include "engine/format.h"
#include "engine/pointer.h"
#include "tables/magic_books.h"
#include "tables/names.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/magic_pictures.h"
#include "ui/items/tips_mgr.h"

namespace {

// Keeps a missing row apart from a row whose name is empty.
template <class Row>
std::optional<std::string> NameIn(RowRef<Row> row, std::string Row::*name) {
  return row ? std::optional((*row).*name) : std::nullopt;
}

}  // namespace

std::optional<std::string> SpecialRewardName(uint32_t id, bool isProfile, bool isScroll) {
  // The id is tested before the flags, so a book or page is named as such whatever the flags say.
  if (MagicItem::IsBook(id)) return NameIn(MagicItem::GetBookCfg(id), &MagicBookCfg::m_BookName);
  if (MagicItem::IsPage(id)) return NameIn(MagicItem::GetPageCfg(id), &MagicPageCfg::m_PageName);
  if (isProfile) return NameIn(ProfileIconRow(id), &ProfileIconStaticData::m_strName);
  if (isScroll) return NameIn(CardRow(id), &ScrollStaticData::m_strDisplayName);
  return std::nullopt;
}

void ProfileItemShow::Init(uint32_t id, uint32_t count, std::string name, bool is_profile, bool isScroll, bool hasGet) {
  itemId = id;
  isProfile = is_profile;
  const bool is_magic = MagicItem::IsBook(id) || MagicItem::IsPage(id), is_item = !is_magic && !isProfile && !isScroll;
  SetShown(itemShow, is_item);
  SetShown(magicBookRoot, MagicItem::IsBook(id));
  SetShown(magicPageRoot, MagicItem::IsPage(id));
  // Both are set for each reward, whatever its kind, so that a null row clears what a reused cell
  // showed before.
  magicBookRoot->SetCfg(MagicItem::GetBookCfg(id).get());
  magicPageRoot->SetCfg(MagicItem::GetPageCfg(id).get());
  SetShown(headIconShow, isProfile);
  SetShown(scrollItemObj, isScroll);
  SetShown(profileNameText, !is_item);
  SetShown(profileCountText, !is_item);
  SetText(profileNameText, SpecialRewardName(id, isProfile, isScroll).value_or(""));
  SetText(profileCountText, is_magic ? "x1" : "1");
  if (is_item) itemShow->Init(id, Format("x{0}", count), std::move(name));
  if (isProfile) ShowHead(id);
  SetGetState(hasGet);
}

void ProfileItemShow::ShowHead(uint32_t id) {
  auto row = ProfileIconRow(id);
  // The id goes into one of two places and the other gets 0. An id without a row is treated like
  // one that isn't an icon, and mIcon is hidden.
  bool is_icon = row && row->m_uiType == kProfileIconType;
  headIconShow->UpdateData(is_icon ? id : 0, is_icon ? 0 : id, false);
  SetShown(headIconShow->mIcon, is_icon);
}

void ProfileItemShow::SetGetState(bool isGet) { SetShown(getTipObj, isGet); }

void ProfileItemShow::OnPointerClick(const PointerEvent&) {
  // Head icons open no tips, nor does a cell whose id is still 0.
  if (!isProfile && itemId) TipsMgr::Instance()->ShowItem(itemId);
}

MEMBERS(ProfileItemShow, Component, itemShow, headIconShow, magicBookRoot, magicPageRoot, scrollItemObj, getTipObj,
        profileCountText, profileNameText, itemId, isProfile, Init, SetGetState, OnPointerClick)
