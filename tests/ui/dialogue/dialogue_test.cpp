/*
 * Plays dialogues in a running lobby and checks what the player sees, hears and gets called back
 * with. Start hands a sequence to DialogMgr, which opens a DialogCanvas; the tests then tap, press
 * keys or skip until the canvas is gone and the callback has raised the count of ends. Some tests
 * pass single lines straight to the canvas, which still needs a started dialogue. The music list,
 * the log and the table rows are shared with the game, so the tests compare them afterwards or
 * change them on purpose.
 */
#include "account/account_data.h"
#include "battle/logic/battle_logic_static.h"
#include "boot/audio/audio_manager.h"
#include "dispatch/routes.h"
#include "engine/canvas.h"
#include "engine/material.h"
#include "engine/sprite.h"
#include "foundation/debug_output.h"
#include "foundation/game_context.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/login.h"
#include "playing.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

using Speaker = DialogStaticData::eCurDialogRole;
using Music = List<std::string>;

constexpr Color kWhite{1, 1, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1};
// The first sequence stops at a choice; the other two run to their end on taps alone.
constexpr uint32_t kWithChoice = 1, kWithMusic = 5051, kWithoutMusic = 5052;
constexpr const char *kLobby = "Audio/BGM/BGM_Lobby", *kQuiet = "Audio/BGM/BGM_Login";

// A row of a table, to be changed for one test.
template <class Row>
Row& Changed(const RowRef<Row>& row) {
  // Casting const away makes the write land in the row that the loaded table hands out, so the
  // next Show reads it. A changed copy would have no effect.
  return const_cast<Row&>(*row);
}

// Fixture that enters the lobby first, so the music list starts with the lobby's entry alone.
struct DialogueTest : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  DialogMgr& player() { return *DialogMgr::Instance(); }
  // Needs an open dialogue, because it goes through rootCanvas without asking whether there is
  // one.
  DialogCanvas& screen() { return *player().rootCanvas.operator->(); }
  DialogStaticDataSingleton& story() { return *DialogStaticDataSingleton::Instance(); }
  DialogEffectStaticDataSingleton& effects() { return *DialogEffectStaticDataSingleton::Instance(); }
  Music& music() { return BGMManager::Instance()->m_listBGMName; }
  std::string said() { return screen().m_TextContent->m_Text->text(); }

  // The callback counts in the fixture, so a second call for the same dialogue shows up as 2.
  void Start(uint32_t sequence, bool replay = false) {
    player().Show(
        sequence, [this] { ++ends; }, replay);
  }
  // Until the dialogue ends or offers a choice.
  void TapOn() {
    // A tap can close the canvas, so rootCanvas is asked again before each one. The limit of 200
    // turns a dialogue that doesn't end into a failed expectation instead of a hang.
    for (int taps = 0; taps < 200 && player().rootCanvas && !player().m_CurChoiceData; ++taps) {
      screen().OnDialogClick();
      Frame();
    }
  }

  int ends = 0;
};

