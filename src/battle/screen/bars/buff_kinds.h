// A fighter's changed attributes and states in a fixed order of kinds, whatever the tables say: as icons, and as lines
// with a description. Both stand alone; whoever shows one calls Init again when the fighter changes.
#pragma once

#include "battle/screen/screen_types.h"
#include "engine/component.h"

class AlphaSequence;
class CanvasGroup;
class Image;
class Text;

// The icon of one kind. Its object is named after the kind: "m_Freeze".
class BuffKindRow : public Component {
 public:
  Live<Image> m_Icon;
  Live<Text> m_Text, m_TextDes;
  Live<AlphaSequence> m_Alpha;
};

class BuffContainerPanel : public Component {
 public:
  void Init(const Ref<Hero>& hero);
  void Show(bool bShow);

  Live<CanvasGroup> m_CG;
  Live<Object> m_Original;
};

class BuffDetailInfo : public Component {
 public:
  void Init(const Ref<Hero>& hero);

  Live<Object> m_Original;
};
