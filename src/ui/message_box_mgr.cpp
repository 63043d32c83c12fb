/*
 * Opens message boxes and runs the callback of the button that answers them. The Show functions of
 * MessageBoxMgr have Create open a new box through LoadingCanvasMgr, so several can be open at
 * once, and all variants end in MessageBoxUnit::Fill, which sets texts, buttons and callbacks. A
 * click goes through Close, which calls back and then destroys the box. EscQuit turns the Escape
 * key into a press of the control tagged as back, or else opens a box whose confirmation quits the
 * program.
 */
#include "ui/message_box_mgr.h"

#include "boot/audio/audio_helper.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "engine/input.h"
#include "engine/layout.h"
#include "engine/log.h"
#include "engine/window.h"
#include "foundation/language_text.h"
#include "tables/message_boxes.h"
#include "ui/loading_canvas_mgr.h"

namespace {

constexpr int kQuitBox = 641;
constexpr float kMostTextHeight = 640;
constexpr char kBackTag[] = "Back";  // of the control that the back key presses

}  // namespace

void MessageBoxUnit::Fill(std::string_view title, std::string_view content, bool with_cancel, ConfirmHandle confirm,
                          CancelHandle cancel) {
  m_TextTitle->SetText(title);
  m_TextContent->SetText(content);
  // An empty callback leaves the member as it is, so one that was set before Fill stays in force.
  if (confirm) m_Confirm = std::move(confirm);
  if (cancel) m_Cancel = std::move(cancel);
  m_GoConfirm->SetActive(true);
  m_GoCancel->SetActive(with_cancel);
  // The back key cancels. It confirms only what has no consequences.
  m_GoCancel->SetTag(kBackTag);
  // Tests the member, since the parameter may have been moved from. With a single button and a
  // callback, the visible button doesn't carry the tag.
  m_GoConfirm->SetTag(with_cancel || m_Confirm ? "" : kBackTag);
}

void MessageBoxUnit::Show(int iId, ConfirmHandle confirm, CancelHandle cancel, std::string_view p1, std::string_view p2,
                          std::string_view p3, std::string_view p4) {
  using eOptionType = MessageBoxStaticData::eOptionType;
  auto row = MessageBoxStaticDataSingleton::Instance()->GetStaticData(uint32_t(iId));
  if (!row) {
    // Without a row there is no box, but the caller waits for an answer and gets one.
    WriteLog(LogLevel::Error, "no message box " + std::to_string(iId));
    // The number itself becomes the text, with a confirm button only; the cancel callback is
    // dropped.
    return Fill({}, std::to_string(iId), false, std::move(confirm));
  }
  Fill(LanguageText(row->m_strTitle), LanguageText(row->m_strContent, p1, p2, p3, p4),
       row->m_eOptionType == eOptionType::Cancel || row->m_eOptionType == eOptionType::OKOrCancel, std::move(confirm),
       std::move(cancel));
  // Must follow Fill, which shows the confirm button in every case.
  m_GoConfirm->SetActive(row->m_eOptionType != eOptionType::Cancel);
}

void MessageBoxUnit::ShowServerErrorCode(std::string_view strMsgName, std::string_view errorCode,
                                         ConfirmHandle confirm) {
  // Builds the key of the text: "Login" and "7" become "Login.7".
  ShowServerErrorCode(std::string(strMsgName) + "." + std::string(errorCode), std::move(confirm));
}

void MessageBoxUnit::ShowServerErrorCode(std::string_view content, ConfirmHandle confirm) {
  const std::string text = LanguageText(content);
  // Without a text for the key, the key itself is shown, so the code can still be read off.
  Fill(LanguageText("errorcodetitile"), text.empty() ? content : text, false, std::move(confirm));
}

void MessageBoxUnit::ShowFixMsg(std::string_view title, std::string_view content, ConfirmHandle confirm) {
  Fill(title, content, true, std::move(confirm));
}

// The box is as high as its text; a very long one scrolls, so that the buttons stay within the window.
void MessageBoxUnit::LateUpdate() {
  if (!m_ContentScroll) return;
  const Vector2 lengths = m_ContentScroll->Lengths();
  // A text 200 high gets an area of 200; one 900 high gets 640 and scrolls.
  const float height = std::min(m_TextContent->object()->Size().y, kMostTextHeight);
  if (height == lengths.y) return;
  m_ContentScroll->SetLengths({lengths.x, height});
  World::Current().Get<Layout>().Now();
}

