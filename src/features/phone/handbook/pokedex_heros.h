// The heroes of the handbook, by rarity from the highest. An owned one opens in detail.
#pragma once

#include "features/phone/handbook/handbook_page.h"

class Button;
class Text;
class UI_HeroIconShow;
struct HeroStaticData;

class PokedexHeroItem : public Component {
 public:
  void Init(const HeroStaticData& hero, bool isUnlocked);
  void OnClick();

  Live<UI_HeroIconShow> uiHeroIconShow;
  Live<Button> button;
  uint32_t currentId = 0;
  bool have = false;  // the player owns the hero
};

class CanvasPokedexHeros : public HandbookScreen {
 public:
  Routine MakeEntries();  // one a frame
  void InitUI();          // all at once, without showing the counts
  void Awake() override;

  Live<Object> objHeroBase;
  // From the highest rarity down to 1.
  List<Live<Object>> listTransRarity;
  List<Live<Text>> listTxtHave;
  Live<Text> m_TextAll;
  uint32_t m_uiMaxRarity = 0;
  bool isLoading = true;  // no entry can be pressed yet

 private:
  void AddEntry(const HeroStaticData& hero);
  void WriteCounts();

  List<Tally> m_ofRarity;
  Tally m_ofAll;
};

class PokedexHerosEvent : public Component {
 public:
  void OnClickBack();
};

class PokedexHerosMgr : public HandbookPanelOf<PokedexHerosMgr, CanvasPokedexHeros, HandbookPage> {
 public:
  static constexpr const char* kScreen = "PokedexHeros";

  void SetSelHeroId(uint32_t heroId);
  void GetHeroChange(int32_t add);  // 1: the next owned hero, -1: the one before
  void DestroyCanvas() override;

  uint32_t selHeroId = 0;
  size_t selIndex = 0;
  List<uint32_t> listSortHeroIds;  // the owned ones, as the page shows them

 protected:
  Routine Build() override;

 private:
  void ListOwnedHeroes();
};
