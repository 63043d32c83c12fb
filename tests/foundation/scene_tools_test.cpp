/*
 * Checks helpers for finding objects, numbering, saving photos and long lists. The first two tests
 * call the helpers directly and look at the result or the file. The last builds a scrolling list
 * from a template, lets the world run so that the list updates itself, and reads which entries are
 * switched on.
 */
#include "foundation/scene_tools.h"

#include "engine/canvas.h"
#include "engine/files.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/scroll_view.h"
#include "engine/template.h"
#include "engine/world.h"
#include "foundation/long_list.h"
#include "foundation/multi_key_dictionary.h"

namespace {

struct SceneToolsTest : testing::Test {
  World world;
};

TEST_F(SceneToolsTest, FindsHiddenChildrenAndCountsOn) {
  Object* root = Object::Make("root");
  Object* hidden = Object::Make("hidden", root);
  hidden->SetActive(false);
  Object* bone = Object::Make("bone", hidden);
  // The search goes through inactive objects, counts the root itself, and gives null when nothing
  // has the name.
  EXPECT_EQ(GameObjectFind::FindHideChildGameObject(root, "bone"), bone);
  EXPECT_EQ(GameObjectFind::FindHideChildGameObject(root, "root"), root);
  EXPECT_EQ(GameObjectFind::FindHideChildGameObject(root, "tail"), nullptr);

  auto* numbers = root->Add<GUIDMgr>();
  EXPECT_EQ(numbers->GenerateGUID(), 10000);
  EXPECT_EQ(GUIDMgr::Instance()->GenerateGUID(), 10001);

  MultiKeyDictionary<int, std::string, int> values;
  // Reading an outer key makes an empty inner map, so ContainsKey must look at both keys.
  EXPECT_TRUE(values[1].empty());
  EXPECT_FALSE(values.ContainsKey(1, "a"));
  values[1]["a"] = 5;
  EXPECT_TRUE(values.ContainsKey(1, "a"));
}

TEST_F(SceneToolsTest, APhotoGoesToThePictures) {
  // Sends the photo to the test's own folder. The 1 replaces a value already set, and it holds for
  // the whole process.
  setenv("XDG_PICTURES_DIR", DataFolder().c_str(), 1);
  GameTools::SavePhoto({'j', 'p', 'g'});
  EXPECT_EQ(ReadFile(DataFolder() + "/Screenshots/image.jpg"), "jpg");
}

// 100 entries in two columns, 5 rows of 100 units in sight.
TEST_F(SceneToolsTest, ALongListShowsWhatIsNearTheViewport) {
  Object* screen = Template::Parse(R"(
    <screen>
      <object name="view" class="ScrollView ScrollViewMamage" width="400" height="500" scroRect="." group="grid"
              Prefab_item="entry">
        <grid name="grid" width="400" columns="2" cellHeight="90" spacing="10">
          <object name="entry" height="90"><object/></object>
        </grid>
      </object>
    </screen>)",
                                   "List.xml")
                       ->Make();
  Object *grid = screen->FindBelow("grid"), *entry = grid->Child(0);
  // The template brings the first entry, so 99 copies make 100.
  for (int i = 1; i < 100; ++i) Copy(*entry, grid);
  // Lists the rows whose left entry shows its content. The list switches the child of an entry,
  // not the entry, so the grid keeps its layout.
  auto shown = [&] {
    std::string rows;
    for (size_t i = 0; i < 100; i += 2)
      if (grid->Child(i)->Child(0)->IsActive()) rows += std::to_string(i / 2) + " ";
    return rows;
  };
  world.Run(0.1f);
  // Rows 0 to 4 are in sight, and three more below are kept ready.
  EXPECT_EQ(shown(), "0 1 2 3 4 5 6 7 ");
  // 50 rows of 90 with 49 gaps of 10 are 4990 high, which leaves 4490 to scroll in a view of 500.
  // Position 1 is the top, so this moves down 1000 units. Rows 10 to 14 are then in sight, with
  // two above and three below kept ready.
  screen->FindBelow("view")->Get<ScrollView>()->SetVerticalPosition(1 - 1000.0f / 4490);
  world.Run(0.1f);
  EXPECT_EQ(shown(), "8 9 10 11 12 13 14 15 16 17 ");
}

}  // namespace
