// The game servers that a player can choose.
#pragma once

#include "tables/table.h"

// One entry of the selection list; it holds no address, those are in ServerStaticData.
struct ServerSelectStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  uint32_t m_uiState = 0;
  uint32_t m_Suggest = 0;  // not 0: recommended
};

class ServerSelectStaticDataSingleton : public Table<ServerSelectStaticDataSingleton, &ServerSelectStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<ServerSelectStaticData>>& GetShowServerList() const;

  // Points into the table's own rows, so it has to be built after they are read.
  List<RowRef<ServerSelectStaticData>> m_listStaticData;  // in file order
};

// Two endpoints for each server, each a text with its own port.
struct ServerStaticData {
  uint32_t m_uiID = 0;
  std::string m_strRegisterIP;
  int32_t m_iRegisterPort = 0;
  std::string m_strLoginIP;
  int32_t m_iLoginPort = 0;
};

class ServerStaticDataSingleton : public Table<ServerStaticDataSingleton, &ServerStaticData::m_uiID> {
 public:
  void Load();
};
