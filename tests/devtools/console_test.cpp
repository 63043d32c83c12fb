// The developers' console, from the taps that reveal its button to what its commands change.
#include "account/account_data.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/replay/battle_record_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "boot/start_up.h"
#include "devtools/battle_test_hooks.h"
#include "devtools/gm_battle_record_canvas.h"
#include "devtools/gm_code_mgr.h"
#include "devtools/gm_item_panel.h"
#include "devtools/gm_mgr.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/time_controller.h"
#include "lobby/ui_lobby_event.h"
#include "net/client_socket_mgr.h"
#include "player_state.h"
#include "playing.h"
#include "tables/gm_codes.h"
#include "tables/items.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Signs in, taps the button into view and works the console as a developer would. Commands without
// parameters are pressed by their label with Push, those with parameters go through Send. Listen
// and Heard show what arrives at the server, so a test can tell a command that wasn't sent from
// one that was refused.
struct Console : Playing {
  static GMCodeMgr& Manager() { return *GMCodeMgr::Instance(); }
  static bool HasButton() { return Manager().gmBtnObj->IsActive(); }
  // Taps the hidden area of the lobby, with a pause after each tap, the last one included. The
  // lobby must be open.
  void Tap(int times, float pause = 0.5f) {
    const Object& area = *UI_LobbyEvent::Instance()->object()->FirstBelow<GMCheckArea>()->object();
    for (; times > 0; --times) {
      Click(area);
      world.Run(pause);
    }
  }
  testing::AssertionResult Open() {
    // The button appears for the account "developer" only after six taps, so a failure to enter is
    // returned before any tapping.
    if (testing::AssertionResult entered = EnterLobby("developer"); !entered) return entered;
    Tap(6);
    return Push("gmBtnObj");
  }
  // A row of the commands with parameters, by its label.
  testing::AssertionResult Send(const std::string& note, const List<const char*>& typed) {
    // Fills the fields from the first on and leaves those beyond the given texts as they are.
    // There must not be more texts than the row has fields.
    for (auto& unit : Manager().rootCanvas->m_GMCodeUnitList) {
      if (unit->m_NoteText->text() != note) continue;
      for (size_t i = 0; i < typed.size(); ++i) unit->m_InputfieldUnit[i]->SetText(typed[i]);
      return Push(*unit->object()->FirstBelow<Button>()->object());
    }
    return testing::AssertionFailure() << "there is no command " << note;
  }
  BattleRenderDebug* TestStage() {
    for (Object* root : world.roots())
      if (auto stage = root->FirstBelow<BattleRenderDebug>()) return stage;
    return nullptr;
  }
  // What reaches the server from now on.
  void Listen() {
    // Puts a function in front of the server's own handler for chat messages. It notes the line
    // and passes the request on, so commands still take effect while they are recorded.
    servers.Do(R"(
      local obey = ChatReq
      rawset(_G, 'ChatReq', function(request)
        books('lines')[#books('lines') + 1] = request.chatContent
        obey(request)
      end))");
  }
  std::string Heard() {
    // What has been sent must arrive before the list is read. The list isn't emptied, so a later
    // call returns the earlier lines too.
    Settle();
    return Command("table.concat(books('lines'), ' | ')");
  }
};

TEST_F(Console, SixQuickTapsShowItsButtonToOperators) {
  ASSERT_TRUE(EnterLobby());
  // Twice as many taps as an operator needs.
  Tap(12);
  EXPECT_FALSE(HasButton()) << "an ordinary account";

  ASSERT_TRUE(LogInAgain("developer"));
  Tap(3);
  // With the pause after the third tap this makes 1.5 seconds, enough for the count to begin anew.
  // The three taps that follow are therefore just the first three.
  world.Run(1);
  Tap(3);
  EXPECT_FALSE(HasButton()) << "after a pause the count begins anew";
  // Now it is five in a row. The sixth comes more than five seconds later and still counts.
  Tap(2);
  world.Run(5);
  Tap(1);
  EXPECT_TRUE(HasButton()) << "the last tap may come late";
  // At triple speed a pause of 0.5 seconds would be 1.5 in game time, which broke the count above.
  // As the six taps still work, they are measured in real time. They hide the button, since six
  // taps switch it over.
  TimeController::Instance()->SetMultiple(3);
  Tap(6);
  EXPECT_FALSE(HasButton()) << "a fast game gives no less time";

  Manager().CheckGMJurisdiction();
  EXPECT_TRUE(HasButton());
  // Without a role the call changes nothing, so the button stays as it was.
  Player().RoleInfo = nullptr;
  Manager().CheckGMJurisdiction();
  EXPECT_TRUE(HasButton()) << "nobody is there who may switch it";
  UILoadingSceneSingleton::Instance()->GotoLogin();
  EXPECT_FALSE(HasButton());
  EXPECT_FALSE(Manager().IsOpenGame);
}

TEST_F(Console, ItsButtonIsDraggedWithinTheWindowAndTellsTheDelay) {
  ASSERT_TRUE(Open());
  // Opening has also shown the console, which must be closed to see that dragging doesn't bring it
  // back.
  Press(Key::Escape);
  const Object& button = *Manager().gmBtnObj;
  Drag(MiddleOf(button), {300, 200});
  EXPECT_FALSE(Manager().rootCanvas) << "a drag is no click";
  EXPECT_EQ(MiddleOf(button), Vector2(300, 200));
  Drag(MiddleOf(button), {-500, 5000});
  // The limits are given for a window 1920 wide and scaled to the real one. At that width the
  // middle of the button stops at 50, 1030, which is 50 from the left edge and 50 from the top.
  const float scale = float(Screen::Width()) / 1920;
  EXPECT_NEAR(MiddleOf(button).x, (960 - 910) * scale, 0.1f);
  EXPECT_NEAR(MiddleOf(button).y, (540 + 490) * scale, 0.1f);

  const Text& delay = *Manager().m_CurDelayTime;
  // The colour goes from green over yellow to red as the delay grows, and the number shown ends at
  // 999.
  for (auto [measured, shown, colour] : {std::tuple{99, "99ms", Color{0, 1, 0}},
                                         {150, "150ms", {1, 0.92f, 0.016f}},
                                         {200, "200ms", {1, 0.92f, 0.016f}},
                                         {1500, "999ms", {1, 0, 0}}}) {
    ClientSocketMgr::Instance()->MessageDelayTime = measured;
    Manager().ShowDelayTime();
    EXPECT_EQ(delay.text(), shown);
    EXPECT_EQ(delay.color(), colour) << measured;
  }
}

TEST_F(Console, ItsCommandsChangeTheAccountAtOnce) {
  ASSERT_TRUE(Open());
  TakePictures("Console");
  EXPECT_TRUE(Sees("2027/03/09 10:00"));
  EXPECT_TRUE(Sees("Lantern Harbour"));
  const auto& role = Player().RoleInfo;
  ASSERT_TRUE(Send("Add gold", {"500"}));
  // The account begins with 1,000,000 gold.
  EXPECT_EQ(role->gold, 1'000'500);
  ASSERT_TRUE(Push("Fill up stamina"));
  EXPECT_EQ(role->stamina, Player().maxStamina);
  ASSERT_TRUE(Send("Set the level", {"33"}));
  EXPECT_EQ(role->level, 33);
  // A new level brings up something of its own, which gets time to appear and is then closed with
  // Escape, so that the next command can be pressed.
  world.Run(3);
  TakePictures("ConsoleLevel");
  Press(Key::Escape);
  world.Run(1);
  // The level can be lowered as well as raised.
  ASSERT_TRUE(Send("Set the level", {"7"}));
  EXPECT_EQ(role->level, 7);
  world.Run(3);
  Press(Key::Escape);
  const size_t mails = Player().mails.size();
  // The title has spaces in it and must stay whole, though an item and a count follow it in the
  // same command.
  ASSERT_TRUE(Send("Send a mail", {"For the whole team", "110", "3"}));
  EXPECT_EQ(Player().mails.size(), mails + 1);
  // The newest mail comes first.
  EXPECT_EQ(Player().mails[0]->title, "For the whole team");
  ASSERT_TRUE(Push("Every hero"));
  EXPECT_TRUE(MatchesFreshLogin());
  ASSERT_TRUE(Push("Clear every level"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_TRUE(Manager().rootCanvas) << "the console stays open";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Console, CommandsGoOutAsTyped) {
  ASSERT_TRUE(Open());
  Listen();
  // An empty field stops the command before it is sent, so it has no line in what is heard below.
  ASSERT_TRUE(Send("Add an item", {"110", ""}));
  EXPECT_EQ(HintText(), "Please fill in every field.");
  // The first text looks like a placeholder itself. It must go out unchanged and not be replaced
  // by the second, whose leading space is kept as well, hence the two spaces below.
  ASSERT_TRUE(Send("Add an item", {"{0}", " 5x"}));
  ASSERT_TRUE(TypeInto("CommandInputField", "no such thing"));
  ASSERT_TRUE(Push("Send", 4));
  // A row with four parameters, one more than can be filled in. The command comes out empty, and
  // just the mark in front of it is sent.
  GMCodeStaticData row{.m_sNote = "Too many", .m_sContent = "{0} {1} {2} {3}", .m_uInputCount = 4};
  GMCodeUnit& unit = *Manager().rootCanvas->m_GMCodeUnitList[0];
  unit.Init(&row);
  for (auto& field : unit.m_InputfieldUnit) field->SetText("1");
  unit.ButtonClick();
  EXPECT_EQ(Heard(), "@@@additem {0}  5x | @@@no such thing | @@@");
  Manager().SendAllGM();
  // The empty command is the last line from before, so exactly these three have been added. They
  // are the commands that need no parameters.
  EXPECT_TRUE(Heard().ends_with("@@@ | @@@fullstamina | @@@clearall | @@@allheroes"));
}

TEST_F(Console, AFaultyCommandChangesNothingAndTellsWhy) {
  ASSERT_TRUE(Open());
  const PlayerState before = ReadPlayerState();
  // These call the server's functions directly, so the answer can be compared word for word.
  // Amounts must be plain positive numbers within a limit: "1e3" is refused like 0 and -5. With a
  // parameter missing, the answer is how the command is used.
  for (auto [command, rest, reason] : {std::tuple{"additem", "99999999 1", "There is no such item."},
                                       {"additem", "110 0", "That is no possible amount."},
                                       {"additem", "110 1e3", "That is no possible amount."},
                                       {"additem", "110", "additem ITEM COUNT"},
                                       {"addgold", "-5", "That is no possible amount."},
                                       {"addgold", "999999999", "That is no possible amount."},
                                       {"setlevel", "41", "Levels go from 1 to 40."},
                                       {"sendmail", "110 3", "sendmail TITLE ITEM COUNT"}})
    EXPECT_EQ(Command(Format("require('answers.operator_chat').{0}('{1}')", command, rest)), reason);
  // A typed line is looked up among the commands and not run as a script.
  ASSERT_TRUE(TypeInto("CommandInputField", "os.exit now"));
  ASSERT_TRUE(Push("Send", 4));
  ASSERT_TRUE(Reach([&] { return bool(Sees("There is no such command.")); }));
  // Nothing may have changed through all the refused commands together, so the state is compared
  // once at the end.
  EXPECT_EQ(ChangedSince(before), "");
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(LogInAgain());
  // Sent without the console, which an ordinary account can't open: the server has to refuse by
  // itself.
  GMCodeMgr::SendGMCode("addgold 5");
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Command("account.role.gold"), "50000") << "an ordinary account isn't obeyed";
}

TEST_F(Console, AnItemIsSearchedAndGranted) {
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Push("Items"));
  TakePictures("ConsoleItems");
  const GMItemPanel& page = *Manager().rootCanvas->m_GmItemPanel;
  const auto shown = [&] { return page.m_tGMItemParent->AllBelow<GMItemUnit>(false).size(); };
  const size_t all = ItemStaticDataSingleton::Instance()->GetItemList().size();
  // Rounds up to whole pages of 27: 54 items make 2 pages, 55 make 3.
  EXPECT_EQ(page.PageCount, int32_t((all + 26) / 27));
  for (int i = 1; i < page.PageCount; ++i) ASSERT_TRUE(Push("m_NextButton"));
  // What is left for the last page: 27 of 54 items, 1 of 55. Taking one off before the remainder
  // keeps a full page from counting as 0.
  EXPECT_EQ(shown(), (all - 1) % 27 + 1);
  EXPECT_FALSE(Pressable("m_NextButton"));
  const auto search = [&](const char* words) { return TypeInto("m_FilterInput", words) && Push("Search"); };
  ASSERT_TRUE(search("ticket"));
  // A search begins at the first page again, though the last one was open.
  EXPECT_EQ(page.CurPageIndex, 0);
  const size_t tickets = shown();
  ASSERT_TRUE(search("Ticket"));
  EXPECT_LT(shown(), tickets) << "letter cases differ";
  ASSERT_TRUE(search("no such item"));
  EXPECT_EQ(shown(), 0u);
  // Even without a match there is one page, an empty one.
  EXPECT_TRUE(Sees("1/1"));

  ASSERT_TRUE(search("Old coin"));
  // The amount held is read before the grant, so the test doesn't depend on what the account
  // starts with.
  const uint32_t item = page.CurItemDataList[0]->m_uiID, held = Player().GetItemCount(item);
  ASSERT_TRUE(Push(*page.m_tGMItemParent->AllBelow<GMItemUnit>(false)[0]->object()));
  TakePictures("ConsoleGrant");
  ASSERT_TRUE(Push("Grant"));
  // Without an amount nothing is granted and the window stays open for the entry.
  EXPECT_EQ(HintText(), "Please enter how many.");
  ASSERT_TRUE(TypeInto("m_UseItemCount", "50"));
  ASSERT_TRUE(Push("Grant"));
  EXPECT_EQ(Player().GetItemCount(item), held + 50);
  // After a grant the window closes by itself.
  EXPECT_FALSE(Pressable("Grant"));

  Press(Key::Escape);
  ASSERT_TRUE(Push("Items"));
  EXPECT_EQ(shown(), 27u) << "it opens with all items again";
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Console, ItsShortcutsServeTesting) {
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Push("Speed"));
  EXPECT_EQ(TimeController::Instance()->m_fTimeScaleMultiple, 3);
  ASSERT_TRUE(Push("Speed"));
  EXPECT_EQ(TimeController::Instance()->m_fTimeScaleMultiple, 1);
  ASSERT_TRUE(Push("Load scripts again"));
  // This address is only compared later and must not be used after the tables have been loaded
  // again, as the rows then belong to a new object.
  const auto* rows = GMCodeStaticDataSingleton::Instance();
  ASSERT_TRUE(Push("Load tables again"));
  // Loading goes on over several frames, so the new tables are there only when the reload is over.
  ASSERT_TRUE(Reach([] { return !StartUp::Instance()->IsReload; }));
  EXPECT_NE(GMCodeStaticDataSingleton::Instance(), rows);
  EXPECT_EQ(HintText(), "The tables have been loaded again.");
  EXPECT_EQ(Complaints(), "");

