// A hero on the field: entry, phases and death, identity, the panel and the model.
#include "battle/scene/fighters/hero.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/presenter.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/effects/hero_effect_mgr.h"
#include "battle/scene/fighters/fighter_history.h"
#include "battle/scene/fighters/state_mgr.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/animator.h"
#include "engine/box_collider.h"
#include "engine/world.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "tables/npcs.h"
#include "tables/skills.h"

namespace {

constexpr float kDepthGrowth = 0.0396f;  // of a fighter at born point 1 over one at born point 0
constexpr float kDefaultEnterSeconds = 0.5f;
constexpr float kHitTintSeconds = 0.3f;
const Vector3 kActionMarkPlace{0, 0.006f, 0};

// Needs an existing battle logic, as IsFriend does.
BattleSide& SideOf(const Hero& hero) { return BattleLogicStatic::Instance()->Side(hero.IsFriend()); }

}  // namespace

void Hero::InitHeroAttr(Ref<Protocol::GameHeroInfo> info) {
  // Must come first: IsNpc, the shield values and the hit points for the panel are all read from
  // or through this info.
  m_HeroAttr = std::move(info);
  // The shield in the info serves both as the current protection and as its limit.
  m_iBuffProtect = int32_t(m_HeroAttr->shield);
  m_iBuffLimitProtect = m_HeroAttr->shield;
  m_HeroProtectColor = m_HeroAttr->shieldColor;
  InitSkill(IsNpc());
  SetCommonInfo();
}

void Hero::InitStateMgr(bool bFriend) {
  // Without a model there is no machine, and no states are set up. GetIndex reads the info, so
  // InitHeroAttr has to come before.
  if (MakeStateMgr(this, nullptr, GetIndex(), bFriend)) m_StateMgr->InitHero();
}

bool Hero::IsOnBornPoint() const {
  // The search starts at the model's parent, so a model without a parent is not on a born point.
  return m_HeroModel && GetEntity()->parent() && GetEntity()->parent()->FindAbove<SideAnchors>();
}

void Hero::Init(uint32_t uiPos) {
  // Off the born points nothing changes, not even the position or the selection. The check also
  // covers the missing model, which the lines below rely on.
  if (!IsOnBornPoint()) return;
  m_uiPos = uiPos;
  m_bSelected = m_bSelectHint = false;
  m_HeroModel->OnSelected(false);
  m_HeroModel->SetTransparent(false, 0);  // he may have left the field while a close-up was hiding him
}

// Returns whether an entry was started. A frozen hero gets false and is ready at once; one who is
// neither frozen nor on a born point gets false as well, and no state is chosen for him.
bool Hero::OnBorn(uint32_t uiPos, bool bBattleStart) {
  Init(uiPos);
  const bool enters = IsOnBornPoint() && !IsFreeze();
  if (enters) {
    GotoState(bBattleStart ? eHeroStateType::BattleStart : eHeroStateType::Enter);
  } else if (IsFreeze()) {
    // A frozen hero plays no entry, so he is put in his place and turned right away.
    OnEnterInit();
    // The presenter hears that he is ready only while a replacement is being processed.
    if (BattleLogicStatic::Instance()->m_eMsgProcessState == eMsgProcessState::ReplaceNtf)
      Presenter::Running().OnHeroPrepared(GetIndex());
    CheckGotoDefaultState();
  }
  InitHeroDetailInfoInteract();
  return enters;
}

void Hero::OnReconnectBorn(uint32_t uiPos) {
  Init(uiPos);
  // Unlike OnBorn, this doesn't ask whether he is frozen and always requests BattleStart.
  GotoState(eHeroStateType::BattleStart);
  InitHeroDetailInfoInteract();
}

void Hero::OnEnterInit() {
  if (!IsOnBornPoint()) return;
  // The position is relative to the parent, so zero puts him exactly on the object he hangs from.
  GetEntity()->SetLocalPosition({});
  BattleLogicPos::Instance()->InitHeroBornLookAt(*this);
}

