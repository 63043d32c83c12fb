// Hands web addresses to the device.
#pragma once

#include <string_view>

bool IsWebAddress(std::string_view address);  // http or https

// Opens a page in the device's browser. Returns false for anything but http and https, and when there is no browser.
bool OpenWebPage(std::string_view address);
