/*
 * Serves a small object store from a sorted map. Serve checks the signature and the bucket, then
 * lets the method and the names in the query choose between reading, listing, storing, copying and
 * deleting. All access begins with Records, which fills the map on first use.
 */
#include "practice/replay_bucket.h"

#include "battle/replay/replay_storage.h"
#include "engine/http.h"
#include "engine/text.h"
#include "foundation/settings.h"
#include "practice/server.h"

namespace {

constexpr char kOk[] = "200 OK", kForbidden[] = "403 Forbidden", kNotFound[] = "404 Not Found";

// "key=a%2Fb&most=5" gives key "a/b" and most "5". A name without a sign, like "delete", is kept
// with an empty value so that `contains` finds it. Of equal names the last wins.
std::map<std::string, std::string> ReadQuery(std::string_view query) {
  std::map<std::string, std::string> values;
  for (const std::string& pair : Split(query, "&")) {
    const size_t sign = pair.find('=');
    values[pair.substr(0, sign)] = sign == std::string::npos ? "" : UnescapeComponent(pair.substr(sign + 1));
  }
  return values;
}

bool IsSigned(const ReplayBucket::Request& request) {
  // The query is signed as it was sent, still escaped, so it must not be decoded before this
  // comparison.
  return request.authorization ==
         Setting("ReplayAccessKeyID") + ":" +
             StorageSignature(Setting("ReplayAccessKeySecret"), request.method, request.query, request.body);
}

}  // namespace

std::map<std::string, std::string>& ReplayBucket::Records() {
  // The flag, not an empty map, tells whether stocking is due; otherwise deleting the last record
  // would bring the stock back.
  if (!std::exchange(m_stocked, true)) m_records = World::Current().Get<PracticeServer>().StockedReplays();
  return m_records;
}

ReplayBucket::Answer ReplayBucket::Serve(const Request& request) {
  if (!IsSigned(request)) return {kForbidden};
  if (request.bucket != Setting("ReplayBucket")) return {kNotFound};
  auto query = ReadQuery(request.query);
  if (request.method == "GET" && query.contains("key")) return Get(query["key"]);
  // Without a readable `most` the limit is 0 and the list is empty.
  if (request.method == "GET" && query.contains("prefix"))
    return {kOk, Keys(query["prefix"], ReadNumber<size_t>(query["most"]).value_or(0))};
  if (request.method == "PUT" && query.contains("key")) {
    const Answer source = query.contains("from") ? Get(query["from"]) : Answer{kOk, std::string(request.body)};
    // A copy whose source is missing stores nothing and passes on the 404.
    if (source.status == kOk) Records()[query["key"]] = source.body;
    return {source.status};
  }
  if (request.method != "POST" || !query.contains("delete")) return {"400 Bad Request"};
  if (refuses_deleting) return {kForbidden};
  // Erasing an unknown key does nothing, so repeating a deletion succeeds as well.
  for (const std::string& line : Split(request.body, "\n")) Records().erase(UnescapeComponent(line));
  return {kOk};
}

ReplayBucket::Answer ReplayBucket::Get(const std::string& key) {
  const auto record = Records().find(key);
  return record == m_records.end() ? Answer{kNotFound} : Answer{kOk, record->second};
}

std::string ReplayBucket::Keys(const std::string& prefix, size_t most) {
  std::string lines;
  // Keys with the same prefix are neighbours in the sorted map. For "a/" and a limit of 2, the
  // keys a/1, a/2, a/3 and b/1 give a/1 and a/2.
  auto record = Records().lower_bound(prefix);
  for (; record != m_records.end() && record->first.starts_with(prefix) && most > 0; ++record, --most)
    lines += EscapeComponent(record->first) + "\n";
  return lines;
}
