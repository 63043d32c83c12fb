/*
 * Drives the program step by step with random choices and reports what goes wrong. The constructor
 * replaces the web page function, brings the program to its login screen and signs in; Wander then
 * repeats Step, which picks a choice, performs it and lets Settle wait, inspect and compare
 * states. Settle renews m_choices and m_is_home, on which the next step relies. Whatever disturbs
 * the link between a choice and its result calls ForgetOutcome on the explorer, and often LoseWay
 * on the display watch. GiveUp sets m_is_stuck, which ends the loops.
 */
#include "soak/visitor.h"

#include "engine/draw.h"
#include "engine/format.h"
#include "engine/input.h"
#include "engine/patch.h"
#include "engine/random.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/text.h"
#include "features/situation.h"
#include "features/tutorial/tutorial_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "login/announcements.h"
#include "login/login_mgr.h"
#include "login/server_select.h"
#include "net/client_socket_mgr.h"
#include "practice/battle_player.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "soak/whims.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"
#include "ui/web_page.h"

namespace {

constexpr float kFrame = 0.1f;  // seconds; long, since nobody watches
constexpr float kLongestBlock = 30, kLongestSignIn = 60, kLongestAnswer = 10, kExcuseLasts = 6;
constexpr int kStepsBetweenHomes = 150, kStepsBetweenComparisons = 5, kStepsWithDifference = 12, kMostStepsLost = 800;
constexpr int kStepsADay = 700, kMostRestarts = 20, kMostMoves = 100, kMostLooksAround = 30, kMostGreetings = 15;
constexpr size_t kMostFaults = 30;
constexpr size_t kLeastLobbyControls = 8;  // fewer are a tutorial's one button, or the rim around a box
constexpr uint32_t kOneDoubleTapIn = 12, kOneCrossingIn = 20, kOneFightIn = 12, kOneWhimIn = 150, kOneComparisonIn = 4;
constexpr int kTapsOfImpatience = 6;

constexpr const char* kWeakHeroes = "for _, hero in ipairs(account.heros) do hero.rankLv = 1 end";
// What the player's account has behind it. Each opens screens that the others lack.
const char* const kPasts[] = {"", "account.role.level = 17", "clear 308", "clear 355", "returning", kWeakHeroes};
// What other people do at night.
const char* const kNews[] = {"", "", "friend_match", "invite_match", "mail 5", "returning", "active 3"};

// The replacement function below has no object of its own, so it reaches the visitor's watch
// through this pointer. There is one for the whole process, so one Visitor may live at a time.
PressWatch* running_press_watch = nullptr;

bool OpenNoWebPage(std::string_view) {
  if (running_press_watch) running_press_watch->NoteAnswer();
  return true;
}
void* const open_web_page = reinterpret_cast<void*>(&OpenWebPage);

bool IsAtSignIn() {
  if (TutorialMgr::Instance() && TutorialMgr::Instance()->currentStep) return false;  // the opening lies over it
  return FirstVisible<LoginPanelEvent>() || FirstVisible<LoginAnnounceCanvas>();
}

bool IsOfLobby(const Choice& choice) {
  return choice.object && !UI_LobbyEvent::IsNull() && choice.object->IsBelow(UI_LobbyEvent::Instance()->mainRoot);
}

bool MentionsAny(std::string_view text, const List<std::string>& parts) {
  const std::string lower = LowerCase(text);
  return std::ranges::any_of(parts, [&](auto& part) { return lower.find(LowerCase(part)) != std::string::npos; });
}

// Compares the objects in their order. A control whose description alone has changed still counts
// as the same.
bool AreSame(const List<Choice>& a, const List<Choice>& b) {
  return std::ranges::equal(a, b, {}, &Choice::object, &Choice::object);
}

List<std::string> TaggedWords(PracticeServer& server) {
  List<std::string> words{std::string(kTypedTag)};
  const std::string names = server.Type("table.concat(map(cast.all(), function(player) return player.name end), '|')");
  for (const std::string& name : Split(Trim(names, "\" \n"), "|"))
    if (name.find('<') != name.npos) words.push_back(name);
  return words;
}

// The practice servers have to be in place before the world is asked for one. As a function this
// fits into the constructor's initialisers, where m_server is bound and the members after it
// already use it.
PracticeServer& StartServers(World& world) {
  UsePracticeServers(world);
  return world.Get<PracticeServer>();
}

}  // namespace

