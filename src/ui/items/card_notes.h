// The boxes beside a scroll card or a skill that explain its terms: the states that it gives, its bonus condition and
// its true damage.
#pragma once

#include "engine/component.h"
#include "foundation/lobby_types.h"
#include "foundation/skill_types.h"

class Text;

class CardNotes : public Component {
 public:
  void ShowGameInfo(eGameInfo info);

  List<Live<Object>> m_ListStateContainer;
  List<Live<Text>> m_ListTextStateTitle, m_ListTextState;
  Live<Object> m_ConditionContainer, m_GameInfoContainer;
  Live<Text> m_TextConditionTitle, m_TextCondition, m_TextGameInfoTitle, m_TextGameInfo;

 protected:
  // The language ids of a state's box.
  struct StateIds {
    std::string title, text;
  };
  static StateIds IdsOf(eStateType state);
  void ShowStateBox(size_t index, std::string_view title, std::string_view text);
  void ShowConditionBox(std::string_view title, std::string_view text);
};