void Hero::InitHeroDetailInfoInteract() {
  if (!m_HeroModel) return;
  HeroDetailPickInfoUnit* pick = m_HeroModel->Get<HeroDetailPickInfoUnit>();
  m_HeroDetailPick = pick;
  if (pick) pick->Init(IsFriend(), GetPosition(), GetIndex(), m_HeroModel->Get<BoxCollider>());
}

void Hero::OnPhaseStart() {
  ShowActionVFX();
  CheckGotoDefaultState();
}

void Hero::OnReconnectPhaseStart() { OnPhaseStart(); }

void Hero::OnActionEnd() {
  if (m_bStepFront)
    GotoState(eHeroStateType::StepBack);
  else
    CheckGotoDefaultState();
  // Cleared only after the change of state, so code that runs during GotoState still sees that he
  // had stepped forward.
  m_bStepFront = false;
}

void Hero::OnScrollEnd() { CheckGotoDefaultState(); }

void Hero::OnPhaseEnd() {
  // The turns are counted down before the refresh, so the panel shows the new numbers.
  UpdateBuffTurn();
  RefreshBuffInfo();
  // Comes last because RefreshBuffInfo renews the hand only while he is the current hero.
  BattleLogicStatic::Instance()->SetCurHero(kNone);
}

void Hero::OnLeaveBF() {
  SetCommonInfoPanel(nullptr);
  m_uiPos = kNone;
  // A frozen hero skips the state Leave and one without a machine can't enter it, so the presenter
  // is told at once that the leaving is over.
  if (IsFreeze() || !m_StateMgr)
    Presenter::Running().CompleteLeave();
  else
    GotoState(eHeroStateType::Leave);
}

void Hero::OnDead(bool bEscape) {
  // The flag is set further down, so the death is handled once even if it is reported again later.
  if (m_bAlreadyHandleDead) return;
  SideOf(*this).ShowHerosCount();
  if (auto& order = HeroActionOrderStatic::Instance()) order->DeadProcess(GetIndex());
  // Played while the model is still shown, because the effect is given the model. One who escapes
  // gets none.
  if (!bEscape) PlayEffect(IsFriend() ? "Dead_Friend" : "Dead_Enemy");
  // Takes the tint off the model before it is hidden.
  StopEffect();
  BattleLogicPos::Instance()->ResetHeroLookAt(*this);
  if (m_HeroModel) HeroModelMgr::Instance()->HideHeroModel(m_HeroModel->guid);
  ShowCommonInfoPanel(false);
  BattleLogicStatic::Instance()->HeroDead(*this);
  m_bAlreadyHandleDead = true;
  if (bEscape)
    FighterHistory::HeroEscape(*this);
  else
    FighterHistory::HeroDie(*this);
}

void Hero::LateUpdate() {
  if (!m_HeroModel) return;
  const SideAnchors& side = BattleLogicPos::Instance()->Side(IsFriend());
  // The two born points give the depth of the side. It may be negative, as the quotient below
  // works in both directions.
  const float back = side.GetBorn(0)->Position().z, depth = side.GetBorn(1)->Position().z - back;
  // With born points at z 0 and 10, a hero at z 5 has a share of 0.5 and a scale of 1.0198 times
  // his body scale. Beyond the points the share stays at 0 or 1, and equal depths give 0 instead
  // of a division by zero.
  const float share = depth == 0 ? 0 : std::clamp((GetEntity()->Position().z - back) / depth, 0.0f, 1.0f);
  GetEntity()->SetLocalScale(Vector3(1, 1, 1) * ((1 + share * kDepthGrowth) * m_HeroModel->m_fBodyScale));
  if (m_HeroModel->m_ahs) m_HeroModel->m_ahs->m_fValue = m_HeroModel->m_fHeadScale;
  // UpdateEffect uses the model without checking it; the return at the top of this method covers
  // that.
  UpdateEffect();
}

