-- Keeps the accounts between starts, in one file: a Lua table of their progress and of how far the clock was moved.

local host = require("host")
local accounts, time = require("world.accounts"), require("world.clock")

local saving = {}
local path, written
local is_failing = false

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

-- Returns what the player should be told: that saving has begun to fail. An empty text while it still fails.
function saving.save()
  if not path then return end
  local text = saving.text()
  if text == written then return end
  local was_failing, was_written, reason = is_failing, pcall(host.write_file, path, text)
  is_failing = not was_written
  if was_written then written = text end
  if is_failing then return was_failing and "" or "Your progress can't be saved at present: " .. reason end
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

-- The bytes of the file. nil where there is none, and with a reason where it can't be read.
local function contents(file)
  local ENOENT = 2
  local opened, reason, code = io.open(file, "rb")
  if not opened then return nil, code ~= ENOENT and reason or nil end
  local _ <close> = opened
  return opened:read("a")
end

-- From now on the accounts are those of the file, and the clock and chance those of the real day. Returns what the
-- player should be told. A file that can neither be used nor set aside stays as it is, and nothing is saved.
function saving.remember(file)
  time.follow_real_time()
  chance:seed(os.time())
  accounts.zone_of_new = math.tointeger(tonumber(os.date("%z")) // 100) -- a player reads the time of his own clocks
  local text, unreadable = contents(file)
  if unreadable then
    return "The practice accounts can't be read (" .. unreadable ..
           "). Their file stays as it is; meanwhile they begin anew, and nothing is saved."
  end
  path = file
  if not text then return end
  local is_sound, state = pcall(read, text)
  if is_sound then
    accounts.saved, time.moved = state.accounts, state.clock_moved
    return
  end
  state = state:gsub("^practice/[^:]+:%d+: ", "")
  local aside = path .. os.date(".damaged-%Y%m%d-%H%M%S")
  local was_renamed, obstacle = os.rename(path, aside)
  if was_renamed then
    return "The practice accounts are damaged (" .. state .. ") and begin anew. Their file is now " .. aside
  end
  path = nil
  return "The practice accounts are damaged (" .. state .. "), and " .. file .. " can't be renamed (" .. obstacle ..
         "). It stays as it is; meanwhile they begin anew, and nothing is saved."
end

return saving
