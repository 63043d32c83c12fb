#pragma once

#include <string>

// Empties the folder that holds what was downloaded; the folder itself stays. Refuses every other folder, and removes
// links without following them.
void EmptyDataFolder(const std::string& folder);
