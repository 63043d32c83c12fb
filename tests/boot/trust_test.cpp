/*
 * Checks which addresses updates may come from and whether a list of them carries a valid
 * signature. Both answers depend on settings, which the tests change as they go, so the order of
 * the lines matters. The second test makes a key pair of its own, puts the public half into the
 * settings as text and signs a short list with the private half.
 */
#include "boot/hotupdate/trust.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/x509.h>

#include "foundation/settings.h"

namespace {

std::string_view AsText(const uint8_t* bytes, size_t size) { return {reinterpret_cast<const char*>(bytes), size}; }

}  // namespace

TEST(Trust, PlainHttpIsForThisMachineAndOnlyBySetting) {
  // A port, capital letters and a missing path make no difference to the host.
  for (const char* here : {"http://127.0.0.1:4013/", "http://LOCALHOST/res", "http://127.0.0.1"}) {
    ChangeSetting("AllowPlainHttpHere", "0");
    EXPECT_FALSE(ComesSafely(here)) << here;
    ChangeSetting("AllowPlainHttpHere", "1");
    EXPECT_TRUE(ComesSafely(here)) << here;
  }
  EXPECT_TRUE(ComesSafely("https://example.test/"));
  // The setting is still "1" from the loop above, so these are refused for what they are. In
  // several of them the local address is just the beginning of a longer host, a user name or a
  // part of the path.
  for (const char* elsewhere :
       {"http://example.test/", "http://127.0.0.1.example.test/", "http://127.0.0.1@example.test/",
        "http://127.0.0.1:80@example.test/", "http://example.test/http://127.0.0.1/", "", "file:///x"})
    EXPECT_FALSE(ComesSafely(elsewhere)) << elsewhere;
}

TEST(Trust, AListIsSignedWithTheKeyOfTheSettings) {
  ChangeSetting("UpdatePublicKey", "");
  EXPECT_FALSE(NeedsSignature());
  EXPECT_TRUE(IsSigned("list", ""));

  EVP_PKEY* key = EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519");
  uint8_t *public_half = nullptr, text[200] = {}, signature[64] = {};
  // With a null pointer to start from, OpenSSL allocates the buffer itself, which is why it is
  // freed below.
  const int size = i2d_PUBKEY(key, &public_half);
  // The 44 bytes of an Ed25519 key become 60 characters and a closing zero, well within the 200 of
  // the buffer.
  const int length = EVP_EncodeBlock(text, public_half, size);
  ChangeSetting("UpdatePublicKey", std::string(AsText(text, size_t(length))));
  EVP_MD_CTX* signer = EVP_MD_CTX_new();
  size_t signed_size = sizeof signature;
  // Ed25519 takes no separate digest, so none is named, and it signs the whole text in a single
  // call.
  EVP_DigestSignInit(signer, nullptr, nullptr, nullptr, key);
  EVP_DigestSign(signer, signature, &signed_size, reinterpret_cast<const uint8_t*>("list"), 4);
  EVP_MD_CTX_free(signer);
  EVP_PKEY_free(key);
  OPENSSL_free(public_half);

  EXPECT_TRUE(NeedsSignature());
  EXPECT_TRUE(IsSigned("list", AsText(signature, signed_size)));
  EXPECT_FALSE(IsSigned("lists", AsText(signature, signed_size)));
  EXPECT_FALSE(IsSigned("list", ""));
  // One changed bit is enough to spoil the signature.
  signature[0] ^= 1;
  EXPECT_FALSE(IsSigned("list", AsText(signature, signed_size)));
  // A key that can't be read throws instead of counting as a wrong signature.
  ChangeSetting("UpdatePublicKey", "nonsense");
  EXPECT_THROW(IsSigned("list", ""), std::exception);
}
