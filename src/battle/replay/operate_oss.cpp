/*
 * Each public operation creates a StorageCall, hands it to a private routine that does the work,
 * and returns it at once through Begin. The routine asks the client, passes the answer to Check
 * and writes the outcome into the call, while Complete runs around it and marks the end. Calls and
 * answers are shared references, so the caller, the routine and the storage work on the same
 * objects. Awake must have run first, because the routines use `client` without testing it.
 */
#include "battle/replay/operate_oss.h"

#include "battle/replay/replay_key.h"
#include "engine/files.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/settings.h"

namespace {

// The second number counts only after a deletion pass: DeleteAll still deletes a first listing of
// three keys, but stops when a later one shows ten or fewer.
constexpr size_t kKeysInAListing = 1000, kKeysThatMayStay = 10;
constexpr std::string_view kUploadError = " Upload Error：", kDownloadError = " Download Error：",
                           kTransferError = " Transfer Error：", kSystemError = "System Error：",
                           kOwnError = "App自身异常捕获：";

}  // namespace

void OperateOSS::Awake() {
  SetInstance(this, false);
  // The account is read from the settings here and then kept by the client, so a setting changed
  // later doesn't reach it.
  client = MakeHttpStorage({Setting("ReplayEndPoint"), Setting("ReplayAccessKeyID"), Setting("ReplayAccessKeySecret"),
                            Setting("ReplayBucket")});
}

OperateOSS::Call OperateOSS::UploadFile(std::string localPath, std::string fileName) {
  const auto call = New<StorageCall>();
  return Begin(Upload(call, std::move(localPath), std::move(fileName)), call);
}

OperateOSS::Call OperateOSS::DownloadFile(std::string fileName, std::string savePath) {
  const auto call = New<StorageCall>();
  return Begin(Download(call, std::move(fileName), std::move(savePath)), call);
}

OperateOSS::Call OperateOSS::MoveFile(std::string sourceKey) {
  const auto call = New<StorageCall>();
  // ReplayUpload/2027030910/x.txt is copied to ReplayDownload/2027030910/x.txt. The source stays
  // where it is.
  return Begin(Copy(call, sourceKey, Replace(sourceKey, ReplayKey::kUploadFolder, ReplayKey::kDownloadFolder)), call);
}

OperateOSS::Call OperateOSS::GetAllFileName(std::string path) {
  const auto call = New<StorageCall>();
  return Begin(ListKeys(call, std::move(path)), call);
}

OperateOSS::Call OperateOSS::DeleteObj(std::string fileName) {
  const auto call = New<StorageCall>();
  return Begin(Delete(call, {std::move(fileName)}), call);
}

OperateOSS::Call OperateOSS::DeleteAllObjs(std::string prefix) {
  DebugOutput::LogError(prefix);
  const auto call = New<StorageCall>();
  return Begin(DeleteAll(call, std::move(prefix)), call);
}

OperateOSS::Call OperateOSS::Begin(Routine steps, Call call) {
  StartRoutine(Complete(std::move(steps), call));
  return call;
}

Routine OperateOSS::Complete(Routine steps, Call call) {
  try {
    co_await std::move(steps);
  } catch (const std::exception& error) {
    // The steps may throw after they have written an outcome, so it is replaced by a failure. The
    // exception ends here, and a waiting caller learns of it through `succeeded`.
    call->succeeded = false;
    DebugOutput::LogError(std::string(kSystemError) + error.what());
  }
  // Reached after a caught exception too, or whoever waits for `done` would wait forever. It comes
  // last so that `succeeded` and `keys` are final by then.
  call->done = true;
}

// A refusal by the service is logged with the client's name in front, another failure with
// `otherError` alone. Without a failure nothing is logged, and the result can serve directly as
// the call's outcome.
bool OperateOSS::Check(const StorageAnswer& answer, std::string_view serviceError, std::string_view otherError) const {
  if (answer.failure == StorageAnswer::Failure::Service)
    DebugOutput::LogError(std::string(client->Name()) + std::string(serviceError) + answer.message);
  if (answer.failure == StorageAnswer::Failure::Other) DebugOutput::LogError(std::string(otherError) + answer.message);
  return answer.failure == StorageAnswer::Failure::None;
}

