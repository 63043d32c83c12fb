/*
 * Loads profile icons, the parts of random names and the banned words, and offers the lookups and
 * text checks on them. The word list is prepared once in Load, cleaned and sorted, and both the
 * check and the masking rely on that.
 */
#include "tables/names.h"

#include "engine/random.h"
#include "engine/text.h"
#include "tables/columns.h"
#include "tables/text_source.h"

ROW(ProfileIconStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_strResourceID, "ResourceID", Strict);
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_uiType, "Type");
  COLUMN(m_strComeFromShow, "ComeFromShow");
}
TABLE(ProfileIconStaticDataSingleton)

void ProfileIconStaticDataSingleton::Load() {
  ReadTable("ProfileIconInfo", m_mapStaticData, [](ProfileIconStaticData& row, const Cells&) {
    // The table writes "Null" where an icon has no name.
    if (row.m_strName == "Null") row.m_strName.clear();
  });
}

TABLE(RandomNameDataSingleton, GetName, m_ListTitle, m_ListName)

void RandomNameDataSingleton::Load() {
  // Titles and names go to separate lists and are drawn independently: 3 titles and 4 names give
  // 12 combinations.
  ReadCells("RandomNameInfo", [&](const Cells& cells) {
    m_ListTitle.push_back(cells["Title"].Text());
    m_ListName.push_back(cells["Name"].Text());
    return true;
  });
}

std::string RandomNameDataSingleton::GetName() const {
  // With an empty list there is no valid index to draw.
  if (m_ListTitle.empty() || m_ListName.empty()) return "NoName";
  return m_ListTitle[RandomBelow(uint32_t(m_ListTitle.size()))] + m_ListName[RandomBelow(uint32_t(m_ListName.size()))];
}

TABLE(DirtyWordStaticDataSingleton, CheckDirtyWord, ConvertDirtyWord, m_ListStaticData)

void DirtyWordStaticDataSingleton::Load() {
  const std::string path = "StaticData/BanWord.txt";
  std::optional<std::string> text = ReadTableText(path);
  if (!text) throw TableError(path + " isn't there");
  // A text without the separator isn't a list of words, so no word is banned.
  if (text->find("**") == std::string::npos) return;
  m_ListStaticData = Split(*text, "**");
  // A separator at the end or two in a row leave an empty entry, which would be found in every
  // text.
  std::erase(m_ListStaticData, "");
  // Longest first, so that a short word doesn't break up a longer one: with "ab" and "abcd"
  // banned, "abcd" becomes "****" and not "**cd".
  std::ranges::stable_sort(m_ListStaticData, std::greater(), CountCharacters);
}

// Compares exactly, including case, and also finds a banned word inside a longer one.
bool DirtyWordStaticDataSingleton::CheckDirtyWord(std::string_view word) const {
  return std::ranges::any_of(m_ListStaticData,
                             [&](const std::string& banned) { return word.find(banned) != std::string_view::npos; });
}

// Each hit is replaced by as many stars as CountCharacters finds in the banned word.
std::string DirtyWordStaticDataSingleton::ConvertDirtyWord(std::string_view strWord) const {
  std::string text(strWord);
  for (const std::string& banned : m_ListStaticData)
    text = Replace(text, banned, std::string(CountCharacters(banned), '*'));
  return text;
}

RowRef<ProfileIconStaticData> ProfileIconRow(uint32_t id) {
  return ProfileIconStaticDataSingleton::Instance()->GetStaticData(id);
}
