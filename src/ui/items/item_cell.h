// The cell in which every screen shows an item: its picture in a frame for its kind and quality, a count and a name. A
// click shows the item's tip or its sources. Templates write it as <item>.
#pragma once

#include "engine/graphic.h"
#include "net/protocol/common.h"

struct ItemStaticData;

enum class ItemLobbyShowType { Item, Equipment, Hero, NewHero, FragmentToHero };

// Of a frame's backgrounds, the one of that quality, counted from 1.
void ShowQuality(const List<Live<Object>>& backgrounds, int32_t quality);
// Without a picture it shows the name instead.
void ShowPictureOrName(Image* image, Ref<Sprite> picture, Text* stand_in, std::string_view name);

class UI_ItemLobbyShowNew : public Component {
 public:
  // Item 0 is an empty slot.
  void Init(uint32_t uiItemId, std::string sCount, std::string sName, ItemLobbyShowType type = ItemLobbyShowType::Item,
            uint32_t itemNeed = 0, bool extraDrop = false, int32_t iStar = 1);
  void InitEquipment(Ref<Protocol::EquipInfo> equipment);
  void ShowAdd();  // shows a plus sign; until the next fill, a click opens the item's sources
  void SetTargetItemNeed(uint32_t Count);
  void ChangeCount(std::string sCount);
  void ShowSelected(bool flag);
  void SetIndex(int32_t index);
  void OnPointerClick(const PointerEvent& event) override;

  bool isToggle = false;  // one of the pieces to choose from in the equipment popup
  Live<Object> rootObj, m_HeroObject, m_FragmentObject, m_ItemObject, foreAddImage, selectedMaskObj, objExtraDrop;
  Live<Text> m_TextName, m_TextCount, m_TextStandIn;
  Live<Image> m_ImageIcon, m_ImageHeroIcon, m_ImageCHeroIcon;
  List<Live<Object>> m_ListHeroBg, m_ListFragmentBg, m_ListImageBg, m_ListStar;
  uint32_t curItemNeed = 0, m_uiItemId = 0;
  Ref<Protocol::EquipInfo> equipInfo;
  ItemLobbyShowType itemLobbyShowType{};
  bool ifTips = true;
  int32_t index = 0;
  Live<Object> Effect;

 private:
  void Clear(ItemLobbyShowType type);
  void ShowFrame(const ItemStaticData& item, int32_t stars);
  void LoadEffect(const ItemStaticData& item);
  bool OpenUsePanel() const;

  std::optional<uint32_t> m_count;  // empty when the count text isn't of the form "x5" or "5"
};
