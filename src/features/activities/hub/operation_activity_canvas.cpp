/*
 * Builds and runs the hub's folding list of tabs. Init puts the same Live handles into m_Cells and
 * into the manager's maps by group, so a tab that goes must leave both. A choice starts in Select
 * or at a header, unfolds a group through the manager and switches on one tab's toggle, whose
 * OnToggleValue passes type and event to ChooseActivity. Closing runs from OnCloseClick to the
 * manager's DestroyCanvas. The maps are cleared by the next Init and not by closing, so code that
 * may run between openings has to test the handles.
 */
#include "features/activities/hub/operation_activity_canvas.h"

#include "engine/scroll_view.h"
#include "engine/template.h"
#include "engine/toggle.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/events/newcomer_activity_mgr.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"

namespace {

OperationActivityMgr& Hub() { return *OperationActivityMgr::Instance(); }

}  // namespace

// A tab.

void OperationCell::SetCfg(RowRef<OperationActivityCfg> oc) {
  // Is and the searches by type or id read cfg without a test, so Init calls this before it stores
  // the cell in any list.
  cfg = oc;
  SetText(labelOnText, cfg->m_Name);
  SetText(labelOffText, cfg->m_Name);
  SetShown(newImage, cfg->m_Tag == 1);
  SetShown(m_ActivityText, cfg->m_Type == OperationActivityType::NewcomerWelfare);
}

// Once the countdown has run out, the tab stays for as long as NeedClose still finds a goal with a
// reward. ForceClose then destroys this very cell, so nothing may use its members after that call.
void OperationCell::Update() {
  if (!cfg || cfg->m_Type != OperationActivityType::NewcomerWelfare) return;
  const TimeMgr& time = *TimeMgr::Instance();
  if (const int64_t left = NewcomerActivityMgr::remainTimeSpan(); left > 0)
    SetText(m_ActivityText, time.ConvertOnlyLeftTime(time.GetCurDateTime() + double(left)));
  else if (Hub().NeedClose(cfg->m_Type, cfg->m_EventType, 0))
    Hub().ForceClose(cfg->m_Type, cfg->m_EventType);
}

void OperationCell::OnToggleValue(bool isOn) {
  SetShown(labelOnText, isOn);
  SetShown(labelOffText, !isOn);
  if (isOn) Hub().ChooseActivity(cfg->m_Type, cfg->m_EventType);
}

// ChooseActivity skips a type that equals m_Now, so a page that closed while m_Now still names it
// has to be reopened through OpenCanvasByID directly.
void OperationCell::OnClick() {
  if (cfg->m_Type == OperationActivityType::DailySign || cfg->m_Type == OperationActivityType::SevenWelfare)
    Hub().OpenCanvasByID(cfg->m_Type);
}

void OperationCell::SetRedState(bool isOn) { SetShown(redTip, isOn); }
// Asks for the dot's own state, so a tab in a folded group still counts towards its header's dot.
bool OperationCell::GetRedTipActive() const { return redTip->IsActiveSelf(); }

bool OperationCell::Is(OperationActivityType type, int32_t eventType) const {
  return cfg->m_Type == type && cfg->m_EventType == eventType;
}

// A header.

void OperationParentCell::SetMainListCfg(int32_t i) {
  m_FirstType = i;
  // Group 3, for example, takes its title from the text key SortActivity3.
  const std::string title = LanguageText("SortActivity" + std::to_string(i));
  SetText(labelOnText, title);
  SetText(labelOffText, title);
}

void OperationParentCell::OnToggleValue(bool isOn) { SetToggleValue(isOn); }
void OperationParentCell::SetRedState(bool isOn) { SetShown(m_ImageRedTip, isOn); }

void OperationParentCell::SetToggleValue(bool isOn) {
  SetShown(labelOnText, isOn);
  SetShown(labelOffText, !isOn);
  // Switching off arms m_bCanClick and switching on disarms it, while the exchange yields the
  // earlier value. An armed header that goes on therefore passes once; a repeated "on", or one
  // that Select has disarmed beforehand, just sets the labels.
  if (!std::exchange(m_bCanClick, !isOn) || !isOn) return;
  // Unfolding must come first: SetFirstCell ignores its argument and takes the first tab that is
  // shown.
  Hub().SetGameObjectListActive(m_FirstType);
  Hub().SetFirstCell(m_FirstType);
}

// The screen.

void OperationActivityCanvas::Awake() { Init(); }
void OperationActivityCanvas::Start() { gameCommonUnit->UpdateData(); }

