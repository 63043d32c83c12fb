// The key under which a record is stored. It describes both players, so that a list needn't download anything:
//
//   ReplayUpload/2027030910/NAME|rank|grade|icon|frame|hero@rank@stars|...||NAME|...||SERVERTIME.txt
#pragma once

#include <array>
#include <optional>

#include "engine/list.h"

namespace Protocol {
struct BattleInfoExNotify;
}

class DateTime;

struct HeroInfo {
  uint32_t m_HeroID = 0, m_HeroStarLevel = 0, m_HeroGradeLevel = 0;
  bool operator==(const HeroInfo&) const = default;
};

struct ReplayPlayer {
  std::string name;
  int32_t rank = 0;
  uint32_t grade = 0, icon = 0, iconFrame = 0;
  List<HeroInfo> heroes;
};

struct ReplayKey {
  static constexpr std::string_view kUploadFolder = "ReplayUpload/", kDownloadFolder = "ReplayDownload/";

  // Both players and the time, without folder and extension. A name's "|" and "/" become "_".
  static std::string FileName(const Protocol::BattleInfoExNotify& battle, uint64_t serverTime);
  static std::string ForUpload(const DateTime& now, std::string_view fileName);

  // Both give an empty optional for a malformed key.
  static std::optional<std::array<ReplayPlayer, 2>> PlayersOf(std::string_view key);
  static std::optional<uint64_t> TimeOf(std::string_view key);
};
