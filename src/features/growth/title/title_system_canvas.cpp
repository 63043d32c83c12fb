/*
 * Shows a hero's title screen: a sorted list of owned titles and the details of the chosen one.
 * RefreshHero sorts and refills the list, then hands the choice to SetChooseTitleId, which redraws
 * the cells and the details. A click on a cell takes the same path through TitleConfigMgr's
 * rootCanvas. Wearing and taking off go out as requests, and the screen itself changes no title.
 */
#include "features/growth/title/title_system_canvas.h"

#include "battle/screen/cards/skill_card_tips.h"
#include "dispatch/requests/title_requests.h"
#include "engine/button.h"
#include "engine/sprite.h"
#include "features/growth/title/title_config_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/role.h"
#include "tables/skills.h"
#include "tables/titles.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/lists/scroll_list.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kFewestTitleCells = 12, kTitleQualities = 5;
constexpr int kReplaceTitleBox = 793, kFirstQualityText = 129;

TitleConfigMgr& OwnedTitles() { return *TitleConfigMgr::Instance(); }

std::string TitleQualityName(uint32_t quality) {
  // Quality 1 reads ClientLang_129 and quality 5 ClientLang_133. Quality 0 wraps round to a huge
  // number, so the one comparison also rejects it and gives an empty name.
  return quality - 1 < kTitleQualities ? LanguageText(Format("ClientLang_{0}", kFirstQualityText + quality - 1)) : "";
}

}  // namespace

void TitleDetailCell::SetInfo(RowRef<TitleDetailCfg> title, uint32_t hero, bool isChosen) {
  // The list is padded with cells that have no title; they keep their place with their content
  // hidden.
  SetShown(m_ShowArea, bool(title));
  if (!title) return;
  titleId = title->m_Id;
  const auto owned = OwnedTitles().GetTitleInfo(titleId);
  // 0 covers both a title that isn't owned and one that nobody wears.
  const uint32_t wearer = owned ? uint32_t(owned->hero_id) : 0;
  SetShown(m_MyEquipObj, wearer == hero);
  // A title this hero already wears is never marked as unusable, whatever its conditions say.
  SetShown(m_NoUseObj, wearer != hero && !CanWearTitle(*title, hero));
  // The small portrait appears only when a different hero wears the title.
  SetPicture(m_HeroIcon, wearer != 0 && wearer != hero ? HeroIconMgr::GetSprite_Small_Default(wearer) : nullptr);
  SetPicture(m_Icon, TitleConfigMgr::GetTitleImage(title->m_TitleIcon));
  SetPicture(m_SkillIcon, SkillIcon(title->m_SkillId));
  SetShown(m_ChooseImage, isChosen);
  InitQuality(title->m_Quality);
}

void TitleDetailCell::InitQuality(uint32_t quality) {
  const std::string name = Format("role_information_titlebk{0}", quality);
  Ref<Sprite> ground = TitleConfigMgr::GetTitleImage(name);
  if (!ground) DebugOutput::LogError("Title Quality is null ：" + name);
  SetPicture(m_Bg, ground);
}

void TitleDetailCell::HandleClick() { OwnedTitles().rootCanvas->SetChooseTitleId(titleId); }

void TitleSystemCanvas::Awake() {
  // The rows are collected here; RefreshHero only sorts them anew.
  if (TitleConfigMgr::Instance()) m_Details = OwnedTitles().GetDetailLists();
}

void TitleSystemCanvas::RefreshHero(uint32_t hero) {
  m_Hero = hero;
  // false sorts before true: first the title this hero wears, then those nobody wears, then those
  // of other heroes. Within a group the wearable ones lead, and the id settles the rest. If the
  // hero wears 30, 12 is free and 5 is on another hero, the order is 30, 12, 5.
  std::ranges::sort(m_Details, {}, [hero](const auto& title) {
    return std::tuple(!OwnedTitles().IsEquipHero(title->m_Id, hero), OwnedTitles().IsEquip(title->m_Id),
                      !CanWearTitle(*title, hero), title->m_Id);
  });
  SetShown(m_NoTitle, m_Details.empty());
  SetShown(m_Detail, !m_Details.empty());
  // Must leave before m_Details[0] is read below.
  if (m_Details.empty()) return;
  // Three titles still make 12 cells, nine of them empty; 20 titles make 20.
  m_TitleList->Refill(std::max(uint32_t(m_Details.size()), kFewestTitleCells), [this](Object* cell, int32_t index) {
    auto title = index < std::ssize(m_Details) ? m_Details[index] : nullptr;
    cell->Get<TitleDetailCell>()->SetInfo(title, m_Hero, title && title->m_Id == m_ChooseIds);
  });
  // Keeps an earlier choice across redraws, even for another hero. At first it takes the top of
  // the sorted list, which is the hero's own title if one is worn.
  SetChooseTitleId(m_ChooseIds != 0 ? m_ChooseIds : m_Details[0]->m_Id);
}

