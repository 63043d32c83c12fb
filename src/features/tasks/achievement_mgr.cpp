/*
 * Fills the achievement screen from the static table and reacts when a claim is paid out.
 * AchievementPanel owns the screen: a first opening runs Init, which builds the row lists, and a
 * later one runs OpenUI, which just refreshes them. The rows sit in tblList, are regrouped by tab
 * into tblDic, and reach the scroll list through the tab named by lastTab. A claim goes from the
 * clicked row to TaskRequests, and AwardRes then shows the prize and redraws.
 */
#include "features/tasks/achievement_mgr.h"

#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/task_requests.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "features/friends/friend_mgr.h"
#include "features/pve/college/college_level_select_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/ui_lobby_event.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/lists/scroll_list.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Gives every item outside the list key 0 and the three currencies 1, 2 and 3. Gold, a card and
// diamonds thus come out as the card, diamonds, gold. The sort is stable, so the other items keep
// their given order.
RewardList MoneyLast(RewardList rewards) {
  const List<uint32_t> money = {kDiamondItem, kGoldItem, kDustItem};
  std::ranges::stable_sort(rewards, {}, [&](const ReceiveItemData& reward) {
    const auto place = std::ranges::find(money, reward.m_uId);
    return place == money.end() ? 0 : place - money.begin() + 1;
  });
  return rewards;
}

}  // namespace

// dataRow has to be kept because GetClick reads the achievement id from it. The claim is built
// from the state that CheckState reports now, so a row shows a change of state once it is bound
// again.
void AchievementItem::BindItem(RowRef<AchievementData> data) {
  dataRow = data;
  Claim claim = ClaimOf(AchievementHelper::CheckState(data));
  // Cleared before ShowClaim, whatever ClaimOf has put there.
  claim.can_go = false;
  claim.rewards = MoneyLast(claim.rewards);
  ShowClaim(claim);
}

void AchievementItem::GetClick() { TaskRequests::AchiGetReq(dataRow->m_uiID, false); }

// Page 1 just records the map state, while page 2 also starts the college screen. Numbers without
// a case, such as 4 or 6, do nothing.
void AchievementItem::GoUI(int32_t jumpUI, uint32_t) {
  eMapBookSelectState& page = UILobbySingleton::Instance()->MapBookSelectState;
  UI_LobbyEvent& lobby = *UI_LobbyEvent::Instance();
  // clang-format off
  switch (jumpUI) {
    case 1: page = eMapBookSelectState::Adv; return;
    case 2: page = eMapBookSelectState::College; return CollegelevelSelectMgr::Instance()->Init();
    case 3: return lobby.OnPackageClick();
    case 5: return lobby.OnShopClick();
    case 7: return lobby.OnGoldMateClick();
    case 8: return FriendMgr::Instance()->SwitchShowPanel(true);
    case 9: return UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::Match);
    case 10: return UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::Rank);
  }
  // clang-format on
}

// A failed load is logged and gives null, so callers have to cope with null for a real item as
// well as for item 0.
Ref<Sprite> AchievementItem::LoadItem(uint32_t Id) {
  if (Id == 0) return nullptr;
  const std::string path = AchievementHelper::GetIconName(Id);
  Ref<Sprite> picture = SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path + ".png");
  if (!picture) DebugOutput::LogError("SpriteMgr Load Error: " + path);
  return picture;
}

void AchievementMgr::Awake() { SetInstance(this, true); }

// The order matters: SetTblList fills what SortDic sorts and groups, and TabItemClick reads the
// groups. lastTab is still empty here, so the first tab isn't taken for a repeated click.
void AchievementMgr::Init() {
  SetTblList();
  SortDic();
  BindTabName();
  BindRed();
  mGameCommon->UpdateData();
  TabItemClick("Achi_Adventure");
}

void AchievementMgr::OpenUI() {
  TabUpdate();
  mGameCommon->UpdateData();
  object()->SetActive(true);
}

void AchievementMgr::Hide() { AchievementPanel::Instance()->LoadCanvas(false); }

