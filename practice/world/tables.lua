-- The tables of content/StaticData/ and the enumerations of the protocol. Rows are read once and shared: never change
-- one.

local host = require("host")

local loaded, indexes = {}, {}

function rows(file)
  loaded[file] = loaded[file] or host.read_rows(file)
  return loaded[file]
end

-- The first row whose column, by default ID, has the value; nil when there is none.
function find_row(file, value, column)
  column = column or "ID"
  local name = file .. "." .. column
  if not indexes[name] then
    local index, all = {}, rows(file)
    if all[1] and all[1][column] == nil then error(file .. " has no column " .. column, 2) end
    for position = #all, 1, -1 do
      local key = all[position][column]
      if key ~= nil then index[key] = all[position] end
    end
    indexes[name] = index
  end
  return indexes[name][value]
end

-- The same for a row that must be there.
function row_of(file, value, column)
  return find_row(file, value, column) or error(file .. " has no row " .. tostring(value), 2)
end

function rows_with(file, column, value)
  return filter(rows(file), function(row) return row[column] == value end)
end

-- A value of GameConfigInfo.
function config(name)
  local value = row_of("GameConfigInfo", name, "Function").Value
  return math.tointeger(value) or value
end

-- The numbers of a list cell, written as [1, 2], "1,2" or 1. Zeros are left out.
function list_of(cell)
  local numbers = {}
  for piece in (type(cell) == "table" and table.concat(cell, ",") or tostring(cell or "")):gmatch("-?[%d.]+") do
    if tonumber(piece) ~= 0 then numbers[#numbers + 1] = tonumber(piece) end
  end
  return numbers
end

-- The cells of numbered columns: numbered(row, "Hero#") gives those of Hero1, Hero2 and so on. "##" stands for 01, 02.
function numbered(row, pattern)
  local format, cells = pattern:gsub("##", "%%02d"):gsub("#", "%%d"), {}
  while row[format:format(#cells + 1)] ~= nil do cells[#cells + 1] = row[format:format(#cells + 1)] end
  return cells
end

-- The number of any enumeration's value: E.TutorialStage is 9. An unknown name is an error.
E = setmetatable({}, {
  __index = function(known, name)
    known[name] = host.enumeration_value(name) or error("no enumeration has a value " .. tostring(name), 2)
    return known[name]
  end,
})
