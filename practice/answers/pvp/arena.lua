-- The arena: four picks of a hero with three cards, three of two cards, then matches until five wins or three without one.
-- The client forgets every offer, so the present one goes out again on each entry.

local modes = require("battle.modes")
local results = require("answers.pvp.results")
local sides = require("battle.sides")

local TICKET, DIAMONDS = 1, 2
local HERO_SET, SCROLL_SET = 1, 2
local HEROES, SETS_ON_OFFER = 4, 3
local STARS = 5
local MOST_WINS, MOST_DEFEATS = 5, 3

local function prices() return rows("ArenaOpenInfo")[1] end
local function run() return account.role.arenaInfo end
local function new_run()
  return { step = E.ArenaNotStart, heroSets = {}, scrollSets = {}, selectedHeros = {}, selectedScrolls = {}, results = {} }
end

local function count(outcome)
  return #filter(run().results, function(result) return result == E[outcome] end)
end

local function make_offer()
  local own = run()
  own.heroSets, own.scrollSets = {}, {}
  local cards = chance:sample(playable_cards(), SETS_ON_OFFER * 3)
  if own.step == E.ArenaSelectHero then
    local others = filter(playable_heroes(), function(row) return not contains(own.selectedHeros, row.ID) end)
    for place, row in ipairs(chance:sample(others, SETS_ON_OFFER)) do
      own.heroSets[place] = { index = place - 1, heroId = row.ID, scroll1 = cards[place * 3 - 2].ID,
                              scroll2 = cards[place * 3 - 1].ID, scroll3 = cards[place * 3].ID }
    end
  elseif own.step == E.ArenaSelectScroll then
    for place = 1, SETS_ON_OFFER do
      own.scrollSets[place] = { index = place - 1, scroll1 = cards[place * 2 - 1].ID, scroll2 = cards[place * 2].ID }
    end
  end
end

local function send_offer()
  if run().step == E.ArenaSelectHero then send("SelectArenaHeroSetNotify", { heroSets = run().heroSets }) end
  if run().step == E.ArenaSelectScroll then send("SelectArenaScrollSetNotify", { scrollSets = run().scrollSets }) end
end

function EnterArenaReq(request)
  local fields = { isEnter = true, type = request.type }
  if run().step == E.ArenaNotStart then
    if request.type ~= TICKET and request.type ~= DIAMONDS then return deny("EnterArena_Enter_Type_Error", fields) end
    local by_ticket = request.type == TICKET
    local paid = pay(by_ticket and { items = { [prices().NeedItemId] = prices().NeedItemNum } } or { diamond = prices().NeedDiamond })
    if not paid then
      return deny(by_ticket and "EnterArena_Item_Not_Enough_Error" or "EnterArena_Diamond_Not_Enough_Error", fields)
    end
    run().step = E.ArenaSelectHero
    make_offer()
    fields.diamond, fields.costItems = paid.diamond, paid:item_op()
  end
  send("EnterArenaRes", fields)
  send_offer()
end

function SelectArenaReq(request)
  local own = run()
  local is_hero = own.step == E.ArenaSelectHero and request.type == HERO_SET
  local is_scroll = own.step == E.ArenaSelectScroll and request.type == SCROLL_SET
  local set = is_hero and find(own.heroSets, "index", request.index) or is_scroll and find(own.scrollSets, "index", request.index)
  if not set then return deny(1, { type = request.type }) end
  for _, id in ipairs({ set.scroll1, set.scroll2, set.scroll3 }) do table.insert(own.selectedScrolls, id) end
  if is_hero then table.insert(own.selectedHeros, set.heroId) end
  if #own.selectedScrolls >= DECK_SIZE then
    own.step = E.ArenaBattle
  elseif #own.selectedHeros >= HEROES then
    own.step = E.ArenaSelectScroll
  end
  make_offer()
  send("SelectArenaRes", { type = request.type, updateInfo = own })
  send_offer()
end

function CancelArenaReq()
  if run().step == E.ArenaNotStart then return deny("CancelArena_Arena_State_Error") end
  local award = find_row("ArenaAwardInfo", count("Match_Win"), "Win")
  if not award then return deny("CancelArena_Award_Config_Not_Found_Error") end
  local got = give(goods_in(award, "Item#", "Item#Num"))
  account.role.arenaInfo = new_run()
  send("CancelArenaRes", { updateInfo = run(), gold = got.gold, diamond = got.diamond, dust = got.dust, awardItems = got:item_op() })
end

local function equalled(ids) return map(ids, function(id) return new_hero(id, STARS, config("ArenaLevel")) end) end

modes.register("ArenaMatch", {
  check = function()
    local is_over = count("Match_Win") >= MOST_WINS or #run().results - count("Match_Win") >= MOST_DEFEATS
    if run().step ~= E.ArenaBattle or is_over then return "JoinMatch_Data_Error" end
    local minute, hours = (now() - clock.midnight()) // MINUTE, prices()
    if minute < hours.OpenHour * 60 + hours.OpenMin or minute >= hours.CloseHour * 60 + hours.CloseMin then
      return "JoinMatch_Not_RankMatch_Time_Error"
    end
  end,
  own = function()
    if run().step == E.ArenaBattle then return sides.of_account(equalled(run().selectedHeros), copy(run().selectedScrolls)) end
  end,
  enemy = function() return results.opponent(equalled) end,
  finish = function(_, result)
    table.insert(run().results, E[({ win = "Match_Win", lose = "Match_Lose", draw = "Match_Draw" })[result.outcome]])
  end,
})

on("logging in", function() account.role.arenaInfo = account.role.arenaInfo or new_run() end)

share("arena tickets", function(kind)
  if kind ~= "new" then give({ items = { [prices().NeedItemId] = 2 } }) end
end)
