/*
 * Draws the profile card, for the player or for somebody else, and the small head with its
 * experience bubble that opens the card. Init and InitOtherInfo both fill the common part through
 * ShowPlayer; the first adds the experience bar, the second hides what only the owner may use.
 * Init also sets m_isOwn, which lets a later Refresh redraw the card from the role data. The
 * buttons for icon, frame and name leave their screens to CommonPanel.
 */
#include "features/growth/profile/profile_panel.h"

#include "account/account_data.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/requests/profile_requests.h"
#include "engine/button.h"
#include "engine/rich_text.h"
#include "engine/slider.h"
#include "engine/text_field.h"
#include "features/growth/profile/common_panel.h"
#include "features/guild/guild_data.h"
#include "features/pvp/rank_info.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/player_levels.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/head_icon.h"

namespace {

constexpr float kShortestFill = 0.07f;  // a shorter one wouldn't fit the bar's round end
constexpr float kBubbleSeconds = 5;

bool IsAtHighestLevel() { return Player().RoleInfo->level >= uint32_t(ConfigValue("MaxLevel")); }

// Null when the table has no row for the level; both callers then leave their text as it was.
RowRef<PlayerExpStaticData> OwnLevelRow() {
  return PlayerExpStaticDataSingleton::Instance()->GetStaticData(Player().RoleInfo->level);
}

std::string ExperienceText(const PlayerExpStaticData& level) {
  return Format("{0}/{1}", uint32_t(Player().RoleInfo->experience), level.m_uiExp);
}

// Without a guild this is empty, and ShowPlayer puts a language text in its place.
std::string OwnGuildName() { return OwnGuild().guildInfo ? OwnGuild().guildInfo->guildName : ""; }

}  // namespace

void CanvasCDKey::Show(bool show) {
  // Cleared on closing, so the next opening starts with an empty field.
  if (!show) inputCode->SetText("");
  object()->SetActive(show);
}

void UI_ProfilePanel::Awake() {
  SetInstance(this, true);
  // The manager may not exist, and then the button is hidden.
  SetShown(objCdKeyBtn, LoadResourceMgr::Instance() && LoadResourceMgr::Instance()->m_bShowCDKeyBtn);
}

void UI_ProfilePanel::ShowPlayer(uint64_t roleId, std::string_view name, uint32_t iconId, uint32_t iconFrame,
                                 uint32_t lv, uint32_t rankScore, std::string_view guildName) {
  m_HeadIcon->UpdateData(iconId, iconFrame, false);
  SetText(m_TextName, Literal(name));
  // Only the low 32 bits of the id are shown: 4294967301 appears as 5.
  SetText(m_TextUID, std::to_string(uint32_t(roleId)));
  SetText(m_TextLv, Format("LV.{0}", lv));
  // Names made by players go through Literal, while the language text is set as it is.
  SetText(m_TextGuildName, guildName.empty() ? LanguageText("EnVersionText053") : Literal(guildName));
  rankInfo->UpdateData(rankScore, 0, true, true);
}

void UI_ProfilePanel::Init(bool bShowChangenameBtn) {
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  m_isOwn = true;
  // False hides the button, but true doesn't bring a hidden one back.
  if (!bShowChangenameBtn) SetShown(m_ChangeNameButton, false);
  ShowPlayer(role.roleId, role.name, role.iconId, role.iconFrame, role.level,
             uint32_t(Player().GetDBStaticValue(Protocol::Season_Score)), OwnGuildName());
  ShowExperience();
}

void UI_ProfilePanel::ShowExperience() {
  const bool is_highest = IsAtHighestLevel();
  SetShown(objMaxLv, is_highest);
  SetShown(m_TextExp, !is_highest);
  // Leaves before the level row is read, as the highest level shows no progress.
  if (is_highest) return SetShown(m_ObjSliderFill, false);
  auto level = OwnLevelRow();
  if (!level) return;
  // A level that needs 0 experience counts as full, which avoids dividing by zero. With 30 of 200
  // the share is 0.15 and the fill shows; with 10 of 200 it is 0.05, under the shortest fill, and
  // is hidden.
  const float share = level->m_uiExp ? float(Player().RoleInfo->experience) / float(level->m_uiExp) : 1;
  m_SliderExp->SetValue(share);
  SetShown(m_ObjSliderFill, share > kShortestFill);
  SetText(m_TextExp, ExperienceText(*level));
}

