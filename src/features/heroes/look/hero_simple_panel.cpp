/*
 * Fills the summon card from a hero's table row and the player's fragments, and sends its buttons
 * on to other panels or to the server. LoadCanvas opens the screen and passes it the row;
 * ShowHeroInfo stores the hero's id, and the button handlers look up what they need from that id.
 * Refresh repeats the same fill for the stored hero, so it needs no argument.
 */
#include "features/heroes/look/hero_simple_panel.h"

#include "account/account_data.h"
#include "battle/screen/cards/skill_card_base.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/button.h"
#include "engine/slider.h"
#include "features/heroes/hero_figures.h"
#include "features/heroes/hero_widgets.h"
#include "features/heroes/look/hero_panel.h"
#include "features/item_sources/get_item_panel.h"
#include "foundation/language_text.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

// heroId is set first because FragmentsNeeded, called further down, finds the rarity through it.
void HeroSimpleInfoPanel::ShowHeroInfo(const HeroStaticData& hsd) {
  heroId = hsd.m_uiID;
  banner->UpdateTitleData(heroId);
  ShowSmallDrawing(drawingImage, heroId, 0);
  SetText(careerName, HeroJobName(heroId));
  const HeroFigures first = FiguresOf(heroId, 1), most = HighestFiguresOf(heroId);
  SetText(curHP, std::to_string(first.life));
  SetText(curSpeed, std::to_string(first.speed));
  SetText(maxHP, std::to_string(most.life));
  SetText(maxSpeed, std::to_string(most.speed));
  SetText(attributeText0, LanguageText(hsd.m_sNote0));
  SetText(attributeText1, LanguageText(hsd.m_sNote1));
  SetText(attributeText2, LanguageText(hsd.m_sNote2));
  // Skill indexes start at 1, so the counter goes up before it is used and the first icon gets
  // skill 1.
  uint32_t index = 0;
  for (auto& face : skillIconList) face->Init(hsd.GetSkillIdByIndex(++index), 0, 0, 0, true);

  const uint32_t held = Player().GetHeroFragmentCount(heroId), needed = FragmentsNeeded();
  itemLobbyShowNew->Init(hsd.m_uiFragmentID, "", "", ItemLobbyShowType::Hero);
  // Without a rarity row the need is 0, and the test avoids a division by zero. Holding 30 of 60
  // fragments gives 0.5.
  fragmentSlider->SetValue(needed > 0 ? float(held) / float(needed) : 0);
  SetText(sliderCount, Format("<size=50>{0}</size>/{1}", held, needed));
  SetUsable(summonBtn, Player().IsHeroCanSummon(heroId));
}

uint32_t HeroSimpleInfoPanel::FragmentsNeeded() const {
  auto rarity = RarityStaticDataSingleton::Instance()->GetRarityInfo(HeroRow(heroId)->m_uiRarity);
  return rarity ? rarity->m_uiPiece : 0;
}

// Icons count from 0 and skills from 1: icon 2 opens skill 3.
void HeroSimpleInfoPanel::OnSkillClick(int32_t index) { ShowSkillTips(HeroSkill(heroId, uint32_t(index + 1)), 1, 1); }

void HeroSimpleInfoPanel::OnAddFragmentClick() {
  GetItemPanel::Instance()->ShowPanel(HeroRow(heroId)->m_uiFragmentID, FragmentsNeeded());
}

void HeroSimpleInfoPanel::OnLevelsClick() { HeroPanel::Instance()->LoadSkipLevelCanvas(heroId, true); }
void HeroSimpleInfoPanel::OnCombineClick() { HeroRequests::ComposeHeroReq(heroId); }
void HeroSimpleInfoPanel::OnCloseClick() { HeroSimplePanel::Instance()->DestroyCanvas(); }

void HeroSimplePanel::Awake() { SetInstance(this, false); }

// The row is tested before Open, so a null row opens no screen.
void HeroSimplePanel::LoadCanvas(RowRef<HeroStaticData> hsd, bool show) {
  if (!show) return DestroyCanvas();
  if (hsd && rootCanvas.Open(object())) rootCanvas->ShowHeroInfo(*hsd);
}

void HeroSimplePanel::Refresh() {
  if (rootCanvas) rootCanvas->ShowHeroInfo(*HeroRow(rootCanvas->heroId));
}

void HeroSimplePanel::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(HeroSimpleInfoPanel, SkillTipsScreen, banner, drawingImage, careerName, curHP, curSpeed, maxHP, maxSpeed,
        attributeText0, attributeText1, attributeText2, skillIconList, itemLobbyShowNew, fragmentSlider, sliderCount,
        summonBtn, heroId, ShowHeroInfo, OnSkillClick, OnAddFragmentClick, OnLevelsClick, OnCombineClick, OnCloseClick)
MEMBERS(HeroSimplePanel, Component, rootCanvas, LoadCanvas, Refresh, DestroyCanvas)
