// The panel of the battle's log, and its entries: a turn's header, or the block of one hero's or pet's lines.
#pragma once

#include "engine/component.h"

namespace Protocol {
enum TeamType : int32_t;
}

class Image;
class Sprite;
class Text;

class HistoryItem : public Component {
 public:
  void InitTurn(uint32_t turn);
  void InitHistory(uint32_t heroId, const std::string& text, Protocol::TeamType team, bool isNPC);
  void InitPetHistory(uint32_t petId, const std::string& text, Protocol::TeamType team);
  void UpdateHistory(const std::string& text);

  Live<Image> mIcon;
  Live<Text> mHeroName, mContent;

 private:
  void ShowActor(const std::string& name, Ref<Sprite> icon, Protocol::TeamType team);
};

// Opens the panel from elsewhere on the battle screen.
class BattleHistoryButton : public Component {
 public:
  void OnClick();
};

class BattleHistoryCanvas : public Component {
 public:
  HistoryItem& AddEntry(Object& original);
  void Close();
  void ClickGMTest();  // an operator's third press within two seconds wins the battle
  void ResetMode();

  Live<Object> parent;  // of the entries, the newest last
  Live<Object> m_TurnPrefab, m_ContentPrefab;
  int32_t GMClickTimes = 0;
};
