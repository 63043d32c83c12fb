// The rows of a table: in file order, found by key, each at one place in memory for good, and read only once loaded.
#pragma once

#include <bit>
#include <cstdint>
#include <iterator>
#include <unordered_map>

#include "engine/list.h"
#include "engine/value.h"
#include "foundation/singleton.h"

struct RowMissing : Error {
  explicit RowMissing(const std::type_info& row);
  RowMissing(const std::type_info& row, std::string_view key);
};

// The result of a look-up: a row, or null. Dereferencing a null one throws.
template <class Row>
class RowRef {
 public:
  RowRef() = default;
  RowRef(std::nullptr_t) {}
  RowRef(const Row* row) : m_row(row) {}

  const Row* get() const { return m_row; }
  const Row& operator*() const { return *Checked(); }
  const Row* operator->() const { return Checked(); }
  explicit operator bool() const { return m_row != nullptr; }
  bool operator==(const RowRef&) const = default;

 private:
  const Row* Checked() const {
    if (!m_row) throw RowMissing(typeid(Row));
    return m_row;
  }
  const Row* m_row = nullptr;
};

template <class Row>
struct Convert<RowRef<Row>> {
  static Value To(RowRef<Row> row) { return Pointer{const_cast<Row*>(row.get()), &typeid(Row), true}; }
  static RowRef<Row> From(const Value& value) { return Convert<Row*>::From(value); }
};

// Memory for rows: blocks that each hold twice as many as the one before and never move.
class RowStore {
 public:
  RowStore() = default;
  RowStore(RowStore&&) = default;
  ~RowStore();
  void* Place(size_t position, size_t size) const {
    size_t block = std::bit_width(position / kFirst + 1) - 1;
    return m_blocks[block] + (position - ((kFirst << block) - kFirst)) * size;
  }
  // The place of the row that comes next.
  void* Reserve(size_t position, size_t size);
  Value ToValue(size_t count, size_t size, const std::type_info& row) const;

 private:
  static constexpr size_t kFirst = 16;
  std::vector<char*> m_blocks;
};

template <class Row>
class RowList {
 public:
  using value_type = Row;

  RowList() = default;
  RowList(const RowList&) = delete;
  ~RowList() {
    while (m_size) DropLast();
  }

  class iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = const Row;
    using difference_type = std::ptrdiff_t;
    using pointer = const Row*;
    using reference = const Row&;

    iterator() = default;
    iterator(const RowList* rows, size_t position) : m_rows(rows), m_position(position) {}
    const Row& operator*() const { return m_rows->Place(m_position); }
    const Row* operator->() const { return &**this; }
    iterator& operator++() {
      ++m_position;
      return *this;
    }
    iterator operator++(int) { return {m_rows, m_position++}; }
    bool operator==(const iterator&) const = default;

   private:
    const RowList* m_rows = nullptr;
    size_t m_position = 0;
  };
  using const_iterator = iterator;

  size_t size() const { return m_size; }
  bool empty() const { return m_size == 0; }
  iterator begin() const { return {this, 0}; }
  iterator end() const { return {this, m_size}; }
  const Row& operator[](size_t position) const {
    if (position >= m_size) throw OutOfRange(position, m_size);
    return Place(position);
  }
  Value ToValue() const { return m_store.ToValue(m_size, sizeof(Row), typeid(Row)); }

  // Only for the holder's Load.
  Row& Add() {
    Row* row = new (m_store.Reserve(m_size, sizeof(Row))) Row;
    ++m_size;
    return *row;
  }
  void DropLast() { static_cast<Row*>(m_store.Place(--m_size, sizeof(Row)))->~Row(); }
  // To load again in place. The rows live on, since others may still hold them.
  void clear() {
    if (m_size) KeepForGood(new RowStore(std::move(m_store)));
    m_size = 0;
  }

 protected:
  const Row& Place(size_t position) const { return *static_cast<const Row*>(m_store.Place(position, sizeof(Row))); }

 private:
  RowStore m_store;
  size_t m_size = 0;
};

// Positions by key: numbers stand as they are, texts by their hash.
class KeyIndex {
 public:
  // The position under the hash that `is_it` accepts, or kNone.
  template <class IsIt>
  size_t Find(uint32_t hash, IsIt is_it) const {
    return m_places.empty() ? kNone : m_places[PlaceOf(hash, is_it)].next - size_t(1);
  }
  // False when there is one already.
  template <class IsIt>
  bool Add(uint32_t hash, size_t position, IsIt is_it) {
    if (m_count * 2 >= m_places.size()) Grow();
    Place& place = m_places[PlaceOf(hash, is_it)];
    if (place.next) return false;
    place = {hash, uint32_t(position + 1)};
    ++m_count;
    return true;
  }
  void clear() { *this = {}; }

  static constexpr size_t kNone = -1;

