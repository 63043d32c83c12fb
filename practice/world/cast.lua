-- The pretended players: friends, guild members, opponents and the rows of every ranking. They are derived from the
-- tables, the same at every start, and not saved: what changes about one of them belongs in a family's books.

local NAMES = {
  "Aldous", "Briar", "Cormac", "Dagny <3", "Elowen", "Fenwick", "Greta", "Hollis", "Imogen", "Jory",
  "Kestrel", "Linnea", "Marlow", "Nerys", "Osric", "Perpetua", "Quillon", "Rosalind", "Soren", "Tamsin",
  "Ulric", "Verity", "Wystan", "Xanthe", "Yorick", "Zinnia", "Old Ferryman", "MothAndLantern", "Saltmarsh", "Pike",
  "Juniper", "Harrowgate", "Bo", "Thistledown", "Ninefingers", "Calloway", "Wick", "Marigold", "Tern", "Latecomer",
}
local PRESENCES = { "idle", "offline", "idle", "busy" }
local FIRST_ID = 2001

local players

-- One player fields what the account "player" owns, so that his team and deck can be copied.
local COPYABLE, COPYABLE_HEROES = 3, { 1005, 1007, 5, 1013 }

local function copyable_cards()
  return map(playable_cards(), function(row, position) return position % 4 == 1 and row or nil end)
end

-- The earlier in the list, the stronger.
local function make(name, position)
  local dice = chance.new(position)
  local strength = (#NAMES - position) / (#NAMES - 1)
  local function between(low, high) return low + math.floor((high - low) * strength) end
  local team = map(dice:sample(playable_heroes(), 4), function(row) return row.ID end)
  if position == COPYABLE then team = copy(COPYABLE_HEROES) end
  local heros = map(team, function(id) return new_hero(id, between(2, 6), between(1, 8)) end)
  local presence = PRESENCES[(position - 1) % #PRESENCES + 1]
  return {
    roleId = 1 << 32 | FIRST_ID + position - 1,
    name = name,
    level = between(8, 38),
    iconId = dice:pick(rows_with("ProfileIconInfo", "Type", 1)).ID,
    iconFrame = dice:pick(rows_with("ProfileIconInfo", "Type", 2)).ID,
    score = between(100, 2400),
    presence = presence,
    away = presence == "offline" and position * position * 20 * MINUTE or 0, -- seconds since the logout
    heros = heros,
    team = team,
    deck = deck_of(position == COPYABLE and copyable_cards() or dice:sample(playable_cards(), DECK_SIZE)),
    pet = { fariyId = dice:pick(rows("PetInfo")).ID, level = between(1, 5), talentInfos = {} },
  }
end

cast = {}

-- By falling score. Shared: copy a player before you change him.
function cast.all()
  players = players or map(NAMES, make)
  return players
end

function cast.by_id(role_id) return (find(cast.all(), "roleId", role_id)) end
function cast.by_name(name) return (find(cast.all(), "name", name)) end

-- The player's own role with the fields of a pretended one that describe him to others.
function cast.own()
  local role = account.role
  return { roleId = role.roleId, name = role.name, level = role.level, iconId = role.iconId, iconFrame = role.iconFrame,
           score = stat("Season_Score"), presence = "idle", away = 0 }
end

-- A RankPlayerInfo.
function cast.rank_info(player, score)
  return { roleId = player.roleId, name = player.name, level = player.level, iconId = player.iconId,
           iconFrame = player.iconFrame, score = score or player.score }
end

-- A RoleBriefItem.
function cast.brief(player)
  return { roleId = player.roleId, roleName = player.name, lv = player.level, iconId = player.iconId,
           iconFrame = player.iconFrame, isOnline = player.presence ~= "offline", offlineTime = now() - player.away,
           rankLv = player.score }
end
