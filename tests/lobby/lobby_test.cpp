/*
 * Walks through the lobby screen as a player meets it: suggestions, the talking hero, red dots,
 * promotions and the chat bar. The account and the chat data live on when the scene is loaded
 * again, whereas UI_LobbyEvent is made anew, so tests change the former and then let the lobby
 * come back to see what it reads. Covering the lobby with a full screen and uncovering it is the
 * lighter way, which keeps the object but refreshes it.
 */
#include "account/account_data.h"
#include "engine/scene.h"
#include "engine/sprite.h"
#include "features/activities/promotions/adv_mgr.h"
#include "features/chat/world_chat_data.h"
#include "features/friends/receive_stamina.h"
#include "foundation/time_mgr.h"
#include "lobby/game_friend_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/garden.h"
#include "net/protocol/item.h"
#include "playing.h"
#include "services/outside_service.h"
#include "tables/hero_talk.h"
#include "tables/player_levels.h"
#include "ui/ui_lobby_singleton.h"

namespace {

struct LobbyTest : Playing {
  static UI_LobbyEvent& Lobby() { return *UI_LobbyEvent::Instance(); }
  static AccountData& Player() { return *AccountData::Instance(); }

  // As after a battle.
  void ComeBack() {
    // Loading isn't immediate, and Lobby() could still give the old object. Live turns empty when
    // that one is destroyed, so the wait ends when the old lobby is gone and a new one is there.
    // References into the old lobby must not be used afterwards.
    Live<UI_LobbyEvent> before = &Lobby();
    world.Get<Scenes>().Load("03-Lobby");
    ASSERT_TRUE(Reach([&] { return !before && !UI_LobbyEvent::IsNull(); }));
    world.Run(0.5f);
  }
  void CoverAndUncover() {
    Lobby().ShowLobby(false, true);
    world.Run(0.1f);
    Lobby().ShowLobby(true, true);
  }
};

TEST_F(LobbyTest, WhatIsOpenIsSuggested) {
  ASSERT_TRUE(EnterLobby());
  // CheckCommonTip() shows one suggestion, the first that applies: the daily challenge, then a
  // battle, then the brawl. Each step below removes the reason for the one before.
  auto suggests = [&](std::string_view text) {
    Lobby().CheckCommonTip();
    world.Run(0.5f);
    return Sees(text);
  };
  EXPECT_TRUE(suggests("A daily challenge is open."));
  TakePictures("suggestion");
  Lobby().CloseCommonTip();
  // Uses up both daily challenges on the server. The closed suggestion must not return merely
  // because the new counts arrive.
  servers.Do("set_stat('Daily_Gold_ChallengeTime', 99) set_stat('Daily_Fragment_ChallengeTime', 99)");
  Settle();
  EXPECT_FALSE(Sees("A daily challenge is open."));
  EXPECT_TRUE(suggests("You have stamina for a battle."));
  // Too little for a battle, so the next suggestion gets its turn.
  Player().RoleInfo->stamina = 7;
  EXPECT_TRUE(suggests("The brawl is open."));
}

TEST_F(LobbyTest, TheHeroGreetsFloatsAndAnswersTaps) {
  ASSERT_TRUE(EnterLobby());
  auto row = HeroTalkLangStaticDataSingleton::Instance()->GetStaticData(Lobby().curTalkHeroId);
  ASSERT_TRUE(row);
  auto said = [] { return Lobby().talkContentText->text(); };
  EXPECT_EQ(said(), row->m_mapTalkTimeLang.at(HeroTalkTimeStaticDataSingleton::Instance()->GetCurTalkTime()));
  EXPECT_TRUE(Lobby().tweener.IsRunning());

  // Kept in order to put it back after the loop, which changes the friendship of the hero on show.
  const uint32_t own_friendship = Player().GetHeroInfoByUID(row->m_uHeroId)->friendship;
  // The time of day, three everyday lines, and those of friendship.
  for (auto [friendship, lines] : {std::pair{0u, 4u}, {600, 7}, {99999, 9}}) {
    Player().UpdateHeroFriendShip(row->m_uHeroId, friendship);
    std::set<std::string> heard;
    // The lines are drawn at random, and 300 taps are plenty to hear each of at most nine. The
    // same line never comes twice in succession, or a tap would seem to do nothing.
    for (int tap = 0; tap < 300; ++tap) {
      std::string before = said();
      Lobby().OnDrawingClick();
      ASSERT_NE(said(), before);
      heard.insert(said());
    }
    EXPECT_EQ(heard.size(), lines);
  }
  Player().UpdateHeroFriendShip(row->m_uHeroId, own_friendship);
  // The talk and the buttons beside it both disappear by themselves, and a tap brings both back.
  world.Run(4);
  EXPECT_FALSE(Lobby().heroTalkContainer->IsActive() || Lobby().changeBtnGroup->object()->IsActive());
  Click(*Lobby().heroImage);
  EXPECT_TRUE(Lobby().heroTalkContainer->IsActive() && Lobby().changeBtnGroup->object()->IsActive());
  TakePictures("Lobby");

  // A full screen ends the talk; after it the hero floats on and answers again.
  CoverAndUncover();
  EXPECT_FALSE(Lobby().heroTalkContainer->IsActive());
  EXPECT_TRUE(Lobby().tweener.IsRunning());
  Click(*Lobby().heroImage);
  EXPECT_TRUE(Lobby().heroTalkContainer->IsActive());
  // Covered while the hero still slides in.
  Lobby().UpdateMainDrawing();
  CoverAndUncover();
  world.Run(1);
  Click(*Lobby().heroImage);
  EXPECT_TRUE(Lobby().heroTalkContainer->IsActive());
  ComeBack();
  EXPECT_TRUE(Lobby().tweener.IsRunning());
  EXPECT_FALSE(Lobby().heroTalkContainer->IsActive()) << "greets once in a login";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(LobbyTest, ShowsWhatItKnowsToAPlayerOfANewerServer) {
  // Set before the login, so the lobby meets a background it doesn't know the first time it is
  // built.
  servers.Do("set_stat('BackGround', 999)");
  ASSERT_TRUE(EnterLobby());
  // Level 41 and VIP 13 lie above what the client's tables hold. The highest known rows have to
  // serve: the stamina of level 40 and the page of V12.
  Player().RoleInfo->level = 41;
  Player().RoleInfo->vipLv = 13;
  Player().sundryInfo = nullptr;
  // Cleared so that the value checked below can't be left over from the login.
  Player().maxStamina = 0;
  Player().UpdataMaxStamina();
  ComeBack();
  TakePictures("newer_server");
  EXPECT_TRUE(Lobby().heroImage->sprite());
  EXPECT_TRUE(Lobby().bgImage->sprite());
  EXPECT_EQ(Player().maxStamina, PlayerExpStaticDataSingleton::Instance()->GetStaticData(40)->m_uiStamina);
  EXPECT_GT(ReceiveStaminaMgr::totalMaxCount(), 0);
  ASSERT_TRUE(Push("VIP"));
  EXPECT_TRUE(Sees("V12"));
}

TEST_F(LobbyTest, OpensAgainWhatTheBattleCameFrom) {
  ASSERT_TRUE(EnterLobby());
  using enum LobbyOpenPanel;
  for (LobbyOpenPanel panel : {ADVENTURE_PANEL /* the hub was its last page */, LobbyOpenPanel(15)}) {
    // The lobby reads this when it is made and must reset it to NONE, or the same screen would
    // open at each return.
    Player().lobbyOpenPanelEnum = panel;
    ComeBack();
    EXPECT_EQ(Player().lobbyOpenPanelEnum, NONE);
    EXPECT_TRUE(Lobby().IsRootShow()) << "where no screen opens, the player isn't left before an empty one";
  }
}

TEST_F(LobbyTest, ThePromotionsOpenOnceAndPaymentStartsAllTheSame) {
  ASSERT_TRUE(EnterLobby());
  Player().IsAdvShow = false;
  // The promotions need level 9. The second 9 shows that they don't open twice, because IsAdvShow
  // is kept in the account and outlives the lobby.
  for (auto [level, opens] : {std::pair{8u, false}, {9, true}, {9, false}}) {
    Player().RoleInfo->level = level;
    // Drops the calls made so far, so that the one counted below belongs to this return.
    ServiceOf(Outside::Payment).TakeCalls();
    ComeBack();
    EXPECT_EQ(AdvMgr::Instance()->advCanvas.IsOpen(), opens);
    EXPECT_EQ(ServiceOf(Outside::Payment).TakeCalls().size(), 1u);
  }
}

TEST_F(LobbyTest, RedDotsAndLevelFollowWhenItComesBack) {
  // The first daily gift counts as taken, so the shop has no reason for a red dot at the start.
  servers.Do("account.role.level = 10 set_stat(row_of('RechargeGiftbagInfo', 1).DailyStatisID, 1)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_FALSE(Lobby().shopHint->IsActiveSelf() || Lobby().objLvMax->IsActiveSelf());
  servers.Do("set_stat('MonthCardEndTime', now() + DAY)");
  // The month card has to reach the client first, as the dots are worked out when the lobby is
  // uncovered.
  ASSERT_TRUE(Settle());
  CoverAndUncover();
  EXPECT_TRUE(Lobby().shopHint->IsActiveSelf() && GameFriendMgr::Instance()->mRed->IsActiveSelf());
  EXPECT_FALSE(Lobby().summonRemind->IsActiveSelf()) << "pets come later";
  Player().RoleInfo->level = 40;
  CoverAndUncover();
  EXPECT_TRUE(Lobby().summonRemind->IsActiveSelf() && Lobby().objLvMax->IsActiveSelf());

  const auto now = uint32_t(TimeMgr::Instance()->GetCurrentServerTime());
  auto building = New<Protocol::MillItem>();
  building->millId = 1;
  building->holes = {New<Protocol::MillHole>()};
  Player().gardenInfo = New<Protocol::MillInfo>();
  Player().gardenInfo->items = {building};
  // An end of 0 means that nothing is growing, so it must not count as long finished. An end of
  // exactly now is done, one a minute ahead isn't.
  for (auto [end, is_done] : {std::pair{0u, false}, {now, true}, {now + 60, false}}) {
    building->holes[0]->endTime = end;
    Lobby().UpdateGardenRedpoint();
    EXPECT_EQ(Lobby().gardenRedpoint->IsActiveSelf(), is_done) << end;
  }
}

TEST_F(LobbyTest, TheChatBarShowsUnseenLinesAndUsesOldOnesAgain) {
  auto line = [](Protocol::ChatType kind, int number) {
    auto info = New<WorldChatInfo>();
    info->eChatType = kind;
    info->strName = "Robin";
    info->strChatContent = "line " + std::to_string(number);
    return info;
  };
  ASSERT_TRUE(EnterLobby());
  WorldChatData& chats = *WorldChatData::Instance();
  chats.Clear();
  chats.worldChatList = {line(Protocol::world, 1), line(Protocol::world, 2)};
  chats.guildChatList = {line(Protocol::guild, 1)};
  // Two world lines are unseen, while the guild's has no such mark. The bar therefore gets two
  // lines, and showing them brings the count of unseen ones to 0.
  chats.chatRemark[Protocol::world] = 2;
  ComeBack();
  GameFriendMgr& bar = *GameFriendMgr::Instance();
  EXPECT_EQ(chats.CheckNewNotifyCount(Protocol::world), 0);
  EXPECT_EQ(bar.mParent->ChildCount(), 2u) << "the guild's line was seen";
  EXPECT_EQ(bar.mParent->children().back()->Get<WorldChatTips>()->msgText->text(),
            "<color=#C6FC0BFF>Robin</color> line 2");
  // Sends 37 lines, alternately from the system and the guild. Fewer than eight objects may exist
  // afterwards, so old ones are filled again and moved to the end. The last number is odd and so a
  // system line, which shows no name.
  for (int number = 3; number < 40; ++number) {
    bar.UpdateWorldChat(line(number % 2 ? Protocol::sys : Protocol::guild, number));
    world.Run(0.6f);
  }
  TakePictures("LobbyChat");
  EXPECT_LT(bar.mParent->ChildCount(), 8u);
  EXPECT_EQ(bar.mParent->children().back()->Get<WorldChatTips>()->msgText->text(), "line 39");
}

}  // namespace
