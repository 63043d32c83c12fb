#pragma once

const char* ProgramName();
const char* ProgramVersion();
