-- Flag sets, which the protocol has in two orders. In a byte string flag 0 is the highest bit of the first byte; in a
-- number it is the lowest bit. Both are values: flags.with returns the changed set.

flags = {}

function flags.has(set, flag)
  if type(set) == "number" then return set >> flag & 1 == 1 end
  return (set:byte(flag // 8 + 1) or 0) & 0x80 >> flag % 8 ~= 0
end

-- A byte string long enough to hold the flag. The client forgets a flag beyond the end of the set that it was sent.
function flags.reaching(set, flag) return set .. ("\0"):rep(flag // 8 + 1 - #set) end

-- The set with that flag on, or off where `is_on` is false.
function flags.with(set, flag, is_on)
  if type(set) == "number" then return is_on == false and set & ~(1 << flag) or set | 1 << flag end
  set = flags.reaching(set, flag)
  local position, bit = flag // 8 + 1, 0x80 >> flag % 8
  local byte = is_on == false and set:byte(position) & ~bit or set:byte(position) | bit
  return set:sub(1, position - 1) .. string.char(byte) .. set:sub(position + 1)
end
