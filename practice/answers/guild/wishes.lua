-- Wishes for hero fragments: one a day for each member, and one donation for each wish and day.

local guilds = require("answers.guild.guilds")

local LIMIT_KEYS = { "FragmentCNum", "FragmentBNum", "FragmentANum", "FragmentSNum" }
local WISHING_MEMBERS, DONORS = 6, 4
local DONOR_SECONDS = 2 -- between two donations to the player's wish
local RECORDS_KEPT = 30

local function is_today(time) return clock.day(time) == clock.day() end

-- Nil for what can't be wished for.
local function limit_of(piece_id)
  local item = find_row("ItemInfo", piece_id)
  local key = item and item.Type == 2 and item.CanTrade == 1 and LIMIT_KEYS[row_of("HeroInfo", item.HeroID).Rarity]
  return key and guilds.setting(key).Value or nil
end

local function record(list, entry)
  table.insert(list, entry)
  if #list > RECORDS_KEPT then table.remove(list, 1) end
end

-- The player's own wish outlasts a change of guild.
local function kept() return books("guild wishes", { given = {}, received = {} }) end

on("guild joined", function(guild) guild.wishes = {} end)

-- Today's wishes of the other members, as GuildSupplicationInfo. The fourth is fulfilled already.
local function others_wishes()
  local guild = guilds.own()
  local fragments = filter(rows_with("ItemInfo", "Type", 2), function(item) return limit_of(item.ID) end)
  guild.wishes = filter(guild.wishes, function(wish) return guilds.member(wish.roleId) and is_today(wish.supplication.supplicationTime) end)
  for place, player in ipairs(slice(guilds.companions(), 1, WISHING_MEMBERS)) do
    if not find(guild.wishes, "roleId", player.roleId) then
      local piece = fragments[place <= 2 and place or (place + clock.day()) % #fragments + 1].ID
      local wish = { pieceId = piece, currentNum = place == 4 and limit_of(piece) or place % 3, supplicationTime = clock.midnight() }
      table.insert(guild.wishes, { roleId = player.roleId, supplication = wish })
    end
  end
  return guild.wishes
end

function GuildCheckSupplicationsReq()
  local wishes = guilds.own() and copy(others_wishes()) or {}
  if guilds.own() and kept().wish then table.insert(wishes, { roleId = account.role.roleId, supplication = kept().wish }) end
  send("GuildCheckSupplicationsRes", { supplicationList = wishes })
end

function GuildCheckSupplicationRecordReq()
  local named = map(kept().given, function(entry) return entry.recipient end)
  for _, entry in ipairs(kept().received) do named[#named + 1] = entry.donor end
  guilds.send_briefs(named)
  send("GuildCheckSupplicationRecordRes", { donationRecords = kept().given, recipientRecords = kept().received })
end

local function receive(wish, donor, count)
  if kept().wish ~= wish or not guilds.own() or not guilds.member(donor.roleId) then return end
  wish.currentNum = wish.currentNum + count
  record(kept().received, { donor = donor.roleId, pieceId = wish.pieceId, pieceNum = count, donateTime = now(), isGetPiece = true })
  send("GuildGetAllPieceNotify", { opItem = give({ items = { [wish.pieceId] = count } }):item_op(), currentSupplication = wish })
end

-- A few members fulfil it between them.
function GuildApplySupplicationReq(request)
  local left = limit_of(request.pieceId)
  if not guilds.own() or not left or kept().wish and is_today(kept().wish.supplicationTime) then return deny(1, request) end
  local wish = { pieceId = request.pieceId, currentNum = 0, supplicationTime = now() }
  kept().wish = wish
  send("GuildApplySupplicationRes", request)
  local donors = slice(guilds.companions(), 1, math.min(DONORS, left))
  for place, donor in ipairs(donors) do
    local count = left // (#donors - place + 1)
    left = left - count
    after(place * DONOR_SECONDS, function() receive(wish, donor, count) end)
  end
end

function GuildDonatePieceReq(request)
  local entry = guilds.own() and find(others_wishes(), "roleId", request.memberRoleId)
  local wish = entry and entry.supplication
  if not wish or wish.pieceId ~= request.pieceId or request.donateNum ~= 1 then return deny("Donate_Other_Error", request) end
  if wish.currentNum >= limit_of(wish.pieceId) then return deny("Donate_Piece_Max_Error", request) end
  for _, earlier in ipairs(kept().given) do
    if earlier.recipient == entry.roleId and is_today(earlier.donateTime) then return deny("DonateTimes_Limit_Error", request) end
  end
  local paid = pay({ items = { [wish.pieceId] = 1 } })
  if not paid then return deny("Donate_NoPiece_Error", request) end
  wish.currentNum = wish.currentNum + 1
  record(kept().given, { recipient = entry.roleId, pieceId = wish.pieceId, pieceNum = 1, donateTime = now() })
  emit("guild donated")
  request.opItem = paid:item_op()
  send("GuildDonatePieceRes", request)
end
