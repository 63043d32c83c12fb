-- Hero titles. Requests name a title's unique id, and the titles change only through their notification.

local fighters = require("battle.fighters")

local FIRST_UNIQUE_ID, AWAKENED = 5000, 3
local COLUMNS = { "Hp", "Speed", "Critical", "Insight" } -- by effect_id
local FIGURES = { "hp", "speed", "critical", "insight" }
local NOT_FOUND, NOT_ALLOWED = 1, 2

local titles = {}

local function title_of(unique_id) return (find(account.title_info, "unique_id", unique_id)) end
local function rerolls() return books("titles") end
local function tell(operation, changed) send("UpdateTitleInfoNtf", { opType = operation, title_info = changed }) end

-- One value for each attribute of the row; `choose` gets its maximum.
local function values_of(row, choose)
  local values = {}
  for effect, column in ipairs(COLUMNS) do
    if row[column] > 0 then values[#values + 1] = { effect_id = effect, value = choose(row[column]) } end
  end
  return values
end

function titles.is_owned(id) return find(account.title_info, "title_id", id) ~= nil end

-- A new title has a third of its maximums.
function titles.give(id)
  local values = values_of(row_of("TitleInfo", id), function(most) return (most + 2) // 3 end)
  local title = { unique_id = FIRST_UNIQUE_ID + next_id("title"), title_id = id, hero_id = 0, attrs = { attrs = values } }
  table.insert(account.title_info, title)
  tell("Create", { title })
end

share("titles", function(kind)
  if kind == "new" then return end
  for _, id in ipairs({ 1, 2, 3, 5, 6 }) do titles.give(id) end
  give({ items = times(item_set(row_of("TitleInfo", 1).RandomItemSet), 5).items })
end)

local function may_wear(hero, row)
  if row.EquipAwaken ~= 0 and hero.awakenInfo ~= AWAKENED then return false end
  local facts = row_of("HeroInfo", hero.heroId)
  local decides = { facts.Color, facts.ClassType, facts.Sex, facts.Rarity, facts.ID }
  return row.EquipType == 0 or contains(row.EquipID, decides[row.EquipType])
end

function WearTitleReq(request)
  local title, hero = title_of(request.title_id), hero_of(request.hero_id)
  if not title or not hero and request.hero_id ~= 0 then return deny(NOT_FOUND) end
  if hero and (title.hero_id ~= 0 or not may_wear(hero, row_of("TitleInfo", title.title_id))) then return deny(NOT_ALLOWED) end
  local replaced = hero and find(account.title_info, "hero_id", hero.heroId)
  if replaced then replaced.hero_id = 0 end
  title.hero_id = request.hero_id
  tell("Update", { title, replaced })
  send("WearTitleRes", {})
end

function PuritfTitleReq(request)
  local title = title_of(request.title_id)
  if not title then return deny(NOT_FOUND) end
  local row = row_of("TitleInfo", title.title_id)
  local paid = pay(item_set(row.RandomItemSet))
  if not paid then return deny(NOT_ALLOWED) end
  local values = values_of(row, function(most) return chance:int(1, most) end)
  rerolls().pending = { title = title.unique_id, values = values }
  send("PuritfTitleRes", { attrs = values, sub_gold = paid.gold, sub_dust = paid.dust, sub_diamond = paid.diamond,
                           sub_items = paid:item_op() })
end

function SavePuritfReq(request)
  local title, pending = title_of(request.title_id), rerolls().pending
  if not title then return deny(NOT_FOUND) end
  if not pending or pending.title ~= title.unique_id then return deny(NOT_ALLOWED) end
  title.attrs, rerolls().pending = { attrs = pending.values }, nil
  tell("Update", { title })
  send("SavePuritfRes", {})
end

fighters.on_figures(function(figures, hero, owner)
  local title = owner and find(owner.title_info, "hero_id", hero.heroId)
  if not title then return end
  local skill = row_of("TitleInfo", title.title_id).Skill
  figures.title = { title_id = title.title_id, skill_id = skill, attrs = copy(title.attrs.attrs) }
  for _, attribute in ipairs(title.attrs.attrs) do
    local figure = FIGURES[attribute.effect_id]
    figures[figure] = figures[figure] + attribute.value
  end
  if skill ~= 0 and not contains(figures.passives, skill) then table.insert(figures.passives, skill) end
end)

return titles
