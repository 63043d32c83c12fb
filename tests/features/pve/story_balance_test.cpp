#include "playing.h"

namespace {

// Plays the first chapters without a client: only the heroes whom the story gives, a rank for every four role levels,
// and the experience of each first win. Returns the levels that hold the player up.
constexpr const char* kWalkTheStory = R"lua(
  local modes, referee, trials = require("battle.modes"), require("battle.referee"), require("battle.trials")
  local faults, turns = {}, { 0, 0 }
  for book = 1, 2 do
    local ids = list_of(row_of("BookInfo", book).LevelIDSet)
    for _, id in ipairs(ids) do
      local level, result = row_of("LevelInfo", id), nil
      for slot, hero in ipairs(slice(account.heros, 1, 4)) do
        hero.rankLv = 1 + account.role.level // 4
        account.role.teamInfos.teamInfos[1].heros[slot] = hero.heroId
      end
      for seed = 1, 20 do
        result = referee.play_out(modes.setup(trials.request(id), seed)).result
        if result.won then break end
      end
      if account.role.level < level.OpenLevel then faults[#faults + 1] = id .. " is closed" end
      if not result.won then faults[#faults + 1] = id .. " is never won" end
      turns[book] = turns[book] + result.turns / #ids
      give(first_drop(level.FirstDropSet), { heroes = { level.GetHeroFirst ~= 0 and level.GetHeroFirst or nil } })
    end
  end
  if turns[2] <= turns[1] then faults[#faults + 1] = "the second chapter is no harder" end
  return "[" .. table.concat(faults, ", ") .. "]"
)lua";

using StoryBalance = Playing;

TEST_F(StoryBalance, ABeginnerGetsThroughTheFirstChaptersWithWhatTheyGive) {
  ASSERT_TRUE(EnterLobby("new"));
  EXPECT_EQ(servers.Type(kWalkTheStory), "[]");
}

}  // namespace
