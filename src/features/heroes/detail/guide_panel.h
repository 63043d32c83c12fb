// A hero's guide in three tabs: the cards that suit him, his teammates, and the cards that counter him.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class ScrollCardBase;
class Text;
class Toggle;
class UI_HeroIconShow;
class UI_StockShow;

// Three cards with their notes; a pack of the shop may take the third card's place.
class GuideCardsPage : public Component {
 public:
  struct Entry {
    uint32_t id;            // 0 for none
    std::string_view note;  // a language id
  };

  void Show(const std::array<Entry, 3>& cards, Entry pack);
  void OnCardClick(int32_t index);  // 3 is the pack

  List<Live<ScrollCardBase>> cardList;
  List<Live<Text>> cardDescList;
  List<Live<Object>> getOjb;  // optional marks on the cards that the player owns
  Live<UI_StockShow> cardPackage;
};

class GuidePanelCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);
  void Hide();

  List<Live<Toggle>> toggleList;
  List<Live<Object>> subPanelList;
  Live<GuideCardsPage> cardsPage, countersPage;
  List<Live<UI_HeroIconShow>> heroIconList;
  List<Live<Text>> heroDescTextList, JobPositionList;
};

class GuidePanelMgr : public SingletonSmart<GuidePanelMgr> {
 public:
  enum Tab { kCards, kTeammates, kCounters };

  void Show(HeroRecord dbh);  // nothing opens for a hero without a guide
  void OnToggleClick(int32_t index);
  void DestroyCanvas();
  void Awake() override;

  void ShowPanel(int32_t index);

  OwnedScreen<GuidePanelCanvas> rootCanvas{"JumpGuidePanel", [this] { ShowPanel(m_tab); }};
  uint32_t heroId = 0;

 private:
  int32_t m_tab = kCards;
};
