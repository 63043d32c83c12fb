-- Raising the player's heroes: stars, ranks, skills, fragments and awakening.

local FRAGMENT_DUST, MOST_DISENCHANTED = 258, 100
local LAST_FRAGMENT_STAR = 5 -- the sixth star isn't bought with fragments; those after it are again
local FRIENDSHIP_FOR_A_SKILL = 20
local RAISABLE_CATEGORIES = { 1, 5 } -- active and normal skills
local NOT_STARTED, AT_TASK, AT_ITEMS, AWAKENED = 0, 1, 2, 3

local appearance = require("answers.hero_appearance")

-- Heroes at five and at six stars, two who may awaken, and enough to try every way of raising them.
share("hero growth", function(kind)
  if kind == "new" then return end
  for id, friendship in pairs({ [1001] = 650, [1002] = 150, [1005] = 2900, [5] = 1100 }) do
    hero_of(id).friendship = friendship
  end
  hero_of(1002).rankLv, hero_of(1005).rankLv = 10, 10
  for id, stars in pairs({ [1011] = 5, [1013] = 6 }) do
    local hero = hero_of(id)
    for star = hero.starLevel + 1, stars do teach_for_star(hero, star) end
    hero.starLevel = stars
  end
  local items = { [9997] = 40, [9998] = 40, [108] = 10, [109] = 10, [111] = 2 }
  for id, count in pairs({ [1001] = 85, [1003] = 45, [1004] = 70, [1011] = 35, [1013] = 130, [1012] = 60, [1009] = 15 }) do
    items[row_of("HeroInfo", id).Fragment] = count
  end
  give({ items = items })
end)

local function fragments(row, count) return { items = { [row.Fragment] = count } } end

function HeroUpgradeReq(request)
  local hero = hero_of(request.heroId)
  if not hero then return deny("HeroUpgrade_Hero_Not_Found_Error") end
  local row, star = row_of("HeroInfo", hero.heroId), hero.starLevel + 1
  if star > config("HeroMaxStar") or hero.starLevel == LAST_FRAGMENT_STAR then
    return deny("HeroUpgrade_Hero_Level_Max_Error")
  end
  local step = find_row("HeroExpInfo", star, "level")
  if not step then return deny("HeroUpgrade_Config_Not_Found_Error") end
  local prefix = "Rarity" .. row.Rarity
  local paid, short = pay(sum_of({ gold = step[prefix .. "Gold"] }, fragments(row, step[prefix .. "Exp"])))
  if not paid then
    return deny(short == "gold" and "HeroUpgrade_Gold_Not_Enough_Error" or "HeroUpgrade_Exp_Not_Enough_Error")
  end

  hero.starLevel = star
  local with_old_tiers = copy(hero)
  teach_for_star(hero, star)
  emit("hero raised", hero, "star")
  -- The client's result screen takes the tier in the answer for the old one, so a raised tier follows by itself.
  local raises_tier = star > LAST_FRAGMENT_STAR
  send("HeroUpgradeRes", { opHero = hero_update(raises_tier and with_old_tiers or hero), subGold = paid.gold,
                           opItem = paid:item_op() })
  if raises_tier then send("ConfigHeroSkillRes", { heroId = hero.heroId, newSkillData = hero.skillData }) end
end

function HeroRankUpgradeReq(request)
  local hero = hero_of(request.heroId)
  if not hero then return deny("HeroRankUpgrade_Hero_Not_Found_Error") end
  if hero.rankLv >= config("HeroMaxLevel") then return deny("HeroRankUpgrade_Hero_Rank_Max_Error") end
  local set = row_of("HeroInfo", hero.heroId)["Level" .. hero.rankLv + 1 .. "Attr"][3]
  if not find_row("ItemSetInfo", set) then return deny("HeroRankUpgrade_Itemset_Config_Not_Found_Error") end
  local paid = pay(item_set(set))
  if not paid then return deny("HeroRankUpgrade_Item_Not_Enough_Error") end
  hero.rankLv = hero.rankLv + 1
  emit("hero raised", hero, "rank")
  send("HeroRankUpgradeRes", { opHero = hero_update(hero), costGold = paid.gold, costDiamond = paid.diamond,
                               costDust = paid.dust, costItems = paid:item_op() })
end

function ConfigHeroSkillReq(request)
  local hero = hero_of(request.heroId)
  if not hero then return deny() end
  for slot = 1, 5 do hero.skillData["slot" .. slot .. "SkillIndex"] = request["skill" .. slot] end
  send("ConfigHeroSkillRes", { heroId = hero.heroId, newSkillData = hero.skillData })
end

function HeroSkillUpgradeReq(request)
  local hero = hero_of(request.heroId)
  if not hero then return deny("HeroUpgrade_Hero_Not_Found_Error") end
  local learned = find(hero.skillData.skills, "skillIndex", request.skillIndex)
  if not learned then return deny("HeroUpgrade_Config_Not_Found_Error") end
  local skill = row_of("SkillInfo", row_of("HeroInfo", hero.heroId).Skill[learned.skillIndex])
  if not contains(RAISABLE_CATEGORIES, skill.Category) then return deny("SkillUpgrade_Category_Error") end
  local set = skill.LevelupCost[learned.proficientLv]
  if not set or learned.proficientLv >= config("HeroMaxSkillLevel") then return deny("SkillUpgrade_Level_Max_Error") end
  local paid, short = pay(item_set(set))
  if not paid then
    return deny(short == "gold" and "HeroUpgrade_Gold_Not_Enough_Error" or "SkillUpgrade_Not_Enough_Item_Error")
  end
  learned.proficientLv, hero.friendship = learned.proficientLv + 1, hero.friendship + FRIENDSHIP_FOR_A_SKILL
  emit("hero raised", hero, "skill")
  send("HeroSkillUpgradeRes", { heroId = hero.heroId, skillId = skill.ID, opItem = paid:item_op(), subGold = paid.gold,
                                subDiamond = paid.diamond, newSkillData = hero.skillData,
                                newFriendship = hero.friendship })
