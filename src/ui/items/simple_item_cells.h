// The simpler item cells: <countedItem>, which shows a reward, a stock or a requirement, and <namedItem>.
#pragma once

#include "engine/graphic.h"

class UI_ItemLobbyShow : public Component {
 public:
  enum class eType { Default, Award, Owned, Need };

  // Shows the item as the cell's type says. Only the default type supports head icons and frames.
  void Init(uint32_t uiItemId, uint32_t uiItemCount, bool isProfile);
  void Init(uint32_t uiItemId, std::string s, uint32_t itemNeed);  // with a text in place of what is held
  void InitDefault(uint32_t uiItemId, bool isProfile);
  void InitAward(uint32_t uiItemId, uint32_t uiItemCount);
  void InitOwned(uint32_t uiItemId);
  void InitNeed(uint32_t uiItemId, uint32_t uiItemCount);  // hides the cell where nothing is needed
  void ShowAdd();
  void OnPointerClick(const PointerEvent& event) override;

  uint32_t m_uiItemId = 0, curItemNeed = 0;
  eType m_eType{};
  Live<Text> m_TextName, m_TextStandIn, m_TextAwardCount, m_TextNeedCount, m_TextOwnedCount;
  Live<Image> m_ImageIcon;
  Live<Object> foreMask, normalBG;          // for fragments, and for all else
  Live<Component> geneMask, geneMaskImage;  // on for fragments
  List<Live<Object>> m_ListImageBg;         // used when there are four
  Live<Object> addImage, foreAddImage;

 private:
  void Show(std::string_view name, Ref<Sprite> picture, bool is_fragment, int32_t quality);

  bool m_isProfile = false;
};

class UI_ItemCompose : public Component {
 public:
  void Init(uint32_t uiItemId, uint32_t uiItemCount);  // the count isn't shown
  void OnPointerClick(const PointerEvent& event) override;

  uint32_t m_uiItemId = 0;
  Live<Image> m_ImageIcon;
  Live<Text> m_TextName;
};
