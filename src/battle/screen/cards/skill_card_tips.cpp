/*
 * Fills the tips beside a skill: name, description, chance, card face, and notes on its states,
 * condition and damage. Show closes the tips, runs the parts one after another and opens them only
 * when all are filled. ShowSkill looks up the row itself, so it also works when called alone. The
 * boxes for the notes come from the base class CardNotes, and the wording is looked up by text id
 * with the value put in.
 */
#include "battle/screen/cards/skill_card_tips.h"

#include "battle/screen/cards/skill_card_base.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/skills.h"
#include "ui/fill.h"

void ShowSkillChance(Text* line, const SkillStaticData& skill, uint32_t upgrade_level, int32_t critical,
                     int32_t insight) {
  using enum SkillStaticData::eSpecialType;
  bool is_critical = skill.m_eSpecialType == Critical;
  // A skill that is neither critical nor insight hides the line; the insight text written below
  // then goes unseen.
  SetShown(line, is_critical || skill.m_eSpecialType == Insight);
  const SkillChances more = SkillStaticDataSingleton::Instance()->GetSkillInfo(skill.m_uiID, upgrade_level);
  // The fighter's own chance and the skill's are summed in 64 bits and held to 0 to 100 for the
  // text: 90 and 20 are shown as 100.
  int64_t chance = is_critical ? int64_t(critical) + more.uiCritical : int64_t(insight) + more.uiInsight;
  SetText(line,
          LanguageText(is_critical ? "critical_desc_text" : "insight_desc_text", std::clamp<int64_t>(chance, 0, 100)));
}

void SkillCardTips::Awake() {
  // Awake may run after the tips were filled, when their screen had been hidden: then the content stays.
  if (!m_filled) Show(false);
}

void SkillCardTips::Show(bool bShow) { SetShown(m_Content, bShow); }

void SkillCardTips::Show(Ref<Sprite> sp, uint32_t uiSkillId, uint32_t uiSkillLevel, uint32_t uiSkillUpgradeLevel,
                         int32_t iExtraPower, uint32_t uiExtraAttack, int32_t iExtraCost, bool bGetSkillInfo,
                         int32_t iCritical, int32_t iInsight) {
  // Closed before the lookup, so that an unknown skill leaves no tips of an earlier one on the
  // screen.
  Show(false);
  auto row = SkillRow(uiSkillId);
  if (!row) return;
  ShowSkill(sp, uiSkillId, uiSkillLevel, uiSkillUpgradeLevel, iExtraPower, uiExtraAttack, iExtraCost, bGetSkillInfo,
            iCritical, iInsight);
  ShowState(row->m_ListStateType, row->m_ListStateTypeValue);
  ShowCondition(row->m_eSkillCondition, row->m_iConditionParam1);
  // Real damage is the one damage type that gets a note; None is passed for the others.
  ShowGameInfo(row->m_eDamageType == eDamageType::Real ? eGameInfo::RealDamage : eGameInfo::None);
  m_filled = true;
  Show(true);
}

void SkillCardTips::ShowSkill(Ref<Sprite>, uint32_t uiSkillId, uint32_t uiSkillLevel, uint32_t uiSkillUpgradeLevel,
                              int32_t iExtraPower, uint32_t uiExtraAttack, int32_t iExtraCost, bool bGetSkillInfo,
                              int32_t iCritical, int32_t iInsight) {
  auto row = SkillRow(uiSkillId);
  if (!row) return;
  SetText(m_SkillName, row->m_strDisplayName);
  SetText(m_TipsText, row->GetDes(uiSkillLevel));
  // Without bGetSkillInfo, the chances are looked up for upgrade level 0, whatever level was
  // passed.
  ShowSkillChance(m_SpecialText, *row, bGetSkillInfo ? uiSkillUpgradeLevel : 0, iCritical, iInsight);
  // The gain from the skill's level joins the extra power, so the face counts both as one change:
  // a power of 10 with an extra of 2 and a gain of 3 appears as 15, in the text for a raised
  // figure.
  if (m_SkillCardBase)
    m_SkillCardBase->Init(uiSkillId, iExtraPower + row->GetPowerUp(uiSkillLevel), uiExtraAttack, iExtraCost, false);
}

void SkillCardTips::ShowState(const List<eStateType>& list, const List<int32_t>& listValue) {
  // Hides the boxes of the earlier skill first, as the loop touches only those that the new one
  // needs.
  ShowFirst(m_ListStateContainer, 0);
  for (size_t i = 0; i < std::min(list.size(), m_ListStateContainer.size()); ++i) {
    StateIds ids = IdsOf(list[i]);
    // A state without a value of its own is logged, yet its box is still filled, with 0 as the
    // value.
    if (i >= listValue.size())
      DebugOutput::LogError(Format(" type :{0} i :{1} listValue.Count :{2} msg : {3}", int(list[i]), i,
                                   listValue.size(), LanguageText(ids.text)));
    // A None keeps its place: with None as the second of three states, boxes 0 and 2 are filled
    // and box 1 stays hidden.
    if (list[i] == eStateType::None) continue;
    int32_t value = i < listValue.size() ? listValue[i] : 0;
    ShowStateBox(i, LanguageText(ids.title, value), LanguageText(ids.text, value));
  }
}

void SkillCardTips::ShowCondition(eSkillCondition condition, int32_t iConditionParam) {
  // The order must follow the values of eSkillCondition from 1 on, as the name is picked by
  // position.
  constexpr const char* kNames[] = {"FuryX",   "ComboX",      "OverMana",  "CriticalX", "InsightX",
                                    "Perfect", "FriendTaunt", "FriendJob", "SameColor"};
  SetShown(m_ConditionContainer, false);
  // Condition 1 gives index 0 and the ids "FuryXTitle" and "FuryX". Condition 0 wraps round to a
  // huge index, so the check below returns with the box hidden, as it does for values past the
  // ninth name.
  size_t index = size_t(condition) - 1;
  if (index >= std::size(kNames)) return;
  std::string name = kNames[index];
  ShowConditionBox(LanguageText(name + "Title", iConditionParam), LanguageText(name, iConditionParam));
}

MEMBERS(SkillCardTips, CardNotes, m_Content, m_SkillName, m_TipsText, m_SpecialText, m_SkillCardBase,
        (Show, void(bool)), ShowSkill, ShowState, ShowCondition, Awake)
