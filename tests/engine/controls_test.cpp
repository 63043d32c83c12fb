/*
 * Drives the controls with pointer, wheel, keys and typed text, and checks what they tell, what
 * they show and where the focus goes. Make puts a bare control on the canvas, while Show builds
 * one from a template's element. Hear lets events write into one string in the order they come;
 * Told hands it out and empties it, so a check sees only what came since the one before.
 * ScrollTest adds a window with content five times its height.
 */
#include <gtest/gtest.h>

#include "driver.h"
#include "engine/button.h"
#include "engine/drop_down.h"
#include "engine/event_trigger.h"
#include "engine/focus.h"
#include "engine/format.h"
#include "engine/scroll_view.h"
#include "engine/slider.h"
#include "engine/template.h"
#include "engine/text_field.h"
#include "engine/toggle.h"

namespace {

struct ControlsTest : testing::Test {
  template <class T>
  T* Make(const char* name, Vector2 position, Vector2 size = {100, 50}, Object* parent = nullptr) {
    // Without a parent the control goes right below the canvas.
    return MakeArea(name, parent ? parent : canvas, position, size)->Add<T>();
  }
  // The first control of that class in an element.
  template <class T>
  T* Show(const std::string& element) {
    T* control = Template::Parse(element, "Test.xml")->Make(canvas)->FirstBelow<T>();
    Frame();
    return control;
  }
  // Notes who tells an event and its value.
  template <class... Arguments>
  void Hear(Event<Arguments...>& event, std::string name) {
    // The name is copied into the listener because the parameter is gone by the time the event is
    // told. Each argument adds "=" and its text, so a slider at 4 writes "value=4 " and a click
    // without arguments just "click ".
    event.Add([this, name](Arguments... arguments) {
      told += name;
      ((told += "=" + Convert<Arguments>::To(arguments).ToText()), ...);
      told += " ";
    });
  }
  std::string Told() { return std::exchange(told, {}); }

