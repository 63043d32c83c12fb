#include <cstdio>

#include "engine/version.h"

int main() { std::printf("client %s\n", ProgramVersion()); }
