#include "engine/version.h"

const char* ProgramVersion() { return PROGRAM_VERSION; }
