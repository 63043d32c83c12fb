-- The mail box. Other families post with require("answers.mail").send.

local mail = {}

local CURRENCY_SLOTS = { { "diamond", E.Type_Diamond }, { "gold", E.Type_Gold }, { "dust", E.Type_Dust } }

local function slots_of(goods)
  local all, slots = sum_of(goods), {}
  local function add(kind, first, second) slots[#slots + 1] = { type = E[kind], arg1 = first, arg2 = second } end
  for _, known in ipairs(CURRENCY_SLOTS) do
    if all[known[1]] > 0 then add("Currency_Mail", known[2], all[known[1]]) end
  end
  for id, count in sorted_pairs(all.items) do add("Item_Mail", id, count) end
  for id, count in sorted_pairs(all.cards) do
    for _ = 1, count do add("Scroll_Mail", id, 1) end
  end
  if all.stamina > 0 then add("Stamina_Mail", all.stamina, 0) end
  for _, id in ipairs(all.icons) do add("Icon_Mail", id, 1) end
  assert(all.ticket + all.exp + #all.heroes == 0, "a mail can't carry tickets, experience or heroes")
  return slots
end

local GOODS_OF_SLOT = {
  [E.Currency_Mail] = function(slot) return currency(slot.arg1, slot.arg2) end,
  [E.Item_Mail] = function(slot) return { items = { [slot.arg1] = slot.arg2 } } end,
  [E.Scroll_Mail] = function(slot) return { cards = { [slot.arg1] = 1 } } end,
  [E.Stamina_Mail] = function(slot) return { stamina = slot.arg1 } end,
  [E.Icon_Mail] = function(slot) return { icons = { slot.arg1 } } end,
}

-- letter = { title, content, goods, type, age }. By default it is a Custom_Mail, whose title and content are the texts
-- themselves; those of a System_Mail or Season_Mail are language ids. `age` is in seconds.
function mail.send(letter)
  local record = {
    mailId = account.id << 20 | next_id("mail"), -- the client's read marks go by the id alone
    mailType = E[letter.type or "Custom_Mail"], title = letter.title, content = letter.content,
    createTime = now() - (letter.age or 0), attachment = letter.goods and { slots = slots_of(letter.goods) },
  }
  table.insert(account.mails, record)
  send("NewMailNotify", { roleId = account.role.roleId, newMailInfo = record })
  return record
end

local function has_goods(record) return record.attachment and not record.isGetAttachment end

function GetMailAttachmentReq(request)
  local record = find(account.mails, "mailId", request.mailId)
  if not record or not has_goods(record) then return deny("GetMailAttachment_Invalid_Mail_Id_Error", request) end
  record.isGetAttachment = true
  local got = give(sum_of(table.unpack(map(record.attachment.slots, function(slot) return GOODS_OF_SLOT[slot.type](slot) end))))
  send("GetMailAttachmentRes", { mailId = record.mailId, addGold = got.gold, addDiamond = got.diamond, addDust = got.dust,
                                 addItems = got:item_op(), addScrolls = got:card_op(), addStamina = got.stamina,
                                 unlockIcon = got.icons })
end

function GetAllCurrencyMailReq() deny("No_Currency_Mail_Error") end

-- All or none.
local function delete(ids)
  for _, id in ipairs(ids) do
    local record = find(account.mails, "mailId", id)
    if record and has_goods(record) then return false end
  end
  for _, id in ipairs(ids) do remove(account.mails, "mailId", id) end
  return true
end

function DelMailReq(request)
  if not delete({ request.mailId }) then return deny() end
  send("DelMailRes", request)
end

function DelMailExReq(request)
  if not delete(request.mailIds) then return deny() end
  send("DelMailExRes", request)
end

-- The client drops expired mails by itself.
on("second", function()
  account.mails = filter(account.mails, function(record) return record.createTime + config("MailMaxKeep") >= now() end)
end)

local FRAME = 103

share("mail", function(kind)
  mail.send({ type = "System_Mail", title = "MailWelcome_Title", content = "MailWelcome", age = kind == "new" and 0 or 3 * DAY,
              goods = { diamond = 100, items = { [92] = 5 } } })
  if kind == "new" then return end
  mail.send({ type = "System_Mail", title = "MailTides_Title", content = "MailTides", age = HOUR })
  mail.send({ title = "Sorry for the wait", age = DAY,
              content = "The lamps went out for an hour last night, and it took us a while to find the matches.\n"
                .. "Please accept these with our apologies.",
              goods = { gold = 2000, dust = 50, cards = { [playable_cards()[1].ID] = 1 }, stamina = 20, icons = { FRAME } } })
  mail.send({ title = "Left at the inn", content = "The innkeeper has kept this for you for a month, and wants the shelf back.",
              age = config("MailMaxKeep") - 5 * HOUR, goods = { items = { [110] = 10 } } })
  mail.send({ type = "Season_Mail", title = "MailSeason_Title", content = "MailSeason", age = 8 * DAY, goods = { diamond = 60 } })
  mail.send({ type = "Season_Mail", title = "MailSeasonRules_Title", content = "MailSeasonRules", age = 7 * DAY })
end)

command("mail", "[DIAMONDS]", "posts a mail, with or without diamonds", function(diamonds)
  mail.send({ title = "From the operator", content = "This came by the terminal.", goods = diamonds and { diamond = diamonds } })
end)

return mail
