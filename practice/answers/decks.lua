-- Teams and decks, the player's own and those of the challenge and balance modes; crafting and disenchanting cards.

local sides = require("battle.sides")

local TEAM_SIZE, MOST_TEAMS, MOST_DECKS, MOST_COPIES = 4, 5, 10, 2
local FALLBACK_DECK = 1
local SHOP_ONLY, NOT_CRAFTED = 20000, 30000
local BALANCE_HEROES = 1

local function teams() return account.role.teamInfos.teamInfos end
local function decks() return account.role.scrollSets.scrollsets end

-- These two return an OperateTeamError, or nil. `may_use(hero)` and `copies_of(card)` tell what the player has.
local function heroes_fault(heroes, may_use)
  if #heroes ~= TEAM_SIZE then return "TeamInfo_Hero_Size_Invalid" end
  if heroes[1] == 0 and heroes[2] == 0 then return "No_Battle_Hero" end
  local seen = {}
  for _, id in ipairs(heroes) do
    if id ~= 0 and (seen[id] or not may_use(id)) then return "Invalid_Hero_UniqueId" end
    seen[id] = true
  end
end

local function cards_fault(ids, copies_of)
  if #ids ~= DECK_SIZE then return "Scrollset_Size_Invalid" end
  local copies, real_copies = {}, {}
  for _, id in ipairs(ids) do
    local row = find_row("ScrollInfo", id)
    if not row then return "Invalid_Scroll_UniqueId" end
    copies[id], real_copies[row.RealID] = (copies[id] or 0) + 1, (real_copies[row.RealID] or 0) + 1
    if copies[id] > copies_of(id) or real_copies[row.RealID] > MOST_COPIES then return "Invalid_Scroll_UniqueId" end
  end
end

function OperateTeamInfoReq(request)
  local team, position = request.teamInfo, request.teamIndex + 1
  local fault
  if request.opType == E.Create then
    position, fault = #teams() + 1, #teams() >= MOST_TEAMS and "Create_Over_Limited_Team"
  elseif request.opType ~= E.Update or not teams()[position] then
    fault = "Invalid_Team_Index" -- no team may go, since the guild's is known by its position
  end
  fault = fault or heroes_fault(team and team.heros or {}, hero_of)
    or not find(decks(), "id", team.scrollSetIndex) and "Invalid_Scrollset_Index"
  if fault then return deny(fault, { opType = request.opType }) end
  teams()[position] = team
  emit("team or deck changed")
  send("OperateTeamInfoRes", { opType = request.opType, teamIndex = position - 1, teamInfo = team })
end

local function deck_fault(request)
  local is_stored = find(decks(), "id", request.scrollSetIndex)
  if request.opType == E.Delete then
    return (not is_stored or request.scrollSetIndex == FALLBACK_DECK) and "Invalid_Scrollset_Index"
  end
  if request.opType == E.Create and #decks() >= MOST_DECKS then return "Create_Over_Limited_Scroll" end
  if request.opType == E.Update and not is_stored then return "Invalid_Scrollset_Index" end
  for _, entry in ipairs(request.scrollSet and request.scrollSet.scrolls or {}) do
    if entry.scrollNum > MOST_COPIES then return "Invalid_Scroll_UniqueId" end
  end
  return cards_fault(sides.cards_of(request.scrollSet and request.scrollSet.scrolls), card_count)
end

function OperateScrollSetReq(request)
  local fault = deck_fault(request)
  if fault then return deny(fault, { opType = request.opType }) end
  local deck, id = request.scrollSet, request.scrollSetIndex
  if request.opType == E.Delete then
    remove(decks(), "id", id)
    for _, team in ipairs(teams()) do
      if team.scrollSetIndex == id then team.scrollSetIndex = FALLBACK_DECK end
    end
  elseif request.opType == E.Create then
    id = FALLBACK_DECK
    for _, other in ipairs(decks()) do id = math.max(id, other.id + 1) end
    deck.id = id
    table.insert(decks(), deck)
    emit("deck created", deck)
  else
    deck.id = id
    decks()[select(2, find(decks(), "id", id))] = deck
  end
  emit("team or deck changed")
  send("OperateScrollSetRes", { opType = request.opType, scrollSetIndex = id, scrollSet = deck })
end

function ComposeScrollReq(request)
  local row = find_row("ScrollInfo", request.scrollId)
  local can_be_made = row and row.NeedItemSet ~= 0 and not contains({ 0, SHOP_ONLY, NOT_CRAFTED }, row.GainType)
  local paid = can_be_made and card_count(row.ID) < MOST_COPIES and pay(item_set(row.NeedItemSet))
  if not paid then return deny(1, { scrollId = request.scrollId }) end
  local got = give({ cards = { [row.ID] = 1 } })
  emit("card crafted", row.ID)
  send("ComposeScrollRes", { scrollId = row.ID, subGold = paid.gold, subDust = paid.dust, subItems = paid:item_op(),
                             addScroll = got:card_op() })
