// The heroes and cards that the server keeps for a player in a mode, as the modes' screens show them.
#pragma once

#include "engine/live.h"
#include "features/cards/card_lists.h"

class UI_HeroIconShow;
class UI_ScrollButton;
class UI_ScrollSetButton;

// One icon for each slot of the team; those without a hero are hidden.
void ShowTeam(const List<Live<UI_HeroIconShow>>& icons, const List<uint32_t>& heroes);
// Beside its name a deck has the picture of its rarest card, or else of the stand-in. Without either the last one
// stays.
void ShowDeck(UI_ScrollSetButton& button, std::string_view name, const List<uint32_t>& cards,
              RowRef<ScrollStaticData> stand_in = nullptr);
// One row for each card, by cost, with the number of its copies. A click on a row opens the card.
void ShowCards(List<Live<UI_ScrollButton>>& rows, const List<uint32_t>& cards);
