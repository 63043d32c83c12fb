-- Small tools for the lists of records that messages and accounts consist of.

-- The first record whose field has the value, and its position.
function find(list, field, value)
  for position, record in ipairs(list) do
    if record[field] == value then return record, position end
  end
end

-- Removes that record and returns it.
function remove(list, field, value)
  local _, position = find(list, field, value)
  return position and table.remove(list, position)
end

function contains(list, value)
  for _, entry in ipairs(list) do
    if entry == value then return true end
  end
  return false
end

-- The results of `make(entry, position)`; nil results are left out.
function map(list, make)
  local made = {}
  for position, entry in ipairs(list) do made[#made + 1] = make(entry, position) end
  return made
end

function filter(list, keeps)
  return map(list, function(entry) return keeps(entry) and entry or nil end)
end

function slice(list, first, last) return table.move(list, first, math.min(last, #list), 1, {}) end

-- A deep copy.
function copy(value)
  if type(value) ~= "table" then return value end
  local made = {}
  for key, entry in pairs(value) do made[key] = copy(entry) end
  return made
end

-- Like pairs, by rising key. The order of pairs differs from run to run, which would spoil a seed.
function sorted_pairs(entries)
  local keys, position = {}, 0
  for key in pairs(entries) do keys[#keys + 1] = key end
  table.sort(keys, function(a, b)
    if type(a) ~= type(b) then return type(a) < type(b) end
    return a < b
  end)
  return function()
    position = position + 1
    return keys[position], entries[keys[position]]
  end
end
