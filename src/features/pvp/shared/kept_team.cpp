/*
 * Small fillers for team, deck and card widgets: each takes plain ids, looks them up or groups
 * them, and writes the result into the widgets it is given, keeping no state.
 */
#include "features/pvp/shared/kept_team.h"

#include "features/cards/deck_rows.h"
#include "features/heroes/hero_lookups.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/hero_icon_show.h"

void ShowTeam(const List<Live<UI_HeroIconShow>>& icons, const List<uint32_t>& heroes) {
  for (size_t i = 0; i < icons.size(); ++i) {
    // Slots beyond the list and ids without a table row are hidden alike: five icons and three
    // known heroes leave two hidden.
    const bool has_hero = i < heroes.size() && HeroRow(heroes[i]);
    SetShown(icons[i], has_hero);
    if (has_hero) icons[i]->Init(heroes[i], nullptr, HeroIconLook::Plain);
  }
}

void ShowDeck(UI_ScrollSetButton& button, std::string_view name, const List<uint32_t>& cards,
              RowRef<ScrollStaticData> stand_in) {
  SetText(button.buttonText, name);
  if (auto rarest = RarestCard(cards)) stand_in = rarest;
  if (stand_in) ShowDeckArt(button.imageContainer, stand_in);
}

void ShowCards(List<Live<UI_ScrollButton>>& rows, const List<uint32_t>& cards) {
  // Copies are merged before sorting, so rows count different cards.
  CardEntries entries = GroupCards(cards);
  SortCards(entries, CardOrder::CostAndColor);
  FillCells(rows, entries.size(),
            [&](UI_ScrollButton& row, size_t i) { row.UpdateScroll(entries[i]->scrollId, entries[i]->scrollNum); });
}
