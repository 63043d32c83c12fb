// One fighter of either team: the server's record, what buffs add to it, skills and cooldowns, and the links to its
// model and its panel. The server decides every number; a Hero stores, clamps and shows them.
// Defined in hero.cpp (the field), hero_skills.cpp, hero_attributes.cpp and hero_buffs.cpp.
#pragma once

#include <array>
#include <map>

#include "battle/scene/fighters/fighter.h"
#include "engine/list.h"
#include "foundation/hero_types.h"
#include "tables/buffs.h"

namespace Protocol {
enum AttributeType : int32_t;
struct AttributeChange;
struct GameHeroInfo;
}  // namespace Protocol

class HeroCommonInfoPanel;
class HeroDetailPickInfoUnit;
class HeroEffect;
enum class BattleTextType;
enum class SkillCardType;
struct NpcStaticData;
struct SkillChances;

// The attributes that buffs change, in the order in which a buff applies them.
enum class BuffAttribute {
  MaxHp,
  ExtraCost,
  Insight,
  Speed,
  ExtraAttack,
  ExtraPower,
  ExtraMagic,
  Critical,
  Armor,
  ArmorMaxUp,
  Count,
};

std::string FighterName(uint32_t heroId, bool isNpc);  // empty where the tables have none
RowRef<NpcStaticData> NpcRow(const Hero& hero);        // null for a hero

class Hero : public Fighter {
 public:
  using BuffState = BuffStaticData::eStateType;
  static constexpr uint32_t kNone = 0xFFFFFFFF;  // for a position or an index

  // One of the five skill slots. A replacement that isn't 0 takes precedence.
  struct BattleSkillInfo {
    uint32_t m_uiSkillID = 0, m_uiSkillLevel = 0, m_uiSkillUpgradeLevel = 0;
    uint32_t m_uiReplaceSkillID = 0, m_uiReplaceSkillLevel = 0, m_uiReplaceSkillUpgradeLevel = 0;
  };

  // Creation, placement and phases.
  void InitHeroAttr(Ref<Protocol::GameHeroInfo> info);
  void InitStateMgr(bool bFriend);
  void Init(uint32_t uiPos);
  // False when no entrance was started (the fighter is frozen or has no born point): no report will follow.
  bool OnBorn(uint32_t uiPos, bool bBattleStart);
  void OnReconnectBorn(uint32_t uiPos);
  void OnEnterInit();
  void InitHeroDetailInfoInteract();
  void OnPhaseStart();
  void OnReconnectPhaseStart();
  void OnActionEnd();
  void OnScrollEnd();
  void OnPhaseEnd();
  void OnLeaveBF();
  void OnDead(bool bEscape);
  void LateUpdate();  // the depth scale; after all updates of the frame
  void CheckGotoDefaultState();
  void CheckGotoHurtState();

  // Identity.
  uint32_t GetIndex() const;     // the record's heroIndex
  uint32_t GetPosition() const;  // the record's heroPosition, also in reserve
  bool IsNpc() const;
  bool IsBoss() const;
  bool IsCrystal() const;
  bool IsFrontHero() const;
  bool IsDead() const;
  bool IsAlreadyHandleDead() const;
  uint32_t GetPieceId() const;  // the hero whose voices and portrait stand for this fighter
  eHeroJob GetHeroJob() const;
  eGender GetGender() const;
  std::string GetName() const;
  float GetEnterAnimTime() const;

  // Skills. The upgrade level is the record's proficientLv, not the skill's level.
  void InitSkill(bool bNpc);
  bool HasSkill(SkillCardType type) const;
  uint32_t GetSkillId(SkillCardType type) const;
  uint32_t GetSkillLevel(SkillCardType type) const;
  uint32_t GetSkillUpgradeLevel(SkillCardType type) const;
  uint32_t GetSkillLevel(uint32_t skillId) const;
  uint32_t GetSkillUpgradeLevel(uint32_t skillId) const;
  uint32_t GetSkillIndex(uint32_t skillId) const;      // the slot, from 1; 0 when there is none
  uint32_t GetSlotSkillLevel(uint32_t skillId) const;  // replacements included; 1 for a skill in no slot
  int32_t GetSkillExtraPower(uint32_t skillId) const;  // his own and what the skill's level adds
  SkillChances GetSkillInfo(uint32_t skillId, uint32_t level) const;
  int32_t GetSkillCritical(uint32_t skillId) const;
  void ReplaceSkill(uint32_t uiIndex, uint32_t uiSkillId, uint32_t uiSkillLevel, uint32_t uiUpgradeLevel, int32_t iCD);
  void UpdatePassSkill(uint32_t skillId, uint32_t skillLevel);
  void StartSkillCD(uint32_t skillId);
  void SubAllSkillCD();
  uint32_t GetSkillCD(uint32_t skillId) const;
  void ClearSkillCD();
  void AddSkillCD(uint32_t skillId, uint32_t cd);

