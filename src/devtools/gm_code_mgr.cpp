/*
 * Holds the console and its floating button, and turns commands into chat messages. GMCheckArea
 * passes taps to TimeClock, which shows or hides the button for operators; a click on GMButton
 * opens the console, whose Start calls Init here to fill it. While the button is active, Update
 * refreshes the delay. IsOpenGame gates the taps: Hide clears it, and they then leave the button
 * alone until it is set again.
 */
#include "devtools/gm_code_mgr.h"

#include "account/account_data.h"
#include "account/global_data.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/chat_requests.h"
#include "engine/format.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "foundation/time_mgr.h"
#include "net/client_socket_mgr.h"
#include "tables/gm_codes.h"
#include "tables/servers.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr int32_t kTapsBeforeTheLast = 5;
constexpr float kLongestPause = 1;                    // seconds between two taps
constexpr int64_t kGoodDelay = 100, kBadDelay = 200;  // milliseconds
constexpr int64_t kLongestDelay = 999;
constexpr Vector2 kFarthest{910, 490};  // from the middle of the window, where the button may be dragged

const Color kGood{0, 1, 0}, kFair{1, 0.92f, 0.016f}, kBad{1, 0, 0};

}  // namespace

void GMCodeMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { Close(); });
}

// Five taps raise the count to 5; the one after finds it there, resets it and switches the button.
// Below five, a tap outside the window of the one before begins again at 1.
void GMCodeMgr::TimeClock() {
  if (TimeClickCount >= kTapsBeforeTheLast) {
    TimeClickCount = 0;
    return CheckGMJurisdiction();
  }
  if (!TimeStart) TimeClickCount = 0;
  ++TimeClickCount;
  // The earlier tap's window has to stop, or its end would clear TimeStart within this tap's
  // second.
  m_window.Stop();
  m_window = StartRoutine(EndWindow());
}

Routine GMCodeMgr::EndWindow() {
  TimeStart = true;
  co_await RealSeconds{kLongestPause};
  TimeStart = false;
}

// A login without a role counts as being in the game too.
bool GMCodeMgr::IsOperator() { return Player().RoleInfo && Player().RoleInfo->accountType == Protocol::GM; }

void GMCodeMgr::CheckGMJurisdiction() {
  if (IsOpenGame && IsOperator()) gmBtnObj->SetActive(!gmBtnObj->IsActiveSelf());
}

void GMCodeMgr::Update() {
  SetShown(m_CurDelayTime, gmBtnObj->IsActiveSelf());
  if (gmBtnObj->IsActiveSelf()) ShowDelayTime();
}

void GMCodeMgr::ShowDelayTime() {
  const int64_t delay = ClientSocketMgr::Instance()->MessageDelayTime;
  // An unchanged delay ends here, so colour and text aren't set again every frame.
  if (delay == DelayTime) return;
  DelayTime = delay;
  // 99 is green, 100 to 200 yellow, 201 red. The text is clamped but the colour isn't: 1500 is red
  // and reads 999ms.
  m_CurDelayTime->SetColor(delay < kGoodDelay ? kGood : delay > kBadDelay ? kBad : kFair);
  SetText(m_CurDelayTime, Format("{0}ms", std::clamp<int64_t>(delay, 0, kLongestDelay)));
}

void GMCodeMgr::Show() {
  if (rootCanvas.Open(object())) SetShown(m_CurDelayTime, true);
}

void GMCodeMgr::Close() {
  rootCanvas.Close();
  SetShown(m_CurDelayTime, false);
}

void GMCodeMgr::Hide() {
  IsOpenGame = false;
  Close();
  gmBtnObj->SetActive(false);
}

