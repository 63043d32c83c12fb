/*
 * Checks that files, settings and the log survive failed writes, broken contents and a killed
 * program. Files are written whole or not at all, and the preferences keep their text that way
 * too. The log is limited in size and counts what repeats instead of writing it again. LogKeeper
 * catches the entries while a test runs and puts the former handler back at its end.
 */
#include "engine/files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/log.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "engine/world.h"

namespace {

namespace fs = std::filesystem;

struct LogKeeper {
  std::vector<std::string> lines;
  LogHandler before = ReplaceLogHandler([this](LogLevel, std::string_view text, Object*) { lines.emplace_back(text); });
  ~LogKeeper() { ReplaceLogHandler(before); }
};

}  // namespace

TEST(Files, AFileIsWrittenWholeOrNotAtAll) {
  std::string folder = DataFolder() + "/files", path = folder + "/new/folder/file";
  EXPECT_FALSE(ReadFile(path));
  // Longer than one small write and full of zero bytes, which must not end the text early.
  std::string bytes(300'000, '\0');
  WriteFile(path, bytes);
  EXPECT_EQ(ReadFile(path), bytes);
  WriteFile(path, "");
  EXPECT_EQ(ReadFile(path), "");
  // The path is a file by now and can't hold another, and a folder can't be replaced by a file.
  // Both must fail and leave nothing behind.
  EXPECT_THROW(WriteFile(path + "/below", "x"), FileError);
  EXPECT_THROW(WriteFile(folder + "/new", "x"), FileError);
  EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 1) << "nothing half-written stays";
}

TEST(Files, WhatAKilledProgramWasWritingIsRemovedByTheNext) {
  const std::string folder = DataFolder() + "/killed/", no_process = "2000000000", own = std::to_string(getpid());
  fs::create_directories(folder);
  for (const std::string& name : {"a." + no_process + ".new", "a." + own + ".new", std::string("a.new")})
    std::ofstream(folder + name) << "half";
  // Any write into the folder clears it of leftovers. A name ending in a process number and ".new"
  // goes only if no such process runs.
  WriteFile(folder + "b", "whole");
  EXPECT_FALSE(fs::exists(folder + "a." + no_process + ".new"));
  EXPECT_TRUE(fs::exists(folder + "a." + own + ".new")) << "it is still being written";
  EXPECT_TRUE(fs::exists(folder + "a.new")) << "it is somebody's file";
}

