/*
 * Tests replacing a class's operations at run time by name and putting them back. A replacement
 * gets the object and its arguments as Values and may still reach the original through
 * CallOriginal. Replacements belong to the class rather than to one object, so the fixture
 * restores them all after each test. The last test reads and writes fields by name instead.
 */
#include "engine/patch.h"

#include <gtest/gtest.h>

#include "samples/patch_sample.h"

namespace {

struct PatchTest : testing::Test {
  ~PatchTest() override { RestoreAllOperations(); }
  const ClassInfo& info = *FindClass("PatchSample");
  PatchSample sample;
};

TEST_F(PatchTest, ReplacesAnOperationForEveryCallerAndPutsItBack) {
  Value arguments[] = {4};
  // For 4 the original gives 8 and the replacement 108. CallOriginal must not lead back into the
  // replacement, or it would never end.
  ReplaceOperation(info, "Twice", [this](void* self, const Values& arguments) -> Value {
    EXPECT_EQ(self, &sample);
    return CallOriginal(info, "Twice", self, arguments).ToInteger() + 100;
  });
  EXPECT_EQ(sample.Twice(4), 108);
  EXPECT_EQ(sample.TwiceFromSameFile(4), 108);
  EXPECT_EQ(Call(sample, "Twice", arguments).ToInteger(), 108);
  // A call through a member pointer must reach the replacement too, like the direct call, the one
  // from the class's own file and the one by name.
  EXPECT_EQ((sample.*&PatchSample::Twice)(4), 108);

  RestoreOperation(info, "Twice");
  EXPECT_EQ(sample.Twice(4), 8);
  EXPECT_EQ(sample.TwiceFromSameFile(4), 8);
  EXPECT_EQ(Call(sample, "Twice", arguments).ToInteger(), 8);
}

TEST_F(PatchTest, ReplacesVirtualAndStaticOperations) {
  PatchSampleBelow below;
  // The volatile pointer keeps the compiler from knowing the object's type, so the call really
  // goes through virtual dispatch.
  PatchSample* volatile above = &below;
  for (int round = 0; round < 2; ++round) {
    ReplaceOperation(info, "Greet", [](void*, const Values& arguments) { return "bye " + arguments[0].ToText(); });
    ReplaceOperation(info, "Sum", [](void* self, const Values& arguments) -> Value {
      // A static operation has no object, so self is null.
      EXPECT_EQ(self, nullptr);
      return arguments[0].ToInteger() - arguments[1].ToInteger();
    });
    EXPECT_EQ(above->Greet("you"), "bye you");
    EXPECT_EQ(PatchSample::Sum(7, 2), 5);
    RestoreAllOperations();
    EXPECT_EQ(above->Greet("you"), "hello you");
    EXPECT_EQ(PatchSample::Sum(7, 2), 9);
  }
}

TEST_F(PatchTest, AFailingReplacementLeavesTheOriginalWorking) {
  ReplaceOperation(info, "Twice", [](void*, const Values&) -> Value { throw Error("bad script"); });
  // The replacement's error does not reach the caller, who gets the original's result.
  EXPECT_EQ(sample.Twice(4), 8);
  ReplaceOperation(info, "Fail", [](void*, const Values&) -> Value { return {}; });
  EXPECT_NO_THROW(sample.Fail());
  RestoreAllOperations();
  EXPECT_THROW(sample.Fail(), Error);
}

TEST_F(PatchTest, APointerThatWasTakenMeanwhileLeadsToTheSameOperationForGood) {
  const auto do_nothing = [](void*, const Values&) { return Value(); };
  ReplaceOperation(info, "Count", do_nothing);
  // The pointer is taken while Count is replaced, and it must still lead to Count after the
  // restore.
  const std::function<void()> kept = std::bind_front(&PatchSample::Count, &sample);
  RestoreAllOperations();
  const ClassInfo& other = *FindClass("UI_LobbyEvent");
  size_t left = info.Find("Count")->signature->stand_ins.size();
  // Replaces up to as many operations of the same signature as it has stand_ins, so that one
  // reused for another operation would show: do_nothing leaves the sample untouched.
  for (const MemberInfo& member : other.members())
    if (member.signature == info.Find("Count")->signature && left > 0)
      ReplaceOperation(other, member.name, do_nothing), --left;
  kept();
  EXPECT_EQ(sample.m_number, 4);
}

TEST_F(PatchTest, MembersAreReadAndWrittenByName) {
  auto field = [&](const char* name) { return info.Find(name); };
  auto at = [&](const char* name) { return reinterpret_cast<char*>(&sample) + field(name)->offset; };
  field("m_number")->field->write(at("m_number"), "12");
  // Each element is converted on its own, so a number, a text and a fraction type all become int.
  field("m_numbers")->field->write(at("m_numbers"), Values{1, "2", 3.0});
  auto record = New<SampleRecord>();
  field("m_record")->field->write(at("m_record"), Ref<Record>(record));
  field("m_friend")->field->write(at("m_friend"), &sample);
  EXPECT_EQ(sample.m_number, 12);
  EXPECT_EQ(sample.m_numbers, (List<int>{1, 2, 3}));
  EXPECT_EQ(sample.m_record, record);
  EXPECT_EQ(sample.m_friend.get(), &sample);
  EXPECT_THROW(field("m_number")->field->write(at("m_number"), "twelve"), Error);
  // Looking up an inherited operation in the derived class gives the very entry of the base.
  EXPECT_EQ(FindClass("PatchSampleBelow")->Find("Twice"), field("Twice"));
}

}  // namespace