void GMCodeMgr::Init() {
  GMCodeCanvas& console = *rootCanvas;
  const TimeMgr& clock = *TimeMgr::Instance();
  const uint32_t area = GlobalData::Instance()->m_uiAreaID;
  const auto server = ServerSelectStaticDataSingleton::Instance()->GetStaticData(area);
  SetText(console.CurServerTime, clock.ConvertMailTime(clock.GetCurrentServerTime()));
  SetText(console.CurServerID, std::to_string(area));
  SetText(console.CurIP, std::to_string(area));
  SetText(console.CurServerName, server ? server->m_strName : "");
  console.HotUpdateObj->SetActive(false);
  console.HotUpdateObj->SetActive(true);
  // The launcher's manager may be absent, and then the label keeps its text. Patch 12 reads
  // 1.0.12.
  if (auto launcher = LoadResourceMgr::Instance())
    SetText(console.CurHotUpdate, Format("1.0.{0}", launcher->serverPatchVersion));

  const auto fill = [](List<Live<GMCodeUnit>>& units, const List<RowRef<GMCodeStaticData>>& rows) {
    FillCells(units, rows.size(), [&](GMCodeUnit& unit, size_t i) { unit.Init(rows[i]); });
  };
  const auto& commands = *GMCodeStaticDataSingleton::Instance();
  fill(console.m_GMCodeCommonUnitList, commands.GetNotParaGMDataList());
  fill(console.m_GMCodeUnitList, commands.GetHasParaGMDataList());
}

void GMCodeMgr::SendGMCode(std::string command) {
  // Without a MessageSend the command is dropped silently. With one, additem 5 1 leaves as
  // @@@additem 5 1.
  if (!MessageSend::IsNull()) ChatRequests::ChatReq(0, "@@@" + command);
}

void GMCodeMgr::SendAllGM() {
  // Commands with parameters are left out, as their values have to be typed.
  for (const auto& row : GMCodeStaticDataSingleton::Instance()->GetNotParaGMDataList()) SendGMCode(row->m_sContent);
}

void GMCheckArea::OnPointerClick(const PointerEvent&) {
  if (auto console = GMCodeMgr::Instance()) console->TimeClock();
}

void GMButton::ShowDragging(bool dragging) {
  SetShown(m_DragingImage, dragging);
  SetShown(m_StayingImage, !dragging);
}

void GMButton::OnBeginDrag(const PointerEvent&) {
  // A script can pin the button before a drag or during one, so OnDrag tests isUsed again.
  if (isUsed) return;
  isOnDragIcon = true;
  ShowDragging(true);
}

void GMButton::OnDrag(const PointerEvent& event) {
  if (!isOnDragIcon || isOnDragPanel || isDisabled || isUsed) return;
  // The limits are in the parent's coordinates, so the pointer is converted first: x 1000 and y
  // -600 become 910 and -490. The depth stays as it was.
  const Vector3 pointer = object()->parent()->ToLocal(Screen::ToWorld(event.position));
  object()->SetLocalPosition({std::clamp(pointer.x, -kFarthest.x, kFarthest.x),
                              std::clamp(pointer.y, -kFarthest.y, kFarthest.y), object()->LocalPosition().z});
}

void GMButton::OnEndDrag(const PointerEvent&) {
  isOnDragIcon = isOnDragPanel = false;
  ShowDragging(false);
}

void GMButton::OnDrop(const PointerEvent&) {}

void GMButton::OnPointerClick(const PointerEvent&) {
  // A click that arrives while a drag is still going on must not open the console.
  if (!isOnDragIcon && !isOnDragPanel) GMCodeMgr::Instance()->Show();
}

MEMBERS(GMCodeMgr, Component, rootCanvas, gmBtnObj, m_CurDelayTime, IsOpenGame, DelayTime, TimeClickCount, TimeStart,
        TimeClock, CheckGMJurisdiction, Show, Close, Hide, Init, SendGMCode, SendAllGM, ShowDelayTime)
MEMBERS(GMCheckArea, Component)
MEMBERS(GMButton, Component, m_StayingImage, m_DragingImage, isOnDragIcon, isOnDragPanel, isUsed, isDisabled)