  // Attributes: the record's value plus the buffs', clamped.
  uint32_t GetHp() const;
  uint32_t GetMaxHp() const;
  uint32_t GetBuffMaxHp() const;
  int32_t GetCritical() const;
  int32_t GetInsight() const;
  uint32_t GetSpeed() const;
  int32_t GetBuffSpeed() const;
  uint32_t GetExtraAttack() const;
  int32_t GetExtraPower() const;
  int32_t GetExtraMagic() const;
  int32_t GetExtraCost() const;
  uint32_t GetArmor() const;
  uint32_t GetArmorMaxUp() const;
  int32_t GetCurProtect(uint32_t color) const;
  uint32_t GetLimitProtect() const;
  bool haveProtect() const;

  // Colours.
  eColor GetColor() const;  // of the table row
  eColor GetBuffColor(BuffState state) const;
  eColor m_ReplaceColor() const;  // the main colour
  eColor m_SecondColor() const;   // None without one
  eColor GetColorWithReplaceColor() const;

  // Changes from the server. `number` orders them as they arrived (0: unnumbered): a damage or heal older than the last
  // one applied shows its text and leaves the hit points alone.
  void AttributeChange(Protocol::AttributeType eType, int32_t iChValue, bool bCritical, bool bEnduranceHappen,
                       bool bImmune, int32_t iValue, uint64_t number = 0);
  void ApplyChange(const Protocol::AttributeChange& change, uint64_t number = 0);
  void ModifyHp(int32_t iValue, bool bCritical);
  void SetHp(uint32_t uiValue);
  void OnAvoid();
  void OnMagicAvoid();
  void ModifyProtect(int32_t value);
  // Each adds to what buffs contribute, shows and logs the amount, and returns it.
  int32_t ModifyMaxHp(int32_t iValue, bool isRemoveBuff);
  int32_t ModifyCritical(int32_t iValue);
  int32_t ModifyInsight(int32_t iValue);
  int32_t ModifySpeed(int32_t iValue);
  int32_t ModifyExtraAttack(int32_t iValue);
  int32_t ModifyExtraPower(int32_t iValue);
  int32_t ModifyExtraMagic(int32_t iValue);
  int32_t ModifyExtraCost(int32_t iValue);
  int32_t ModifyArmor(int32_t iValue);
  int32_t ModifyArmorMaxUp(int32_t iValue);
  void CompleteAttrChange();  // the current change of a discard, on the fighter that it names
  void ClearCommonAttrChange();
  void AddCommonAttrChange(Ref<Protocol::AttributeChange> change);

  // Buffs, by the index of the instance. A fighter remembers what each buff applied to it and loses exactly that.
  // RemoveBuff also serves a dead fighter, without texts or history.
  void AddBuff(uint32_t uiIndex, int32_t iValueX);
  void Addbuff_ShowStart(uint32_t uiIndex);
  void Addbuff_ShowLoop(uint32_t uiIndex);
  void OnAddBuff();
  void RemoveBuff(uint32_t uiIndex);
  void RemoveBuff_ShowEnd(uint32_t uiIndex);
  void RemoveBuff_HideLoop(uint32_t uiIndex);
  void OnRemoveBuff();
  void OnBuffHint(RowRef<BuffStaticData> data);
  void UpdateBuffTurn();
  void BuffAddAttributeChange(uint32_t uiBuffIndex, uint32_t uiBuffId, int32_t iValueX, bool ignore);
  bool BuffRemoveAttributeChange(uint32_t uiBuffIndex);  // undoes the buff's latest application, if there is one
  int32_t GetFactor(const BuffStaticData& data) const;
  void EndDefend();

