// The phone, played against the practice server.
#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "engine/preferences.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/phone_call_mgr.h"
#include "features/phone/phone_mgr.h"
#include "foundation/language_text.h"
#include "playing.h"

namespace {

constexpr uint32_t kMira = 1001, kTorben = 1002, kFlowers = 206, kLocket = 207, kBondPoints = 308;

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
  static std::string Music() { return AudioManager::Instance()->m_backSound->AudioName; }
};

TEST_F(Phone, AChatIsTypedAnsweredAndFollowedByTheNext) {
  ASSERT_TRUE(EnterLobby());
  TakePictures("phone_card");
  ASSERT_TRUE(Push("newChatPopup"));
  EXPECT_TRUE(Sees("Are you awake?")) << "the first line needs no typing";
  EXPECT_FALSE(Sees("All of them."));
  ASSERT_TRUE(Reach([this] { return bool(Sees("All of them.")); }, 3));
  ASSERT_TRUE(Push("Reply"));
  TakePictures("phone_reply");
  ASSERT_TRUE(Push("I am on my way."));
  ASSERT_TRUE(Reach([this] { return bool(Sees("That is all for now.")); }, 10));
  EXPECT_TRUE(Sees("Good. Bring oil."));
  EXPECT_EQ(Player().RoleInfo->dialogInfo->chapters.back()->id, 102u) << "the next one came with the reply";

  Reopen();
  ASSERT_TRUE(Push("Mira"));
  ASSERT_TRUE(Reach([this] { return bool(Pressable("Take it")); }, 5));
  TakePictures("phone_offer");
  const uint64_t flowers = Count(kFlowers);
  ASSERT_TRUE(Push("Take it"));
  EXPECT_EQ(Count(kFlowers), flowers + 3);
  ASSERT_TRUE(Push("Take it"));
  EXPECT_EQ(HintText(), LanguageText("cdkeynote01"));
  EXPECT_EQ(Count(kFlowers), flowers + 3);
  ASSERT_TRUE(Push("Fenn"));
  ASSERT_TRUE(Push("Mira"));
  for (const char* line : {"The first piece is yours.", "Too late.", "That is all for now."}) EXPECT_TRUE(Sees(line));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
