// A hero's numbers: what they come to, how the server and buffs change them, and the texts that tell of it.
#include "battle/logic/action.h"
#include "battle/logic/battle_define.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/presenter.h"
#include "battle/scene/fighters/fighter_history.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/screen_types.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"

namespace {

// Clamped uses this as its default upper bound, so it limits maximum hit points, extra attack and
// the hit points written by ModifyHp as well as speed.
constexpr int64_t kLargestAttribute = BattleDefine::sHeroMaxSpeed;

// Ties a running total in Hero to the buff table column that feeds it and to the texts for a
// positive and a negative change. The pointers to members let Modify and BuffAddAttributeChange
// handle all attributes with one piece of code.
struct BuffedAttribute {
  int32_t Hero::*delta;
  int32_t BuffStaticData::*amount;
  BattleTextType up, down;
};

// By BuffAttribute.
constexpr BuffedAttribute kBuffedAttributes[] = {
    {&Hero::m_iBuffMaxHp, &BuffStaticData::m_iHp, BattleTextType::MaxHpUp, BattleTextType::MaxHpDown},
    {&Hero::m_iBuffExtraCost, &BuffStaticData::m_iExtraCost, BattleTextType::ExtraCostUp,
     BattleTextType::ExtraCostDown},
    {&Hero::m_iBuffInsight, &BuffStaticData::m_iInsight, BattleTextType::InsightUp, BattleTextType::InsightDown},
    {&Hero::m_iBuffSpeed, &BuffStaticData::m_iSpeed, BattleTextType::SpeedUp, BattleTextType::SpeedDown},
    {&Hero::m_iBuffExtraAttack, &BuffStaticData::m_iExtraAttack, BattleTextType::ExtraAttackUp,
     BattleTextType::ExtraAttackDown},
    {&Hero::m_iBuffExtraPower, &BuffStaticData::m_iExtraPower, BattleTextType::ExtraPowerUp,
     BattleTextType::ExtraPowerDown},
    {&Hero::m_iBuffExtraMagic, &BuffStaticData::m_iExtraMagic, BattleTextType::ExtraMagicUp,
     BattleTextType::ExtraMagicDown},
    {&Hero::m_iBuffCritical, &BuffStaticData::m_iCritical, BattleTextType::CriticalUp, BattleTextType::CriticalDown},
    {&Hero::m_iBuffArmor, &BuffStaticData::m_iArmor, BattleTextType::ArmorUp, BattleTextType::ArmorDown},
    {&Hero::m_iBuffArmorMaxUp, &BuffStaticData::m_iArmorMaxUp, BattleTextType::ArmorMaxUpUp,
     BattleTextType::ArmorMaxUpDown},
};
// This catches a missing or extra entry but not a swapped one. The table is indexed by the enum's
// value, so a new attribute needs its entry at the same place in both.
static_assert(std::size(kBuffedAttributes) == size_t(BuffAttribute::Count));

// The order in which BuffRemoveAttributeChange undoes amounts, and so the order of the texts and
// history lines. An attribute left out here would keep its amount after the buff is gone.
constexpr BuffAttribute kTakeBackOrder[] = {
    BuffAttribute::MaxHp,       BuffAttribute::Critical,   BuffAttribute::Insight,    BuffAttribute::Speed,
    BuffAttribute::ExtraAttack, BuffAttribute::ExtraPower, BuffAttribute::ExtraMagic, BuffAttribute::ExtraCost,
    BuffAttribute::Armor,       BuffAttribute::ArmorMaxUp};

// Takes the sum in 64 bits so that a negative result is still negative when it is clamped: 10 with
// a buff of -30 gives 0, not a huge unsigned number. least must not exceed most.
uint32_t Clamped(int64_t value, int64_t least = 0, int64_t most = kLargestAttribute) {
  return uint32_t(std::clamp(value, least, most));
}

// Amounts come from the server and may be anything, so their sums wrap around instead of overflowing.
int32_t WrappedSum(int64_t a, int64_t b) { return int32_t(a + b); }
// The detour through 64 bits matters for the lowest int32_t, which has no positive counterpart: it
// comes back unchanged instead of overflowing.
int32_t Negated(int32_t value) { return WrappedSum(0, -int64_t(value)); }

}  // namespace

