// The story dialogues: lines, sequences of lines, and the choices between sequences.
#pragma once

#include "tables/table.h"

// One line: who stands on the stage, who speaks, what is seen and heard. Ids of pictures, roles and sounds are keys of
// the dialogue effects.
struct DialogStaticData {
  enum class eCurDialogRole { None, Player, RoleLeft, RoleRight };

  std::string m_strID;
  std::string m_strBG;          // empty: as it was
  std::string m_strHandBookBG;  // instead of it when the handbook plays the dialogue again
  std::string m_strBGShake;
  bool m_bHideUI = false;
  std::string m_strRolePlayer, m_strRolePlayerShake;
  std::string m_strRoleLeft, m_strRoleLeftShake;
  std::string m_strRoleRight, m_strRoleRightShake;
  std::string m_strRoleItem, m_strRoleItemShake;
  List<std::string> m_ListRoleItemPrefab;  // three
  eCurDialogRole m_eCurDialogRole{};       // who speaks
  int32_t m_iFontSize = 0;                 // 0 or less: as the text box has it
  float m_fSpeed = 0;                      // characters a second
  std::string m_strContent;                // the text itself
  std::string m_strBGM, m_strVoice, m_strEnv;
  List<std::string> m_ListEffect;
};

struct DialogChoicesData {
  uint32_t m_uiID = 0;
  List<uint32_t> m_ListSequence;    // what follows the first and the second answer
  List<std::string> m_ListContent;  // the answers
};

struct DialogSequenceData {
  uint32_t m_uiID = 0;
  List<std::string> dsdList;  // its lines
  bool isEnd = false;
  uint32_t choiceID = 0;  // offered after the last line of one that doesn't end the dialogue
};

class DialogStaticDataSingleton : public Singleton<DialogStaticDataSingleton> {
 public:
  void Load();
  RowRef<DialogStaticData> GetStaticData_Dialog(const std::string& strid) const;
  RowRef<DialogChoicesData> GetStaticData_Choice(uint32_t uid) const;
  RowRef<DialogSequenceData> GetStaticData_Seqence(uint32_t uid) const;

  Rows<&DialogStaticData::m_strID> m_mapStataicData;
  Rows<&DialogChoicesData::m_uiID> m_mapChoiceStaticData;
  Rows<&DialogSequenceData::m_uiID> m_mapSequenceStaticData;
};
