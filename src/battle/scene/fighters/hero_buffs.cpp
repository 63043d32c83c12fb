// The buffs on a hero: putting them on and taking them off, showing them, and what they say about the hero.
#include "battle/logic/buff_static.h"
#include "battle/logic/presenters/presenter.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/fighters/fighter_history.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/screen_types.h"

namespace {

using BuffState = Hero::BuffState;

// Compared with m_strRefName, not with the state: the frozen look goes by the buff's reference
// name, while IsFreeze goes by BuffState::Freeze.
constexpr char kFrozenStem[] = "Frozen";

// The states with a floating text of their own; the others go by the buff-show table.
const std::map<BuffState, BattleTextType> kStateTexts = {
    {BuffState::Freeze, BattleTextType::Frozen},
    {BuffState::Silence, BattleTextType::Silence},
    {BuffState::Divine, BattleTextType::Divine},
    {BuffState::Poison, BattleTextType::Poison},
    {BuffState::Taunt, BattleTextType::Taunt},
    {BuffState::Confine, BattleTextType::Confine},
    {BuffState::Counter, BattleTextType::Counter},
    {BuffState::Charge, BattleTextType::Charge},
    {BuffState::Defense, BattleTextType::Defense},
    {BuffState::DoubleDamage, BattleTextType::DoubleDamage},
    {BuffState::Immortal, BattleTextType::Immortal},
    {BuffState::MustCritical, BattleTextType::MustCritical},
    {BuffState::MustFury, BattleTextType::MustFury},
    {BuffState::ImmuneDamage, BattleTextType::ImmuneDamage},
    {BuffState::ImmunePoison, BattleTextType::ImmunePoison},
    {BuffState::ImmuneFrozen, BattleTextType::ImmuneFrozen},
    {BuffState::ImmuneSilence, BattleTextType::ImmuneSilence},
    {BuffState::ImmuneConfine, BattleTextType::ImmuneConfine},
    {BuffState::Invisible, BattleTextType::Invisible},
    {BuffState::ActionAgain, BattleTextType::ActionAgain},
};

// A buff instance with its table row; false when either is missing.
struct KnownBuff {
  // The empty value stands for no buff; FirstBuff returns it when nothing matches.
  KnownBuff() = default;
  // The row is looked up only through an existing instance, so a row implies an instance. That is
  // why testing the row alone is enough before using either.
  explicit KnownBuff(uint32_t index) : buff(BuffStatic::Instance()->GetBuffByIndex(index)) {
    if (buff) row = BuffStaticDataSingleton::Instance()->GetStaticData(buff->Id);
  }
  explicit operator bool() const { return bool(row); }
  // False for a missing buff, so it can be asked without a check. Without a colour, any colour
  // matches.
  bool Is(BuffState state, std::optional<int32_t> color) const {
    return row && row->m_eStateType == state && (!color || row->m_Color == *color);
  }
  bool ChangesColor() const { return Is(BuffState::AddColor, {}) || Is(BuffState::ReplaceColor, {}); }
  // Harm counts as positive: a beneficial 5 gives -5, a harmful 5 gives 5. Like Effect, it reads
  // the row and may be called only on a known buff.
  int32_t SignedValue() const { return row->m_bBuff ? -row->m_iValue : row->m_iValue; }
  // Effect assets are found by name: the stem Frozen with _Loop gives Buff_Frozen_Loop.
  std::string Effect(const char* stage) const { return "Buff_" + row->m_strRefName + stage; }

