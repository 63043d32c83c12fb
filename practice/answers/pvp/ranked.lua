-- The ladder: its hours, the rule of the week, opponents of the same strength, the score, and the shop.

local modes = require("battle.modes")
local results = require("answers.pvp.results")
local sides = require("battle.sides")

local START = 360 -- the score of a role that has played before
local WIN, LOSS = 30, 20

share("ladder", function(kind)
  if kind ~= "new" then set_stat("Season_Score", START) end
end)

local function is_open()
  local hour = clock.date().hour
  for _, row in ipairs(rows("RankMatchTimeInfo")) do
    for _, hours in ipairs({ row.OpenHour1, row.OpenHour2 }) do
      if hours[1] <= hour and hour < hours[2] then return true end
    end
  end
  return false
end

local function tier()
  local score = stat("Season_Score")
  return table.remove(filter(rows("RankInfo"), function(row) return row.RankScoreMin <= score end))
end

-- The week's lists, as far as they hold in the player's tier. A tier with a free deck bans nothing.
local function rule()
  local tier = tier()
  local week = table.remove(filter(rows("RankRule"), function(row) return clock.parse(row.StarTime) < now() end))
  local function listed(column)
    return week and tier[column] == 1 and (column == "FreeScroll" or tier.FreeScroll ~= 1) and list_of(week[column]) or {}
  end
  return { free_deck = listed("FreeScroll"), heroes = listed("BanHero"), cards = listed("BanScroll") }
end

local function holds_any(list, banned) return filter(list, function(id) return contains(banned, id) end)[1] end

local function check(request)
  if not is_open() then return "JoinMatch_Not_RankMatch_Time_Error" end
  local rule = rule()
  local team = account.role.teamInfos.teamInfos[request.teamIndex + 1]
  local deck = find(account.role.scrollSets.scrollsets, "id", request.scrollSetIndex)
  if team and holds_any(team.heros, rule.heroes) or deck and holds_any(sides.cards_of(deck.scrolls), rule.cards) then
    return "JoinMatch_Team_Index_Invalid"
  end
end

-- A medal for each win, until the day's or the week's are given.
local function medals()
  local gift = row_of("RankGiftInfo", 1)
  local left = math.min(gift.DailyItemMax - stat("Daily_Ranked_Item_Count"), gift.WeeklyItemMax - stat("Week_Ranked_Item_Count"))
  local count = math.max(math.min(gift.ItemNum, left), 0)
  add_stat("Daily_Ranked_Item_Count", count)
  add_stat("Week_Ranked_Item_Count", count)
  return { items = { [gift.Item] = count } }
end

modes.register("LadderMatch", {
  check = check,
  prepare = function(setup, request)
    local free_deck = rule().free_deck
    if request.bFreeScroll and free_deck[1] then setup.own.deck = free_deck end
  end,
  enemy = function() return results.opponent() end,
  finish = function(_, result, fields)
    if result.won then
      results.change_score("Season_Score", WIN)
      results.award(fields, medals())
    elseif result.outcome == "lose" and tier().Lose ~= 0 then
      results.change_score("Season_Score", -LOSS)
    end
    fields.pvpAward.seasonScore = stat("Season_Score")
  end,
})

function BuyRankGoodsReq(request)
  local good = find_row("RankShop", request.goodsId)
  local function refuse(code) return deny(code, { goodsId = request.goodsId }) end
  if not good or not clock.is_between(good.StarTime, good.EndTime) then return refuse(1) end
  if tier().Id < good.RankID then return refuse(2) end
  local counter, most = good.DaylyStaID, good.DaylyNum
  if counter == 0 then counter, most = good.StaID, good.Num end
  if counter ~= 0 and stat(counter) >= most then return refuse(3) end
  -- The kinds of price but the first are the items of the currencies.
  local paid = pay({ items = { [good.NeedItemType == 1 and good.NeedItem or good.NeedItemType] = good.NeedItemNum } })
  if not paid then return refuse(4) end
  if counter ~= 0 then add_stat(counter) end
  local got = give({ items = { [good.Item] = good.ItemNum } })
  emit("bought", "goods", good)
  send("BuyRankGoodsRes", { goodsId = good.ID, subItems = paid:item_op(), subCurrency = paid:currencies()[1],
                            awardItem = got:item_op() })
end

return { rule = rule, tier = tier }
