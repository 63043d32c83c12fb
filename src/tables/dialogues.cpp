/*
 * Loads the story script as three linked tables and looks up their rows by id. A sequence lists
 * the lines to play and then either ends or names a choice; a choice names the sequence that
 * follows each answer. Most cells go straight into fields, while the speaker, the effects and the
 * sequence data are worked out after the columns of a row are read.
 */
#include "tables/dialogues.h"

#include "engine/text.h"
#include "foundation/debug_output.h"
#include "tables/columns.h"

ROW(DialogStaticData) {
  COLUMN(m_strID, "ID");
  COLUMN(m_strBG, "BG", To("DialogBGStaticData"));
  COLUMN(m_strHandBookBG, "HandBookBG", To("DialogBGStaticData"));
  COLUMN(m_strBGShake, "BGShake", To("DialogShakeStaticData"));
  COLUMN(m_bHideUI, "HideUI");
  // The three roles carry no To here, unlike the item role, because their cells may still end in
  // the speaker's mark. Load refers to them once ReadSpeaker has cut it off.
  COLUMN(m_strRolePlayer, "Player");
  COLUMN(m_strRolePlayerShake, "PlayerShake", To("DialogShakeStaticData"));
  COLUMN(m_strRoleLeft, "Left");
  COLUMN(m_strRoleLeftShake, "LeftShake", To("DialogShakeStaticData"));
  COLUMN(m_strRoleRight, "Right");
  COLUMN(m_strRoleRightShake, "RightShake", To("DialogShakeStaticData"));
  COLUMN(m_strRoleItem, "Item", To("DialogRoleStaticData"));
  COLUMN(m_strRoleItemShake, "ItemShake", To("DialogShakeStaticData"));
  COLUMN(m_ListRoleItemPrefab, "ItemPrefab#", Numbered(1, 3) | To("DialogRoleStaticData"));
  MEMBER(m_eCurDialogRole);
  COLUMN(m_iFontSize, "FontSize");
  COLUMN(m_fSpeed, "Speed");
  COLUMN(m_strContent, "Content");
  COLUMN(m_strBGM, "BGM", To("DialogBGMStaticData"));
  COLUMN(m_strVoice, "Voice", To("DialogSoundStaticData"));
  COLUMN(m_strEnv, "Env", To("DialogSoundStaticData"));
  MEMBER(m_ListEffect);
}
ROW(DialogChoicesData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_ListSequence, "Seq#", Numbered(1, 2) | To("DialogSequenceData"));
  COLUMN(m_ListContent, "Content#", Numbered(1, 2));
}
ROW(DialogSequenceData) {
  COLUMN(m_uiID, "ID");
  MEMBER(dsdList);
  MEMBER(isEnd);
  MEMBER(choiceID);
}
TABLE(DialogStaticDataSingleton, GetStaticData_Dialog, GetStaticData_Choice, GetStaticData_Seqence, m_mapStataicData,
      m_mapChoiceStaticData, m_mapSequenceStaticData)

namespace {

// The first role with the mark behind its id speaks.
void ReadSpeaker(DialogStaticData& row) {
  constexpr std::string_view mark = "_Say";
  using enum DialogStaticData::eCurDialogRole;
  // The order decides who wins: player, left, right. "hero_Say" on the left becomes "hero" with
  // RoleLeft as speaker. Mark one role at most, since a second one would keep the mark in its id.
  // With no mark at all the speaker stays None.
  for (auto [role, speaker] :
       {std::pair(&row.m_strRolePlayer, Player), {&row.m_strRoleLeft, RoleLeft}, {&row.m_strRoleRight, RoleRight}}) {
    if (!role->ends_with(mark)) continue;
    role->resize(role->size() - mark.size());
    row.m_eCurDialogRole = speaker;
    return;
  }
}

// "1001,1002,E" ends the dialogue after two lines, "1001,1002,C7" offers choice 7.
void ReadSequence(DialogSequenceData& row, const Cells& cells) {
  Cell data = cells["Data"];
  std::string text = data.StrictText();
  size_t start = 0;
  // Each piece before a comma is a line id. In "1001,1002,C7" the commas at 4 and 9 give "1001"
  // and "1002", and start ends at 10, leaving "C7" as the close.
  for (size_t end; (end = text.find(',', start)) != std::string::npos; start = end + 1) {
    row.dsdList.push_back(text.substr(start, end - start));
    cells.Refer("DialogStaticData", row.dsdList.back());
  }
  std::string close = text.substr(start);
  row.isEnd = close == "E";
  if (row.isEnd) return;
  // An empty close, as after a trailing comma, must be caught first because substr(1) throws on an
  // empty string. "C7" gives "7" and so choice 7.
  std::optional<uint32_t> choice = close.empty() ? std::nullopt : ReadNumber<uint32_t>(close.substr(1));
  // Fail must not return here, since the next line dereferences the optional without another test.
  if (!choice) data.Fail("ends with neither E nor a choice");
  row.choiceID = *choice;
  cells.Refer("DialogChoicesData", row.choiceID);
}

}  // namespace

void DialogStaticDataSingleton::Load() {
  ReadTable("DialogInfo", m_mapStataicData, [](DialogStaticData& row, const Cells& cells) {
    // Must come before the references below, which need the role ids without the mark.
    ReadSpeaker(row);
    for (const std::string& role : {row.m_strRolePlayer, row.m_strRoleLeft, row.m_strRoleRight})
      cells.Refer("DialogRoleStaticData", role);
    // Missing columns are skipped without leaving a gap: with only numbers 1 and 3 in the file,
    // effect 3 lands at index 1. A column that exists but is empty still adds an empty entry.
    for (int i = 1; i <= 5; ++i)
      if (std::string column = NumberedName("Effect#", i); cells.Has(column))
        row.m_ListEffect.push_back(cells[column].Text());
  });
  // Choices refer to sequences and sequences to choices, so no loading order can have every target
  // read beforehand.
  ReadTable("DialogChoice", m_mapChoiceStaticData);
  DebugOutput::Log("DialogStaticDataSingleton:Load() -> StaticData/DialogSequence -> config.ab");
  ReadTable("DialogSequence", m_mapSequenceStaticData, ReadSequence);
}

RowRef<DialogStaticData> DialogStaticDataSingleton::GetStaticData_Dialog(const std::string& strid) const {
  return m_mapStataicData.Find(strid);
}

RowRef<DialogChoicesData> DialogStaticDataSingleton::GetStaticData_Choice(uint32_t uid) const {
  return m_mapChoiceStaticData.Find(uid);
}

RowRef<DialogSequenceData> DialogStaticDataSingleton::GetStaticData_Seqence(uint32_t uid) const {
  return m_mapSequenceStaticData.Find(uid);
}
