/*
 * Shows the levels of the current weekday with their drops, and starts a fight when the player
 * holds a ticket. Init works out the day and fills the main list; the detail panel reuses the same
 * entry type for a chosen day, with a ticket count of 0. Weekdays run from 1 to 7 here, and 1 is
 * taken off wherever one becomes a row or list index.
 */
#include "features/pve/daily/daily_event_mgr.h"

#include "account/account_data.h"
#include "engine/style.h"
#include "features/pve/level_progress.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/daily_modes.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

namespace {

RowRef<DailyEventData> EventOfDay(uint32_t weekday) {
  // Weekday 1 is row 0. A weekday of 0 would wrap to the largest uint32_t.
  return DailyEventInfoStaticDataSingleton::Instance()->GetStaticData(weekday - 1);
}

void ShowLevelsOfDay(List<Live<DailyEventItem>>& entries, RowRef<DailyEventData> day, uint32_t tickets) {
  FillCells(entries, day ? day->m_LevelList.size() : 0,
            [&](DailyEventItem& entry, size_t i) { entry.Init(day->m_LevelList[i], int32_t(i), tickets); });
}

}  // namespace

void DailyEventItem::Init(uint32_t lvId, int32_t index, uint32_t havaItemCount) {
  // Entries without a cost text and button skip this, so costEnough stays at its default of false
  // and OnFightClick ends at the hint.
  if (costText && fightBtn) {
    costEnough = havaItemCount != 0;
    costText->SetColor(Style::ReadColor(costEnough ? "white" : "red"));
    SetUsable(fightBtn, costEnough);
  }
  ShowOne(titleObjList, size_t(index));
  levelData = LevelRow(lvId);
  SetText(nameText, levelData ? levelData->m_strName : "");
  List<uint32_t> items;
  // Items with a rate of 0 are left out of the preview. Without a drop row the list stays empty,
  // and the cells are still refreshed with it.
  if (auto drop = DropStaticDataSingleton::Instance()->GetStaticData(levelData ? levelData->m_uiDropSet : 0))
    for (const DropItemInfo& item : drop->m_ListItemInfo)
      if (item.m_uRate != 0) items.push_back(item.m_uId);
  ShowRewards(dropCells, RewardsOf(items));
}

void DailyEventItem::OnFightClick() {
  if (!costEnough) return ShowHint("InfiniteTicketNotEnough");
  if (levelData && CheckRoleLevel(levelData->m_uiOpenLv))
    PrepareFight({.level = levelData->m_uiID, .type = Protocol::InifiniteEvent});
}

void DailyEventCanvas::OnCheckAwardClick() { DailyEventMgr::Instance()->ShowDetailPanel(); }
void DailyEventCanvas::OnPanelTogClick(uint32_t weekday) { DailyEventMgr::Instance()->UpdateDetailPanel(weekday); }
void DailyEventCanvas::OnBackClick() { DailyEventMgr::Instance()->DestroyCanvas(); }

void DailyEventMgr::Awake() { SetInstance(this, false); }
void DailyEventMgr::DestroyCanvas() { rootCanvas.Close(); }

void DailyEventMgr::Show() {
  if (rootCanvas.Open(object())) Init();
}

void DailyEventMgr::Init() {
  rootCanvas->gameCommonUnit->UpdateData();
  // Moves the start of the week from Sunday, 0, to Monday, 1: Sunday gives 6 % 7 + 1 = 7, and
  // Saturday gives 12 % 7 + 1 = 6.
  curWeekDay = uint32_t(TimeMgr::Instance()->GetCurDateTime().DayOfWeek() + 6) % 7 + 1;
  auto today = EventOfDay(curWeekDay);
  auto first = today && !today->m_LevelList.empty() ? LevelRow(today->m_LevelList.front()) : nullptr;
  SetText(rootCanvas->mainNameText, today ? LanguageText(today->m_strName) : "");
  // One ticket count serves the whole list: that of the cost item of the day's first level, or 0
  // if there is no such level.
  ShowLevelsOfDay(rootCanvas->mainEventItemList, today, first ? Player().GetItemCount(first->m_uiCostItem) : 0);
  ShowOne(rootCanvas->mainDrawingObjList, curWeekDay - 1);
}

void DailyEventMgr::ShowDetailPanel() {
  SetShown(rootCanvas->detailPanelObj, true);
  rootCanvas->panelTogList[curWeekDay - 1]->SetOn(true);
  // Called directly, so the panel is filled even if setting the toggle raises no click.
  UpdateDetailPanel(curWeekDay);
}

void DailyEventMgr::UpdateDetailPanel(uint32_t id) {
  ShowLevelsOfDay(rootCanvas->panelEventDataList, EventOfDay(id), 0);
  ShowOne(rootCanvas->panelTitleList, id - 1);
  for (size_t i = 0; i < rootCanvas->togOffStateList.size(); ++i) SetShown(rootCanvas->togOffStateList[i], i != id - 1);
}

MEMBERS(DailyEventItem, Component, nameText, titleObjList, dropCells, costText, fightBtn, costEnough, levelData, Init,
        OnFightClick)
MEMBERS(DailyEventCanvas, Component, gameCommonUnit, mainNameText, mainEventItemList, panelEventDataList,
        detailPanelObj, mainDrawingObjList, togOffStateList, panelTitleList, panelTogList, OnCheckAwardClick,
        OnPanelTogClick, OnBackClick)
MEMBERS(DailyEventMgr, Component, rootCanvas, curWeekDay, Show, Init, ShowDetailPanel, UpdateDetailPanel, DestroyCanvas,
        Awake)
