// The messages of a battle. Its entry, and when a message may pass, stand in dispatch/battle_messages.cpp.
#include "dispatch/answers/battle_answers.h"

#include "account/account_data.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/entry_presenters.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/screen/displays/mana_info_static.h"
#include "boot/loading/loading_mgr.h"
#include "dispatch/message_handler.h"
#include "dispatch/routes.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "net/protocol/mode.h"
#include "net/protocol/packets.h"
#include "ui/waiting_res_mgr.h"

namespace BattleAnswers {

using Msg = const Ref<Protocol::BattleMessage>&;
using Body = const Protocol::Message&;  // what the envelope carries: always the message that its id names

// Moves the message handler into its battle state. It needs nothing from the message and so takes
// no parameter.
void OnBattleStartNtf() {
  DebugOutput::Log("OnBattleStartNtf");
  MessageHandler::Instance()->SetState(MessageHandler::eState::Battle);
}

void OnReviveCoinRes(const Protocol::UseReviveCoinRes& answer) {
  if (Refusal refusal{answer}) {
    // The battle hears of the refusal before it is logged; the player gets no box from here.
    BattleHooks::OnReviveRefused();
    return refusal.Log("ReviveCoinError");
  }
  // With no revive message being processed there is nobody to take the answer, and the countdown
  // is left alone too.
  if (MsgProcess_ReviveNtf::IsNull()) return;
  MsgProcess_ReviveNtf::Instance()->OnUseReviveCoinRes(answer);
  BattleHooks::CloseReviveCountDown();
}

// The revive answer is handled through this table. Its row in kBattleRoutes has null for live
// play, so the same id arriving there as a battle message is logged as an error.
const RouteTable<"BattleAnswers"> kRoutes = {
    ROUTE(PID_BATTLESTART_NTF, Lobby, KeepsWait, OnBattleStartNtf),
    ROUTE(PID_USE_REVIVE_COIN_RES, Global, EndsWait, OnReviveCoinRes),
};

void OnBuffSelectRes(const Protocol::BuffSelectRes& answer) {
  // The rows of kBattleRoutes have no EndsWait, so the handler ends the waiting itself, and before
  // the refusal check, so that a refusal can't leave the waiting screen up.
  WaitingResMgr::Instance()->Hide();
  if (Refusal refusal{answer}) return refusal.Log("BuffSelectError");
  BattleHooks::OnBuffChosen(answer.index);
}

void UpdateManaNtf(const Protocol::CurrentTurnAddManaNtf& ntf) {
  if (auto mana = ManaInfoStatic::Instance()) mana->UpdateNextMana(uint32_t(ntf.team_index), uint32_t(ntf.add_mana));
}

void OnBattleChatNtf(const Protocol::BattleChatNotify& ntf) { BattleLogicStatic::Instance()->OnBattleChatNtf(ntf); }

void OnBattleEndNtf(Msg msg, Body) {
  const Protocol::BattleEndNotify& end = *msg->battle_end_notify;
  // An offline message is dropped before it is cached or counted.
  if (end.isOfflineMsg) return;
  // Cached ahead of the replay check, so a replay gets its ending too. The cache wants the whole
  // envelope, which is why this handler takes msg and leaves the body unused.
  BattleLogicStatic::Instance()->CacheBattleEndNtf(msg);
  // The end can come while the battle's start is still awaited; the loading screen is then taken
  // down here.
  if (MessageHandler::Instance()->m_bWaitingBattleStart) LoadingMgr::Instance()->Hide();
  if (BattleHooks::IsReplay()) return;  // the result isn't the viewer's
  if (end.matchType == Protocol::ArenaMatch && Player().RoleInfo->arenaInfo)
    Player().RoleInfo->arenaInfo->results.push_back(end.result);
  if (end.result == Protocol::Match_Win) BattleTutorialHooks::OnBattleWon();
}

// Nothing need follow a battle's end, not even the reconnect's closing marker. It is played once the battle is shown.
void EndReconnectedBattle(Msg msg, Body body) {
  // The early returns in OnBattleEndNtf leave only that function, so the fast-forward is ended
  // even after an offline message or in a replay.
  OnBattleEndNtf(msg, body);
  ReconnectMgr::Instance()->EndFastForward();
}

// Stands for a message that is expected but needs nothing. DeliverBattleMessage compares handlers
// with this address and returns silently, while a null handler is logged as an error, so the two
// mustn't be swapped in the table.
void Skip(Msg, Body) {}

// Turns a caching method of the battle logic into a plain function that fits BattleRoute::Handler.
// The method is a template argument, so each one yields a function of its own and the table needs
// no captured state. The method takes its Ref by value and so gets its own copy. Unary * binds
// before .*, so the instance is dereferenced first.
template <void (BattleLogicStatic::*kCache)(Ref<Protocol::BattleMessage>)>
void Cache(Msg msg, Body) {
  (*BattleLogicStatic::Instance().*kCache)(msg);
}
constexpr auto Enqueue = Cache<&BattleLogicStatic::HandleCacheMsg>;
constexpr auto Group = Cache<&BattleLogicStatic::CacheGroupNtf>;

// Hands a handler the envelope or the message in it, whichever it takes.
template <class Message>
void Pass(void (*handler)(const Message&), Msg, Body body) {
  // The cast is unchecked. It holds only as long as a row pairs an id with a handler for that id's
  // message type; a wrong pair would still compile and then read the wrong type.
  handler(static_cast<const Message&>(body));
}
// Chosen for handlers that take the Ref: the template above can't deduce a Message from a by-value
// parameter, so the two overloads never compete.
void Pass(void (*handler)(Ref<Protocol::BattleMessage>), Msg msg, Body) { handler(msg); }
// The handler is a template argument, so To<OnBuffSelectRes> is itself an ordinary function
// pointer that can stand in a row.
template <auto kHandler>
void To(Msg msg, Body body) {
  Pass(kHandler, msg, body);
}

struct BattleRoute {
  using Handler = void (*)(Msg, Body);
  Protocol::PacketId id;
  Handler live, fast_forward;  // null where the message isn't expected
};

using Logic = BattleLogicStatic;
using Rebuild = ReconnectMgr;

// Live messages are mostly queued for the battle logic, while a fast-forward mostly rebuilds the
// state through ReconnectMgr. PID_TURNSTART_NTF, for instance, is enqueued live but goes to
// HandleTurnStart in a reconnect. The search takes the first row with an id, so a second row for
// it would never be reached; otherwise the order doesn't matter.
const BattleRoute kBattleRoutes[] = {
    {Protocol::PID_USE_ACTIVESKILL_RES, Cache<&Logic::CacheUseSkillRes>, Skip},
    {Protocol::PID_USE_CARD_RES, Cache<&Logic::CacheUseScrollRes>, To<Rebuild::HandleUseScrollRes>},
    {Protocol::PID_PHASE_END_RES, Cache<&Logic::CacheWaitRes>, To<Rebuild::HandleWaitRes>},
    {Protocol::PID_CHANGE_SUB_RES, Enqueue, Skip},
    {Protocol::PID_USE_REVIVE_COIN_RES, nullptr, Skip},
    {Protocol::PID_BUFF_SELECT_RES, To<OnBuffSelectRes>, To<OnBuffSelectRes>},
    {Protocol::PID_TURNSTART_NTF, Enqueue, To<Rebuild::HandleTurnStart>},
    {Protocol::PID_PHASESTART_NTF, Enqueue, To<Rebuild::HandlePhaseStart>},
    {Protocol::PID_GETCARD_NTF, Enqueue, To<Rebuild::HandleGetScroll>},
    {Protocol::PID_USEACTIVESKILL_NTF, Group, To<Rebuild::HandleUseSkillNtf>},
    {Protocol::PID_USE_CARD_NTF, Group, To<Rebuild::HandleUseScrollNtf>},
    {Protocol::PID_BUFFCREATE_NTF, Enqueue, To<Rebuild::HandleCreateBuff>},
    {Protocol::PID_BUFFDESTORY_NTF, Enqueue, To<Rebuild::HandleDestroyBuff>},
    {Protocol::PID_BUFFADD_NTF, Enqueue, To<Rebuild::HandleAddBuff>},
    {Protocol::PID_BUFFREMOVE_NTF, Enqueue, To<Rebuild::HandleRemoveBuff>},
    {Protocol::PID_BUFFUPDATE_TURN_NTF, Enqueue, To<Rebuild::HandleUpdateBuffTurn>},
    {Protocol::PID_PASSIVESKILL_NTF, Group, Skip},
    {Protocol::PID_HERO_COUNTDOWN_NTF, Skip, Skip},
    {Protocol::PID_CHANGE_SUBSITUTE_NTF, Enqueue, To<Rebuild::HandleReplace>},
    {Protocol::PID_DISCARD_NTF, Group, To<Rebuild::HandleDiscardScroll>},
    {Protocol::PID_BATTLE_END_NTF, OnBattleEndNtf, EndReconnectedBattle},
    {Protocol::PID_SEL_SUB_NTF, Enqueue, To<Rebuild::HandleReplaceByServer>},
    {Protocol::PID_LOADING_FINISH_NTF, nullptr, Skip},
    {Protocol::PID_PHASEEND_COUNTDOWN_NTF, Skip, Skip},
    {Protocol::PID_BATTLE_CHAT_NTF, To<OnBattleChatNtf>, Skip},
    {Protocol::PID_RECOVER_MP_NTF, Enqueue, To<Rebuild::HandleManaChange>},
    {Protocol::PID_ACTION_START_NOTIFY, Cache<&Logic::CacheActionStartNtf>, Skip},
    {Protocol::PID_ATTR_CHANGE_NTF, Cache<&Logic::CacheAttrChangeNtf>, To<Rebuild::HandleAttrChange>},
    {Protocol::PID_NEW_TRAP_NTF, Enqueue, To<Rebuild::HandleCreateTrap>},
    {Protocol::PID_TRAP_TRIGGERED_NTF, Group, To<Rebuild::HandleTriggerTrap>},
    {Protocol::PID_SKILL_CD_CLEAR_NTF, Enqueue, To<Rebuild::HandleClearSkillCD>},
    {Protocol::PID_FATIGUE_NTF, Enqueue, Skip},
    {Protocol::PID_ENVIRONMENT_CHANGE_NTF, Enqueue, To<Rebuild::HandleCreateEnv>},
    {Protocol::PID_ACTION_SEQUENCE_NTF, Enqueue, To<Rebuild::HandleActionList>},
    {Protocol::PID_CLEAR_TRAP_NTF, Enqueue, To<Rebuild::HandleClearTrap>},
    {Protocol::PID_NEW_INFINITE_LEVEL_NTF, Enqueue, To<Rebuild::HandleInfiniteLevel>},
    {Protocol::PID_RECOVER_HP_NTF, Cache<&Logic::CacheRecoverHpNtf>, To<Rebuild::HandleRecoverHp>},
    {Protocol::PID_HERO_WAIT_NTF, Enqueue, Skip},
    {Protocol::PID_UP_CARD_INFO_NTF, Enqueue, To<Rebuild::HandleUpdateScrollInfoNtf>},
    {Protocol::PID_REVIVE_NTF, Enqueue, To<Rebuild::HandleReviveNtf>},
    {Protocol::PID_BUFF_SELECT_NTF, Enqueue, To<Rebuild::HandleBuffSelectNtf>},
    {Protocol::PID_REVIVE_COUNTDOWN_NTF, Enqueue, To<Rebuild::HandleReviveCountDownNtf>},
    {Protocol::PID_SHIELD_UPDATE_NTF, Enqueue, Enqueue},
    {Protocol::PID_BATTLE_NPC_DIALOGUE_NTF, Enqueue, Enqueue},
    {Protocol::PID_DELAY_ENTRY_CHANGE_SUB_NTF, Enqueue, To<Rebuild::HandleDelayChangeHero>},
    {Protocol::PID_CARD_POOL_NUM_NTF, Enqueue, To<Rebuild::HandleUpdateCardNum>},
    {Protocol::PID_CURRENT_TURN_ADD_MANA_NTF, To<UpdateManaNtf>, To<UpdateManaNtf>},
    {Protocol::PID_ADD_PASSIVE_SKILL_NTF, Enqueue, To<Rebuild::HandleAddPassiveSkillNtf>},
    {Protocol::PID_CHANGE_SKILL_NTF, Enqueue, To<Rebuild::HandleChangeSkillNtf>},
};

}  // namespace BattleAnswers

void DeliverBattleMessage(const Protocol::Packet& packet, bool fast_forward) {
  const Protocol::Payload payload = Protocol::Unwrap(packet);
  const auto route = std::ranges::find(BattleAnswers::kBattleRoutes, payload.id, &BattleAnswers::BattleRoute::id);
  // Tested before the row is read, since the end iterator mustn't be dereferenced. An unknown id
  // gets a null handler and so ends in the error below.
  const bool known = route != std::end(BattleAnswers::kBattleRoutes);
  const auto handler = !known ? nullptr : fast_forward ? route->fast_forward : route->live;
  // Comes before the check of the body, so a skipped message may lack its body without being
  // logged.
  if (handler == BattleAnswers::Skip) return;
  // PID_LOADING_FINISH_NTF shows the difference: live its handler is null and the error is logged,
  // while in a fast-forward it is Skip and has already returned above.
  if (!handler || !payload.message)
    return DebugOutput::LogError("OnBattleMessage Error " + MessageHandler::Name(payload.id));
  // The body is dereferenced only here, after the null check, so handlers can rely on a real
  // message. They run inside Guard, under the message's name.
  Guard(Protocol::NameOf(payload.id), [&] { handler(packet.battle_message, *payload.message); });
}
