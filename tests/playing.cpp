/*
 * Drives the whole program the way a player would: it steps the world, looks for controls, clicks
 * and types, and settles after each press. The waiting rests on StepUntil, which counts the game's
 * time and not the clock on the wall. The fixture loads the first scene; EnterLobby then goes
 * through sign-in, server choice and naming, and the other methods work on the screens that
 * follow. One log is shared by all of it, and taking from it decides what Complaints reports
 * later.
 */
#include "playing.h"

#include <iostream>
#include <set>

#include "account/account_data.h"
#include "engine/draw.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "engine/preferences.h"
#include "engine/scene.h"
#include "engine/scroll_view.h"
#include "engine/style.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "features/tutorial/tutorial_mgr.h"
#include "lobby/bill_board_panel.h"
#include "lobby/ui_lobby_event.h"
#include "login/create_player.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "net/client_socket_mgr.h"
#include "practice/state_check.h"
#include "ui/hint_mgr.h"

namespace {

constexpr float kPatience = 3;  // seconds for which a control is awaited

// The condition is tested before each step, so one that holds already costs no step, and once more
// after the last. A limit of 3 seconds means about 90 steps of 1/30.
bool StepUntil(const std::function<bool()>& condition, float seconds, void (*after_step)() = nullptr) {
  for (float time = 0; time < seconds; time += 1.0f / 30) {
    if (condition()) return true;
    World::Current().Step(1.0f / 30);
    if (after_step) after_step();
  }
  return condition();
}

// An inactive object hides its whole subtree. A match ends the descent, so a button that is found
// by its words isn't listed a second time through the label inside it.
void CollectCalled(Object& object, std::string_view what, List<Object*>& found) {
  if (!object.IsActive()) return;
  // The slashes in front make only whole names match: "row/claim" fits "list/row/claim" but not
  // "arrow/claim". The comparison with the bare name comes first and spares most objects the
  // building of a path.
  const bool has_path = what.ends_with(object.name()) && ("/" + object.Path()).ends_with("/" + std::string(what));
  if (has_path || WordsOf(object) == what) return found.push_back(&object);
  for (Object* child : object.children()) CollectCalled(*child, what, found);
}

List<Object*> ObjectsCalled(std::string_view what) {
  List<Object*> found;
  for (Object* root : World::Current().roots()) CollectCalled(*root, what, found);
  return found;
}

std::string ComplaintsIn(const std::string& log) {
  std::string complaints;
  for (const std::string& line : Split(log, "\n")) {
    if (line.find("消息：\tPID_") != std::string::npos) continue;  // every packet is traced at this level
    if (line.ends_with("Log:PID_BATTLE_END_NTF")) continue;
    if (line.ends_with("UploadComplete") || line.ends_with("Download Complete")) continue;
    // Only lines that begin with a level are kept, so the further lines of a longer message are
    // dropped.
    if (line.starts_with("warning ") || line.starts_with("error ") || line.starts_with("exception "))
      complaints += line + "\n";
  }
  return complaints;
}

void ScrollTo(const Object& object) {
  if (auto list = object.FindAbove<ScrollView>()) list->Reveal(object);
}

testing::AssertionResult OutOfReach(std::string_view what) {
  testing::AssertionResult failure = testing::AssertionFailure() << "can't press " << what << "; within reach:";
  for (const Target& target : Reachable()) {
    const List<std::string> labels = ShownTexts(target.object.get());
    failure << " | " << target.object->name() << (labels.empty() ? "" : " \"" + labels[0] + "\"");
  }
  return failure;
}

}  // namespace

Playing::Playing() {
  // This comes before the first scene is loaded, so that nothing in that scene runs without the
  // practice servers.
  UsePracticeServers(world);
  world.Get<Scenes>().Load("First");
}