  // What is no level number starts no battle, and the console stays open for another try.
  for (const char* text : {"", "ten", "-1"}) {
    Manager().rootCanvas->TestLevelInputField->SetText(text);
    ASSERT_TRUE(Push("Fight"));
    ASSERT_TRUE(Manager().rootCanvas) << text;
  }
  ASSERT_TRUE(TypeInto("TestLevelInputField", "608"));
  ASSERT_TRUE(Push("Fight"));
  // The battle exists before it has begun, so both are awaited. The second is asked only if there
  // is a battle at all.
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull() && BattleLogicStatic::Instance()->m_bBattleStart; }));
  ASSERT_TRUE(Push("gmBtnObj"));
  TakePictures("ConsoleInBattle");
  EXPECT_FALSE(Pressable("Fight")) << "the battle would be left behind";
}

TEST_F(Console, StoredReplaysAreFoundCopiedWatchedAndDeleted) {
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Push("Replays"));
  // Lists the rows by the name in their key, the part between the last slash and the first bar:
  // "ReplayDownload/2027030821/Inkblot|..." gives "Inkblot".
  const auto shown = [&] {
    std::string names;
    for (GMBattleRecordItem* row : Manager().rootCanvas->m_RecordPanel->object()->AllBelow<GMBattleRecordItem>(false))
      names += Split(Split(row->m_key, "/").back(), "|")[0] + " ";
    return names;
  };
  EXPECT_EQ(shown(), "");
  ASSERT_TRUE(Push("List"));
  EXPECT_EQ(shown(), "Harbourlight Inkblot Wickmaker ");
  TakePictures("ConsoleReplays");
  // The folders are named by the hour, so this narrows the list to the battles of one hour, two of
  // the three.
  ASSERT_TRUE(TypeInto("m_GetFilesByTimeText", "2027030821"));
  ASSERT_TRUE(Push("List"));
  EXPECT_EQ(shown(), "Harbourlight Inkblot ");
  ASSERT_TRUE(TypeInto("m_FilterText", "Mudsigned"));
  ASSERT_TRUE(Push("Filter"));
  EXPECT_EQ(shown(), "Inkblot ");

  auto& records = files.replays.Records();
  // Removes the copies made so far, so that the one found below must come from pressing the
  // button.
  std::erase_if(records, [](const auto& record) { return record.first.starts_with("ReplayDownload/"); });
  ASSERT_TRUE(Push("Copy"));
  EXPECT_TRUE(Input::Clipboard().starts_with("ReplayDownload/2027030821/Inkblot|")) << Input::Clipboard();
  EXPECT_TRUE(records.contains(Input::Clipboard()));
  // Copying lists the hour anew and drops the filter that had left one row.
  EXPECT_EQ(shown(), "Harbourlight Inkblot ") << "the whole hour is listed again";

  ASSERT_TRUE(Push("Delete the whole folder"));
  EXPECT_EQ(shown(), "");
  // Without an hour all folders are listed, and the battle from another hour has survived the
  // deletion.
  ASSERT_TRUE(TypeInto("m_GetFilesByTimeText", ""));
  ASSERT_TRUE(Push("List"));
  EXPECT_EQ(shown(), "Wickmaker ");
  log.Take();  // a deletion is logged as an error

  ASSERT_TRUE(Push("Watch"));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull() && BattleLogicStatic::Instance()->m_bBattleStart; }));
  EXPECT_TRUE(BattleRecordMgr::IsReplay());
  ASSERT_TRUE(Push("Leave"));
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); }));
  world.Run(2);
  ASSERT_TRUE(Push("gmBtnObj") && Push("Replays"));
  ASSERT_TRUE(Push("Watch this device's last battle"));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull() && BattleLogicStatic::Instance()->m_bBattleStart; }));
  EXPECT_FALSE(Manager().rootCanvas);
}

