/*
 * Turns reported battle events into lines of coloured text and gathers them into blocks on the
 * log's panel. PhaseStart notes who acts, the event methods build their lines, and AddLine passes
 * each to SetBattleInfo, which opens an entry for a block's first line and rewrites that entry for
 * the next ones. EndBlock closes a block when the turn, the acting hero or the pet changes. The
 * actor's fields must be set before the first line, because the entry takes its name and icon from
 * them.
 */
#include "battle/history/battle_history_mgr.h"

#include "battle/history/battle_history_canvas.h"
#include "battle/history/history_texts.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/screen_types.h"
#include "engine/slider.h"
#include "foundation/language_text.h"
#include "foundation/skill_types.h"
#include "net/protocol/match.h"
#include "tables/buffs.h"
#include "ui/fill.h"

namespace {

constexpr char kEffectMark[] = "    ——", kTriggerMark[] = "△";

std::string InWhite(std::string_view text) { return HistoryTexts::GetColorText(text, TextColor::White); }
std::string WhiteText(const char* id) { return InWhite(LanguageText(id)); }

std::string TriggerLine(const std::string& who, uint32_t skillId) {
  return InWhite(kTriggerMark) + who + WhiteText("ScriptText167") + HistoryTexts::GetSkillName(skillId);
}

}  // namespace

void BattleHistoryMgr::Awake() {
  SetInstance(this, false);
  SetShown(rootCanvas, false);
}

// Raising the flag when the panel closes does no harm: LateUpdate leaves it standing until the
// panel is open again.
void BattleHistoryMgr::Show(bool show) {
  SetShown(rootCanvas, show);
  isUpdateBar = true;
}

// The bar is set after the layout, which moves it away from the newest line.
void BattleHistoryMgr::LateUpdate() {
  if (!isUpdateBar || !rootCanvas->object()->IsActive()) return;
  // The flag drops only once the bar is found at 0, where the last call left it. If the layout has
  // moved it to 0.3, this frame sets 0 again and the next one checks once more.
  isUpdateBar = bar->Value() != 0;
  bar->SetValue(0);
}

// No entry is made or removed here, so a phase without lines leaves no empty block.
void BattleHistoryMgr::EndBlock() {
  battleText.clear();
  curHistory = nullptr;
}

std::string BattleHistoryMgr::SetBattleInfo(const std::string& content) {
  if (ReconnectMgr::IsRunning()) return {};  // a reconnect replays messages without turns and fighters to name
  // Empty text means that the block has no entry yet.
  if (battleText.empty()) {
    curHistory = &rootCanvas->AddEntry(*rootCanvas->m_ContentPrefab);
    historyItemList.push_back(curHistory);
    if (isPet)
      curHistory->InitPetHistory(curPetID, content, curTeamType);
    else
      curHistory->InitHistory(currentHeroID, content, curTeamType, isCurNPC);
  }
  battleText += content;
  curHistory->UpdateHistory(battleText);
  ++curTextCount;
  isUpdateBar = true;
  return battleText;
}

void BattleHistoryMgr::AddLine(const std::string& line) { SetBattleInfo(line + "\r\n"); }

void BattleHistoryMgr::AddEffectLine(Team team, uint32_t heroId, bool isNPC, const std::string& what) {
  AddLine(InWhite(kEffectMark) + GetTargetText(heroId, team, isNPC) + InWhite(what));
}

// Names a fighter from the player's point of view. If hero 7 acts for the player's team, he is
// "itself" there, while an enemy's hero 7 is named with the enemy's words. An acting enemy is
// named too, and in a pet's block so is every hero.
std::string BattleHistoryMgr::GetTargetText(uint32_t heroId, Team team, bool isNPC) const {
  const TextColor side = HistoryTexts::ColorOf(team);
  // In a match both teams may field the same hero, and only the one who acts is "itself".
  const bool acts = heroId == currentHeroID && team == m_heroTeam && !isPet;
  if (side == TextColor::Friend && acts) return HistoryTexts::GetColorText(LanguageText("ScriptText139"), side);
  return HistoryTexts::WithSide(FighterName(heroId, isNPC), side);
}

