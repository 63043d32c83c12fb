// Two ciphers for short texts, each with a key of its own, and texts written as bits. Scripts use them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class AES {
 public:
  static std::string Encrypt(std::string_view text);                   // gives Base64
  static std::optional<std::string> Decrypt(std::string_view base64);  // empty for a text that Encrypt didn't write
};

class StringHelper {
 public:
  static std::string Encrypt(std::string_view text);
  static std::string Decrypt(std::string_view base64);  // throws for a text that Encrypt didn't write

  // Each 16-bit unit of the text as binary digits, eight at least.
  static std::string StringToBinary(std::string_view text);
  // Reads the first run of whole groups of eight digits as ASCII.
  static std::string BinaryToString(std::string_view digits);
};
