-- What every battle pays. A mode's own `finish` runs after this one; it finds in `result.is_first` whether the level was
-- cleared for the first time, and adds its counts and scores.

local modes = require("battle.modes")

local awards = {}

local MATCH_GOLD = { win = 200, lose = 50, draw = 100 }

local overrides = {}

-- Changes what the levels of a PveType pay, after a loss too. `goods_of(battle, result, is_first)` returns goods for any of
-- firstAward, repeatedAward and extraAward, or nil for the usual ones.
function awards.override(pve_type, goods_of) overrides[E[pve_type]] = goods_of end

-- The client finds its page and its way back by this; lessons and descents are joined like story levels.
local function type_of(level, request)
  if request.pveType ~= E.Normal_Pve then return request.pveType end
  return level.Star ~= 0 and E.College or level.InfiniteID ~= 0 and E.InifiniteEvent or E.Normal_Pve
end

local function usual_goods(level, result)
  if not result.won then return {} end
  if not result.is_first then return { repeatedAward = drop(level.DropSet) } end
  local hero = level.GetHeroFirst ~= 0 and level.GetHeroFirst or nil
  local goods = level.FirstDropSet ~= 0 and first_drop(level.FirstDropSet) or drop(level.DropSet)
  return { firstAward = sum_of(goods, { heroes = { hero } }) }
end

-- The client marks a challenge by its award, and only among the story's flags.
local function new_challenges(level, result)
  if level.EventUniqueIndex > 0 then return {} end
  return filter(result.challenges, function(number) return not challenge_met(level.ID, number) end)
end

-- The experience of all awards is given at once, since the client keeps only the last notification. Stamina has a
-- notification of its own, and would count twice in an award.
local function give_all(goods, into)
  local exp = 0
  for name, part in sorted_pairs(goods) do
    part = sum_of(part)
    local own_exp = part.exp
    exp, part.exp = exp + own_exp, 0
    into[name] = give(part):battle_award()
    into[name].exp, into[name].stamina = own_exp, 0
  end
  give({ exp = exp })
end

local function finish_level(battle, result, fields)
  local level, award = battle.level, fields.pveAward
  award.type = type_of(level, battle.setup.request)
  result.is_first = result.won and not level_cleared(level.ID)
  local goods_of = overrides[award.type]
  local goods = goods_of and goods_of(battle, result, result.is_first) or usual_goods(level, result)
  if result.won then
    local challenges = new_challenges(level, result)
    for _, number in ipairs(challenges) do
      goods["challenge" .. number .. "Award"] = drop(row_of("ChallengeInfo", level["Challenge" .. number]).DropItem)
    end
    clear_level(level.ID, challenges)
  end
  give_all(goods, award)
  if award.type == E.GuildBatlle then fields.damage_hp = result.tally.damage end
end

local function finish_match(battle, result, fields)
  if result.surrendered or battle.setup.match_type == E.FriendMatch then return end
  fields.pvpAward.gold = give({ gold = MATCH_GOLD[result.outcome] }).gold
end

modes.register("any", {
  finish = function(battle, result, fields) (fields.pveAward and finish_level or finish_match)(battle, result, fields) end,
})

-- The guild pays for its boss by itself.
awards.override("GuildBatlle", function() return {} end)

share("revive coins", function(kind)
  if kind ~= "new" then give({ items = { [config("ReviveCoinID")] = 2 } }) end
end)

return awards
