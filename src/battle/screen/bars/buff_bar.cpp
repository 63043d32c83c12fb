/*
 * Turns rows of the buff table into icons and strips and fills them from a fighter. The container
 * copies its originals when it first gets a fighter and hands the fighter to each copy on every
 * such Init. A copy asks GetCurNum for its figure, switches its object on or off by that figure or
 * by the uses left, and writes its texts. The table row has to be set before the fighter, since
 * the refresh reads both.
 */
#include "battle/screen/bars/buff_bar.h"

#include "battle/logic/battle_define.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/bars/energy_bar.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/motion/sequences.h"

namespace {

using BarState = BuffStaticData::eStateType;

// The rows that stand for a state of another number. They count only buffs without a colour.
struct StateRow {
  enum Figure { kOne, kValue, kStack };
  BuffShowAttr row;
  BarState state;
  Figure figure = kOne;
};
constexpr StateRow kStateRows[] = {
    {BuffShowAttr::Taunt, BarState::Taunt},
    {BuffShowAttr::Defense, BarState::Defense, StateRow::kValue},
    {BuffShowAttr::Counter, BarState::Counter},
    {BuffShowAttr::Poison, BarState::Poison, StateRow::kStack},
    {BuffShowAttr::Frozen, BarState::Freeze},
    {BuffShowAttr::Silence, BarState::Silence},
    {BuffShowAttr::Divine, BarState::Divine},
    {BuffShowAttr::Confine, BarState::Confine},
    {BuffShowAttr::Invisible, BarState::Invisible},
    {BuffShowAttr::Doubledamage, BarState::DoubleDamage},
    {BuffShowAttr::MustFury, BarState::MustFury},
    {BuffShowAttr::MustCritical, BarState::MustCritical},
    {BuffShowAttr::Actionagain, BarState::ActionAgain},
    {BuffShowAttr::Gundouble, BarState::GunDouble},
    {BuffShowAttr::Charge, BarState::Charge},
    {BuffShowAttr::QuickCharge, BarState::QuickCharge},
    {BuffShowAttr::Immortal, BarState::Immortal},
    {BuffShowAttr::Immuneconfine, BarState::ImmuneConfine},
    {BuffShowAttr::ImmuneDamage, BarState::ImmuneDamage, StateRow::kValue},
    {BuffShowAttr::ImmuneFrozen, BarState::ImmuneFrozen},
    {BuffShowAttr::Immunepoison, BarState::ImmunePoison},
    {BuffShowAttr::Attackhp, BarState::AttackHp1},
    {BuffShowAttr::ImmuneSilence, BarState::ImmuneSilence},
    {BuffShowAttr::JianQi, BarState::JianQi, StateRow::kStack},
    {BuffShowAttr::Confuse, BarState::Confuse},
};

// Returns null for a kind outside the table. The callers then cast the kind's own number to a
// state, so a kind whose number differs from its state's has to be listed there.
const StateRow* FindStateRow(BuffShowAttr row) {
  auto* found = std::ranges::find(kStateRows, row, &StateRow::row);
  return found == std::end(kStateRows) ? nullptr : found;
}

// Returns 0 for a state that isn't held, which hides the row. Three stacks of poison give 3, a
// taunt gives 1.
int32_t StateFigure(const Hero& hero, const StateRow& row) {
  if (!hero.IsInBuffState(row.state, 0)) return 0;
  if (row.figure == StateRow::kValue) return hero.GetBuffStateValue(row.state, 0);
  return row.figure == StateRow::kStack ? int32_t(hero.GetBuffStateStack(row.state, 0)) : 1;
}

// A template, because SetCfg isn't virtual: the call has to reach the version of the row's own
// class, which knows its picture and texts.
template <class Row>
Row* CopyBuffRow(const Row& original, RowRef<BuffShowBase> config) {
  Row* row = Copy(*original.object(), original.object()->parent())->template Get<Row>();
  row->SetCfg(config);
  return row;
}

}  // namespace

void ShowLastTurn(AlphaSequence& blink, int32_t turns) {
  bool blinks = turns != -1 && turns <= 1;
  blink.SetEnabled(blinks);
  // A blink that stops halfway would leave the icon half transparent, so the alpha is put back.
  if (!blinks && blink.m_CanvasGroup) blink.m_CanvasGroup->m_alpha = 1;
}

RowRef<BuffShowBase> NewCalBuff::bufferCfg() const { return m_BufferCfg; }

void NewCalBuff::SetCfg(RowRef<BuffShowBase> showBase, Image* icon) {
  m_BufferCfg = showBase;
  SetPicture(icon, LoadPicture(ProjectFolderDefine::m_buffer + showBase->m_Icon + ".png"));
}

