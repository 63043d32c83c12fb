/*
 * Decides which activities are listed, switches between their panels and keeps their red dots up
 * to date. A chosen tab arrives in ChooseActivity, which closes the panel of m_Now, opens the new
 * one through the table in WaysOf and then passes on the event. m_Now and m_NowEvent name the
 * current choice, and closing a panel resets m_Now to None. Hint managers are created in Awake,
 * before the clock and the account's change notices start to use them. Most operations on the
 * screen do nothing while m_RootCanvas is empty.
 */
#include "features/activities/hub/operation_activity_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/requests/login_requests.h"
#include "engine/canvas.h"
#include "features/activities/hints/event_hints.h"
#include "features/activities/hints/reward_hints.h"
#include "features/activities/hints/timed_hints.h"
#include "features/activities/hub/notice_panels.h"
#include "features/activities/hub/operation_activity_canvas.h"
#include "features/activities/returning/reback_activity_mgr.h"
#include "features/activities/rewards/get_stamina_panel.h"
#include "features/activities/rewards/lvl_awards_panel.h"
#include "features/activities/rewards/scroll_jigsaw_panel.h"
#include "features/activities/rewards/start_server_welfare_panel.h"
#include "features/activities/sign_ins/daily_logon_mgr.h"
#include "features/activities/sign_ins/daily_sign_panel.h"
#include "features/activities/sign_ins/month_sign_mgr.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "features/events/newcomer_activity_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/activity.h"
#include "net/protocol/statistics.h"
#include "tables/event_actions.h"
#include "tables/month_events.h"
#include "tables/newcomer_welfare.h"
#include "tables/notices.h"
#include "tables/quiz.h"
#include "ui/fill.h"
#include "ui/web/uni_web_mgr.h"

namespace {

// Midnight is found by this clock, so the daily refresh can come up to about ten seconds late.
constexpr float kHubClockSeconds = 10;

// How the hub enters and leaves an activity. Panels are components of its panel area.
struct PanelWays {
  // Both functions get the area from sonRoot, so they may be called only while the hub's screen
  // exists.
  void (*open)(Object& area);
  void (*close)(Object& area);
};

template <class Panel>
void ClosePanel(Object& area) {
  area.Get<Panel>()->DestroyCanvas();
}

template <class Panel>
constexpr PanelWays kPlainPanel = {[](Object& area) { area.Get<Panel>()->Show(); }, ClosePanel<Panel>};

void OpenJigsaw(Object& area) {
  const ScrollJigsawHintMgr& hint = *ScrollJigsawHintMgr::Instance();
  // Without a jigsaw the area stays empty, although m_Now already names this activity.
  if (hint.isJigsawHave) area.Get<ScrollJigsawPanel>()->Show(hint.jigsawInfo);
}

void OpenRecall(Object& area) {
  constexpr int32_t kActivePlayer = 1, kReturningPlayer = 2;
  auto recall = area.Get<RebackActivityMgr>();
  recall->Show();
  // The panel is shown for any value. A 2 adds the returning player's page, a 1 sends the request
  // for the code, and other values add nothing.
  const int32_t side = Player().GetDBStaticValue(Protocol::RebackInfo);
  if (side == kReturningPlayer) recall->ShowInActivityPlayerPanel();
  if (side == kActivePlayer) LoginRequests::RebackCodeReq();
}

void CloseWebPage(Object&) {
  // There may be no page to close: opening WebFAQ shows nothing by itself, and ShowWebPage can
  // decline.
  if (const auto& page = UniWebMgr::Instance()->rootCanvas) page->ClosePopup();
}

// Null for None and for types without an entry, which callers take as nothing to open or close.
// The table is static, so the returned pointer stays valid.
const PanelWays* WaysOf(OperationActivityType type) {
  using enum OperationActivityType;
  // WebFAQ has an empty way in because its page depends on the event, which these functions don't
  // receive; ChooseActivity calls ShowWebPage afterwards.
  static const std::map<OperationActivityType, PanelWays> ways = {
      {GetStamina, kPlainPanel<GetStaminaPanel>},
      {StartServerWelfare, kPlainPanel<StartServerWelfarePanel>},
      {ScrollJigsaw, {OpenJigsaw, ClosePanel<ScrollJigsawPanel>}},
      {DailySign,
       {[](Object& area) { area.Get<MonthSignMgr>()->Show(); },
        [](Object& area) { area.Get<MonthSignMgr>()->DestoryCanvas(); }}},
      {SevenWelfare,
       {[](Object&) { DailySignPanel::Instance()->Show(OperationActivityMgr::Instance()->isAuto); },
        [](Object&) { DailySignPanel::Instance()->DestroyCanvas(); }}},
      {LimitActivity, kPlainPanel<AdvActivityMgr>},
      {LoginReward, kPlainPanel<DailyLogonMgr>},
      {LevelReward, kPlainPanel<LvlAwardsPanel>},
      {WebFAQ, {[](Object&) {}, CloseWebPage}},
      {NewcomerWelfare,
       {[](Object& area) { NewcomerActivityMgr::Instance()->Show(&area); },
        [](Object&) { NewcomerActivityMgr::Instance()->DestroyCanvas(); }}},
      {FamilyActivity, kPlainPanel<FamilyActivityMgr>},
      {LimitedNotice, {OpenRecall, ClosePanel<RebackActivityMgr>}},
      {MonthMultiActivity,
       {[](Object&) { MonthMultiMgr::Instance()->Show(); },
        [](Object&) { MonthMultiMgr::Instance()->DestroyCanvas(); }}},
  };
  const auto found = ways.find(type);
  return found == ways.end() ? nullptr : &found->second;
}

// With five question sets the quiz is over at award step 5. At step 3 it also counts as over when
// the player can't answer today.
bool IsQuizOver() {
  const auto sets = std::ssize(QuestionSetStaticDataSingleton::Instance()->m_ListStaticData);
  return Player().GetDBStaticValue(Protocol::QuestionAwardStep) >= sets || !Player().canAnswerToday;
}

}  // namespace

