// The player's hand, what he may do, and the requests that he sends.
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/trap_static.h"
#include "battle/scene/fighters/battle_records.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_card.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/battle_requests.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "tables/heroes.h"
#include "tables/scrolls.h"
#include "tables/skills.h"
#include "ui/items/scroll_cost.h"
#include "ui/waiting_res_mgr.h"

namespace {

using OperationError = eOperationErrorType;

// GetScrollCostTerms chooses between the two star counts: a school battle asks for 2, and a
// current hero whose rarity equals kRarest asks for 3, whatever the mode.
constexpr uint32_t kSchoolColorStars = 2, kRarestColorStars = 3, kRarest = 5;

// The array follows the slot order, so a position plus 1 is the slot number that
// SendBattleUseSkillReq sends, and a 0 entry counts as an empty slot. The hero must have its
// skillData, which is dereferenced here.
std::array<uint32_t, 5> SlotsOf(const Hero& hero) {
  const Protocol::SkillData& data = *hero.m_HeroAttr->skillData;
  return {data.slot1SkillIndex, data.slot2SkillIndex, data.slot3SkillIndex, data.slot4SkillIndex, data.slot5SkillIndex};
}

}  // namespace

void BattleLogicStatic::AddScroll(Ref<HeroScroll> scroll) { m_Scrolls.push_back(std::move(scroll)); }

// Takes the card's own index, not its place in the hand. For an unknown card the search returns
// cInvalidIndex; the bound check then leaves the hand as it is, provided that constant is larger
// than a hand can be.
void BattleLogicStatic::RemoveScroll(uint32_t uiScrollIndex) {
  const uint32_t order = GetRemoveScrollCardIndex(uiScrollIndex);
  if (order < GetScrollCount()) m_Scrolls.erase(m_Scrolls.begin() + order);
}

uint32_t BattleLogicStatic::GetScrollCount() const { return uint32_t(m_Scrolls.size()); }
// The order is a place in m_Scrolls, so it shifts when an earlier card is removed. Outside the
// hand, this getter and the two below return 0 instead of failing.
uint32_t BattleLogicStatic::GetScrollId(uint32_t uiOrder) const {
  return uiOrder < GetScrollCount() ? m_Scrolls[uiOrder]->m_uiId : 0;
}
uint32_t BattleLogicStatic::GetScrollIndex(uint32_t uiOrder) const {
  return uiOrder < GetScrollCount() ? m_Scrolls[uiOrder]->m_uiIndex : 0;
}
uint32_t BattleLogicStatic::GetScrollManaCost(uint32_t uiOrder) const {
  return uiOrder < GetScrollCount() ? m_Scrolls[uiOrder]->m_uiManaCost : 0;
}
// The cost is the one stored on the card in hand, which HandleScrollManaCost may have changed
// since the draw. An unknown index gives 0.
uint32_t BattleLogicStatic::GetScrollManaCostByIndex(uint32_t uiScrollIndex) const {
  return GetScrollManaCost(GetRemoveScrollCardIndex(uiScrollIndex));
}

// A missing card gives cInvalidIndex here, whereas GetScrollId gives 0, so callers must not test
// the two results alike.
uint32_t BattleLogicStatic::GetScrollIdByIndex(uint32_t uiScrollIndex) const {
  const uint32_t order = GetRemoveScrollCardIndex(uiScrollIndex);
  return order < GetScrollCount() ? GetScrollId(order) : BattleDefine::cInvalidIndex;
}

// Translates a card's index into its present place. With the indexes 7, 9 and 12 in hand, 9 gives
// 1; once 7 is removed, it gives 0. Look the order up again after a removal and do not keep it.
uint32_t BattleLogicStatic::GetRemoveScrollCardIndex(uint32_t uiScrollIndex) const {
  for (uint32_t order = 0; order < GetScrollCount(); ++order)
    if (GetScrollIndex(order) == uiScrollIndex) return order;
  return BattleDefine::cInvalidIndex;
}

