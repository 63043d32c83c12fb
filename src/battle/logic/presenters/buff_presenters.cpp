/*
 * Passes the server's buff messages to BuffStatic and keeps the show open until the fighters
 * concerned have reported. Creating, adding, removing and destroying first note the fighters with
 * Expect and then change the buff, since a report may come during that change. The reports arrive
 * through OnAddBuff and OnRemoveBuff, and the last one ends the show. A turn update waits for
 * nobody.
 */
#include "battle/logic/presenters/buff_presenters.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/logic/buff_static.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/packet.h"

void BuffPresenter::Expect(const List<uint32_t>& heroIndices) {
  m_ListAffectHeroIndex = heroIndices;
  // A fighter that isn't valid would leave the show waiting for a report. If 3 and 5 are named and
  // 5 isn't valid, only 3 is awaited.
  std::erase_if(m_ListAffectHeroIndex, [](uint32_t index) { return !Logic().IsHeroValidByIndex(index); });
}

void BuffPresenter::Complete(uint32_t uiHeroIndex) {
  Log("Complete");
  std::erase(m_ListAffectHeroIndex, uiHeroIndex);
  FinishUnlessWaiting();
}

void BuffPresenter::OnAddBuff(uint32_t uiHeroIndex) { Complete(uiHeroIndex); }
void BuffPresenter::OnRemoveBuff(uint32_t uiHeroIndex) { Complete(uiHeroIndex); }

void BuffPresenter::FinishUnlessWaiting() {
  // If the last report came while BuffStatic was still at work, the show is already over when
  // Process makes this call, and it must not finish twice.
  if (IsShowing() && m_ListAffectHeroIndex.empty()) Finish();
}

// A buff may have frozen or silenced the acting hero, or changed the costs of cards and skills.
void BuffPresenter::Finish() {
  RefreshHands();
  Presenter::Finish();
}

void MsgProcess_BuffCreateNtf::Process() {
  BeginShow();
  const Protocol::BuffCreateNotify& ntf = *Message().buff_create_notify;
  Log("Process BuffId : " + std::to_string(ntf.buffId));
  Expect(ntf.affectIds);
  BuffStatic::Instance()->CreateBuff(ntf.isResisted, ntf.creatorId, ntf.uniqueId, ntf.buffId, ntf.turn, ntf.stackNum,
                                     m_ListAffectHeroIndex, ntf.valueX, false, ntf.times);
  // A resisted buff leaves no reports to wait for. The list is cleared only now because CreateBuff
  // needs it.
  if (ntf.isResisted) m_ListAffectHeroIndex.clear();
  FinishUnlessWaiting();
}

void MsgProcess_BuffAddNtf::Process() {
  BeginShow();
  const Protocol::BuffAddNotify& ntf = *Message().buff_add_notify;
  // A dead fighter or an unknown buff has nothing to show, so the show ends before anyone is
  // awaited.
  if (Logic().IsDead(ntf.affectIndex) || !BuffStatic::Instance()->GetBuffByIndex(ntf.uniqueId)) return Finish();
  Expect({ntf.affectIndex});
  BuffStatic::Instance()->AddBuff(ntf.uniqueId, ntf.affectIndex, false);
  FinishUnlessWaiting();
}

void MsgProcess_BuffRemoveNtf::Process() {
  BeginShow();
  const Protocol::BuffRemoveNotify& ntf = *Message().buff_remove_notify;
  if (!BuffStatic::Instance()->GetBuffByIndex(ntf.uniqueId)) return Finish();
  Expect({ntf.removeIndex});
  BuffStatic::Instance()->RemoveBuff(ntf.uniqueId, ntf.removeIndex, false);
  FinishUnlessWaiting();
}

void MsgProcess_BuffDestroyNtf::Process() {
  BeginShow();
  const Ref<Buff> buff = BuffStatic::Instance()->GetBuffByIndex(Message().buff_destroy_notify->uniqueId);
  Log(buff ? "Process BuffId : " + std::to_string(buff->Id) : "Process Buff null");
  if (!buff) return Finish();
  // Copies the list of carriers before DestroyBuff runs, so the wait doesn't depend on what
  // becomes of the buff's own list.
  Expect(buff->ListAffectHeroIndex);
  BuffStatic::Instance()->DestroyBuff(buff->Index, false);
  FinishUnlessWaiting();
}

void MsgProcess_BuffUpdateTurnNtf::Process() {
  BeginShow();
  const Protocol::BuffUpdateTurnNotify& ntf = *Message().buff_update_turn_notify;
  BuffStatic::Instance()->BuffNewTurn(ntf.uniqueId, ntf.newTurn, ntf.stackNum, ntf.times);
  Finish();
}

MEMBERS(BuffPresenter, Presenter, Complete)
MEMBERS(MsgProcess_BuffCreateNtf, BuffPresenter)
MEMBERS(MsgProcess_BuffAddNtf, BuffPresenter)
MEMBERS(MsgProcess_BuffRemoveNtf, BuffPresenter)
MEMBERS(MsgProcess_BuffDestroyNtf, BuffPresenter)
MEMBERS(MsgProcess_BuffUpdateTurnNtf, Presenter)
