// The levels in which an item drops, each with a button into its fight. The hero screen loads it as "SkipLevel" for a
// hero's fragment, then calls UpdateData.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"
#include "tables/items.h"
#include "tables/levels.h"

class SkipLevelData : public Component {
 public:
  void UpdateData(RowRef<LevelStaticData> lsd);
  void OnLevelClick();

  Live<Text> levelCost, levelName, levelDiffculty;
  Live<Object> okBtn, notOpenBtn;
  RowRef<LevelStaticData> currentLSD;
};

class SkipLevelPanel : public SingletonSmart<SkipLevelPanel> {
 public:
  void UpdateData(RowRef<ItemStaticData> isd);
  void OnCloseClick();
  void Awake() override;

  List<Live<SkipLevelData>> skipLevelDataList;
  Live<Object> emptyText;
};