// The aim is told from curTeamType's side, which in a pet's block is the pet's team.
std::string BattleHistoryMgr::GetTargetText(uint32_t heroId, eActionTargetType type, bool isNPC) const {
  return HistoryTexts::AimText(curTeamType, type, heroId, isNPC);
}

// Without a target the id is kNobody. Aims at groups don't mind, as AimText looks up a name only
// for FriendSingle and EnemySingle.
std::string BattleHistoryMgr::AimAt(eActionTargetType type, const Hero* target) const {
  return GetTargetText(target ? target->m_HeroAttr->heroId : kNobody, type, target && target->IsNpc());
}

void BattleHistoryMgr::TurnStart(uint32_t turn) {
  // Closed first, so that the next line opens a block below the header instead of growing the one
  // above it.
  EndBlock();
  rootCanvas->AddEntry(*rootCanvas->m_TurnPrefab).InitTurn(turn);
  isUpdateBar = true;
}

void BattleHistoryMgr::PhaseStart(Team team, uint32_t heroId, bool isNPC) {
  currentHeroID = heroId;
  isCurNPC = isNPC;
  // m_heroTeam keeps the hero's team while a pet's block borrows curTeamType.
  curTeamType = m_heroTeam = team;
  EndBlock();
}

void BattleHistoryMgr::BeginUseScroll(uint32_t scrollId) { BeginUseScroll(scrollId, eActionTargetType::None, nullptr); }

void BattleHistoryMgr::BeginUseScroll(uint32_t scrollId, eActionTargetType targetType, const Hero* target) {
  // The target comes before the card in the line; with the type None this part is left out.
  const std::string aim =
      targetType == eActionTargetType::None ? "" : WhiteText("ScriptText163") + AimAt(targetType, target);
  const std::string name = HistoryTexts::GetScrollName(scrollId);  // empty for what the enemy plays face down
  AddLine(aim + WhiteText("ScriptText164") + (name.empty() ? WhiteText("BattleHiddenCard") : name));
}

void BattleHistoryMgr::BeginUseSkill(uint32_t skillId) {
  AddLine(WhiteText("ScriptText166") + HistoryTexts::GetSkillName(skillId));
}

void BattleHistoryMgr::BeginUseSkill(uint32_t skillId, eActionTargetType targetType, const Hero* target) {
  AddLine(WhiteText("ScriptText165") + AimAt(targetType, target) + WhiteText("ScriptText166") +
          HistoryTexts::GetSkillName(skillId));
}

void BattleHistoryMgr::BeginTriggerSkill(Team team, uint32_t heroId, uint32_t skillId, bool isNPC) {
  // Before the first phase nobody acts, so the skill's owner heads the block. Later the line joins
  // the current block, whoever owns the skill.
  if (currentHeroID == kNobody) PhaseStart(team, heroId, isNPC);
  AddLine(TriggerLine(GetTargetText(heroId, team, isNPC), skillId));
}

// Leaves currentHeroID and m_heroTeam untouched, so that EndPetTriggerSkill can return to the
// hero. Each call needs that counterpart, or later lines would go on under the pet.
void BattleHistoryMgr::BeginPetTriggerSkill(Team team, uint32_t petId, uint32_t skillId) {
  EndBlock();
  curTeamType = team;
  isPet = true;
  curPetID = petId;
  AddLine(TriggerLine(HistoryTexts::GetPetText(petId, team), skillId));
}

void BattleHistoryMgr::EndPetTriggerSkill() {
  // The pet's block ends first; the hero's next line then opens a new one under his name, below
  // the pet's.
  EndBlock();
  curTeamType = m_heroTeam;
  isPet = false;
  curPetID = 0;
}

void BattleHistoryMgr::BeginTriggerTrap(uint32_t scrollId) {
  AddLine(WhiteText("ScriptText169") + HistoryTexts::GetScrollName(scrollId));
}

void BattleHistoryMgr::Wait() { AddLine(WhiteText("ScriptText170")); }

