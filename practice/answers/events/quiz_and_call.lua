-- The daily quiz and the event's phone call, with the phone chapters that they unlock.

local EVENT_CALL, QUIZ_CHAPTER = 6, 7 -- Type of PhoneChapterInfo
local PHONE_COIN = 259

-- The answer carries only items.
function QuestionAwardReq(request)
  if not find_row("QuestionSetInfo", request.questionSetId) then return deny("QuestionAward_Config_Not_Found_Error") end
  if clock.day(stat("QuestionAwardTime")) == clock.day() then return deny("QuestionAward_Already_Get_Error") end
  local set = rows("QuestionSetInfo")[stat("QuestionAwardStep") + 1]
  if not set or set.ID ~= request.questionSetId then return deny("QuestionAward_Date_Not_Match_Error") end
  add_stat("QuestionAwardStep")
  set_stat("QuestionAwardTime", now())
  send("QuestionAwardRes", { questionSetId = set.ID, addItems = give(goods_in(set, "Reward#", "RewardNum#")):item_op() })
end

local function unlocked_chapters()
  local phone = account.role.dialogInfo
  phone.chapters = phone.chapters or {}
  return phone.chapters
end

local function is_unlocked(chapter) return find(unlocked_chapters(), "id", chapter.ID) ~= nil end
local function chapters_of(kind) return rows_with("PhoneChapterInfo", "Type", kind) end

-- Each quiz that was won unlocks one chapter.
function UnlockDialogChapterReq(request)
  local chapter = find(chapters_of(QUIZ_CHAPTER), "ID", request.chapterId)
  if not chapter then return deny("Phone_Config_Not_Found") end
  if is_unlocked(chapter) then return deny("Phone_UnlockChapter_Already_Unlocked") end
  if #filter(chapters_of(QUIZ_CHAPTER), is_unlocked) >= stat("QuestionAwardStep") then
    return deny("Phone_UnlockChapter_Level_Not_Reached")
  end
  table.insert(unlocked_chapters(), { id = chapter.ID })
  send("UnlockDialogChapterRes", { chapterId = chapter.ID })
end

function UnlockExtraChapterReq()
  local call = filter(chapters_of(EVENT_CALL), function(chapter) return not is_unlocked(chapter) end)[1]
  if not call then return deny("Phone_Config_Not_Found") end
  local paid = pay({ items = { [PHONE_COIN] = config("CoinCost") } })
  if not paid then return deny("Phone_UnlockExtra_Item_Not_Enough") end
  table.insert(unlocked_chapters(), { id = call.ID })
  send("UnlockExtraChapterRes", { unlockChapterId = call.ID, costItem = paid:item_op() })
end

share("phone coins", function(kind)
  if kind ~= "new" then give({ items = { [PHONE_COIN] = 50 } }) end
end)
