// The cell in which every screen shows an item: its picture in a frame that tells its kind and quality, a count, a
// name. A click tells what the item is, or where to get it.
#pragma once

#include "engine/graphic.h"
#include "net/protocol/common.h"

enum class ItemLobbyShowType { Item, Equipment, Hero, NewHero, FragmentToHero };

class UI_ItemLobbyShowNew : public Component {
 public:
  // Item 0 is an empty slot.
  void Init(uint32_t uiItemId, std::string sCount, std::string sName, ItemLobbyShowType type = ItemLobbyShowType::Item,
            uint32_t itemNeed = 0, bool extraDrop = false, int32_t iStar = 1);
  void InitEquipment(Ref<Protocol::EquipInfo> equipment);
  void ShowAdd();
  void SetTargetItemNeed(uint32_t Count);
  void ChangeCount(std::string sCount);
  void ShowSelected(bool flag);
  void SetIndex(int32_t index);
  void OnPointerClick(const PointerEvent& event) override;

  bool isToggle = false;
  Live<Object> rootObj, m_HeroObject, m_FragmentObject, m_ItemObject, foreAddImage, selectedMaskObj, objExtraDrop;
  Live<Text> m_TextName, m_TextCount;
  Live<Image> m_ImageIcon, m_ImageHeroIcon, m_ImageCHeroIcon;
  List<Live<Object>> m_ListHeroBg, m_ListFragmentBg, m_ListImageBg, m_ListStar;
  uint32_t curItemNeed = 0, m_uiItemId = 0;
  Ref<Protocol::EquipInfo> equipInfo;
  ItemLobbyShowType itemLobbyShowType{};
  bool ifTips = true;
  int32_t index = 0;
  Live<Object> Effect;

 private:
  void Clear();
  void ShowFrame(const Live<Object>& frame, const List<Live<Object>>& qualities, int32_t quality);
};
