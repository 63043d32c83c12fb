-- Keeps the accounts between starts, in one file: a Lua table of their progress and of how far the clock was moved.

local host = require("host")
local accounts, time = require("world.accounts"), require("world.clock")

local saving = {}
local path, written

local function quote(text)
  local escaped = utf8.len(text) and '[%c"\\]' or '[%c"\\\128-\255]'
  return '"' .. text:gsub(escaped, function(byte) return ("\\%03d"):format(byte:byte()) end) .. '"'
end

local function write(value, place, depth, pieces)
  local kind = type(value)
  if kind == "function" or kind == "userdata" or kind == "thread" then error(place .. " is a " .. kind .. ": it can't be saved", 0) end
  if depth > 30 then error(place .. " contains itself: it can't be saved", 0) end
  if kind ~= "table" then
    pieces[#pieces + 1] = kind == "string" and quote(value) or ("%q"):format(value)
    return
  end
  pieces[#pieces + 1] = "{"
  for key, entry in sorted_pairs(value) do
    pieces[#pieces + 1] = depth < 4 and "\n" .. (" "):rep(depth + 1) .. "[" or "["
    write(key, place, depth, pieces)
    pieces[#pieces + 1] = "]="
    write(entry, type(key) == "string" and place .. "." .. key or place, depth + 1, pieces)
    pieces[#pieces + 1] = ","
  end
  pieces[#pieces + 1] = "}"
end

-- The value as Lua source text. Only plain data will do.
function saving.serialize(value)
  local pieces = {}
  write(value, "the table", 0, pieces)
  return table.concat(pieces)
end

function saving.text()
  for kind, record in pairs(accounts.all) do
    accounts.saved[kind] = {}
    for _, field in ipairs(accounts.PROGRESS) do accounts.saved[kind][field] = record[field] end
  end
  return saving.serialize({ clock_moved = time.moved, accounts = accounts.saved })
end

function saving.save()
  if not path then return end
  local text = saving.text()
  if text == written then return end
  written = text -- first, so that a full disk is reported once for each change and not each second
  host.write_file(path, text)
end

local function read(text)
  local state = assert(load("return " .. text, "=accounts", "t", {}))()
  assert(math.type(state.clock_moved) == "integer", "the clock is missing")
  for _, progress in pairs(state.accounts) do
    assert(type(progress.shares) == "table" and type(progress.family_books) == "table", "an account is incomplete")
    host.check_message("DBPlayerInfo", player_info(progress))
  end
  return state
end

-- From now on the accounts are those of the file, and the clock and chance those of the real day.
function saving.remember(file)
  path = file
  time.start_at(os.time())
  chance:seed(os.time())
  accounts.zone_of_new = math.tointeger(tonumber(os.date("%z")) // 100) -- a player reads the time of his own clocks
  local text = host.read_file(path)
  if not text then return end
  local is_sound, state = pcall(read, text)
  if is_sound then
    accounts.saved, time.moved = state.accounts, state.clock_moved
    return
  end
  local aside = path .. os.date(".damaged-%Y%m%d-%H%M%S")
  assert(os.rename(path, aside))
  return "The practice accounts can't be read (" .. state .. ") and begin anew. Their file is now " .. aside
end

return saving