// Members are initialised in the order of their declaration in the header: the options before the
// generator and log that read them, the world before the server, and the server before the watches
// that ask it.
Visitor::Visitor(VisitOptions options)
    : m_options(std::move(options)),
      m_chance(m_options.seed),
      m_log(m_report, m_options.prints_log),
      m_server(StartServers(m_world)),
      m_state(m_server, m_report),
      m_inspector(TaggedWords(m_server)),
      m_screens(m_world.Get<ScreenWatch>()) {
  m_report.ignored = m_options.ignored;
  running_press_watch = &m_press_watch;
  ReplaceFunction(open_web_page, reinterpret_cast<void*>(&OpenNoWebPage));
  m_server.on_request = [this](const std::string& name, const Protocol::Message*) { OnRequest(name); };
  Screen::SetSize(1280, 720);
  m_world.Get<Scenes>().Load("First");

  // The start takes a varying number of frames. Filling them up makes the clocks, and so the run, depend on the seed
  // alone.
  constexpr uint64_t kFramesOfStart = 1500;
  // Ends at frame 1499, 2999 and so on, at the first of these that finds the login screen. If it
  // shows at frame 1700, the loop runs on to 2999. After frame 15000 it gives up with an error.
  while (m_world.clock.frame % kFramesOfStart != kFramesOfStart - 1 || !IsAtSignIn()) {
    if (m_world.clock.frame > 10 * kFramesOfStart) throw Error("the program doesn't reach the login screen");
    m_world.Step(kFrame / 4);
    ScriptedPlayer::AgreeToTerms();
    ScriptedPlayer::ConfirmBox();
  }
  m_log.Judge(true);  // the start has tests of its own
  // Seeded after the start, so that the numbers drawn from here on don't depend on how many the
  // start has used.
  SeedRandom(m_options.seed);
  // The seed picks the past, so a run can be repeated with it: seed 8 gives 8 % 6 = 2, which is
  // "clear 308". Accounts other than "player" get none.
  const std::string past = m_options.account == "player" ? kPasts[m_options.seed % std::size(kPasts)] : "";
  m_server.Type(past);
  m_report.BeginStep(Format("sign in as {0} {1}", m_options.account, past));
  SignIn();
  for (const std::string& script : m_options.scripts) m_server.Type(script);
  // Comes last, so that the first sign-in and the scripts meet no refusals or delays.
  Misbehave();
}

// Both hooks lead into this object and must be gone before its members are.
Visitor::~Visitor() {
  m_server.on_request = nullptr;
  RestoreFunction(open_web_page);
  running_press_watch = nullptr;
}

void Visitor::Misbehave() {
  const char* often = m_options.refusing ? "refuse=15, delay=15, cut=1, " : "";
  const char* slowly = m_options.slow ? "late=50, " : "";
  // With refusing alone this sends, for example, "misbehave{refuse=15, delay=15, cut=1, seed=42}".
  // With neither option nothing is sent and no random number is drawn.
  if (*often || *slowly) m_server.Do(Format("misbehave{{{0}{1}seed={2}}}", often, slowly, m_chance() % 10000));
}

void Visitor::OnRequest(const std::string& name) {
  if (name == "TimeReq") return;  // the heartbeat
  // SignIn clears this flag and waits for it, since the request proves that the login has really
  // gone out.
  m_has_logged_in = m_has_logged_in || name == "LoginReq";
  m_has_sent = true;
  m_press_watch.NoteAnswer();
  m_requests.insert(name);
  m_explorer.NoteRequest(name);
  m_report.AddToStep(" > " + name);
}

