-- Stamina, which comes back with time, and the role's experience. Families change both through pay and give.

local SECONDS_FOR_STAMINA, TALENT_POINT = 300, 76

local growth = {}

local function level_row(level) return row_of("PlayerExpInfo", level, "Lv") end

-- The time of the next point is 0 while the stamina is full.
function growth.change_stamina(change)
  local role = account.role
  role.stamina = role.stamina + change
  if role.stamina >= level_row(role.level).Stamina then
    role.nextStaminaTime = 0
  elseif role.nextStaminaTime == 0 then
    role.nextStaminaTime = now() + SECONDS_FOR_STAMINA
  end
  send("StaminaUpdateNotify", { roleId = role.roleId, stamina = role.stamina, nextStaminaTime = role.nextStaminaTime })
end

-- For whatever comes back one point each `seconds`, up to `most`, with the next point `due` at that time (0: none is).
-- Returns the points that have come, and when the next one is due.
function recovered(held, most, due, seconds)
  if held >= most then return 0, 0 end
  if due == 0 or due > now() + seconds then return 0, now() + seconds end -- the clock may have been set back
  local gained = math.min((now() - due) // seconds + 1, most - held)
  return gained, held + gained < most and due + gained * seconds or 0
end

function recover_stamina()
  local role = account.role
  local gained, due = recovered(role.stamina, level_row(role.level).Stamina, role.nextStaminaTime, SECONDS_FOR_STAMINA)
  if gained == 0 and due == role.nextStaminaTime then return end
  role.nextStaminaTime = due
  growth.change_stamina(gained)
end
on("second", function() recover_stamina() end) -- by name, so that a test can replace it

-- Each level brings its talent points and some stamina. At the highest level the experience stops at the full bar.
function growth.add_experience(gain)
  local role = account.role
  local before, points = role.level, 0
  role.experience = role.experience + gain
  while role.level < config("MaxLevel") and role.experience >= level_row(role.level).Exp do
    role.experience, role.level = role.experience - level_row(role.level).Exp, role.level + 1
    points = points + level_row(role.level).PetPoint
  end
  role.experience = math.min(role.experience, level_row(role.level).Exp)
  local stamina = (role.level - before) * config("StaminaGift")
  send("PlayerExpUpdateNotify", {
    roleId = role.roleId,
    gainExp = gain,
    currentExp = role.experience,
    currentLevel = role.level,
    isLevelUp = role.level > before,
    addStamina = stamina,
    addPetPoints = points > 0 and give({ items = { [TALENT_POINT] = points } }):item_op() or nil,
  })
  if stamina > 0 then growth.change_stamina(stamina) end
  for level = before + 1, role.level do emit("level up", level) end
end

-- For operators. A higher level comes with all that the steps up to it bring.
function growth.set_level(level)
  local role = account.role
  if level > role.level then
    local missing = -role.experience
    for step = role.level, level - 1 do missing = missing + level_row(step).Exp end
    return growth.add_experience(missing)
  end
  role.level, role.experience = level, 0
  send("PlayerExpUpdateNotify", { roleId = role.roleId, gainExp = 0, currentExp = 0, currentLevel = level, isLevelUp = true })
  growth.change_stamina(0) -- it may be full now
end

return growth
