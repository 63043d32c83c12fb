/*
 * Takes a player through life with a guild: browsing, applying, founding, running, handing over
 * and leaving one. Two pages matter most, the list for players without a guild and the info page
 * for members, and GuildMgr's curState tells which applies. The tests press buttons and then
 * compare the pages with OwnGuild, the client's own record. Others change the membership from the
 * server's side, while a popup is open, behind another screen or between a question and its
 * answer. The page must then follow the new state without an error box.
 */
#include "account/account_data.h"
#include "engine/drop_down.h"
#include "engine/text_field.h"
#include "features/chat/world_chat_data.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/guild_player_info_item.h"
#include "features/guild/info/guild_detail_info_panel.h"
#include "features/guild/info/guild_handle_popup.h"
#include "features/guild/joining/guild_no_join_panel.h"
#include "features/guild/joining/guild_simple_info_panel.h"
#include "features/pve/adventuring.h"
#include "features/shop/shop_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/social.h"

namespace {

using eState = GuildMgr::eState;

struct GuildTest : Adventuring {
  static eState State() { return GuildMgr::Instance()->curState; }
  static GuildNoJoinCanvas& Guilds() { return *OpenScreenOf<GuildNoJoinPanel>(); }
  static GuildDetailInfoCanvas& Info() { return *OpenScreenOf<GuildDetailInfoPanel>(); }
  // The rows are gathered from the parent of playerInfoItem, so they come in the order in which
  // they are shown.
  static std::vector<GuildPlayerInfoItem*> Members() {
    return Info().playerInfoItem->parent()->AllBelow<GuildPlayerInfoItem>(false);
  }
  // A space follows each name, including the last, so expected strings must end with one.
  static std::string MemberNames() {
    std::string names;
    for (auto* row : Members()) names += row->player->player().name + " ";
    return names;
  }
  // Can be called again after a refusal, because the founding panel is opened only if it isn't
  // there yet. The checks are EXPECT and not ASSERT, since ASSERT can't be used in a function that
  // returns a value.
  testing::AssertionResult Found(std::string_view name, std::string_view description = "Tea at five") {
    if (!Guilds().createGuildPanel->IsActive()) Push("Found a guild");
    EXPECT_TRUE(TypeInto("guildNameInputField", name));
    EXPECT_TRUE(TypeInto("guildDecInputField", description));
    return Push("Found");
  }
};

TEST_F(GuildTest, GuildsAreBrowsedAndAnInvitationLeadsToTheInfoTab) {
  ASSERT_TRUE(EnterLobby());
  EXPECT_TRUE(UI_LobbyEvent::Instance()->guildRemind->IsActiveSelf());
  ASSERT_TRUE(Push("Guild"));
  EXPECT_FALSE(Pressable("‹"));
  TakePictures("GuildList");
  ASSERT_TRUE(Push("›"));
  // Keeps hold of this guild while curGuildInfo moves on to others; it is needed again for the
  // popup below.
  const auto by_members = Guilds().curGuildInfo;
  ASSERT_TRUE(Push("sortDropdown"));
  ASSERT_TRUE(Push("Score"));
  EXPECT_NE(Guilds().curGuildInfo->guildId, by_members->guildId);
  // There is nothing to search for while the field is empty.
  EXPECT_FALSE(Pressable("Search"));
  ASSERT_TRUE(TypeInto("searchInputField", "Mothfolk"));
  ASSERT_TRUE(Push("Search"));
  EXPECT_TRUE(Sees("1/1"));
  ASSERT_TRUE(Push("Members"));
  TakePictures("GuildMembersPopup");
  GuildSimpleInfoPanel& popup = *GuildSimpleInfoPanel::Instance();
  // Asks for a second guild while the popup still shows the first. The number of rows must be that
  // of the new guild, so the old rows have to go.
  popup.Request(by_members);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(popup.rootCanvas->object()->AllBelow<GuildPlayerInfoItem>(false).size(), by_members->memberCnt);
  ASSERT_TRUE(Then({"×", "Apply"}));
  EXPECT_EQ(HintText(), LanguageText("ScriptText027"));
  ASSERT_TRUE(Push("Refresh"));
  // Refreshing ends the search with its single page and returns to page two of the full list.
  EXPECT_TRUE(Sees("2/6"));
  // An answer without any guilds must clear the current one, or Apply would still refer to it.
  Command("send('GuildListRes', { type = 1, pageNum = 1 })");
  EXPECT_FALSE(Guilds().curGuildInfo || Pressable("Apply"));

  ASSERT_TRUE(Push("Invitations"));
  TakePictures("GuildInvitations");
  ASSERT_TRUE(Push("Details"));
  EXPECT_EQ(popup.rootCanvas->nameText->text(), "Tidewardens");
  // Refuses the first invitation and accepts the next one.
  ASSERT_TRUE(Then({"×", "Refuse", "Accept"}));
  EXPECT_EQ(State(), eState::Info);
  EXPECT_EQ(Members().size(), OwnGuild().guildInfo->memberCnt);
  // A plain member gets none of the controls for running the guild.
  EXPECT_FALSE(Pressable("Manage") || Pressable("Rename") || Pressable("Save") || Pressable("Applications"));
  TakePictures("GuildInfoOfAMember");

  ASSERT_TRUE(Push("Leave"));
  ASSERT_TRUE(Confirm());
  // Applying right after leaving is refused; two days later it works.
  ASSERT_TRUE(Push("Apply"));
  EXPECT_EQ(HintText(), LanguageText("guildnote7"));
  Command("skip 2 days");
  ASSERT_TRUE(Push("Apply"));
  EXPECT_TRUE(Reach([] { return State() == eState::Info; })) << "the second guild of one visit shows too";
  ASSERT_TRUE(Settle());
  EXPECT_EQ(Members().size(), OwnGuild().guildInfo->memberCnt);
  EXPECT_TRUE(WorldChatData::Instance()->guildChatList.empty()) << "the former guild's greeting is gone";
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildTest, TheRecordThatIsHeldShowsWhenANewOneIsRefused) {
  ASSERT_TRUE(EnterLobby("developer"));
  // The server refuses the request for the guild's record. After the error box is confirmed, the
  // page must still be built from the record that came with the login.
  Command("refuse GuildInfoRes 1");
  ASSERT_TRUE(Push("Guild"));
  ASSERT_TRUE(Confirm());
  EXPECT_TRUE(Pressable("Leave"));
}

TEST_F(GuildTest, FoundingIsCheckedInOrder) {
  servers.Do("account.role.diamond = 300");
  ASSERT_TRUE(Go({"Guild"}));
  // Both texts are turned down with a hint and no box, although there are enough diamonds.
  for (auto [name, description, hint] : {std::tuple{"Oldda", "mn", "guildnote23"}, {"A", "", "guildnote9"}}) {
    ASSERT_TRUE(Found(name, description));
    EXPECT_EQ(HintText(), LanguageText(hint));
  }
  TakePictures("GuildFounding");
  const Color exactly_enough = Guilds().costText->color();
  // 300 is exactly the price, so 299 is the first amount that must change the colour. Only the
  // client's copy is altered and nothing announces it, hence the explicit redraw.
  Role().diamond = 299;
  Guilds().Redraw();
  EXPECT_NE(Guilds().costText->color(), exactly_enough);
  ASSERT_TRUE(Found("Owls"));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent302"));
  // Removes the box without answering it, so that neither of its choices takes effect.
  Destroy(Visible<MessageBoxUnit>()->object());
  // Matches the server's amount again, so the next attempt gets past the price check and reaches
  // the server.
  Role().diamond = 300;
  ASSERT_TRUE(Found("Mothfolk"));
  EXPECT_EQ(BoxText(), LanguageText("Protocol.GuildCreateError.GuildCreate_Guild_Name_Exist"));
  ASSERT_TRUE(Confirm());
  Command("refuse GuildCreateRes 77");
  ASSERT_TRUE(Found("Owls"));
  // The code 77 has no text of its own here and is shown with this one.
  EXPECT_EQ(BoxText(), LanguageText("Protocol.GuildDisbandError.GuildDisband_Db_Error"));
  ASSERT_TRUE(Confirm());
  Command("refuse");
  ASSERT_TRUE(Found("Owls"));
  // 300 less the price of 300: the attempts that were refused before must have cost nothing.
  EXPECT_EQ(Role().diamond, 0u);
  EXPECT_EQ(OwnGuild().guildInfo->announce, "Tea at five");
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildTest, AChiefRunsTheGuildHandsItOverAndLeaves) {
  ASSERT_TRUE(Go({"Guild"}));
  ASSERT_TRUE(Found("Owls"));
  ASSERT_TRUE(TypeInto("decInputField", "Tea at six"));
  ASSERT_TRUE(Then({"Save", "Rename"}));
  ASSERT_TRUE(TypeInto("nameInputField", "Larks"));
  ASSERT_TRUE(Push("Rename"));
  EXPECT_EQ(Info().nameText->text() + ", " + OwnGuild().guildInfo->announce, "Larks, Tea at six");

  ASSERT_TRUE(Then({"Manage", "Recruit"}));
  ASSERT_TRUE(TypeInto("recruitDecInputField", "abc"));
  ASSERT_TRUE(Push("Publish"));
  EXPECT_EQ(HintText(), LanguageText("StaticScriptText347"));
  // "abc" is refused with three bytes while this passes with fewer characters, so the length can't
  // be a count of characters.
  ASSERT_TRUE(TypeInto("recruitDecInputField", "éé"));  // two characters, four bytes
  ASSERT_TRUE(Push("Publish"));
  TakePictures("GuildRecruit");
  Command("skip 4 days");
  EXPECT_TRUE(Pressable("Publish"));
  // Together with the four days above this makes a week, which brings back the weekday of the
  // start. Leaving, which comes at the end, is refused on some days, as the next test shows.
  Command("skip 3 days");

  ASSERT_TRUE(Then({"×", "Applications", "Accept", "Accept", "Accept"}));
  TakePictures("GuildApplications");
  ASSERT_TRUE(Then({"Refuse", "×"}));
  EXPECT_FALSE(GuildMgr::Instance()->rootCanvas->infoRedTipObj->IsActiveSelf());
  EXPECT_EQ(MemberNames(), "Practice Saltmarsh Pike Juniper ");
  // The score is worked out on the server, so the expected text is asked from there and not
  // written down here.
  EXPECT_EQ(Info().scoreText->text(),
            Command("local guilds = require('answers.guild.guilds') return guilds.brief(guilds.own()).score"));
  ASSERT_TRUE(Push("Juniper"));
  TakePictures("GuildMemberMenu");
  ASSERT_TRUE(Push("Make elder"));
  EXPECT_EQ(HintText(), "Juniper is now Elder.");
  // The list is sorted by rank, so Juniper moves from the last place to the one behind the chief.
  EXPECT_EQ(MemberNames(), "Practice Juniper Saltmarsh Pike ");
  ASSERT_TRUE(Push("Juniper"));
  EXPECT_FALSE(Pressable("Remove")) << "not an elder";
  // Juniper has to lose the rank of elder first, which frees the place that the next promotion may
  // need; Pike is then removed, leaving three of thirty.
  ASSERT_TRUE(Then({"Make officer", "Pike", "Remove"}));
  ASSERT_TRUE(Confirm());
  EXPECT_TRUE(Sees("3/30"));
  ASSERT_TRUE(Push("Leave"));
  // A chief can't leave while others remain, so the guild is handed over below.
  EXPECT_EQ(HintText(), LanguageText("guildnote18"));

  ASSERT_TRUE(Then({"Manage", "Recruit", "Invite"}));
  EXPECT_TRUE(Sees("Invited"));
  ASSERT_TRUE(Then({"×", "Saltmarsh", "Make chief"}));
  ASSERT_TRUE(Confirm());
  // The new chief comes first, and the former one has dropped to the end as a plain member.
  EXPECT_EQ(MemberNames(), "Saltmarsh Juniper Practice ");
  EXPECT_FALSE(Pressable("Manage"));
  ASSERT_TRUE(Push("Leave"));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(State(), eState::NoJoin);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildTest, AChiefWhoIsLeftAloneDisbandsButNotOnAnActivityDay) {
  ASSERT_TRUE(Go({"Guild"}));
  ASSERT_TRUE(Found("Owls"));
  // Accepts one applicant and removes him again, which leaves the chief alone; only then does
  // Leave disband the guild.
  ASSERT_TRUE(Then({"Applications", "Accept", "×", "Saltmarsh", "Remove"}));
  ASSERT_TRUE(Confirm());
  // The first day skipped to is one on which disbanding is refused, and the day after allows it.
  Command("skip 1 day");
  ASSERT_TRUE(Push("Leave"));
  EXPECT_EQ(HintText(), LanguageText("Guildactivity001"));
  Command("skip 1 day");
  ASSERT_TRUE(Push("Leave"));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(State(), eState::NoJoin);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildTest, MembersAreSortedAndFollowOnlyTheOwnGuildsList) {
  ASSERT_TRUE(EnterLobby("developer"));
  ASSERT_TRUE(Push("Guild"));
  TakePictures("GuildInfo");
  const auto score = [](auto* row) { return OwnGuild().GetMemberInfo(row->roleId())->score; };
  // The first click on a column sorts downwards and the second click on the same one upwards.
  Info().OnSortMemberClick(1);
  EXPECT_TRUE(std::ranges::is_sorted(Members(), std::greater(), score));
  Info().OnSortMemberClick(1);
  EXPECT_TRUE(std::ranges::is_sorted(Members(), std::less(), score));
  Info().OnSortMemberClick(2);
  // Column 2 puts those who are online before the others.
  EXPECT_TRUE(std::ranges::is_partitioned(Members(),
                                          [](auto* row) { return OwnGuild().GetRoleInfo(row->roleId())->isOnline; }));

  const size_t count = Members().size();
  // This list belongs to guild 105 and not to the player's own, so the rows must stay and no popup
  // may open for it.
  Command("send('GuildMemberListRes', { guildId = 105, memberInfo = { memberList = {} } })");
  EXPECT_EQ(Members().size(), count);
  EXPECT_FALSE(GuildSimpleInfoPanel::Instance()->rootCanvas);
  Command(
      "send('GuildMemberListRes', { guildId = 101, memberInfo = { memberList = { { memberId = 77, memberType = 1 } } } "
      "})");
  EXPECT_EQ(MemberNames(), "77 ") << "a player without a brief goes by his number";

  ASSERT_TRUE(Push("Applications"));
  // The player is expelled while the applications are open, so that popup must not stay above the
  // list of guilds.
  Command("expel");
  EXPECT_EQ(State(), eState::NoJoin);
  EXPECT_TRUE(Pressable("Apply"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildTest, APageThatChangesBehindAnotherScreenIsThereAfterwards) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Guild"));
  // The cases build on each other: the first joins a guild, and the second needs that membership
  // to be expelled from.
  for (const auto& [happens, shows] : {std::pair{"join_guild 3", "Leave"}, {"expel", "Apply"}}) {
    ShopMgr::Instance()->Show(true);
    Command(happens);
    ASSERT_TRUE(Push("btnBack"));
    EXPECT_TRUE(Pressable(shows)) << happens;
    TakePictures("GuildUncovered");
  }
  EXPECT_TRUE(AllIsWell());
}

TEST_F(GuildTest, AQuestionThatANewMembershipHasOvertakenIsNoFailure) {
  ASSERT_TRUE(EnterLobby());
  // The order matters here too. The first case starts without a guild and ends in one, the second
  // needs that guild and loses it, and the third joins again with role 2 before it asks for
  // applications.
  const struct {
    const char *question, *happens, *before = "";
  } cases[] = {{"GuildInviteListReq", "join_guild 4"},
               {"GuildInfoReq", "expel"},
               {"GuildApplyListReq", "expel", "join_guild 2"}};
  for (const auto& [question, happens, before] : cases) {
    bool is_asked = false;
    // The callback refers to is_asked, which ends with this round. The next round replaces it, and
    // after the last one it is set to null.
    servers.on_request = [&](const std::string& name, const Protocol::Message*) { is_asked |= name == question; };
    // Wraps the server's handler for one call. The wrapper puts the real handler back, then
    // changes the membership and only then answers, so the question arrives under the old
    // membership and is answered under the new one.
    servers.Do(
        Format("local real = {0} function {0}() {0} = real require('world.commands').type_line('{1}') real() end",
               question, happens));
    Command(before);
    ASSERT_TRUE(Push("Guild"));
    EXPECT_TRUE(is_asked) << question;
    EXPECT_EQ(BoxText(), "") << question;
    // Takes the guild screen down, so that the next round opens it anew and sends its questions
    // again.
    GuildMgr::Instance()->DestoryCanvas();
  }
  servers.on_request = nullptr;
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
