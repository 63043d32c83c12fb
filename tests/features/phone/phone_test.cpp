// The phone, played against the practice server.
#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "boot/audio/audio_manager.h"
#include "engine/rich_text.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/phone_canvas.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "features/phone/phone_script.h"
#include "foundation/language_text.h"
#include "playing.h"

namespace {

constexpr uint32_t kMira = 1001, kTorben = 1002, kFlowers = 206, kLocket = 207, kBondPoints = 308;

// OpenPhone starts with the login and ends at a tab. Reopen leaves an open phone with the arrow
// and enters again, so its chats are built up anew from the account.
struct Phone : Playing {
  void OpenPhone(const char* tab = "Chats") {
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Phone"));
    ASSERT_TRUE(Push(tab));
  }
  void Reopen(const char* tab = "Chats") {
    ASSERT_TRUE(Push("←"));
    ASSERT_TRUE(Push("Phone"));
    ASSERT_TRUE(Push(tab));
  }
  static uint64_t Count(uint32_t item) { return uint64_t(Player().GetItemCount(item)); }
  // A sound that is still fading doesn't count as back, so tests that expect the music to return
  // wait for this with Reach.
  static bool PlaysLobbyMusic() {
    const Sound& music = *AudioManager::Instance()->m_backSound;
    return music.AudioName == "Audio/BGM/BGM_Lobby" && music.IsPlaying() && !music.IsFading();
  }
};

TEST_F(Phone, AChatIsTypedAnsweredAndFollowedByTheNext) {
  ASSERT_TRUE(EnterLobby());
  TakePictures("phone_card");
  ASSERT_TRUE(Push("newChatPopup"));
  EXPECT_TRUE(Sees("Are you awake?")) << "the first line needs no typing";
  EXPECT_FALSE(Sees("All of them."));
  // The second line is typed first, so it needs a wait of up to 3 seconds.
  ASSERT_TRUE(Reach([this] { return bool(Sees("All of them.")); }, 3));
  ASSERT_TRUE(Push("Reply"));
  TakePictures("phone_reply");
  // Closes the choice of answers without giving one, and the question can still be answered
  // afterwards.
  Press(Key::Escape);
  EXPECT_FALSE(Pressable("I am on my way."));
  ASSERT_TRUE(Push("Reply"));
  ASSERT_TRUE(Push("I am on my way."));
  ASSERT_TRUE(Reach([this] { return bool(Sees("That is all for now.")); }, 10));
  EXPECT_TRUE(Sees("Good. Bring oil."));
  // Chapter 102 is in the account before the phone is opened again, so it came from the reply and
  // not from the reopening.
  EXPECT_EQ(Player().RoleInfo->dialogInfo->chapters.back()->id, 102u) << "the next one came with the reply";

  Reopen();
  ASSERT_TRUE(Push("Mira"));
  ASSERT_TRUE(Reach([this] { return bool(Pressable("Take it")); }, 5));
  TakePictures("phone_offer");
  EXPECT_TRUE(Sees("The first piece is yours."));
  const uint64_t flowers = Count(kFlowers);
  ASSERT_TRUE(Push("Take it"));
  EXPECT_EQ(Count(kFlowers), flowers + 3);
  // She still has something to say to it, so the closing line may not be there yet.
  EXPECT_FALSE(Sees("That is all for now."));
  ASSERT_TRUE(Reach([this] { return bool(Sees("That is all for now.")); }, 10)) << "what she says to it";
  // The offer can still be pressed, but the second time it brings a hint and no more flowers.
  ASSERT_TRUE(Push("Take it"));
  EXPECT_EQ(HintText(), LanguageText("cdkeynote01"));
  EXPECT_EQ(Count(kFlowers), flowers + 3);
  // Changing to another chat and back shows the lines that were already told at once, so these
  // checks need no wait.
  ASSERT_TRUE(Push("Fenn"));
  ASSERT_TRUE(Push("Mira"));
  for (const char* line : {"The first piece is yours.", "Too late.", "That is all for now."}) EXPECT_TRUE(Sees(line));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, GiftsFillTheLevelAndOpenABondChapter) {
  OpenPhone();
  ASSERT_TRUE(Push("Torben"));
  ASSERT_TRUE(Push("Gifts"));
  ASSERT_TRUE(Push("Wild flowers"));
  TakePictures("phone_gifts");
  ASSERT_TRUE(Push("Max"));
  // Half the level, 150 points, is missing. Seven flowers give 140 and eight give 160, so "Max"
  // rounds up to the first number that fills it.
  EXPECT_TRUE(Sees("8/20")) << "150 of 300 points, and 20 for each";
  world.Run(1.5f);
  EXPECT_FALSE(Pressable("Max")) << "it closes by itself";
  // The eight flowers are still chosen and count towards the level, so there is no room for
  // another gift until they are cleared.
  ASSERT_TRUE(Push("Silver locket"));
  EXPECT_FALSE(Pressable("Max")) << "the level is full";
  ASSERT_TRUE(Push("Clear"));
  ASSERT_TRUE(Push("Wild flowers"));
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("Give"));
  TakePictures("phone_bond");
  // One of the 20 flowers is gone, and its 20 points raise the friendship from 150 to 170. The
  // eight that were cleared cost nothing.
  EXPECT_EQ(Count(kFlowers), 19u);
  EXPECT_EQ(OwnedHero(kTorben)->friendship, 170u);
  // The gift opened a chapter, which follows in the same chat without another press.
  ASSERT_TRUE(Reach([this] { return bool(Sees("You are on most of them.")); }, 20));

