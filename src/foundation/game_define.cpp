#include "foundation/game_define.h"

#include "engine/preferences.h"
#include "foundation/device_info.h"
#include "foundation/game_context.h"

void GameDefine::Awake() { SetInstance(this, false); }

void GameDefine::Start() {
  int64_t stored = Preferences().GetInt("lang");
  bool known = stored >= 0 && stored <= int64_t(eLangType::ja);
  CurLangType = known ? eLangType(stored) : eLangType::zhCN;
  CurQua = ScrQuaEnum::high;
  SetGamePower(2);
}

void GameDefine::SetGamePower(int32_t) {}

int32_t GameDefine::CheckDeviceInfo() const {
  DeviceInfo device = ReadDeviceInfo();
  bool strong = device.memorySize >= MEMROTY_SIZE * 1000 && device.processorFrequency >= CUP_FREQUENTY * 1000;
  return strong ? 2 : 1;
}

bool GameDefine::isIphoneX() const { return GameContext::Current().HasNotch(ReadDeviceInfo().deviceModel); }

MEMBERS(GameDefine, Component, CurLangType, CurQua, CheckDeviceInfo, SetGamePower, isIphoneX)
