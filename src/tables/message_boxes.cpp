/*
 * Maps the columns of MessageBoxInfo to rows and loads them; m_uiCloseIcon has no column and stays
 * 0.
 */
#include "tables/message_boxes.h"

#include "tables/columns.h"

ROW(MessageBoxStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strTitle, "Title", Strict | Lang);
  COLUMN(m_strContent, "Content", Strict | Lang);
  COLUMN(m_eOptionType, "OptionType");
  MEMBER(m_uiCloseIcon);
}
TABLE(MessageBoxStaticDataSingleton)

void MessageBoxStaticDataSingleton::Load() { ReadTable("MessageBoxInfo", m_mapStaticData); }
