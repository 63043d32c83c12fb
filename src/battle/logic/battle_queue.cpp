// The battle logic's queue: what is done with a message as it arrives, and when and by whom it is played.
#include <set>

#include "battle/logic/action.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/answer_presenters.h"
#include "battle/logic/presenters/battle_end.h"
#include "battle/logic/presenters/battle_start.h"
#include "battle/logic/presenters/buff_presenters.h"
#include "battle/logic/presenters/entry_presenters.h"
#include "battle/logic/presenters/passive_presenters.h"
#include "battle/logic/presenters/scroll_presenters.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/logic/presenters/small_presenters.h"
#include "battle/logic/presenters/turn_presenters.h"
#include "battle/logic/presenters/update_presenters.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/state_mgr.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/log.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/packet.h"
#include "tables/magic_books.h"

namespace {

using Show = eMsgProcessState;

// Adds one component per type and files it under its own State(), so GetPresenter can index the
// list directly. The extra entry makes room for states that count up to the number of presenters:
// three of them give places 0 to 3. Two presenters with the same state would overwrite each other,
// and a higher state would lie outside the list.
template <class... Presenters>
List<Live<Presenter>> AddAll(Object& object) {
  List<Live<Presenter>> by_state(sizeof...(Presenters) + 1);
  for (Presenter* presenter : {static_cast<Presenter*>(object.Add<Presenters>())...})
    by_state[size_t(presenter->State())] = presenter;
  return by_state;
}

// The messages that one presenter plays from start to end.
constexpr std::pair<Protocol::PacketId, Show> kSingleShows[] = {
    {Protocol::PID_USE_ACTIVESKILL_RES, Show::UseSkillRes},
    {Protocol::PID_USE_CARD_RES, Show::UseScrollRes},
    {Protocol::PID_PHASE_END_RES, Show::WaitRes},
    {Protocol::PID_CHANGE_SUB_RES, Show::ReplaceRes},
    {Protocol::PID_TURNSTART_NTF, Show::TurnStartNtf},
    {Protocol::PID_PHASESTART_NTF, Show::PhaseStartNtf},
    {Protocol::PID_GETCARD_NTF, Show::GetScrollNtf},
    {Protocol::PID_BUFFCREATE_NTF, Show::BuffCreateNtf},
    {Protocol::PID_BUFFDESTORY_NTF, Show::BuffDestroyNtf},
    {Protocol::PID_BUFFADD_NTF, Show::BuffAddNtf},
    {Protocol::PID_BUFFREMOVE_NTF, Show::BuffRemoveNtf},
    {Protocol::PID_BUFFUPDATE_TURN_NTF, Show::BuffUpdateTurnNtf},
    {Protocol::PID_CHANGE_SUBSITUTE_NTF, Show::ReplaceNtf},
    {Protocol::PID_BATTLE_END_NTF, Show::BattleEndNtf},
    {Protocol::PID_RECOVER_MP_NTF, Show::RecoverManaNtf},
    {Protocol::PID_BATTLE_INFO_EX_NTF, Show::BattleInitNtf},
    {Protocol::PID_NEW_TRAP_NTF, Show::NewTrapNtf},
    {Protocol::PID_FATIGUE_NTF, Show::FatigueNtf},
    {Protocol::PID_ENVIRONMENT_CHANGE_NTF, Show::NewEnvNtf},
    {Protocol::PID_CLEAR_TRAP_NTF, Show::ClearTrapNtf},
    {Protocol::PID_NEW_INFINITE_LEVEL_NTF, Show::InfiniteLevelNtf},
    {Protocol::PID_RECOVER_HP_NTF, Show::RecoverHpNtf},
    {Protocol::PID_UP_CARD_INFO_NTF, Show::UpdateScrollInfoNtf},
    {Protocol::PID_REVIVE_NTF, Show::ReviveNtf},
    {Protocol::PID_BUFF_SELECT_NTF, Show::BuffSelectNtf},
    {Protocol::PID_REVIVE_COUNTDOWN_NTF, Show::ReviveCountDownNtf},
    {Protocol::PID_SHIELD_UPDATE_NTF, Show::ProtectNtf},
    {Protocol::PID_BATTLE_NPC_DIALOGUE_NTF, Show::NpcTalkNtf},
    {Protocol::PID_DELAY_ENTRY_CHANGE_SUB_NTF, Show::DelayHeroNtf},
    {Protocol::PID_CARD_POOL_NUM_NTF, Show::UpdateCardNumNtf},
    {Protocol::PID_ADD_PASSIVE_SKILL_NTF, Show::UpdatePassNtf},
    {Protocol::PID_CHANGE_SKILL_NTF, Show::ChangeSkillNtf},
};

// Whether a group of kind `inner` may stand inside one of kind `outer`. If not, its actions count as the outer
// group's.
bool CanNest(Show inner, Show outer) {
  // A second group of the same kind is not treated as nested, because its closing message could
  // not be told from the outer one's.
  if (inner == outer) return false;
  // A triggered trap can stand only inside a played skill or card, whereas the two kinds below can
  // stand inside any group of another kind.
  if (inner == Show::TriggerTrapNtf) return outer == Show::UseSkillNtf || outer == Show::UseScrollNtf;
  return inner == Show::TriggerSkillNtf || inner == Show::DiscardScrollNtf;
}

// One message type is split among three presenters by skill type; what is neither a role skill nor
// a level passive goes to the pet's. GroupMarkOf still reports TriggerSkillNtf for all three.
Show ShowOfPassive(const Protocol::PassiveSkillNotify& ntf) {
  if (ntf.skillType == Protocol::Role_Skill) return Show::TriggerSkillNtf;
  return ntf.skillType == Protocol::Level_Passive ? Show::LevelSkillNtf : Show::PetSkillNtf;
}

// Decoration only: a skill without a page, an unknown hero or a missing panel simply shows
// nothing.
void ShowMagicPage(const Ref<Hero>& hero, uint32_t skillId) {
  const auto page = MagicBookStaticDataSingleton::Instance()->GetBuffCfgBySkillID(int32_t(skillId));
  if (hero && page && hero->m_CommonInfoPanel) hero->m_CommonInfoPanel->PlayMagicEffect(page->skillPrefabName);
}

}  // namespace

