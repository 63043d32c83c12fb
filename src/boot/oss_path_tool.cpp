/*
 * Reads the storage's address and the channel from packaged text files and joins paths to that
 * address. The one instance from GetInstance reads both as it is made; the getters read again only
 * while their value is empty.
 */
#include "boot/oss_path_tool.h"

#include "engine/assets.h"
#include "engine/members.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "foundation/debug_output.h"

std::string JoinAddress(const std::string& address, const std::string& path) {
  // "a" and "a/" both give "a/b" for the path "b". Only the end of the address is looked at, so
  // the path should come without a leading slash.
  return address + (address.ends_with('/') ? "" : "/") + path;
}

std::string PackagedText(const std::string& name) {
  Ref<TextAsset> file = Content().Load<TextAsset>(name);
  return file ? Trim(file->text) : "";
}

OssPathTool::OssPathTool() {
  ReadOssPath();
  ReadChannelPath();
}

OssPathTool* OssPathTool::GetInstance() {
  static OssPathTool tool;
  return &tool;
}

void OssPathTool::ReadOssPath() {
  // The preference chooses the file at the moment of reading. An address already held isn't
  // changed by a later SetPrePrefs.
  m_OssPath = PackagedText(GetPrePrefs() ? "ossPathPre.txt" : "ossPath.txt");
  DebugOutput::Log("GetOssPath :" + m_OssPath);
}

void OssPathTool::ReadChannelPath() {
  m_ChannelPath = PackagedText("channelId.txt");
  DebugOutput::Log("GetChannelPath :" + m_ChannelPath);
}

std::string OssPathTool::ParseOssPath(const std::string& path) const { return JoinAddress(m_OssPath, path); }
std::string OssPathTool::ParseAnnouncePath(const std::string& path) const { return JoinAddress(m_OssPath, path); }

std::string OssPathTool::GetOssPath() {
  if (m_OssPath.empty()) ReadOssPath();
  return m_OssPath;
}

std::string OssPathTool::GetChannelPath() {
  if (m_ChannelPath.empty()) ReadChannelPath();
  return m_ChannelPath;
}

int32_t OssPathTool::GetPrePrefs() const { return int32_t(Preferences().GetInt("pre")); }
void OssPathTool::SetPrePrefs(int32_t value) { Preferences().SetInt("pre", value); }

MEMBERS(OssPathTool, void, m_OssPath, m_ChannelPath, GetInstance, ParseOssPath, ParseAnnouncePath, GetOssPath,
        GetChannelPath, GetPrePrefs, SetPrePrefs)
