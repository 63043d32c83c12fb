// What the program is called, and its version, as the build sets them.
#pragma once

const char* ProgramName();   // of its command and its folders
const char* ProgramTitle();  // what players read
const char* ProgramVersion();
