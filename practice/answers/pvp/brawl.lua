-- The brawl of the week, by the rules of its row, and the reward of the day's first win.

local modes = require("battle.modes")
local results = require("answers.pvp.results")
local sides = require("battle.sides")

-- Values of the columns TeamType and ScrollType.
local TEAM = { DEALT = 1, CHOSEN = 2, OWN = 3, ANY = 4, RANDOM = 5 }
local DECK = { DEALT = 1, CHOSEN = 2, OWN = 3, ANY = 4, OF_TEAM = 5, RANDOM = 6 }
local TEAM_SIZE, HEROES, FEW_AND_DIFFERENT = 4, 1, 2
local RANK = 8
local WON, CLAIMED = 1, 2

local function period()
  return filter(rows("PlayCycleInfo"), function(row) return clock.is_between(row.StartTime, row.EndTime) end)[1]
end

local function brawl() return row_of("BrawlInfo", period().BrawlID) end

local function is_open(row)
  local minute = (now() - clock.midnight()) // MINUTE
  return row.ifStartTime == 0
    or row.StartHour * 60 + row.StartMin <= minute and minute < row.EndHour * 60 + row.EndMin
end

local function official(row) return map(numbered(row, "TeamHero#"), function(id) return id ~= 0 and id or nil end) end

local function selection()
  account.role.brawlInfo = account.role.brawlInfo or { endBrawlTime = 0 }
  return account.role.brawlInfo
end

local function chosen_heroes(row)
  return filter(selection().selectedHeros or {}, function(id)
    return id ~= 0 and (row.TeamType == TEAM.ANY or hero_of(id) ~= nil)
  end)
end

-- A team from a week in which anybody may pick any hero doesn't come back in a week for the player's own.
on("logging in", function()
  local chosen = account.role.brawlInfo
  if not chosen or not period() or brawl().TeamType ~= TEAM.OWN then return end
  local function isnt_owned(id) return id ~= 0 and not hero_of(id) end
  if filter(chosen.selectedHeros or {}, isnt_owned)[1] then chosen.selectedHeros = nil end
end)

local function check(request)
  local row = brawl()
  if not is_open(row) then return "JoinMatch_Not_RankMatch_Time_Error" end
  local function is_row(number) return official(row)[number] ~= nil end
  local team_chosen, deck_chosen = row.TeamType == TEAM.CHOSEN, row.ScrollType == DECK.CHOSEN
  if team_chosen and not is_row(request.brawlArg1) or deck_chosen and not is_row(request.brawlArg2) then
    return "JoinMatch_Data_Error"
  end
  local own_team = row.TeamType == TEAM.OWN or row.TeamType == TEAM.ANY
  local own_deck = row.ScrollType == DECK.OWN or row.ScrollType == DECK.ANY
  if own_team and #chosen_heroes(row) < row.SelectHeroNum
    or own_deck and #(selection().selectedScrolls or {}) ~= row.SelectScrollNum then
    return "JoinMatch_Team_Index_Invalid"
  end
end

-- The heroes and cards of an official row. Its levels go with the heroes that are there.
local function row_heroes(id)
  local row = row_of("TeamHeroInfo", id)
  local ids = map(numbered(row, "Hero#"), function(hero) return hero ~= 0 and hero or nil end)
  return map(ids, function(hero, place) return new_hero(hero, row["Level" .. place], row["Rank" .. place]) end)
end
local function row_cards(id) return copy(list_of(row_of("TeamHeroInfo", id).ScrollA)) end

-- Where everybody may pick any hero, all of them are as the editor shows them: without a rank.
local function any_heroes()
  local row = brawl()
  local count, stars, rank = TEAM_SIZE, 5, RANK
  if row.TeamType == TEAM.ANY then count, stars, rank = row.SelectHeroNum, row.Rule1, nil end
  return map(chance:sample(playable_heroes(), count), function(hero) return new_hero(hero.ID, stars, rank) end)
end
local function any_cards() return sides.cards_of(deck_of(chance:sample(playable_cards(), DECK_SIZE))) end

-- Where few different cards make the deck, each stands in it several times.
local function own_cards(row)
  local copies = row.CanScrollSame == FEW_AND_DIFFERENT and DECK_SIZE // row.SelectScrollNum or 1
  local cards = {}
  for _, id in ipairs(selection().selectedScrolls) do
    for _ = 1, copies do cards[#cards + 1] = id end
  end
  return cards
end

-- `team` and `deck` are places among the official rows; those who don't choose get any.
local function line_up(row, team, deck)
  local offered = official(row)
  local team_row = offered[team] or offered[1] and chance:pick(offered)
  local deck_row = offered[deck] or offered[1] and chance:pick(offered)
  local heroes, cards
  if row.TeamType == TEAM.OWN then
    heroes = map(chosen_heroes(row), hero_of)
  elseif row.TeamType == TEAM.ANY then
    heroes = map(chosen_heroes(row), function(id) return new_hero(id, row.Rule1) end)
  else
    heroes = row.TeamType == TEAM.RANDOM and any_heroes() or row_heroes(team_row)
  end
  if row.ScrollType == DECK.OWN or row.ScrollType == DECK.ANY then
    cards = own_cards(row)
  else
    cards = row.ScrollType == DECK.RANDOM and any_cards()
      or row_cards(row.ScrollType == DECK.OF_TEAM and team_row or deck_row)
  end
  return heroes, cards
end

modes.register("BrawlMatch", {
  check = check,
  own = function(request) return sides.of_account(line_up(brawl(), request.brawlArg1, request.brawlArg2)) end,
  enemy = function() return results.opponent(brawl().TeamType ~= TEAM.OWN and any_heroes or nil) end,
  finish = function(_, result)
    if result.won then raise_stat("Daily_BrawlAwardInfo", WON) end
  end,
})

-- What the week's rule allows is checked when the player joins, since the rule changes under a stored choice.
function EditBrawlTeamReq(request)
  local of_heroes = request.type == HEROES
  local ids = of_heroes and request.brawlHeros or request.brawlScrolls
  local file = of_heroes and "HeroInfo" or "ScrollInfo"
  if of_heroes and #ids ~= TEAM_SIZE then return deny(1) end
  for _, id in ipairs(ids) do
    if id ~= 0 and not find_row(file, id) then return deny(2) end
  end
  selection()[of_heroes and "selectedHeros" or "selectedScrolls"] = ids
  send("EditBrawlTeamRes", {})
end

function FirstBrawlAwardReq()
  if stat("Daily_BrawlAwardInfo") ~= WON then return deny() end
  set_stat("Daily_BrawlAwardInfo", CLAIMED)
  send("FirstBrawlAwardRes", { award = give(first_drop(brawl().FirstDrop)):battle_award() })
end

command("brawl", "ID", "goes on to the next week in which that brawl is played", function(id)
  local next_one = filter(rows("PlayCycleInfo"), function(row)
    return row.BrawlID == id and clock.parse(row.EndTime) > now()
  end)[1]
  assert(next_one, "there is no such brawl")
  if clock.parse(next_one.StartTime) > now() then clock.set(next_one.StartTime:sub(1, 10) .. " 10:00") end
end)
