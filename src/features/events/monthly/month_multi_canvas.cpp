/*
 * Fills the monthly events' page and passes its buttons on to the manager and the server requests.
 * ChooseActivity loads an event's sheets, RefreshTitle picks the first one, and RefreshDetail
 * loads the entries of the picked sheet; the order matters, as each step reads what the one before
 * it stored. The two scroll lists call back with an index into sheets and details, so those lists
 * must be replaced together with the list sizes. Claims and reminders are only requested here, and
 * the cells show the outcome when they are next refreshed.
 */
#include "features/events/monthly/month_multi_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/event_requests.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/events/event_widgets.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/power_offer.h"
#include "tables/activities.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/lists/scroll_list.h"

namespace {

constexpr int kNotInTimeHint = 99, kSheetCompleteHint = 100;

}  // namespace

void MonthTitleCell::RefreshCell(RowRef<MonthMultiSheetCfg> sheet) {
  m_SheetCfg = sheet;
  SetText(m_TitleText, LanguageText(sheet->m_LanTitle));
  SetShown(m_ChooseImage, sheet->m_Id == MonthMultiMgr::Instance()->GetChooseID());
  SetShown(m_RedTip, MonthMultiMgr::CheckRemind(sheet));
}

// Goes through the manager rather than marking itself, since the cell that was chosen before has
// to be redrawn too.
void MonthTitleCell::HandleGoto() { MonthMultiMgr::Instance()->SetChooseId(m_SheetCfg->m_Id); }

void MonthMultiCellStatistic::SetRechareInfo(RowRef<MonthMultiDetailCfg> detail) {
  m_Cfg = detail;
  ShowRewards(M_AchieveItems, RewardsOfSet(detail->m_GiftItemSet));
  SetText(m_BriefText, LanguageText(detail->m_BriefText, MonthMultiMgr::GetRechargeNum(detail)));
  const bool can_claim = MonthMultiMgr::IsCanGetReward(detail), is_claimed = MonthMultiMgr::IsGetAchieveReward(detail);
  // A reward that can be claimed takes precedence over one already claimed; the last text is for a
  // goal not yet reached. Only the first state leaves the button usable.
  SetText(m_BtnText, LanguageText(can_claim ? "ClientLang_102" : is_claimed ? "ClientLang_101" : "ClientLang_95"));
  SetUsable(m_RewardBtn, can_claim);
  SetShown(m_CompleteObj, is_claimed);
}

void MonthMultiCellStatistic::HandleGetReward() { EventRequests::ReqGetReward(m_Cfg); }

void MonthMultiCellRecharge::SetRechareInfo(RowRef<MonthMultiDetailCfg> detail) {
  m_Cfg = detail;
  RefreshCharge();
  ShowRewards(M_AchieveItems, RewardsOfSet(detail->m_GiftItemSet));
  RefreshBtn();
}

// Shows what the player holds against each price, with the held count in red when it falls short:
// 3 held of 10 gives "3/10" with a red 3, and 12 held gives a plain "12/10". A price set without a
// row leaves no cells.
void MonthMultiCellRecharge::RefreshCharge() {
  const RewardList prices = RewardsOfSet(m_Cfg->m_NeedItemSet);
  FillCells(m_NeedItems, prices.size(), [&](UI_ItemLobbyShowNew& cell, size_t i) {
    const int64_t held = Player().GetItemIncludeMoneyCount(prices[i].m_uId);
    // Only a count below the price is narrowed to 32 bits; a larger one is printed at its full
    // width.
    const std::string count = held < prices[i].m_uCount ? InRed(uint32_t(held)) : std::to_string(held);
    cell.Init(prices[i].m_uId, Format("{0}/{1}", count, prices[i].m_uCount), "");
  });
}

