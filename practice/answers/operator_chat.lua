-- Chat lines that begin with "@@@" are an operator's commands. They get no answer and never appear as chat.

local chat = require("answers.chat")
local session = require("battle.session")

-- By name: function(the rest of the line). Other families add theirs.
local commands = {}

function commands.pvevictory()
  if session.battle() and session.battle().level then session.decide("win") end
end

function ChatReq(request)
  if not request.chatContent:find("^@@@") then return chat.say(request) end
  local name, rest = request.chatContent:match("^@@@(%S+)%s*(.*)")
  if name and commands[name] and account.role.accountType == E.GM then commands[name](rest) end
end

return commands
