// A file whose bytes are scrambled on the way in and out, so that its text can't be read at a glance.
#pragma once

#include <fstream>

#include "engine/ref.h"

class StreamEncrypt : public std::fstream, public Record {
 public:
  StreamEncrypt(const std::string& path, std::ios::openmode mode);

  // How many bytes came: fewer than asked for at the end of the file.
  size_t Read(char* buffer, size_t count);
  void Write(const char* bytes, size_t count);

 private:
  char m_scrambler;
};
