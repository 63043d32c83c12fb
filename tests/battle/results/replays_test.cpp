// Recording battles, the lobby's list of replays, and playing them back.
#include "battle/logic/presenters/battle_end.h"
#include "battle/replay/battle_record_mgr.h"
#include "battle/replay/battle_video.h"
#include "battle/replay/record_file.h"
#include "battle/replay/replay_key.h"
#include "battle/results/ending.h"
#include "dispatch/message_handler.h"
#include "engine/button.h"
#include "engine/files.h"
#include "engine/input.h"
#include "features/pvp/rank_info.h"
#include "foundation/time_controller.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/battle.h"
#include "net/protocol/codec.h"
#include "net/protocol/packet.h"
#include "net/protocol/packets.h"
#include "player_state.h"
#include "practice/playback.h"
#include "services/outside_service.h"
#include "tables/battle_videos.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Records battles, plays them back and checks that a playback ends as its battle did and leaves
// the account as it was. A record is a row of packets. It comes from the last battle, from the
// stocked storage or from bytes a test has put together, and is played in place of what the server
// sends. LobbyAnswers therefore closes most tests: it shows that messages from the server get
// through again.
struct Replays : Ending {
  static BattleRecordMgr& Recorder() { return *BattleRecordMgr::Instance(); }
  // Needs at least one video of game type 1 in the table.
  static const std::string& FirstKey() {
    return VideoInfoStaticDataSingleton::Instance()->GetVideoInfoDatasByGameType(1)[0]->m_strVideoPath;
  }
  bool ReachPlayback() {
    return Reach([] { return !BattleLogicStatic::IsNull() && Logic().m_bBattleStart; });
  }
  // Gives an item through the server and looks for it on the player. If the playback still held
  // the queue, the count wouldn't rise. Comparing with a fresh login then shows that nothing of
  // the record has stuck.
  testing::AssertionResult LobbyAnswers() {
    const uint32_t held = Player().GetItemCount(101);
    Command("give item 101 1");
    if (Player().GetItemCount(101) == held + 1 && !BattleRecordMgr::IsReplay()) return MatchesFreshLogin();
    return testing::AssertionFailure() << "the lobby's queue stands still";
  }
};

