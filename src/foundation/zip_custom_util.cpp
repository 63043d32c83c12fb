/*
 * Packs files and folders into a zip archive and unpacks one, reporting to an optional callback on
 * the way. Zip hands each path to a Packer, which gathers entries in memory and writes the archive
 * in Finish. The UnzipFile forms bring their source down to a block of bytes for UnzipBytes, which
 * opens it and lets Unpack write the entries one by one. Inner failures travel as exceptions; the
 * outer functions log them, call OnFinished with the result and return it.
 */
#include "foundation/zip_custom_util.h"

#include <zip.h>

#include <ctime>
#include <filesystem>
#include <istream>
#include <iterator>

#include "engine/files.h"
#include "engine/members.h"
#include "foundation/debug_output.h"

namespace {

namespace fs = std::filesystem;
using Entry = ZipCustomUtil::Entry;

// Closes an archive without writing it, so a Packer given up halfway leaves no partial archive
// behind.
struct Discard {
  void operator()(zip_t* archive) const { zip_discard(archive); }
};
using Archive = std::unique_ptr<zip_t, Discard>;

// Keeps references to the names and the callback, so these have to outlive it.
class Packer {
 public:
  Packer(const std::string& output, const std::string& password, ZipCustomUtil::ZipCallback& callback)
      : m_output(output), m_password(password), m_callback(callback) {
    int error = 0;
    m_archive.reset(zip_open(output.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error));
    if (!m_archive) throw FileError("can't write " + output);
  }

  // A path that is neither a folder nor a regular file, such as one that doesn't exist, gives
  // false, and Zip then stops.
  bool Add(const fs::path& path, const std::string& parent) {
    if (fs::is_directory(path)) return AddFolder(path, parent);
    return fs::is_regular_file(path) && AddFile(path, parent);
  }

  void Finish() {
    // Asked before closing, because a successful close frees the archive.
    bool empty = zip_get_num_entries(m_archive.get(), 0) == 0;
    Check(zip_close(m_archive.get()) == 0);
    // Released only after the check: if closing fails, the archive is still ours, both for its
    // error text and to be discarded. After success, discarding it would free it twice.
    m_archive.release();
    if (!empty) return;
    // The library writes no archive without entries: it is an end mark of 22 bytes alone.
    std::string end_mark("PK\5\6");
    // The added bytes are zeros, which state that there are no entries.
    end_mark.resize(22);
    WriteFile(m_output, end_mark);
  }

 private:
  void Check(bool success) const {
    if (!success) throw Error(zip_strerror(m_archive.get()));
  }

  void AddEntry(const std::string& name, std::string_view bytes) {
    zip_int64_t place;
    if (name.ends_with('/')) {
      place = zip_dir_add(m_archive.get(), name.c_str(), ZIP_FL_ENC_UTF_8);
    } else {
      // The library reads the data only when the archive is closed, long after the caller's bytes
      // are gone, so it needs a copy of its own. At least one byte is asked for, because malloc(0)
      // may return null.
      void* copy = std::malloc(std::max<size_t>(bytes.size(), 1));  // which the archive frees when it is written
      std::memcpy(copy, bytes.data(), bytes.size());
      zip_source_t* source = zip_source_buffer(m_archive.get(), copy, bytes.size(), true);
      // A file of the same name is replaced: "a/x.txt" and "b/x.txt", both given to Zip, become
      // "x.txt", and the later one stays.
      place = zip_file_add(m_archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8 | ZIP_FL_OVERWRITE);
      // The archive takes over the source only on success.
      if (place < 0) zip_source_free(source);
    }
    Check(place >= 0);
    zip_file_set_mtime(m_archive.get(), zip_uint64_t(place), std::time(nullptr), 0);
    if (name.ends_with('/')) return;
    constexpr int compression_level = 6;
    Check(zip_set_file_compression(m_archive.get(), zip_uint64_t(place), ZIP_CM_DEFLATE, compression_level) == 0);
    if (!m_password.empty())
      Check(zip_file_set_encryption(m_archive.get(), zip_uint64_t(place), ZIP_EM_TRAD_PKWARE, m_password.c_str()) == 0);
  }

  // The entry keeps just the file's own name behind `parent`: "x/y.txt" under "a/" becomes
  // "a/y.txt". A file that the callback declines counts as success.
  bool AddFile(const fs::path& path, const std::string& parent) {
    try {
      std::string name = parent + path.filename().string();
      Entry entry{name, fs::file_size(path)};
      if (!m_callback.OnPreZip(entry)) return true;
      std::optional<std::string> bytes = ReadFile(path);
      if (!bytes) throw FileError("can't read " + path.string());
      AddEntry(name, *bytes);
      m_callback.OnPostZip(entry);
      return true;
    } catch (const std::exception& error) {
      DebugOutput::LogError(std::string("[ZipUtility.ZipFile]: ") + error.what());
      return false;
    }
  }

  // A file that can't be packed is left out; a folder that can't fails the folders above it.
  bool AddFolder(const fs::path& path, const std::string& parent) {
    try {
      fs::path named = path.has_filename() ? path : path.parent_path();  // "a/b/" is the folder b
      Entry entry{parent + named.filename().string() + "/", 0};
      if (!m_callback.OnPreZip(entry)) return true;
      AddEntry(entry.name, "");
      std::vector<fs::path> files, folders;
      // Sorted into two lists first, so that a folder's files come before its subfolders in the
      // archive.
      for (const auto& found : fs::directory_iterator(path)) (found.is_directory() ? folders : files).push_back(found);
      for (const fs::path& file : files) AddFile(file, entry.name);
      for (const fs::path& folder : folders)
        if (!AddFolder(folder, entry.name)) return false;
      m_callback.OnPostZip(entry);
      return true;
    } catch (const std::exception& error) {
      DebugOutput::LogError(std::string("[ZipUtility.ZipDirectory]: ") + error.what());
      return false;
    }
  }

