-- How each kind of battle is entered, set up and rewarded. A mode registers under "any", under a MatchType, or for PvE
-- also under a PveType, any of these functions; `request` is the JoinMatchReq.
--
-- All that are registered run, the more general first:
--   check(request)                   returns a JoinMatchError to refuse
--   price(request)                   returns goods; their sum is paid, or the request refused; a cancel refunds nothing
--   charge(request, receipt)         after the payment: counts the fight
--   prepare(setup, request)          changes the setup of referee.lua: stacked decks, another level, a last turn
--   finish(battle, result, fields)   gives the awards and adds to the fields of BattleEndNotify, or returns more
-- The most special one runs; where it returns nil, the next:
--   own(request), enemy(request)     return a line-up (sides.lua)
--   search(request)                  returns the seconds until an opponent is found

local enemies = require("battle.enemies")
local sides = require("battle.sides")

local modes = {}

local SEARCH_SECONDS = 3
local OPERATIONS = { "check", "price", "charge", "prepare", "finish", "own", "enemy", "search" }

local registered = {}

function modes.register(key, mode)
  assert(key == "any" or E[key])
  for name in pairs(mode) do assert(contains(OPERATIONS, name), "a mode has no operation " .. name) end
  registered[#registered + 1] = { key = key, mode = mode }
end

function modes.is_pve(request) return request.matchType == E.PveMatch end

local MATCH_TYPES = { "NormalMatch", "LadderMatch", "PveMatch", "FriendMatch", "BrawlMatch", "ArenaMatch",
                      "ChallengeMatch", "BalanceMatch" }

-- 1 for a key that fits every request, 2 for its match type, 3 for its PvE type.
local function closeness(key, request)
  if key == "any" then return 1 end
  if contains(MATCH_TYPES, key) then return E[key] == request.matchType and 2 end
  return modes.is_pve(request) and E[key] == request.pveType and 3
end

local function operations(name, request)
  local found = {}
  for wanted = 1, 3 do
    for _, entry in ipairs(registered) do
      if closeness(entry.key, request) == wanted then found[#found + 1] = entry.mode[name] end
    end
  end
  return found
end

local function ask(name, request)
  local found = operations(name, request)
  for position = #found, 1, -1 do
    local answer = found[position](request)
    if answer then return answer end
  end
end

local function default_own(request)
  local level = modes.is_pve(request) and row_of("LevelInfo", request.levelId)
  local team = account.role.teamInfos.teamInfos[request.teamIndex + 1]
  local heroes = map(team and team.heros or {}, hero_of)
  if level and level.IsSetTeam == 1 then
    heroes = map(numbered(level, "Hero#"), function(id, slot)
      return id ~= 0 and new_hero(id, level["Hero" .. slot .. "Level"], level["Hero" .. slot .. "Rank"]) or nil
    end)
  end
  local deck = find(account.role.scrollSets.scrollsets, "id", request.scrollSetIndex)
  local line_up = sides.of_account(heroes, level and level.IsSetCard == 1 and list_of(level.SpecialScroll)
    or sides.cards_of(deck and deck.scrolls))
  if level and level.NoPet == 1 then line_up.pet, line_up.player.summoner = nil, 0 end
  return line_up
end

-- One of the pretended players who are nearest to the player's level.
local function default_enemy(request)
  if modes.is_pve(request) then return enemies.of_level(row_of("LevelInfo", request.levelId)) end
  local players, level = slice(cast.all(), 1, #cast.all()), account.role.level
  local function distance(player) return math.abs(player.level - level) end
  table.sort(players, function(a, b)
    local from_a, from_b = distance(a), distance(b)
    return from_a < from_b or from_a == from_b and a.roleId < b.roleId
  end)
  return sides.of_player(chance:pick(slice(players, 1, 5)))
end

-- Checks and pays. Returns the receipt, or nil and a JoinMatchError.
function modes.admit(request)
  if modes.is_pve(request) and not find_row("LevelInfo", request.levelId) then
    return nil, "JoinMatch_Invalid_Level_Id_Error"
  end
  for _, check in ipairs(operations("check", request)) do
    local code = check(request)
    if code then return nil, code end
  end
  if not (ask("own", request) or default_own(request)).fighters[1] then return nil, "JoinMatch_Team_Index_Invalid" end
  local prices = map(operations("price", request), function(price) return price(request) end)
  local receipt, short = pay(sum_of(table.unpack(prices)))
  if not receipt then
    return nil, short == "stamina" and "JoinMatch_Not_Enough_Stamina_Error" or "JoinMatch_Not_Enough_Ticker_Error"
  end
  for _, charge in ipairs(operations("charge", request)) do charge(request, receipt) end
  return receipt
end

-- Against the computer the battle starts at once.
function modes.search_seconds(request)
  local is_at_once = modes.is_pve(request) or request.matchType == E.ChallengeMatch
  return ask("search", request) or (is_at_once and 0 or SEARCH_SECONDS)
end

function modes.setup(request, seed)
  local setup = {
    request = request, match_type = request.matchType, seed = seed or chance:int(1, 999999999),
    level = modes.is_pve(request) and row_of("LevelInfo", request.levelId) or nil,
    own = ask("own", request) or default_own(request), enemy = ask("enemy", request) or default_enemy(request),
  }
  for _, prepare in ipairs(operations("prepare", request)) do prepare(setup, request) end
  return setup
end

-- Completes the fields of BattleEndNotify.
function modes.finish(battle, fields)
  local request = battle.setup.request
  if modes.is_pve(request) then
    fields.pveAward = { levelId = request.levelId, type = request.pveType }
  else
    fields.pvpAward = {}
  end
  for _, finish in ipairs(operations("finish", request)) do
    for name, value in pairs(finish(battle, battle.result, fields) or {}) do fields[name] = value end
  end
  return fields
end

return modes
