/*
 * Plays whole battles through the client and holds them against the server's figures. For each
 * seed, Play runs Fight, which enters a battle and moves until it ends, then Leave, which returns
 * to the lobby and compares the state there, then Watch, which replays the record. Each returns
 * its trouble as text for Play to note. m_outcome carries the end from Fight to Watch, so Watch
 * has to run before another battle is recorded. The sets of used skills, cards and presenters grow
 * over all battles, and Summary lists what they lack.
 */
#include "soak/battles.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/replay/battle_record_mgr.h"
#include "battle/tutorial/battle_tutorial.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "engine/random.h"
#include "engine/text.h"
#include "lobby/ui_lobby_event.h"
#include "practice/playback.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "practice/state_check.h"
#include "tables/heroes.h"
#include "tables/pets.h"
#include "tables/scrolls.h"
#include "tables/skills.h"

namespace {

constexpr int kMovesOfABattle = 1500;
// Average distances: a cut comes about once in 60 moves, a surrender about once in 400.
constexpr uint32_t kMovesPerCut = 60, kMovesPerSurrender = 400;
constexpr uint32_t kLongestPause = 120;  // frames between a move and such a whim
constexpr float kLongestWay = 60;        // seconds, into a battle or back to it

// Tests the condition before each step, so one that already holds costs no frame. Boxes are
// confirmed in every round, or a question on the screen could hold up the way until the time runs
// out.
bool Steps(BattlePlayer& player, const std::function<bool()>& until) {
  for (double start = World::Current().clock.unscaled_time; !until(); player.Step()) {
    if (World::Current().clock.unscaled_time > start + kLongestWay) return false;
    ScriptedPlayer::ConfirmBox();
  }
  return true;
}

// A lesson waits for the moves that its tips ask for. Without them it is played like any other battle.
void PassLesson() {
  const Live<BattleTutorial> lesson = BattleTutorial::Instance();
  if (!lesson) return;
  // With five states the last is 4, and Complete is called until curState gets there.
  const size_t last = BattleTutorial::Script(lesson->script).states.size() - 1;
  while (size_t(lesson->curState) < last) lesson->Complete();
}

// With all = {1, 2, 3} and used = {2} this gives "Skills never used: 1 3" and a line break; with
// nothing left over it gives "", so Summary shows no line at all.
std::string Unused(const char* what, const std::set<uint32_t>& all, const std::set<uint32_t>& used) {
  std::string text;
  for (uint32_t id : all)
    if (!used.contains(id)) text += " " + std::to_string(id);
  return text.empty() ? "" : Format("{0} never used:{1}\n", what, text);
}

std::set<uint32_t> SkillsOfPlayers() {
  std::set<uint32_t> skills;
  // A hero's skill counts only if it has a row and its type lies below PassiveSkill. Pets' skills
  // are taken whatever their type, except for the id 0.
  for (const HeroStaticData& hero : HeroStaticDataSingleton::Instance()->m_mapStaticData)
    for (uint32_t id : hero.heroSkillList)
      if (const auto row = SkillRow(id); row && row->m_eType < SkillStaticData::eType::PassiveSkill) skills.insert(id);
  for (const PetInfo& pet : PetInfoStaticDataSingleton::Instance()->m_mapStaticData)
    for (uint32_t id : pet.m_ListSkill)
      if (id != 0) skills.insert(id);
  return skills;
}

std::set<uint32_t> AllCards() {
  std::set<uint32_t> cards;
  for (const ScrollStaticData& card : ScrollStaticDataSingleton::Instance()->m_mapStaticData) cards.insert(card.m_uiID);
  return cards;
}

}  // namespace

void BattleRun::Play(uint32_t seed, int battles, int most_moves) {
  m_most_moves = most_moves;
  for (; battles > 0 && m_visitor.GoesOn(); --battles, ++seed) {
    // A growing count marks the seed as faulty, whether Play noted the trouble or an inspection on
    // the way found it.
    const int known = m_visitor.report().found();
    BattlePlayer player(m_visitor.server(), seed);
    m_outcome.clear();
    if (const std::string trouble = Fight(seed, player); !trouble.empty()) m_visitor.Note(trouble);
    // Leave runs even after a failed Fight, because the next battle has to start from the lobby.
    // Watch runs only once the lobby is reached.
    if (const std::string trouble = Leave(player); !trouble.empty()) {
      m_visitor.Note(trouble);
      m_visitor.Wander(0);  // without a choice of its own, this only leads back to the lobby
    } else if (const std::string difference = Watch(seed); !difference.empty()) {
      m_visitor.Note(difference);
    }
    for (eMsgProcessState show : player.forced) m_visitor.Note("ended by force: " + m_presenters[show]);
    m_shown.merge(player.shown);
    m_skills.merge(player.skills);
    m_cards.merge(player.cards);
    ++m_played;
    if (m_visitor.report().found() != known) m_faulty.push_back(seed);
  }
}

