// What is known of the device that the game runs on.
#pragma once

#include "foundation/singleton_smart.h"

struct DeviceInfo {
  std::string deviceModel;
  std::string deviceName;  // as its user calls it
  std::string deviceType;
  int32_t memorySize = 0;  // megabytes
  std::string operatingSystem;
  std::string graphicsDeviceType = "Null";
  std::string graphicsDeviceVersion;
  int32_t graphicsMemorySize = 0;  // megabytes, 0 where the device doesn't tell
  bool graphicsMultiThreader = false;
  int32_t supportedRenderTargetCount = 1;
  int32_t processorCount = 0;
  float processorFrequency = 0;  // megahertz
  int32_t screenWidth = 0, screenHeight = 0;
  bool isIOS = false;

  bool isLessThan1024MB() const { return memorySize < 1030; }
};

DeviceInfo ReadDeviceInfo();
// Whether the way to the internet leads over a cable or wireless network at hand, not over a phone network, where
// downloads cost.
bool IsOnLocalNetwork();

class DeviceInfoGetter : public SingletonSmart<DeviceInfoGetter> {
 public:
  const DeviceInfo& GetInfoObj() const;
  bool isIphoneX() const;

  void Awake() override;

  DeviceInfo _info;
  bool isLessThan1024MB = false;
};
