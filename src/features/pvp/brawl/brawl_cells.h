// The cells of the brawl's editor. Those of the player's own team and deck are dragged.
#pragma once

#include "features/cards/deck_rows.h"
#include "tables/brawl_records.h"

class UI_HeroIconShow;

// A hero: an official one, a candidate for the own team, or a slot of it. Templates write it as <brawlHero>.
class BrawlHeadIcon : public Component {
 public:
  static constexpr int32_t kNoSlot = -1;

  // A hero without a row hides the cell.
  void Init(const BrawlHeroInfo& hero, bool isDetial, bool showAtt, bool isItem);
  void SetEmpty();
  void SetUsing(bool flag);
  void SetAllowed(bool allowed);
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;

  Live<UI_HeroIconShow> m_HeroIconShow;
  Live<Text> m_TextHp, m_TextSpeed, m_TextJob;
  Live<Object> objHeroAttribute, objInvaildMask;
  Ref<Protocol::DBHeroInfo> curDbh;  // null for an empty slot
  bool isVaild = true, isUsed = false;
  bool isItem = false;  // a candidate
  int32_t slotIndex = kNoSlot;
  bool isOnDragIcon = false;
};

// A card of a deck's page or of the collection. Templates write it as <brawlCard>.
class BrawlScrollShow : public Component {
 public:
  void Init(uint32_t scrollId, uint32_t num, uint32_t usedNum);  // how many there are, and how many are in the deck
  void RestEmpty();
  void SetAllowed(bool allowed);
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

  Live<Text> textCount;  // in a badge
  Live<ScrollCardBase> scrollBase;
  Live<Object> objEmptyCard, objLock, objNotEnough, objInvaildMask;
  bool canDrag = false, isVaild = true;
};

// A card of a deck. A click takes a copy out of the own deck.
class BrawlScrollBtn : public UI_ScrollButton {
 public:
  void ShowCard() override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;
};
