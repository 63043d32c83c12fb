// A card of a collection with its free copies and locks. A click opens its details; in the deck editor it is dragged
// into the deck. Templates write it as <cardCell>.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct DBScrollInfo;
}

class GrayControl;
class ScrollCardBase;
class Text;

class UI_ScrollShow : public Component {
 public:
  // `dbsi` has the copies owned, or with `isInGroup` those that a suggested group uses. `usedCount` of them are in the
  // open deck, `realUesdCount` with the card's other versions. `filter` shows the card's effect; a pack of the shop
  // marks the cards that it holds more often. The cell is grey while the player has no copy.
  void UpdateData(Ref<Protocol::DBScrollInfo> dbsi, uint32_t usedCount, uint32_t realUesdCount, bool isInGroup,
                  bool filter = false, bool bLoadThumnail = false, int32_t packID = 0);
  Ref<Protocol::DBScrollInfo> GetCurrentDBSI() const;
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

  Live<Object> lockObj, notEnoughObj;  // the deck holds two of it; all that are owned
  Live<Text> countText, txtX;          // their parent is the count's frame
  Live<ScrollCardBase> scb;
  bool canDrag = false;
  Live<Object> newIcon, lockLvObj;
  Live<Text> lockLvText;
  Live<GrayControl> grayControl;
  Live<Object> objMissing;  // dims it too, since cards without a colour are grey anyway
  Live<Object> m_ProbabilityImage;
  Live<Object> objEdit;  // banned; whoever fills the cell shows it
  Ref<Protocol::DBScrollInfo> currentDbsi;
  bool isInGroup = false, bCurLoadThumnail = false;
};
