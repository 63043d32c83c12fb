/*
 * Builds the coloured pieces of the log's lines: names of skills, cards and pets, the words for a
 * target and the words for an effect. Names come from table rows, and sides are told as the player
 * sees them: ColorOf makes a team Friend or Enemy, and WithSide and AimText choose their words by
 * it. The functions are static and keep no state but the list of type names, which is split once.
 */
#include "battle/history/history_texts.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/screen_types.h"
#include "engine/format.h"
#include "engine/text.h"
#include "foundation/language_text.h"
#include "foundation/skill_types.h"
#include "net/protocol/match.h"
#include "tables/pets.h"
#include "tables/scrolls.h"
#include "tables/skills.h"

namespace {

// A new TextColor needs its code at the same place here; GetColorText shows one without a code in
// white.
constexpr const char* kColorCodes[] = {"FFFFFFFF", "3ABFFEFF", "FF4545FF", "ABEA00FF", "FFCE0CFF"};  // by TextColor

// In the order of BattleTextType.
constexpr std::string_view kTextTypeNames =
    "None Damage DamageCritical Heal Resist Avoid MagicAvoid MaxHpUp MaxHpDown CriticalUp CriticalDown InsightUp "
    "InsightDown SpeedUp SpeedDown ExtraAttackUp ExtraAttackDown ExtraPowerUp ExtraPowerDown ExtraMagicUp "
    "ExtraMagicDown ExtraCostUp ExtraCostDown ArmorUp ArmorDown ArmorMaxUpUp ArmorMaxUpDown Taunt Confine Invisible "
    "Frozen Poison Silence Divine Counter Charge Defense DoubleDamage Immortal MustCritical MustFury ImmuneDamage "
    "ImmunePoison ImmuneFrozen ImmuneSilence ImmuneConfine ActionAgain Protect Break";

// Tells which types are shown with a number. The ranges lean on the enum's order: Resist, Avoid
// and MagicAvoid lie between them and get none, while a type inserted within a range would get
// one.
bool HasValue(BattleTextType type) {
  using enum BattleTextType;
  return (type >= Damage && type <= Heal) || (type >= MaxHpUp && type <= ArmorMaxUpDown) || type == Protect;
}

struct AimWords {
  const char* text;
  TextColor color;
};
// What a type means to the player: ofOwnTeam where the acting team is on the player's side,
// ofEnemy where it is not. A named row also takes the target's name.
struct AimRow {
  eActionTargetType type;
  AimWords ofOwnTeam, ofEnemy;
  bool named = false;
};

constexpr AimWords kOwnHero{"ScriptText137", TextColor::Friend}, kEnemyHero{"ScriptText138", TextColor::Enemy},
    kAnyOwn{"ScriptText152", TextColor::Friend}, kAnyEnemy{"ScriptText151", TextColor::Enemy};

// Friend and Enemy in a type are relative to the one who acts. EnemySingle played by the enemy
// therefore picks kOwnHero, in the player's colour.
constexpr AimRow kAimRows[] = {
    {eActionTargetType::FriendSingle, kOwnHero, kEnemyHero, true},
    {eActionTargetType::EnemySingle, kEnemyHero, kOwnHero, true},
    {eActionTargetType::FriendSingleRandom, kAnyOwn, kAnyEnemy},
    {eActionTargetType::EnemySingleRandom, kAnyEnemy, kAnyOwn},
    {eActionTargetType::FriendGroup, {"ScriptText153", TextColor::Friend}, {"ScriptText154", TextColor::Enemy}},
    {eActionTargetType::EnemyGroup, {"ScriptText145", TextColor::Enemy}, {"ScriptText146", TextColor::Friend}},
    {eActionTargetType::All, {"ScriptText144", TextColor::Friend}, {"ScriptText144", TextColor::Friend}},
    {eActionTargetType::Self, {"ScriptText139", TextColor::Friend}, {"ScriptText139", TextColor::Enemy}},
};

template <class Row>
std::string NameInBrackets(RowRef<Row> row, TextColor color) {
  return row ? HistoryTexts::GetColorText(Format("【{0}】", row->m_strDisplayName), color) : "";
}

}  // namespace

std::string HistoryTexts::GetColorText(std::string_view content, TextColor color) {
  const size_t known = size_t(color) < std::size(kColorCodes) ? size_t(color) : 0;
  return Format("<color=#{0}>{1}</color>", kColorCodes[known], content);
}

TextColor HistoryTexts::ColorOf(Protocol::TeamType team) {
  return BattleLogicStatic::Instance()->IsFriendTeam(team) ? TextColor::Friend : TextColor::Enemy;
}

std::string HistoryTexts::GetSkillName(uint32_t skillId) { return NameInBrackets(SkillRow(skillId), TextColor::Skill); }

std::string HistoryTexts::GetScrollName(uint32_t scrollId) {
  return NameInBrackets(CardRow(scrollId), TextColor::Scroll);
}

std::string HistoryTexts::GetPetText(uint32_t petId, Protocol::TeamType team) {
  return WithSide(PetName(petId), ColorOf(team));
}

std::string HistoryTexts::PetName(uint32_t petId) {
  const auto pet = PetRow(petId);
  return pet ? pet->m_PetName : "";
}

std::string HistoryTexts::WithSide(std::string_view name, TextColor side) {
  return GetColorText(LanguageText((side == TextColor::Friend ? kOwnHero : kEnemyHero).text) + std::string(name), side);
}

std::string HistoryTexts::AimText(Protocol::TeamType actor, eActionTargetType type, uint32_t heroId, bool isNPC) {
  const AimRow* row = std::ranges::find(kAimRows, type, &AimRow::type);
  // A type without a row, such as None, gives no text.
  if (row == std::end(kAimRows)) return "";
  const std::string name = row->named ? FighterName(heroId, isNPC) : "";
  // A named aim whose hero has no name gives nothing at all, not the side's words alone.
  if (row->named && name.empty()) return "";
  const AimWords& words = ColorOf(actor) == TextColor::Friend ? row->ofOwnTeam : row->ofEnemy;
  return GetColorText(LanguageText(words.text) + name, words.color);
}

std::string HistoryTexts::EffectText(bool starts, BattleTextType type, int64_t value) {
  // Split on first use, then indexed by the enum's value, so kTextTypeNames must hold a name for
  // each type in the same order.
  static const List<std::string> names = Split(kTextTypeNames, " ");
  // The key joins prefix and name: a starting Heal reads "BattleTextType.Add.Heal", and a value of
  // 12 is then written straight after its text.
  const std::string text =
      LanguageText((starts ? "BattleTextType.Add." : "BattleTextType.Remove.") + names[size_t(type)]);
  return HasValue(type) ? text + std::to_string(value) : text;
}

MEMBERS(HistoryTexts, void, GetColorText, GetSkillName, GetScrollName, GetPetText, PetName, WithSide, AimText,
        EffectText)
