/*
 * Loads the mails and gathers the numbered item columns of each row into one list of attachments.
 */
#include "tables/mail_awards.h"

#include "tables/columns.h"

using MailItem = MailAwardInfoStaticData::MailItem;
using MailItemType = MailAwardInfoStaticData::ItemType;

ROW(MailAwardInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strMailTitle, "MailTitle", Strict | Lang);
  COLUMN(m_strMailCountent, "MailContent", Strict | Lang);
  MEMBER(m_uiMailItemList);
}
MEMBERS(MailItem, void, m_eItemType, m_uiItemID, m_uiItemCount)
TABLE(MailAwardInfoStaticDataSingleton)

void MailAwardInfoStaticDataSingleton::Load() {
  ReadTable("MailAwardInfo", m_mapStaticData, [](MailAwardInfoStaticData& row, const Cells& cells) {
    // Counts from 1 and ends at the first number without an ID: with 1, 2 and 4 filled, the fourth
    // is left out.
    for (int n = 1; cells.Has(NumberedName("Item#ID", n)); ++n)
      row.m_uiMailItemList.push_back({MailItemType(cells[NumberedName("Item#Type", n)].Signed()),
                                      cells[NumberedName("Item#ID", n)].Unsigned(),
                                      cells[NumberedName("Item#Num", n)].Unsigned()});
  });
}