TEST_F(DialogueTest, EveryDialoguePlaysToItsEndThroughEveryChoice) {
  // Walks the tree of choices. Each run starts the sequence afresh and gives the answers collected
  // so far; if another choice comes up, it runs again with 0 and then 1 appended, so {} leads to
  // {0} and {1}, and {0} to {0, 0} and {0, 1}. The lambda gets itself as an argument to recurse,
  // and returns void because ASSERT_LT requires it.
  auto play = [&](auto& self, uint32_t sequence, bool replay, List<int> answers) -> void {
    ends = 0;
    Start(sequence, replay);
    TapOn();
    for (int answer : answers) {
      screen().OnChoiceClick(answer);
      TapOn();
    }
    if (auto choice = player().m_CurChoiceData) {
      // Stops a story that leads back to an earlier choice from recursing without end.
      ASSERT_LT(answers.size(), 8u) << sequence;
      // Closes this run before the nested ones start over. The choice was copied out above because
      // it is still read afterwards.
      screen().Skip();
      answers.push_back(0);
      for (int answer : {0, 1}) {
        answers.back() = answer;
        // An answer without text has no button, so there is no path to follow.
        if (!choice->m_ListContent[size_t(answer)].empty()) self(self, sequence, replay, answers);
      }
    }
    EXPECT_EQ(ends, 1) << sequence;
    EXPECT_EQ(music(), Music{kLobby}) << sequence;
  };
  ASSERT_TRUE(DebugOutput::m_isShowLog);
  // Messages about missing files go on as warnings, so that they don't count against the empty
  // Complaints expected for each sequence.
  LogHandler before = ReplaceLogHandler([&](LogLevel level, std::string_view text, Object* context) {
    before(text.ends_with(") is null ") ? LogLevel::Warning : level, text, context);  // a file that is missing
  });
  const int order = LoadingCanvasMgr::Instance()->canvasOrder;
  for (const DialogSequenceData& sequence : story().m_mapSequenceStaticData)
    for (bool replay : {false, true}) {
      play(play, sequence.m_uiID, replay, {});
      EXPECT_EQ(Complaints(), "") << sequence.m_uiID;
    }
  EXPECT_EQ(LoadingCanvasMgr::Instance()->canvasOrder, order);
  // The handler refers to the local variable before, so it has to be taken out before the test
  // returns. A failed assertion inside play leaves just that lambda and still gets here.
  ReplaceLogHandler(before);
}

