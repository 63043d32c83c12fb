-- The phone: chats, posts and calls that unlock, replies, nicknames, gifts and bond awards; the event's calls too.

local STORY, BOND, MOMENTS, EVENT_CALL, QUIZ = 1, 2, 5, 6, 7 -- Type of PhoneChapterInfo
local OFFER = 2 -- Type of PhoneChoiceInfo
local PHONE_COIN, BOND_POINT = 259, 308
local INTIMACY_FOR_A_REPLY, LONGEST_NICKNAME = 10, 20

-- Posts stand apart from chats and calls, the oldest first.
local function records(chapter)
  local phone, list = account.role.dialogInfo, chapter.Type == MOMENTS and "friendCircles" or "chapters"
  phone[list] = phone[list] or {}
  return phone[list]
end

local function record_of(chapter) return (find(records(chapter), "id", chapter.ID)) end
local function unlock(chapter) table.insert(records(chapter), { id = chapter.ID, selectSequenceIds = {} }) end
local function is_locked(chapter) return not record_of(chapter) end
local function chapters_of(kind) return rows_with("PhoneChapterInfo", "Type", kind) end

-- Why the chapter can't be unlocked, or nil. Each quiz that was won unlocks one chapter.
local function obstacle(chapter)
  if chapter.Type == QUIZ then
    local unlocked = #chapters_of(QUIZ) - #filter(chapters_of(QUIZ), is_locked)
    return unlocked >= stat("QuestionAwardStep") and "Phone_UnlockChapter_Level_Not_Reached" or nil
  end
  local hero = hero_of(chapter.HeroID)
  local is_asked_for = chapter.Type == STORY or chapter.Type == MOMENTS or (chapter.Type == BOND and chapter.GroupID ~= 0)
  if not is_asked_for or (chapter.HeroID ~= 0 and not hero) then return "Phone_Config_Not_Found" end
  for _, member in ipairs(list_of(chapter.NeedHero)) do
    if not hero_of(member) then return "Phone_Config_Not_Found" end
  end
  if not level_cleared(chapter.NeedLevel) then return "Phone_UnlockChapter_Level_Not_Reached" end
  if hero and (hero.friendship or 0) < chapter.NeedLove then return "Phone_UnlockChapter_Friendship_Not_Reached" end
end

function UnlockDialogChapterReq(request)
  local chapter = find_row("PhoneChapterInfo", request.chapterId)
  if not chapter or chapter.IsOpen == 0 then return deny("Phone_Config_Not_Found") end
  if record_of(chapter) then return deny("Phone_UnlockChapter_Already_Unlocked") end
  local reason = obstacle(chapter)
  if reason then return deny(reason) end
  unlock(chapter)
  send("UnlockDialogChapterRes", { chapterId = chapter.ID })
end

local function grow_closer(hero, points)
  hero.friendship = hero.friendship + points
  return hero_update(hero)
end

-- A choice's replies are its texts that aren't empty, numbered from 0.
local function replies_of(choice)
  return filter(numbered(choice, "Text#"), function(text) return text ~= "" end)
end

