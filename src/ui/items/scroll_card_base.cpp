#include "ui/items/scroll_card_base.h"

#include "engine/style.h"
#include "tables/scrolls.h"
#include "ui/fill.h"

namespace {

// By eColor.
constexpr const char* kFaces[] = {"#56616d", "#94403a", "#35704f", "#35619a", "#e6e1d3", "#43355c"};

}  // namespace

void ScrollCardBase::Init(uint32_t uiScrollId, bool in_bFriend, uint32_t in_uiStarLevel, List<eColor> in_heroColor,
                          uint32_t uiScrollManaCost, bool, bool) {
  auto row = ScrollStaticDataSingleton::Instance()->GetStaticData(uiScrollId);
  if (!row) return;
  m_uiScrollId = uiScrollId;
  bFriend = in_bFriend;
  uiStarLevel = in_uiStarLevel;
  heroColor = std::move(in_heroColor);
  uiManaCost = uiScrollManaCost == kOwnCost ? row->m_uiMPCost : uiScrollManaCost;

  SetText(m_ManaCost, std::to_string(uiManaCost));
  SetText(m_ScrollName, row->m_strDisplayName);
  SetText(m_TypeName, row->m_strTypeName);
  InitDes(row->m_strDes);
  ShowOne<Object>({nullptr, m_GemRarity1, m_GemRarity2, m_GemRarity3, m_GemRarity4}, row->m_uiRarity);
  size_t face = size_t(row->m_eColor);
  m_BgColor->SetColor(Style::ReadColor(kFaces[face < std::size(kFaces) ? face : 0]));
  for (auto& text : {m_ScrollName, m_TypeName, m_Description})
    if (text) text->SetColor(Style::ReadColor(row->m_eColor == eColor::White ? "black" : "white"));
}

void ScrollCardBase::InitDes(std::string strDes) {
  SetShown(m_Description, true);
  SetText(m_Description, strDes);
}

uint32_t ScrollCardBase::GetScrollId() const { return m_uiScrollId; }

MEMBERS(ScrollCardBase, Component, m_ManaCost, m_ScrollName, m_Description, m_TypeName, m_BgColor, m_GemRarity1,
        m_GemRarity2, m_GemRarity3, m_GemRarity4, m_uiScrollId, uiManaCost, uiStarLevel, bFriend, heroColor, Init,
        InitDes, GetScrollId)