// Goes through one dialogue as a user would, with real clicks and keys instead of direct calls.
TEST_F(DialogueTest, IsPlayedWithPointerAndKeys) {
  Start(kWithChoice);
  // Long enough for the first letters and too short for the whole line, so the click below
  // completes the text instead of moving on.
  world.Run(0.2f);
  EXPECT_TRUE(said().starts_with("Even") && !screen().IsComplete()) << said();
  EXPECT_FALSE(screen().m_goNameContainer->IsActive());
  Click(*screen().m_goBottomContainer);
  EXPECT_EQ(said(), "Evening at the Lantern Gate. Somebody is late.");
  TakePictures("dialogue_narrator");
  for (const char* picture : {"dialogue_long", "dialogue_item", "dialogue_player"}) {
    Press(Key::Enter);
    // Six seconds let the line finish, so the next Enter moves on rather than completing it.
    world.Run(6);
    TakePictures(picture);
  }
  EXPECT_EQ(screen().m_TextName->text(), AccountData::Instance()->RoleInfo->name);

  Press(Key::Space);
  Press(Key::Space);  // one too many chooses nothing
  Click(*screen().m_goBottomContainer);
  ASSERT_TRUE(screen().m_goChoiceContainer->IsActive());
  // These keys move among the answers, and the Enter that follows takes the one they reach.
  for (Key key : {Key::Tab, Key::Down}) Press(key);
  TakePictures("dialogue_choice");
  Press(Key::Enter);
  EXPECT_EQ(screen().m_TextName->text(), "Torben");
  world.Run(3);
  TakePictures("dialogue_snow");
  EXPECT_EQ(ends, 0);
  Press(Key::Enter);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(Visible<DialogCanvas>());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(DialogueTest, TheEndCallbackComesAfterTheScreenAndMayStartTheNextDialogue) {
  Start(kWithoutMusic);  // the next Show replaces its callback
  player().Show(
      kWithChoice,
      [this] {
        // The canvas has to be gone when the callback runs, or the dialogue started here would
        // meet the old one.
        EXPECT_FALSE(player().rootCanvas);
        Start(kWithMusic);
      },
      false);
  TapOn();
  screen().Skip();
  Frame();
  // The replaced callback and the one that started the next dialogue don't count, so ends is still
  // 0.
  EXPECT_EQ(ends, 0);
  // The closing of the first dialogue must not clear the canvas that the second has just
  // registered.
  EXPECT_EQ(GameContext::Current().DialogueCanvas(), screen().Get<Canvas>());
  TapOn();
  // Destroying once more after the end must not call back again.
  player().DestroyCanvas();
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(GameContext::Current().DialogueCanvas());
}

TEST_F(DialogueTest, WhatCanNotBePlayedClosesAndCallsBackOnce) {
  auto& sequence = Changed(story().GetStaticData_Seqence(kWithMusic));
  // Taps do nothing if the canvas is already gone. The extra DestroyCanvas would reveal a second
  // callback, and the exchange sets the count back for the next case.
  auto expect_end = [&](const std::string& complaint) {
    TapOn();
    EXPECT_FALSE(Visible<DialogCanvas>());
    player().DestroyCanvas();
    EXPECT_EQ(std::exchange(ends, 0), 1);
    EXPECT_EQ(Complaints(), complaint.empty() ? "" : "error DialogMgr " + complaint + "\n");
  };
  Start(77);
  expect_end("Show null == m_CurDialogSeqData : 77");
  // From here on the cases change the same row one after another, so each builds on what the last
  // one left.
  sequence.dsdList = {"nothing", "505102"};
  Start(kWithMusic);
  expect_end("PlayInOrder null == data");
  // A sequence without lines ends quietly.
  sequence.dsdList = {};
  Start(kWithMusic);
  expect_end("");
  // With no lines left and no end marked, the player looks for a choice and finds none.
  sequence.isEnd = false;
  Start(kWithMusic);
  expect_end("Finish null == m_CurChoiceData");
  // Even when the screen can't be loaded, the caller gets its callback.
  player().rootCanvas = OwnedScreen<DialogCanvas>("Missing");
  Start(kWithChoice);
  expect_end("LoadCanvas null == go");
}

TEST_F(DialogueTest, TakesAwayOnlyTheMusicThatItBrought) {
  // Stands for music that something else put on top; a dialogue without music has to leave it
  // there.
  music().push_back("an event's");
  Start(kWithoutMusic);
  screen().Skip();
  EXPECT_EQ(music().size(), 2u);
  music().pop_back();

  Start(kWithMusic);
  screen().ShowBGMEffect("Quiet");
  // There is one entry above the lobby's, although the sequence and this call both ask for music.
  EXPECT_EQ(music(), (Music{kLobby, kQuiet}));
  screen().Skip();
  world.Run(3);
  EXPECT_EQ(AudioManager::Instance()->m_backSound->AudioName, kLobby);

  Start(kWithMusic);
  // The base music changes while the dialogue plays. Ending it must keep the new base and not
  // bring back the lobby's.
  BGMManager::Instance()->PlayNewBaseBGM(kQuiet);
  screen().Skip();
  EXPECT_EQ(music(), Music{kQuiet});
}

TEST_F(DialogueTest, InABattleItHidesTheInterfaceAndLeavesItsMusic) {
  Object* battle = Object::Make("battle");
  CanvasGroup* interface = battle->Add<CanvasGroup>();
  // With this component there, the dialogue takes itself to be in a battle and fades the group
  // given here.
  battle->Add<BattleLogicStatic>()->m_BattleCanvasUpCG = interface;
  Start(kWithMusic);
  EXPECT_EQ(interface->m_alpha, 0);
  // A login after a lost line, which finds the battle over.
  FindRoute(Protocol::PID_LOGINRES, Queue::Global)->Deliver(New<Protocol::LoginRes>());
  // The login ended the dialogue in full: the callback ran and the interface is back. Unlike in
  // the lobby, the music stays.
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(interface->m_alpha, 1);
  EXPECT_EQ(music().back(), kQuiet);
}

TEST_F(DialogueTest, NoneOutlastsTheWayBackToTheLogin) {
  player().Show(
      kWithMusic,
      [this] {
        ends += 10;
        Start(kWithChoice);
      },
      false);
  ClientSocketMgr::Instance()->BackInit();
  EXPECT_FALSE(Visible<DialogCanvas>());
  // The first callback adds 10 and starts another dialogue. That one is closed too, but its own
  // callback isn't run, or the count would be 11.
  EXPECT_EQ(ends, 10);
  EXPECT_EQ(music(), Music{kLobby});
}

TEST_F(DialogueTest, WhoSpeaksIsLitAndTwoShareTheStage) {
  Start(kWithChoice);
  DialogRoleSlot &left = *screen().m_goRoleLeftContainer, &right = *screen().m_goRoleRightContainer;
  const float width = screen().object()->Size().x;
  DialogStaticData line{.m_strRolePlayer = "Player", .m_strRoleLeft = "Mira", .m_strRoleRight = "Nyx"};
  // Shows the line and returns one letter each for player, left and right: a space for hidden, W
  // for lit, g for grey and ? for any colour between. The quarter second lets the change of colour
  // finish.
  auto show = [&](Speaker speaker) {
    line.m_eCurDialogRole = speaker;
    screen().Show(line, false);
    world.Run(0.25f);
    std::string lit;
    for (DialogPicture* picture : {screen().m_ImgPlayer.get(), left.m_ImgRole.get(), right.m_ImgRole.get()})
      lit += !picture->object()->IsActive() ? ' '
             : picture->color() == kWhite   ? 'W'
             : picture->color() == kGrey    ? 'g'
                                            : '?';
    return lit;
  };
  EXPECT_EQ(show(Speaker::Player), "WWW");  // newcomers light up for the player
  EXPECT_EQ(show(Speaker::Player), "Wgg");
  EXPECT_EQ(show(Speaker::RoleRight), "ggW");
  EXPECT_EQ(show(Speaker::RoleLeft), "gWg");
  // The later sibling is drawn on top, so the speaker stands in front of the other role.
  EXPECT_GT(left.object()->SiblingIndex(), right.object()->SiblingIndex());
  // Two roles stand a quarter of the width from the middle: 480 to each side on a screen 1920
  // wide.
  EXPECT_EQ(left.object()->LocalPosition(), Vector3(-width / 4, 0, 0));
  EXPECT_EQ(right.object()->LocalPosition(), Vector3(width / 4, 0, 0));

  line.m_strRoleRight = line.m_strRolePlayer = "";
  line.m_strRoleLeft = "Torben";
  Changed(effects().GetRoleStaticData("Torben")).m_strFace = "Wick";
  Changed(effects().GetRoleStaticData("Torben")).m_strMat = "Gray";
  EXPECT_EQ(show(Speaker::RoleLeft), " W ");
  // A role that is alone moves to the middle.
  EXPECT_EQ(left.object()->LocalPosition(), Vector3());
  EXPECT_TRUE(left.m_ImgRoleFace->object()->IsActive() && left.m_ImgRole->material());
  EXPECT_EQ(left.m_ImgRoleFace->object()->AnchoredPosition(), Vector2(0, 306));

  line.m_strRoleLeft = "";
  EXPECT_EQ(show(Speaker::None), "   ");
  EXPECT_FALSE(screen().m_goBottomContainer->IsActive());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(DialogueTest, ThePlayerIsCalledByTheNameOfTheMoment) {
  Start(kWithChoice);
  // Two names in turn show that the name is read at each Show, and the doubled mark that all its
  // occurrences are replaced.
  for (std::string name : {"Ada", "Bo"}) {
    AccountData::Instance()->RoleInfo->name = name;
    screen().Show({.m_strRolePlayer = "Player",
                   .m_eCurDialogRole = Speaker::Player,
                   .m_strContent = "*PlayerName*? *PlayerName*!"},
                  false);
    EXPECT_EQ(screen().m_TextName->text(), name);
    EXPECT_EQ(said(), name + "? " + name + "!");
  }
}

TEST_F(DialogueTest, ABackgroundMovesUntilALineNamesOneAgain) {
  Start(kWithChoice);
  DialogScene& scene = *screen().m_ImgScene;
  Object& picture = *scene.object();
  screen().Show({.m_strBG = "Hill", .m_strBGShake = "Large"}, false);
  // Half of what the picture is wider than the screen: a picture of 2400 on 1920 would have 240.
  // The move runs from -room to room, so an edge doesn't come into view.
  const float room = (picture.Size().x - screen().object()->Size().x) / 2;
  EXPECT_GT(room, 0);
  EXPECT_NEAR(picture.LocalPosition().x, -room, 0.1);
  world.Run(0.1f);
  screen().Show({.m_strBG = "Snow"}, true);  // a replay has none for this line
  // The next line ends the shake, though the background keeps moving.
  EXPECT_NEAR(Length(screen().m_goImgContainer->LocalPosition()), 0, 0.01);
  world.Run(20);
  EXPECT_NEAR(picture.LocalPosition().x, room, 0.1);

  // A replay takes its background from m_strHandBookBG. Naming the same one twice must leave a
  // single child, and the picture starts black, then brightens in place.
  for (int i = 0; i < 2; ++i) screen().Show({.m_strHandBookBG = "Snow"}, true);
  EXPECT_EQ(scene.color(), (Color{0, 0, 0, 1}));
  world.Run(2.1f);
  EXPECT_EQ(scene.color(), kWhite);
  EXPECT_EQ(picture.LocalPosition(), Vector3());
  EXPECT_EQ(picture.ChildCount(), 1u);
}

TEST_F(DialogueTest, WhatALineLacksIsLoggedAndTheRestIsShown) {
  Start(kWithChoice);
  auto& gate = Changed(effects().GetBGStaticData("Gate"));
  gate.m_strRes = gate.m_strMat = gate.m_strEffect = "x";
  // Finishes the typing, so that the text kept for comparison is the whole line.
  screen().ForceComplete();
  const std::string before = said();
  screen().Show({.m_strBG = "Gate",
                 .m_strBGShake = "a",
                 .m_strRoleLeft = "Mira",
                 .m_strRoleRight = "Wick",
                 .m_ListRoleItemPrefab = {"Lamplight", "", ""},
                 .m_strContent = "Nobody says this",
                 .m_strBGM = "b",
                 .m_strVoice = "c",
                 .m_strEnv = "Sea",
                 .m_ListEffect = {"flash", "sound_d"}},
                false);
  // The whole log is compared, so this also fixes the order in which the parts of a line are
  // shown. Each failure is logged and the next part still gets its turn.
  EXPECT_EQ(Complaints(),
            "error DialogCanvas Shake null == data : a\n"
            "error DialogCanvas ShowBGImg null == sp : UI/Dialog/x.jpg\n"
            "error DialogCanvas InitImgByShaderType null == matPrefab : x\n"
            "error DialogCanvas ShowBGEffect null == goPrefab : VFX/Prefabs/Dialog/x.prefab\n"
            "error DialogCanvas ShowRoleRight null == dsd.\n"
            "error DrawingId : 0 DrawingIndex : 0\n"
            "error DialogCanvas ShowBottomContainer null == roleInfo : \n"
            "error DialogCanvas ShowBGMEffect null == data : b\n"
            "error DialogCanvas ShowSoundEffect null == data : c\n"
            "error DialogCanvas ShowSoundEffect null == data : sound_d\n");
  EXPECT_EQ(said(), before);
  EXPECT_TRUE(screen().m_goRoleLeftContainer->IsShown());
  EXPECT_EQ(screen().m_ListItemContainer[0]->ChildCount(), 1u);
  EXPECT_TRUE(AudioManager::Instance()->Get("Audio/Dialog/Sea")->IsPlaying());
  // The sound may not exist at all, which is as good as being silent.
  Live<Sound> wind = AudioManager::Instance()->Get("Audio/Dialog/Wind");
  EXPECT_FALSE(wind && wind->IsPlaying());
}

TEST_F(DialogueTest, AnEmptyAnswerHasNoButton) {
  Start(kWithChoice);
  screen().m_ListTextChoiceMax = {screen().m_TextName};
  screen().InitChoicePanel({.m_ListContent = {"灯灯", "abc"}});
  // The longest answer is measured in characters: the first has two in six bytes of UTF-8, while
  // "abc" has three.
  EXPECT_EQ(screen().m_TextName->text(), "abc");
  screen().InitChoicePanel({.m_ListContent = {"", "Go"}});
  // The second answer keeps its own button instead of moving up into the first.
  EXPECT_FALSE(screen().m_ListButtonChoice[0]->object()->IsActive());
  EXPECT_TRUE(screen().m_ListButtonChoice[1]->object()->IsActive());
}

}  // namespace
