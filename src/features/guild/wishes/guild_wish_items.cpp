/*
 * Fills the cells for members' wishes, for fragments to wish for, and for past donations. The
 * cells start from an item id and look up its hero, whose name and rarity they show; the two that
 * can be clicked keep the id for the request. Clicking sends nothing by itself: the request goes
 * out from the callback given to a message box.
 */
#include "features/guild/wishes/guild_wish_items.h"

#include "account/account_data.h"
#include "dispatch/requests/guild_requests.h"
#include "engine/format.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kWishBox = 701, kDonationBox = 702;

std::string FragmentName(uint32_t id) {
  const auto item = ItemRow(id);
  return item ? item->m_strName : "";
}

// Null for an unknown item, which callers must expect.
RowRef<HeroStaticData> HeroOfFragment(uint32_t id) {
  const auto item = ItemRow(id);
  return item ? HeroRow(item->m_uiHeroId) : nullptr;
}

// 0 where no further star can be bought.
uint32_t FragmentsForNextStar(const HeroStaticData& hero) {
  const auto owned = Player().GetHeroInfoByUID(hero.m_uiID);
  // A hero at 3 stars is asked about star 4; one the player has no record of is asked about star
  // 2.
  return FragmentsForStar(hero.m_uiID, owned ? owned->starLevel + 1 : 2);
}

// 3 of 12 gives 0.25, and 15 of 12 stops at 1. A goal of 0 gives 1 as well, without dividing by
// it.
float ShareOf(uint32_t count, uint32_t goal) { return count >= goal ? 1 : float(count) / float(goal); }

}  // namespace

void GuildWishItem::Init(const Protocol::GuildSupplicationInfo& info) {
  const Protocol::SupplicationInfo& wish = *info.supplication;
  roleId = info.roleId;
  itemId = wish.pieceId;
  const uint32_t limit = GuildData::GetSupplicationFragmentCount(itemId), held = Player().GetItemCount(itemId);
  const auto member = OwnGuild().GetMemberInfo(roleId);
  const auto hero = HeroOfFragment(itemId);
  player->Show(OwnGuild().BriefOf(roleId));
  // Member types count from 1 and the objects from 0. Someone no longer among the members has no
  // type, hence the empty option.
  ShowOne(jobObjList, member ? std::optional(size_t(member->memberType) - 1) : std::nullopt);
  itemShow->Init(hero ? itemId : 0, "", "");
  SetText(itemNameText, hero ? hero->m_strDisplayName : "");
  SetText(havaCountText, std::to_string(held));
  countSlider->SetFill(ShareOf(wish.currentNum, limit));
  SetText(sliderPercentText, Format("{0}/{1}", wish.currentNum, limit));

  const bool is_own = roleId == Player().RoleInfo->roleId;
  // The player's own wish is neither open nor complete, so it gets no button, tip or mask, even
  // when full. For others, a limit of 10 makes 10 complete and 9 open; an open wish shows exactly
  // one of the given tip, the grant button and the not-enough tip.
  const bool is_complete = !is_own && wish.currentNum >= limit, is_open = !is_own && !is_complete;
  const bool has_given = GuildMgr::CheckDonateOther(roleId, itemId, wish.supplicationTime);
  SetShown(hasGrantTip, is_open && has_given);
  SetShown(grantBtn, is_open && !has_given && held > 0);
  SetShown(noEnoughTip, is_open && !has_given && held == 0);
  SetShown(enoughTip, is_complete);
  SetShown(maskObj, is_complete);
  SetShown(itemShow->Effect, !is_complete);
}

void GuildWishItem::OnGrantClick() {
  MessageBoxMgr::Instance()->Show(
      kDonationBox, [member = roleId, item = itemId] { GuildRequests::GuildDonatePieceReq(member, item, 1); }, nullptr,
      FragmentName(itemId), "1");
}

void GuildWishFragmentItem::Init(uint32_t id) {
  itemId = id;
  const auto hero = HeroOfFragment(id);
  // 0 stands for no goal, from a missing hero or no further star. Holding 7, the cell then shows a
  // full bar and "7/--"; with 20 needed it shows 0.35 and "7/20".
  const uint32_t held = Player().GetItemCount(id), needed = hero ? FragmentsForNextStar(*hero) : 0;
  itemShow->Init(id, std::to_string(held), "");
  SetText(itemNameText, hero ? hero->m_strDisplayName : FragmentName(id));
  countSlider->SetFill(ShareOf(held, needed));
  SetText(sliderPercentText, Format("{0}/{1}", held, needed ? std::to_string(needed) : "--"));
  ShowOne(rarityObjList, hero ? std::optional(size_t(hero->m_uiRarity) - 1) : std::nullopt);
}

void GuildWishFragmentItem::OnClick() {
  MessageBoxMgr::Instance()->Show(
      kWishBox, [item = itemId] { GuildRequests::GuildApplySupplicationReq(item); }, nullptr, FragmentName(itemId),
      std::to_string(GuildData::GetSupplicationFragmentCount(itemId)));
}

void GuildWishRecordItem::InitBase(uint64_t roleId, uint64_t time, uint32_t itemId) {
  player->Show(OwnGuild().BriefOf(roleId));
  SetText(timeText, TimeSince(time));
  itemShow->Init(HeroOfFragment(itemId) ? itemId : 0, "", "");
}

MEMBERS(GuildWishItem, Component, player, jobObjList, itemShow, itemNameText, havaCountText, sliderPercentText,
        countSlider, grantBtn, noEnoughTip, enoughTip, hasGrantTip, maskObj, roleId, itemId, OnGrantClick, Init)
MEMBERS(GuildWishFragmentItem, Component, itemShow, itemNameText, sliderPercentText, countSlider, rarityObjList, itemId,
        Init, OnClick)
MEMBERS(GuildWishRecordItem, Component, player, timeText, itemShow, InitBase)