  World world;
  Object* canvas = MakeCanvas();
  std::string told;
};

TEST_F(ControlsTest, ButtonsAnswerWhileTheyCanBeUsed) {
  auto* button = Make<Button>("button", {});
  Hear(button->m_click, "click");
  Click(*button);
  EXPECT_EQ(Told(), "click ");
  // There are two ways to switch a button off, its own flag and that of a group above it. Each is
  // tried with the other one left on, so neither can hide a failure of the other.
  button->SetInteractable(false);
  Click(*button);
  button->SetInteractable(true);
  auto* group = canvas->Add<CanvasGroup>();
  group->m_interactable = false;
  Click(*button);
  EXPECT_EQ(Told(), "");
  group->m_interactable = true;
  // This listener destroys the canvas and the button with it while the click is still being told.
  // The listener added after it must be heard all the same.
  button->m_click.Add([this] { Destroy(canvas); });
  Hear(button->m_click, "next");
  Click(*button);
  EXPECT_EQ(Told(), "click next ");
}

TEST_F(ControlsTest, TogglesTellEveryChangeButClicksOnlyOfThePlayer) {
  auto* toggle = Make<Toggle>("toggle", {});
  Hear(toggle->m_change, "change");
  Hear(toggle->m_click, "click");
  toggle->SetOn(true);
  // Setting what is already set tells nothing.
  toggle->SetOn(true);
  EXPECT_EQ(Told(), "change=true ");
  Click(*toggle);
  // The change comes before the click, so a listener of the click finds the new state.
  EXPECT_EQ(Told(), "change=false click ");
}

TEST_F(ControlsTest, OfAGroupOneToggleIsOn) {
  auto* group = canvas->Add<ToggleGroup>();
  Toggle* tabs[] = {Make<Toggle>("a", {-200, 0}), Make<Toggle>("b", {0, 0}), Make<Toggle>("c", {200, 0})};
  for (Toggle* tab : tabs) Hear(tab->m_change, tab->name());
  tabs[0]->SetOn(true);
  Click(*tabs[1]);
  // The toggle that was on goes off before the new one tells that it is on.
  EXPECT_EQ(Told(), "a=true a=false b=true ");
  // Neither a click nor a call can turn off the last toggle that is on until the group allows it;
  // the refusals tell nothing either.
  Click(*tabs[1]);
  tabs[1]->SetOn(false);
  EXPECT_TRUE(tabs[1]->IsOn());
  group->m_allowOff = true;
  tabs[1]->SetOn(false);
  EXPECT_EQ(Told(), "b=false ");
}

TEST_F(ControlsTest, SlidersKeepTheirValueBetweenTheEndsAndTellIt) {
  auto* slider = Show<Slider>("<slider width='200'/>");
  Hear(slider->m_change, "value");
  slider->SetMax(10);
  slider->SetValue(4);
  slider->SetValue(4);
  slider->SetValue(99);
  slider->SetMax(8);
  slider->SetMin(9);
  // Only changes are told: the second 4 is silent, 99 is cut to the end at 10, the new end of 8
  // pulls the value down, and a beginning of 9 wins over that end.
  EXPECT_EQ(Told(), "value=4 value=10 value=8 value=9 ");
  slider->SetMin(0);
  slider->m_wholeNumbers = true;
  // Drops whatever the new beginning told, so that the next check holds only the drag.
  Told();
  Move(MiddleOf(*slider->object()));
  Press();
  Move(Input::PointerPosition() + Vector2{4, 0});
  Move(Input::PointerPosition() + Vector2{50, 80});
  Move(Input::PointerPosition() + Vector2{500, 0});
  Release();
  // The range is 0 to 8 over a width of 200. The press in the middle gives 4, and 4 further still
  // rounds to 4. At 54 right of the middle it is 154 / 200 * 8 = 6.16, so 6, although the pointer
  // has left the slider upwards. Beyond the end it stays 8.
  EXPECT_EQ(Told(), "value=4 value=6 value=8 ");
  EXPECT_EQ(slider->m_handle->rect().anchor_min.x, 1);
}

struct ScrollTest : ControlsTest {
  ScrollTest() {
    // The content hangs from the top edge of the window. With 1000 in a window of 200 it can move
    // by 800: y is 0 at the beginning and 800 at the end, while the normalized position runs from
    // 1 down to 0.
    content->SetRect({.anchor_min = {0, 1}, .anchor_max = {1, 1}, .pivot = {0.5f, 1}, .size_delta = {0, 1000}});
    view = window->Add<ScrollView>();
    Frame();
  }
  // Leaves the button pressed, so that a test can look at the view in the middle of a drag; the
  // caller has to release it.
  void DragBy(float distance, int frames) {
    Move(MiddleOf(*window));
    Press();
    for (int i = 0; i < frames; ++i) Move(Input::PointerPosition() + Vector2{0, distance / float(frames)});
  }
  Object* window = MakeArea("list", canvas, {}, {200, 200});
  Object* content = Object::Make("content", window);
  ScrollView* view;
};

TEST_F(ScrollTest, ContentFollowsDragsRollsOnAndComesBackFromItsEnds) {
  EXPECT_EQ(view->NormalizedPosition().y, 1);
  DragBy(100, 5);  // the first step only begins the drag
  // Four of the five steps of 20 move the content.
  EXPECT_EQ(content->AnchoredPosition(), Vector2(0, 80));
  EXPECT_GT(view->Velocity().y, 100);
  Release();
  float released = content->AnchoredPosition().y;
  world.Run(5);
  // Once released it rolls on by more than 10 and has come to rest when the run ends.
  EXPECT_GT(content->AnchoredPosition().y, released + 10);
  EXPECT_EQ(view->Velocity().y, 0);

  view->SetVerticalPosition(1);
  DragBy(-100, 5);
  // Pulled past its beginning, the content follows only a part of the way, and the normalized
  // position goes above 1. After the release it returns to 0.
  EXPECT_LT(content->AnchoredPosition().y, -10);
  EXPECT_GT(content->AnchoredPosition().y, -100);
  EXPECT_GT(view->NormalizedPosition().y, 1);
  Release();
  world.Run(2);
  EXPECT_NEAR(content->AnchoredPosition().y, 0, 0.01);
}

TEST_F(ScrollTest, PositionsAreSetAndToldOnceAFrame) {
  auto* bar = Make<Scrollbar>("bar", {300, 0}, {20, 200});
  // The bar is handed over while the view is off, so that switching it on finds the bar in place.
  view->SetEnabled(false);
  view->m_verticalBar = bar;
  view->SetEnabled(true);
  Frame();
  // The handle shows the visible share, 200 of 1000.
  EXPECT_FLOAT_EQ(bar->m_handleShare, 0.2f);
  Hear(bar->m_change, "bar");
  view->m_change.Add([this](Vector2 position) { told += "view=" + std::to_string(position.y).substr(0, 4) + " "; });
  view->SetVerticalPosition(0.25f);
  view->SetVerticalPosition(0.5f);
  Frame();
  Frame();
  // Two positions set within one frame are told once, with the last value; the second frame has
  // nothing new to tell.
  EXPECT_EQ(Told(), "bar=0.5 view=0.50 ");
  bar->SetValue(0);
  Frame();
  EXPECT_EQ(content->AnchoredPosition(), Vector2(0, 800));
  // The pointer isn't over the window yet, so the wheel moves nothing and the next check finds
  // only what the bar did. Once the pointer is there, a turn far too long stops at the beginning.
  Input::TurnWheel({0, 1});
  Frame();
  EXPECT_EQ(Told(), "bar=0 view=0.00 ");
  Move(MiddleOf(*window));
  Input::TurnWheel({0, 100});
  Frame();
  EXPECT_EQ(content->AnchoredPosition(), Vector2(0, 0));
}

TEST_F(ControlsTest, RowsOfATemplateScrollFromTheFirstToTheLast) {
  auto* view = Show<ScrollView>(R"(
      <scroll width="300" height="200"><column spacing="0"><object height="150"/><object name="second" height="150"/>
      </column></scroll>)");
  EXPECT_EQ(view->NormalizedPosition().y, 1);
  EXPECT_EQ(view->m_content->AnchoredPosition().y, 0);
  Object* last = Object::Make("last", view->m_content);
  last->SetRect({.size_delta = {100, 100}});
  // No frame passes between adding the row and scrolling, so the view has to measure its content
  // anew: 150 + 150 + 100 = 400, less the window's 200, leaves 200 to scroll. The handle then
  // shows 200 of 400.
  view->SetVerticalPosition(0);
  EXPECT_EQ(view->m_content->AnchoredPosition().y, 200);
  Frame();
  EXPECT_FLOAT_EQ(view->m_verticalBar->m_handleShare, 0.5f);
}

TEST_F(ScrollTest, AButtonInTheListIsClickedOrDragsIt) {
  // At 400 above the middle of the content the button lies 100 below its top, which is the middle
  // of the window. DragBy therefore presses on the button itself.
  auto* button = MakeArea("button", content, {0, 400}, {100, 50})->Add<Button>();
  Hear(button->m_click, "click");
  Click(*button);
  EXPECT_EQ(Told(), "click ");
  DragBy(40, 2);
  Release();
  // The press became a drag of the list, so its release is no click.
  EXPECT_EQ(Told(), "");
  EXPECT_GE(content->AnchoredPosition().y, 20);
  // What is scrolled out of the window can't be hit.
  view->SetVerticalPosition(0);
  world.Run(1);
  Click(*button);
  EXPECT_EQ(Told(), "");
}

TEST_F(ControlsTest, AFieldThatEnterEmptiesTakesTheNextLine) {
  auto* field = Show<TextField>("<input width='300'/>");
  std::string sent;
  field->m_submit.Add(field, [&] {
    sent += field->text() + "|";
    // Emptying the field from within its own event must last, and the field must keep the
    // keyboard. Otherwise the second line would arrive as "onetwo" or not at all.
    field->SetText("");
  });
  Click(*field);
  for (const char* line : {"one", "two"}) {
    Type(line);
    Press(Key::Enter);
  }
  EXPECT_EQ(sent, "one|two|");
}

TEST_F(ControlsTest, TextFieldsTakeWhatIsTyped) {
  auto* field = Show<TextField>("<input width='300' placeholder='Name'/>");
  auto* button = Make<Button>("button", {0, 200});
  Hear(field->m_change, "change");
  Hear(field->m_endEdit, "end");
  // Nobody has the keyboard yet, so this goes nowhere.
  Type("lost");
  EXPECT_TRUE(field->m_placeholder->IsActive());
  Click(*field);
  Type("a\u4f60b");
  EXPECT_FALSE(field->m_placeholder->IsActive());
  // What is typed at once is told as one change, not letter by letter.
  EXPECT_EQ(Told(), "change=a\u4f60b ");
  Press(Key::Left);
  Press(Key::Backspace);
  Press(Key::Space);
  Type(" ");
  // Left puts the caret before the b, so Backspace takes the character of three bytes whole. The
  // key for a space writes nothing by itself; the space comes with the typed text, so there are
  // two changes and not three.
  EXPECT_EQ(Told(), "change=ab change=a b ");
  Press(Key::Enter);
  Type("lost");
  EXPECT_EQ(Told(), "end=a b ");
  Click(*field);
  Click(*button);
  // Enter, a click on another control and a press on an empty place each end the editing, and each
  // tells it once.
  EXPECT_EQ(Told(), "end=a b ");
  Click(*field);
  Move({5, 5});
  Press();
  Release();
  EXPECT_EQ(Told(), "end=a b ");

  field->m_characterLimit = 3;
  field->m_password = true;
  field->SetText("\u4f60\u597d");
  field->TakeKeyboard();
  // End puts the caret behind the text, so that the paste adds to it.
  Press(Key::End);
  Input::SetClipboard("xyz");
  Input::PressKey(Key::Control);
  Press(Key::V);
  // The limit of 3 counts characters, not bytes: two are there, so only the x of "xyz" fits. The
  // label shows one dot for each.
  EXPECT_EQ(field->text(), "\u4f60\u597dx");
  EXPECT_EQ(field->m_label->text(), "\u2022\u2022\u2022");
  field->object()->SetActive(false);
  Frame();
  EXPECT_EQ(Focus::Selected(), nullptr);
}

TEST_F(ControlsTest, AnEmojiIsOneStepOfTheCaret) {
  auto* field = Show<TextField>("<input width='300'/>");
  Click(*field);
  for (const char* emoji :
       {"\u2764\uFE0F", "\U0001F44D\U0001F3FB", "1\uFE0F\u20E3", "\U0001F468\u200D\U0001F469\u200D\U0001F467",
        "\U0001F1E9\U0001F1EA", "\U0001F3F4\U000E0067\U000E0062\U000E0065\U000E006E\U000E0067\U000E007F"}) {
    Type(std::string("a") + emoji + "b");
    // The caret goes from behind the b to before it, then before the emoji, then behind it again.
    // Were a step shorter than the whole emoji, Backspace would leave a piece of it.
    Press(Key::Left);
    Press(Key::Left);
    Press(Key::Right);
    Press(Key::Backspace);
    EXPECT_EQ(field->text(), "ab");

    field->SetText(emoji);
    const std::set<std::string> whole{std::string("|") + emoji, std::string(emoji) + "|"};
    std::set<std::string> met;
    // Thirty clicks, 5 apart, sweep the left half of the field. Each marks its caret with a stroke
    // and takes it away again, so the set must end up with the two whole forms and no split one.
    for (float x = -149; x < 0; x += 5) {
      Click(MiddleOf(*field->object()) + Vector2{x, 0});
      Type("|");
      met.insert(field->text());
      Press(Key::Backspace);
    }
    EXPECT_EQ(met, whole) << "a click puts the caret before or after it";

    field->m_characterLimit = 2;
    field->SetText("");
    // The limit counts code points, so an "a" and any of these emoji exceed 2. The emoji is then
    // left out as a whole, whether it is typed or set.
    Type(std::string("a") + emoji);
    const std::string typed = field->text();
    field->SetText(std::string("a") + emoji);
    EXPECT_EQ(typed + field->text(), "aa") << "none is cut to fit the limit";
    // Zero means no limit, which the next round needs to type its emoji.
    field->m_characterLimit = 0;
    field->SetText("");
  }
}

TEST_F(ControlsTest, AFieldIsSelectedWholeWhenItIsEntered) {
  // Enters a new field by Tab, presses the keys and types an x. The field is destroyed and a frame
  // passes, so that the next call's Tab can't land on an old one.
  const auto type_after = [this](const char* attributes, std::initializer_list<Key> keys) {
    auto* field = Show<TextField>(Format("<input width='300' text='old' {0}/>", attributes));
    Press(Key::Tab);
    for (Key key : keys) Press(key);
    Type("x");
    const std::string text = field->text();
    Destroy(field->object());
    Frame();
    return text;
  };
  EXPECT_EQ(type_after("", {}), "x");
  EXPECT_EQ(type_after("", {Key::Backspace}), "x");
  EXPECT_EQ(type_after("", {Key::Delete}), "x");
  // Left and Right drop the selection and put the caret at its beginning or its end.
  EXPECT_EQ(type_after("", {Key::Left}), "xold");
  EXPECT_EQ(type_after("", {Key::Right}), "oldx");
  // The text already fills the limit; the x fits because the selected text goes first.
  EXPECT_EQ(type_after("characterLimit='3'", {}), "x");
  // A field of many lines isn't selected when it is entered; the caret stands at its end.
  EXPECT_EQ(type_after("multiLine='true'", {}), "oldx");
}

TEST_F(ControlsTest, AllOfAFieldIsSelectedByItsShortcutOrTheFirstPress) {
  auto* field = Show<TextField>("<input width='300' text='old'/>");
  const auto with_control = [](Key key) {
    Input::PressKey(Key::Control);
    Press(key);
    Input::ReleaseKey(Key::Control);
    Frame();
  };
  Click(*field);
  EXPECT_TRUE(field->m_selectionMark->IsActive());
  // The second click drops the selection and sets the caret. It lands to the right of the short
  // text, so typing goes on at its end.
  Click(*field);
  EXPECT_FALSE(field->m_selectionMark->IsActive());
  Type("er");
  EXPECT_EQ(field->text(), "older");
  Input::SetClipboard("kept");
  // The order matters: the copy comes while nothing is selected and must leave the clipboard
  // alone, and only then is all selected for the cut.
  for (Key key : {Key::C, Key::A}) with_control(key);
  EXPECT_EQ(Input::Clipboard(), "kept") << "nothing was selected yet";
  with_control(Key::X);
  EXPECT_EQ(field->text() + Input::Clipboard(), "older");
  field->m_password = true;
  Type("secret");
  // A password can be neither copied nor cut: text and clipboard both stay. The selection stays
  // too, so the paste after it replaces the whole.
  for (Key key : {Key::A, Key::C, Key::X}) with_control(key);
  EXPECT_EQ(field->text() + Input::Clipboard(), "secretolder");
  with_control(Key::V);
  EXPECT_EQ(field->text(), "older");
}

TEST_F(ControlsTest, ALongTextBeginsAtItsBeginningAndFollowsTheCaret) {
  for (const char* element :
       {"<input width='300'/>", "<input width='300' height='200' inset='12' multiLine='true'/>"}) {
    auto* field = Show<TextField>(element);
    const Object& label = *field->m_label->object();
    const Vector2 place = label.AnchoredPosition();
    std::string text;
    // 150 characters are too long for either field.
    for (int i = 0; i < 30; ++i) text += "word ";
    field->SetText(text);
    Frame();
    EXPECT_EQ(label.AnchoredPosition(), place);
    field->TakeKeyboard();
    Frame();
    // With the keyboard the caret goes to the end of the text, and the label moves to keep it
    // within the field. Without it the label is back at its beginning at once, with no frame
    // between.
    EXPECT_NE(label.AnchoredPosition(), place);
    const auto caret = field->m_caretMark->Position(), middle = field->object()->Position();
    EXPECT_LT(std::abs(caret.x - middle.x), 150);
    EXPECT_LT(std::abs(caret.y - middle.y), 100);
    Focus::Select(nullptr);
    EXPECT_EQ(label.AnchoredPosition(), place);
    Destroy(field->object());
  }
}

TEST_F(ControlsTest, DropDownsOpenAListAndCloseIt) {
  auto* menu = Show<DropDown>("<dropdown width='300' options='red|green|dark blue' value='1'/>");
  Hear(menu->m_change, "chosen");
  EXPECT_EQ(menu->m_label->text(), "green");
  Click(*menu);
  Object* entry = canvas->FindBelow("dark blue");
  ASSERT_TRUE(entry);
  EXPECT_TRUE(canvas->FindBelow("green")->Get<Toggle>()->IsOn());
  // Entries are found by the text of their option; the list opens below the menu, with the present
  // choice ticked.
  EXPECT_LT(entry->Position().y, menu->object()->Position().y);
  Click(*entry);
  EXPECT_EQ(Told(), "chosen=2 ");
  EXPECT_EQ(menu->m_label->text(), "dark blue");
  Click(*menu);
  Move({5, 5});  // anywhere else
  Press();
  Release();
  EXPECT_FALSE(canvas->FindBelow("red"));
  EXPECT_EQ(Told(), "");
  menu->SetOptions({"one"});
  // The old value 2 has no entry in the new list, so it falls back to the first.
  EXPECT_EQ(menu->Value(), 0);
}

TEST_F(ControlsTest, TriggersTakeOnlyWhatIsHeard) {
  auto* button = Make<Button>("button", {});
  Hear(button->m_click, "click");
  auto* trigger = MakeArea("trigger", button->object(), {}, {100, 50})->Add<EventTrigger>();
  trigger->m_press.Add([this](const PointerEvent&) { told += "press "; });
  Click(*trigger);
  EXPECT_EQ(Told(), "press ");  // the trigger takes the press, so the button isn't clicked
  // With no listener left the trigger lets the press through to the button that it covers.
  trigger->m_press.RemoveAll();
  Click(*trigger);
  EXPECT_EQ(Told(), "click ");
}

TEST_F(ScrollTest, KeysLeadToWhateverCanBeClicked) {
  Hear(Make<Button>("left", {-300, 0})->m_click, "left");
  Make<Button>("off", {-300, 100})->SetInteractable(false);
  Make<Button>("covered", {300, 200});
  MakeArea("cover", canvas, {300, 200}, {150, 150});
  MakeArea("first", content, {0, 450}, {100, 50})->Add<Button>();
  Hear(MakeArea("last", content, {0, -475}, {100, 50})->Add<Button>()->m_click, "last");
  std::string way;
  for (Key key : {Key::Tab, Key::Tab, Key::Tab, Key::Tab, Key::Left, Key::Enter, Key::Right, Key::Down, Key::Enter}) {
    Press(key);
    way += Focus::Selected()->name() + " ";
  }
  // Tab passes over the button that is switched off and the one under the cover, but reaches
  // "last" although it is scrolled out of sight; the view then scrolls to its end to show it.
  // After "left" the keys begin again at "first".
  EXPECT_EQ(way, "first last left first left left first last last ");
  EXPECT_EQ(Told(), "left last ");
  EXPECT_EQ(view->NormalizedPosition().y, 0);
}

TEST_F(ControlsTest, ABarWithNothingToScrollIsNoStop) {
  Make<Button>("before", {0, 300});
  auto* view = Show<ScrollView>("<scroll width='300' height='200'><column><object height='150'/></column></scroll>");
  Make<Button>("after", {0, -300});
  // A content of 150 fits into 200, so the bar is passed over. At 500 there is something to scroll
  // and the bar becomes a stop.
  for (const char* next : {"before", "after", "before"}) {
    Press(Key::Tab);
    EXPECT_EQ(Focus::Selected()->name(), next);
  }
  view->m_content->Child(0)->SetLengths({100, 500});
  world.Run(0.1f);
  Press(Key::Tab);
  EXPECT_EQ(Focus::Selected(), view->m_verticalBar->object());
}

TEST_F(ControlsTest, ArrowsLeadToTheNearestEdge) {
  Make<Button>("wide", {0, 100}, {400, 80});
  Make<Button>("left", {-105, 0}, {190, 60});
  Make<Button>("right", {105, 0}, {190, 60});
  Make<Button>("small", {-10, -80}, {80, 40});
  Make<Button>("far", {-10, 300}, {80, 40});
  Focus::Select(canvas->FindBelow("small"));
  std::string way;
  for (Key key : {Key::Up, Key::Up, Key::Up, Key::Down, Key::Down, Key::Right, Key::Up}) {
    Press(key);
    way += Focus::Selected()->name() + " ";
  }
  // From "small", which spans -50 to 30, both buttons of the row above are equally high. It
  // overlaps "left" by 40 and "right" by only 20.
  EXPECT_EQ(way, "left wide far wide left right wide ");
}

TEST_F(ControlsTest, TheFocusReturnsToWhatOpenedAPopup) {
  Make<Button>("first", {0, 300});
  auto* opener = Make<Button>("opener", {0, 100});
  opener->m_click.Add([this] {
    // The popup covers the other buttons, so the Tab after it opens has only "close" to go to.
    Object* popup = MakeArea("popup", canvas, {}, {900, 900});
    Make<Button>("close", {}, {100, 50}, popup)->m_click.Add([popup] { Destroy(popup); });
  });
  for (Key key : {Key::Tab, Key::Tab, Key::Enter, Key::Tab, Key::Enter}) Press(key);
  world.Run(0.2f);
  EXPECT_FALSE(canvas->FindBelow("popup"));
  EXPECT_EQ(Focus::Selected(), opener->object());
  EXPECT_TRUE(Focus::IsShown());

  Click(*opener);
  Click(*canvas->FindBelow("close"));
  world.Run(0.2f);
  EXPECT_FALSE(Focus::IsShown()) << "the pointer is in use";
  Press(Key::Tab);
  // Keys go on from the opener, not from the first button, although the pointer was used in
  // between.
  EXPECT_EQ(Focus::Selected(), opener->object());
}

}  // namespace
