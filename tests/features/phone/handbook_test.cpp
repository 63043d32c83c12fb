// The handbook, played from the lobby. The player has told the first chapter to its end, and none of the second.
#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "engine/button.h"
#include "engine/slider.h"
#include "engine/text.h"
#include "features/heroes/hero_audio_base.h"
#include "features/phone/handbook/pokedex_hero_detials.h"
#include "features/phone/handbook/pokedex_heros.h"
#include "features/phone/handbook/pokedex_mgr.h"
#include "features/phone/handbook/pokedex_monster_detials.h"
#include "features/phone/handbook/pokedex_monsters.h"
#include "features/phone/handbook/pokedex_musics.h"
#include "features/phone/handbook/pokedex_plots_back.h"
#include "features/phone/handbook/pokedex_words.h"
#include "playing.h"
#include "ui/dialogue/dialog_canvas.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

// The music expected while the handbook is open, and the music that has to be back once it is
// closed.
constexpr const char *kCodex = "Audio/BGM/BGM_Codex", *kLobby = "Audio/BGM/BGM_Lobby";

// Enter notes the state of the screens in the lobby, Turn opens a page from the menu, and Leave
// closes both and compares with what Enter noted. A failed ASSERT inside one of these helpers ends
// that helper, not the test that called it.
struct Handbook : Playing {
  void Enter(const std::string& preparation = "") {
    // The preparation has to reach the server before the login, so that the account already comes
    // with it.
    servers.Do(preparation);
    ASSERT_TRUE(EnterLobby());
    // Noted before the handbook opens; taken later, the handbook's own screens would be counted
    // in.
    screens = Screens();
    ASSERT_TRUE(Push("Handbook"));
  }
  // Opens a page, and lets it fill.
  void Turn(const char* page) {
    ASSERT_TRUE(Push(page));
    // The pages fill over some time, and an entry that is clicked too early doesn't open.
    world.Run(1);
    TakePictures(page);
  }
  // From a page, with the back key.
  void Leave() {
    // The first press closes the page and the second the menu, so a detail that lies over a page
    // has to be closed before this is called.
    Press(Key::Escape);
    world.Run(0.5f);
    EXPECT_TRUE(Pressable("Glossary")) << "the menu shows again";
    Press(Key::Escape);
    world.Run(0.5f);
    EXPECT_EQ(Music(), kLobby);
    EXPECT_EQ(Screens(), screens);
    EXPECT_EQ(Complaints(), "");
  }
  // Two order counters and two list sizes, in a fixed order: a canvas that is left behind shows as
  // a difference, and one test reads the fullscreen order by its index 1.
  static std::vector<size_t> Screens() {
    const LoadingCanvasMgr& loader = *LoadingCanvasMgr::Instance();
    return {size_t(loader.canvasOrder), size_t(loader.fullscreenOrder), loader.canvasParticleList.size(),
            loader.LoadCanvasList.size()};
  }
  // The last name in the list is the music that counts now. The list must not be empty.
  static std::string Music() { return BGMManager::Instance()->m_listBGMName.back(); }

  std::vector<size_t> screens;
};

TEST_F(Handbook, OwnedHeroesFollowOneAnotherInTheOrderOfTheirPage) {
  Enter("give({ heroes = { 1015 } })");
  EXPECT_EQ(Music(), kCodex);
  TakePictures("Handbook");
  Click(*Pressable("Heroes"));
  // Too short for the page to fill, so the click on the first entry has to open nothing.
  world.Run(0.1f);
  Click(*Visible<PokedexHeroItem>());
  world.Run(1);
  EXPECT_FALSE(Visible<CanvasPokedexHeroDetials>()) << "the page was still filling";
  TakePictures("Heroes");
  EXPECT_TRUE(Sees("13/18"));
  EXPECT_TRUE(Sees("2/3"));
  EXPECT_FALSE(Pressable("Vale")) << "he isn't owned";

  ASSERT_TRUE(Push("Maren"));
  // A reference to the manager's own list, which the arrows follow. It is as long as the player's
  // list of heroes, so those that aren't owned are passed over.
  const auto& owned = PokedexHerosMgr::Instance()->listSortHeroIds;
  EXPECT_EQ(owned.size(), Player().Heros.size());
  TakePictures("Hero");
  EXPECT_TRUE(Sees("Every lantern in the land"));
  ASSERT_TRUE(Push("Voices"));
  TakePictures("HeroVoices");
  EXPECT_TRUE(Sees("5 stars"));
  ASSERT_TRUE(Push("Greeting"));
  const std::string greeting = Visible<HeroVoiceList>()->m_strLastVoice;
  EXPECT_TRUE(AudioManager::Instance()->Get(greeting)->IsPlaying());

  // Maren is the first in the list, so one step back goes round to the last. From there two steps
  // forward lead over Maren to Nyx, the second.
  ASSERT_TRUE(Push("‹"));
  EXPECT_EQ(PokedexHerosMgr::Instance()->selHeroId, owned.back());
  // The voices were open for Maren, and that choice isn't carried over to the next hero.
  EXPECT_FALSE(Pressable("Greeting")) << "every hero opens with his profile";
  ASSERT_TRUE(Push("›") && Push("›"));
  EXPECT_TRUE(Sees("Nyx"));
  Press(Key::Escape);
  EXPECT_TRUE(Pressable("Maren"));
  Leave();
}

