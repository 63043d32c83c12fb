/*
 * Checks when a feature is closed to the player and what a press on it then says, without a server
 * or a login. The fixture loads the tables, adds the managers that hints need and makes an account
 * of level 5 that has passed no story level. One test hands made-up table rows straight to
 * UnlockSetHelper. The other puts a UI_BtnLockSet on a button and shows, hides and clicks it while
 * the account changes underneath.
 */
#include <gtest/gtest.h>

#include "account/account_data.h"
#include "account/changes.h"
#include "driver.h"
#include "features/gates/ui_btn_lock_set.h"
#include "features/gates/unlock_set_helper.h"
#include "foundation/game_define.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/language.h"
#include "tables/levels.h"
#include "ui/hint_mgr.h"

namespace {

struct GatesTest : testing::Test {
  GatesTest() {
    LangStaticDataSingleton::CreateInstance()->Load();
    LevelStaticDataSingleton::CreateInstance()->Load();
    UnlockSetStaticDataSingleton::CreateInstance()->Load();
    managers->Add<GameDefine>();
    managers->Add<LoadingCanvasMgr>();
    managers->Add<HintMgr>();
    player->RoleInfo = New<Protocol::DBRoleInfo>();
    player->RoleInfo->level = 5;
    // A thousand flags, none of them set, so any story level that a row asks for is still ahead.
    player->LevelUnlockInfo = New<FlagSet>(std::string(1000, '\0'));
  }
  // The hint that a closed feature shows, "open" for an open one.
  std::string Try(BtnUnlockType type, uint32_t level, int32_t story_level = 0) {
    UnlockSetStaicData row{.m_uId = int32_t(type), .m_uOpenLv = level, .m_iNeedLevel = story_level};
    // Wipes the hint of an earlier call. Without this, a feature that is closed without a word
    // would seem to give the previous reason. No content exists before the first hint.
    if (HintMgr::Instance()->m_Content) HintMgr::Instance()->m_Content->m_Text->SetText("");
    if (UnlockSetHelper::CheckIsOpenWithTip(&row)) return "open";
    return HintMgr::Instance()->m_Content ? HintMgr::Instance()->m_Content->m_Text->text() : "";
  }

  // Members are built in this order, so the world is there before the managers' object is made and
  // before the constructor adds to it.
  World world;
  Object* managers = Object::Make("managers");
  AccountData* player = &AccountData::Renew();
};

TEST_F(GatesTest, TellWhyAFeatureIsClosed) {
  EXPECT_TRUE(UnlockSetHelper::CheckIsOpenWithTip(nullptr));
  // The limit itself is enough: level 5 opens what asks for 5, and 6 is refused.
  EXPECT_EQ(Try(BtnUnlockType::Shop, 5), "open");
  EXPECT_EQ(Try(BtnUnlockType::Shop, 5, 512), "") << "closed by the story alone";
  EXPECT_EQ(Try(BtnUnlockType::Shop, 6), "From level 6");
  EXPECT_EQ(Try(BtnUnlockType::Event, 6), LanguageText("StaticScriptText046"));
  EXPECT_EQ(Try(BtnUnlockType::Scroll, 5), "open");
  // Closed although the level would do, so the general text appears instead of a level.
  EXPECT_EQ(Try(BtnUnlockType::SevenDayTask, 5), LanguageText("StaticScriptText046"));
}

TEST_F(GatesTest, ALockedButtonExplainsItselfAndOpensForGood) {
  Object* area = MakeArea("button", MakeCanvas(), {}, {200, 100});
  // Hidden while it is put together, so that the lock has its type and button before it is first
  // shown.
  area->SetActive(false);
  auto* button = area->Add<Button>();
  auto* lock = area->Add<UI_BtnLockSet>();
  lock->type = BtnUnlockType::Guild;  // from level 10
  lock->btn = button;
  int clicks = 0;
  button->m_click.Add(lock, [&] { ++clicks; });
  auto show_again = [&] {
    area->SetActive(false);
    area->SetActive(true);
  };
  show_again();
  Click(*area);
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(HintMgr::Instance()->m_Content->m_Text->text(), "From level 10");
  player->RoleInfo->level = 10;
  AccountChanged().level();
  EXPECT_TRUE(lock->GetIsOpen()) << "also while it is shown";
  // Once open, the lock no longer asks for the level, even if that falls below the limit.
  player->RoleInfo->level = 1;
  show_again();
  EXPECT_TRUE(lock->GetIsOpen());
  HintMgr::Instance()->m_Content->object()->SetActive(false);
  Click(*area);
  EXPECT_EQ(clicks, 1);

  // The same lock now guards the first recharge. Its row asks for no level, so it is open until
  // the statistics say that the award was taken, and then it closes again.
  lock->type = BtnUnlockType::FirstRecharge;
  UnlockSetStaicData first_recharge{.m_uId = int32_t(BtnUnlockType::FirstRecharge)};
  lock->usd = &first_recharge;
  show_again();
  EXPECT_TRUE(lock->GetIsOpen());
  auto taken = New<Protocol::DBStatistics>();
  taken->type = Protocol::FirstChargeAward;
  taken->value = 1;
  player->UpdateDBStatisticsInfo(taken);
  show_again();
  EXPECT_FALSE(lock->GetIsOpen());
}

}  // namespace
