// For the copy of a card or hero that floats under the pointer during a drag. Give it a CanvasGroup with
// blocksPointer="false", so that the drop reaches what lies below it.
#pragma once

class Object;
struct PointerEvent;

// Shows it at the pointer; it keeps its depth.
void FollowPointer(Object& floating, const PointerEvent& event);
