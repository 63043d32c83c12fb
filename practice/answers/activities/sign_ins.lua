-- The sign-ins: the first week, the month, the first fifteen days, and the gift for logging in.

local CURRENCY, SIGNS_OF_A_WEEK, FIFTEEN = 1, 7, 15

-- The goods of a table's reward: a kind (0 for none), an id and a count.
local function reward(kind, id, count)
  if kind == 0 then return {} end
  return kind == CURRENCY and currency(id, count) or { items = { [id] = count } }
end

local function signed_today(statistic) return stat(statistic) >= clock.midnight() end

-- The first week.

local function running_group()
  local groups = rows("SignBonusGroup")
  for position = #groups, 2, -1 do
    local start = clock.parse(groups[position].StartTime)
    if start <= now() and now() < start + groups[position].LastTime * HOUR then return groups[position].Group end
  end
end

function ActivitySignReq()
  local signs, group = stat("ActivitySignCount"), running_group()
  if signs >= SIGNS_OF_A_WEEK or signed_today("ActivitySignTime") then return deny("ActivitySign_Already_Signed") end
  local day = group and find(rows_with("SignBonusInfo", "Group", group), "GroupIndex", signs + 1)
  if not day then return deny("ActivitySign_Config_Not_Found") end
  add_stat("ActivitySignCount")
  set_stat("ActivitySignTime", now())
  send("ActivitySignRes", { activityAward = give(reward(day.NormalBonusType, day.NormalBonus, day.NormalBonusNum)):sign_award() })
end

-- The month.

local function signs_this_month()
  local today, last = clock.date(), clock.date(stat("MonthSignTime"))
  return today.year == last.year and today.month == last.month and stat("MonthSignDay") or 0
end

local function sign_month()
  local signs, column = signs_this_month() + 1, row_of("SignMonthInfo", clock.date().month).Group
  local day = rows("RegularSignInfo")[signs]
  set_stat("MonthSignDay", signs)
  set_stat("MonthSignTime", now())
  return give(reward(day["BonusType" .. column], day["BonusItem" .. column], day["BonusNum" .. column]))
end

function MonthSignReq()
  if signed_today("MonthSignTime") then return deny("MonthSign_Have_Sign") end
  local got = sign_month()
  send("MonthSignRes", { addItems = got:item_op(), currency = got:currencies()[1] })
end

-- The single page is another way to sign the month.
function DailySignReq()
  if signed_today("MonthSignTime") then return deny(2) end
  send("DailySignRes", { weeklyAward = sign_month():sign_award() })
end

-- The gift for logging in.

function SevenDayLoginAwardReq()
  if stat("Daily_SevenDayLoginAward") == 1 then return deny("SevenDayLoginAward_Award_Have_Got") end
  local day = find_row("LoginBonusInfo", clock.weekday())
  if not day then return deny("SevenDayLoginAward_Conf_Error") end
  set_stat("Daily_SevenDayLoginAward", 1)
  local got = give(item_set(day.ItemSetID))
  send("SevenDayLoginAwardRes", { currencys = got:currencies(), awardItems = got:item_op() })
end

-- The first fifteen days. Step 16 means that the skin was taken.

local function setting(name) return row_of("SignHalfMonthSetInfo", name, "SignConfig").Value end

local function take_skin()
  local skin = row_of("SkinInfo", setting("SkinID"), "SkinID")
  local hero = hero_of(skin.HeroID)
  if stat("HalfMonthStep") ~= FIFTEEN or not hero then return deny() end
  hero.skinInfo = flags.with(hero.skinInfo, skin.SkinIndex)
  add_stat("HalfMonthStep")
  send("HalfMonthSignRes", { opHero = hero_update(hero) })
end

function HalfMonthSignReq(request)
  if now() >= account.role.createTime + setting("LastDays") * DAY then return deny() end
  if request.isFinalAward then return take_skin() end
  if stat("HalfMonthStep") >= FIFTEEN or signed_today("HalfMonthSignTime") then return deny() end
  add_stat("HalfMonthStep")
  set_stat("HalfMonthSignTime", now())
  local day, goods = rows("SignHalfMonthInfo")[stat("HalfMonthStep")], {}
  for place, kind in ipairs(numbered(day, "BonusType#")) do
    goods = sum_of(goods, reward(kind, day["BonusItem" .. place], day["BonusNum" .. place]))
  end
  send("HalfMonthSignRes", { signAward = give(goods):sign_award() })
end