end

local function dust_for(row) return find(rows_with("DisEnchantInfo", "HeroID", 0), "Rarity", row.Rarity).Dust end

local function copies_needed(id)
  local most = 0
  local challenge, balance = account.role.challenge_info, account.role.balance_match_info
  local lists = map(decks(), function(deck) return sides.cards_of(deck.scrolls) end)
  lists[#lists + 1] = challenge and challenge.baseinfo and challenge.baseinfo.selectedScrolls
  lists[#lists + 1] = balance and balance.selectScrolls
  for _, ids in ipairs(lists) do most = math.max(most, #filter(ids, function(other) return other == id end)) end
  return most
end

function DisenchantScrollReq(request)
  local id, count = request.scrollId, request.scrollnum
  local row = find_row("ScrollInfo", id)
  local fault = not row and "Disenchant_Config_Not_Found_Error"
    or row.Disenchant ~= 1 and "Disenchant_Basic_Scroll_Error"
    or (count < 1 or count > card_count(id)) and "Disenchant_Invalid_Scroll_Num_Error"
    or card_count(id) - count < copies_needed(id) and "Disenchant_Scroll_In_ScrollSet_Error"
  if fault then return deny(fault, { scrollId = id }) end
  local paid, got = pay({ cards = { [id] = count } }), give({ dust = dust_for(row) * count })
  send("DisenchantScrollRes", { scrollId = id, scrollNum = count, addDust = got.dust, subScrolls = paid:card_op() })
end

function DisenchantExtraScrollReq()
  local extra, dust = {}, 0
  for _, owned in ipairs(account.scolls) do
    local row = row_of("ScrollInfo", owned.scrollId)
    if owned.scrollNum > MOST_COPIES and row.Disenchant == 1 then
      extra[row.ID] = owned.scrollNum - MOST_COPIES
      dust = dust + dust_for(row) * extra[row.ID]
    end
  end
  local paid = pay({ cards = extra })
  send("DisenchantExtraScrollRes", { addDust = give({ dust = dust }).dust, opScroll = paid:card_op() })
end

function TeamDetailInfoReq(request)
  local other, own = cast.by_id(request.queryId), teams()[1]
  if not other and request.queryId ~= account.role.roleId then return deny(1, { queryId = request.queryId }) end
  send("TeamDetailInfoRes", {
    queryId = request.queryId, roleId = account.role.roleId, heros = other and other.team or own.heros,
    scrolls = sides.cards_of(other and other.deck or find(decks(), "id", own.scrollSetIndex).scrolls),
  })
end

local function challenge_selection()
  local role = account.role
  role.challenge_info = role.challenge_info or {}
  role.challenge_info.baseinfo = role.challenge_info.baseinfo or { nextRefreshListTime = 0 }
  return role.challenge_info.baseinfo
end

function ChallengeBattleEditTeamReq(request)
  local fault = heroes_fault(request.selectedHeros, hero_of)
  if fault then return deny(fault) end
  challenge_selection().selectedHeros = request.selectedHeros
  send("ChallengeBattleEditTeamRes", { selectedHeros = request.selectedHeros })
end

function ChallengeBattleEditScrollReq(request)
  local fault = cards_fault(request.selectedScrolls, card_count)
  if fault then return deny(fault) end
  challenge_selection().selectedScrolls = request.selectedScrolls
  send("ChallengeBattleEditScrollRes", { selectedScrolls = request.selectedScrolls })
end

-- What the present rule lends and bans is checked when the player joins, since the rule changes under a stored choice.
function EditBalanceMatchReq(request)
  local of_heroes = request.type == BALANCE_HEROES
  local fault = of_heroes and heroes_fault(request.heros, function(id) return find_row("HeroInfo", id) end)
    or not of_heroes and cards_fault(request.scrolls, card_count)
  if fault then return deny(fault) end
  local info = account.role.balance_match_info or { nextCycleTime = 0 }
  account.role.balance_match_info = info
  if of_heroes then info.selectHeros = request.heros else info.selectScrolls = request.scrolls end
  info.isValid = #(info.selectHeros or {}) == TEAM_SIZE and #(info.selectScrolls or {}) == DECK_SIZE
  send("EditBalanceMatchRes", {})
  send("UpdateBalanceMatchNtf", { roleId = account.role.roleId, info = info })
end

return { heroes_fault = heroes_fault, cards_fault = cards_fault }
