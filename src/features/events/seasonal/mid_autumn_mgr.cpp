/*
 * Owns the seasonal event's main, achievement and ranking screens and holds the rules for its
 * stages and achievements. The other two screens open under a node of the main one, so they need
 * it to be open. The rules read the account and the event tables afresh on each call, so after a
 * change the screens only have to be redrawn. The ranking differs: ShowRank turns the received
 * entries into m_RankList, which is kept until the event is closed.
 */
#include "features/events/seasonal/mid_autumn_mgr.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "features/activities/hints/event_hints.h"
#include "features/events/event_widgets.h"
#include "features/events/seasonal/mid_autumn_achieve.h"
#include "features/events/seasonal/mid_autumn_canvas.h"
#include "features/events/seasonal/mid_rank_canvas.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/debug_output.h"
#include "net/protocol/mode.h"
#include "net/protocol/task.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

constexpr uint32_t kStageGoal = 1, kRankGoal = 8;  // types of an event achievement

const MidAutumnActivityStaticDataSingleton& Festival() { return *MidAutumnActivityStaticDataSingleton::Instance(); }

}  // namespace

void MidAutumnMgr::Awake() { SetInstance(this, false); }

void MidAutumnMgr::Show() {
  // A screen that could be raised is left as it stands; only a newly opened one is filled and may
  // play the intro. A talk id of 0 means there is no intro.
  if (!rootCanvas.Raise() && rootCanvas.Open(object())) {
    rootCanvas->Refresh();
    if (const uint32_t intro = Festival().m_TalkID) PlayIntroOnce(Format("EventMidAutumnStage{0}", intro), intro);
  }
  // Reads and clears the flag in one step, so an opening announced by CompleteStage is shown once.
  if (std::exchange(Player().IsShowActivityTip, false)) ShowHint("Event01LevelExOpenNotice");
}

void MidAutumnMgr::EnterStage(uint32_t levelId) {
  // A level that no chapter lists leaves this at 1.
  int32_t chapter_id = 1;
  for (const MidChapterInfo& chapter : Festival().chapters)
    for (const MidStageInfo& stage : chapter.stages)
      if (stage.m_Data->m_uiID == levelId) chapter_id = chapter.m_ChapterID;
  Show();
  if (!rootCanvas) return;
  // Has to come before the scrolling, as choosing the chapter fills the cells that
  // ChangeToNextStage searches.
  rootCanvas->ChooseChapterID(chapter_id);
  rootCanvas->ChangeToNextStage(levelId);
}

void MidAutumnMgr::Redraw() { rootCanvas->Redraw(); }
void MidAutumnMgr::RedrawAchievements() { m_AchieveCanvas->RefreshAchieveList(); }

void MidAutumnMgr::CloseCanvas() {
  // The inner screens close while the main one still exists, since they were opened under its
  // node.
  CloseAchieveCanvas();
  CloseRankCanvas();
  rootCanvas.Close();
  m_RankList.clear();  // it points at rows, which another event replaces
}

void MidAutumnMgr::ShowAchieveCanvas() {
  // The main screen is checked first because its m_AchieveRoot is needed for opening. If the
  // achievements are already open, nothing is opened or reset.
  if (!rootCanvas || m_AchieveCanvas || !m_AchieveCanvas.Open(rootCanvas->m_AchieveRoot)) return;
  rootCanvas->ShowStages(false);
  m_AchieveCanvas->InitCanvas();
}

void MidAutumnMgr::CloseAchieveCanvas() {
  m_AchieveCanvas.Close();
  if (rootCanvas) rootCanvas->ShowStages(true);
}

void MidAutumnMgr::ShowRankCanvas() {
  if (rootCanvas && !m_RankCanvas && m_RankCanvas.Open(rootCanvas->m_AchieveRoot)) m_RankCanvas->InitCanvas();
}

void MidAutumnMgr::CloseRankCanvas() { m_RankCanvas.Close(); }

void MidAutumnMgr::ShowRank(const List<Ref<Protocol::ActivityRankInfo>>& entries) {
  const int64_t own = Player().GetItemCount(Festival().rankItemID);
  m_RankList.clear();
  myIndex = -1;
  for (const auto& entry : entries) {
    const auto index = int32_t(m_RankList.size());
    // An entry's position picks its band, so the entries must arrive in the order of the bands.
    // Those past the last band are dropped.
    auto band = Festival().GetRankIndex(index);
    if (!band) break;
    // Both bounds count, and a later match replaces an earlier one: with ranges 500-900 and
    // 100-500, a score of 500 ends at index 1. A score in no range leaves -1.
    if (entry->min_score <= own && own <= entry->max_score) myIndex = index;
    m_RankList.push_back({band, Festival().IsPersonRank(index) ? entry->rankInfo : nullptr,
                          uint32_t(std::max(0, entry->min_score)), uint32_t(std::max(0, entry->max_score))});
  }
  ShowRankCanvas();
}

void MidAutumnMgr::GetAchiAfter() {
  // The claimed row changes its place in the order, the hints may go out and the reward may alter
  // the item counts, so each is redrawn. The hint manager is told even when no screen is open.
  if (m_AchieveCanvas) m_AchieveCanvas->RefreshAchieveList();
  RefreshHint();
  if (rootCanvas) rootCanvas->RefreshEgg();
  MidAutumnHintMgr::Instance()->SetHitVisible();
}

