/*
 * Carries HTTP requests with libcurl's multi interface, without blocking. Start only prepares a
 * Transfer; Run, in the Input phase of each frame, hands new ones to the library, lets it work,
 * ends those that are finished or too slow, and removes them at last. A request and its Transfer
 * point at each other until End or the request's destructor cuts the link. A Transfer without a
 * request counts as ended, but is freed only by RemoveEnded, because the library may be in the
 * middle of one of its callbacks.
 */
#include "engine/http.h"

#include <curl/curl.h>

#include "engine/text.h"
#include "engine/world.h"

// What the library works on; outlives a request that was dropped inside one of its own callbacks.
struct Transfer {
  CURL* handle = curl_easy_init();
  HttpRequest* request;
  HttpOptions options;
  // The library reads the body from here without copying it, so it must stay unchanged until the
  // transfer is over.
  std::string url, body;
  curl_slist* headers = nullptr;
  bool started = false, answered = false;
  float time = 0, idle_time = 0;
  // The library writes its error text here; it stays empty if there is nothing to add, and Finish
  // then uses the general text for the result.
  char details[CURL_ERROR_SIZE] = {};
  ~Transfer() {
    // The handle goes first, since it still refers to the header list.
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
  }
};

namespace {

// A long frame doesn't count towards the timeouts: it isn't the server's fault.
constexpr float kMostFrameSeconds = 0.5f;
constexpr long kPieceSize = 204'800;

std::string EscapeAllBut(std::string_view text, bool (*is_allowed)(char)) {
  std::string result;
  for (char letter : text) {
    // Room for "%", two digits and the closing zero. The cast to uint8_t below keeps bytes from
    // 0x80 on to two digits where char is signed.
    char code[4];
    std::snprintf(code, sizeof code, "%%%02X", uint8_t(letter));
    result += is_allowed(letter) ? std::string(1, letter) : code;
  }
  return result;
}

// "%" is left alone, so that parts which are already escaped aren't escaped twice: "a b%20c"
// becomes "a%20b%20c".
std::string EscapeAddress(std::string_view url) {
  return EscapeAllBut(url,
                      [](char letter) { return letter > ' ' && letter < 0x7F && !std::strchr("\"<>\\^`{|}", letter); });
}

const char* HeaderOf(CURL* handle, const char* name) {
  curl_header* header = nullptr;
  // The -1 asks for the last response, which after redirects is the one that counts.
  return curl_easy_header(handle, name, 0, CURLH_HEADER, -1, &header) == CURLHE_OK ? header->value : nullptr;
}

}  // namespace

class HttpClient : public System {
 public:
  HttpClient() {
    // Static, so that the library is set up once for the process even if several Worlds have a
    // client. A failure is remembered too, and then each further client throws.
    static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (started != CURLE_OK) throw Error(curl_easy_strerror(started));
    m_all = curl_multi_init();
  }

  ~HttpClient() override {
    // Requests may outlive the client. End clears their pointers to the transfers, which their
    // destructors would otherwise write to after the transfers are freed.
    for (auto& transfer : m_transfers) End(*transfer, HttpFailure::Aborted, "nothing carries it on any more");
    RemoveEnded();
    curl_multi_cleanup(m_all);
  }

