/*
 * Lists the handbook's songs and plays one of them at a time. The buttons and the bar of an item
 * call PokedexMusicMgr, which holds the current item, the path of its song and two flags:
 * isPlaying, and isDraging, which keeps Update from moving the bar. Pause, stop and jump do
 * nothing unless they come from the current item. While the song plays and the bar isn't held,
 * Update copies the sound's position to that item.
 */
#include "features/phone/handbook/pokedex_musics.h"

#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/slider.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/folders.h"
#include "tables/handbook.h"
#include "ui/fill.h"

namespace {

// Seconds between a jump and the moment Update may move the bar again. Until then it rests where
// the player let go.
constexpr float kBarRestsAfterSeek = 0.1f;

PokedexMusicMgr& Musics() { return *PokedexMusicMgr::Instance(); }

}  // namespace

void PokedexMusicItem::Init(std::string_view title, std::string_view song, std::string_view lyric, std::string address,
                            const std::string& background) {
  SetText(txtTitle, title);
  SetText(txtSong, song);
  SetText(txtLyric, lyric);
  SetShown(txtSong, false);
  SetShown(txtLyric, false);
  strSongAddress = std::move(address);
  SetPicture(imgBg, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strHandbookMusicBgs +
                                                                   background + ".png"));
  ResetUI();
}

void PokedexMusicItem::OnClickPlayBtn() {
  Musics().PlayMusic(this);
  ShowPlayingUI(true);
  SetShown(objShowSilder, true);
  timeSlider->SetInteractable(true);
}

void PokedexMusicItem::OnClickPauseBtn() {
  // A paused song can't be sought: the three handlers of the bar check this flag first.
  timeSlider->SetInteractable(false);
  Musics().PauseMusic(this);
  ShowPlayingUI(false);
}

void PokedexMusicItem::OnClickStopBtn() {
  Musics().StopMusic(this);
  ResetUI();
}

void PokedexMusicItem::OnDragStartSlider() {
  if (timeSlider->IsInteractable() && Musics().isPlaying) Musics().HoldBar();
}

void PokedexMusicItem::OnDragTimeEndSlider() {
  if (timeSlider->IsInteractable()) Musics().JumpTimePlay(this, timeSlider->Value());
}

void PokedexMusicItem::OnClickSlider() {
  if (!timeSlider->IsInteractable()) return;
  Musics().HoldBar();
  Musics().JumpTimePlay(this, timeSlider->Value());
}

void PokedexMusicItem::ShowPlayingUI(bool show) {
  SetShown(objPlay, !show);
  SetShown(objPause, show);
  // Stop works for a playing and for a paused song, so ResetUI has to disable the button after it
  // has called this.
  btnStop->SetInteractable(true);
}

void PokedexMusicItem::SetProgress(float playingTime, float totalTime) {
  // A total of 0, as ResetUI passes, puts the bar at its start instead of dividing by zero. At 45
  // of 180 seconds it stands at 0.25.
  timeSlider->SetValue(totalTime > 0 ? playingTime / totalTime : 0);
  SetText(txtTimeAll, ConvertTime(totalTime));
  SetText(txtTimePlay, ConvertTime(playingTime));
}

std::string PokedexMusicItem::ConvertTime(float time) {
  // Fractions are cut off: 187.9 becomes 187, shown as 03:07. Minutes run on past 59, so 3700
  // seconds give 61:40.
  const int32_t seconds = int32_t(time);
  return Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
}

void PokedexMusicItem::ResetUI() {
  ShowPlayingUI(false);
  SetProgress(0, 0);
  SetShown(objShowSilder, false);
  timeSlider->SetInteractable(false);
  btnStop->SetInteractable(false);
}

void CanvasPokedexMusics::Fill() {
  for (const auto& row : HandbookMusicInfoStaticDataSingleton::Instance()->m_mapStaticData) {
    Object* entry = Copy(*objMusicItem, transScrContent);
    entry->SetActive(true);
    entry->Get<PokedexMusicItem>()->Init(row.m_Text, "", "", row.m_Music, row.m_Pic);
    ++count;
  }
  // Both sides are the same number, as no song is locked: 12 rows give 12/12.
  SetText(txtCount, Format("{0}/{0}", count));
}

