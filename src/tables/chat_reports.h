// How often players can be reported for what they write, and what becomes of those who are.
#pragma once

#include "tables/table.h"

struct ReportForbiddenSpeakStaticData {
  uint32_t TimeCount = 0, ReportCount = 0, ForbiddenTime = 0, MailID = 0;
  uint32_t MaxReport = 0;  // how many players one may report a day
};

class ReportForbiddenSpeakStaticDataSingleton : public Singleton<ReportForbiddenSpeakStaticDataSingleton> {
 public:
  void Load();
  RowRef<ReportForbiddenSpeakStaticData> GetStaticData() const;  // never null

  ReportForbiddenSpeakStaticData item;  // the last row of the file
};