TEST_F(Handbook, MonstersAreMetWithTheirLevel) {
  // Clearing this level before the login is what makes one monster of the next chapter known, the
  // "1/5" below.
  Enter("clear_level(201)");
  Turn("Monsters");
  EXPECT_TRUE(Sees("24/34"));
  EXPECT_TRUE(Sees("1/5"));
  const auto rows = Visible<CanvasPokedexMonsters>()->transScrContent->children();
  // These rows hold 8 and 4 entries, twelve together, so entries[12] is the first one after them.
  // It can be opened, while entries[13] is still locked.
  EXPECT_EQ(rows[1]->ChildCount(), 8u);
  EXPECT_EQ(rows[2]->ChildCount(), 4u);
  const auto entries = Visible<CanvasPokedexMonsters>()->transScrContent->AllBelow<PokedexMonsterItem>();
  EXPECT_FALSE(entries[13]->button->IsInteractable());

  ASSERT_TRUE(Push(*entries[12]->object()));
  TakePictures("Monster");
  EXPECT_TRUE(Sees("Bone Rat"));
  EXPECT_TRUE(Sees("Salt Wind"));
  // The arrows pass over locked entries, so the step from Bone Rat doesn't stop at the one behind
  // it but leads on to a monster that is known.
  ASSERT_TRUE(Push("›"));
  EXPECT_TRUE(Sees("The Gatekeeper"));
  EXPECT_TRUE(Sees("in other places")) << "he stands in his chapter as well";
  // With the step before, this makes twelve from Bone Rat to Reed Imp, across the chapters.
  for (int others = 11; others > 0; --others) ASSERT_TRUE(Push("›"));
  EXPECT_TRUE(Sees("Reed Imp"));
  EXPECT_TRUE(Sees("The Night on the Road"));
  ASSERT_TRUE(Push("‹"));
  EXPECT_TRUE(Sees("Masked King"));
  Press(Key::Escape);
  // Cut down by hand, to get the case of a single known monster. It is done while the detail is
  // closed, so the next opening finds the short list.
  PokedexMonstersMgr::Instance()->listSortMonsterId.resize(1);
  ASSERT_TRUE(Push(*entries[12]->object()));
  EXPECT_FALSE(Pressable("‹") || Pressable("›")) << "there is no other";
  Press(Key::Escape);
  Leave();
}

TEST_F(Handbook, PhotosOpenInFullSize) {
  Enter();
  Turn("Photos");
  EXPECT_TRUE(Sees("4/12"));
  // Four photos are known, so NO.004 is the last that opens and NO.005 the first that doesn't.
  EXPECT_FALSE(Pressable("NO.005"));
  ASSERT_TRUE(Push("NO.004"));
  TakePictures("Photo");
  // The large picture covers the page, so the entry below can't be pressed until the picture is
  // closed.
  EXPECT_FALSE(Pressable("NO.004"));
  Press(Key::Escape);
  EXPECT_TRUE(Pressable("NO.004"));
  Leave();
}

TEST_F(Handbook, TheGlossaryBeginsEachTabWithItsFirstPage) {
  Enter();
  Turn("Glossary");
  EXPECT_TRUE(Sees("Frozen"));
  ASSERT_TRUE(Push("Keywords"));
  // Nobody has chosen a page in this tab; changing the tab is enough to open its first one.
  EXPECT_TRUE(Sees("Who is faster"));
  ASSERT_TRUE(Push("World") && Push("The crown"));
  TakePictures("GlossaryWorld");
  EXPECT_TRUE(Sees("star iron"));
  EXPECT_FALSE(Sees("Where a lamp burns"));
  // Coming back to a tab also begins with its first page, and nothing of the other tabs may be
  // left on the screen.
  ASSERT_TRUE(Push("Battle"));
  EXPECT_TRUE(Sees("Frozen"));
  EXPECT_FALSE(Sees("Who is faster"));
  Leave();
}

