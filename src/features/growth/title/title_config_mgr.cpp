/*
 * Keeps the list of owned titles, answers questions about them, and opens and closes the title
 * screens. Changes to the list arrive through InitPlayerInfo, CreateTitle, DeleteTitle and
 * UpdateTitle, while the limits come from the title table. A reroll waits in m_CurrentAttrs from
 * UpdateNextAttr until the reset panel closes, and GetNextAttr prefers it to the present values.
 * The screens read all this back through the singleton.
 */
#include "features/growth/title/title_config_mgr.h"

#include "account/account_data.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/models/hero_model.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/growth/title/title_reset_canvas.h"
#include "features/growth/title/title_system_canvas.h"
#include "foundation/folders.h"
#include "net/protocol/match.h"
#include "tables/items.h"
#include "tables/titles.h"

namespace {

constexpr float kTitleEffectSeconds = 5;

RowRef<TitleDetailCfg> TitleRow(uint32_t id) {
  return TitleNameSystemStaticDataSingleton::Instance()->GetDetailCfg(id);
}

}  // namespace

int32_t TitleLimit(uint32_t titleId, TitleAttrNum attr) {
  auto row = TitleRow(titleId);
  // The array's order must match TitleAttrNum, which is its index. at() throws for a value outside
  // the four.
  return row ? int32_t(std::array{row->m_Hp, row->m_Speed, row->m_Bao, row->m_Dong}.at(size_t(attr))) : 0;
}

bool CanWearTitle(const TitleDetailCfg& title, uint32_t heroId) {
  // Tests the row's own conditions; whether some hero already wears the title is asked separately,
  // through IsEquip.
  return TitleDetailCfg::IsCanEquip(heroId, title.m_EquipType, title.m_EquipIDs, title.m_EquipAwaken);
}

void TitleConfigMgr::Awake() {
  SetInstance(this, false);
  // CloseResetPanel also drops a waiting reroll. The owned titles are left alone here.
  CloseOnReset(this, [this] {
    rootCanvas.Close();
    CloseResetPanel();
    CloseResultCanvas();
  });
}

void TitleConfigMgr::InitPlayerInfo(Titles titleInfo) { m_OwnTitles = std::move(titleInfo); }
void TitleConfigMgr::CreateTitle(const Titles& titles) {
  // Appends without looking for duplicates; UpdateTitle deletes first for that reason.
  m_OwnTitles.insert(m_OwnTitles.end(), titles.begin(), titles.end());
}

void TitleConfigMgr::DeleteTitle(const Titles& titles) {
  for (const auto& gone : titles)
    std::erase_if(m_OwnTitles, [&](const auto& owned) { return owned->title_id == gone->title_id; });
}

void TitleConfigMgr::UpdateTitle(const Titles& titles) {
  // Must come before CreateTitle: the other way round, the new entries would be deleted too, as
  // they carry the same title_id. A title not owned before is simply added.
  DeleteTitle(titles);
  CreateTitle(titles);
}

Ref<Protocol::TitleInfo> TitleConfigMgr::GetTitleInfo(uint32_t titleId) const {
  for (const auto& title : m_OwnTitles)
    if (title->title_id == int32_t(titleId)) return title;
  return nullptr;
}

// Expects a real hero: an unworn title has hero_id 0, so asking for 0 would find the first unworn
// one.
Ref<Protocol::TitleInfo> TitleConfigMgr::GetTitleInfoByHero(uint32_t heroId) const {
  for (const auto& title : m_OwnTitles)
    if (title->hero_id == heroId) return title;
  return nullptr;
}

int32_t TitleConfigMgr::GetTitleId(uint32_t heroID) const {
  auto title = GetTitleInfoByHero(heroID);
  return title ? int32_t(title->title_id) : -1;
}

// An unworn title belongs to hero 0, so worn means owned and not held by hero 0. Without the first
// test, a title that isn't owned would count as worn.
bool TitleConfigMgr::IsEquip(uint32_t id) const { return GetTitleInfo(id) && !IsEquipHero(id, 0); }

bool TitleConfigMgr::IsEquipHero(uint32_t id, uint32_t heroID) const {
  auto title = GetTitleInfo(id);
  return title && title->hero_id == heroID;
}

int32_t TitleConfigMgr::GetUniqueId(uint32_t titleId) const {
  auto title = GetTitleInfo(titleId);
  return title ? int32_t(title->unique_id) : 0;
}

int32_t TitleConfigMgr::GetAttrByEnum(uint32_t titleId, TitleAttrNum attr) const {
  // effect_id counts from 1 and TitleAttrNum from 0, so Hp is effect 1 and Dong effect 4. An
  // unowned title, or one without this attribute, gives 0.
  if (auto title = GetTitleInfo(titleId); title && title->attrs)
    for (const auto& attribute : title->attrs->attrs)
      if (attribute->effect_id == int32_t(attr) + 1) return attribute->value;
  return 0;
}

