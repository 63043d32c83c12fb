// The face of a scroll card, in battle and in the lobby, and the boxes that explain it. Templates write them as
// <scrollCard> and <scrollTips>.
#pragma once

#include "engine/graphic.h"
#include "ui/items/card_notes.h"
#include "ui/items/scroll_cost.h"
#include "ui/widgets/gray_control.h"

class CanvasGroup;
class Outline;
struct ScrollStaticData;

class ScrollCardBase : public Component {
 public:
  static constexpr uint32_t kOwnCost = ~0u;  // the table's

  // The lobby passes (id, true, 0, {}, kOwnCost, false, false). An enemy's card shows the cost as it is given. Nothing
  // changes for a scroll without a row.
  void Init(uint32_t uiScrollId, bool in_bFriend, uint32_t in_uiStarLevel, List<eColor> in_heroColor,
            uint32_t uiScrollManaCost, bool bShowEffect, bool bLoadThumnail);
  void InitPlain(uint32_t uiScrollId);  // with those arguments, and with its mask
  void SetManaCost(const ScrollStaticData& scrollData);
  void InitDes(std::string strDes);
  void ShowMask(uint32_t uiScrollId);  // on cards of rarity 3
  uint32_t GetScrollId() const;
  static Ref<Sprite> GetSpriteByColorAndGolden(eColor col, const std::string& isGolden);
  static Ref<Sprite> GetThumbnailSpriteByColor(eColor col);
  void OnScrollClick();
  void OnLookScrollClick();

  Live<Object> m_ContentContainer;  // takes the card's artwork, where that is a template
  Live<Image> m_Artwork;            // and shows it, where it is a picture
  uint32_t m_uiScrollId = 0;
  Live<Text> m_ManaCost, m_ManaCostGreen;  // the table's cost, and any other
  Live<Image> m_BgColor;
  Live<Object> m_GemRarity1, m_GemRarity2, m_GemRarity3, m_GemRarity4;
  Live<Text> m_ScrollName, m_Description, m_TypeName;
  Live<Outline> m_ScrollNameOutline, m_DescriptionOutline, m_TypeNameOutline;
  Live<Image> m_R3Mask;
  List<Ref<GrayRecoverData>> grayRecoverDataList;  // for GrayControl::SetGray
  Live<Object> objEfferc;
  Color m_GreenColor{94 / 255.0f, 223 / 255.0f, 137 / 255.0f, 1}, m_RedColor{1, 0, 0, 1};
  ScrollCostTerms m_CostTerms;  // a battle sets them before Init
  uint32_t uiManaCost = 0, uiStarLevel = 0;
  bool bFriend = false;
  bool bGreen = false;  // the cost isn't the table's
  List<eColor> heroColor;

 private:
  void ShowRow(const ScrollStaticData& row, bool thumbnail);
  void ShowArtwork(const ScrollStaticData& row);
  void ShowCost(const ScrollStaticData& row);
  void ShowTextColors(eColor color);
  void ShowFullBackground(const ScrollStaticData& row);
  void ShowEffect(const ScrollStaticData& row, bool shown);
  void ShowGem(uint32_t rarity);
};

// On a text of a card or badge, which can't grow with it: follows the player's text size only a little.
class CardText : public Component {
 public:
  void OnEnable() override;

  float m_fShrunk = 1;  // the factor that the text's size has been given
};

// Hidden for a card that gives no state and deals no true damage.
class ScrollCardTips : public CardNotes {
 public:
  void Show(uint32_t uiScrollId, bool isInBattle = false, uint32_t crit = 0,
            uint32_t insight = 0);  // the id alone counts
  void Hide();
  void ShowState(const List<eStateType>& list);
  void ShowCondition(eScrollCondition condition, int32_t iConditionParam);
  void Awake() override;

  Live<CanvasGroup> m_ContentContainerCG;
};