void OperationActivityMgr::Awake() {
  SetInstance(this, false);
  m_Hints = {StaminaHintMgr::CreateInstance(),       ServerWelfareHintMgr::CreateInstance(),
             ScrollJigsawHintMgr::CreateInstance(),  MonthSignHintMgr::CreateInstance(),
             DailySignHintMgr::CreateInstance(),     LoginRewardHintMgr::CreateInstance(),
             MidAutumnHintMgr::CreateInstance(),     LevelRewardHintMgr::CreateInstance(),
             NewPlayerCostHintMgr::CreateInstance(), FamilyHintMgr::CreateInstance(),
             LimitedNoticeHintMgr::CreateInstance(), MonthMultiHintMgr::CreateInstance()};
  // A DailySignPanel that woke first has told a hint manager that the list above replaces, so it tells again.
  if (auto week = DailySignPanel::Instance()) week->UpdateDailySign();
  // Added after the list is filled, because OnStatistic goes straight to hint managers created
  // above.
  AccountChanged().statistic.Add(this, [this](uint32_t type) { OnStatistic(type); });
}

void OperationActivityMgr::Start() {
  // Has to be set before the first pass. From its initial 0, UpdateTimeAsyc would see a new day
  // and run RefreshZero.
  todayZeroTimeSec = LastSecondOfToday();
  UpdateTimeAsyc();
  Invoke(&OperationActivityMgr::UpdateTimeAsyc, kHubClockSeconds, kHubClockSeconds);
}

// Opening and closing.

