/*
 * Plays the friends screen in the running game: search and requests, chat by text and voice, gifts
 * of stamina, and challenges. The player's part goes in as button labels and typed text, while
 * script commands let the other roles write, come online or leave. What follows is mostly read
 * back from the rows and lines below the screen's object. RowOf, Names and Lines reach it through
 * FriendMgr's rootCanvas, so the friends screen has to be open when they are called; the lobby's
 * dot is asked of GameFriendMgr instead.
 */
#include "account/account_data.h"
#include "engine/text_field.h"
#include "features/chat/chat_item.h"
#include "features/friends/friend_add_panels.h"
#include "features/friends/friend_canvas.h"
#include "features/friends/friend_challenge.h"
#include "features/friends/friend_chat_panel.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "features/friends/receive_stamina.h"
#include "features/pve/adventuring.h"
#include "features/team_select/team_select_mgr.h"
#include "lobby/game_friend_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

struct FriendsTest : Adventuring {
  static FriendCanvas& Screen() { return *FriendMgr::Instance()->rootCanvas.get(); }
  // Null when no row bears the name. The removal test takes that as its answer; callers that use
  // the row at once rely on the friend being listed.
  static FriendOnline* RowOf(std::string_view name) {
    for (FriendOnline* row : Screen().object()->AllBelow<FriendOnline>(false))
      if (row->player->player().name == name) return row;
    return nullptr;
  }
  // Takes three letters of each name and a space, in the order the lines are found, so one
  // comparison covers both who is listed and how they are sorted. Aldous gives "Ald ", and an
  // empty list gives an empty string.
  static std::string Names() {
    std::string names;
    for (PlayerLine* line : Screen().object()->AllBelow<PlayerLine>(false))
      names += line->player().name.substr(0, 3) + " ";
    return names;
  }
  static std::vector<ChatItem*> Lines() { return Screen().object()->AllBelow<ChatItem>(false); }
  static bool IsLobbyDotLit() { return GameFriendMgr::Instance()->mRed->IsActiveSelf(); }
  // If the typing fails, its result is returned as it is and Search is not pushed.
  testing::AssertionResult Search(std::string_view text) {
    auto typed = TypeInto("searchInputText", text);
    return typed ? Push("Search") : typed;
  }
};

