/*
 * Reads a fighter into a list of kinds and lays them out in rows made from one original. ShowKinds
 * calls ReadKinds, which puts the changed attributes first and the held states after them, and
 * then fills a row for each reading. No readings are kept between calls, so each Init reads the
 * fighter anew. The icon panel and the list of lines share this path and differ in the flag
 * as_lines.
 */
#include "battle/screen/bars/buff_kinds.h"

#include "battle/logic/battle_define.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/bars/buff_bar.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/motion/sequences.h"

namespace {

using KindState = BuffStaticData::eStateType;

enum class KindFigure { None, Value, Stack };

struct StateKind {
  // The name makes the object's name and the key of the description, the icon the picture's file:
  // a freeze gives "BuffInfo_Freeze" but "Frozen.png".
  const char *name, *icon;
  KindState state;
  KindFigure figure = KindFigure::None;
};
// The order of the entries is the order on the screen, after the attributes.
constexpr StateKind kStateKinds[] = {
    {"ActionAgain", "Actionagain", KindState::ActionAgain},
    {"AttackHp1", "Attackhp", KindState::AttackHp1},
    {"GunDouble", "Gundouble", KindState::GunDouble},
    {"Charge", "Charge", KindState::Charge},
    {"Confine", "Confine", KindState::Confine},
    {"Counter", "Counter", KindState::Counter},
    {"Defense", "Defense", KindState::Defense, KindFigure::Value},
    {"DoubleDamage", "Doubledamage", KindState::DoubleDamage},
    {"Divine", "Divine", KindState::Divine},
    {"Freeze", "Frozen", KindState::Freeze},
    {"Immortal", "Immortal", KindState::Immortal},
    {"ImmuneConfine", "Immuneconfine", KindState::ImmuneConfine},
    {"MustCritical", "MustCritical", KindState::MustCritical},
    {"MustFury", "MustFury", KindState::MustFury},
    {"ImmuneDamage", "ImmuneDamage", KindState::ImmuneDamage, KindFigure::Value},
    {"ImmuneFrozen", "ImmuneFrozen", KindState::ImmuneFrozen},
    {"ImmunePoison", "Immunepoison", KindState::ImmunePoison},
    {"ImmuneSilence", "ImmuneSilence", KindState::ImmuneSilence},
    {"Invisible", "Invisible", KindState::Invisible},
    {"Poison", "Poison", KindState::Poison, KindFigure::Stack},
    {"QuickCharge", "QuickCharge", KindState::QuickCharge},
    {"Silence", "Silence", KindState::Silence},
    {"Taunt", "Taunt", KindState::Taunt},
    {"JianQi", "JianQi", KindState::JianQi, KindFigure::Stack},
};

// One kind that a fighter has.
struct KindReading {
  std::string name, icon;
  std::string figure;  // empty: none
  std::string description;
  bool is_bad = false;
  // Stays -1 for attributes, so their icons don't blink.
  int32_t turns = -1;
};

// Critical and insight chances are never shown. The list of lines writes cost and speed without a plus sign.
std::vector<KindReading> ReadAttributeKinds(const Hero& hero, bool as_lines) {
  std::vector<KindReading> kinds;
  // Skips a value of 0. A gain of 3 becomes "+3" when plus is set, and a loss of 2 brings its own
  // minus sign, "-2".
  auto add = [&](const std::string& name, const char* icon, int64_t value, bool plus, bool is_bad) {
    std::string figure = (plus && value > 0 ? "+" : "") + std::to_string(value);
    if (value != 0) kinds.push_back({name, icon, figure, LanguageText("BuffInfo_" + name, figure), is_bad});
  };
  add("ExtraPower", "ExtraPower", hero.GetExtraPower(), true, hero.GetExtraPower() < 0);
  // A negative magic figure is raised to 0 and thus left out.
  add("ExtraMagic", "Extramagic", std::max(hero.GetExtraMagic(), 0), true, false);
  add("ExtraAttack", "Normalatk", hero.GetExtraAttack(), true, false);
  add("ExtraMaxHp", "Lifeup", hero.GetBuffMaxHp(), true, false);
  // The test for 0 is needed because add leaves out a cost of 0, and kinds.back() would then be
  // another kind's reading. The sentences for a rise and a fall take the amount without a sign, so
  // a cost of -2 is described with 2.
  if (int64_t cost = hero.GetExtraCost()) {
    add("ExtraCost", "Extracost", cost, !as_lines, cost > 0);
    kinds.back().description =
        LanguageText(cost > 0 ? "BuffInfo_ExtraCost_Up" : "BuffInfo_ExtraCost_Down", std::abs(cost));
  }
  if (uint32_t armor = hero.GetArmor(), cap = hero.GetArmorMaxUp() + BattleDefine::sHeroMaxArmor; armor != 0)
    kinds.push_back(
        {"Armor", "Armor", Format("{0}/{1}", armor, cap), LanguageText("BuffInfo_Armor", armor, armor, cap)});
  add("Speed", "Speed", hero.GetBuffSpeed(), !as_lines, hero.GetBuffSpeed() < 0);
  return kinds;
}

std::vector<KindReading> ReadKinds(const Hero& hero, bool as_lines) {
  std::vector<KindReading> kinds = ReadAttributeKinds(hero, as_lines);
  for (const StateKind& kind : kStateKinds) {
    if (!hero.IsInBuffState(kind.state, 0)) continue;
    // Plain states keep an empty figure; the icon alone says that they are there.
    std::string figure;
    if (kind.figure == KindFigure::Value) figure = std::to_string(hero.GetBuffStateValue(kind.state, 0));
    if (kind.figure == KindFigure::Stack) figure = std::to_string(hero.GetBuffStateStack(kind.state, 0));
    kinds.push_back({kind.name, kind.icon, figure, LanguageText(std::string("BuffInfo_") + kind.name, figure), false,
                     hero.GetBuffStateTurn(kind.state, 0)});
  }
  return kinds;
}

void ShowKinds(Object& original, const Hero& hero, bool as_lines) {
  constexpr Color kGrey{0.86667f, 0.86667f, 0.86667f, 1}, kRed{1, 0, 0, 1};
  // The readings are collected first because FillRows is told the number of rows before it fills
  // them.
  std::vector<KindReading> kinds = ReadKinds(hero, as_lines);
  FillRows<BuffKindRow>(original, kinds.size(), [&](BuffKindRow& row, size_t i) {
    const KindReading& kind = kinds[i];
    row.object()->SetName("m_" + kind.name);
    SetPicture(row.m_Icon, LoadPicture(ProjectFolderDefine::m_buffer + kind.icon + ".png"));
    row.m_Text->SetText(kind.figure);
    row.m_Text->SetColor(kind.is_bad ? kRed : kGrey);
    SetText(row.m_TextDes, kind.description);
    if (row.m_Alpha) ShowLastTurn(*row.m_Alpha, kind.turns);
  });
}

}  // namespace

// Needs a fighter, since ShowKinds takes him by reference.
void BuffContainerPanel::Init(const Ref<Hero>& hero) { ShowKinds(*m_Original, *hero, false); }

// The rows stay in place and just turn transparent.
void BuffContainerPanel::Show(bool bShow) { m_CG->m_alpha = bShow ? 1 : 0; }

void BuffDetailInfo::Init(const Ref<Hero>& hero) { ShowKinds(*m_Original, *hero, true); }

MEMBERS(BuffKindRow, Component, m_Icon, m_Text, m_TextDes, m_Alpha)
MEMBERS(BuffContainerPanel, Component, m_CG, m_Original, Init, Show)
MEMBERS(BuffDetailInfo, Component, m_Original, Init)
