/*
 * Reaches the record storage over HTTP. The operations of HttpStorage differ only in the method,
 * query and body that they pass to Ask, which signs the request, sends it, waits for it and fills
 * the answer with either bytes or a failure. ListKeys then also splits the bytes into keys.
 * Strings are passed to the routines by value, because a routine keeps its parameters across a
 * wait, while a reference to a caller's temporary would dangle.
 */
#include "battle/replay/replay_storage.h"

#include <openssl/hmac.h>

#include "boot/oss_path_tool.h"
#include "engine/http.h"
#include "engine/text.h"

namespace {

constexpr float kStorageTimeOut = 20;
// 16 << 20 is 16,777,216 bytes, or 16 MiB.
constexpr uint64_t kLargestAnswer = 16 << 20;

class HttpStorage : public ReplayStorage {
 public:
  explicit HttpStorage(StorageAccount account) : m_account(std::move(account)) {}

  std::string_view Name() const override { return "Storage"; }

  Routine Put(std::string key, std::string bytes, Answer answer) override {
    return Ask("PUT", "key=" + EscapeComponent(key), std::move(bytes), answer);
  }
  Routine Get(std::string key, Answer answer) override { return Ask("GET", "key=" + EscapeComponent(key), "", answer); }
  Routine Copy(std::string from, std::string to, Answer answer) override {
    // The target is `key` and the source is `from`; the presence of `from` and the empty body set
    // this apart from Put.
    return Ask("PUT", "key=" + EscapeComponent(to) + "&from=" + EscapeComponent(from), "", answer);
  }

  Routine ListKeys(std::string prefix, size_t most, Answer answer) override {
    const std::string query = "prefix=" + EscapeComponent(prefix) + "&most=" + std::to_string(most);
    Routine asking = Ask("GET", query, "", answer);
    co_await std::move(asking);
    // After a failure `bytes` is still empty, so no keys are added. Empty lines, such as the one
    // after a final line break, are skipped.
    for (const std::string& line : Split(answer->bytes, "\n"))
      if (!line.empty()) answer->keys.push_back(UnescapeComponent(line));
  }

  Routine Delete(List<std::string> keys, Answer answer) override {
    std::string lines;
    // Escaping keeps a line break inside a key from being taken for the end of that key.
    for (const std::string& key : keys) lines += EscapeComponent(key) + "\n";
    return Ask("POST", "delete", std::move(lines), answer);
  }

 private:
  Routine Ask(std::string method, std::string query, std::string body, Answer answer) {
    // The signature covers the method, query and body exactly as they are sent below. Changing one
    // of them after this line would make the signature wrong.
    const std::string signature = StorageSignature(m_account.accessKeySecret, method, query, body);
    HttpOptions options{.time_out = kStorageTimeOut};
    options.headers = {"Authorization: " + m_account.accessKeyId + ":" + signature};
    const Ref<HttpRequest> request =
        HttpSend(method, JoinAddress(m_account.endPoint, m_account.bucket) + "?" + query, body, options);
    // The wait also ends when too much has arrived, and the Abort after it stops such a transfer.
    co_await Until{[&] { return request->IsDone() || request->received > kLargestAnswer; }};
    request->Abort();
    if (request->HasSucceeded()) {
      answer->bytes = std::move(request->body);
      co_return;
    }
    using Failure = StorageAnswer::Failure;
    // An HTTP status that reports an error means that the service answered and refused. Other
    // failures, such as a time-out, count as not having been able to ask.
    answer->failure = request->failure == HttpFailure::Status ? Failure::Service : Failure::Other;
    answer->message = request->error;
  }

  StorageAccount m_account;
};

}  // namespace

std::unique_ptr<ReplayStorage> MakeHttpStorage(StorageAccount account) {
  return std::make_unique<HttpStorage>(std::move(account));
}

std::string StorageSignature(std::string_view secret, std::string_view method, std::string_view query,
                             std::string_view body) {
  // The three parts are joined by line breaks, for example "GET", a break, "key=x", a break and an
  // empty body. Whoever checks the signature must build the same text.
  const std::string request = std::string(method) + "\n" + std::string(query) + "\n" + std::string(body);
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned length = 0;
  HMAC(EVP_sha256(), secret.data(), int(secret.size()), reinterpret_cast<const unsigned char*>(request.data()),
       request.size(), digest, &length);
  // SHA-256 gives 32 raw bytes, which may include zeros, so the length is passed along. They are
  // escaped to fit into a header line.
  return EscapeComponent({reinterpret_cast<const char*>(digest), length});
}
