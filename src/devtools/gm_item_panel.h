// The console's page of all items: searched by name, shown a page at a time, and granted with a click.
#pragma once

#include "engine/component.h"
#include "tables/table.h"

class Text;
class TextField;
class UI_ItemLobbyShowNew;
struct ItemStaticData;

class GMItemUnit : public Component {
 public:
  void Init(RowRef<ItemStaticData> item);
  void OnPointerClick(const PointerEvent& event) override;

  Live<UI_ItemLobbyShowNew> ui_ItemLobbyShowNew;
  RowRef<ItemStaticData> CurItemData;
};

class GMItemPanel : public Component {
 public:
  static constexpr size_t CurPageCount = 27;  // items on a page

  void SetFilter(std::string filter);  // a part of the name, in the same letter case
  void FilterClick();
  void ShowPageIndex(int32_t index);
  void NextPage();
  void LastPage();  // the one before
  void OpenItemUsePanel(RowRef<ItemStaticData> item);
  void OnGrantClick();

  void OnEnable() override;

  Live<Object> m_tGMItemParent;  // its first child is the original of the cells
  Live<Text> m_PageLabel;
  Live<Object> m_LastButton, m_NextButton;
  Live<TextField> m_FilterInput;

  Live<Object> m_ItemUsePanel;  // the form that grants m_GrantedItem
  Live<UI_ItemLobbyShowNew> m_UseItemLobbyShowNew;
  Live<Text> m_UseItemNote;
  Live<TextField> m_UseItemCount;
  RowRef<ItemStaticData> m_GrantedItem;

  std::optional<std::string> CurFilterName;  // empty until the page is first shown
  List<RowRef<ItemStaticData>> CurItemDataList;
  int32_t PageCount = 1, CurPageIndex = 0;
};
