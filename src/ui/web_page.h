#pragma once

#include <string_view>

bool IsWebAddress(std::string_view address);  // http or https

// Opens a page in the device's browser. Only http and https addresses; false for all else and where nothing opens them.
bool OpenWebPage(std::string_view address);
