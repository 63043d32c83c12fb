// Answers that come after a battle's end, while the lobby with its screens is still away.
#include "battle/results/ending.h"
#include "lobby/ui_lobby_event.h"
#include "player_state.h"

namespace {

struct LateAnswer : Ending {};

TEST_F(LateAnswer, ChangesTheAccountWithoutTheLobbysScreens) {
  struct Case {
    const char *message, *fields, *changes;
  };
  // The third column must equal the text of ChangedSince to the letter, trailing space included;
  // an empty one means that the message leaves the state as it was.
  constexpr Case cases[] = {
      {"UpgradePetRes", "petId = 2, newLevel = 9, subGold = 5", "AccountData.RoleInfo "},
      {"UpgradeActorTalentRes", "actorId = 2, talentId = 1, newTalentLevel = 3", "AccountData.RoleInfo "},
      {"OperateDefaultPetRes", "petId = 2", "AccountData.RoleInfo "},
      {"PvpAwardRes", "pvpId = 1, awardType = 'Type_Gold', awardValue = 5", "AccountData.RoleInfo "},
      {"UseItemRes", "itemId = 101, treasureResult = {addGold = 5}", "AccountData.RoleInfo "},
      {"UseItemRes", "itemId = 7003, unlockIocn = 1", "AccountData.IconUnlockInfo "},
      {"EquipMagicBookRes", "unique_id = 1, heroId = 1001", ""},
      {"ChallengeBattleOpenTimeRes", "battleId = 1", ""},
      {"QuitRoomRet", "", ""},
      {"KickOutRoomRet", "", ""},
      {"KickOutRoomNtf", "is_kickout = true", ""},
      {"RoomBaseInfoNtf", "roomId = 1", ""},
      {"InvitationEnterNtf", "room_id = 1", ""},
  };
  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(End("win"));
  // Discards what the fight itself has logged, otherwise the first case would be blamed for it.
  Complaints();
  for (const Case& answer : cases) {
    SCOPED_TRACE(std::string(answer.message) + " " + answer.fields);
    // Read anew for each case because the answers pile up on one account: the sixth would
    // otherwise still show what the first five changed.
    const PlayerState before = ReadPlayerState();
    Command(std::string("send('") + answer.message + "', {" + answer.fields + "})");
    EXPECT_EQ(ChangedSince(before), answer.changes);
    EXPECT_EQ(Complaints(), "");
  }
  // Asked after the loop so that it covers every case: an answer that created the lobby's screen
  // on its way would show here.
  EXPECT_TRUE(UI_LobbyEvent::IsNull());
}

}  // namespace
