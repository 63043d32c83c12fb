// The texts that float over a fighter: damage, heals, changed attributes and new states.
#pragma once

#include <map>

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

class AutoDestroySelf;
class GradientText;
class Outline;
class Text;
class Timeline;
struct BuffShowBase;

// On every template of a floating text. Each setter also reaches the two echoes, where there are any.
class BattleText : public Component {
 public:
  enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };

  void SetContent(const std::string& str);
  void SetOutlineColor(Color color);
  void SetOutlineSize(Vector2 size);
  void SetGradientColor(Color beignColor, Color endColor);  // top, bottom
  void SetFontStyle(FontStyle style);
  void SetSize(float size);
  void FlyToRight();
  void FlyToLeft();
  void FlyAllForInit();

  Live<Text> m_Text, m_TextGhostLeft, m_TextGhostRight;
  List<Live<Timeline>> m_ListState;  // three flights to the right, then three to the left
  Live<Outline> m_TextOutline, m_TextLeftOutline, m_TextRightOutline;
  Live<GradientText> m_GradientText, m_LeftGradientText, m_RightGradientText;

 private:
  void Fly(size_t first);

  std::string m_content;
  bool m_italic = false;
};

// A fighter's texts. Each new one pushes the others upwards; each removes itself.
class BattleTextContainer : public Component {
 public:
  void Init(bool bFriend);
  void AddBattleTextInfo(BattleTextType type, int32_t iValue);
  void AddBattleTextInfo(const BuffShowBase& baseBuff);
  void AddNote(const std::string& words);  // in the style of a new state

  bool m_bFriend = false;

 private:
  BattleText* Add(std::string_view path, const std::string& content);
};

// Hands out copies of the templates. Paths have no extension.
class BattleTextPreloadMgr : public SingletonSmart<BattleTextPreloadMgr> {
 public:
  void Init();
  void AddPrefab(const std::string& strPath, bool bDamage);
  Object* Get(const std::string& strPath);  // null where there is no such template
  void Awake() override;

  std::map<std::string, Live<Object>> m_map;
};

// Gathers the characters of texts to come in four labels, so that their letters are ready in time.
class BattleTextPreCollectMgr : public SingletonSmart<BattleTextPreCollectMgr> {
 public:
  void Collect(const std::string& strContent);
  void CompleteCollect();
  void Show(bool bShow);
  void Awake() override;

  List<std::string> m_List;
  Live<Text> m_BattleText_44, m_BattleText_30, m_BattleText_28, m_BattleText_33;
};

// Plays each animation of the two damage texts once, so that they are loaded before the first hit.
class BattleTempInitMgr : public SingletonSmart<BattleTempInitMgr> {
 public:
  void Init();
  void Awake() override;

  Live<BattleText> m_BattleText_Damage, m_BattleText_DamageCritical;
  Live<AutoDestroySelf> m_Damage, m_DamageCritical;
};
