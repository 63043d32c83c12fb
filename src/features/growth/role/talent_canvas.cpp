/*
 * Draws the talent page, its list of toggles, the confirmation popup and the result of an upgrade.
 * The chosen pet, talent and state live in TalentMgr: a click on a toggle writes them there, and
 * TalentMgr then calls back into CanvasTalent to redraw. The upgrade button opens
 * TalentLvlupPopup, whose ClickOk sends the request. When the answer has been stored, TalentMgr
 * calls ShowResult, which also closes the popup.
 */
#include "features/growth/role/talent_canvas.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "engine/button.h"
#include "engine/sprite.h"
#include "engine/toggle.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/skill_words.h"
#include "features/growth/role/talent_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/power_panel.h"
#include "tables/pets.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

TalentMgr& Talents() { return *TalentMgr::Instance(); }

SkillWords WordsOfTalent(const TalentInfoStaticData& talent, uint32_t level, std::string_view color = {}) {
  // An unlearned talent is described with its level 1 value; level 0 itself would give 0.
  return SkillWords(talent.m_uiSkillId, ValueAtLevel(talent.listIncrease, std::max(level, 1u)), color);
}

}  // namespace

void TalentItem::Init(const TalentInfoStaticData& talent, bool isUnLock, bool isCanLock) {
  index = talent.m_talentID;
  // Only the name and the icon are used here, and neither depends on the level.
  const SkillWords words = WordsOfTalent(talent, 1);
  SetText(txt_name, words.name);
  SetPicture(img_icon, words.icon);
  SetShown(img_lock, !isUnLock);
  SetShown(img_dark, !isCanLock);
  // Restores the mark on the talent that TalentMgr holds. The other toggles are left as they are.
  if (index == Talents().talentId) toggle->SetOn(true);
}

void TalentItem::OnClick() {
  // A toggle that has just gone off is ignored, so only the newly chosen one redraws the page. The
  // pet stays the same.
  if (toggle->IsOn()) Talents().UpdateInfo(Talents().petId, index);
}

// Prints `lv` as given, while the description treats 0 like 1. `color` marks just the value inside
// the description.
void TalentPopupItem::LoadTalentDetail(const TalentInfoStaticData& talent, uint32_t lv, std::string_view color) {
  const SkillWords words = WordsOfTalent(talent, lv, color);
  SetText(txt_talentName, words.name);
  SetText(txt_talentContent, words.description);
  SetText(txt_talentLv, std::to_string(lv));
  SetPicture(img_icon, words.icon);
}

void TalentLvlupPopup::ShowTalentWin() {
  const TalentUIState state = Talents().talentState;
  // StateOfTalent gives these two states only when the row exists and the level is below the size
  // of limitList. That is why the row can be dereferenced below and there is a further level to
  // offer.
  if (state != TalentUIState::Canlvup && state != TalentUIState::CanUnlock) return;
  const TalentInfoStaticData& talent = *TalentRow(Talents().petId, Talents().talentId);
  const uint32_t level = TalentLevel(Talents().petId, Talents().talentId);
  // Level 0 means not yet learned. The same test decides which half gets filled and which half is
  // shown, so the two must stay in step.
  level ? ShowTalentLvlup(talent, level) : ShowTalentUnLock(talent);
  SetShown(objLvlUp, level != 0);
  SetShown(objUnlock, level == 0);
  object()->SetActive(true);
}

void TalentLvlupPopup::ShowTalentLvlup(const TalentInfoStaticData& talent, uint32_t level) {
  SetText(txt_title, LanguageText("ScriptText288"));
  SetText(txt_btnContent, LanguageText("ScriptText289"));
  // At level 3 the popup compares level 3 with level 4, each value in its own colour.
  lvlupItem1->LoadTalentDetail(talent, level, kPresentValueColor);
  lvlupItem2->LoadTalentDetail(talent, level + 1, kRaisedValueColor);
}

void TalentLvlupPopup::ShowTalentUnLock(const TalentInfoStaticData& talent) {
  SetText(txt_title, LanguageText("ScriptText290"));
  SetText(txt_btnContent, LanguageText("ScriptText291"));
  unLockItem->LoadTalentDetail(talent, 1, kPresentValueColor);
}

// Leaves the popup open; ShowResult closes it when the answer arrives.
void TalentLvlupPopup::ClickOk() { Talents().UpgradeTalentReq(); }
void TalentLvlupPopup::CloseWin() { object()->SetActive(false); }

void CanvasTalent::Awake() { SetInstance(this, true); }
// The popup checks the state itself and stays closed for a locked or fully raised talent.
void CanvasTalent::OnClickBtnTalentLvUp() { talentLvlupPopup->ShowTalentWin(); }
void CanvasTalent::OnClickAddBtn() { PowerPanel::Instance()->ShowPetPointPanel(); }

void CanvasTalent::UpdateTalentPoint() {
  SetText(txt_petPoint, std::to_string(Player().GetItemCount(kTalentPointItem)));
}

