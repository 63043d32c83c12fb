// Requests about a hero title, which goes by its unique id.
#pragma once

#include <cstdint>

struct TitleRequests {
  static void WearTitleReq(uint32_t titleId, uint32_t heroID);  // hero 0 takes it off
  static void PuritfTitleReq(uint32_t titleId);                 // rerolls its values
  static void SaveTitleRes(uint32_t titleId);                   // keeps the reroll
};