function SelectChoiceReq(request)
  local chapter = find_row("PhoneChapterInfo", request.chapterId)
  local record = chapter and chapter.IsOpen == 1 and record_of(chapter)
  if not record then return deny("Phone_Config_Not_Found") end
  record.selectSequenceIds = record.selectSequenceIds or {}
  local due = list_of(chapter.Choice)[#record.selectSequenceIds + 1]
  local choice = due == request.choiceId and find_row("PhoneChoiceInfo", due)
  if not choice or request.sequenceId >= #replies_of(choice) then return deny("Phone_SelectChoice_ID_Not_Match") end
  table.insert(record.selectSequenceIds, request.sequenceId)
  local award, hero = nil, hero_of(chapter.HeroID)
  if choice.Type == OFFER then
    award = { opItem = give({ items = { [choice.ItemID] = choice.ItemNum } }):item_op() }
  elseif hero then
    award = { opHero = grow_closer(hero, INTIMACY_FOR_A_REPLY) }
  end
  send("SelectChoiceRes", { chapterId = chapter.ID, choiceId = due, sequenceId = request.sequenceId, award = award })
end

function ChangeHeroNicknameReq(request)
  local length = utf8.len(request.nickname) or 0
  if not hero_of(request.heroId) or length == 0 or length > LONGEST_NICKNAME then return deny(1) end
  local phone = account.role.dialogInfo
  phone.heroNickNames = phone.heroNickNames or {}
  local name = find(phone.heroNickNames, "heroId", request.heroId)
  if name then
    name.nickName = request.nickname
  else
    table.insert(phone.heroNickNames, { heroId = request.heroId, nickName = request.nickname })
  end
  send("ChangeHeroNicknameRes", { heroId = request.heroId, nickname = request.nickname })
end

-- What pleases everybody, and what the hero loves.
local function is_gift_for(item, hero)
  if not item or item.AddLove == 0 then return false end
  return item.IsSpecialIntimacy == 0 or contains(list_of(row_of("PhoneProfileInfo", hero.heroId, "HeroID").LoveItem), item.ID)
end

function DonateLoveGiftReq(request)
  local hero, gifts, count, points = hero_of(request.heroId), {}, 0, 0
  if not hero then return deny("DonateLoveGift_Config_Not_Found_Error") end
  for _, given in ipairs(request.donateItems.items) do
    local item = find_row("ItemInfo", given.itemId)
    if not is_gift_for(item, hero) then return deny("DonateLoveGift_Item_Not_Match_Error") end
    gifts[item.ID] = (gifts[item.ID] or 0) + given.itemNum
    count, points = count + given.itemNum, points + given.itemNum * item.AddLove
  end
  local paid = count > 0 and pay({ items = gifts })
  if not paid then return deny("DonateLoveGift_Item_Not_Found_Error") end
  local update = grow_closer(hero, points)
  local opened = filter(chapters_of(BOND), function(chapter)
    return chapter.HeroID == hero.heroId and chapter.NeedLove <= hero.friendship and is_locked(chapter)
  end)[1]
  if opened then unlock(opened) end
  emit("hero gifted", hero, count)
  send("DonateLoveGiftRes", { heroId = hero.heroId, subItem = paid:item_op(), updateHero = update,
                              unlockChapterId = opened and opened.ID or 0 })
end

-- Once for each hero and level of intimacy.
function FriendshipAwardReq(request)
  local hero, level = hero_of(request.heroId), find_row("FriendshipInfo", request.awardIndex)
  if not hero or not level or level.FetterPoint == 0 then return deny(1) end
  if hero.friendship < level.ExpSet then return deny(2) end
  if flags.has(hero.friendshipAwardInfo, level.ID) then return deny(3) end
  hero.friendshipAwardInfo = flags.with(hero.friendshipAwardInfo, level.ID)
  local got = give({ items = { [BOND_POINT] = level.FetterPoint } })
  send("FriendshipAwardRes", { heroId = hero.heroId, awardIndex = level.ID, opItems = got:item_op(), opHero = hero_update(hero) })
end

function UnlockExtraChapterReq()
  local call = filter(chapters_of(EVENT_CALL), is_locked)[1]
  if not call then return deny("Phone_Config_Not_Found") end
  local paid = pay({ items = { [PHONE_COIN] = config("CoinCost") } })
  if not paid then return deny("Phone_UnlockExtra_Item_Not_Enough") end
  unlock(call)
  send("UnlockExtraChapterRes", { unlockChapterId = call.ID, costItem = paid:item_op() })
end

share("phone coins", function(kind)
  if kind ~= "new" then give({ items = { [PHONE_COIN] = 50 } }) end
end)

-- Gifts, and chats of earlier days with the replies given in them.
share("phone", function(kind)
  if kind == "new" then return end
  give({ items = { [206] = 20, [207] = 2, [209] = 8, [211] = 3, [212] = 2, [214] = 1 } })
  for _, read in ipairs({ { 370 }, { 111 }, { 141 }, { 161 }, { 131, 1 }, { 171, 0 }, { 211 }, { 231 }, { 261, 1 }, { 271 },
                          { 504, 0 }, { 501 } }) do
    local chapter = row_of("PhoneChapterInfo", read[1])
    unlock(chapter)
    record_of(chapter).selectSequenceIds = { table.unpack(read, 2) }
  end
  local rowan = hero_of(5)
  for level = 2, 4, 2 do rowan.friendshipAwardInfo = flags.with(rowan.friendshipAwardInfo, level) end
end)
