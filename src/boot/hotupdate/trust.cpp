/*
 * Decides where downloaded content may come from and whether its signature fits. ComesSafely
 * judges the address, IsSigned the bytes, and neither calls the other. PublicKey looks the setting
 * up at each call, so no key is kept between calls.
 */
#include "boot/hotupdate/trust.h"

#include <openssl/evp.h>
#include <openssl/x509.h>

#include "engine/text.h"
#include "foundation/settings.h"

namespace {

const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

std::string PublicKey() { return Trim(Setting("UpdatePublicKey")); }

}  // namespace

bool ComesSafely(std::string_view address) {
  const std::string url = LowerCase(address);
  if (url.starts_with("https://")) return true;
  if (SettingNumber("AllowPlainHttpHere") != 1 || !url.starts_with("http://")) return false;
  // An "@" in the address would make all before it a user name, and not the host.
  const std::string server = url.substr(7, url.find_first_of("/?#", 7) - 7), host = server.substr(0, server.find(':'));
  // The host is compared whole and without its port: "localhost:8080" counts as "localhost",
  // "localhost2" does not.
  return server.find('@') == server.npos && (host == "127.0.0.1" || host == "localhost");
}

bool NeedsSignature() { return !PublicKey().empty(); }

bool IsSigned(std::string_view bytes, std::string_view signature) {
  const std::string text = PublicKey();
  if (text.empty()) return true;
  std::string der(text.size(), '\0');
  // Decoded Base64 is shorter than its text, so a buffer of the text's length is enough. Malformed
  // text gives -1, which leaves the key null.
  const int size = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(der.data()), Bytes(text), int(text.size()));
  const uint8_t* start = Bytes(der);
  std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(size > 0 ? d2i_PUBKEY(nullptr, &start, size) : nullptr,
                                                          EVP_PKEY_free);
  if (!key) throw Error("the setting UpdatePublicKey holds no public key");
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> check(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  // Ed25519 hashes the message itself, so no digest is named and all bytes go in with one call.
  return EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(check.get(), Bytes(signature), signature.size(), Bytes(bytes), bytes.size()) == 1;
}
