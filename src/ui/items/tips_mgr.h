// Tells what an item is: its description and how many the player holds, or a piece of equipment with what it does.
#pragma once

#include "ui/items/item_cell.h"
#include "ui/owned_screen.h"

class CanvasTips : public Component {
 public:
  void Hide();
  void Close();

  Live<Object> m_Canvas, ownedObject;
  Live<Text> m_ItemCountText, m_ItemNameText, m_ItemDefaultText, m_EquipmentPositionText, m_EquipmentOwnerText,
      TwoTextChange;
  List<Live<Text>> m_ItemDescTextList;
  Live<UI_ItemLobbyShowNew> item;
};

class TipsMgr : public SingletonSmart<TipsMgr> {
 public:
  CanvasTips* Show();
  void ShowItem(uint32_t uiItemId);
  void ShowEquipment(const Protocol::EquipInfo& equipment);
  void Hide();  // and goes on to where the item is found, when the button said so
  void Close();
  void Awake() override;

  OwnedScreen<CanvasTips> rootCanvas{"Tips"};
  bool ifSearch = false;

 private:
  void Clear(CanvasTips& screen);
};
