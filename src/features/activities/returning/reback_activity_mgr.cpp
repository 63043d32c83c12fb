/*
 * Fills one screen with either of two panels: one shows a player's own code and the award tiers
 * for the number of invitees, the other takes somebody's code for a single award.
 * RebackActivityMgr owns the screen and passes calls on to it while it is open, so Show has to
 * come before any panel is chosen. The number of invitees stays in the canvas for later updates.
 * The code a player has used is kept in the device's preferences, and its presence decides how the
 * second panel looks.
 */
#include "features/activities/returning/reback_activity_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/returning_player_requests.h"
#include "engine/button.h"
#include "engine/preferences.h"
#include "engine/rich_text.h"
#include "engine/slider.h"
#include "engine/sprite.h"
#include "engine/text_field.h"
#include "features/activities/activity_rules.h"
#include "features/activities/sign_ins/daily_sign_panel.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/returning_players.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

// The role's id is part of the key, so roles on the same device don't share a used code.
std::string UsedCodeKey() { return "RebackInactivityPlayer" + std::to_string(Player().RoleInfo->roleId); }
const auto& RecallTiers() { return RebackAwardStaticDataSingleton::Instance()->GetActivityPlayerAwardDatas(); }

uint32_t ItemOf(const RebackAwardData& award) {
  // Every type other than Item is treated as a currency.
  const bool is_item = award.m_ItemType == int32_t(eSignBonusType::Item);
  return DailySignPanel::GetBonusItemId(is_item ? eSignBonusType::Item : eSignBonusType::Currency, award.m_uiItemID);
}

}  // namespace

void RebackTierCell::Show(const RebackAwardData& tier, int32_t index, int32_t invitees) {
  this->index = index;
  // Both sides are widened to 64 bits, because comparing signed with unsigned would turn -1 into a
  // huge number and reach every tier.
  const bool is_reached = int64_t(invitees) >= int64_t(tier.m_uiCount);
  const bool can_claim = is_reached && !HasStatisticFlag(Protocol::RebackInviteAwardInfo, index);
  SetText(targetText, std::to_string(tier.m_uiCount) + LanguageText("ClientLang_118"));
  item->Init(ItemOf(tier), Format("x{0}", tier.m_ItemNum), "");
  SetShown(reachedObj, is_reached);
  // The picture's number is 0 while the tier isn't reached, 1 when it can be claimed and 2 once
  // claimed. For a tier of 5, three invitees give 0, and five give 1 until the flag is set.
  const std::string look = Format("btn_recall_diamond_{0}", !is_reached ? 0 : can_claim ? 1 : 2);
  SetPicture(stateImage,
             SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_strRebackActivtity + look));
  getButton->SetInteractable(can_claim);
  SetText(buttonText, can_claim ? LanguageText("ClientLang_119") : "");
}

// The flags count tiers from 0 and the request from 1: the first cell checks flag 0 and asks for
// 1.
void RebackTierCell::OnGetClick() { ReturningPlayerRequests::RebackCountAwardReq(index + 1); }

void RebackActivityCanvas::Awake() {
  auto activity = ActivityRow(OperationActivityType::LimitedNotice);
  SetText(m_LimitedTimeText, activity ? DateRangeOf(*activity) : "");
  auto event = RebackEventInfoDataStaticSingleton::Instance()->GetEventInfoData();
  SetText(m_DescrptionText, event ? LanguageText("ClientLang_117", event->m_uiDay) : "");
}

void RebackActivityCanvas::ShowActivityPlayerPanel(std::string regressCode, int32_t totalInvitee) {
  SetShown(m_ActivityPlayerPanel, true);
  SetShown(m_InactivityPlayerPanel, false);
  // Stored before the update, since the cells and the bar both read it. Later calls of
  // UpdateActivityPlayerPanel, after a claim for instance, bring no number of their own.
  m_TotalInvitee = totalInvitee;
  SetText(m_ActivityPlayerInviteIDText, Literal(regressCode));
  UpdateActivityPlayerPanel();
}

void RebackActivityCanvas::UpdateActivityPlayerPanel() {
  const auto& tiers = RecallTiers();
  FillCells(tierCells, tiers.size(),
            [&](RebackTierCell& cell, size_t i) { cell.Show(*tiers[i], int32_t(i), m_TotalInvitee); });
  // For an empty list ProgressOnBar would return 1, a full bar, so the bar is left alone.
  if (!tiers.empty()) m_ActivityPlayerAwardProgressImage->SetValue(ProgressOnBar());
}

