// What the pages of the handbook share. Each page, and each screen that shows one entry in detail, is a manager below
// the handbook's own screen. It owns one screen, which a routine fills while the menu still shows.
#pragma once

#include "ui/owned_screen.h"

class HandbookScreen : public Component {
 public:
  virtual void ShowUI();
  virtual void HideUI(bool resetScroll);
  void Awake() override;  // hides it until it is filled

  Live<Object> objMain;
  Live<Object> transScrContent;   // what its list scrolls; null without a list
  List<Live<Object>> pageArrows;  // from one entry to the next
};

class HandbookPanel : public Component {
 public:
  virtual Live<HandbookScreen> Screen() const = 0;  // null while it is closed
  virtual void DestroyCanvas();

 protected:
  virtual HandbookScreen* OpenScreen() = 0;
  virtual void CloseScreen() = 0;
};

// A page that the menu opens.
class HandbookPage : public HandbookPanel {
 public:
  virtual void Show();
  void InitMain();  // starts to fill the open screen
  virtual void Exit();

  Routine CorLoadBigImg();  // hides only the menu, a frame later

 protected:
  virtual Routine Build() = 0;
  void ShowPage();  // in the place of the menu
};

// One entry of a page. It takes the place of the page's list, and stays loaded as long as that.
class HandbookDetail : public HandbookPanel {
 public:
  virtual void Exit();  // back to the list

 protected:
  void Load();
  virtual void Fill() = 0;
  virtual HandbookPanel& List() const = 0;
  virtual size_t EntryCount() const = 0;  // of the list

 private:
  Routine Build();
};

// The manager T of the screen "Canvas" + T::kScreen.
template <class T, class Canvas, class Base>
class HandbookPanelOf : public SingletonSmart<T, Base> {
 public:
  Live<HandbookScreen> Screen() const override { return rootCanvas.get(); }
  void Awake() override { this->SetInstance(static_cast<T*>(this), false); }

  OwnedScreen<Canvas> rootCanvas{T::kScreen};

 protected:
  HandbookScreen* OpenScreen() override { return rootCanvas.Open(this->object()); }
  void CloseScreen() override { rootCanvas.Close(); }
};

// Keeps the player from pressing anything while it exists.
class WaitingCover {
 public:
  WaitingCover();
  WaitingCover(const WaitingCover&) = delete;
  ~WaitingCover();
};

// How many of the entries the player has unlocked.
struct Tally {
  void Add(bool is_unlocked);
  Tally& operator+=(const Tally& other);
  std::string ToString() const;  // "3/12"

  uint32_t have = 0, all = 0;
};

// The place one before or after `index`; beyond either end follows the other one.
size_t StepAround(size_t index, int32_t step, size_t count);

void ScrollToTop(const Object* content);  // null is ignored
void ReleaseOnSmallDevice();              // what nothing shows any more
