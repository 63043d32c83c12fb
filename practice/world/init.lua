-- Loads the world and then every file under answers/. `host` holds what server.cpp offers.
--
-- Globals are strict. Reading one that nobody defined is an error everywhere. A file may define a global only while it
-- is being loaded, and only one that is still free; typed lines and tests may assign whatever they like.

local host = ...
package.loaded.host = host

local loading = 0 -- how many files are being loaded, one within the other
local defined_in = {}

local function define(_, name, value)
  if loading == 0 then error("assignment to the global " .. name .. "; is a `local` missing?", 2) end
  if rawget(_G, name) ~= nil then error(name .. " is already defined in " .. (defined_in[name] or "Lua"), 2) end
  if name:find("Req$") and not host.is_packet(name) then error("no packet carries a " .. name, 2) end
  defined_in[name] = debug.getinfo(2, "S").short_src
  rawset(_G, name, value)
end
local file_scope = setmetatable({}, { __index = _G, __newindex = define })

setmetatable(_G, {
  __index = function(_, name)
    -- Made on first use, so that a test can set the date beforehand.
    if name == "account" and loading == 0 then return require("world.accounts").switch_to("player") end
    error("there is no global " .. tostring(name), 2)
  end,
})

-- require("battle.referee") loads battle/referee.lua.
package.searchers = { function(module)
  local path = module:gsub("%.", "/") .. ".lua"
  local text = host.read_file(host.folder .. path)
  if not text then return "no file practice/" .. path end
  local chunk = assert(load(text, "@practice/" .. path, "t", file_scope))
  return function()
    loading = loading + 1
    local _ <close> = setmetatable({}, { __close = function() loading = loading - 1 end })
    return chunk()
  end
end }

for module in ([[lists tables events commands requests chance clock flags accounts statistics levels heroes goods
                 growth cast mischief saving]]):gmatch("%S+") do
  require("world." .. module)
end
for _, module in ipairs(host.answers) do require(module) end
require("world.events").check_names()

local accounts, saving = require("world.accounts"), require("world.saving")
local time = require("world.clock")

-- What server.cpp calls.
return {
  answer = require("world.requests").answer,
  type_line = require("world.commands").type_line,
  run_timers = time.run_timers,
  keep_time = function()
    time.make_up_for_sleep()
    accounts.keep_time()
  end,
  disconnected = accounts.log_out,
  fresh_login = function()
    saving.text() -- fails for books that couldn't be saved, which a test wouldn't notice otherwise
    return player_info()
  end,
  stocked_replays = function()
    local stock = {}
    emit("stocking replays", stock)
    return stock
  end,
  remember = saving.remember,
  save = saving.save,
}