// Repeats its attempts until the login request has gone out and the login screens have closed. The
// loop's last part is AwaitQuiet, so each continue still lets the world run on.
void Visitor::SignIn() {
  m_has_logged_in = false;
  double start = m_world.clock.unscaled_time;
  // While m_last_home is 0, as at the first sign-in, it tries up to 30 random controls of the
  // server selection. Later sign-ins go straight on.
  int looks_around = m_last_home == 0 ? kMostLooksAround : 0;
  for (; !m_has_logged_in || IsAtSignIn(); AwaitQuiet()) {
    if (m_world.clock.unscaled_time > start + kLongestSignIn) return GiveUp("the sign-in leads nowhere");
    if (m_has_logged_in || FirstVisible<CanvasWaitingRes>()) continue;
    ScriptedPlayer::ConfirmBox();
    ScriptedPlayer::CloseNews();
    ScriptedPlayer::SignIn(m_options.account);
    const bool is_at_list = FirstVisible<Login_ServerSelectList>();
    // The list is tested first, so that choosing from it doesn't use up a look around. A look also
    // renews the start time, which keeps it from counting towards the 60 seconds.
    if (is_at_list || (FirstVisible<Login_ServerSelectMain>() && looks_around-- > 0)) {
      m_choices = ListChoices();
      if (!m_choices.empty()) Do(m_choices[m_chance() % m_choices.size()]);
      Inspect();
      start = m_world.clock.unscaled_time;
      continue;
    }
    ScriptedPlayer::EnterServer();
  }
}

bool Visitor::GoesOn() const { return !m_is_stuck && m_report.faults().size() < kMostFaults; }

// Settles first, since the screen may have changed since the last call. After the presses it goes
// on until it is in the lobby, so Wander(0) means going home and checking the state.
void Visitor::Wander(int presses) {
  if (GoesOn()) Settle();
  for (int press = 0; press < presses && GoesOn(); ++press) Step();
  while (!m_is_home && GoesOn()) {
    m_explorer.HeadHome();
    Step();
  }
  // Makes CheckState compare even if the last step sent no request.
  m_has_sent = true;
  if (GoesOn()) CheckState();
}

void Visitor::Step() {
  // An empty Age compares as less than any number, so without a difference the second test is
  // false. One that began in step 40 sends him home from step 53 on, when its age is 13.
  if (m_report.step() - m_last_home > kStepsBetweenHomes || m_state.Age() > kStepsWithDifference) m_explorer.HeadHome();
  if (InBattle() && (m_explorer.IsHeadingHome() || m_chance() % kOneFightIn == 0)) Fight();
  if (m_explorer.IsHeadingHome() && !m_is_home && m_explorer.StepsLost() > kMostStepsLost) {
    m_explorer.ForgetOutcome();
    StartOver(Format("no way leads back to the lobby, which was left after step {0}", m_last_home));
    return Settle();
  }

  if (m_is_home && m_report.step() - m_last_night > kStepsADay) return SkipDay();
  // Each draw moves the generator on, so one that is added, dropped or reordered changes all that
  // follows for the same seed.
  if (m_chance() % kOneWhimIn == 0) return HaveWhim();
  const bool has_way_back =
      std::ranges::any_of(m_choices, [](const Choice& choice) { return choice.option.goes_back; });
  if (m_display_watch.KnowsWay() && has_way_back && m_chance() % kOneComparisonIn == 0) {
    m_explorer.ForgetOutcome();
    m_server.Do("misbehave()");  // switches refusals off, which would lead elsewhere
    m_display_watch.Compare(m_chance());
    // Switches the misbehaviour on again after the comparison, with a newly drawn seed.
    return Misbehave();
  }

  List<Choice> choices = m_choices;
  if (m_is_home && !m_options.from.empty()) {
    std::erase_if(choices, [this](const Choice& choice) { return !MentionsAny(choice.description, m_options.from); });
    if (choices.empty()) return GiveUp("the lobby has no control that --from names");
  }
  // Options and choices keep the same order, so the index that Choose returns fits both. Ways back
  // are never off focus, or he could hardly leave a screen that the focus doesn't name.
  List<Option> options;
  for (const Choice& choice : choices) {
    options.push_back(choice.option);
    options.back().is_off_focus =
        !m_options.focus.empty() && !choice.option.goes_back && !MentionsAny(choice.description, m_options.focus);
  }
  const Choice choice = choices[m_explorer.Choose(options, m_is_home)];
  // Copied, because Settle replaces m_choices. A plain press after which the same objects are on
  // offer may have done nothing, and the press watch looks into it; after an impatient step the
  // effect may still be on its way.
  const List<Choice> before = m_choices;
  Do(choice);
  Settle();
  const bool is_plain_press = choice.gesture == Gesture::Press && choice.object && !InBattle();
  if (is_plain_press && !m_is_impatient && AreSame(before, m_choices) && m_press_watch.Examine(choice)) Settle();
}

