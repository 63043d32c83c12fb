#include "engine/version.h"

const char* ProgramName() { return PROGRAM_NAME; }
const char* ProgramVersion() { return PROGRAM_VERSION; }
