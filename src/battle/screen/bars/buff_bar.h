// A fighter's buffs as the table BuffShow describes them: one row for each kind, shown while its figure isn't 0. It
// keeps no state of its own; whoever changes the fighter calls Init again.
#pragma once

#include "battle/screen/screen_types.h"
#include "engine/component.h"
#include "tables/buffs.h"

class AlphaSequence;
class CanvasGroup;
class EnergyBar;
class Image;
class Text;

// Lets an icon blink while its buff has at most one turn left. Turns of -1 mean that it doesn't run out.
void ShowLastTurn(AlphaSequence& blink, int32_t turns);

class NewCalBuff : public Component {
 public:
  int32_t GetCurNum() const;
  int32_t iTurn() const;  // -1 without such a buff
  uint32_t GetLimit() const;
  uint32_t GetProgressLimit() const;
  RowRef<BuffShowBase> bufferCfg() const;

  Ref<Hero> m_Hero;
  RowRef<BuffShowBase> m_BufferCfg;

 protected:
  void SetCfg(RowRef<BuffShowBase> showBase, Image* icon);
};

// An icon with its figure and, in the detail panels, a line of text.
class NewBuffObj : public NewCalBuff {
 public:
  void SetCfg(RowRef<BuffShowBase> showBase);
  void InitWithHero(const Ref<Hero>& hero);
  void RefreshBufferDetail();
  int32_t GetTimes() const;  // uses left
  uint32_t GetMaxLimit() const;
  std::string GetBriefDetail() const;
  bool specialShowText() const;

  Live<Image> m_Icon;
  Live<Text> m_ShowText, m_ShowDetailText;
  Live<AlphaSequence> m_AlphaSeq;
  bool isNeedTwinkle = true;

 private:
  std::string Figure() const;
};

// The shield, as a strip.
class NewBuffProgressObj : public NewCalBuff {
 public:
  void SetCfg(RowRef<BuffShowBase> showBase);
  void InitWithHero(const Ref<Hero>& hero);
  void RefreshBufferDetail();
  void SetProgress(uint32_t uiValue, uint32_t uiMaxValue);

  Live<EnergyBar> m_HpBar;
  Live<Text> m_Hp;
  Live<Image> m_Image;
};

class NewBuffContainerPanel : public Component {
 public:
  void Init(const Ref<Hero>& hero);
  void Show(bool bShow);
  void HideAllBuffIcon();

  Live<CanvasGroup> m_CG;
  Live<NewBuffObj> m_SingleObj;  // the originals of rows and strips
  Live<NewBuffProgressObj> progressObj;
  Ref<Hero> m_Hero;
  List<Live<NewBuffObj>> panels;  // made when the first fighter is shown
  List<Live<NewBuffProgressObj>> progresses;

 private:
  void MakeRows();
};
