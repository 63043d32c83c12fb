// Checks that a battle's record plays back to the same end:
//
//   const std::string outcome = BattleOutcome();   // once the end is being shown
//   ...                                            // back in the lobby
//   PlayBack(BattleRecordMgr::Instance()->LatestRecord()) == outcome
#pragma once

#include <string>

// The fighters with their places and hit points, and the result. Empty unless a battle's end has been reached.
std::string BattleOutcome();
// Plays the record from the lobby, stepping the world until the lobby is back. Returns its BattleOutcome, or a line
// that tells why there is none.
std::string PlayBack(const std::string& record, float most_seconds = 7200);
