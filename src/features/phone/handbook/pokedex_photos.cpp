/*
 * Shows the handbook's pictures as a list of entries, locked until their level is won, and opens a
 * clicked one in full size. Build shows the page first and then adds one entry a frame, so the
 * count stays hidden until the list is complete. A click goes from the entry through
 * PokedexPhotosMgr to the canvas, which swaps its main page for the big picture and back.
 */
#include "features/phone/handbook/pokedex_photos.h"

#include "boot/audio/audio_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "features/pve/level_progress.h"
#include "foundation/folders.h"
#include "tables/handbook.h"
#include "ui/fill.h"

namespace {

void ShowPhoto(Image* image, const std::string& file) {
  SetPicture(image,
             SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_strHandbookPicture + file));
}

const auto& Photos() { return HandBookPictureInfoSingleton::Instance()->m_mapStaticData; }

}  // namespace

void PokedexPhotoItem::Init(const HandBookPictureInfoStaticData& data) {
  picId = data.m_uiID;
  have = IsLevelWon(data.m_OpenLevel);
  // Picture 7 reads NO.007. Only the title of the state that shows is written.
  SetText(have ? txtTitle : txtLockTitle, Format("NO.{0:D3}", picId));
  // The small and the big picture come from the same file. A locked entry loads nothing.
  if (have) ShowPhoto(imgSmall, bigImgAdd = data.m_Picture);
  SetShown(objLock, !have);
  SetShown(objImg, have);
  SetUsable(button, have);
}

void PokedexPhotoItem::OnClick() {
  if (!have) return;
  PokedexPhotosMgr::Instance()->LoadBigImg(bigImgAdd);
  AudioHelper::Instance()->BtnConfirm();
}

void CanvasPokedexPhotos::Awake() {
  HandbookScreen::Awake();
  SetShown(txtHave, false);
}

Routine CanvasPokedexPhotos::MakeEntries() {
  // The row is a reference held from frame to frame, so the table has to stay unchanged until the
  // last entry is made.
  for (const auto& row : Photos()) {
    AddEntry(row);
    co_await NextFrame{};
  }
  SetText(txtHave, m_count.ToString());
  co_await NextFrame{};
  SetShown(txtHave, true);
}

void CanvasPokedexPhotos::LoadUI() {
  // Adds to the same list and tally as MakeEntries, so running both would list the pictures twice.
  for (const auto& row : Photos()) AddEntry(row);
  SetText(txtHave, m_count.ToString());
}

void CanvasPokedexPhotos::AddEntry(const HandBookPictureInfoStaticData& data) {
  Object* entry = Copy(*objPictureItem, transScrContent);
  entry->SetActive(true);
  entry->Get<PokedexPhotoItem>()->Init(data);
  m_count.Add(entry->Get<PokedexPhotoItem>()->have);
}

void CanvasPokedexPhotos::LoadBigImg(const std::string& file) { ShowPhoto(imgBig, file); }
void CanvasPokedexPhotos::ShowBigImg() {
  SetShown(objPageTwo, true);
  SetShown(objMain, false);
}
void CanvasPokedexPhotos::HideBigImg() {
  SetShown(objMain, true);
  SetShown(objPageTwo, false);
}

void PokedexPhotosEvent::OnClickBack() { PokedexPhotosMgr::Instance()->Exit(); }
void PokedexPhotosEvent::OnClickBigImg() { PokedexPhotosMgr::Instance()->rootCanvas->HideBigImg(); }

Routine PokedexPhotosMgr::Build() {
  co_await NextFrame{};
  co_await NextFrame{};
  ShowPage();
  co_await NextFrame{};
  co_await rootCanvas->MakeEntries();
}

// The name is taken by value and moved into the routine, which may outlive the caller's string.
void PokedexPhotosMgr::LoadBigImg(std::string file) { StartRoutine(OpenBigImg(std::move(file))); }

Routine PokedexPhotosMgr::OpenBigImg(std::string file) {
  rootCanvas->LoadBigImg(file);
  // The picture is set a frame before its page opens, so the page doesn't come up with the
  // previous one.
  co_await NextFrame{};
  rootCanvas->ShowBigImg();
}

MEMBERS(PokedexPhotoItem, Component, imgSmall, txtTitle, txtLockTitle, objLock, objImg, button, picId, bigImgAdd, have,
        OnClick, Init)
MEMBERS(CanvasPokedexPhotos, HandbookScreen, objPageTwo, objPictureItem, imgBig, txtHave, LoadUI, LoadBigImg,
        ShowBigImg, HideBigImg)
MEMBERS(PokedexPhotosEvent, Component, OnClickBack, OnClickBigImg)
MEMBERS(PokedexPhotosMgr, HandbookPage, rootCanvas, LoadBigImg)
