-- The guild's bosses. In every guild that the player enters, the first is dead, the second wounded, and the rest closed.

local enemies = require("battle.enemies")
local guilds = require("answers.guild.guilds")
local modes = require("battle.modes")
local sides = require("battle.sides")

local TURNS = 8
local STRENGTH = 12
local TEAM = 5 -- the guild's, among the player's teams
local RANKED_GUILDS = 12

-- The tables know a single season. Once it is over, the bosses stay closed until its dates are moved on.
local function season() return rows("GuildBossTime")[#rows("GuildBossTime")] end
local function first_stage(boss_id) return rows_with("GuildBoss", "BOSSID", boss_id)[1] end
local function boss_of(boss_id) return guilds.own() and find(guilds.own().bosses, "boss_id", boss_id) end

local function is_challenge_time()
  local start = clock.parse(season().OpenTime)
  return start <= now() and now() <= start + season().BossResetDays * DAY - season().ReTime * HOUR
end

-- damage: the player's GuildBossInfo records; earlier: what he dealt before the bosses started over; used: the heroes who
-- have fought today. All of it outlasts a change of guild.
local function kept() return books("guild bosses", { damage = {}, earlier = 0, used = {} }) end

local function own_entry(boss_id)
  if not find(kept().damage, "boss_id", boss_id) then table.insert(kept().damage, { boss_id = boss_id, cur_hp = 0 }) end
  return (find(kept().damage, "boss_id", boss_id))
end

local function team() return account.role.teamInfos.teamInfos[TEAM] end

on("guild joined", function(guild)
  guild.bosses = { { boss_id = 1, cur_hp = 0 }, { boss_id = 2, cur_hp = first_stage(2).Hp[2] // 2 } }
  if kept().damage[1] or account.kind == "new" then return end
  own_entry(1).cur_hp, own_entry(2).cur_hp = 240, 90
  kept().used = team() and slice(team().heros, 1, 1) or {}
end)

-- When every open boss has fallen, members who may not open one themselves find the next one open. After the last, the
-- bosses start over, as soon as the player has collected his rewards.
local function follow_the_fallen()
  local guild = guilds.own()
  if not guild or filter(guild.bosses, function(boss) return boss.cur_hp > 0 end)[1] then return end
  local closed = filter(rows("GuildBoss"), function(row) return not boss_of(row.BOSSID) end)[1]
  if not closed then
    if filter(kept().damage, function(own) return own.cur_hp > 0 and not own.is_receive end)[1] then return end
    guild.bosses, closed = {}, rows("GuildBoss")[1]
    for _, own in ipairs(kept().damage) do
      kept().earlier, own.cur_hp, own.is_receive = kept().earlier + own.cur_hp, 0, false
    end
  end
  if guilds.own_role() <= season().OpenBossPosition then return end
  table.insert(guild.bosses, { boss_id = closed.BOSSID, cur_hp = closed.Hp[2] })
end

on("day", function()
  kept().used = {}
  follow_the_fallen()
end)

function GetGuildBossInfoReq()
  if not guilds.own() then return deny() end
  send("GetGuildBossInfoRes", { boss_info = { boss_info = guilds.own().bosses }, member_info = { boss_info = kept().damage } })
end

function GetGuildUseHeroReq() send("GetGuildUseHeroRes", { use_hero = { hero_id = kept().used } }) end

local function damage_by(role_id)
  if role_id ~= account.role.roleId then return cast.by_id(role_id).score // 5 end
  local sum = kept().earlier
  for _, entry in ipairs(kept().damage) do sum = sum + entry.cur_hp end
  return sum
end

local function guild_entry(guild)
  local sum = 0
  for _, member in ipairs(guild.members) do sum = sum + damage_by(member.memberId) end
  return { name = guild.guildName, score = sum }
end

function GetGuildBattleRankReq(request)
  if not guilds.own() then return deny() end
  local entries = request.type == 1 and map(guilds.all(), guild_entry) or map(guilds.own().members, function(member)
    return { name = guilds.player(member.memberId).name, score = damage_by(member.memberId) }
  end)
  table.sort(entries, function(a, b) return a.score > b.score or a.score == b.score and a.name < b.name end)
  send("GetGuildBattleRankRes", { info = request.type == 1 and slice(entries, 1, RANKED_GUILDS) or entries })
end

function OpenGuildBossReq(request)
  local stage = first_stage(request.boss_id)
  if not guilds.own() or not stage or not is_challenge_time() then return deny(1) end
  if guilds.own_role() > season().OpenBossPosition then return deny(2) end
  if boss_of(request.boss_id) then return deny(3) end
  local paid = pay(item_set(season().OpenBossItemSet))
  if not paid then return deny(4) end
  table.insert(guilds.own().bosses, { boss_id = request.boss_id, cur_hp = stage.Hp[2] })
  send("OpenGuildBossRes", { boss_id = request.boss_id, sub_gold = paid.gold, sub_diamond = paid.diamond, sub_dust = paid.dust,
                             sub_item = paid:item_op() })
end

function GetGuildBossAwardReq(request)
  local boss = boss_of(request.boss_id)
  if not boss or boss.cur_hp > 0 then return deny(1) end
  local own, items = own_entry(boss.boss_id), {}
  local tier = filter(rows_with("GuildDrop", "BOSSID", boss.boss_id), function(row) return row.RankMin <= own.cur_hp end)[1]
  if own.is_receive or not tier then return deny(2) end
  own.is_receive = true
  for position, id in ipairs(tier.Gift) do items[id] = tier.GiftNum[position] end
  send("GetGuildBossAwardRes", { op_item = give({ items = items }):item_op() })
end

-- The client takes today's heroes out of the team without saving it.
local function fresh_heroes()
  return filter(team() and team().heros or {}, function(id) return hero_of(id) and not contains(kept().used, id) end)
end

modes.register("GuildBatlle", {
  check = function(request)
    local boss = boss_of(request.guild_boss_id)
    if not boss or not is_challenge_time() then return "JoinMatch_Data_Error" end
    if boss.cur_hp <= 0 then return "JoinMatch_GuildBoss_Die_Error" end
    if request.teamIndex + 1 ~= TEAM or not fresh_heroes()[1] then return "JoinMatch_Select_Heros_Error" end
  end,
  own = function(request)
    local deck = find(account.role.scrollSets.scrollsets, "id", request.scrollSetIndex)
    return sides.of_account(map(fresh_heroes(), hero_of), sides.cards_of(deck.scrolls))
  end,
  enemy = function(request)
    local line_up = enemies.band({ first_stage(request.guild_boss_id).NpcID }, STRENGTH, chance.new(request.guild_boss_id))
    line_up.fighters[1].hp = boss_of(request.guild_boss_id).cur_hp
    return line_up
  end,
  prepare = function(setup)
    setup.last_turn = TURNS
    for _, id in ipairs(fresh_heroes()) do table.insert(kept().used, id) end
  end,
  finish = function(battle, result, fields)
    local boss = boss_of(battle.setup.request.guild_boss_id)
    if not boss then return end
    fields.damage_hp = result.won and boss.cur_hp or math.min(result.tally.damage, boss.cur_hp)
    boss.cur_hp = boss.cur_hp - fields.damage_hp
    own_entry(boss.boss_id).cur_hp = own_entry(boss.boss_id).cur_hp + fields.damage_hp
  end,
})
