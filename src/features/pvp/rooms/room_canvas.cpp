/*
 * Draws a room for two and passes its buttons on to RoomMgr or straight to RoomRequests. Who owns
 * the room, who is ready and the room's number are read from RoomMgr at each drawing, so RoomMgr
 * must be up to date before ShowRoom or UpdateOwnerUI is called. ShowInvitations fills the invite
 * panel with rows, each of which runs its own countdown and remembers whether it is chosen.
 * RoomEntrance stands outside the room and asks to create or enter one.
 */
#include "features/pvp/rooms/room_canvas.h"

#include <charconv>

#include "dispatch/requests/room_requests.h"
#include "engine/scroll_view.h"
#include "engine/text_field.h"
#include "features/cards/deck_rows.h"
#include "features/pvp/shared/kept_team.h"
#include "foundation/language_text.h"
#include "net/protocol/challenge.h"
#include "net/protocol/hero.h"
#include "net/protocol/room.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int32_t kReady = 1;

RoomMgr& Rooms() { return *RoomMgr::Instance(); }

}  // namespace

void RoomPlayerItem::Init(RoomMgr::Member member, bool isOwner) {
  // An empty member means a free place: it shows the invite button in place of the content, and
  // nothing below is read.
  rpinfo = std::move(member);
  SetShown(content, bool(rpinfo));
  SetShown(objInvite, !rpinfo);
  if (!rpinfo) return;
  // Players edit their own team alone. The kick button is for the owner and sits on the guest's
  // place, and the ready mark is the guest's too, because the owner starts the match instead.
  SetShown(btnEdit, rpinfo == Rooms().localRPT);
  SetShown(objKick, Rooms().isLocalOwner && !isOwner);
  SetShown(objReadyFinish, !isOwner && rpinfo->state == kReady);
  player->Show(PlayerBrief(*rpinfo->player->brief_info));

  List<uint32_t> heroes, cards;
  for (const auto& hero : rpinfo->player->hero_info) heroes.push_back(uint32_t(hero->hero_id));
  ShowTeam(heroIcon, heroes);
  const auto& deck = rpinfo->player->card_info;
  // A player may have no deck; the name and the cards are then drawn empty, which also clears
  // those of whoever sat here before.
  if (deck)
    for (const auto& card : deck->card_info) cards.push_back(uint32_t(card->card_id));
  ShowDeckArt(scrollSet->imageContainer, nullptr);
  ShowDeck(*scrollSet, deck ? deck->grop_name : "", cards);
}

void RoomPlayerItem::ClickInvite() { Rooms().ShowInvitePanel(RoomMgr::InviteType::friends); }
void RoomPlayerItem::ClickKick() { Rooms().ClickKick(); }
void RoomPlayerItem::ClickEdit() { Rooms().ClickEdit(); }

void RoomInviteItem::Init(const PlayerBrief& who) {
  player->Show(who);
  roleId = who.roleId;
  cdTime = Rooms().CheckCD(roleId);
  // A row may be filled again while its countdown runs. Without this the old timer would go on
  // beside the new one and the seconds would pass too fast.
  CancelInvoke();
  DoTime();
}

void RoomInviteItem::DoTime() {
  ShowChosen(false);
  // One is taken off before the test, so a wait of 3 shows 2, then 1, and then frees the row. The
  // choice is cleared on each tick, and when the time is up no further tick is ordered.
  inviteCD = --cdTime > 0;
  SetShown(objDark, inviteCD);
  SetShown(txtInvite, inviteCD);
  if (!inviteCD) return;
  SetText(txtInvite, std::to_string(cdTime) + LanguageText("ClientLang_123"));
  Invoke(&RoomInviteItem::DoTime, 1);
}

void RoomInviteItem::ClickItem() {
  // A row that is still waiting can't be chosen; a free one switches between chosen and not.
  if (!inviteCD) ShowChosen(!toAdd);
}

void RoomInviteItem::ShowChosen(bool chosen) {
  toAdd = chosen;
  SetShown(objChoose, chosen);
}

void RoomCanvas::ResetView() {
  for (const auto& place : listPlayers) SetShown(place, false);
  SetText(txtRoomName, std::to_string(Rooms().lv));
  SetText(txtLvl, Format("{0}~{1}", Rooms().lvmin, Rooms().lvmax));
  SetShown(btnCancle, false);
  // Start stays unusable until UpdateOwnerUI finds a guest who is ready.
  SetUsable(btnStart, false);
}