// Renews what can be done only so often a day.
void Visitor::SkipDay() {
  const std::string news = kNews[m_chance() % std::size(kNews)];
  m_report.BeginStep("a day passes " + news);
  m_last_night = m_report.step();
  m_explorer.ForgetOutcome();
  m_server.Type("skip 1 day");
  m_server.Type(news);
  // The server has changed the state without a request from the program, so the next CheckState
  // must be told to compare.
  m_has_sent = true;
  Settle();
}

void Visitor::HaveWhim() {
  m_explorer.ForgetOutcome();
  m_display_watch.LoseWay();
  m_report.BeginStep("a whim");
  m_report.AddToStep(": " + FollowWhim(m_server, m_choices, m_chance));
  m_has_sent = true;
  Settle();
}

// The moves of a battle never repeat, so no way through one can be learned. One who knows the rules plays on.
void Visitor::Fight() {
  // A beginner fights only on the way home, and then makes no moves: the battle is decided as won
  // at once. Others make up to 100 moves, after which a battle that still runs is decided as lost.
  const bool is_beginner = TutorialMgr::Instance()->CheckInTutorial();  // whom the tutorials still lead
  if (is_beginner && !m_explorer.IsHeadingHome()) return;
  BattlePlayer player(m_server, m_chance());
  for (int moves = 0; moves < kMostMoves && !is_beginner && !player.Question().empty(); ++moves) {
    if (!player.Rest().empty() || HasBattleEnded()) break;
    Inspect();
    player.Act();
  }
  // A beginner is sent into the same battle until he has won it.
  m_server.Do(
      Format("if account.battle then require('battle.session').decide('{0}') end", is_beginner ? "win" : "lose"));
}

// For callers that need exactly one tap: unlike Do it adds no second tap, and it leaves the press
// and display watches alone.
void Visitor::Press(const Choice& choice) {
  m_report.BeginStep(choice.description);
  Tap(choice.point);
  Settle();
}

void Visitor::Do(const Choice& choice) {
  // The step has to begin before the gesture, since OnRequest adds the requests to the current
  // step. The press watch begins early for the same reason, so that it hears the answers.
  m_report.BeginStep(choice.description);
  m_is_impatient = m_options.slow && m_chance() % 2 == 0;
  m_press_watch.Begin();
  const std::string typed = Perform(choice, m_choices, m_chance);
  if (choice.gesture == Gesture::Type) m_report.AddToStep(" \"" + Abridged(typed, 20) + '"');
  if (choice.gesture != Gesture::Press) return m_display_watch.LoseWay();
  m_display_watch.NotePress(choice);
  if (m_chance() % kOneCrossingIn == 0) return CrossWithAnother(choice);
  if (m_chance() % kOneDoubleTapIn != 0) return;
  // Unlike m_is_impatient, this concerns the taps alone. Perform has already tapped once, so the
  // control gets two taps in all, or seven.
  const bool is_impatient = m_chance() % 2 == 0;
  m_report.AddToStep(is_impatient ? " again and again" : " twice");
  m_explorer.ForgetOutcome();
  m_display_watch.LoseWay();
  for (int taps = is_impatient ? kTapsOfImpatience : 1; taps > 0; --taps) Tap(choice.point);
}

// Before the first has been answered, or while its answer comes.
void Visitor::CrossWithAnother(const Choice& choice) {
  const Choice& other = m_choices[m_chance() % m_choices.size()];
  for (uint32_t frames = m_chance() % 6; frames > 0; --frames) m_world.Step(kFrame / 4);
  // The point is worked out after the frames have passed, since the control may have moved or gone
  // by then. The same control twice would be a double tap, so it is left out.
  const std::optional<Vector2> point = other.object ? PointToPress(*other.object) : std::nullopt;
  if (!point || other.object == choice.object) return;
  m_report.AddToStep(", and at once " + other.description);
  m_explorer.ForgetOutcome();
  m_display_watch.LoseWay();
  Tap(*point);
}

