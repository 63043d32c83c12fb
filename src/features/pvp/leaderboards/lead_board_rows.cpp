/*
 * Fills the rows of the leaderboard and the card of a player, and handles the clicks on them. Each
 * row keeps the record and index it was filled with, and its click handlers work from those.
 * Clicks that need something shown on the screen go back through LeadBoardMgr, which owns the card
 * and the gift panel; the others go straight to the friend, deck or guild features.
 */
#include "features/pvp/leaderboards/lead_board_rows.h"

#include "account/account_data.h"
#include "dispatch/requests/deck_requests.h"
#include "engine/format.h"
#include "engine/rich_text.h"
#include "features/friends/friend_mgr.h"
#include "features/guild/joining/guild_simple_info_panel.h"
#include "features/pvp/leaderboards/lead_board_mgr.h"
#include "features/pvp/rank_info.h"
#include "features/pvp/shared/rank_place.h"
#include "features/shared/player_line.h"
#include "foundation/language_text.h"
#include "net/protocol/guild.h"
#include "net/protocol/mode.h"
#include "tables/guild.h"
#include "tables/items.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/head_icon.h"
#include "ui/items/item_cell.h"

namespace {

constexpr uint64_t kShownId = 0xffffff;  // the part of a role's id that players see

// A gift without an item row leaves the cell unchanged.
void ShowGift(UI_ItemLobbyShowNew& cell, uint32_t gift) {
  if (auto item = ItemRow(gift)) cell.Init(gift, "", item->m_strName);
}

}  // namespace

void LeadBoardData::UpdateData(int32_t index, bool isShowInfo, bool isLast, Ref<Protocol::RankPlayerInfo> info) {
  rankPlayerInfo = info;
  curIndex = index;
  player->Show(PlayerBrief(*info));
  // Index 0 is shown as place 1.
  place->Show(uint32_t(index) + 1);
  ShowOne(BgFirstThreeObjs, size_t(index));
  rankInfo->UpdateData(info->score, 0, true, true);
  // A score that matches no tier is still shown, with an empty name before it.
  const auto tier = RankStaticDataSingleton::Instance()->GetStaticDataByScore(info->score);
  SetText(tierText, Format("{0}  {1}", tier ? tier->m_strName : "", info->score));
  // The player's own row has no button for adding a friend.
  SetShown(btnAddObj, info->roleId != Player().RoleInfo->roleId);
  SetShown(btnInfoObj, isShowInfo);
  SetShown(lineObj, !isLast);
}

void LeadBoardData::ShowPlayerInfo() {
  // The card belongs to the screen and is shared by the rows, so showing another player overwrites
  // it.
  LeadBoardMgr::Instance()->rootCanvas->playerInfoPanel->Show(curIndex, *rankPlayerInfo);
}

void LeadBoardData::OnAddFriendClick() {
  // Checked here as well as by hiding the button, so a request to befriend oneself is never sent
  // from this row.
  if (rankPlayerInfo->roleId == Player().RoleInfo->roleId) return ShowHint("Protocol.FriendApplyError.Self_Id_Error");
  FriendMgr::Instance()->AddFriendReq(rankPlayerInfo->roleId);
}

void LeadBoardData::OnLookInfoClick() { DeckRequests::TeamDetailInfoReq(rankPlayerInfo->roleId); }

void LeadGuildInfoItem::Init(Ref<Protocol::GuildBriefItem> itemInfo, int32_t index) {
  curItemInfo = itemInfo;
  curIndex = index;
  SetText(nameText, Literal(itemInfo->guildName));
  SetText(scoreText, std::to_string(itemInfo->score));
  SetText(numText, Format("{0}/{1}", itemInfo->memberCnt, itemInfo->maxMemberCnt));
  place->Show(uint32_t(index) + 1);
  ShowOne(BgFirstThreeObjs, size_t(index));
  // Gifts are looked up by place, counted from 1, just as ShowGuildGiftDetail does; the two must
  // agree for the detail to match the row.
  const auto gifts = GuildStaticDataSingleton::Instance()->GetActivityData(index + 1);
  SetShown(giftItemContainer, bool(gifts));
  // The container is hidden by now, so the gift cells needn't be filled.
  if (!gifts) return;
  ShowGift(*chiefGiftItemShow, gifts->m_uChiefGiftShowId);
  ShowGift(*memberGiftItemShow, gifts->m_uMemberGiftShowId);
}

void LeadGuildInfoItem::ClickDetail() { GuildSimpleInfoPanel::Instance()->Request(curItemInfo); }
void LeadGuildInfoItem::ClickGiftDetail(bool isChief) {
  LeadBoardMgr::Instance()->ShowGuildGiftDetail(curIndex, isChief);
}

// The index is not used; the card shows only what the record holds.
void PlayerInfoPanel::Show(int32_t, const Protocol::RankPlayerInfo& info) {
  headIcon->UpdateData(info.iconId, info.iconFrame, false);
  SetText(textPlayerName, Literal(info.name));
  // Only the low 24 bits are printed, in decimal: an id of 16777221 (0x1000005) is shown as 5.
  SetText(textPlayerId, std::to_string(info.roleId & kShownId));
  SetText(textPlayerLv, Format("Lv.{0}", info.level));
  object()->SetActive(true);
  rankInfo->UpdateData(info.score, 0, true, true);
}

MEMBERS(LeadBoardData, Component, player, place, rankInfo, tierText, BgFirstThreeObjs, lineObj, btnAddObj, btnInfoObj,
        rankPlayerInfo, curIndex, ShowPlayerInfo, OnAddFriendClick, OnLookInfoClick, UpdateData)
MEMBERS(LeadGuildInfoItem, Component, nameText, scoreText, numText, place, BgFirstThreeObjs, chiefGiftItemShow,
        memberGiftItemShow, giftItemContainer, curItemInfo, curIndex, ClickDetail, ClickGiftDetail, Init)
MEMBERS(PlayerInfoPanel, Component, headIcon, textPlayerName, textPlayerId, textPlayerLv, rankInfo, Show)
