// The chats' interface for recording, sending and playing voice messages. There is no voice service, so the calls do
// nothing.
#pragma once

#include <optional>

#include "services/outside_service.h"

struct VoiceMessageHelper {
  static constexpr Unheard<std::string> Init{}, StartRecord{}, PlayDownloadFile{}, PlayVoiceFile{}, DownloadVoiceFile{};
  static constexpr Unheard<bool> StopRecord{};  // whether to upload
  static constexpr Unheard<> StopPlayVoiceFile{};

  static bool ExistVoiceFile(std::string_view) { return true; }
  static std::string GetVoiceFileId() { return {}; }
  static std::optional<std::string> GetVoiceRecordName() { return {}; }
};
