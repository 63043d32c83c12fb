/*
 * Runs the guild boss screen: pages of boss cells, the popup that pays for opening a boss, and the
 * damage ranking with its rewards. Cells read the state of their boss from GuildBattlePanel and
 * send clicks back to it, while the popup sends the opening request itself. The ranking works in
 * two steps: a tab click clears the rows and sends a request, and InitRank fills them when it is
 * given the entries. Which ranking is meant is kept in m_ranksGuilds, which InitRank and the
 * reward popup both read. Rows and popups are found through the canvas above them.
 */
#include "features/guild/boss/guild_battle_canvas.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/guild_requests.h"
#include "engine/button.h"
#include "engine/canvas.h"
#include "engine/rich_text.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/guild/boss/guild_battle_preview.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/shared/price.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/guild_battles.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/lists/pager.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// A faded button can still be pressed, and tells why it does nothing.
void ShowBossButton(Button& button, bool is_shown, bool is_in_time) {
  SetShown(&button, is_shown);
  button.Get<CanvasGroup>()->m_alpha = is_in_time ? 1 : 0.45f;
}

// The first thing that its set names.
Price OpeningPrice() {
  const uint32_t id = GuildBattleStaticDataSingleton::Instance()->BattleConfigStaticData()->m_uOpenItemSetId;
  const auto row = ItemSetRow(id);
  // A missing set gives an empty price, which the challenge popup treats as free.
  if (!row) return {};
  const ItemSetStaticData& set = *row;
  // The order decides, and only one thing is ever charged for: a set with 500 gold and an item
  // gives a price of 500 gold. The item list is looked at last, and only its first entry counts.
  if (set.m_uiGold) return {kGoldItem, set.m_uiGold};
  if (set.m_uiDiamond) return {kDiamondItem, set.m_uiDiamond};
  if (set.m_uiDust) return {kDustItem, set.m_uiDust};
  return set.m_lItemDataList.empty() ? Price()
                                     : Price{set.m_lItemDataList[0].item_id, set.m_lItemDataList[0].item_count};
}

}  // namespace

void GuildBattleBossItem::Init(int32_t iBossId) {
  curBossId = iBossId;
  const GuildBattlePanel& bosses = *GuildBattlePanel::Instance();
  // An empty boss record means that the guild has not opened this boss yet; own is the player's
  // damage record for it.
  const GuildBattlePanel::Boss boss = bosses.GetBossInfo(iBossId), own = bosses.GetDamageInfo(iBossId);
  const GuildBossStaticData& stage = *bosses.StageOf(iBossId);
  ShowBoss(stage, nameText, drawingImage);
  // Backgrounds are numbered from 1 in the table and from 0 in the list.
  ShowOne(bgObjList, size_t(stage.m_IBgIndex) - 1);

  // An unopened boss is drawn with full health. With 500 of 2000 points left, fill is 0.25, and
  // the text shows it as a percentage without decimals.
  const int32_t left = boss ? boss->cur_hp : stage.m_iMaxHp;
  // The lower limit of 1 avoids a division by zero for a stage without health.
  const float fill = float(left) / float(std::max(stage.m_iMaxHp, 1));
  // Stages beyond the last bar share it: with three bars, index 5 becomes 2. The list must not be
  // empty, or the subtraction would wrap around.
  const size_t bar = std::min(size_t(stage.m_iIndex), progressImageList.size() - 1);
  ShowOne(progressImageList, bar);
  ShowOne(progressTextList, bar);
  progressImageList[bar]->SetFill(fill);
  SetText(progressTextList[bar], Format("{0:P0}", fill));

  const bool is_in_time = GuildBattlePanel::CheckInChallengeTime();
  // The conditions exclude each other, so exactly one of the three buttons is shown: open without
  // a record, start while health is left, collect once it is used up.
  ShowBossButton(*openBtn, !boss, is_in_time);
  ShowBossButton(*startBtn, boss && left > 0, is_in_time);
  SetShown(getBtn, boss && left <= 0);
  // Only a record that is marked as received turns the button off.
  SetUsable(getBtn, !own || !own->is_receive);
}

