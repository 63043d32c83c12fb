/*
 * Runs two screens: one compares a skill at its present proficiency with the next level and asks
 * for the cost, the other shows the result of a raise. The canvases hold the widgets and pass
 * clicks on to the two singletons that own them. Show stores the hero and index before it opens
 * the first screen, because Refresh takes no arguments and looks the learned skill up again from
 * them. Confirming only sends a request, so the figures move when Refresh next runs on changed
 * data.
 */
#include "features/heroes/skills/skill_level_up.h"

#include "account/account_data.h"
#include "battle/screen/cards/skill_card_base.h"
#include "boot/audio/audio_helper.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/button.h"
#include "engine/routine_value.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "features/shared/cost_row.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

// Entry p - 1 holds the price of going from p to p + 1, so proficiency 1 reads entry 0. The zero
// test comes first because 0 - 1 would wrap to a huge unsigned index.
RowRef<ItemSetStaticData> RaiseCost(const SkillStaticData& skill, uint32_t proficiency) {
  if (proficiency == 0 || proficiency > skill.m_LevelupCostList.size()) return nullptr;
  return ItemSetRow(skill.m_LevelupCostList[proficiency - 1]);
}

bool IsHighestProficiency(uint32_t proficiency) {
  return proficiency >= SkillStaticDataSingleton::Instance()->GetMaxSkillLevel();
}

// The language text begins with a label of three characters; the rest is the value.
void ShowSpecialValue(Text* label, Text* value, const SkillStaticData& skill, uint32_t proficiency, int side) {
  using enum SkillStaticData::eSpecialType;
  std::string text;
  // Proficiency 0 wraps to the largest unsigned value and so fails the size test, which leaves the
  // text empty, as does a level past the end of the list.
  if (skill.m_eSpecialType != None && proficiency - 1 < skill.m_SpecialTypeValueList.size())
    text = LanguageText(Format("{0}_desc_text_{1}", skill.m_eSpecialType == Critical ? "critical" : "insight", side),
                        skill.m_SpecialTypeValueList[proficiency - 1]);
  size_t end = 0;
  // Counts characters instead of bytes, so a letter is never cut in half: three characters of
  // three bytes each end at byte 9. A text shorter than three characters goes whole into the label
  // and leaves the value empty.
  for (int characters = 0; characters < 3 && end < text.size(); ++characters)
    while (++end < text.size() && (text[end] & 0xC0) == 0x80) {
    }  // continuation bytes of UTF-8
  SetText(label, text.substr(0, end));
  SetText(value, text.substr(end));
}

}  // namespace

void SkillLevelUpCanvas::OnConfirmClick() { SkillLevelUpMgr::Instance()->OnConfirmClick(); }
void SkillLevelUpCanvas::Hide() { SkillLevelUpMgr::Instance()->Hide(); }

void SkillLevelUpMgr::Awake() { SetInstance(this, false); }

bool SkillLevelUpMgr::IsOpenSkillLevelUpBtn(uint32_t heroId, uint32_t index) {
  constexpr size_t counted_items = 4;
  auto skill = HeroSkill(heroId, index);
  auto learned = LearnedSkill(heroId, index);
  auto cost = skill && learned ? RaiseCost(*skill, learned->proficientLv) : nullptr;
  // A cost exists only if the skill was found and is learned, so testing it first guards the reads
  // of learned behind it.
  if (!cost || IsHighestProficiency(learned->proficientLv) || Player().RoleInfo->gold < cost->m_uiGold) return false;
  const auto& items = cost->m_lItemDataList;
  // A cost of two items is checked to its end, one of six only up to the fourth. An empty list
  // passes and leaves gold as the whole price.
  return std::all_of(items.begin(), items.begin() + ptrdiff_t(std::min(items.size(), counted_items)),
                     [](const ItemData& item) { return Player().CheckEnoughItem(item.item_id, item.item_count); });
}

void SkillLevelUpMgr::Show(uint32_t heroId, uint32_t index) {
  // Refresh dereferences the result of HeroSkill without a test, so a place without a skill has to
  // be turned away here.
  if (!HeroSkill(heroId, index) || !LearnedSkill(heroId, index)) return;
  HeroID = heroId;
  skillIndex = index;
  rootCanvas.Open(object());
  Refresh();
}

