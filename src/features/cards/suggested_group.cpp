#include "features/cards/suggested_group.h"

#include "account/account_data.h"
#include "features/cards/suggested_group_panels.h"
#include "features/feature.h"
#include "foundation/language_text.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"

constexpr size_t kGroupHeroes = 4;

SuggestedGroup::SuggestedGroup(const SuggestScrollStaticData& row) : cards(GroupCards(row.m_ListScroll)) {
  std::erase_if(cards, [](const auto& entry) { return !CardRow(entry->scrollId); });
  for (const auto& entry : cards) {
    const ScrollStaticData& card = *CardRow(entry->scrollId);
    const uint32_t used = entry->scrollNum, owned = std::min(used, Player().GetScrollCount(card.m_uiID));
    if (size_t(card.m_eColor) < std::size(copiesByColor)) copiesByColor[size_t(card.m_eColor)] += int32_t(used);
    ownedCopies += int32_t(owned);
    if (!IsCardUnlocked(card)) continue;
    usableCopies += int32_t(owned);
    if (owned > 0) usable.push_back(CardEntry(card.m_uiID, owned));
    if (owned < used) missing.push_back(CardEntry(card.m_uiID, used - owned));
  }
  for (uint32_t hero : row.m_ListHeroIcon) {
    if (HeroStaticDataSingleton::Instance()->GetStaticData(hero)) heroes.push_back(hero);
    if (Player().GetHeroInfoByUID(hero)) ++ownedHeroes;
  }
}

bool SuggestedGroup::OwnsAllHeroes() const { return heroes.size() == kGroupHeroes && ownedHeroes == kGroupHeroes; }

std::string SuggestedGroup::HeroesText() const {
  return Format("<color={0}>{1}</color>/4", OwnsAllHeroes() ? "white" : "red", ownedHeroes);
}

void UI_ScrollGroup::UpdateData(RowRef<SuggestScrollStaticData> data) {
  constexpr Color complete{1, 1, 1, 1}, incomplete{1, 0.40392157f, 0.26666668f, 1};
  curGroupData = data;
  const SuggestedGroup group(*data);
  SetText(textName, LanguageText(data->m_strName));
  SetText(textDesc, LanguageText(data->m_strDesc));

  ShowFirst(listHeroIcon, group.heroes.size());
  for (size_t i = 0; i < std::min(listHeroIcon.size(), group.heroes.size()); ++i) {
    const uint32_t hero = group.heroes[i];
    listHeroIcon[i]->Init(hero, Player().GetHeroInfoByUID(hero), HeroIconLook::Catalogue);
  }
  SetText(txtHerosHave, group.HeroesText());
  SetShown(ButtonObj, group.OwnsAllHeroes());

  for (size_t i = 0; i < listTextKeyWord.size(); ++i) {
    const std::string word = i < data->m_ListStrKeyWord.size() ? LanguageText(data->m_ListStrKeyWord[i]) : "";
    SetShown(listObjKeyWord[i], !word.empty());
    SetText(listTextKeyWord[i], word);
  }
  SetText(textHaveCount, std::to_string(group.usableCopies));
  textHaveCount->SetColor(group.usableCopies == kDeckSize ? complete : incomplete);
}

void UI_ScrollGroup::OnCheckClick() { object()->FindAbove<SuggestedGroupPanel>()->ShowDetailPart(curGroupData); }

void UI_ScrollGroup::Set(int32_t hero) {
  const uint32_t id = listHeroIcon[size_t(hero)]->m_uiHeroID;
  if (auto owned = Player().GetHeroInfoByUID(id))
    Feature("UI_DetailPanel").Open("Show", owned, Player().Heros);
  else
    Feature("HeroSimplePanel").Open("LoadCanvas", HeroStaticDataSingleton::Instance()->GetStaticData(id), true);
}

void UI_ScrollGroup::SetScrollTeamHero() {
  if (auto panel = object()->FindAbove<UI_ScrollTeamCardGroupPanel>(); panel && curGroupData)
    panel->SetScrollHero(curGroupData->m_ListHeroIcon);
}

MEMBERS(UI_ScrollGroup, Component, textName, textHaveCount, textDesc, txtHerosHave, listHeroIcon, listTextKeyWord,
        listObjKeyWord, ButtonObj, curGroupData, UpdateData, OnCheckClick, Set, SetScrollTeamHero)
