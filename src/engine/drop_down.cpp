#include "engine/drop_down.h"

#include "engine/button.h"
#include "engine/canvas.h"
#include "engine/focus.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/toggle.h"

namespace {

constexpr int kInFront = 30000;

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
  value = std::clamp(value, 0, std::max(int(m_options.size()) - 1, 0));
  if (value == m_value) return;
  m_value = value;
  ShowValue();
  m_change(value);
}

void DropDown::SetOptions(List<std::string> options) {
  Hide();
  m_options = std::move(options);
  m_value = std::clamp(m_value, 0, std::max(int(m_options.size()) - 1, 0));
  ShowValue();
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
  World::Current().Get<Layout>().Now();

  // Below the control or, where there is no room, above it.
  Object& panel = *m_list->Child(0);
  auto corner = [this](float up) {
    return object()->ToWorld((Vector2{0, up} - object()->rect().pivot) * object()->Size());
  };
  auto put = [&](Vector3 upper_left) {
    panel.SetPosition(upper_left - panel.ToWorld((Vector2{0, 1} - panel.rect().pivot) * panel.Size()) +
                      panel.Position());
  };
  put(corner(0));
  float height = panel.ToWorld({0, panel.Size().y}).y - panel.Position().y;
  if (corner(0).y - height < -float(Screen::Height()) / 2) put(corner(1) + Vector3(0, height));
}

void DropDown::Fill(Object& list) {
  auto* original = list.Child(0)->FirstBelow<Toggle>();
  if (!original) throw Error("the list of " + name() + " has no toggle as the original of its entries");
  for (int i = 0; i < int(m_options.size()); ++i) {
    Object* entry = Copy(*original->object(), original->object()->parent());
    entry->SetName(m_options[size_t(i)]);
    entry->SetActive(true);
    if (auto* label = entry->FirstBelow<Text>()) label->SetText(m_options[size_t(i)]);
    auto* toggle = entry->Get<Toggle>();
    toggle->SetOn(i == m_value);
    toggle->m_click.Add(this, [this, i] {
      Hide();
      SetValue(i);
    });
    if (i == m_value) Focus::Select(entry);
  }
  Destroy(original->object());
}

void DropDown::Hide() {
  if (!m_list) return;
  if (Object* selected = Focus::Selected(); selected && selected->IsBelow(m_list)) Focus::Select(object());
  Destroy(m_list);
}

MEMBERS(DropDown, Control, m_options, m_value, m_label, m_listOriginal, m_change, Value, SetValue, SetOptions, Show,
        Hide, CreateDropdownList)
