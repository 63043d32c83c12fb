// What the adventure hub and the daily hub share: a grid of tiles, one for each row of a table.
#pragma once

#include "tables/table.h"
#include "ui/fill_rows.h"

// The role level at which a row of the unlock table opens; nothing without such a row.
std::optional<uint32_t> OpenLevelOf(uint32_t unlock_set);
void PlayLobbyMusic();

// Tiles stand in the order of their rows; a row that isn't shown keeps its tile, hidden.
template <class Tile, class Table>
void FillHubTiles(List<Live<Tile>>& tiles, const Table& table) {
  auto rows = ListOf(table);
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->Order; });
  FillCells(tiles, rows.size(), [&](Tile& tile, size_t i) { tile.Init(rows[i]); });
}
