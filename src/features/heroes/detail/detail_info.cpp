// The first tab of the hero details, and the popup that disenchants fragments.
#include "account/account_data.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/button.h"
#include "features/growth/magicbook/magic_book_canvas.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/hero_figures.h"
#include "features/heroes/hero_widgets.h"
#include "features/shared/count_chooser.h"
#include "foundation/language_text.h"
#include "tables/feature_gates.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "tables/magic_books.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

// This item id is both the result cell of the popup and the stock that the popup counts. One
// disenchant takes at most 100 fragments, even when the player holds more.
constexpr uint32_t kFragmentDustItem = 258, kMostDisenchanted = 100;
// ShowFragments leaves the disenchant button unusable for heroes of this rarity, however many
// fragments are held.
constexpr uint32_t kRarityThatKeepsFragments = 5;

}  // namespace

// Refills everything that depends on heroId, both after opening or paging and on a later refresh,
// so each step has to bear being repeated. It returns before it touches the screen if the player
// has no record of the hero or the table no row. It does not test rootCanvas itself; callers make
// sure that the screen is open.
void UI_DetailPanel::UpdatePanelData() {
  const HeroRecord hero = currentDbh();
  auto row = HeroRow(heroId);
  if (!hero || !row) return;
  UI_DetailCanvas& screen = *rootCanvas.get();
  RefreshMagicBook();
  UpdateArrows();
  ShowIdentity(*hero, *row);

  const HeroFigures now = FiguresOf(heroId, hero->rankLv), most = HighestFiguresOf(heroId);
  SetText(screen.hpText, std::to_string(now.life));
  SetText(screen.speedText, std::to_string(now.speed));
  SetText(screen.maxHPText, LanguageText("MaxAttr", most.life));
  SetText(screen.maxSpeedText, LanguageText("MaxAttr", most.speed));
  // The table gives percentages, so 75 fills a gauge to 0.75. The loop stops at the shorter of the
  // two lists.
  const Live<Image> gauges[] = {screen.prg0, screen.prg1, screen.prg2, screen.prg3};
  for (size_t i = 0; i < std::min(std::size(gauges), row->prgTextList.size()); ++i)
    gauges[i]->SetFill(float(row->prgTextList[i]) / 100);

  const Intimacy intimacy(hero->friendship);
  screen.SetIntimacyImage(intimacy.Progress(), intimacy.Level());
  ShowIntimacyTip();
  ShowFragments(*hero, *row);
  UpdateRedPoints();
  ShowStage(*hero, *row);
}

void UI_DetailPanel::ShowIdentity(const Protocol::DBHeroInfo& hero, const HeroStaticData& row) {
  constexpr const char* families[] = {"Red", "Green", "Blue", "White", "Dark"};
  UI_DetailCanvas& screen = *rootCanvas.get();
  screen.banner->UpdateTitleData(heroId);
  SetText(screen.m_HeroGradeText, std::to_string(uint32_t(hero.rankLv)));
  SetText(screen.careerText, HeroJobName(heroId));
  SetText(screen.positionText, HeroRoleName(heroId));
  // Stars are held between 1 and 5, so a record with 0 stars still counts as 1.
  ShowFirst(screen.starList, std::clamp<uint32_t>(hero.starLevel, 1, 5));
  // Colours count from 1 and the lists from 0: colour 1 becomes index 0, "Red". A colour of 0
  // would wrap to a huge index, which the bounds test below turns into an empty text.
  const size_t family = size_t(row.m_eColor) - 1;
  ShowOne(screen.familyImages, family);
  SetText(screen.familyText,
          family < std::size(families) ? LanguageText(Format("familyText{0}", families[family])) : "");
  // The button needs both the unlock level and at least one title in the list.
  SetShown(screen.titleBtn, UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType::Title) &&
                                !TitleConfigMgr::Instance()->GetDetailLists().empty());

  const std::string_view notes[] = {row.m_sNote0, row.m_sNote1, row.m_sNote2};
  for (size_t i = 0; i < std::size(notes); ++i) {
    SetShown(screen.flowerList[i], !notes[i].empty());
    SetText(screen.flowerTextList[i], notes[i].empty() ? "" : LanguageText(notes[i]));
  }
}

