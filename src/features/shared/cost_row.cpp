/*
 * Draws costs and judges them in one pass, so the red figures and the returned verdict rest on the
 * same comparison.
 */
#include "features/shared/cost_row.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "lobby/currency/power_offer.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

bool ShowCost(UI_ItemLobbyShowNew& cell, const ItemData& cost) {
  const uint32_t held = Player().GetItemCount(cost.item_id);
  const bool is_enough = held >= cost.item_count;
  // Only the held part turns red: 3 held of 5 needed reads 3/5 with a red 3.
  cell.Init(cost.item_id, Format("{0}/{1}", is_enough ? std::to_string(held) : InRed(held), cost.item_count), "",
            ItemLobbyShowType::Item, cost.item_count);
  if (!is_enough) cell.ShowAdd();
  return is_enough;
}

bool ShowCosts(List<Live<UI_ItemLobbyShowNew>>& cells, const List<ItemData>& costs) {
  bool is_enough = true;
  // The &= doesn't short-circuit, so later cells are still drawn after one falls short. No costs
  // at all count as enough.
  FillCells(cells, costs.size(), [&](UI_ItemLobbyShowNew& cell, size_t i) { is_enough &= ShowCost(cell, costs[i]); });
  return is_enough;
}

bool ShowGoldCost(Text* text, uint32_t gold) {
  const bool is_enough = Player().RoleInfo->gold >= gold;
  SetText(text, is_enough ? std::to_string(gold) : InRed(gold));
  return is_enough;
}
