-- Magic books and their pages. Knowledge is a statistic, and travels only as that.

local fighters = require("battle.fighters")

local KNOWLEDGE = "Magic_Book_Knowledge"
-- A login tells all of them in one frame, which holds 64 kilobytes.
local MOST_BOOKS, MOST_PAGES = 200, 800
local FIGURE_OF_BUFF_TYPE = { "hp", "speed", "critical", "insight" }

local magic = {}

local function book_of(id) return (find(account.books, "unique_id", id)) end
local function page_of(id) return (find(account.pages, "unique_id", id)) end

local function value_row(page, level)
  return (find(rows_with("MagicbookValue", "Rarity", row_of("MagicbookPage", page.page_id).Rarity), "PageLv", level))
end

function magic.has_room(books, pages)
  return #account.books + books <= MOST_BOOKS and #account.pages + pages <= MOST_PAGES
end

-- Gives one book for each id of Magicbookinfo, and tells the client.
function magic.give_books(ids)
  local given = map(ids, function(id)
    return { unique_id = next_id("book"), book_id = id, lock = false, equip_hero_Id = 0, page_id = { page_conf = {} } }
  end)
  table.move(given, 1, #given, #account.books + 1, account.books)
  send("MagicBookInfoNotify", { op_magic = { opType = "Create", magic_info = given } })
end

-- The same for pages. Each has its base buff and one by chance.
function magic.give_pages(ids)
  local dice = chance.new(account.id + #account.pages)
  local given = map(ids, function(id)
    local row = row_of("MagicbookPage", id)
    local attributes = map({ row.BaseBuff, dice:pick(row.RanBuff) }, function(buff)
      return { effectId = buff, value = row_of("MagicbookBuff", buff).Base }
    end)
    return { unique_id = next_id("page"), page_id = id, lock = false, lv = 1, equip_book_id = 0,
             attr = { attrArray = attributes } }
  end)
  table.move(given, 1, #given, #account.pages + 1, account.pages)
  send("MagicBookInfoPageNotify", { page_info = { opType = "Create", magic_info = given } })
end

share("magic books", function(kind)
  if kind == "new" then return end
  magic.give_books({ 8001, 8002, 8003, 8004, 8005, 8006, 8001 })
  magic.give_pages({ 8101, 8102, 8103, 8104, 8105, 8106, 8107, 8108, 8109, 8101 })
  set_stat(KNOWLEDGE, 600)
  give({ items = { [107] = 5, [108] = 2 } })
end)

function LockUnlockMagicBookReq(request)
  local record = (request.is_book and book_of or page_of)(request.unique_id)
  if not record then return deny(request.is_book and "Book_Not_Found" or "Page_Not_Found") end
  record.lock = request.is_lock
  send("LockUnlockMagicBookRes", { is_book = request.is_book, is_lock = record.lock, unique_id = record.unique_id })
end

function EquipMagicBookReq(request)
  local book, hero = book_of(request.unique_id), request.heroId
  if not book then return deny("Book_Not_Found") end
  if hero ~= 0 then
    if not is_open(36) then return deny("Config_Error") end
    if not hero_of(hero) then return deny("Hero_Not_Found") end
    if book.equip_hero_Id ~= 0 then return deny("Already_Equip") end
    local worn = find(account.books, "equip_hero_Id", hero)
    if worn then worn.equip_hero_Id = 0 end
  end
  book.equip_hero_Id = hero
  send("EquipMagicBookRes", { unique_id = book.unique_id, heroId = hero })
end

function InsertBookPageReq(request)
  local book, page = book_of(request.unique_id), page_of(request.page_id)
  if not book then return deny("Book_Not_Found") end
  local row = row_of("Magicbookinfo", book.book_id)
  if request.slot < 0 or request.slot >= row.Slot then return deny("Message_Error") end
  if request.page_id ~= 0 then
    if not page then return deny("Page_Not_Found") end
    if page.equip_book_id ~= 0 then return deny("Page_Already_Insert") end
    if row_of("MagicbookPage", page.page_id).EqGroupID ~= row.GroupID then return deny("Not_Insert_Book") end
  end
  local slots = book.page_id.page_conf
  local left, position = find(slots, "index", request.slot)
  if left then
    page_of(left.page_id).equip_book_id = 0
    table.remove(slots, position)
  end
  if page then
    page.equip_book_id = book.unique_id
    table.insert(slots, { index = request.slot, page_id = page.unique_id })
  end
  send("InsertBookPageRes", { unique_id = book.unique_id, slot = request.slot, page_id = left and left.page_id or 0,
                              cur_page = request.page_id })
end

function MagicBookPageUpLvReq(request)
  local page = page_of(request.unique_id)
  if not page then return deny("Page_Not_Found") end
  local cost = value_row(page, page.lv + 1)
  if not cost or cost.ID ~= request.index then return deny("Config_Not_Found") end
  if stat(KNOWLEDGE) < cost.Exp then return deny("Not_Enough_Knowledge") end
  if not pay({ gold = cost.Gold }) then return deny("Not_Enough_Gold") end
  add_stat(KNOWLEDGE, -cost.Exp)
  page.lv = page.lv + 1
  -- A buff that the page has twice rises once, as the client foretells.
  local raised = {}
  for _, attribute in ipairs(page.attr.attrArray) do
    local rate = raised[attribute.effectId] and 0 or row_of("MagicbookBuff", attribute.effectId).Rate
    attribute.value, raised[attribute.effectId] = attribute.value + rate, true
  end
  send("MagicBookInfoPageNotify", { page_info = { opType = "Update", magic_info = { page } } })
  send("MagicBookPageUpLvRes", { unique_id = page.unique_id, level = page.lv, sub_gold = cost.Gold })
end

-- The row that prices the book or page, or nil and the refusal.
local function decomposition_of(is_book, id)
  local record = (is_book and book_of or page_of)(id)
  if not record then return nil, is_book and "Book_Not_Found" or "Page_Not_Found" end
  if record.lock then return nil, "Already_Lock" end
  if (record.equip_hero_Id or record.equip_book_id) ~= 0 then return nil, "Already_Equip" end
  return is_book and row_of("Magicbookinfo", record.book_id) or value_row(record, record.lv), "Config_Not_Found"
end

function DecomposeMagicBookReq(request)
  local knowledge, seen = 0, {}
  for position, id in ipairs(request.unique_id) do
    local row, refusal = decomposition_of(request.is_book, id)
    if not row then return deny(refusal) end
    if seen[id] or row.ID ~= request.index[position] then return deny("Message_Error") end
    knowledge, seen[id] = knowledge + row.ChangeExp, true
  end
  for _, id in ipairs(request.unique_id) do
    remove(request.is_book and account.books or account.pages, "unique_id", id)
  end
  for _, page in ipairs(request.is_book and account.pages or {}) do
    if seen[page.equip_book_id] then page.equip_book_id = 0 end
  end
  add_stat(KNOWLEDGE, knowledge)
  send("DecomposeMagicBookRes", { is_book = request.is_book, unique_id = request.unique_id })
end

function DecomposeMagicItemReq(request)
  local knowledge, price = 0, sum_of()
  for _, item in ipairs(request.items) do
    local row = find_row("MaitemValue", item.itemId)
    if not row then return deny("Config_Not_Found") end
    knowledge, price = knowledge + row.ChangeExp * item.itemNum, sum_of(price, { items = { [item.itemId] = item.itemNum } })
  end
  local paid = pay(price)
  if not paid then return deny("Item_Not_Found") end
  add_stat(KNOWLEDGE, knowledge)
  send("DecomposeMagicItemRes", { items = paid:item_op() })
end

local function add_buff(figures, id, value)
  local buff = row_of("MagicbookBuff", id)
  if buff.SkillId == 0 then
    local figure = FIGURE_OF_BUFF_TYPE[buff.BuffType]
    figures[figure] = figures[figure] + (value or buff.Base)
  elseif not contains(figures.passives, buff.SkillId) then
    table.insert(figures.passives, buff.SkillId)
  end
end

fighters.on_figures(function(figures, hero, owner)
  local book = owner and find(owner.books, "equip_hero_Id", hero.heroId)
  if not book then return end
  add_buff(figures, row_of("Magicbookinfo", book.book_id).Skill)
  for _, slot in ipairs(book.page_id.page_conf) do
    for _, attribute in ipairs(page_of(slot.page_id).attr.attrArray) do
      add_buff(figures, attribute.effectId, attribute.value)
    end
  end
end)

command("book", "ID", "gives the magic book or page with that id of its table", function(id)
  (find_row("Magicbookinfo", id) and magic.give_books or magic.give_pages)({ id })
end)

return magic