void OperationActivityCanvas::Init() {
  OperationActivityMgr& hub = Hub();
  hub.ClearActivityDataList();
  const OperationActivityStaticDataSingleton& table = *OperationActivityStaticDataSingleton::Instance();
  // Groups count from 1 without gaps: a list of three entries gives groups 1, 2 and 3.
  for (int32_t group = 1; group <= std::ssize(table.GetActivityCfgsDataList()); ++group) {
    auto header = Copy(*m_ToggleObjParent, m_TopToBottomParent)->Get<OperationParentCell>();
    header->SetMainListCfg(group);
    // Registered even if no tab follows. Such a group is in ActivityDataListParent but not in
    // ActivityDataList, which SetGameObjectListActive allows for.
    hub.AddActivityDataListParent(group, header);
    for (RowRef<OperationActivityCfg> row : table.GetMeetActivity(group)) {
      if (hub.NeedClose(row->m_Type, row->m_EventType, row->m_OpenTotalRecharge)) continue;
      auto cell = Copy(*m_ToggleObj, m_ToggleObj->parent())->Get<OperationCell>();
      cell->SetCfg(row);
      m_Cells.push_back(cell.get());
      hub.AddActivityDataList(group, cell);
      SetShown(header.get(), true);
    }
  }
}

// Unfolds the group, marks its header without letting it choose a tab, and then switches on the
// wanted tab, which opens the panel. A null cell closes the hub.
void OperationActivityCanvas::Select(OperationCell* cell) {
  if (!cell) return OnCloseClick();
  Hub().SetGameObjectListActive(cell->cfg->m_FirstType);
  Hub().SetActivityDataListParentisOn(cell->cfg->m_FirstType, true);
  cell->toggle->SetOn(true);
}

void OperationActivityCanvas::SetOpenCell(OperationActivityType type) {
  // Several tabs can share a type and differ by event; the first in list order wins.
  const auto cell = std::ranges::find(m_Cells, type, [](auto& cell) { return cell->cfg->m_Type; });
  Select(cell == m_Cells.end() ? nullptr : cell->get());
}

void OperationActivityCanvas::SetOpenCell(int32_t id) {
  const auto cell = std::ranges::find(m_Cells, id, [](auto& cell) { return cell->cfg->id; });
  Select(cell == m_Cells.end() ? nullptr : cell->get());
}

// Removes the matching tabs from the screen, from m_Cells and from the group lists. Destroyed
// cells are recognised by their handles turning null, so both lists can be swept with the same
// test.
void OperationActivityCanvas::ForceClose(OperationActivityType type, int32_t eventType) {
  OperationActivityMgr& hub = Hub();
  const auto is_closed = [](const Live<OperationCell>& cell) { return !cell; };
  for (const auto& cell : m_Cells)
    if (cell->Is(type, eventType)) {
      SetShown(cell, false);
      Destroy(cell->object());
    }
  if (std::erase_if(m_Cells, is_closed) == 0) return;
  for (auto& [group, cells] : hub.ActivityDataList) {
    std::erase_if(cells, is_closed);
    // A group that has lost its last tab keeps an empty list, and its header is hidden.
    SetShown(hub.ActivityDataListParent[group], !cells.empty());
  }
  // This reads every listed cell without a test, so it has to follow the sweep.
  UpdateShowParentHit();
  // If the closed tab was the current one, the first remaining tab takes over; with none left,
  // Select closes the hub.
  if (hub.nowType() == type && hub.nowEvent() == eventType) Select(m_Cells.empty() ? nullptr : m_Cells[0].get());
}

void OperationActivityCanvas::OnCloseClick() {
  // With m_Cells empty, a ForceClose that arrives during the close finds nothing to erase and
  // returns.
  m_Cells.clear();
  Hub().DestroyCanvas();
}

void OperationActivityCanvas::ShowHit(OperationActivityType type, bool isShow, int32_t eventType) {
  for (const auto& cell : m_Cells)
    if (cell->Is(type, eventType)) cell->SetRedState(isShow);
  UpdateShowParentHit();
}

void OperationActivityCanvas::UpdateShowParentHit() {
  for (const auto& [group, cells] : Hub().ActivityDataList)
    Hub().ActivityDataListParent[group]->SetRedState(
        std::ranges::any_of(cells, [](auto& cell) { return cell->GetRedTipActive(); }));
}

// None for an empty list. Show passes it on to SetOpenCell, which finds no tab and closes the hub.
OperationActivityType OperationActivityCanvas::GetFirst() const {
  return m_Cells.empty() ? OperationActivityType::None : m_Cells[0]->cfg->m_Type;
}

OperationCell* OperationActivityCanvas::GetCurrentParentFirst() const {
  const auto cell = std::ranges::find_if(m_Cells, [](auto& cell) { return cell->object()->IsActiveSelf(); });
  return cell == m_Cells.end() ? nullptr : cell->get();
}

