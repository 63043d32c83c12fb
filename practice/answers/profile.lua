-- The player's profile: name, head icon and frame, and gift codes.

local PLAIN_FRAME = 101
local FRAMES_BY_SCORE = { [102] = 600, [103] = 1200 }
local GIFT_CODES = {
  WELCOME = { diamond = 50, gold = 100, items = { [151] = 1 } },
  TEATIME = { items = { [204] = 3 } },
  OLDNEWS = { gold = 100, expired = true },
}

-- No message tells of an icon that was earned, so the client learns of it at its next login.
local function unlock_earned_icons()
  local role = account.role
  local function unlock(id) role.iconUnlockInfo = flags.with(role.iconUnlockInfo, id) end
  for _, icon in ipairs(rows("ProfileIconInfo")) do
    local hero, score = icon.ResourceID:match("^icon_(%d+)$"), FRAMES_BY_SCORE[icon.ID]
    local is_earned = hero and hero_of(tonumber(hero)) or score and stat("Season_Score") >= score
    if is_earned or icon.ComeFromShow == "0" or icon.ID == role.iconId then unlock(icon.ID) end
  end
end
on("logging in", unlock_earned_icons)

share("profile", function(kind)
  if account.role.iconFrame == 0 then account.role.iconFrame = PLAIN_FRAME end
  if kind ~= "new" then give({ items = { [config("ChangeNameItemID")] = 2 }, icons = { 102 } }) end
end)

function ChangeIconReq(request)
  local row = find_row("ProfileIconInfo", request.iconId)
  if not row or not has_icon(row.ID) then return deny("ChangeIcon_Icon_Not_Found_Error") end
  account.role[row.Type == 1 and "iconId" or "iconFrame"] = row.ID
  send("ChangeIconRes", { iconId = row.ID })
end

function ChangeNameReq(request)
  local name = request.new_name
  if #name < 2 or not name:find("%S") then return deny("ChangeName_Name_Illegal") end
  if name == account.role.name or cast.by_name(name) then return deny("ChangeName_Name_Repeated") end
  local paid = pay({ items = { [config("ChangeNameItemID")] = 1 } })
  if not paid then return deny("ChangeName_Item_Err") end
  account.role.name = name
  send("ChangeNameRes", { new_name = name, sub_items = paid:item_op() })
end

-- The answer leaves out roleId, which the client would take for a hero's id.
function CdkeyAwardReq(request)
  local code, redeemed = request.code:upper(), books("gift codes")
  local goods = GIFT_CODES[code]
  if not goods then return deny("CdkeyAward_Code_Error") end
  if goods.expired then return deny("CdkeyAward_Code_Overtime") end
  if redeemed[code] then return deny("CdkeyAward_Code_Used") end
  redeemed[code] = true
  local got = give(goods)
  send("CdkeyAwardRes", { code = request.code, awardItems = got:item_op(), addDiamond = got.diamond, addGold = got.gold,
                          addDust = got.dust })
end
