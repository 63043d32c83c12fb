-- What the lobby asks for as it opens.

function EquipComposeInfoReq() send("EquipComposeInfoRes", {}) end -- nothing lies in the smithy
function MillInfoReq() send("MillInfoRes", {}) end
