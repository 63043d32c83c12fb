/*
 * Runs the guild screen: opens and closes it, changes its tabs and lights the red dots. curState
 * is the tab on show, lastState the one before it, and preState the one asked for while the
 * guild's record is being fetched. With a guild, Show just notes the tab and requests the record,
 * and Init then makes the switch. Redraw can be called at any time and reads everything from
 * GuildData.
 */
#include "features/guild/guild_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/guild_requests.h"
#include "engine/preferences.h"
#include "engine/toggle.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/guild/guild_data.h"
#include "features/guild/info/guild_detail_info_panel.h"
#include "features/guild/joining/guild_msg_panel.h"
#include "features/guild/joining/guild_no_join_panel.h"
#include "features/guild/wishes/guild_wish_panel.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/ui_lobby_event.h"
#include "ui/fill.h"

namespace {

// Closes the two panels that a change of tab only hides.
void CloseHiddenTabs() {
  GuildDetailInfoPanel::Instance()->DestroyCanvas();
  GuildWishPanel::Instance()->DestroyCanvas();
}

}  // namespace

void GuildCanvas::Start() { gameCommonUnit->UpdateData(); }

void GuildCanvas::OnBackClick() { GuildMgr::Instance()->DestoryCanvas(); }
// The toggle's index is taken as the number of the state itself, unlike its place in togList,
// which counts from Info.
void GuildCanvas::OnToggleClick(int index) { GuildMgr::Instance()->SwitchMainState(GuildMgr::eState(index)); }

void GuildMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestoryCanvas(); });
}

void GuildMgr::Show(eState state) {
  if (!rootCanvas.Open(object())) return;
  // Without a guild the wish outlasts the switch to NoJoin below, so Init can still follow it if a
  // guild comes.
  preState = state;
  Redraw();
  if (OwnGuild().guildInfo) return GuildRequests::GuildInfoReq();
  GuildRequests::GuildInviteListReq();
  SwitchMainState(eState::NoJoin);
}

// A tab that was asked for goes first. Otherwise just a screen without a tab moves to Info, so a
// fresh record doesn't pull the player away from Wish, for example. The comparisons need None and
// NoJoin to stand before the tabs in eState.
void GuildMgr::Init() {
  if (!OwnGuild().guildInfo)
    SwitchMainState(eState::NoJoin);
  else if (preState > eState::NoJoin)
    SwitchMainState(preState);
  else if (curState <= eState::NoJoin)
    SwitchMainState(eState::Info);
}

void GuildMgr::SwitchMainState(eState nextState) {
  if (!rootCanvas) return;
  if (!OwnGuild().guildInfo) nextState = eState::NoJoin;
  // Comes before the early return, so the request counts as met even if its tab is already open.
  if (nextState != eState::NoJoin) preState = eState::None;
  if (nextState == curState) return;
  ShowPanel(curState, false);
  if (nextState == eState::NoJoin) CloseHiddenTabs();
  // The boss's panel and the list of guilds have headers of their own.
  SetShown(rootCanvas->mainPanel, nextState != eState::NoJoin && nextState != eState::Battle);
  for (size_t i = 0; i < rootCanvas->togList.size(); ++i)
    rootCanvas->togList[i]->SetOn(size_t(nextState) == i + size_t(eState::Info));
  // Must be done before the new panel is shown: outside its period GuildBattlePanel calls
  // BackToLastState from within Show, which needs the new curState and lastState.
  lastState = std::exchange(curState, nextState);
  ShowPanel(nextState, true);
}

// None matches no panel, so the first switch after opening has nothing to hide.
void GuildMgr::ShowPanel(eState state, bool show) {
  if (state == eState::NoJoin) GuildNoJoinPanel::Instance()->Show(show);
  if (state == eState::Info) GuildDetailInfoPanel::Instance()->Show(show);
  if (state == eState::Wish) GuildWishPanel::Instance()->Show(show);
  if (state == eState::Battle) GuildBattlePanel::Instance()->Show(show);
}