List<TitleAttrValue> TitleConfigMgr::GetCurAttr(uint32_t titleId) const {
  List<TitleAttrValue> values;
  for (size_t kind = 0; kind < kTitleAttributes; ++kind)
    if (const auto attr = TitleAttrNum(kind); const int32_t value = GetAttrByEnum(titleId, attr))
      values.push_back({attr, value, TitleLimit(titleId, attr)});
  return values;
}

List<TitleAttrValue> TitleConfigMgr::GetNextAttr(uint32_t titleId) const {
  // A waiting reroll is stored without limits, since UpdateNextAttr isn't told the title. They are
  // filled in on this copy, and m_CurrentAttrs stays as it was.
  List<TitleAttrValue> values = m_CurrentAttrs ? *m_CurrentAttrs : GetCurAttr(titleId);
  for (TitleAttrValue& value : values) value.m_LimitValue = TitleLimit(titleId, value.attrEnum);
  return values;
}

bool TitleConfigMgr::MeetResetCondition(uint32_t titleId) {
  auto row = TitleRow(titleId);
  // price is also null when the title has no row, so once price holds, row can be used below.
  auto price = row ? ItemSetRow(row->m_ResetItemSet) : nullptr;
  // An item set's own check leaves out the dust.
  return price && Player().CheckEnoughItemSet(row->m_ResetItemSet) && Player().RoleInfo->dust >= price->m_uiDust;
}

List<RowRef<TitleDetailCfg>> TitleConfigMgr::GetDetailLists() const {
  List<RowRef<TitleDetailCfg>> rows;
  for (const auto& title : m_OwnTitles)
    if (auto row = TitleRow(uint32_t(title->title_id))) rows.push_back(row);
  return rows;
}

Ref<Sprite> TitleConfigMgr::GetTitleImage(std::string_view imageRes) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_Title + imageRes);
}

void TitleConfigMgr::UpdateNextAttr(const List<Ref<Protocol::TitleAttrInfo>>& attrs) {
  if (!resetCanvas) return;  // else it would show as the reroll of the next title opened
  // Begins a fresh list, replacing an earlier reroll. Even if nothing is added, the reroll now
  // exists and GetNextAttr returns it.
  m_CurrentAttrs.emplace();
  // Maps effect 1 to kind 0. An effect_id of 0 wraps round to a huge number, so the one comparison
  // rejects it along with ids above 4.
  for (const auto& attribute : attrs)
    if (const auto kind = size_t(attribute->effect_id) - 1; kind < kTitleAttributes)
      m_CurrentAttrs->push_back({TitleAttrNum(kind), attribute->value});
  // Has to follow the filling, because the panel reads the reroll back through GetNextAttr.
  resetCanvas->RefreshPanel();
  RefreshInfo();
}

void TitleConfigMgr::RefreshReset() { resetCanvas->RefreshPanel(); }
void TitleConfigMgr::ClearResult() { m_CurrentAttrs.reset(); }

void TitleConfigMgr::ShowPanel(Object* parent, uint32_t heroId) { rootCanvas.Open(parent)->RefreshHero(heroId); }
void TitleConfigMgr::HidePanel() { rootCanvas.Close(); }

void TitleConfigMgr::RefreshInfo() {
  // Redraws for the hero the screen already shows.
  if (rootCanvas) rootCanvas->RefreshHero(rootCanvas->m_Hero);
}

void TitleConfigMgr::ShowResetPanel(uint32_t titleId) { resetCanvas.Open(object())->SetResetResult(titleId); }

void TitleConfigMgr::CloseResetPanel() {
  resetCanvas.Close();
  // Without this, GetNextAttr would offer the old reroll for the next title opened.
  ClearResult();
}

void TitleConfigMgr::ShowResultCanvas(uint32_t titleId) {
  // A title without a row opens no screen.
  if (auto row = TitleRow(titleId)) resultCanvas.Open(object())->SetTitle(*row);
}

void TitleConfigMgr::CloseResultCanvas() { resultCanvas.Close(); }

void TitleConfigMgr::TriggerBattleEvent(HeroModel* heroModel, const Protocol::GameHeroInfo& gameHeroInfo) {
  const auto& title = gameHeroInfo.title_info;
  // The sign is tested before the cast, which would turn a negative id into a large positive one.
  auto row = title && title->title_id > 0 ? TitleRow(uint32_t(title->title_id)) : nullptr;
  // A prefab name of "0" in the row stands for no effect.
  if (row && row->m_EnterPrefab != "0")
    BattleLogicVFX::Instance()->Play_Show(row->m_EnterPrefab, heroModel, nullptr, kTitleEffectSeconds);
}

MEMBERS(TitleConfigMgr, Component, InitPlayerInfo, CreateTitle, DeleteTitle, UpdateTitle, GetTitleInfo,
        GetTitleInfoByHero, GetTitleId, IsEquip, IsEquipHero, GetUniqueId, GetAttrByEnum, MeetResetCondition,
        UpdateNextAttr, ClearResult, ShowPanel, HidePanel, RefreshInfo, ShowResetPanel, CloseResetPanel,
        ShowResultCanvas, CloseResultCanvas, Awake, m_OwnTitles, rootCanvas, resetCanvas, resultCanvas, GetDetailLists,
        GetTitleImage, TriggerBattleEvent)
