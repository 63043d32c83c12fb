/*
 * Looks up the rows of the running events and puts a row of zeros in place of a missing one, so
 * callers needn't test for null.
 */
#include "lobby/currency/running_events.h"

#include "features/pve/multiple_team/multiple_team_model.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"

namespace {

template <class Row>
const Row& RowOrZeros(RowRef<Row> row) {
  // Static, because callers receive a reference to it that must outlive this call.
  static const Row zeros;
  return row ? *row : zeros;
}

}  // namespace

const MultipleTeamInfo& RunningTeamEvent() { return RowOrZeros(TeamEvent().GetCurrentTeamInfo()); }

const ChallengeInfoStaticData& RunningChallenge() {
  const auto challenges = ChallengeBattleMgr::Instance();
  return RowOrZeros(challenges ? challenges->CurInfoData() : nullptr);
}