TEST_F(FriendsTest, AreFoundAddedAcceptedAndRemoved) {
  ASSERT_TRUE(Go({"Friends", "Find"}));
  EXPECT_EQ(Names(), "Hol Imo Jor Lin Ner ");
  TakePictures("FriendsFind");
  // A name, a number and a text without a match are tried in turn. The empty text brings back five
  // recommendations, now with Tam at their head and without Ner.
  for (auto [typed, found] :
       {std::pair{"Wick", "Wic "}, {"2020", "Tam "}, {"Nobody", ""}, {"", "Tam Hol Imo Jor Lin "}}) {
    ASSERT_TRUE(Search(typed));
    EXPECT_EQ(Names(), found);
  }
  ASSERT_TRUE(Push("Add", 1));
  EXPECT_EQ(HintText(), LanguageText("SendFriendInvite"));
  // The list no longer offers the role just asked, so the repeat goes straight through FriendMgr
  // with the id it kept. It must be answered with a different hint.
  FriendMgr::Instance()->AddFriendReq(Friends().lastAddId);
  EXPECT_EQ(HintText(), LanguageText("friendtext02"));
  EXPECT_EQ(Names(), "Imo Jor Lin Ner Osr ");
  world.Run(3);

  ASSERT_TRUE(Push("Requests"));
  TakePictures("FriendsRequests");
  ASSERT_TRUE(Then({"Accept", "Refuse"}));
  EXPECT_EQ(Names(), "Pik ");
  // The requests vanish on the server while the screen still shows one, so Accept is refused with
  // a box, and the stale request must go as well.
  Command("books('friends').requests = {}");
  ASSERT_TRUE(Push("Accept"));
  ASSERT_TRUE(Confirm());
  EXPECT_FALSE(Screen().reqRedObj->IsActiveSelf()) << "a refusal removes the request too";

  ASSERT_TRUE(Push("My friends"));
  EXPECT_EQ(Names(), "Ald Cor Dag Elo Gre Hol Kes Bri Fen ");
  // Briar comes online and stays in his row, now the last of those online, while Aldous drops to
  // the end behind Fen. Idle and busy both count as online, which makes 7 of 9.
  Command("presence Briar idle");
  Command("presence Aldous offline");
  Command("presence Cormac busy");
  EXPECT_EQ(Names(), "Cor Dag Elo Gre Hol Kes Bri Fen Ald ");
  EXPECT_TRUE(Sees(LanguageText("friendtext07", 7, 9)));
  ASSERT_TRUE(Then({"Cormac", "Remove"}));
  EXPECT_NE(BoxText().find("Cormac"), std::string::npos);
  ASSERT_TRUE(Confirm());
  EXPECT_FALSE(RowOf("Cormac"));
  EXPECT_FALSE(Screen().friendChatPanel->object()->IsActive());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(FriendsTest, TheLastOpponentHeadsTheRecommendations) {
  ASSERT_TRUE(EnterLobby());
  // Set before Find is opened, the name takes the first of the five places, and Ner, fifth without
  // it, drops out. Adding that role clears the name.
  Friends().preChallengeName = "Tern";
  ASSERT_TRUE(Then({"Friends", "Find"}));
  EXPECT_EQ(Names(), "Ter Hol Imo Jor Lin ");
  ASSERT_TRUE(Push("Add"));
  EXPECT_EQ(Friends().preChallengeName, "");
}

TEST_F(FriendsTest, ALineLightsItsDotsUntilItIsReadOrItsSenderIsGone) {
  // Open requests and untaken gifts would light dots too. With both removed before the login,
  // unread lines are what is left to light them.
  servers.Do(
      "books('friends').requests = {} for _, entry in ipairs(books('friends').list) do entry.canTake = false end");
  ASSERT_TRUE(Go({"Friends", "Aldous"}));
  EXPECT_EQ(Lines().size(), 3u);
  EXPECT_FALSE(Pressable("Send"));
  ASSERT_TRUE(TypeInto("MessageText", "damn fine"));
  ASSERT_TRUE(Push("Send"));
  EXPECT_EQ(Lines().back()->msgText->text(), "**** fine");
  // The three lines at the start, the one just sent and the reply make 5.
  ASSERT_TRUE(Reach([] { return Lines().size() == 5; }));
  EXPECT_FALSE(IsLobbyDotLit()) << "the reply was read in the open chat";
  // Cormac writes while the chat with Aldous is open, so his line stays unread and lights his row,
  // the tab and the lobby at once.
  ASSERT_TRUE(Reach([] { return RowOf("Cormac")->m_RedTip->IsActive(); }));
  EXPECT_TRUE(IsLobbyDotLit() && Screen().reqRedObjMyFriend->IsActive());
  TakePictures("FriendsChat");
  ASSERT_TRUE(Push("Cormac"));
  EXPECT_EQ(Lines().size(), 1u);
  EXPECT_FALSE(IsLobbyDotLit() || Screen().reqRedObjMyFriend->IsActive());

  ASSERT_TRUE(Push("Requests"));
  // Cormac is still the chosen friend, but the Requests page hides the chat, so his line counts as
  // unread until My friends shows it again.
  Command("whisper Cormac");
  EXPECT_TRUE(IsLobbyDotLit());
  ASSERT_TRUE(Push("My friends"));
  EXPECT_FALSE(IsLobbyDotLit());
  // Once Greta is gone there is no row of hers to open, so a line left unread would keep the dot
  // lit for good.
  Command("whisper Greta");
  Command("unfriend Greta");
  EXPECT_FALSE(IsLobbyDotLit());

  ASSERT_TRUE(Push("Briar"));
  EXPECT_TRUE(Pressable("Send")) << "it tells that he is offline";
  ASSERT_TRUE(TypeInto("MessageText", "Hello?"));
  ASSERT_TRUE(Push("Send"));
  // Nothing is sent to a friend who is offline, and the text stays in its field.
  EXPECT_EQ(HintText(), LanguageText("friendtext05"));
  EXPECT_EQ(Screen().friendChatPanel->MessageText->text(), "Hello?");
  ASSERT_TRUE(Then({"btnBack", "Friends"}));
  EXPECT_TRUE(RowOf("Briar")->lightObj->IsActive()) << "he stays selected";
  EXPECT_TRUE(AllIsWell());
}

TEST_F(FriendsTest, AVoiceLineIsKeptUnlessItIsSwipedAwayOrItsFriendLeaves) {
  ASSERT_TRUE(Go({"Friends", "Cormac", "Voice"}));
  const Object& talk = *Pressable("Hold to talk");
  const FriendChatPanel& panel = *Screen().friendChatPanel;
  // Whole seconds are kept, rounded down: 2.7 becomes 2.
  Hold(talk, 2.7f);
  Release();
  ASSERT_EQ(Lines().size(), 1u);
  EXPECT_EQ(Lines()[0]->chatMsg->voiceTime, 2u);

  Hold(talk, 1);
  // The finger slides up in two steps. At 120 the panel for cancelling shows, and letting go there
  // drops the recording.
  Move(MiddleOf(talk) + Vector2{0, 60});
  Move(MiddleOf(talk) + Vector2{0, 120});
  EXPECT_TRUE(panel.cancleSayingPanel->IsActive());
  TakePictures("FriendsVoice");
  Release();
  Hold(talk, 1);
  // The friend leaves in the middle of a recording, so letting go must neither add a line nor
  // leave one of the panels up.
  Command("presence Cormac offline");
  Release();
  EXPECT_EQ(Lines().size(), 1u);
  EXPECT_FALSE(panel.sayingPanel->IsActive() || panel.cancleSayingPanel->IsActive());

  // The length is the number behind the bar, so "file|7" lasts 7 seconds. Without a bar, with a
  // letter behind it or with no content at all the line is still added, with a length of 0.
  for (auto [content, seconds] : {std::pair{"file|7", 7u}, {"file", 0u}, {"file|x", 0u}, {"", 0u}}) {
    Command(Format(
        "send('ChatNotify', {{ chatType = 1, isSound = true, fromId = cast.all()[3].roleId, chatContent = '{0}' }})",
        content));
    EXPECT_EQ(Lines().back()->chatMsg->voiceTime, seconds);
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(FriendsTest, StaminaIsGivenOnceAndTakenUpToTheLimit) {
  // With 7 of 10 used, one Claim leaves 2, and Claim all can take just two more gifts. At 6
  // stamina apiece these bring the 12 of the hint, and all three together the 18.
  servers.Do("set_stat('TakeFriendStaminaTimes', 7)");
  ASSERT_TRUE(Go({"Friends"}));
  EXPECT_FALSE(Pressable("Commands"));
  ASSERT_TRUE(Push(*RowOf("Briar")->staminaObj));
  EXPECT_FALSE(RowOf("Briar")->staminaObj->IsActive());
  Command("send('GiveFriendStaminaRes', { fromId = 5, toId = 6 })");

  const uint32_t stamina = Role().stamina;
  ASSERT_TRUE(Push("Gifts"));
  TakePictures("FriendsGifts");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("2/10"));
  ASSERT_TRUE(Push("Claim all"));
  EXPECT_EQ(HintText(), LanguageText("shoptips02", 12));
  EXPECT_EQ(Role().stamina, stamina + 18);
  EXPECT_FALSE(Pressable("Claim all") || Screen().objRedCanget->IsActiveSelf());
  Role().vipLv = 1;
  EXPECT_TRUE(ReceiveStaminaMgr::CheckHaveStamina()) << "the limit follows the VIP level";
  Role().vipLv = 0;
  EXPECT_TRUE(AllIsWell());
}

TEST_F(FriendsTest, AChallengeRunsOutIsCancelledOrLeadsToTeamSelection) {
  ASSERT_TRUE(Go({"Friends", "Briar", "Challenge"}));
  EXPECT_EQ(HintText(), LanguageText("friendtext05"));
  // The manager outlives its window: rootCanvas comes and goes with each challenge, while this
  // reference stays usable.
  FriendChallengeMgr& window = *FriendChallengeMgr::Instance();
  ASSERT_TRUE(Then({"Cormac", "Challenge"}));
  world.Run(5);
  EXPECT_TRUE(Sees("14 s"));
  TakePictures("FriendsChallenge");
  ASSERT_TRUE(Push("Cancel"));
  EXPECT_FALSE(window.rootCanvas || Friends().challengeFriendInfo);
  ASSERT_TRUE(Push("Challenge"));
  // One frame's time is left, so a single Frame brings the timer to exactly 0, which must close
  // the window just as a value below it would.
  window.waitTimer = 1.0f / 60;
  Frame();
  EXPECT_FALSE(window.rootCanvas) << "exactly 0 is left";

  ASSERT_TRUE(Push("Aldous"));
  ASSERT_TRUE(TypeInto("MessageText", "A duel?"));
  // The line sent to Aldous brings a challenge from him. Accepting it closes the friends screen,
  // but unlike Cancel it must keep challengeFriendInfo, which names the opponent.
  ASSERT_TRUE(Then({"Send", "Accept"}));
  EXPECT_FALSE(FriendMgr::Instance()->rootCanvas || UI_TeamSelectMgr::Instance()->IsRootCanvasNull());
  EXPECT_EQ(UILobbySingleton::Instance()->CurMatchType, Protocol::FriendMatch);
  EXPECT_EQ(Friends().challengeFriendInfo->name, "Aldous");
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