// Tells which group a message opens or closes; an ordinary message gives an empty mark, which
// tests as false. Arrival, playback and SortAction share this reading, so a new kind of group has
// to be added here to be recognised in all three.
GroupMark GroupMarkOf(const Protocol::BattleMessage& msg) {
  if (msg.use_activeskill_notify) return {Show::UseSkillNtf, msg.use_activeskill_notify->flag};
  if (msg.use_card_ntf) return {Show::UseScrollNtf, msg.use_card_ntf->flag};
  if (msg.passive_skill_notify) return {Show::TriggerSkillNtf, msg.passive_skill_notify->flag};
  if (msg.discard_notify) return {Show::DiscardScrollNtf, msg.discard_notify->flag};
  if (msg.trap_triggered_notify) return {Show::TriggerTrapNtf, msg.trap_triggered_notify->flag};
  return {};
}

// Has to run before the first message is played, since StartMsg uses the presenters without a null
// test. The order of the types doesn't matter, as AddAll files them by state.
void BattleLogicStatic::AddPresenters() {
  m_presenters =
      AddAll<MsgProcess_BattleInitNtf, MsgProcess_InfiniteLevelNtf, MsgProcess_ReviveCountDownNtf, MsgProcess_ReviveNtf,
             MsgProcess_BuffSelectNtf, MsgProcess_TurnStartNtf, MsgProcess_PhaseStartNtf, MsgProcess_WaitRes,
             MsgProcess_ReplaceRes, MsgProcess_ReplaceNtf, MsgProcess_RecoverHpNtf, MsgProcess_RecoverManaNtf,
             MsgProcess_BattleChatNtf, MsgProcess_UseSkillNtf, MsgProcess_UseSkillRes, MsgProcess_TriggerSkillNtf,
             MsgProcess_LevelSkillNtf, MsgProcess_PetSkillNtf, MsgProcess_UpdateScrollInfoNtf, MsgProcess_UseScrollNtf,
             MsgProcess_UseScrollRes, MsgProcess_GetScrollNtf, MsgProcess_DiscardScrollNtf, MsgProcess_BuffCreateNtf,
             MsgProcess_BuffAddNtf, MsgProcess_BuffUpdateTurnNtf, MsgProcess_BuffRemoveNtf, MsgProcess_BuffDestroyNtf,
             MsgProcess_FatigueNtf, MsgProcess_NewTrapNtf, MsgProcess_NewEnvNtf, MsgProcess_TriggerTrapNtf,
             MsgProcess_ClearTrapNtf, MsgProcess_BattleEndNtf, MsgProcess_BattleTalkNtf, MsgProcess_ReliveHeroNtf,
             MsgProcess_BattleProtectNtf, MsgProcess_BattleDelayHero, MsgProcess_UpdateCardNumNtf,
             MsgProcess_UpdatePassNtf, MsgProcess_ChangeSkillNtf>(*object());
}

