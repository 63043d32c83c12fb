-- Turns what happens in the other families into the statistics that tasks, achievements and events count. A family only
-- emits its event; it doesn't raise the statistics that are named here.

local GOLD_LEVEL, FRAGMENT_LEVEL, WEEKDAY_LEVEL = 101, 102, 103 -- BattleType
local EPIC, LEGENDARY = 3, 4 -- Rarity of a card

local function count(amount, statistics)
  if (amount or 0) <= 0 then return end
  for _, statistic in ipairs(statistics) do add_stat(statistic, amount) end
end

-- Battles.

local BY_LEVEL_TYPE = {
  [GOLD_LEVEL] = { "GoldLevelTimes", "DailyTask_GoldChallengeTimes" },
  [FRAGMENT_LEVEL] = { "PieceLevelTimes", "DailyTask_PieceLevelTimes", "DailyTask_PieceChallengeTimes" },
  [WEEKDAY_LEVEL] = { "DevilsWinCount", "DailyTask_PassMowangTimes" },
}

local BY_MATCH_TYPE = {
  [E.NormalMatch] = { won = { "CasualWinGames" }, lost = { "CasualLoseGames" } },
  [E.LadderMatch] = { played = { "DailyTask_LadderMatchTimes" }, won = { "RankedWinGames" }, lost = { "RankedLoseGames" } },
  [E.FriendMatch] = { played = { "Friend_Match_Num", "DailyTask_FriendMatchTimes" } },
  [E.ChallengeMatch] = { played = { "DailyTask_ChallengeTimes" } },
}

-- A sweep counts like a win.
local function count_level_wins(id, wins)
  count(wins, { "DailyTask_PveWinTimes" })
  count(wins, BY_LEVEL_TYPE[row_of("LevelInfo", id).BattleType] or {})
  if find_row("TowerInfo", id, "LevelID") then count(wins, { "DailyTask_TowerWin" }) end
end
on("swept", count_level_wins)

on("battle ended", function(battle)
  count(battle.kills, { "KillEnemyCnt", battle.level and "DailyTask_PveKillHeroCnt" })
  count(battle.damage, { "DailyTask_BattleDamage" })
  count(battle.healing, { "DailyTask_BattleCure" })
  count(battle.cards_played, { "DailyTask_BattleScrollTimes" })
  count(battle.card_damage, { "DailyTask_BattleScrollDamage" })
  local match = BY_MATCH_TYPE[battle.match_type] or {}
  count(1, match.played or {})
  count(1, match[battle.won and "won" or "lost"] or {})
  if not battle.won then return end
  count(1, { "BattleWinCount" })
  if battle.level then
    count_level_wins(battle.level, 1)
  elseif battle.match_type ~= E.FriendMatch then
    count(1, { "DailyTask_NorMatchWinTimes" })
  end
end)

-- The kings of the weekdays who have ever been beaten.
on("level cleared", function(id)
  local king = filter(rows("DailyEventInfo"), function(row) return contains(row.LevelId, id) end)[1]
  if king then set_stat_flag("Infiniete_CompleteInfo", king.Id) end
end)

-- Spending.

on("paid", function(receipt)
  count(receipt.gold, { "DailyTask_ConsumeGold" })
  count(receipt.diamond, { "DailyTask_ConsumeDiamond" })
  count(receipt.stamina, { "Daily_ConsumeStamina" })
end)

on("bought", function(what)
  count(1, ({ gold = { "DailyTask_BuyGoldTimes" }, stamina = { "DailyTask_BuyStaminaTimes" } })[what] or {})
end)

local BY_DRAW = {
  hero = { "DrawHero_Num", "SummonTimes", "DailyTask_BuyContractTimes" },
  card = { "Draw_Scroll_Num", "BuyContractTimes", "DailyTask_CardGet" },
}
on("drawn", function(what, draws) count(draws, BY_DRAW[what] or {}) end)

-- Growth.

on("hero raised", function(_, how)
  count(1, how == "skill" and { "EnhanceHeroSkillTimes", "DailyTask_EnhanceHeroSkillTimes" }
    or { "EnhanceHeroTimes", "DailyTask_EnhanceHeroTimes" })
end)
on("hero gifted", function(_, gifts) count(gifts, { "HeroGiftTimes", "DailyTask_HeroGiftTimes" }) end)
on("pet raised", function(_, how) count(1, { how == "talent" and "UpgradeActorTalentCount" or "UpgradePetCount" }) end)
on("deck created", function() count(1, { "CreateScrollSetCount" }) end)

local function skins_owned()
  local skins = 0
  for _, hero in ipairs(account.heros) do
    for skin = 1, 31 do skins = skins + (flags.has(hero.skinInfo or 0, skin) and 1 or 0) end
  end
  return skins
end

local function cards_owned(rarity)
  return #filter(account.scolls, function(card) return not rarity or row_of("ScrollInfo", card.scrollId).Rarity == rarity end)
end

-- The most that was ever owned. A skin comes without an event of its own, so these are looked at each second.
local function count_collection()
  raise_stat("TotalHero_Num", #account.heros)
  raise_stat("Skin_Num", skins_owned())
end
on("second", count_collection)

on("given", function(receipt)
  if receipt.heroes[1] then count_collection() end
  if not next(receipt.cards) then return end
  raise_stat("Max_Scroll_Num", cards_owned())
  raise_stat("Epic_Scroll_Num", cards_owned(EPIC))
  raise_stat("Legend_Scroll_Num", cards_owned(LEGENDARY))
end)

-- Friends, guild and garden.

on("friend added", function(friends) raise_stat("Friend_Max_Num", friends) end)
on("stamina sent", function(friends) count(friends, { "DeliverStaminaTimes", "DailyTask_GiveFriendStaminaTimes" }) end)
on("guild donated", function() count(1, { "DonateSupplicationNum", "DailyTask_GuildSupplication" }) end)

local BY_BUILDING = {
  [E.MillId_Explore] = { "TotalExploreCount", "DailyTask_Explore", "DailyTask_ExploreTimes" },
  [E.MillId_Hunt] = { "TotalHuntCount", "DailyTask_Hunt" },
  [E.MillId_Food] = { "TotalFoodCount", "DailyTask_Food" },
  [E.MillId_Point] = { "PrayerSpringGainTimes", "DailyTask_PrayerSpringGainTimes" },
}
on("garden collected", function(building) count(1, BY_BUILDING[building] or {}) end)
on("item identified", function() count(1, { "TotalIdentifyCount", "DailyTask_IdentifyItem" }) end)