// Looks in three places in turn: the table of states, the fighter's attributes, and last the state
// whose number equals the kind's. The result can be negative, as for a lowered speed, and an icon
// still shows it.
int32_t NewCalBuff::GetCurNum() const {
  const Hero& hero = *m_Hero;
  const BuffShowBase& config = *m_BufferCfg;
  if (const StateRow* row = FindStateRow(config.m_AttrType)) return StateFigure(hero, *row);
  switch (config.m_AttrType) {
    case BuffShowAttr::Armor:
      return int32_t(hero.GetArmor());
    case BuffShowAttr::ExtraPower:
      return hero.GetExtraPower();
    case BuffShowAttr::Extramagic:
      return hero.GetExtraMagic();
    case BuffShowAttr::Normalatk:
      return int32_t(hero.GetExtraAttack());
    case BuffShowAttr::Lifeup:
      return int32_t(hero.GetBuffMaxHp());
    case BuffShowAttr::Extracost:
      return hero.GetExtraCost();
    case BuffShowAttr::Speed:
      return hero.GetBuffSpeed();
    case BuffShowAttr::Protect:
      return hero.GetCurProtect(uint32_t(config.m_Color));
    default:
      break;
  }
  auto state = BarState(config.m_AttrType);
  if (!hero.IsInBuffState(state, config.m_Color)) return 0;
  if (config.m_AttrType == BuffShowAttr::SameCost) return hero.GetSumBuffStateValueWithDebuff(state, config.m_Color);
  // Kinds that don't show a value count stacks. A held buff with 0 stacks counts as 1, or its row
  // would vanish although the buff is there.
  if (config.valueType != 1) return int32_t(std::max(hero.GetBuffStateStack(state, config.m_Color), 1u));
  return config.m_ShowPlus ? hero.GetBuffStateValueWithDebuff(state, config.m_Color)
                           : hero.GetBuffStateValue(state, config.m_Color);
}

// Makes the same choice of state and colour as GetCurNum, so that the turns belong to the buff
// whose figure is shown.
int32_t NewCalBuff::iTurn() const {
  if (const StateRow* row = FindStateRow(m_BufferCfg->m_AttrType)) return m_Hero->GetBuffStateTurn(row->state, 0);
  return m_Hero->GetBuffStateTurn(BarState(m_BufferCfg->m_AttrType), m_BufferCfg->m_Color);
}

uint32_t NewCalBuff::GetLimit() const {
  return uint32_t(m_Hero->GetBuffStateValue(BarState(m_BufferCfg->m_AttrType), m_BufferCfg->m_Color));
}

// A shield that was gained in the battle has no limit of its own.
uint32_t NewCalBuff::GetProgressLimit() const {
  // With a limit of 10 and a shield of 15 this gives 15, so the strip is full. A negative figure
  // is raised to 0 before the cast, which would turn it into a huge number.
  return std::max(m_Hero->GetLimitProtect(), uint32_t(std::max(GetCurNum(), 0)));
}

MEMBERS(NewCalBuff, Component, GetCurNum, iTurn, GetLimit, GetProgressLimit, bufferCfg)

void NewBuffObj::SetCfg(RowRef<BuffShowBase> showBase) {
  NewCalBuff::SetCfg(showBase, m_Icon);
  SetShown(m_ShowText, showBase->m_ShowText || showBase->m_ShowPlus || showBase->m_ShowLimit || showBase->m_ShowTimes);
}

void NewBuffObj::InitWithHero(const Ref<Hero>& hero) {
  m_Hero = hero;
  RefreshBufferDetail();
}

int32_t NewBuffObj::GetTimes() const {
  const BuffShowBase& config = *m_BufferCfg;
  BarState state = config.m_AttrType == BuffShowAttr::Counter ? BarState::Counter : BarState(config.m_AttrType);
  return m_Hero->IsInBuffState(state, config.m_Color) ? m_Hero->GetBuffStateTimes(state, config.m_Color) : 0;
}

uint32_t NewBuffObj::GetMaxLimit() const {
  return m_BufferCfg->m_AttrType == BuffShowAttr::Armor ? m_Hero->GetArmorMaxUp() + BattleDefine::sHeroMaxArmor : 0;
}

bool NewBuffObj::specialShowText() const { return m_BufferCfg->m_AttrType == BuffShowAttr::Speed; }

// The flags have a rank: uses left, then the plain number, then the plus sign, then the limit.
// With m_ShowPlus alone 3 gives "+3", while -2 falls through to the last line and keeps its minus
// sign.
std::string NewBuffObj::Figure() const {
  const BuffShowBase& config = *m_BufferCfg;
  if (config.m_ShowTimes) return GetTimes() > 0 ? std::to_string(GetTimes()) : "";
  int32_t figure = GetCurNum();
  if (!config.m_ShowText && config.m_ShowPlus && figure > 0) return "+" + std::to_string(figure);
  if (!config.m_ShowText && !config.m_ShowPlus && config.m_ShowLimit) return Format("{0}/{1}", figure, GetMaxLimit());
  return std::to_string(figure);
}

