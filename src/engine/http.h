// HTTP GET that runs along with the frames and never holds one up. Only http and https are spoken, certificates are
// checked, and a request to https is never led on to http.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ref.h"

struct HttpOptions {
  float time_out = 0;       // real seconds for the whole request; 0 is no limit
  float idle_time_out = 0;  // real seconds without a new byte; 0 is no limit
  // Asks for the bytes from there on. A server may answer whole all the same: `begins_at` tells.
  std::optional<uint64_t> from;
  bool size_only = false;  // ends with success as soon as `content_length` is known
  // Gets each piece of a good answer as it comes; `body` stays empty. An error in it ends the request.
  std::function<void(std::string_view)> on_bytes;
};

enum class HttpFailure { None, Network, Status, Aborted };

// One request. It ends when nobody holds it any more.
class HttpRequest : public Record {
 public:
  ~HttpRequest() override;

  bool IsDone() const { return m_done; }
  // Done, with status 200 or 206.
  bool HasSucceeded() const { return m_done && failure == HttpFailure::None; }
  void Abort();

  HttpFailure failure = HttpFailure::None;
  std::string error;  // for the log; empty unless it failed
  int status = 0;     // 0 until the server has answered
  std::string body;
  uint64_t received = 0;                   // bytes of the answer so far
  std::optional<uint64_t> content_length;  // of this answer, when the server tells it
  uint64_t begins_at = 0;                  // the answer's first byte is this one of the file

 private:
  friend class HttpClient;
  struct Transfer* m_transfer = nullptr;  // nothing once done
  bool m_done = false;
};

// Starts a request in the current World, whose frames carry it on. Blanks and other letters that no address may hold
// are escaped. An address that makes no sense is a network failure.
Ref<HttpRequest> HttpGet(std::string_view url, HttpOptions options = {});