// Null for a state outside the list or one that no presenter has claimed.
Presenter* BattleLogicStatic::GetPresenter(eMsgProcessState state) const {
  return size_t(state) < m_presenters.size() ? m_presenters[size_t(state)].get() : nullptr;
}

Ref<Protocol::BattleMessage> BattleLogicStatic::GetCurMsg() const { return IsMsgEmpty() ? nullptr : m_ListMsg.front(); }
bool BattleLogicStatic::IsMsgEmpty() const { return m_ListMsg.empty(); }
// Looks at draws and discards of both teams, without asking whose they are.
bool BattleLogicStatic::HasScrollMsg() const {
  return std::ranges::any_of(m_ListMsg, [](const auto& msg) { return msg->get_card_notify || msg->discard_notify; });
}

bool BattleLogicStatic::IsShowEnd() const { return m_bMsgShowEnd; }
// Start and end both reset the time, so the watchdog measures each wait from the last of these
// calls.
void BattleLogicStatic::MsgShowStart() {
  m_bMsgShowEnd = false;
  m_fMsgHandleTime = 0;
}
void BattleLogicStatic::MsgShowEnd() {
  m_bMsgShowEnd = true;
  m_fMsgHandleTime = 0;
}
// Card shows have a flag of their own, beside the one for the message show. CacheUseScrollRes
// reads it to decide whether an answer must wait.
bool BattleLogicStatic::IsScrollShowEnd() const { return m_bScrollMsgShowEnd; }
void BattleLogicStatic::ScrollMsgShowStart() { m_bScrollMsgShowEnd = false; }
void BattleLogicStatic::ScrollMsgShowEnd() { m_bScrollMsgShowEnd = true; }

void BattleLogicStatic::HandleCacheMsg(Ref<Protocol::BattleMessage> msg) { m_ListMsg.push_back(std::move(msg)); }

// Keeps a stack of the groups open on arrival: an opening message pushes, a closing one pops. The
// stack tells the action and attribute messages that follow which group they belong to. It is
// separate from m_ListMsgProcessState, which OnActionStartNtf reads during playback and which may
// lag far behind.
void BattleLogicStatic::CacheGroupNtf(Ref<Protocol::BattleMessage> msg) {
  const GroupMark mark = GroupMarkOf(*msg);
  if (!mark) return;
  HandleCacheMsg(msg);
  if (mark.closes) {
    // A closing message returns here, before the mana is touched. Otherwise a skill that costs 3
    // would be charged once at its opening and again at its closing. An end without a beginning
    // leaves the empty stack alone.
    if (!m_ListCacheMsgProcessState.empty()) m_ListCacheMsgProcessState.pop_back();
    return;
  }
  m_ListCacheMsgProcessState.push_back({mark.kind});
  // The own mana is deducted on arrival, so that the next card is checked against the rest.
  if (msg->use_activeskill_notify && IsHeroFriend(msg->use_activeskill_notify->heroIndex))
    ManaInfoStatic::Instance()->Consume(true, msg->use_activeskill_notify->consumeMp);
  if (msg->use_card_ntf && IsFriendTeam(msg->use_card_ntf->team))
    ManaInfoStatic::Instance()->Consume(true, msg->use_card_ntf->manaCost);
}

// The action is shared by two lists: m_ListAction holds it for SortAction, and the innermost open
// group holds it so that later attribute changes can be added. An action outside a group is
// dropped and never queued.
void BattleLogicStatic::CacheActionStartNtf(Ref<Protocol::BattleMessage> msg) {
  if (m_ListCacheMsgProcessState.empty()) return;
  auto action = New<Action>();
  action->m_uiTargetIndex = uint32_t(msg->action_start_notify->action_target);
  action->m_uiParamId = msg->action_start_notify->action_skillid;
  m_ListAction.push_back(action);
  // Replaces the group's previous action, so changes that arrive from now on belong to this one.
  m_ListCacheMsgProcessState.back().action = action;
  HandleCacheMsg(std::move(msg));
}