 private:
  struct Place {
    uint32_t hash;
    uint32_t next;  // the row's position plus 1; 0 marks a free slot
  };
  template <class IsIt>
  size_t PlaceOf(uint32_t hash, IsIt is_it) const {
    size_t i = hash * 0x9E3779B97F4A7C15u >> 32;
    for (;; ++i) {
      i &= m_places.size() - 1;
      const Place& place = m_places[i];
      if (!place.next || (place.hash == hash && is_it(place.next - 1))) return i;
    }
  }
  void Grow();

  std::vector<Place> m_places;
  size_t m_count = 0;
};

std::string NumberText(int64_t number);

template <class T>
struct KeyField;
template <class RowType, class KeyType>
struct KeyField<KeyType RowType::*> {
  using Row = RowType;
  using Key = std::conditional_t<std::is_same_v<KeyType, std::string>, std::string_view, KeyType>;
};

// Rows by the field that is their key: Rows<&ItemStaticData::m_uiID>.
template <auto kKey>
class Rows : public RowList<typename KeyField<decltype(kKey)>::Row> {
 public:
  using Row = typename KeyField<decltype(kKey)>::Row;
  using Key = typename KeyField<decltype(kKey)>::Key;

  RowRef<Row> Find(Key key) const {
    size_t position = m_index.Find(Hash(key), Same{this, key});
    return position == KeyIndex::kNone ? nullptr : &this->Place(position);
  }
  // Throws when no row has the key.
  const Row& At(Key key) const {
    if (RowRef<Row> row = Find(key)) return *row;
    throw RowMissing(typeid(Row), KeyText(key));
  }

  // For the holder's own loading: puts the last row added under its key; false when another one has it.
  bool IndexLast() {
    size_t last = this->size() - 1;
    Key key = this->Place(last).*kKey;
    return m_index.Add(Hash(key), last, Same{this, key});
  }
  std::string LastKey() const { return KeyText(this->Place(this->size() - 1).*kKey); }
  // For the holder's own loading, where a second file adds to the rows of the first.
  Row* Edit(Key key) { return const_cast<Row*>(Find(key).get()); }
  void clear() {
    RowList<Row>::clear();
    m_index.clear();
  }

 private:
  static std::string KeyText(Key key) {
    if constexpr (std::is_same_v<Key, std::string_view>)
      return std::string(key);
    else
      return NumberText(int64_t(key));
  }
  static uint32_t Hash(Key key) {
    if constexpr (std::is_same_v<Key, std::string_view>)
      return uint32_t(std::hash<Key>()(key));
    else
      return uint32_t(key);
  }
  struct Same {
    const Rows* rows;
    Key key;
    // A number is its own hash.
    bool operator()(size_t position) const {
      return !std::is_same_v<Key, std::string_view> || rows->Place(position).*kKey == key;
    }
  };

  KeyIndex m_index;
};

// Scripts see the rows as a list.
template <class T>
requires requires(const T& rows) { rows.ToValue(); }
struct Convert<T> {
  static Value To(const T& rows) { return rows.ToValue(); }
  static T From(const Value&) { throw CannotConvert(typeid(T)); }
};

// The rows of a table as a list.
template <class Row>
List<RowRef<Row>> ListOf(const RowList<Row>& rows) {
  List<RowRef<Row>> list;
  list.reserve(rows.size());
  for (const Row& row : rows) list.push_back(&row);
  return list;
}

// Rows by another key than their own.
template <class Row, class Key>
using RowIndex = std::unordered_map<Key, RowRef<Row>>;

template <class Index>
typename Index::mapped_type RowOf(const Index& index, const typename Index::key_type& key) {
  auto place = index.find(key);
  return place == index.end() ? nullptr : place->second;
}

// Rows by something that several have in common.
template <class Row, class Key>
using RowGroups = std::unordered_map<Key, List<RowRef<Row>>>;

// The rows of a group; an empty list when there are none.
template <class Groups>
const typename Groups::mapped_type& GroupOf(const Groups& groups, const typename Groups::key_type& key) {
  static const typename Groups::mapped_type none;
  auto group = groups.find(key);
  return group == groups.end() ? none : group->second;
}

// The rows in the order of a field or of a number made from each; equal ones stay in file order.
using KeyedRow = std::pair<int64_t, const void*>;
void SortKeyed(std::vector<KeyedRow>& rows);

template <class Row, class Key>
List<RowRef<Row>> SortedBy(const RowList<Row>& rows, Key key) {
  std::vector<KeyedRow> keyed;
  keyed.reserve(rows.size());
  for (const Row& row : rows) keyed.emplace_back(int64_t(std::invoke(key, row)), &row);
  SortKeyed(keyed);
  List<RowRef<Row>> sorted;
  sorted.reserve(keyed.size());
  for (auto& [number, row] : keyed) sorted.push_back(static_cast<const Row*>(row));
  return sorted;
}
