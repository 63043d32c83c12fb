// Every text that the game shows, by its language id.
#pragma once

#include "foundation/game_define.h"
#include "tables/table.h"

struct LangStaticData {
  std::string m_strID;
  std::map<eLangType, std::string> m_mapContent;  // the files hold zhCN alone, which is the text that is shown

  // In the player's language; empty while GameDefine doesn't exist.
  std::string GetContent() const;
};

class LangStaticDataSingleton : public Table<LangStaticDataSingleton, &LangStaticData::m_strID> {
 public:
  void Load();
  // The client's own texts alone, for the screens before the tables are loaded.
  void Preload();
  void LoadLangInfo();
  void LoadLangInfoProtocolError();
  void LoadLangInfoClient();

  // Empty for an unknown id, which is logged.
  std::string GetContent(std::string_view strId) const;
};
