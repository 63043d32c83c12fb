// What a level tells before and during its battle: a dangerous enemy, and what it takes to win. The server decides
// whether a condition is met.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/levels.h"

class Image;
class Text;
class Timeline;

class DangerCautionStatic : public SingletonSmart<DangerCautionStatic> {
 public:
  void Init(uint32_t uiDangerCautionId);
  void Show();
  void Complete();  // at the end of its timeline; the battle start goes on
  void Awake() override;

  Live<Object> m_Content;
  Live<Text> m_TextName;
  List<Live<Object>> m_ListUnit;
  List<Live<Text>> m_ListTextUnit;
  Live<Object> m_HeroContainer, m_NpcContainer;
  Live<Image> m_HeroIcon, m_NpcIcon;
  Live<Timeline> m_Playable;
};

// The line that stays on the screen. Each counter is shown only on a level of its kind.
class WinRequestStatic : public SingletonSmart<WinRequestStatic> {
 public:
  void Init(uint32_t uiLevelId);
  void SetTextWinRequest(const std::string& str);
  void SetTextInfo(const std::string& str);
  void InitTurnCount();
  void InitRemainTurnCount();
  void InitEnemyTrapTrigger();
  void AddEnemyTrapTrigger();
  void InitInfiniteCount();
  void InitInfiniteCount(uint32_t uiLevelNum);
  uint32_t GetInfiniteCount() const;
  uint32_t GetLevelID() const;
  void Awake() override;

  Live<Object> m_Content, m_BgContainer;
  Live<Text> m_TextWinRequest, m_TextInfo;
  RowRef<LevelStaticData> m_LevelData;
  uint32_t m_uiEnemyTrapTriggerCount = 0, m_uiInfiniteCount = 1;

 private:
  bool Asks(eWinRequestType type) const;
  void ShowCount(int64_t count);
  void SetLine(Text* line, const std::string& str);
};

// Before the battle: the level's two texts, then its tuition pictures one by one.
class WinRequestPanelStatic : public SingletonSmart<WinRequestPanelStatic> {
 public:
  void Init(uint32_t uiLevelId);
  void AutoCloseWordPanel();
  void CloseWordPanel();
  void ShowImagePanel();
  void UpdateIconShow();
  void CloseImagePanel();
  void AutoCloseRoot();  // the battle start goes on
  void Awake() override;

  Live<Text> m_TextWinRequest1, m_TextWinRequest2;
  Live<Image> m_ImageWinRequestIcon;
  Live<Text> m_TextTuition;  // the language text named like the picture
  Live<Object> rootObject, m_ObjWordPanel, m_ObjImagePanel;
  RowRef<LevelStaticData> m_LevelData;
  size_t m_CurIconIndex = 0;  // the next picture
};

// Before the battle: whom to defeat, and how often.
class WinRequestDefeatStatic : public SingletonSmart<WinRequestDefeatStatic> {
 public:
  void Init(uint32_t uiLevelId);
  void Show();
  void Close();  // the battle start goes on
  void Awake() override;

  Live<Object> m_Container;
  Live<Text> m_TextName, m_TextCount;
  uint32_t m_uiDefeatNpcId = 0;
};