uint32_t Hero::GetHp() const { return m_HeroAttr->hp; }
// The lower bound is 1 here, so a record of 60 with buffs of -80 still gives a maximum of 1.
uint32_t Hero::GetMaxHp() const { return Clamped(int64_t(m_HeroAttr->maxHp) + m_iBuffMaxHp, 1); }
uint32_t Hero::GetBuffMaxHp() const { return Clamped(m_iBuffMaxHp); }
int32_t Hero::GetCritical() const { return WrappedSum(m_HeroAttr->critical, m_iBuffCritical); }
int32_t Hero::GetInsight() const { return WrappedSum(m_HeroAttr->insight, m_iBuffInsight); }
uint32_t Hero::GetSpeed() const { return Clamped(int64_t(m_HeroAttr->speed) + m_iBuffSpeed); }
int32_t Hero::GetBuffSpeed() const { return m_iBuffSpeed; }
uint32_t Hero::GetExtraAttack() const { return Clamped(int64_t(m_HeroAttr->extraAttack) + m_iBuffExtraAttack); }
int32_t Hero::GetExtraPower() const { return WrappedSum(m_HeroAttr->extraPower, m_iBuffExtraPower); }
int32_t Hero::GetExtraMagic() const { return m_iBuffExtraMagic; }
int32_t Hero::GetExtraCost() const { return WrappedSum(m_HeroAttr->extraCost, m_iBuffExtraCost); }
uint32_t Hero::GetArmorMaxUp() const { return Clamped(m_iBuffArmorMaxUp); }
// The shield counts only for the colour it was made for; haveProtect ignores the colour.
int32_t Hero::GetCurProtect(uint32_t color) const { return color == m_HeroProtectColor ? m_iBuffProtect : 0; }
uint32_t Hero::GetLimitProtect() const { return m_iBuffLimitProtect; }
bool Hero::haveProtect() const { return m_iBuffProtect > 0; }

// The cap itself grows with ArmorMaxUp. Only the result is clamped: m_iBuffArmor keeps any excess,
// so armour above the cap shows up as soon as the cap rises, and removing a buff subtracts from
// the full sum.
uint32_t Hero::GetArmor() const {
  return Clamped(int64_t(m_HeroAttr->armor) + m_iBuffArmor, 0, GetArmorMaxUp() + BattleDefine::sHeroMaxArmor);
}

// For damage and heals iChValue is the amount to show and iValue the hit points that remain.
// Damage comes as a positive amount and is negated for the text: 30 is shown as -30.
void Hero::AttributeChange(Protocol::AttributeType eType, int32_t iChValue, bool bCritical, bool, bool, int32_t iValue,
                           uint64_t number) {
  const bool damage = eType == Protocol::Damage;
  if (damage || eType == Protocol::Heal) {
    ShowHpChange(damage ? Negated(iChValue) : iChValue, damage && bCritical);
    // After change 7 has been applied, change 5 is skipped here, while another 7 or an unnumbered
    // change still sets the hit points. A negative remainder counts as 0.
    if (number == 0 || number >= m_lastHpChange) SetHp(uint32_t(std::max(iValue, 0)));
    // Taking the larger number keeps a late or unnumbered change from lowering the mark.
    m_lastHpChange = std::max(m_lastHpChange, number);
    // Must come after SetHp, since the question is whether the fighter is dead with the new hit
    // points.
    if (auto& order = HeroActionOrderStatic::Instance(); order && damage && IsDead()) order->DeadProcess(GetIndex());
  } else if (eType == Protocol::Avoid) {
    OnAvoid();
  } else if (eType == Protocol::MagicAvoid) {
    OnMagicAvoid();
  } else if (eType == Protocol::Shield) {
    // iValue is the shield's new total, not the difference; ModifyProtect works out what changed.
    ModifyProtect(iValue);
  }
  SetCommonInfo();
}

void Hero::ApplyChange(const Protocol::AttributeChange& change, uint64_t number) {
  AttributeChange(change.type, change.chvalue, change.isCritical, change.isEndurance, change.isImmuse, change.value,
                  number);
}