void OperationActivityMgr::OpenAnd(const std::function<void()>& select) {
  // A hub that is already open is raised and merely changes its tab; it isn't rebuilt and its
  // hints aren't asked again.
  if (m_RootCanvas.Raise()) return select();
  // A type left over here would make ChooseActivity take the panel for open and skip opening it.
  m_Now = Type::None;
  if (!m_RootCanvas.Open(object())) return;
  // The sign-in panel needs its place in the new screen before select, which may show it at once.
  DailySignPanel::Instance()->SetRootTransform(sonRoot());
  select();
  // ShowHit drops dots that are reported while the hub is closed, so the hint managers are asked
  // again for the new tabs. If select has closed the hub in the meantime, ShowHit ignores the
  // answers.
  for (BaseHitFunc* hint : m_Hints) hint->SetHitVisible();
}

void OperationActivityMgr::Show(Type type, bool isAuto) {
  // Set before the tab is chosen, because the way into SevenWelfare reads it when it opens the
  // panel.
  this->isAuto = isAuto;
  // GetFirst is called inside the function passed on, since the screen and its tabs exist only by
  // the time OpenAnd runs it.
  OpenAnd([&] { m_RootCanvas->SetOpenCell(type == Type::None ? m_RootCanvas->GetFirst() : type); });
}

void OperationActivityMgr::OpenByID(uint32_t id) {
  isAuto = false;
  // The number is matched against the row's id and not against its activity type.
  OpenAnd([&] { m_RootCanvas->SetOpenCell(int32_t(id)); });
}

void OperationActivityMgr::ShowSignIn() {
  Show(IsLive(ActivityRow(Type::SevenWelfare)) ? Type::SevenWelfare : Type::DailySign, false);
}

void OperationActivityMgr::CloseCanvas() {
  if (m_RootCanvas) m_RootCanvas->OnCloseClick();
}

void OperationActivityMgr::DestroyCanvas() {
  CloseCanvasByID(m_Now, 0);  // while its screen is still there to be taken off the stack
  m_RootCanvas.Close();
}

// Tabs of one type share a panel. Going from event 3 to event 7 of LimitActivity keeps the panel
// open and only calls SetAdvIndex with 7, while a change of type closes the old panel and opens
// the new one first.
void OperationActivityMgr::ChooseActivity(Type type, int32_t m_Event) {
  if (!m_RootCanvas) return;
  m_NowEvent = m_Event;
  if (type != m_Now) {
    CloseCanvasByID(m_Now, 0);
    OpenCanvasByID(type);
  }
  // The event is applied after the opening, so that the panel is there to receive it, and also
  // when the type hasn't changed.
  if (type == Type::LimitActivity) sonRoot()->Get<AdvActivityMgr>()->SetAdvIndex(m_Event);
  if (type == Type::WebFAQ) ShowWebPage(m_Event);
  if (type == Type::NewcomerWelfare) NewcomerActivityMgr::Instance()->RefreshPanel(m_Event);
  if (type == Type::MonthMultiActivity) MonthMultiMgr::Instance()->ChooseActivity(m_Event);
}

void OperationActivityMgr::OpenCanvasByID(Type m_Type) {
  // Recorded even for a type without a panel, so the next choice compares against the right tab.
  // It is set before the opening, so code that runs during it already reads the new type.
  m_Now = m_Type;
  if (const PanelWays* ways = WaysOf(m_Type); ways && m_RootCanvas) ways->open(*sonRoot());
}

// The event is ignored, as a panel closes as a whole. For None there is no entry, so closing with
// nothing open is harmless.
void OperationActivityMgr::CloseCanvasByID(Type m_Type, int32_t) {
  if (const PanelWays* ways = WaysOf(m_Type); ways && m_RootCanvas) ways->close(*sonRoot());
  m_Now = Type::None;
}

void OperationActivityMgr::ShowWebPage(int32_t id) {
  auto page = WebInfoStaticDataSingleton::Instance()->GetStaticData(uint32_t(id));
  // Nothing is shown when the table has no such row or web pages are switched off.
  if (page && LoadResourceMgr::Instance()->m_bShowUniWeb)
    UniWebMgr::Instance()->ShowUniWeb(WebAddressOf(page->m_link), "ActivityUniweb", sonRoot());
}

