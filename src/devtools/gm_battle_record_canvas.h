// The console's page of the records that players' devices have uploaded: watches them, copies them to the download
// folder, and empties a folder. Their keys are described in battle/replay/replay_key.h.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

class ScrollList;
class Text;
class TextField;
struct StorageCall;

class GMBattleRecordItem : public Component {
 public:
  void OnDownloadClick();
  void OnCopyClick();

  Live<Text> m_FileNameText;
  std::string m_key;
};

class GMBattleRecordCanvas : public Component {
 public:
  using Action = std::function<void()>;

  void Init(Action afterLoad);  // opens it; `afterLoad` runs once a playback has begun
  void Exit();

  // Each lists a part of the storage, newest records first.
  void GetFileListByTime();     // of the typed hour, like 2027030910, or of all
  void FilterFileListByName();  // whose key contains the typed text
  void RefreshFileList();
  void CreateFileList(List<std::string> keys);

  void PlayLocal();  // the last record on this device
  void Download(std::string key);
  void Copy(std::string key);  // and puts the new key on the clipboard
  void Delete();               // all that the last listing could show: without an hour, the whole upload folder

  Live<ScrollList> m_CellParent;
  Live<TextField> m_GetFilesByTimeText, m_FilterText;
  std::string tempOSSFilePath;  // the folder that is listed
  List<std::string> fileNames;
  Action m_AfterLoad;

 private:
  Routine FillList(std::string fragment);
  Routine CopyAndList(std::string key);
  Routine DeleteAndList();
};