void NewBuffObj::RefreshBufferDetail() {
  const BuffShowBase& config = *m_BufferCfg;
  int32_t figure = GetCurNum();
  // Kinds that show uses are hidden by their uses, not by their figure.
  object()->SetActive((config.m_ShowTimes ? GetTimes() : figure) != 0);
  if (!object()->IsActiveSelf()) return;
  m_ShowText->SetColor(figure < 1 ? config.m_LessTextColor : config.m_TextColor);
  m_ShowText->SetText(Figure());
  if (m_ShowDetailText) m_ShowDetailText->SetText(GetBriefDetail());
  if (isNeedTwinkle && config.m_Twinkle && m_AlphaSeq) ShowLastTurn(*m_AlphaSeq, iTurn());
}

std::string NewBuffObj::GetBriefDetail() const {
  const BuffShowBase& config = *m_BufferCfg;
  int32_t figure = GetCurNum();
  // Strip kinds come here in detail panels, where MakeRows gives them an icon row. Taking the
  // larger limit keeps the sentence from naming a limit below the current shield.
  if (config.m_ShowStrip == 1)
    return LanguageText(config.m_NormalBrief, Figure(), std::max(GetLimit(), GetProgressLimit()));
  if (config.m_ShowTimes || config.m_ShowText || config.m_ShowPlus || specialShowText())
    return LanguageText(figure < 1 ? config.m_LessBrief : config.m_NormalBrief, Figure());
  if (config.m_ShowLimit) return LanguageText(config.m_NormalBrief, figure, figure, GetMaxLimit());
  return LanguageText(config.m_NormalBrief);
}

MEMBERS(NewBuffObj, NewCalBuff, m_Icon, m_ShowText, m_ShowDetailText, m_AlphaSeq, isNeedTwinkle, InitWithHero,
        RefreshBufferDetail, GetTimes, GetMaxLimit, GetBriefDetail, SetCfg, specialShowText)

void NewBuffProgressObj::SetCfg(RowRef<BuffShowBase> showBase) { NewCalBuff::SetCfg(showBase, m_Image); }

void NewBuffProgressObj::InitWithHero(const Ref<Hero>& hero) {
  m_Hero = hero;
  RefreshBufferDetail();
}

// Unlike an icon, a strip is hidden for negative figures too, which also keeps the cast to an
// unsigned value valid.
void NewBuffProgressObj::RefreshBufferDetail() {
  int32_t value = GetCurNum();
  object()->SetActive(value > 0);
  if (value > 0) SetProgress(uint32_t(value), GetProgressLimit());
}

void NewBuffProgressObj::SetProgress(uint32_t uiValue, uint32_t uiMaxValue) {
  m_HpBar->SetValue(uiValue, uiMaxValue);
  SetText(m_Hp, std::to_string(uiValue));
}

MEMBERS(NewBuffProgressObj, NewCalBuff, m_HpBar, m_Hp, m_Image, InitWithHero, RefreshBufferDetail, SetProgress, SetCfg)

void NewBuffContainerPanel::MakeRows() {
  // Strip kinds become icon rows where the original has a detail text. Elsewhere they are copied
  // from progressObj, and a panel without one leaves them out.
  for (RowRef<BuffShowBase> config : BuffShowStaticDataSingleton::Instance()->GetShowList())
    if (config->m_ShowStrip != 1 || m_SingleObj->m_ShowDetailText)
      panels.push_back(CopyBuffRow(*m_SingleObj, config));
    else if (progressObj)
      progresses.push_back(CopyBuffRow(*progressObj, config));
}

// Without a fighter the rows are hidden but kept. The next call with one reuses them and switches
// each on or off by its figure.
void NewBuffContainerPanel::Init(const Ref<Hero>& hero) {
  m_Hero = hero;
  if (!hero) return HideAllBuffIcon();
  if (panels.empty()) MakeRows();
  for (auto& row : panels) row->InitWithHero(hero);
  for (auto& strip : progresses) strip->InitWithHero(hero);
}

// Changes just the alpha, so the rows keep their own on and off state and Init can go on
// refreshing them while the panel is unseen.
void NewBuffContainerPanel::Show(bool bShow) { m_CG->m_alpha = bShow ? 1 : 0; }

void NewBuffContainerPanel::HideAllBuffIcon() {
  ShowFirst(panels, 0);
  ShowFirst(progresses, 0);
}

MEMBERS(NewBuffContainerPanel, Component, m_CG, m_SingleObj, progressObj, Init, Show, HideAllBuffIcon)
