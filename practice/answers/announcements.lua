-- The billboard and the advertisements, which follow every login.

-- So many days from now, on the server's clock.
function in_days(days) return clock.text(now() + days * DAY) end

local function page(order, title, lines)
  return { type = 1, order = order, tile = title, startTime = in_days(-1), endTime = in_days(7),
           content = table.concat(lines, "\\n") }
end

local function picture(path) return "<quad name=" .. path .. " size=44 width=1 x=0 y=0 />" end

local function advertisement(order, image)
  return { type = 2, order = order, index = tostring(order), imageName = image, strGoto = "0" }
end

-- A list of AnnounceInfo in `account.announcements` takes the place of these.
function announce()
  send("AnnounceNotify", { accounceInfos = account.announcements or {
    page(0, "Welcome", { "All is quiet in the harbour. Whatever happens next will be told here." }),
    page(1, "The practice server", {
      "<size=44><b>Welcome to the practice server</b></size>",
      "",
      "It runs on your own machine, and nobody else plays on it.",
      "Try whatever you like: <color=yellow>./play --fresh</color> begins anew.",
      "",
      "Tab and the arrow keys lead from one button to the next, and Enter presses it.",
    }),
    page(2, "Lantern week", {
      "<size=44><b>Lantern week</b></size>",
      "",
      "Until " .. in_days(7):sub(1, 10) .. " the harbour is lit every evening.",
      "Bring your heroes along, and look out for " .. picture("UI/Items/" .. rows("ItemInfo")[1].Icon .. ".png") .. " treasures.",
    }),
    advertisement(1, "UI/Background/" .. rows("BackgroundInfo")[1].Image),
    advertisement(2, "UI/Background/" .. rows("BackgroundInfo")[2].Image),
  } })
end
on("login", announce)
