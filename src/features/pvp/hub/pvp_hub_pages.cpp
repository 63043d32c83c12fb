/*
 * Drives two hub pages: the fast match buttons, and a pager over the timed modes whose season is
 * running. Init collects those modes once and turns to the requested type; ShowPage then loads
 * curData, which the drawing, the opening check and the entry all use. Entry checks the mode again
 * at the click and may set the hub's state, because SwitchState does not record a timed mode
 * itself. A refusal shows a hint and falls back to the state of the timed mode page.
 */
#include "features/pvp/hub/pvp_hub_pages.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/arena_requests.h"
#include "engine/sprite.h"
#include "features/pvp/arena/arena_mgr.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/rules/common_rule_panel.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/mode.h"
#include "tables/balance_battles.h"
#include "tables/opening_hours.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/lists/pager.h"

namespace {

constexpr uint32_t kHeroStep = 2;  // of an arena run that was paid for

DateTime Now() { return TimeMgr::Instance()->GetCurDateTime(); }

// The start belongs to the season, the end does not.
bool HasSeason(const PVPTimeLimitStaticData& row) { return row.StartDateDt() <= Now() && Now() < row.EndDateDt(); }

Ref<Sprite> TimedPicture(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal("UI/PVPTimeLimit/" + name + ".png");
}

}  // namespace

void PVPMatchCanvas::OnFastMatchClick() { UI_PVPPanelMgr::Instance()->SendMatchMsg(Protocol::NormalMatch, 0); }
void PVPMatchCanvas::OnMoreModelClick() { ShowHint("ScriptText285"); }
void PVPMatchCanvas::OnRuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::PVP_Match); }

void PVPTimeLimitCanvas::Init(ePVPTimetLimitType type) {
  object()->SetActive(true);
  const auto& table = *PVPTimeLimitStaticDataSingleton::Instance();
  // The first call, with curPageNum at -1, builds the list from the seasons running now, so their
  // dates need no second check. Later calls keep that list, and isCheckDate makes CheckInOpen test
  // the dates again.
  isCheckDate = curPageNum != -1;
  if (!isCheckDate) {
    curPageNum = 0;
    dataIdList.clear();
    for (const auto& row : table.GetDataList())
      if (HasSeason(*row)) dataIdList.push_back(row->m_uId);
  }
  const int32_t old_page = curPageNum;
  for (size_t page = 0; page < dataIdList.size(); ++page)
    if (table.GetDataById(dataIdList[page])->m_eType == type) curPageNum = int32_t(page);
  // On an unchanged page only the button may differ, so the pictures are not loaded again.
  if (isCheckDate && curPageNum == old_page) return UpdateEnterBtn();
  ShowPage();
}

void PVPTimeLimitCanvas::ShowPage() {
  if (!dataIdList.empty())
    curData = PVPTimeLimitStaticDataSingleton::Instance()->GetDataById(dataIdList[size_t(curPageNum)]);
  UpdateContent();
}

void PVPTimeLimitCanvas::UpdateContent() {
  SetText(timeText, curData ? curData->m_strTime : LanguageText("StaticScriptText717"));
  SetText(ruleText, curData ? curData->m_strRule : "");
  SetPicture(bgImage, curData ? TimedPicture(curData->m_strBgRes) : nullptr);
  SetPicture(enterImage, curData ? TimedPicture(curData->m_strEnterRes) : nullptr);
  UpdateEnterBtn();
  ShowPager(curPageNum, int32_t(dataIdList.size()), leftBtnObj, rightBtnObj, nullptr);
}

// Grey is only a look and does not block the click; OnEnterClick makes the check again and
// refuses.
void PVPTimeLimitCanvas::UpdateEnterBtn() {
  enterImage->SetMaterial(CheckInOpen() ? nullptr : SpriteMgr::Instance()->GetGrayMaterial());
}

// A mode must pass each test that applies: table flag, season, an opening check of its own for two
// types, and the hour. Minutes do not count: 20:59 is tested as 20.
bool PVPTimeLimitCanvas::CheckInOpen() const {
  if (!curData || !curData->m_bCanEnter || (isCheckDate && !HasSeason(*curData))) return false;
  if (curData->m_eType == ePVPTimetLimitType::Balance && !BalanceBattleInfoStaticDataSingleton::Instance()->CheckOpen())
    return false;
  if (curData->m_eType == ePVPTimetLimitType::Brawel && !BrawlMgr::Instance()->CheckIsOpen()) return false;
  return IsHourIn(curData->m_ListHourLimit, Now().hour());
}

void PVPTimeLimitCanvas::OnPageClick(bool isRight) {
  curPageNum = ClampPage(curPageNum + (isRight ? 1 : -1), int32_t(dataIdList.size()));
  ShowPage();
}

void PVPTimeLimitCanvas::RefuseEntry() {
  ShowHint("StaticScriptText717");
  // After a shortcut into a freshly opened hub, its state is still None, and back would do
  // nothing. This state makes back lead to the main page.
  UI_PVPPanelMgr::Instance()->SetCurState(ePvpPanelState::TimeLimit_Model);
}

void PVPTimeLimitCanvas::Enter(ePVPTimetLimitType type) {
  curData && curData->m_eType == type ? OnEnterClick() : RefuseEntry();
}

void PVPTimeLimitCanvas::OnEnterClick() {
  if (!CheckInOpen()) return RefuseEntry();
  UI_PVPPanelMgr& hub = *UI_PVPPanelMgr::Instance();
  if (curData->m_eType == ePVPTimetLimitType::Brawel) {
    hub.SetCurState(ePvpPanelState::TimeLimit_Brawl);
    BrawlMgr::Instance()->Show();
    // Init switches the page on again when the hub returns from the brawl.
    object()->SetActive(false);
  }
  if (curData->m_eType == ePVPTimetLimitType::Arena) {
    const auto& run = Player().RoleInfo->arenaInfo;
    // A run at step 2 or later goes straight in. At step 1, or with no run, the popup comes first
    // and the hub stays in the state of the timed mode page.
    const bool has_begun = run && run->step >= kHeroStep;
    if (has_begun) return ArenaMgr::Instance()->Show(ArenaRequests::kWithTicket);
    hub.SetCurState(ePvpPanelState::TimeLimit_Model);
    arenaConfirmPopup->Show();
  }
  if (curData->m_eType == ePVPTimetLimitType::Balance) {
    hub.SetCurState(ePvpPanelState::TimeLimit_Balance);
    BalanceGameMgr::Instance()->Show();
  }
}

void PVPTimeLimitCanvas::OnRuleClick() {
  if (curData) UI_CommonRulePanel::Instance()->Show(eRuleNoteModule(curData->m_uRuleId));
}

void PVPTimeLimitCanvas::OnShopClick() { ShopMgr::Instance()->ShowExchangeShop(eShopType::Balance); }

MEMBERS(PVPMatchCanvas, Component, OnFastMatchClick, OnMoreModelClick, OnRuleClick)
MEMBERS(PVPTimeLimitCanvas, Component, timeText, ruleText, bgImage, enterImage, leftBtnObj, rightBtnObj, curPageNum,
        isCheckDate, dataIdList, curData, arenaConfirmPopup, Init, UpdateContent, UpdateEnterBtn, CheckInOpen,
        OnPageClick, OnEnterClick, OnRuleClick, OnShopClick)
