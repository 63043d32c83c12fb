/*
 * Runs the returning player's programme from the lobby. The start time is worked out from two
 * account statistics, and every frame compares it with the programme's length to show or hide the
 * button, update the time left or close the screen. A tab's toggle reports to the manager, which
 * closes the activity chosen before and opens the new one, through that activity's own manager,
 * inside the screen's panel area. The start time and the red dots are worked out again when the
 * account's statistics change or the account is renewed.
 */
#include "features/activities/returning/reback_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "engine/preferences.h"
#include "engine/toggle.h"
#include "features/activities/activity_rules.h"
#include "features/activities/returning/new_system_mgr.h"
#include "features/activities/returning/questionnaire_mgr.h"
#include "features/activities/returning/reback_rewards.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr int64_t kSecondsADay = 24 * 60 * 60;
constexpr const char* kStartKey = "RebackActivityStart";

struct TabWays {
  void (*open)(Object* area);
  void (*close)();
};

// The lambdas capture nothing, so they convert to plain function pointers. They look up the
// manager when called, not when the table is built.
template <class Panel>
constexpr TabWays kTab = {[](Object* area) { Panel::Instance()->Show(area); },
                          [] { Panel::Instance()->DestroyCanvas(); }};

const TabWays* WaysOf(RebackActivityType type) {
  using enum RebackActivityType;
  static const std::map<RebackActivityType, TabWays> ways = {{AccumulateLogin, kTab<AccumulateLoginMgr>},
                                                             {RebackMission, kTab<RebackMissionMgr>},
                                                             {NewSystem, kTab<NewSystemMgr>},
                                                             {Questionnaire, kTab<QuestionnaireMgr>}};
  // A type without an entry gives null, and both callers then do nothing.
  const auto found = ways.find(type);
  return found == ways.end() ? nullptr : &found->second;
}

uint32_t ProgrammeDays() { return RebackInfoStaticDataSingleton::Instance()->GetRebackActivityMaxLeftDays(); }

}  // namespace

void RebackCell::ConfigCell(const RebackInfoStaticData& rebackInfoData) {
  // Both labels get the same title, because OnToggleValue shows one of them at a time.
  SetText(labelOnText, rebackInfoData.m_strTitleLan);
  SetText(labelOffText, rebackInfoData.m_strTitleLan);
  m_RebackActivityType = rebackInfoData.m_Type;
}

void RebackCell::OnToggleValue(bool isOn) {
  SetShown(labelOnText, isOn);
  SetShown(labelOffText, !isOn);
  // The tab being switched off does nothing here; ChooseActivity closes its activity when the new
  // one is chosen.
  if (isOn) RebackMgr::Instance()->ChooseActivity(m_RebackActivityType);
}

void RebackCanvas::FillTabs() {
  gameCommonUnit->UpdateData();
  const auto activities = RebackInfoStaticDataSingleton::Instance()->GetRebackActivities();
  FillCells(m_Cells, activities.size(), [&](RebackCell& cell, size_t i) { cell.ConfigCell(*activities[i]); });
  // Goes through the toggle, not straight to ChooseActivity, so that the first tab also looks
  // chosen. With no activities there is no cell to switch on.
  if (!activities.empty()) m_Cells[0]->toggle->SetOn(true);
}

void RebackCanvas::CloseCanvas() { RebackMgr::Instance()->DestroyCanvas(); }

void RebackCanvas::ShowHint(RebackActivityType type, bool isShow) {
  for (const auto& cell : m_Cells)
    if (cell->m_RebackActivityType == type) SetShown(cell->hintObj, isShow);
}

void RebackMgr::Awake() {
  SetInstance(this, false);
  InitTimeData();
  CheckHint();
  // Takes any arguments, so that one lambda serves both events.
  const auto look_again = [this](auto...) {
    InitTimeData();
    CheckHint();
  };
  AccountChanged().statistic.Add(this, look_again);
  AccountChanged().renewed.Add(this, look_again);
}

void RebackMgr::Show() {
  // A screen that is already open is only raised: its tabs aren't filled again, and the chosen one
  // stays.
  if (m_RootCanvas.Raise() || !m_RootCanvas.Open(nullptr)) return;
  m_RootCanvas->FillTabs();
  // Must follow FillTabs: ShowHint finds a tab by its activity type, which ConfigCell has only
  // just set.
  CheckHint();
}

void RebackMgr::DestroyCanvas() {
  // Update calls this on every frame without a running programme, so it has to end at once when
  // the screen is closed.
  if (!m_RootCanvas) return;
  CloseCanvasByActivity(m_Now);  // while its screen is still there to be taken off the stack
  m_RootCanvas.Close();
}

