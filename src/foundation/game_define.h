// The player's language and picture quality.
#pragma once

#include <optional>

#include "foundation/singleton_smart.h"

enum class eLangType { zhCN, en, zhTW, de, ja };
enum class ScrQuaEnum { begin, middle, high };

// The quality that the player has chosen on this device, if any.
std::optional<ScrQuaEnum> ChosenQuality();
// The better one has a larger window.
void ResizeWindowFor(ScrQuaEnum quality);

class GameDefine : public SingletonSmart<GameDefine> {
 public:
  static constexpr int32_t MEMROTY_SIZE = 4;    // gigabytes
  static constexpr float CUP_FREQUENTY = 2.0f;  // gigahertz

  // 2 for a strong device, 1 for a weak one.
  int32_t CheckDeviceInfo() const;
  void SetGamePower(int32_t power);  // empty, for scripts to replace
  bool isIphoneX() const;            // the interface keeps clear of a notch

  void Awake() override;
  void Start() override;

  eLangType CurLangType = eLangType::zhCN;
  ScrQuaEnum CurQua = ScrQuaEnum::high;
};
