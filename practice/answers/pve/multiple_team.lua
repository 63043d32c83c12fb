-- The multiple-team event. Its whole state is the role's record, with one entry for each chapter.

local awards = require("answers.battle_awards")
local levels = require("answers.pve.levels")
local modes = require("battle.modes")
local sides = require("battle.sides")

local TEAM_EVENT = 300 -- BattleType
local TEAM_SIZE = 4
local NO_EVENT, NO_SUCH_PLACE, BAD_TEAM, SOLD_OUT, TOO_POOR = 1, 2, 3, 4, 5

local function event()
  return filter(rows("Event02Level"), function(row) return clock.is_between(row.StartTime, row.EndTime) end)[1]
end

local function record() return account.role.multiple_team_info end
local function cleared_chapters() return books("multiple team", { cleared = {} }).cleared end
local function tell() send("UpdateMultipleTeamInfoNtf", { role_id = account.role.roleId, info = record() }) end
local function tell_stamina() send("MultipleStaminaNtf", { cur_stamina = record().cur_stamina, stamina_time = record().stamina_time }) end

-- Returns whether a new event has begun for the player.
local function enrol()
  local running = event()
  if not running or record() and record().activity_id == running.ID then return false end
  local chapters = {}
  for id = 1, running.ChapterNum do chapters[id] = { chapter_id = id, curr_level_index = 0, teams = {}, used_hero_id = {} } end
  account.role.multiple_team_info = { activity_id = running.ID, cur_stamina = running.MaxNum, stamina_time = now(),
                                      buy_stamina_count = 0, used_level_info = chapters }
  books("multiple team").cleared = {}
  return true
end

