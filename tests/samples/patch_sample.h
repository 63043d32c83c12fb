// A class whose operations the tests replace; its code stands in another file than the tests.
#pragma once

#include "engine/component.h"
#include "engine/list.h"
#include "engine/live.h"
#include "engine/ref.h"
#include "engine/routine.h"

struct SampleRecord : Record {
  int number = 0;
};

struct PlainSample {
  int m_number = 0;
};

// The deleted copy constructor also suppresses the implicit default one, which is why that is
// declared. Such an object can only be passed on by reference, as Fill does.
struct SampleThatCantBeCopied {
  SampleThatCantBeCopied() = default;
  SampleThatCantBeCopied(const SampleThatCantBeCopied&) = delete;
  int m_number = 0;
};

class PatchSample : public Component {
 public:
  int Twice(int number);
  int TwiceFromSameFile(int number);
  virtual std::string Greet(const std::string& name) const;
  void Fail();
  void Count();
  Routine CountLater();
  int TakePlain(const PlainSample& plain);
  void Fill(SampleThatCantBeCopied& sample);
  PlainSample MakePlain() const;
  static int Sum(int a, int b);
  int Sum(int a) const;
  void OnDisable() override;

  // Starts at 3 so that it shows in results: Sum(4) gives 7, and Fill adds 3.
  int m_number = 3;
  List<int> m_numbers;
  List<PlainSample> m_plains;
  Ref<SampleRecord> m_record;
  Live<PatchSample> m_friend;
};

// Adds nothing of its own, so its operations are the inherited ones.
class PatchSampleBelow : public PatchSample {};