// A need of 0 is taken as no further star to reach. The text then drops the "/needed" part, and
// the disenchant button takes the place of the level-up button.
void UI_DetailPanel::ShowFragments(const Protocol::DBHeroInfo& hero, const HeroStaticData& row) {
  UI_DetailCanvas& screen = *rootCanvas.get();
  const uint32_t held = Player().GetHeroFragmentCount(heroId);
  const uint32_t needed = FragmentsForStar(heroId, hero.starLevel + 1);
  // The comparison keeps the unsigned subtraction from wrapping. With 30 held of 80 the hero lacks
  // 50; with 100 held he lacks 0. OnAddFragmentClick reads this value later.
  TargetNeedCount = needed > held ? needed - held : 0;
  screen.itemShow->Init(row.m_uiFragmentID, "", "", ItemLobbyShowType::Hero);
  // A lack above 0 implies a need above 0, so the division cannot be by zero: 30 of 80 fills
  // 0.375, and a met need fills the bar.
  screen.fillImage->SetFill(TargetNeedCount > 0 ? float(held) / float(needed) : 1);
  SetText(screen.fragmentCountText,
          needed ? Format("<size=56>{0}</size>/{1}", held, needed) : Format("<size=56>{0}</size>", held));
  SetShown(screen.levelUpButton, needed != 0);
  SetShown(screen.disEnchantButton, needed == 0);
  SetUsable(screen.disEnchantButton, held > 0 && row.m_uiRarity != kRarityThatKeepsFragments);
}

void UI_DetailPanel::UpdateRedPoints() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->redPointStarUp, Player().IsHeroCanStarLevelUp(heroId));
  SetShown(rootCanvas->redPointRankUp, Player().IsHeroCanRankLevelUp(heroId));
  SetShown(rootCanvas->redPointSkillUp, Player().IsHeroCanSkillLevelUp(heroId));
  SetShown(rootCanvas->m_objWakingUp, Player().IsHeroWakingUp(heroId));
}

// This can light the mark but not clear it; OnCutHeroClick clears it before it shows another hero.
// The rank has to equal the unlock rank exactly.
void UI_DetailPanel::CheckShowWakeUpPoint() {
  if (auto hero = currentDbh();
      rootCanvas && hero && hero->rankLv == HeroSuperStaticDataSingleton::Instance()->superUnlock)
    SetShown(rootCanvas->redPointWakeUp, true);
}

void UI_DetailPanel::RefreshMagicBook() {
  if (!rootCanvas) return;
  const bool is_open = MagicBookStaticDataSingleton::Instance()->MeetOpenCondition();
  SetShown(rootCanvas->m_MagicBook, is_open);
  if (is_open) rootCanvas->m_MagicBook->SetCurrentBook(heroId);
}

void UI_DetailPanel::ShowIntimacyTip() {
  SetText(rootCanvas->IntimacyDegreeTip, LanguageText("LovePoint", IntimacyOf(heroId).PointsText()));
}

// Opens the popup only if both the yield for this hero and rarity and the item's row exist;
// otherwise nothing changes on the screen.
void UI_DetailPanel::ShowDisEnchantPopup() {
  const HeroStaticData& row = *HeroRow(heroId);
  auto yield = DisEnchantDataSingleton::Instance()->GetStaticData(heroId, row.m_uiRarity);
  auto dust = ItemRow(kFragmentDustItem);
  if (!yield || !dust) return;
  UI_DetailCanvas& screen = *rootCanvas.get();
  SetShown(screen.disEnchantPopup, true);
  screen.dFragmentItemShow->Init(row.m_uiFragmentID, "1", row.m_strDisplayName);
  screen.dResultItemShow->Init(kFragmentDustItem, std::to_string(yield->m_uiFragment), dust->m_strName);
  // Borrows the sprite of the result cell, so that cell has to be initialised first.
  SetPicture(screen.dHaveItemIcon, screen.dResultItemShow->m_ImageIcon->sprite());
  UpdateDisEnchantPopup(true);
}

void UI_DetailPanel::UpdateDisEnchantPopup(bool isFirst) {
  if (!rootCanvas) return;
  CountChooser& chooser = *rootCanvas->dChooser;
  const uint32_t most = std::min(Player().GetHeroFragmentCount(heroId), kMostDisenchanted);
  // On opening, the chooser starts at its maximum: 100 with 250 held, 30 with 30 held. A later
  // refresh passes back the count already chosen, so the player's choice is not reset to the
  // maximum.
  chooser.SetRange(0, most, isFirst ? most : chooser.count());
  SetText(rootCanvas->dHaveItemCount, std::to_string(Player().GetItemCount(kFragmentDustItem)));
  // The tab behind the popup shows the same fragments, so its bar, buttons and red points are
  // refreshed too. This relies on the player still having a record of the hero.
  ShowFragments(*currentDbh(), *HeroRow(heroId));
  UpdateRedPoints();
}

// Only sends the request. The counts on the screen change when UpdateDisEnchantPopup or
// UpdateCurrentPanelData next runs.
void UI_DetailPanel::DisEnchantFragment() {
  HeroRequests::DisEnchantFragmentReq(HeroRow(heroId)->m_uiFragmentID, rootCanvas->dChooser->count());
}