void RebackMgr::ChooseActivity(RebackActivityType m_Type) {
  // m_Now outlives the screen, so the first choice after reopening may close an activity that is
  // closed already. Choosing the current one again opens it without closing it first.
  if (m_Type != m_Now) CloseCanvasByActivity(m_Now);
  OpenCanvasByActivity(m_Type);
}

void RebackMgr::OpenCanvasByActivity(RebackActivityType m_Type) {
  // Set before the activity opens, since DestroyCanvas relies on it to know which one to close.
  m_Now = m_Type;
  if (const TabWays* ways = WaysOf(m_Type); ways && m_RootCanvas) ways->open(m_RootCanvas->m_PanelObj);
}

void RebackMgr::CloseCanvasByActivity(RebackActivityType m_Type) {
  if (const TabWays* ways = WaysOf(m_Type)) ways->close();
}

int32_t RebackMgr::GetTotalLoginDays() { return Player().GetDBStaticValue(Protocol::RebackTotalLoginCount); }

// The last login day that was counted, moved back to the first.
void RebackMgr::InitTimeData() {
  const int64_t last = Player().GetDBStaticValue(Protocol::RebackTotalLoginTime);
  // With 3 counted days, the start is 2 days before the last one. A result below zero becomes 0,
  // which Update takes as no programme.
  m_RebackActivStartTime = std::max<int64_t>(last - (int64_t(GetTotalLoginDays()) - 1) * kSecondsADay, 0);
}

int64_t RebackMgr::RebackActivStartTime() const { return m_RebackActivStartTime; }

int64_t RebackMgr::RemainTimeSpan(int64_t beginTime, uint32_t sumDays) {
  const TimeMgr& time = *TimeMgr::Instance();
  // A programme of 14 days that began 10 days ago has 4 days left, or 345,600 seconds.
  return time.ConvertToDateTime(uint64_t(beginTime)).AddDays(sumDays) - time.GetCurDateTime();
}

int32_t RebackMgr::RemainTime(int64_t beginTime, uint32_t sumDays) {
  return BegunDays(RemainTimeSpan(beginTime, sumDays));
}

void RebackMgr::SaveRebackActivStartTime() {
  Preferences().SetText(kStartKey, std::to_string(m_RebackActivStartTime));
  Preferences().Save();
}

void RebackMgr::DeleteRebackActivStartTime() {
  if (!Preferences().Has(kStartKey)) return;
  Preferences().Delete(kStartKey);
  Preferences().Save();
}

void RebackMgr::Update() {
  // A start of 0 leaves no time, which hides the button and closes the screen, just as when the
  // programme runs out while the player is looking at it.
  const int64_t left = m_RebackActivStartTime == 0 ? 0 : RemainTimeSpan(m_RebackActivStartTime, ProgrammeDays());
  SetShown(m_RebackButton, left > 0);
  if (left <= 0) return DestroyCanvas();
  const TimeMgr& time = *TimeMgr::Instance();
  if (m_RootCanvas)
    SetText(m_RootCanvas->m_TitleText, time.ConvertRichLeftTime(time.GetCurDateTime() + double(left), "剩余时间：{0}天",
                                                                "剩余时间：{0}小时", "剩余时间：{0}分钟"));
}

void RebackMgr::CheckHint() {
  const bool has_login = AccumulateLoginMgr::HasReward(), has_mission = RebackMissionMgr::HasReward();
  // The lobby's dot is set even while the screen is closed; the tabs' dots exist only with it. The
  // other two activities have no part in either.
  SetShown(m_HintObj, has_login || has_mission);
  if (!m_RootCanvas) return;
  m_RootCanvas->ShowHint(RebackActivityType::AccumulateLogin, has_login);
  m_RootCanvas->ShowHint(RebackActivityType::RebackMission, has_mission);
}

MEMBERS(RebackCell, Component, toggle, labelOnText, labelOffText, hintObj, m_RebackActivityType, OnToggleValue,
        ConfigCell)
MEMBERS(RebackCanvas, Component, gameCommonUnit, m_TitleText, m_PanelObj, m_Cells, CloseCanvas)
MEMBERS(RebackMgr, Component, m_RebackButton, m_HintObj, m_RootCanvas, m_Now, m_RebackActivStartTime, Show,
        DestroyCanvas, ChooseActivity, OpenCanvasByActivity, CloseCanvasByActivity, GetTotalLoginDays, RemainTime,
        RemainTimeSpan, InitTimeData, RebackActivStartTime, SaveRebackActivStartTime, DeleteRebackActivStartTime,
        CheckHint)