void OperationActivityMgr::ChooseParentActivity(int32_t parentId) {
  if (!m_RootCanvas) return;
  for (const auto& cell : m_RootCanvas->m_Cells)
    if (cell->cfg->id == parentId) DebugOutput::LogError("####" + std::to_string(parentId));
}

OperationActivityType OperationActivityMgr::nowType() const { return m_Now; }
int32_t OperationActivityMgr::nowEvent() const { return m_NowEvent; }
Object* OperationActivityMgr::sonRoot() const { return m_RootCanvas ? m_RootCanvas->m_PanelObj.get() : nullptr; }
CanvasScaler* OperationActivityMgr::canvasScaler() const {
  return m_RootCanvas ? m_RootCanvas->Get<CanvasScaler>().get() : nullptr;
}

// What is listed.

bool OperationActivityMgr::NeedClose(Type type, int32_t eventType, int32_t openTotalRecharge) {
  // A row's threshold picks the rule: 0 leads to OldNeedClose, anything else to NewNeedClose.
  return openTotalRecharge != 0 ? NewNeedClose(type, eventType, openTotalRecharge) : OldNeedClose(type, eventType, 0);
}

bool OperationActivityMgr::NewNeedClose(Type type, int32_t eventType, int32_t openTotalRecharge) {
  // For these two types the threshold replaces the quiz and sheet checks of OldNeedClose. Other
  // types ignore it and fall through to the old rules.
  if (type == Type::LimitActivity || type == Type::MonthMultiActivity) return GetTotalRecharege(openTotalRecharge);
  return OldNeedClose(type, eventType, openTotalRecharge);
}

bool OperationActivityMgr::OldNeedClose(Type type, int32_t eventType, int32_t) {
  // Types without a case stay listed. Several cases ask hint managers, so Awake must have run
  // before the list is built.
  switch (type) {
    case Type::StartServerWelfare:
      return StartServerWelfarePanel::CheckIfCanClose();
    case Type::ScrollJigsaw:
      return !ScrollJigsawHintMgr::Instance()->isJigsawHave;
    case Type::SevenWelfare:
      return DailySignHintMgr::Instance()->isSignOver();
    case Type::LimitActivity:
      // Limited activities other than the quiz don't end by this rule.
      return eEventActionType(eventType) == eEventActionType::Question && IsQuizOver();
    case Type::NewcomerWelfare:
      // True as well when the event has no goals, since none_of holds for an empty range.
      return std::ranges::none_of(NewcomerActivityMgr::GetAchieves(eventType), NewcomerActivityMgr::CheckHasReward,
                                  [](auto goal) { return goal->index; });
    case Type::MonthMultiActivity:
      return MonthMultiStaticDataSingleton::Instance()->GetSheets(uint32_t(eventType)).empty();
    default:
      return false;
  }
}

bool OperationActivityMgr::GetTotalRecharege(int32_t openTotalRecharge) {
  // With a threshold of 100, a player at 60 gets true and the tab is left out; at exactly 100 it
  // is listed.
  return Player().GetDBStaticValue(Protocol::TotalRecharge) < openTotalRecharge;
}

bool OperationActivityMgr::IsRunningActivity(int32_t id) {
  auto row = OperationActivityStaticDataSingleton::Instance()->GetOperationCfg(id);
  // The row is read only after IsLive has accepted it.
  return IsLive(row) && !NeedClose(row->m_Type, row->m_EventType, 0);
}

void OperationActivityMgr::ForceClose(Type type, int32_t eventType) {
  if (m_RootCanvas) m_RootCanvas->ForceClose(type, eventType);
}

void OperationActivityMgr::CheckClose() {
  // Checks just the tab that is open. A newcomer tab in the background is handled by its own
  // Update once its countdown has ended.
  if (m_Now == Type::NewcomerWelfare && NeedClose(m_Now, m_NowEvent, 0)) ForceClose(m_Now, m_NowEvent);
}

// Red dots and the clock.

bool OperationActivityMgr::CheckHasHint() { return std::ranges::any_of(m_Hints, &BaseHitFunc::CheckHasHint); }

