/*
 * Fills two tabs with claimable rows, one for login days and one for missions. Each manager opens
 * its screen in the area it is given and then redraws the whole list from the account's data and
 * the tables. A tap on a claim button only sends a request; the row keeps its look until the list
 * is drawn again. The checks for a waiting reward read the same data without needing the screen,
 * so the lobby's dot can use them at any time.
 */
#include "features/activities/returning/reback_rewards.h"

#include "account/account_data.h"
#include "dispatch/requests/returning_player_requests.h"
#include "dispatch/requests/task_requests.h"
#include "engine/text.h"
#include "features/activities/returning/reback_mgr.h"
#include "features/tasks/task_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

auto LoginRewards() { return RebackInfoStaticDataSingleton::Instance()->GetAccumulateLoginInfos(); }

}  // namespace

void AccumulateLoginCell::InitWithCfg(const RebackAccumulateLoginInfoStaticData& row) {
  day = row.m_uiDay;
  // For day 3, a text "A;B" gives the title "A 3" and the description "B". Without a second part
  // the description stays empty.
  const List<std::string> words = Split(LanguageText("Activity1"), ";");  // before the number, and below
  ShowClaim({.title = Format("{0} {1}", words[0], day),
             .description = words.size() > 1 ? words[1] : "",
             .count = StatisticCount(Protocol::RebackTotalLoginCount),
             .target = day,
             .is_claimed = AccumulateLoginMgr::CheckHasReward(day),
             .rewards = row.m_ItemSetData ? Gains().Preview(*row.m_ItemSetData).Rewards() : RewardList()});
}

void AccumulateLoginCell::OnGetAwardClick() { ReturningPlayerRequests::RebackSignAwardReq(int32_t(day)); }

void AccumulateLoginCanvas::Refresh() {
  SetText(loginText, std::to_string(RebackMgr::GetTotalLoginDays()));
  const auto rewards = LoginRewards();
  FillRows<AccumulateLoginCell>(*m_ContentCell, rewards.size(),
                                [&](AccumulateLoginCell& row, size_t i) { row.InitWithCfg(*rewards[i]); });
}

// Flags count from 0 and days from 1, but a day's flag has the day's own number.
bool AccumulateLoginMgr::CheckHasReward(uint32_t index) { return IsFlagOn(Player().RebackLoginCompleteInfo, index); }

bool AccumulateLoginMgr::HasReward() {
  return std::ranges::any_of(LoginRewards(), [](auto reward) {
    // A reward waits when its day is reached and its flag is still off: after 5 login days with
    // days 1 to 3 claimed, days 4 and 5 wait. Both sides are compared as signed 64-bit numbers,
    // since the day is unsigned and the count is signed.
    return int64_t(reward->m_uiDay) <= RebackMgr::GetTotalLoginDays() && !CheckHasReward(reward->m_uiDay);
  });
}

void AccumulateLoginMgr::Awake() { SetInstance(this, false); }
void AccumulateLoginMgr::DestroyCanvas() { rootCanvas.Close(); }

void AccumulateLoginMgr::Show(Object* root) {
  rootCanvas.Open(root);
  RefreshPanel();
}

void AccumulateLoginMgr::RefreshPanel() {
  // Also called from outside Show, when the tab may be closed and there is nothing to redraw.
  if (rootCanvas) rootCanvas->Refresh();
}

void RebackMissionCell::InitWithCfg(const AchievementProgress& missionData) {
  // Both click handlers read this row, so it must be set before the cell can be pressed.
  m_CurMissionData = missionData.row;
  ShowClaim(ClaimOf(missionData));
}

void RebackMissionCell::OnGetAwardClick() { TaskRequests::AchiGetReq(m_CurMissionData->m_uiID, false); }
void RebackMissionCell::OnJumpClick() { TaskMgr::Instance()->JumptoOther(m_CurMissionData->m_uiJump, 0, 0); }

void RebackMissionCanvas::UpdateAchiList() {
  const auto missions = RebackMissionMgr::Missions();
  FillRows<RebackMissionCell>(*m_ContentCell, missions.size(),
                              [&](RebackMissionCell& row, size_t i) { row.InitWithCfg(missions[i]); });
}

List<AchievementProgress> RebackMissionMgr::Missions() {
  List<AchievementProgress> missions;
  for (auto mission : RebackInfoStaticDataSingleton::Instance()->GetMissionInfos())
    if (mission->m_AchievementData) missions.push_back(AchievementHelper::CheckState(mission->m_AchievementData));
  std::ranges::stable_sort(missions, {}, [](const AchievementProgress& mission) {
    using enum AchievementState;
    // False sorts before true, so Finish, which can be claimed, gives (false, false) and comes
    // first; open missions give (false, true); Finished, which is claimed, gives (true, true) and
    // comes last. Within each part the group order decides, and the stable sort keeps the table's
    // order for equals.
    return std::tuple(mission.achiState == Finished, mission.achiState != Finish, mission.row->m_uiGroupOrder);
  });
  return missions;
}

bool RebackMissionMgr::HasReward() {
  return std::ranges::any_of(Missions(), [](auto& mission) { return mission.achiState == AchievementState::Finish; });
}

void RebackMissionMgr::Awake() { SetInstance(this, false); }
void RebackMissionMgr::DestroyCanvas() { rootCanvas.Close(); }

void RebackMissionMgr::Show(Object* root) {
  rootCanvas.Open(root);
  UpdateAchiList();
}

void RebackMissionMgr::UpdateAchiList() {
  if (rootCanvas) rootCanvas->UpdateAchiList();
}

MEMBERS(AccumulateLoginCell, ClaimRow, day, OnGetAwardClick, InitWithCfg)
MEMBERS(AccumulateLoginCanvas, Component, loginText, m_ContentCell, Refresh)
MEMBERS(AccumulateLoginMgr, Component, rootCanvas, CheckHasReward, Show, DestroyCanvas, RefreshPanel)
MEMBERS(RebackMissionCell, ClaimRow, m_CurMissionData, OnGetAwardClick, OnJumpClick, InitWithCfg)
MEMBERS(RebackMissionCanvas, Component, m_ContentCell, UpdateAchiList)
MEMBERS(RebackMissionMgr, Component, rootCanvas, Show, DestroyCanvas, UpdateAchiList)