  bool IsFreeze() const;
  bool IsSilence() const;
  bool IsTaunt() const;
  bool IsConfuse() const;
  bool IsConfine() const;
  bool IsCharge() const;
  bool IsDefend() const;
  bool IsInvisible() const;
  bool IsInBuffState(BuffState state, int32_t color) const;
  int32_t GetBuffStateTurn(BuffState state, int32_t color) const;  // -1 without such a buff
  uint32_t GetBuffStateStack(BuffState state, int32_t color) const;
  int32_t GetBuffStateTimes(BuffState state, int32_t color) const;
  int32_t GetBuffStateValue(BuffState state, int32_t color) const;
  int32_t GetBuffStateValueWithDebuff(BuffState state, int32_t color) const;  // negative for a beneficial buff
  int32_t GetSumBuffStateValueWithDebuff(BuffState state, int32_t color) const;
  int32_t GetBuffCount() const;
  uint32_t GetBuffIndexByOrder(int32_t order) const;
  bool IsPlayingCharge() const;
  bool IsPlayingDefend() const;

  // The panel over its head. All of these are harmless without one.
  void SetCommonInfoPanel(HeroCommonInfoPanel* panel);
  void SetCommonInfo();
  void RefreshBuffInfo();
  void ShowCommonInfoPanel(bool bShow);
  using Fighter::Show;
  void Show(BattleTextType type, int32_t iValue);
  void Show(RowRef<BuffShowBase> buffBase);
  void Talk(const std::string& text);
  Vector3 GetCommonInfoPanelPos() const;

  // The model.
  void SetVisible(bool visible);
  void OnSelected(bool bSelected);
  void OnSelectHint(bool bSelectHint);
  void ShowActionVFX();
  void HideActionVFX();
  void OnHurtVFX(bool bCritical, bool bFakeHit);
  void StartEffect(const std::string& strEffectName, float fEffectDuration);  // tints the model for that time
  void StopEffect();
  void PauseEffect();

  // These are empty, for scripts to replace.
  void OnTauntStart();
  void OnTauntEnd();
  void OnInsight();
  void HitEffect(int32_t iValue, bool bCritical, bool bFakeHit);
  void SendEvent_AttrChange(eCommonAttrChangeType type);
  void UpdateCommonAttrChange();

  uint32_t m_uiPos = kNone;                // the position on the field, else kNone
  Ref<Protocol::GameHeroInfo> m_HeroAttr;  // shared with the battle information; hp is written in place
  List<BattleSkillInfo> m_ListBattleSkillInfo;
  std::map<uint32_t, uint32_t> m_mapSkillCD;
  Live<HeroDetailPickInfoUnit> m_HeroDetailPick;
  Live<HeroCommonInfoPanel> m_CommonInfoPanel;
  List<uint32_t> m_ListBuffIndex;
  bool m_bSelected = false, m_bSelectHint = false;
  bool m_bApplyEffect = false;
  std::string m_strEffectName;
  float m_fEffectDuration = 0, m_fEffectRemain = 0;
  Live<HeroEffect> m_CurHeroEffect;
  bool m_bAlreadyHandleDead = false;
  bool m_bPlayingCharge = false, m_bPlayingDefend = false;
  List<Ref<Protocol::AttributeChange>> m_ListCommonAttrChange;
  int32_t m_iPlayerActionTalkCount = 0, m_iSkillTalkBeginCount = 0, m_iSkillTalkEndCount = 0;
  int32_t m_iBuffMaxHp = 0, m_iBuffCritical = 0, m_iBuffInsight = 0, m_iBuffSpeed = 0, m_iBuffExtraAttack = 0;
  int32_t m_iBuffExtraPower = 0, m_iBuffExtraMagic = 0, m_iBuffExtraCost = 0, m_iBuffArmor = 0, m_iBuffArmorMaxUp = 0;
  int32_t m_iBuffProtect = 0;  // the shield
  uint32_t m_iBuffLimitProtect = 0, m_HeroProtectColor = 0;
  uint32_t m_PassSkillID = 0, m_PassSkillLevel = 0;

 private:
  struct AppliedBuff {
    uint32_t index;
    std::array<int32_t, size_t(BuffAttribute::Count)> amounts;
  };

  bool IsOnBornPoint() const;
  bool IsActing() const;
  void RefreshHands() const;                                // of the acting fighter only
  const BattleSkillInfo* SlotOf(SkillCardType type) const;  // null for the passive and the awakened skill
  int32_t Modify(BuffAttribute attribute, int32_t amount, bool isRemoveBuff = false);
  void OnBuffAttributesChanged(const AppliedBuff& applied);
  void ShowHpChange(int32_t iValue, bool bCritical);
  void PlayEffect(const std::string& name) const;
  void UpdateEffect();

  std::vector<AppliedBuff> m_applied;  // an environment buff may be in the list twice
  uint64_t m_lastHpChange = 0;
};
