// Requests about a hero title, which goes by its unique id.
#pragma once

#include <cstdint>

struct TitleRequests {
  static void WearTitleReq(int32_t uniqueId, uint32_t heroID);  // hero 0 takes it off
  static void PuritfTitleReq(int32_t uniqueId);                 // rerolls its values
  static void SaveTitleRes(int32_t uniqueId);                   // keeps the reroll
};
