// The tab of the hero details with the four pieces that the hero wears, and the popup that chooses another. Pieces are
// named by their unique ids, 0 being none; positions are 1 body, 2 gloves, 3 shoes, 4 ring.
#pragma once

#include "engine/math.h"
#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct EquipInfo;
}

class Text;
class UI_ItemLobbyShowNew;

// A piece with its name and attributes. Templates write it as <equipmentView>.
class EquipmentView : public Component {
 public:
  void Show(Ref<Protocol::EquipInfo> piece);  // null empties it

  Live<UI_ItemLobbyShowNew> itemlobby;
  Live<Text> equipName;
  List<Live<Text>> textList;  // each in a parent of its own, which is hidden while the line is empty
  Live<Object> emptyNote;     // shown while there is no piece
  Color thirdColor{1, 51 / 255.0f, 104 / 255.0f, 1};
};

// A slot.
class EquipmentData : public Component {
 public:
  void Init(Ref<Protocol::EquipInfo> equipInfo);  // null for an empty slot
  void OnBtnClick();

  int32_t index = 0;  // the position
  Live<EquipmentView> view;
  Live<Object> emptyText, addObject, replaceButton;
};

class UI_EquipmentCanvas : public Component {
 public:
  void OnForgeClick();  // to the smithy, which the garden itself keeps closed

  List<Live<EquipmentData>> slots;
};

class UI_EquipmentPanel : public SingletonSmart<UI_EquipmentPanel> {
 public:
  void Show(HeroRecord dbh);
  void UpdateEquipmentInfo();  // does nothing while the tab is closed
  void OnReplaceClick(int32_t index);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<UI_EquipmentCanvas> rootCanvas{"JumpEquipmentPanel", [this] { UpdateEquipmentInfo(); }};
  uint32_t heroId = 0;
};

class UI_EquipmentPopUpCanvas : public Component {
 public:
  void OnCloseClick();
  void OnOKClick();
  void OnEmptyClick();

  Live<EquipmentView> sourceView, targetView;
  Live<Object> emptyObject, emptySelectedObject;  // the choice to take the piece off
  List<Live<UI_ItemLobbyShowNew>> itemList;
  Live<Object> nothingFits;
  Live<Object> removeBtn, okBtn;
};

class UI_EquipmentPopUpPanel : public SingletonSmart<UI_EquipmentPopUpPanel> {
 public:
  void Show(uint32_t hero, int32_t position);
  void OnItemToggleClick(int32_t index);  // does nothing while the popup is closed
  void OnEmptyClick();
  void OnOKClick();
  void Hide();
  void Awake() override;

  OwnedScreen<UI_EquipmentPopUpCanvas> rootCanvas{"EquipmentPopUpPanel", [this] { Refill(); }};
  uint32_t heroId = 0;
  uint32_t currentEI = 0;
  std::optional<uint32_t> targetEI;  // empty until the player has chosen
  List<uint32_t> equipInfoList;      // the candidates

 private:
  void Refill();
  void Choose(std::optional<uint32_t> piece);

  int32_t m_position = 0;
};
