// The address of the remote storage, from which the switches, the announcements and updates come.
#pragma once

#include <string>

// A server that sends nothing for so many seconds counts as gone.
inline constexpr float kLongestSilence = 15;

class OssPathTool {
 public:
  OssPathTool();
  static OssPathTool* GetInstance();

  std::string ParseOssPath(const std::string& path) const;
  std::string ParseAnnouncePath(const std::string& path) const;
  std::string GetOssPath();
  std::string GetChannelPath();

  // When it isn't 0, this device reads from the developers' storage. Takes effect at the next start.
  int32_t GetPrePrefs() const;
  void SetPrePrefs(int32_t value);

  std::string m_OssPath, m_ChannelPath;

 private:
  void ReadOssPath();
  void ReadChannelPath();
};

// `address` and `path` with one "/" between them.
std::string JoinAddress(const std::string& address, const std::string& path);
// A text file that ships with the program, without the blanks around it; empty when there is none.
std::string PackagedText(const std::string& name);
