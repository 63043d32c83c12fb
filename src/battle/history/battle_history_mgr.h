// The battle's log. Presenters and fighters report each event as they show it; the lines from one phase's start to the
// next form one block under the acting hero's name. Heroes are named by their table ids.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
enum TeamType : int32_t;
}

class BattleHistoryCanvas;
class Hero;
class HistoryItem;
class Scrollbar;
struct BuffShowBase;
enum class BattleTextType;
enum class eActionTargetType;

class BattleHistoryMgr : public SingletonSmart<BattleHistoryMgr> {
 public:
  using Team = Protocol::TeamType;
  static constexpr uint32_t kNobody = ~0u;

  void Show(bool show);

  void TurnStart(uint32_t turn);
  void PhaseStart(Team team, uint32_t heroId, bool isNPC);
  void BeginUseScroll(uint32_t scrollId);
  void BeginUseScroll(uint32_t scrollId, eActionTargetType targetType, const Hero* target);
  void BeginUseSkill(uint32_t skillId);
  void BeginUseSkill(uint32_t skillId, eActionTargetType targetType, const Hero* target);
  void BeginTriggerSkill(Team team, uint32_t heroId, uint32_t skillId, bool isNPC);
  void BeginPetTriggerSkill(Team team, uint32_t petId, uint32_t skillId);  // opens a separate block for the pet
  void EndPetTriggerSkill();
  void BeginTriggerTrap(uint32_t scrollId);
  void Wait();
  void Replace(Team team, uint32_t enteringHeroId, bool isNPC);
  void RecoverMana(Team team, int32_t value);

  // What happens to a fighter. Values are shown without their sign.
  void ValueEffect(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC);
  void BuffAttributeAddEffect(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC);
  void BuffAttributeRemoveEffect(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC);
  void BuffStateAddEffect(Team team, uint32_t heroId, BattleTextType type, bool isNPC);
  void BuffStateRemoveEffect(Team team, uint32_t heroId, BattleTextType type, bool isNPC);
  void CommonEffectStart(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC);
  void CommonEffectEnd(Team team, uint32_t heroId, BattleTextType type, int32_t value, bool isNPC);
  void HeroDie(Team team, uint32_t heroId, bool isNPC);
  void HeroEscape(Team team, uint32_t heroId, bool isNPC, bool isDead);
  void AddHistroy(const BuffShowBase& row, Team team, uint32_t heroId, bool isNPC);

  std::string GetTargetText(uint32_t heroId, Team team, bool isNPC) const;
  std::string GetTargetText(uint32_t heroId, eActionTargetType type, bool isNPC) const;
  std::string SetBattleInfo(const std::string& content);  // adds a line; returns the whole block's text

  void Awake() override;
  void LateUpdate() override;

  std::string battleText;  // of the current block; empty until it has a line
  uint32_t currentHeroID = kNobody, curPetID = 0;
  bool isCurNPC = false, isPet = false;
  Team curTeamType{};
  Live<BattleHistoryCanvas> rootCanvas;
  Live<Scrollbar> bar;
  Live<HistoryItem> curHistory;
  int32_t curTextCount = 0;
  List<Live<HistoryItem>> historyItemList;
  bool isUpdateBar = false;

 private:
  void EndBlock();
  void AddLine(const std::string& line);
  void AddEffectLine(Team team, uint32_t heroId, bool isNPC, const std::string& what);
  std::string AimAt(eActionTargetType type, const Hero* target) const;

  Team m_heroTeam{};  // equals curTeamType except in a pet's block
};
