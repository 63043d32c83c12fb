-- The seasons of the ladder. Each lasts a month, and its end pays by rank; the score goes on.

local mail = require("answers.mail")
local ranked = require("answers.pvp.ranked")

local GATE = 24 -- UnlockSetInfo

local function month() return clock.date().year * 12 + clock.date().month end

share("ladder seasons", function() books("ladder").season = month() end)

on("day", function()
  local kept = books("ladder")
  local last = kept.season
  kept.season = month()
  if kept.season <= last or not is_open(GATE) or stat("Season_Score") == 0 then return end
  mail.send({ type = "Season_Mail", title = "MailSeason_Title", content = "MailSeason",
              goods = goods_in(row_of("AwardNewInfo", ranked.tier().Rank, "Rank"), "Item#", "ItemNum#") })
end)