// Attribute changes are not queued as messages; they travel inside their action. When a nested
// group closes, the outer group's latest action is on top again and receives the next changes. A
// change without an open group or a started action is dropped.
void BattleLogicStatic::CacheAttrChangeNtf(Ref<Protocol::BattleMessage> msg) {
  if (m_ListCacheMsgProcessState.empty() || !msg->attr_change_notify->attrChange) return;
  if (const Ref<Action>& action = m_ListCacheMsgProcessState.back().action)
    action->m_listAC.push_back({msg->attr_change_notify->attrChange, ++m_uiChangeCount});
}

// Heals draw their numbers from the same counter as attribute changes, which keeps the arrival
// order across both: a hit, a heal and another hit get 1, 2 and 3.
void BattleLogicStatic::CacheRecoverHpNtf(Ref<Protocol::BattleMessage> msg) {
  m_healNumbers.push_back(++m_uiChangeCount);
  HandleCacheMsg(std::move(msg));
}

// Numbers leave in the order in which the heal messages were queued, so take exactly one per
// message, or later heals get the wrong number. An empty list gives 0.
uint32_t BattleLogicStatic::TakeHealNumber() {
  if (m_healNumbers.empty()) return 0;
  const uint32_t number = m_healNumbers.front();
  m_healNumbers.pop_front();
  return number;
}

// After a surrender the shows still waiting are dropped, so the end of the battle is next in the
// queue. A show that is already running isn't stopped here.
void BattleLogicStatic::CacheBattleEndNtf(Ref<Protocol::BattleMessage> msg) {
  if (m_bUseSurrenderAlready) m_ListMsg.clear();
  HandleCacheMsg(std::move(msg));
}

// On success the skill panel closes on arrival, ahead of the queued show. After an error it stays
// open, so the player can choose again.
void BattleLogicStatic::CacheUseSkillRes(Ref<Protocol::BattleMessage> msg) {
  if (msg->use_activeskill_res->errorCode == 0) SkillOperationStatic::Instance()->GotoState(ShowState::Hide);
  HandleCacheMsg(std::move(msg));
}

// The answer skips the queue when no card show is waiting or running, which frees the hand for the
// next card sooner.
void BattleLogicStatic::CacheUseScrollRes(Ref<Protocol::BattleMessage> msg) {
  if (HasScrollMsg() || !IsScrollShowEnd())  // it lays out the hand anew, which would end the draw's show halfway
    HandleCacheMsg(std::move(msg));
  else
    HandleUseScrollRes(*msg->use_card_res);
}

void BattleLogicStatic::CacheWaitRes(Ref<Protocol::BattleMessage> msg) {
  SkillOperationStatic::Instance()->GotoState(ShowState::Hide);
  HandleCacheMsg(std::move(msg));
}

// Starts at most one message per call, and only when the previous show is over. If something still
// blocks, the watchdog gets the call instead. Before the battle starts, during loading and with an
// empty queue, no waiting time is counted.
void BattleLogicStatic::UpdateListMsg() {
  inInvoke = false;
  if (!m_bBattleStart || IsMsgEmpty() || UILoadingSceneSingleton::Instance()->IsLoading()) return;
  if (!CanStartMsg()) return RunWatchdog();

  // Holding a reference of its own keeps the message alive while it is handled, even if the queue
  // changes meanwhile.
  const Ref<Protocol::BattleMessage> msg = GetCurMsg();
  const std::string_view name = Protocol::NameOf(msg->protocolId);
  if (DebugOutput::m_isShowLog && msg->protocolId != Protocol::PID_TIME_RES)
    DebugOutput::LogWarning(Format("{0}\t收到消息：\t{1}", World::Current().clock.time, name));
  const bool started = Guard(name, [&] { StartMsg(*msg); });
  // Removed only after StartMsg, because GetCurMsg must still return this message while its
  // presenter starts.
  m_ListMsg.pop_front();
  // A start that failed after opening its show would leave the queue blocked, so the show is ended
  // by force.
  if (!started && !IsShowEnd()) Presenter::Running().ForceFinish();
}

// A finished show is not enough: fighters may still be moving from it, and the preload may still
// be running.
bool BattleLogicStatic::CanStartMsg() const {
  return IsShowEnd() && BusyFighters().empty() && BattleLogicSingleton::Instance()->IsPreloadFinish();
}

