// The developers' console, for accounts of the operator's type. Six quick taps on a hidden area of the lobby show or
// hide its floating button, which stays over every screen.
#pragma once

#include "devtools/gm_code_canvas.h"
#include "ui/owned_screen.h"

class GMCodeMgr : public SingletonSmart<GMCodeMgr> {
 public:
  void TimeClock();            // a tap on the hidden area
  void CheckGMJurisdiction();  // shows or hides the button, if the player is an operator
  void Show();
  void Close();
  void Hide();  // for the return to the login: the button goes too
  void Init();  // fills the console
  static bool IsOperator();
  // Commands are the server's business: it gets them as lines of the chat, and answers none.
  static void SendGMCode(std::string command);
  void SendAllGM();
  void ShowDelayTime();

  void Awake() override;
  void Update() override;

  OwnedScreen<GMCodeCanvas> rootCanvas{"GMCodePanel"};
  Live<Object> gmBtnObj;
  Live<Text> m_CurDelayTime;
  bool IsOpenGame = false;  // the player has logged in
  int64_t DelayTime = 0;    // milliseconds, as shown last
  int32_t TimeClickCount = 0;
  bool TimeStart = false;  // less than a second has passed since the last tap

 private:
  Routine EndWindow();

  RoutineHandle m_window;
};

class GMCheckArea : public Component {
 public:
  void OnPointerClick(const PointerEvent& event) override;
};

class GMButton : public Component {
 public:
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;  // keeps it from what lies behind
  void OnPointerClick(const PointerEvent& event) override;

  Live<Image> m_StayingImage, m_DragingImage;  // its rims
  bool isOnDragIcon = false, isOnDragPanel = false;
  bool isUsed = false, isDisabled = false;  // scripts can pin the button down

 private:
  void ShowDragging(bool dragging);
};
