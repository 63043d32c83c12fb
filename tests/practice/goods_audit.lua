-- Follows every item of the world from where it is given to where it is asked for. What a role's shares hold doesn't
-- count, since a beginner hasn't got it.

-- By table: what each row takes, and what it gives for that. "Item#" stands for Item1, Item2 and so on; "X>ItemSetInfo" and
-- "X>DropInfo" for the items of the rows that X names; "X?Y=2" for X in rows whose Y is 2; a number for that item.
local DEALS = {
  { "LevelInfo", "CostItem", "FirstDropSet>DropInfo DropSet>DropInfo" },
  { "LevelInfo", "NeedItem", "" }, -- to sweep it
  { "TowerInfo", "", "Bonus2 Bonus3" },
  { "InfiniteInfo", "NeedItem", "Drop" },
  { "CakeChallengeInfo", "", "ItemShow" },
  { "NewGachaGroupInfo", "", "Result" },
  { "NewGachaInfo", "CoinID", "TotalItem" },
  { "UFOCatcherInfo", "307", "ItemID" },
  { "GardenInfo", "CostID", "" },
  { "GardenExpeditionInfo", "226", "DropID>DropInfo" },
  { "GardenItemInfo", "", "ItemId" },
  { "GardenTicketInfo", "ItemID", "" },

  { "ArenaOpenInfo", "NeedItemId", "" },
  { "ArenaAwardInfo", "", "Item#" },
  { "BrawlInfo", "", "FirstDrop>DropInfo" },
  { "BrawlAwardInfo", "", "Item#" },
  { "PvpBonusInfo", "", "Bonus2 Bonus3" },
  { "AwardNewInfo", "", "Item#" },
  { "RankGiftInfo", "", "Item" },
  { "RankShop", "NeedItem", "Item" },
  { "ChallengeBattleInfo", "ItemID", "WinDropItemID" },
  { "ChallengeBattleRanking", "", "ProfileIconShow>ItemSetInfo" },
  { "BalanceBattleInfo", "", "WinItemID" },
  { "BalanceBattlePointAward", "", "ItemSetID>ItemSetInfo" },
  { "BalanceBattleRankAward", "", "ProfileIconShow>ItemSetInfo" },
  { "PointEventPointAward", "", "ItemSetID>ItemSetInfo" },
  { "PointEventRankAward", "", "ItemSetID>ItemSetInfo" },
  { "Event01Level", "StaminaID RankPointID", "" },
  { "Event01Ranking", "", "ProfileIconShow>ItemSetInfo" },
  { "Event02Level", "StaminaID", "AllClearItemSetFirst#>ItemSetInfo AllClearItemSetRepeat#>ItemSetInfo" },
  { "GuildActivityGift", "", "Gift1 Gift2" },
  { "GuildBossTime", "OpenBossItemSet>ItemSetInfo", "" },
  { "GuildDrop", "", "Gift" },
  { "GuildRank", "", "Gift" },

  { "AchievementInfo", "", "Item#" },
  { "AchievementEvent", "", "Item#" },
  { "ActivityList", "NeedItemSet>ItemSetInfo", "GiftItemSet>ItemSetInfo" },
  { "DeckCourseInfo", "", "BonusId?BonusType=2" },
  { "TaskInfo", "", "Bonus#" },
  { "TaskBonusInfo", "", "Bonus3" },
  { "SevenDayTaskInfo", "", "Bonus?BonusType=2" },
  { "LoginBonusInfo", "", "ItemSetID>ItemSetInfo" },
  { "LevelUpBonusInfo", "", "Bonus#" },
  { "TimeBonusInfo", "", "Bonus2 Bonus3" },
  { "SignBonusInfo", "", "NormalBonus?NormalBonusType=2" },
  { "SignTotalInfo", "", "Bonus3Bonus?Bonus3Type=2 Bonus7Bonus?Bonus7Type=2" },
  { "RegularSignInfo", "", "BonusItem#?BonusType#=2" },
  { "SignHalfMonthInfo", "", "BonusItem#?BonusType#=2" },
  { "SortRegular", "", "Item" },
  { "PuzzleEventInfo", "", "Bonus#" },
  { "QuestionSetInfo", "", "Reward#" },
  { "SevenDaySetInfo", "", "Value?SevenDayConfig=BonusItem" },
  { "PhoneChoiceInfo", "", "ItemID" },
  { "Reback1Info", "", "ItemSet>ItemSetInfo" },
  { "Reback4Info", "", "Item" },
  { "RebackAwardInfo", "", "ItemId?ItemType=2" },
  { "MailAwardInfo", "", "Item1ID?Item1Type=2 Item2ID?Item2Type=2" },

  { "ShopInfo", "ItemID", "ResultID?PurchaseType=1" },
  { "HeroGachaInfo", "NeedItem", "" },
  { "LotterySpecialInfo", "CostItem", "" },
  { "LotterySP", "NeedItemID", "" },
  { "LotteryExHero", "CostItem", "" },
  { "LotteryExHeroGroup", "", "Item2ID" },
  { "LotterySkinInfo", "CostItemID", "" },
  { "LotterySkinSet", "", "ResultID" },
  { "RechargeGiftbagInfo", "", "GoodsID#?GoodsType#=2" },
  { "RechargeRewardInfo", "", "Item#" },
  { "ChargeRewardInfo", "", "Item#" },
  { "Event01RMB", "", "SkinItemID Bonus#" },
  { "FirstBuyHeroInfo", "", "ItemSetID>ItemSetInfo" },
  { "MonthCard", "", "Item" },
  { "ResetCostSet", "", "Item3 Item4 Item5 Item6" },

  { "HeroInfo", "Fragment TradeItem", "" },
  { "HeroInfo", "Level#Attr>ItemSetInfo", "" }, -- its other two numbers, health and speed, are too low for ids
  { "HeroInfo", "Fragment", "258" }, -- spare ones become dust
  { "HeroSuper", "Item", "" },
  { "SkillInfo", "LevelupCost>ItemSetInfo", "" },
  { "PetRankUpInfo", "ItemSetID>ItemSetInfo", "" },
  { "ScrollInfo", "NeedItemSet>ItemSetInfo", "" },
  { "TitleInfo", "RandomItemSet>ItemSetInfo", "" },
  { "MaitemValue", "ID", "" },
  { "PhoneProfileInfo", "LoveItem", "" },
  { "TalentInfo", "76", "" },
  { "GameConfigInfo", "Value?Function=ChangeNameItemID", "" },
  { "GameConfigInfo", "Value?Function=ReviveCoinID", "" },
  { "GameConfigInfo", "Value?Function=StaminaItem", "" },
}


