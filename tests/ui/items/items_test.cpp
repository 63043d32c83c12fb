#include <gtest/gtest.h>

#include "account/account_data.h"
#include "driver.h"
#include "foundation/above.h"
#include "foundation/time_mgr.h"
#include "tables/items.h"
#include "tables/language.h"
#include "ui/above.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/items/tips_mgr.h"

namespace {

constexpr uint32_t kGold = 30, kManual = 101, kChest = 201, kUnknown = 99999999;

struct ItemsTest : testing::Test {
  ItemsTest() {
    LangStaticDataSingleton::CreateInstance()->Load();
    ItemStaticDataSingleton::CreateInstance()->Load();
    managers->Add<TimeMgr>();
    managers->Add<LoadingCanvasMgr>();
    managers->Add<HintMgr>();
    managers->Add<TipsMgr>();
    AccountData::Renew().RoleInfo = New<Protocol::DBRoleInfo>();
    AccountData::Instance()->RoleInfo->level = 99;
  }
  std::vector<UI_ItemReceiveBase*> Rows() {
    std::vector<UI_ItemReceiveBase*> rows;
    for (auto* row : managers->AllBelow<UI_ItemReceiveBase>())
      if (row->object()->IsActive()) rows.push_back(row);
    return rows;
  }
  void Own(uint32_t id, uint32_t count) {
    auto item = New<Protocol::DBItemInfo>();
    item->itemId = id;
    item->itemNum = count;
    AccountData::Instance()->AddItem(*item);
  }

  World world;
  Object* managers = Object::Make("managers");
};

TEST_F(ItemsTest, ReceivedItemsRiseOneAfterAnother) {
  auto& received = *managers->Add<UI_ItemReceiveMgr>();
  Own(kManual, 99999);
  world.Run(0.1f);
  received.SetReceiveItem(
      {{kUnknown, 1}, {kManual, 1}, {kGold, 0}, {kChest, 1}, {kChest, 2}, {kChest, 3}, {kChest, 4}});
  EXPECT_EQ(Rows().size(), 1u);
  EXPECT_TRUE(HintMgr::Instance()->m_Content->object()->IsActive()) << "of the manual no more can be held";
  world.Run(1);
  EXPECT_EQ(Rows().size(), 2u);
  world.Run(10);
  EXPECT_TRUE(Rows().empty());
  EXPECT_EQ(received.liveCount, 0);
  EXPECT_TRUE(received.listData.empty());
  EXPECT_FALSE(received.rootCanvas->object()->IsActive());

  received.SetReceiveItem(0, 50, 0, nullptr);
  ASSERT_EQ(Rows().size(), 1u) << "it starts again after a pause";
}

TEST_F(ItemsTest, ATipTellsTheItemAndLeadsToItsSource) {
  Own(kManual, 7);
  uint32_t source_of = 0;
  FeaturesAbove().show_item_sources = [&](uint32_t id, uint32_t) { source_of = id; };
  auto& tips = *TipsMgr::Instance();
  tips.ShowItem(kUnknown);
  EXPECT_FALSE(tips.rootCanvas);
  tips.ShowItem(kManual);
  EXPECT_EQ(tips.rootCanvas->m_ItemCountText->text(), "7");
  EXPECT_EQ(tips.rootCanvas->TwoTextChange->text(), LanguageText("ComeFromLangSearch"));
  tips.Hide();
  EXPECT_EQ(source_of, kManual);
  tips.ShowItem(kChest);
  EXPECT_EQ(tips.rootCanvas->m_ItemCountText->text(), "0");
  tips.Hide();
  EXPECT_EQ(source_of, kManual);
}

}  // namespace
