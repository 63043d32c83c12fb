/*
 * Plays music and sounds through the audio manager in simulated time and checks what can be heard.
 * A change of music is delayed and faded, so the tests run the world for fractions of a second
 * between requests and look at the one background source. Sounds use a growing list of sources
 * that are taken again once they are free. BGMManager sits on top and remembers which music to
 * return to after an event.
 */
#include <gtest/gtest.h>

#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/sound_source.h"
#include "engine/world.h"

namespace {

const std::string kLogin = "Audio/BGM/BGM_Login", kLobby = "Audio/BGM/BGM_Lobby", kBattle = "Audio/Battle/Battle_Win";
const std::string kClick = "Audio/UI/UI_ButtonConfirm", kOpen = "Audio/UI/UI_PanelOpen";

struct AudioTest : testing::Test {
  AudioTest() {
    Object* managers = Object::Make("managers");
    managers->Add<BundleResMgr>();
    managers->Add<BGMManager>();
    audio = managers->Add<AudioManager>();
    world.Step(0.01f);
  }
  std::string Music() const {
    // The source keeps its last name after it stops, so the name counts only while it plays.
    Sound& music = *audio->m_backSound;
    return music.m_adSource->IsPlaying() ? music.AudioName : "none";
  }
  size_t Heard() const {
    return size_t(std::ranges::count_if(audio->sounds, [](auto& sound) { return sound->m_adSource->IsPlaying(); }));
  }

  World world;
  AudioManager* audio;
};

TEST_F(AudioTest, OfSeveralChangesOfMusicTheLastOneCounts) {
  audio->PlayBGM(kLogin);
  world.Run(0.3f);
  // The change isn't immediate: after 0.3 seconds nothing is heard yet, after 0.6 the music plays.
  EXPECT_EQ(Music(), "none");
  world.Run(0.3f);
  EXPECT_EQ(Music(), kLogin);

  audio->PlayBGM(kLobby);
  world.Run(0.2f);
  audio->PlayBGM(kBattle);
  world.Run(1.1f);
  EXPECT_EQ(Music(), kBattle);
  float position = audio->m_backSound->Position();
  // The lobby's music is asked for and replaced again within 0.2 seconds. The battle's music has
  // to go on from its position and get back to full volume, not start over.
  audio->PlayBGM(kLobby);
  world.Run(0.2f);
  audio->PlayBGM(kBattle);
  world.Run(0.6f);
  EXPECT_EQ(Music(), kBattle);
  EXPECT_GT(audio->m_backSound->Position(), position) << "it never stopped";
  EXPECT_EQ(audio->m_backSound->m_adSource->m_volume, 1);

  audio->StopBackAudio();
  world.Run(0.6f);
  EXPECT_EQ(Music(), "none");
  // An empty name brings back the last music at once, with the volume restored after the fade of
  // StopBackAudio.
  audio->PlayBGM("");
  EXPECT_EQ(Music(), kBattle);
  EXPECT_EQ(audio->m_backSound->m_adSource->m_volume, 1) << "heard after a fade";
}

TEST_F(AudioTest, MusicGoesOnWhenItIsAskedForAgain) {
  audio->PlayBGM(kLogin);
  // Running for longer than the piece lasts takes it into another round. Had the second request
  // restarted it, the position wouldn't have moved on by just 0.6.
  world.Run(audio->m_backSound->Time() + 2);
  float position = audio->m_backSound->Position();
  audio->PlayBGM(kLogin);
  world.Run(0.6f);
  EXPECT_NEAR(audio->m_backSound->Position(), position + 0.6f, 0.05f);
}

TEST_F(AudioTest, AnEventGivesTheMusicBack) {
  BGMManager& music = *BGMManager::Instance();
  music.PlayNewBaseBGM(kLobby);
  music.PlayNewEventBGM(kBattle, true);
  music.PlayNewEventBGM(kLogin, false);
  // The second event takes the place of the first instead of being stacked on it, so one step back
  // leads to the base music.
  EXPECT_EQ(music.m_listBGMName, (List<std::string>{kLobby, kLogin}));
  world.Run(1.1f);
  music.PlayLastBGM();
  world.Run(1.1f);
  EXPECT_EQ(Music(), kLobby);
  // More steps back than there were events leave the base music playing.
  music.PlayLastBGM();
  music.PlayLastBGM();
  world.Run(1.1f);
  EXPECT_EQ(Music(), kLobby);
}

TEST_F(AudioTest, SourcesAreUsedAgainAndTellTheEnd) {
  int ends = 0;
  auto count = [&] { ++ends; };
  EXPECT_TRUE(audio->PlaySound(kClick, false, 0, count));
  // A sound that is still playing isn't started a second time.
  EXPECT_FALSE(audio->PlaySound(kClick));
  EXPECT_TRUE(audio->PlaySound(kOpen));
  EXPECT_EQ(Heard(), 2u);
  // The slower game clock must not delay the callback at a sound's end.
  world.clock.time_scale = 0.1f;
  world.Run(1);
  EXPECT_EQ(ends, 1) << "in real time";
  EXPECT_TRUE(audio->PlaySound(kBattle));
  EXPECT_FALSE(audio->PlaySound("Audio/none"));
  // The third sound took over a free source, and the unknown one added none.
  EXPECT_EQ(audio->sounds.size(), 2u);

  audio->PlayNoRepeat(kClick);
  audio->PlayNoRepeat(kOpen);
  EXPECT_EQ(Heard(), 2u) << "the last one in place of the one before";
  audio->Pause(kOpen);
  // A paused sound still counts as playing, however long the pause.
  world.Run(2);
  EXPECT_TRUE(audio->Get(kOpen)->IsPlaying());
  audio->PlayBGM(kLogin);
  // Stops the sounds only: the music asked for just before still starts after its delay.
  audio->StopAll();
  EXPECT_EQ(Heard(), 0u);
  world.Run(0.6f);
  EXPECT_EQ(Music(), kLogin);
}

TEST_F(AudioTest, GroupsHaveTheirVolume) {
  audio->SetMixerVolume(EMixerGroup::SE, -80);
  EXPECT_EQ(audio->GetMixerVolume(EMixerGroup::SE), -80);
  audio->PlaySound(kClick);
  EXPECT_EQ(audio->Get(kClick)->m_adSource->m_group->Loudness(), 0);
}

}  // namespace
