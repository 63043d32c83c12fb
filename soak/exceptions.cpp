#include "soak/exceptions.h"

#include <algorithm>
#include <cmath>
#include <regex>

namespace {

constexpr const char* kFilledUnseen[] = {
    // They come and go by themselves, and may be gone before anybody looks.
    "WaitingRes",
    "Hint",
    "ItemReceive",
    "ScreenTouchEffectStatic",
    // Written in every frame.
    "ConsoleButton",
    // It follows every change, also beneath a full screen.
    "Lobby",
};

// They open on the page of the player's own level, which a purchase may have raised, and keep the page while open.
constexpr const char* kOpenOnOwnPage[] = {"Vip"};

// Clocks and remaining times run on: "12:30", "15m", "3 days", "2 min ago".
bool IsClock(const std::string& words) {
  static const std::regex form(".*([0-9]+:[0-9]{2}|[0-9]+ ?(s|sec|m|min|h|d|hours?|days?|minutes?|seconds?)\\b|ago).*");
  return std::regex_match(words, form);
}

// Stamina comes back, and minutes online are counted: "63/98" and "64/98".
bool GrowsWithTime(const std::string& shown, const std::string& anew) {
  static const std::regex form("([0-9]{1,4})(/[0-9]{1,4})");
  std::smatch a, b;
  return std::regex_match(shown, a, form) && std::regex_match(anew, b, form) && a[2] == b[2] &&
         std::abs(std::stoi(a[1]) - std::stoi(b[1])) <= 2;
}

}  // namespace

bool MayBeFilledUnseen(const std::string& screen) { return std::ranges::count(kFilledUnseen, screen) > 0; }

bool MayOpenOnAnotherPage(const std::string& screen) { return std::ranges::count(kOpenOnOwnPage, screen) > 0; }

bool MayDiffer(const std::string& shown, const std::string& anew) {
  return IsClock(shown) || IsClock(anew) || GrowsWithTime(shown, anew);
}
