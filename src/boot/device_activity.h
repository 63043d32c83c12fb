// What the device's side of the program does for it, under the names that phones know. On a computer there is nothing
// to permit, no phone number, and a restart is one of the program.
#pragma once

#include <string>

struct DeviceActivity {
  // Requests the permissions, separated by commas in `names`, and tells the agreement screen the result.
  static void RequestPhonePermission(const std::string& names);
  static std::string GetPhoneNumber();
  static void RestartAndroid();
  static void RestartAndroidNoRestart();  // restarts the program before a new expansion file is checked
};