List<Ref<Hero>> BattleLogicStatic::BusyFighters() const {
  using enum eHeroStateType;
  // Only fighters in front are examined, on both sides. One who is in several of these states is
  // still listed once.
  List<Ref<Hero>> busy;
  for (const BattleSide* side : {&m_Friend, &m_Enemy})
    for (const auto& [position, hero] : side->m_FrontHeros)
      if (std::ranges::any_of(std::array{Skill, Hurt, Dead, Enter, Leave, StepBack},
                              [&hero](eHeroStateType state) { return hero->IsInState(state); }))
        busy.push_back(hero);
  return busy;
}

// Builds the watchdog's log line from the things CanStartMsg depends on, so a new condition there
// should be named here too.
std::string BattleLogicStatic::WhatItWaitsFor() const {
  const Presenter* presenter = GetPresenter(m_eMsgProcessState);
  std::string text = presenter ? presenter->Progress() : "no show has begun";
  for (const Ref<Hero>& hero : BusyFighters())
    text += Format(", fighter {0} is in {1}", hero->GetIndex(), TypeName(typeid(*hero->m_StateMgr->m_CurState)));
  if (!BattleLogicSingleton::Instance()->IsPreloadFinish()) text += ", the preload runs";
  text += Format(", {0} messages wait", m_ListMsg.size());
  return IsMsgEmpty() ? text : text + " from " + std::string(Protocol::NameOf(GetCurMsg()->protocolId));
}

void BattleLogicStatic::RunWatchdog() {
  const bool had_time = m_fMsgHandleTime < m_fMsgHandleMaxTime;
  m_fMsgHandleTime += World::Current().clock.delta;
  if (m_fMsgHandleTime < m_fMsgHandleMaxTime) return;
  if (had_time) WriteLog(LogLevel::Log, "The battle stands still: " + WhatItWaitsFor());
  if (Presenter* presenter = GetPresenter(m_eMsgProcessState))
    presenter->ForceFinish();
  else
    MsgShowEnd();
}

// Groups are sorted out first, since they need their actions assigned. Some messages take effect
// at once without a presenter of their own, and the rest are looked up in kSingleShows. An id
// found nowhere is ignored, and UpdateListMsg removes it.
void BattleLogicStatic::StartMsg(const Protocol::BattleMessage& msg) {
  if (GroupMarkOf(msg)) return OnGroupNtf(msg);
  switch (msg.protocolId) {
    case Protocol::PID_ACTION_START_NOTIFY:
      return OnActionStartNtf();
    case Protocol::PID_SEL_SUB_NTF:
      return OnReplaceByServer(*msg.sel_sub_notify);
    case Protocol::PID_BATTLE_CHAT_NTF:
      return OnBattleChatNtf(*msg.battle_chat_notify);
    case Protocol::PID_SKILL_CD_CLEAR_NTF:
      return OnClearSkillCDNtf(*msg.skill_cd_clear_notify);
    case Protocol::PID_ACTION_SEQUENCE_NTF:
      return OnActionListNtf(*msg.action_sequence_notify);
    case Protocol::PID_HERO_WAIT_NTF:
      return OnWaitNtf(*msg.hero_wait_notify);
    default:
      for (const auto& [id, show] : kSingleShows)
        if (id == msg.protocolId) return GetPresenter(show)->Process();
  }
}

// The opening starts the show and collects the group's actions; the closing goes to the same
// presenter and ends it. For passive skills the presenter depends on the skill type, so both
// messages must carry the same type.
void BattleLogicStatic::OnGroupNtf(const Protocol::BattleMessage& msg) {
  const GroupMark mark = GroupMarkOf(msg);
  const Ref<Protocol::PassiveSkillNotify> passive = msg.passive_skill_notify;
  auto& presenter = static_cast<GroupPresenter&>(*GetPresenter(passive ? ShowOfPassive(*passive) : mark.kind));
  if (mark.closes) {
    presenter.ProcessEnd();
    if (mark.kind == Show::UseScrollNtf) BattleTutorialHooks::OnScrollShown();
    return;
  }
  // Guarded: if the opening's show fails, SortAction must still run, or the next group would get this one's actions.
  const bool started = Guard("ProcessStart", [&presenter] { presenter.ProcessStart(); });
  // Uses mark.kind, not the presenter's state: level and pet skills have presenters of their own,
  // but their closing message is still marked TriggerSkillNtf.
  SortAction(mark.kind, presenter);
  if (!started) presenter.ForceFinish();
  if (passive) ShowMagicPage(GetHeroByIndex(passive->heroIndex), passive->skillId);
}

