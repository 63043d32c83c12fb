-- What recharging earns: the first recharge's award, the gifts of the VIP levels and the ladders.

-- The award is a set of items whose first is a hero's; the player chooses which hero.
function FirstChargeAwardReq(request)
  local row = rows("FirstBuyHeroInfo")[1]
  local chosen = row.HeroItems[request.index]
  if not chosen then return deny("FirstChargeAward_Index_Error") end
  if stat("FirstChargeAward") == 1 then return deny("FirstChargeAward_Award_Have_Got") end
  if stat("TotalRecharge") == 0 and stat("RechargeFlag") == 0 then return deny("FirstChargeAward_Not_Complete") end
  set_stat("FirstChargeAward", 1)
  local award = item_set(row.ItemSetID)
  local fragments = award.items[row.HeroItems[1]]
  award.items[row.HeroItems[1]] = nil
  award.items[chosen] = fragments
  local got = give(award)
  send("FirstChargeAwardRes", { index = request.index, addItems = got:item_op(), addGold = got.gold })
end

function BuyVipBoxReq(request)
  local level = request.vipLv
  local row = find_row("ResetCostSet", level)
  if not row or level == 0 then return deny("BuyVipBox_Vip_Lv_Error") end
  if account.role.vipLv < level then return deny("BuyVipBox_Vip_Lv_Not_Enough") end
  if stat_flag("VipBoxInfo", level - 1) then return deny("BuyVipBox_Have_Buy") end
  local paid = pay({ diamond = row.Price })
  if not paid then return deny("BuyVipBox_Diamond_Not_Enough") end
  set_stat_flag("VipBoxInfo", level - 1)
  local gift = {}
  for position = 1, 6 do -- the first two are currencies
    local id, count = row["Item" .. position], row["Item" .. position .. "Num"]
    if id ~= 0 then gift = sum_of(gift, position <= 2 and currency(id, count) or { items = { [id] = count } }) end
  end
  local got = give(gift)
  send("BuyVipBoxRes", { vipLv = level, costDiamond = paid.diamond, currencys = got:currencies(), items = got:item_op() })
end

-- By the number that the claim gives it: the tiers, what counts for them, and the flags of those that were claimed.
local LADDERS = {
  { file = "ChargeRewardInfo", key = "RewardLevel", target = "NeedDiamond", total = "TotalRecharge",
    claimed = "TotalRechargeAward", items = { "Item#", "ItemNum#" } },
  { file = "Event01RMB", key = "Index", target = "RMB", total = "Activity_Ticket_Rechage",
    claimed = "Activity_Ticket_Award", items = { "Bonus#", "Bonus#num" } },
}

function TotalRechargeAwardReq(request)
  local ladder = LADDERS[request.awardType]
  local tier = ladder and find_row(ladder.file, request.index, ladder.key)
  if not tier then return deny("TotalRechargeAward_Index_Error") end
  if stat(ladder.total) < tier[ladder.target] then return deny("TotalRechargeAward_Not_Fit") end
  if stat_flag(ladder.claimed, request.index - 1) then return deny("TotalRechargeAward_Award_Have_Got") end
  set_stat_flag(ladder.claimed, request.index - 1)
  local skin = tier.SkinItemID or 0
  local got = give(goods_in(tier, table.unpack(ladder.items)), skin ~= 0 and { items = { [skin] = 1 } } or {})
  send("TotalRechargeAwardRes", { index = request.index, awardType = request.awardType, awardItems = got:item_op(),
                                  addDiamond = got.diamond, addGold = got.gold, addDust = got.dust })
end

function TimeRechargeAwardReq(request)
  local tier = find_row("RechargeRewardInfo", request.id)
  if not tier then return deny("TimeRechargeAward_Id_Error") end
  local span = find_row("RechargeRewardTimeInfo", tier.Group, "Group")
  if not span or not clock.is_between(span.StartTime, span.EndTime) then return deny("TimeRechargeAward_Group_Error") end
  if stat("TotalRecharge") < tier.NeedDiamond then return deny("TimeRechargeAward_Not_Fit") end
  if stat_flag("TimeRechargeAward", tier.AwardIndex - 1) then return deny("TimeRechargeAward_Award_Have_Got") end
  set_stat_flag("TimeRechargeAward", tier.AwardIndex - 1)
  local got = give(goods_in(tier, "Item#", "ItemNum#"))
  send("TimeRechargeAwardRes", { id = tier.ID, awardItems = got:item_op(), addDiamond = got.diamond, addGold = got.gold,
                                 addDust = got.dust })
end
