/*
 * Loads the tutorial steps of the lobby and of battles, and turns step values into the names of
 * their enumerators. The lobby's Load also derives which steps unlock something and the last step
 * before them. The battle's Load leaves out some rows, so it passes them to AddTo's function one
 * by one.
 */
#include "tables/tutorials.h"

#include "engine/text.h"
#include "tables/columns.h"

namespace {

// Out of "... kValues = {eTutorialStep::None, eTutorialStep::ShopSummon, ..., (eTutorialStep)27, ...}]".
template <class Step>
std::string EnumeratorOf(Step step) {
  // Covers the values 0 to 127 only; a step from 128 on would get an empty name.
  const std::string_view names = []<int... kNumbers>(std::integer_sequence<int, kNumbers...>) {
    return EnumeratorNames<Step, Step(kNumbers)...>();
  }
  (std::make_integer_sequence<int, 128>());
  const List<std::string> list = Split(names.substr(names.rfind('{') + 1), ", ");
  const std::string name = size_t(step) < list.size() ? list[size_t(step)] : "";
  // Turns eTutorialStep::ShopSummon into ShopSummon. Without a colon, npos + 1 wraps to 0 and the
  // text stays whole.
  return name.substr(name.rfind(':') + 1);
}

}  // namespace

std::string NameOf(eTutorialStep step) { return EnumeratorOf(step); }
std::string NameOf(eTutorialSpecialStep step) { return EnumeratorOf(step); }

ROW(TutorialLobbyStaticData) {
  COLUMN(m_iId, "ID");
  COLUMN(m_strNote, "Note");
  COLUMN(m_strTitleRes, "Pic", Optional);
  COLUMN(m_strDesc, "Lang", Optional);
  COLUMN(m_iUnlockSetId, "UnlockID", To("UnlockSetStaicData"));
  COLUMN(m_uLvLimit, "LvLimit");
  COLUMN(m_uLevelLimit, "Level", To("LevelStaticData"));
  COLUMN(m_bCanPass, "CanPass");
  COLUMN(m_ListLangKey, "Text#", Numbered(1, 12) | Lang);
}
TABLE(TutorialLobbyStaticDataSingleton, GetUnlockDataList, eLastInitialStep)

void TutorialLobbyStaticDataSingleton::Load() {
  ReadTable("GameGuideInfo", m_mapStaticData);
  for (const TutorialLobbyStaticData& row : m_mapStaticData) {
    if (row.m_iUnlockSetId == 0) continue;
    m_listUnlockStaticData.push_back(&row);
    // Set by the first row that unlocks something: if its id is 9, the last initial step is 8.
    if (lastInitialStep == eTutorialStep::None) lastInitialStep = eTutorialStep(row.m_iId - 1);
  }
}

const List<RowRef<TutorialLobbyStaticData>>& TutorialLobbyStaticDataSingleton::GetUnlockDataList() const {
  return m_listUnlockStaticData;
}

eTutorialStep TutorialLobbyStaticDataSingleton::eLastInitialStep() const { return lastInitialStep; }

ROW(TutorialBattleSataticData) {
  COLUMN(m_uLevelId, "LevelId", To("LevelStaticData"));
  COLUMN(m_uId, "Id");
  COLUMN(m_ePhase, "Id");
  COLUMN(m_strNote, "Note");
  COLUMN(m_uScrollId, "BuffID", To("ScrollStaticData"));
  COLUMN(m_ListDialogType, "Type", Elements | NoZeros);
  MEMBER(m_ListDialogKey);
}
TABLE(TutorialBattleStaticDataSingleton)

void TutorialBattleStaticDataSingleton::Load() {
  const auto add = AddTo(m_mapStaticData, [](TutorialBattleSataticData& row, const Cells& cells) {
    // Texts of "0" are dropped and the rest close up, so types go with the texts that remain:
    // where only Text2 is "0", the second type belongs to Text3.
    for (int tip = 1; tip <= 14; ++tip)
      if (std::string key = cells[NumberedName("Text#", tip)].Text(); key != "0")
        row.m_ListDialogKey.push_back(std::move(key));
    for (size_t tip = 0; tip < std::min(row.m_ListDialogType.size(), row.m_ListDialogKey.size()); ++tip) {
      const std::string& key = row.m_ListDialogKey[tip];
      // For a Dialog the key is the number of a dialogue, for other types a language id.
      if (row.m_ListDialogType[tip] != eTutorialBattleDialogType::Dialog)
        cells.Refer("LangStaticData", key);
      else if (const auto dialogue = ReadNumber<uint32_t>(key))
        cells.Refer("DialogSequenceData", *dialogue);
    }
  });
  ReadCells("TuitionInfo", [&add](const Cells& cells) {
    cells["Id"].Unsigned();
    cells["Note"].Text();
    // A row of level 0 returns true without reaching add, so nothing is stored for it.
    return cells["LevelId"].Unsigned() == 0 || add(cells);
  });
}
