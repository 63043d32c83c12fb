/*
 * Computes MD5 digests through OpenSSL's EVP interface. A Md5Sum holds one digest context, takes
 * bytes in pieces of whatever length and is read once at the end. The two free functions wrap it
 * for bytes in memory and for a file.
 */
#include "foundation/md5.h"

#include <openssl/evp.h>

#include <fstream>

#include "engine/files.h"

Md5Sum::Md5Sum()
    : m_context(EVP_MD_CTX_new(), [](void* context) { EVP_MD_CTX_free(static_cast<EVP_MD_CTX*>(context)); }) {
  if (!EVP_DigestInit_ex(static_cast<EVP_MD_CTX*>(m_context.get()), EVP_md5(), nullptr))
    throw Error("MD5 isn't available");
}

void Md5Sum::Add(std::string_view bytes) {
  EVP_DigestUpdate(static_cast<EVP_MD_CTX*>(m_context.get()), bytes.data(), bytes.size());
}

std::string Md5Sum::Text() {
  uint8_t digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_DigestFinal_ex(static_cast<EVP_MD_CTX*>(m_context.get()), digest, &size);
  std::string text;
  // The high half of a byte comes first, so 0x3f becomes "3f".
  for (unsigned i = 0; i < size; ++i) {
    text += "0123456789abcdef"[digest[i] >> 4];
    text += "0123456789abcdef"[digest[i] & 15];
  }
  return text;
}

std::string Md5(std::string_view bytes) {
  Md5Sum sum;
  sum.Add(bytes);
  return sum.Text();
}

std::string Md5OfFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  std::string piece(1 << 18, '\0');
  Md5Sum sum;
  while (file) {
    file.read(piece.data(), std::streamsize(piece.size()));
    // The last piece is usually short; gcount keeps what an earlier read left in the buffer out of
    // the digest.
    sum.Add(std::string_view(piece).substr(0, size_t(file.gcount())));
  }
  // The loop also ends when opening or reading fails. Only eof tells that the whole file went in.
  if (!file.eof()) throw FileError("GetMD5HashFromFile() fail,error:can't read " + path + ": " + std::strerror(errno));
  return sum.Text();
}
