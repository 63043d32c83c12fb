// Opens every template under content/ in several windows and looks for what a player would stumble over. PICTURES names
// a folder for a picture of each:
//
//   PICTURES=/tmp build/tests --gtest_filter=*CanvasHint*
//
// It also prints the fields that no element fills.
#include <gtest/gtest.h>

#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/draw.h"
#include "engine/draw_order.h"
#include "engine/empty_fields.h"
#include "engine/fonts.h"
#include "engine/graphic.h"
#include "engine/log.h"
#include "engine/screen.h"
#include "engine/style.h"
#include "engine/template.h"
#include "engine/text_field.h"
#include "engine/world.h"

// A component that takes clicks and does nothing with them. The faulty template below names it as
// a class, to have controls without any behaviour.
struct TemplatePressable : Component {
  void OnPointerClick(const PointerEvent&) override {}
};
MEMBERS(TemplatePressable, Component)

namespace {

// A rectangle by its edges, with y growing upwards.
struct Box {
  float left, bottom, right, top;
  float width() const { return right - left; }
  float height() const { return top - bottom; }
  // The slack of one pixel forgives rounding. With a slack of 0 the other box must really lie
  // within.
  bool Contains(const Box& other, float slack = 1) const {
    return left <= other.left + slack && bottom <= other.bottom + slack && right >= other.right - slack &&
           top >= other.top - slack;
  }
  // For boxes apart from each other the result has a negative width or height, so callers must
  // compare its sizes before they use it.
  Box Common(const Box& other) const {
    return {std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right),
            std::min(top, other.top)};
  }
};

