/*
 * Brings fighters onto the field while a battle is running. A replacement has two steps of its
 * own, the leave of one fighter and the entry of the other. The other presenters share
 * EntryPresenter: HoldBattle suspends the battle, Enter places the fighters and notes whose
 * animation has begun, OnHeroPrepared strikes them off, and CompleteHeroPrepares resumes the
 * battle and ends the show. The infinite level and the team's revival wait for StartHeroPrepares
 * before they call Enter. Fighters who join late are placed without a hold or a wait.
 */
#include "battle/logic/presenters/entry_presenters.h"

#include "account/gains.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/menus/level_panels.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Limits the wait in Enter, so a fighter who never reports can't hold up the battle for longer.
constexpr float kLongestEntrySeconds = 10;
const Vector3 kOutOfView{1000000, 0, 0};  // where a model waits until its fighter's entry begins
constexpr uint32_t kReviveByCoin = 1, kReviveByDiamonds = 2;

// Returns whether an entry animation has begun; the fighter reports its end.
bool BringOntoField(const Ref<Hero>& hero) {
  Object* born = BattleLogicPos::Instance()->Side(hero->IsFriend()).GetBorn(hero->GetPosition());
  // Nothing has been changed yet, so a fighter without a place or a model is neither shown nor
  // awaited.
  if (!born || !hero->m_HeroModel) return false;
  hero->GetEntity()->SetParent(born);
  hero->Show(true);
  // Set after the parent, because the position is relative to it.
  hero->GetEntity()->SetLocalPosition(kOutOfView);
  HeroCommonInfoStatic::Instance()->Init(hero);
  if (hero->OnBorn(hero->GetPosition(), false)) return true;
  // No animation will move the model, so it is put at its place here; otherwise it would stay out
  // of view.
  hero->GetEntity()->SetLocalPosition({});
  return false;
}

}  // namespace

void MsgProcess_ReplaceNtf::Process() {
  BeginShow();
  m_Ntf = Message().change_substitute_nofity;
  m_UpHero = Logic().GetHeroByIndex(m_Ntf->upHero->heroIndex);
  if (m_UpHero) StartLeave();
}

void MsgProcess_ReplaceNtf::StartLeave() {
  Log("StartLeave");
  // The fighter who leaves can't remain the current one, so no fighter is current until another is
  // set.
  if (Logic().GetCurHeroIndex() == m_Ntf->downHeroIndex) Logic().SetCurHero(BattleDefine::cInvalidIndex);
  if (m_UpHero->IsFriend()) ReplaceInfoStatic::Instance()->GotoState(ShowState::Hide);
  m_bReplacing = true;
  m_DownHero = Logic().GetHeroByIndex(m_Ntf->downHeroIndex);
  if (!m_DownHero) return;

  CameraInfoStatic::Instance()->RemoveLookAt(m_DownHero.get());
  if (m_Ntf->isBlowout) BattleHintStatic::Instance()->Show(LanguageText("ScriptText006"));
  // Both positions are noted before the leave begins, for the swap that CompleteLeave makes after
  // it.
  m_iDownHeroPos = int32_t(m_Ntf->downHeroPos);
  m_iUpHeroPos = int32_t(m_UpHero->GetPosition());
  m_DownHero->ShowCommonInfoPanel(false);
  BattleHooks::Replace(*m_UpHero);

  // Has to come before both branches: CompleteLeave does nothing unless this step is awaited, and
  // the second branch calls it at once.
  Await(Step::Leave);
  // A fighter whose death was already handled, who has no model or who isn't in front has no leave
  // to play.
  const bool can_leave = !m_DownHero->IsAlreadyHandleDead() && m_DownHero->m_HeroModel && m_DownHero->IsFrontHero();
  can_leave ? m_DownHero->OnLeaveBF() : CompleteLeave();
}

void MsgProcess_ReplaceNtf::CompleteLeave() {
  if (!Arrived(Step::Leave)) return;
  // The swap comes before StartEnter, so the new fighter already has its place in the team when it
  // is brought onto the field and the heroes are counted.
  Logic().ReplaceHero(m_iDownHeroPos, m_DownHero, m_iUpHeroPos, m_UpHero);
  m_DownHero->StopEffect();
  m_DownHero->Show(false);
  Logic().AddHeroModel(m_UpHero);
  StartEnter();
}

void MsgProcess_ReplaceNtf::StartEnter() {
  Log("StartEnter");
  HeroActionOrderStatic::Instance()->ReplaceProcess(m_DownHero->GetIndex(), m_UpHero->GetIndex());
  if (!m_UpHero->IsFriend()) ProfileStatic::Instance()->ShowEnemyReplacing(false);
  Logic().Side(m_DownHero->IsFriend()).ShowHerosCount();
  Await(Step::Enter);
  // Without an animation no report will come, so the step is completed here.
  if (!BringOntoField(m_UpHero)) CompleteEnter();
}

