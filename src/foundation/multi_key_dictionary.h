// Values under two keys. Indexing with a new first key makes an empty map for it.
#pragma once

#include <map>

template <class First, class Second, class T>
class MultiKeyDictionary : public std::map<First, std::map<Second, T>> {
 public:
  bool ContainsKey(const First& first, const Second& second) const {
    auto place = this->find(first);
    return place != this->end() && place->second.contains(second);
  }
};
