// The stories told so far: the dialogues before and after the levels of a chapter, a side story or an activity. A
// page's cover opens its list of dialogues, from which each plays again.
#pragma once

#include <optional>

#include "features/phone/handbook/handbook_page.h"
#include "tables/handbook.h"

class Button;
class Image;
class Sprite;
class Text;

struct DialogUnitData {
  HandBookStoryType m_StoryType = HandBookStoryType::MainLine;
  uint32_t m_strLevelID = 0;
  std::string m_strLevelName;
  uint32_t m_uiDialogID = 0;
  std::string m_strHandBookStr;     // the dialogue's title; {0} is the level's name
  std::string m_strDialogIndexStr;  // the dialogue's number
};

struct DialogCollect {
  std::string m_strCollectName, m_strChapterSequence;
  List<DialogUnitData> m_DialogUnitDataList;
  std::string m_strPicture;
  bool HasLastCollect = false, HasNextCollect = false;
};

class PlotsBackBase : public Component {
 public:
  void Show(const DialogUnitData& data);
  void OnClick();

  Live<Text> m_LevelId, m_LevelName;
  Live<Button> button;
  uint32_t m_DialogIndex = 0;
};

class CanvasPokedexPlotsBack : public HandbookScreen {
 public:
  void MainPageInit(const DialogCollect& page);
  void ListPageInit();                  // of the page that shows
  void PokedexPlotsInit(int32_t type);  // a HandBookStoryType
  void LastBookClick();
  void NextBookClick();
  void DestroyCanvas();
  static Ref<Sprite> GetSprite_BG(const std::string& name);

  Live<Object> m_goMainPage, m_goListPage;
  Live<Text> Page1_TitleNumber, Page1_TitleName, Page2_titleName;
  Live<Image> PlotsBackBg;
  Live<Object> LastArraws, NextArraws;
  Live<Object> entryOriginal;

 private:
  DialogCollect m_page;
};

class PokedexPlotsBackMgr : public HandbookPanelOf<PokedexPlotsBackMgr, CanvasPokedexPlotsBack, HandbookPage> {
 public:
  static constexpr const char* kScreen = "PokedexPlotsBack";

  void Show() override;  // fills an open screen anew
  void PokedexPlotsBackInit(HandBookStoryType type);
  void CutChpaterInit(bool IsNext);
  // A page of each kind; nothing for a number without a row.
  using Page = std::optional<DialogCollect>;
  static Page GetMainLineData(uint32_t BookIndex);
  static Page GetBranchLineData(uint32_t SideStoryBookIndex);
  static Page GetActivityData(uint32_t ActivityIndex);

  HandBookStoryType CurDialogType = HandBookStoryType::MainLine;
  uint32_t MainLineChapter = 1, BranchLineChapter = 1, ActivityChapter = 1;  // the page last shown of each

 protected:
  Routine Build() override;

 private:
  uint32_t& ChapterShown();
};
