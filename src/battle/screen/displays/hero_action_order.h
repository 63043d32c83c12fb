// The order in which the fighters act: the running turn as the server tells it, the next one as their speeds predict.
#pragma once

#include "battle/screen/screen_types.h"
#include "engine/tween.h"
#include "foundation/singleton_smart.h"

namespace Protocol {
enum TeamType : int32_t;
}

class AlphaSequence;
class CanvasGroup;
class Image;
class LayoutGroup;
class ScaleSequence;
class Text;

// One head of a strip. It stands on the marker of its place in the order.
class HeroActionOrderUnit : public Component {
 public:
  void InitCur(uint32_t uiHeroIndex, int32_t iOrder);  // kNoTarget hides it
  void InitNext(uint32_t uiHeroIndex, int32_t iOrder);
  void InitIcon(bool bNpc, uint32_t uiHeroId, uint32_t uiSkinIndex);
  void Move();  // one place forward; the first fades out
  void UnitMove();
  void UnitHide();
  void ResetTweener();
  void Replace(uint32_t uiHeroIndex);
  void PlayEntrance(bool bPlay);
  void ShowSelected(const Hero& hero, bool bSelected);
  void Awake() override;

  Live<Object> m_BGEnemy, m_BGFriend;
  Live<Image> m_HeroIcon;
  Live<Text> m_TextSpeed;
  Live<CanvasGroup> m_CanvasGroup;
  uint32_t m_uiHeroIndex = kNoTarget;
  int32_t m_iOrder = 0;
  Live<AlphaSequence> m_BattleStartAlpha;
  Live<ScaleSequence> m_BattleStartScale;
  Live<Object> m_BattleFriendSelected, m_BattleEnemySelected;
  size_t m_InitSibling = 0;

 private:
  void Init(const List<Live<Object>>& markers, uint32_t uiHeroIndex, int32_t iOrder);
  void StandOn(const Object& marker);

  Tween m_MoveTweener, m_ScaleTweener, m_AlphaTweener;
};

class HeroActionOrderStatic : public SingletonSmart<HeroActionOrderStatic> {
 public:
  void InitFirstTurnPriority(Protocol::TeamType team);
  // Whether the side wins ties of speed in the turn after the one that is shown.
  bool IsTeamPriority(Protocol::TeamType team) const;
  // Faster first, then the side with priority, then the lower position.
  bool ActsBefore(const Hero& a, const Hero& b) const;

  void OnBattleStart(const List<uint32_t>& list);
  void OnBattleStartEffect(int32_t iCurIndex);
  void OnTurnStart(bool bInverseOrder, const List<uint32_t>& list);
  void OnActionList(bool bInverseOrder, const List<uint32_t>& list, bool isSort);
  void PhaseStartProcess(uint32_t uiPhaseStartHeroIndex);
  void DeadProcess(uint32_t uiHeroIndex);
  void ReplaceProcess(uint32_t uiDownHeroIndex, uint32_t uiUpHeroIndex);
  void AddProcess(uint32_t uiUpHeroIndex, bool isEnermy);
  void SpeedChangeProcess(uint32_t uiHeroIndex);
  void OnReconnect();
  void OnHeroSelected(uint32_t uiHeroIndex, bool bSelected);

  void InitActionList(bool bNewTurn, bool bInverseOrder, const List<uint32_t>& list, bool isSort);
  void InitCurOrder(bool bNewTurn, bool bInverseOrder, const List<uint32_t>& list);
  void SortNextOrder();
  void Refresh();  // lays the markers out now and fills the heads a moment later
  void RefreshDelayHandle();
  void Awake() override;

  int32_t m_iTurnHeroCount = 4;
  float m_fSpacing8 = -72.5f, m_fSpacing6 = -60, m_fSpacing4 = -40;
  Live<LayoutGroup> m_CurHLG, m_NextHLG;
  List<Live<Object>> m_CurListPosObj, m_NextListPosObj;
  List<Live<HeroActionOrderUnit>> m_CurListUnit, m_NextListUnit;
  float m_fMoveTime = 0.5f;
  bool m_bInverseOrder = false;
  Protocol::TeamType m_FirstTurnPriority{};
  List<uint32_t> m_ListCurTurnOrder, m_ListNextTurnOrder;  // hero indices, the next to act first

 private:
  void HideUnits();
  void DropAllBefore(uint32_t uiHeroIndex);
};
