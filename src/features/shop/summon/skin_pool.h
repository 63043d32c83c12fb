// A pool of costumes: a box of prizes, from which each draw takes one for good, at a rising price.
#pragma once

#include "engine/component.h"

class Button;
class Image;
class Text;
class UI_ItemLobbyShowNew;
struct LotterySkinStaticData;
struct LotterySkinSetStaticData;

// One prize of the box: an item, or a costume, which a tap shows on its hero.
class UI_StockSkinItem : public Component {
 public:
  void Init(const LotterySkinSetStaticData& prize, bool IsGet);
  void OpenSkinDetail();

  Live<UI_ItemLobbyShowNew> m_ItemLobbyShowNew;
  Live<Image> m_imgHeroSkinImage;
  Live<Text> m_tHeroSkinName;
  Live<Object> m_goGetMask;
  uint32_t m_SkinID = 0;
};

class UI_StockSkinShow : public Component {
 public:
  void InitSkin(const LotterySkinStaticData& pool);
  void OnRuleClick();
  void OnSummonClick();

  void InitShowAward(const LotterySkinStaticData& pool);

  Live<Image> bgImage, drawingImage;
  Live<Text> nameText, m_tLimitTime;
  List<Live<UI_StockSkinItem>> m_listAwardHeroIcon, m_listAwardItem;  // costumes, and everything else
  Live<Image> m_imgCostItemIcon;
  Live<Text> m_tCostItemCount;
  Live<Button> m_btnGetLotteryButton;
  uint32_t poolId = 0;
  uint32_t AwardGetCount = 0;  // prizes already won
};