void UI_ProfilePanel::InitOtherInfo(uint64_t roleId, std::string name, uint32_t iconId, uint32_t iconFrame, uint32_t lv,
                                    uint32_t rankScore, std::string guildName) {
  // m_isOwn isn't set on this path, so Refresh doesn't write the player's own data over the card.
  ShowPlayer(roleId, name, iconId, iconFrame, lv, rankScore, guildName);
  SetShown(m_Bottom, false);
  SetShown(m_ChangeNameButton, false);
  SetShown(m_IconMask, true);
}

void UI_ProfilePanel::Show(bool bShow) {
  SetShown(m_Content, bShow);
  if (bShow) Init(true);
}

void UI_ProfilePanel::Refresh() {
  // Init reads the player's own role, so it must not run on another player's card.
  if (m_isOwn) Init(true);
}

void UI_ProfilePanel::RefreshName() { SetText(m_TextName, Literal(Player().RoleInfo->name)); }
void UI_ProfilePanel::OnChangeIconClick() { CommonPanel::Instance()->LoadHeadIconCanvas(true); }
void UI_ProfilePanel::OnChangeIconFrameClick() { CommonPanel::Instance()->LoadHeadFrameCanvas(true); }
void UI_ProfilePanel::OnChangeNameClick() { CommonPanel::Instance()->LoadChangeNameCanvas(true); }
void UI_ProfilePanel::OnCancelClick() { CommonPanel::Instance()->LoadProfileCanvas(false); }
void UI_ProfilePanel::OnCDKeyClick() { canvasCdKey->Show(true); }

void UI_ProfilePanel::SendCDKeyCode() {
  const std::string& code = canvasCdKey->inputCode->text();
  // An empty code gets a hint and is never sent.
  if (code.empty()) return ShowHint("cdkeynote02");
  ProfileRequests::SendCDKeyReq(code);
}

void UI_Profile::Awake() { SetInstance(this, false); }
void UI_Profile::OnEnable() { BindExp(); }
void UI_Profile::Start() { ShowHead(); }
void UI_Profile::OnProfileClick() { CommonPanel::Instance()->LoadProfileCanvas(true); }
// Hides the bubble; OnExpClick sets it as the timer's callback.
void UI_Profile::ShowExp() { SetShown(expObj, false); }
void UI_Profile::ShowHead() { headIcon->UpdateData(Player().RoleInfo->iconId, Player().RoleInfo->iconFrame, false); }

void UI_Profile::BindExp() {
  if (auto level = OwnLevelRow()) SetText(expText, ExperienceText(*level));
}

void UI_Profile::OnExpClick() {
  if (IsAtHighestLevel()) return;
  // The text is brought up to date just before the bubble may appear.
  BindExp();
  // A press opens the bubble, and another closes it before its time is up.
  SetShown(expObj, !expObj->IsActiveSelf());
  // Without this an older timer would close a newer bubble early. With presses at seconds 0, 1 and
  // 2 the bubble is open again from 2, and should close at 7, not at 5.
  CancelInvoke(&UI_Profile::ShowExp);
  Invoke(&UI_Profile::ShowExp, kBubbleSeconds);
}

void UI_Profile::OnProfileChangeIconRes() {
  ShowHead();
  // The card redraws only if it is open; the small head is updated in either case.
  if (const auto& card = CommonPanel::Instance()->mProfileCanvas) card->Show(true);
}

MEMBERS(CanvasCDKey, Component, Show, inputCode)
MEMBERS(UI_ProfilePanel, Component, Init, InitOtherInfo, Show, RefreshName, OnChangeIconClick, OnChangeIconFrameClick,
        OnChangeNameClick, OnCancelClick, OnCDKeyClick, SendCDKeyCode, Awake, m_Content, m_ObjSliderFill, objMaxLv,
        m_Bottom, m_IconMask, objCdKeyBtn, m_HeadIcon, m_TextName, m_TextUID, m_TextLv, m_TextGuildName, m_TextExp,
        m_SliderExp, rankInfo, m_ChangeNameButton, canvasCdKey)
MEMBERS(UI_Profile, Component, OnProfileClick, OnExpClick, ShowExp, BindExp, OnProfileChangeIconRes, Awake, OnEnable,
        Start, headIcon, expObj, expText)
