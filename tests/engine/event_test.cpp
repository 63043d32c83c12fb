/*
 * Checks that an Event calls its listeners in order whatever they do to it meanwhile, and that
 * operations found by name can be bound to it. Results gather in a trace or in the owner's notes,
 * failures in a log that stands in for the real one.
 */
#include "engine/event.h"

#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/members.h"

struct EventOwner : Entity {
  void Note(int number) { notes += std::to_string(number) + " "; }
  void Plain() { notes += "plain "; }
  void Fail() { throw Error("lost"); }
  Event<int> m_change;
  std::string notes;
};
MEMBERS(EventOwner, void, Note, Plain, Fail, m_change)

namespace {

struct EventTest : testing::Test {
  ~EventTest() override { ReplaceLogHandler(std::move(old_handler)); }
  std::vector<std::string> log;
  // Declared after the log it writes into, so that the log exists first; the destructor puts the
  // former handler back.
  LogHandler old_handler =
      ReplaceLogHandler([this](LogLevel, std::string_view text, Object*) { log.emplace_back(text); });
  std::string trace;
};

TEST_F(EventTest, ListenersMayComeGoAndFailWhileTheyRun) {
  auto event = std::make_unique<Event<int>>();
  auto owner = std::make_unique<EventOwner>();
  int last = 0;
  event->Add([&](int) {
    trace += "a ";
    event->Remove(last);
    event->Add([&](int) { trace += "late "; });
  });
  event->Add([](int) { throw Error("lost"); });
  event->Add(owner.get(), [&](int number) { trace += std::to_string(number) + " "; });
  last = event->Add([&](int) { trace += "never "; });
  (*event)(3);
  // A listener removed during the call isn't reached any more, and one added waits for the next
  // call. The failure is logged and the rest go on.
  EXPECT_EQ(trace, "a 3 ");
  EXPECT_EQ(log, std::vector<std::string>{"a listener: lost"});
  // The listener that was added with the owner goes with it.
  owner = nullptr;
  trace.clear();
  (*event)(4);
  EXPECT_EQ(trace, "a late ");

  event->RemoveAll();
  // The event destroys itself here, and the listener after it must still run.
  event->Add([&](int) { event = nullptr; });
  event->Add([&](int) { trace += "still "; });
  (*event)(0);
  EXPECT_EQ(trace, "a late still ");
}

TEST_F(EventTest, TemplatesBindOperations) {
  EventOwner owner;
  const ClassInfo& info = *ClassOf(owner);
  EventBase& event = owner.m_change;
  event.Bind({.target = &owner, .operation = info.Find("Note"), .takes_new_value = true});
  event.Bind({.target = &owner, .operation = info.Find("Note"), .arguments = {"7"}});
  event.Bind({.target = &owner, .operation = info.Find("Fail")});
  event.Bind({.target = &owner, .operation = info.Find("Plain"), .takes_new_value = true});
  owner.m_change(2);
  // The first binding passes on the new value 2, the second its fixed 7; Plain takes no argument
  // and ignores the value.
  EXPECT_EQ(owner.notes, "2 7 plain ");
  EXPECT_EQ(log, std::vector<std::string>{"Fail: lost"});
  EXPECT_THROW(event.Bind({.target = &owner, .operation = info.Find("Note")}), Error);
}

}  // namespace
