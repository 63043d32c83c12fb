// MD5 digests, by which downloaded files are compared: 32 hexadecimal digits in small letters.
#pragma once

#include <memory>
#include <string>
#include <string_view>

// Of bytes that come piece by piece.
class Md5Sum {
 public:
  Md5Sum();
  void Add(std::string_view bytes);
  std::string Text();  // once, at the end

 private:
  std::shared_ptr<void> m_context;
};

std::string Md5(std::string_view bytes);
std::string Md5OfFile(const std::string& path);  // throws when it can't be read
