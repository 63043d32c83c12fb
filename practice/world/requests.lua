-- Hands each request to the global function that bears its name, and sends what that says.

local host = require("host")

local requests = {}
local answer_names = {}
local current -- the name of the request that is being answered
local quiet = 0

-- To the client that asked; when none did, to those that are logged in.
function send(name, fields)
  if quiet > 0 then return end
  local was_sent, reason = pcall(host.send, name, fields)
  if not was_sent then error(reason, 2) end -- names the caller's line
end

-- Runs `change` and sends nothing meanwhile.
function quietly(change)
  quiet = quiet + 1
  local _ <close> = setmetatable({}, { __close = function() quiet = quiet - 1 end })
  change()
end

-- Names the answer of a request XReq where that isn't XRes.
function answered_by(request_name, answer_name) answer_names[request_name] = answer_name end
answered_by("InvititionFeedbackReq", "InvitationFeedbackRes")

local function answer_to(request_name) return answer_names[request_name] or request_name:gsub("Req$", "Res") end

-- Refuses the request that is being answered. The code is a number or the name of an enumeration's value, by default 1.
function deny(code, fields)
  host.send_refusal(answer_to(assert(current, "no request is being answered")), code or 1, fields or {})
end

-- Returns false when there is no handler, and the seconds after which to ask again where the answer comes late. A refusal
-- that was ordered comes in the place of the handler, and so changes nothing.
function requests.answer(name, request, has_waited)
  local handler = rawget(_G, name)
  if not handler then return false end
  local seconds = not has_waited and require("world.mischief").lateness(name)
  if seconds then return seconds end
  current = name
  local _ <close> = setmetatable({}, { __close = function() current = nil end })
  local code = require("world.mischief").meet(name, answer_to(name))
  if code then deny(code) else handler(request) end
  return true
end

return requests