TEST_F(Handbook, ToldStoriesPlayAgain) {
  Enter("clear_level(201)");
  Turn("Stories");
  EXPECT_TRUE(Sees("The Lantern Road"));
  // There is no way back from the first story, unlike the heroes, whose arrows go round.
  EXPECT_FALSE(Pressable("‹"));
  ASSERT_TRUE(Push("›"));
  EXPECT_TRUE(Sees("Salt and Rope"));
  // The cover has no label to press it by, so it is found through its picture's parent.
  ASSERT_TRUE(Push(*Visible<CanvasPokedexPlotsBack>()->PlotsBackBg->object()->parent()));
  TakePictures("StoryList");
  EXPECT_TRUE(Sees("This memory isn't open yet."));
  EXPECT_FALSE(Pressable("Scene 2"));
  ASSERT_TRUE(Push("Before: Salt Wind"));
  ASSERT_TRUE(Visible<DialogCanvas>());
  // The flag has to be set while a story is played from here. Skipping to its end leads back to
  // the list it was started from, not to the lobby.
  EXPECT_TRUE(DialogMgr::Instance()->m_bHandBook);
  Visible<DialogCanvas>()->Skip();
  EXPECT_TRUE(Pressable("Before: Salt Wind"));

  ASSERT_TRUE(Push("Festivals"));
  TakePictures("StoryFestival");
  ASSERT_TRUE(Push("›"));
  // One step leads to the last festival, and the arrow ends there.
  EXPECT_FALSE(Pressable("›"));
  ASSERT_TRUE(Push(*Visible<CanvasPokedexPlotsBack>()->PlotsBackBg->object()->parent()));
  EXPECT_TRUE(Pressable("After: Adrift")) << "festivals are told to everybody";
  EXPECT_FALSE(Sees("Scene"));
  Press(Key::Escape);
  world.Run(0.5f);
  Turn("Stories");
  // The page opens with the second main story again, although the festivals were visited in
  // between.
  EXPECT_TRUE(Sees("Salt and Rope")) << "where it was left";
  Leave();
}

TEST_F(Handbook, EveryStoryHasACoverAndSomethingToTell) {
  ASSERT_TRUE(EnterLobby());
  using Stories = PokedexPlotsBackMgr;
  // Goes through the stories themselves, without opening the handbook. Each of the three functions
  // is asked for story 1, 2 and so on until a page says that none follows. A missing page ends the
  // test, so a gap in the numbers can't keep the loop running.
  for (auto page_of : {&Stories::GetMainLineData, &Stories::GetBranchLineData, &Stories::GetActivityData})
    for (uint32_t story = 1;; ++story) {
      auto page = page_of(story);
      ASSERT_TRUE(page) << story;
      EXPECT_FALSE(page->m_DialogUnitDataList.empty()) << page->m_strChapterSequence;
      EXPECT_TRUE(CanvasPokedexPlotsBack::GetSprite_BG(page->m_strPicture));
      // Story 1 must not offer a way back, and every later one must.
      EXPECT_EQ(page->HasLastCollect, story > 1);
      if (!page->HasNextCollect) break;
    }
}

