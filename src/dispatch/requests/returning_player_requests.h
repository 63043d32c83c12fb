// The claims of a player who has returned, and of the one who recalled them.
#pragma once

#include <cstdint>
#include <string>

struct ReturningPlayerRequests {
  static void RebackSignAwardReq(int32_t day);
  static void RebackQuestionnaireReq(int32_t index);  // the number of answers given
  // These two show no wait.
  static void RebackAwardReq(std::string regressCode);
  static void RebackCountAwardReq(int32_t index);  // tiers count from 1
};
