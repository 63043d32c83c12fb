/*
 * Draws the pieces that the book panels share: the sort control, a book's slots and the rows of
 * summed attributes and skills. MagicBookDetailPanel gets a book or page by id from MagicBookMgr,
 * passes the slots to their cells and the sums to MagicSumRows, which hands each shown sum to a
 * MagicSkillCell. Choosing a slot goes the other way, up to the panel above. The sort control
 * stores the new order before it raises m_change, so listeners can read order() at once.
 */
#include "features/growth/magicbook/magic_widgets.h"

#include "engine/drop_down.h"
#include "engine/sprite.h"
#include "features/growth/magicbook/page_panel.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/items/magic_pictures.h"
#include "ui/text/text_helpers.h"

namespace {

constexpr uint32_t kGridColumns = 4, kSmallestGrid = 28;

// One character a line.
std::string WrittenDownwards(std::string_view name) {
  std::string lines;
  for (char byte : name) {
    // In UTF-8 each byte after a character's first has the form 10xxxxxx, so a line break put only
    // before the other bytes never splits a character.
    const bool continues_character = (byte & 0xc0) == 0x80;
    if (!lines.empty() && !continues_character) lines += '\n';
    lines += byte;
  }
  return lines;
}

}  // namespace

uint32_t MagicGridSize(size_t entries) {
  // Rounds up to full rows of four: 29 entries give (29 + 3) / 4 * 4 = 32, while 0 to 28 give 28.
  return std::max(kSmallestGrid, (uint32_t(entries) + kGridColumns - 1) / kGridColumns * kGridColumns);
}

void MagicFilterPanel::Init(List<std::string> names) { m_Filters->SetOptions(std::move(names)); }

void MagicFilterPanel::HandleChooseIndex(int index) {
  // The place in the list is the key itself, so Init needs the names in the order that the sorting
  // expects.
  m_order.key = index;
  m_change();
}

void MagicFilterPanel::HandleUpdateOrder() {
  m_order.isDown = !m_order.isDown;
  SetShown(m_DownBtn, m_order.isDown);
  SetShown(m_UpBtn, !m_order.isDown);
  m_change();
}

void MagicSkillCell::SetSkill(const MagicAttrInfo& sum) {
  SetText(title, sum.cfg()->m_BuffName);
  SetText(m_SkillText, sum.ValueText());
}

void MagicSkillCell::SetAttr(const MagicAttrInfo& sum, bool isMax) {
  const MagicPageBuffCfg& buff = *sum.cfg();
  // A skill fills only m_SkillText, with its rate in colour, and leaves the other fields as they
  // are.
  if (!sum.isAttr) {
    const char* id = buff.m_ValueType == MagicBuffValueTypeEnum::Value ? "ClientLang_92" : "ClientLang_93";
    const std::string rate = HtmlColor::GetColor(std::to_string(buff.m_Rate), "AEF534FF", 30);
    return SetText(m_SkillText, LanguageText(id, buff.m_BuffName, rate));
  }
  SetSkill(sum);
  // The next level is taken to add m_Rate: 12 with a rate of 3 shows +15, with the unit if there
  // is one.
  SetText(curNextText, isMax ? "" : sum.ValueText(buff.m_Rate));
  SetShown(arrowImage, !isMax);
}

void MagicSumRows::Fill(const MagicSums& sums, const std::function<void(MagicSkillCell&, const MagicAttrInfo&)>& fill) {
  for (size_t row = 0; row < attrVs.size(); ++row) {
    // Rows are tied to types, row 0 to type 1, so a type without a sum has its row hidden. If two
    // sums share a type, the first is shown.
    auto sum = std::ranges::find(sums.sumAttrs, int32_t(row) + 1, &MagicAttrInfo::attrType);
    SetShown(attrVs[row], sum != sums.sumAttrs.end());
    if (sum != sums.sumAttrs.end()) fill(*attrVs[row], *sum);
  }
  ShowFirst(skills, sums.sumSkills.size());
  for (size_t row = 0; row < std::min(skills.size(), sums.sumSkills.size()); ++row)
    fill(*skills[row], sums.sumSkills[row]);
  SetShown(noneSkill, sums.sumAttrs.empty() && sums.sumSkills.empty());
}