void OperationActivityMgr::SetLobbyActivityHint() {
  auto lobby = UI_LobbyEvent::Instance();
  if (!lobby) return;
  SetShown(lobby->activityHint, CheckHasHint());
  // Both sign-in managers are also in m_Hints, so a sign-in hint lights the general dot too.
  SetShown(lobby->signHint,
           MonthSignHintMgr::Instance()->CheckHasHint() || DailySignHintMgr::Instance()->CheckHasHint());
}

void OperationActivityMgr::ShowHit(Type type, bool isShow, int32_t eventType) {
  if (m_RootCanvas) m_RootCanvas->ShowHit(type, isShow, eventType);
}

void OperationActivityMgr::OnStatistic(uint32_t type) {
  using namespace Protocol;
  // A claim can use up the last reward and so end the tab, whereas logins and recharges only
  // affect its dot. That is why CheckClose below is limited to claims.
  const bool is_newcomer_claim = type == NoviceRewardIndex1 || type == NoviceRewardIndex2;
  if (is_newcomer_claim || type == NoviceTotalLoginCount || type == NoviceTotalRecharge)
    NewPlayerCostHintMgr::Instance()->SetHitVisible();
  if (is_newcomer_claim) CheckClose();
  if (type == Daily_SevenDayLoginAward) LoginRewardHintMgr::Instance()->SetDailySignVisible();
  if (type == Daily_Stamina_Award_Info) StaminaHintMgr::Instance()->CheckHasStaminaGet();
  if (type == GrowFundFlag) ServerWelfareHintMgr::Instance()->SetStartServerHint();
}

void OperationActivityMgr::UpdateTimeAsyc() {
  // Compares the last second of the day with the stored one. At 00:00:04 on Tuesday the store
  // still holds Monday's 23:59:59, so the values differ and the new day is handled.
  if (todayZeroTimeSec != LastSecondOfToday())
    RefreshZero();
  else
    StaminaHintMgr::Instance()->PassTime(TimeMgr::Instance()->GetCurrentServerTime());
  MonthMultiHintMgr::Instance()->SetHitVisible();
}

void OperationActivityMgr::RefreshZero() {
  StaminaHintMgr::Instance()->CheckHasStaminaGet();
  RestartOnlineTime();
  // Storing the new day's value keeps the next pass from running this again.
  todayZeroTimeSec = LastSecondOfToday();
  if (!m_RootCanvas || m_Now != Type::ScrollJigsaw) return;
  // Closing resets m_Now to None. Without that, ChooseActivity would see the same type and leave
  // yesterday's panel as it is.
  CloseCanvasByID(m_Now, 0);
  ChooseActivity(Type::ScrollJigsaw, m_NowEvent);
}

void OperationActivityMgr::ZeroUpdate() {
  // ForceClose matches type and event together, so this reaches a jigsaw tab whose row has event
  // 0.
  if (!ScrollJigsawHintMgr::Instance()->CheckIfHavePuzzle()) ForceClose(Type::ScrollJigsaw, 0);
}

MEMBERS(OperationActivityMgr, Component, Show, OpenByID, ShowSignIn, CloseCanvas, DestroyCanvas, ChooseActivity,
        OpenCanvasByID, CloseCanvasByID, ChooseParentActivity, nowType, nowEvent, sonRoot, canvasScaler, NeedClose,
        OldNeedClose, NewNeedClose, GetTotalRecharege, IsRunningActivity, ForceClose, CheckClose, CheckHasHint,
        SetLobbyActivityHint, ShowHit, UpdateTimeAsyc, RefreshZero, ZeroUpdate, ClearActivityDataList,
        AddActivityDataList, AddActivityDataListParent, SetGameObjectListActive, SetActive,
        SetActivityDataListParentisOn, SetFirstCell, SortParent, GetActiveCount, getDataActiveCount, isAuto, m_Now,
        m_NowEvent, m_RootCanvas, todayZeroTimeSec)