void CanvasTalent::InitTalentToggles() {
  const auto& talents = GroupOf(TalentInfoStaticDataSingleton::Instance()->m_mapList, Talents().petId);
  FillCells(listTalentItems, talents.size(), [&](TalentItem& item, size_t i) {
    const TalentInfoStaticData& talent = *talents[i];
    const bool is_learned = TalentLevel(Talents().petId, talent.m_talentID) != 0;
    // limitList[0] holds the condition for learning the talent, compared with the player's own
    // level, not the pet's. The empty test must come first, and an empty list counts as out of
    // reach.
    const bool is_in_reach = !talent.limitList.empty() && Player().RoleInfo->level >= talent.limitList[0].m_uiLimit;
    // A learned talent counts as within reach whatever the level test says, so it is never
    // darkened.
    item.Init(talent, is_learned, is_learned || is_in_reach);
  });
}

void CanvasTalent::UpdateTalentInfoUI() {
  // Without a pet row the two names keep their earlier text.
  if (auto pet = PetRow(Talents().petId)) {
    SetText(txt_nickName, pet->m_NickName);
    SetText(txt_summonerName, pet->m_HostName);
  }
  // Stands in for a missing row so that the drawing below needs no null checks. It must outlive
  // `talent`, which may refer to it.
  const TalentInfoStaticData none;
  auto row = TalentRow(Talents().petId, Talents().talentId);
  const TalentInfoStaticData& talent = row ? *row : none;
  const uint32_t level = TalentLevel(Talents().petId, Talents().talentId);
  const SkillWords words = WordsOfTalent(talent, level);
  SetText(txt_talentName, words.name);
  SetText(txt_talentContent, words.description);
  SetPicture(img_talentIcon, words.icon);
  // Level 0 gets a text of its own instead of a number.
  SetText(txt_talentLvl, level ? LanguageText("ScriptText298") + std::to_string(level) : LanguageText("ScriptText292"));
  ShowRequirement(talent, level);
}

void CanvasTalent::ShowRequirement(const TalentInfoStaticData& talent, uint32_t level) {
  // limitList is indexed by the current level: entry 0 is the price of learning, entry 1 that of
  // reaching level 2. With five entries, level 4 reads the last one and level 5 has no next.
  const bool has_next = level < talent.limitList.size(), is_locked = Talents().talentState == TalentUIState::Lock;
  SetShown(objAlreadyMaxLvl, Talents().talentState == TalentUIState::AlreadyMax);
  SetShown(objCanLvlup, has_next);
  std::string obstacle;
  if (has_next) {
    const TalentCost& cost = talent.limitList[level];
    SetText(txt_lvupNeed, std::to_string(cost.m_uiCost));
    SetText(txt_btnState, LanguageText(is_locked ? "ScriptText291" : level ? "ScriptText289" : "ScriptText293"));
    // One obstacle is named at a time, and a locked talent hides what else is lacking.
    if (is_locked)
      obstacle = LanguageText("ScriptText294");
    else if (CheckLimit(cost) == TalentLack::Points)
      obstacle = LanguageText("ScriptText301");
    else if (CheckLimit(cost) == TalentLack::RoleLevel)
      obstacle = LanguageText("ScriptText300", cost.m_uiLimit);
  }
  // Written even when empty, to clear the obstacle of the talent shown before.
  SetText(txt_lvupCondition, obstacle);
  SetShown(objCannotLvlup, !obstacle.empty());
  // has_next must be tested first, since it keeps limitList[level] in range.
  SetUsable(btnLvup, has_next && !is_locked && CheckLimit(talent.limitList[level]) == TalentLack::Nothing);
}

// `level` is the new level, already stored by the time TalentMgr calls this.
void CanvasTalent::ShowResult(const TalentInfoStaticData& talent, uint32_t level) {
  lvlUpItem->LoadTalentDetail(talent, level, kRaisedValueColor);
  // Reaching level 1 is presented as an unlock, level 2 and above as a raise.
  SetShown(objLvupResImg, level >= 2);
  SetShown(objUnlockResImg, level < 2);
  AudioHelper::Instance()->Intensify();
  SetShown(objLvupRes, true);
  talentLvlupPopup->CloseWin();
}

MEMBERS(TalentItem, Component, OnClick, index, txt_name, img_icon, img_lock, img_dark, toggle, Init)
MEMBERS(TalentPopupItem, Component, txt_talentName, txt_talentContent, txt_talentLv, img_icon, LoadTalentDetail)
MEMBERS(TalentLvlupPopup, Component, ShowTalentWin, ClickOk, CloseWin, txt_title, txt_btnContent, objLvlUp, objUnlock,
        lvlupItem1, lvlupItem2, unLockItem, ShowTalentLvlup, ShowTalentUnLock)
MEMBERS(CanvasTalent, Component, UpdateTalentPoint, InitTalentToggles, UpdateTalentInfoUI, OnClickBtnTalentLvUp,
        OnClickAddBtn, Awake, listTalentItems, txt_petPoint, txt_nickName, txt_summonerName, txt_talentName,
        txt_talentLvl, txt_talentContent, txt_btnState, txt_lvupNeed, txt_lvupCondition, img_talentIcon, btnLvup,
        objCanLvlup, objCannotLvlup, objAlreadyMaxLvl, objLvupRes, objLvupResImg, objUnlockResImg, talentLvlupPopup,
        lvlUpItem)
