// How tests and scripted players find what a player can see and press.
#include "practice/reach.h"

#include "engine/scroll_view.h"
#include "engine/template.h"
#include "engine/text_field.h"
#include "playing.h"

namespace {

struct WithinReach : Playing {};

TEST_F(WithinReach, IsWhatIsNeitherCoveredNorGreyNorScrolledAway) {
  ASSERT_TRUE(EnterLobby());
  Object* screen = Template::Parse(R"(
    <screen order="900"><object class="Image"><panel at="center" width="600" height="600">
      <button name="grey">Grey</button>
      <input name="wish"/>
      <scroll name="list" height="200"><column>
        <button name="near" height="150">Take</button>
        <button height="600">Leave</button>
        <button name="far" height="150">Take it &lt;b>all&lt;/b></button>
      </column></scroll>
    </panel></object></screen>)",
                                   "Reach.xml")
                       ->Make();
  screen->FindBelow("grey")->Get<Control>()->SetInteractable(false);
  Frame();
  std::string names;
  // The button "near" fills 150 of the list's height of 200. "Leave" comes next with 600, so its
  // middle lies far below the view, and "far" begins lower still. Targets that can be dragged are
  // left out of the names.
  for (const Target& target : Reachable())
    if (target.is_pressed && !target.is_dragged) names += target.object->name() + " ";
  EXPECT_EQ(names, "wish near ");
  EXPECT_TRUE(Sees("Grey"));
  EXPECT_FALSE(Push("Grey"));

  // The field is found by its name and then by the end of its path; the second text must replace
  // the first, not follow it.
  ASSERT_TRUE(TypeInto("wish", "Sun") && TypeInto("panel/wish", "Rain"));
  EXPECT_EQ(screen->FindBelow("wish")->Get<TextField>()->text(), "Rain");

  EXPECT_FALSE(Sees("Take it all"));
  // The search ignores the tags in the label, and Push scrolls the list until the button shows.
  ASSERT_TRUE(Push("Take it all"));
  EXPECT_TRUE(Sees("Take it all"));
  const Vector2 before = MiddleOf(*Pressable("far"));
  // The drag begins on a button, yet it has to move the list.
  Drag(before, before + Vector2{0, -60});
  EXPECT_NE(MiddleOf(*screen->FindBelow("far")), before);
}

}  // namespace
