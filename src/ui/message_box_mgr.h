// Modal boxes with a title, a text and up to two buttons. Each call opens a box of its own, which closes after one of
// its buttons has run that button's callback.
#pragma once

#include <functional>

#include "engine/button.h"
#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

using ConfirmHandle = std::function<void()>;
using CancelHandle = std::function<void()>;

class MessageBoxUnit : public Component {
 public:
  void Show(int iId, ConfirmHandle confirm, CancelHandle cancel, std::string_view p1 = {}, std::string_view p2 = {},
            std::string_view p3 = {}, std::string_view p4 = {});
  void ShowServerErrorCode(std::string_view strMsgName, std::string_view errorCode, ConfirmHandle confirm);
  void ShowServerErrorCode(std::string_view content, ConfirmHandle confirm);
  void ShowFixMsg(std::string_view title, std::string_view content, ConfirmHandle confirm);
  void Fill(std::string_view title, std::string_view content, bool with_cancel, ConfirmHandle confirm,
            CancelHandle cancel = nullptr);
  void OnOKClick();
  void OnCancelClick();
  void LateUpdate() override;

  Live<Text> m_TextTitle, m_TextContent;
  ConfirmHandle m_Confirm;
  CancelHandle m_Cancel;
  Live<Object> m_GoConfirm, m_GoCancel;
  Live<Object> m_ContentScroll;

 private:
  void Close(std::function<void()>& callback);
};

class MessageBoxMgr : public SingletonSmart<MessageBoxMgr> {
 public:
  // Shows a row of the table; p1 to p4 fill {0} to {3} of its content.
  void Show(int iId, ConfirmHandle confirm = nullptr, CancelHandle cancel = nullptr, std::string_view p1 = {},
            std::string_view p2 = {}, std::string_view p3 = {}, std::string_view p4 = {});
  // The text of "Protocol.GuildDisbandError" and the name of its value, or that id itself where there is no text.
  void ShowServerErrorCode(std::string_view strMsgName, std::string_view errorCode, ConfirmHandle confirm = nullptr);
  void ShowServerErrorCode(std::string_view content, ConfirmHandle confirm = nullptr);  // a whole language id
  void ShowError(std::string_view title, std::string_view content, ConfirmHandle confirm = nullptr);
  void ShowError(std::string_view title, std::string_view content, ConfirmHandle ok, CancelHandle cancel);
  void ShowFixMessage(std::string_view title, std::string_view content, ConfirmHandle confirm = nullptr);
  void OnDisconnect();
  MessageBoxUnit* Create();  // an empty box for the caller to fill; null when it can't be loaded

  void Awake() override;
};

// The back key: closes what lies in front, and asks whether to leave the game where nothing can be closed that way.
class EscQuit : public Component {
 public:
  static void Quit();
  static bool IsOpen();
  void Update() override;

  static inline Live<MessageBoxUnit> box;
};