  Ref<Buff> buff;
  RowRef<BuffStaticData> row;
};

// The list is in the order of arrival, so the oldest matching buff wins and later ones of the same
// state stay unseen until it is gone. Indices without an instance or a row are passed over.
KnownBuff FirstBuff(const Hero& hero, BuffState state, std::optional<int32_t> color = {}) {
  for (uint32_t index : hero.m_ListBuffIndex)
    if (KnownBuff known(index); known.Is(state, color)) return known;
  return {};
}

// How a fighter's two colours stand to that of the environment.
struct ColorMatch {
  // A snapshot: AddBuff and RemoveBuff take one before and one after the list changes and compare
  // them.
  explicit ColorMatch(const Hero& hero)
      : environment(BuffStatic::Instance()->GetEnvBuffColor()),
        main(hero.GetColorWithReplaceColor()),
        second(hero.m_SecondColor()) {}
  // With two different colours, one of them has to be the environment's. With two equal colours,
  // it holds when the environment has another one, so it excludes CountsTwice in either case.
  bool CountsOnce() const {
    return main != second ? environment == main || environment == second : environment != main;
  }
  bool CountsTwice() const { return environment == main && environment == second; }

  eColor environment, main, second;
};

// If no instance has that index the result is false, and the callers skip the environment's part.
KnownBuff EnvironmentBuff() { return KnownBuff(uint32_t(BuffStatic::Instance()->GetEnvBuff())); }

// No show runs for a dead fighter, but he must not wear the buff's look when he is revived.
void StripFromTheDead(const Hero& hero, const Buff& buff) {
  // The buff must already be out of the hero's list, so that IsFreeze reports only what other
  // buffs still cause.
  hero.m_HeroModel->Freeze(hero.IsFreeze());
  // The instance may hold loops on several fighters; only those below this hero's entity are
  // destroyed.
  for (const Live<Object>& loop : buff.m_ListVFX)
    if (loop && loop->IsBelow(hero.GetEntity())) BattleLogicVFX::Instance()->DestroyVFX(loop.get());
}

}  // namespace

// Only an environment buff can count twice, and only on a hero whose main and second colours are
// equal.
int32_t Hero::GetFactor(const BuffStaticData& data) const {
  return data.m_IsEnviour && GetColorWithReplaceColor() == m_SecondColor() ? 2 : 1;
}

// Each application gets its own entry: an environment buff of 5 on a hero with two equal colours
// is recorded as 5 and 5. The last argument is true because the loop already covers the factor;
// otherwise the same buff would come to 20.
void Hero::AddBuff(uint32_t uiIndex, int32_t iValueX) {
  const KnownBuff known(uiIndex);
  if (!known) return;
  // Has to be read before the index enters the list, as this very buff may change the colours.
  const ColorMatch before(*this);
  m_ListBuffIndex.push_back(uiIndex);
  for (int32_t times = GetFactor(*known.row); times > 0; --times)
    BuffAddAttributeChange(uiIndex, known.buff->Id, iValueX, true);
  // A colour buff can bring the environment from one match to two. With environment 1, main colour
  // 1 and second colour 2, a second colour that becomes 1 earns the environment buff one more
  // application.
  if (!known.ChangesColor() || !before.CountsOnce() || !ColorMatch(*this).CountsTwice()) return;
  if (KnownBuff environment = EnvironmentBuff())
    BuffAddAttributeChange(environment.buff->Index, environment.buff->Id, 0, true);
}

// The amounts are taken back by index from what was recorded, so this works even if the instance
// or its row no longer exists. Only the dead fighter's look and the colour check need them.
void Hero::RemoveBuff(uint32_t uiIndex) {
  const KnownBuff known(uiIndex);
  const ColorMatch before(*this);
  while (BuffRemoveAttributeChange(uiIndex)) continue;
  // Has to precede the lines below, which judge the hero by the buffs that remain. It drops every
  // occurrence of the index.
  std::erase(m_ListBuffIndex, uiIndex);
  if (known && IsDead() && m_HeroModel) StripFromTheDead(*this, *known.buff);
  // The mirror of AddBuff: when a colour buff goes and two matches fall to one, the environment
  // buff loses its latest application and keeps the other.
  if (!known.ChangesColor() || !before.CountsTwice() || !ColorMatch(*this).CountsOnce()) return;
  if (KnownBuff environment = EnvironmentBuff()) BuffRemoveAttributeChange(environment.buff->Index);
}