// On the screen, in pixels.
Box BoxOf(const Object& object) {
  // The lower left corner as seen from the pivot: a size of 100 x 40 with the pivot in the middle
  // gives -50, -20.
  Vector2 size = object.Size(), low = object.rect().pivot * size * -1;
  // Starts inside out, so that the first corner sets all four edges.
  Box box{1e9f, 1e9f, -1e9f, -1e9f};
  // All four corners are needed, as a turned or mirrored object has its outermost points
  // elsewhere.
  for (Vector2 corner : {Vector2{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
    Vector2 point = Screen::ToScreen(object.ToWorld(low + corner * size).xy());
    box = {std::min(box.left, point.x), std::min(box.bottom, point.y), std::max(box.right, point.x),
           std::max(box.top, point.y)};
  }
  return box;
}

// A control is what has an enabled component that handles a click or a press.
bool IsControl(const Object& object) {
  for (Component* component : object.components())
    if (component->IsEnabled() &&
        (component->HasHook(&Component::OnPointerClick) || component->HasHook(&Component::OnPointerDown)))
      return true;
  return false;
}

// Walks through the objects, parents before children, and gathers a line of text for each fault.
// The controls met so far are kept with their visible parts, and each new one is compared with
// them. Since an object that comes later lies above, the order of the walk also tells what covers
// what.
class Inspection {
 public:
  explicit Inspection(bool in_window) : m_in_window(in_window) {}

  void Visit(Object& object, Box visible) {
    auto group = object.Get<CanvasGroup>();
    // What is switched off or fully transparent is left out with everything below it.
    if (!object.IsActiveSelf() || (group && group->m_alpha == 0)) return;
    if (object.HasRect()) {
      Box box = BoxOf(object);
      if (auto text = object.Get<Text>()) CheckText(object, *text);
      if (IsControl(object)) CheckControl(object, box, visible);
      if (auto graphic = object.Get<Graphic>(); graphic && graphic->m_takesPointer && !IsControl(object))
        std::erase_if(m_controls, [&](auto& control) { return box.Contains(control.second); });  // it lies below a box
      if (object.Get<Mask>()) {
        // Below a mask only the common part can be seen, and contents may reach beyond the window,
        // as in a scrolled list.
        visible = visible.Common(box);
        m_in_window = false;
      }
    }
    bool in_window = m_in_window;
    for (Object* child : object.children()) {
      Visit(*child, visible);
      // A mask among the children changes this for its own contents only, so it is set back before
      // the next child.
      m_in_window = in_window;
    }
  }

  std::string findings;

 private:
  // The path leaves out the topmost two objects, the root and the template's own, as they are the
  // same for all findings.
  void Find(const Object& object, const std::string& what) {
    std::string path = object.name();
    for (Object* above = object.parent(); above && above->parent() && above->parent()->parent();
         above = above->parent())
      path = above->name() + "/" + path;
    findings += "  " + path + " " + what + "\n";
  }

  void CheckText(const Object& object, const Text& text) {
    if (text.m_text.empty() || text.m_color.a == 0 || !text.IsEnabled()) return;
    auto field = object.parent()->Get<TextField>();
    if (field && field->m_label == &text) return;  // which follows the caret
    // The height is measured for the width the text really has, as it decides where the lines
    // wrap.
    Vector2 wanted = text.PreferredSize(object.Size().x), size = object.Size();
    if (wanted.x > size.x + 1 || wanted.y > size.y + 1)
      Find(object, "is too small for \"" + text.m_text + "\": " + Sizes(size) + " instead of " + Sizes(wanted));
    // A text can fit and still be split within a word if that word is wider than the box.
    if (text.m_wraps && IsWordBroken(*Fonts::Arrange(text.Runs(), size.x)))
      Find(object, "breaks a word of \"" + text.m_text + "\"");
  }

  // A line that starts between two letters has split a word: "ro" and "om" have letters on both
  // sides of the break, while after a space there is none before it. The starts of the lines count
  // through the texts of all runs, which is why these are joined first.
  static bool IsWordBroken(const TextBlock& block) {
    std::string letters;
    for (const TextRun& run : block.runs) letters += run.text;
    const auto is_letter = [&](size_t place) { return std::isalpha((unsigned char)letters[place]); };
    for (size_t i = 1; i < block.lines.size(); ++i) {
      const size_t start = block.lines[i].start;
      // The last line may be empty and start behind the last letter, where there is nothing to
      // look at.
      if (start > 0 && start < letters.size() && is_letter(start - 1) && is_letter(start)) return true;
    }
    return false;
  }

  void CheckControl(const Object& object, const Box& box, const Box& visible) {
    // A control without a size isn't kept, so it can't overlap others as well.
    if (box.width() < 1 || box.height() < 1) return Find(object, "has no size");
    if (m_in_window && !visible.Contains(box)) Find(object, "reaches out of the window");
    for (auto& [other, other_box] : m_controls) {
      Box common = box.Common(other_box);
      bool is_backdrop = box.Contains(visible);
      // No overlap is reported for a control that belongs to the other one, lies wholly within it,
      // or covers all that is visible, as a backdrop does.
      if (object.IsBelow(other) || other_box.Contains(box, 0) || is_backdrop) continue;
      if (common.width() > 1 && common.height() > 1) Find(object, "overlaps " + other->name());
    }
    // Just the visible part is kept, so what a mask cuts off can't collide with later controls.
    m_controls.emplace_back(&object, box.Common(visible));
  }

  // Rounded up, so that a size slightly over the limit doesn't read like the one that would fit.
  static std::string Sizes(Vector2 size) {
    return std::to_string(int(std::ceil(size.x))) + " x " + std::to_string(int(std::ceil(size.y)));
  }

  bool m_in_window;  // what is seen through a mask may lie outside
  std::vector<std::pair<const Object*, Box>> m_controls;
};

struct Window {
  int width, height;
  float text_factor = 1;
};

std::string Inspect(const Template& screen, const Window& window, const std::string& picture = "") {
  // Both are set for each inspection, before anything is made, so the window and text size of an
  // earlier one don't linger.
  Screen::SetSize(window.width, window.height);
  Style::SetTextFactor(window.text_factor);
  World world;
  Object* root = Object::Make("root");
  Object* made = screen.MakeAsleep(root);
  // A template with a canvas is a screen of its own. Any other gets one from the root and isn't
  // checked for reaching out of the window, since its place is up to whoever uses it.
  bool is_screen = made->FirstBelow<Canvas>() != nullptr;
  if (!is_screen) {
    root->Add<Canvas>();
    root->Add<CanvasScaler>();
  }
  // Gives the layout and whatever starts with the template time to settle before it is measured.
  world.Run(0.5f);
  if (!picture.empty()) SavePicture(picture);
  Inspection inspection(is_screen);
  inspection.Visit(*made, {0, 0, float(window.width), float(window.height)});
  return inspection.findings;
}

TEST(TemplateInspection, FindsWhatAPlayerWouldStumbleOver) {
  auto faulty = Template::Parse(R"(
    <screen>
      <text name="tight" width="100" height="40">a text that needs more room</text>
      <object name="outside" class="TemplatePressable" at="left" x="-50" width="100" height="100"/>
      <object name="first" class="TemplatePressable" width="100" height="100"/>
      <object name="second" class="TemplatePressable" width="100" height="100" x="60"/>
      <object name="flat" class="TemplatePressable" width="100" height="0"/>
      <object class="Mask"><object class="TemplatePressable" at="right" x="50" width="100" height="100"/></object>
      <backdrop/>
      <object name="above" class="TemplatePressable" width="100" height="100" x="60"/>
    </screen>)",
                                "Faulty.xml");
  // What is missing counts as well. The control below the mask may reach out of the window, and
  // "above" lies over "first" without a finding because the backdrop in between covers the earlier
  // controls. The text "tight" needs a width of 90, which fits into 100, but a height of 208
  // instead of 40.
  EXPECT_EQ(Inspect(*faulty, {1920, 1080}),
            "  tight is too small for \"a text that needs more room\": 100 x 40 instead of 90 x 208\n"
            "  outside reaches out of the window\n"
            "  second overlaps first\n"
            "  flat has no size\n");
}

// The width and the suffix are enough to tell the windows apart: 1280 x 720 is used twice, the
// second time with large texts.
std::string PictureName(const std::string& folder, const Template& screen, const Window& window) {
  return folder + "/" + screen.name() + "_" + std::to_string(window.width) + (window.text_factor > 1 ? "_large" : "") +
         ".png";
}

class ContentTemplates : public testing::TestWithParam<std::string> {};

TEST_P(ContentTemplates, CanBeReadAndUsedInEveryWindow) {
  std::string log;
  // Gathers the messages of the loading only, to explain a template that can't be read. The
  // handler writes to a local string, so the former one is put back right afterwards.
  LogHandler handler = ReplaceLogHandler([&](LogLevel, std::string_view text, Object*) { log.append(text) += '\n'; });
  Ref<Template> screen = Template::Load(GetParam());
  ReplaceLogHandler(std::move(handler));
  ASSERT_TRUE(screen) << log;
  // Some wait for the code, others were forgotten.
  std::string empty;
  for (const std::string& field : EmptyFields(screen->original())) empty += " " + field;
  if (!empty.empty()) std::cout << "No element fills" << empty << std::endl;
  const char* pictures = std::getenv("PICTURES");
  // An expectation and not an assertion, so that a fault in one window doesn't hide those in the
  // others.
  for (const Window& window : {Window{1280, 720}, {1920, 1080}, {1024, 768}, {800, 600}, {1280, 720, 1.5f}})
    EXPECT_EQ(Inspect(*screen, window, pictures ? PictureName(pictures, *screen, window) : ""), "")
        << GetParam() << " at " << window.width << " x " << window.height
        << (window.text_factor > 1 ? " with large texts" : "");
}

std::vector<std::string> TemplatePaths() {
  std::vector<std::string> paths;
  for (const std::string& path : Content().Paths())
    if (path.ends_with(".xml") && !path.starts_with("pieces/") && path != "style.xml") paths.push_back(path);
  return paths;
}

// Google Test allows only letters, digits and underscores here, so "Menu/Shop.xml" becomes
// "Menu_Shop". The last four characters are the ending that TemplatePaths asks for. Two paths that
// differ only in such signs would get the same name, which isn't allowed.
std::string TestName(const testing::TestParamInfo<std::string>& info) {
  std::string name = info.param.substr(0, info.param.size() - 4);
  for (char& letter : name)
    if (!std::isalnum(static_cast<unsigned char>(letter))) letter = '_';
  return name;
}

// Without any template there would be no test, which Google Test would otherwise report as a
// failure.
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(ContentTemplates);
INSTANTIATE_TEST_SUITE_P(All, ContentTemplates, testing::ValuesIn(TemplatePaths()), TestName);

}  // namespace
