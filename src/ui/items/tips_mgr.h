// The tip for an item: its description and how many the player owns, a scroll's card, or a piece of equipment with its
// attributes. Its button opens the item's sources, once that feature is unlocked.
#pragma once

#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"
#include "ui/owned_screen.h"

// What an attribute of a piece of equipment does; empty for an unknown one.
std::string AttributeText(const Protocol::EquipAttribute& attribute);

class CanvasTips : public Component {
 public:
  void Hide();
  void Close();
  void OnButtonClick();

  Live<Object> m_Canvas, m_goItemPanel, ownedObject, itemTitleImage, equipmentTitleImage;
  Live<Text> m_ItemCountText, m_ItemNameText, m_ItemDefaultText, m_EquipmentPositionText, m_EquipmentOwnerText,
      TwoTextChange;
  List<Live<Text>> m_ItemDescTextList;
  List<Live<Object>> attributeRows;  // the row around each attribute
  Live<UI_ItemLobbyShowNew> item;

  Live<Object> m_goScrollPanel;
  Live<ScrollCardBase> m_ScrollCardBase;
  Live<Text> m_tScrollItemNameText, m_tScrollItemCountText, m_tScrollDetailsText, m_tScrollButtonText;
};

class TipsMgr : public SingletonSmart<TipsMgr> {
 public:
  CanvasTips* Show();
  void ShowItem(uint32_t uiItemId);  // an id without a row is logged, and nothing opens
  void ShowScroll(const ItemStaticData& isd);
  void ShowEquipment(Ref<Protocol::EquipInfo> ei);
  void Hide();  // and then opens the item's sources if their button was pressed
  void Close();
  // Like Hide, but destroys the screen, so that it no longer counts among the open ones.
  void CloseAndSearch();
  void Awake() override;

  OwnedScreen<CanvasTips> rootCanvas{"Tips", [this] { ShowHeld(); }};
  bool ifSearch = false;
  List<Color> equipmentColors{{174 / 255.f, 245 / 255.f, 51 / 255.f}, {1, 51 / 255.f, 104 / 255.f}, {0, 0, 0}};

 private:
  enum class Kind { Item, Scroll, Equipment };
  CanvasTips* ShowEmpty(Kind kind, uint32_t item_id = 0);
  void ShowHeld();
  void OfferSearch(const ItemStaticData& item, Text& button);
  void Search();

  uint32_t m_item = 0;  // the one that is shown; 0 for a piece of equipment
};
