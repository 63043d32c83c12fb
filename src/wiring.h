// Connects the floors: installs the program's implementation of every interface that leads upwards
// (foundation/installable.h).
#pragma once

// Call it first in main().
void InstallRoles();