TEST_F(Replays, TheListIsTurnedAndItsEntriesAreWatched) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Replays"));
  TakePictures("replays");
  EXPECT_TRUE(Sees("Saltwind"));
  EXPECT_TRUE(Sees("1190"));
  EXPECT_FALSE(Pressable("m_GameModeSelectLeftBtn"));
  ASSERT_TRUE(Push("Rules"));
  Press(Key::Escape);
  // Takes the second entry, since the index counts from 0.
  Click(*Pressable("Watch", 1));
  ASSERT_TRUE(ReachVisible<RankInfo>());
  TakePictures("replay_loading");
  EXPECT_TRUE(Sees("740"));
  ASSERT_TRUE(ReachPlayback());
  world.Run(12);
  EXPECT_FALSE(Pressable("Menu"));
  ASSERT_TRUE(Push("Pause"));
  TakePictures("replay_paused");
  ASSERT_TRUE(Push("Log"));
  Press(Key::Escape);  // closes the log alone
  // While paused, the number of waiting messages must stand still, and after Resume it must fall.
  const size_t waiting = Logic().m_ListMsg.size();
  world.Run(5);
  EXPECT_EQ(Logic().m_ListMsg.size(), waiting);
  ASSERT_TRUE(Push("Resume"));
  world.Run(5);
  EXPECT_LT(Logic().m_ListMsg.size(), waiting);
  ASSERT_TRUE(Push("Pause"));
  ASSERT_TRUE(Push("Leave"));
  ASSERT_TRUE(ReachLobby());
  // Left while paused, so the normal speed has to be restored on the way out.
  EXPECT_EQ(TimeController::Instance()->m_fTimeScaleMultiple, 1);
  EXPECT_TRUE(LobbyAnswers());

  ASSERT_TRUE(Push("Replays"));
  ASSERT_TRUE(Push("m_GameModeSelectRightBtn"));
  EXPECT_TRUE(Sees("Tinderbox"));
  EXPECT_FALSE(Sees("Inkblot"));
  EXPECT_FALSE(Pressable("m_GameModeSelectRightBtn"));
  ASSERT_TRUE(Push("Watch"));
  ASSERT_TRUE(ReachPlayback());
  // This playback is watched to its end, hence the long limit. It must return to the lobby without
  // anyone pressing Leave.
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); }, 2000));
  ASSERT_TRUE(ReachLobby());
  EXPECT_TRUE(LobbyAnswers());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Replays, APlaybackEndsAsItsBattleDid) {
  for (const char* battle : {"battle_by_chance 3", "battle 513 4", "battle_by_chance 8 9141"}) {
    SCOPED_TRACE(battle);
    ASSERT_TRUE(Fight(battle));
    ASSERT_TRUE(Play());
    // Read before the result is left, since the outcome belongs to the battle and the battle is
    // gone afterwards.
    const std::string outcome = BattleOutcome();
    ASSERT_TRUE(AwaitResult());
    ASSERT_TRUE(Leave());
    // Empties the calls of the real battle, so the check after the playback sees only its own.
    ServiceOf(Outside::Analytics).TakeCalls();
    EXPECT_EQ(PlayBack(Recorder().LatestRecord()), outcome);
    EXPECT_TRUE(ServiceOf(Outside::Analytics).TakeCalls().empty()) << "nobody has fought";
    EXPECT_TRUE(LobbyAnswers());
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Replays, OnlyAMatchIsStoredAndOnlyWithItsOwnPackets) {
  // Bars and slashes divide a key, so those in the name must become "_". The other signs stay.
  servers.Do("account.role.name = 'A|b/c%41 &?'");
  ASSERT_TRUE(EnterLobby());
  // A copy, not a reference, so it keeps the number from before the battles.
  const auto stocked = files.replays.Records();
  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(End("win"));
  ASSERT_TRUE(Leave());
  // A level's battle is recorded in memory but leaves no file.
  EXPECT_FALSE(ReadFile(Recorder().SAVE_PATH));

  // Stands for a battle that broke off. Its leftover is no packet and must be dropped when the
  // next battle begins, or the stored record would hold it.
  Recorder().m_RecordMsg = {"of a battle without an end"};
  ASSERT_TRUE(Fight("battle 0"));
  ASSERT_TRUE(End("win"));
  ASSERT_TRUE(Reach([&] { return files.replays.Records().size() > stocked.size(); }));
  const std::string key = Recorder().OSS_Save_Name;
  EXPECT_TRUE(key.starts_with("ReplayUpload/2027030910/A_b_c%41 &?|")) << key;
  EXPECT_EQ(ReplayKey::PlayersOf(key).value()[0].heroes.size(), 4u);
  EXPECT_EQ(files.replays.Records().at(key), ReadFile(Recorder().SAVE_PATH));
  std::string reason;
  EXPECT_TRUE(RecordFile::Read(files.replays.Records().at(key), reason)) << reason;
}

// Rejoining in the middle must not make the record tell the battle twice, so the playback has to
// reach the same outcome.
TEST_F(Replays, ABattleThatWasRejoinedIsPlayedOnce) {
  ASSERT_TRUE(Fight("battle 0 5"));
  ASSERT_TRUE(Play(4));
  servers.Do("require('battle.session').rejoin()");
  world.Run(10);
  ASSERT_TRUE(Play(2));
  servers.Type("end_battle lose");
  // The outcome is read only after the end has been worked through.
  ASSERT_TRUE(Reach([&] { return HasEnded(); }));
  const std::string outcome = BattleOutcome();
  ASSERT_TRUE(AwaitResult());
  ASSERT_TRUE(Leave());
  ASSERT_TRUE(LogInAgain()) << "which makes up for lost answers: the battle's aren't among them";
  EXPECT_EQ(PlayBack(Recorder().LatestRecord()), outcome);
}

TEST_F(Replays, ADamagedRecordIsNotPlayed) {
  ASSERT_TRUE(EnterLobby());
  const std::string good = files.replays.Records().at(FirstKey());
  // Makes a well-formed record of one packet that has an id and nothing else.
  auto record_of = [](Protocol::PacketId id) {
    std::string bytes, reason;
    const auto packet = New<Protocol::Packet>();
    packet->packet_id = id;
    Protocol::Encode(*packet, bytes, reason);
    return RecordFile::Write({bytes});
  };
  // In turn: no bytes, too few, a last byte missing, stray bytes behind, an entry that is no
  // packet, a packet of a kind a record doesn't hold, a battle message without content, and the
  // first entry alone. The last one takes 8 bytes of header and the length in its first byte, read
  // as unsigned so that it can't turn negative.
  const std::string damaged[] = {"",
                                 "short",
                                 good.substr(0, good.size() - 1),
                                 good + std::string(8, '\xFF'),
                                 good + RecordFile::Write({"\xFF\xFF"}),
                                 good + record_of(Protocol::PID_OPERATE_NTF),
                                 good + record_of(Protocol::PID_BATTLE_MESSAGE),
                                 good.substr(0, 8 + uint8_t(good[0]))};
  const PlayerState before = ReadPlayerState();
  for (const std::string& record : damaged) {
    world.Run(5);
    WriteFile(Recorder().SAVE_PATH, record);
    // The index names the failing record, since its bytes couldn't be read in a message.
    EXPECT_FALSE(Recorder().StartMsg()) << &record - damaged;
    EXPECT_EQ(HintText(), "This battle can't be watched.");
  }
  EXPECT_EQ(ChangedSince(before), "");
  EXPECT_TRUE(LobbyAnswers());
}

TEST_F(Replays, AHostileRecordChangesNothingAndSendsNothing) {
  // Must be registered before the lobby is entered, because it adds to the records as they are
  // stocked. It takes up to three messages from a stored record and adds a battle start, a choice
  // of buff, a revival and an end with awards, none of which may reach the server or the account.
  servers.Do(R"(on('stocking replays', function(stock)
    local record = {}
    for _, message in pairs(select(2, next(stock))) do
      if #record < 3 then table.insert(record, message) end
    end
    for name, fields in sorted_pairs({ReviveCountdownNotify = {}, BuffSelectNotify = {buffIds = {4039}}, BattleStartNotify = {}}) do
      table.insert(record, {name = name, fields = fields})
    end
    table.insert(record, {name = 'BattleEndNotify', fields = {matchType = E.ArenaMatch, result = 'Match_Win',
      pvpAward = {gold = 9}, pveAward = {levelId = 518, unlockPetId = 3, firstAward = {gold = 9}}}})
    stock.hostile = record
  end))");
  ASSERT_TRUE(EnterLobby());
  std::string asked;
  // Watches for the two requests with which a player would answer the revival and the choice of
  // buff.
  servers.on_request = [&](const std::string& name, const Protocol::Message*) {
    if (name == "UseReviveCoinReq" || name == "BuffSelectReq") asked += name;
  };
  EXPECT_TRUE(PlayBack(files.replays.Records().at("hostile")).ends_with("Match_Win"));
  // Leaves time for an answer that would only be sent later.
  world.Run(30);
  servers.on_request = nullptr;
  EXPECT_EQ(asked, "");
  EXPECT_TRUE(LobbyAnswers());
}

