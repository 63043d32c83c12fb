-- Chat lines that begin with "@@@" are an operator's commands. They never appear as chat. A command that can't be carried
-- out changes nothing, and the operator reads the reason as a notice.

local chat = require("answers.chat")
local growth = require("world.growth")
local login = require("answers.login")
local mail = require("answers.mail")
local session = require("battle.session")

local MOST = 999999999 -- that may be held of anything
local LONGEST_TITLE = 60

-- By name: function(the rest of the line). It returns a text to refuse. Other families add theirs.
local commands = {}

-- Only whole numbers are, however they are typed elsewhere in Lua.
local function number_in(word) return word and #word <= 9 and word:find("^%d+$") and tonumber(word) or 0 end

-- So many of an item, or nil and what is wrong with them.
local function goods_of(item, count)
  local id, amount = number_in(item), number_in(count)
  if not find_row("ItemInfo", id) then return nil, "There is no such item." end
  if amount == 0 or item_count(id) + amount > MOST then return nil, "That is no possible amount." end
  return { items = { [id] = amount } }
end

-- Money has no notification of its own, so it comes like an award from outside.
local function hand_over(goods)
  local got = give(goods)
  if not got:currencies()[1] then return got:notify() end
  send("GetWebAwardRes", { add_gold = got.gold, add_diamond = got.diamond, add_dust = got.dust })
end

function commands.pvevictory()
  if session.battle() and session.battle().level then session.decide("win") end
end

function commands.fullstamina()
  local missing = row_of("PlayerExpInfo", account.role.level, "Lv").Stamina - account.role.stamina
  if missing > 0 then growth.change_stamina(missing) end
end

-- No notification tells of levels, so the whole role is sent anew. Elsewhere than in the lobby, the client still holds back
-- notifications of what the role contains already.
function commands.clearall()
  if not chat.is_in_lobby() then return "Only in the lobby." end
  quietly(function()
    for _, level in ipairs(rows("LevelInfo")) do clear_level(level.ID, 3) end
  end)
  login.enter()
  FriendStateChangeReq({ state = E.Friend_Idle }) -- the lobby stands already, and won't report that
end

function commands.allheroes()
  local missing = filter(map(playable_heroes(), function(row) return row.ID end), function(id) return not hero_of(id) end)
  hand_over({ heroes = missing })
end

function commands.additem(rest)
  local item, count = rest:match("^(%S+)%s+(%S+)$")
  if not item then return "additem ITEM COUNT" end
  local goods, fault = goods_of(item, count)
  if not goods then return fault end
  hand_over(goods)
end

function commands.setlevel(rest)
  local level = number_in(rest)
  if level == 0 or level > config("MaxLevel") then return "Levels go from 1 to " .. config("MaxLevel") .. "." end
  growth.set_level(level)
end

function commands.addgold(rest)
  local goods, fault = goods_of("30", rest)
  if not goods then return fault end
  hand_over(goods)
end

function commands.sendmail(rest)
  local title, item, count = rest:match("^(.-)%s+(%S+)%s+(%S+)$")
  if not title or title == "" or #title > LONGEST_TITLE then return "sendmail TITLE ITEM COUNT" end
  local goods, fault = goods_of(item, count)
  if not goods then return fault end
  mail.send({ title = title, content = "From the operator.", goods = goods })
end

-- The client would mix what comes during a battle with the battle's own awards.
local function obey(name, rest)
  if not commands[name] then return "There is no such command." end
  if session.battle() and name ~= "pvevictory" then return "Not during a battle." end
  return commands[name](rest)
end

function ChatReq(request)
  if not request.chatContent:find("^@@@") then return chat.say(request) end
  if account.role.accountType ~= E.GM then return end
  local name, rest = request.chatContent:match("^@@@(%S*)%s*(.-)%s*$")
  local fault = obey(name, rest)
  if fault then send("GMNoticeNotify", { content = fault }) end
end

return commands
