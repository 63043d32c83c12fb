/*
 * Encrypts and decrypts byte ranges in place with OpenSSL's Blowfish. Init fills the one key
 * schedule that the other methods share, so it must run before them; a later Init replaces the key
 * for all that follows.
 */
#include "net/blowfish.h"

// The library keeps this cipher for old protocols such as ours and marks it as not to be used in new ones.
#define OPENSSL_SUPPRESS_DEPRECATED
#include <openssl/blowfish.h>

#include "engine/error.h"

namespace BlowFishCS {

namespace {

BF_KEY m_ctx;

using Cipher = void (*)(uint32_t*, const BF_KEY*);

void RunBlock(Cipher cipher, uint32_t& xl, uint32_t& xr) {
  uint32_t halves[] = {xl, xr};
  cipher(halves, &m_ctx);
  xl = halves[0];
  xr = halves[1];
}

uint32_t ReadUint32(const char* bytes) {
  uint32_t value = 0;
  // Goes from the last byte to the first: 01 02 00 00 gives 0x201. Without the cast a negative
  // char would set the higher bits as well.
  for (int i = 4; i-- > 0;) value = value << 8 | uint8_t(bytes[i]);
  return value;
}

void ConvertUint32ToByte(uint32_t value, char* bytes) {
  for (int i = 0; i < 4; ++i) bytes[i] = char(value >> 8 * i);
}

// Of 20 bytes it changes the first 16, as two blocks, and leaves the last 4.
void RunBlocks(Cipher cipher, std::span<char> bytes) {
  for (; bytes.size() >= BF_BLOCK; bytes = bytes.subspan(BF_BLOCK)) {
    uint32_t xl = ReadUint32(bytes.data()), xr = ReadUint32(bytes.data() + 4);
    RunBlock(cipher, xl, xr);
    ConvertUint32ToByte(xl, bytes.data());
    ConvertUint32ToByte(xr, bytes.data() + 4);
  }
}

}  // namespace

void BlowFish::Init(std::string_view key) {
  if (key.empty()) throw Error("the traffic has no key");
  BF_set_key(&m_ctx, int(key.size()), reinterpret_cast<const uint8_t*>(key.data()));
}

void BlowFish::Encode(std::span<char> bytes) { RunBlocks(BF_encrypt, bytes); }
void BlowFish::Decode(std::span<char> bytes) { RunBlocks(BF_decrypt, bytes); }
void BlowFish::Base_Encode(uint32_t& xl, uint32_t& xr) { RunBlock(BF_encrypt, xl, xr); }
void BlowFish::Base_Decode(uint32_t& xl, uint32_t& xr) { RunBlock(BF_decrypt, xl, xr); }

}  // namespace BlowFishCS
