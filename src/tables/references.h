// Finds rows that name a row of another table which isn't there. While a check lives, it sees every row that is loaded.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

class Cells;
class RowInfo;

class ReferenceCheck {
 public:
  ReferenceCheck();
  ~ReferenceCheck();
  ReferenceCheck(const ReferenceCheck&) = delete;
  static ReferenceCheck* Current();

  void See(const RowInfo& info, const Cells& cells, const void* row);
  void Refer(std::string place, std::string row, std::string key);
  bool Has(const std::string& row, const std::string& key) const;
  // One line for each reference to a missing row.
  std::vector<std::string> Missing() const;

 private:
  struct Reference {
    std::string place;
    std::string row;
    std::string key;
  };
  std::map<std::string, std::set<std::string>> m_keys;
  std::vector<Reference> m_references;
};
