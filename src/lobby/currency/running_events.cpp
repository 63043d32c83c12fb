#include "lobby/currency/running_events.h"

#include "features/feature.h"

namespace {

template <class Row>
const Row& RowOrZeros(const Value& value) {
  static const Row zeros;
  RowRef<Row> row = Convert<RowRef<Row>>::From(value);
  return row ? *row : zeros;
}

}  // namespace

const MultipleTeamInfo& RunningTeamEvent() {
  return RowOrZeros<MultipleTeamInfo>(Feature("MultipleTeamModel").Get("m_CurrentTeamInfo"));
}

const ChallengeInfoStaticData& RunningChallenge() {
  return RowOrZeros<ChallengeInfoStaticData>(Feature("ChallengeBattleMgr").Call("CurInfoData"));
}
