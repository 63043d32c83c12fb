/*
 * Packs both players of a battle and its time into the key of a record, and reads them back from
 * such a key. PlayerPart and ReadPlayerPart are mirror images: a change to the order or the
 * separators in one must be made in the other, and keys already stored would no longer be read
 * correctly. The own team is written first and comes back as the first of the two players.
 */
#include "battle/replay/replay_key.h"

#include "engine/date_time.h"
#include "engine/format.h"
#include "engine/text.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"

namespace {

constexpr std::string_view kPartEnd = "||", kKeyExtension = ".txt";
constexpr size_t kPlayerFields = 5;

std::string PlayerPart(const Protocol::GameTeamInfo& team) {
  const Protocol::GamePlayerInfo& player = *team.playerInfo;
  // The name is the only free text in the key, and a separator inside it would shift the fields
  // after it: "a|b/c" is written as "a_b_c". An "@" may stay, since only the hero fields are split
  // at it.
  std::string part = Replace(Replace(player.name, "|", "_"), "/", "_");
  for (uint32_t number :
       std::initializer_list<uint32_t>{player.pvpRank, player.pvpGrade, player.icon, player.iconFrame})
    part += "|" + std::to_string(number);
  for (const auto& hero : team.selfHeros)
    part += "|" + std::to_string(hero->heroId) + "@" + std::to_string(hero->rankLevel) + "@" +
            std::to_string(hero->starLevel);
  return part + std::string(kPartEnd);
}

std::optional<ReplayPlayer> ReadPlayerPart(std::string_view part) {
  const List<std::string> fields = Split(part, "|");
  const auto rank = fields.size() < kPlayerFields ? std::nullopt : ReadNumber<int16_t>(fields[1]);
  if (!rank) return {};
  bool is_sound = true;
  // Notes a bad number in `is_sound` and goes on with 0, so the fields can be read in one
  // expression. The last line then refuses the whole player.
  auto number = [&](std::string_view text) -> uint32_t {
    const auto read = ReadNumber<uint16_t>(text);
    is_sound &= read.has_value();
    return read.value_or(0);
  };
  ReplayPlayer player{fields[0], *rank, number(fields[2]), number(fields[3]), number(fields[4]), {}};
  for (size_t i = kPlayerFields; i < fields.size(); ++i) {
    const List<std::string> hero = Split(fields[i], "@");
    if (hero.size() != 3) return {};
    player.heroes.push_back(
        {.m_HeroID = number(hero[0]), .m_HeroStarLevel = number(hero[2]), .m_HeroGradeLevel = number(hero[1])});
  }
  return is_sound ? std::optional(player) : std::nullopt;
}

}  // namespace

// Both teams and their `playerInfo` must be present, because they are dereferenced without a test.
std::string ReplayKey::FileName(const Protocol::BattleInfoExNotify& battle, uint64_t serverTime) {
  return PlayerPart(*battle.ownTeam) + PlayerPart(*battle.enemyTeam) + std::to_string(serverTime);
}

std::string ReplayKey::ForUpload(const DateTime& now, std::string_view fileName) {
  return std::string(kUploadFolder) + Format("{0:yyyyMMddHH}/", now) + std::string(fileName) +
         std::string(kKeyExtension);
}

std::optional<std::array<ReplayPlayer, 2>> ReplayKey::PlayersOf(std::string_view key) {
  // Only what follows the last slash is split, so a key works with or without its folder.
  const List<std::string> parts = Split(Split(key, "/").back(), kPartEnd);
  if (parts.size() < 2) return {};
  const auto left = ReadPlayerPart(parts[0]), right = ReadPlayerPart(parts[1]);
  if (!left || !right) return {};
  return std::array{*left, *right};
}

std::optional<uint64_t> ReplayKey::TimeOf(std::string_view key) {
  const std::string last = Split(key, kPartEnd).back();
  // Guards the subtraction below, which would wrap for a part shorter than the extension. From
  // "1700000000.txt" the last four characters are cut and 1700000000 is read.
  if (last.size() < kKeyExtension.size()) return {};
  return ReadNumber<uint64_t>(last.substr(0, last.size() - kKeyExtension.size()));
}