void BattleHistoryMgr::Replace(Team team, uint32_t enteringHeroId, bool isNPC) {
  AddLine(WhiteText("ScriptText171") + GetTargetText(enteringHeroId, team, isNPC));
}

void BattleHistoryMgr::RecoverMana(Team team, int32_t value) {
  const std::string side =
      LanguageText(HistoryTexts::ColorOf(team) == TextColor::Friend ? "ScriptText140" : "ScriptText142");
  // The plus is added by hand, while to_string brings the minus: 3 gives "+3", -2 gives "-2", and
  // 0 gives a bare "0" with the same words as a loss.
  const std::string verb = value < 1 ? LanguageText("ScriptText307") : LanguageText("ScriptText305") + "+";
  AddLine(InWhite(kEffectMark) + InWhite(side + verb + std::to_string(value) + LanguageText("ScriptText306")));
}

void BattleHistoryMgr::ValueEffect(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC) {
  CommonEffectStart(team, heroId, type, value, isNPC);
}

void BattleHistoryMgr::BuffAttributeAddEffect(Team team, uint32_t heroId, BattleTextType type, int32_t value,
                                              bool isNPC) {
  CommonEffectStart(team, heroId, type, value, isNPC);
}

void BattleHistoryMgr::BuffAttributeRemoveEffect(Team team, uint32_t heroId, BattleTextType type, int32_t value,
                                                 bool isNPC) {
  CommonEffectEnd(team, heroId, type, value, isNPC);
}

void BattleHistoryMgr::BuffStateAddEffect(Team team, uint32_t heroId, BattleTextType type, bool isNPC) {
  // States carry no number. The 0 stays unseen as long as HasValue is false for the type.
  CommonEffectStart(team, heroId, type, 0, isNPC);
}

void BattleHistoryMgr::BuffStateRemoveEffect(Team team, uint32_t heroId, BattleTextType type, bool isNPC) {
  CommonEffectEnd(team, heroId, type, 0, isNPC);
}

void BattleHistoryMgr::CommonEffectStart(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC) {
  // Widened before abs, because the lowest int32_t, -2147483648, has no positive counterpart in 32
  // bits.
  AddEffectLine(team, heroId, isNPC, HistoryTexts::EffectText(true, type, std::abs(int64_t(value))));
}

void BattleHistoryMgr::CommonEffectEnd(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC) {
  AddEffectLine(team, heroId, isNPC, HistoryTexts::EffectText(false, type, std::abs(int64_t(value))));
}

void BattleHistoryMgr::HeroDie(Team team, uint32_t heroId, bool isNPC) {
  AddEffectLine(team, heroId, isNPC, LanguageText("ScriptText173"));
}

void BattleHistoryMgr::HeroEscape(Team team, uint32_t heroId, bool isNPC, bool isDead) {
  if (!isDead) AddEffectLine(team, heroId, isNPC, LanguageText("BattleMessageEscape"));
}

void BattleHistoryMgr::AddHistroy(const BuffShowBase& row, Team team, uint32_t heroId, bool isNPC) {
  AddEffectLine(team, heroId, isNPC, ": " + LanguageText(row.m_BuffShowDes));  // the word also floats on its own
}

MEMBERS(BattleHistoryMgr, Component, battleText, currentHeroID, curPetID, isCurNPC, isPet, curTeamType, rootCanvas, bar,
        curHistory, curTextCount, historyItemList, isUpdateBar, Show, TurnStart, PhaseStart,
        (BeginUseScroll, void(uint32_t)), (BeginUseSkill, void(uint32_t)), BeginTriggerSkill, BeginPetTriggerSkill,
        EndPetTriggerSkill, BeginTriggerTrap, Wait, Replace, RecoverMana, ValueEffect, BuffAttributeAddEffect,
        BuffAttributeRemoveEffect, BuffStateAddEffect, BuffStateRemoveEffect, CommonEffectStart, CommonEffectEnd,
        HeroDie, HeroEscape, SetBattleInfo, AddHistroy,
        (GetTargetText, std::string(uint32_t, BattleHistoryMgr::Team, bool) const))