TEST_F(Handbook, OneSongAtATime) {
  Enter();
  Turn("Music");
  EXPECT_TRUE(Sees("7/7"));
  // Kept for the whole test; the entries belong to the page, which stays open until the Escape
  // near the end.
  auto songs = Visible<CanvasPokedexMusics>()->transScrContent->AllBelow<PokedexMusicItem>();
  PokedexMusicItem &first = *songs[0], &second = *songs[1];
  auto sound = [](const PokedexMusicItem& song) {
    return AudioManager::Instance()->Get("Audio/BGM/" + song.strSongAddress);
  };
  // Looks for the sound first, since a song that wasn't played may have none.
  auto is_heard = [&](const PokedexMusicItem& song) { return sound(song) && sound(song)->IsPlaying(); };
  ASSERT_TRUE(Push("objPlay"));
  world.Run(2);
  TakePictures("MusicPlaying");
  EXPECT_EQ(first.txtTimePlay->text(), "00:02");
  ASSERT_TRUE(Push("objPause"));
  const float paused_at = sound(first)->Position();
  world.Run(1);
  Click(*first.timeSlider);
  EXPECT_EQ(sound(first)->Position(), paused_at) << "a paused song has no seeking";
  ASSERT_TRUE(Push("objPlay"));
  // Playing goes on from where it was paused. The tolerance leaves room for the time that passes
  // during the press.
  EXPECT_NEAR(sound(first)->Position(), paused_at, 0.6f);

  Click(*first.timeSlider);
  world.Run(0.5f);
  // A click lands in the middle of the bar, so the song jumps to half its length and has played
  // for half a second since.
  EXPECT_NEAR(sound(first)->Position(), sound(first)->Time() / 2 + 0.5f, 0.3f);
  const Vector2 middle = MiddleOf(*first.timeSlider->object());
  Move(middle);
  Press();
  // Drags to the left in thirty small steps and doesn't let go. The song plays on for a second
  // meanwhile, and without the wait for the hand it would pull the bar away.
  for (int step = 1; step <= 30; ++step) Move(middle + Vector2{-float(step), 0});
  const float held = first.timeSlider->Value();
  world.Run(1);
  EXPECT_EQ(first.timeSlider->Value(), held) << "the bar waits for the player's hand";
  Release();
  world.Run(0.2f);
  // Letting go moves the song to the bar, not the bar back to the song.
  EXPECT_NEAR(first.timeSlider->Value(), held, 0.05f);

  ASSERT_TRUE(Push("objPlay"));  // the second song: the first shows the pause button
  EXPECT_TRUE(is_heard(second));
  // Starting the second song silences the first and puts its bar away, without a press on its
  // pause button.
  EXPECT_FALSE(is_heard(first));
  EXPECT_FALSE(first.objShowSilder->IsActive());
  ASSERT_TRUE(Reach([&] { return !PokedexMusicMgr::Instance()->isPlaying; }, 60));
  EXPECT_TRUE(second.objPlay->IsActive());
  second.OnClickPlayBtn();
  EXPECT_TRUE(is_heard(second)) << "an ended song begins anew";
  Press(Key::Escape);
  EXPECT_FALSE(is_heard(second));
  EXPECT_EQ(Music(), kCodex);
  // Fractions are cut off, so 59.9 seconds give "00:59". There are no hours: 7500 seconds are 125
  // minutes, "125:00". The two results are compared as one string.
  EXPECT_EQ(PokedexMusicItem::ConvertTime(59.9f) + PokedexMusicItem::ConvertTime(7500), "00:59125:00");
}

TEST_F(Handbook, ASongEndsVisiblyAfterEachOpening) {
  ASSERT_TRUE(EnterLobby());
  // Twice, because the end of a song has to be noticed after the handbook was closed and opened
  // again as well.
  for (int opening = 1; opening <= 2; ++opening) {
    ASSERT_TRUE(Push("Handbook"));
    world.Run(1);
    Click(*Pressable("Music"));
    // While the sounds of both buttons are heard, the song gets a source that it keeps.
    AudioHelper::Instance()->BtnCancel();
    world.Run(0.1f);
    Click(*Pressable("objPlay"));
    world.Run(1);
    EXPECT_TRUE(PokedexMusicMgr::Instance()->isPlaying);
    ASSERT_TRUE(Reach([] { return !PokedexMusicMgr::Instance()->isPlaying; }, 60)) << "opening " << opening;
    // Back from the page to the menu and from there to the lobby, where the next round starts.
    for (int page = 0; page < 2; ++page) {
      Press(Key::Escape);
      world.Run(1);
    }
  }
}

TEST_F(Handbook, APageThatCannotBeFilledOrIsLeftEarlyBlocksNothing) {
  Enter();
  // Asking for the handbook while it is open must not open a second one, so the fullscreen order
  // stays at 1.
  PokedexMgr::Instance()->Show();
  EXPECT_EQ(Screens()[1], 1u) << "it is open already";
  ASSERT_TRUE(Push("Heroes"));
  // Leaves at once, without the second that Turn would wait. The menu has to be usable again
  // although the page had no time to fill.
  Press(Key::Escape);
  world.Run(0.5f);
  EXPECT_TRUE(Pressable("Heroes"));

  Turn("Heroes");
  // No hero has this id. The waiting screen comes up at once and has to go away by itself, or it
  // would block the page below.
  PokedexHeroDetialsMgr::Instance()->Show(4711);
  EXPECT_TRUE(WaitingResMgr::Instance()->IsShow());
  world.Run(0.5f);
  EXPECT_FALSE(WaitingResMgr::Instance()->IsShow());
  // Reading the complaints also empties them, so the check in Leave passes although there was one
  // here.
  EXPECT_NE(Complaints(), "");
  EXPECT_TRUE(Pressable("Nyx"));
  Leave();
  // The handbook is closed already. Destroying it again must leave the lobby's music as it is.
  PokedexMgr::Instance()->DestroyCanvas();
  EXPECT_EQ(Music(), kLobby);
}

}  // namespace