// The unsigned id is widened before the comparison so that a negative argument matches nothing.
// Compared as unsigned, -1 would equal 4294967295.
bool BattleLogicStatic::CheckHaveScroll(int32_t id) const {
  return std::ranges::any_of(m_Scrolls, [id](const auto& scroll) { return int64_t(scroll->m_uiId) == id; });
}

// A price for a card that has already left the hand is ignored, so a late update does no harm.
void BattleLogicStatic::HandleScrollManaCost(uint32_t uiIndex, uint32_t uiManaCost) {
  const uint32_t order = GetRemoveScrollCardIndex(uiIndex);
  if (order < GetScrollCount()) m_Scrolls[order]->m_uiManaCost = uiManaCost;
}

void BattleLogicStatic::HandleUpdateScrollInfoNtf(const Protocol::UpCardInfoNotify& ntf) {
  for (const auto& card : ntf.card)
    if (card) HandleScrollManaCost(card->cardIndex, card->costMana);
}

// The answer to UseScroll. The pending flag and the waiting display are cleared before the error
// check, so a refused card can be tried again. It runs either on arrival or from the queue, as
// CacheUseScrollRes decides.
void BattleLogicStatic::HandleUseScrollRes(const Protocol::UseCardRes& res) {
  m_bUseScrollAlready = false;
  WaitingResMgr::Instance()->Hide();
  ScrollOperationStatic& hand = *ScrollOperationStatic::Instance();
  // The card stays in m_Scrolls, because a refused request has used nothing up.
  if (res.errorCode != 0) return hand.OnUseScrollError();
  // This lookup has to come before RemoveScroll, after which the index could no longer be
  // resolved. A card that isn't in hand or has no row ends the handling with the hand unchanged.
  if (!CardRow(GetScrollIdByIndex(res.cardIndex))) return;
  hand.OnUseScrollOK();
  RemoveScroll(res.cardIndex);
  ShowOwnScrollCount();
  // Runs last so that it finds m_Scrolls without the used card.
  hand.InitAll();
}

// For the opponent just the number of cards is known, so his draw adds 1 to a count. An own draw
// creates a HeroScroll with the id, index and cost from the message.
void BattleLogicStatic::HandleGetScroll(const Protocol::GetCardNotify& ntf) {
  const bool bFriend = IsFriendTeam(ntf.team);
  Side(bFriend).m_uiScrollBox = ntf.leftCardNum;
  if (!bFriend) return m_Enemy.AddScrollCount(1);
  // A message without a card, or with card id 0, still updates the number left in the box and the
  // display, but adds nothing to the hand.
  if (ntf.card && ntf.card->cardId != 0) {
    auto scroll = New<HeroScroll>();
    scroll->m_uiId = ntf.card->cardId;
    scroll->m_uiIndex = ntf.card->cardIndex;
    scroll->m_uiManaCost = ntf.card->manaCost;
    AddScroll(scroll);
  }
  ShowOwnScrollCount();
}

// The message's number is signed. Clamping turns -1 into 0; the cast alone would make it
// 4294967295.
void BattleLogicStatic::HandleUpdateCardNum(const Protocol::CardPoolNumberNtf& ntf) {
  BattleSide& side = Side(IsFriendTeam(uint32_t(ntf.team)));
  side.m_uiScrollBox = uint32_t(std::max(ntf.card_num, 0));
  side.ShowScrollCount();
}

// m_uiScroll is a copy of the hand's size, so this has to be called after m_Scrolls changes, or
// the display keeps the old number.
void BattleLogicStatic::ShowOwnScrollCount() {
  m_Friend.m_uiScroll = GetScrollCount();
  m_Friend.ShowScrollCount();
}

void BattleLogicStatic::PrintAllScroll() const {
  for (uint32_t order = 0; order < GetScrollCount(); ++order)
    if (const auto row = CardRow(GetScrollId(order)))
      DebugOutput::Log(Format("Scroll {0} Name : {1} Cost : {2}", order, row->m_strName, row->m_uiMPCost));
}

