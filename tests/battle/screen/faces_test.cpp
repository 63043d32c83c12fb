// Scroll cards and skills as any screen shows them, without a battle.
#include "battle/screen/at_the_screen.h"
#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/cards/skill_card_tips.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/outline.h"
#include "engine/style.h"
#include "engine/template.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/buffs.h"
#include "tables/scrolls.h"
#include "tables/skills.h"
#include "ui/items/scroll_card_base.h"

namespace {

using CardFaces = AtTheScreen;

template <class Part>
Part& MakeFace(const std::string& piece) {
  // The part is found by its type, so the piece must be one that contains it. The high order puts
  // it above the other screens.
  return *Template::Parse("<screen order='500'><" + piece + "/></screen>", "Face.xml")->Make()->FirstBelow<Part>();
}

TEST_F(CardFaces, ACardShowsItsCostWithDiscountsAndSurcharges) {
  ASSERT_TRUE(EnterLobby());
  auto& face = MakeFace<ScrollCardBase>("scrollCard");
  constexpr uint32_t kBlueOfThree = 3015;
  const List<eColor> blue{eColor::Blue, eColor::Blue};
  // Surcharge and stars count only for an own card. In the third row four stars bring 1 down to 0
  // and no lower. In the fifth, 3 + 2 is 5, and four stars with the two blues take 2 off again.
  // The last row ignores both and stays at 3.
  const std::tuple<bool, uint32_t, int32_t, uint32_t, const char*> cases[] = {
      // own, drawn at, surcharge, stars
      {true, ScrollCardBase::kOwnCost, 0, 3, "3"},
      {true, 5, 0, 0, "5"},
      {true, 1, 0, 4, "0"},
      {true, 3, -5, 0, "0"},
      {true, 3, 2, 4, "3"},
      {false, 3, -5, 4, "3"}};
  for (auto [own, drawn, surcharge, stars, shown] : cases) {
    // Init draws the cost, so the surcharge has to be set before it.
    face.m_CostTerms.surcharge = surcharge;
    face.Init(kBlueOfThree, own, stars, blue, drawn, false, false);
    Text& cost = face.bGreen ? *face.m_ManaCostGreen : *face.m_ManaCost;
    EXPECT_EQ(cost.text(), shown);
    // The plain figure shows only at the printed cost of 3. Any other uses the second label, which
    // turns red when the card is dearer.
    EXPECT_EQ(face.m_ManaCost->object()->IsActive(), cost.text() == "3");
    EXPECT_EQ(face.m_ManaCostGreen->color() == face.m_RedColor, cost.text() == "5");
  }
  face.Init(3019, true, 0, {}, ScrollCardBase::kOwnCost, false, false);  // white
  EXPECT_EQ(face.m_Description->color(), (Color{0, 0, 0, 1}));
  EXPECT_FALSE(face.m_DescriptionOutline->IsEnabled());
  // An unknown id changes nothing, so the face still holds the white card.
  face.Init(99999, true, 0, {}, 1, false, false);
  EXPECT_EQ(face.GetScrollId(), 3019u);

  auto& tips = MakeFace<ScrollCardTips>("scrollTips");
  tips.Show(3003);
  EXPECT_EQ(TextsOf(tips), LanguageText("ComboXTitle", 2) + "|" + LanguageText("ComboX", 2));
  tips.Show(99999);
  EXPECT_EQ(tips.m_ContentContainerCG->m_alpha, 0);
}

TEST_F(CardFaces, ASkillShowsCostAndPowerWithItsOwnersExtras) {
  ASSERT_TRUE(EnterLobby());
  auto& face = MakeFace<SkillCardBase>("skillFace");
  constexpr uint32_t kAttackOfThree = 10021, kDefence = 10024;
  face.Init(kAttackOfThree, 0, 2, 1, false);
  EXPECT_EQ(TextsOf(face), "2|5");
  EXPECT_TRUE(face.m_ManaCostRed->object()->IsActive() && face.m_PowerGreen->object()->IsActive());
  // Cuts greater than the values themselves stop at 0, and the two colours change places.
  face.Init(kAttackOfThree, -9, 2, -5, false);
  EXPECT_EQ(TextsOf(face), "0|0");
  EXPECT_TRUE(face.m_ManaCostGreen->object()->IsActive() && face.m_PowerRed->object()->IsActive());
  face.Init(kDefence, 3, 0, 0, false);
  EXPECT_EQ(TextsOf(face), "1");
  EXPECT_TRUE(face.m_DefendContainer->IsActive());

  auto& tips = MakeFace<SkillCardTips>("skillTips");
  tips.Show(nullptr, kAttackOfThree, 1, 1, 0, 0, 0, true, 0, 0);
  // Two states but one figure: the state without one is told with 0.
  tips.ShowState({eStateType::Poison, eStateType::SelfDamage}, {3});
  EXPECT_EQ(tips.m_ListTextState[1]->text(), LanguageText("SelfDamage", 0));
  SkillStaticData keen;
  keen.m_eSpecialType = SkillStaticData::eSpecialType::Critical;
  // A chance of 105 is told as 100.
  ShowSkillChance(tips.m_SpecialText, keen, 0, 105, 0);
  EXPECT_EQ(tips.m_SpecialText->text(), LanguageText("critical_desc_text", 100));
}

TEST_F(CardFaces, EveryRowHasItsPictureAndItsTextFits) {
  ASSERT_TRUE(EnterLobby());
  // The factor holds for all texts, so it is set back to 1 before the test ends.
  Style::SetTextFactor(1.5f);
  auto& face = MakeFace<ScrollCardBase>("scrollCard");
  for (auto& card : ScrollStaticDataSingleton::Instance()->GetAllScrollsList()) {
    face.Init(card->scrollId, true, 0, {}, ScrollCardBase::kOwnCost, false, false);
    // The layout needs a frame before the height of the content can be read.
    Frame();
    EXPECT_TRUE(face.m_Artwork->sprite() && face.m_BgColor->sprite()) << card->scrollId;
    EXPECT_GT(face.m_ContentContainer->Size().y, 40) << card->scrollId;
  }
  Style::SetTextFactor(1);
  for (auto& [name, skill] : SkillStaticDataSingleton::Instance()->m_mapNameStaticData)
    EXPECT_TRUE(LoadPicture("UI/Skill/" + skill->m_strIcon + ".png")) << "run tools/make_pictures.py cards: " << name;
  for (auto buff : BuffShowStaticDataSingleton::Instance()->GetShowList())
    EXPECT_TRUE(LoadPicture("UI/Buff/" + buff->m_Icon + ".png")) << buff->m_Icon;
}

}  // namespace
