// Non-blocking HTTP requests, advanced once a frame. Only http and https are allowed, certificates are checked, and
// https is never redirected to http.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ref.h"

struct HttpOptions {
  float time_out = 0;       // real seconds for the whole request; 0 is no limit
  float idle_time_out = 0;  // real seconds without a new byte; 0 is no limit
  // Requests a range from this byte on. A server may send the whole file anyway: check `begins_at`.
  std::optional<uint64_t> from;
  uint64_t longest_body = 16 << 20;  // bytes; a longer one ends the request as a failure
  bool size_only = false;            // ends with success as soon as `content_length` is known
  // Receives each chunk of a successful response; `body` then stays empty. If it throws, the request fails.
  std::function<void(std::string_view)> on_bytes;
  std::vector<std::string> headers;  // whole lines: "Name: value"
};

enum class HttpFailure { None, Network, Status, Aborted };

// One request. It is cancelled when its last reference goes.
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
  std::optional<uint64_t> content_length;  // of this response, if the server sends it
  uint64_t begins_at = 0;                  // the answer's first byte is this one of the file

 private:
  friend class HttpClient;
  struct Transfer* m_transfer = nullptr;  // null once done
  bool m_done = false;
};

// Starts a request in the current World. Blanks and other characters that are illegal in a URL are escaped. A malformed
// URL is reported as a network failure.
Ref<HttpRequest> HttpGet(std::string_view url, HttpOptions options = {});
// The same with any method and a body.
Ref<HttpRequest> HttpSend(std::string_view method, std::string_view url, std::string body, HttpOptions options = {});

// Percent-escapes all but letters, digits and "-._~", so that any bytes can stand as one value of an address; and back.
std::string EscapeComponent(std::string_view text);
std::string UnescapeComponent(std::string_view text);
