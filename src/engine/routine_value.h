// Lets operations that return a routine be replaced by scripts, which pass on the one they were given. Include this
// where such operations are listed.
#pragma once

#include "engine/members.h"
#include "engine/routine.h"

struct PassedRoutine : Record {
  explicit PassedRoutine(Routine routine) : routine(std::move(routine)) {}
  Routine routine;
};

template <>
struct Convert<Routine> {
  static Value To(Routine routine) { return Ref<Record>(New<PassedRoutine>(std::move(routine))); }
  // Nothing is a routine without steps.
  static Routine From(const Value& value) {
    auto* record = value.Get<Ref<Record>>();
    const Ref<PassedRoutine> passed(record ? dynamic_cast<PassedRoutine*>(record->get()) : nullptr);
    if (!passed && !value.IsNothing()) throw CannotConvert(value, "a routine");
    return Run(passed);
  }

 private:
  static Routine Run(Ref<PassedRoutine> passed) {
    if (passed) co_await std::move(passed->routine);
  }
};
