/*
 * Collects the encoded packets of a live battle and feeds a stored record back into MessageHandler
 * as if the server had sent it. RecordMsg fills m_RecordMsg, and SaveMsg moves it to m_endedRecord
 * and uploads it if the battle was not a PvE match. A playback passes from PlayStored through the
 * download to StartMsg and Play, each of which can also be the entry. m_IsRecord marks the
 * playback: it blocks recording and a second playback, and StopReplay undoes what Play has set up
 * only while it is set.
 */
#include "battle/replay/battle_record_mgr.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/battle_end.h"
#include "battle/replay/operate_oss.h"
#include "battle/replay/record_file.h"
#include "battle/replay/replay_key.h"
#include "battle/results/battle_result_mgr.h"
#include "boot/loading/loading_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "engine/files.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/time_controller.h"
#include "foundation/time_mgr.h"
#include "net/protocol/battle.h"
#include "net/protocol/codec.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "ui/hint_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr int kNoRecordHint = 1;
constexpr float kLongestOpening = 60;  // seconds

bool TellThatThereIsNoRecord() {
  HintMgr::Instance()->ShowClientLangDebug(kNoRecordHint);
  return false;
}

}  // namespace

void BattleRecordMgr::Awake() {
  SetInstance(this, false);
  SAVE_PATH = DataFolder() + "/record.txt";
}

bool BattleRecordMgr::IsReplay() { return !IsNull() && Instance()->m_IsRecord; }

void BattleRecordMgr::RecordMsg(Ref<Protocol::Packet> msg) {
  // Packets of a playback must not be recorded again.
  if (m_IsRecord) return;
  const Protocol::BattleMessage& message = *msg->battle_message;
  if (message.protocolId == Protocol::PID_BATTLESTART_NTF) {
    m_RecordMsg.clear();  // of an earlier battle that never reached its result
    m_bCanUpload = false;
  }
  const auto& info = message.battle_info_ex_notify;
  if (message.protocolId == Protocol::PID_BATTLE_INFO_EX_NTF && info) {
    // Decided only when the battle's info arrives; until then the start packet has left it false,
    // so a battle without that info is never uploaded.
    m_bCanUpload = info->matchType != Protocol::PveMatch;
    SetOSSSavePath(ReplayKey::FileName(*info, TimeMgr::Instance()->GetCurrentServerTime()));
  }
  std::string bytes, reason;
  // A packet that fails to encode is logged and left out, and recording goes on with the next.
  if (Protocol::Encode(*msg, bytes, reason))
    m_RecordMsg.push_back(std::move(bytes));
  else
    DebugOutput::LogError("a battle message can't be recorded: " + reason);
}

void BattleRecordMgr::SetOSSSavePath(std::string localFileName) {
  OSS_Save_Name = ReplayKey::ForUpload(TimeMgr::Instance()->GetCurDateTime(), localFileName);
  DebugOutput::Log("OSS_Save_Name:" + OSS_Save_Name);
}

void BattleRecordMgr::SaveMsg() {
  // At the end of a playback only the mode is cleared; the last live record stays available to
  // LatestRecord.
  if (std::exchange(m_IsRecord, false)) return;
  m_endedRecord = std::exchange(m_RecordMsg, {});
  // The permission is used up here, so one battle's info allows one upload.
  if (!std::exchange(m_bCanUpload, false)) return;
  WriteFile(SAVE_PATH, RecordFile::Write(m_endedRecord));
  OperateOSS::Instance()->UploadFile(SAVE_PATH, OSS_Save_Name);
}

std::string BattleRecordMgr::LatestRecord() const {
  return RecordFile::Write(m_RecordMsg.empty() ? m_endedRecord : m_RecordMsg);
}

bool BattleRecordMgr::StartMsg() {
  const std::optional<std::string> record = ReadFile(SAVE_PATH);
  return record ? Play(*record) : TellThatThereIsNoRecord();
}

