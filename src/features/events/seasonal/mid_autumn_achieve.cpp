/*
 * Lists the achievements of the chapter chosen in the tabs and sends the player's claims. Choosing
 * a tab calls back into ChooseChapter, which rebuilds the rows with progress and claim state from
 * MidAutumnMgr. A click only sends the request; MidAutumnMgr::GetAchiAfter redraws the list once
 * the claim is credited.
 */
#include "features/events/seasonal/mid_autumn_achieve.h"

#include "dispatch/requests/task_requests.h"
#include "engine/scroll_view.h"
#include "features/events/seasonal/mid_autumn_chapter.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/tasks/achievement_helper.h"
#include "tables/mid_autumn.h"
#include "ui/fill_rows.h"

void MidAutumnAchieve::InitWithCfg(RowRef<AchievementData> achievement) {
  curAchiData = achievement;
  Claim claim = ClaimOf({achievement, uint32_t(MidAutumnMgr::GetAchieveCompleteTimes(achievement)),
                         MidAutumnMgr::GetAchieveTarget(achievement)});
  // The event's own claim record decides here, whatever ClaimOf worked out. CheckHasReward is true
  // while unclaimed, hence the negation.
  claim.is_claimed = !MidAutumnMgr::CheckHasReward(achievement->m_uiID);
  claim.can_go = false;  // here the row's jump names its chapter
  ShowClaim(claim);
}

void MidAutumnAchieve::OnGetAwardClick() { TaskRequests::AchiGetReq(curAchiData->m_uiID, true); }

void MidAutumnAchieveCanvas::InitCanvas() {
  chapterTabs->Init([this](RowRef<MidChapterInfo>) { ChooseChapter(); });
  RefreshHint();
  RefreshAchieveList();
  // If this chapter is refused, the callback doesn't run and the list stays as RefreshAchieveList
  // left it, with no rows for a missing chapter.
  chapterTabs->ChooseChapterID(MidAutumnMgr::Instance()->m_Chapter());
}

void MidAutumnAchieveCanvas::ChooseChapter() {
  rect->SetVerticalPosition(1);
  RefreshAchieveList();
}

void MidAutumnAchieveCanvas::RefreshAchieveList() {
  List<RowRef<AchievementData>> rows;
  if (auto chapter = chapterTabs->m_CurChapter)
    rows = MidAutumnActivityStaticDataSingleton::Instance()->GetMidAutumnAchieve(chapter->m_ChapterID);
  // False sorts before true, so claimable rows (false, false) come first, then unfinished ones
  // (true, false), then claimed ones (true, true), each group by id.
  std::ranges::sort(rows, {}, [](RowRef<AchievementData> row) {
    return std::tuple(!MidAutumnMgr::CanGetReward(row), !MidAutumnMgr::CheckHasReward(row->m_uiID), row->m_uiID);
  });
  FillCells(achieves, rows.size(), [&](MidAutumnAchieve& cell, size_t i) { cell.InitWithCfg(rows[i]); });
}

void MidAutumnAchieveCanvas::RefreshHint() { chapterTabs->RefreshHint(); }
void MidAutumnAchieveCanvas::HandleCloseCanvas() { MidAutumnMgr::Instance()->CloseAchieveCanvas(); }

MEMBERS(MidAutumnAchieve, ClaimRow, curAchiData, InitWithCfg, OnGetAwardClick)
MEMBERS(MidAutumnAchieveCanvas, Component, chapterTabs, achieves, rect, InitCanvas, ChooseChapter, RefreshAchieveList,
        RefreshHint, HandleCloseCanvas)
