// The blessing that comes with each daily award of the half-month card. The player scratches it off one of several
// cards; for the rest of the day a button in the lobby shows it again. The server chooses it, whatever the card.
#pragma once

#include "ui/owned_screen.h"

class Button;
class Text;
class Toggle;
class UIEraserTexture;

class UI_WishesItem : public Component {
 public:
  void ShowDescription(std::string sourceDes);
  void OnPointerClick(
      const PointerEvent& event) override;  // keeps a tap from what lies behind, which closes the screen

  Live<Text> m_DescriptionText;
  Live<Toggle> m_CantShowToggle;     // only on the result
  Live<Object> m_CoverTextImage;     // the words on the cover
  Live<UIEraserTexture> m_UIEraser;  // not on the result
  int32_t m_CurIndex = 0;            // from 1
};

class WishesChoiceCanvas : public Component {
 public:
  void Init();
  void OnSelectOneItem(int32_t number);
  void OnEraseComplete();  // may come more than once
  void OnExitClick();      // nothing until then
  void Update() override;

  List<Live<UI_WishesItem>> m_listWishesItems;
  Live<Text> m_LeftTimeText;
  Live<Object> m_Title, m_ExitHint;
  int32_t m_SelectID = 0;
  bool m_isRevealed = false;
};

class WishesResultCanvas : public Component {
 public:
  void OnExitClick();

  Live<UI_WishesItem> m_WishesItem;
};

class WishesMgr : public SingletonSmart<WishesMgr> {
 public:
  static std::string BlessingName();
  static uint64_t HalfMonthCardEndTime();

  int32_t LastRewardDay() const;  // only its number in the month
  void SetLastRewardDay(int32_t day);
  bool DontShowWishes() const;
  void SetDontShowWishes(bool dontShowWishes);

  void ShowWishesChoiceCanvas();
  void DestroyWishesChoiceCanvas();
  void ShowWishesResultCanvas();
  void DestroyWishesResultCanvas();
  void Awake() override;
  void Update() override;

  OwnedScreen<WishesChoiceCanvas> m_WishesChoiceCanvas{"WishesChoice"};
  OwnedScreen<WishesResultCanvas> m_WishesResultCanvas{"WishesResult"};
  Live<Object> m_WishesButon;
};