// The n-th action message in the queue that no presenter has taken belongs to the n-th pending action.
void BattleLogicStatic::SortAction(eMsgProcessState kind, GroupPresenter& presenter) {
  // Holds the nested groups that are open at this point of the scan. While it isn't empty, an
  // action belongs to one of them and is left for that group's own turn.
  std::set<Show> inside;
  uint32_t pending = 0;
  for (const auto& msg : m_ListMsg) {
    const GroupMark mark = GroupMarkOf(*msg);
    // Stops at this group's end, so actions of later groups stay pending.
    if (mark.kind == kind && mark.closes) break;
    if (CanNest(mark.kind, kind)) mark.closes ? void(inside.erase(mark.kind)) : void(inside.insert(mark.kind));
    if (!msg->action_start_notify) continue;
    if (!inside.empty()) {
      DebugOutput::Log("SortAction 提示");
      ++pending;
    } else if (pending < m_ListAction.size()) {
      // Suppose a skill holds action A, a trap with B, then C. A is taken from place 0, leaving B
      // and C; B is skipped, so pending becomes 1; C is taken from place 1. B remains for the
      // trap. After a removal pending stays put, because the next action has moved into that
      // place.
      presenter.AddAction(pending);
      m_ListAction.erase(m_ListAction.begin() + pending);
    }
  }
  // Called even if no action was found, so the presenter knows that nothing more will come.
  presenter.CompleteAddAction();
}

// The last entry is the innermost group being played, and it performs its next action. The cast
// lets the message pass without effect if that presenter isn't a group's.
void BattleLogicStatic::OnActionStartNtf() {
  if (m_ListMsgProcessState.empty()) return;
  if (auto* group = dynamic_cast<GroupPresenter*>(GetPresenter(m_ListMsgProcessState.back()))) group->ProcessAction();
}

// The server asks for a substitute for a dead hero. For the own team this opens the same choice as
// UseAction_Replace; Replace later sends the stored index. For the opponent only a notice appears.
// The countdown runs for either side.
void BattleLogicStatic::OnReplaceByServer(const Protocol::SelectSubsituteNotify& ntf) {
  const bool bFriend = IsFriendTeam(ntf.startReplaceTeam);
  if (BattleHooks::IsReplay()) return;  // the recorded player has already chosen
  if (bFriend) {
    BattleHintStatic::Instance()->Show(LanguageText("ScriptText008"));
    m_uiReplaceHeroIndex = ntf.deadHeroIndex;
    // Tells the panel that this change is forced by a death; UseAction_Replace sets it to false.
    ReplaceInfoStatic::Instance()->m_bDeadReplace = true;
    ReplaceInfoStatic::Instance()->GotoState(ShowState::Show);
  } else {
    ProfileStatic::Instance()->ShowEnemyReplacing(true);
  }
  CountDownInfoStatic::Instance()->ShowReplace(bFriend, ntf.endTime);
}

// Chat is dropped while there is no current hero. It is handed over directly and doesn't go
// through Process.
void BattleLogicStatic::OnBattleChatNtf(const Protocol::BattleChatNotify& ntf) {
  if (m_CurHero) MsgProcess_BattleChatNtf::AddChat(ntf);
}

// The hint appears even if the hero isn't found; only the reset depends on him.
void BattleLogicStatic::OnClearSkillCDNtf(const Protocol::SkillCdClearNotify& ntf) {
  if (Ref<Hero> hero = GetHeroByIndex(ntf.index)) hero->ClearSkillCD();
  BattleHintStatic::Instance()->Show(LanguageText("ScriptText010"));
}

void BattleLogicStatic::OnActionListNtf(const Protocol::ActionSequenceNotify& ntf) {
  // The message says whether the list is unsorted, while the last argument expects the opposite,
  // hence the negation.
  HeroActionOrderStatic::Instance()->OnActionList(ntf.isReverse, ntf.leftSequence, !ntf.unsorted);
}

// An unknown hero ends it before BattleHooks::Wait, so no pause is made for him. A hero without a
// panel gets the pause but no note.
void BattleLogicStatic::OnWaitNtf(const Protocol::HeroWaitNotify& ntf) {
  const Ref<Hero> hero = GetHeroByIndex(ntf.index);
  if (!hero) return;
  BattleHooks::Wait();
  if (hero->m_CommonInfoPanel) hero->m_CommonInfoPanel->ShowNote(LanguageText("Battle_Waits"));
}