void MsgProcess_ReplaceNtf::OnHeroPrepared(uint32_t uiHeroIndex) {
  // Other fighters may report too, but only the one coming in ends this step.
  if (m_UpHero && uiHeroIndex == m_UpHero->GetIndex()) CompleteEnter();
}

void MsgProcess_ReplaceNtf::CompleteEnter() {
  if (!Arrived(Step::Enter)) return;
  m_bReplacing = false;
  Finish();
  BattleHooks::ShowTitleEffect(*m_UpHero);
}

// If the leave is still awaited, completing it makes the swap and begins the entry, so the teams
// don't keep the old fighter. If it is already over, CompleteLeave does nothing. The flag is then
// cleared without waiting for the entry.
void MsgProcess_ReplaceNtf::Settle() {
  CompleteLeave();
  m_bReplacing = false;
}

bool MsgProcess_ReplaceNtf::IsReplacing() const { return m_bReplacing; }

// EntryPresenter::Settle undoes this, so whoever calls it must see to it that CompleteHeroPrepares
// is reached.
void EntryPresenter::HoldBattle() {
  Logic().m_bBattleStart = false;
  Logic().m_iPreparedCount = 0;
}

void EntryPresenter::Enter(const List<Ref<Hero>>& heros) {
  // Set before the fighters are placed: if none has an animation, CompleteHeroPrepares runs below
  // and cancels the timer. Set afterwards, it would outlast the show.
  Invoke(&EntryPresenter::CompleteHeroPrepares, kLongestEntrySeconds);
  m_entering.clear();
  for (const auto& hero : heros)
    if (BringOntoField(hero)) m_entering.push_back(hero->GetIndex());
  if (m_entering.empty()) CompleteHeroPrepares();
}

void EntryPresenter::OnHeroPrepared(uint32_t uiHeroIndex) {
  // Ignores fighters who aren't awaited and second reports. With 3 and 8 entering, the report of 3
  // raises the count to 1, another from 3 changes nothing, and that of 8 raises it to 2 and
  // completes the entry.
  if (std::erase(m_entering, uiHeroIndex) == 0) return;
  ++Logic().m_iPreparedCount;
  if (m_entering.empty()) CompleteHeroPrepares();
}

void EntryPresenter::CompleteHeroPrepares() {
  // Both the last report and the timer lead here, and whichever comes second finds the show over.
  if (!IsShowing()) return;
  CancelInvoke();
  // The battle is resumed before Finish ends the show, and OnAllEntered runs after both.
  Settle();
  Finish();
  OnAllEntered();
}

void EntryPresenter::Settle() {
  m_entering.clear();
  WaitingInfiniteMgr::Instance()->Hide();
  Logic().m_iPreparedCount = 0;
  Logic().m_bBattleStart = true;
}

void EntryPresenter::OnAllEntered() {}

void MsgProcess_InfiniteLevelNtf::Process() {
  BeginShow();
  m_Ntf = Message().new_infinite_level_notify;
  HoldBattle();
  Logic().InitInfiniteLevel(*m_Ntf);
  BattleLogicSingleton::Instance()->OnReceiveInfiniteEnemyInfo(m_Ntf->teamInfo);
  ProfileStatic::Instance()->InitIcon();
}

void MsgProcess_InfiniteLevelNtf::StartHeroPrepares() {
  // Only the enemies enter, as the player's own fighters stay on the field between levels.
  Enter(Logic().m_Enemy.FrontHeros());
  CameraInfoStatic::Instance()->ShowLevelDefault();
}

void MsgProcess_InfiniteLevelNtf::OnAllEntered() {
  WinRequestStatic::Instance()->InitInfiniteCount(m_Ntf->levelNum);
  HeroCommonInfoStatic::Instance()->InitAll();
}

void MsgProcess_ReviveNtf::Process() {
  BeginShow();
  HoldBattle();
  // Enter isn't called here: the battle stays on hold until StartHeroPrepares is called.
  BattleLogicSingleton::Instance()->OnReceiveInfiniteReviveInfo(Message().revive_notify->ownTeam);
}

void MsgProcess_ReviveNtf::StartHeroPrepares() {
  Enter(Logic().m_Friend.FrontHeros());
  CameraInfoStatic::Instance()->ShowLevelDefault();
}

void MsgProcess_ReviveNtf::OnAllEntered() {
  Logic().m_Friend.ShowHerosCount();
  HeroCommonInfoStatic::Instance()->InitAll();
}

