// The endless mode's buffs: the choice among those offered, and the display of those held.
#pragma once

#include "battle/endless/infinite_battle_logic.h"

class Image;
class Infinite_BuffSelectMgr;
class Text;

class UI_BuffCardShow : public Component {
 public:
  void Init(uint32_t buffId);  // in its normal size
  void ScaleShow(bool b);

  Live<Text> m_tBuffTier, m_tBuffDetailText, m_tBuffEffectText;
  Live<Image> m_iBuffIcon;
  List<Live<Object>> ColorList;  // by the buff's level, from 1
  List<Live<Object>> ScaleList, UnScaleList;
};

class Infinite_BuffSelectUnit : public Component {
 public:
  void Init(Infinite_BuffSelectMgr* panel, uint32_t buffId, uint32_t index);
  void SetChosen(bool chosen);
  void OnCardClick();
  void OnAffirmClick();

  Live<UI_BuffCardShow> ui_BuffCardShow;
  Live<Object> AffirmButton;
  uint32_t CurBuffIndex = 0, CurBuffId = 0;
  Live<Infinite_BuffSelectMgr> infiniteBuffSelectMgr;
};

class Infinite_BuffSelectMgr : public InfiniteBattlePanelBase {
 public:
  void ShowRandomBuffList();
  void Choose(const Infinite_BuffSelectUnit* card);  // null for none
  void Awake() override;

  List<Live<Infinite_BuffSelectUnit>> m_BuffList;
};

class Infinite_BuffShowMgr : public InfiniteBattlePanelBase {
 public:
  void Init();
  void Show(bool show);  // the details
  void Awake() override;

  Live<Object> UnitBase, DetailPanel, m_NoneHeld;
};
