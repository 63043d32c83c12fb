/*
 * Fills the explanation boxes and chooses the language ids for a state's title and text. The
 * protected methods are building blocks for derived classes: they show and fill a box but don't
 * hide one, so boxes left from an earlier card have to be hidden elsewhere. ShowGameInfo is the
 * one that also hides its box.
 */
#include "ui/items/card_notes.h"

#include "foundation/language_text.h"
#include "ui/fill.h"

CardNotes::StateIds CardNotes::IdsOf(eStateType state) {
  // The order must follow the values of eStateType from 1 on, as the position alone links a name
  // to its state.
  constexpr const char* kNames[] = {"Freeze",        "Poison",        "Assist",       "Confuse",      "Confine",
                                    "Silence",       "Armor",         "Divine",       "Immortal",     "Blow",
                                    "Taunt",         "Counter",       "ActionAgain",  "Charge",       "Invisible",
                                    "MagicPower",    "Rush",          "ImmuneDamage", "ImmunePoison", "ImmuneFrozen",
                                    "ImmuneSilence", "ImmuneConfine", "SelfDamage"};
  // State 2 gives index 1, hence "PoisonTitle" and "Poison". State 0 wraps to a huge index and,
  // like state 24, gets numbered ids such as "SkillTips24".
  size_t index = size_t(state) - 1;
  if (index < std::size(kNames)) return {std::string(kNames[index]) + "Title", kNames[index]};
  std::string number = std::to_string(int(state));
  return {"SkillTipsTitle" + number, "SkillTips" + number};
}

void CardNotes::ShowStateBox(size_t index, std::string_view title, std::string_view text) {
  // States beyond the last box are dropped. The title and text lists must be at least as long as
  // the container list, since only the latter is checked.
  if (index >= m_ListStateContainer.size()) return;
  SetShown(m_ListStateContainer[index], true);
  SetText(m_ListTextStateTitle[index], title);
  SetText(m_ListTextState[index], text);
}

void CardNotes::ShowConditionBox(std::string_view title, std::string_view text) {
  SetShown(m_ConditionContainer, true);
  SetText(m_TextConditionTitle, title);
  SetText(m_TextCondition, text);
}

void CardNotes::ShowGameInfo(eGameInfo info) {
  SetShown(m_GameInfoContainer, info != eGameInfo::None);
  // Other kinds show the box with the texts it already has.
  if (info != eGameInfo::RealDamage) return;
  SetText(m_TextGameInfoTitle, LanguageText("RealDamageTitle"));
  SetText(m_TextGameInfo, LanguageText("RealDamage"));
}

MEMBERS(CardNotes, Component, m_ListStateContainer, m_ListTextStateTitle, m_ListTextState, m_ConditionContainer,
        m_GameInfoContainer, m_TextConditionTitle, m_TextCondition, m_TextGameInfoTitle, m_TextGameInfo, ShowGameInfo)
