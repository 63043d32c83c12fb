// The widgets with which screens show decks: a deck's button, the row of one of its cards, and the popup that a held
// row opens. Templates write them as <deckButton>, <deckRow> and <cardPopup>.
#pragma once

#include "engine/component.h"
#include "features/cards/card_lists.h"

class GrayControl;
class Image;
class ScrollCardBase;
class Text;

// Puts a card's artwork into a <deckArt>; null empties it.
void ShowDeckArt(Object* holder, RowRef<ScrollStaticData> card);

class UI_ScrollSetButton : public Component {
 public:
  void Show(std::string_view name, RowRef<ScrollStaticData> title_card);  // and hides its marks

  Live<Text> buttonText;
  Live<Object> imageContainer;
  Live<Object> RecommendImage, m_goScrollSetLock, m_goRankTimeLimit;
};

class UI_ScrollRightPopup : public Component {
 public:
  void UpdateScroll(uint32_t scrollID);

  Live<Object> rootObject;
  Live<ScrollCardBase> scrollCard;
};

class UI_ScrollButton : public Component {
 public:
  // Holding the row shows its card in the popup of its screen. In the deck editor a click takes a copy out.
  void UpdateScrollButton(uint32_t count, RowRef<ScrollStaticData> ssd, bool isInScrollPanel);
  void UpdateScroll(uint32_t Id, uint32_t count);  // a click opens the read-only view
  void LookScroll();
  virtual void ShowCard();
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;

  Live<Text> scrollName, scrollCost, scrollCount;
  Live<Object> scrollCountBG;
  Live<Image> contentContainer;  // the banner
  Live<GrayControl> grayControl;
  RowRef<ScrollStaticData> currentSSD;
  Live<UI_ScrollRightPopup> curScrollPop;
  Live<Object> m_goRankTimeLimit, objMissing;
  bool onShowCard = false;  // the present press has shown the card
  bool onArenaCard = false;
  uint32_t mScrollId = 0;

 private:
  void Fill(uint32_t count, RowRef<ScrollStaticData> card);

  bool m_inEditor = false;
};

// One row for each entry, made from an inactive <deckRow>, for a screen that only shows a deck.
void ShowDeckRows(Object& original, const CardEntries& cards);
