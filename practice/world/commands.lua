-- Lines typed on the terminal: a command with its arguments, or else Lua.

local commands = {}

-- `arguments` names them for the help, optional ones in brackets: "ITEM [COUNT]". `run` gets the typed words, numbers
-- as numbers, and may return a text to print.
function command(name, arguments, help, run)
  if commands[name] then error("the command " .. name .. " is defined twice", 2) end
  local _, required = arguments:gsub("%b[]", ""):gsub("%S+", "")
  commands[name] = { usage = name .. " " .. arguments, required = required, help = help, run = run }
end

command("help", "[WORD]", "lists the commands, or those that mention the word", function(word)
  local lines = {}
  for _, known in sorted_pairs(commands) do
    local line = ("%-34s %s"):format(known.usage, known.help)
    if line:find(word or "", 1, true) then lines[#lines + 1] = line end
  end
  return table.concat(lines, "\n") .. "\nAny other line runs as Lua, and its value is printed: account.role.gold"
end)

local function run_lua(line)
  local chunk, reason = load("return " .. line, "=typed")
  if not chunk then chunk, reason = load(line, "=typed") end
  if not chunk then error(reason .. "; `help` lists the commands", 0) end
  local value = chunk()
  if type(value) == "table" then return require("world.saving").serialize(value) end
  return value ~= nil and tostring(value) or nil
end

local function type_line(line)
  local name, rest = line:match("^%s*([%w_]*)(.*)")
  local known = commands[name]
  if not known or rest:find("^%s*[(=.:{]") then return run_lua(line) end
  local words = {}
  for word in rest:gmatch("%S+") do words[#words + 1] = tonumber(word) or word end
  if #words < known.required then error("usage: " .. known.usage, 0) end
  return known.run(table.unpack(words))
end

return { type_line = type_line }
