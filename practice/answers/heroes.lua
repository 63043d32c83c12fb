-- The player's heroes.

function ConfigHeroSkillReq(request)
  for _, hero in ipairs(account.heros) do
    if hero.heroId == request.heroId then
      hero.skillData = hero.skillData or {}
      for slot = 1, 5 do hero.skillData["slot" .. slot .. "SkillIndex"] = request["skill" .. slot] end
      return send("ConfigHeroSkillRes", { heroId = hero.heroId, newSkillData = hero.skillData })
    end
  end
  send("ConfigHeroSkillRes", { errorCode = 1 })
end
