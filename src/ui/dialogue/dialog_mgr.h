// Plays the story dialogues: walks through sequences, lines and choices, and tells its caller of the end.
//
//   DialogMgr::Instance()->Show(level->start_dialogue, [this] { StartBattle(); }, false);
#pragma once

#include "tables/dialogues.h"
#include "ui/dialogue/dialog_canvas.h"
#include "ui/owned_screen.h"

class DialogMgr : public SingletonSmart<DialogMgr> {
 public:
  using OnDestroyEvent = std::function<void()>;

  // `ode` may be nothing. It runs once, when the screen has closed, also where the dialogue can't be played; only a
  // Show that takes the running dialogue's place drops it.
  void Show(uint32_t uiDialogSeqenceID, OnDestroyEvent ode, bool bHandBook);
  void Continue();  // completes the line that is being typed, else goes on to the next
  void Choice(int32_t iIndex);
  void DestroyCanvas();
  // The same where the story can't go on: a dialogue that the end callback starts is closed too, without its own.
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
