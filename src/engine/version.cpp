/*
 * Returns the name, title and version compiled in as macros.
 */
#include "engine/version.h"

const char* ProgramName() { return PROGRAM_NAME; }
const char* ProgramTitle() { return PROGRAM_TITLE; }
const char* ProgramVersion() { return PROGRAM_VERSION; }
