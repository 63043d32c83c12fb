// The panel that rerolls a title's values, and the screen that presents a new title.
#pragma once

#include "features/growth/title/title_config_mgr.h"

class Button;
class Image;
class Text;

class TitleAttrCell : public Component {
 public:
  void SetValue(const TitleAttrValue& attrValue);

  // For a value of 30 with a limit of 120 these read 30/120 and +30. m_HpText serves whichever
  // attribute the cell shows, not just Hp.
  Live<Text> m_ProgressText, m_HpText;
  Live<Image> m_ProgressImage;
};

class TitleAttrPanel : public Component {
 public:
  void SetAttr(const List<TitleAttrValue>& attrs);

  List<Live<TitleAttrCell>> m_Cells;  // by TitleAttrNum
};

// One item of the reroll's price, with the player's stock beside the amount needed.
class TitleCostCell : public Component {
 public:
  void SetCostItem(uint32_t item, uint32_t needed);

  Live<Image> m_IconImage;
  Live<Text> m_CostText;
};

class TitleResetCanvas : public Component {
 public:
  void SetResetResult(uint32_t titleId);
  void SetSaveButton(bool isShow);
  void RefreshPanel();
  void RefreshAttr();
  void RefreshCost();
  void HandleReturn();
  void HandleReset();
  void HandleSave();

  // Set by SetResetResult right after opening; drawing, rolling and saving all refer to it.
  uint32_t m_TitleId = 0;
  // The present values, and beside them the waiting reroll or, without one, the same values again.
  Live<TitleAttrPanel> m_Original, m_Result;
  List<Live<TitleCostCell>> costCells;
  Live<Button> SaveBtn;
};

class TitleResultCanvas : public Component {
 public:
  void SetTitle(const TitleDetailCfg& title);
  void HandleClose();

  Live<Image> m_Image;
};
