// What a state of a machine can do: the elements inside a state.
#pragma once

#include "engine/state_machine.h"

// Makes the action anew for each time that the state is entered. Besides the plain ones ("move", "wait", ...) every
// listed class below StateAction can be named.
StateMachineAsset::MakeAction ReadAction(const SourceElement& element);