void PokedexMusicEvent::OnClickBack() { Musics().Exit(); }

Routine PokedexMusicMgr::Build() {
  co_await NextFrame{};
  rootCanvas->Fill();
  co_await NextFrame{};
  ShowPage();
}

void PokedexMusicMgr::PlayMusic(PokedexMusicItem* item) {
  // The current item goes on from where it was paused. Play(0) would begin it again.
  if (curItem.get() == item) {
    AudioManager::Instance()->UnPause(m_song);
    isPlaying = true;
    return;
  }
  // Kept in a local, because StopMusic clears curItem and the old item's buttons still need their
  // reset.
  if (PokedexMusicItem* before = curItem) {
    StopMusic(before);
    before->ResetUI();
  }
  curItem = item;
  m_song = "Audio/BGM/" + item->strSongAddress;
  Play(0);
}

void PokedexMusicMgr::Play(float position) {
  // AudioManager keeps the action with which a song was first played, also when the handbook is opened anew.
  AudioManager::Instance()->PlaySound(m_song, false, position, [] {
    // Captures nothing and looks the page up when called, so an action kept from an earlier
    // opening reaches the page that is open now, or does nothing without one.
    if (auto musics = PokedexMusicMgr::Instance()) musics->EventOnPlayCompleted();
  });
  isPlaying = true;
}

void PokedexMusicMgr::PauseMusic(PokedexMusicItem* item) {
  if (curItem.get() != item) return;
  AudioManager::Instance()->Pause(m_song);
  isPlaying = false;
}

void PokedexMusicMgr::StopMusic(PokedexMusicItem* item) {
  if (curItem.get() != item) return;
  m_seek.Stop();
  AudioManager::StopLast(m_song);
  curItem = nullptr;
  isPlaying = isDraging = false;
}

void PokedexMusicMgr::HoldBar() {
  // Ends the wait of an earlier jump, which would otherwise release the bar in the middle of this
  // drag.
  m_seek.Stop();
  isDraging = true;
}

void PokedexMusicMgr::JumpTimePlay(PokedexMusicItem* item, float time) {
  if (curItem.get() != item) return;
  m_seek.Stop();
  m_seek = StartRoutine(Seek(time));
}

Routine PokedexMusicMgr::Seek(float position) {
  // The position is a fraction of the length, so 0.5 starts the song anew from its middle.
  Play(position);
  co_await Seconds{kBarRestsAfterSeek};
  isDraging = false;
}

// A song that has ended is no longer the current one, so that a press on it starts it anew.
void PokedexMusicMgr::EventOnPlayCompleted() {
  // After a stop there is no current item, and a late call changes nothing.
  if (!curItem) return;
  curItem->ResetUI();
  curItem = nullptr;
  m_song.clear();
  isPlaying = isDraging = false;
}

void PokedexMusicMgr::Update() {
  if (!isPlaying || isDraging || !curItem) return;
  if (Live<Sound> sound = AudioManager::Instance()->Get(m_song)) curItem->SetProgress(sound->Position(), sound->Time());
}

void PokedexMusicMgr::Exit() {
  // The song stops before the handbook's own music returns, so that the two don't overlap.
  if (curItem) StopMusic(curItem);
  HandbookPage::Exit();
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_Codex");
}

// Covers a page that is destroyed without Exit.
void PokedexMusicMgr::OnDestroy() { AudioManager::StopLast(m_song); }

MEMBERS(PokedexMusicItem, Component, txtTitle, txtSong, txtLyric, txtTimeAll, txtTimePlay, imgBg, objPlay, objPause,
        objShowSilder, btnStop, timeSlider, strSongAddress, OnClickPlayBtn, OnClickPauseBtn, OnClickStopBtn,
        OnDragStartSlider, OnDragTimeEndSlider, OnClickSlider, ShowPlayingUI, SetProgress, ConvertTime, ResetUI, Init)
MEMBERS(CanvasPokedexMusics, HandbookScreen, objMusicItem, txtCount, count)
MEMBERS(PokedexMusicEvent, Component, OnClickBack)
MEMBERS(PokedexMusicMgr, HandbookPage, rootCanvas, curItem, isPlaying, isDraging, PlayMusic, PauseMusic, StopMusic,
        JumpTimePlay, EventOnPlayCompleted)
