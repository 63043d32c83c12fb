-- The pretended players on the events' rankings.

local rivals = {}

local FALL = 0.86 -- each rival has this share of the points of the one before

-- RankPlayerInfos by falling score, and the player's place among them. Without points the player has none; a tie goes to
-- the rival.
function rivals.ranking(best, own_points)
  local ranking, place = {}, nil
  for position, player in ipairs(cast.all()) do
    local points = math.ceil(best * FALL ^ (position - 1))
    if not place and own_points > points then place = position end
    ranking[position] = cast.rank_info(player, points)
  end
  if own_points == 0 then return ranking, nil end
  place = place or #ranking + 1
  table.insert(ranking, place, cast.rank_info(cast.own(), own_points))
  return ranking, place
end

return rivals