void Hero::CheckGotoDefaultState() {
  // A dying fighter stays in the state Dead, or his death would never be handled.
  if (IsDead() && IsInState(eHeroStateType::Dead)) return;
  // The order is the priority: one who is both frozen and charging goes to Frozen, and Idle is
  // left for those with none of the three.
  GotoState(IsFreeze()   ? eHeroStateType::Frozen
            : IsCharge() ? eHeroStateType::Charge
            : IsDefend() ? eHeroStateType::Defend
                         : eHeroStateType::Idle);
}

void Hero::CheckGotoHurtState() {
  // A hit doesn't interrupt these two states. The current state decides here, not the buffs.
  if (IsInState(eHeroStateType::Frozen) || IsInState(eHeroStateType::Charge)) return;
  if (!IsInState(eHeroStateType::Defend)) return GotoState(eHeroStateType::Hurt);
  // A defending hero stays in Defend; only the animator is told to show the hit.
  if (m_Animator) m_Animator->SetTrigger("HitInDefend");
}

// The getters from here on read m_HeroAttr unchecked, so they need InitHeroAttr to have run.
uint32_t Hero::GetIndex() const { return m_HeroAttr->heroIndex; }
uint32_t Hero::GetPosition() const { return m_HeroAttr->heroPosition; }
bool Hero::IsNpc() const { return m_HeroAttr->isNpc; }
// NpcRow is null for a player's hero and for an NPC missing from the table; both count as no boss.
bool Hero::IsBoss() const { return NpcRow(*this) && NpcRow(*this)->m_bBoss; }
bool Hero::IsCrystal() const { return NpcRow(*this) && NpcRow(*this)->m_bCrystal; }
bool Hero::IsFrontHero() const { return SideOf(*this).m_FrontHeros.contains(int32_t(GetPosition())); }
// Means only that the hit points are 0. Whether OnDead has run its course is told by
// IsAlreadyHandleDead, so a hero can be dead and not yet handled.
bool Hero::IsDead() const { return GetHp() == 0; }
bool Hero::IsAlreadyHandleDead() const { return m_bAlreadyHandleDead; }

uint32_t Hero::GetPieceId() const {
  // For a hero the id itself is the piece; an NPC's comes from his row and is 0 without one.
  if (!IsNpc()) return m_HeroAttr->heroId;
  return NpcRow(*this) ? NpcRow(*this)->m_uiPieceId : 0;
}

eHeroJob Hero::GetHeroJob() const {
  auto job = JobRow(m_HeroAttr->job);
  return job ? job->m_eHeroJob : eHeroJob::None;
}

eGender Hero::GetGender() const {
  // Going through the piece gives an NPC the gender of the hero whose piece his row names.
  auto row = HeroRow(GetPieceId());
  return row ? row->m_eGender : eGender::None;
}

// The NPC flag is checked first, so a hero's id is never looked up among the NPCs here.
RowRef<NpcStaticData> NpcRow(const Hero& hero) { return hero.IsNpc() ? NpcRow(hero.m_HeroAttr->heroId) : nullptr; }

std::string FighterName(uint32_t heroId, bool isNpc) {
  if (isNpc) {
    auto npc = NpcRow(heroId);
    return npc ? npc->m_strNoteName : "";
  }
  auto row = HeroRow(heroId);
  return row ? row->m_strDisplayName : "";
}

std::string Hero::GetName() const {
  const std::string name = FighterName(m_HeroAttr->heroId, IsNpc());
  // A missing row or an empty name becomes the text "null", so callers never get an empty string.
  return name.empty() ? "null" : name;
}

