// What the device's side of the program does for it, under the names that phones know. On a computer there is nothing
// to permit, no phone number, and a restart is one of the program.
#pragma once

#include <string>

struct DeviceActivity {
  // Tells the screen that shows the agreement how it went. `names` are parted by commas.
  static void RequestPhonePermission(const std::string& names);
  static std::string GetPhoneNumber();
  static void RestartAndroid();
  static void RestartAndroidNoRestart();  // before the content of a new expansion file is looked at
};