void Hero::Addbuff_ShowStart(uint32_t uiIndex) {
  const KnownBuff known(uiIndex);
  if (!known) return;
  const BuffState state = known.row->m_eStateType;
  if (const BattleTextType* text = Find(kStateTexts, state)) {
    // Only damage immunity shows its value; the other states pass 0.
    Show(*text, state == BuffState::ImmuneDamage ? known.row->m_iValue : 0);
    FighterHistory::BuffStateEffect(*this, *text, true);
  } else if (auto shown = BuffShowStaticDataSingleton::Instance()->GetBuffBaseByStatic(known.row);
             shown && shown->m_BuffShowDes != "0") {
    // Reached only by a state without its own text whose buff-show row has a description other
    // than "0". The start effect below is played in every case.
    Show(shown);
    FighterHistory::BuffShowEffect(*this, shown);
  }
  PlayEffect(known.Effect("_Start"));
}

void Hero::Addbuff_ShowLoop(uint32_t uiIndex) {
  const KnownBuff known(uiIndex);
  if (!known) return;
  // The loop is kept in the instance so that RemoveBuff_HideLoop or StripFromTheDead can find and
  // end it.
  known.buff->m_ListVFX.push_back(
      BattleLogicVFX::Instance()->Play_Show(known.Effect("_Loop"), m_HeroModel.get(), GetEntity(), -1));
  if (known.row->m_strRefName != kFrozenStem) return;
  if (m_HeroModel) m_HeroModel->Freeze(true);
  GotoState(eHeroStateType::Frozen);
}

// Reads the instance and its row, so it must run while the buff can still be looked up; otherwise
// the two playing flags would stay set. The end of a state goes to the history only, without a
// floating text.
void Hero::RemoveBuff_ShowEnd(uint32_t uiIndex) {
  const KnownBuff known(uiIndex);
  if (!known) return;
  const BuffState state = known.row->m_eStateType;
  if (state == BuffState::Charge) m_bPlayingCharge = false;
  if (state == BuffState::Defense) m_bPlayingDefend = false;
  if (const BattleTextType* text = Find(kStateTexts, state))
    FighterHistory::BuffStateEffect(*this, *text, false);
  else if (state == BuffState::Break)
    FighterHistory::BuffStateEffect(*this, BattleTextType::Break, false);
  PlayEffect(known.Effect("_End"));
}

// To be called after RemoveBuff: while the index is still in the list, IsFreeze would count the
// very buff that is ending. The loop list is emptied as it is read, so a call for another fighter
// with the same buff finds nothing left to destroy.
void Hero::RemoveBuff_HideLoop(uint32_t uiIndex) {
  const KnownBuff known(uiIndex);
  if (!known) return;
  if (known.row->m_strRefName == kFrozenStem) {
    if (m_HeroModel) m_HeroModel->Freeze(IsFreeze());  // another freeze may remain
    // A dead fighter keeps his state; going back to the default one is for the living.
    if (!IsDead()) CheckGotoDefaultState();
  }
  // m_ListVFX belongs to the buff instance, so this ends its loop effects on all fighters.
  for (const Live<Object>& loop : std::exchange(known.buff->m_ListVFX, {}))
    BattleLogicVFX::Instance()->DestroyVFX(loop.get());
  if (known.row->m_eStateType == BuffState::Defense) EndDefend();
}

void Hero::EndDefend() {
  if (!IsDead()) CheckGotoDefaultState();
}

void Hero::OnAddBuff() { Presenter::Running().OnAddBuff(GetIndex()); }
void Hero::OnRemoveBuff() { Presenter::Running().OnRemoveBuff(GetIndex()); }

// Buffs in the Normal state give no hint.
void Hero::OnBuffHint(RowRef<BuffStaticData> data) {
  if (auto& hint = BattleHintStatic::Instance(); hint && data && data->m_eStateType != BuffState::Normal)
    hint->Show(data->m_strName);
}

