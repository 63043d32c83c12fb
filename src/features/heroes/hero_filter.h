// Which heroes the team editor lists, and in which order. The choices last as long as its screen; after a change the
// list is rebuilt once, on the next frame.
#pragma once

#include <map>
#include <set>

#include "engine/graphic.h"
#include "engine/toggle.h"
#include "foundation/singleton_smart.h"
#include "tables/heroes.h"

class HeroFilterCanvas;

class HeroFilter : public SingletonSmart<HeroFilter> {
 public:
  enum SortKey { kStarsAndFragments, kStars, kRarity, kColor, kRankLevel };
  static constexpr int32_t kAllHeroes = 1, kOwnedHeroes = 2;

  bool FilterHero(uint32_t heroId) const;
  // Negative puts the first hero first.
  int32_t SortFunc(uint32_t heroId1, uint32_t heroId2, uint32_t starLevel1, uint32_t starLevel2, uint32_t RankLv1,
                   uint32_t RankLv2) const;
  bool CheckTypeFilter(eHeroFilterType eMainType, int32_t iSubType) const;
  // `bIsFilter` switches on: all values of a kind, or one.
  void UpdateMainFilterFlag(eHeroFilterType eMainType, bool bIsFilter);
  void UpdateSubFilterFlag(eHeroFilterType eMainType, int32_t iSubType, bool bIsFilter);

  void Show(bool flag);  // the panel of values
  void OnResetAllFilterClick();
  void OnSortClick(bool up);  // `up`: the button for ascending order was pressed, which turns it to descending
  void OnSubSortBtnClick(int32_t type);
  void OnSubSortAllBtnClick(int32_t type);
  void Awake() override;
  void Update() override;

  int32_t sortAttribute = kStarsAndFragments;
  bool sortArray = false;  // ascending; the first and the last key take no notice
  int32_t allAttribute = kAllHeroes;
  std::map<eHeroFilterType, std::set<int32_t>> noFilterTypeDic;  // the values that are switched off
  bool needUpdateFilter = false;
  Live<Object> sortDown, sortUp, filterCloseBtn;
  Live<HeroFilterCanvas> rootCanvas;
};

// One value of a kind.
class HeroFilterToggle : public Component {
 public:
  void Init(const HeroFilterStaticData& data);
  void OnClick();

  Live<Text> nameText;
  Live<Image> imageIcon;
  Live<Toggle> toggle;
  eHeroFilterType eType{};
  int32_t iFilterType = 0;
};

// A tab for each kind, with its values.
class HeroFilterCanvas : public Component {
 public:
  void OnMainFliterClick(eHeroFilterType iType);
  void OnResetMainFilterClick(bool bIsFilter);
  void OnSubFliterOKClick();
  void ShowValues();
  void Start() override;

  Live<Object> filterTogObj;  // the original of the values
  eHeroFilterType curMainType = eHeroFilterType::Color;
};