// Several checks below start with this one. After NoError, m_CurHero is known to be set and may be
// dereferenced.
eOperationErrorType BattleLogicStatic::CheckCurHeroIsOwn() const {
  if (!m_CurHero) return OperationError::NoCurHero;
  return m_CurHero->IsFriend() ? OperationError::NoError : OperationError::NoValidTeam;
}

// The first failing test decides which error is reported, so the order matters: the phase and the
// running show come first, then the hero, the skill and finally the mana.
eOperationErrorType BattleLogicStatic::CheckUseSkillCondition_Skill(uint32_t uiSkillId) const {
  if (m_bSelfPhaseEnd) return OperationError::ActionComplete;
  if (!IsMsgEmpty() || !IsShowEnd()) return OperationError::MsgHandling;
  if (OperationError error = CheckCurHeroIsOwn(); error != OperationError::NoError) return error;
  if (m_CurHero->IsFreeze()) return OperationError::Freeze;
  if (m_CurHero->GetSkillCD(uiSkillId) != 0) return OperationError::CD;
  const RowRef<SkillStaticData> skill = SkillRow(uiSkillId);
  if (!skill) return OperationError::NoSkillData;
  if (skill->m_eType == SkillStaticData::eType::PassiveSkill) return OperationError::PassiveSkill;
  // The extra cost is signed and may lower the price. In 64 bits, a cost of 1 with an extra of -2
  // stays -1; in 32-bit unsigned arithmetic it would become 4294967295 and block the skill.
  const int64_t cost = int64_t(skill->m_uiManaCost) + m_CurHero->GetExtraCost();
  return ManaInfoStatic::Instance()->Current(true) < cost ? OperationError::NoMana : OperationError::NoError;
}

// Adds what matters at the moment of playing a card: the phase must still be open and no earlier
// card request may be unanswered. The rules of the card itself are in CheckUseCondition_Scroll,
// which AnyScrollAvailable calls directly.
eOperationErrorType BattleLogicStatic::CheckOperation_Scroll(uint32_t uiScrollIndex, uint32_t uiScrollId) const {
  if (m_bSelfPhaseEnd) return OperationError::ActionComplete;
  if (m_bUseScrollAlready) return OperationError::MsgHandling;
  return CheckUseCondition_Scroll(uiScrollIndex, uiScrollId);
}

eOperationErrorType BattleLogicStatic::CheckUseCondition_Scroll(uint32_t uiScrollIndex, uint32_t uiScrollId) const {
  if (OperationError error = CheckCurHeroIsOwn(); error != OperationError::NoError) return error;
  const RowRef<ScrollStaticData> row = CardRow(uiScrollId);
  if (!row) return OperationError::NoScrollData;
  if (m_CurHero->IsSilence()) return OperationError::Silent;
  // The base is the cost stored on the card in hand, not the one in its table row. Stars, both
  // hero colors and the terms for this card's color then go into the final price.
  const uint32_t cost =
      ScrollCost(GetScrollManaCostByIndex(uiScrollIndex), row->m_eColor, GetScrollCostTerms(row->m_eColor),
                 GetCurHeroStarLevel(), {GetCurHeroColor(), GetSecondHeroColor()});
  if (ManaInfoStatic::Instance()->Current(true) < cost) return OperationError::NoMana;
  const TrapStatic& traps = *TrapStatic::Instance();
  // Tested before the limit, so a duplicate trap is reported as SameTrap even when the team has no
  // room for another.
  if (traps.CheckExistSameTrap(uiScrollId)) return OperationError::SameTrap;
  if (row->m_eScrollType == eScrollType::Trap && traps.GetTrapCount(true) >= BattleDefine::cMaxTeamTrapCount)
    return OperationError::MaxTrap;
  return OperationError::NoError;
}

