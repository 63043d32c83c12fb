-- The player that the servers know. The fields of `role` and of the lists are those of DBRoleInfo and its neighbours in
-- src/net/protocol/role.proto; what is missing is sent empty. Ids come from the tables in content/StaticData/, so that
-- account and tables never part.

-- The first rows of a table, each made into something else.
local function first(count, file, make)
  local made = {}
  for _, row in ipairs(rows(file)) do
    if #made == count then break end
    made[#made + 1] = make(row)
  end
  return made
end

account = {
  name = "player",
  password = "practice",
  id = 1001,
  has_id_card = true,
  time_zone = 8, -- hours east of UTC

  -- Game servers, as SvrInfo.
  servers = first(10, "ServerSelectInfo", function(row) return { ids = row.ID, status = 1, is_role = row.Suggest } end),

  scolls = first(40, "ScrollInfo", function(row) return { scrollId = row.ID, scrollNum = 3 } end),
  heros = first(6, "HeroInfo", function(row) return { heroId = row.ID, starLevel = 1, rankLv = 1 } end),
  items = first(20, "ItemInfo", function(row) return { itemId = row.ID, itemNum = 10 } end),
  mails = {},
  statistics = {},
  equips = {},
  books = {},
  pages = {},
  title_info = {},
}
if #account.servers == 0 then account.servers = { { ids = 1, status = 1, is_role = 1 } } end
table.insert(account.items, { itemId = 204, itemNum = 3 }) -- the gift of stamina

-- The progress of one who has cleared so many levels with all stars. A level has ten flags at its unique index: open,
-- cleared, three stars. Flag 0 is the highest bit of the first byte.
local function cleared(count)
  local bytes = {}
  for place, level in ipairs(rows("LevelInfo")) do
    local first_flag = level.UniqueIndex * 10
    for byte = #bytes + 1, (first_flag + 9) // 8 + 1 do bytes[byte] = 0 end
    for flag = first_flag, place <= count and first_flag + 4 or -1 do
      bytes[flag // 8 + 1] = bytes[flag // 8 + 1] | 0x80 >> flag % 8
    end
  end
  return string.char(table.unpack(bytes))
end

-- What a player starts with.
function new_role(name, icon)
  local team = { name = "Team 1", heros = {}, scrollSetIndex = 1 }
  for slot = 1, 4 do team.heros[slot] = account.heros[slot] and account.heros[slot].heroId or 0 end
  return {
    roleId = 1 << 32 | account.id, -- the upper half names the game server
    accountId = account.id,
    name = name,
    level = 10,
    experience = 120,
    gold = 50000,
    diamond = 3000,
    dust = 1000,
    rankLevel = 1,
    iconId = icon,
    createTime = now(),
    loginTime = now(),
    logoutTime = now(),
    stamina = 60,
    nextStaminaTime = now() + 300,
    teamInfos = { teamInfos = { team } },
    scrollSets = { scrollsets = { { id = 1, name = "Deck 1" } } },
    iconUnlockInfo = "",
    levelUnlockInfo = cleared(8),
    goodsInfo = {},
    playerTaskInfos = {},
    fairyInfo = {},
    sundryInfo = { drawingId = rows("DrawingInfo")[1].ID },
    dialogInfo = {},
    activity_info = {},
  }
end

account.role = new_role("Practice", 1) -- without a role the client creates one