  const std::string& m_output;
  const std::string& m_password;
  ZipCustomUtil::ZipCallback& m_callback;
  Archive m_archive;
};

// Reads blocks until a count of 0 marks the end; a negative count is an error, not a size.
std::string ReadEntry(zip_t* archive, zip_uint64_t place) {
  std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive, place, 0), zip_fclose);
  if (!file) throw Error(zip_strerror(archive));
  std::string bytes;
  char block[1 << 16];
  while (zip_int64_t count = zip_fread(file.get(), block, sizeof block)) {
    if (count < 0) throw Error(zip_file_strerror(file.get()));
    bytes.append(block, size_t(count));
  }
  return bytes;
}

// Works on the names alone, without looking at the disk. In the folder "out", "out/a/../b" is
// inside as "b", while "out/../x" becomes "../x" and is not. The relative path is empty when none
// can be formed, as between an absolute and a relative path.
bool IsInside(const fs::path& folder, const fs::path& path) {
  fs::path way = path.lexically_normal().lexically_relative(folder.lexically_normal());
  return !way.empty() && *way.begin() != "..";
}

// Entries that the callback declines or that would land outside the folder are passed over without
// failing the whole; errors leave as exceptions. OnPostUnzip is called for files, not for folders.
bool Unpack(zip_t* archive, const fs::path& folder, ZipCustomUtil::UnzipCallback& callback) {
  for (zip_int64_t i = 0, count = zip_get_num_entries(archive, 0); i < count; ++i) {
    zip_stat_t facts;
    if (zip_stat_index(archive, zip_uint64_t(i), 0, &facts) != 0) throw Error(zip_strerror(archive));
    Entry entry{facts.name, facts.size};
    if (entry.name.empty() || !callback.OnPreUnzip(entry)) continue;
    fs::path target = folder / entry.name;
    if (!IsInside(folder, target)) continue;
    if (entry.name.ends_with('/')) {
      fs::create_directories(target);
      continue;
    }
    WriteFile(target, ReadEntry(archive, zip_uint64_t(i)));
    callback.OnPostUnzip(entry);
  }
  return true;
}

// Null bytes stand for an archive that couldn't be read. If a later entry fails, the files already
// written stay in the folder.
bool UnzipBytes(const void* bytes, size_t size, const std::string& folder, const std::string& password,
                ZipCustomUtil::UnzipCallback* callback) {
  ZipCustomUtil::UnzipCallback silent;
  if (!callback) callback = &silent;
  bool done = false;
  try {
    if (!bytes) throw FileError("there is no archive");
    if (folder.empty()) throw FileError("no folder to unpack into");
    fs::create_directories(folder);
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the bytes with the caller, who must keep them until the archive is closed.
    zip_source_t* source = zip_source_buffer_create(bytes, size, 0, &error);
    Archive archive(zip_open_from_source(source, ZIP_RDONLY, &error));
    if (!archive) {
      // Opening takes over the source only when it succeeds, so here it has to be freed by hand.
      zip_source_free(source);
      throw Error(zip_error_strerror(&error));
    }
    if (!password.empty()) zip_set_default_password(archive.get(), password.c_str());
    done = Unpack(archive.get(), folder, *callback);
  } catch (const std::exception& error) {
    DebugOutput::LogError(std::string("[ZipUtility.UnzipFile]: ") + error.what());
  }
  // Outside the try block, so the callback hears of failure as well as success.
  callback->OnFinished(done);
  return done;
}

}  // namespace

// Stops at the first path that fails, and then writes nothing. An empty list of paths succeeds and
// gives an archive without entries.
bool ZipCustomUtil::Zip(const std::vector<std::string>& paths, const std::string& output, const std::string& password,
                        ZipCallback* callback) {
  ZipCallback silent;
  if (!callback) callback = &silent;
  bool done = false;
  try {
    if (output.empty()) throw FileError("no name for the archive");
    Packer packer(output, password, *callback);
    done = std::all_of(paths.begin(), paths.end(), [&](const std::string& path) { return packer.Add(path, ""); });
    if (done) packer.Finish();
  } catch (const std::exception& error) {
    DebugOutput::LogError(std::string("[ZipUtility.Zip]: ") + error.what());
    done = false;
  }
  callback->OnFinished(done);
  return done;
}

bool ZipCustomUtil::UnzipFile(const std::string& archive, const std::string& folder, const std::string& password,
                              UnzipCallback* callback) {
  std::optional<std::string> bytes = ReadFile(archive);
  return UnzipBytes(bytes ? bytes->data() : nullptr, bytes ? bytes->size() : 0, folder, password, callback);
}

// Reads from the stream's present position to its end, so the whole archive is held in memory.
bool ZipCustomUtil::UnzipFile(std::istream& archive, const std::string& folder, const std::string& password,
                              UnzipCallback* callback) {
  std::string bytes(std::istreambuf_iterator<char>(archive), {});
  return UnzipBytes(bytes.data(), bytes.size(), folder, password, callback);
}

bool ZipCustomUtil::UnzipFile(const std::vector<uint8_t>& archive, const std::string& folder,
                              const std::string& password, UnzipCallback* callback) {
  return UnzipBytes(archive.data(), archive.size(), folder, password, callback);
}

// UnzipFile has several forms, so the signature picks the one that takes a file name.
MEMBERS(ZipCustomUtil, void, Zip,
        (UnzipFile, bool(const std::string&, const std::string&, const std::string&, ZipCustomUtil::UnzipCallback*)))