// Without a current hero, just the star requirement is filled in and the surcharge keeps its
// default.
ScrollCostTerms BattleLogicStatic::GetScrollCostTerms(eColor color) const {
  ScrollCostTerms terms;
  terms.starsNeeded =
      BattleLogicSingleton::Instance()->m_bSchool ? kSchoolColorStars : BattleDefine::cSameColorRuleLevel;
  if (!m_CurHero) return terms;
  const auto row = HeroRow(m_CurHero->m_HeroAttr->heroId);
  // Overrides the value chosen above: in a school battle, a hero of rarity 5 needs 3 stars, not 2.
  if (row && row->m_uiRarity == kRarest) terms.starsNeeded = kRarestColorStars;
  // The card's color is the key of the buff state, so a surcharge on one color leaves cards of the
  // others at their price.
  if (m_CurHero->IsInBuffState(Hero::BuffState::Ext2, int32_t(color)))
    terms.surcharge = m_CurHero->GetSumBuffStateValueWithDebuff(Hero::BuffState::Ext2, int32_t(color));
  return terms;
}

eOperationErrorType BattleLogicStatic::CheckUseSkillCondition_Wait() const {
  if (!IsMsgEmpty() || !IsShowEnd()) return OperationError::MsgHandling;
  if (OperationError error = CheckCurHeroIsOwn(); error != OperationError::NoError) return error;
  return m_Friend.m_FrontHeros.empty() ? OperationError::NoFrontHero : OperationError::NoError;
}

// The Wait check comes first and proves that m_CurHero is set, which the IsConfine call relies on.
eOperationErrorType BattleLogicStatic::CheckUseSkillCondition_Replace() const {
  if (OperationError error = CheckUseSkillCondition_Wait(); error != OperationError::NoError) return error;
  if (m_Friend.GetBackCount() < 1) return OperationError::NoBackHero;
  return m_CurHero->IsConfine() ? OperationError::Confine : OperationError::NoError;
}

// Asks whether the cards themselves could be played. An ended phase or an unanswered card request
// doesn't count here, as CheckOperation_Scroll is bypassed.
bool BattleLogicStatic::AnyScrollAvailable() const {
  return std::ranges::any_of(m_Scrolls, [this](const auto& scroll) {
    return CheckUseCondition_Scroll(scroll->m_uiIndex, scroll->m_uiId) == OperationError::NoError;
  });
}

// The hero is checked before the loop because GetSkillId is called on m_CurHero. The skill check
// also requires an empty queue and a finished show, so the result is false while messages are
// being played.
bool BattleLogicStatic::AnySkillAvailable() const {
  if (CheckCurHeroIsOwn() != OperationError::NoError) return false;
  for (int slot = int(SkillCardType::First); slot <= int(SkillCardType::Fifth); ++slot)
    if (CheckUseSkillCondition_Skill(m_CurHero->GetSkillId(SkillCardType(slot))) == OperationError::NoError)
      return true;
  return false;
}

// Counts filled slots, usable or not: 11, 12, 0, 14, 0 gives 3. An opponent's turn gives 0.
uint32_t BattleLogicStatic::GetCurHeroSkillCount() const {
  if (CheckCurHeroIsOwn() != OperationError::NoError) return 0;
  return uint32_t(std::ranges::count_if(SlotsOf(*m_CurHero), [](uint32_t index) { return index != 0; }));
}

void BattleLogicStatic::ShowOperation(bool bScroll, bool bSkill, ScrollClickState clickState) {
  if (BattleHooks::IsReplay()) bScroll |= std::exchange(bSkill, false);  // a viewer sees the hand, never the skills
  auto state = [](bool shown) { return shown ? ShowState::Show : ShowState::Hide; };
  // Set before GotoState, so that the change of state already finds the new click state.
  ScrollOperationStatic::Instance()->m_ClickState = clickState;
  ScrollOperationStatic::Instance()->GotoState(state(bScroll));
  SkillOperationStatic::Instance()->GotoState(state(bSkill && m_CurHero && m_CurHero->IsFriend()));
}

