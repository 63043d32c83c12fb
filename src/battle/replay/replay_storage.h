// The service that keeps records by key, as the game needs it. Its calls run along with the frames and always end.
#pragma once

#include <memory>

#include "engine/list.h"
#include "engine/routine.h"

struct StorageAnswer : Record {
  enum class Failure { None, Service, Other };  // the service refused; or it couldn't be asked

  Failure failure = Failure::None;
  std::string message;  // of the failure
  std::string bytes;
  List<std::string> keys;
};

struct StorageAccount {
  std::string endPoint, accessKeyId, accessKeySecret, bucket;
};

// Each operation has filled the answer when its routine ends.
class ReplayStorage {
 public:
  using Answer = Ref<StorageAnswer>;

  virtual ~ReplayStorage() = default;
  virtual std::string_view Name() const = 0;  // for the log
  virtual Routine Put(std::string key, std::string bytes, Answer answer) = 0;
  virtual Routine Get(std::string key, Answer answer) = 0;
  virtual Routine Copy(std::string from, std::string to, Answer answer) = 0;
  virtual Routine ListKeys(std::string prefix, size_t most, Answer answer) = 0;
  virtual Routine Delete(List<std::string> keys, Answer answer) = 0;
};

// Speaks the plain HTTP interface that practice/replay_bucket.h describes.
std::unique_ptr<ReplayStorage> MakeHttpStorage(StorageAccount account);
// What proves that a request comes from the holder of the secret, without sending that.
std::string StorageSignature(std::string_view secret, std::string_view method, std::string_view query,
                             std::string_view body);
