// Puts bundles where the update would leave them.
#pragma once

#include <zip.h>

#include "boot/resources/bundle_config_mgr.h"
#include "engine/files.h"

using BundleFiles = std::vector<std::pair<std::string, std::string>>;  // name and content

inline void WriteBundle(const std::string& name, const BundleFiles& files) {
  std::string path = BundleConfigMgr::DownloadedFile(name);
  // Also makes the folders, which zip_open wouldn't do.
  WriteFile(path, "");
  zip* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  for (const auto& [file, content] : files)
    zip_file_add(archive, file.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), 0);
  // The archive is written here. Until then it refers to the caller's strings without copying
  // them, so they must stay alive and unchanged.
  zip_close(archive);
}

// The path is what the game asks for and the name is the file inside the bundle. The sum isn't
// calculated; it names the bundle, so "a" leads to a.ab.
struct DownloadedAsset {
  std::string path, md5, name, content;
};

// One bundle for each asset, and the index over them.
inline void WriteDownloads(const std::vector<DownloadedAsset>& assets) {
  std::string index = "[";
  // The order is kept in the index, because of two entries for one path the later wins. Texts
  // aren't escaped, so they must not contain quotes.
  for (const auto& [path, md5, name, content] : assets) {
    index += std::string(index == "[" ? "" : ",") + R"({"SubPath":")" + path + R"(","FileName":")" + name +
             R"(","MD5":")" + md5 + R"(","SourceMD5":""})";
    WriteBundle(md5 + ".ab", {{name, content}});
  }
  WriteBundle("bundledata.ab", {{"BundleData.json", index + "]"}});
}
