/*
 * Hands notices straight to the receiver and reads them back in the two places where they appear,
 * the scrolling strip and the chat. The fixture loads the tables, puts the managers on one object
 * and makes the notice canvas below it. Send and SendAsAdministrator queue notices, Watch runs the
 * world until the strip is free and returns what was shown, and Chat returns the chat lines. A
 * notice waits until the world runs, so what is sent before one Watch competes for the order.
 */
#include <gtest/gtest.h>

#include "battle/logic/battle_logic_static.h"
#include "engine/template.h"
#include "engine/text.h"
#include "engine/world.h"
#include "features/chat/world_chat_data.h"
#include "features/notices/notice_mgr.h"
#include "features/notices/notice_receiver.h"
#include "foundation/game_define.h"
#include "foundation/time_mgr.h"
#include "net/protocol/login.h"
#include "tables/heroes.h"
#include "tables/language.h"
#include "tables/notices.h"

namespace {

// Rows of the table: heroes with priority 1, ranks 1, guilds 3, an awakening 0, free texts 0.
constexpr uint32_t kHero = 2, kGuild = 4, kRank = 5, kAwakening = 6, kUnknown = 99;

struct NoticesTest : testing::Test {
  NoticesTest() {
    LangStaticDataSingleton::CreateInstance()->Load();
    HeroStaticDataSingleton::CreateInstance()->Load();
    NoticeStaticDataSingleton::CreateInstance()->Load();
    managers->Add<GameDefine>();
    managers->Add<TimeMgr>();
    // The brackets and the plus have a meaning in regular expressions: taken as a pattern, this
    // name would match "Ann aab" but not itself.
    receiver->SetPlayerName("Ann (a+b)");
    Template::Load("_Prefabs/UI/Canvas/CanvasNotice.prefab")->Make(managers);
  }
  // What has reached the chat: the warnings, marked with "!", then the others.
  std::string Chat() const {
    std::string text;
    for (const auto& line : chats->cautionChatList) text += "!" + line->strName + "|" + line->strChatContent + ";";
    for (const auto& line : chats->systemChatList) text += line->strName + "|" + line->strChatContent + ";";
    return text;
  }
  // The arguments go in unformatted; putting them into the row's sentence is left to the receiver.
  void Send(uint32_t row, List<std::string> args) {
    Protocol::NoticeNotify notice;
    notice.noticeId = row;
    notice.noticeType = Protocol::SystemNotice;
    notice.args = std::move(args);
    receiver->OnReceiveMsg(notice);
  }
  void SendAsAdministrator(const char* text) {
    Protocol::GMNoticeNotify notice;
    notice.content = text;
    receiver->OnReceiveGMMsg(notice);
  }
  // What scrolls by until the strip stays free.
  std::string Watch() {
    std::string seen;
    // The short run before the first check lets the strip pick up a waiting notice, and the one
    // after each pass lets it begin the next. With nothing waiting, the result is an empty string.
    for (world.Run(0.05f); NoticeAnimation::Instance()->m_b_MoveState(); world.Run(0.05f)) {
      seen += NoticeMgr::Instance()->noticeText->text() + "\n";
      const auto notice = NoticeMgr::Instance()->currentNotice;
      // Waits for the notice to change, for 300 steps of 0.1 seconds at the most, so one that
      // stays can't hold this loop for more than 30 seconds.
      for (int step = 0; step < 300 && NoticeMgr::Instance()->currentNotice == notice; ++step) world.Run(0.1f);
    }
    return seen;
  }

  World world;
  // Members are initialised in the order of their declaration: this object has to come before the
  // two that are added to it, and all of them exist when the constructor's body runs.
  Object* managers = Object::Make("managers");
  NoticeReceiver* receiver = managers->Add<NoticeReceiver>();
  WorldChatData* chats = managers->Add<WorldChatData>();
};

// The administrator comes first, then the guild with the player's name in spite of its priority 3.
// The rest follows from the lowest number up: the free text with 0, the rank with 1, the guilds
// with 3. Owls and Foxes are equal and keep the order of their arrival.
TEST_F(NoticesTest, ComeByPriorityAndThoseAboutThePlayerFirst) {
  Send(kGuild, {"Owls"});
  Send(kRank, {"Ben", "7"});
  Send(kGuild, {"Foxes"});
  Send(kGuild, {"Ann (a+b)"});
  Send(kUnknown, {"Plain (text"});
  SendAsAdministrator("Rest at 8");
  EXPECT_EQ(Watch(),
            "Rest at 8\nThe guild Ann (a+b) has been founded.\nPlain (text\nBen has reached the rank 7!\n"
            "The guild Owls has been founded.\nThe guild Foxes has been founded.\n");
  // The chat has the same order, but its lines are split behind the name, and words before the
  // name are dropped: "The guild Owls has been founded." becomes "Owls" and " has been founded."
  EXPECT_EQ(Chat(),
            "!Rest at 8|Rest at 8;Ann (a+b)| has been founded.;Plain (text|;Ben| has reached the rank 7!;"
            "Owls| has been founded.;Foxes| has been founded.;");
  EXPECT_FALSE(NoticeAnimation::Instance()->m_go_BlackFrame->IsActive());
}

TEST_F(NoticesTest, BattlesShowOnlyAdministratorsAndTheLobbyAllOfThemLater) {
  Object* battle = Object::Make("battle");
  // This component is what makes it a battle. Until the object is destroyed, the rank has to wait,
  // and even the administrator's notice, though shown, doesn't reach the chat.
  battle->Add<BattleLogicStatic>();
  Send(kRank, {"Ben", "7"});
  SendAsAdministrator("Rest at 8");
  EXPECT_EQ(Watch(), "Rest at 8\n");
  EXPECT_EQ(Chat(), "");
  Destroy(battle);
  // The administrator's notice is shown a second time, now in the lobby, and the rank that waited
  // follows it.
  EXPECT_EQ(Watch(), "Rest at 8\nBen has reached the rank 7!\n");
  Send(kRank, {"Ben", "8"});
  receiver->NoticeClear();
  EXPECT_EQ(Watch(), "");
}

TEST_F(NoticesTest, NameHeroesAndPaintThem) {
  // Takes whichever hero the table begins with, so the test doesn't depend on a certain id or
  // name.
  const HeroStaticData& hero = *HeroStaticDataSingleton::Instance()->m_mapStaticData.begin();
  Send(kHero, {"Ben", std::to_string(hero.m_uiID)});
  EXPECT_EQ(Watch(), "Ben has summoned the hero " + hero.m_strDisplayName + "!\n");
  // An argument that isn't a number leaves the hero's name empty, and the notice is shown all the
  // same.
  Send(kHero, {"Ben", "no number"});
  EXPECT_EQ(Watch(), "Ben has summoned the hero !\n");
  Send(kAwakening, {"Ben", std::to_string(hero.m_uiID)});
  // The tag tells which part of the text is painted, from the first colour to the second. "Ben has
  // awakened " has 17 characters, so the hero's name begins at index 17, and its length is counted
  // by CountUnits.
  EXPECT_EQ(Watch(), "Ben has awakened " + hero.m_strDisplayName +
                         "<quad width=0 color1=#f6dc72 color2=#ff7a6b index=17 length=" +
                         std::to_string(CountUnits(hero.m_strDisplayName)) + ">\n");
}

}  // namespace
