// The storage of battle records, kept in memory and served by the file server below /replays/. A request names what it
// wants in its query, with keys percent-escaped, and is signed with the key pair of the settings:
//
//   PUT  ?key=K            stores the body        GET ?key=K             gives it
//   PUT  ?key=K&from=F     copies                 GET ?prefix=P&most=N   lists keys, one a line
//   POST ?delete           deletes the keys in the body, one a line
#pragma once

#include <map>
#include <string>

class ReplayBucket {
 public:
  struct Request {
    std::string method, bucket, query, authorization;
    std::string_view body;
  };
  struct Answer {
    const char* status;
    std::string body{};
  };

  Answer Serve(const Request& request);
  // The records by key. The first look brings in those that the game server's scripts stock.
  std::map<std::string, std::string>& Records();

  bool refuses_deleting = false;

 private:
  Answer Get(const std::string& key);
  std::string Keys(const std::string& prefix, size_t most);

  std::map<std::string, std::string> m_records;
  bool m_stocked = false;
};