Routine OperateOSS::Upload(Call call, std::string localPath, std::string key) {
  const std::optional<std::string> bytes = ReadFile(localPath);
  // An unreadable file ends the upload before the service is asked. The test is for a missing
  // optional, not for empty contents.
  if (!bytes) throw FileError("can't read " + localPath);
  const auto answer = New<StorageAnswer>();
  Routine asking = client->Put(key, *bytes, answer);
  co_await std::move(asking);
  call->succeeded = Check(*answer, kUploadError, kSystemError);
  if (call->succeeded) DebugOutput::LogWarning("UploadComplete");
}

Routine OperateOSS::Download(Call call, std::string key, std::string savePath) {
  const auto answer = New<StorageAnswer>();
  Routine asking = client->Get(key, answer);
  co_await std::move(asking);
  if (!Check(*answer, kDownloadError, kSystemError)) co_return;
  WriteFile(savePath, answer->bytes);
  // Set only after WriteFile has returned, so an exception while saving leaves the call failed
  // although the bytes have arrived.
  call->succeeded = true;
  DebugOutput::LogWarning("Download Complete");
}

Routine OperateOSS::Copy(Call call, std::string from, std::string to) {
  const auto answer = New<StorageAnswer>();
  Routine asking = client->Copy(from, to, answer);
  co_await std::move(asking);
  call->succeeded = Check(*answer, kDownloadError, kSystemError);
  if (call->succeeded) call->keys = {to};
}

Routine OperateOSS::ListKeys(Call call, std::string prefix) {
  const auto answer = New<StorageAnswer>();
  Routine asking = client->ListKeys(prefix, kKeysInAListing, answer);
  co_await std::move(asking);
  call->succeeded = Check(*answer, kTransferError, kOwnError);
  // A record's key ends in its extension, so one that ends in a slash is no record. These go after
  // the service has applied its limit, so the list may be shorter than the limit although more
  // records exist.
  std::erase_if(answer->keys, [](const std::string& key) { return key.ends_with('/'); });
  // A key without a time compares below all others, and so comes last.
  std::ranges::stable_sort(answer->keys, std::greater(), ReplayKey::TimeOf);
  call->keys = std::move(answer->keys);
}

Routine OperateOSS::Delete(Call call, List<std::string> keys) {
  const auto answer = New<StorageAnswer>();
  Routine asking = client->Delete(keys, answer);
  co_await std::move(asking);
  call->succeeded = Check(*answer, kTransferError, kOwnError);
}

// Lists and deletes in turns, since a listing is limited. With 2500 records the passes remove
// 1000, 1000 and 500, and an empty listing ends the loop. With 1005, the five left after the first
// pass stay.
Routine OperateOSS::DeleteAll(Call call, std::string prefix) {
  // A call of its own, so that the listings don't overwrite the outcome and keys of the one that
  // the caller holds.
  const auto listing = New<StorageCall>();
  List<std::string> before;
  while (true) {
    Routine looking = ListKeys(listing, prefix);
    co_await std::move(looking);
    // `before` is empty only on the first pass. There the listing decides the outcome, so a failed
    // one is reported and an empty folder counts as success. Later the outcome is that of the last
    // Delete.
    if (before.empty()) call->succeeded = listing->succeeded;
    const bool is_enough = !before.empty() && listing->keys.size() <= kKeysThatMayStay;
    if (listing->keys.empty() || is_enough) co_return;
    // Without this, keys that survive every deletion would keep the loop going forever.
    if (listing->keys == before) break;  // the last pass removed nothing
    before = listing->keys;
    Routine deleting = Delete(call, before);
    co_await std::move(deleting);
  }
  // Reached only through the break, and overrides a success that the last Delete may have
  // reported.
  call->succeeded = false;
}

MEMBERS(StorageCall, void, done, succeeded, keys)
MEMBERS(OperateOSS, Component, UploadFile, DownloadFile, MoveFile, GetAllFileName, DeleteObj, DeleteAllObjs)
