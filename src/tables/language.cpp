/*
 * Gathers the texts of three sheets in one map keyed by language id, and answers lookups in the
 * player's language. Load and Preload both empty the map first, since the readers only add to it.
 */
#include "tables/language.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"

ROW(LangStaticData) {
  COLUMN(m_strID, "ID", Strict);
  MEMBER(GetContent);
}
TABLE(LangStaticDataSingleton, Preload, GetContent)

std::string LangStaticData::GetContent() const {
  const GameDefine* define = GameDefine::Instance();
  if (!define) return {};
  if (const std::string* text = Find(m_mapContent, define->CurLangType)) return *text;
  // Indexed by the language's number, so the order must follow eLangType.
  static const char* const names[] = {"zhCN", "en", "zhTW", "de", "ja"};
  DebugOutput::Log(names[size_t(define->CurLangType)] + std::string(" error"));
  // ReadTexts fills zhCN alone, so with en chosen each lookup logs "en error" and returns the zhCN
  // text.
  return At(m_mapContent, eLangType::zhCN);
}

void LangStaticDataSingleton::Load() {
  // Drops what Preload read; otherwise each client text would be logged as a duplicate when its
  // sheet is read again.
  m_mapStaticData.clear();
  LoadLangInfo();
  LoadLangInfoProtocolError();
  LoadLangInfoClient();
}

void LangStaticDataSingleton::Preload() {
  m_mapStaticData.clear();
  LoadLangInfoClient();
}

static void ReadTexts(const char* file, LangStaticDataSingleton& holder) {
  ReadTable(file, holder.m_mapStaticData, [&](LangStaticData& row, const Cells& cells) {
    row.m_mapContent[eLangType::zhCN] = cells["LangContent_zhCN"].StrictText();
    // All three sheets share one set of ids, so this also reports an id that an earlier sheet has
    // used.
    if (holder.m_mapStaticData.Find(row.m_strID)) DebugOutput::Log(row.m_strID);
  });
}

void LangStaticDataSingleton::LoadLangInfo() { ReadTexts("LangInfo", *this); }
void LangStaticDataSingleton::LoadLangInfoProtocolError() { ReadTexts("LangInfoProtocolError", *this); }
void LangStaticDataSingleton::LoadLangInfoClient() { ReadTexts("LangInfoClient", *this); }

std::string LangStaticDataSingleton::GetContent(std::string_view strId) const {
  if (RowRef<LangStaticData> row = m_mapStaticData.Find(strId)) return row->GetContent();
  DebugOutput::Log("This ID ( " + std::string(strId) + " ) is null in LangInfo or LangInfoProtocolError");
  return {};
}
