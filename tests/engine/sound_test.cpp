/*
 * Checks sound sources, the mixing of voices, mixer groups and the events of a video player. The
 * clips are built in memory with one constant level, so what is heard can be worked out by hand.
 * Heard() mixes the next tenth of a second and so moves the voices on, while sources and videos
 * are driven by running the world.
 */
#include <gtest/gtest.h>

#include "engine/assets.h"
#include "engine/files.h"
#include "engine/sound_source.h"
#include "engine/video_player.h"
#include "engine/world.h"

namespace {

// A WAV file: one channel, 24,000 values a second, all the same.
std::string LevelSound(float seconds, float level) {
  // Takes the first bytes as they lie in memory, which gives the order that WAV files want only on
  // a little-endian machine.
  auto number = [](uint32_t value, int bytes) { return std::string(reinterpret_cast<char*>(&value), size_t(bytes)); };
  // Two seconds make 48,000 values of two bytes each, so the data is 96,000 bytes and the size at
  // the front 96,036.
  uint32_t count = uint32_t(seconds * 24'000);
  std::string values;
  for (uint32_t i = 0; i < count; ++i) values += number(uint32_t(int(level * 32767)), 2);
  return "RIFF" + number(36 + count * 2, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
         number(24'000, 4) + number(48'000, 4) + number(2, 2) + number(16, 2) + "data" + number(count * 2, 4) + values;
}

struct SoundTest : testing::Test {
  World world;
  SoundSource* source = Object::Make("sound")->Add<SoundSource>();
  Ref<SoundClip> clip = New<SoundClip>(LevelSound(2, 0.5f));
};

// The loudness in the middle of the next tenth of a second.
float Heard() {
  // 4,800 pairs of left and right; 4800 and 4801 are the two sides of the pair in the middle.
  std::vector<float> stereo(9600);
  MixVoices(stereo);
  EXPECT_NEAR(stereo[4800], stereo[4801], 0.001f) << "both sides";
  return stereo[4800];
}

}  // namespace

TEST_F(SoundTest, ASourceKeepsRealTime) {
  source->Play(0);
  EXPECT_FALSE(source->IsPlaying()) << "a missing clip is silence";

  source->m_clip = clip;
  // With the world's time standing still the sound goes on: from 0.5 it reaches 1.5 after one
  // second.
  world.clock.time_scale = 0;
  source->Play(0.5f);
  world.Run(1);
  EXPECT_NEAR(source->time(), 1.5f, 0.02f);
  source->Pause();
  world.Run(1);
  EXPECT_FALSE(source->IsPlaying());
  source->UnPause();
  EXPECT_TRUE(source->IsPlaying());
  // The second spent in pause didn't count, so 1.5 + 0.6 passes the end at 2 seconds, and the time
  // goes back to 0.
  world.Run(0.6f);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(source->time(), 0);

  source->m_mixer = New<Mixer>(R"(<mixer><group name="All"/><group name="Effects"/></mixer>)");
  source->m_groupName = "Effects";
  source->m_loop = source->m_playAtOnce = true;
  source->object()->SetActive(false);
  // Switching the object on is what starts a source with m_playAtOnce. After 5 seconds a loop of 2
  // stands at 1.
  source->object()->SetActive(true);
  world.Run(5);
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_NEAR(source->time(), 1, 0.02f);
  EXPECT_EQ(source->m_group->name, "Effects");
  source->object()->SetActive(false);
  EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, VoicesAreMixed) {
  // Starts 0.25 seconds before the end, so the voice lasts for two full tenths and half of a
  // third.
  Voice voice(*clip, 1.75f, false, 1);
  EXPECT_NEAR(Heard(), 0.5f, 0.01f);
  {
    // Adds 0.5 * 0.5 to the 0.5 of the first voice, and falls silent when it is destroyed at the
    // end of the block.
    Voice second(*clip, 0, false, 0.5f);
    EXPECT_NEAR(Heard(), 0.75f, 0.01f);
  }
  // The middle of this tenth lies right at the end of the clip, so its value isn't compared.
  Heard();
  EXPECT_EQ(Heard(), 0) << "at its end";

  Voice looping(*clip, 1.9f, true, 1);
  for (int i = 0; i < 5; ++i) EXPECT_NEAR(Heard(), 0.5f, 0.01f);
  looping.Set(true, false, 0);
  Heard();
  EXPECT_EQ(Heard(), 0);
}

TEST_F(SoundTest, MixerGroupsAreSetInDecibels) {
  Mixer mixer(R"(<mixer><group name="All" parameter="AllVolume">
                   <group name="Music" parameter="MusicVolume" decibels="-6"/><group name="Effects"/></group></mixer>)");
  auto groups = mixer.FindGroups("All");
  ASSERT_EQ(groups.size(), 3u);
  EXPECT_EQ(mixer.FindGroups("Music").size(), 1u);
  // -6 decibels are 10^(-6/20), about 0.5.
  EXPECT_NEAR(groups[1]->Loudness(), 0.5f, 0.01f);
  EXPECT_TRUE(mixer.SetVolume("AllVolume", -80));
  // A group is also subject to the one above it. -80 counts as full silence, exactly 0, while the
  // group's own setting stays at -6.
  EXPECT_EQ(groups[1]->Loudness(), 0);
  EXPECT_EQ(mixer.GetVolume("MusicVolume"), -6);
  EXPECT_FALSE(mixer.SetVolume("NoVolume", 0));
  EXPECT_THROW(Mixer("<mixer>"), Error);
  EXPECT_THROW(SoundClip("no sound"), Error);
}

TEST_F(SoundTest, AVideoTellsItsFirstPictureAndItsEnd) {
  std::string told;
  auto* player = Object::Make("video")->Add<VideoPlayer>();
  player->m_ready.Add([&] { told += "ready "; });
  player->m_firstPicture.Add([&] { told += "first "; });
  player->m_end.Add([&] { told += "end "; });
  // The file holds just the number 1.5, and the end is expected between 1.4 and 1.6 seconds.
  WriteFile(DataFolder() + "/short.mp4", "1.5\n");
  VideoPlayer::folders().push_back(DataFolder());

  player->Load("short.mp4");
  player->Play();
  world.Run(1.4f);
  EXPECT_EQ(told, "ready first ");
  world.Run(0.2f);
  EXPECT_EQ(told, "ready first end ");
  player->Play();
  world.Run(1);
  // A player that is stopped doesn't tell an end, however long the world runs on.
  player->Stop();
  world.Run(2);
  EXPECT_EQ(told, "ready first end ready first ");

  player->Load("missing.mp4");
  player->Play();
  // A missing file isn't told from within Play(); the end comes with the next run of the world, so
  // whoever waits for it still goes on.
  EXPECT_EQ(told, "ready first end ready first ");
  world.Run(0.1f);
  EXPECT_EQ(told, "ready first end ready first end ");
}
