/*
 * Puts hero icons on a screen parsed from a small template and checks stars, fragments, materials
 * and titles for owned and missing heroes. One icon is filled several times over, because what an
 * earlier hero left behind must not show through; the others hold single states for the picture
 * taken at the end.
 */
#include "ui/icons/hero_icon_show.h"

#include "account/account_data.h"
#include "engine/material.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "net/protocol/match.h"
#include "playing.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "ui/icons/icon_lookups.h"

namespace {

struct HeroIconTest : Playing {
  static constexpr uint32_t kOwned = 1001, kMissing = 1015;

  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    screen = Template::Parse(R"(<screen order="900"><page><row>
      <heroIcon><heroTitlePanel/></heroIcon><heroIcon/><heroIcon/><heroIcon/><heroHead/>
    </row></page></screen>)",
                             "icons")
                 ->Make();
    // The order follows the template: 0 is the icon with a title panel, 1 to 3 are plain ones and
    // 4 is the head.
    icons = screen->AllBelow<UI_HeroIconShow>();
  }
  // Leaves out inactive images, so stars that are merely switched off don't count.
  static size_t Stars(const UI_HeroIconShow& icon) { return icon.m_StarContainer->AllBelow<Image>(false).size(); }
  static uint32_t FragmentsNeeded(uint32_t hero) {
    auto rarity = HeroRow(hero)->m_uiRarity;
    return RarityStaticDataSingleton::Instance()->GetRarityInfo(rarity)->m_uiPiece;
  }
  static void GiveFragments(uint32_t hero, uint32_t count) {
    Protocol::DBItemInfo item;
    item.itemId = HeroRow(hero)->m_uiFragmentID;
    item.itemNum = count;
    Player().AddItem(item);
  }

  Object* screen = nullptr;
  std::vector<UI_HeroIconShow*> icons;
};

TEST_F(HeroIconTest, AReusedIconShowsOnlyItsPresentHero) {
  UI_HeroIconShow& icon = *icons[0];
  GiveFragments(kMissing, 1);
  icon.Init(kMissing, nullptr, HeroIconLook::Unowned);
  EXPECT_TRUE(icon.m_ImageHeroIcon->material());
  EXPECT_TRUE(icon.m_TextProgress->text().ends_with("/" + std::to_string(FragmentsNeeded(kMissing))));
  // The sign isn't there until a hero can be summoned for the first time. Later it is kept and
  // switched off.
  EXPECT_FALSE(icon.m_CanSummon);
  icons[1]->Init(kMissing, nullptr, HeroIconLook::Unowned);

  GiveFragments(kMissing, FragmentsNeeded(kMissing));
  icon.Init(kMissing, nullptr, HeroIconLook::Unowned);
  // With exactly the needed number of fragments the hero can be summoned, so the sign takes the
  // place of the progress text.
  EXPECT_TRUE(icon.m_CanSummon->IsActive());
  EXPECT_FALSE(icon.m_TextProgress->IsActiveAndEnabled());
  EXPECT_EQ(icon.m_ImageProgress->fill(), 1);
  icons[2]->Init(kMissing, nullptr, HeroIconLook::Unowned);

  auto hero = Player().GetHeroInfoByUID(kOwned);
  icon.Init(kOwned, hero, HeroIconLook::Owned);
  EXPECT_FALSE(icon.m_CanSummon->IsActive());
  EXPECT_EQ(Stars(icon), hero->starLevel);
  // The unowned look had put a material on the picture, and none may remain for an owned hero.
  for (Image* image : icon.object()->AllBelow<Image>()) EXPECT_FALSE(image->material()) << image->name();

  icons[3]->Init(1005, 4, 12);
  EXPECT_EQ(Stars(*icons[3]), 4u);
  icons[4]->InitBalanceHead(1003, HeroRow(1003)->m_uiJobIndex, true);
  TakePictures("HeroIcons");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(HeroIconTest, TheBalanceLookIsAwakenedAndTitlesStayInBattle) {
  icons[0]->Init(kOwned, nullptr, HeroIconLook::BalanceSlot);
  EXPECT_EQ(icons[0]->m_ImageHeroIcon->sprite(), HeroIconMgr::GetSprite_Small_Skin(kOwned, 31));

  Protocol::GameHeroInfo fighter;
  fighter.title_info = New<Protocol::TitleBattleInfo>();
  fighter.title_info->title_id = 1;
  // Switched on first, so that finding it off proves that ShowTitlePanel hides it even for a
  // fighter with a title.
  icons[0]->m_TitlePanel->SetActive(true);
  icons[0]->ShowTitlePanel(fighter);
  EXPECT_FALSE(icons[0]->m_TitlePanel->IsActive());
}

}  // namespace
