-- The pretended guilds and the player's own, for the other files of this folder. A guild has the fields of CliGuild
-- that aren't derived, and `members`, a list of GuildMemberItem. The player's own is a copy in the books, and has more.

local guilds = {}

local FIRST_ID = 101
local UNATTACHED = 12 -- the weakest of the cast belong to no guild; the others stand in many
local FIRST_WORDS = { "Lamp", "Tide", "Salt", "Moth", "Ember", "Thorn" }
local SECOND_WORDS = { "wardens", "keepers", "walkers", "singers", "hunters", "folk" }
local INTRODUCTIONS = {
  "We fight a boss every evening and drink tea afterwards.", "Beginners are welcome. Ask whatever you like.",
  "Quiet people who log in every day.", "We mean to be first this season. Bring your best deck.",
}

declare_event("guild joined") -- the guild, to which each file adds its own part; also when the player founds one

local pretended

local function member_of(player, role)
  return { memberId = player.roleId, memberType = role, score = player.score, honor = player.level * 15 }
end

local function make(number)
  local dice = chance.new(1900 + number)
  local players = dice:sample(slice(cast.all(), 1, #cast.all() - UNATTACHED), dice:int(5, 24))
  return {
    guildId = FIRST_ID + number - 1,
    guildName = FIRST_WORDS[(number - 1) % #FIRST_WORDS + 1] .. SECOND_WORDS[(number - 1) // #FIRST_WORDS + 1],
    introduce = dice:pick(INTRODUCTIONS),
    announce = "Make your wish before noon, and leave the last blow to the youngest.",
    recruitEndTime = 0,
    members = map(players, function(player, place)
      return member_of(player, ({ E.GuildMember_Chief, E.GuildMember_Elder, E.GuildMember_Elite, E.GuildMember_Elite })[place]
        or E.GuildMember_Nor)
    end),
  }
end

-- own, invitations (GuildInviteItem), applied ({ guildId, due }).
function guilds.books() return books("guild", { invitations = {}, applied = {} }) end
function guilds.own() return guilds.books().own end

function guilds.all()
  if not pretended then
    pretended = {}
    for number = 1, #FIRST_WORDS * #SECOND_WORDS do pretended[number] = make(number) end
  end
  local own = guilds.own()
  local all = filter(pretended, function(guild) return not own or guild.guildId ~= own.guildId end)
  all[#all + 1] = own
  return all
end

function guilds.by_id(id) return (find(guilds.all(), "guildId", id)) end
function guilds.by_name(name) return (find(guilds.all(), "guildName", name)) end
function guilds.player(role_id) return role_id == account.role.roleId and cast.own() or cast.by_id(role_id) end
function guilds.member(role_id) return (find(guilds.own().members, "memberId", role_id)) end
function guilds.own_role() return guilds.member(account.role.roleId).memberType end
function guilds.setting(key) return row_of("GuildConfigInfo", key, "Function") end
function guilds.limits() return row_of("GuildInfo", 1) end
function guilds.is_full(guild) return #guild.members >= guilds.limits().GuildMermber end

-- The other members of the player's guild, as pretended players.
function guilds.companions()
  return map(guilds.own().members, function(member) return cast.by_id(member.memberId) end)
end

function guilds.unattached()
  return filter(slice(cast.all(), #cast.all() - UNATTACHED + 1, #cast.all()), function(player) return not guilds.member(player.roleId) end)
end

function guilds.chief(guild) return guilds.player(find(guild.members, "memberType", E.GuildMember_Chief).memberId) end

-- A GuildBriefItem.
function guilds.brief(guild)
  local score, honor = 0, 0
  for _, member in ipairs(guild.members) do score, honor = score + member.score, honor + member.honor end
  return { guildId = guild.guildId, guildName = guild.guildName, chiefId = guilds.chief(guild).roleId,
           chiefName = guilds.chief(guild).name, introduce = guild.introduce, score = score, honor = honor,
           memberCnt = #guild.members, maxMemberCnt = guilds.limits().GuildMermber, recruitEndTime = guild.recruitEndTime }
end

-- A CliGuild.
function guilds.record(guild)
  local record = guilds.brief(guild)
  record.announce = guild.announce
  return record
end

-- Goes before every list that names players. `list` holds role ids, or records with the id in `field`.
function guilds.send_briefs(list, field)
  local briefs = map(list, function(entry)
    local player = guilds.player(field and entry[field] or entry)
    return player and cast.brief(player)
  end)
  send("RoleBriefListNtf", { roleBriefList = briefs })
end

function guilds.tell_membership()
  local own = guilds.own()
  send("GuildIdNtf", { guildId = own and own.guildId or 0, guildName = own and own.guildName or "" })
end

function guilds.add_member(player)
  local member = member_of(player, E.GuildMember_Nor)
  table.insert(guilds.own().members, member)
  return member
end

function guilds.join(guild, role)
  local kept = guilds.books()
  kept.own, kept.invitations, kept.applied = copy(guild), {}, {}
  kept.own.chat = {}
  guilds.add_member(cast.own()).memberType = role or E.GuildMember_Nor
  emit("guild joined", kept.own)
end

function guilds.leave()
  guilds.books().own = nil
  set_stat("QuitGuildTime", now())
end

function guilds.is_activity_day() return contains(row_of("GameConfigInfo", "guildactivity", "Function").ArrayValue, clock.weekday() % 7) end

function guilds.fits(text, key)
  local length, range = utf8.len(text), guilds.setting(key).ArrayValue
  return length and range[1] <= length and length <= range[2]
end

return guilds
