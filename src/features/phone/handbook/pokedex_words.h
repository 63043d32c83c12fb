// The glossary: the terms of battles, and texts about the world. Each of its two tabs has tabs of its own.
#pragma once

#include "features/phone/handbook/handbook_page.h"

class Image;
class Text;
class Toggle;
struct HandbookBattleInfoStaticData;

class BattleStateItem : public Component {
 public:
  void InitItem(std::string_view title, std::string_view content);
  void InitItem(std::string_view title, std::string_view content, const std::string& icon);

  Live<Text> txtTitle, txtContent;
  Live<Image> imgIcon;  // null for an entry without a picture
};

class CanvasPokedexWords : public HandbookScreen {
 public:
  void Fill();
  // The two tabs; each begins with its first one.
  void ResetBatUI();
  void ResetWorldUI();
  // The tabs of each. Pressing the one that shows does nothing.
  void ResetBatChild(int32_t index);
  void ResetWorldChild(int32_t index);
  void ShowUI() override;
  void HideUI(bool resetScroll) override;

  List<Live<Toggle>> toggleMainReset;
  int32_t stateMain = -1, stateBatChild = -1, stateWorldChild = -1;  // what shows; -1: nothing yet

  Live<Object> objBattle;
  List<Live<Toggle>> toggleBatReset;
  List<Live<Object>> objListBatChild, txtListBatTitle;
  List<Live<Object>> transBatItemParent;  // index: type of the row - 1
  Live<Object> objBaseBatStateItem;       // with a picture
  Live<Object> objBaseBatKeysItem;

  Live<Object> objWorld;
  List<Live<Toggle>> toggleWorldReset;
  List<Live<Object>> objListWorldChild, txtListOutLookTitle;
  List<Live<Text>> objListWorldChildText;

 private:
  void AddTerm(const HandbookBattleInfoStaticData& row);
};

class PokedexWordsEvent : public Component {
 public:
  void OnClickBattleBtn();
  void OnClickWorldBtn();
  void OnClickAbnormal();
  void OnClickKeyWord();
  void OnClickShadowWorld();
  void OnClickCrown();
  void OnClickSummoner();
  void OnClickMonster();
  void OnClickBackBtn();
};

class PokedexWordsMgr : public HandbookPanelOf<PokedexWordsMgr, CanvasPokedexWords, HandbookPage> {
 public:
  static constexpr const char* kScreen = "PokedexWords";

  void Show() override;  // fills an open screen anew

 protected:
  Routine Build() override;
};
