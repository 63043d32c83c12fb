-- Things that happen, so that one family can follow another without touching its files.

local declared, listeners = {}, {}

-- A family declares the events that only it knows of in its own file.
function declare_event(name) declared[name] = true end

for _, name in ipairs({
  -- Emitted by the world.
  "logging in", -- before the role is sent: bring it up to date; nothing is sent meanwhile
  "login", -- after the role was sent: send what follows a login
  "logout",
  "second", -- each second while the player is there, and once before each login: compare with now()
  "day", -- after midnight in the server's zone, once however many days have passed; daily statistics are 0 by then
  "week", -- the same after Sunday, before "day"
  "statistic", -- type, value, value before
  "paid", -- receipt
  "given", -- receipt
  "level up", -- the new level, for each one
  "level cleared", -- level id, whether for the first time
  "stocking replays", -- a table to fill: by key, the messages of a battle as referee.record gives them

  -- Emitted by the family that does it, before it sends its answer.
  "battle ended", -- { won, match_type, level (id or nil), kills, damage, healing, cards_played, card_damage }
  "swept", -- level id, times
  "bought", -- "gold", "stamina", "talent points", "challenge tickets" or "goods"; for goods their row
  "drawn", -- "hero", "card" or "skin"; times
  "recharged", -- the row of RechargeInfo
  "hero raised", -- hero record; "star", "rank", "skill" or "awakening"
  "hero gifted", -- hero record, number of gifts
  "pet raised", -- pet record; "level" or "talent"
  "deck created", -- deck record
  "team or deck changed",
  "card crafted", -- card id
  "friend added", -- number of friends
  "stamina sent", -- to how many friends
  "guild donated",
  "garden collected", -- building id
  "garden raised", -- building id, its level
  "item identified",
}) do declare_event(name) end

function on(name, listener)
  listeners[name] = listeners[name] or {}
  table.insert(listeners[name], listener)
end

function emit(name, ...)
  if not declared[name] then error("nobody declared the event '" .. name .. "'", 2) end
  for _, listener in ipairs(listeners[name] or {}) do listener(...) end
end

-- Called when all files are loaded, since a listener may come before the declaration.
local function check_names()
  for name, waiting in pairs(listeners) do
    if not declared[name] then
      error(debug.getinfo(waiting[1], "S").short_src .. " listens to '" .. name .. "', which nobody declared", 0)
    end
  end
end

return { check_names = check_names }
