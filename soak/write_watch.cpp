/*
 * Puts two noting functions in the place of Text's SetText and Object's SetActive while a
 * WriteWatch lives. Between Begin and End they put the objects concerned into one set; at other
 * times they just pass the call on. The set and the flag belong to the whole process, so one watch
 * at a time can use them.
 */
#include "soak/write_watch.h"

#include "engine/graphic.h"
#include "engine/patch.h"

namespace {

bool is_recording = false;
std::unordered_set<const Object*> written;
void *set_text = nullptr, *set_active = nullptr;  // the original operations

// Both names must exist, since the results of the lookups are used unchecked.
void* OriginalOf(std::string_view owner, std::string_view operation) {
  const ClassInfo& info = *FindClass(owner);
  return AddressOf(info, *info.Find(operation));
}

// Aligned, since an odd address would be taken for an offset in the virtual table.
[[gnu::aligned(16)]] void SetTextAndNote(Text* self, std::string_view text) {
  if (is_recording) written.insert(self->object());
  reinterpret_cast<void (*)(Text*, std::string_view)>(set_text)(self, text);
}

[[gnu::aligned(16)]] void SetActiveAndNote(Object* self, bool active) {
  // Hiding an object is noted as well as showing it.
  if (is_recording) written.insert(self);
  reinterpret_cast<void (*)(Object*, bool)>(set_active)(self, active);
}

}  // namespace

WriteWatch::WriteWatch() {
  ReplaceFunction(set_text = OriginalOf("Text", "SetText"), reinterpret_cast<void*>(&SetTextAndNote));
  ReplaceFunction(set_active = OriginalOf("Object", "SetActive"), reinterpret_cast<void*>(&SetActiveAndNote));
}

WriteWatch::~WriteWatch() {
  is_recording = false;
  RestoreFunction(set_text);
  RestoreFunction(set_active);
}

void WriteWatch::Begin() {
  written.clear();
  is_recording = true;
}

std::unordered_set<const Object*> WriteWatch::End() {
  is_recording = false;
  // Hands the set over and leaves an empty one behind.
  return std::exchange(written, {});
}
