-- The player's profile.

function ChangeNameReq(request)
  if #request.new_name < 2 then return deny("ChangeName_Name_Illegal") end
  account.role.name = request.new_name
  send("ChangeNameRes", { new_name = request.new_name })
end
