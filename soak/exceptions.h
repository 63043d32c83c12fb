// All that the visitor's eyes overlook, with the reasons. What isn't listed here counts.
#pragma once

#include <string>

// Whether a press may fill this screen out of sight.
bool MayBeFilledUnseen(const std::string& screen);

// Whether the screen, opened a little later, may begin with another page.
bool MayOpenOnAnotherPage(const std::string& screen);

// Whether a text may read otherwise than on the same screen opened a little later.
bool MayDiffer(const std::string& shown, const std::string& anew);
