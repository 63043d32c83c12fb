/*
 * Fills the screen of one monster with its drawing, icon, text and the place where it is found.
 * Show keeps the id and the chapter flag, and Fill reads both when the shared loading gets to it.
 * The arrows go to the manager of the monster list, which picks the next entry and calls Show
 * again.
 */
#include "features/phone/handbook/pokedex_monster_detials.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "engine/text.h"
#include "features/phone/handbook/pokedex_monsters.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/handbook.h"
#include "tables/levels.h"
#include "ui/fill.h"

// The flag comes from the chosen entry and not from the row, since one monster can stand both in
// the chapter of its level and among the others.
void CanvasPokedexMonsterDetials::LoadUI(const HandBookMonsterInfoStaticData& data, bool isOther) {
  SetPicture(imgIcon, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strMonsterDrawing +
                                                                     data.m_Picture + ".png"));
  ShowNpcIcon(imgSmall, listObjColors, data.m_NpcID);
  // A monster opened from the other chapter gets no level name, and neither does one whose level
  // has no row. Label 1 then stands for the first case, and label 0 for an entry of a normal
  // chapter.
  auto level = isOther ? nullptr : LevelRow(data.m_FirstShow);
  SetText(txtLevel, level ? level->m_strName : "");
  ShowOne(txtFind, isOther ? 1 : 0);
  SetText(txtName, data.m_Name);
  SetText(txtContent, LanguageText(data.m_Text));
}

void PokedexMonsterDetialsEvent::OnClickRightBtn() { PokedexMonstersMgr::Instance()->GetMonsterChange(1); }
void PokedexMonsterDetialsEvent::OnClickLeftBtn() { PokedexMonstersMgr::Instance()->GetMonsterChange(-1); }
void PokedexMonsterDetialsEvent::OnClickBack() { PokedexMonsterDetialsMgr::Instance()->Exit(); }

void PokedexMonsterDetialsMgr::Show(uint32_t uiMonsterUid, bool other) {
  monsterUid = uiMonsterUid;
  selOther = other;
  Load();
}

void PokedexMonsterDetialsMgr::Fill() {
  rootCanvas->LoadUI(*HandBookMonsterInfoStaticDataSingleton::Instance()->GetStaticData(monsterUid), selOther);
}

HandbookPanel& PokedexMonsterDetialsMgr::List() const { return *PokedexMonstersMgr::Instance(); }
// Counts entries, not monsters: one that is met and stands in two chapters counts twice.
size_t PokedexMonsterDetialsMgr::EntryCount() const { return PokedexMonstersMgr::Instance()->listSortMonsterId.size(); }

MEMBERS(CanvasPokedexMonsterDetials, HandbookScreen, imgIcon, imgSmall, listObjColors, txtName, txtContent, txtLevel,
        txtFind, LoadUI)
MEMBERS(PokedexMonsterDetialsEvent, Component, OnClickRightBtn, OnClickLeftBtn, OnClickBack)
MEMBERS(PokedexMonsterDetialsMgr, HandbookDetail, rootCanvas, monsterUid, selOther, Show)