// Records that can be read but tell nonsense. MUTATIONS=1000 tries more of them.
TEST_F(Replays, ARecordOfNonsenseCanBeLeft) {
  // Stamina that recovers by itself would show up as a change of the player's state.
  servers.Do("recover_stamina = function() end");
  ASSERT_TRUE(EnterLobby());
  const std::string good = files.replays.Records().at(FirstKey());
  const PlayerState before = ReadPlayerState();
  const char* wanted = std::getenv("MUTATIONS");
  // A fixed seed, so a failing round comes back in the next run.
  std::mt19937 chance(1);
  // Counts only records that could be played. A refused one is replaced by another try.
  for (int played = 0; played < (wanted ? std::atoi(wanted) : 6);) {
    SCOPED_TRACE(played);
    std::string record = good;
    // Changes one to six bytes to values from 0 to 127. Odd rounds stay within the first 1500
    // bytes and even ones within the first 6000, so the record must be at least that long.
    for (int changes = 1 + int(chance() % 6); changes > 0; --changes)
      record[chance() % (played % 2 ? 1500 : 6000)] = char(chance() % 128);
    if (!Recorder().Play(record)) continue;
    ++played;
    // The answer is ignored: nonsense may end by itself or go on, and the next line leaves it if
    // it does.
    Reach([] { return !BattleRecordMgr::IsReplay(); }, 70);
    ASSERT_TRUE(!BattleRecordMgr::IsReplay() || Push("Leave"));
    ASSERT_TRUE(ReachLobby());
    ASSERT_TRUE(Pressable("Replays"));
    ASSERT_EQ(ChangedSince(before), "");
  }
  EXPECT_TRUE(LobbyAnswers());
}

TEST_F(Replays, AFailedDownloadPlaysNothing) {
  ASSERT_TRUE(EnterLobby());
  const std::string earlier = files.replays.Records().at(FirstKey());
  // A playable record from before lies in the file. It must be neither played in place of the
  // failed one nor overwritten.
  WriteFile(Recorder().SAVE_PATH, earlier);
  ASSERT_TRUE(Push("Replays"));
  // The storage stops answering, so the download can end only by running out of time.
  files.SetSilent(true);
  Click(*Pressable("Watch")->FindAbove<Button>());
  world.Run(10);
  EXPECT_TRUE(WaitingResMgr::Instance()->IsShow());
  ASSERT_TRUE(Reach([] { return !WaitingResMgr::Instance()->IsShow(); }));
  EXPECT_EQ(HintText(), "This battle can't be watched.");
  EXPECT_EQ(ReadFile(Recorder().SAVE_PATH), earlier);
  EXPECT_TRUE(LobbyAnswers());
}

TEST_F(Replays, ALostConnectionEndsAPausedPlayback) {
  ASSERT_TRUE(EnterLobby());
  Recorder().PlayStored(FirstKey());
  ASSERT_TRUE(ReachPlayback());
  // Paused when the connection is cut, so the end must both drop the battle and bring back the
  // normal speed.
  ASSERT_TRUE(Push("Pause"));
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm"));
  ASSERT_TRUE(Reach([] { return BattleLogicStatic::IsNull(); }));
  EXPECT_FALSE(BattleRecordMgr::IsReplay());
  EXPECT_EQ(TimeController::Instance()->m_fTimeScaleMultiple, 1);
}

}  // namespace
