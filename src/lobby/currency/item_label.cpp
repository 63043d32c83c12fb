/*
 * Finds the item's table row by its id and fills the picture and the name from it.
 */
#include "lobby/currency/item_label.h"

#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

void ShowItemLabel(uint32_t item, Image* icon, Text* name) {
  auto row = ItemRow(item);
  if (!row) return;
  Ref<Sprite> picture = ItemIcon(row->m_strIcon);
  SetPicture(icon, picture);
  SetShown(icon, bool(picture));
  SetText(name, row->m_strName);
}
