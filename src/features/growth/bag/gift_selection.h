// The screen on which the player chooses the one reward that a gift of choice gives.
#pragma once

#include "ui/owned_screen.h"

class Image;
class ScrollCardBase;
class Text;
class UI_ItemLobbyShowNew;
struct GiftBagInfoStaticData;

class GiftSelectionUnit : public Component {
 public:
  void Init(const GiftBagInfoStaticData& GiftBagInfo, int Index);
  void InitItem(uint32_t ItemID, uint32_t ItemCount);
  void InitStamina(uint32_t StaminaCount);
  void InitScroll(uint32_t ScrollID);
  void SetSelectionLight(bool IsLight);
  void OnClick();

  Live<UI_ItemLobbyShowNew> m_GiftItem;
  Live<ScrollCardBase> m_GiftScrollCardBase;
  Live<Object> m_goStaminaIcon, m_goSelectionLight;
  Live<Text> m_tStaminaCount, m_tCommodityName;
  int m_iCurDataIndex = 0;
};

class GiftSelectionCanvas : public Component {
 public:
  void OnConfirmClick();
  void ClosePane();

  List<Live<GiftSelectionUnit>> GiftSelectionUnitList;
  Live<Image> m_btnGiftSelectionConfirmButton;  // grey without a choice, and then it gives a hint
  Live<Text> m_t_GiftDetails;
};

class GiftSelectionMgr : public SingletonSmart<GiftSelectionMgr> {
 public:
  static constexpr int kNoChoice = -1;

  void Show(uint32_t ItemID);
  void Close();
  void Init();
  void ExtinguishOther(int index);  // chooses that reward
  void CheckSelection();
  void ShowHints();
  void SendGiftSelectReq();
  void Awake() override;

  OwnedScreen<GiftSelectionCanvas> rootCanvas{"GiftSelection"};
  uint32_t m_uiCurGiftID = 0;  // the item
  List<uint32_t> GiftBagList;  // the rows of its rewards; the server knows a choice by its place here
  int m_iSelectionIndex = kNoChoice;
};