  ASSERT_TRUE(Push("Gifts"));
  ASSERT_TRUE(Push("Silver locket"));
  ASSERT_TRUE(Push("+"));
  world.Run(1.5f);
  ASSERT_TRUE(Push("Give"));
  // The thanks and the new level come one after the other, and the two waits give each of them its
  // own picture.
  world.Run(3);
  TakePictures("phone_thanks");
  world.Run(2);
  TakePictures("phone_level");
  EXPECT_EQ(IntimacyOf(kTorben).Level(), 3u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, AnOfferTakenWhileTheHeroThanksIsAnsweredToo) {
  // Puts two chapters into the account before the login, so that the offer already stands in the
  // chat and no earlier chapter has to be played.
  servers.Do(
      "for _, id in ipairs({ 101, 301 }) do\n"
      "  table.insert(account.role.dialogInfo.chapters, { id = id, selectSequenceIds = { 0 } })\n"
      "end");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("newChatPopup"));
  ASSERT_TRUE(Reach([this] { return bool(Pressable("Take it")); }, 5));
  // The offer is taken directly after the gift, while the hero is still thanking for it. Neither
  // answer may push out the other.
  for (const char* button : {"Gifts", "Wild flowers", "OK", "Give", "Take it"}) ASSERT_TRUE(Push(button));
  // The closing line has to wait for the answer to the offer, "Too late.", which comes after the
  // thanks.
  EXPECT_FALSE(Sees("That is all for now."));
  EXPECT_TRUE(Reach([this] { return bool(Sees("Too late.")); }, 10));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, ABondAwardIsClaimedOnce) {
  OpenPhone();
  ASSERT_TRUE(Push("Mira"));
  ASSERT_TRUE(Push("Bond awards"));
  TakePictures("phone_awards");
  const uint64_t points = Count(kBondPoints);
  Command("refuse.FriendshipAwardRes = 3");
  ASSERT_TRUE(Push("Claim"));
  TakePictures("phone_award");
  ASSERT_TRUE(Push("Claim it"));
  // The hint is named after the message and the code of the refusal. The award stays open, so it
  // can be claimed again once the refusals are cleared.
  EXPECT_EQ(HintText(), "friendship_award_res3");
  Command("refuse = {}");
  ASSERT_TRUE(Push("Claim it"));
  EXPECT_EQ(Count(kBondPoints), points + 5);
  // The first award brought 5 points and a second one is still waiting, so the phone keeps its
  // mark.
  EXPECT_TRUE(PhoneMgr::Instance()->CheckHasPhoneTip());
  ASSERT_TRUE(Push("Claim"));
  ASSERT_TRUE(Push("Claim it"));
  // The second award brings 10, which makes 15 with the first. A refused or repeated claim that
  // paid would show here.
  EXPECT_EQ(Count(kBondPoints), points + 15);
  EXPECT_FALSE(Pressable("Claim"));
  const auto& news = PhoneMgr::Instance()->marks.NewIn(ePhoneState::Hero);
  // With nothing left to claim, her mark has to go. Marks of other heroes aren't looked at.
  EXPECT_EQ(std::ranges::count(news, kMira), 0);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, ANicknameShowsEverywhereAsItWasTyped) {
  // Rich text would take this as a bold "Lamp". The tags have to appear as they were typed, so the
  // title is compared with the Literal form of the name.
  const char* nickname = "<b>Lamp</b>";
  OpenPhone();
  ASSERT_TRUE(Push("Mira"));
  ASSERT_TRUE(Push("Profile"));
  TakePictures("phone_profile");
  ASSERT_TRUE(Push("Give a nickname"));
  // There is nothing to save before something is typed.
  EXPECT_FALSE(Pressable("Save"));
  ASSERT_TRUE(TypeInto("modNameInputField", nickname));
  Command("refuse.ChangeHeroNicknameRes = 4");
  ASSERT_TRUE(Push("Save"));
  EXPECT_EQ(HintText(), "change_hero_nickname_res4");
  Command("refuse = {}");
  // The refused name is still in the field, so saving again needs no new typing.
  ASSERT_TRUE(Push("Save"));
  EXPECT_TRUE(Sees("Called by others"));
  ASSERT_TRUE(Push("heroBack"));
  EXPECT_EQ(PhoneChatMgr::Instance()->rootCanvas->titleText->text(), Literal(nickname));
  EXPECT_TRUE(Pressable(nickname)) << "in the list";
  ASSERT_TRUE(Push("Moments"));
  // In the moments the name stands before a colon, in a text put together from several parts, so
  // it has to be kept literal there too.
  EXPECT_TRUE(Sees(std::string(nickname) + ":"));
  TakePictures("phone_nickname");
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(Push("Chats"));
  ASSERT_TRUE(Push("Profile"));
  // Taking the nickname back also removes the line about the name that others use, which is shown
  // just while there is a nickname.
  ASSERT_TRUE(Push("Own name again"));
  EXPECT_FALSE(Sees("Called by others"));
  EXPECT_FALSE(Sees(nickname));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, OldChatsStandInTheHistory) {
  OpenPhone();
  ASSERT_TRUE(Push("Torben"));
  ASSERT_TRUE(Push("Profile"));
  EXPECT_TRUE(Sees("1/3"));
  ASSERT_TRUE(Push("Chat history"));
  TakePictures("phone_history");
  // Closing the history leads back to the profile, from which it is opened a second time.
  Press(Key::Escape);
  ASSERT_TRUE(Push("Chat history"));
  ASSERT_TRUE(Push("Story"));
  EXPECT_TRUE(Sees("Bring gloves."));
  ASSERT_TRUE(Push("Groups"));
  ASSERT_TRUE(Push("The Lantern House"));
  // The group's chat is still being typed, unlike the old chat in the history, which stands there
  // at once.
  ASSERT_TRUE(Reach([this] { return bool(Sees("It has both now.")); }, 10));
  ASSERT_TRUE(Push("Members"));
  TakePictures("phone_group");
  for (const char* text : {"Cassian", "Whoever is home cooks.", "1/2"}) EXPECT_TRUE(Sees(text));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, AChatStandsCompleteAfterAnotherScreenHidIt) {
  OpenPhone();
  ASSERT_TRUE(Push("Nyx"));
  // The voice message comes later in the chat and hasn't been typed yet.
  EXPECT_FALSE(Pressable("voiceObj"));
  Object& phone = *PhoneMgr::Instance()->rootCanvas->object();
  // Hides the phone in the middle of the typing. When it shows again, the rest has to stand there
  // at once, down to the reply button, instead of stopping where it was.
  phone.SetActive(false);
  world.Run(1);
  phone.SetActive(true);
  ASSERT_TRUE(Push("voiceObj"));
  EXPECT_TRUE(Pressable("Reply"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, PostsAreCommentedAndPublished) {
  OpenPhone("Moments");
  ASSERT_TRUE(Push("Comment"));
  TakePictures("phone_comment");
  ASSERT_TRUE(Push("Beautiful."));
  EXPECT_TRUE(Sees("Practice:Beautiful."));
  // The answer to the comment isn't there at once, just the comment under the player's name.
  EXPECT_FALSE(Sees("Then walk with me tomorrow."));

  ASSERT_TRUE(Push("Write a post"));
  TakePictures("phone_posts");
  ASSERT_TRUE(Push("A New Home"));
  // The newest post stands at the front of the list, unlike the chat chapters, where the newest is
  // at the back.
  EXPECT_EQ(Player().RoleInfo->dialogInfo->friendCircles.front()->id, 551u);
  EXPECT_TRUE(Sees("The garden gate squeaks."));
  // The post is shown without the comments of others. They appear when the tab is opened again.
  EXPECT_FALSE(Sees("That is a fine lantern."));
  TakePictures("phone_posted");
  ASSERT_TRUE(Push("Chats"));
  ASSERT_TRUE(Push("Moments"));
  EXPECT_TRUE(Sees("That is a fine lantern."));
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(Push("Write a post"));
  ASSERT_TRUE(Push("The Ferry"));
  // Both posts are published by now, so there is nothing left to choose from and a hint comes
  // instead of the list.
  ASSERT_TRUE(Push("Write a post"));
  EXPECT_EQ(HintText(), LanguageText("PhoneNoFriendshipMailSend"));
  // The player's own posts must not be marked as news.
  EXPECT_TRUE(PhoneMgr::Instance()->marks.NewIn(ePhoneState::Moments).empty());
  EXPECT_EQ(Complaints(), "");
}

// Ends a call in three ways: by hanging up, by changing to another tab and by closing the phone.
// After each of them the lobby's music has to be heard again, without a voice from the call.
TEST_F(Phone, ACallEndsWithTheLobbysMusicWhicheverWay) {
  // The friendship has to be high enough before the login, so that the call is already waiting in
  // the lobby.
  servers.Do("hero_of(1002).friendship = 200");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("newCallPopup"));
  TakePictures("phone_call");
  EXPECT_TRUE(Sees("Eleven."));
  EXPECT_FALSE(PlaysLobbyMusic());
  while (!Pressable("Twelve.")) ASSERT_TRUE(Push("callPanel")) << "some only complete their line";
  ASSERT_TRUE(Push("Twelve."));
  TakePictures("phone_call_answer");
  // Counted after the answer and before hanging up, so the two flowers come from ending the call.
  const uint64_t flowers = Count(kFlowers);
  ASSERT_TRUE(Push("Hang up"));
  EXPECT_EQ(Count(kFlowers), flowers + 2) << "the parcel that the call never came to";
  // A call that was ended early counts as taken, so its entry loses the mark.
  EXPECT_FALSE(PhoneMsgMgr::Instance()->rootCanvas->msgItemList[0]->newTipObj->IsActive());
  EXPECT_TRUE(Reach([] { return PlaysLobbyMusic(); }, 5));
  EXPECT_TRUE(MatchesFreshLogin());

  ASSERT_TRUE(Push("Mira"));
  world.Run(2);
  Click(*Pressable("callPanel"));
  const char* voice = "Audio/Voice/Phone/Event/Mira_2";
  // The sound is looked up by its name, to show that it is this line that plays now and that the
  // change of tab cuts off.
  EXPECT_TRUE(AudioManager::Instance()->Get(voice)->IsPlaying());
  PhoneMgr::Instance()->SwitchState(ePhoneState::Hero);
  EXPECT_FALSE(AudioManager::Instance()->Get(voice)->IsPlaying());
  EXPECT_TRUE(Reach([] { return PlaysLobbyMusic(); }, 5));
  ASSERT_TRUE(Push("Calls"));
  ASSERT_TRUE(Push("Mira"));
  world.Run(2);
  // The interrupted call doesn't go on from the line where it was left.
  EXPECT_TRUE(Sees("Can you hear me? Good.")) << "from the beginning again";
  PhoneMgr::Instance()->Show(false);
  EXPECT_TRUE(Reach([] { return PlaysLobbyMusic(); }, 5));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, TheCardShowsWhatIsNewestAndOpensIt) {
  servers.Do("hero_of(1001).friendship = 700");
  ASSERT_TRUE(EnterLobby());
  EXPECT_TRUE(Pressable("newCallPopup"));
  PhoneMgr& phone = *PhoneMgr::Instance();
  // Marks a chapter as new and asks for the card, as if news had just come in. The chapter has to
  // exist in the tables, since it is dereferenced here.
  const auto announce = [&](ePhoneState tab, uint32_t chapter) {
    phone.marks.SetNew(tab, *PhoneTables().GetChapterData(chapter));
    phone.ShowNewMsgPopup();
  };
  announce(ePhoneState::Hero, 141);
  // The card shows one thing at a time: the chat takes the place of the call, and the next call
  // that of the chat.
  EXPECT_TRUE(Pressable("newChatPopup"));
  EXPECT_FALSE(Pressable("newCallPopup"));
  announce(ePhoneState::Call, 370);
  EXPECT_FALSE(Pressable("newChatPopup"));
  ASSERT_TRUE(Push("newCallPopup"));
  // The card opens the chapter that it announced, even though the hero has a later call.
  EXPECT_TRUE(Sees("Can you hear me?")) << "not her latest call";
  ASSERT_TRUE(Push("Hang up"));
  for (const char* call : {"Across the Harbour", "Mira calls"}) EXPECT_TRUE(Sees(call));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Phone, AskingTwiceUnlocksOnce) {
  ASSERT_TRUE(EnterLobby());
  const size_t posts = Player().RoleInfo->dialogInfo->friendCircles.size();
  // The level is cleared on the server here and on the client in the next line, so that both agree
  // without a battle being played.
  Command("clear_level(301, 0)");
  HeroUnlockHelper::CompleteLevel(Player().LevelUnlockInfo, 301);
  // Holds the answers back, so the second check is made while the first is still waiting for its
  // own.
  Command("delay(1)");
  PhoneMgr::Instance()->CheckNewMsgPopup();
  PhoneMgr::Instance()->CheckNewMsgPopup();
  ASSERT_TRUE(Settle());
  EXPECT_EQ(BoxText(), "");
  // Two requests would unlock the post twice or bring up an error box; there may be one new post
  // and no box.
  EXPECT_EQ(Player().RoleInfo->dialogInfo->friendCircles.size(), posts + 1);
  EXPECT_TRUE(MatchesFreshLogin());

  // Marks outlive the session, and each is announced once.
  EXPECT_TRUE(Visible<PhonePopupCanvas>());
  // After the new login the phone still has its mark, but the card stays away, because this news
  // was announced before.
  ASSERT_TRUE(LogInAgain());
  EXPECT_TRUE(PhoneMgr::Instance()->CheckHasPhoneTip());
  EXPECT_FALSE(Visible<PhonePopupCanvas>());
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
