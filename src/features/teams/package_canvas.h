// The parts of the team editor's screen, and what its buttons do.
#pragma once

#include "engine/graphic.h"
#include "engine/text_field.h"
#include "tables/heroes.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
}

class HeroFilter;
class PackageEvent;
class PackageHeroIconSlot;
class PackageTeamList;
class TutorialVideo;
class UI_HeroDragIcon;
class UI_HeroIconPackageEvent;
class UI_ScrollTeamCardGroupPanel;
class VideoPlayer;

class PackageCanvas : public Component {
 public:
  void OpenMask(bool open);

  Live<PackageEvent> packageEvent;
  List<Live<UI_HeroIconPackageEvent>> heroIconList;  // grows to a page while the list is first filled
  Live<Object> heroIconBase;
  Live<UI_HeroDragIcon> heroDragIcon;
  // The three parts of the list, filtered and sorted.
  List<Ref<Protocol::DBHeroInfo>> ownedFilteredList;
  List<RowRef<HeroStaticData>> canSummonFilteredList, disabledFilteredList;
  Live<HeroFilter> heroFilter;
  List<Live<PackageHeroIconSlot>> heroIconSlotList;
  Live<PackageTeamList> teamList;
  Live<Text> teamName, pageText;
  Live<Object> slotPanel;  // takes turns with the filter
  Live<Object> nextPageBtn, prevPageBtn;
  Live<TutorialVideo> tutorialVideo;
  Live<VideoPlayer> mediaPlayerCtrl;
  Live<Object> PanelMask;                // blocks input while the list is being filled
  Live<Object> objRecommend, objRename;  // only for the player's own teams
};

class PackageEvent : public Component {
 public:
  void OnExitClick();  // uploads the team, and closes without waiting for the answer
  void OnFilterClick();
  void OnPrevClick();
  void OnNextClick();
  void OnHeroIconClick(int32_t index);
  void OnChangeNameClick();
  void OnInputFinished();
  void SwitchCradShow(bool showSingle);  // false opens the suggested teams
  void OnTutorialVedioBtnClick();
  void StopTutorialVedio();

  Live<PackageCanvas> packageCanvas;
  Live<TextField> tempInputField;
  OwnedScreen<UI_ScrollTeamCardGroupPanel> scrollGroupPanel{"RecommendTeam", [this] { RedrawGroups(); }};

 private:
  void RedrawGroups();
};