void SkillLevelUpMgr::Refresh() {
  auto learned = LearnedSkill(HeroID, skillIndex);
  if (!rootCanvas || !learned) return;
  SkillLevelUpCanvas& screen = *rootCanvas.get();
  const SkillStaticData& skill = *HeroSkill(HeroID, skillIndex);
  const uint32_t proficiency = learned->proficientLv;
  for (auto& name : {screen.skillName, screen.skillName1}) SetText(name, skill.m_strDisplayName);
  for (auto& face : {screen.sourceSkillInfo, screen.targetSkillInfo}) face->Init(skill.m_uiID, 0, 0, 0, false);
  SetText(screen.lvText, LanguageText("lv_text", proficiency));
  SetText(screen.lvTextTarget, LanguageText("lv_text", proficiency + 1));
  // The side picks the wording: for a critical skill the present level reads critical_desc_text_1
  // and the next one critical_desc_text_2.
  ShowSpecialValue(screen.attrTypeText, screen.attr, skill, proficiency, 1);
  ShowSpecialValue(screen.attrTargetTypeText, screen.attrTarget, skill, proficiency + 1, 2);

  auto cost = RaiseCost(skill, proficiency);
  const bool has_items = ShowCosts(screen.itemList, cost ? cost->m_lItemDataList : List<ItemData>());
  // ShowGoldCost stands left of the && so that the gold is drawn even when the items fall short.
  const bool can_pay = ShowGoldCost(screen.costGoldText, cost ? cost->m_uiGold : 0) && has_items;
  const bool is_highest = IsHighestProficiency(proficiency);
  SetUsable(screen.okButton, cost && can_pay && !is_highest);
  // These two conditions are exact opposites, so just one of the objects is shown. A change to one
  // must be mirrored in the other.
  SetShown(screen.btnOKObj, !can_pay || !is_highest);
  SetShown(screen.btnMaxObj, can_pay && is_highest);
}

void SkillLevelUpMgr::OnConfirmClick() {
  // SkillCardInfo falls back on this index when it is given no record, so it has to name the skill
  // being raised.
  UI_DetailPanel::Instance()->currentSkillIndex = skillIndex;
  HeroRequests::HeroSkillUpgradeReq(HeroID, skillIndex);
}

void SkillLevelUpMgr::Hide() { rootCanvas.Close(); }

void SkillLevelUpEffectCanvas::Awake() {
  if (auto audio = AudioHelper::Instance()) audio->HeroLevelUp();
}
void SkillLevelUpEffectCanvas::Hide() { SkillLevelUpEffectMgr::Instance()->DestroyCanvas(); }

void SkillLevelUpEffectMgr::Awake() { SetInstance(this, false); }

// The level comes from the learned record, so the raise must have been stored there before this is
// called.
void SkillLevelUpEffectMgr::Show(uint32_t heroID, uint32_t index) {
  auto skill = HeroSkill(heroID, index);
  auto learned = LearnedSkill(heroID, index);
  // Open is the last test, so a skill that can't be shown doesn't bring up an empty screen.
  if (!skill || !learned || !rootCanvas.Open(object())) return;
  rootCanvas->skillIcon->Init(skill->m_uiID, 0, 0, 0, false);
  SetText(rootCanvas->skillNameText, skill->m_strDisplayName);
  SetText(rootCanvas->skillTargetLevelText, LanguageText("lv_text", uint32_t(learned->proficientLv)));
  const SkillBonus bonus(skill->m_uiID, learned->proficientLv);
  SetShown(rootCanvas->skillTargetDescText, bonus.percent != 0);
  SetText(rootCanvas->skillTargetDescText, bonus.Describe("5"));
  // A wait left from an earlier Show would reveal the click area too early: after a second Show at
  // 0.6 seconds, it would end 0.4 seconds into the new wait.
  m_clickAreaDelay.Stop();
  m_clickAreaDelay = StartRoutine(ShowClickAreaAsync());
}

Routine SkillLevelUpEffectMgr::ShowClickAreaAsync() {
  co_await Seconds{1};
  // The screen may have closed during the wait, so it is tested after it and not before.
  if (rootCanvas) SetShown(rootCanvas->clickArea, true);
}

void SkillLevelUpEffectMgr::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(SkillLevelUpCanvas, Component, sourceSkillInfo, targetSkillInfo, skillName, skillName1, lvText, lvTextTarget,
        attrTypeText, attrTargetTypeText, attr, attrTarget, itemList, costGoldText, okButton, btnOKObj, btnMaxObj,
        OnConfirmClick, Hide)
MEMBERS(SkillLevelUpMgr, Component, rootCanvas, HeroID, skillIndex, IsOpenSkillLevelUpBtn, Show, Refresh,
        OnConfirmClick, Hide)
MEMBERS(SkillLevelUpEffectCanvas, Component, skillIcon, skillNameText, skillTargetLevelText, skillTargetDescText,
        clickArea, Hide)
MEMBERS(SkillLevelUpEffectMgr, Component, rootCanvas, Show, DestroyCanvas, ShowClickAreaAsync)
