/*
 * XORs each byte with one key byte, read from the settings when the file is opened, so the same
 * step scrambles and restores, wherever in the file a read begins.
 */
#include "foundation/stream_encrypt.h"

#include "engine/files.h"
#include "foundation/settings.h"

StreamEncrypt::StreamEncrypt(const std::string& path, std::ios::openmode mode)
    : std::fstream(path, mode | std::ios::binary), m_scrambler(char(SettingNumber("StreamScrambler"))) {
  if (!is_open()) throw FileError("can't open " + path);
}

size_t StreamEncrypt::Read(char* buffer, size_t count) {
  read(buffer, std::streamsize(count));
  size_t came = size_t(gcount());
  if (eof()) clear();  // clears the end-of-file state, or a later write would fail
  for (size_t i = 0; i < came; ++i) buffer[i] ^= m_scrambler;
  return came;
}

// Scrambles a copy, since the caller's bytes must stay as they are.
void StreamEncrypt::Write(const char* bytes, size_t count) {
  std::string scrambled(bytes, count);
  for (char& byte : scrambled) byte ^= m_scrambler;
  write(scrambled.data(), std::streamsize(count));
}