float Hero::GetEnterAnimTime() const {
  if (IsNpc()) return NpcRow(*this) ? NpcRow(*this)->m_fEnterAnimTime : kDefaultEnterSeconds;
  auto row = HeroRow(m_HeroAttr->heroId);
  return row ? row->m_fEnterAnimTime : kDefaultEnterSeconds;
}

eColor Hero::GetColor() const {
  if (IsNpc()) return NpcRow(*this) ? NpcRow(*this)->m_eColor : eColor::None;
  auto row = HeroRow(m_HeroAttr->heroId);
  return row ? row->m_eColor : eColor::None;
}

eColor Hero::m_ReplaceColor() const {
  // A buff that replaces the colour wins. Otherwise the colour comes from the tables, so a result
  // other than None doesn't prove that such a buff is active.
  if (eColor color = GetBuffColor(BuffState::ReplaceColor); color != eColor::None) return color;
  if (auto row = HeroRow(m_HeroAttr->heroId)) return row->m_eColor;
  auto npc = NpcRow(m_HeroAttr->heroId);
  return npc ? npc->m_eColor : eColor::None;
}

eColor Hero::m_SecondColor() const { return GetBuffColor(BuffState::AddColor); }
eColor Hero::GetColorWithReplaceColor() const {
  return m_ReplaceColor() != eColor::None ? m_ReplaceColor() : GetColor();
}

void Hero::SetCommonInfoPanel(HeroCommonInfoPanel* panel) {
  // Null detaches the panel; the display calls below then do nothing.
  m_CommonInfoPanel = panel;
  if (panel) panel->Init();
}

void Hero::SetCommonInfo() {
  if (m_CommonInfoPanel) m_CommonInfoPanel->SetHp(GetHp(), GetMaxHp());
  RefreshBuffInfo();
}

void Hero::RefreshBuffInfo() {
  // Without a panel the hand isn't renewed either.
  if (!m_CommonInfoPanel) return;
  m_CommonInfoPanel->InitBuff();
  RefreshHands();
}

bool Hero::IsActing() const { return BattleLogicStatic::Instance()->m_CurHero.get() == this; }

void Hero::RefreshHands() const {
  // The cards and skills are renewed for the acting hero alone; a change to another hero leaves
  // them as they are.
  if (!IsActing()) return;
  if (auto& scrolls = ScrollOperationStatic::Instance()) scrolls->InitAll();
  if (auto& skills = SkillOperationStatic::Instance()) skills->InitAll();
}

void Hero::ShowCommonInfoPanel(bool bShow) {
  if (m_CommonInfoPanel) m_CommonInfoPanel->Show(bShow);
}

void Hero::Show(BattleTextType type, int32_t iValue) {
  if (m_CommonInfoPanel) m_CommonInfoPanel->Show(type, iValue);
}

void Hero::Show(RowRef<BuffShowBase> buffBase) {
  if (m_CommonInfoPanel && buffBase) m_CommonInfoPanel->Show(*buffBase);
}

void Hero::Talk(const std::string& text) {
  if (m_CommonInfoPanel) m_CommonInfoPanel->ShowTalk(text);
}

Vector3 Hero::GetCommonInfoPanelPos() const {
  return m_CommonInfoPanel ? m_CommonInfoPanel->object()->Position() : Vector3();
}

void Hero::SetVisible(bool visible) {
  if (m_HeroModel) m_HeroModel->SetTransparent(!visible, BattleDefine::sHeroModelAlphaTime);
}

void Hero::OnSelected(bool bSelected) {
  // A repeated call with the same value ends here, so the order display and the panel hear only of
  // changes.
  if (IsDead() || !m_HeroModel || m_bSelected == bSelected) return;
  m_bSelected = bSelected;
  // The mark belongs to the side and is chosen by position, so it is hung on the model of the hero
  // who now stands there.
  if (Object* mark = SideOf(*this).GetSelectedVFX(m_uiPos)) {
    mark->SetParent(GetEntity());
    mark->SetActive(bSelected);
  }
  m_HeroModel->OnSelected(bSelected);
  if (auto& order = HeroActionOrderStatic::Instance()) order->OnHeroSelected(GetIndex(), bSelected);
  // The taunt sign needs both: it goes away on deselection even if the taunt lasts.
  if (m_CommonInfoPanel) m_CommonInfoPanel->ShowTaunt(bSelected && IsTaunt());
}

