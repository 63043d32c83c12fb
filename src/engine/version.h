#pragma once

const char* ProgramVersion();
