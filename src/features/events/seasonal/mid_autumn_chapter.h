// The tabs of the seasonal event's chapters, on its main screen and over its achievements.
#pragma once

#include "engine/component.h"
#include "tables/chapter_event.h"

class Image;
class Text;
class Toggle;

class MidAutumnChapter : public Component {
 public:
  void SetCfg(RowRef<MidChapterInfo> chapter);
  void RefreshHint();
  void OnToggleValue();  // by the player

  RowRef<MidChapterInfo> m_Chapter;
  Live<Toggle> m_Toggle;
  Live<Text> m_OnNormalText, m_OnFinalText;  // the label of a normal chapter, and of the final one
  Live<Image> m_NormalImage, m_CheckImage;
  Live<Object> m_RedTip;
};

class MidChapterTabs : public Component {
 public:
  // Makes a tab for each chapter. `chosen` is called whenever an open one is chosen.
  void Init(std::function<void(RowRef<MidChapterInfo>)> chosen);
  // A chapter that isn't open is refused with a hint, and the tab that was on stays on.
  void ChooseChapterID(int32_t chapterID);
  void ChooseCurrentChapter();
  void RefreshHint();

  List<Live<MidAutumnChapter>> m_Chapters;
  RowRef<MidChapterInfo> m_CurChapter;

 private:
  std::function<void(RowRef<MidChapterInfo>)> m_chosen;
};