void TitleSystemCanvas::SetChooseTitleId(uint32_t titleId) {
  // Set before the cells are redrawn, since each compares its title with m_ChooseIds to show the
  // mark.
  m_ChooseIds = titleId;
  m_TitleList->RefreshAll();
  RefreshTitleDetail(titleId);
}

void TitleSystemCanvas::RefreshTitleDetail(uint32_t titleId) {
  // The id must have a row, as those taken from m_Details do.
  const TitleDetailCfg& title = *TitleNameSystemStaticDataSingleton::Instance()->GetDetailCfg(titleId);
  SetPicture(m_TitleImage, TitleConfigMgr::GetTitleImage(title.m_TitleName));
  SetText(m_Quailty, TitleQualityName(title.m_Quality));
  SetText(m_EquipText, title.m_EquipCondition);

  auto skill = SkillRow(title.m_SkillId);
  // 0 when the skill has no row, which also keeps PointerClick from opening the tips.
  m_CurrentSkillId = skill ? title.m_SkillId : 0;
  SetShown(m_SkillObj, bool(skill));
  SetText(m_SkillText, skill ? skill->m_strDisplayName : "");
  SetPicture(m_SkillImage, SkillIcon(m_CurrentSkillId));

  for (size_t kind = 0; kind < kTitleAttributes; ++kind) {
    const int32_t limit = TitleLimit(titleId, TitleAttrNum(kind));
    // A limit of 0 means the title lacks this attribute, so its line is hidden.
    SetShown(m_AttrObjs[kind], limit != 0);
    // The owned title's value in colour, then the limit in brackets, as in +30(+120).
    SetText(m_AttrTexts[kind], Format("<color=#aef533ff>+{0}</color>(+{1})",
                                      OwnedTitles().GetAttrByEnum(titleId, TitleAttrNum(kind)), limit));
  }
  const bool is_worn = OwnedTitles().IsEquipHero(titleId, m_Hero);
  SetShown(m_EquipBtn, !is_worn);
  SetShown(m_UnEquipBtn, is_worn);
  SetUsable(m_EquipBtn, CanWearTitle(title, m_Hero));
}

void TitleSystemCanvas::HandleEquip() {
  // A title already worn, by this hero or another, is answered with a hint and no request.
  if (OwnedTitles().IsEquip(m_ChooseIds)) return ShowHint("TitleWarning2");
  // -1 means the hero wears nothing, so nothing would be replaced and no question is needed.
  if (OwnedTitles().GetTitleId(m_Hero) == -1) return SendServerEquipTitle();
  // The box may outlast the screen, so the callbacks hold this handle instead of a bare `this` and
  // test it before use.
  Live<TitleSystemCanvas> screen = this;
  MessageBoxMgr::Instance()->Show(
      kReplaceTitleBox,
      [screen] {
        if (screen) screen->OnClickEquipOK();
      },
      [screen] {
        if (screen) screen->OnClickEquipCancel();
      });
}

void TitleSystemCanvas::SendServerEquipTitle() { TitleRequests::WearTitleReq(m_ChooseIds, m_Hero); }

void TitleSystemCanvas::OnClickEquipOK() {
  SendServerEquipTitle();
  DebugOutput::Log("confirm replace title");
}

void TitleSystemCanvas::OnClickEquipCancel() { DebugOutput::Log("cancel replace title"); }
// Hero 0 means nobody, matching the hero_id of an unworn title, so the same request also takes a
// title off.
void TitleSystemCanvas::HandleUnEquip() { TitleRequests::WearTitleReq(m_ChooseIds, 0); }
void TitleSystemCanvas::HandleReset() { OwnedTitles().ShowResetPanel(m_ChooseIds); }

void TitleSystemCanvas::PointerClick() {
  if (m_CurrentSkillId == 0) return;
  SetShown(SkillCardBG, true);
  skillCardTips->Show(nullptr, m_CurrentSkillId, 1, 1, 0, 0, 0, true, 0, 0);
}

MEMBERS(TitleDetailCell, Component, InitQuality, HandleClick, titleId, m_ShowArea, m_ChooseImage, m_MyEquipObj,
        m_NoUseObj, m_Icon, m_Bg, m_SkillIcon, m_HeroIcon, SetInfo)
MEMBERS(TitleSystemCanvas, Component, RefreshHero, SetChooseTitleId, RefreshTitleDetail, HandleEquip,
        SendServerEquipTitle, OnClickEquipOK, OnClickEquipCancel, HandleUnEquip, HandleReset, PointerClick, Awake,
        m_Hero, m_ChooseIds, m_CurrentSkillId, m_TitleList, m_TitleImage, m_SkillImage, m_Quailty, m_EquipText,
        m_SkillText, m_AttrObjs, m_AttrTexts, m_EquipBtn, m_UnEquipBtn, m_SkillObj, m_NoTitle, m_Detail, SkillCardBG,
        skillCardTips)
