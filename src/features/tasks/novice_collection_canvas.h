// The screen of the newcomer's books, which NoviceCollectionMgr fills.
#pragma once

#include "features/tasks/novice_collection_mgr.h"

class GameCommonUnit;
class Image;
class ScrollCardBase;
class Text;
class UI_ItemLobbyShowNew;

// An entry of the book shown.
class NoviceCollectionUnit : public Component {
 public:
  void Init(RowRef<DeckCourseStaticData> entry);
  void InitUnit();
  void OnGetAwardClick();
  void HideGetAwardButton(bool show);
  bool IsScroll() const;
  bool AchiComplate() const;

  Live<Text> m_ToggleName, m_ToggleDetail, m_ToggleCardText, m_GetCardText, m_NoGetCardText;
  Live<Object> m_ToggleCardBackground, m_ToggleGetItem;
  Live<UI_ItemLobbyShowNew> m_ToggleItemShow;
  RowRef<DeckCourseStaticData> DeckData;
  NoviceCollectionUnitType UnitType{};
};

// A book in the selector.
class NoviceBookChoice : public Component {
 public:
  void OnClick();

  Live<Image> icon;
  Live<Text> titleText;
  Live<Object> redPoint;
};

class NoviceCollectionCanvas : public Component {
 public:
  void ShowPage(uint32_t book);
  void ClickTitleIcon();
  void ClickSelectIcon(Object* icon);
  void ImageRotate();
  void ClickSmallPic();
  void ShowCardPanel(std::string_view button_text, bool leads_to_cards);
  void ClickCardDetail(int32_t slot);
  void ClickCardPanelButton();
  void Destory();

  Live<Object> ownPage;  // background and header, for when it doesn't lie over the task screen
  Live<GameCommonUnit> gameCommonUnit;
  List<Live<NoviceCollectionUnit>> m_NoviceCollectionUnitList;
  Live<Image> m_BigImage, m_SmallImage, m_imgTitleIcon, m_Progressbar;
  Live<Text> bookTitleText, bookDesText, ProgressText;
  Live<Object> m_goProgressBar;

  List<Live<Image>> m_TitleTypeIconList;  // only the current book's shows
  List<Live<NoviceBookChoice>> m_TitleTypeIconDownList;
  Live<Object> m_SelectPanel, m_Arrow, otherBookRedPoint;
  bool SelectPanelOpen = false;

  Live<Object> m_CardPanel;
  Live<Text> m_CardPanelTitle, m_CardPanelDes, m_CardPanelButtonText;
  List<Live<ScrollCardBase>> CardContentList;  // each alone in the object that is its slot
  List<uint32_t> ScrollIdList;

 private:
  bool m_leadsToCards = false;
};