// Picks the text by sign, and only an amount of 1 or more is a heal. It changes no hit points;
// callers do that themselves.
void Hero::ShowHpChange(int32_t iValue, bool bCritical) {
  const BattleTextType type = iValue >= 1 ? BattleTextType::Heal
                              : bCritical ? BattleTextType::DamageCritical
                                          : BattleTextType::Damage;
  Show(type, iValue);
  FighterHistory::ValueEffect(*this, type, iValue);
}

// Takes a relative amount, unlike SetHp: 30 hit points with -50 end at 0, and the text still shows
// the full -50.
void Hero::ModifyHp(int32_t iValue, bool bCritical) {
  m_HeroAttr->hp = Clamped(int64_t(GetHp()) + iValue);
  ShowHpChange(iValue, bCritical);
}

// The cap includes what buffs add, so a change of the maximum has to be in m_iBuffMaxHp before
// this is called. Modify keeps to that order.
void Hero::SetHp(uint32_t uiValue) { m_HeroAttr->hp = std::min(uiValue, GetMaxHp()); }

void Hero::OnAvoid() { Show(BattleTextType::Avoid, 0); }

void Hero::OnMagicAvoid() { Show(BattleTextType::MagicAvoid, 0); }

// Replaces the shield and shows the difference: going from 50 to 20 shows -30. An equal value
// shows nothing but still refreshes the panel.
void Hero::ModifyProtect(int32_t value) {
  if (int32_t change = WrappedSum(value, -int64_t(m_iBuffProtect))) {
    Show(BattleTextType::Protect, change);
    FighterHistory::ShieldEffect(*this, change);
  }
  m_iBuffProtect = value;
  SetCommonInfo();
}

// The one place where a buff changes an attribute. With 80 of 100 hit points, a maximum raised by
// 20 gives 100 of 120; one lowered by 30 gives 70 of 70. With isRemoveBuff the hit points stay as
// they are.
int32_t Hero::Modify(BuffAttribute attribute, int32_t amount, bool isRemoveBuff) {
  if (amount == 0) return 0;
  const BuffedAttribute& entry = kBuffedAttributes[size_t(attribute)];
  if (attribute == BuffAttribute::ExtraCost) DebugOutput::Log(Format("修改：{0}", amount));
  // The total is left unclamped and wraps, so adding an amount and later its negation restores the
  // earlier value exactly, whatever other buffs did in between.
  this->*entry.delta = WrappedSum(this->*entry.delta, amount);
  // The total has to change for a dead fighter too, or a later removal would take back something
  // that was not added. Returning here also keeps a raised maximum from giving him hit points.
  if (IsDead()) return amount;
  // A raised maximum heals by as much, a lowered one cuts what lies above it.
  if (attribute == BuffAttribute::MaxHp && !isRemoveBuff) SetHp(Clamped(int64_t(GetHp()) + std::max(amount, 0)));
  const BattleTextType text = amount > 0 ? entry.up : entry.down;
  Show(text, amount);
  FighterHistory::BuffAttributeEffect(*this, text, amount);
  return amount;
}

// The flag exists for this attribute alone, because only a change of the maximum also moves the
// hit points.
int32_t Hero::ModifyMaxHp(int32_t iValue, bool isRemoveBuff) {
  return Modify(BuffAttribute::MaxHp, iValue, isRemoveBuff);
}
int32_t Hero::ModifyCritical(int32_t iValue) { return Modify(BuffAttribute::Critical, iValue); }
int32_t Hero::ModifyInsight(int32_t iValue) { return Modify(BuffAttribute::Insight, iValue); }
int32_t Hero::ModifySpeed(int32_t iValue) { return Modify(BuffAttribute::Speed, iValue); }
int32_t Hero::ModifyExtraAttack(int32_t iValue) { return Modify(BuffAttribute::ExtraAttack, iValue); }
int32_t Hero::ModifyExtraPower(int32_t iValue) { return Modify(BuffAttribute::ExtraPower, iValue); }
int32_t Hero::ModifyExtraMagic(int32_t iValue) { return Modify(BuffAttribute::ExtraMagic, iValue); }
int32_t Hero::ModifyExtraCost(int32_t iValue) { return Modify(BuffAttribute::ExtraCost, iValue); }
int32_t Hero::ModifyArmor(int32_t iValue) { return Modify(BuffAttribute::Armor, iValue); }
int32_t Hero::ModifyArmorMaxUp(int32_t iValue) { return Modify(BuffAttribute::ArmorMaxUp, iValue); }

