/*
 * Presents battle messages that need a single step of display. Process opens the show with
 * BeginShow, reads the message being handled, passes its values to the trap, environment, hero,
 * chat or panel code and closes with Finish. Two presenters hold Finish back through Invoke: the
 * fatigue hint for a fixed time, and a fighter's line for the delay in its table row. None of
 * these classes adds a field, so whatever a step needs must be read from the message or the battle
 * logic at that moment.
 */
#include "battle/logic/presenters/small_presenters.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/env_static.h"
#include "battle/logic/trap_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/displays/battle_chat.h"
#include "battle/screen/displays/battle_effects.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/packet.h"
#include "tables/battle_tuning.h"

namespace {

constexpr float kFatigueSeconds = 2;

}  // namespace

void MsgProcess_NewTrapNtf::Process() {
  BeginShow();
  const Protocol::NewTrapNotify& ntf = *Message().new_trap_notify;
  TrapStatic& traps = *TrapStatic::Instance();
  // The trap has to be created first, because CreateTrap_Show is given nothing but the unique id
  // to find it by.
  traps.CreateTrap(Logic().IsFriendTeam(ntf.team), ntf.uniqueId, ntf.cardId);
  traps.CreateTrap_Show(ntf.uniqueId);
  traps.UpdateAllTrapUnit();
  Finish();
}

void MsgProcess_ClearTrapNtf::Process() {
  BeginShow();
  const bool bFriend = Logic().IsFriendTeam(Message().clear_trap_notify->teamType);
  TrapStatic& traps = *TrapStatic::Instance();
  // Here the display goes before the data, the reverse of laying a trap, so the side's traps still
  // exist while their display is taken down.
  traps.ClearTrap_Show(bFriend);
  traps.ClearTrap(bFriend);
  traps.UpdateAllTrapUnit();
  Finish();
}

void MsgProcess_NewEnvNtf::Process() {
  BeginShow();
  EnvStatic::Instance()->CreateEnv(Protocol::eEnvironmentType(Message().environment_change_notify->environmentType));
  EnvStatic::Instance()->ShowEnv();
  Finish();
}

void MsgProcess_FatigueNtf::Process() {
  BeginShow();
  const bool bFriend = Logic().IsFriendTeam(Message().fatigue_notify->team);
  BattleHintStatic::Instance()->Show(LanguageText(bFriend ? "ScriptText011" : "ScriptText012"));
  Invoke(&MsgProcess_FatigueNtf::Complete, kFatigueSeconds);
}

void MsgProcess_FatigueNtf::Complete() { Finish(); }

void MsgProcess_BattleTalkNtf::Process() {
  BeginShow();
  const Protocol::BattleNpcDialogueNtf& ntf = *Message().battle_npc_dialogue_ntf;
  const Ref<Hero> hero = Logic().GetHeroByIndex(uint32_t(ntf.hero_id));
  const auto line = BattleNpcTalkStaticDataSingleton::Instance()->GetTalkByID(uint32_t(ntf.dialogue_id));
  // An unknown hero or talk id ends the show at once, so a message without a usable line doesn't
  // leave the presenter open.
  if (!hero || !line) return Finish();
  const std::string text = LanguageText(line->talkContent);
  Log(text);
  hero->Talk(text);
  // The table row alone decides how long the presenter stays open; the talk itself reports no end
  // here.
  Invoke(&Presenter::Finish, float(line->delay));
}

void MsgProcess_BattleProtectNtf::Process() {
  BeginShow();
  const Protocol::ShieldUpdateNotify& ntf = *Message().shield_update_ntf;
  // An index without a hero changes nothing, and the show still finishes.
  if (const Ref<Hero> hero = Logic().GetHeroByIndex(ntf.heroIndex)) hero->ModifyProtect(int32_t(ntf.shiledNum));
  Finish();
}

void MsgProcess_BattleChatNtf::Process() {
  BeginShow();
  AddChat(*Message().battle_chat_notify);
  Finish();
}

void MsgProcess_BattleChatNtf::AddChat(const Protocol::BattleChatNotify& ntf) {
  // Needs neither BeginShow nor Finish, so it can run beside another presenter's show. A team that
  // isn't the friendly one goes to the enemy's chat display.
  if (Logic().IsFriendTeam(ntf.team))
    FriendChatInfoStatic::Instance()->AddChat(ntf.chatType);
  else
    EnemyChatInfoStatic::Instance()->AddChat(ntf.chatType);
}

void MsgProcess_ReviveCountDownNtf::Process() {
  BeginShow();
  // The second argument is false in live play; ReconnectMgr calls the same hook with true.
  BattleHooks::ShowReviveCountDown(Logic().GetCurMsg(), false);
  Finish();
}

void MsgProcess_BuffSelectNtf::Process() {
  BeginShow();
  BattleHooks::ShowBuffChoice(Logic().GetCurMsg(), false);
  Finish();
}

MEMBERS(MsgProcess_NewTrapNtf, Presenter)
MEMBERS(MsgProcess_ClearTrapNtf, Presenter)
MEMBERS(MsgProcess_NewEnvNtf, Presenter)
MEMBERS(MsgProcess_FatigueNtf, Presenter, Complete)
MEMBERS(MsgProcess_BattleTalkNtf, Presenter)
MEMBERS(MsgProcess_BattleProtectNtf, Presenter)
MEMBERS(MsgProcess_BattleChatNtf, Presenter, AddChat)
MEMBERS(MsgProcess_ReviveCountDownNtf, Presenter)
MEMBERS(MsgProcess_BuffSelectNtf, Presenter)
