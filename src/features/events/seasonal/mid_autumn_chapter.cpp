/*
 * Builds the chapter tabs and decides whether a chapter may be chosen. A click goes from the tab
 * up to its MidChapterTabs, which checks the chapter, records it, tells the owner through the
 * callback and then sets the toggles to match. Init must run before any choice, since it stores
 * that callback.
 */
#include "features/events/seasonal/mid_autumn_chapter.h"

#include "engine/graphic.h"
#include "engine/toggle.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

bool IsChapterOpenWithTip(const MidChapterInfo& chapter) {
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // The final chapter goes by isFinallyLock, which is true once it is open, and ignores its dates.
  // A normal chapter is open from its start to its end, both moments included.
  if (chapter.m_IsFinally ? MidAutumnActivityStaticDataSingleton::Instance()->isFinallyLock()
                          : chapter.startTime() <= now && now <= chapter.endTime())
    return true;
  ShowHint(chapter.m_IsFinally ? "Event01LevelExOpenWrong" : "Event01LevelNormalOpenWrong", chapter.m_StartTime);
  return false;
}

}  // namespace

void MidAutumnChapter::SetCfg(RowRef<MidChapterInfo> chapter) {
  m_Chapter = chapter;
  for (auto& label : {m_OnNormalText, m_OnFinalText}) SetText(label, LanguageText(chapter->m_TagName));
  SetShown(m_OnNormalText, !chapter->m_IsFinally);
  SetShown(m_OnFinalText, chapter->m_IsFinally);
  MidAutumnMgr::ShowPicture(m_NormalImage, chapter->normalToggleImage());
  MidAutumnMgr::ShowPicture(m_CheckImage, chapter->checkedToggleImage());
}

void MidAutumnChapter::RefreshHint() {
  SetShown(m_RedTip, m_Chapter && MidAutumnMgr::CheckHintByChapter(m_Chapter->m_ChapterID));
}

void MidAutumnChapter::OnToggleValue() {
  // The toggle's new state isn't read: ChooseChapterID sets every tab's toggle itself, whether the
  // chapter is accepted or refused.
  object()->FindAbove<MidChapterTabs>()->ChooseChapterID(m_Chapter->m_ChapterID);
}

void MidChapterTabs::Init(std::function<void(RowRef<MidChapterInfo>)> chosen) {
  m_chosen = std::move(chosen);
  const auto chapters = MidAutumnActivityStaticDataSingleton::Instance()->GetChapterInfo();
  FillCells(m_Chapters, chapters.size(), [&](MidAutumnChapter& tab, size_t i) { tab.SetCfg(chapters[i]); });
}

void MidChapterTabs::ChooseChapterID(int32_t chapterID) {
  auto chapter = MidAutumnActivityStaticDataSingleton::Instance()->GetChapterByID(chapterID);
  if (chapter && IsChapterOpenWithTip(*chapter)) {
    // Must be set before the callback, because the achievement list reads m_CurChapter from inside
    // it.
    m_CurChapter = chapter;
    m_chosen(chapter);
  }
  // Runs after a refusal too: the click may have switched the refused tab on, and this returns the
  // toggles to the current chapter. With no current chapter all of them go off.
  ChooseCurrentChapter();
}

void MidChapterTabs::ChooseCurrentChapter() {
  for (auto& tab : m_Chapters) tab->m_Toggle->SetOn(m_CurChapter && tab->m_Chapter == m_CurChapter);
}

void MidChapterTabs::RefreshHint() {
  for (auto& tab : m_Chapters) tab->RefreshHint();
}

MEMBERS(MidAutumnChapter, Component, m_Chapter, m_Toggle, m_OnNormalText, m_OnFinalText, m_NormalImage, m_CheckImage,
        m_RedTip, SetCfg, RefreshHint, OnToggleValue)
MEMBERS(MidChapterTabs, Component, m_Chapters, m_CurChapter, ChooseChapterID, ChooseCurrentChapter, RefreshHint)
