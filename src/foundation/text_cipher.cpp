/*
 * Encrypts short texts to Base64 and back, and turns texts into binary digits and back. Both
 * classes share one path: RunCipher and then ToBase64 to encrypt, FromBase64 and then RunCipher to
 * decrypt. AES runs it in CBC mode and StringHelper in ECB mode, each looking up its own key in
 * the settings at each call. They differ on failure too: AES logs an Error and gives nothing,
 * while StringHelper lets it through to the caller.
 */
#include "foundation/text_cipher.h"

#include <openssl/evp.h>

#include <bit>

#include "engine/members.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/settings.h"

namespace {

using Bytes = std::vector<uint8_t>;

// Three bytes become four characters, a started group counting whole: 4 bytes need 8 characters,
// and the ninth place holds the closing zero that the resize cuts off.
std::string ToBase64(const Bytes& bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // and the end that the library writes
  text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), int(bytes.size()))));
  return text;
}

// The library decodes each '=' as zero bits and counts it in the size, so the fill is taken off by
// hand: "QQ==" decodes to 3 bytes, of which 1 stays.
Bytes FromBase64(std::string_view text) {
  std::string trimmed = Trim(text);
  Bytes bytes(trimmed.size() / 4 * 3 + 3);
  int size = EVP_DecodeBlock(bytes.data(), reinterpret_cast<const uint8_t*>(trimmed.data()), int(trimmed.size()));
  if (size < 0 || trimmed.size() % 4) throw Error("the text isn't Base64");
  size_t fill = trimmed.size() - std::min(trimmed.find_last_not_of('=') + 1, trimmed.size());
  bytes.resize(size_t(size) - std::min(fill, size_t(size)));
  return bytes;
}

// The key's length is checked first because the library reads as many bytes as the cipher wants,
// whatever the string holds. The output has room for one more block, since padding lengthens the
// text: 16 bytes encrypt to 32.
Bytes RunCipher(const EVP_CIPHER* cipher, const std::string& key, std::span<const uint8_t> input, bool encrypt) {
  if (key.size() != size_t(EVP_CIPHER_key_length(cipher))) throw Error("the key has the wrong length");
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  const uint8_t start[16] = {};
  Bytes output(input.size() + sizeof start);
  int size = 0, rest = 0;
  auto* key_bytes = reinterpret_cast<const uint8_t*>(key.data());
  if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, key_bytes, start, encrypt) ||
      !EVP_CipherUpdate(context.get(), output.data(), &size, input.data(), int(input.size())) ||
      !EVP_CipherFinal_ex(context.get(), output.data() + size, &rest))
    throw Error("the text wasn't written with this key");
  output.resize(size_t(size + rest));
  return output;
}

std::string EncryptText(const EVP_CIPHER* cipher, const std::string& key, std::string_view text) {
  return ToBase64(RunCipher(cipher, key, {reinterpret_cast<const uint8_t*>(text.data()), text.size()}, true));
}

std::string DecryptText(const EVP_CIPHER* cipher, const std::string& key, std::string_view base64) {
  Bytes bytes = RunCipher(cipher, key, FromBase64(base64), false);
  return {bytes.begin(), bytes.end()};
}

// 'A' gives 01000001, but 0x4E2D gives 15 digits, so the groups differ in length and
// BinaryToString can't cut such a text back into its characters.
std::string BinaryDigits(uint32_t unit) {
  std::string digits;
  for (int bit = std::max(8, int(std::bit_width(unit))); bit-- > 0;) digits += unit >> bit & 1 ? '1' : '0';
  return digits;
}

}  // namespace

std::string AES::Encrypt(std::string_view text) { return EncryptText(EVP_aes_256_cbc(), Setting("AesTextKey"), text); }

std::optional<std::string> AES::Decrypt(std::string_view base64) {
  try {
    return DecryptText(EVP_aes_256_cbc(), Setting("AesTextKey"), base64);
  } catch (const Error& error) {
    DebugOutput::LogError(std::string("解密错误：") + error.what());
    return {};
  }
}

std::string StringHelper::Encrypt(std::string_view text) {
  return EncryptText(EVP_aes_256_ecb(), Setting("StringHelperKey"), text);
}

std::string StringHelper::Decrypt(std::string_view base64) {
  return DecryptText(EVP_aes_256_ecb(), Setting("StringHelperKey"), base64);
}

std::string StringHelper::StringToBinary(std::string_view text) {
  std::string digits;
  while (!text.empty()) {
    char32_t character = TakeCharacter(text);
    if (character < 0x10000) {
      digits += BinaryDigits(character);
    } else {
      // A character beyond 16 bits becomes a surrogate pair: 0x1F600 gives 0xD83D and 0xDE00.
      digits += BinaryDigits(0xD800 + ((character - 0x10000) >> 10));
      digits += BinaryDigits(0xDC00 + ((character - 0x10000) & 0x3FF));
    }
  }
  return digits;
}

std::string StringHelper::BinaryToString(std::string_view digits) {
  std::string text;
  while (!digits.empty()) {
    size_t end = std::min(digits.find_first_not_of("01"), digits.size());
    for (size_t start = 0; start + 8 <= end; start += 8) {
      int byte = 0;
      std::from_chars(digits.data() + start, digits.data() + start + 8, byte, 2);
      text += byte < 128 ? char(byte) : '?';
    }
    if (!text.empty()) return text;
    // Goes past a run too short for one group, or past one character that isn't a digit:
    // "01x01000001" skips "01", then "x", and reads 'A'.
    digits.remove_prefix(std::max<size_t>(end, 1));
  }
  return text;
}

MEMBERS(AES, void, Encrypt, Decrypt)
MEMBERS(StringHelper, void, Encrypt, Decrypt, StringToBinary, BinaryToString)
