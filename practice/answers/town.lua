-- What the lobby asks for as it opens.

function EquipComposeInfoReq() send("EquipComposeInfoRes", {}) end -- nothing lies in the smithy
function MillInfoReq() send("MillInfoRes", {}) end

function FriendStateChangeReq() end -- only friends hear of it