void Hero::OnSelectHint(bool bSelectHint) { m_bSelectHint = bSelectHint; }

void Hero::ShowActionVFX() {
  // Hiding comes before the checks, so the previous mark disappears even when this hero can't show
  // one.
  HideActionVFX();
  Object* mark = SideOf(*this).GetActionVFX();
  if (!mark || IsDead() || !m_HeroModel) return;
  mark->SetActive(true);
  mark->SetParent(GetEntity());
  // Set after the parent, since the place is relative to the hero's model.
  mark->SetLocalPosition(kActionMarkPlace);
}

void Hero::HideActionVFX() {
  // Both sides, because the hero who acted before may belong to the other one.
  for (bool side : {true, false})
    if (Object* mark = BattleLogicStatic::Instance()->Side(side).GetActionVFX()) mark->SetActive(false);
}

void Hero::PlayEffect(const std::string& name) const { BattleLogicVFX::Instance()->Play_Show(name, m_HeroModel.get()); }

void Hero::OnHurtVFX(bool bCritical, bool) {
  // Once his hit points are 0, only the effect of a critical hit is still played: no defence
  // effect and no tint.
  if (!IsDead() && IsDefend()) PlayEffect("Defend_Hit");
  if (bCritical) PlayEffect("Hit_Critical");
  if (!IsDead()) StartEffect("Hit_Melee", kHitTintSeconds);
}

void Hero::StartEffect(const std::string& strEffectName, float fEffectDuration) {
  m_strEffectName = strEffectName;
  // A new effect replaces the running one and starts with its full time.
  m_fEffectDuration = m_fEffectRemain = fEffectDuration;
  m_bApplyEffect = true;
  // Without a manager there is no effect, and UpdateEffect then leaves the tint alone.
  m_CurHeroEffect = HeroEffectMgr::IsNull() ? nullptr : HeroEffectMgr::Instance()->GetEffectByName(strEffectName);
}

void Hero::StopEffect() {
  // Has to come before m_CurHeroEffect is cleared, which tells whether a tint needs taking back.
  if (m_CurHeroEffect && m_HeroModel) m_HeroModel->SetTint({1, 1, 1, 1}, {1, 1, 1, 0});
  m_bApplyEffect = false;
  m_fEffectDuration = m_fEffectRemain = 0;
  m_CurHeroEffect = nullptr;
  m_strEffectName.clear();
}

// Keeps m_CurHeroEffect and the tint, so the last colours stay and a later StopEffect can still
// take them off.
void Hero::PauseEffect() { m_bApplyEffect = false; }

void Hero::UpdateEffect() {
  if (!m_bApplyEffect || !m_CurHeroEffect) return;
  // The finished share: with 0.3 seconds in all and 0.15 left it is 0.5. At 0 or less left it is
  // 1, which also keeps an effect of no duration from dividing by zero.
  const float done = m_fEffectRemain > 0 ? 1 - m_fEffectRemain / m_fEffectDuration : 1;
  m_HeroModel->SetTint(m_CurHeroEffect->m_Main.At(done), m_CurHeroEffect->m_Mask.At(done));
  // Subtracted after the share was taken, so the end of the curves is shown for a share of exactly
  // 1 before the effect ends.
  m_fEffectRemain -= World::Current().clock.delta;
  if (done < 1) return;
  // An effect that keeps its last frame is only paused and holds its tint; the others give the
  // model its plain look back.
  if (m_CurHeroEffect->m_bKeepLastFrame)
    PauseEffect();
  else
    StopEffect();
}

