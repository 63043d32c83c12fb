-- Players who return after a long absence: their login days and questionnaire, and the recall codes. Their missions are
-- ordinary achievements.

local ACTIVE, RETURNING = 1, 2 -- the statistic RebackInfo
local QUESTIONNAIRE_FLAG, ITEM = 7, 2
local FRIENDS_CODE = "LANTERN-77" -- of a pretended player

local function recall() return books("recall", { invitees = 0 }) end
local function programme() return rows("RebackTimeInfo")[1] end

-- As the client reckons it: from the last login day, back by the days counted.
local function is_running()
  local days = stat("RebackTotalLoginCount")
  return days > 0 and now() < stat("RebackTotalLoginTime") + (programme().Days - days + 1) * DAY
end

local function count_login_day()
  add_stat("RebackTotalLoginCount")
  set_stat("RebackTotalLoginTime", now())
end

local function begin_return()
  for _, statistic in ipairs({ "RebackTotalLoginCount", "RebackTotalLoginFlag", "RebackQuestionnaireFlag" }) do
    set_stat(statistic, 0)
  end
  set_stat("RebackInfo", RETURNING)
  count_login_day()
end

on("day", function()
  local last_seen = account.role.logoutTime or 0
  if not online() and last_seen > 0 and now() - last_seen >= programme().LogDays * DAY then return begin_return() end
  if is_running() then count_login_day() end
end)

share("recall", function(kind)
  set_stat("RebackInfo", ACTIVE)
  if kind ~= "new" then recall().invitees = 3 end
end)

function RebackSignAwardReq(request)
  local day = find_row("Reback1Info", request.days, "Days")
  if not day or not is_running() or stat("RebackTotalLoginCount") < day.Days then return deny() end
  if stat_flag("RebackTotalLoginFlag", day.Days) then return deny() end
  set_stat_flag("RebackTotalLoginFlag", day.Days)
  local got = give(item_set(day.ItemSet))
  send("RebackSignAwardRes", { add_items = got:item_op(), add_diamond = got.diamond, add_gold = got.gold, add_dust = got.dust })
end

function RebackQuestionnaireReq(request)
  local questions = rows("Reback4Info")
  if not is_running() or request.index ~= #questions or stat_flag("RebackQuestionnaireFlag", QUESTIONNAIRE_FLAG) then
    return deny()
  end
  set_stat_flag("RebackQuestionnaireFlag", QUESTIONNAIRE_FLAG)
  local last = questions[#questions]
  send("RebackQuestionnaireRes", { add_items = give({ items = { [last.Item] = last.ItemNum } }):item_op() })
end

-- Recall codes.

local function give_award(row)
  return give(row.ItemType == ITEM and { items = { [row.ItemId] = row.ItemNum } } or currency(row.ItemId, row.ItemNum))
end

function RebackCodeReq()
  if stat("RebackInfo") ~= ACTIVE then return deny() end
  send("RebackCodeRes", { regressCode = "HARBOUR-" .. account.role.roleId, count = recall().invitees })
end

function RebackCountAwardReq(request)
  local tier = filter(rows("RebackAwardInfo"), function(row) return row.Type ~= 0 end)[request.index]
  if not tier or recall().invitees < tier.Count or stat_flag("RebackInviteAwardInfo", request.index - 1) then
    return deny(1, { index = request.index })
  end
  set_stat_flag("RebackInviteAwardInfo", request.index - 1)
  local got = give_award(tier)
  send("RebackCountAwardRes", { index = request.index, currencyItem = got:currencies()[1], awardItems = got:item_op() })
end

function RebackAwardReq(request)
  if stat("RebackInfo") ~= RETURNING or recall().used_code or request.regressCode ~= FRIENDS_CODE then return deny() end
  recall().used_code = request.regressCode
  local got = give_award(row_of("RebackAwardInfo", 0, "Type"))
  send("RebackAwardRes", { regressCode = request.regressCode, currencyItem = got:currencies()[1], awardItems = got:item_op() })
end

command("returning", "", "makes the player one who has just returned", function()
  begin_return()
  return "A friend's recall code is " .. FRIENDS_CODE .. "."
end)

command("active", "[INVITEES]", "makes the player one who recalls others, and sets how many have used the code", function(invitees)
  set_stat("RebackInfo", ACTIVE)
  recall().invitees = invitees or recall().invitees
end)
