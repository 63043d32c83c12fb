// The suggested groups, on the scroll screen and in the team editor: pages of entries, and the cards of one group.
#pragma once

#include "engine/graphic.h"
#include "engine/toggle.h"
#include "tables/decks.h"

class UI_ScrollGroup;

class SuggestedGroupPanel : public Component {
 public:
  virtual void ShowGroupPart();  // the pages
  virtual void ShowDetailPart(RowRef<SuggestScrollStaticData> data);
  void UpdateGroupShow();
  void UpdatePartShow();  // whatever shows, after the player's cards have changed
  void OnLastClick();
  void OnNextClick();
  void OnApplyGroupClick();  // starts a deck from the group whose cards show

  Live<Object> objGroupPart, objDetailPart;
  Live<Object> objGroupLeftBtn, objGroupRightBtn;
  Live<Text> textGroupCurPage;
  List<Live<UI_ScrollGroup>> listScrollGroup;  // of one page
  List<Live<Object>> EmptyImageList;           // stand in for the entries that the last page lacks
  Live<UI_ScrollGroup> scrollGroupTitle;
  List<Live<Text>> listDetailColorSort;  // by colour, from None
  List<Live<Image>> listDetailColorProgress;
  Live<Object> uiScrollShow;  // the original of the cards
  int32_t totalGroupPage = 0, curGroupPage = 0;
  List<RowRef<SuggestScrollStaticData>> listCurGroupData;
  RowRef<SuggestScrollStaticData> curDetailSuggestData;

 protected:
  virtual void LeaveForDeck();
};

// On the scroll screen: the groups of one category.
class UI_ScrollCardGroupPanel : public SuggestedGroupPanel {
 public:
  void ShowGroupPart() override;
  void ShowDetailPart(RowRef<SuggestScrollStaticData> data) override;
  void OnGroupToggleClick(int32_t index);  // a category, from 1
  void OnClickUseHeros();
  void OnCloseClick();

  List<Live<Toggle>> listGroupToggle;
  Live<Toggle> objUseHeros;
  int32_t curCategory = 0;

 protected:
  void LeaveForDeck() override;
};

// In the team editor: all groups, for their heroes.
class UI_ScrollTeamCardGroupPanel : public SuggestedGroupPanel {
 public:
  void ShowGroupPart() override;
  void SetScrollHero(List<uint32_t> HeroList);
  void ClosePanel();

 protected:
  void LeaveForDeck() override;
};
