/*
 * Plays journeys by pressing named controls and passes the first failure straight back, so a test
 * stops where the journey broke and not at a later symptom.
 */
#include "features/pve/adventuring.h"

#include "features/team_select/team_select_mgr.h"

testing::AssertionResult Adventuring::Go(std::initializer_list<std::string_view> presses) {
  if (auto entered = EnterLobby(); !entered) return entered;
  return Then(presses);
}

testing::AssertionResult Adventuring::Then(std::initializer_list<std::string_view> presses) {
  for (std::string_view what : presses)
    if (auto pushed = Push(what); !pushed) return pushed;
  return testing::AssertionSuccess();
}

testing::AssertionResult Adventuring::Battle(const std::string& outcome) {
  // A fight that is joined without team selection has no such button, so its absence is no
  // failure.
  if (Pressable("m_BtnEnterBattle")) Click(*Pressable("m_BtnEnterBattle"));
  if (!Reach([] { return !BattleLogicStatic::IsNull(); }))
    return testing::AssertionFailure() << "no battle: " << BoxText() << HintText() << "\n" << Complaints();
  if (auto rested = Rest(); !rested) return rested;
  if (auto ended = End(outcome); !ended) return ended;
  return Leave();
}

testing::AssertionResult Adventuring::Confirm() { return Push("m_GoConfirm"); }

testing::AssertionResult Adventuring::AllIsWell() {
  if (auto matches = MatchesFreshLogin(); !matches) return matches;
  // Read after the comparison, so that what is logged during it counts too.
  const std::string complaints = Complaints();
  return complaints.empty() ? testing::AssertionSuccess() : testing::AssertionFailure() << complaints;
}
