// What something costs, held against what the player has. Each operation returns whether the player has enough.
//
//   const bool can_pay = ShowCosts(itemList, set->m_lItemDataList) & ShowGoldCost(goldText, set->m_uiGold);
#pragma once

#include "engine/list.h"
#include "engine/live.h"
#include "tables/item_data.h"

class Text;
class UI_ItemLobbyShowNew;

// "held/needed". A short count is red, and a click on its cell leads to the item's sources.
bool ShowCost(UI_ItemLobbyShowNew& cell, const ItemData& cost);
// The template has at least one <item> in the list; further cells are copies of it, and surplus ones are hidden.
bool ShowCosts(List<Live<UI_ItemLobbyShowNew>>& cells, const List<ItemData>& costs);
bool ShowGoldCost(Text* text, uint32_t gold);
