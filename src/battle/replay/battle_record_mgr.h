// Records every battle's packets as they arrive, stores the record of a match against a player, and plays a record back
// through the ordinary path of messages.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
struct Packet;
}

class BattleRecordMgr : public SingletonSmart<BattleRecordMgr> {
 public:
  static bool IsReplay();  // false while there is no recorder

  void RecordMsg(Ref<Protocol::Packet> msg);
  void SetOSSSavePath(std::string localFileName);
  void SaveMsg();  // ends the record
  // The content of a record file: of the running battle so far, or of the last one once it has ended.
  std::string LatestRecord() const;

  // Each starts a playback from the lobby or, for a missing or damaged record, shows a hint and changes nothing.
  bool StartMsg();  // of SAVE_PATH
  bool Play(const std::string& record);
  // Downloads it to SAVE_PATH first, behind the waiting indicator. `started` runs if the playback has begun.
  void PlayStored(std::string key, std::function<void()> started = {});

  void EndReplay();   // and returns to the lobby
  void StopReplay();  // ends the replay mode and a download, without a change of scene: for a reset connection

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