// Rows whose m_uiIfOpen isn't 1 are dropped here, so they count neither in the tabs nor for the
// red dots.
void AchievementMgr::SetTblList() {
  tblList = ListOf(AchievementStaticDataSingleton::Instance()->m_mapStaticData);
  std::erase_if(tblList, [](auto row) { return row->m_uiIfOpen != 1; });
}

// Equal sort keys keep the order they had in tblList. The tabs are regrouped straight away, since
// tblDic holds rows in the order of the last sort.
void AchievementMgr::SortDic() {
  std::ranges::stable_sort(tblList, {}, AchievementHelper::GetSort);
  CateList();
}

void AchievementMgr::CateList() {
  // Redraw comes through here again, and without the clear every row would be listed twice.
  tblDic.clear();
  for (RowRef<AchievementData> row : tblList) tblDic[row->m_strTab].push_back(row);
}

void AchievementMgr::BindTabName() {
  for (auto& label : tabList) SetText(label, LanguageText(label->name()));
}

void AchievementMgr::BindRed() {
  for (auto& dot : tabRedList) SetShown(dot, CheckRed(dot->name()));
}

// Searches tblList because tblDic's operator[] may insert a key and so can't be used in a const
// method. One row in state Finish is enough to light the dot.
bool AchievementMgr::CheckRed(std::string tab) const {
  return std::ranges::any_of(tblList, [&](RowRef<AchievementData> row) {
    return row->m_strTab == tab && AchievementHelper::CheckState(row).achiState == AchievementState::Finish;
  });
}

void AchievementMgr::TabItemClick(std::string tab) {
  if (tab == lastTab) return;
  // Set before SetSize, because the cell callback looks up its rows by lastTab.
  lastTab = tab;
  // A tab without rows gets an empty list from operator[], so the empty text shows and the list
  // has size 0.
  SetShown(emptyText, tblDic[tab].empty());
  // The callback captures this rather than a list, so cells bound after a Redraw take their rows
  // from the regrouped tblDic. The number of rows in a tab doesn't change there, which is why
  // RefreshAll suffices.
  mContent->SetSize(uint32_t(tblDic[tab].size()), [this](Object* cell, int32_t index) {
    cell->Get<AchievementItem>()->BindItem(tblDic[lastTab][size_t(index)]);
  });
}

void AchievementMgr::TabUpdate() { mContent->RefreshAll(); }

void AchievementMgr::Redraw() {
  SortDic();
  BindRed();
  TabUpdate();
}

void AchievementMgr::AwardRes(const Gains& gains) {
  if (object()->IsActive()) {
    SetShown(OKPanel, true);
    ShowRewards(awardList, MoneyLast(gains.Rewards()));
  } else {
    ShowReceived(gains);  // another screen has asked
  }
  // Done in both cases, so the order and dots are also up to date when the claim came from
  // elsewhere.
  Redraw();
}

void AchievementPanel::Awake() { SetInstance(this, false); }

// Raise succeeds when the screen is already there, and then OpenUI is enough. Init runs just after
// a successful Open, and a failed Open leaves nothing to fill.
void AchievementPanel::LoadCanvas(bool show) {
  if (!show) return DestroyCanvas();
  if (mCanvas.Raise()) return mCanvas->OpenUI();
  if (mCanvas.Open(object())) mCanvas->Init();
}

void AchievementPanel::DestroyCanvas() { mCanvas.Close(); }

MEMBERS(AchievementItem, ClaimRow, dataRow, BindItem, GetClick, GoUI, LoadItem)
MEMBERS(AchievementMgr, Component, mContent, tabList, tabRedList, OKPanel, emptyText, awardList, mGameCommon, tblList,
        lastTab, Init, OpenUI, Hide, SetTblList, SortDic, CateList, BindTabName, BindRed, CheckRed, TabItemClick,
        TabUpdate, AwardRes)
MEMBERS(AchievementPanel, Component, mCanvas, LoadCanvas, DestroyCanvas)