Playing::~Playing() {
  for (const std::string& line : Split(log.All(), "\n")) {
    const bool is_from_a_script = line.starts_with("exception ") && line.find(".lua:") != std::string::npos &&
                                  line.find("practice server") != std::string::npos;
    if (is_from_a_script || line.starts_with("warning practice server")) ADD_FAILURE() << line;
  }
  if (!HasFailure()) return;
  // The empty text is there from the start, so that an empty line is never printed.
  std::set<std::string> told{""};  // what fails in each frame is told once
  for (const std::string& line : Split(ComplaintsIn(log.All()), "\n"))
    if (told.insert(line).second) std::cout << "logged: " << line << "\n";
}

bool Playing::Reach(const std::function<bool()>& condition, float seconds) {
  // They are asked for before the login's scene, and looking for them takes a while.
  return StepUntil(condition, seconds, AccountData::IsNull() ? ScriptedPlayer::AgreeToTerms : nullptr);
}

bool Playing::SignIn(const char* password, const char* account) {
  bool reached = Reach([this] {
    ScriptedPlayer::ConfirmBox();  // the download
    ScriptedPlayer::CloseNews();
    return Visible<Login_LoginTypeSelect>() != nullptr;
  });
  if (!reached) return false;
  // Tutorials are skipped only for "new", and only while with_tutorials is false. The string_view
  // makes this a comparison of characters; two plain pointers would be compared as addresses.
  TutorialMgr::Instance()->skipTutorial = !with_tutorials && account == std::string_view("new");
  ScriptedPlayer::SignIn(account, password);
  return true;
}

bool Playing::EnterServer() {
  if (!ReachVisible<Login_ServerSelectMain>()) return false;
  ScriptedPlayer::EnterServer();
  return true;
}

testing::AssertionResult Playing::EnterLobby(const char* account) {
  // Runs at every step until the lobby is there. The promotions are set again each time once the
  // account data exists, and the name is confirmed once, because the field reads "Robin" from then
  // on.
  const auto is_there = [this] {
    if (!AccountData::IsNull()) Player().IsAdvShow = !with_promotions;
    if (auto naming = Visible<UILogic_CreatePlayer>(); naming && naming->m_PlayerName->text() != "Robin") {
      naming->m_PlayerName->SetText("Robin");
      naming->OnCreatePlayerClick();
    }
    return !UI_LobbyEvent::IsNull();
  };
  // The three stages run in this order and the first that fails ends the login; what the log holds
  // by then becomes the message.
  if (!SignIn("practice", account) || !EnterServer() || !Reach(is_there))
    return testing::AssertionFailure() << log.Take();
  world.Run(2);
  if (auto* board = Visible<BillBoardCanvas>()) {
    board->Hide();
    world.Run(1);
  }
  log.Take();
  return testing::AssertionSuccess();
}

testing::AssertionResult Playing::LogInAgain(const char* account) {
  ClientSocketMgr::Instance()->BackInit();
  return EnterLobby(account);
}

void Playing::SkipLessons() {
  // The key begins with the role's id, as in "17ScrollTutorialVedioFlag" for role 17, so a role
  // must be logged in before this is called.
  for (const char* flag : {"ScrollTutorialVedioFlag", "PackageTutorialVedioFlag"})
    Preferences().SetInt(std::to_string(Player().RoleInfo->roleId) + flag, 1);
}

bool Playing::Settle() {
  int quiet_steps = 0;
  // More than 15 quiet steps in a row are needed, so 16 steps of 1/30 second; a single busy one
  // sets the count back to 0.
  return StepUntil([&] { return (quiet_steps = IsQuiet(servers) ? quiet_steps + 1 : 0) > 15; }, 10);
}

std::string Playing::Command(const std::string& line) {
  const std::string reply = servers.Type(line);
  Settle();
  return reply;
}

Object* Playing::Pressable(std::string_view what, size_t nth) {
  // Only objects that can be pressed use up nth: if the first of three is covered, nth 0 means the
  // second.
  for (Object* object : ObjectsCalled(what))
    if (PointToPress(*object) && nth-- == 0) return object;
  return nullptr;
}

