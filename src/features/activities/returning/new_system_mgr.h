// Shows a returning player what is new: a strip of cards, of which one at a time unfolds.
#pragma once

#include "engine/tween.h"
#include "ui/owned_screen.h"

class Button;
class Image;
class ScrollView;
class Text;
struct RebackNewSystemInfoStaticData;

class NewSystemCell : public Component {
 public:
  void Init(const RebackNewSystemInfoStaticData& newsystemData, int32_t selfIndex, ScrollView* scrollRect);
  void ShowIntro();  // not while another card is unfolded
  void HideIntro();

  Live<Image> m_BgImage;
  Live<Object> m_IntroObj;  // slides out from behind the picture
  Live<Text> m_IntroTitleText, m_IntroText;
  Live<Button> m_HideIntroBtn;
  Live<ScrollView> m_ParentScrollRect;  // stands still while a card is unfolded
  int32_t m_SelfIndex = 0;

 private:
  void Unfold(bool unfold);
};

class NewSystemCanvas : public Component {
 public:
  void FillCards();

  Live<Object> m_ContentCell;  // the original of the cards
  Live<ScrollView> m_ScrollRect;
};

class NewSystemMgr : public SingletonSmart<NewSystemMgr> {
 public:
  void Show(Object* root);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<NewSystemCanvas> rootCanvas{"NewSystem"};
};
