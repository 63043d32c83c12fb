-- The jigsaw: three missions a day, a piece for all three, and a card for nine pieces. The answers carry only items, so
-- the rewards of missions and pieces are no currencies.

local JIGSAW_TASK, MISSIONS, PIECES = 2, 3, 9 -- TaskSwitch; counts
local CARD_AWARD, PIECE_AWARD = 1, 2

local function running_puzzle()
  return filter(rows("PuzzleEventInfo"), function(row) return clock.is_between(row.StartTime, row.EndTime) end)[1]
end

-- The JigsawInfo of that puzzle, with today's missions.
local function state_of(puzzle)
  local kept = books("jigsaw", {})
  if not kept.info or kept.info.jigsawId ~= puzzle.ID then
    kept.info = { jigsawId = puzzle.ID, pieceCnt = 0, cardAwardFlag = 0, taskEndTime = 0 }
  end
  local info = kept.info
  if now() >= info.taskEndTime then
    local tasks = chance.new(clock.day()):sample(rows_with("TaskInfo", "TaskSwitch", JIGSAW_TASK), MISSIONS)
    info.taskIds = info.pieceCnt < PIECES and map(tasks, function(task) return task.ID end) or {}
    info.taskEndTime, info.taskAwardFlag, info.pieceAwardFlag = clock.midnight() + DAY, 0, 0
  end
  return info
end

local function is_done(id)
  local task = row_of("TaskInfo", id)
  return stat(task.StatisId) >= task.BonusSession
end

function JigsawInfoReq()
  local puzzle = running_puzzle()
  if not puzzle then return deny() end
  send("JigsawInfoRes", { info = state_of(puzzle) })
end

function JigsawTaskAwardReq(request)
  local puzzle = running_puzzle()
  if not puzzle then return deny("JigsawTaskAward_Overtime") end
  local info, flag = state_of(puzzle), nil
  for position, id in ipairs(info.taskIds) do
    if id == request.taskId then flag = position - 1 end
  end
  if not flag then return deny("JigsawTaskAward_Task_Id_Error") end
  if flags.has(info.taskAwardFlag, flag) then return deny("JigsawTaskAward_Award_Have_Got") end
  if not is_done(request.taskId) then return deny("JigsawTaskAward_Not_Complete") end
  info.taskAwardFlag = flags.with(info.taskAwardFlag, flag)
  local got = give(goods_in(row_of("TaskInfo", request.taskId), "Bonus#", "Bonus#num"))
  send("JigsawTaskAwardRes", { taskId = request.taskId, jigsawInfo = info, awardItems = got:item_op() })
end

local AWARDS = {
  [PIECE_AWARD] = function(puzzle, info)
    if info.pieceAwardFlag ~= 0 then return nil, "JigsawAward_Award_Have_Got" end
    if #filter(info.taskIds, is_done) < MISSIONS then return nil, "JigsawAward_Not_Complete" end
    info.pieceAwardFlag, info.pieceCnt = 1, info.pieceCnt + 1
    return goods_in(puzzle, "Bonus#", "Bonus#num")
  end,
  [CARD_AWARD] = function(puzzle, info)
    if info.cardAwardFlag ~= 0 then return nil, "JigsawAward_Award_Have_Got" end
    if info.pieceCnt < PIECES then return nil, "JigsawAward_Not_Complete" end
    info.cardAwardFlag = 1
    return { cards = { [puzzle.CardID] = puzzle.CardNum } }
  end,
}

function JigsawAwardReq(request)
  local puzzle, award = running_puzzle(), AWARDS[request.type]
  if not puzzle then return deny("JigsawAward_Overtime") end
  if not award then return deny("JigsawAward_Type_Error") end
  local goods, refusal = award(puzzle, state_of(puzzle))
  if not goods then return deny(refusal) end
  local got = give(goods)
  send("JigsawAwardRes", { type = request.type, jigsawInfo = state_of(puzzle), awardItems = got:item_op(), cardItems = got:card_op() })
end

command("jigsaw", "[PIECES]", "finishes today's missions of the jigsaw, and sets how many pieces are uncovered", function(pieces)
  local info = state_of(running_puzzle())
  info.pieceCnt = pieces or info.pieceCnt
  for _, id in ipairs(info.taskIds) do raise_stat(row_of("TaskInfo", id).StatisId, row_of("TaskInfo", id).BonusSession) end
end)