testing::AssertionResult Playing::Push(std::string_view what, size_t nth) {
  Frame();  // a screen that has just opened finds its places
  const auto appears = [&] {
    if (Pressable(what, nth)) return true;
    // Here nth counts every object of that name, because one that is scrolled out of view can't be
    // pressed yet and Pressable wouldn't return it.
    if (const List<Object*> called = ObjectsCalled(what); nth < called.size()) ScrollTo(*called[nth]);
    return false;
  };
  if (!StepUntil(appears, kPatience)) return OutOfReach(what);
  // No step lies between the successful test and this second search, so it finds the same object
  // and isn't null.
  return Push(*Pressable(what, nth));
}

testing::AssertionResult Playing::Push(const Object& object) {
  // The object may vanish while the world steps. The path is therefore taken now for a failure's
  // message, and the object is held in a form that is tested before each use.
  const std::string path = object.Path();
  const Live<const Object> target = &object;
  std::optional<Vector2> point;
  const auto stands_still = [&] {
    // Each look is compared with the one before. The first has nothing to compare with, so at
    // least one step passes before a control counts as standing still.
    const std::optional<Vector2> before = std::exchange(point, target ? PointToPress(*target) : std::nullopt);
    if (target && !point) ScrollTo(*target);
    return point && point == before;
  };
  StepUntil(stands_still, kPatience);  // a control that never stops is pressed while it moves
  if (!point) return OutOfReach(path);
  Click(*point);
  Settle();
  return testing::AssertionSuccess();
}

testing::AssertionResult Playing::TypeInto(std::string_view what, std::string_view text) {
  if (testing::AssertionResult pushed = Push(what); !pushed) return pushed;
  // The field is found through the focus that the press has set, so `what` may also name something
  // that merely leads to the field.
  TextField* field = Focus::Selected() ? Focus::Selected()->Get<TextField>().get() : nullptr;
  if (!field) return testing::AssertionFailure() << what << " is no text field";
  field->SetText("");
  Type(text);
  return testing::AssertionSuccess();
}

testing::AssertionResult Playing::Sees(std::string_view words) {
  std::string all;
  for (const std::string& text : ShownTexts()) {
    if (text.find(words) != std::string::npos) return testing::AssertionSuccess() << "it shows: " << text;
    all += " | " + text;
  }
  return testing::AssertionFailure() << "these show instead:" << all;
}

testing::AssertionResult Playing::MatchesFreshLogin() {
  // Whatever is still under way between the two would show up as a difference.
  if (!Settle()) return testing::AssertionFailure() << "client and server don't come to rest";
  std::string lines;
  for (const std::string& difference : DifferencesFromFreshLogin(servers)) lines += "\n" + difference;
  return lines.empty() ? testing::AssertionSuccess() : testing::AssertionFailure() << lines;
}

std::string Playing::BoxText() {
  auto* box = Visible<MessageBoxUnit>();
  // An empty text means either that no box shows or that the box has no words.
  return box ? box->m_TextContent->text() : "";
}

std::string Playing::HintText() {
  auto* hint = Visible<CanvasHint>();
  return hint ? hint->m_Text->text() : "";
}

std::string Playing::Complaints() { return ComplaintsIn(log.Take()); }

void Playing::TakePictures(const std::string& name) {
  const char* folder = std::getenv("PICTURES");
  if (!folder) return;
  const int width = Screen::Width(), height = Screen::Height();
  auto show = [this](int width, int height, float text_factor) {
    Screen::SetSize(width, height);
    Style::SetTextFactor(text_factor);
    // Steps of zero seconds let the screen follow the new size while the game's time stands still.
    for (int i = 0; i < 3; ++i) world.Step(0);
  };
  for (auto [across, down, text_factor] :
       {std::tuple{1280, 720, 1.0f}, {1920, 1080, 1}, {1024, 768, 1}, {800, 600, 1}, {1280, 720, 1.5f}}) {
    show(across, down, text_factor);
    // The width 1280 occurs twice; the ending keeps "shop_1280.png" from being overwritten by
    // "shop_1280_large.png".
    SavePicture(Format("{0}/{1}_{2}{3}.png", folder, name, across, text_factor > 1 ? "_large" : ""));
  }
  show(width, height, 1);
}
