// The team editor: four slots beside the paged list of all heroes. It edits the player's own teams, or the one team
// that a mode keeps. package_mgr.cpp opens it and runs the slots, hero_list.cpp the list.
#pragma once

#include "tables/heroes.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
}

class PackageCanvas;
class UI_HeroIconPackageEvent;

class PackageMgr : public SingletonSmart<PackageMgr> {
 public:
  enum class eEditType { None, Challenge, Balance, GuildBattle, Rank, MultipleTeam };

  // An open editor of the player's own teams keeps what isn't sent yet.
  void Show();
  void ShowEditModel(eEditType type);
  void DestroyCanvas();          // without sending the team
  void RefreshAll(bool staged);  // also while the screen is closed; `staged` fills one icon a frame

  // The rest does nothing while the screen is closed.
  void RefreshHeroPanel(bool staged);  // after a change of the filter
  void FillHeroPanel();
  void SetCurPage(int32_t page);
  void PrevPage();
  void NextPage();
  void OnHeroIconClick(int32_t index);  // a position on the page
  void UpdateTeamUsedInfo();
  void UpdateCurrentSlots();
  void InitDragIcon(Ref<Protocol::DBHeroInfo> hero, bool isSwitch, int32_t slotIndex);
  void OnDropPanel();  // a hero that was dragged out of a slot leaves the team

  // The hero as the open mode fields it; null for one that it can't.
  Ref<Protocol::DBHeroInfo> ModeHero(uint32_t heroId) const;
  bool LendsHero(uint32_t heroId) const;
  bool IsBanned(uint32_t heroId) const;
  bool ShowsModeHeroes() const;  // their records aren't the player's own, so they can only be looked at
  void Awake() override;

  void FliterHeros();
  void SortHeros();
  Routine FillHeroPanelAsync();

  OwnedScreen<PackageCanvas> packageCanvas{"PackageNew", [this] { RefreshAll(false); }};
  List<Ref<Protocol::DBHeroInfo>> ownedHerosList;
  List<RowRef<HeroStaticData>> canSummonHersList, disabledHeroList;  // not owned: with enough fragments, and without
  int32_t curPage = 0, maxPage = 0;
  int32_t pageHeroIconCount = 15;
  RoutineHandle initAsyncCoroutine;
  bool editModel = false;
  eEditType editType = eEditType::None;

 private:
  void Open(eEditType type);
  void UpdateHeroLists();
  void DealFreeHeroes();
  RowRef<HeroStaticData> UnownedAt(size_t position) const;
  void FillIcon(UI_HeroIconPackageEvent& icon);
  bool IsInCurrentTeam(const Ref<Protocol::DBHeroInfo>& hero) const;
};