// A skill card must be selected by now, since m_CurSkillCard is dereferenced without a test.
void BattleLogicStatic::UseSkill(uint32_t uiTargetHeroIndex) {
  if (MessageSend::IsNull() || !m_CurHero) return;
  SendBattleUseSkillReq(SkillOperationStatic::Instance()->m_CurSkillCard->GetSkillIndex(), uiTargetHeroIndex);
}

// If nobody stands at the position, the request still goes out, with 0 as the target.
void BattleLogicStatic::UseSkill(bool bFriend, uint32_t uiTargetPosition) {
  const Ref<Hero>* target = Find(Side(bFriend).m_FrontHeros, int32_t(uiTargetPosition));
  UseSkill(target ? (*target)->GetIndex() : 0);
}

// The server gets a slot number, not the skill index. With the slots 11, 12, 13, 0, 0, skill 13 is
// sent as 3, and a skill found in no slot is sent as 0. The flag is set only if the request went
// out.
void BattleLogicStatic::SendBattleUseSkillReq(uint32_t uiSkillIndex, uint32_t uiTargetHeroIndex) {
  if (!m_CurHero) return;
  const auto slots = SlotsOf(*m_CurHero);
  const auto found = std::ranges::find(slots, uiSkillIndex);
  const uint32_t slot = found == slots.end() ? 0 : uint32_t(found - slots.begin()) + 1;
  if (BattleRequests::SendBattleUseSkillReq(slot, uiTargetHeroIndex)) m_bUseSkillAlready = true;
  BattleTutorialHooks::OnSkillSent();
}

// Once the request is sent, m_bUseScrollAlready makes CheckOperation_Scroll refuse further cards
// until HandleUseScrollRes clears it.
void BattleLogicStatic::UseScroll(uint32_t uiIndex, uint32_t uiTargetHeroIndex, uint32_t uiOption) {
  if (MessageSend::IsNull()) return;
  if (BattleRequests::SendUseScrollReq(uiIndex, uiTargetHeroIndex, uiOption)) m_bUseScrollAlready = true;
  BattleTutorialHooks::OnScrollSent();
}

void BattleLogicStatic::UseAction_Wait() {
  if (MessageSend::IsNull()) return;
  const bool is_taken = BattleTutorialHooks::OnWaitPressed();
  // A tutorial may refuse Wait, except when no skill or card is usable: then it is the only way to end the phase.
  if (is_taken && (AnySkillAvailable() || AnyScrollAvailable())) return;
  BattleRequests::SendBattleWaitReq(GetCurHeroIndex());
}

// Sends nothing yet: it remembers who leaves and opens the choice. Replace sends the request once
// a reserve is picked. Clearing m_bDeadReplace marks this as a voluntary change, unlike the one
// that OnReplaceByServer starts.
void BattleLogicStatic::UseAction_Replace() {
  if (MessageSend::IsNull()) return;
  if (OperationError error = CheckUseSkillCondition_Replace(); error != OperationError::NoError)
    return OperationErrorStatic::Instance()->Show(error);
  m_uiReplaceHeroIndex = GetCurHeroIndex();
  ReplaceInfoStatic::Instance()->m_bDeadReplace = false;
  ReplaceInfoStatic::Instance()->GotoState(ShowState::Show);
}

// m_uiReplaceHeroIndex must have been set before, by UseAction_Replace or OnReplaceByServer. A
// position without a reserve sends nothing.
void BattleLogicStatic::Replace(uint32_t uiFriendPosition) {
  const Ref<Hero>* reserve = Find(m_Friend.m_BackHeros, int32_t(uiFriendPosition));
  if (MessageSend::IsNull() || !reserve) return;
  BattleRequests::SendBattleReplaceReq(m_uiReplaceHeroIndex, (*reserve)->GetIndex());
}

// The surrender flag makes CacheBattleEndNtf drop the messages still queued, so it is set only
// when the request was sent. The restart wish is stored either way.
void BattleLogicStatic::Surrender(bool bRestart) {
  if (MessageSend::IsNull()) return;
  if (BattleRequests::SendBattleSurrenderReq()) m_bUseSurrenderAlready = true;
  m_bRestart = bRestart;
}
