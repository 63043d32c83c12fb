// Stands in for the store and the payment services while the practice servers are used: it accepts every payment at
// once, and no money moves. Like real ones it answers in a later frame. What was paid is kept by
// practice/answers/recharge/payments.lua.
#pragma once

#include "engine/world.h"
#include "services/outside_service.h"

class PracticePayment : public System, public OutsideService {
 public:
  PracticePayment();
  ~PracticePayment() override;

  bool IsAvailable() const override { return true; }
  void Call(const std::string& operation, const std::vector<std::string>& values) override;
  void Run(Phase phase) override;

 private:
  void Report(const std::string& orders);  // one a line: its signature and its record

  std::vector<std::function<void()>> m_answers;
};