void RoomCanvas::ShowRoom(const List<RoomMgr::Member>& members) {
  SetText(txtRoomId, std::to_string(Rooms().roomId));
  UpdateOwnerUI(Rooms().isLocalOwner);
  RoomMgr::Member owner, guest;
  // Members are sorted by role and not by their order in the list. A role that nobody fills stays
  // empty, and Init draws it as a free place. The owner takes the first place, the guest the
  // second.
  for (const auto& member : members) (member->is_owner ? owner : guest) = member;
  listPlayers[0]->Init(owner, true);
  listPlayers[1]->Init(guest, false);
  for (const auto& place : listPlayers) SetShown(place, true);
}

// `owner` says whether the local player owns the room. The owner sees the start button, usable
// once the other player is ready; the guest sees either ready or cancel, by his own state.
void RoomCanvas::UpdateOwnerUI(bool owner) {
  const RoomMgr::Member &local = Rooms().localRPT, &remote = Rooms().remoteRPI;
  const bool is_ready = local && local->state == kReady;
  SetShown(btnStart, owner);
  SetUsable(btnStart, owner && remote && remote->state == kReady);
  SetShown(btnReady, !owner && !is_ready);
  SetShown(btnCancle, !owner && is_ready);
}

void RoomCanvas::ShowInvitations(const List<PlayerBrief>& players, RoomMgr::InviteType tab) {
  // A tab's place in the list has to match its number in InviteType.
  for (size_t i = 0; i < inviteTabs.size(); ++i) inviteTabs[i]->SetOn(i == size_t(tab));
  // Emptied first, so that the list holds just the rows of this filling.
  inviteItems.clear();
  FillRows<RoomInviteItem>(*objInviteItem, players.size(), [&](RoomInviteItem& item, size_t i) {
    item.Init(players[i]);
    inviteItems.emplace_back(&item);
  });
  SetShown(noInvitations, players.empty());
  SetShown(objInvitePanel, true);
}

void RoomCanvas::SyncFromServerEditScrollButtons(const List<uint32_t>& scrolls) { ShowCards(lScrolls, scrolls); }

void RoomCanvas::ClickQuitRoom() {
  MessageBoxMgr::Instance()->ShowError(
      LanguageText("ClientLang_9"), LanguageText("ClientLang_122"), [] { RoomRequests::SendQuitRoomReq(); }, [] {});
}

void RoomCanvas::ClickKickPlayer() { RoomRequests::SendKickOutRoomReq(0); }
void RoomCanvas::ClickReady() { RoomRequests::SendReadyRoomReq(); }
void RoomCanvas::ClickCancle() { RoomRequests::SendCancleReadyRoomReq(); }
void RoomCanvas::ClickInviteType(RoomMgr::InviteType type) { Rooms().ShowInvitePanel(type); }

void RoomCanvas::ClickInvitePanelOk() {
  // RoomMgr handles the choice while the panel is still open; hiding comes after.
  Rooms().ClickInvitePanelOK();
  ClickInvitePanelCancle();
}

void RoomCanvas::ClickInvitePanelCancle() { SetShown(objInvitePanel, false); }

void RoomEntrance::Create() { Rooms().SendCreateRoomReq(); }
void RoomEntrance::EnterAny() { Rooms().SendRandomEnter(); }

void RoomEntrance::EnterByNumber() {
  const std::string& typed = numberField->text();
  int32_t number = 0;
  const auto read = std::from_chars(typed.data(), typed.data() + typed.size(), number);
  // The whole text must be a number that fits. An empty field, "12a" and a number too large for 32
  // bits all end in the hint, and no request is sent.
  if (read.ec != std::errc() || read.ptr != typed.data() + typed.size()) return ShowHint("RoomNumberMissing");
  Rooms().SendEnterRoom(number);
}

MEMBERS(RoomPlayerItem, Component, content, player, btnEdit, objKick, objReadyFinish, objInvite, heroIcon, scrollSet,
        rpinfo, ClickInvite, ClickKick, ClickEdit, Init)
MEMBERS(RoomInviteItem, Component, objChoose, objDark, txtInvite, player, inviteCD, toAdd, roleId, cdTime, ClickItem,
        DoTime, Init)
MEMBERS(RoomCanvas, Component, txtRoomId, txtRoomName, txtLvl, objInvitePanel, objInviteItem, noInvitations, inviteTabs,
        lScrolls, btnStart, btnReady, btnCancle, listPlayers, inviteItems, SyncFromServerEditScrollButtons,
        ClickQuitRoom, ClickKickPlayer, ClickReady, ClickCancle, ClickInviteType, ClickInvitePanelOk,
        ClickInvitePanelCancle, UpdateOwnerUI)
MEMBERS(RoomEntrance, Component, numberField, Create, EnterAny, EnterByNumber)
