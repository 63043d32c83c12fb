// Hints: short texts that float over everything for a moment, including those for common failures.
#pragma once

#include "engine/graphic.h"
#include "foundation/language_text.h"
#include "ui/renewed_screen.h"

namespace Protocol {
enum CurrencyType : int32_t;
enum JoinMatchError : int32_t;
enum LoginAccountError : int32_t;
enum LoginError : int32_t;
}  // namespace Protocol

class CanvasHint : public Component {
 public:
  void Hide();
  void OnEnable() override;

  Live<Text> m_Text;
  float seconds = 2;
};

class HintMgr : public SingletonSmart<HintMgr> {
 public:
  // A row of the message boxes: its title and its content in one line.
  void Show(int id, std::string_view p1 = {}, std::string_view p2 = {}, std::string_view p3 = {});
  void ShowDebug(std::string_view text);
  void ShowClientLangDebug(int number);
  void ShowCapital(int id);
  void ShowJointMatch(Protocol::JoinMatchError error);
  void ShowResNotEnough(Protocol::CurrencyType type, uint32_t itemId);
  void ShowCreatePlayerErrorCode(Protocol::LoginError error);
  void ShowLoginError(Protocol::LoginError error);
  void ShowLoginAccountErrorCode(Protocol::LoginAccountError error);

  void Awake() override;

  RenewedScreen<CanvasHint> m_Content{"Hint"};

 private:
  void ShowCodeText(std::string_view id, int code);
};

// The text of a language id, with its placeholders filled.
template <class... Values>
void ShowHint(std::string_view language_id, const Values&... values) {
  HintMgr::Instance()->ShowDebug(LanguageText(language_id, values...));
}
