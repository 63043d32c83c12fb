// The commands that the developer console offers.
#pragma once

#include "tables/table.h"

struct GMCodeStaticData {
  std::string m_sNote;
  std::string m_sContent;  // what is sent to the server
  uint32_t m_uInputCount = 0;
  List<std::string> m_sParameterList;  // labels of the inputs
};

class GMCodeStaticDataSingleton : public Singleton<GMCodeStaticDataSingleton> {
 public:
  void Load();
  const List<RowRef<GMCodeStaticData>>& GetHasParaGMDataList() const;
  const List<RowRef<GMCodeStaticData>>& GetNotParaGMDataList() const;

  RowList<GMCodeStaticData> m_rows;
  List<RowRef<GMCodeStaticData>> m_listHasParaStaticData;
  List<RowRef<GMCodeStaticData>> m_listNotParaStaticData;
};
