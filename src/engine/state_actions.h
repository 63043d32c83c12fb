// The actions of a state machine: the XML elements inside a state.
#pragma once

#include "engine/state_machine.h"

// A factory that creates the action each time the state is entered. Besides the built-in ones ("move", "wait", ...),
// any listed class derived from StateAction can be named.
StateMachineAsset::MakeAction ReadAction(const SourceElement& element);
