/*
 * Lists, plays, copies and deletes battle records in the storage. A storage request returns a
 * StorageCall, and a routine waits for its done flag behind a cover over the screen before it acts
 * on the result. Listings go through FillList, which reads the folder in tempOSSFilePath; a
 * successful copy and a deletion both list that folder again. Init has to come first, since it
 * sets the folder and the callback for playback.
 */
#include "devtools/gm_battle_record_canvas.h"

#include "battle/replay/battle_record_mgr.h"
#include "battle/replay/operate_oss.h"
#include "battle/replay/replay_key.h"
#include "engine/input.h"
#include "engine/rich_text.h"
#include "engine/text_field.h"
#include "ui/fill.h"
#include "ui/lists/scroll_list.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Covers the screen for as long as it lives, which ends with the routine that holds it.
struct Waiting {
  Waiting() { WaitingResMgr::Instance()->Show(0.5f); }
  ~Waiting() {
    // The manager can be gone by the time a routine is torn down, hence the test.
    if (auto waiting = WaitingResMgr::Instance()) waiting->Hide();
  }
};

// Takes the Ref by value, so that the routine itself keeps the call alive while it waits.
Routine Await(Ref<StorageCall> call) {
  const Waiting waiting;
  co_await Until{[&] { return call->done; }};
}

}  // namespace

void GMBattleRecordItem::OnDownloadClick() { object()->FindAbove<GMBattleRecordCanvas>()->Download(m_key); }
void GMBattleRecordItem::OnCopyClick() { object()->FindAbove<GMBattleRecordCanvas>()->Copy(m_key); }

void GMBattleRecordCanvas::Init(Action afterLoad) {
  if (tempOSSFilePath.empty()) tempOSSFilePath = ReplayKey::kUploadFolder;
  m_AfterLoad = std::move(afterLoad);
  object()->SetActive(true);
}

void GMBattleRecordCanvas::Exit() { object()->SetActive(false); }

void GMBattleRecordCanvas::GetFileListByTime() {
  const std::string& hour = m_GetFilesByTimeText->text();
  tempOSSFilePath = std::string(ReplayKey::kUploadFolder) + (hour.empty() ? "" : hour + "/");
  RefreshFileList();
}

void GMBattleRecordCanvas::FilterFileListByName() { StartRoutine(FillList(m_FilterText->text())); }
void GMBattleRecordCanvas::RefreshFileList() { StartRoutine(FillList("")); }

Routine GMBattleRecordCanvas::FillList(std::string fragment) {
  // Empties the list first, so that no row of the old listing can be clicked during the wait.
  CreateFileList({});
  const auto listing = OperateOSS::Instance()->GetAllFileName(tempOSSFilePath);
  Routine listed = Await(listing);
  co_await std::move(listed);
  fileNames = listing->succeeded ? listing->keys : List<std::string>();
  // fileNames keeps the whole listing; only this copy is filtered. An empty fragment is found in
  // every key, so RefreshFileList shows them all.
  List<std::string> keys = fileNames;
  std::erase_if(keys, [&](const std::string& key) { return key.find(fragment) == std::string::npos; });
  CreateFileList(std::move(keys));
}

void GMBattleRecordCanvas::CreateFileList(List<std::string> keys) {
  // Counted before the move: arguments have no fixed order of evaluation, so keys could already be
  // empty in the call below.
  const size_t count = keys.size();
  m_CellParent->SetSize(uint32_t(count), [keys = std::move(keys)](Object* cell, int32_t index) {
    auto row = cell->Get<GMBattleRecordItem>();
    row->m_key = keys[size_t(index)];
    SetText(row->m_FileNameText, Literal(row->m_key));
  });
}

void GMBattleRecordCanvas::PlayLocal() {
  if (BattleRecordMgr::Instance()->StartMsg()) m_AfterLoad();
}

void GMBattleRecordCanvas::Download(std::string key) {
  BattleRecordMgr::Instance()->PlayStored(std::move(key), m_AfterLoad);
}

void GMBattleRecordCanvas::Copy(std::string key) { StartRoutine(CopyAndList(std::move(key))); }

Routine GMBattleRecordCanvas::CopyAndList(std::string key) {
  const auto copy = OperateOSS::Instance()->MoveFile(key);
  Routine copied = Await(copy);
  co_await std::move(copied);
  // A failed copy leaves the list and the clipboard as they were.
  if (!copy->succeeded) co_return;
  RefreshFileList();
  Input::SetClipboard(copy->keys[0]);
}

void GMBattleRecordCanvas::Delete() { StartRoutine(DeleteAndList()); }

// Empties the folder of the last listing, not that of the hour now typed, and a name filter
// doesn't narrow it.
Routine GMBattleRecordCanvas::DeleteAndList() {
  Routine deleted = Await(OperateOSS::Instance()->DeleteAllObjs(tempOSSFilePath));
  co_await std::move(deleted);
  RefreshFileList();
}

MEMBERS(GMBattleRecordItem, Component, m_FileNameText, m_key, OnDownloadClick, OnCopyClick)
MEMBERS(GMBattleRecordCanvas, Component, m_CellParent, m_GetFilesByTimeText, m_FilterText, tempOSSFilePath, fileNames,
        m_AfterLoad, Init, Exit, GetFileListByTime, FilterFileListByName, RefreshFileList, CreateFileList, PlayLocal,
        Download, Copy, Delete)
