#include "lobby/currency/running_events.h"

#include "features/feature.h"
#include "features/pve/multiple_team/multiple_team_model.h"

namespace {

template <class Row>
const Row& RowOrZeros(RowRef<Row> row) {
  static const Row zeros;
  return row ? *row : zeros;
}

}  // namespace

const MultipleTeamInfo& RunningTeamEvent() { return RowOrZeros(TeamEvent().m_CurrentTeamInfo); }

const ChallengeInfoStaticData& RunningChallenge() {
  return RowOrZeros(Convert<RowRef<ChallengeInfoStaticData>>::From(Feature("ChallengeBattleMgr").Call("CurInfoData")));
}
