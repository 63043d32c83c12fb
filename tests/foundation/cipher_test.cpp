// Ciphers, sums, archives and patches.
#include <bzlib.h>
#include <zip.h>

#include <filesystem>

#include "engine/files.h"
#include "foundation/crc32.h"
#include "foundation/debug_output.h"
#include "foundation/patch_util.h"
#include "foundation/settings.h"
#include "foundation/stream_encrypt.h"
#include "foundation/text_cipher.h"
#include "foundation/zip_custom_util.h"
#include "log_catcher.h"

namespace {

struct CipherTest : testing::Test {
  // Without the switch the expected warnings and errors would not reach the catcher, and a check
  // for an empty log would prove nothing.
  CipherTest() { DebugOutput::m_isShowLog = true; }
  std::string Path(const std::string& name) const { return DataFolder() + "/" + name; }
  LogCatcher log;
};

// Both helpers must give back what they wrote, for an empty text, one shorter than a cipher block
// and one of several blocks with characters of more than one byte.
TEST_F(CipherTest, TextsComeBackUnderTheKeyThatWroteThem) {
  ChangeSetting("AesTextKey", "0123456789abcdef0123456789abcdef");
  // A fixed result pins down the stored form. A change of mode or padding on both sides would
  // still pass the round trips below, but could no longer read texts written before.
  EXPECT_EQ(AES::Encrypt("card"), "XmXSTBIcG9SRvy2JPmixgQ==");
  for (const char* text : {"", "card", "魔法卡牌 of sixteen bytes and more"}) {
    EXPECT_EQ(AES::Decrypt(AES::Encrypt(text)), text);
    EXPECT_EQ(StringHelper::Decrypt(StringHelper::Encrypt(text)), text);
  }
  // In turn: characters outside Base64, a length that is no multiple of four, three bytes where a
  // block needs 16, and the result for "card" with its last byte changed from 0x81 to 0x80.
  // AES::Decrypt logs and returns nothing, while StringHelper::Decrypt throws.
  for (const char* text : {"no Base64!", "AAA", "AAAA", "XmXSTBIcG9SRvy2JPmixgA=="}) {
    EXPECT_FALSE(AES::Decrypt(text)) << text;
    EXPECT_NE(log.Take().find("解密错误："), std::string::npos) << text;
    EXPECT_THROW(StringHelper::Decrypt(text), Error) << text;
  }
}

TEST_F(CipherTest, TextsAsBits) {
  EXPECT_EQ(StringHelper::StringToBinary("A1"), "0100000100110001");
  // Each character gives its code in at least 8 digits, without filling up longer ones: 11101001
  // for E9, then the 15 digits 100111000101101 for 4E2D.
  EXPECT_EQ(StringHelper::StringToBinary("é中"), "11101001100111000101101");
  // The group 0101 is too short and is passed over. The next gives 01000001 and 00110001, its
  // three spare digits are dropped, and reading ends there, so the last group, a B, is not read.
  EXPECT_EQ(StringHelper::BinaryToString("0101 0100000100110001011 01000010"), "A1");
  // A byte above the ASCII range becomes a question mark.
  EXPECT_EQ(StringHelper::BinaryToString("11111111"), "?");
}

TEST_F(CipherTest, Sums) {
  EXPECT_EQ(CRC32::GetCRC32(std::vector<uint8_t>()), 0);
  EXPECT_EQ(CRC32::GetCRC32("123456789"), 0xCBF43926);
  // Characters outside ASCII are turned into question marks before summing, so different texts can
  // have the same sum.
  EXPECT_EQ(CRC32::GetCRC32("é"), CRC32::GetCRC32("?"));
  WriteFile(Path("digits"), "123456789");
  // The sum of a file comes as decimal text: 3421780262 is 0xCBF43926.
  EXPECT_EQ(CRC32::GetFileCRC32(Path("digits")), "3421780262");
}

TEST_F(CipherTest, AScrambledFileReadsBack) {
  std::filesystem::create_directories(DataFolder());
  const std::string text = "secret";
  // The temporary stream ends with this statement, which closes the file before it is read below.
  StreamEncrypt(Path("file"), std::ios::out).Write(text.data(), text.size());
  EXPECT_NE(ReadFile(Path("file")), text);
  // Two places more than the text needs: the read must report 6 and leave the underscore after
  // them untouched.
  char buffer[8] = "_______";
  EXPECT_EQ(StreamEncrypt(Path("file"), std::ios::in).Read(buffer, sizeof buffer), 6);
  EXPECT_EQ(std::string(buffer, sizeof buffer - 1), "secret_");
}

// Folder entries end with a slash. Refusing one leaves out the folder together with what lies in
// it.
struct SkipsNotes : ZipCustomUtil::ZipCallback {
  bool OnPreZip(const ZipCustomUtil::Entry& entry) override { return !entry.name.ends_with("notes/"); }
};

TEST_F(CipherTest, FoldersGoThroughAnArchive) {
  WriteFile(Path("in/a.txt"), "alpha");
  WriteFile(Path("in/deep/b.txt"), std::string(200'000, 'b'));
  WriteFile(Path("in/notes/c.txt"), "gamma");
  WriteFile(Path("single"), "one");
  SkipsNotes callback;
  // A folder goes in under its own last name and a file under its bare name, so unpacking gives
  // out/in/a.txt and out/single.
  ASSERT_TRUE(ZipCustomUtil::Zip({Path("in/"), Path("single")}, Path("packed.zip"), "key", &callback));
  ASSERT_TRUE(ZipCustomUtil::UnzipFile(Path("packed.zip"), Path("out"), "key"));
  EXPECT_EQ(ReadFile(Path("out/in/a.txt")), "alpha");
  EXPECT_EQ(ReadFile(Path("out/in/deep/b.txt")), std::string(200'000, 'b'));
  EXPECT_EQ(ReadFile(Path("out/single")), "one");
  EXPECT_FALSE(std::filesystem::exists(Path("out/in/notes")));
  EXPECT_EQ(log.Take(), "");

  EXPECT_FALSE(ZipCustomUtil::UnzipFile(Path("packed.zip"), Path("closed"), "wrong"));
  EXPECT_FALSE(ZipCustomUtil::UnzipFile(Path("missing.zip"), Path("closed")));
  // One missing source makes the whole call fail, and no archive with only the other file may stay
  // behind.
  EXPECT_FALSE(ZipCustomUtil::Zip({Path("single"), Path("missing")}, Path("half.zip")));
  EXPECT_FALSE(std::filesystem::exists(Path("half.zip")));
}

// Entries whose names lead out of the target folder are skipped, while the call still succeeds and
// unpacks the rest. From the folder out, both "../up" and "a/../../up" lead to the same place, so
// one check covers them.
TEST_F(CipherTest, AnArchiveWritesNothingOutsideItsFolder) {
  std::filesystem::create_directories(DataFolder());
  zip_t* archive = zip_open(Path("sly.zip").c_str(), ZIP_CREATE, nullptr);
  for (const std::string& name : std::vector<std::string>{"../up", Path("root"), "a/../../up", "good"})
    zip_file_add(archive, name.c_str(), zip_source_buffer(archive, "x", 1, 0), 0);
  // libzip reads its sources only on closing. The one-byte buffer is a literal, which outlives
  // that, and the 0 in its source keeps libzip from freeing it.
  zip_close(archive);
  EXPECT_TRUE(ZipCustomUtil::UnzipFile(Path("sly.zip"), Path("out")));
  EXPECT_FALSE(std::filesystem::exists(Path("up")));
  EXPECT_FALSE(std::filesystem::exists(Path("root")));
  EXPECT_EQ(ReadFile(Path("out/good")), "x");
}

// Writes a number as the patch format has it: eight bytes, lowest first, with the sign as the top
// bit instead of two's complement. So -3 is 03, six zero bytes and 80. The bytes are taken as they
// lie in memory, which needs a little-endian machine.
std::string Offset(int64_t number) {
  uint64_t bits = number < 0 ? uint64_t(-number) | 1ull << 63 : uint64_t(number);
  return {reinterpret_cast<char*>(&bits), 8};
}

// bzip2 can make short input longer, hence the 700 spare bytes. The size goes in as the room there
// is and comes back as the length used.
std::string Pack(std::string bytes) {
  std::string packed(bytes.size() + 700, '\0');
  unsigned size = unsigned(packed.size());
  BZ2_bzBuffToBuffCompress(packed.data(), &size, bytes.data(), unsigned(bytes.size()), 9, 0, 0);
  return packed.substr(0, size);
}

// Lays out a patch: an 8-byte mark, three numbers, then three packed blocks. The lengths of the
// first two blocks are stored so that a reader can find the next one; the third runs to the end.
std::string Patch(int64_t new_size, const std::string& control, const std::string& differences,
                  const std::string& additions) {
  std::string first = Pack(control), second = Pack(differences);
  return "BSDIFF40" + Offset(int64_t(first.size())) + Offset(int64_t(second.size())) + Offset(new_size) + first +
         second + Pack(additions);
}

TEST_F(CipherTest, APatchMakesTheNewFileOrNone) {
  WriteFile(Path("old"), "red knight");
  // "red" and " mage", back to the start, then "rod".
  std::string control = Offset(3) + Offset(5) + Offset(-3) + Offset(3) + Offset(0) + Offset(0);
  // Each control triple says how many old bytes to add differences to, how many additions to copy,
  // and how far to move in the old file. The second "red" gets 0, 0x0a, 0, which turns e (0x65)
  // into o (0x6f). The length is given because the text holds zeros.
  std::string differences("\0\0\0\0\x0a\0", 6);
  WriteFile(Path("patch"), Patch(11, control, differences, " mage"));
  EXPECT_TRUE(PatchUtil::ImportPatch(Path("old"), Path("new"), Path("patch")));
  EXPECT_EQ(ReadFile(Path("new")), "red magerod");
  EXPECT_EQ(log.Take(), "");

  // Nothing at all, a bare mark, a patch cut short, a new size above and one below the 11 bytes
  // described, sizes far too large to set aside, and a negative block length. None may leave a
  // file behind.
  const std::string broken[] = {
      "",
      "BSDIFF40",
      Patch(11, control, differences, " mage").substr(0, 90),
      Patch(12, control, differences, " mage"),
      Patch(7, control, differences, " mage"),
      Patch(int64_t(1) << 60, Offset(int64_t(1) << 59) + Offset(0) + Offset(0), "", ""),
      "BSDIFF40" + Offset(-5) + Offset(INT64_MAX) + Offset(3),
  };
  for (const std::string& patch : broken) {
    WriteFile(Path("patch"), patch);
    EXPECT_FALSE(PatchUtil::ImportPatch(Path("old"), Path("other"), Path("patch")));
    EXPECT_FALSE(std::filesystem::exists(Path("other")));
  }
  // Throws away the messages of the broken patches, so that the next check sees one message alone.
  log.Take();
  EXPECT_FALSE(PatchUtil::ImportPatch(Path("old"), Path("other"), "lost"));
  EXPECT_EQ(log.Take(), "error [patch_util.cpp][ImportPatch()] : 新路径：lost不存在\n");
}

}  // namespace
