-- The three accounts. The global `account` is the one that signed in last, at first `player`. The fields of its `role`
-- and of its lists are those of DBPlayerInfo in src/net/protocol/role.proto; what is missing is sent empty.

local host = require("host")
local time = require("world.clock")

local KINDS = {
  player = { id = 1001, role_name = "Practice", level = 20, experience = 120, gold = 50000, diamond = 3000, dust = 1000 },
  new = { id = 1002, level = 1, experience = 0, gold = 0, diamond = 0, dust = 0 },
  developer = { id = 1003, role_name = "Developer", level = 30, experience = 0, gold = 1000000, diamond = 100000,
                dust = 50000, account_type = "GM" },
}
local LISTS = { "scolls", "heros", "items", "mails", "statistics", "equips", "books", "pages", "title_info" }

local accounts = { all = {}, saved = {} } -- by kind: those in use, and the progress of the others
accounts.zone_of_new = time.DEFAULT_ZONE
local shares = {}
local is_online = false
local last_second

-- What a family adds to every role, once: `fill(kind)` changes `account`, and nothing is sent meanwhile. A saved role
-- gets the shares whose names it hasn't seen yet, so a later addition takes a new name.
function share(name, fill)
  if find(shares, "name", name) then error("the share '" .. name .. "' is defined twice", 2) end
  shares[#shares + 1] = { name = name, fill = fill }
end

-- A family's private records of this account, saved with it. Keys that are missing are copied from `defaults`.
function books(family, defaults)
  local kept = account.family_books[family] or {}
  account.family_books[family] = kept
  for key, value in pairs(defaults or {}) do
    if kept[key] == nil then kept[key] = copy(value) end
  end
  return kept
end

-- 1, 2, 3 and so on for each sort of thing: mails, equipment, books.
function next_id(sort)
  local last = books("ids")
  last[sort] = (last[sort] or 0) + 1
  return last[sort]
end

function online() return is_online end

-- What a login brings, as a DBPlayerInfo; by default to the present account.
function player_info(record)
  record = record or account
  local info = { roleInfo = record.role }
  for _, list in ipairs(LISTS) do info[list] = record[list] end
  return info
end

local function add_shares()
  quietly(function()
    for _, known in ipairs(shares) do
      if not account.shares[known.name] then
        known.fill(account.kind)
        account.shares[known.name] = true
      end
    end
  end)
end

local function clear(record)
  for _, list in ipairs(LISTS) do record[list] = {} end
  record.role, record.battle, record.shares, record.family_books = nil, nil, {}, {}
  return record
end

-- Gives the present account a new role in the place of all that it had.
function accounts.create_role(name, icon)
  local start = KINDS[account.kind]
  clear(account)
  account.day, account.week = clock.day(), clock.week()
  account.role = {
    roleId = 1 << 32 | account.id, -- the upper half names the game server
    accountId = account.id,
    accountType = E[start.account_type or "NormalPlayer"],
    name = name,
    level = start.level,
    experience = start.experience,
    gold = start.gold,
    diamond = start.diamond,
    dust = start.dust,
    ticket = 0,
    vipLv = 0,
    rankLevel = 1,
    starNum = 0,
    iconId = icon,
    iconFrame = 0,
    createTime = now(),
    loginTime = now(),
    logoutTime = now(),
    stamina = 60,
    nextStaminaTime = now() + 300,
    unlockActorInfo = 0,
    teamInfos = { teamInfos = {} },
    scrollSets = { scrollsets = {} },
    fairyInfo = { fairyInfos = {}, defaultFairyId = 0 },
    iconUnlockInfo = "",
    levelUnlockInfo = "",
    goodsInfo = {},
    playerTaskInfos = {},
    sundryInfo = { drawingId = rows("DrawingInfo")[1].ID },
    dialogInfo = {},
    activity_info = { levelUnlockInfo = "" },
  }
  add_shares()
end

-- The fields of an account that are saved.
accounts.PROGRESS = { "role", "shares", "family_books", "day", "week", "time_zone", table.unpack(LISTS) }

local function open(kind)
  local record = clear({
    kind = kind,
    name = kind,
    password = "practice",
    id = KINDS[kind].id,
    has_id_card = true,
    time_zone = accounts.saved[kind] and time.DEFAULT_ZONE or accounts.zone_of_new, -- hours east of UTC
    servers = map(rows("ServerSelectInfo"), function(row) return { ids = row.ID, status = 1, is_role = row.Suggest } end),
  })
  for field, value in pairs(accounts.saved[kind] or {}) do record[field] = value end
  return record
end

function accounts.log_out()
  if not is_online then return end
  is_online = false
  if not account.role then return end
  account.role.logoutTime = now()
  emit("logout")
end

function accounts.switch_to(kind)
  local before, record = rawget(_G, "account"), accounts.all[kind]
  if before and before ~= record then
    accounts.log_out()
    time.cancel_timers()
  end
  accounts.all[kind] = record or open(kind)
  rawset(_G, "account", accounts.all[kind])
  if account.role then
    add_shares()
  elseif not record and not accounts.saved[kind] and KINDS[kind].role_name then
    accounts.create_role(KINDS[kind].role_name, 1)
  end
  return account
end

-- The kind of the account with that name and password.
function accounts.check(name, password)
  for kind in pairs(KINDS) do
    local record = accounts.all[kind] or open(kind)
    if record.name == name and record.password == password then return kind end
  end
end

local function catch_up()
  last_second = now()
  if account.week ~= clock.week() then
    account.week = clock.week()
    emit("week")
  end
  if account.day ~= clock.day() then
    account.day = clock.day()
    emit("day")
  end
  emit("second")
end

function accounts.keep_time()
  if is_online and account.role and now() ~= last_second then catch_up() end
end

-- Brings the role up to date, has `send_role` send it, and lets the families follow.
function accounts.log_in(send_role)
  accounts.log_out()
  account.role.loginTime = now()
  quietly(function()
    catch_up()
    emit("logging in")
  end)
  is_online = true
  send_role()
  emit("login")
end

command("forget", "ACCOUNT", "lets player, new or developer begin anew", function(kind)
  if not KINDS[kind] then error("there is no account " .. kind, 0) end
  if kind == account.kind then
    host.cut()
    accounts.log_out()
    time.cancel_timers()
    rawset(_G, "account", nil)
  end
  accounts.all[kind], accounts.saved[kind] = nil, nil
end)

return accounts