// Only counts down, from 2 to 1 to 0, and leaves a count of 0 or less alone. Taking an expired
// buff off is left to RemoveBuff. The count is stored in the instance, not in the hero.
void Hero::UpdateBuffTurn() {
  for (uint32_t index : m_ListBuffIndex)
    if (Ref<Buff> buff = BuffStatic::Instance()->GetBuffByIndex(index); buff && buff->Turn > 0) --buff->Turn;
}

// These queries search the list each time instead of keeping flags, so they are right as soon as
// AddBuff or RemoveBuff has changed it.
bool Hero::IsFreeze() const { return bool(FirstBuff(*this, BuffState::Freeze)); }
bool Hero::IsSilence() const { return bool(FirstBuff(*this, BuffState::Silence)); }
bool Hero::IsTaunt() const { return bool(FirstBuff(*this, BuffState::Taunt)); }
bool Hero::IsConfuse() const { return bool(FirstBuff(*this, BuffState::Confuse)); }
bool Hero::IsConfine() const { return bool(FirstBuff(*this, BuffState::Confine)); }
bool Hero::IsCharge() const { return bool(FirstBuff(*this, BuffState::Charge)); }
bool Hero::IsDefend() const { return bool(FirstBuff(*this, BuffState::Defense)); }
bool Hero::IsInvisible() const { return bool(FirstBuff(*this, BuffState::Invisible)); }
// The colour is always compared here; no value stands for any colour.
bool Hero::IsInBuffState(BuffState state, int32_t color) const { return bool(FirstBuff(*this, state, color)); }
// These two flags follow what is being shown, not the list: RemoveBuff_ShowEnd clears them, so
// they can differ from IsCharge and IsDefend for a while.
bool Hero::IsPlayingCharge() const { return m_bPlayingCharge; }
bool Hero::IsPlayingDefend() const { return m_bPlayingDefend; }

eColor Hero::GetBuffColor(BuffState state) const {
  const KnownBuff known = FirstBuff(*this, state);
  return known ? eColor(known.row->m_Color) : eColor::None;
}

// The missing buff needs -1 because 0 is a real count, where UpdateBuffTurn stops.
int32_t Hero::GetBuffStateTurn(BuffState state, int32_t color) const {
  const KnownBuff known = FirstBuff(*this, state, color);
  return known ? known.buff->Turn : -1;
}

uint32_t Hero::GetBuffStateStack(BuffState state, int32_t color) const {
  const KnownBuff known = FirstBuff(*this, state, color);
  return known ? known.buff->Stack : 0;
}

int32_t Hero::GetBuffStateTimes(BuffState state, int32_t color) const {
  const KnownBuff known = FirstBuff(*this, state, color);
  return known ? known.buff->Times : 0;
}

// The table's plain value, whether the buff helps or harms; 0 may also mean that there is no such
// buff.
int32_t Hero::GetBuffStateValue(BuffState state, int32_t color) const {
  const KnownBuff known = FirstBuff(*this, state, color);
  return known ? known.row->m_iValue : 0;
}

int32_t Hero::GetBuffStateValueWithDebuff(BuffState state, int32_t color) const {
  const KnownBuff known = FirstBuff(*this, state, color);
  return known ? known.SignedValue() : 0;
}

// Adds up all matching buffs where the function above stops at the first. A beneficial 30 followed
// by a harmful 10 gives -20 here and -30 there.
int32_t Hero::GetSumBuffStateValueWithDebuff(BuffState state, int32_t color) const {
  int32_t sum = 0;
  for (uint32_t index : m_ListBuffIndex)
    if (KnownBuff known(index); known.Is(state, color)) sum += known.SignedValue();
  return sum;
}

int32_t Hero::GetBuffCount() const { return int32_t(m_ListBuffIndex.size()); }

// Counts from 0. A negative order becomes a huge size_t, so the single comparison rejects both
// ends.
uint32_t Hero::GetBuffIndexByOrder(int32_t order) const {
  return size_t(order) < m_ListBuffIndex.size() ? m_ListBuffIndex[size_t(order)] : kNone;
}
