// Packs files and folders into a zip archive and unpacks one, with a say for the caller before each entry.
#pragma once

#include <cstdint>
#include <iosfwd>
#include <string>
#include <vector>

class ZipCustomUtil {
 public:
  struct Entry {
    std::string name;  // a folder's ends with "/"
    uint64_t size = 0;
  };

  class ZipCallback {
   public:
    virtual ~ZipCallback() = default;
    virtual bool OnPreZip(const Entry&) { return true; }  // false leaves it out, a folder with all in it
    virtual void OnPostZip(const Entry&) {}
    virtual void OnFinished(bool) {}
  };
  class UnzipCallback {
   public:
    virtual ~UnzipCallback() = default;
    virtual bool OnPreUnzip(const Entry&) { return true; }  // false leaves it out
    virtual void OnPostUnzip(const Entry&) {}               // files only
    virtual void OnFinished(bool) {}
  };

  // An empty password packs without protection. Both answer whether all went well; a failed packing leaves no archive.
  static bool Zip(const std::vector<std::string>& paths, const std::string& output, const std::string& password = "",
                  ZipCallback* callback = nullptr);
  // Entries that would land outside the folder are left out.
  static bool UnzipFile(const std::string& archive, const std::string& folder, const std::string& password = "",
                        UnzipCallback* callback = nullptr);
  static bool UnzipFile(std::istream& archive, const std::string& folder, const std::string& password = "",
                        UnzipCallback* callback = nullptr);
  static bool UnzipFile(const std::vector<uint8_t>& archive, const std::string& folder,
                        const std::string& password = "", UnzipCallback* callback = nullptr);
};