// Waits as a player would, until there is something to choose again, and checks what has come of the step.
void Visitor::Settle() {
  AwaitQuiet();
  AwaitChoices();
  if (m_is_impatient && !IsQuiet(m_server)) {  // what the step leads to may come with a later one
    m_explorer.ForgetOutcome();
    m_display_watch.LoseWay();
  }
  // A message box over the lobby may leave three of its controls within reach; that is less than
  // 8, so he isn't home.
  m_is_home = size_t(std::ranges::count_if(m_choices, IsOfLobby)) >= kLeastLobbyControls;
  if (m_is_home) {
    m_last_home = m_report.step();
    m_display_watch.BeginWay();
  }
  Inspect();
  if (!m_is_stuck) CheckState();
  PictureFaults();
}

// Wants three quiet frames in a row, and a busy one sets the count back to 0. At 0.1 seconds a
// frame it takes at least 0.3 seconds, and gives up after about 10, or after 1 when impatient.
void Visitor::AwaitQuiet() {
  constexpr int kQuietFrames = 3;
  constexpr float kImpatience = 1;
  const float longest = m_is_impatient ? kImpatience : kLongestAnswer;
  int quiet = 0;
  for (float waited = 0; quiet < kQuietFrames && waited < longest; waited += kFrame) {
    m_world.Step(kFrame);
    quiet = IsQuiet(m_server) ? quiet + 1 : 0;
  }
}

// What has changed may still be moving in, so it looks until it has seen the same twice.
void Visitor::AwaitChoices() {
  constexpr float kLongestMotion = 2, kTapsAfter = 5;
  for (double start = m_world.clock.unscaled_time; !m_is_stuck; AwaitQuiet()) {
    if (IsAtSignIn()) {
      m_report.AddToStep(", signs in again");
      // A fall back to the login screen is held against the last choice unless the server's
      // refusals or cuts explain it.
      HasServerMisbehaved() ? m_explorer.ForgetOutcome() : m_explorer.Avoid();
      SignIn();
      start = m_world.clock.unscaled_time;
      continue;
    }
    const bool is_covered = FirstVisible<CanvasWaitingRes>();
    // In the first round the old list is the one from before the step. If nothing has changed, one
    // look is therefore enough.
    const List<Choice> before = std::exchange(m_choices, ListChoices());
    const double waited = m_world.clock.unscaled_time - start;
    // The cover takes all presses unless a message box lies over it.
    const bool is_blocked = m_choices.empty() || (is_covered && !FirstVisible<MessageBoxUnit>());
    if (!is_blocked && (AreSame(before, m_choices) || waited > kLongestMotion)) return;
    if (!is_blocked) continue;
    Inspect();
    if (waited > kLongestBlock) {
      m_explorer.Avoid();
      StartOver(is_covered ? "the wait for an answer never ends" : "nothing has taken any input for 30 seconds");
      start = m_world.clock.unscaled_time;
    } else if (waited > kTapsAfter && !is_covered) {
      Tap({float(Screen::Width()) / 2, float(Screen::Height()) / 2});
    }
  }
}

bool Visitor::HasServerMisbehaved() {
  const double now = m_world.clock.unscaled_time;
  for (auto [count, remark] : {std::pair{"refusals", " [refused]"}, {"cuts", " [line cut]"}}) {
    const std::string value = m_server.Type(std::string("mischief.") + count);
    // The first value of a count is stored and compared with itself, so it only sets the mark. If
    // "2" later becomes "3", the step gets its remark and the next 6 seconds are excused. Both
    // counts are gone through even if the first has changed.
    if (std::exchange(m_mischief.try_emplace(count, value).first->second, value) == value) continue;
    m_report.AddToStep(remark);
    m_explorer.NoteRefusal();
    m_excused_until = now + kExcuseLasts;
  }
  return now <= m_excused_until;
}

