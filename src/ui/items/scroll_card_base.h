// The face of a scroll card as the lobby shows it: name, kind, colour, rarity, text and cost. Templates write it as
// <scrollCard>.
#pragma once

#include "engine/graphic.h"
#include "foundation/hero_types.h"

class ScrollCardBase : public Component {
 public:
  static constexpr uint32_t kOwnCost = ~0u;

  // Nothing changes for a scroll without a row. The face has no effects yet, and no hero lowers its cost.
  void Init(uint32_t uiScrollId, bool in_bFriend, uint32_t in_uiStarLevel, List<eColor> in_heroColor,
            uint32_t uiScrollManaCost, bool bShowEffect, bool bLoadThumnail);
  void InitDes(std::string strDes);
  uint32_t GetScrollId() const;

  Live<Text> m_ManaCost, m_ScrollName, m_Description, m_TypeName;
  Live<Image> m_BgColor;
  Live<Object> m_GemRarity1, m_GemRarity2, m_GemRarity3, m_GemRarity4;
  uint32_t m_uiScrollId = 0, uiManaCost = 0, uiStarLevel = 0;
  bool bFriend = false;
  List<eColor> heroColor;
};
