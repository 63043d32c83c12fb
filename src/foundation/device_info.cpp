#include "foundation/device_info.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <fstream>

#include "engine/screen.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/game_context.h"

namespace {

// The first number or text behind "key : " in what the system tells of its processors.
std::string ProcessorFact(std::string_view key) {
  std::ifstream facts("/proc/cpuinfo");
  for (std::string line; std::getline(facts, line);)
    if (line.starts_with(key)) return Trim(line.substr(line.find(':') + 1));
  return "";
}

}  // namespace

DeviceInfo ReadDeviceInfo() {
  DeviceInfo info;
  utsname system{};
  uname(&system);
  info.deviceModel = system.machine;
  info.deviceName = system.nodename;
  info.deviceType = "Desktop";
  info.memorySize = SDL_GetSystemRAM();
  info.operatingSystem = std::string(system.sysname) + " " + system.release;
  if (const char* driver = SDL_GetCurrentVideoDriver()) info.graphicsDeviceType = driver;
  SDL_version version;
  SDL_GetVersion(&version);
  info.graphicsDeviceVersion = Format("SDL {0}.{1}.{2}", version.major, version.minor, version.patch);
  info.processorCount = SDL_GetCPUCount();
  info.processorFrequency = ReadNumber<float>(ProcessorFact("cpu MHz")).value_or(0);
  info.screenWidth = Screen::Width();
  info.screenHeight = Screen::Height();
  return info;
}

bool IsOnLocalNetwork() {
  std::ifstream routes("/proc/net/route");
  for (std::string line; std::getline(routes, line);) {
    const List<std::string> columns = Split(line, "\t");  // device, destination, ...
    if (columns.size() > 1 && columns[1] == "00000000")
      return !columns[0].starts_with("ww") && !columns[0].starts_with("ppp");
  }
  return true;
}

void DeviceInfoGetter::Awake() {
  SetInstance(this, false);
  _info = ReadDeviceInfo();
  const std::pair<const char*, FormatArgument> lines[] = {
      {"deviceModel : ", _info.deviceModel},
      {"deviceName : ", _info.deviceName},
      {"memorySize : ", _info.memorySize},
      {"operatingSystem : ", _info.operatingSystem},
      {"graphicsDeviceType : ", _info.graphicsDeviceType},
      {"graphicsDeviceVersion : ", _info.graphicsDeviceVersion},
      {"graphicsMemorySize : ", _info.graphicsMemorySize},
      {"graphicsMultiThreader : ", _info.graphicsMultiThreader},
      {"supportedRenderTargetCount : ", _info.supportedRenderTargetCount},
      {"processorFrequency : ", _info.processorFrequency},
  };
  for (const auto& [label, value] : lines) DebugOutput::Log(label + ToText(value));
  DebugOutput::Log(Format("screenResolution : {0}x{1}", _info.screenWidth, _info.screenHeight));
  isLessThan1024MB = _info.isLessThan1024MB();
  DebugOutput::Log(Format("isLessThan1024MB : {0}", isLessThan1024MB));
}

const DeviceInfo& DeviceInfoGetter::GetInfoObj() const { return _info; }
bool DeviceInfoGetter::isIphoneX() const { return GameContext::Current().HasNotch(_info.deviceModel); }

MEMBERS(DeviceInfo, void, deviceModel, deviceName, deviceType, memorySize, operatingSystem, graphicsDeviceType,
        graphicsDeviceVersion, graphicsMemorySize, graphicsMultiThreader, supportedRenderTargetCount, processorCount,
        processorFrequency, screenWidth, screenHeight, isIOS)
MEMBERS(DeviceInfoGetter, Component, _info, isLessThan1024MB, GetInfoObj, isIphoneX)
