-- How far the tutorials have come. The client chooses the step that is due; this only keeps what it reports.

local growth, modes = require("world.growth"), require("battle.modes")

local STATISTIC_OF = {
  [E.TutoralType] = "TutorialStage",
  [E.PetType] = "PetStage",
  [E.SpecialType] = "TutorialStageSpecialCount",
  [E.UnlockType] = "TutorialUnlockInfo",
}
local FIRST_FEATURE_STEP, LAST_STEP, SECOND_PET_STEP = 8, 26, 97

on("stage stored", function(type, stage)
  if STATISTIC_OF[type] then set_stat(STATISTIC_OF[type], stage) end
end)

-- The tips of these levels ask for certain skills and cards in a certain order. So the cards come unshuffled, two at
-- first, the mana suffices for all of them, and the enemies stand until the last tip and know one skill.
local LESSONS = { [505] = 11, [506] = 15, [507] = 18, [508] = 18, [509] = 20 } -- with the enemies' hit points
local OPENING_HAND = 2

modes.register("PveMatch", { prepare = function(setup)
  local hit_points = LESSONS[setup.level.ID]
  if not hit_points then return end
  setup.has_luck = false
  setup.own.is_stacked, setup.own.opening_hand, setup.own.has_full_mana = true, OPENING_HAND, true
  for _, enemy in ipairs(setup.enemy.fighters) do
    enemy.hp, enemy.skills, enemy.passives = hit_points, { enemy.skills[1] }, {}
  end
end })

-- What the steps spend: a call for a hero, a star for Rowan, all but one of the manuals for a rank, and a pet's level. The
-- fountain has been running since long ago.
share("lessons", function(kind)
  if kind ~= "new" then return end
  give({ gold = 5000, items = { [92] = 1, [row_of("HeroInfo", 5).Fragment] = 40, [101] = 3, [106] = 3, [107] = 1 } })
  account.role.millInfo.items[E.MillId_Point].holes[1].endTime = now()
end)

local tutorials = {}

-- The levels up to that one are cleared, with the materials that they drop, and the player has that level of his own.
local function grant(level_id, level)
  while level_id ~= 0 do
    local row = row_of("LevelInfo", level_id)
    if clear_level(level_id) then give({ items = first_drop(row.FirstDropSet).items }) end
    level_id = row.PreLevel
  end
  if level > account.role.level then growth.set_level(level) end
end

-- Puts the player at a step, with what it needs, and with all others of its kind done.
function tutorials.begin(step)
  local row = row_of("GameGuideInfo", step)
  local gate = find_row("UnlockSetInfo", row.UnlockID)
  grant(row.Level, math.max(row.LvLimit, config("TOCLevel"))) -- below that level the guide into the adventure is due
  if gate then grant(gate.LevelID, gate.OpenLv) end
  local others = 0
  for other = FIRST_FEATURE_STEP, LAST_STEP do
    if other ~= step then others = others | 1 << other end
  end
  local is_feature = step >= FIRST_FEATURE_STEP
  set_stat("TutorialStage", step)
  set_stat("TutorialStageSpecialCount", 0)
  set_stat("TutorialUnlockInfo", is_feature and others or 0)
  set_stat("PetStage", is_feature and step ~= SECOND_PET_STEP and 1 or 0)
end

command("tutorial", "[STEP]", "tells the step, or has the next login begin with one", function(step)
  if step then tutorials.begin(step) end
  return tostring(stat("TutorialStage"))
end)

return tutorials