void GuildBattleBossItem::OnOpenClick() {
  // Fading does not block the press, so the time is checked again here. It comes before the
  // permission, so outside the hours the hint is about time even for members who may not open
  // bosses.
  if (!GuildBattlePanel::CheckInChallengeTime()) return ShowHint("ErrorID004");
  if (!GuildBattlePanel::MayOpenBosses()) return ShowHint("ErrorID003");
  GuildBattlePanel::Instance()->OpenChallenge(curBossId);
}

void GuildBattleBossItem::OnStartClick() {
  if (!GuildBattlePanel::CheckInChallengeTime()) return ShowHint("ErrorID004");
  GuildBattlePanel::Instance()->StartChallenge(curBossId);
}

// The cell holds no link to the popup and has to sit below a GuildBattleCanvas.
void GuildBattleBossItem::OnPreviewClick() { object()->FindAbove<GuildBattleCanvas>()->previewPopup->Show(curBossId); }
void GuildBattleBossItem::OnGetAwardClick() { GuildBattlePanel::Instance()->GetBossAward(curBossId); }

void GuildBattleChallengePopup::Show(int32_t iBossId) {
  curBossId = iBossId;
  // Without a price there is nothing to confirm, so the request goes out at once and the popup
  // stays closed.
  if (!OpeningPrice()) return GuildRequests::GuildOpenBossReq(iBossId);
  ShowPrice();
  SetShown(this, true);
}

void GuildBattleChallengePopup::ShowPrice() {
  const Price price = OpeningPrice();
  // The answer is kept for OpenChallenge, which does not work out the price again, so this has to
  // run before the player can confirm.
  bCanChallenge = price.CanPay();
  itemShow->Init(price.item, Format("({0})", price.Held()), "");
  price.Show(costText, costImage);
}

void GuildBattleChallengePopup::OpenChallenge() {
  // The popup closes in either case; a player who cannot pay gets a hint instead of a request.
  SetShown(this, false);
  if (!bCanChallenge) return ShowHint("ErrorID005");
  GuildRequests::GuildOpenBossReq(curBossId);
}

void GuildBattleRankItem::Init(const Protocol::GuildBattleRankInfo& info, int32_t iRankIndex) {
  rank = iRankIndex + 1;
  SetText(nameText, Literal(info.name));
  SetText(scoreText, std::to_string(info.score));
  // Rank 1 has its own style, ranks 2 and 3 share one, and everyone from rank 4 on gets the last.
  const size_t style = rank == 1 ? 0 : rank <= 3 ? 1 : 2;
  ShowOne(bgObjList, style);
  ShowOne(awardIconList, style);
  ShowOne(rankIconList, size_t(iRankIndex));
  // Digits take over where the icons end: with three icons, rank 3 still has one and rank 4 is
  // written as a number.
  SetShown(rankNumObj, size_t(rank) > rankIconList.size());
  SpriteMgr::Instance()->ConvertRankNumToImage(rank, rankNumList);
}

void GuildBattleRankItem::OnAwardClick() { object()->FindAbove<GuildBattleCanvas>()->ShowRankAwardPopup(rank); }

void GuildBattleCanvas::Start() {
  gameCommonUnit->UpdateData();
  ownLine->Show(PlayerBrief::Own());
}

void GuildBattleCanvas::Update() {
  const int64_t left = GuildBattlePanel::GetLeftTimeSpan();
  // Runs every frame, but builds the text only when the full hour changes: 7200 seconds left give
  // 2, 7199 give 1. The exchange stores the new hour in the same step.
  if (std::exchange(lastLeftHour, left / 3600) != left / 3600)
    SetText(leftTimeText, TimeMgr::Instance()->ConvertDDHH(uint64_t(left)));
}

void GuildBattleCanvas::OnDestroy() {
  // The lobby may already be gone when the screen is destroyed, for example on shutdown.
  if (auto lobby = UILobbySingleton::Instance()) lobby->CurTeamIndex = 0;
}

void GuildBattleCanvas::ShowBossPage(int32_t page) {
  const List<int32_t> bosses = GuildBattleStaticDataSingleton::Instance()->GetBossIdList();
  const int32_t pages = PageCount(bosses.size(), boosItemList.size());
  // The clamped page is what gets stored, so the arrow handlers can simply pass one less or one
  // more without checking the ends.
  curPageIndex = ClampPage(page, pages);
  const auto shown = PageOf(bosses, curPageIndex, boosItemList.size());
  FillCells(boosItemList, shown.size(), [&](GuildBattleBossItem& cell, size_t i) { cell.Init(shown[i]); });
  ShowPager(curPageIndex, pages, leftBtn, rightBtn, pageText);
}

