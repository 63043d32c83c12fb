// The program's classes as scripts see them: global names whose operations can be read, called and replaced.
#pragma once

#include "boot/scripts/script_engine.h"

void AddClasses(ScriptEngine& engine);
// Puts back every operation that scripts have replaced.
void EndReplacements(ScriptEngine& engine);