List<Live<OperationCell>> OperationActivityCanvas::GetCells() const { return m_Cells; }
// The position is 1 at the top, so one step from there leads to 0.9.
void OperationActivityCanvas::MoveDown() { rect->SetVerticalPosition(rect->NormalizedPosition().y - 0.1f); }
void OperationActivityCanvas::TestOnClick() { MultipleTeamCtrl::Instance()->Show(); }

// The manager's operations on the list.

void OperationActivityMgr::ClearActivityDataList() {
  ActivityDataList.clear();
  ActivityDataListParent.clear();
}

void OperationActivityMgr::AddActivityDataList(int32_t type, OperationCell* go) {
  ActivityDataList[type].push_back(go);
}

void OperationActivityMgr::AddActivityDataListParent(int32_t type, OperationParentCell* cell) {
  ActivityDataListParent[type] = cell;
}

void OperationActivityMgr::SetGameObjectListActive(int32_t type) {
  if (!m_RootCanvas) return;
  // Headers are sorted even for a group without tabs; its missing list then leaves the other tabs
  // and the scroll position alone.
  SortParent(type);
  if (!ActivityDataList.contains(type)) return;
  SetActive(type);
  m_RootCanvas->rect->SetVerticalPosition(1);
}

void OperationActivityMgr::SetActive(int32_t type) {
  for (const auto& [group, cells] : ActivityDataList)
    for (const auto& cell : cells) {
      SetShown(cell, group == type);  // first: a tab that shows may refuse to go off
      if (group != type) cell->toggle->SetOn(false);
    }
}

void OperationActivityMgr::SetActivityDataListParentisOn(int32_t type, bool isOn) {
  const auto header = ActivityDataListParent.find(type);
  if (header == ActivityDataListParent.end()) return;
  // Must be set before the toggle changes. Otherwise SetToggleValue would choose the group's first
  // tab, and its panel would open before the one that Select wants.
  header->second->m_bCanClick = !isOn;
  header->second->toggle->SetOn(isOn);
  // A covered screen's toggles don't switch each other off.
  for (const auto& [group, other] : ActivityDataListParent)
    if (isOn && group != type) other->toggle->SetOn(false);
}

void OperationActivityMgr::SetFirstCell(int32_t) {
  if (OperationCell* first = m_RootCanvas->GetCurrentParentFirst()) first->toggle->SetOn(true);
}

// With four groups and type 2, headers 1 and 2 go to the upper area and 3 and 4 to the lower one.
void OperationActivityMgr::SortParent(int32_t type) {
  for (const auto& [group, header] : ActivityDataListParent) {
    header->object()->SetParent(group <= type ? m_RootCanvas->m_TopToBottomParent : m_RootCanvas->m_BottomToTopParent);
    // The map runs in ascending order, so putting each header last in turn keeps both areas sorted
    // whatever they held. Going from group 3 to 1, the lower area receives 2 and 3, and then 4
    // moves behind them.
    header->object()->SetAsLastSibling();
  }
}

int32_t OperationActivityMgr::GetActiveCount() const {
  // The entries may belong to a screen that is already closed, hence the test of the handle before
  // its object is asked.
  const auto is_shown = [](auto& entry) { return entry.second && entry.second->object()->IsActiveSelf(); };
  return int32_t(std::ranges::count_if(ActivityDataListParent, is_shown)) + getDataActiveCount();
}

int32_t OperationActivityMgr::getDataActiveCount() const {
  int32_t count = 0;
  for (const auto& [group, cells] : ActivityDataList)
    for (const auto& cell : cells) count += cell && cell->object()->IsActiveSelf();
  return count;
}

MEMBERS(OperationCell, Component, cfg, toggle, labelOnText, labelOffText, m_ActivityText, redTip, newImage, SetCfg,
        OnToggleValue, OnClick, SetRedState, GetRedTipActive)
MEMBERS(OperationParentCell, Component, toggle, labelOnText, labelOffText, m_ImageRedTip, m_FirstType, m_bCanClick,
        SetMainListCfg, OnToggleValue, SetToggleValue, SetRedState)
MEMBERS(OperationActivityCanvas, Component, m_Cells, m_PanelObj, m_ToggleObj, m_ToggleObjParent, m_TopToBottomParent,
        m_BottomToTopParent, rect, gameCommonUnit, Init, (SetOpenCell, void(OperationActivityType)), ForceClose,
        OnCloseClick, ShowHit, UpdateShowParentHit, GetFirst, GetCurrentParentFirst, GetCells, MoveDown, TestOnClick)
