-- Chance from a seed. `chance` is the world's own stream; chance.new(seed) makes one that others don't disturb.

local Stream = {}
Stream.__index = Stream

function Stream.new(seed) return setmetatable({ state = seed }, Stream) end

function Stream:seed(seed) self.state = seed end

-- SplitMix64, without the sign bit.
function Stream:next()
  self.state = self.state + 0x9e3779b97f4a7c15
  local bits = (self.state ~ self.state >> 30) * 0xbf58476d1ce4e5b9
  bits = (bits ~ bits >> 27) * 0x94d049bb133111eb
  return (bits ~ bits >> 31) >> 1
end

-- Both ends are included.
function Stream:int(low, high) return low + self:next() % (high - low + 1) end

-- True in so many of a hundred cases.
function Stream:percent(share) return self:next() % 1000000 < share * 10000 end

-- nil for an empty list.
function Stream:pick(list) return #list > 0 and list[self:int(1, #list)] or nil end

-- One of the records, each as likely as its whole number in that field.
function Stream:weighted(list, field)
  local total = 0
  for _, record in ipairs(list) do total = total + record[field] end
  if total == 0 then return self:pick(list) end
  local left = self:int(1, total)
  for _, record in ipairs(list) do
    left = left - record[field]
    if left <= 0 then return record end
  end
end

-- Shuffles the list itself and returns it.
function Stream:shuffle(list)
  for last = #list, 2, -1 do
    local other = self:int(1, last)
    list[last], list[other] = list[other], list[last]
  end
  return list
end

-- So many different entries, as a new list.
function Stream:sample(list, count) return slice(self:shuffle(slice(list, 1, #list)), 1, count) end

chance = Stream.new(1)

command("seed", "NUMBER", "starts chance anew from that seed", function(seed) chance:seed(seed) end)
