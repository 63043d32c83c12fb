/*
 * Restores the stored language and picture quality, and sorts devices into strong and weak.
 */
#include "foundation/game_define.h"

#include "engine/preferences.h"
#include "engine/window.h"
#include "foundation/device_info.h"
#include "foundation/game_context.h"

std::optional<ScrQuaEnum> ChosenQuality() {
  const int64_t stored = Preferences().GetInt("ScreenResolution");
  // A stored 0 is begin, which is no choice, so it gives an empty result like any unknown number.
  if (stored != int64_t(ScrQuaEnum::middle) && stored != int64_t(ScrQuaEnum::high)) return {};
  return ScrQuaEnum(stored);
}

void ResizeWindowFor(ScrQuaEnum quality) {
  quality == ScrQuaEnum::high ? ResizeWindow(1920, 1080) : ResizeWindow(1600, 900);
}

void GameDefine::Awake() { SetInstance(this, false); }

void GameDefine::Start() {
  int64_t stored = Preferences().GetInt("lang");
  // The check relies on ja being the last language; a number outside the range falls back to zhCN.
  bool known = stored >= 0 && stored <= int64_t(eLangType::ja);
  CurLangType = known ? eLangType(stored) : eLangType::zhCN;
  CurQua = ChosenQuality().value_or(ScrQuaEnum::high);
  SetGamePower(2);
}

void GameDefine::SetGamePower(int32_t) {}

int32_t GameDefine::CheckDeviceInfo() const {
  DeviceInfo device = ReadDeviceInfo();
  // Both limits must be met, and they count in thousands: 4000 of memory with a frequency of 2000
  // is strong, 3900 with 3000 is weak.
  bool strong = device.memorySize >= MEMROTY_SIZE * 1000 && device.processorFrequency >= CUP_FREQUENTY * 1000;
  return strong ? 2 : 1;
}

bool GameDefine::isIphoneX() const { return GameContext::Current().HasNotch(ReadDeviceInfo().deviceModel); }

MEMBERS(GameDefine, Component, CurLangType, CurQua, CheckDeviceInfo, SetGamePower, isIphoneX)
