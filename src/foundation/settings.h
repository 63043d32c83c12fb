// What may differ from one installation to the next: keys, addresses, limits. content/settings.json holds each of them
// with its usual value; a file settings.json in the settings folder changes some for this device.
#pragma once

#include <string>
#include <string_view>

// Throws when there is no setting of that name.
std::string Setting(std::string_view name);
int64_t SettingNumber(std::string_view name);

// For this run only.
void ChangeSetting(std::string_view name, std::string value);
