// Repairs an installation: without its downloaded files, the next update fetches them all anew.
#pragma once

#include <string>

// Empties the folder that holds what was downloaded; the folder itself stays. Refuses every other folder, and removes
// links without following them. False where something is left.
bool EmptyDataFolder(const std::string& folder);
