// What is announced before the login. The text comes from the remote announcement file, long bodies from files of their
// own that are fetched when they are first shown.
#pragma once

#include "engine/http.h"
#include "tables/table.h"

struct LoginAnnounceInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiOrder = 0;
  std::string m_sTitle;  // empty: the panel hides it
  std::string m_sStartTime;
  std::string m_sEndTime;
  std::string m_SubTitle = "NoTitle";
  std::string m_FilePath;
  bool m_IsFile = false;          // whether there is a body of its own
  List<std::string> m_lNoteList;  // the body of announcements without a file; no column fills it

  // The body once it is here. The first call asks for it, as does the next one after a failed try was told; until then
  // it is empty.
  std::string m_fileContent() const;
  bool IsFetching() const;

  mutable std::string m_Rcontent;
  mutable Ref<HttpRequest> m_request;
};

class LoginAnnounceInfoStaticDataSingleton
    : public Table<LoginAnnounceInfoStaticDataSingleton, &LoginAnnounceInfoStaticData::m_uiID> {
 public:
  // Throws if the text is no table of announcements.
  static void Check(const std::string& text);
  // An invalid text leaves the previous rows in place.
  void Load();
  const Rows<&LoginAnnounceInfoStaticData::m_uiID>& GetDict() const;
};
