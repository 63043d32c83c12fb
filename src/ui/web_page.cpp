#include "ui/web_page.h"

#include <SDL.h>

#include <string>

#include "engine/log.h"

bool IsWebAddress(std::string_view address) {
  return address.starts_with("http://") || address.starts_with("https://");
}

bool OpenWebPage(std::string_view address) {
  if (!IsWebAddress(address)) {
    WriteLog(LogLevel::Warning, "not a page's address: " + std::string(address));
    return false;
  }
  return SDL_OpenURL(std::string(address).c_str()) == 0;  // hands it over as one argument, through no shell
}
