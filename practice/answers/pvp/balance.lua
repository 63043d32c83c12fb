-- The balance mode. Its season's points bring rewards; the team and the deck are kept by answers/decks.lua.

local decks = require("answers.decks")
local fighters = require("battle.fighters")
local modes = require("battle.modes")
local results = require("answers.pvp.results")
local sides = require("battle.sides")

local STARS = 5

local function info() return rows("BalanceBattleInfo")[1] end

local function rule()
  local ids = list_of(info().BattleRuleID)
  local weeks = (now() - clock.parse(info().RuleStartTime)) // WEEK
  return row_of("BalanceBattleRule", ids[math.max(weeks, 0) % #ids + 1])
end

local function is_within(first, last)
  if first == "0" or last == "0" then return false end
  local today = clock.text():sub(1, 11)
  return clock.is_between(today .. first, today .. last)
end

local function is_open()
  local row, sunday_is_zero = info(), clock.weekday() % 7
  return contains(row.OpenDay, sunday_is_zero) and
    (is_within(row.StartTime1, row.EndTime1) or is_within(row.StartTime2, row.EndTime2))
end

-- Records of these heroes at full strength, whoever owns them.
local function equalled(ids)
  return map(filter(ids, function(id) return id ~= 0 end), function(id) return new_hero(id, STARS, config("HeroMaxLevel")) end)
end

local function selection() return account.role.balance_match_info or {} end

local function is_lent_or_owned(id) return contains(list_of(rule().FreeHero), id) or hero_of(id) ~= nil end

local function team_fault(heroes)
  return decks.heroes_fault(heroes, function(id)
    return not contains(list_of(rule().BanHero), id) and is_lent_or_owned(id)
  end)
end

-- A hero whom an earlier rule lent leaves the team with it.
on("day", function()
  local chosen = selection()
  if not chosen.selectHeros then return end
  chosen.selectHeros = map(chosen.selectHeros, function(id) return is_lent_or_owned(id) and id or 0 end)
  send("UpdateBalanceMatchNtf", { roleId = account.role.roleId, info = chosen })
end)

modes.register("BalanceMatch", {
  check = function()
    if not is_open() then return "JoinMatch_Not_RankMatch_Time_Error" end
    local chosen, banned = selection(), list_of(rule().BanScroll)
    if team_fault(chosen.selectHeros or {}) or decks.cards_fault(chosen.selectScrolls or {}, card_count) or
      filter(chosen.selectScrolls, function(id) return contains(banned, id) end)[1] then
      return "JoinMatch_Team_Index_Invalid"
    end
  end,
  own = function()
    local chosen = selection()
    return chosen.selectHeros and sides.of_account(equalled(chosen.selectHeros), chosen.selectScrolls)
  end,
  enemy = function() return results.opponent(equalled) end,
  finish = function(_, result, fields)
    local row = info()
    fields.challengescore = results.change_score("Balance_Point", result.won and row.WinPoint or row.LosePoint)
    local tokens = result.won and math.min(row.WinItemNum, row.ItemMax - item_count(row.WinItemID)) or 0
    results.award(fields, { items = { [row.WinItemID] = tokens > 0 and tokens or nil } })
  end,
})

local function board()
  local function score_of(player) return player.score // 12 end
  return map(results.ranking(score_of, stat("Balance_Point")), function(entry, place)
    local line, player = cast.rank_info(entry.player, entry.score), entry.player
    if entry.is_own then
      line.match_info = account.role.balance_match_info
    elseif place % 5 ~= 0 then -- every fifth player has never chosen a team
      line.match_info = { nextCycleTime = 0, selectHeros = player.team, selectScrolls = sides.cards_of(player.deck) }
    end
    return line
  end)
end

function BalanceMatchAwardReq(request)
  local award = find_row("BalanceBattlePointAward", request.index)
  if not award or stat("Balance_Point") < award.Point or stat_flag("Balance_AwardInfo", award.ID) then
    return deny(1, { index = request.index })
  end
  set_stat_flag("Balance_AwardInfo", award.ID)
  local given = give(item_set(award.ItemSetID)):battle_award()
  given.stamina = 0 -- it has a notification of its own
  send("BalanceMatchAwardRes", { index = award.ID, award = given })
end

share("balance mode", function(kind)
  if kind ~= "new" then set_stat("Balance_Point", 25) end
end)

return { board = board }
