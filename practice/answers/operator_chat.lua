-- Chat lines that begin with "@@@" are an operator's commands. They get no answer.

local session = require("battle.session")

-- By name: function(the rest of the line). Other families add theirs.
local commands = {}

function commands.pvevictory()
  if session.battle() and session.battle().level then session.decide("win") end
end

function ChatReq(request)
  local name, rest = request.chatContent:match("^@@@(%S+)%s*(.*)")
  if name and commands[name] and account.role.accountType == E.GM then commands[name](rest) end
end

return commands
