// Plays the story dialogues: walks through sequences, lines and choices, and calls back at the end.
//
//   DialogMgr::Instance()->Show(level->start_dialogue, [this] { StartBattle(); }, false);
#pragma once

#include "tables/dialogues.h"
#include "ui/dialogue/dialog_canvas.h"
#include "ui/owned_screen.h"

class DialogMgr : public SingletonSmart<DialogMgr> {
 public:
  using OnDestroyEvent = std::function<void()>;

  // The callback `ode` may be null. It runs once, after the screen has closed, even if the dialogue can't be played; it
  // is dropped only when another Show replaces the running dialogue.
  void Show(uint32_t uiDialogSeqenceID, OnDestroyEvent ode, bool bHandBook);
  void Continue();  // completes the line that is being typed, else goes on to the next
  void Choice(int32_t iIndex);
  void DestroyCanvas();
  // The same when the story can't continue: a dialogue that the end callback starts is closed too, without its
  // callback.
  void Abandon();

  void PlayInOrder();
  void Finish();

  void Awake() override;

  OwnedScreen<DialogCanvas> rootCanvas{"Dialog"};
  RowRef<DialogSequenceData> m_CurDialogSeqData;
  int32_t m_iPlayingIndex = 0;
  RowRef<DialogChoicesData> m_CurChoiceData;  // the one on offer
  OnDestroyEvent m_DestroyEvent;
  bool m_bHandBook = false;  // a replay, which has backgrounds of its own

 private:
  void CallBack();
};
