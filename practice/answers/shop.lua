-- The shop.

function EnterShopReq() send("EnterShopRes", { bUpdate = false }) end
