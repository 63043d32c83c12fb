/*
 * Reads the rules for reports into one record instead of a map. Each row overwrites the same item,
 * and GetStaticData hands out its address, so before Load the caller sees zeros, not null.
 */
#include "tables/chat_reports.h"

#include "tables/columns.h"

ROW(ReportForbiddenSpeakStaticData) {
  COLUMN(TimeCount, "TimeCount");
  COLUMN(ReportCount, "ReportCount");
  COLUMN(ForbiddenTime, "ForbiddenTime");
  COLUMN(MailID, "MailID", To("MailAwardInfoStaticData"));
  COLUMN(MaxReport, "MaxReport");
}
TABLE(ReportForbiddenSpeakStaticDataSingleton, GetStaticData)

void ReportForbiddenSpeakStaticDataSingleton::Load() {
  ReadCells("ReportForbiddenSpeak", [this](const Cells& cells) {
    cells.Fill(item);
    return true;
  });
}
RowRef<ReportForbiddenSpeakStaticData> ReportForbiddenSpeakStaticDataSingleton::GetStaticData() const { return &item; }
