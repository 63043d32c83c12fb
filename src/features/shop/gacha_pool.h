// The cards that a pack can give, page by page, with the copies that the player owns.
#pragma once

#include "engine/graphic.h"
#include "features/cards/card_lists.h"

class UI_ScrollShow;

class UI_ShowGachaPoolCanvas : public Component {
 public:
  void InitScrolls(uint32_t packID);  // and shows itself
  void UpdateScrollShow();
  void TurnPage(int32_t by);
  void OnExitClick();
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  List<Live<UI_ScrollShow>> m_ListScrollShow;  // as many as a page holds
  Live<Object> m_LeftButton, m_RightButton;
  Live<Text> m_PageText;
  CardEntries m_ListScrollsInSpecificPack;
  uint32_t lastPackID = 0;
  int32_t currentPage = 0;

 private:
  bool m_could_drag = false;
};
