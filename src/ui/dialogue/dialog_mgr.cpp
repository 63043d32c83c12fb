/*
 * Steps through a sequence by an index that each tap on a complete line moves on. Past the last
 * line, Finish either offers a choice, whose answer starts another sequence through Show, or
 * closes the screen. Endings go through DestroyCanvas, which gives back the music, closes the
 * screen and only then runs the callback.
 */
#include "ui/dialogue/dialog_mgr.h"

#include "engine/canvas.h"
#include "engine/format.h"
#include "engine/log.h"
#include "ui/ui_features.h"

void DialogMgr::Awake() { SetInstance(this, false); }

void DialogMgr::Show(uint32_t uiDialogSeqenceID, OnDestroyEvent ode, bool bHandBook) {
  m_DestroyEvent = std::move(ode);
  if (!rootCanvas.Open(object())) {
    WriteLog(LogLevel::Error, "DialogMgr LoadCanvas null == go");
    return CallBack();
  }
  rootCanvas->Init();
  m_iPlayingIndex = 0;
  m_CurDialogSeqData = DialogStaticDataSingleton::Instance()->GetStaticData_Seqence(uiDialogSeqenceID);
  m_CurChoiceData = nullptr;
  m_bHandBook = bHandBook;
  if (m_CurDialogSeqData) return PlayInOrder();
  WriteLog(LogLevel::Error, Format("DialogMgr Show null == m_CurDialogSeqData : {0}", uiDialogSeqenceID));
  DestroyCanvas();
}

void DialogMgr::PlayInOrder() {
  const List<std::string>& lines = m_CurDialogSeqData->dsdList;
  // With two lines, the indexes 0 and 1 show them and 2 finishes. An empty sequence finishes at
  // once.
  if (m_iPlayingIndex >= std::ssize(lines)) return Finish();
  if (auto line = DialogStaticDataSingleton::Instance()->GetStaticData_Dialog(lines[size_t(m_iPlayingIndex)]))
    rootCanvas->Show(*line, m_bHandBook);
  else
    WriteLog(LogLevel::Error, "DialogMgr PlayInOrder null == data");
}

void DialogMgr::Finish() {
  if (!m_CurDialogSeqData->isEnd) {
    m_CurChoiceData = DialogStaticDataSingleton::Instance()->GetStaticData_Choice(m_CurDialogSeqData->choiceID);
    if (m_CurChoiceData) return rootCanvas->InitChoicePanel(*m_CurChoiceData);
    // A missing choice ends the dialogue as if the sequence were the last, so that the player
    // isn't stuck.
    WriteLog(LogLevel::Error, "DialogMgr Finish null == m_CurChoiceData");
  }
  DestroyCanvas();
}

void DialogMgr::Continue() {
  if (!rootCanvas) return;
  if (!rootCanvas->IsComplete()) return rootCanvas->ForceComplete();
  ++m_iPlayingIndex;
  PlayInOrder();
}

void DialogMgr::Choice(int32_t iIndex) {
  // A negative index turns into a huge number and fails the same test. Show gets a copy of the
  // callback, which therefore survives from one sequence to the next.
  if (m_CurChoiceData && size_t(iIndex) < m_CurChoiceData->m_ListSequence.size())
    return Show(m_CurChoiceData->m_ListSequence[size_t(iIndex)], m_DestroyEvent, m_bHandBook);
  WriteLog(LogLevel::Error, Format("DialogMgr Choice iIndex >= m_CurChoiceData.m_ListSequence.Count : {0}", iIndex));
}

void DialogMgr::DestroyCanvas() {
  // Makes a second call harmless: the callback can't run twice.
  if (!rootCanvas) return;
  if (!UiFeatures::Current().ShowBattleUI(true)) rootCanvas->GiveMusicBack();
  rootCanvas.Close();
  m_CurChoiceData = nullptr;
  CallBack();
}

void DialogMgr::Abandon() {
  DestroyCanvas();
  m_DestroyEvent = nullptr;
  DestroyCanvas();
}

// The callback is cleared before it runs, since it may start the next dialogue.
void DialogMgr::CallBack() {
  if (OnDestroyEvent ended = std::exchange(m_DestroyEvent, nullptr)) Guard("the end of a dialogue", ended);
}

MEMBERS(DialogMgr, Component, rootCanvas, m_CurDialogSeqData, m_iPlayingIndex, m_CurChoiceData, m_DestroyEvent,
        m_bHandBook, Show, Continue, Choice, DestroyCanvas, Abandon, PlayInOrder, Finish)
