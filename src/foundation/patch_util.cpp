/*
 * Rebuilds a new file from an old one and a BSDIFF40 patch. ImportPatch reads both into memory,
 * and ApplyPatch checks the header and unpacks three bzip2 streams side by side. The control
 * stream says how many bytes to take from the differences, how many from the additions and how far
 * to move in the old file. Damage that is noticed is thrown as an error, which ImportPatch turns
 * into a log line and false.
 */
#include "foundation/patch_util.h"

#include <bzlib.h>

#include "engine/files.h"
#include "engine/members.h"
#include "foundation/debug_output.h"

namespace {

constexpr size_t kHeaderSize = 32;

struct PatchError : Error {
  using Error::Error;
};

// Eight bytes, the lowest first; the highest bit is the sign.
int64_t ReadOffset(std::string_view bytes) {
  if (bytes.size() < 8) throw PatchError("the patch ends early");
  uint64_t number = 0;
  for (int i = 8; i-- > 0;) number = number << 8 | uint8_t(bytes[size_t(i)]);
  // The number is stored as sign and amount, not as two's complement: 05 00 00 00 00 00 00 80
  // gives -5.
  int64_t size = int64_t(number & INT64_MAX);
  return number >> 63 ? -size : size;
}

// One of the three packed parts of a patch, read from its start to its end.
class Packed {
 public:
  explicit Packed(std::string_view bytes) {
    // The stream keeps pointing into these bytes, so they have to outlive this object. The cast is
    // there because bzlib's field isn't const.
    m_stream.next_in = const_cast<char*>(bytes.data());
    m_stream.avail_in = unsigned(bytes.size());
    if (BZ2_bzDecompressInit(&m_stream, 0, 0) != BZ_OK) throw PatchError("out of memory");
  }
  ~Packed() { BZ2_bzDecompressEnd(&m_stream); }
  // bzlib's inner state points back at its own bz_stream, so a copied stream wouldn't work, and
  // both would free the same state.
  Packed(const Packed&) = delete;

  void Take(char* buffer, size_t count) {
    m_stream.next_out = buffer;
    m_stream.avail_out = unsigned(count);
    while (m_stream.avail_out > 0) {
      // Whatever a call reads or writes makes this sum smaller, so an unchanged sum means that it
      // got nowhere.
      unsigned left = m_stream.avail_out + m_stream.avail_in;
      int result = BZ2_bzDecompress(&m_stream);
      bool moved = m_stream.avail_out + m_stream.avail_in < left;
      // The stream may end just as the buffer fills up, but not before. A call that moves nothing,
      // as when the input has run out, has to stop here or the loop would never end.
      if ((result != BZ_OK && result != BZ_STREAM_END) || (m_stream.avail_out > 0 && (result != BZ_OK || !moved)))
        throw PatchError("the patch is damaged");
    }
  }
  int64_t TakeOffset() {
    char bytes[8];
    Take(bytes, sizeof bytes);
    return ReadOffset({bytes, sizeof bytes});
  }

 private:
  bz_stream m_stream{};
};

std::string ApplyPatch(std::string_view old, std::string_view patch) {
  if (!patch.starts_with("BSDIFF40") || patch.size() < kHeaderSize) throw PatchError("the file is no patch");
  int64_t control_size = ReadOffset(patch.substr(8)), difference_size = ReadOffset(patch.substr(16));
  int64_t new_size = ReadOffset(patch.substr(24));
  std::string_view packed = patch.substr(kHeaderSize);
  // Subtracting from the size that is there, rather than adding the two lengths, can't overflow,
  // because control_size has been checked by then.
  if (control_size < 0 || difference_size < 0 || new_size < 0 || control_size > int64_t(packed.size()) ||
      difference_size > int64_t(packed.size()) - control_size)
    throw PatchError("the patch is damaged");
  Packed control(packed.substr(0, size_t(control_size)));
  Packed differences(packed.substr(size_t(control_size), size_t(difference_size)));
  Packed additions(packed.substr(size_t(control_size + difference_size)));

  std::string result;
  int64_t old_place = 0;
  auto take = [&](Packed& from, int64_t count) {
    size_t start = result.size();
    // A piece may fill at most what the new file still lacks, so the result never grows past
    // new_size.
    if (count < 0 || count > new_size - int64_t(start)) throw PatchError("the patch is damaged");
    constexpr size_t step = 1 << 20;  // memory grows with what is really there
    while (result.size() < start + size_t(count)) {
      size_t end = result.size();
      result.resize(std::min(start + size_t(count), end + step));
      from.Take(result.data() + end, result.size() - end);
    }
    // An index stays valid when a later resize moves the string; a pointer wouldn't.
    return start;
  };
  while (int64_t(result.size()) < new_size) {
    // The declarations run from left to right, which is the order of the numbers in the stream.
    int64_t changed = control.TakeOffset(), added = control.TakeOffset(), jump = control.TakeOffset();
    size_t start = take(differences, changed);
    int64_t next_place;
    // From place 100, with 50 changed bytes and a jump of -20, the next round starts at 130. As
    // the sum is checked before the loop below, old_place + i can't overflow there.
    if (__builtin_add_overflow(old_place, changed, &next_place) ||
        __builtin_add_overflow(next_place, jump, &next_place))
      throw PatchError("the patch is damaged");
    for (int64_t i = 0; i < changed; ++i) {
      int64_t place = old_place + i;
      // Differences are added byte by byte and wrap around: 250 + 10 gives 4. Where the place lies
      // outside the old file, the difference stands as it is.
      if (place >= 0 && place < int64_t(old.size())) result[start + size_t(i)] += old[size_t(place)];
    }
    take(additions, added);
    old_place = next_place;
  }
  return result;
}

}  // namespace

bool PatchUtil::ImportPatch(const std::string& old_path, const std::string& new_path, const std::string& patch_path) {
  std::optional<std::string> old = ReadFile(old_path);
  if (!old) {
    DebugOutput::LogError("旧路径：" + old_path + "不存在");
    return false;
  }
  std::optional<std::string> patch = ReadFile(patch_path);
  if (!patch) {
    DebugOutput::LogError("新路径：" + patch_path + "不存在");
    return false;
  }
  try {
    WriteFile(new_path, ApplyPatch(*old, *patch));
    return true;
  } catch (const Error& error) {
    DebugOutput::LogError(patch_path + ": " + error.what());
    return false;
  }
}

MEMBERS(PatchUtil, void, ImportPatch)
