-- Progress through the levels. Each has ten flags: open, cleared, then one for each of its three challenges. Levels of
-- the seasonal event stand in a set of their own. No message tells a change: the client sets the same flags itself.

local FLAGS_A_LEVEL, OPEN, CLEARED = 10, 0, 1

-- The record whose levelUnlockInfo holds the level, and its first flag there.
local function place_of(level)
  if level.EventUniqueIndex > 0 then return account.role.activity_info, (level.EventUniqueIndex - 1) * FLAGS_A_LEVEL end
  return account.role, level.UniqueIndex * FLAGS_A_LEVEL
end

local function has(id, flag)
  local record, first = place_of(row_of("LevelInfo", id))
  return flags.has(record.levelUnlockInfo, first + flag)
end

local function set(id, flag)
  local record, first = place_of(row_of("LevelInfo", id))
  record.levelUnlockInfo = flags.with(record.levelUnlockInfo, first + flag)
end

-- Level 0, which the tables write for "none", counts as cleared.
function level_cleared(id) return id == 0 or has(id, CLEARED) end

function challenge_met(id, challenge) return has(id, CLEARED + challenge) end

-- `challenges` lists those that were met, { 1, 3 }, or counts them from the first. Returns whether the level is
-- cleared for the first time.
function clear_level(id, challenges)
  local is_first = not level_cleared(id)
  set(id, OPEN)
  set(id, CLEARED)
  if type(challenges) ~= "table" then challenges = slice({ 1, 2, 3 }, 1, challenges or 0) end
  for _, challenge in ipairs(challenges) do set(id, CLEARED + challenge) end
  emit("level cleared", id, is_first)
  return is_first
end

-- For tests that want a first win of a level which the account has won already.
function forget_level(id)
  local record, first = place_of(row_of("LevelInfo", id))
  for flag = first, first + FLAGS_A_LEVEL - 1 do record.levelUnlockInfo = flags.with(record.levelUnlockInfo, flag, false) end
end

-- Whether the feature with that id in UnlockSetInfo is open to the player.
function is_open(id)
  local gate = row_of("UnlockSetInfo", id)
  return account.role.level >= gate.OpenLv and level_cleared(gate.LevelID)
end

-- Fills items up to the counts that `counts()` gives by id: each day, and on the level that opens the gate.
function supply_daily(gate, counts)
  local function fill()
    if not is_open(gate) then return end
    local missing = {}
    for id, count in pairs(counts()) do missing[id] = math.max(count - item_count(id), 0) end
    give({ items = missing }):notify()
  end
  on("day", fill)
  on("level up", function(level)
    if level == row_of("UnlockSetInfo", gate).OpenLv then fill() end
  end)
end

on("logging in", function()
  for _, level in ipairs(rows("LevelInfo")) do
    local record, first = place_of(level)
    record.levelUnlockInfo = flags.reaching(record.levelUnlockInfo, first + FLAGS_A_LEVEL - 1)
  end
end)

share("first levels", function(kind)
  if kind == "new" then return end
  for _, level in ipairs(slice(rows("LevelInfo"), 1, 8)) do clear_level(level.ID, 3) end
end)
