/*
 * Loads two separate tables: the servers as shown for selection, and the addresses and ports for
 * registering and login. The first also keeps a list of its rows for callers that want them in
 * file order.
 */
#include "tables/servers.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"

ROW(ServerSelectStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_uiState, "State");
  MEMBER(m_Suggest);
}
TABLE(ServerSelectStaticDataSingleton, GetShowServerList)

void ServerSelectStaticDataSingleton::Load() {
  ReadTable("ServerSelectInfo", m_mapStaticData, [](ServerSelectStaticData& row, const Cells& cells) {
    try {
      Cell suggest = cells["Suggest"];
      // A null cell leaves the default 0. A TableError is logged and leaves 0 as well, so one bad
      // cell here doesn't stop the load.
      if (!suggest.IsNull()) row.m_Suggest = suggest.Unsigned();
    } catch (const TableError& error) {
      DebugOutput::LogError("ServerSelectInfo Suggest is null :" + std::string(error.what()));
    }
  });
  m_listStaticData = ListOf(m_mapStaticData);
}

const List<RowRef<ServerSelectStaticData>>& ServerSelectStaticDataSingleton::GetShowServerList() const {
  return m_listStaticData;
}

ROW(ServerStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strRegisterIP, "RegisterIP", Strict);
  COLUMN(m_iRegisterPort, "RegisterPort");
  COLUMN(m_strLoginIP, "LoginIP", Strict);
  COLUMN(m_iLoginPort, "LoginPort");
}
TABLE(ServerStaticDataSingleton)

void ServerStaticDataSingleton::Load() { ReadTable("ServerInfo", m_mapStaticData); }