void MidAutumnMgr::RefreshHint() {
  if (m_AchieveCanvas) m_AchieveCanvas->RefreshHint();
  if (rootCanvas) rootCanvas->RefreshHint();
}

void MidAutumnMgr::UpdateCoin() {
  if (rootCanvas) rootCanvas->UpdateCoin();
}

int32_t MidAutumnMgr::m_Chapter() const { return rootCanvas ? rootCanvas->m_Chapter : 0; }
// Without the floor at 0, a balance of -1 would become 4294967295 and pass every cost check.
uint32_t MidAutumnMgr::activityCoin() { return uint32_t(std::max(0, Player().curActivityCoin)); }
uint32_t MidAutumnMgr::activityCoinTimes() { return Player().activityBuyCount; }
uint64_t MidAutumnMgr::nextRecoverTime() { return Player().nextActivityTime; }

void MidAutumnMgr::CompleteStage(uint32_t levelId) {
  // Compared with the state after the win, so only the win that opens the final chapter sets the
  // flag; later wins find it open already.
  const bool was_open = Festival().isFinallyLock();
  HeroUnlockHelper::CompleteActivityLevel(Player().ActivityLevelUnLockInfo, int32_t(levelId));
  if (!was_open && Festival().isFinallyLock()) Player().IsShowActivityTip = true;
}

std::optional<List<RowRef<MidStageInfo>>> MidAutumnMgr::GetStageByChapterID(int32_t chapterId) {
  auto chapter = Festival().GetChapterByID(chapterId);
  if (!chapter) {
    DebugOutput::LogError(Format("不存在的ChapterID{0}", chapterId));
    return {};
  }
  List<RowRef<MidStageInfo>> stages;
  // A stage of the final chapter is listed only once the chapter named by its UnLockStage is
  // complete. The loop takes references because the result points into the table, so it must not
  // outlive those rows.
  for (const MidStageInfo& stage : chapter->stages)
    if (!chapter->m_IsFinally || Festival().IsChapterComplete(stage.UnLockStage)) stages.push_back(&stage);
  return stages;
}

bool MidAutumnMgr::CheckHasReward(uint32_t achievementId) {
  return !AchievementHelper::GetActivityComplete(Player().ActivityInfo, achievementId);
}

int32_t MidAutumnMgr::GetAchieveCompleteTimes(RowRef<AchievementData> achievement) {
  // For a stage goal m_uiTaskType is a level id, and the result is 1 once that level is won, else
  // 0. For other types it names a statistic.
  if (achievement->m_uiType == kStageGoal) return !Festival().IsFirstComplete(achievement->m_uiTaskType);
  const uint32_t value = StatisticCount(achievement->m_uiTaskType);
  // In a rank goal a smaller value is better, and GetAchieveTarget asks for just 1. With a request
  // of 10, a value of 4 stays 4 and meets it, 12 becomes 0 and fails, and a value of 0 fails too.
  return achievement->m_uiType == kRankGoal && value > achievement->m_uiRequest ? 0 : int32_t(value);
}

uint32_t MidAutumnMgr::GetAchieveTarget(RowRef<AchievementData> achievement) {
  return achievement->m_uiType == kRankGoal ? 1 : achievement->m_uiRequest;
}

bool MidAutumnMgr::CanGetReward(RowRef<AchievementData> achievement) {
  // The null check comes first because the other two read the row. Progress equal to the target is
  // enough: for a target of 3, 3 passes and 2 doesn't.
  return achievement && CheckHasReward(achievement->m_uiID) &&
         uint32_t(GetAchieveCompleteTimes(achievement)) >= GetAchieveTarget(achievement);
}

uint32_t MidAutumnMgr::GetCompleteAchieveSize(int32_t chapterId) {
  return uint32_t(std::ranges::count_if(Festival().GetMidAutumnAchieve(chapterId),
                                        [](auto achievement) { return !CheckHasReward(achievement->m_uiID); }));
}

bool MidAutumnMgr::CheckHintByChapter(int32_t chapterId) {
  auto chapter = Festival().GetChapterByID(chapterId);
  // A chapter that doesn't exist gives no hint.
  return chapter && std::ranges::any_of(chapter->achieves, CanGetReward);
}

std::string MidAutumnMgr::ParsePath(std::string name) { return "UI/MidAutumn/" + name + ".png"; }

void MidAutumnMgr::ShowPicture(Image* image, std::string name) {
  // An empty name sets a null sprite instead of trying to load a path with no file name.
  SetPicture(image, name.empty() ? nullptr : SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ParsePath(name)));
}

MEMBERS(MidAutumnMgr, Component, rootCanvas, m_AchieveCanvas, m_RankCanvas, myIndex, Show, EnterStage, CloseCanvas,
        ShowAchieveCanvas, ShowRankCanvas, CloseAchieveCanvas, CloseRankCanvas, ShowRank, GetAchiAfter, RefreshHint,
        UpdateCoin, m_Chapter, activityCoin, activityCoinTimes, nextRecoverTime, CompleteStage, GetStageByChapterID,
        CheckHasReward, GetAchieveCompleteTimes, GetAchieveTarget, CanGetReward, GetCompleteAchieveSize,
        CheckHintByChapter, ParsePath)
