/*
 * Turns the remote announcement text into rows by id and fetches long bodies over HTTP on demand.
 * Load parses the text twice, first into a throwaway table and then into m_mapStaticData. A body
 * is polled for: calls of m_fileContent both start the request and collect its result, so a caller
 * repeats them while the body is empty. That method is const, hence the mutable cache and request.
 */
#include "tables/login_announcements.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(LoginAnnounceInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiOrder, "ID");
  COLUMN(m_sTitle, "Title", Optional);
  COLUMN(m_sStartTime, "StartTime");
  COLUMN(m_sEndTime, "EndTime");
  COLUMN(m_SubTitle, "SubTitle", Optional);
  COLUMN(m_FilePath, "NoticeAddress", Optional);
  MEMBER(m_IsFile);
  MEMBER(m_lNoteList);
  MEMBER(m_fileContent);
  MEMBER(IsFetching);
}
TABLE(LoginAnnounceInfoStaticDataSingleton)

std::string LoginAnnounceInfoStaticData::m_fileContent() const {
  if (!m_IsFile || !m_Rcontent.empty()) return m_Rcontent;
  if (!m_request) {
    std::string address = GameFacts::Current().StorageUrl();
    // A base "data" and a path "a.txt" give "data/a.txt", whether or not the base ends with a
    // slash.
    if (!address.ends_with('/')) address += '/';
    m_request = HttpGet(address + m_FilePath, {.time_out = 15});
  } else if (m_request->IsDone()) {
    if (m_request->HasSucceeded())
      m_Rcontent = m_request->body;
    else
      DebugOutput::LogError("announcement " + m_FilePath + ": " + m_request->error);
    m_request = nullptr;
  }
  return m_Rcontent;
}

bool LoginAnnounceInfoStaticData::IsFetching() const { return m_request && !m_request->IsDone(); }

static void ReadAnnouncements(const std::string& text, Rows<&LoginAnnounceInfoStaticData::m_uiID>& rows) {
  ReadCellsOf("LoginAnnounceInfo.json", text, AddTo(rows, [](LoginAnnounceInfoStaticData& row, const Cells& cells) {
                row.m_IsFile = cells.Has("NoticeAddress");
              }));
}

// Parses into a local table that is dropped on return; what counts is whether it throws.
void LoginAnnounceInfoStaticDataSingleton::Check(const std::string& text) {
  Rows<&LoginAnnounceInfoStaticData::m_uiID> rows;
  ReadAnnouncements(text, rows);
}

void LoginAnnounceInfoStaticDataSingleton::Load() {
  const std::string text = GameFacts::Current().Announcements();
  // Has to come before the clear: if it throws, the old rows are still there.
  Check(text);
  m_mapStaticData.clear();
  ReadAnnouncements(text, m_mapStaticData);
}

const Rows<&LoginAnnounceInfoStaticData::m_uiID>& LoginAnnounceInfoStaticDataSingleton::GetDict() const {
  return m_mapStaticData;
}
