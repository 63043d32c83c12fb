/*
 * Derives what stages and chapters of the event show from data kept elsewhere. A stage reads its
 * name, stamina and drops from its level row, a chapter takes its tab pictures from the event's
 * singleton and its times from its own texts. Nothing is cached, so each call sees the present
 * values.
 */
#include "tables/chapter_event.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/mid_autumn.h"

// This and the three methods below dereference m_Data unchecked, so a stage needs its level row
// before any of them is called.
std::string MidStageInfo::m_StageName() const { return m_Data->m_strName; }
uint32_t MidStageInfo::m_Cost() const { return m_Data->m_uiStamina; }
uint32_t MidStageInfo::m_FirstDrop() const { return m_Data->m_uiFirstDropSet; }
uint32_t MidStageInfo::m_RepeatDrop() const { return m_Data->m_uiDropSet; }
MEMBERS(MidStageInfo, void, m_StageName, m_Cost, m_FirstDrop, m_RepeatDrop, UnLockStage, m_BelongChapter, m_Data)

std::string MidChapterInfo::normalToggleImage() const {
  const auto& event = *MidAutumnActivityStaticDataSingleton::Instance();
  return m_IsFinally ? event.chapterBtnPic : event.chapterExBtnPic;
}
std::string MidChapterInfo::checkedToggleImage() const {
  const auto& event = *MidAutumnActivityStaticDataSingleton::Instance();
  return m_IsFinally ? event.chapterBtnPicOn : event.chapterExBtnPicOn;
}
// The text is converted anew on each call, so a later change of m_StartTime takes effect at once.
DateTime MidChapterInfo::startTime() const { return TimeMgr::Instance()->ConvertStringTime(m_StartTime); }
DateTime MidChapterInfo::endTime() const { return TimeMgr::Instance()->ConvertStringTime(m_EndTime); }
MEMBERS(MidChapterInfo, void, normalToggleImage, checkedToggleImage, startTime, endTime, m_ChapterName, m_IsFinally,
        m_ChapterID, m_UnLockLevel, m_TagName, m_StartTime, m_EndTime, isLockTime, stages, achieves)

ROW(MidRankCfg) {
  COLUMN(m_ID, "ID");
  COLUMN(m_MinRank, "MinRank");
  COLUMN(m_MaxRank, "MaxRank");
  COLUMN(m_PackReward, "ProfileIconShow", To("ItemSetStaticData"));
}
