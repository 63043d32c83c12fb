// Settings that persist on this device: integers and texts by key. A change is written when the frame ends; Save writes
// it at once.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

class PreferenceStore {
 public:
  // Reads the file. A damaged one is renamed, and the store starts empty.
  explicit PreferenceStore(std::string path);
  ~PreferenceStore() { Save(); }
  PreferenceStore(const PreferenceStore&) = delete;
  PreferenceStore& operator=(const PreferenceStore&) = delete;

  bool Has(std::string_view key) const { return m_values.contains(key); }
  // A key that is absent, or holds the other kind, gives `otherwise`.
  int64_t GetInt(std::string_view key, int64_t otherwise = 0) const;
  std::string GetText(std::string_view key, std::string_view otherwise = {}) const;
  void SetInt(std::string_view key, int64_t value) { Set(key, value); }
  void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
  void Delete(std::string_view key);
  void DeleteAll();
  // False when the file can't be written: logged, and tried again with the next change.
  bool Save();

 private:
  using Entry = std::variant<int64_t, std::string>;
  void Set(std::string_view key, Entry value);
  void Changed();

  std::string m_path;
  std::map<std::string, Entry, std::less<>> m_values;
  bool m_changed = false;
};

// The program's default store, in the settings folder.
PreferenceStore& Preferences();
