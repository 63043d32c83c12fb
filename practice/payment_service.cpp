/*
 * Answers the game's payment calls from the store in the practice server's scripts. Call only
 * queues an answer; Run carries it out in an Input phase, asks the store and passes purchases to
 * the game's callbacks.
 */
#include "practice/payment_service.h"

#include "engine/log.h"
#include "engine/text.h"
#include "practice/server.h"

namespace {

// Calls an operation of the store in the server's scripts.
std::string AskStore(const std::string& operation, const std::string& argument = "") {
  // The argument becomes part of a Lua expression as it stands, so callers add the quotes where
  // the store wants a text.
  return World::Current().Get<PracticeServer>().Type("require('answers.recharge.payments')." + operation + "(" +
                                                     argument + ")");
}

}  // namespace

PracticePayment::PracticePayment() { ReplaceService(Outside::Payment, this); }
PracticePayment::~PracticePayment() { ReplaceService(Outside::Payment, nullptr); }

void PracticePayment::Call(const std::string& operation, const std::vector<std::string>& values) {
  OutsideService::Call(operation, values);
  const std::string value = values.empty() ? "" : values[0];
  // Captures copies, since the caller's strings may be gone when the answer runs.
  m_answers.push_back([=, this] {
    if (operation == "Init") Report(AskStore("open_orders"));
    if (operation == "Pay") {
      Report(AskStore("buy", value));
      m_told("Paid", value);
    }
    if (operation == "Close") AskStore("close", "'" + value + "'");
    if (operation == "AliPay" || operation == "WeChatPay") AskStore("pay_bill", "'" + value + "'");
  });
}

void PracticePayment::Report(const std::string& orders) {
  constexpr int32_t store = 2;
  for (const std::string& order : Split(orders, "\n"))
    if (const List<std::string> parts = Split(order, " "); parts.size() == 2) m_purchased(parts[0], parts[1], store);
}

void PracticePayment::Run(Phase phase) {
  if (phase != Phase::Input) return;
  // Empties the queue first: a call made by an answer waits for the next Run and can't disturb
  // this loop.
  for (const auto& answer : std::exchange(m_answers, {})) Guard("an answer of the practice payment", answer);
}