void MessageBoxUnit::OnOKClick() { Close(m_Confirm); }
void MessageBoxUnit::OnCancelClick() { Close(m_Cancel); }

void MessageBoxUnit::Close(std::function<void()>& callback) {
  if (!AudioHelper::IsNull()) AudioHelper::Instance()->BtnConfirm();
  // The callback is taken out of the member first, so it can't run twice if Close is entered
  // again.
  if (auto called = std::exchange(callback, nullptr)) Guard("a message box's callback", called);
  // The box goes without LoadingCanvasMgr::DestroyCanvas. Its name is among those that keep their
  // order and float, so it has raised no sorting order and added no particle entry; ForgetClosed
  // drops its null entry later.
  Destroy(object());
}

void MessageBoxMgr::Awake() { SetInstance(this, false); }

MessageBoxUnit* MessageBoxMgr::Create() {
  Object* box = LoadingCanvasMgr::Instance()->LoadingCanvas("MessageBoxUnit", object());
  // Null when there is no such template; the callers then do nothing, and no callback runs.
  return box ? box->Get<MessageBoxUnit>() : nullptr;
}

void MessageBoxMgr::Show(int iId, ConfirmHandle confirm, CancelHandle cancel, std::string_view p1, std::string_view p2,
                         std::string_view p3, std::string_view p4) {
  if (auto* box = Create()) box->Show(iId, std::move(confirm), std::move(cancel), p1, p2, p3, p4);
}
void MessageBoxMgr::ShowServerErrorCode(std::string_view strMsgName, std::string_view errorCode,
                                        ConfirmHandle confirm) {
  if (auto* box = Create()) box->ShowServerErrorCode(strMsgName, errorCode, std::move(confirm));
}
void MessageBoxMgr::ShowServerErrorCode(std::string_view content, ConfirmHandle confirm) {
  if (auto* box = Create()) box->ShowServerErrorCode(content, std::move(confirm));
}
void MessageBoxMgr::ShowError(std::string_view title, std::string_view content, ConfirmHandle confirm) {
  if (auto* box = Create()) box->Fill(title, content, false, std::move(confirm));
}
void MessageBoxMgr::ShowError(std::string_view title, std::string_view content, ConfirmHandle ok, CancelHandle cancel) {
  if (auto* box = Create()) box->Fill(title, content, true, std::move(ok), std::move(cancel));
}
void MessageBoxMgr::ShowFixMessage(std::string_view title, std::string_view content, ConfirmHandle confirm) {
  if (auto* box = Create()) box->ShowFixMsg(title, content, std::move(confirm));
}
void MessageBoxMgr::OnDisconnect() {}

// Checks the box itself, so that a box that was destroyed by other code doesn't block the next one.
bool EscQuit::IsOpen() { return bool(box); }

void EscQuit::Quit() {
  auto boxes = MessageBoxMgr::Instance();
  if (IsOpen() || !boxes) return;
  box = boxes->Create();
  if (box)
    box->Show(
        kQuitBox, [] { QuitProgram(); }, nullptr);
}

void EscQuit::Update() {
  // UseTagged acts as well as tests, so it stands last: it is reached only when Escape is pressed
  // and the quit box isn't open.
  if (!Input::IsPressed(Key::Escape) || IsOpen() || Focus::UseTagged(kBackTag)) return;
  // The quit box reads its texts from this table, so nothing opens before the table exists.
  if (!MessageBoxStaticDataSingleton::IsNull()) Quit();
}

MEMBERS(MessageBoxUnit, Component, m_TextTitle, m_TextContent, m_GoConfirm, m_GoCancel, m_ContentScroll, m_Confirm,
        m_Cancel, Show, (ShowServerErrorCode, void(std::string_view, std::string_view, ConfirmHandle)), ShowFixMsg,
        OnOKClick, OnCancelClick)
MEMBERS(MessageBoxMgr, Component, Show, (ShowServerErrorCode, void(std::string_view, std::string_view, ConfirmHandle)),
        (ShowError, void(std::string_view, std::string_view, ConfirmHandle)), ShowFixMessage, OnDisconnect, Create)
MEMBERS(EscQuit, Component, Quit, IsOpen)
