/*
 * Adapts drop-downs, toggles and content-sized objects by small overrides and listeners.
 */
#include "ui/lists/expanders.h"

#include "engine/canvas.h"
#include "ui/fill.h"
#include "ui/ui_sound.h"

Object* DropDownExpand::CreateDropdownList(Object* original) {
  Object* list = DropDown::CreateDropdownList(original);
  // Set on the finished list, since the base class creates its canvas.
  list->Get<Canvas>()->m_sortingLayer = "UI";
  return list;
}

void ToggleExpand::Awake() {
  t = Get<Toggle>();
  item = object()->FindChild("border/active/doc");
  t->m_change.Add(this, [this](bool on) { ValueChange(on); });
  object()->GetOrAdd<UISound_BtnConfirm>();
}

void ToggleExpand::ValueChange(bool on) { SetShown(item.get(), on); }

void ContentFitExp::OnEnable() { Refresh(); }

void ContentFitExp::Refresh() {
  Vector2 lengths = object()->Lengths();
  // An axis that isn't fitted keeps its length: by default the width stays and the height becomes
  // kFit.
  object()->SetLengths({m_horizontalFit ? Length::kFit : lengths.x, m_verticalFit ? Length::kFit : lengths.y});
  object()->MarkChanged();
}

MEMBERS(DropDownExpand, DropDown, CreateDropdownList)
MEMBERS(ToggleExpand, Component, item, t, ValueChange, Awake)
MEMBERS(ContentFitExp, Component, m_horizontalFit, m_verticalFit, Refresh, OnEnable)