bool BattleRecordMgr::Play(const std::string& record) {
  MessageHandler& messages = *MessageHandler::Instance();
  // Refused without a hint while another playback runs, outside the lobby, or when a live battle
  // is about to start.
  if (m_IsRecord || !messages.IsInState(MessageHandler::eState::Lobby) || messages.m_bWaitingBattleStart) return false;
  std::string reason;
  // Decoded completely before any state changes, so a damaged record leaves the lobby as it was.
  const auto packets = RecordFile::Read(record, reason);
  if (!packets) {
    DebugOutput::Log("the record can't be played: " + reason);
    return TellThatThereIsNoRecord();
  }
  // Set before the packets are handed over, since RecordMsg would otherwise take them for a live
  // battle.
  m_IsRecord = true;
  messages.ClearBattleMsgList();
  messages.SetState(MessageHandler::eState::Battle);
  for (const auto& packet : *packets) messages.OnMsg(packet);
  m_opening = StartRoutine(AwaitOpening());
  return true;
}

// Gives up after a minute: a damaged record may never open, and until then there is no button to leave the battle.
Routine BattleRecordMgr::AwaitOpening() {
  // One deadline covers both waits: if loading begins after 20 seconds, 40 remain for the battle
  // to start. Unscaled time keeps the playback speed from stretching or shortening it.
  const double deadline = World::Current().clock.unscaled_time + kLongestOpening;
  auto is_late = [&] { return World::Current().clock.unscaled_time > deadline; };
  WaitingResMgr::Instance()->Show(2);  // covers the lobby, which gets no answers during a playback
  while (!UILoadingSceneSingleton::Instance()->IsLoading() && !is_late()) co_await NextFrame{};
  WaitingResMgr::Instance()->Hide();
  while (BattleLogicStatic::IsNull() || !BattleLogicStatic::Instance()->m_bBattleStart) {
    if (is_late()) {
      // EndReplay leads to StopReplay, which stops m_opening. The handle is emptied first so that
      // this routine doesn't stop itself before the hint is shown.
      m_opening = {};
      LoadingMgr::Instance()->Hide();
      EndReplay();
      TellThatThereIsNoRecord();
      co_return;
    }
    co_await NextFrame{};
  }
}

void BattleRecordMgr::PlayStored(std::string key, std::function<void()> started) {
  // A request during a running download is dropped together with its callback.
  if (!m_download.IsRunning()) m_download = StartRoutine(DownloadAndPlay(std::move(key), std::move(started)));
}

// The parameters are taken by value because the routine outlives the call that started it.
Routine BattleRecordMgr::DownloadAndPlay(std::string key, std::function<void()> started) {
  WaitingResMgr::Instance()->Show(0);
  const Ref<StorageCall> download = OperateOSS::Instance()->DownloadFile(key, SAVE_PATH);
  co_await Until{[&] { return download->done; }};
  // Hidden before StartMsg, because AwaitOpening then shows the indicator for its own wait.
  WaitingResMgr::Instance()->Hide();
  const bool plays = download->succeeded ? StartMsg() : TellThatThereIsNoRecord();
  if (plays && started) started();
}

void BattleRecordMgr::EndReplay() {
  if (!m_IsRecord) return;
  StopReplay();
  MessageHandler::Instance()->SetState(MessageHandler::eState::Lobby);
  UILoadingSceneSingleton::Instance()->GoToScene(BattleDefine::sLobbyScene, false);
  BattleResultMgr::Instance()->DestroyCanvas();
}

void BattleRecordMgr::StopReplay() {
  // A stopped routine never reaches its own Hide, so this is done for it, and must be asked before
  // the handles are stopped.
  if (m_download.IsRunning() || m_opening.IsRunning()) WaitingResMgr::Instance()->Hide();
  m_download.Stop();
  m_opening.Stop();
  // Without a playback the rest is skipped, so a live battle keeps its queued messages and its
  // speed.
  if (!std::exchange(m_IsRecord, false)) return;
  MessageHandler::Instance()->ClearBattleMsgList();
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  TimeController::Instance()->SetMultiple(1);
  // The scene lasts a few frames longer; without this it would accept moves as in a live battle.
  if (auto logic = BattleLogicStatic::Instance()) {
    logic->m_bBattleStart = false;
    logic->m_ListMsg.clear();
  }
  // Delayed calls left over from the playback would otherwise still fire after the return to the
  // lobby.
  BattleLogicSingleton::Instance()->CancelInvoke(&BattleLogicSingleton::GotoBattle);
  if (auto end = MsgProcess_BattleEndNtf::Instance()) end->CancelInvoke();
}

MEMBERS(BattleRecordMgr, Component, m_IsRecord, SAVE_PATH, OSS_Save_Name, m_bCanUpload, RecordMsg, SetOSSSavePath,
        SaveMsg, StartMsg, PlayStored, EndReplay, Play)