// A complete exchange hides its button and shows the mark instead. One that is incomplete but
// can't be made now keeps the button visible and unusable.
void MonthMultiCellRecharge::RefreshBtn() {
  const bool is_complete = MonthMultiMgr::IsComplete(m_Cfg);
  SetShown(m_RemindImage, MonthMultiMgr::IsRemind(m_Cfg));
  SetText(m_BriefText, FixedText("兑换限制次数{0}/{1}", MonthMultiMgr::GetRechargeNum(m_Cfg), m_Cfg->m_ExchargeNum));
  SetUsable(m_RechargeBtn, MonthMultiMgr::IsCanRecharge(m_Cfg));
  SetShown(m_RechargeBtn, !is_complete);
  SetShown(m_CompleteObj, is_complete);
}

// Asks for the opposite of the present setting, so the one button switches the reminder on and
// off.
void MonthMultiCellRecharge::HandleRemind() { EventRequests::ReqRemindMsg(m_Cfg, !MonthMultiMgr::IsRemind(m_Cfg)); }
void MonthMultiCellRecharge::HandeGetReward() { EventRequests::ReqGetReward(m_Cfg); }

void MonthMultiCellLevel::SetRechareInfo(RowRef<MonthMultiDetailCfg> detail) {
  m_Cfg = detail;
  ShowEventPicture(m_MonthImage, "MonthMulitActivityPic", detail->m_PicNormal);
  SetText(m_BriefText, LanguageText(detail->m_BriefText, MonthMultiMgr::GetRechargeNum(detail)));
  SetUsable(m_LevelBtn, MonthMultiMgr::IsCanChallenge(detail));
  SetShown(m_CompleteObj, MonthMultiMgr::IsComplete(detail));
}

void MonthMultiCellLevel::EnterLevel() { MonthMultiMgr::Instance()->ShowLevelCanvas(m_Cfg); }

void MonthContentCell::RefreshCell(RowRef<MonthMultiDetailCfg> detail) {
  // Each of the three cells is shown or hidden on every call, because a list cell may have held an
  // entry of another type before. Only the fitting one is filled, as the others would read columns
  // meant for a different type.
  auto show_if = [detail](auto& cell, MonthMultDetailTypeEnum type) {
    SetShown(cell, detail->m_Type == type);
    if (detail->m_Type == type) cell->SetRechareInfo(detail);
  };
  show_if(statisticCell, MonthMultDetailTypeEnum::Achieve);
  show_if(rechargeCell, MonthMultDetailTypeEnum::Charge);
  show_if(levelCell, MonthMultDetailTypeEnum::Level);
}

// Loads another event into the page. An event without a tab row keeps the previous picture and
// title but still gets its own sheets.
void CanvasMonthMulti::ChooseActivity(int32_t eventType) {
  m_EventType = eventType;
  if (auto tab = OperationActivityStaticDataSingleton::Instance()->GetOperationCfg(
          OperationActivityType::MonthMultiActivity, eventType, false)) {
    ShowEventPicture(m_TitleImage, "MonthMultiActivity", tab->langShow);
    const std::string title = LanguageText(tab->m_LangTitle);
    // Falls back to the text key itself when the language table gives an empty title.
    SetText(m_LanTitle, title.empty() ? tab->m_LangTitle : title);
  }
  sheets = MonthMultiStaticDataSingleton::Instance()->GetSheets(uint32_t(eventType));
  RefreshTitle();
  RefreshDetail();
}

void CanvasMonthMulti::RefreshTitle() {
  // Set before the list is sized, so that the choice is in place when the cells are filled. With
  // no sheets it is 0.
  m_ChooseTitleId = sheets.empty() ? 0 : sheets.front()->m_Id;
  m_TitleScrollList->SetSize(uint32_t(sheets.size()),
                             [this](Object* cell, int32_t index) { HandleTitle(cell, index); });
}

void CanvasMonthMulti::RefreshDetail() {
  const MonthMultiStaticDataSingleton& tables = *MonthMultiStaticDataSingleton::Instance();
  // If the id has no sheet, the texts and the background stay as they were, while the list of
  // entries is still replaced.
  if (auto sheet = tables.GetSheetById(m_ChooseTitleId)) {
    SetText(m_TimeText, LanguageText(sheet->m_LanTime));
    SetText(m_BriefText, LanguageText(sheet->m_LanTask));
    ShowEventPicture(m_BgBriefImage, "MonthMultiActivity", sheet->m_StrBg);
  }
  details = tables.GetDetails(m_ChooseTitleId);
  m_DetailScrollList->SetSize(uint32_t(details.size()),
                              [this](Object* cell, int32_t index) { HandleContent(cell, index); });
}

