-- Battles against the teams that other players left behind.

-- A season is a month; its number is a row of ChallengeBattleInfo.
function ChallengeBattleOpenTimeReq()
  local seasons = rows("ChallengeBattleInfo")
  local today = clock.date()
  local first = clock.parse(string.format("%d-%02d-01 00:00", today.year, today.month))
  send("ChallengeBattleOpenTimeRes", {
    starttime = first, endtime = first + 32 * DAY, battleId = seasons[(today.month - 1) % #seasons + 1].ID,
  })
end
