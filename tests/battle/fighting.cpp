/*
 * Drives the program through a battle against the referee, the server's side of the fight. Fight
 * starts a battle by a typed command and waits for it to come to rest; Play then alternates
 * between resting, checking and letting the player decide. Each check compares the client's view
 * of the battle with the referee's as text. Failures are returned with the logged complaints
 * instead of being thrown.
 */
#include "battle/fighting.h"

#include "engine/format.h"
#include "engine/text.h"
#include "features/tutorial/tutorial_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/packet.h"

namespace {

// Picks the watchdog's lines out of the log and puts a line break before each, so that the result
// can be appended to a message and is empty when nothing hung.
std::string HangsIn(const LogCatcher& log) {
  std::string hangs;
  for (const std::string& line : Split(log.All(), "\n"))
    if (line.find("stands still") != line.npos) hangs += "\n" + line;
  return hangs;
}

}  // namespace

testing::AssertionResult Fighting::Fight(const std::string& command) {
  if (UI_LobbyEvent::IsNull() && BattleLogicStatic::IsNull())
    if (testing::AssertionResult entered = EnterLobby(); !entered) return entered;
  // The handle goes empty when the former battle is destroyed. Waiting for that as well as for a
  // new instance keeps the old battle from being taken for the new one.
  const Live<BattleLogicStatic> last = BattleLogicStatic::Instance();
  TutorialMgr::Instance()->skipTutorial = !with_tutorials;  // some levels give a lesson
  const std::string reply = servers.Type(command);
  if (!Reach([&last] { return !last && !BattleLogicStatic::IsNull(); }))
    return testing::AssertionFailure() << "no battle: " << reply << "\n" << Complaints();
  return Rest();
}

bool Fighting::HasEnded() { return HasBattleEnded(); }

testing::AssertionResult Fighting::Rest(float seconds) {
  const std::string trouble = player.Rest(seconds);
  return trouble.empty() ? testing::AssertionSuccess() : testing::AssertionFailure() << trouble << "\n" << Complaints();
}

void Fighting::Send(const std::string& message, const std::string& fields) {
  // The fields are pasted into a Lua call unchanged, so texts among them need their own quotes.
  servers.Do("send('" + message + "', {" + fields + "})");
}

testing::AssertionResult Fighting::MatchesReferee() {
  const std::string truth = servers.Type("truth"), shown = BattleAsShown();
  if (shown == truth) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "the referee has\n" << truth << "\nthe client\n" << shown;
}

testing::AssertionResult Fighting::Play(int decisions) {
  // The checks run once more than the decisions: the count is compared after the match with the
  // referee, so the last decision is checked too.
  for (int made = 0;; ++made) {
    if (testing::AssertionResult rests = Rest(); !rests) return rests;
    const std::string complaints = Complaints();
    if (!complaints.empty()) return testing::AssertionFailure() << "after " << made << " decisions:\n" << complaints;
    // The battle may already be gone after its end, hence the test for null before the count is
    // read.
    if (!BattleLogicStatic::IsNull() && Logic().m_uiForcedShowCount != 0 && !shows_may_hang)
      return testing::AssertionFailure() << "a show was ended by force after " << made << " decisions" << HangsIn(log);
    // This comes before the comparison, so a battle that has ended is no longer held against the
    // referee.
    if (HasEnded()) return testing::AssertionSuccess();
    if (testing::AssertionResult same = MatchesReferee(); !same) return same << "\nafter " << made << " decisions";
    if (made == decisions) return testing::AssertionSuccess();
    player.Act();
  }
}