TEST(Preferences, AbsentDiffersFromEmpty) {
  World world;
  PreferenceStore& store = Preferences();
  store.SetText("empty", "");
  // The last byte is no valid UTF-8 and comes back as the replacement character, while quotes,
  // backslash and line break return as they were.
  store.SetText("한 \"\\\n\xFF", "1\t한");
  // Too large for 32 bits, so a narrower type on the way would show.
  store.SetInt("number", -5'000'000'000);
  store.SetInt("gone", 1);
  store.Delete("gone");
  world.Step(0);
  // Nothing here calls Save, so the step must have left the settings on disk. They have to outlast
  // the data folder.
  fs::remove_all(DataFolder());

  PreferenceStore again(SettingsFolder() + "/preferences.json");
  EXPECT_TRUE(again.Has("empty"));
  EXPECT_FALSE(again.Has("gone"));
  EXPECT_EQ(again.GetText("empty", "other"), "");
  EXPECT_EQ(again.GetText("absent", "other"), "other");
  EXPECT_EQ(again.GetText("한 \"\\\n\uFFFD"), "1\t한");
  EXPECT_EQ(again.GetInt("number"), -5'000'000'000);
  // A number asked for as text counts as absent.
  EXPECT_EQ(again.GetText("number", "other"), "other");
  again.DeleteAll();
  EXPECT_TRUE(again.Save());
  EXPECT_FALSE(PreferenceStore(SettingsFolder() + "/preferences.json").Has("empty"));
}

TEST(Preferences, AnUnreadableFileIsSetAside) {
  std::string path = SettingsFolder() + "/broken.json";
  // An empty file, one cut short, one that is no object, and one whose value is of a kind that
  // isn't taken.
  for (const char* text : {"", "{\"a\": 1", "[1]", "{\"a\": [1]}"}) {
    WriteFile(path, text);
    LogKeeper log;
    PreferenceStore store(path);
    EXPECT_FALSE(store.Has("a"));
    EXPECT_FALSE(fs::exists(path));
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_NE(log.lines[0].find(path + "."), std::string::npos) << "the log names the file: " << log.lines[0];
    // No Save follows, yet the value is in the file once the store is gone.
    store.SetInt("a", 2);
  }
  EXPECT_EQ(PreferenceStore(path).GetInt("a"), 2);
}

TEST(Preferences, SurviveBeingKilledWhileSaving) {
  std::string path = SettingsFolder() + "/killed.json";
  int64_t last = 0;
  for (int round = 0; round < 20; ++round) {
    int saved[2];
    ASSERT_EQ(pipe(saved), 0);
    pid_t child = fork();
    if (child == 0) {
      PreferenceStore store(path);
      // The child saves without end and sends a byte after each save. The two numbers are equal in
      // each save, with a long text set between them, so a file made of two saves would show them
      // unequal.
      for (int64_t number = last + 1;; ++number) {
        store.SetInt("first", number);
        store.SetText("text", std::string(20'000, 'x'));
        store.SetInt("zlast", number);
        store.Save();
        if (write(saved[1], "s", 1) != 1) _exit(1);
      }
    }
    char buffer[3];
    // Waits for one to three finished saves, so at least one number above the last round's is on
    // disk before the kill.
    for (int left = 1 + round % 3; left > 0;) left -= int(read(saved[0], buffer, size_t(left)));
    for (volatile int moment = 0; moment < round * 20'000;)
      moment = moment + 1;  // so that each round kills at another moment of a save
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(saved[0]);
    close(saved[1]);

    PreferenceStore store(path);
    EXPECT_GT(store.GetInt("first"), last) << "what was saved is there";
    EXPECT_EQ(store.GetInt("first"), store.GetInt("zlast")) << "and whole";
    last = store.GetInt("first");
  }
}

TEST(Log, TheFileIsLimitedInSize) {
  LogKeeper log;
  std::string path = StartLogFile(1000);
  ASSERT_NE(path, "");
  for (int i = 0; i < 100; ++i) WriteLog(LogLevel::Warning, "entry " + std::to_string(i));
  EXPECT_EQ(log.lines.size(), 100u);
  // A full file becomes the old one, so the two together keep the latest entries and stay near
  // twice the limit.
  std::string text = *ReadFile(path + ".old") + *ReadFile(path);
  EXPECT_LT(text.size(), 2100u);
  EXPECT_TRUE(text.ends_with(" warning: entry 99\n"));
  EXPECT_NE(text.find(" warning: entry 80\n"), std::string::npos);
}

TEST(Log, AFailureThatComesAgainIsCounted) {
  LogKeeper log;
  const std::string path = StartLogFile(2000);
  // Drops what starting the log may have written, so that only the entries below are compared.
  fs::resize_file(path, 0);
  WriteLog(LogLevel::Warning, "before it");
  for (int i = 0; i < 12345; ++i) WriteLog(LogLevel::Exception, "Sign.Update: no\n: line " + std::to_string(i % 7));
  WriteLog(LogLevel::Exception, "Sign.Start: no");
  EXPECT_EQ(log.lines.size(), 12347u);
  std::string told;
  for (const std::string_view line : Split(Trim(*ReadFile(path)), "\n"))
    told += std::string(line.substr(line.find(": ") + 2)) + ";";
  // Only the first line tells whether a failure is the same, as the second differs from entry to
  // entry. Repeats are written at 10, 100, 1000 and 10000, while the handler still gets all 12345.
  EXPECT_EQ(told,
            "before it;Sign.Update: no;line 0;10 times: Sign.Update: no;100 times: Sign.Update: no;"
            "1000 times: Sign.Update: no;10000 times: Sign.Update: no;Sign.Start: no;");
}

TEST(Log, OnAFullDiskTheFileStaysWhatItIs) {
  LogKeeper log;
  const std::string path = StartLogFile();
  fs::remove(path);
  // Opening this device works, but each write to it fails as on a full disk.
  fs::create_symlink("/dev/full", path);
  StartLogFile();
  for (int i = 0; i < 3; ++i) WriteLog(LogLevel::Warning, "entry");
  EXPECT_TRUE(fs::is_symlink(path)) << "it was set aside for a new one";
}
