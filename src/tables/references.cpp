/*
 * Gathers the keys of loaded rows and the references between them, then reports the references
 * that lead nowhere. A living ReferenceCheck is reached through g_current; See and Cells::Refer
 * feed it. Nothing is compared until Missing is called, so a row may refer to a table that loads
 * later, but Missing has to wait for all loads.
 */
#include "tables/references.h"

#include "net/protocol/schema.h"
#include "net/protocol/statistics.h"
#include "tables/columns.h"

namespace {

// Null while no check lives, which turns Cells::Refer into a no-op. There is room for one check at
// a time.
ReferenceCheck* g_current = nullptr;

// The keys in a field, whether it is a number, a text or a list; of an id with a count, the id.
void ForEachKey(const Value& value, const std::function<void(std::string)>& each) {
  // Lists recurse into their members. A Pointer is read as the uint32_t at its address, so the
  // struct it leads to must begin with its id.
  if (value.Get<std::shared_ptr<Values>>())
    for (const Value& member : value.ToList()) ForEachKey(member, each);
  else if (auto* pair = value.Get<Pointer>())
    each(std::to_string(*static_cast<const uint32_t*>(pair->address)));
  else
    each(value.ToText());
}

}  // namespace

void Cells::Refer(const char* row, uint32_t key) const {
  if (g_current) Refer(row, std::to_string(key));
}
void Cells::Refer(const char* row, const std::string& key) const {
  // An empty key or 0 means that the field refers to nothing.
  if (g_current && !key.empty() && key != "0") g_current->Refer(Place(), row, key);
}

ReferenceCheck::ReferenceCheck() {
  g_current = this;
  // This is an enumeration and not a table, so its numbers are entered up front as keys that
  // columns can refer to.
  const Protocol::EnumerationInfo& statistics = Describe(Protocol::StatisticsType());
  for (const auto& value : std::span(statistics.values, statistics.count))
    m_keys["StatisticsType"].insert(std::to_string(value.number));
}
ReferenceCheck::~ReferenceCheck() { g_current = nullptr; }
ReferenceCheck* ReferenceCheck::Current() { return g_current; }

void ReferenceCheck::See(const RowInfo& info, const Cells& cells, const void* row) {
  auto read = [&](const Column& column) { return column.type->read(static_cast<const char*>(row) + column.offset); };
  if (info.columns().empty()) return;
  // The first column is taken as the row's key, so the order within a ROW block matters: the id
  // has to come first.
  if (!info.columns()[0].append) m_keys[info.name()].insert(read(info.columns()[0]).ToText());
  for (const Column& column : info.columns()) {
    if (!column.how.refers_to) continue;
    ForEachKey(read(column), [&](std::string key) {
      // Filters here because this calls the check's own Refer, which stores whatever it gets.
      if (!key.empty() && key != "0" && key != "null") Refer(cells.Place(), column.how.refers_to, std::move(key));
    });
  }
}

void ReferenceCheck::Refer(std::string place, std::string row, std::string key) {
  m_references.push_back({std::move(place), std::move(row), std::move(key)});
}

bool ReferenceCheck::Has(const std::string& row, const std::string& key) const {
  auto keys = m_keys.find(row);
  // A row type of which no key was seen has no entry, so references to it count as missing.
  return keys != m_keys.end() && keys->second.contains(key);
}

std::vector<std::string> ReferenceCheck::Missing() const {
  std::vector<std::string> missing;
  for (const auto& [place, row, key] : m_references)
    if (!Has(row, key)) missing.push_back(place + ": there is no " + key + " of " + row);
  return missing;
}
