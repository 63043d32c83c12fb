-- The records that the replay storage starts with: a battle for each row of VideoInfo, fought between the row's players
-- when the storage is first asked. Those in the download folder stand in the upload folder too, like copied ones.

local referee = require("battle.referee")
local sides = require("battle.sides")

local MATCH_OF_SHEET = { E.LadderMatch, E.FriendMatch }

local function line_up_of(row, side, dice)
  local function cell(column) return row[column .. side] end
  local heroes = map(cell("Hero"), function(id, slot) return new_hero(id, cell("Star")[slot], cell("Level")[slot]) end)
  local model = dice:pick(cast.all())
  local line_up = sides.of_player({ name = cell("PlayerName"), iconId = cell("HeadID"), iconFrame = cell("HeadframeID"),
                                    heros = heroes, deck = model.deck, pet = model.pet })
  line_up.player.pvpRank, line_up.player.pvpGrade = cell("Rank"), tonumber(cell("RankPoint"))
  return line_up
end

on("stocking replays", function(stock)
  for _, row in ipairs(rows("VideoInfo")) do
    local dice = chance.new(row.ID)
    local record = referee.record(referee.play_out({ own = line_up_of(row, 1, dice), enemy = line_up_of(row, 2, dice),
                                                     match_type = MATCH_OF_SHEET[row.Sheet], seed = row.ID }))
    stock[row.Video] = record
    stock[row.Video:gsub("^ReplayDownload/", "ReplayUpload/")] = record
  end
end)
