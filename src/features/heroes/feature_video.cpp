/*
 * Finds a hero's video file, preferring a downloaded copy to the one in the content folder, and
 * returns its name or nothing.
 */
#include "features/heroes/feature_video.h"

#include <filesystem>

#include "boot/resources/bundle_config_mgr.h"
#include "engine/files.h"
#include "engine/format.h"
#include "foundation/debug_output.h"

std::optional<std::string> FindFeatureVideo(uint32_t heroId) {
  const std::string file = Format("Feature_{0}.mp4", heroId);
  for (const std::string& name : {BundleConfigMgr::DownloadedFile(file), "Video/Feature/" + file}) {
    // The downloaded file's path is absolute, and so replaces the content folder.
    const std::filesystem::path path = std::filesystem::path(ContentFolder()) / name;
    // With an error code the test gives false for a missing or unreadable path instead of
    // throwing, and the search goes on.
    std::error_code unreadable;
    const bool is_found = std::filesystem::is_regular_file(path, unreadable);
    DebugOutput::Log(Format("WWWRead url[i]: {0} IsFind : {1}", path.string(), is_found));
    if (is_found) return name;
  }
  return std::nullopt;
}
