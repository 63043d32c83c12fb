// A suggested group of four heroes and eighteen cards: what the player has of it, and the widget that tells so.
#pragma once

#include "engine/component.h"
#include "features/cards/card_lists.h"
#include "tables/decks.h"

class Image;
class Text;
class UI_HeroIconShow;

// Held against the player's present state.
struct SuggestedGroup {
  explicit SuggestedGroup(const SuggestScrollStaticData& row);
  SuggestedGroup(const List<uint32_t>& cardIds, const List<uint32_t>& heroIds);

  CardEntries cards;
  CardEntries usable, missing;  // neither has the cards above the player's level
  int32_t usableCopies = 0;
  int32_t ownedCopies = 0;  // with those cards
  int32_t copiesByColor[6] = {};
  List<uint32_t> heroes;  // those that have a row
  size_t ownedHeroes = 0;

  bool OwnsAllHeroes() const;
  std::string HeroesText() const;  // "3/4"
  void ShowUsableCopies(Text& count) const;
  // Its cards, made from an inactive <cardCell>, and a count and a bar for each colour, from None.
  void ShowCards(Object& original, const List<Live<Text>>& counts, const List<Live<Image>>& bars) const;
};

// An entry of a page of groups, or the head of a group's cards. Templates write it as <groupEntry>.
class UI_ScrollGroup : public Component {
 public:
  void UpdateData(RowRef<SuggestScrollStaticData> data);
  void OnCheckClick();       // shows the group's cards
  void Set(int32_t hero);    // shows the hero of that icon
  void SetScrollTeamHero();  // puts its heroes into the team editor's team

  Live<Text> textName, textHaveCount, textDesc, txtHerosHave;
  List<Live<UI_HeroIconShow>> listHeroIcon;
  List<Live<Text>> listTextKeyWord;
  List<Live<Object>> listObjKeyWord;
  Live<Object> ButtonObj;  // shown when the player owns all its heroes
  RowRef<SuggestScrollStaticData> curGroupData;
};
