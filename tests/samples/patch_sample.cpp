/*
 * Supplies short operations whose results are easy to predict, in different forms: plain, const,
 * virtual, static and as a routine. Some go through others, as TwiceFromSameFile calls Twice and
 * both CountLater and OnDisable call Count, so a replaced inner operation shows in the outer one.
 * The tables at the end list members under their classes.
 */
#include "samples/patch_sample.h"

#include "engine/members.h"
#include "engine/routine_value.h"

int PatchSample::Twice(int number) { return 2 * number; }
int PatchSample::TwiceFromSameFile(int number) { return Twice(number); }
std::string PatchSample::Greet(const std::string& name) const { return "hello " + name; }
void PatchSample::Fail() { throw Error("failed on purpose"); }
void PatchSample::Count() { ++m_number; }
// `m_number` stays as it is until the next frame.
Routine PatchSample::CountLater() {
  co_await NextFrame{};
  Count();
}
int PatchSample::TakePlain(const PlainSample& plain) { return 2 * plain.m_number; }
void PatchSample::Fill(SampleThatCantBeCopied& sample) { sample.m_number += m_number; }
PlainSample PatchSample::MakePlain() const { return {m_number}; }
int PatchSample::Sum(int a, int b) { return a + b; }
int PatchSample::Sum(int a) const { return a + m_number; }
void PatchSample::OnDisable() { Count(); }

// Sum is overloaded, so its name alone would be ambiguous; the signature picks the static one with
// two numbers.
MEMBERS(PatchSample, Component, Twice, TwiceFromSameFile, Greet, Fail, Count, CountLater, TakePlain, Fill, MakePlain,
        (Sum, int(int, int)), m_number, m_numbers, m_plains, m_record, m_friend)
MEMBERS(PatchSampleBelow, PatchSample)
MEMBERS(PlainSample, void, m_number)
MEMBERS(SampleThatCantBeCopied, void, m_number)