void MagicSumRows::Show(const MagicSums& sums) { Fill(sums, &MagicSkillCell::SetSkill); }

void MagicSumRows::ShowWithNextLevel(const MagicSums& sums, bool isMax) {
  Fill(sums, [isMax](MagicSkillCell& row, const MagicAttrInfo& sum) { row.SetAttr(sum, isMax); });
  // This has to follow Fill, which shows the skill rows again.
  if (isMax) ShowFirst(skills, 0);
}

void MagicBookSlotCell::RefreshCell(int32_t pageID, bool isLock, int32_t index) {
  m_IsLock = isLock;
  chooseIndex = index;
  // Exactly one of the three is shown, and a lock wins over a page.
  SetShown(m_Lock, isLock);
  SetShown(m_NoSlot, !isLock && pageID == 0);
  SetShown(m_Page, !isLock && pageID != 0);
  auto page = MagicBookMgr::Instance()->GetPageInfoByGlobalID(pageID);
  auto row = page ? page->cfg() : nullptr;
  SetText(m_PageText, row ? WrittenDownwards(row->m_PageName) : "");
  SetPicture(m_QualityImage, MagicQualityPicture("icon_bookpage_", row ? row->m_Quality : 1));
}

void MagicBookSlotCell::ChooseImage(bool isActive) { SetShown(chooseImage, isActive); }

void MagicBookSlotCell::ChooseIndex() {
  // On a locked slot, or outside a MagicBookUpdatePagePanel, this does nothing.
  if (auto panel = object()->FindAbove<MagicBookUpdatePagePanel>(); panel && !m_IsLock) panel->ChooseSlot(chooseIndex);
}

void MagicBookDetailPanel::RefreshByBook(int32_t globalID) {
  auto book = MagicBookMgr::Instance()->GetBookInfoByGlobalID(globalID);
  // m_Slot is the number of open slots: with 3, cells 0 to 2 are open and 3 to 5 are locked.
  const int32_t open = book && book->cfg() ? book->cfg()->m_Slot : 0;
  for (size_t i = 0; i < slots.size(); ++i)
    slots[i]->RefreshCell(book ? book->m_Slots.at(i) : 0, int32_t(i) >= open, int32_t(i));
  book ? vertSkill->Show(book->Sums()) : Lock();
}

void MagicBookDetailPanel::RefreshPageAttr(int32_t globalID) {
  // For a page that isn't owned, the sums shown before stay.
  if (auto page = MagicBookMgr::Instance()->GetPageInfoByGlobalID(globalID)) vertSkill->Show(page->Sums());
}

void MagicBookDetailPanel::RefreshSlot(int32_t index) {
  // An index that no cell has, such as -1, clears every mark.
  for (size_t i = 0; i < slots.size(); ++i) slots[i]->ChooseImage(int32_t(i) == index);
}

// Empty sums hide every row and show noneSkill instead.
void MagicBookDetailPanel::Lock() { vertSkill->Show({}); }

MEMBERS(MagicFilterPanel, Component, Init, HandleChooseIndex, HandleUpdateOrder, m_Filters, m_DownBtn, m_UpBtn,
        m_change)
MEMBERS(MagicSkillCell, Component, title, m_SkillText, curNextText, arrowImage, SetSkill)
MEMBERS(MagicSumRows, Component, attrVs, skills, noneSkill)
MEMBERS(MagicBookSlotCell, Component, RefreshCell, ChooseImage, ChooseIndex, m_IsLock, chooseIndex, m_Lock, m_NoSlot,
        m_Page, chooseImage, m_PageText, m_QualityImage)
MEMBERS(MagicBookDetailPanel, Component, RefreshByBook, RefreshPageAttr, RefreshSlot, Lock, slots, vertSkill)
