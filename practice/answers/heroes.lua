-- The player's heroes.

function ConfigHeroSkillReq(request)
  local hero = hero_of(request.heroId)
  if not hero then return deny() end
  for slot = 1, 5 do hero.skillData["slot" .. slot .. "SkillIndex"] = request["skill" .. slot] end
  send("ConfigHeroSkillRes", { heroId = hero.heroId, newSkillData = hero.skillData })
end
