/*
 * Holds the developer viewers and their lists to the content they show. The first test drives the
 * effect player through its states with eight copies of one asset and reads the cache size
 * together with the position text after each step. The second compares the text lists under Config
 * with the files in the content folder, in both directions, so a list and its folder have to
 * change together.
 */
#include "devtools/viewers.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets.h"
#include "engine/files.h"
#include "engine/graphic.h"
#include "engine/template.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "engine/world.h"

namespace {

TEST(Viewers, TurnPagesOfEffects) {
  World world;
  auto viewer = Template::Load("Developer/Effects.xml")->Make()->Get<EffectPlayer>();
  world.Run(0.1f);
  viewer->m_AssetPaths = List<std::string>(8, "Assets/Resources/Developer/Reset.xml");
  auto page = [&] { return std::to_string(viewer->m_Cache.size()) + " up to " + viewer->text->text(); };
  using EState = EffectPlayer::EState;
  viewer->Work(EState::Play);
  EXPECT_EQ(page(), "6 up to 6/8");
  viewer->iFd->SetText("3");
  viewer->Work(EState::Repeat);
  EXPECT_EQ(page(), "3 up to 6/8");
  viewer->Work(EState::Play_Forword);
  EXPECT_EQ(page(), "3 up to 3/8");
  viewer->Work(EState::AutoPlay);
  // Eight paths in pages of three end in a short page: after 3/8 come 6/8 and then 8/8 with the
  // two that are left.
  world.Run(2.1f);
  EXPECT_EQ(page(), "2 up to 8/8");
}

// A new effect or model is written into its list.
TEST(Viewers, ListWhatThereIs) {
  World world;
  struct {
    const char *list, *folder, *end, *listed_end;
  } const lists[] = {{"EffectConfig", "VFX/Prefabs/Battle", ".xml", ""},
                     {"AnimationTemplateConfig", "StandIns/Fighter", ".controller", ""},
                     {"AnimatorConfig", "Heros/Jobs", "/Figure.png", "/Prefabs/JobNew"},
                     {"AnimatorConfig", "Monsters/Jobs", "/Figure.png", "/Prefabs/JobNew"}};
  for (const auto& [list, folder, end, listed_end] : lists) {
    std::set<std::string> listed, there;
    for (const std::string& line : Split(Content().Load<TextAsset>(std::string("Config/") + list)->text, "\n"))
      if (line.starts_with(std::string(folder) + "/")) listed.insert(line);
    for (const auto& file : std::filesystem::recursive_directory_iterator(ContentFolder() + "/" + folder)) {
      const std::string path = std::filesystem::relative(file.path(), ContentFolder()).string();
      // Heros/Jobs/X/Figure.png loses its end and gets the listed one, which gives
      // Heros/Jobs/X/Prefabs/JobNew; the first two lists only drop the extension.
      if (path.ends_with(end)) there.insert(path.substr(0, path.size() - std::strlen(end)) + listed_end);
    }
    EXPECT_EQ(listed, there) << list;
  }
}

}  // namespace