std::string BattleRun::Fight(uint32_t seed, BattlePlayer& player) {
  // The whims draw from their own generator and the game from SeedRandom, both started with the
  // seed, so that a faulty seed can be played again alone.
  std::mt19937 chance(seed);
  SeedRandom(seed);
  m_visitor.report().BeginStep(Format("battle of seed {0}", seed));
  if (std::string trouble = Enter(seed, player); !trouble.empty()) return trouble;
  bool has_given_up = false;  // after a surrender the client skips what it hasn't shown yet
  for (int moves = 1; moves <= kMovesOfABattle; ++moves, ++m_moves) {
    const std::string trouble = player.Rest();
    m_visitor.Inspect();
    if (HasBattleEnded() && !has_given_up) m_outcome = BattleOutcome();
    if (!trouble.empty() || HasBattleEnded()) return trouble;
    if (std::string difference = Difference(); !difference.empty()) return difference;
    // With a limit of 10 the player acts ten times, the eleventh round still checks the result of
    // the tenth move, and then the battle is left with an empty m_outcome, so Watch skips it.
    if (moves > m_most_moves) return "";
    m_visitor.report().BeginStep(Format("battle of seed {0}, move {1}", seed, moves));
    player.Act();
    const bool is_cut = chance() % kMovesPerCut == 0, gives_up = chance() % kMovesPerSurrender == 0;
    if (!is_cut && !gives_up) continue;
    for (uint32_t frames = chance() % kLongestPause; frames > 0; --frames) player.Step();
    // The battle may end during the pause. The next round then records the outcome, as nobody has
    // given up.
    if (HasBattleEnded()) continue;
    if (gives_up) BattleLogicStatic::Instance()->Surrender(false);
    has_given_up |= gives_up;
    if (is_cut) CutLine();
  }
  return "the battle never ends";
}

void BattleRun::CutLine() {
  ++m_cuts;
  m_visitor.report().AddToStep(" [line cut]");
  m_visitor.Excuse();
  m_visitor.server().Do("cut()");
}

std::string BattleRun::Enter(uint32_t seed, BattlePlayer& player) {
  const std::string reply = m_visitor.server().Type(Format("battle_by_chance {0}", seed));
  if (!Steps(player, [] { return !BattleLogicStatic::IsNull(); })) return "no battle begins: " + reply;
  player.Step();
  PassLesson();
  for (auto show = eMsgProcessState::BattleInitNtf; show <= eMsgProcessState::ChangeSkillNtf;
       show = eMsgProcessState(int(show) + 1))
    m_presenters[show] = PresenterOfShow(show);
  return "";
}

std::string BattleRun::Leave(BattlePlayer& player) {
  constexpr int kFramesPerPress = 15, kQuietFrames = 15;
  // Where the client has lost its battle, an end would bring awards of which it never hears.
  m_visitor.server().Do(R"(
    if account.battle and account.battle.is_attached then require('battle.session').decide('lose') end
    account.battle = nil)");
  int quiet = 0;
  const bool is_home = Steps(player, [&] {
    SkipBattleStory();
    if (!BattleLogicStatic::IsNull() && World::Current().clock.frame % kFramesPerPress == 0) Focus::UseTagged("Back");
    // One unquiet frame sets the count back to 0, so the lobby must stay quiet for 15 frames in a
    // row. A single quiet frame could lie between two results.
    quiet = !UI_LobbyEvent::IsNull() && IsQuiet(m_visitor.server()) ? quiet + 1 : 0;
    return quiet == kQuietFrames;
  });
  m_visitor.Inspect();
  if (!is_home) return "no way leads from the results to the lobby";
  std::string text;
  for (const std::string& difference : DifferencesFromFreshLogin(m_visitor.server())) text += "\n  " + difference;
  return text.empty() ? "" : "after the battle the state differs from a fresh login's" + text;
}

std::string BattleRun::Watch(uint32_t seed) {
  if (m_outcome.empty()) return "";
  m_visitor.report().BeginStep(Format("playback of seed {0}", seed));
  const std::string watched = PlayBack(BattleRecordMgr::Instance()->LatestRecord());
  m_visitor.Inspect();
  return watched == m_outcome ? "" : Format("the playback ends otherwise\n  was: {0}\n  is:  {1}", m_outcome, watched);
}

// Compares line by line and fills the shorter side with "nothing", so a line that only one side
// has is a difference too. Fight calls this after Rest, since during a move the client may still
// be showing what the referee has already settled.
std::string BattleRun::Difference() const {
  const List<std::string> truth = Split(m_visitor.server().Type("truth"), "\n"), shown = Split(BattleAsShown(), "\n");
  std::string text;
  for (size_t i = 0; i < std::max(truth.size(), shown.size()); ++i) {
    const std::string of_referee = i < truth.size() ? truth[i] : "nothing",
                      of_client = i < shown.size() ? shown[i] : "nothing";
    if (of_referee != of_client) text += Format("\n  referee: {0}\n  client:  {1}", of_referee, of_client);
  }
  return text.empty() ? "" : "the client doesn't show the referee's figures" + text;
}

std::string BattleRun::Summary() const {
  std::string text =
      Format("{0} battles with {1} moves and {2} cut lines.\nPresenters that never ran:", m_played, m_moves, m_cuts);
  for (const auto& [show, presenter] : m_presenters)
    if (!m_shown.contains(show)) text += " " + presenter;
  text += "\n" + Unused("Skills", SkillsOfPlayers(), m_skills) + Unused("Cards", AllCards(), m_cards);
  if (m_faulty.empty()) return text;
  text += "Seeds of battles with faults:";
  for (uint32_t seed : m_faulty) text += " " + std::to_string(seed);
  return text + "\n";
}