local function recover()
  local own, running = record(), event()
  if not running then return end
  local gained = math.min((now() - own.stamina_time) // running.RecoverTime, running.MaxNum - own.cur_stamina)
  if gained <= 0 then return end
  own.cur_stamina, own.stamina_time = own.cur_stamina + gained, own.stamina_time + gained * running.RecoverTime
  tell_stamina()
end

on("second", function()
  if enrol() then tell() end
  recover()
end)

on("day", function()
  if not record() or record().buy_stamina_count == 0 then return end
  record().buy_stamina_count = 0
  tell()
end)

local function chapter_at(id) return event() and record() and record().used_level_info[id] end

local function levels_of(chapter)
  local number = event()["LevelChapter" .. chapter.chapter_id]
  return filter(rows_with("LevelInfo", "BattleType", TEAM_EVENT), function(level) return level.Chapter == number end)
end

-- The chapter that has this level next.
local function chapter_before(level)
  return filter(event() and record() and record().used_level_info or {}, function(chapter)
    return levels_of(chapter)[chapter.curr_level_index + 1] == level
      and clock.parse(event()["StartTime" .. chapter.chapter_id]) <= now()
  end)[1]
end

-- The player's own, else the one that the chapter lends, else nil.
local function hero_in(chapter, id)
  local lent = find_row("Event02Hero", chapter.chapter_id, "ChapterID")
  return hero_of(id) or lent and contains(list_of(lent.FreeHero), id) and new_hero(id, lent.Star, lent.Level) or nil
end

local function heroes_of(team) return filter(team.heros, function(id) return id ~= 0 end) end

local function is_spent(chapter, team)
  return #filter(team.heros, function(id) return contains(chapter.used_hero_id, id) end) > 0
end

levels.define(TEAM_EVENT, {
  check = function(level, _, request)
    if not event() then return "closed" end
    local chapter = request and request.pveType == E.MultipleTeamPVE and chapter_before(level)
    if not chapter then return "locked" end
    local team = chapter.teams[request.teamIndex + 1]
    if not team or is_spent(chapter, team) then return "team" end
    return record().cur_stamina < level.Stamina and "stamina"
  end,
  price = function() return {} end,
  charge = function(level)
    local own = record()
    if own.cur_stamina >= event().MaxNum then own.stamina_time = now() end
    own.cur_stamina = own.cur_stamina - level.Stamina
    tell_stamina()
  end,
})

awards.override("MultipleTeamPVE", function(battle, result, is_first)
  local chapter = result.won and chapter_before(battle.level)
  if not chapter or chapter.curr_level_index + 1 < #levels_of(chapter) then return nil end
  local id = chapter.chapter_id
  local set = event()[(contains(cleared_chapters(), id) and "AllClearItemSetRepeat" or "AllClearItemSetFirst") .. id]
  local goods = is_first and first_drop(battle.level.FirstDropSet) or drop(battle.level.DropSet)
  return { [is_first and "firstAward" or "repeatedAward"] = goods, extraAward = item_set(set) }
end)

modes.register("MultipleTeamPVE", {
  -- The request names the deck of an ordinary team, so the slot's own is taken.
  own = function(request)
    local chapter = chapter_before(row_of("LevelInfo", request.levelId))
    local team = chapter and chapter.teams[request.teamIndex + 1]
    if not team then return nil end
    local decks = account.role.scrollSets.scrollsets
    local deck = find(decks, "id", team.scrollSetIndex) or decks[1]
    return sides.of_account(map(heroes_of(team), function(id) return hero_in(chapter, id) end), sides.cards_of(deck.scrolls))
  end,
  finish = function(battle, result)
    local chapter = result.won and chapter_before(battle.level)
    local team = chapter and chapter.teams[battle.setup.request.teamIndex + 1]
    if not team then return end
    for _, id in ipairs(heroes_of(team)) do table.insert(chapter.used_hero_id, id) end
    chapter.curr_level_index = chapter.curr_level_index + 1
    if chapter.curr_level_index == #levels_of(chapter) and not contains(cleared_chapters(), chapter.chapter_id) then
      table.insert(cleared_chapters(), chapter.chapter_id)
    end
    tell()
  end,
})

local function is_valid(chapter, slot, team)
  if not team or #team.heros ~= TEAM_SIZE or not heroes_of(team)[1] or is_spent(chapter, team) then return false end
  local taken = {}
  for other_slot, other in ipairs(chapter.teams) do
    for _, id in ipairs(other_slot ~= slot and other.heros or {}) do taken[id] = true end
  end
  for _, id in ipairs(heroes_of(team)) do
    if taken[id] or not hero_in(chapter, id) then return false end
    taken[id] = true
  end
  return true
end

function EditMultipleTeamTeamReq(request)
  local chapter = chapter_at(request.chapter_id)
  if not chapter then return deny(NO_EVENT) end
  local is_new = request.op_type == E.Create
  local slot = is_new and #chapter.teams + 1 or request.team_index + 1
  local has_slot = is_new and slot <= #levels_of(chapter) or request.op_type == E.Update and chapter.teams[slot]
  if not has_slot then return deny(NO_SUCH_PLACE) end
  if not is_new and is_spent(chapter, chapter.teams[slot]) or not is_valid(chapter, slot, request.team_info) then
    return deny(BAD_TEAM)
  end
  chapter.teams[slot] = request.team_info
  tell()
  send("EditMultipleTeamTeamRes", {})
end

-- The teams stay, rested. The client may ask twice for the same chapter.
function ResetMultipleTeamLevelReq(request)
  local chapter = chapter_at(request.chapter_id)
  if not chapter then return deny(NO_EVENT) end
  chapter.curr_level_index, chapter.used_hero_id = 0, {}
  tell()
  send("ResetMultipleTeamLevelRes", {})
end

function BuyMultipleTeamStaminaReq()
  local own, prices = record(), rows("Event02Stamina")
  if not event() or not own then return deny(NO_EVENT) end
  if own.buy_stamina_count >= event().MaxBuy then return deny(SOLD_OUT) end
  local price = prices[math.min(own.buy_stamina_count + 1, #prices)]
  if not pay({ diamond = price.Diamond }) then return deny(TOO_POOR) end
  own.buy_stamina_count, own.cur_stamina = own.buy_stamina_count + 1, own.cur_stamina + price.BuyNum
  send("BuyMultipleTeamStaminaRes", { buy_count = own.buy_stamina_count, cur_stamina = own.cur_stamina,
                                      cost_diamond = price.Diamond })
end