  Ref<HttpRequest> Start(std::string_view method, std::string_view url, std::string body, HttpOptions options) {
    auto request = New<HttpRequest>();
    auto& transfer = *m_transfers.emplace_back(std::make_unique<Transfer>());
    // A plain pointer: the client doesn't keep the request alive, and so dropping the last
    // reference cancels it.
    transfer.request = request.get();
    transfer.options = std::move(options);
    transfer.url = EscapeAddress(url);
    request->m_transfer = &transfer;

    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.handle, option, value); };
    set(CURLOPT_URL, transfer.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, LowerCase(url).starts_with("https:") ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_BUFFERSIZE, kPieceSize);
    set(CURLOPT_ERRORBUFFER, transfer.details);
    set(CURLOPT_PRIVATE, &transfer);
    set(CURLOPT_WRITEDATA, &transfer);
    set(
        CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t size, Transfer* to) {
          return Take(*to, {bytes, size});
        });
    // A proxy can't reach the servers of this machine.
    if (std::string host = LowerCase(url); host.find("://127.0.0.1") < 6 || host.find("://localhost") < 6)
      set(CURLOPT_PROXY, "");
    // A start of 500 gives "500-", from there to the end. The library copies such strings, so the
    // temporary may go at once.
    if (transfer.options.from) set(CURLOPT_RANGE, (std::to_string(*transfer.options.from) + "-").c_str());
    for (const std::string& line : transfer.options.headers)
      transfer.headers = curl_slist_append(transfer.headers, line.c_str());
    // With GET, a body that was passed is ignored.
    if (method != "GET") {
      transfer.body = std::move(body);
      transfer.headers = curl_slist_append(transfer.headers, "Expect:");  // else long bodies wait for "100 Continue"
      set(CURLOPT_CUSTOMREQUEST, std::string(method).c_str());
      set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.body.size()));
      set(CURLOPT_POSTFIELDS, transfer.body.data());
    }
    set(CURLOPT_HTTPHEADER, transfer.headers);
    return request;
  }

  void Run(Phase phase) override {
    if (phase != Phase::Input || m_transfers.empty()) return;
    // Not done by Start: a receiver may ask for the next file while the library calls it.
    for (auto& transfer : m_transfers)
      if (!std::exchange(transfer->started, true)) curl_multi_add_handle(m_all, transfer->handle);
    int running = 0;
    // Take runs inside this call, and a receiver may start or abort requests there. That can
    // lengthen m_transfers, so no loop over it may be open here; new ones are handed over in the
    // next frame.
    curl_multi_perform(m_all, &running);
    for (int left = 0; CURLMsg* message = curl_multi_info_read(m_all, &left);) {
      Transfer* transfer = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
      Finish(*transfer, message->data.result);
    }
    float seconds = std::min(World::Current().clock.unscaled_delta, kMostFrameSeconds);
    // Comes after the finished ones have ended: an answer that arrives in the last moment doesn't
    // become a time-out, because End ignores a transfer without a request.
    for (auto& transfer : m_transfers) CountTime(*transfer, seconds);
    RemoveEnded();
  }

  static void End(Transfer& transfer, HttpFailure failure, std::string_view error) {
    // The first call decides the outcome; later ones find no request and change nothing.
    HttpRequest* request = std::exchange(transfer.request, nullptr);
    if (!request) return;
    request->m_transfer = nullptr;
    request->m_done = true;
    request->failure = failure;
    request->error = error;
  }

 private:
  static void ReadHead(Transfer& transfer) {
    HttpRequest& request = *transfer.request;
    long status = 0;
    // Stays negative if the server doesn't tell the length; content_length is then left empty.
    curl_off_t length = -1;
    curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(transfer.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    request.status = int(status);
    if (length >= 0) request.content_length = uint64_t(length);
    transfer.answered = true;
    // Any other status leaves begins_at at 0: with 200 the server sends the file from its start,
    // even if a range was requested.
    if (status != 206) return;
    const char* range = HeaderOf(transfer.handle, "Content-Range");
    unsigned long long start = 0;
    // "bytes 500-999/1000" gives 500. If the header is missing or unreadable, the requested start
    // is assumed.
    request.begins_at =
        range && std::sscanf(range, "bytes %llu-", &start) == 1 ? start : transfer.options.from.value_or(0);
  }

  static bool IsGood(int status) { return status == 200 || status == 206; }

  // Answers how many bytes were taken; fewer than given ends the transfer.
  static size_t Take(Transfer& transfer, std::string_view bytes) {
    Ref<HttpRequest> request(transfer.request);  // keeps the request alive while its callbacks run
    if (!request) return 0;
    if (!transfer.answered) ReadHead(transfer);
    transfer.idle_time = 0;
    // Taking nothing makes the library stop with a write error. Finish turns that into a status
    // failure, or into success for size_only.
    if (!IsGood(request->status) || transfer.options.size_only) return 0;
    request->received += bytes.size();
    // Checked before the bytes are added, so `body` doesn't grow beyond the limit. With a receiver
    // there is no limit.
    if (!transfer.options.on_bytes && request->received > transfer.options.longest_body)
      End(transfer, HttpFailure::Aborted, "the answer is too long");
    else if (!transfer.options.on_bytes)
      request->body += bytes;
    else if (!Guard("receiving " + transfer.url, [&] { transfer.options.on_bytes(bytes); }))
      End(transfer, HttpFailure::Aborted, "the receiver failed");
    // End or an Abort by the receiver has cleared the pointer, and 0 stops the transfer. If the
    // receiver dropped the last outside reference, the request dies on return from here and
    // RemoveEnded picks up the transfer.
    return transfer.request ? bytes.size() : 0;
  }

  static void Finish(Transfer& transfer, CURLcode result) {
    if (!transfer.request) return;
    if (result == CURLE_OK && !transfer.answered) ReadHead(transfer);  // an answer without a body
    int status = transfer.request->status;
    // The status is tested before the result, because Take refuses the body of a bad answer and
    // the result is then a write error, which would pass for a network failure.
    if (transfer.answered && !IsGood(status))
      End(transfer, HttpFailure::Status, "the server answered with status " + std::to_string(status));
    else if (result == CURLE_OK || (transfer.answered && transfer.options.size_only))
      End(transfer, HttpFailure::None, {});
    else
      End(transfer, HttpFailure::Network, transfer.details[0] ? transfer.details : curl_easy_strerror(result));
  }

  static void CountTime(Transfer& transfer, float seconds) {
    transfer.time += seconds;
    transfer.idle_time += seconds;
    auto past = [](float time, float limit) { return limit > 0 && time > limit; };
    if (past(transfer.time, transfer.options.time_out) || past(transfer.idle_time, transfer.options.idle_time_out))
      End(transfer, HttpFailure::Network, "time-out");
  }

  void RemoveEnded() {
    std::erase_if(m_transfers, [&](auto& transfer) {
      // The handle must leave the multi handle before the Transfer, and with it the handle, is
      // destroyed.
      if (!transfer->request) curl_multi_remove_handle(m_all, transfer->handle);
      return !transfer->request;
    });
  }

  CURLM* m_all;
  // Held by pointer so that a Transfer keeps its address when the vector grows: the request and
  // the library's options refer to it.
  std::vector<std::unique_ptr<Transfer>> m_transfers;
};

