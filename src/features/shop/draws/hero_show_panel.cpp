/*
 * Reveals one hero, with or without an opening video, and closes the screen again. Show() opens
 * the screen and goes to Init() either directly or, with the video, through PlayInit() after a
 * fixed delay. Init() fills the screen and starts ShowTutorialAsync(), which plays the hero's
 * voice and finally shows closeClickMask. DestroyCanvas() ends a pending opening and silences the
 * sounds, except in the opening tutorial, where it starts a battle instead.
 */
#include "features/shop/draws/hero_show_panel.h"

#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/message_handler.h"
#include "engine/routine_value.h"
#include "engine/video_player.h"
#include "features/heroes/hero_audio_base.h"
#include "features/shop/draws/hero_show_canvas.h"
#include "features/situation.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "net/protocol/common.h"
#include "tables/heroes.h"
#include "ui/fill.h"

namespace {

constexpr const char* kRevealVideoSound = "Audio/UI/UI_GachaHero";

// Both effects face the other way for the two lowest rarities.
void InitEffect(HeroShowCanvas& view, uint32_t rarity) {
  // An unknown rarity leaves the effects at the angles they have.
  if (rarity < 1 || rarity > 5) return;
  for (auto& effect : {view.m_tf_BGEffect, view.m_tf_TopEffect})
    effect->SetLocalAngles({0, rarity <= 2 ? 180.f : 0, 0});
}

void InitBackGround(HeroShowCanvas& view, uint32_t rarity) {
  static const char* const letters[] = {"", "c", "b", "a", "s", "ex"};
  // Rarity 3 gives "bg_a.jpg". Anything past the table falls back to entry 0, so the index stays
  // in range.
  const std::string file = Format("bg_{0}.jpg", letters[rarity < std::size(letters) ? rarity : 0]);
  SetPicture(view.rarityBG,
             SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strHeroInfoBackground + file));
  SetShown(view.rarityBG, true);
}

}  // namespace

void HeroShowPanel::Awake() { SetInstance(this, false); }

void HeroShowPanel::Show(Ref<Protocol::DBHeroInfo> dbh, bool offerSkip, bool askScore, bool withVideo) {
  // The handle is kept after PlayInit() has ended, so this refuses new heroes until
  // DestroyCanvas() clears it. If the screen is gone but the handle is left, the next line drops
  // it.
  if (DeltaIEnumerator && rootCanvas) return;
  DeltaIEnumerator.reset();
  localDBH = std::move(dbh);
  showScorePopup = askScore;
  if (!rootCanvas.Open(object())) return Init();
  SetShown(rootCanvas->skipBtnObj, offerSkip);
  SetShown(rootCanvas->scoreBtnObj, askScore);
  SetShown(rootCanvas->m_tf_BGEffect, withVideo);
  SetShown(rootCanvas->m_tf_TopEffect, withVideo);
  DebugOutput::Log(withVideo ? "HeroShowPanel.Show showVFX!" : "HeroShowPanel.Show Init!");
  if (!withVideo) return Init();
  DeltaIEnumerator = StartRoutine(PlayInit());
  PlayVideo();
}

void HeroShowPanel::PlayVideo() {
  VideoPlayer& player = *rootCanvas->m_MediaPlayerCtrl;
  player.Stop();
  // The listener is in place before Load(), so the signal can't be missed. The sound then starts
  // with the video rather than with the loading.
  player.m_ready.Add(this, [] { AudioManager::Instance()->PlaySound(kRevealVideoSound); });
  player.Load("Video/HeroGacha.mp4");
  player.Play();
}

Routine HeroShowPanel::PlayInit() {
  SetShown(rootCanvas->m_MediaPlayerCtrl, true);
  DebugOutput::Log("HeroShowPanel.PlayInit deltaTime Start!");
  // The wait is a fixed time, two seconds by default, and doesn't depend on the video reaching its
  // end.
  co_await Seconds{rootCanvas->deltaTime};
  DebugOutput::Log("HeroShowPanel.PlayInit deltaTime End!");
  Init();
}

void HeroShowPanel::Init() {
  // Show() also comes here when the screen could not be opened.
  if (!rootCanvas) return DebugOutput::Log("HeroShowPanel.Init rootCanvas is null");
  HeroShowCanvas& view = *rootCanvas.get();
  SetShown(view.m_MediaPlayerCtrl, false);
  SetShown(view.shareBtnObj, false);
  DebugOutput::Log("HeroShowPanel.Init MediaPlayerCtrl set false");
  if (auto hero = HeroRow(localDBH->heroId)) {
    InitEffect(view, hero->m_uiRarity);
    InitBackGround(view, hero->m_uiRarity);
    view.heroShow->Show(*hero, localDBH->starLevel);
  }
  // The mask stays hidden until ShowTutorialAsync() shows it, at once or, in the summoning
  // tutorial, after the voice.
  SetShown(view.closeClickMask, false);
  StartRoutine(ShowTutorialAsync());
}

Routine HeroShowPanel::ShowTutorialAsync() {
  voice_key = HeroAudioBase::PlayGacha(localDBH->heroId);
  if (!InTutorialStep(eTutorialStep::ShopSummon)) {
    SetShown(rootCanvas->closeClickMask, true);
    if (showScorePopup) rootCanvas->OnScoreClick();
    co_return;
  }
  TellTutorial(eTutorialStep::ShopSummon, 0);
  const Live<Sound> voice = AudioManager::Instance()->Get(voice_key);
  // A voice whose Time() is 3 gives a wait of 4 seconds; without a voice it is 2.5.
  co_await Seconds{voice ? voice->Time() + 1 : 2.5f};
  // The screen may have been closed during the wait, but the tutorial is told of the end either
  // way.
  if (rootCanvas) SetShown(rootCanvas->closeClickMask, true);
  TellTutorial(eTutorialStep::ShopSummon, 1);
}

void HeroShowPanel::DestroyCanvas() {
  constexpr uint32_t opening_battle = 505;
  // Otherwise PlayInit() could wake up later and call Init() after the closing. Emptying the
  // handle also lets Show() accept the next hero.
  if (DeltaIEnumerator) std::exchange(DeltaIEnumerator, {})->Stop();
  if (auto tutorials = TutorialMgr::Instance(); tutorials && tutorials->CheckSpecialStep(eTutorialSpecialStep::Start)) {
    MessageHandler::Instance()->SetState(MessageHandler::eState::Lobby);
    tutorials->GotoBattle(opening_battle);
    // The screen stays open behind the change to the battle, so the mask is hidden again.
    if (rootCanvas) SetShown(rootCanvas->closeClickMask, false);
    return;
  }
  rootCanvas.Close();
  StopAudio();
}

void HeroShowPanel::StopAudio() {
  AudioManager::StopLast(voice_key);
  AudioManager::Instance()->Stop(kRevealVideoSound);
}

bool HeroShowPanel::IsOpen() const { return rootCanvas.IsOpen(); }

MEMBERS(HeroShowPanel, Component, rootCanvas, localDBH, voice_key, showScorePopup, Show, Init, PlayVideo, DestroyCanvas,
        StopAudio, PlayInit, ShowTutorialAsync)
