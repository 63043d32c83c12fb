-- Battles against the teams that other players left behind. A season is a month, and begins without points.

local mail = require("answers.mail")
local modes = require("battle.modes")
local results = require("answers.pvp.results")
local sides = require("battle.sides")

local OFFERED, REFRESH_SECONDS, RANKED = 3, 5 * MINUTE, 100
local SCORE = "Challenge_Battle_Score"
local GATE = 32 -- UnlockSetInfo

local function season_row()
  local seasons = rows("ChallengeBattleInfo")
  return seasons[(clock.date().month - 1) % #seasons + 1]
end

-- The other players' scores grow until the 28th. So the ranks with which a month ended are known afterwards, whatever its
-- length.
local LAST_DAY = 28
local function score_of(player, day) return player.score * math.min(day or clock.date().day, LAST_DAY) // 60 end

local function pay_season()
  local ranking = results.ranking(function(player) return score_of(player, LAST_DAY) end, stat(SCORE))
  local _, rank = find(ranking, "is_own", true)
  local prize = filter(rows("ChallengeBattleRanking"), function(row) return rank <= row.MaxRank end)[1]
  if not prize then return end
  mail.send({ type = "Season_Mail", title = "MailChallenge_Title", content = "MailChallenge",
              goods = item_set(prize.ProfileIconShow) })
end

-- offered: role ids.
local function own()
  local date = clock.date()
  local season, kept = date.year * 100 + date.month, books("challenge battles", { offered = {} })
  if kept.season ~= season then
    if (kept.season or season) < season and stat(SCORE) > 0 and is_open(GATE) then pay_season() end
    kept.season = season
    set_stat(SCORE, 0)
  end
  return kept
end

local function change_own_score(by)
  own() -- a new season begins without points
  return results.change_score(SCORE, by)
end
local function own_score()
  own()
  return stat(SCORE)
end

local function challenge_info() return account.role.challenge_info end

local function ranking() return results.ranking(score_of, own_score()) end

local function player_record(player, score)
  return { challengeName = player.name, level = player.level, iconId = player.iconId, iconFrame = player.iconFrame,
           roleId = player.roleId, challengescore = score or score_of(player) }
end

local function rank_info(entry, rank) return { rank = rank, playerinfo = player_record(entry.player, entry.score) } end

-- One who is weaker, one like the player, and one who is stronger.
local function offer()
  local near = results.nearest(stat("Season_Score"), 9)
  table.sort(near, function(a, b) return a.score < b.score end)
  own().offered = map({ 1, 4, 7 }, function(first) return near[chance:int(first, first + 2)].roleId end)
end

local function opponents()
  if #own().offered < OFFERED then offer() end
  local ranked = ranking()
  return map(own().offered, function(id)
    for rank, entry in ipairs(ranked) do
      if entry.player.roleId == id then return rank_info(entry, rank) end
    end
  end)
end

function ChallengeBattleOpenTimeReq()
  local today = clock.date()
  local function first_of(month) return clock.parse(("%d-%02d-01 00:00"):format(today.year + (month - 1) // 12, (month - 1) % 12 + 1)) end
  send("ChallengeBattleOpenTimeRes", { starttime = first_of(today.month), endtime = first_of(today.month + 1),
                                       battleId = season_row().ID })
end

function ChallengeBattleEnterReq()
  local place = 0
  for rank, entry in ipairs(ranking()) do
    if entry.is_own and own_score() > 0 then place = rank end
  end
  send("ChallengeBattleEnterRes", { mychallengescore = own_score(), myrank = place, baseinfo = challenge_info().baseinfo,
                                    challengelist = opponents() })
end

function ChallengeBattleRecordReq()
  send("ChallengeBattleRecordRes", { challengeRecords = challenge_info().challengeRecords })
end

function ChallengeBattleRankReq()
  send("ChallengeBattleRankRes", { challengeRanks = map(slice(ranking(), 1, RANKED), rank_info) })
end

function ChallengeBattleRefreshListReq()
  local base = challenge_info().baseinfo
  if now() < base.nextRefreshListTime then return deny(1, { nextRefreshListTime = base.nextRefreshListTime }) end
  base.nextRefreshListTime = now() + REFRESH_SECONDS
  offer()
  send("ChallengeBattleRefreshListRes", { challengelist = opponents(), nextRefreshListTime = base.nextRefreshListTime })
end

modes.register("ChallengeMatch", {
  check = function(request) return not own().offered[request.challengepos] and "JoinMatch_Data_Error" or nil end,
  price = function() return { items = { [season_row().ItemID] = 1 } } end,
  enemy = function(request) return sides.of_player(cast.by_id(own().offered[request.challengepos])) end,
  -- The season's special rule is a skill that everybody has.
  prepare = function(setup)
    local rule = season_row().SpecialRule
    for _, side in ipairs({ setup.own, setup.enemy }) do
      for _, figures in ipairs(side.fighters) do
        if not contains(figures.passives, rule) then table.insert(figures.passives, rule) end
      end
    end
  end,
  finish = function(battle, result, fields)
    local season, place = season_row(), battle.setup.request.challengepos
    fields.challengescore = change_own_score(season[(result.won and "WinPoint" or "LosePoint") .. place])
    if result.won then results.award(fields, { items = { [season.WinDropItemID] = season["WinDropNum" .. place] } }) end
    offer()
  end,
})

-- The defence holds or falls; what it wins counts for the season.
local function attacked_by(player, is_held, seconds_ago)
  local points = is_held and season_row().DefendBonus or 0
  change_own_score(points)
  table.insert(challenge_info().challengeRecords, 1, { challengeplayerinfo = player_record(player), getScore = points,
                                                       challengeTime = now() - (seconds_ago or 0) })
end

on("logging in", function()
  local role = account.role
  role.challenge_info = role.challenge_info or {}
  role.challenge_info.challengeRecords = slice(role.challenge_info.challengeRecords or {}, 1, 50)
  local team = role.teamInfos.teamInfos[1]
  role.challenge_info.baseinfo = role.challenge_info.baseinfo or { nextRefreshListTime = 0 }
  local base = role.challenge_info.baseinfo
  base.selectedHeros = base.selectedHeros or copy(team.heros)
  base.selectedScrolls = base.selectedScrolls or sides.cards_of(find(role.scrollSets.scrollsets, "id", team.scrollSetIndex).scrolls)
end)

supply_daily(GATE, function() return { [season_row().ItemID] = season_row().MaxNum } end)

on("day", function()
  for _, player in ipairs(chance:sample(cast.all(), 2)) do attacked_by(player, chance:percent(50)) end
  if online() then ChallengeBattleRecordReq() end
end)

share("challenge battles", function(kind)
  if kind == "new" then return end
  give({ items = { [529] = 5 } })
  account.role.challenge_info = account.role.challenge_info or {}
  account.role.challenge_info.challengeRecords = {}
  attacked_by(cast.all()[20], false, 2 * DAY)
  attacked_by(cast.all()[30], true, HOUR)
end)

command("challenge_attack", "NAME [held]", "lets a pretended player attack your defence, which falls unless it is held",
        function(name, held)
  attacked_by(assert(cast.by_name(name), "nobody is called " .. name), held ~= nil)
  ChallengeBattleRecordReq()
end)
