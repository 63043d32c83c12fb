// The abyss: pages of heroes, each with three difficulties for a player who owns that hero. A few fights a day are
// free; further ones cost tickets.
#pragma once

#include "engine/graphic.h"
#include "tables/daily_modes.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class SoftClip;

enum class AbyssHeroState { Normal, Locked, NoOpen };

class AbyssHeroUnit : public Component {
 public:
  void Init(uint32_t HeroID, uint32_t Sequence);  // hero 0 is an empty place
  void OnClick();

  Live<Image> AbyssHeroIcon;
  Live<Text> HeroSequence, HeroName;
  Live<Object> HeroLockObj;
  AbyssHeroState CurState = AbyssHeroState::Locked;
  uint32_t CurHeroID = 0;
};

class AbyssLevelUnit : public Component {
 public:
  void Init(RowRef<InfiniteInfoData> row);
  void OnClick();

  Live<Text> nameText;
  RewardCells ItemList;
  Live<Object> fightButton, LockedBtn;
  Live<Text> LockedText;
  Live<Image> CurrencyIcon;
  Live<Text> BattleExpendTicket;
  Live<Object> m_goBattleText2;  // the label of a free fight
  uint32_t CurLevelId = 0;
  RowRef<InfiniteInfoData> CurInfiniteInfoData;
};

class AbyssLevelCanvas : public Component {
 public:
  void SelectPage(bool IsNext);
  void Back();  // from a hero to the pages
  void DestoryPanel();
  void RuleClick();

  Live<Object> AbyssMainPanel, AbyssDetailPanel, LastArrow, NextArrow;
  Live<Text> AbyssFreeCount, AbyssTicketCount;
  Live<Image> AbyssTicketIcon;
  List<Live<AbyssHeroUnit>> AbyssHeroUnitList;
  List<Live<AbyssLevelUnit>> AbyssLevelUnitList;
  Live<Image> drawingImage;
  Live<SoftClip> drawingSoftClip;
};

class AbyssLevelMgr : public SingletonSmart<AbyssLevelMgr> {
 public:
  void Show(bool IsShow);
  void Init();
  void CutPage(int32_t Count);
  void SelectPage(bool Next);
  void OpenDetailPanel(uint32_t HeroID);
  void LoadImage(uint32_t heroID, uint32_t skinIndex, uint32_t drawingIndex);
  void Awake() override;

  OwnedScreen<AbyssLevelCanvas> rootCanvas{"AbyssLevel", [this] { Init(); }};
  int32_t PageCount = 0, PageIndex = 0;
  uint32_t ResidueFreeCount = 0;
};
