-- Draws from the pools of the summon shop. Every tenth call of a pool brings a rare hero, at the latest.

local RARE, HERO, FRAGMENTS = 3, 22, 55 -- the rarity that the tenth call guarantees; shares of a hundred calls
local GUARANTEED = 10
local KINDS = { diamond = 1, gold = 2, activity = 3, special = 4, guest = 5, newcomer = 6, costume = 7 }
local FREE_AFTER = { [KINDS.diamond] = DAY, [KINDS.gold] = DAY }
local FIRST_POOL, FIRST_HEROES = 1, { 1, 1008 } -- whom its first two calls bring, unless the player has them
local MATERIALS = { 101, 102, 103, 104, 105, 106, 107, 108, 109 }

local function counters_of(kind)
  account.role.lotteryStats = account.role.lotteryStats or { lotteryStInfos = {} }
  local list = account.role.lotteryStats.lotteryStInfos
  local counters = find(list, "lotteryId", kind)
  if not counters then
    counters = { lotteryId = kind, totalTimes = 0, noSSTimes = 0, nextFreeTime = 0 }
    list[#list + 1] = counters
  end
  return counters
end

-- The heroes whom the pool's note names; those who come more often stand there twice.
local function heroes_of(note)
  local row = row_of("LotteryNote", note)
  local heroes = list_of(row.HeroNote)
  for _, favoured in ipairs(list_of(row.ProUpNote)) do heroes[#heroes + 1] = favoured end
  return heroes
end

local function rarity(hero) return row_of("HeroInfo", hero).Rarity end

-- One call: a hero, a hero's fragments, or something to train them with.
local function roll(note, counters, special_hero, special_after)
  local heroes = heroes_of(note)
  counters.totalTimes, counters.noSSTimes = counters.totalTimes + 1, counters.noSSTimes + 1
  if special_hero and counters.noSSTimes >= special_after then
    counters.noSSTimes = 0
    return { heroes = { special_hero } }
  end
  if counters.totalTimes % GUARANTEED == 0 then
    heroes = filter(heroes, function(hero) return rarity(hero) >= RARE end)
    if heroes[1] then return { heroes = { chance:pick(heroes) } } end
    heroes = heroes_of(note)
  end
  local luck = chance:int(1, 100)
  local hero = chance:pick(heroes)
  if luck <= HERO then return { heroes = { hero } } end
  if luck <= FRAGMENTS then return { items = { [row_of("HeroInfo", hero).Fragment] = chance:int(2, 5) } } end
  return { items = { [chance:pick(MATERIALS)] = chance:int(1, 3) } }
end

-- So many calls, booked and told of. The client redraws with the answer, so its statistics go first.
local function draw(kind, note, count, special_hero, special_after)
  local counters, rolls, earlier = counters_of(kind), {}, stat("HeroGachaID1Count")
  for call = 1, count do
    rolls[call] = roll(note, counters, special_hero, special_after)
    local first = note == FIRST_POOL and FIRST_HEROES[earlier + call]
    if first and not hero_of(first) then rolls[call] = { heroes = { first } } end
  end
  if note == FIRST_POOL then add_stat("HeroGachaID1Count", count) end
  emit("drawn", "hero", count)
  send("UpdateLotteryStatsNtf", { roleId = account.role.roleId, lotteryStats = account.role.lotteryStats })
  return give(table.unpack(rolls)):treasure()
end

local function is_running(row)
  return row.IsEvent ~= 1 and not row.StartTime or clock.is_between(row.StartTime, row.EndTime)
end

function HeroGachaRarityReq(request)
  local pool, count = find_row("HeroGachaInfo", request.index), request.count
  if not pool or count ~= 1 and count ~= 10 then return deny("Lottery_Config_Error") end
  if not is_running(pool) then return deny("Lottery_Times_Out") end
  if stat(pool.DailyLimitStaID) + count > pool.DailyLimit then return deny("Lottery_Times_Limit") end
  local is_free = count == 1 and pool.StaID ~= 0 and stat(pool.StaID) <= now()
  local paid = pay(is_free and {} or { items = { [pool.NeedItem] = count } })
  if not paid then return deny("Lottery_Cost_Not_Enough") end
  if is_free then
    set_stat(pool.StaID, now() + FREE_AFTER[pool.LotteryType])
    counters_of(pool.LotteryType).nextFreeTime = stat(pool.StaID)
  end
  add_stat(pool.DailyLimitStaID, count)
  send("HeroGachaRarityRes", { sub_items = paid:item_op(), gacha_award = draw(pool.LotteryType, pool.ID, count) })
end

-- The client only asks for the special form, whose answer has a packet of its own.
local SPECIAL_ANSWER = "PID_GET_LOTTERY_SPECIAL_AWARD_RES"
answered_by("GetLotteryAwardReq", SPECIAL_ANSWER)

function GetLotteryAwardReq(request)
  local pool, refused = find_row("LotterySpecialInfo", request.id), { id = request.id, isFree = false }
  if not pool then return deny("Lottery_Config_Error", refused) end
  if not clock.is_between(pool.StartTime, pool.EndTime) then return deny("Lottery_Times_Out", refused) end
  if stat(pool.StaticsID) >= pool.DailyLimit or stat(pool.StaticsLID) >= pool.Limit then
    return deny("Lottery_Times_Limit", refused)
  end
  local paid = pay({ items = { [pool.CostItem] = pool.CostNum } })
  if not paid then return deny("Lottery_Cost_Not_Enough", refused) end
  add_stat(pool.StaticsID)
  add_stat(pool.StaticsLID)
  local favoured = list_of(row_of("LotteryNote", pool.LotteryType).ProUpNote)[1]
  send(SPECIAL_ANSWER, { id = pool.ID, isFree = false, subTickets = paid:item_op(),
                         treasureResult = draw(KINDS.special, pool.LotteryType, 1, favoured, pool.ExDropNum) })
end

function LotteryExReq(request)
  local pool, refused = find_row("LotteryExHero", request.id), { id = request.id }
  local start = pool and clock.parse(pool.StartTime)
  if not pool or now() < start or now() >= start + pool.Days * DAY then return deny("Lottery_Times_Out", refused) end
  local paid = pay({ items = { [pool.CostItem] = 1 } })
  if not paid then return deny("Lottery_Cost_Not_Enough", refused) end
  local today, extras = find_row("LotteryExHeroGroup", clock.text():sub(1, 10), "Time"), { items = {} }
  for _, item in ipairs(today and list_of(today.Item2ID) or {}) do extras.items[item] = today.Item2Num end
  local counters = counters_of(KINDS.guest)
  counters.totalTimes = counters.totalTimes + 1
  emit("drawn", "hero", 1)
  send("UpdateLotteryStatsNtf", { roleId = account.role.roleId, lotteryStats = account.role.lotteryStats })
  local comes = counters.totalTimes % GUARANTEED == 0 or chance:percent(HERO)
  local prize = comes and { heroes = { pool.HeroID } }
    or { items = { [row_of("HeroInfo", pool.HeroID).Fragment] = chance:int(3, 8) } }
  send("LotteryExRes", { id = pool.ID, subTickets = paid:item_op(), result = give(prize, extras):treasure() })
end

-- The newcomers' calls come one after another, each at its own price.
function LotterySpReq(request)
  local step, refused = find_row("LotterySP", request.id), { id = request.id }
  if not step or step.ID ~= stat("LotterySpCount") + 1 then return deny("Lottery_Times_Limit", refused) end
  local begin = math.max(account.role.createTime, clock.parse(step.Startime))
  if now() >= begin + step.Days * DAY then return deny("Lottery_Times_Out", refused) end
  local paid = pay(step.NeedItemNum > 0 and { items = { [step.NeedItemID] = step.NeedItemNum } } or {})
  if not paid then return deny("Lottery_Cost_Not_Enough", refused) end
  add_stat("LotterySpCount")
  local calls = {}
  for call = 1, 10 do calls[call] = call == 10 and { heroes = { chance:pick(heroes_of(step.Rule)) } }
    or { items = { [chance:pick(MATERIALS)] = 2 } } end
  emit("drawn", "hero", 10)
  send("LotterySpRes", { id = step.ID, subTickets = paid:item_op(), result = give(table.unpack(calls)):treasure() })
end

-- A prize of the box that is left, as likely as its row says after so many draws.
local function draw_prize(pool, won)
  local left = {}
  for place, prize in ipairs(rows_with("LotterySkinSet", "Set", pool.BoxSet)) do
    if not flags.has(won, place - 1) then left[#left + 1] = { place = place, row = prize, weight = prize.Rate1 } end
  end
  return chance:weighted(left, "weight")
end

function LotterySkinReq(request)
  local pool = find_row("LotterySkinInfo", request.ActivityId)
  if not pool or not clock.is_between(pool.StartTime, pool.EndTime) then return deny("Lottery_Times_Out") end
  local won = stat(pool.Index1)
  local drawn = #map(rows_with("LotterySkinSet", "Set", pool.BoxSet), function(_, place) return flags.has(won, place - 1) or nil end)
  if drawn >= pool.MaxGacha then return deny("Lottery_Times_Limit") end
  local paid = pay({ items = { [pool.CostItemID] = row_of("LotterySkinCost", drawn + 1).CostItemNum } })
  if not paid then return deny("Lottery_Cost_Not_Enough") end
  local prize = draw_prize(pool, won)
  set_stat_flag(pool.Index1, prize.place - 1)
  emit("drawn", "skin", 1)
  local item = row_of("ItemInfo", prize.row.ResultID)
  local skin = item.SkinID ~= 0 and row_of("SkinInfo", item.SkinID, "SkinID")
  local hero = skin and hero_of(skin.HeroID)
  if not hero then
    return send("LotterySkinRes", { subItems = paid:item_op(),
                                    skin_award = give({ items = { [item.ID] = prize.row.ResultNum } }):treasure() })
  end
  hero.skinInfo = flags.with(hero.skinInfo, skin.SkinIndex)
  local award = { results = { { type = "Gacha_Skin", value1 = item.ID, value2 = 1 } }, addHeros = hero_update(hero) }
  send("LotterySkinRes", { subItems = paid:item_op(), updateHero = hero_update(hero), skin_award = award })
end