// It fills in proportion up to the first tier, and from then on rests at the last tier reached.
float RebackActivityCanvas::ProgressOnBar() const {
  const auto& tiers = RecallTiers();
  // Finds the first tier not yet reached, which relies on the tiers rising. Take tiers of 2, 5 and
  // 10, a start of 0.2 and an interval of 0.4: one invitee gives 0.1, two to four give 0.2, five
  // to nine give 0.6, and ten find no further tier and give 1.
  const auto next =
      std::ranges::find_if(tiers, [this](auto tier) { return int64_t(m_TotalInvitee) < int64_t(tier->m_uiCount); });
  if (next == tiers.end()) return 1;
  if (next == tiers.begin()) return m_SliderStartPos * float(m_TotalInvitee) / float(tiers[0]->m_uiCount);
  return m_SliderStartPos + float(next - tiers.begin() - 1) * m_Sliderinterval;
}

void RebackActivityCanvas::ShowInActivityPlayerPanel() {
  SetShown(m_ActivityPlayerPanel, false);
  SetShown(m_InactivityPlayerPanel, true);
  auto award = RebackAwardStaticDataSingleton::Instance()->GetInactivityAwardPlayerData();
  SetShown(inactivityPlayerAward, bool(award));
  if (award) inactivityPlayerAward->Init(ItemOf(*award), std::to_string(award->m_ItemNum), "");

  // One value decides the whole panel: without a used code there are the input and a working
  // button, with one there are the code, the finished mark and a disabled button.
  const std::optional<std::string> used = RebackActivityMgr::RegressCode();
  SetShown(m_InactivityPlayerInputObj, !used);
  SetShown(m_InactivityPlayerResultText, bool(used));
  SetText(m_InactivityPlayerResultText, Literal(used.value_or("")));
  SetShown(m_InactivityPlayerFinishedAwardImage, bool(used));
  SetText(m_InactivityPlayerGetAwardButtonText, LanguageText(used ? "ClientLang_120" : "ClientLang_102"));
  SetUsable(m_InactivityPlayerGetAwardButton, !used);
}

void RebackActivityCanvas::OnGetAwardClick() {
  // Only sends the text. Nothing is marked as used here; that is left to
  // SetInactivityPlayerAwardCompleted.
  ReturningPlayerRequests::RebackAwardReq(m_InactivityPlayerInputObj->text());
}

std::optional<std::string> RebackActivityMgr::RegressCode() {
  // Asks for the key rather than for its text, so even an empty stored code counts as used.
  return Preferences().Has(UsedCodeKey()) ? std::optional(Preferences().GetText(UsedCodeKey())) : std::nullopt;
}

void RebackActivityMgr::SetInactivityPlayerAwardCompleted(std::string regressCode) {
  // The stored code shows up when ShowInActivityPlayerPanel runs the next time; an open panel
  // isn't redrawn from here.
  Preferences().SetText(UsedCodeKey(), regressCode);
  Preferences().Save();
}

void RebackActivityMgr::Show() { rootCanvas.Open(object()); }
void RebackActivityMgr::DestroyCanvas() { rootCanvas.Close(); }

void RebackActivityMgr::ShowActivityPlayerPanel(std::string regressCode, int32_t totalInvitee) {
  if (rootCanvas) rootCanvas->ShowActivityPlayerPanel(std::move(regressCode), totalInvitee);
}

void RebackActivityMgr::UpdateActivityPlayerPanel() {
  if (rootCanvas) rootCanvas->UpdateActivityPlayerPanel();
}

void RebackActivityMgr::ShowInActivityPlayerPanel() {
  if (rootCanvas) rootCanvas->ShowInActivityPlayerPanel();
}

MEMBERS(RebackTierCell, Component, targetText, buttonText, item, reachedObj, stateImage, getButton, index, OnGetClick)
MEMBERS(RebackActivityCanvas, Component, m_LimitedTimeText, m_DescrptionText, m_ActivityPlayerPanel,
        m_InactivityPlayerPanel, m_ActivityPlayerInviteIDText, tierCells, m_ActivityPlayerAwardProgressImage,
        m_SliderStartPos, m_Sliderinterval, m_TotalInvitee, inactivityPlayerAward, m_InactivityPlayerInputObj,
        m_InactivityPlayerResultText, m_InactivityPlayerGetAwardButtonText, m_InactivityPlayerGetAwardButton,
        m_InactivityPlayerFinishedAwardImage, ShowActivityPlayerPanel, UpdateActivityPlayerPanel,
        ShowInActivityPlayerPanel, OnGetAwardClick)
MEMBERS(RebackActivityMgr, Component, rootCanvas, SetInactivityPlayerAwardCompleted, Show, DestroyCanvas,
        ShowActivityPlayerPanel, UpdateActivityPlayerPanel, ShowInActivityPlayerPanel, RegressCode)
