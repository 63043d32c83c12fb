// Makes the new version of a file from the old one and a patch in the BSDIFF40 format.
#pragma once

#include <string>

class PatchUtil {
 public:
  // Answers whether the new file was written; the log tells why not. A patch that doesn't fit leaves no new file.
  static bool ImportPatch(const std::string& old_path, const std::string& new_path, const std::string& patch_path);
};
