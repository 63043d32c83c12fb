// What skills, scroll cards, traps and places put on fighters, and how it is shown.
#pragma once

#include "engine/math.h"
#include "tables/table.h"

struct BuffStaticData {
  enum class eStateType {
    Normal,
    Freeze,
    Silence,
    Divine,
    Shield,
    Poison,
    DoubleAction,
    Blood,
    GivePoison,
    Taunt,
    Confuse,
    Confine,
    Counter,
    Charge,
    Defense,
    DoubleDamage,
    Trap,
    Immortal,
    Armor,
    MagicPower,
    MustCritical,
    MustFury,
    ImmuneDamage,
    AmmorMaxUp,
    AttackHp1,
    QuickCharge,
    ImmunePoison,
    ImmuneFrozen,
    ImmuneSilence,
    ImmuneConfine,
    Invisible,
    ActionAgain,
    JianQi,
    GunDouble = 35,
    Ext1,
    Ext2,
    Ext3,
    Ext4,
    Ext5,
    Ext6,
    Ext7,
    Ext8,
    Ext9,
    Ext10,
    Ext11,
    Ext12,
    Ext13,
    Ext14,
    Ext15,
    Break = 56,
    AddColor = 58,
    ReplaceColor,
    ManaOver,
    DoubleHit,
  };

  uint32_t m_uiID = 0;
  int32_t m_Color = 0;  // as eColor counts
  std::string m_strName;
  std::string m_strRefName;  // names the effects "Buff_<name>_Start", "_Loop" and "_End"
  eStateType m_eStateType{};
  int32_t m_iHp = 0;  // changes of what the fighter has
  int32_t m_iCritical = 0;
  int32_t m_iInsight = 0;
  int32_t m_iSpeed = 0;
  int32_t m_iExtraAttack = 0;
  int32_t m_iExtraPower = 0;
  int32_t m_iExtraMagic = 0;
  int32_t m_iExtraCost = 0;
  int32_t m_iArmor = 0;
  int32_t m_iArmorMaxUp = 0;
  int32_t m_iValue = 0;  // of the state
  uint32_t m_uiTurn = 0;
  bool m_bBuff = false;  // false: a debuff, whose changes are subtracted
  std::string m_strIcon;
  bool m_bShowIcon = false;
  std::string m_strDes;
  uint32_t m_uiGroupID = 0;  // 0 for none
  uint32_t m_uiGroupIndex = 0;
  bool m_IsEnviour = false;  // belongs to the battlefield, not to one fighter
};

using BuffGroup = std::map<uint32_t, uint32_t>;  // buffs by their index in the group

class BuffStaticDataSingleton : public Table<BuffStaticDataSingleton, &BuffStaticData::m_uiID> {
 public:
  void Load();
  RowRef<BuffStaticData> GetBuffDataById(uint32_t id) const;
  const BuffGroup* GetBuffGroupData(uint32_t groupId) const;  // null for an unknown group

  std::unordered_map<uint32_t, BuffGroup> m_mapGroupStaticData;
  List<std::string> m_ListIcon;
};

enum class BuffShowAttr {
  None,
  Taunt,
  Defense,
  Armor,
  Counter,
  Poison,
  Frozen,
  Silence,
  Divine,
  Confine,
  Invisible,
  ExtraPower,
  Extramagic,
  Normalatk,
  Lifeup,
  Extracost,
  Speed,
  Attr17,
  Attr18,
  Doubledamage,
  MustFury,
  MustCritical,
  Actionagain,
  Gundouble,
  Charge,
  QuickCharge,
  Immortal,
  Immuneconfine,
  ImmuneDamage,
  ImmuneFrozen,
  Immunepoison,
  Attackhp,
  ImmuneSilence,
  JianQi,
  Confuse,
  SameCost = 37,
  Protect = 55,
  XuanYun,
  AddColor = 58,
  ReplaceColor,
};

struct BuffShowBase {
  uint32_t id = 0;
  std::string m_Icon;
  bool m_ShowPlus = false;
  bool m_ShowLimit = false;
  bool m_ShowText = false;
  Color m_TextColor;      // of the number from 1 on
  Color m_LessTextColor;  // and below
  bool m_Twinkle = false;
  // The battle screen counts as BuffShowAttr does; the look-ups compare it with a buff's own state number.
  BuffShowAttr m_AttrType{};
  std::string m_NormalBrief;  // language ids
  std::string m_LessBrief;
  bool m_ShowTimes = false;
  int32_t m_Color = 0;
  int32_t m_ShowStrip = 0;
  std::string m_BuffShowDes;  // a language id; "0" for none
  int32_t buffTextTime = 0;
  int32_t valueType = 0;  // 1: the number is the state's value, else how often it lies on the fighter
};

class BuffShowStaticDataSingleton : public Singleton<BuffShowStaticDataSingleton> {
 public:
  void Load();
  const List<RowRef<BuffShowBase>>& GetShowList() const;
  RowRef<BuffShowBase> GetBuffByTypeAndColor(int32_t type, int32_t color) const;
  RowRef<BuffShowBase> GetBuffBaseByStatic(RowRef<BuffStaticData> buff) const;
  Color ParseColor(const std::string& text) const;  // "FF8000"

  RowList<BuffShowBase> m_rows;
  List<RowRef<BuffShowBase>> m_ShowBuffList;
};