// After None or NoJoin there is no tab to return to, so Info is taken.
void GuildMgr::BackToLastState() { SwitchMainState(lastState > eState::NoJoin ? lastState : eState::Info); }

void GuildMgr::DestoryCanvas() {
  // With curState left as it was, opening the same tab next time would end at the early return of
  // SwitchMainState and show nothing.
  ShowPanel(std::exchange(curState, eState::None), false);
  CloseHiddenTabs();
  GuildMsgPanel::Instance()->DestroyCanvas();
  rootCanvas.Close();
}

void GuildMgr::Redraw() {
  // The lobby's dot is updated even while the guild screen is closed.
  if (auto lobby = UI_LobbyEvent::Instance()) SetShown(lobby->guildRemind, CheckHaveGuildEvent());
  if (!rootCanvas) return;
  SetShown(rootCanvas->infoRedTipObj, !OwnGuild().applyList.empty());
  SetShown(rootCanvas->wishRedTipObj, CheckCanSupplication() || CheckMySupplicationComplete());
  GuildMsgPanel::Instance()->Init();
  if (auto list = OpenScreenOf<GuildNoJoinPanel>()) list->Redraw();
  // Without a guild there is no record for the two panels below to draw from.
  if (!OwnGuild().guildInfo) return;
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>()) info->Redraw();
  if (auto wishes = OpenScreenOf<GuildWishPanel>()) wishes->Redraw();
}

bool GuildMgr::CheckHaveGuildEvent() {
  const GuildData& guild = OwnGuild();
  if (!guild.guildInfo) return !guild.inviteList.empty();
  return !guild.applyList.empty() || CheckCanSupplication() || CheckMySupplicationComplete();
}

// A wish can be made once a day, so yesterday's counts like none.
bool GuildMgr::CheckCanSupplication() {
  const auto& wish = OwnGuild().mySupplicationInfo;
  return !wish || !TimeMgr::Instance()->IsToday(wish->supplicationTime);
}

bool GuildMgr::CheckMySupplicationComplete() {
  GuildData& guild = OwnGuild();
  const auto& wish = guild.mySupplicationInfo;
  // A time from today stored under the player's key silences the sign until the day is over.
  if (!wish || TimeMgr::Instance()->IsToday(uint64_t(Preferences().GetInt(WishRecordPrefsKey())))) return false;
  uint32_t received = 0;
  // Gifts from before the present wish don't count towards it. For a wish of 10, later gifts of 4
  // and 6 complete it; after that the mark stays set, even if the records change, until a new wish
  // or the loss of the guild clears it.
  for (const auto& record : guild.recipientRecordList)
    if (record->donateTime >= wish->supplicationTime) received += record->pieceNum;
  return guild.isMySupComplete |= received >= GuildData::GetSupplicationFragmentCount(wish->pieceId);
}

// A gift counts if it was made after the wish and today, so a new wish by the same member for the
// same fragment can be helped again.
bool GuildMgr::CheckDonateOther(uint64_t roleId, uint32_t pieceId, uint64_t time) {
  return std::ranges::any_of(OwnGuild().donationRecordList, [&](const auto& record) {
    return record->recipient == roleId && record->pieceId == pieceId && record->donateTime > time &&
           TimeMgr::Instance()->IsToday(record->donateTime);
  });
}

std::string GuildMgr::WishRecordPrefsKey() {
  // The role's id keeps the players who share a device apart.
  return std::to_string(Player().RoleInfo->roleId) + "supplication record flag";
}
void GuildMgr::ResetWishRecordFlag() { Preferences().Delete(WishRecordPrefsKey()); }

MEMBERS(GuildCanvas, Component, gameCommonUnit, mainPanel, panelRoot, togList, infoRedTipObj, wishRedTipObj,
        OnBackClick, OnToggleClick)
MEMBERS(GuildMgr, Component, rootCanvas, curState, preState, lastState, Show, Init, SwitchMainState, BackToLastState,
        DestoryCanvas, Redraw, CheckHaveGuildEvent, CheckCanSupplication, CheckMySupplicationComplete, CheckDonateOther,
        WishRecordPrefsKey, ResetWishRecordFlag)