void Hero::OnTauntStart() {}
void Hero::OnTauntEnd() {}
void Hero::OnInsight() {}
void Hero::HitEffect(int32_t, bool, bool) {}
void Hero::SendEvent_AttrChange(eCommonAttrChangeType) {}
void Hero::UpdateCommonAttrChange() {}

MEMBERS(Hero, Fighter, m_uiPos, m_HeroAttr, m_CommonInfoPanel, m_ListBuffIndex, m_bSelected, m_bSelectHint,
        m_bAlreadyHandleDead, m_iBuffProtect, m_PassSkillID, m_PassSkillLevel, InitHeroAttr, InitStateMgr, Init, OnBorn,
        OnReconnectBorn, OnEnterInit, OnPhaseStart, OnActionEnd, OnScrollEnd, OnPhaseEnd, OnLeaveBF, OnDead,
        CheckGotoDefaultState, CheckGotoHurtState, GetIndex, GetPosition, IsNpc, IsBoss, IsCrystal, IsFrontHero, IsDead,
        GetPieceId, GetHeroJob, GetGender, GetName, GetEnterAnimTime, InitSkill, HasSkill, GetSkillId, GetSkillIndex,
        GetSkillCritical, ReplaceSkill, UpdatePassSkill, StartSkillCD, SubAllSkillCD, GetSkillCD, ClearSkillCD,
        AddSkillCD, GetHp, GetMaxHp, GetCritical, GetInsight, GetSpeed, GetExtraAttack, GetExtraPower, GetExtraMagic,
        GetExtraCost, GetArmor, GetArmorMaxUp, GetCurProtect, GetColor, GetColorWithReplaceColor, AttributeChange,
        ModifyHp, SetHp, ModifyProtect, AddBuff, RemoveBuff, Addbuff_ShowStart, Addbuff_ShowLoop, RemoveBuff_ShowEnd,
        RemoveBuff_HideLoop, UpdateBuffTurn, IsFreeze, IsSilence, IsTaunt, IsConfuse, IsConfine, IsCharge, IsDefend,
        IsInvisible, IsInBuffState, GetBuffStateTurn, GetBuffStateStack, GetBuffStateTimes, GetBuffStateValue,
        GetBuffCount, GetBuffIndexByOrder, SetCommonInfo, RefreshBuffInfo, Talk, SetVisible, OnSelected, OnHurtVFX,
        StartEffect, StopEffect, PauseEffect, OnTauntStart, OnTauntEnd, OnInsight, HitEffect, SendEvent_AttrChange,
        UpdateCommonAttrChange, InitHeroDetailInfoInteract, OnReconnectPhaseStart, IsAlreadyHandleDead, GetSkillInfo,
        GetBuffMaxHp, GetBuffSpeed, GetLimitProtect, haveProtect, GetBuffColor, m_ReplaceColor, m_SecondColor, OnAvoid,
        OnMagicAvoid, ModifyMaxHp, ModifyCritical, ModifyInsight, ModifySpeed, ModifyExtraAttack, ModifyExtraPower,
        ModifyExtraMagic, ModifyExtraCost, ModifyArmor, ModifyArmorMaxUp, CompleteAttrChange, ClearCommonAttrChange,
        AddCommonAttrChange, OnAddBuff, OnRemoveBuff, OnBuffHint, BuffAddAttributeChange, BuffRemoveAttributeChange,
        GetFactor, EndDefend, GetBuffStateValueWithDebuff, GetSumBuffStateValueWithDebuff, IsPlayingCharge,
        IsPlayingDefend, SetCommonInfoPanel, ShowCommonInfoPanel, GetCommonInfoPanelPos, OnSelectHint, ShowActionVFX,
        HideActionVFX, (GetSkillLevel, uint32_t(SkillCardType) const),
        (GetSkillUpgradeLevel, uint32_t(SkillCardType) const))