// The row decides which attributes change. A nonzero iValueX replaces the amount in each of them
// and is not multiplied; otherwise a row amount of 5 with factor 2 gives 10. With ignore the
// factor is 1, for a caller that repeats the call itself, as AddBuff does.
void Hero::BuffAddAttributeChange(uint32_t uiBuffIndex, uint32_t uiBuffId, int32_t iValueX, bool ignore) {
  auto row = BuffStaticDataSingleton::Instance()->GetStaticData(uiBuffId);
  if (!row) return;
  const int32_t factor = ignore ? 1 : GetFactor(*row);
  AppliedBuff applied{uiBuffIndex, {}};
  for (size_t i = 0; i < applied.amounts.size(); ++i) {
    const int32_t of_row = *row.*kBuffedAttributes[i].amount;
    if (of_row == 0) continue;
    const int32_t amount = iValueX != 0 ? iValueX : factor * of_row;
    // A beneficial buff raises everything but the cost, a harmful one does the reverse. A
    // beneficial cost of 1 becomes -1, a harmful cost of 1 stays 1, and a harmful attack of 3
    // becomes -3.
    const bool raises = row->m_bBuff != (BuffAttribute(i) == BuffAttribute::ExtraCost);  // a lower cost is the benefit
    applied.amounts[i] = Modify(BuffAttribute(i), raises ? amount : Negated(amount));
  }
  // Recorded even when the fighter is dead or nothing changed, so that each application has its
  // own entry to remove.
  m_applied.push_back(applied);
  OnBuffAttributesChanged(applied);
}

// Undoes a single application, searching from the newest. RemoveBuff repeats it until it returns
// false; for the environment buff one call takes back just one of two applications.
bool Hero::BuffRemoveAttributeChange(uint32_t uiBuffIndex) {
  auto latest = std::ranges::find(m_applied.rbegin(), m_applied.rend(), uiBuffIndex, &AppliedBuff::index);
  if (latest == m_applied.rend()) return false;
  // Copied because erasing the entry invalidates the iterator, and the amounts are still needed
  // below.
  const AppliedBuff applied = *latest;
  // The base of a reverse iterator lies one element past the one it refers to, hence the step
  // before converting.
  m_applied.erase(std::next(latest).base());
  for (BuffAttribute attribute : kTakeBackOrder) Modify(attribute, Negated(applied.amounts[size_t(attribute)]), true);
  OnBuffAttributesChanged(applied);
  return true;
}

// Runs once after all attributes of a buff have changed, so the displays are refreshed with the
// final numbers. The action order is told only if this buff touched the speed.
void Hero::OnBuffAttributesChanged(const AppliedBuff& applied) {
  if (IsDead()) return;
  SetCommonInfo();
  if (auto& order = HeroActionOrderStatic::Instance(); order && applied.amounts[size_t(BuffAttribute::Speed)] != 0)
    order->SpeedChangeProcess(GetIndex());
  if (!m_CommonInfoPanel) RefreshHands();  // otherwise the panel's refresh has done it
}

// Does nothing outside the processing of a discard message or without a current change. The change
// goes through the battle logic because its target need not be this hero.
void Hero::CompleteAttrChange() {
  BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  if (logic.m_eMsgProcessState != eMsgProcessState::DiscardScrollNtf) return;
  if (CachedChange* change = Presenter::Running().GetCurAttrChange()) logic.ApplyChange(*change);
}

void Hero::ClearCommonAttrChange() { m_ListCommonAttrChange.clear(); }
void Hero::AddCommonAttrChange(Ref<Protocol::AttributeChange> change) { m_ListCommonAttrChange.push_back(change); }