// Enters the amounts that the server sent in the player's account. A method other than 1 or 2
// changes nothing.
void MsgProcess_ReviveNtf::OnUseReviveCoinRes(const Protocol::UseReviveCoinRes& res) {
  if (res.method == kReviveByDiamonds) Gains().PayDiamond(res.subDiamond).Apply();
  if (res.method == kReviveByCoin) Gains().Add(res.subCoin).Apply();
}

void MsgProcess_BattleDelayHero::Process() {
  BeginShow();
  m_Ntf = Message().delay_entry_change_sub_ntf;
  m_Ntf->is_revive ? Relive() : HandleDelay();
}

Protocol::TeamType MsgProcess_BattleDelayHero::GetTeamType(bool isSame) { return Logic().Side(isSame).GetTeamType(); }

// Adds the new fighter both to the side and to its team info, so the two stay in step. Only a
// fighter in front gets a place in the action order, whose flag marks enemies and is therefore
// inverted.
Ref<Hero> MsgProcess_BattleDelayHero::Join(Ref<Protocol::GameHeroInfo> info, bool bFriend) {
  BattleSide& side = Logic().Side(bFriend);
  const Ref<Hero> hero = side.CreateHero(info);
  side.GetTeamInfo().selfHeros.push_back(info);
  if (hero->IsFrontHero()) HeroActionOrderStatic::Instance()->AddProcess(hero->GetIndex(), !bFriend);
  return hero;
}

Ref<Hero> MsgProcess_BattleDelayHero::Revive(Ref<Protocol::GameHeroInfo> info) {
  const Ref<Hero> hero = Logic().GetHeroByIndex(info->heroIndex);
  // An index without a fighter gives null, and Relive then leaves it out of the entry.
  if (!hero) return nullptr;
  // Lifts the mark of the earlier death before the fighter gets its new attributes and goes back
  // into the logic.
  hero->m_bAlreadyHandleDead = false;
  hero->InitHeroAttr(info);
  Logic().AddHero(hero);
  if (hero->IsFrontHero()) HeroActionOrderStatic::Instance()->AddProcess(hero->GetIndex(), !hero->IsFriend());
  Logic().Side(hero->IsFriend()).ShowHerosCount();
  return hero;
}

// The show needn't wait for the entries: the queue starts no message while a fighter enters.
void MsgProcess_BattleDelayHero::HandleDelay() {
  for (const auto& info : m_Ntf->hero_info) {
    // Model and sound are preloaded before the fighter is created and brought onto the field. The
    // flag is the opposite of the one for Join.
    BattlePreloadModel::Instance()->CreateHero(info, !m_Ntf->is_self);
    BattlePreloadSound::Instance()->PreloadSound(info, !m_Ntf->is_self);
    const Ref<Hero> hero = Join(info, m_Ntf->is_self);
    Logic().AddHeroModel(hero);
    BringOntoField(hero);
  }
  Logic().Side(m_Ntf->is_self).ShowHerosCount();
  Finish();
}

void MsgProcess_BattleDelayHero::Relive() {
  HoldBattle();
  List<Ref<Hero>> revived;
  for (const auto& info : m_Ntf->hero_info)
    if (const Ref<Hero> hero = Revive(info)) {
      Logic().AddHeroModel(hero);
      revived.push_back(hero);
    }
  // Called once with the whole list, since each call restarts the list of awaited fighters. An
  // empty list completes at once and resumes the battle.
  Enter(revived);
}

void MsgProcess_ReliveHeroNtf::Process() {
  BeginShow();
  HoldBattle();
  const Ref<Hero> hero = Logic().GetHeroByIndex(m_uiHeroIndex);
  // m_uiHeroIndex has to be set before Process. An unknown index gives an empty list, which makes
  // Enter complete at once and lift the hold.
  Enter(hero ? List<Ref<Hero>>{hero} : List<Ref<Hero>>{});
}

MEMBERS(MsgProcess_ReplaceNtf, Presenter, m_Ntf, StartLeave, CompleteLeave, StartEnter, CompleteEnter, IsReplacing,
        OnHeroPrepared)
MEMBERS(EntryPresenter, Presenter, OnHeroPrepared, CompleteHeroPrepares)
MEMBERS(MsgProcess_InfiniteLevelNtf, EntryPresenter, m_Ntf, StartHeroPrepares)
MEMBERS(MsgProcess_ReviveNtf, EntryPresenter, StartHeroPrepares, OnUseReviveCoinRes)
MEMBERS(MsgProcess_BattleDelayHero, EntryPresenter, m_Ntf, HandleDelay, Relive, GetTeamType, Revive)
MEMBERS(MsgProcess_ReliveHeroNtf, EntryPresenter, m_uiHeroIndex)
