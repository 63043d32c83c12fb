// The tab of the hero details with the hero's story, profile and voices. Intimacy opens the later chapters.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class Text;
class Toggle;

class StoryToggle : public Component {
 public:
  void SetToggleName(std::string name);

  Live<Toggle> toggle;
  Live<Object> lockObj;
  Live<Text> nameText;
};

class HeroDetailCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);
  void OnDisable() override;

  Live<Image> bigDrawing;
  Live<Text> heroNameText, heroTitleText, contentTitleText;
  List<Live<StoryToggle>> toggles;
  Live<Object> specialContentObj;  // the first chapter
  Live<Text> chapterOneSpecialTitle, chapterOneDesc;
  Live<Object> normalContentObj;  // a later one
  Live<Text> chapterOtherDesc;
  Live<Object> audioContentObj;
  Live<Object> heroAudioBase;  // the original of the voices
  Live<Object> recordContentObj;
  Live<Text> m_heroHeight, m_heroWeight, m_heroAge, m_heroGender, m_heroLike, m_heroSick;
  Live<Object> lockedObject;
  Live<Text> lockedText;
};

class HeroDetailMgr : public SingletonSmart<HeroDetailMgr> {
 public:
  enum Tab { kFirstChapter, kVoices, kProfile };  // further chapters follow

  void Show(HeroRecord dbh);
  void DestroyCanvas();
  void OnToggleClick(int32_t index);
  void Awake() override;

  void HeroRecordPanelInit();

  OwnedScreen<HeroDetailCanvas> rootCanvas{"JumpHeroDetailPanel", [this] { Refill(); }};
  uint32_t heroId = 0;

 private:
  void Refill();
  void ShowTab();
  void ShowChapter(size_t index, bool is_locked);

  size_t m_tab = kFirstChapter;
};
