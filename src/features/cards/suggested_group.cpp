/*
 * Measures a suggested group against the player's cards and heroes and draws the result. The
 * constructor does the counting once, so a SuggestedGroup goes stale when the player's cards
 * change and has to be built anew. The widget therefore builds a temporary one at each update and
 * keeps just the table row, which its click handlers pass on to the panel above it.
 */
#include "features/cards/suggested_group.h"

#include "account/account_data.h"
#include "engine/style.h"
#include "features/cards/card_cell.h"
#include "features/cards/suggested_group_panels.h"
#include "features/heroes/look/hero_panel.h"
#include "foundation/language_text.h"
#include "tables/heroes.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/hero_icon_show.h"

constexpr size_t kGroupHeroes = 4;

SuggestedGroup::SuggestedGroup(const SuggestScrollStaticData& row)
    : SuggestedGroup(row.m_ListScroll, row.m_ListHeroIcon) {}

SuggestedGroup::SuggestedGroup(const List<uint32_t>& cardIds, const List<uint32_t>& heroIds)
    : cards(GroupCards(cardIds)) {
  // Must come before the loop, which dereferences the row of each remaining card.
  std::erase_if(cards, [](const auto& entry) { return !CardRow(entry->scrollId); });
  for (const auto& entry : cards) {
    const ScrollStaticData& card = *CardRow(entry->scrollId);
    // Surplus copies don't count. If the group uses 3 and the player has 2, the colour gains 3,
    // ownedCopies and usableCopies gain 2, and 1 copy is missing; with 5 in hand, owned is still
    // 3.
    const uint32_t used = entry->scrollNum, owned = std::min(used, Player().GetScrollCount(card.m_uiID));
    if (size_t(card.m_eColor) < std::size(copiesByColor)) copiesByColor[size_t(card.m_eColor)] += int32_t(used);
    ownedCopies += int32_t(owned);
    // A locked card has already counted towards its colour and ownedCopies but enters neither
    // list, so ownedCopies can exceed usableCopies.
    if (!IsCardUnlocked(card)) continue;
    usableCopies += int32_t(owned);
    if (owned > 0) usable.push_back(CardEntry(card.m_uiID, owned));
    if (owned < used) missing.push_back(CardEntry(card.m_uiID, used - owned));
  }
  for (uint32_t hero : heroIds) {
    if (HeroRow(hero)) heroes.push_back(hero);
    // Counted apart from the row check above, so ownedHeroes and the size of heroes can differ;
    // OwnsAllHeroes tests both.
    if (Player().GetHeroInfoByUID(hero)) ++ownedHeroes;
  }
}

bool SuggestedGroup::OwnsAllHeroes() const { return heroes.size() == kGroupHeroes && ownedHeroes == kGroupHeroes; }

std::string SuggestedGroup::HeroesText() const {
  return Format("<color={0}>{1}</color>/4", OwnsAllHeroes() ? "white" : "red", ownedHeroes);
}

void SuggestedGroup::ShowUsableCopies(Text& count) const {
  constexpr Color complete{1, 1, 1, 1}, incomplete{1, 0.40392157f, 0.26666668f, 1};
  count.SetText(std::to_string(usableCopies));
  count.SetColor(usableCopies == kDeckSize ? complete : incomplete);
}

// Needs at least as many bars as counts, up to the six colours, since both are read with one
// index. A bar shows its colour's share of a full deck.
void SuggestedGroup::ShowCards(Object& original, const List<Live<Text>>& counts, const List<Live<Image>>& bars) const {
  for (size_t color = 0; color < std::min(counts.size(), std::size(copiesByColor)); ++color) {
    SetText(counts[color], Format("x{0}", copiesByColor[color]));
    bars[color]->SetFill(float(copiesByColor[color]) / kDeckSize);
  }
  FillRows<UI_ScrollShow>(original, cards.size(), [&](UI_ScrollShow& cell, size_t i) {
    const auto& card = cards[i];
    cell.UpdateData(card, 0, 0, true);
    // Compares copies alone, so a locked card of which the player has enough is not red.
    const char* color = Player().GetScrollCount(card->scrollId) < card->scrollNum ? "red" : "#FDC34BFF";
    for (auto& text : {cell.countText, cell.txtX}) text->SetColor(Style::ReadColor(color));
  });
}

void UI_ScrollGroup::UpdateData(RowRef<SuggestScrollStaticData> data) {
  curGroupData = data;
  const SuggestedGroup group(*data);
  SetText(textName, LanguageText(data->m_strName));
  SetText(textDesc, LanguageText(data->m_strDesc));

  ShowEach(listHeroIcon, group.heroes, [](auto& icon, uint32_t hero, size_t) {
    icon.Init(hero, Player().GetHeroInfoByUID(hero), HeroIconLook::Catalogue);
  });
  SetText(txtHerosHave, group.HeroesText());
  SetShown(ButtonObj, group.OwnsAllHeroes());

  // Runs over the widgets, not the words, so that slots left over from a longer group are emptied
  // and hidden.
  for (size_t i = 0; i < listTextKeyWord.size(); ++i) {
    const std::string word = i < data->m_ListStrKeyWord.size() ? LanguageText(data->m_ListStrKeyWord[i]) : "";
    SetShown(listObjKeyWord[i], !word.empty());
    SetText(listTextKeyWord[i], word);
  }
  group.ShowUsableCopies(*textHaveCount);
}

void UI_ScrollGroup::OnCheckClick() { object()->FindAbove<SuggestedGroupPanel>()->ShowDetailPart(curGroupData); }

// Takes the icon's position in the list, which must be in range, not a hero's id.
void UI_ScrollGroup::Set(int32_t hero) { OpenHero(listHeroIcon[size_t(hero)]->m_uiHeroID); }

// Has no effect where no team editor panel lies above the entry, as on the scroll screen, or
// before UpdateData has set a group.
void UI_ScrollGroup::SetScrollTeamHero() {
  if (auto panel = object()->FindAbove<UI_ScrollTeamCardGroupPanel>(); panel && curGroupData)
    panel->SetScrollHero(curGroupData->m_ListHeroIcon);
}

MEMBERS(UI_ScrollGroup, Component, textName, textHaveCount, textDesc, txtHerosHave, listHeroIcon, listTextKeyWord,
        listObjKeyWord, ButtonObj, curGroupData, UpdateData, OnCheckClick, Set, SetScrollTeamHero)
