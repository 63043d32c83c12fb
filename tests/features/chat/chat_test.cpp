/*
 * Follows chat lines from the player or from others on the practice server into the world, guild,
 * notice and private windows. Lua commands let other characters speak, change what the server
 * holds or cut the connection, while the player's part is done with pushes and typed text. The
 * tests cover the word filter, the limits on speaking and reporting, the histories kept for
 * channels and partners, and requests whose answer never comes. The last one sends awkward texts
 * through the screens that show names, chat, mail or the guild.
 */
#include "account/account_data.h"
#include "engine/fonts.h"
#include "engine/rich_text.h"
#include "engine/text_field.h"
#include "engine/toggle.h"
#include "features/chat/canvas_world_chat.h"
#include "features/chat/chat_item.h"
#include "features/chat/chat_mgr.h"
#include "features/chat/world_chat_data.h"
#include "features/chat/world_chat_mgr.h"
#include "features/friends/friend_canvas.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/mail/mail_box_canvas.h"
#include "features/mail/mail_box_mgr.h"
#include "features/pve/adventuring.h"
#include "lobby/game_friend_mgr.h"

namespace {

struct ChatTest : Adventuring {
  static CanvasWorldChat& Window() { return *WorldChatMgr::Instance()->rootCanvas.get(); }
  static std::vector<ChatItem*> Lines() { return Window().object()->AllBelow<ChatItem>(false); }
  void Speak(int count, const char* name) {
    Command(Format("for n = 1, {0} do require('answers.chat').to_world(cast.by_name('{1}'), 'line ' .. n) end", count,
                   name));
  }
};

TEST_F(ChatTest, AWorldLineIsFilteredEchoedAndCoolsDown) {
  ASSERT_TRUE(Go({"Chat"}));
  EXPECT_TRUE(Sees(LanguageText("DefaultSystemText")));
  EXPECT_FALSE(Window().guildToggle->IsUsable());
  Command("notice");
  ASSERT_TRUE(Push("Notices"));
  EXPECT_TRUE(Reach([] { return Lines().size() == 1; }));
  TakePictures("ChatNotices");

  // Spoken while the Notices tab is in front and World hasn't been built yet. The line must join
  // the tab's history instead of replacing it.
  Speak(1, "Wick");
  ASSERT_TRUE(Push("World"));
  EXPECT_EQ(Lines().size(), 4u) << "a line for a tab that wasn't built leaves its history";
  ASSERT_TRUE(TypeInto("worldChatInput", "damn, that hurt"));
  ASSERT_TRUE(Push("Send"));
  // The filter puts one asterisk for each letter of the word, four here, and leaves the rest
  // alone. The lobby's short list of lines has to show the filtered text too.
  EXPECT_EQ(Lines().back()->msgText->text(), "****, that hurt");
  EXPECT_TRUE(GameFriendMgr::Instance()->mParent->children().back()->Get<WorldChatTips>()->msgText->text().ends_with(
      "****, that hurt"));
  // Follows the first line at once, so the pause between lines forbids it. The field is emptied
  // nevertheless.
  ASSERT_TRUE(TypeInto("worldChatInput", "again"));
  ASSERT_TRUE(Push("Send"));
  EXPECT_EQ(HintText(), LanguageText("chatnote01"));
  EXPECT_EQ(Window().worldChatInput->text(), "");
  TakePictures("ChatWorld");

  // Input that is no valid channel, here 0 and a letter, ends in channel 1, where the earlier
  // lines are. Channel 12 starts with an empty list, because the lines of another channel don't
  // follow the player.
  for (auto [typed, channel] : {std::pair{"0", 1}, {"x", 1}, {"1", 1}, {"12", 12}}) {
    ASSERT_TRUE(TypeInto("worldChatChannelInput", typed));
    ASSERT_TRUE(Push("Change"));
    EXPECT_TRUE(Sees(LanguageText("ClientLang_77", channel)));
    EXPECT_EQ(Lines().empty(), channel == 12);
  }
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ChatTest, TheClickedSpeakerIsAskedAndReportedAlsoAfterHisRowIsReused) {
  ASSERT_TRUE(Go({"Chat", "World"}));
  ASSERT_TRUE(Push(*Lines()[0]->object()->FindBelow("headIcon")));
  TakePictures("ChatCard");
  // More lines than the window keeps: of the old ones and these 60, the last 50 remain. The row
  // that was clicked now belongs to another speaker, so the open card has to remember the person
  // and not the row.
  Speak(60, "Wick");
  EXPECT_EQ(Lines().size(), 50u);
  ASSERT_TRUE(Then({"Add friend", "Report"}));
  EXPECT_FALSE(Pressable("Send report")) << "no reason is chosen";
  ASSERT_TRUE(Push("Cheating"));
  TakePictures("ChatReport");
  ASSERT_TRUE(Push("Send report"));
  EXPECT_EQ(HintText(), LanguageText("ClientLang_7"));
  // The first speaker was Osric; a report that read the reused row would name Wick.
  EXPECT_EQ(Command("cast.by_id(books('chat').reported[1]).name"), "Osric");
  // The request is answered by the other side, so the list is watched until the new friend
  // appears; a count of zero reads as false.
  EXPECT_TRUE(Reach(
      [] { return std::ranges::count(Friends().friendInfoList, "Osric", [](auto& info) { return info->name; }); }));

  // Puts the day's count of reports at 5, after which the next one is refused with a hint.
  Command("set_stat('Daily_Report_Times', 5)");
  ASSERT_TRUE(Then({"Report", "Send report"}));
  EXPECT_EQ(HintText(), LanguageText("CanNotSpeakReportNumMax"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ChatTest, TheGuildsChatHasTheChiefsGreetingAndKeepsItsHistory) {
  ASSERT_TRUE(EnterLobby("developer"));
  ASSERT_TRUE(Then({"Chat", "guildToggle"}));
  EXPECT_TRUE(Sees(LanguageText("DefaultGuildText")));
  ASSERT_TRUE(TypeInto("guildChatInput", "Good evening"));
  ASSERT_TRUE(Push("Send"));
  ASSERT_TRUE(Push(*Lines()[0]->object()->FindBelow("headIcon")));
  EXPECT_TRUE(Pressable("Add friend"));

  // The flag bIsRoleInfoReq says that the next briefs belong to the chat's request. It has to fall
  // when the answer is empty, when the window closes and when the line breaks; if it stayed set,
  // briefs meant for the guild would be taken for the chat's.
  WorldChatInfo stranger;
  stranger.eChatType = Protocol::guild;
  stranger.ulRoleId = 5;
  WorldChatMgr::Instance()->GetRoleInfoReq(stranger);
  ASSERT_TRUE(Settle());
  EXPECT_FALSE(WorldChatMgr::Instance()->bIsRoleInfoReq) << "an empty list of briefs ends the request too";
  WorldChatMgr::Instance()->GetRoleInfoReq(stranger);
  WorldChatMgr::Instance()->DestroyCanvas();
  EXPECT_FALSE(WorldChatMgr::Instance()->bIsRoleInfoReq) << "the next briefs are the guild's";

  WorldChatMgr::Instance()->GetRoleInfoReq(stranger);
  servers.Do("cut()");
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>() && Push("m_GoConfirm"));
  EXPECT_FALSE(WorldChatMgr::Instance()->bIsRoleInfoReq) << "the answer was lost";
  // The guild's own briefs did arrive after the reconnection, so the lost request has not
  // swallowed them.
  EXPECT_FALSE(OwnGuild().roleInfoDic.empty());

  ASSERT_TRUE(LogInAgain("developer"));
  ASSERT_TRUE(Then({"Chat", "guildToggle"}));
  EXPECT_EQ(Lines()[0]->msgText->text(), "Good evening");
}

TEST_F(ChatTest, AGameMasterTypesCommandsThatNeverAppearAsChat) {
  ASSERT_TRUE(EnterLobby("developer"));
  // Replaces the server's command with one that notes the rest of the line, which shows that "mark
  // here" arrived as a command with the argument "here".
  servers.Do("require('answers.operator_chat').mark = function(rest) books('marks').rest = rest end");
  ASSERT_TRUE(Then({"Friends", "Commands"}));
  // Counted before the commands and compared afterwards: an unknown command, one with an answer
  // and one without must all leave the system channel's history as it was.
  const size_t lines = WorldChatData::Instance()->LinesOf(Protocol::sys).size();
  for (const char* line : {"###nothing", "###myip", "mark here"}) {
    ASSERT_TRUE(TypeInto("chatField", line));
    Press(Key::Enter);
  }
  ASSERT_TRUE(Settle());
  EXPECT_EQ(Command("books('marks').rest"), "here");
  EXPECT_TRUE(Sees("Current IP: 127.0.0.1"));
  EXPECT_EQ(WorldChatData::Instance()->LinesOf(Protocol::sys).size(), lines);
  TakePictures("ChatCommands");
  ASSERT_TRUE(Push("exitTrigger"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ChatTest, TheOlderWindowKeepsAHistoryForEachPartner) {
  ASSERT_TRUE(EnterLobby());
  ChatMgr& chat = *ChatMgr::Instance();
  const Protocol::FriendInfo& partner = *Friends().friendInfoList[0];
  // The window exists but is hidden, so the line goes to a bubble, which is gone after 3.1.
  chat.OnReceiveMsg(partner.roleId, "Knock knock");
  EXPECT_FALSE(chat.rootCanvas->object()->IsActive());
  EXPECT_TRUE(Sees("Knock knock")) << "in the bubble";
  world.Run(3.1f);
  EXPECT_FALSE(Sees("Knock knock"));
  chat.OnShowPanel(partner);
  // Comes from someone else while the partner's window is open. The sender is noted as unread, and
  // the text stays out of the history on display.
  chat.OnReceiveMsg(7, "Wrong door");
  EXPECT_EQ(chat.needReadChatList, List<uint64_t>{7});
  EXPECT_EQ(chat.rootCanvas->historyTextArea->text(), "<color=#462B0EFF>Knock knock</color>\n");
}

// Tags, placeholders, escapes, great length and broken UTF-8, as Lua writes them and as they must appear.
struct HostileWords {
  // Lua source for the string, quotes or brackets included, because it is pasted into a command as
  // it stands.
  const char* lua;
  std::string shown;
};

TEST_F(ChatTest, HostileWordsAreShownLiterallyEverywhere) {
  // Tags and placeholders would change the text if it were parsed as markup or used as a format.
  // The long brackets keep Lua from reading the escapes, so the backslashes themselves must
  // appear. For the broken UTF-8, the check relies on the readable beginning alone.
  const HostileWords cases[] = {{"'<size=200><b>x</color>'", "<size=200><b>x</color>"},
                                {"'{0}{1:D9}}{'", "{0}{1:D9}}{"},
                                {"[[a\\nb\\u0041\\]]", "a\\nb\\u0041\\"},
                                {"('W'):rep(2000)", std::string(2000, 'W')},
                                {"'bad\\xff\\xc3(\\xe2\\x82'", "bad"}};
  ASSERT_TRUE(EnterLobby("developer"));
  for (const HostileWords& words : cases) {
    SCOPED_TRACE(words.lua);
    // In how many texts of the screen they stand whole, seen or scrolled away.
    const auto count = [&](const Component& screen) {
      // The runs are what remains after markup was read, so a tag taken as markup would be absent
      // from them. They are joined first, because one text may be split over several runs.
      return std::ranges::count_if(screen.object()->AllBelow<Text>(false), [&](const Text* text) {
        std::string shown;
        for (const TextRun& run : text->Runs()) shown += run.text;
        return shown.find(words.shown) != shown.npos;
      });
    };
    // Puts the words into a friend's and a member's name, the guild's name and announcement, a
    // world line, a private line and a mail, so that each screen below has several places to show
    // them. Doubled braces come out of Format as single ones; {0} takes the words.
    Command(Format(R"(local words, chat, guild = {0}, require('answers.chat'), require('answers.guild.guilds').own()
      local friend, member = cast.all()[1], cast.by_id(guild.members[2].memberId)
      friend.name, member.name, guild.guildName, guild.announce = words, words, words, words
      send('FriendInfoUpdateNotify', {{ info = {{ roleId = friend.roleId, name = words, state = 'Friend_Idle' }} }})
      chat.to_world(friend, words) chat.to_player(friend, words)
      require('answers.mail').send({{ title = words, content = words }}))",
                   words.lua));
    EXPECT_GE(count(*GameFriendMgr::Instance()), 1);
    ASSERT_TRUE(Then({"Chat", "World"}));
    EXPECT_GE(count(Window()), 2);
    TakePictures(Format("Hostile{0}Chat", &words - cases));
    ASSERT_TRUE(Then({"×", "Mail", "mailBoxDataBase(Clone)"}));
    EXPECT_GE(count(*MailBoxMgr::Instance()->rootCanvas.get()), 3);
    TakePictures(Format("Hostile{0}Mail", &words - cases));
    ASSERT_TRUE(Then({"←", "Friends", "friendListItem(Clone)"}));
    EXPECT_GE(count(*FriendMgr::Instance()->rootCanvas.get()), 4);
    TakePictures(Format("Hostile{0}Friends", &words - cases));
    ASSERT_TRUE(Push("Remove"));
    // The box wraps the words in marks that keep them literal, so the box's own tags and then
    // those marks are removed before the search.
    EXPECT_NE(WithoutLiteralMarks(WithoutTags(BoxText())).find(words.shown), std::string::npos);
    ASSERT_TRUE(Then({"Cancel", "←", "Guild"}));
    EXPECT_GE(count(*GuildMgr::Instance()->rootCanvas.get()), 3);
    TakePictures(Format("Hostile{0}Guild", &words - cases));
    // The words, up to 2000 letters long, must not push the guild's controls out of reach.
    EXPECT_TRUE(Pressable("Leave"));
    ASSERT_TRUE(Push("←"));
  }
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
