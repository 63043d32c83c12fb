// The screen on which the player chooses a head icon or a frame: a grid of all, and a preview of the one pressed.
#pragma once

#include "engine/component.h"
#include "tables/table.h"

class Button;
class HeadIcon;
class Text;
struct ProfileIconStaticData;

// A cell of either grid. It carries a toggle, and a HeadFrame or the two fields.
class IconChoice : public Component {
 public:
  void Show(const ProfileIconStaticData& row, bool is_locked);
  void OnClick();

  Live<HeadIcon> head;
  Live<Text> title;
  uint32_t id = 0;
};

class UI_IconSelectPanel : public Component {
 public:
  void Init();
  void InitFrame();
  void Refresh();           // keeps the choice
  void OnTabClick(int Id);  // 1: icons, 2: frames
  void SortList();
  void OnIconClick(uint32_t id);
  void OnFrameClick(uint32_t id);
  void OnWearClick();  // one of the next two, by the grid that shows
  void OnChangeClick();
  void OnChangeFrameClick();
  void OnCancelClick();
  void OnCancelFrameClick();

  void BindList();
  void BindItem();

  Live<Object> m_IconItem, m_IconFrameItem, m_ScrollRectIconObj, m_ScrollRectFrameObj;
  Live<HeadIcon> m_SelectItem;
  Live<Button> m_SelectBtn;
  Live<Text> m_SelectBtnText, m_NameText, m_SourceText;
  List<RowRef<ProfileIconStaticData>> ProfileIconList;  // the unlocked ones first, then by their order
  uint32_t mCurrentIconId = 0, mCurrentFrameId = 0;

 private:
  bool m_showsFrames = false;
};
