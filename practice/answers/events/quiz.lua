-- The daily quiz. Each one that was won lets the client unlock a chapter of the phone.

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
