// A vector with bounds checks: an index out of range throws.
#pragma once

#include <vector>

#include "engine/error.h"

template <class T>
class List : public std::vector<T> {
 public:
  using Base = std::vector<T>;
  using Base::Base;
  List() = default;
  List(Base other) : Base(std::move(other)) {}

  typename Base::reference operator[](size_t index) {
    if (index >= this->size()) throw OutOfRange(index, this->size());
    return Base::operator[](index);
  }
  typename Base::const_reference operator[](size_t index) const {
    if (index >= this->size()) throw OutOfRange(index, this->size());
    return Base::operator[](index);
  }
  typename Base::reference front() { return (*this)[0]; }
  typename Base::const_reference front() const { return (*this)[0]; }
  typename Base::reference back() { return (*this)[this->size() - 1]; }
  typename Base::const_reference back() const { return (*this)[this->size() - 1]; }
};

// The value under a key; throws when the key is missing.
template <class Map, class Key>
auto& At(Map& map, const Key& key) {
  auto place = map.find(key);
  if constexpr (std::is_enum_v<Key>) {
    if (place == map.end()) throw KeyMissing(std::to_string(int64_t(key)));
  } else if constexpr (requires { std::to_string(key); }) {
    if (place == map.end()) throw KeyMissing(std::to_string(key));
  } else {
    if (place == map.end()) throw KeyMissing(key);
  }
  return place->second;
}

// Returns a pointer to the value under a key, or null.
template <class Map, class Key>
auto* Find(Map& map, const Key& key) {
  auto place = map.find(key);
  return place == map.end() ? nullptr : &place->second;
}