void Visitor::Excuse() { m_excused_until = m_world.clock.unscaled_time + kExcuseLasts; }

void Visitor::Inspect() {
  // Asked before the log is judged, so that errors which follow from a refusal are excused.
  const bool is_excused = HasServerMisbehaved();
  m_log.Judge(is_excused);
  for (const std::string& flaw : m_inspector.Look()) m_report.Add(flaw, m_report.Steps(2));
  for (const std::string& screen : m_screens.TakeNewScreens()) SavePictureAs(screen);
}

void Visitor::CheckState() {
  if (UI_LobbyEvent::IsNull() || !IsQuiet(m_server)) return;
  // Comparing takes longer than a step, and the state seldom changes without a request.
  if (!m_has_sent && !m_state.Age() && m_report.step() % kStepsBetweenComparisons != 0) return;
  m_has_sent = false;
  m_state.Compare();
  if (!m_is_home || !m_state.Age()) return;
  // What time brings, such as a point of stamina, may reach one side a moment before the other.
  for (int i = 0; i < 30; ++i) m_world.Step(kFrame);
  AwaitQuiet();
  m_state.Compare();
  m_state.ReportDifferences();
  // Settle calls CheckState again. This comes to an end because the reported differences no longer
  // have an age.
  Settle();
}

// Signs out and in again, to see the rest of the game in spite of a dead end.
void Visitor::StartOver(std::string fault) {
  fault += ": " + m_report.LastStep();
  if (++m_restarts > kMostRestarts) return GiveUp(std::move(fault));
  m_log.Judge(HasServerMisbehaved());
  m_report.Add(std::move(fault));
  PictureFaults();
  m_report.BeginStep("start over");
  SignOut();
  m_explorer.StopHeadingHome();
  m_last_home = m_report.step();
}

void Visitor::SignOut() {
  m_display_watch.LoseWay();
  m_server.Do("account.battle = nil");
  WaitingResMgr::Instance()->Hide();
  ClientSocketMgr::Instance()->BackInit();
  Excuse();
}

bool Visitor::SignInAnew() {
  m_report.BeginStep("signs out");
  SignOut();
  m_explorer.ForgetOutcome();
  Settle();
  // What greets him is only closed, since all that he claimed or bought there would change the screens behind it.
  for (int closed = 0; !m_is_home && closed < kMostGreetings && GoesOn(); ++closed) {
    const auto back = std::ranges::find_if(m_choices, [](const Choice& choice) { return choice.option.goes_back; });
    if (back == m_choices.end()) break;
    // Press gets a copy, since Settle replaces the list that the iterator points into.
    Press(Choice(*back));
  }
  Wander(0);
  return m_is_home;
}

void Visitor::Note(std::string fault) {
  m_report.Add(std::move(fault));
  PictureFaults();
}

// Counts on from the last picture, so each fault gets one, and the third is "fault_3".
void Visitor::PictureFaults() {
  while (m_faults_pictured < m_report.faults().size()) SavePictureAs(Format("fault_{0}", ++m_faults_pictured));
}

void Visitor::GiveUp(std::string fault) {
  m_is_stuck = true;
  m_log.Judge(HasServerMisbehaved());
  m_report.Add(std::move(fault));
  PictureFaults();
}

void Visitor::SavePictureAs(const std::string& name) const {
  if (!m_options.pictures.empty()) SavePicture(m_options.pictures + "/" + name + ".png");
}

std::string Visitor::Summary() const {
  const List<std::string> unseen = m_screens.ScreensNeverSeen();
  // The unseen screens are drawn from this same list, so the subtraction below can't go under
  // zero: 120 in all with 15 unseen make 105.
  const size_t all = ScreenWatch::AllScreens().size();
  std::string text = Format(
      "{0} steps in {1:F0} minutes of game time: {2} of {3} kinds of control, {4} kinds of "
      "request, {5} of {6} screens.\nNever seen:",
      m_report.step(), m_world.clock.unscaled_time / 60, m_explorer.KindsTried(), m_explorer.KindsSeen(),
      m_requests.size(), all - unseen.size(), all);
  for (const std::string& name : unseen) text += " " + name;
  return text + "\n" + m_display_watch.Summary();
}