-- What no table tells.
local RULES = {
  { "", "71 226 307" }, -- each morning fills them up
  { "", "98 497 529" }, -- come back with time
  { "", "76" }, -- comes with a new level
  { "221 222 223 224 225", "" }, -- the smithy's price
  { "259", "" }, -- pays for a call
  { "498", "" }, -- ranks in the tournament
  { "32", "" }, -- makes cards
}

-- These only lend their pictures to what the role and its statistics count, so nothing may give them as items: tower keys,
-- stamina, activity, experience, tickets bought with money. Nor is there a screen for the fights that 75 pays for.
local PICTURES = { 72, 91, 95, 96, 515, 75 }

-- Types that are of use by themselves: gifts to heroes, and what is opened or put on.
local USABLE = { 4, 6, 7, 8, 11, 13, 14, 15 }
local FRAGMENT, SKIN, TITLE = 2, 6, 15
local CARD_PACKS = 5 -- a SheetID
local NEVER_DRAWN, NOT_COLLECTED = { 0, 99, 20000 }, 99 -- by GainType of a card

local MOST_NUMBERED = 20

local function items_in(row, words)
  local items = {}
  for word in words:gmatch("%S+") do
    local column, file, condition, value = word:match("^([%w#]+)>?(%w*)%??([%w#]*)=?(%w*)$")
    for number = 1, column:find("#") and MOST_NUMBERED or 1 do
      local function cell(name) return row[(name:gsub("#", number))] end
      local is_meant = condition == "" or tostring(cell(condition)) == value
      for _, id in ipairs(is_meant and list_of(tonumber(column) or cell(column)) or {}) do
        local named = file ~= "" and find_row(file, id)
        for _, item in ipairs(file == "" and { id } or named and numbered(named, "Item#") or {}) do
          if item ~= 0 then items[#items + 1] = item end
        end
      end
    end
  end
  return items
end

-- What opens or turns into something else.
local function contents_of(item)
  local inside = items_in(item, "IdentifyID>DropInfo")
  for _, gift in ipairs(item.GiftID == "0" and {} or rows_with("GiftbagInfo", "Group", item.GiftID)) do
    if gift.Type == 2 or gift.Type == 3 then inside[#inside + 1] = gift.ResultID end
  end
  return inside
end

local function all_deals()
  local deals = {}
  local function add(takes, gives) deals[#deals + 1] = { takes = takes, gives = gives } end
  for _, deal in ipairs(DEALS) do
    for _, row in ipairs(rows(deal[1])) do add(items_in(row, deal[2]), items_in(row, deal[3])) end
  end
  for _, deal in ipairs(RULES) do add(items_in({}, deal[1]), items_in({}, deal[2])) end
  for _, item in ipairs(rows("ItemInfo")) do
    local inside = contents_of(item)
    if inside[1] then add({ item.ID, item.Key ~= 0 and item.Key or nil }, inside) end
  end
  return deals
end

-- What can be had at all, since a deal gives nothing to those who can't pay; and what is asked for.
local function follow(deals)
  local had, asked, is_done = {}, {}, false
  while not is_done do
    is_done = true
    for _, deal in ipairs(deals) do
      local can_pay = true
      for _, id in ipairs(deal.takes) do
        asked[id], can_pay = true, can_pay and had[id]
      end
      for _, id in ipairs(can_pay and deal.gives or {}) do is_done, had[id] = is_done and had[id], true end
    end
  end
  return had, asked
end

local function picture_of(item)
  local folder = (item.Type == FRAGMENT or item.Type == SKIN) and "HeroIconSmall" or "Items"
  return require("host").read_file(("%s/../content/UI/%s/%s.png"):format(require("host").folder, folder, item.Icon))
end

-- One line for each fault.
function audit_goods()
  local had, asked = follow(all_deals())
  local faults, shown_by = {}, {}
  local function check(is_right, fault, row)
    if not is_right then faults[#faults + 1] = ("%d %s %s"):format(row.ID, row.Name, fault) end
  end
  for _, item in ipairs(rows("ItemInfo")) do
    local is_picture = contains(PICTURES, item.ID)
    check(had[item.ID] or is_picture, "can't be had", item)
    check(asked[item.ID] and not is_picture or contains(USABLE, item.Type) or not had[item.ID], "is good for nothing", item)
    check(item.Name ~= "" and item.Des ~= "", "has no text", item)
    local picture = picture_of(item)
    check(picture, "has no picture", item)
    check(not shown_by[picture], "looks like another item", item)
    shown_by[picture or ""] = true
  end
  for _, title in ipairs(rows("TitleInfo")) do
    local item = find(rows_with("ItemInfo", "Type", TITLE), "Parameter1", title.ID)
    check(item and had[item.ID], "can't be had", { ID = title.ID, Name = "Title" })
  end
  local sold = {}
  for _, pack in ipairs(rows("ShopInfo")) do
    local set = pack.SheetID == CARD_PACKS and find_row("ScrollsetInfo", pack.GetScroll, "Id")
    for _, card in ipairs(set and set.Scroll or {}) do sold[card] = true end
  end
  for _, card in ipairs(rows("ScrollInfo")) do
    local is_drawn = not contains(NEVER_DRAWN, card.GainType)
    check(is_drawn or sold[card.ID] or card.GainType == NOT_COLLECTED, "can't be had", card)
  end
  return faults
end
