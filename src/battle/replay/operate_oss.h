// Uploads, downloads, lists, copies and deletes stored records. Each operation returns at once; a failure is logged,
// and whoever needs the outcome waits for it:
//
//   Ref<StorageCall> listing = OperateOSS::Instance()->GetAllFileName("ReplayUpload/");
//   co_await Until{[&] { return listing->done; }};
#pragma once

#include "battle/replay/replay_storage.h"
#include "foundation/singleton_smart.h"

struct StorageCall : Record {
  bool done = false, succeeded = false;
  List<std::string> keys;  // of a listing, newest first; of a copy, the new one
};

class OperateOSS : public SingletonSmart<OperateOSS> {
 public:
  using Call = Ref<StorageCall>;

  Call UploadFile(std::string localPath, std::string fileName);
  Call DownloadFile(std::string fileName, std::string savePath);  // only a complete download replaces the file
  Call MoveFile(std::string sourceKey);                           // copies from the upload to the download folder
  Call GetAllFileName(std::string path);                          // at most 1000
  Call DeleteObj(std::string fileName);
  Call DeleteAllObjs(std::string prefix);  // may leave up to ten

  void Awake() override;

  std::unique_ptr<ReplayStorage> client;

 private:
  Call Begin(Routine steps, Call call);
  Routine Complete(Routine steps, Call call);
  bool Check(const StorageAnswer& answer, std::string_view serviceError, std::string_view otherError) const;

  Routine Upload(Call call, std::string localPath, std::string key);
  Routine Download(Call call, std::string key, std::string savePath);
  Routine Copy(Call call, std::string from, std::string to);
  Routine ListKeys(Call call, std::string prefix);
  Routine DeleteAll(Call call, std::string prefix);
  Routine Delete(Call call, List<std::string> keys);
};
