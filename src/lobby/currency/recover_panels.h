// Popups that count down to the next point of an amount that comes back by itself, and to when it is full.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"
#include "ui/owned_screen.h"

struct Recovery {
  uint64_t next_time = 0;  // of the next point, on the server's clock
  int64_t held = 0, most = 0;
  int64_t seconds_each = 0;
};

// The screen of all three (the piece <recovery>).
class RecoverCanvas : public Component {
 public:
  // Counts only when a point is still to come now; else it stands at zero.
  void Begin(std::function<Recovery()> recovery, std::function<void()> close);
  void OnCloseClick();
  void Update() override;

  Live<Text> m_nextStaminaTime, m_totalStaminaTime;
  std::string nextTextId, totalTextId;  // of the sentences around the durations; without them these stand alone
  bool isUpdateTime = false;
  uint64_t uNextDiffTime = 0, uTotalDiffTime = 0;  // seconds to the next point, and to the last

 private:
  void Count();

  std::function<Recovery()> m_recovery;
  std::function<void()> m_close;
};

// A panel names its screen and reads its amount.
template <class Panel>
class RecoverPanel : public SingletonSmart<Panel> {
 public:
  void Show(bool show);
  void DestoryCanvas();
  void Awake() override;

  OwnedScreen<RecoverCanvas> rootCanvas{Panel::kScreen};
};

class StaminaRecoverPanel : public RecoverPanel<StaminaRecoverPanel> {
 public:
  static constexpr const char* kScreen = "StaminaRecover";
  static Recovery Read();
};

class TowerRecoverPanel : public RecoverPanel<TowerRecoverPanel> {
 public:
  static constexpr const char* kScreen = "TowerRecover";
  static Recovery Read();
};

class ActivityCoinRecoverPanel : public RecoverPanel<ActivityCoinRecoverPanel> {
 public:
  static constexpr const char* kScreen = "ActivityRecover";
  static Recovery Read();
};