// Changes the sheet only if it may be entered; each refusal leaves the current choice and both
// lists untouched. The order of the tests decides which hint appears: first the unfinished sheet
// before it, then the dates, then completion.
void CanvasMonthMulti::SetChooseId(uint32_t sheetId) {
  const MonthMultiStaticDataSingleton& tables = *MonthMultiStaticDataSingleton::Instance();
  auto sheet = tables.GetSheetById(sheetId);
  if (!sheet) return;
  HintMgr& hints = *HintMgr::Instance();
  // Only sheets of this type depend on a previous sheet and on their dates; others go straight to
  // the test for completion.
  if (sheet->m_Type == MonthSheetType::NotCanEnter) {
    if (auto before = tables.GetSheetById(sheet->m_SheetPreId); !MonthMultiMgr::IsActivityComplete(before))
      return hints.ShowDebug(LanguageText("Activity001", LanguageText(before->m_LanTitle)));
    if (!MonthMultiMgr::IsActivityInTime(sheet)) return hints.ShowClientLangDebug(kNotInTimeHint);
  }
  if (MonthMultiMgr::IsActivityComplete(sheet)) return hints.ShowClientLangDebug(kSheetCompleteHint);
  m_ChooseTitleId = sheetId;
  // Redraws the titles to move the chosen mark. The sheets themselves are the same, so the list
  // keeps its size, while the entries belong to another sheet and are loaded anew.
  m_TitleScrollList->RefreshAll();
  RefreshDetail();
}

// Redraws both lists from the rows already held, so a sheet completed in the meantime keeps its
// title until the event is chosen again. The tables are asked afresh only to find out whether any
// sheet is left.
void CanvasMonthMulti::RefreshDetailPanel() {
  m_TitleScrollList->RefreshAll();
  m_DetailScrollList->RefreshAll();
  if (MonthMultiStaticDataSingleton::Instance()->GetSheets(uint32_t(m_EventType)).empty())
    OperationActivityMgr::Instance()->ForceClose(OperationActivityType::MonthMultiActivity, m_EventType);
}

void CanvasMonthMulti::HandleTitle(Object* cell, int32_t index) {
  cell->Get<MonthTitleCell>()->RefreshCell(sheets[size_t(index)]);
}

void CanvasMonthMulti::HandleContent(Object* cell, int32_t index) {
  cell->Get<MonthContentCell>()->RefreshCell(details[size_t(index)]);
}

MEMBERS(MonthTitleCell, Component, m_SheetCfg, m_ChooseImage, m_RedTip, m_TitleText, RefreshCell, HandleGoto)
MEMBERS(MonthMultiCellStatistic, Component, m_Cfg, M_AchieveItems, m_BriefText, m_BtnText, m_RewardBtn, m_CompleteObj,
        SetRechareInfo, HandleGetReward)
MEMBERS(MonthMultiCellRecharge, Component, m_Cfg, m_NeedItems, M_AchieveItems, m_BriefText, m_RechargeBtn,
        m_RemindImage, m_CompleteObj, SetRechareInfo, RefreshCharge, RefreshBtn, HandleRemind, HandeGetReward)
MEMBERS(MonthMultiCellLevel, Component, m_Cfg, m_MonthImage, m_BriefText, m_LevelBtn, m_CompleteObj, SetRechareInfo,
        EnterLevel)
MEMBERS(MonthContentCell, Component, statisticCell, rechargeCell, levelCell, RefreshCell)
MEMBERS(CanvasMonthMulti, Component, m_TitleScrollList, m_DetailScrollList, m_TitleImage, m_BgBriefImage, m_LanTitle,
        m_TimeText, m_BriefText, m_EventType, m_ChooseTitleId, sheets, details, ChooseActivity, RefreshTitle,
        RefreshDetail, SetChooseId, RefreshDetailPanel, HandleTitle, HandleContent)
