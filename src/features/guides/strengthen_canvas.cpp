/*
 * Fills the entries of the strengthen screen and passes its clicks on to StrengthenMgr. An entry
 * takes one of two forms, advice with a jump button or a locked feature with its opening
 * condition, depending on which update method ran last. The canvas keeps no state of its own here:
 * tabs, closing and jumps are decided by the manager.
 */
#include "features/guides/strengthen_canvas.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/scroll_view.h"
#include "engine/text.h"
#include "engine/toggle.h"
#include "features/guides/next_system_mgr.h"
#include "features/guides/strengthen_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/feature_gates.h"
#include "tables/hero_growth.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"

void StrengthenItemBase::UpdateData(RowRef<StrengthenStaticData> row) {
  curStrengthenData = row;
  SetText(textTitle, LanguageText(row->m_strTitle));
  SetText(textDesc, LanguageText(row->m_strDesc));
  SetPicture(imageIcon, AtlasResMgr::Instance()->GetStrengthenIcon(row->m_strIconName));
  // These three switches are the exact opposite of those in UpdateOpenInfoData. Both methods set
  // each of them, so an entry can change from one form to the other with nothing left over.
  SetShown(objBtnJump, true);
  imgLine->SetEnabled(false);
  imgBar->SetEnabled(true);
}

void StrengthenItemBase::UpdateOpenInfoData(RowRef<NextSystemStaticData> row) {
  SetText(textTitle, LanguageText(row->m_strName));
  SetText(textDesc, NextSystemMgr::ConditionOf(*row));
  SetPicture(imageIcon, AtlasResMgr::Instance()->GetStrengthenIcon(row->m_strIcon));
  // curStrengthenData is not touched here and may still hold earlier advice, so the jump button
  // has to be hidden.
  SetShown(objBtnJump, false);
  imgLine->SetEnabled(true);
  imgBar->SetEnabled(false);
}

// Needs an earlier UpdateData, which sets the row that is read here.
void StrengthenItemBase::OnJumpClick() { StrengthenMgr::Instance()->JumpToOther(curStrengthenData->m_uJump); }

void StrengthenCanvas::OnToggleClick(int32_t index) { StrengthenMgr::Instance()->OnToggleClick(index); }
void StrengthenCanvas::OnBackClick() { StrengthenMgr::Instance()->Show(false); }

MEMBERS(StrengthenItemBase, Component, UpdateData, UpdateOpenInfoData, OnJumpClick, textTitle, textDesc, imageIcon,
        imgBar, imgLine, objBtnJump, curStrengthenData)
MEMBERS(StrengthenCanvas, Component, OnToggleClick, OnBackClick, textPlayerName, textPlayerLv, textHeroHasCount,
        textHeroTotalCount, textScrollHasCount, textScrollTotalCount, textPetHasCount, textPetTotalCount, headIcon,
        gameCommonUnit, listTabToggle, listTabText, listTabTextOn, strengthenItemContainer, strengthenItemBase,
        emptyText)
