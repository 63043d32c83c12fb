/*
 * Handles the buttons and the name field of the team editor. PackageEvent receives the clicks; it
 * hands paging and hero clicks to PackageMgr, and names and the upload to the canvas's teamList.
 * Renaming takes two steps: OnChangeNameClick opens an empty field, and OnInputFinished hides it
 * and checks the text.
 */
#include "features/teams/package_canvas.h"

#include "account/account_data.h"
#include "features/cards/suggested_group_panels.h"
#include "features/heroes/hero_filter.h"
#include "features/shared/tutorial_video.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_mgr.h"
#include "features/teams/package_team_list.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

void PackageCanvas::OpenMask(bool open) { SetShown(PanelMask, open); }

void PackageEvent::OnExitClick() {
  // The upload goes through the canvas's team list, so the canvas is destroyed last. Heroes still
  // marked as new lose that mark on leaving, whether or not they were looked at.
  packageCanvas->teamList->UploadOnLeave();
  Player().localNewHeroList.clear();
  PackageMgr::Instance()->DestroyCanvas();
}

void PackageEvent::OnFilterClick() {
  // The slots and the filter take turns in view: if the slots are visible now, the filter is to be
  // shown.
  const bool shows_filter = packageCanvas->slotPanel->IsActiveSelf();
  SetShown(packageCanvas->slotPanel, !shows_filter);
  packageCanvas->heroFilter->Show(shows_filter);
}

void PackageEvent::OnPrevClick() { PackageMgr::Instance()->PrevPage(); }
void PackageEvent::OnNextClick() { PackageMgr::Instance()->NextPage(); }
void PackageEvent::OnHeroIconClick(int32_t index) { PackageMgr::Instance()->OnHeroIconClick(index); }

void PackageEvent::OnChangeNameClick() {
  SetShown(tempInputField, true);
  tempInputField->SetText("");
  tempInputField->TakeKeyboard();
}

void PackageEvent::OnInputFinished() {
  SetShown(tempInputField, false);
  const std::string& name = tempInputField->text();
  // An empty entry, or one that fails the word check below, leaves the old name in place although
  // the field is already hidden.
  if (name.empty()) return;
  if (DirtyWordStaticDataSingleton::Instance()->CheckDirtyWord(name)) return ShowHint("tipscreaterole05");
  packageCanvas->teamList->SetTeamName(name);
  SetText(packageCanvas->teamName, name);
}

void PackageEvent::SwitchCradShow(bool showSingle) {
  // For single cards it is enough to close the group panel. If Open gives no panel, nothing more
  // is done.
  if (showSingle)
    scrollGroupPanel.Close();
  else if (auto panel = scrollGroupPanel.Open(PackageMgr::Instance()->object()))
    panel->ShowGroupPart();
}

void PackageEvent::RedrawGroups() { scrollGroupPanel->UpdatePartShow(); }
void PackageEvent::OnTutorialVedioBtnClick() { packageCanvas->tutorialVideo->Offer(); }
void PackageEvent::StopTutorialVedio() { packageCanvas->tutorialVideo->StopTutorialVedio(); }

MEMBERS(PackageCanvas, Component, packageEvent, heroIconList, heroIconBase, heroDragIcon, ownedFilteredList,
        canSummonFilteredList, disabledFilteredList, heroFilter, heroIconSlotList, teamList, teamName, pageText,
        slotPanel, nextPageBtn, prevPageBtn, tutorialVideo, mediaPlayerCtrl, PanelMask, objRecommend, objRename,
        OpenMask)
MEMBERS(PackageEvent, Component, packageCanvas, tempInputField, scrollGroupPanel, OnExitClick, OnFilterClick,
        OnPrevClick, OnNextClick, OnHeroIconClick, OnChangeNameClick, OnInputFinished, SwitchCradShow,
        OnTutorialVedioBtnClick, StopTutorialVedio)