TEST_F(Console, WhatTheStorageRefusesChangesNothing) {
  ASSERT_TRUE(Open());
  // A text to recognise, as a failed copy must leave the clipboard alone.
  Input::SetClipboard("mine");
  ASSERT_TRUE(Push("Replays"));
  ASSERT_TRUE(Push("Watch this device's last battle"));
  EXPECT_EQ(HintText(), "This battle can't be watched.");
  ASSERT_TRUE(Push("List"));
  // The rows are still on the screen while the storage no longer has their records, so the buttons
  // now ask for something that is gone.
  files.replays.Records().clear();
  ASSERT_TRUE(Push("Copy"));
  EXPECT_EQ(Input::Clipboard(), "mine");
  ASSERT_TRUE(Push("Watch"));
  EXPECT_EQ(HintText(), "This battle can't be watched.");
  EXPECT_TRUE(Manager().rootCanvas) << "the console closes only for a battle";
  // From here on the storage doesn't answer at all. The waiting sign must go away nevertheless,
  // and the list stays empty.
  files.SetSilent(true);
  Click(*Pressable("List"));
  ASSERT_TRUE(Reach([] { return !WaitingResMgr::Instance()->IsShow(); }));
  EXPECT_FALSE(Pressable("Watch"));
}

TEST_F(Console, TheTestScenesLeadBackToTheLobby) {
  ASSERT_TRUE(Open());
  // Makes a condition for Reach: the named scene is the current one and its loading is over.
  const auto stands = [](const char* scene) {
    return [=] {
      const auto& scenes = *UILoadingSceneSingleton::Instance();
      return scenes.m_strCurScene == scene && !scenes.IsLoading();
    };
  };
  ASSERT_TRUE(Push("Effects"));
  ASSERT_TRUE(Reach(stands("VFXTest")));
  ASSERT_TRUE(Push("Next"));
  TakePictures("TestEffects");
  ASSERT_TRUE(Push("Ten turns"));
  ASSERT_TRUE(Push("Log"));
  TakePictures("TestLog");
  // The turns are counted from 0, so the first and the last of ten are 0 and 9.
  for (int turn : {0, 9}) EXPECT_TRUE(Sees("Turn " + std::to_string(turn)));
  const BattleRenderDebug& layers = *TestStage();
  // The layers are kept by the address of their field, so each look after a press reads the field
  // anew.
  for (auto [button, layer] : {std::pair{"Scene", &layers.sceneRoot},
                               {"Fighters", &layers.heroRoot},
                               {"Props", &layers.commonPropRoot},
                               {"Screen", &layers.uiRoot}})
    for (bool shown : {false, true}) {
      // The first press hides the layer and the second shows it again, so the next button starts
      // with everything visible.
      ASSERT_TRUE(Push(button));
      EXPECT_EQ((*layer)->IsActive(), shown) << button;
    }
  Press(Key::Escape);
  Press(Key::Escape);
  ASSERT_TRUE(Reach(stands("03-Lobby")));
  world.Run(1);

  ASSERT_TRUE(Push("gmBtnObj") && Push("Animations"));
  ASSERT_TRUE(Reach(stands("AnimatorTest")));
  ASSERT_TRUE(Push("Skill_04"));
  ASSERT_TRUE(Push("ui_DropDown"));
  TakePictures("TestModels");
  Press(Key::Escape);
  ASSERT_TRUE(TypeInto("ui_Ifd", "0"));
  ASSERT_TRUE(Push("Set speed"));
  TakePictures("TestAnimations");
  Press(Key::Escape);
  ASSERT_TRUE(Reach(stands("03-Lobby")));
  // The speed of 0 was for the test scene and must not stop the lobby.
  EXPECT_EQ(TimeController::Instance()->m_fTimeScaleMultiple, 1);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Console, TheCommandBoxOpensToOperatorsOnly) {
  ASSERT_TRUE(EnterLobby());
  // The box isn't part of the lobby, so the test makes it from its template, and once more after
  // the new login.
  Template::Load("Developer/CommandBox")->Make();
  ASSERT_TRUE(Push("Command"));
  // For an ordinary account the button can be pressed, but the box stays shut.
  EXPECT_FALSE(GMMgr::Instance()->m_Canvas->IsActive());
  ASSERT_TRUE(LogInAgain("developer"));
  Template::Load("Developer/CommandBox")->Make();
  ASSERT_TRUE(Push("Command"));
  ASSERT_TRUE(TypeInto("m_Input", "addgold 5"));
  ASSERT_TRUE(Push("Send"));
  // The start of 1,000,000 and the 5 just added. The box closes once the command is sent.
  EXPECT_EQ(Player().RoleInfo->gold, 1'000'005);
  EXPECT_FALSE(GMMgr::Instance()->m_Canvas->IsActive());
}

}  // namespace