HttpRequest::~HttpRequest() {
  // The transfer is now ended, and the next RemoveEnded frees it.
  if (m_transfer) m_transfer->request = nullptr;
}

void HttpRequest::Abort() {
  if (m_transfer) HttpClient::End(*m_transfer, HttpFailure::Aborted, "aborted");
}

Ref<HttpRequest> HttpGet(std::string_view url, HttpOptions options) {
  return HttpSend("GET", url, {}, std::move(options));
}

Ref<HttpRequest> HttpSend(std::string_view method, std::string_view url, std::string body, HttpOptions options) {
  return World::Current().Get<HttpClient>().Start(method, url, std::move(body), std::move(options));
}

std::string EscapeComponent(std::string_view text) {
  // The first comparison also keeps out negative values, which isalnum doesn't allow, and the zero
  // byte, which strchr would find at the end of its list. "a/b c" becomes "a%2Fb%20c".
  return EscapeAllBut(
      text, [](char letter) { return letter > ' ' && (std::isalnum(letter) || std::strchr("-._~", letter)); });
}

std::string UnescapeComponent(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    const char* digits = text.data() + i + 1;
    uint8_t code = 0;
    // Only "%" with two hexadecimal digits is decoded: "%41" becomes "A", while "100%" and "%4G"
    // stay as they are.
    if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2)
      i += 2;
    else
      code = uint8_t(text[i]);
    result += char(code);
  }
  return result;
}
