/*
 * Shows one chosen option in a label and, while open, a list of all options to pick from. Show
 * copies the original of the list below the topmost canvas, lets Fill make one entry per option,
 * activates the copy and has Fit place it. Picking an entry goes through Hide and then SetValue,
 * which raises m_change if the value changed. m_list stands for the open list: Show does nothing
 * while it is set, Hide nothing while it isn't.
 */
#include "engine/drop_down.h"

#include "engine/button.h"
#include "engine/canvas.h"
#include "engine/focus.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/scroll_view.h"
#include "engine/template.h"
#include "engine/toggle.h"

namespace {

constexpr int kInFront = 30000;
constexpr float kMostHeight = 480;  // of the entries; more of them scroll

// Keeps overwriting the result on the way up, so the topmost canvas wins; null when there is none
// above.
Object* RootCanvas(const Object& object) {
  Object* root = nullptr;
  for (Object* above = object.parent(); above; above = above->parent())
    if (above->Get<Canvas>()) root = above;
  return root;
}

}  // namespace

void DropDown::Awake() { ShowValue(); }

void DropDown::OnDisable() {
  Control::OnDisable();
  Hide();
}

void DropDown::ShowValue() {
  if (m_label) m_label->SetText(m_options.empty() ? "" : m_options[size_t(m_value)]);
}

void DropDown::SetValue(int value) {
  const int before = m_value;
  SetValueQuietly(value);
  if (m_value != before) m_change(m_value);
}

void DropDown::SetValueQuietly(int value) {
  // With three options 7 becomes 2 and -1 becomes 0. Without options the inner max turns -1 into
  // 0, so the range stays valid.
  m_value = std::clamp(value, 0, std::max(int(m_options.size()) - 1, 0));
  ShowValue();
}

void DropDown::SetOptions(List<std::string> options) {
  // An open list still shows the old options, and its entries hold their indexes.
  Hide();
  m_options = std::move(options);
  SetValueQuietly(m_value);
}

void DropDown::OnPointerClick(const PointerEvent&) {
  if (IsUsable()) Show();
}

Object* DropDown::CreateDropdownList(Object* original) {
  Object* list = Copy(*original, RootCanvas(*object()));
  auto* canvas = list->GetOrAdd<Canvas>();
  canvas->m_overrideSorting = true;
  canvas->SetSortingOrder(kInFront);
  return list;
}

void DropDown::Show() {
  if (m_list || !m_listOriginal || m_options.empty()) return;
  m_list = CreateDropdownList(m_listOriginal);
  m_list->GetOrAdd<Button>()->m_click.Add(this, [this] { Hide(); });
  Fill(*m_list);
  m_list->SetActive(true);
  Fit(*m_list->Child(0));
}

// As wide as the control, below it or, where there is no room, above it.
void DropDown::Fit(Object& panel) {
  auto& layout = World::Current().Get<Layout>();
  panel.SetLengths({object()->Size().x, panel.Lengths().y});
  layout.Now();
  if (auto window = panel.FirstBelow<ScrollView>(); window && window->m_content) {
    // Content 900 high gives a window of 480 that scrolls, content 200 high one of 200.
    window->object()->SetSize({window->object()->Size().x, std::min(window->m_content->Size().y, kMostHeight)});
    layout.Now();
  }
  // The left corner in world coordinates: up 0 is the bottom, 1 the top.
  auto corner = [](const Object& of, float up) { return of.ToWorld((Vector2{0, up} - of.rect().pivot) * of.Size()); };
  float height = corner(panel, 1).y - corner(panel, 0).y;
  Vector3 upper_left = corner(*object(), 0);
  // The screen's bottom edge is minus half its height: at height 1000, a control ending at -300
  // and a panel of 250 would reach -550, below -500, so the panel goes above.
  if (upper_left.y - height < -float(Screen::Height()) / 2) upper_left = corner(*object(), 1) + Vector3(0, height);
  panel.SetPosition(panel.Position() + upper_left - corner(panel, 1));
}

void DropDown::Fill(Object& list) {
  auto original = list.Child(0)->FirstBelow<Toggle>();
  if (!original) throw Error("the list of " + name() + " has no toggle as the original of its entries");
  for (int i = 0; i < int(m_options.size()); ++i) {
    Object* entry = Copy(*original->object(), original->object()->parent());
    entry->SetName(m_options[size_t(i)]);
    entry->SetActive(true);
    if (auto label = entry->FirstBelow<Text>()) label->SetText(m_options[size_t(i)]);
    auto toggle = entry->Get<Toggle>();
    toggle->SetOn(i == m_value);
    toggle->m_click.Add(this, [this, i] {
      // Closing first puts a focus that was in the list back on the control before listeners of
      // m_change run.
      Hide();
      SetValue(i);
    });
    if (i == m_value) Focus::Select(entry);
  }
  // Goes last, since the entries are copied from it.
  Destroy(original->object());
}

void DropDown::Hide() {
  if (!m_list) return;
  if (Object* selected = Focus::Selected(); selected && selected->IsBelow(m_list)) Focus::Select(object());
  Destroy(m_list);
}

MEMBERS(DropDown, Control, m_options, m_value, m_label, m_listOriginal, m_change, Value, SetValue, SetOptions, Show,
        Hide, CreateDropdownList)