// Draws the current page again, so that its cells pick up changed boss data.
void GuildBattleCanvas::UpdateBossItem() { ShowBossPage(curPageIndex); }
void GuildBattleCanvas::OnLeftClick() { ShowBossPage(curPageIndex - 1); }
void GuildBattleCanvas::OnRightClick() { ShowBossPage(curPageIndex + 1); }
void GuildBattleCanvas::OnBackClick() { GuildMgr::Instance()->BackToLastState(); }

void GuildBattleCanvas::OnRankTogClick(bool bIsWorld) {
  // Stored before the request, because InitRank is not told which ranking its entries belong to.
  m_ranksGuilds = bIsWorld;
  // Hides the rows of the previous ranking, which would otherwise stand under the new tab until
  // the answer arrives.
  HideRowsFrom(*rankItemObj, 0);
  GuildRequests::GuildBattleRankReq(bIsWorld);
}

void GuildBattleCanvas::InitRank(const List<Ref<Protocol::GuildBattleRankInfo>>& rankInfos) {
  FillRows<GuildBattleRankItem>(*rankItemObj, rankInfos.size(),
                                [&](GuildBattleRankItem& row, size_t i) { row.Init(*rankInfos[i], int32_t(i)); });
  // The entries are guilds here, so there is no row of the player to look for, and the player's
  // own line keeps what it showed.
  if (m_ranksGuilds) return;
  const auto own =
      std::ranges::find_if(rankInfos, [](const auto& entry) { return entry->name == Player().RoleInfo->name; });
  // Not being in the list is passed on as rank -1 with score 0.
  if (own == rankInfos.end()) return UpdateMyRank(-1, 0);
  UpdateMyRank(int32_t(own - rankInfos.begin()), (*own)->score);
}

void GuildBattleCanvas::UpdateMyRank(int32_t iRank, int32_t iScore) {
  SetShown(noRankTipObj, iRank < 0);
  SetShown(rankNumObj, iRank >= 0);
  // iRank counts from 0, so 4 is shown as 5. For -1 the digits are set to 0, but the object that
  // holds them was hidden above.
  SpriteMgr::Instance()->ConvertRankNumToImage(iRank + 1, rankNumList);
  SetText(scoreText, std::to_string(iScore));
}

void GuildBattleCanvas::ShowRankAwardPopup(int32_t iRank) {
  using eType = GuildBattleStaticDataSingleton::eType;
  // Here iRank counts from 1, as the row passes on its displayed rank, unlike in UpdateMyRank.
  const auto reward = GuildBattleStaticDataSingleton::Instance()->GetRankAwardData(
      m_ranksGuilds ? eType::Guild : eType::Personal, iRank);
  // A rank without a reward leaves the popup as it is.
  if (!reward) return;
  const auto item = ItemRow(reward->m_uGiftId);
  SetShown(rankAwardPopup, true);
  // If the item has no row, its count is still shown, with an empty name.
  rankAwardItem->Init(reward->m_uGiftId, Format("x{0}", reward->m_uGiftNum), item ? item->m_strName : "");
}

MEMBERS(GuildBattleBossItem, Component, nameText, drawingImage, openBtn, startBtn, getBtn, progressImageList,
        progressTextList, bgObjList, curBossId, Init, OnOpenClick, OnStartClick, OnPreviewClick, OnGetAwardClick)
MEMBERS(GuildBattleChallengePopup, Component, itemShow, costImage, costText, curBossId, bCanChallenge, Show,
        OpenChallenge)
MEMBERS(GuildBattleRankItem, Component, nameText, scoreText, rankNumObj, rankIconList, bgObjList, awardIconList,
        rankNumList, rank, OnAwardClick, Init)
MEMBERS(GuildBattleCanvas, Component, gameCommonUnit, leftTimeText, pageText, leftBtn, rightBtn, boosItemList,
        rankItemObj, rankAwardPopup, rankAwardItem, ownLine, scoreText, noRankTipObj, rankNumObj, rankNumList,
        openChallengePopup, previewPopup, curPageIndex, ShowBossPage, UpdateBossItem, ShowRankAwardPopup, OnBackClick,
        OnRankTogClick, OnLeftClick, OnRightClick, InitRank, UpdateMyRank)