end

function ComposeHeroReq(request)
  local row = find_row("HeroInfo", request.heroId)
  if not row or row.IsShow ~= 1 then return deny("HeroUpgrade_Config_Not_Found_Error") end
  if hero_of(row.ID) then return deny("HeroUpgrade_Hero_Not_Found_Error") end
  local paid = pay(fragments(row, row_of("RarityInfo", row.Rarity, "Rarity").EnchantNum))
  if not paid then return deny("HeroUpgrade_Exp_Not_Enough_Error") end
  send("ComposeHeroRes", { subItems = paid:item_op(), addHeros = give({ heroes = { row.ID } }):hero_op() })
end

function DisenchantFragmentReq(request)
  local row = find_row("HeroInfo", request.fragmentId, "Fragment")
  local hero = row and hero_of(row.ID)
  if not hero or hero.starLevel < LAST_FRAGMENT_STAR or request.num < 1 or request.num > MOST_DISENCHANTED then
    return deny(1)
  end
  local yield = rows_with("DisEnchantInfo", "HeroID", row.ID)[1]
    or find(rows_with("DisEnchantInfo", "HeroID", 0), "Rarity", row.Rarity)
  local paid = pay(fragments(row, request.num))
  if not paid then return deny(2) end
  local got = give({ items = { [FRAGMENT_DUST] = yield.Fragment * request.num } })
  send("DisenchantFragmentRes", { fragmentId = row.Fragment, num = request.num, subFragement = paid:item_op(),
                                  addItems = got:item_op() })
end

function UniversalFragmentReq(request)
  local row = hero_of(request.fragementId) and row_of("HeroInfo", request.fragementId)
  if not row or row.TradeItem ~= request.itemId or request.itemNum < 1 then return deny(1) end
  local paid = pay({ items = { [request.itemId] = request.itemNum } })
  if not paid then return deny(2) end
  send("UniversalFragmentRes", { subFragement = paid:item_op(),
                                 addFragement = give(fragments(row, request.itemNum)):item_op() })
end

-- Awakening

local function awakening_of(id) return find_row("HeroSuper", id, "HeroID") end

local function set_task(id)
  set_stat("HeroAwakenTaskID", id)
  set_stat("HeroAwakenTaskCounter", 0)
end

-- Another hero's awakening is given up, whichever step it has reached.
function StartHeroAwakenTaskReq(request)
  local hero, dropped = hero_of(request.heroId), hero_of(stat("HeroAwakenTaskID"))
  if not hero or not awakening_of(hero.heroId) or hero.awakenInfo ~= NOT_STARTED then return deny(1) end
  if hero.rankLv < config("HeroStartWakeUpLevel") then return deny(2) end
  if dropped then dropped.awakenInfo = NOT_STARTED end
  hero.awakenInfo = AT_TASK
  set_task(hero.heroId)
  send("StartHeroAwakenTaskRes", { heroId = hero.heroId, updateHero = hero_update(hero, dropped) })
end

local function count_wins(level, times)
  local hero = hero_of(stat("HeroAwakenTaskID"))
  local row = hero and hero.awakenInfo == AT_TASK and awakening_of(hero.heroId)
  if row and row.Level == level then
    set_stat("HeroAwakenTaskCounter", math.min(stat("HeroAwakenTaskCounter") + times, row.LevelNum))
  end
end

on("level cleared", function(level) count_wins(level, 1) end)
on("swept", count_wins)

local function end_task(hero, row)
  if hero.friendship < row.Friendship or stat("HeroAwakenTaskCounter") < row.LevelNum then return deny(2) end
  local rewarded = books("awakening", { rewarded = {} }).rewarded -- a task that is done again pays nothing
  local diamonds = contains(rewarded, hero.heroId) and 0 or row.Dimonds
  table.insert(rewarded, hero.heroId)
  give({ diamond = diamonds })
  hero.awakenInfo = AT_ITEMS
  send("HeroAwakenEndRes", { heroId = hero.heroId, updateHero = hero_update(hero), addDiamond = diamonds })
end

local function end_offering(hero, row)
  local items = {}
  for position, id in ipairs(list_of(row.Item)) do items[id] = row.ItemNum[position] end
  local paid = pay({ items = items })
  if not paid then return deny(3) end
  hero.awakenInfo = AWAKENED
  appearance.unlock_skin(row.SkinID)
  set_task(0)
  emit("hero raised", hero, "awakening")
  send("HeroAwakenEndRes", { heroId = hero.heroId, updateHero = hero_update(hero), subItem = paid:item_op() })
end

function HeroAwakenEndReq(request)
  local hero = hero_of(request.heroId)
  if not hero or stat("HeroAwakenTaskID") ~= hero.heroId then return deny(1) end
  local finish = hero.awakenInfo == AT_TASK and end_task or end_offering
  finish(hero, awakening_of(hero.heroId))
end
