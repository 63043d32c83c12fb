// Records every battle's packets as they arrive, stores the record of a match against a player, and plays a record back
// through the ordinary path of messages.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/protocol/forward.h"

class BattleRecordMgr : public SingletonSmart<BattleRecordMgr> {
 public:
  static bool IsReplay();  // false while there is no recorder

  void RecordMsg(Ref<Protocol::Packet> msg);
  void SetOSSSavePath(std::string localFileName);
  void SaveMsg();  // ends the record
  // As a file would hold it: the running battle so far or, once that has ended, the whole of it, a level's too.
  std::string LatestRecord() const;

  // Each starts a playback from the lobby or, for a missing or damaged record, shows a hint and changes nothing.
  bool StartMsg();  // of SAVE_PATH
  bool Play(const std::string& record);
  // Downloads it to SAVE_PATH first, behind the waiting indicator. `started` runs if the playback has begun.
  void PlayStored(std::string key, std::function<void()> started = {});

  void EndReplay();   // and returns to the lobby
  void StopReplay();  // only the mode and a download: for a reset connection, which finds its own way

  void Awake() override;

  List<std::string> m_RecordMsg;
  bool m_IsRecord = false;  // a record is being played back
  std::string SAVE_PATH, OSS_Save_Name;
  bool m_bCanUpload = false;

 private:
  Routine DownloadAndPlay(std::string key, std::function<void()> started);
  Routine AwaitOpening();

  List<std::string> m_endedRecord;
  RoutineHandle m_download, m_opening;
};
